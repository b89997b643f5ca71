/*
 * Moves a row of pages sideways behind a fixed window by shifting the whole layer, and turns
 * fingers, arrows and the wheel into page turns and item taps. A touch passes from hold() through
 * touchMoved() to touchEnded(), which turns the page or glides back and may then report a tap.
 * Arrows, swipes and the wheel share turnTo(), which refuses pages that don't exist; moveToPage()
 * and its siblings don't check. currentPage changes when a turn begins, while the arrows and
 * pageShown wait for onMoveStop().
 */
#include "ui/toolkit/PagedScrollLayer.h"

#include <cmath>

#include "foundation/SoundManager.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Touch.h"
#include "ui/toolkit/Place.h"

using engine::Callback;
using engine::Point;
using engine::Touch;

namespace {

constexpr float turningTime = 0.3f;
// How far a finger moves, in node units, until it is the pages' alone, and until it means no item any more.
constexpr float dragReach = 8, tapReach = 100;
constexpr int64_t doubleTapTime = 300'000;
// How far the arrows bob, in node units, and how long it takes.
constexpr float bobWay = 16, bobTime = 0.8f, bobBack = 0.01f;

// The second tap may meet another pager, which the first one has opened.
int64_t lastTouch = 0;

} // namespace

PagedScrollLayer::PagedScrollLayer(const std::vector<engine::Ref<engine::Layer>>& pages, engine::Rect window,
                                   float inset, int32_t itemCount)
    : window(window), inset(inset), pages(pages), itemCount(itemCount),
      leftArrow(engine::make<Button>("arrow-left.png", Callback{this, &PagedScrollLayer::moveToPreviousPage})),
      rightArrow(engine::make<Button>("arrow-right.png", Callback{this, &PagedScrollLayer::moveToNextPage})) {
    setTouchEnabled(true);
    // The box is in the parent's space because this layer itself moves; in its own space the
    // window would slide along with the pages.
    setClipBox({window.x, window.y, pageWidth(), window.height}, ClipSpace::Parent);
    if (!pages.empty()) itemSize = pages.front()->contentSize();
    for (size_t i = 0; i < pages.size(); ++i) {
        pages[i]->setAnchor({0, 0});
        pages[i]->setPosition({float(i) * pageWidth(), 0});
        addChild(pages[i], 0, int64_t(i));
    }
    moveToPage2(1);
    showArrows();
}

PagedScrollLayer::~PagedScrollLayer() {
    // The arrows' menu hangs on the parent given to addArrowTo(), so it wouldn't go with the
    // pager, and its buttons call back into it.
    if (arrows) arrows->removeFromParent();
}

// --- Pages ---

Point PagedScrollLayer::placeOf(int32_t page) const { return {window.x + pageWidth() * float(1 - page), window.y}; }

// Pages beside the window are not even drawn.
void PagedScrollLayer::setPosition(Point position) {
    ViewLayer::setPosition(position);
    for (const auto& page : pages) {
        // With pages 720 wide and page 1 at rest, page 2 has an offset of 720 and is hidden;
        // pulled 1 to the left, it has 719 and shows.
        const float offset = position.x - window.x + page->position().x;
        page->setVisible(std::abs(offset) < pageWidth());
    }
}

void PagedScrollLayer::moveToPage(int32_t page) {
    using namespace engine::actions;
    // The former turn is stopped first, so two moves don't pull at the layer and the old one
    // doesn't report.
    stop(turning);
    currentPage = page;
    turning = sequence({moveTo(turningTime, placeOf(page)), call({this, &PagedScrollLayer::onMoveStop})});
    run(turning);
}

void PagedScrollLayer::moveToPage2(int32_t page) {
    stop(turning);
    currentPage = page;
    setPosition(placeOf(page));
}

void PagedScrollLayer::moveToPage3(int32_t page) {
    moveToPage2(page);
    onMoveStop();
}

void PagedScrollLayer::moveToNextPage() { turnTo(currentPage + 1); }
void PagedScrollLayer::moveToPreviousPage() { turnTo(currentPage - 1); }

void PagedScrollLayer::turnTo(int32_t page) {
    if (!hasPage(page)) return;
    moveToPage(page);
    SoundManager::singleton()->SoundPlay("sd-turnpages-00.wav");
    // Called after moveToPage(), so getCurrentPage() already gives the new page in the callback.
    pageChange(page);
}

void PagedScrollLayer::onMoveStop() {
    showArrows();
    // Without pages currentPage is still 1, and nothing may be reported.
    if (hasPage(currentPage)) pageShown(currentPage);
}

// --- Arrows ---

void PagedScrollLayer::showArrows() {
    leftArrow->setVisible(currentPage > 1);
    rightArrow->setVisible(currentPage < getPageCount());
}

void PagedScrollLayer::addArrowTo(bool right, Node* parent, int z, Point point) {
    using namespace engine::actions;
    // Both arrows share one menu, made by the first call; a second call's parent has no effect.
    if (!arrows) arrows = placeMenu(parent, touchPriority(), z);
    const auto& arrow = right ? rightArrow : leftArrow;
    arrows->addChild(arrow, z, right);
    arrow->setPositionInPixels(point);
    arrow->stopActions();
    // The way back is an absolute move to the place set above, so the bobbing never drifts. The
    // position is read now, so it must be set first.
    arrow->run(forever(sequence({ease(engine::Ease::Out, moveBy(bobTime, {right ? bobWay : -bobWay, 0})),
                                 moveTo(bobBack, arrow->position())})));
}

