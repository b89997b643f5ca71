#include "controller/GameController.h"
#include "foundation/BSDAsyncSocket.h"
#include "foundation/JsonObject.h"
#include "online/PackSend.h"
#include "online/SocialInfo.h"

bool PackSend::sendRequestFriendsMSG(bool force) {
    const SocialInfo* social = SocialInfo::singleton();
    GameController* controller = GameController::singleton();
    if (!force && social->areMessageCountsFresh()) {
        controller->notifySocialReceiveMsgNum(social->getMsgObject());
        return false;
    }
    JsonObject message;
    message.addDictInterger("platform_type", 1);
    message.addDictString("role_id", std::to_string(controller->getPlayerRoleID()));
    BSDAsyncSocket::singleton()->writeData(message.generateJsonString(), 2, 3);
    return true;
}
