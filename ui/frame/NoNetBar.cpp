/*
 * Places the offline picture and sets its highlight once, when the layer is made.
 */
#include "ui/frame/NoNetBar.h"

#include "foundation/Global.h"
#include "ui/toolkit/Place.h"

NoNetBar::NoNetBar() { BWSetSpriteHighlight(placePicture(this, "offline.png", {80, 550}).get(), true); }
