/*
 * Plays a purchase in the pub's lottery, with the server's replies given by hand. The player first
 * tries to pay with gold, of which he has too little, and then takes the same number for coins.
 */
#include "model/GameModel.h"
#include "model/Player.h"
#include "tests/OpenEverything.h"
#include "tests/album/Album.h"
#include "ui/city/CityContainer.h"
#include "ui/frame/GameView.h"

// The pub's lottery.

namespace {

constexpr engine::Point gold{480, 340}, coins{480, 285};

void tellNumbers(Album& album, int bought, int last) {
    album.reply(31, 2, {{"buy_num", bought}, {"last_num", last}});
}

void showLottery(Album& album) {
    album.beginGame([] {
        openEverything();
        player().setMoney(240'000);
        GameModel::singleton()->setGold(12);
    });
    GameView::singleton()->city()->hideCityWithNext("pub");
    album.play(2);
    // Told before the window is opened, so that it finds its numbers there.
    tellNumbers(album, 0, 17);
    album.pressAndSave("Lottery", "no-number");
    album.pressAndSave("The rules", "rules");
    album.tap({722, 582});
    album.play(1);
    album.pressAndSave("21", "question");
    album.tap(gold);
    album.pressAndSave("Yes", "gold-short");
    album.press("No");
    album.play(1);
    album.press("21");
    album.play(1);
    album.tap(coins);
    album.press("Yes");
    // The reply follows the second Yes, and its buy_num must be the 21 pressed above.
    album.reply(31, 1, {{"result", 0}, {"buy_num", 21}, {"buy_type", 2}});
    album.play(1);
    album.save("bought");
    album.pressAndSave("OK", "held");
}
const Room lottery{"Lottery", showLottery};

} // namespace
