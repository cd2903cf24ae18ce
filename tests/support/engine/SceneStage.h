#pragma once

#include "engine/contract/tank/IHabitat.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "engine/scene/cameras/Diver.h"
#include "support/engine/EngineStage.h"

namespace tests {

// Holds the game's side of the tank. It is a base class of SceneStage, listed before EngineStage, so that it outlives
// the world, as in the game.
struct TwinOfTank {
    RecordedAquarium Twin;
};

// A stage with the real scene manager and its cameras, but stand-ins for tanks, fish and items. A tank is shown from
// the start.
class SceneStage : public TwinOfTank, public EngineStage {
public:
    SceneStage();

    Shoalcore::AquariumManager& Manager() const { return *manager_; }
    RecordedScreen& Game() const { return *game_; }
    WaterBox& Shown() const; // the current tank

private:
    Shoalcore::AquariumManager* manager_ = nullptr;
    RecordedScreen* game_ = nullptr;
};

// Stand-in for a habitat: a box of open water.
class SeaBox : public WaterBox, public virtual Shoalcore::IHabitat {
public:
    static SeaBox& Create(platform::Vector3 size = {400, 120, 400});

    Shoalcore::HabitatMission Mission = Shoalcore::HabitatMission::None;
    Shoalcore::IConnectorHabitat* Twin = nullptr;
    Shoalcore::OceanLightParameters Light;
    std::vector<Shoalcore::IDecoration*> Garbage;
    Shoalcore::IDecoration* Lit = nullptr;
    float LitAmount = 0;
    bool Open = false;

    Shoalcore::IConnectorHabitat* gfxHabitat() const override { return Twin; }
    Shoalcore::HabitatState state() const override { return Shoalcore::HabitatState::Default; }
    void SetState(Shoalcore::HabitatState) override {}
    Shoalcore::HabitatMission habitatMission() const override { return Mission; }
    bool IsFurnished() const override { return true; }
    bool isOpenWaterHabitat() const override { return Open; }
    int32_t seed() const override { return 1; }
    float viewRange() const override { return 1000; }
    float shadowRange() const override { return 500; }
    const Shoalcore::OceanLightParameters& lightingParameters() const override { return Light; }
    const Shoalcore::MossData* mossData() const override { return nullptr; }
    float MossEnhanceForGravel() const override { return 0; }
    bool ForcesSimpleGravel() const override { return false; }
    platform::Box GetBoundsIncludingOuterArea() const override { return bounds(); }
    std::span<platform::Collider* const> BorderCollidersToIgnoreByFish() const override { return borderColliders(); }
    void AddPollutionItem(Shoalcore::IDecoration& item) override { Garbage.push_back(&item); }
    bool IsPollutionCollider(const platform::Collider& collider) const override {
        return GetPollutionDecoration(collider) != nullptr;
    }
    Shoalcore::IDecoration* GetPollutionDecoration(const platform::Collider& collider) const override;
    Shoalcore::IDecoration* HighlitedDeco() const override { return Lit; }
    void SetHighlitedDeco(Shoalcore::IDecoration* item, float amount) override { Lit = item, LitAmount = amount; }
    void RemovePollutionItem(Shoalcore::IDecoration& item) override;
    int PollutionItemsCount() const override { return static_cast<int>(Garbage.size()); }
    int PopulatePollutionItemsForMap(std::span<platform::Vector3>) const override { return 0; }
    platform::Vector2 GetRelativeDiverPosition() const override { return {}; }
    platform::Vector3 WorldToRelativeMapPosition(platform::Vector3) const override { return {}; }
    platform::Vector2 GetDiverVector() const override { return {}; }
    std::vector<platform::Vector3> Landmarks() const override { return {}; }
};

} // namespace tests