// --- Fingers ---

Point PagedScrollLayer::inWindow(Point onScreen) const {
    // Measured in the parent's space, since the layer moves with the finger and would cancel out
    // the way in its own.
    const Point point = parent() ? parent()->toNodeSpace(onScreen) : onScreen;
    return point - Point{window.x, window.y};
}

bool PagedScrollLayer::isInWindow(Point point) const {
    return engine::Rect{0, 0, window.width, window.height}.contains(point);
}

bool PagedScrollLayer::hold(const Touch& touch, bool isOnButton) {
    const Point point = inWindow(touch.location());
    if (held || !hasPage(currentPage) || !isInWindow(point)) return false;
    held = true;
    onButton = isOnButton;
    dragging = moved = false;
    // The finger holds a page that is still turning.
    if (!onButton) stop(turning);
    touchStart = point;
    positionAtTouch = position();
    return true;
}

void PagedScrollLayer::touchMoved(Touch& touch) {
    const float way = inWindow(touch.location()).x - touchStart.x;
    if (!dragging && std::abs(way) > dragReach) {
        dragging = true;
        stop(turning);
        // Under a button the pages may have gone on turning since the touch began, so the start is
        // reckoned back from where they are: at -300 with a way of 10 it becomes -310, and they
        // don't jump.
        if (onButton) positionAtTouch.x = position().x - way;
        takeTouch(touch);
    }
    if (onButton && !dragging) return;
    setPosition({positionAtTouch.x + way, window.y});
    // It stays set until the next touch: a finger that wanders 150 and comes back taps no item.
    if (std::abs(way) > tapReach) moved = true;
    pageMove();
}

void PagedScrollLayer::touchEnded(Touch& touch) {
    held = false;
    if (onButton && !dragging) return;
    const Point point = inWindow(touch.location());
    const float way = point.x - touchStart.x;
    const int32_t page = currentPage;
    // On a page 720 wide, a way of more than 240 turns it; to the left means the next page.
    if (std::abs(way) > pageWidth() / 3) {
        moved = true;
        turnTo(way < 0 ? page + 1 : page - 1);
    }
    // Nothing turned: the way was short, or there is no page on that side. hold() may have stopped
    // a turn halfway, so the page glides home even after a mere tap, and reports again.
    if (currentPage == page) moveToPage(page);
    // The pages follow the finger sideways, so it is still on the item on which it went down.
    if (!onButton) tap({touchStart.x, point.y});
}

void PagedScrollLayer::touchCancelled(Touch&) {
    held = false;
    // A button's finger that never dragged has stopped nothing, so there is nothing to bring home.
    if (!onButton || dragging) moveToPage(currentPage);
}

// Page by page, however fast it turns. One that stands alone leaves it to what carries the pages.
bool PagedScrollLayer::wheelTurned(Point mouse, float steps) {
    if (getPageCount() < 2 || !isInWindow(inWindow(mouse))) return false;
    turnWheel(steps);
    return true;
}

void PagedScrollLayer::turnWheel(float steps) {
    // Steps during a touch or a turn are dropped, not saved up.
    if (held || hasActions()) return;
    wheel += steps;
    // Parts of a step add up, and the rest is dropped at a turn: three times 0.4 turns one page
    // and leaves 0.
    if (std::abs(wheel) >= 1) turnTo(std::exchange(wheel, 0.0f) < 0 ? currentPage + 1 : currentPage - 1);
}

void PagedScrollLayer::tap(Point point) {
    // Every tap becomes the former one, so three quick taps make two double taps.
    const int64_t now = engine::Clock::microseconds(), passed = now - std::exchange(lastTouch, now);
    const bool isSecond = passed >= 0 && passed < doubleTapTime;
    const auto item = moved ? std::nullopt : itemAt(point);
    if (item) itemTap(*item);
    if (!isSecond) return;
    // A last page may have empty places: of six items at four a page, places 6 and 7 still report
    // a tap, but no double tap.
    if (item && *item < itemCount) itemDoubleTap(*item);
    doubleTap();
}

std::optional<int32_t> PagedScrollLayer::itemAt(Point point) const {
    if (itemSize.width <= 0 || itemSize.height <= 0) return std::nullopt;
    const auto columns = int32_t(pageWidth() / itemSize.width), rows = int32_t(window.height / itemSize.height);
    // The grid stands on the window's lower edge; its rows count from the top.
    const auto column = int32_t(std::floor(point.x / itemSize.width));
    const int32_t row = rows - 1 - int32_t(std::floor(point.y / itemSize.height));
    if (column < 0 || column >= columns || row < 0 || row >= rows) return std::nullopt;
    // With items of 400 by 220 in a window of 800 by 440, the point (100, 50) on page 2 is column
    // 0, row 1: 4 + 2 + 0 = 6.
    return (currentPage - 1) * columns * rows + row * columns + column;
}
