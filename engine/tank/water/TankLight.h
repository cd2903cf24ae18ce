#pragma once

#include "engine/contract/game/IConnectorAquarium.h"
#include "platform/maths/Geometry.h"

#include <vector>

namespace Shoalcore {

class Aquarium;
class ILamp;
class ISpot;

// A tank is lit by its lamp or by up to four spotlights: the game says which. At night a dim blue takes their place.
class TankLight {
public:
    static constexpr int maxSpotLightCount = 4;
    static constexpr float NightIntensity = 0.6f;
    static constexpr platform::Color NightColor{0.05f, 0.05f, 1, 1};

    explicit TankLight(Aquarium& tank) : tank_(tank) {}

    void Init(); // takes the general light from the game's tank
    void SetGlobalLight(const GlobalLight& light) { global_ = light; }
    void RefreshLampAndSpots(); // after the game has changed them
    void Destroy();

    void RefreshMainLightColor();
    void SetAboveWater(bool aboveWater);
    void Hide(bool hide);
    void HideColliders(bool hide);

    bool usesSpots() const { return !spots_.empty(); }
    int spotCount() const { return static_cast<int>(spots_.size()); }
    ISpot* GetSpotGfxAtIndex(int index) const; // or none
    // Nothing uses them so far. To be followed by RefreshLightsInShader. An index that isn't there changes nothing.
    void SpotAngleChanged(int index, float angle);
    void SpotRadiusChanged(int index, float radius);
    bool SpotCollisionCheck(int index) const; // overlaps another one

    void RefreshLightsInShader(); // as the hour wants it
    void SetNightMode(bool night);
    platform::Color ColorForRoomProjector() const; // alpha: intensity

private:
    SpotlightData InTank(SpotlightData data) const;
    template <class F>
    void ChangeSpot(int index, F change);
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
