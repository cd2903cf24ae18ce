#pragma once

#include "engine/contract/items/ILamp.h"
#include "engine/items/AquariumItem.h"

namespace Shoalcore {

// Base of the main lamp and of spotlights: their housing.
class LampItem : public AquariumItem {
public:
protected:
    void Show(platform::Ref<platform::Mesh> mesh);
    void SetLight(platform::Color color);
    void SetReflection(bool night);
    // `aboveWater`: the camera is above the water, so the lamp is drawn after the water.
    void SetSide(bool aboveWater);
};

// The main light of a tank.
class Lamp : public LampItem, public virtual ILamp {
public:
    static Lamp& CreateMainLamp(IAquarium& aquarium);

    void SetColor(platform::Color color) override { SetLight(color); }
    void SetNightMode(bool night) override { SetReflection(night); }
    void SetAboveWater(bool aboveWater) override { SetSide(aboveWater); }

    void OnCreated() override;
};

} // namespace Shoalcore
