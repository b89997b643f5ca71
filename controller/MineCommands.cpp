#include "controller/MineCommands.h"

#include "ui/toolkit/FloatMessage.h"

void MineCommands::onResourceFightFM(const std::string& text) { FloatMessage::showContent(text); }
