#pragma once

#include "engine/contract/tank/IHabitat.h"
#include "engine/tank/filling/AutoAquariumDefinition.h"
#include "engine/tank/habitats/GroundParts.h"
#include "engine/tank/kinds/RectAquarium.h"

#include <unordered_map>

namespace Shoalcore {

class IDiver;

// A place to dive, ten by ten metres, filled from a recipe. Invisible walls stop the diver; the ground goes on behind
// them until haze hides everything.
class Habitat : public RectAquarium, public virtual IHabitat {
public:
    static constexpr float MapSize = 1000;               // cm
    static constexpr float borderVisualizeDistance = 50; // cm from the walls within which the border is drawn

    static Habitat& Create(IConnectorHabitat& connector);
    static Habitat& Create(const AutoAquariumDefinition* definition, const AutoCreaturesDefinition* creatures,
                           int32_t seed, HabitatState state, HabitatMission mission);

    AquariumKind Kind() const override { return AquariumKind::Habitat; }
    float waterLevel() const override { return definition_->waterHeight / 2; }
    bool FinishedLoading() const override { return creaturesAdded_ && loads_.Count() < 1; }
    float LoadProgress() const override;
    platform::Box GetShadowAreaBounds() const override;
    platform::Vector3 GetFlow(platform::Vector3 position) const override;
    std::optional<GlassPoint> GetRandomGlassSuckPosition(const IFish&) const override { return {}; }
    std::optional<PoseInTank> GetAutoPositionUIAnchor(int) const override { return {}; }
    platform::Box GetBoundsToPlaceIn(const AutoAquaItemData& item) const override;
    void AddCreature(ICreature& creature) override;
    void AllCreaturesAdded() override;
    void Pause(bool pause) override;
    void ShowGfx(bool) override {}
    bool HasBackground() const override { return false; }
    void AddBackground(const BackgroundData&) override {}
    void AddBackground3D(IBackground3D*) override {}
    void RemoveBackground() override {}
    platform::Ref<platform::Texture2D> CreateAndPersistThumbnail(bool) override { return nullptr; }
    void CreateFlowSources() override { current_.Clear(); }
    void MakeBorders() override;
    std::unique_ptr<IAquariumGlass> MakeGlass() override { return nullptr; }
    std::vector<ProbePlace> ProbePlaces() const override;
    void RefreshReflectionProbes() override;
    void SetZonesAfterLoadFinished() override;
    void AddAutoCreatures() override;
    using Aquarium::OverrideMossData;
    void OverrideMossData(std::span<const AutoMossDataDefinition> moss, float tannin) override;

    IConnectorHabitat* gfxHabitat() const override { return gfxHabitat_; }
    HabitatState state() const override { return state_; }
    void SetState(HabitatState state) override;
    HabitatMission habitatMission() const override { return mission_; }
    bool IsFurnished() const override { return furnished_; }
    bool isOpenWaterHabitat() const override { return definition_->isOpenWater; }
    int32_t seed() const override { return seed_; }
    float viewRange() const override { return viewRange_; }
    float shadowRange() const override { return 0.75f * viewRange_; }
    const OceanLightParameters& lightingParameters() const override { return light_; }
    const MossData* mossData() const override { return definition_->mossData; }
    float MossEnhanceForGravel() const override { return mossOnGravel_; }
    bool ForcesSimpleGravel() const override {
        return !definition_->gravelData.empty() && definition_->gravelData.front().forceDisableTesselation;
    }
    platform::Box GetBoundsIncludingOuterArea() const override;
    std::span<platform::Collider* const> BorderCollidersToIgnoreByFish() const override;

    void AddPollutionItem(IDecoration& item) override;
    bool IsPollutionCollider(const platform::Collider& collider) const override;
    IDecoration* GetPollutionDecoration(const platform::Collider& collider) const override;
    IDecoration* HighlitedDeco() const override { return highlighted_; }
    void SetHighlitedDeco(IDecoration* item, float amount) override;
    void RemovePollutionItem(IDecoration& item) override;
    int PollutionItemsCount() const override { return static_cast<int>(garbage_.size()); }

    int PopulatePollutionItemsForMap(std::span<platform::Vector3> places) const override;
    platform::Vector2 GetRelativeDiverPosition() const override;
    platform::Vector3 WorldToRelativeMapPosition(platform::Vector3 point) const override;
    platform::Vector2 GetDiverVector() const override;
    std::vector<platform::Vector3> Landmarks() const override;

    void OnFrame() override;
    void OnDestroyed() override;

protected:
    void LoadingEnded() override; // called when the gravel has loaded

private:
    void Begin();
    void CreateWaterSurface();
    void CreateMapBorder();
    void AddFishSwarms();
    void ApplyLight();
    IDiver* TheDiver() const;

    const AutoAquariumDefinition* definition_ = nullptr;
    const AutoCreaturesDefinition* creatures_ = nullptr;
    IConnectorHabitat* gfxHabitat_ = nullptr;
    int32_t seed_ = 0;
    HabitatState state_ = HabitatState::Undefined;
    HabitatMission mission_ = HabitatMission::None;
    float viewRange_ = 0, mossOnGravel_ = 0;
    float secondsCovered_ = 0; // for which a window will still hide the scene
    bool furnished_ = false, creaturesAdded_ = false;

    OceanLightParameters light_, lightTarget_;
    std::optional<float> fade_; // progress of a change of the light, 0 to 1; none: no change

    std::vector<IDecoration*> garbage_;
    std::unordered_map<const platform::Collider*, IDecoration*> garbageByCollider_;
    IDecoration* highlighted_ = nullptr;
    platform::Ref<platform::SceneObject> surface_, mapBorder_;
    GroundParts ground_;
};

} // namespace Shoalcore
