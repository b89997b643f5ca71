/*
 * Collects pieces of SVG while a battle runs and joins them at the end. The frame calls add the
 * field once and then the courses, by comparing each ship with what was kept of it from the frame
 * before; the battle's events add the shots in between. The three streams are written in the order
 * field, shots, courses, so that later ones lie on top. The turn and the time of the next mark are
 * never set back, so a chart serves one battle.
 */
#pragma once

#include <array>
#include <fstream>
#include <sstream>
#include <string>

#include "battle/BattleNotices.h"
#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "model/GameModel.h"
#include "world/SceneMap.h"

// Draws a battle: the player's ships in blue, the enemy's in red. Their courses have the number of each turn where it
// begins, and a mark each second that points where the ship heads. Thin lines are hits, and circles boardings.
class BattleChart : public GameListener {
public:
    // The controller is given this object's address, so the chart must stay where it was made.
    BattleChart() { GameController::singleton()->addObserver(ObserverKind::Battle, this); }

    // Every frame.
    void watch() {
        if (battle->getPhase() != _BattleExecuting) return;
        // The turn is -1 until the first frame of action, and the field is drawn just then, when
        // the battle's area is needed.
        if (turn < 0) drawField();
        // Both are worked out before turn and nextMark change below, and hold for all ships of
        // this frame.
        const bool turnBegins = battle->turns != turn, secondPassed = battle->clock >= nextMark;
        // Counted from this frame, not from the mark that was due: one drawn at 2.02 is followed
        // by one at 3.02 or later.
        if (secondPassed) nextMark = battle->clock + 1;
        turn = int32_t(battle->turns);
        for (const _CampType camp : {_CampPlayer, _CampEnemy}) {
            for (const auto& ship : battle->side(camp).ships) follow(*ship, turnBegins, secondPassed);
        }
    }

    // The sea's y grows upwards.
    void write(const char* path) const {
        // The group is flipped, so a height y lands at -y. A view from 100 to 500 therefore fills
        // -500 to -100, and the box has to begin at -y - height.
        std::ofstream(path) << "<svg xmlns='http://www.w3.org/2000/svg' viewBox='" << view.x << ' '
                            << -view.y - view.height << ' ' << view.width << ' ' << view.height
                            << "' font-family='sans-serif' font-size='15'><g transform='scale(1 -1)'>\n"
                            << field.str() << shots.str() << courses.str() << "</g></svg>\n";
    }

private:
    // What a place on a side held in the last frame. The id of 0 stands for no ship yet.
    struct Course {
        uint32_t id = 0;
        engine::Point place;
        bool afloat = false;
    };

    void drawField() {
        constexpr float margin = 60, tile = SceneMap::tileSize;
        const engine::Rect& area = battle->area;
        view = {area.x - margin, area.y - margin, area.width + 2 * margin, area.height + 2 * margin};
        field << box(view, "fill='#e8f1f4'");
        // A tile is judged by its corner at x, y. The boxes are one unit larger than the tiles, so
        // that no seams show between them.
        for (float y = view.y; y < view.y + view.height; y += tile) {
            for (float x = view.x; x < view.x + view.width; x += tile) {
                if (GameModel::singleton()->getSceneMap()->getTileInPoint({x, y}) != SceneMap::free)
                    field << box({x, y, tile + 1, tile + 1}, "fill='#cdbb8c'");
            }
        }
        // Drawn after the tiles, or land would cover the border.
        field << box(area, "fill='none' stroke='#789' stroke-dasharray='8'");
    }

    void follow(const BattleShip& ship, bool turnBegins, bool secondPassed) {
        Course& course = known[size_t(ship.camp == _CampEnemy)][size_t(ship.slot)];
        // Another ship may take over a place. It gets its name written, and no line joins it to
        // where the former one was.
        const bool isNew = ship.id != course.id;
        // True in one frame only, as afloat is cleared at the end, so a ship's fate is written
        // once. An escape is checked first, because such a ship may have hull left like one that
        // is taken.
        if (course.afloat && !ship.isAlive()) {
            const char* fate = ship.state == BattleShip::escaped ? " has left"
                               : ship.hull > 0                   ? " is taken"
                                                                 : " sinks";
            write(ship, 0, ship.name + fate + " in turn " + std::to_string(turn + 1));
        }
        if (ship.isAlive()) {
            if (isNew) write(ship, -24, ship.name);
            // The battle counts turns from 0, the chart from 1.
            if (turnBegins) write(ship, 0, std::to_string(turn + 1));
            if (course.afloat && !isNew) courses << line(ship.camp, course.place, ship.position, 2);
            if (secondPassed) {
                const engine::Point ahead = BWOffsetByDirection2(ship.direction) * 12;
                courses << line(ship.camp, ship.position, ship.position + ahead, 5);
            }
        }
        // Has to come last: everything above compares the ship with the frame before.
        course = {ship.id, ship.position, ship.isAlive()};
    }

    void eventAttackEffectResult(const _AttackEffect& effect) override {
        const BattleShip* from = battle->GetBattleShip(effect.attackerCamp, effect.attackerSlot);
        const BattleShip* to = battle->GetBattleShip(effect.targetCamp, effect.targetSlot);
        // Without both ships there are no ends for a stroke. Effects other than hits and boardings
        // leave no trace.
        if (!from || !to) return;
        if (effect.kind == _AttackEffect::hit || effect.kind == _AttackEffect::criticalHit)
            shots << line(from->camp, from->position, to->position, 0.5f);
        if (effect.kind == _AttackEffect::boarding)
            shots << "<circle cx='" << to->position.x << "' cy='" << to->position.y
                  << "' r='9' fill='none' stroke='" << colourOf(from->camp) << "'/>\n";
    }

    // --- Strokes ---
    static const char* colourOf(_CampType camp) { return camp == _CampPlayer ? "#1f5fa8" : "#b8332a"; }

    static std::string box(const engine::Rect& rect, const char* style) {
        std::ostringstream out;
        out << "<rect x='" << rect.x << "' y='" << rect.y << "' width='" << rect.width << "' height='"
            << rect.height << "' " << style << "/>\n";
        return out.str();
    }
    static std::string line(_CampType camp, engine::Point from, engine::Point to, float width) {
        std::ostringstream out;
        out << "<path d='M" << from.x << ' ' << from.y << 'L' << to.x << ' ' << to.y << "' stroke='"
            << colourOf(camp) << "' stroke-width='" << width << "'/>\n";
        return out.str();
    }
    // The second flip undoes that of the whole picture, or the letters would stand on their heads.
    // As y grows upwards here, a name with -24 begins 18 below the ship, and a turn's number with
    // 0 begins 6 above it.
    void write(const BattleShip& ship, float above, const std::string& words) {
        courses << "<text transform='translate(" << ship.position.x + 6 << ' ' << ship.position.y + 6 + above
                << ") scale(1 -1)' fill='" << colourOf(ship.camp) << "'>" << words << "</text>\n";
    }

    const BattleScene* battle = BattleScene::singleton();
    engine::Rect view;
    std::ostringstream field, courses, shots;
    // By side, the player's first, and then by slot, which must be below places.
    std::array<std::array<Course, BattleSide::places>, 2> known;
    int32_t turn = -1;
    float nextMark = 0;
};
