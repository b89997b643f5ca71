/*
 * Makes the things of a screen, sets them up and hangs them on a parent or a menu. Most functions
 * end in placeNode(), which takes layout points; sizes, rooms and the pager's window are divided
 * by pixelsPerUnit first, because the things themselves expect node units. Lists and pagers are
 * also registered with their screen for touches. The returned Ref is for callers that want to
 * change the thing later.
 */
#include "ui/toolkit/Place.h"

#include "foundation/Global.h"

using engine::make;
using engine::Point;
using engine::Rect;
using engine::Ref;
using engine::Size;

namespace {

// Between a list and its frame.
constexpr float marginAcross = 10, marginUpright = 5;

// The last steps that all the texts share. The align becomes the anchor, so it says which point of
// the label stands at the place.
template <class Text>
void placeLabel(engine::Node* parent, const Ref<Text>& label, Point point, int32_t color, Point align, int z) {
    label->setColor(BWForegroundColor(color));
    label->setAnchor(align);
    placeNode(parent, label, point, z);
}

} // namespace

Ref<engine::Sprite> placePicture(engine::Node* parent, std::string_view name, Point point, int z) {
    const auto picture = make<engine::Sprite>();
    if (!name.empty()) picture->setPicture(name);
    return placeNode(parent, picture, point, z);
}

// --- Texts ---

Ref<engine::BitmapLabel> placeText(engine::Node* parent, const std::string& text, Point place, int32_t font,
                                   int32_t color, Point align, float room, int z) {
    const auto label = make<engine::BitmapLabel>(text, BWFontBMPName(font));
    // The room comes in layout points like the place, but the label wants node units; without the
    // division it would be too wide by pixelsPerUnit.
    label->setRoom(room / engine::pixelsPerUnit);
    placeLabel(parent, label, place, color, align, z);
    return label;
}

Ref<RichLabel> placeRichText(engine::Node* parent, const std::string& text, Point place, float width, int32_t font,
                             int32_t color, Point align, int z) {
    const auto label = RichLabel::labelWithSize({width / engine::pixelsPerUnit, 0}, BWFontBMPName(font));
    placeLabel(parent, label, place, color, align, z);
    label->setText(text);
    return label;
}

Ref<engine::SystemLabel> placeWords(engine::Node* parent, const std::string& words, Point place, float room,
                                    int32_t size, int32_t color, Point align, int z) {
    const auto label = make<engine::SystemLabel>("", BWDefaultBoldFontName(), BWDefaultFontSize(size));
    label->setRoom(room / engine::pixelsPerUnit);
    // The label is made empty, so that the words come in when the room already stands.
    label->setText(words);
    placeLabel(parent, label, place, color, align, z);
    return label;
}

Ref<engine::SystemLabel> placeLetter(engine::Node* parent, const std::string& words, Point place, float width,
                                     int32_t size, int32_t color, Point align, int z) {
    // The Left in here sets the lines within the label. The align parameter is another matter: it
    // picks the label's point that stands at the place.
    const auto label =
        make<engine::SystemLabel>(words, BWDefaultFontName(), BWDefaultFontSize(size),
                                  Size{width / engine::pixelsPerUnit, 0}, engine::SystemLabel::Align::Left);
    placeLabel(parent, label, place, color, align, z);
    return label;
}

// --- Frames, lists and pages ---

Ref<FrameBackground> placeFrame(engine::Node* parent, const Rect& box, bool highlight, int z) {
    return placeNode(parent, FrameBackground::frameWithSizeHighlight({box.width, box.height}, highlight),
                     {box.x, box.y}, z);
}

Ref<XSTableView> placeList(ViewLayer* screen, XSTableViewDataSource* source, const Rect& box, int z) {
    // The frame reaches beyond the box on every side: a box of {100, 100, 300, 200} gets one of
    // {90, 95, 320, 210}. Leave that room free around a list.
    placeFrame(
        screen,
        {box.x - marginAcross, box.y - marginUpright, box.width + 2 * marginAcross, box.height + 2 * marginUpright},
        false, z);
    return placeListWithoutFrame(screen, source, box, z);
}

