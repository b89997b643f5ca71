#pragma once

#include <string>
#include <utility>
#include <vector>

// Binds the player's Facebook account and brings his friends into the game. The app's Java part does the talking
// and reports back in its own time.
class FacebookController {
public:
    // Pairs of id and name.
    using Friends = std::vector<std::pair<std::string, std::string>>;

    static FacebookController* singleton();

    bool IsBindPlatform() const;
    void BeginBindPlatform();
    void LogoutFacebook();
    void inviteFriends(const std::string& text);
    const std::string& invitation() const { return invitationText; }

    // Three reasons to ask for the player's own id and name: binding them, his friends, a record to download.
    void RequestMyPlatform();
    void RequestFriendsInfo();
    void RequestForDownloadSave();
    bool haveDownloadMyInfo() const { return haveMyInfo; }

    Friends GetAllFriendsID() const { return friends; }
    void SetAllFriendsID(Friends list) { friends = std::move(list); }

    // Java reports: the player's own id and name, and his friends, are ready to be fetched.
    void RequestMyPlatformSuccess();
    void RequestFriendsPlatformSuccess();

private:
    std::string invitationText, myID;
    Friends friends;
    bool haveMyInfo = false, friendsWanted = false, downloadWanted = false;
};
