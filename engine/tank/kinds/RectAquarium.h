#pragma once

#include "engine/tank/Aquarium.h"

namespace Shoalcore {

class RectAquariumGlass;

// A box of glass. Its middle is the world's origin; the front, from which it is looked at, lies at -z, the back, where
// a background may hang, at +z.
class RectAquarium : public Aquarium {
public:
    // For the game's tank, which begins to load.
    static RectAquarium& Create(IConnectorAquarium& connector);
    // 60 × 40 × 40 cm of water without anything: a place for creatures that have none.
    static RectAquarium& CreateAsDummy();

    static constexpr int BackgroundPaneIdx = 1;
    // As thick as a real pane of that size has to be. cm
    static float GetGlassWidth(platform::Vector3 size);

    AquariumKind Kind() const override { return AquariumKind::Rect; }
    float waterLevel() const override { return bounds_.Max().y - 1; }
    float TopY() const override { return bounds_.Max().y; }
    float BottomY() const override { return bounds_.Min().y; }
    float MaxExtents() const override { return 0.6f * bounds_.Size().Length(); }
    float Volume() const override;

    // Without any of its own, fish keep to where they are seen.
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
    // Where the screen can lay a sign before a pane: 0 front, 1 left, 2 back, 3 right. None: it wouldn't be seen.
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
    std::shared_ptr<AquariumZone> inSight_; // none in places of another kind
};

} // namespace Shoalcore
