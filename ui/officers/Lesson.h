#pragma once

#include <string_view>

#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

// An officer learns from something in the bag: at the right what there is, at the left how he is now and how he will be
// after it. When there is nothing, the way to the store. The lesson itself is up to each of the two screens.
class Lesson : public Listening<ViewLayer>, public XSTableViewDataSource, public XSTableViewDelegate {
public:
    // Keys of its words.
    struct Words {
        const char *now, *after, *choose, *list, *begin;
    };
    Lesson(int32_t officer, const Words& words, const engine::Callback& onClose, const engine::Callback& onStore);

    // "begins" highlights its button, "closes" the way out.
    virtual bool setHighlight(std::string_view key) = 0;
    void show() override;

    engine::Size cellSizeForTable(XSTableView*) override { return {270, 110}; }
    void tableCellTouched(XSTableView*, XSTableViewCell* cell) override;

protected:
    // He chooses one of the things; false when this officer can't learn from it.
    virtual bool showAfter(int32_t thing) = 0;
    virtual void learn(int32_t thing) = 0;
    // There is another number of things.
    void showThings();
    // Until he chooses.
    void showToPleaseChoose();

    const int32_t officer;
    engine::Ref<Button> begin, close;
    // What he would be after it stands on it.
    engine::Ref<engine::Node> after;

private:
    void onBegin();

    engine::Ref<XSTableView> list;
    engine::Ref<Button> store;
    engine::Ref<engine::Node> tip;
    int32_t thing = -1;
};
