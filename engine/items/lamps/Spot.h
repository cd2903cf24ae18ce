#pragma once

#include "engine/items/lamps/Lamp.h"

namespace Shoalcore {

// A round lamp above a tank, fixed to a pane or to the rim.
class Spot : public LampItem, public virtual ISpot {
public:
    static Spot& CreateSpot(IAquarium& aquarium, const SpotlightData& data);

    const SpotlightData& spotlightData() const override { return data_; }
    void SetSpotlightData(const SpotlightData& data) override;
    void RefreshLightColor(std::optional<platform::Color> instead) override { SetLight(instead.value_or(data_.color)); }
    void SetNightMode(bool night) override { SetReflection(night); }
    void SetAboveWater(bool aboveWater) override { SetSide(aboveWater); }
    bool Raycast(const platform::Ray& ray) const override;
    platform::Vector3 Position() const; // of its middle

    void OnCreated() override;
    void OnFrame() override;

private:
    void RefreshMesh();

    SpotlightData data_;
    bool meshDirty_ = false;
};

} // namespace Shoalcore
