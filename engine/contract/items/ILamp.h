#pragma once

#include "engine/contract/items/IAquariumItem.h"
#include "engine/contract/items/SpotlightData.h"

namespace Shoalcore {

// The main lamp above a tank.
class ILamp : public virtual IAquariumItem {
public:
    ~ILamp() override;

    virtual void SetColor(platform::Color color) = 0;
    virtual void SetNightMode(bool night) = 0;
    virtual void SetAboveWater(bool aboveWater) = 0; // whether the camera is above the water
};

// A spotlight on top of a tank.
class ISpot : public virtual IAquariumItem {
public:
    ~ISpot() override;

    virtual const SpotlightData& spotlightData() const = 0;
    virtual void SetSpotlightData(const SpotlightData& data) = 0;
    virtual void RefreshLightColor(std::optional<platform::Color> instead) = 0;
    virtual void SetNightMode(bool night) = 0;
    virtual void SetAboveWater(bool aboveWater) = 0;
    virtual bool Raycast(const platform::Ray& ray) const = 0;
};

} // namespace Shoalcore
