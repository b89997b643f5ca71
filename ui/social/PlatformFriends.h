#pragma once

#include <map>

#include "controller/SocialCommands.h"
#include "platform/engine/Value.h"
#include "ui/social/LetterCount.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Sheets.h"
#include "ui/toolkit/Waiting.h"

class MessagaDataLayer;
class VisitFriendView;

// A friend: his face, his name, whether he has left letters, and a button to visit him, or to invite him when he doesn't
// play yet.
class friendInfoPart : public engine::Node {
public:
    // The callbacks get the card.
    friendInfoPart(const _friendInfo& who, bool plays, const engine::Callback& onFriend,
                   const engine::Callback& onLetters);
    const _friendInfo who;
    // Again as soon as it has come.
    void showFace();

private:
    void onButton() { onFriend(this); }
    void onUserInfo();

    const engine::Callback onFriend, onLetters;
    engine::Ref<engine::Sprite> face;
    engine::Ref<Button> letters;
};

// The player's friends from the social platform: whom he can visit, and whom he can ask to play. Here he also finds his
// mailbox, and what there is for those who come with a friend's code.
class PlatformFriends : public Listening<ViewLayer> {
public:
    PlatformFriends();
    void onEnter() override;
    void onExit() override;
    // The news of the game, in the friends' place.
    void onSysMsgClicked();

    void dealwithFriensInfo() override;
    void showMyNickName() override;
    void dealwithHeadImage(const std::string& id) override;
    void dealwithLoginFacebook() override;
    void dealwithInviteFriendSucceed(const std::string& id) override;
    void eventBindSocailIdReq(bool bound) override;
    void receiveVisitFriend(const _visitFriend& shown) override;
    void receiveMsgNum(const engine::Value& counts) override;

private:
    void placeBindLayer();
    void placeFriendsLayer();
    void showFriendsLayer();
    void showList(bool playing);
    std::vector<engine::Ref<engine::Layer>> makePages();
    void openMail(bool hasNews, const std::string& friendID);
    void openCode(const engine::Ref<ViewLayer>& dialog);

    void onBindPlatformClick();
    void onAddFriendInfo() { showList(false); }
    void onNoDataFriendLayer() { showList(true); }
    void onFriend(friendInfoPart* card);
    void onLetters(friendInfoPart* card) { openMail(false, card->who.platformID); }
    void onUserInfo() { openMail(false, ""); }
    void onReturnVisitFriend();
    void OnShowMyInviteCode();
    void OnGetInviteAwards();

    const Sheets pictures{"gui-social"};
    const bool wasBound;
    // Friends who play, or those whom he can invite.
    bool playing = true;
    engine::Ref<engine::Node> bindLayer, friendsLayer;
    engine::Ref<engine::Label> nickname, nobody;
    engine::Ref<LetterCount> letters;
    engine::Ref<Button> add, back, mail;
    std::map<std::string, engine::Ref<friendInfoPart>> cards;
    engine::Ref<PagedScrollLayer> pager;
    Waiting server{Waiting::Wheel};
    engine::Ref<MessagaDataLayer> mailbox;
    engine::Ref<VisitFriendView> visit;
    engine::Ref<ViewLayer> code;
};
