#pragma once

#include "engine/contract/game/IConnectorAquarium.h"
#include "platform/maths/Geometry.h"

#include <vector>

namespace Shoalcore {

class Aquarium;
class ILamp;
class ISpot;

// The light of a tank: its lamp or up to four spotlights, as the game decides. At night, dim blue light replaces it.
class TankLight {
public:
    static constexpr int maxSpotLightCount = 4;
    static constexpr float NightIntensity = 0.6f;
    static constexpr platform::Color NightColor{0.05f, 0.05f, 1, 1};

    explicit TankLight(Aquarium& tank) : tank_(tank) {}

    void Init(); // takes the general light from the game's tank
    void SetGlobalLight(const GlobalLight& light) { global_ = light; }
    void RefreshLampAndSpots(); // creates them again after a change in the game
    void Destroy();

    void RefreshMainLightColor();
    void SetAboveWater(bool aboveWater);
    void Hide(bool hide);
    void HideColliders(bool hide);

    bool usesSpots() const { return !spots_.empty(); }
    int spotCount() const { return static_cast<int>(spots_.size()); }
    ISpot* GetSpotGfxAtIndex(int index) const; // null if there is none
    // Call RefreshLightsInShader after changing an angle or a radius. Only a test calls SpotAngleChanged,
    // SpotRadiusChanged and SpotCollisionCheck so far.
    void SpotAngleChanged(int index, float angle);
    void SpotRadiusChanged(int index, float radius);
    bool SpotCollisionCheck(int index) const; // whether it overlaps another spotlight

    void RefreshLightsInShader(); // applies the light of day or night
    void SetNightMode(bool night);
    platform::Color ColorForRoomProjector() const; // alpha: intensity

private:
    SpotlightData InTank(SpotlightData data) const;
    template <class F>
    void ChangeSpot(int index, F change);
    void ShowSpots(int count);
    void ShowDay();
    void ShowNight();

    Aquarium& tank_;
    std::vector<ILamp*> lamps_;
    std::vector<ISpot*> spots_;
    GlobalLight global_;
    float minLight_ = 0;
    bool ready_ = false;
};

} // namespace Shoalcore
