#include "online/Resource.h"

#include "foundation/JavaCalls.h"
#include "foundation/Lookup.h"
#include "online/SocialInfo.h"
#include "platform/engine/Files.h"

namespace {

// How Java hears of them, in the order of their types.
constexpr struct {
    void (*sendCount)(int32_t);
    void (*sendID)(std::string_view);
} lists[] = {
    {sendGameFriendCountToJavaJNI, sendGameFriendIdToJavaJNI},
    {sendFacebookFriendCountToJavaJNI, sendFacebookFriendIdToJavaJNI},
    {sendmineUsersCountToJavaJNI, sendmineUsersIdToJavaJNI},
};

// Other players' ids become file names.
bool isFileName(const std::string& id) {
    return !id.empty() && id.find_first_of("/\\") == std::string::npos && engine::Files::staysInFolder(id);
}

} // namespace

Resource* Resource::singleton() {
    static Resource resource;
    return &resource;
}

void Resource::beginLoadImage(int32_t type, const std::vector<std::string>& ids) {
    const auto* list = elementAt(lists, type);
    std::vector<std::string> wanted;
    std::ranges::copy_if(ids, std::back_inserter(wanted), isFileName);
    if (!list || wanted.empty()) return;
    AndroidClearListJNI(type);
    list->sendCount(int32_t(wanted.size()));
    for (const std::string& id : wanted) list->sendID(id);
    AndroidImageDownloadJNI(type);
}

void Resource::parseImageWithDataMSG(const std::string& id) {
    if (!isFileName(id)) return;
    // Who is a friend and holds an island, too, has one in each folder.
    SocialInfo* social = SocialInfo::singleton();
    if (const std::string face = "HeadImage/" + id + ".png"; engine::Files::exists(face))
        social->AddHeadImage(id, face);
    if (const std::string face = "MineUser/" + id + ".png"; engine::Files::exists(face))
        social->addMineUserHeadsp(id, face);
}