Ref<XSTableView> placeListWithoutFrame(ViewLayer* screen, XSTableViewDataSource* source, const Rect& box, int z) {
    const Size view = Size{box.width, box.height} / engine::pixelsPerUnit;
    // The size goes in as node units, but the place as layout points, since placeNode() converts
    // only the latter.
    const auto list = placeNode(screen, XSTableView::viewWithDataSourceSize(source, view), {box.x, box.y}, z);
    // The cast gives null for a screen that is no delegate, so a screen opts in by inheriting from
    // it.
    list->setTableDelegate(dynamic_cast<XSTableViewDelegate*>(screen));
    screen->addManagedLayerWithTouchEnabled(list, true);
    // The source is asked for its rows here, so its data must be ready before the list is placed.
    list->reloadData();
    return list;
}

Ref<PagedScrollLayer> placePager(ViewLayer* screen, const std::vector<Ref<engine::Layer>>& pages, const Rect& box,
                                 int32_t itemCount, int z) {
    // The pager sets its own position from its window, in node units. That is why the whole box is
    // converted, and addChild() is used instead of placeNode().
    const Rect window{box.x / engine::pixelsPerUnit, box.y / engine::pixelsPerUnit,
                      box.width / engine::pixelsPerUnit, box.height / engine::pixelsPerUnit};
    const auto pager = make<PagedScrollLayer>(pages, window, 0.0f, itemCount);
    screen->addChild(pager, z);
    screen->addManagedLayerWithTouchEnabled(pager, true);
    return pager;
}

// --- What the player presses ---

Ref<engine::Menu> placeMenu(engine::Node* parent, int touchPriority, int z) {
    const auto menu = make<engine::Menu>();
    // The priority belongs to the menu, so buttons that need another one go into a menu of their
    // own.
    menu->setTouchPriority(touchPriority);
    parent->addChild(menu, z);
    return menu;
}

Ref<Button> placeButton(const Ref<engine::Menu>& menu, std::string_view picture, Point place,
                        const engine::Callback& callback, const std::string& caption) {
    const auto button = make<Button>(picture, callback, caption);
    // The place counts from the menu's origin, not from that of the menu's parent.
    button->setPositionInPixels(place);
    menu->addChild(button);
    return button;
}

Ref<Button> placePricedButton(const Ref<engine::Menu>& menu, std::string_view picture, Point point,
                              const engine::Callback& callback, const std::string& caption) {
    constexpr float coin = 40;
    // Made without a caption, as the button's own wouldn't make way for the coin.
    const auto button = placeButton(menu, picture, point, callback);
    const Size size = button->contentSizeInPixels();
    // On a button 200 wide the text has a room of 144 around 116, so it lies between 44 and 188:
    // clear of the coin's 40 at the left, and 12 from the right edge.
    placeText(button.get(), caption, {(size.width + coin - 8) / 2, size.height / 2 + 1}, fonts::raisedNormal,
              inks::cream, Align::Center, size.width - coin - 16, 1);
    return button;
}

Ref<Tabs> placeTabs(const Ref<engine::Menu>& menu, std::string_view picture, Point place, Point step,
                    const engine::Callback& callback, const std::vector<std::string>& captions) {
    std::vector<Ref<Button>> buttons;
    for (const std::string& caption : captions) {
        // The buttons get no callback of their own; the tabs get them all together with the one
        // that reports the choice.
        buttons.push_back(placeButton(menu, picture, place, nullptr, caption));
        // From {100, 500} with a step of {150, 0}, three tabs stand at 100, 250 and 400.
        place += step;
    }
    const auto tabs = make<Tabs>(std::move(buttons), callback);
    // The tabs join the menu beside their buttons, which keeps them alive when the caller doesn't
    // store the Ref.
    menu->addChild(tabs);
    return tabs;
}

Ref<GlideLayer> placeSlider(engine::Node* parent, GlideDelegate* delegate, Point point, int z) {
    const auto slider = placeNode(parent, make<GlideLayer>(), point, z);
    // The delegate comes as a plain pointer, so nothing here keeps it alive.
    slider->setDelegate(delegate);
    return slider;
}
