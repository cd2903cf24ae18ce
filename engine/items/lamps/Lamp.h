#pragma once

#include "engine/contract/items/ILamp.h"
#include "engine/items/AquariumItem.h"

namespace Shoalcore {

// Base of the main lamp and of spotlights: their visible housing.
class LampItem : public AquariumItem {
public:
protected:
    void Show(platform::Ref<platform::Mesh> mesh);
    void SetLight(platform::Color color);
    void SetReflection(bool night);
    // Draws the lamp after the water if the camera is above the water, else before it.
    void SetSide(bool aboveWater);
};

// The lamp above a tank that has no spotlights. It only looks lit: TankLight lights the scene.
class Lamp : public LampItem, public virtual ILamp {
public:
    static Lamp& CreateMainLamp(IAquarium& aquarium);

    void SetColor(platform::Color color) override { SetLight(color); }
    void SetNightMode(bool night) override { SetReflection(night); }
    void SetAboveWater(bool aboveWater) override { SetSide(aboveWater); }

    void OnCreated() override;
};

} // namespace Shoalcore
