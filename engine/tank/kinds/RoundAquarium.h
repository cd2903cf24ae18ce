#pragma once

#include "engine/contract/tank/IJellyTank.h"
#include "engine/tank/Aquarium.h"

namespace Shoalcore {

class IJellySolver;

// An upright cylinder of glass around the world's origin.
class RoundAquarium : public Aquarium, public virtual IJellyTank {
public:
    static RoundAquarium& Create(IConnectorAquarium& connector);
    static int MeshPrecisionByRadius(float radius); // number of segments in round meshes
    static float GetGlassWidth(float height) { return platform::Max(height / 100, 0.5f); }

    float radius() const { return bounds_.Extents.x; }
    float heightHalf() const { return bounds_.Extents.y; }

    AquariumKind Kind() const override { return AquariumKind::Round; }
    bool IsJellyAquarium() const override { return jelly_; }
    float waterLevel() const override { return heightHalf() - 1; }
    float TopY() const override { return heightHalf(); }
    float BottomY() const override { return -heightHalf(); }
    float MaxExtents() const override;
    float Volume() const override;

    platform::Vector3 GetFlow(platform::Vector3) const override { return {}; }
    platform::Vector3 GetRandomPosition(float distanceFromWalls) const override;
    platform::Vector3 GetRandomDustPosition() const override { return GetRandomPosition(0); }
    PoseInTank GetRandomPositionAndRotation(const platform::Box& object) const override;
    std::optional<GlassPoint> GetRandomGlassSuckPosition(const IFish& fish) const override;
    bool IsPositionInside(platform::Vector3 position) const override;
    bool SetPositionInsideBorders(platform::Vector3& position, platform::Vector3 halfSize) const override;
    platform::Vector3 GetClosestInsidePosition(platform::Vector3 position) const override;
    platform::Vector3 GetClosestOutsidePositionForCamera(platform::Vector3 position,
                                                         platform::Vector3 lookAt) const override;
    ICreature* GetCreatureAtScreenPosition(platform::Vector2 screenPosition) const override;

    void HideCreatures(bool hide, bool resetPositions) override;
    void Pause(bool pause) override;
    void CreateFlowSources() override;
    void MakeBorders() override;
    std::unique_ptr<IAquariumGlass> MakeGlass() override;
    ExteriorMesh MakeExteriorMesh(bool withStand) const override;
    std::vector<ProbePlace> ProbePlaces() const override;
    void OnDestroyed() override;

private:
    IJellySolver* Solver() const;
    float GroundHit(platform::Vector3 point, float animalSize);
    void WaterHit(platform::Vector3 point);
    void RefreshSolver();

    bool jelly_ = false, creaturesHidden_ = false;
};

} // namespace Shoalcore
