#pragma once

#include <optional>
#include <vector>

#include "ui/toolkit/ViewLayer.h"

class Button;
namespace engine {
class Menu;
}

// A row of pages behind a window one page wide. A swipe, an arrow or the wheel turns the page; a swipe may also begin
// on a button of the page. A page may be a grid of items, which report their taps by a running number over all pages.
//
//     pager = placePager(this, pages, {120, 140, 720, 350}, offerCount);
//     pager->setItemTapCallback({this, &Store::onOffer});
//     pager->addArrowTo(false, this, 50, {90, 240});
//     pager->addArrowTo(true, this, 50, {880, 240});
//     pager->moveToPage3(1);
class PagedScrollLayer : public ViewLayer {
public:
    // The window lies in the parent and is in node units; it also takes the touches. A page is narrower than it by
    // the inset. All items are as large as the first page's content size says. Double taps count up to the item
    // count only.
    PagedScrollLayer(const std::vector<engine::Ref<engine::Layer>>& pages, engine::Rect window, float inset = 0,
                     int32_t itemCount = 0);
    ~PagedScrollLayer() override;

    // What is not set is not called. These get the page, from 1: when it has come to rest, and as soon as it turns.
    void setPageShownCallback(const engine::Callback& callback) { pageShown = callback; }
    void setPageChangeCallback(const engine::Callback& callback) { pageChange = callback; }
    // These get the item, from 0.
    void setItemTapCallback(const engine::Callback& callback) { itemTap = callback; }
    void setItemDoubleTapCallback(const engine::Callback& callback) { itemDoubleTap = callback; }
    // These get nothing: a finger pulls the pages, and two quick taps anywhere on them.
    void setPageMoveCallback(const engine::Callback& callback) { pageMove = callback; }
    void setDoubleTapCallback(const engine::Callback& callback) { doubleTap = callback; }

    int32_t getCurrentPage() const { return currentPage; }
    int32_t getPageCount() const { return int32_t(pages.size()); }
    // Glides there; the page reports when it has come to rest.
    void moveToPage(int32_t page);
    // There at once: without a report, and with one.
    void moveToPage2(int32_t page);
    void moveToPage3(int32_t page);
    // With a sound; nothing beyond the last page.
    void moveToNextPage();
    void moveToPreviousPage();
    // By the mouse's wheel; its screen may say so from wherever the mouse is.
    void turnWheel(float steps);

    // Puts the right or the left arrow at a layout point of a screen. It shows while there is a page on that side.
    void addArrowTo(bool right, engine::Node* parent, int z, engine::Point point);

    void setPosition(engine::Point position) override;
    // Of several fingers, the first one has the pages.
    bool touchBegan(engine::Touch& touch) override { return hold(touch, false); }
    bool touchBeganInside(engine::Touch& touch) override { return hold(touch, true); }
    void touchMoved(engine::Touch& touch) override;
    void touchEnded(engine::Touch& touch) override;
    void touchCancelled(engine::Touch& touch) override;
    bool wheelTurned(engine::Point mouse, float steps) override;

private:
    float pageWidth() const { return window.width - inset; }
    engine::Point placeOf(int32_t page) const;
    bool hasPage(int32_t page) const { return page >= 1 && page <= getPageCount(); }
    void turnTo(int32_t page);
    void onMoveStop();
    void showArrows();
    bool hold(const engine::Touch& touch, bool onButton);
    engine::Point inWindow(engine::Point onScreen) const;
    bool isInWindow(engine::Point point) const;
    std::optional<int32_t> itemAt(engine::Point point) const;
    void tap(engine::Point point);

    const engine::Rect window;
    const float inset;
    const std::vector<engine::Ref<engine::Layer>> pages;
    const int32_t itemCount;
    engine::Size itemSize;
    int32_t currentPage = 1;

    engine::Callback pageShown, pageChange, pageMove, itemTap, itemDoubleTap, doubleTap;
    engine::Ref<engine::Action> turning;
    // A finger is on the pages. While a button has it, they don't move; once it drags, it is theirs alone.
    bool held = false, onButton = false, dragging = false;
    // Where the finger went down in the window, and where the pages stood then.
    engine::Point touchStart, positionAtTouch;
    // The finger has moved too far for a tap.
    bool moved = false;
    // What the wheel has turned since the last page.
    float wheel = 0;

    engine::Ref<Button> leftArrow, rightArrow;
    engine::Ref<engine::Menu> arrows;
};
