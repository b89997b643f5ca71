#include "online/Resource.h"

#include "controller/GameController.h"

Resource* Resource::singleton() {
    static Resource resource;
    return &resource;
}

void Resource::parseImageWithDataMSG(const std::string& id) {
    GameController::singleton()->NoticeDownLoadHeadImage(id);
}
