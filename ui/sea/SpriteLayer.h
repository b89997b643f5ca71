#pragma once

#include <map>
#include <string>

#include "platform/engine/Layer.h"
#include "ui/toolkit/Listening.h"

class Dolphins;
class OtherShips;
class OwnShip;
class SeaMarks;
class ShipSprite;
class TapMark;
class Weather;
class WorldLayer;

// All that sails, drifts and lies on the sea. Each has a class of its own; this one moves them with the view, and lets
// them live in their order.
class SpriteLayer : public Listening<engine::Layer> {
public:
    explicit SpriteLayer(WorldLayer* world);
    // On the present map.
    void loadSprites();
    void update(float seconds, const engine::Rect& view, engine::Size mapSize);

    void onTouchMap(engine::Point place);
    // The player's ship stays where it is seen.
    void setIsViewFixed(bool fixed) { isFixed = fixed; }
    // None without a fleet.
    ShipSprite* getMyShip() const;

    // Pictures that scripts put on the map; "up down" lets one bob.
    void addCustomImage(const std::string& key, const std::string& picture, engine::Point place,
                        const std::string& action, float frequency, float height);
    void removeCustomImage(const std::string& key);

    void eventOnAutoSail() override;
    void eventOnAutoSailOver() override;
    void AutoAttackWin(const _GameAdjutantAddExp& victory) override;

private:
    void loadTrees();
    void tellOfficersHelp();

    WorldLayer* const world;
    // They move with the view, the scenery beneath the rest.
    const engine::Ref<engine::Layer> shore, sea;
    engine::Ref<OwnShip> ownShip;
    engine::Ref<OtherShips> pirates, bosses, merchants;
    engine::Ref<SeaMarks> marks;
    engine::Ref<Weather> weather;
    engine::Ref<Dolphins> dolphins;
    engine::Ref<TapMark> tapMark;
    std::map<std::string, engine::Ref<engine::Node>> customPictures;
    bool isFixed = false;
};
