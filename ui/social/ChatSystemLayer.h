#pragma once

#include "ui/toolkit/Place.h"
#include "ui/toolkit/Sheets.h"

// Where captains meet: what all say, what one says, whom to ask for help, the news, and his friends. He comes here from
// a port or from the sea.
class ChatSystemLayer : public ViewLayer {
public:
    explicit ChatSystemLayer(const engine::Callback& onClose);

private:
    void showSubLayerWithIndex(int32_t index);
    void openPrivateChat();

    const Sheets pictures{"gui-chat"};
    engine::Ref<Tabs> tabs;
    engine::Ref<ViewLayer> page;
};
