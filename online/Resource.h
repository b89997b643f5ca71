#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Whose faces are fetched.
enum _HeadImageType : int32_t { _HeadImageFriends, _HeadImageNoDataFriends, _HeadImageMineOwners };

// The faces of other players. The app's Java part fetches them, writes a file for each and reports it.
class Resource {
public:
    static Resource* singleton();

    // Of captains by their ids on the social platform. Nothing for nobody.
    void beginLoadImage(int32_t type, const std::vector<std::string>& ids);
    // The face of that captain has arrived.
    void parseImageWithDataMSG(const std::string& id);
};
