/*
 * Hands both calls on to the one FloatMessageMgr, which does the work.
 */
#include "ui/toolkit/FloatMessage.h"

#include "ui/toolkit/FloatMessageMgr.h"

void FloatMessage::showContent(const std::string& text) { FloatMessageMgr::singleton()->addMessage(text); }

void FloatMessage::clearAllMessageBox() { FloatMessageMgr::singleton()->clear(); }
