#pragma once

#include "ui/toolkit/Sheets.h"
#include "ui/toolkit/TabPages.h"

// The treasure cabinet: the captain's own treasures, what he gets for them, what others swap, and what the server keeps
// for him.
class ShowroomLayer : public ViewLayer {
public:
    // Whoever opens it takes it away again.
    explicit ShowroomLayer(const engine::Callback& onClose);

    // It may be opened soon.
    static void readPicturesAhead();
    // For the launch screen.
    void addShareUI();

private:
    void onTab(int number) { pages.show(size_t(number)); }

    const Sheets pictures{"gui-showroom"};
    TabPages pages;
};
