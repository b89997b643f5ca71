/*
 * Shows one line of the world chat with its age, and an envelope with the count of unread letters.
 * Unlocking and a new letter count both lead to updateFromUnlock, which sets the envelope and goes
 * on to eventDownloadChatsDataFinish for the line; fresh chat data calls the latter alone.
 */
#include "ui/frame/ChatNews.h"

#include "controller/ChallengeCommands.h"
#include "controller/GameClock.h"
#include "foundation/Global.h"
#include "model/FunctionMgr.h"
#include "online/CChatsManager.h"
#include "online/SocialInfo.h"

ChatNews::ChatNews(engine::Point line, engine::Point letter)
    : field(placeNode(this, FrameBackground::dark({300, 30}), line)),
      news(placeWords(field.get(), "", {10, 15}, 280, sizes::normal, inks::cream)),
      unread(placeText(this, "", letter + engine::Point{24, 12}, fonts::raisedSmall, inks::cream, Align::Center, 0,
                       1)),
      envelope(placePicture(this, "social_envelope.png", letter)) {
    hear({ListenerKind::Unlock, ObserverKind::Social, ObserverKind::ChatSystem});
    CChatsManager::singleton()->setCanRequest(true, _ChatWorld);
}

bool ChatNews::hasChat() {
    return FunctionMgr::singleton()->isOpen(Function::Social) && !challengeDesk().isInChallenge();
}

void ChatNews::updateFromUnlock() {
    const int32_t letters = SocialInfo::singleton()->unreadMessages;
    envelope->setVisible(hasChat() && letters > 0);
    unread->setVisible(envelope->isVisible());
    unread->setText(StringWithFormat("%d", letters));
    // The line hangs on hasChat as well, so it has to be judged anew whenever the envelope is.
    eventDownloadChatsDataFinish();
}

void ChatNews::eventDownloadChatsDataFinish() {
    constexpr int32_t width = 12;
    const CChatsManager* chats = CChatsManager::singleton();
    const bool isQuiet = chats->getChatsDataNumWithType(_ChatWorld) == 0;
    // An empty board tells nothing.
    field->setVisible(hasChat() && !isQuiet);
    if (isQuiet) return;
    const CChatData line = chats->getChatData(_ChatWorld, 0);
    const std::string age = BWTimeString(BWLocalTime(line.timestamp), BWLocalTime(gameClock().getServerTime()));
    // A line of this very moment has none.
    news->setText(getStringWithLength(line.content, width) + (age.empty() ? "" : " (" + age + ")"));
}
