#pragma once

#include "engine/tank/Aquarium.h"

namespace Shoalcore {

class RectAquariumGlass;

// A glass box with its centre at the world's origin. Its front is at −z; at its back, at +z, it may have a background.
class RectAquarium : public Aquarium {
public:
    static RectAquarium& Create(IConnectorAquarium& connector);
    // Creates an empty tank for creatures that belong to no tank.
    static RectAquarium& CreateAsDummy();

    static constexpr int BackgroundPaneIdx = 1;
    // Returns how thick real panes must be for a tank of this size. All in cm.
    static float GetGlassWidth(platform::Vector3 size);

    AquariumKind Kind() const override { return AquariumKind::Rect; }
    float waterLevel() const override { return bounds_.Max().y - 1; }
    float TopY() const override { return bounds_.Max().y; }
    float BottomY() const override { return bounds_.Min().y; }
    float MaxExtents() const override { return 0.6f * bounds_.Size().Length(); }
    float Volume() const override;

    // Returns the zones of this type. In a tank without default zones, the water that the player sees at first is the
    // default zone, so that fish stay there.
    std::span<const std::shared_ptr<AquariumZone>> Zones(ZoneType type) const override;
    platform::Vector3 GetRandomPosition(float distanceFromWalls) const override;
    platform::Vector3 GetRandomDustPosition() const override { return GetRandomPosition(0); }
    PoseInTank GetRandomPositionAndRotation(const platform::Box& object) const override;
    std::optional<GlassPoint> GetRandomGlassSuckPosition(const IFish& fish) const override;
    bool IsPositionInside(platform::Vector3 position) const override { return bounds_.Contains(position); }
    bool SetPositionInsideBorders(platform::Vector3& position, platform::Vector3 halfSize) const override;
    platform::Vector3 GetClosestInsidePosition(platform::Vector3 position) const override;
    platform::Vector3 GetClosestOutsidePositionForCamera(platform::Vector3 position,
                                                         platform::Vector3 lookAt) const override;
    // Returns where the UI can show something in front of a pane: 0 front, 1 left, 2 back, 3 right. None if the player
    // wouldn't see it there. Nothing calls GetAutoPositionUIAnchor so far.
    virtual std::optional<PoseInTank> GetAutoPositionUIAnchor(int index) const;

    platform::Box GetBoundsToPlaceIn(const AutoAquaItemData& item) const override;
    virtual bool HasBackground() const;
    void AddBackground(const BackgroundData& data) override;
    void AddBackground3D(IBackground3D* background) override;
    void RemoveBackground() override;
    float GetBackgroundAspectRatio() const override;

    void CreateFlowSources() override;
    void RefreshSpotAnchors() override;
    void MakeBorders() override { Outside().AddBorderBoxes(bounds_); }
    std::unique_ptr<IAquariumGlass> MakeGlass() override;
    ExteriorMesh MakeExteriorMesh(bool withStand) const override;
    std::vector<ProbePlace> ProbePlaces() const override;

protected:
    RectAquariumGlass* Panes() const;
    static platform::Box AreaWithin(const platform::Box& whole, const AutoAquaItemData& item);

private:
    std::shared_ptr<AquariumZone> inSight_; // null for the dummy and in subclasses
};

} // namespace Shoalcore
