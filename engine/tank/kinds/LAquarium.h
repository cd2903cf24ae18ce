/*
 * Answers what a tank must answer with neutral values: sizes of 0, empty poses and no point
 * inside. Nothing here reads the tank's bounds.
 */
#pragma once

#include "engine/tank/Aquarium.h"

namespace Shoalcore {

// A tank without a shape. Nothing uses LAquarium so far.
class LAquarium : public Aquarium {
public:
    AquariumKind Kind() const override { return AquariumKind::Simple; }
    float waterLevel() const override { return 0; }
    float TopY() const override { return 0; }
    float BottomY() const override { return 0; }
    float MaxExtents() const override { return 0; }
    float Volume() const override { return 0; }
    platform::Box GetShadowAreaBounds() const override { return {}; }
    platform::Vector3 GetRandomPosition(float) const override { return {}; }
    platform::Vector3 GetRandomDustPosition() const override { return {}; }
    PoseInTank GetRandomPositionAndRotation(const platform::Box&) const override { return {}; }
    std::optional<GlassPoint> GetRandomGlassSuckPosition(const IFish&) const override { return {}; }
    bool IsPositionInside(platform::Vector3) const override { return false; }
    // False tells that the position was left as it is, just as in RectAquarium.
    bool SetPositionInsideBorders(platform::Vector3&, platform::Vector3) const override { return false; }
    // With no walls to respect, this and the camera's variant hand the position back unchanged.
    platform::Vector3 GetClosestInsidePosition(platform::Vector3 position) const override { return position; }
    platform::Vector3 GetClosestOutsidePositionForCamera(platform::Vector3 position, platform::Vector3) const override {
        return position;
    }
    // Drops sources from before, so that no old flow remains.
    void CreateFlowSources() override { current_.Clear(); }
    void MakeBorders() override {}
    using Aquarium::OverrideMossData;
    // The using-declaration above keeps the base's other overloads visible, which this override
    // would hide.
    void OverrideMossData(std::span<const AutoMossDataDefinition>, float) override {}
};

} // namespace Shoalcore
