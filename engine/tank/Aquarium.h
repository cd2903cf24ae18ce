#pragma once

#include "engine/contract/game/IConnectorAquarium.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/contract/tank/IAquariumGlass.h"
#include "engine/tank/AutoAlgae.h"
#include "engine/tank/TankCarpets.h"
#include "engine/tank/TankContents.h"
#include "engine/tank/TankOutside.h"
#include "engine/tank/water/TankCurrent.h"
#include "engine/tank/water/TankLight.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneObject.h"

#include <array>

namespace Shoalcore {

struct AutoAquaItemData;
struct BackgroundData;
class TankFilling;
class TankTimelapse;

// The base of all tanks and habitats: water with everything in it. Subclasses define the shape and the walls.
class Aquarium : public platform::Component, public virtual IAquarium {
public:
    Aquarium();
    ~Aquarium() override;

    // Limit for all carpets of a tank together. Once it is reached, the player can't plant more.
    static constexpr int maxCarpetVertices = 250'000;

    platform::SceneObject& sceneObject() const override { return Owner(); }
    AquariumMode Mode() const override { return mode_; }
    void SetMode(AquariumMode mode) override;
    bool Paused() const override { return paused_; }
    void Pause(bool pause) override;
    // Returns whether the tank has been unpaused since the last call. The first call always returns true.
    bool WasUnpaused() { return std::exchange(wasUnpaused_, false); }
    bool isSimulated() const override { return gfxAquarium_ && gfxAquarium_->IsSimulation(); }
    bool IsJellyAquarium() const override { return false; }
    IConnectorAquarium* gfxAquarium() const override { return gfxAquarium_; }
    void SetGfxAquarium(IConnectorAquarium* twin) override { gfxAquarium_ = twin; }
    PendingLoads& Loads() override { return loads_; }
    bool FinishedLoading() const override { return loads_.AllDone() && carpetsGrew_ && !plantsSettle_; }
    float LoadProgress() const override;

    platform::Box bounds() const override { return bounds_; }
    float floorYPosition() const override { return floorYPosition_; }
    float heightOffset() const override { return glassWidth_; }
    float glassWidth() const override { return glassWidth_; }
    float maxFishSpeedInCmSec() const override { return maxFishSpeedInCmSec_; }
    platform::Box GetShadowAreaBounds() const override { return bounds_; }
    platform::Box GetDimensionForAutoView(CameraPositions side) const override;
    const HoodAndSilicone& hood() const { return hood_; }

    float relativeFlow() const override { return relativeFlow_; }
    platform::Vector3 GetFlow(platform::Vector3 position) const override;
    std::span<const std::shared_ptr<AquariumZone>> Zones(ZoneType type) const override;
    void AddZone(std::shared_ptr<AquariumZone> zone) override; // adds it to the list of each of its types
    void ClearZones();
    void ClearZones(ZoneType type);

    std::span<ICreature* const> creatures() const override { return contents_.Creatures(); }
    void AddCreature(ICreature& creature) override { contents_.Add(creature); }
    void RemoveCreature(ICreature& creature) override { contents_.Remove(creature); }
    ICreature* CreatureOf(const platform::Collider& collider) const override { return contents_.CreatureOf(collider); }
    void AllCreaturesAdded() override {}
    std::span<IDecoration* const> decorations() const override { return contents_.Decorations(); }
    void AddDecoration(IDecoration& decoration) override { contents_.Add(decoration); }
    void RemoveDecoration(IDecoration& decoration) override { contents_.Remove(decoration); }
    IDecoration* selectedDecoration() const override { return contents_.SelectedDecoration(); }
    void SetSelectedDecoration(IDecoration* decoration) override { contents_.Select(decoration); }
    ICreature* selectedCreature() const { return contents_.SelectedCreature(); }
    void SetSelectedCreature(ICreature* creature) { contents_.Select(creature); }
    IAquariumItem* ItemOf(const platform::Collider& collider) const override { return contents_.ItemOf(collider); }
    void AddDecoCollider(IAquariumItem& item, platform::Collider& collider) override;
    void RemoveDecoCollider(platform::Collider& collider) override { contents_.RemoveCollider(collider); }
    void RefreshPlantsAfterDecoOrGravelChangedPosition() override;
    bool HasBubbles() const override { return contents_.HasBubbles(); }
    TankContents& Contents() { return contents_; }
    const TankContents& Contents() const { return contents_; }

    std::span<IScatteredSurface* const> scatteredSurfaces() const override { return carpets_.Surfaces(); }
    void AddScatteredSurface(IScatteredSurface& surface) override { carpets_.Add(surface); }
    void RemoveScatteredSurface(IScatteredSurface& surface) override { carpets_.Remove(surface); }
    AlgaeSpheresCollisionChecker& collisionChecker() override { return carpets_.Checker(); }
    void SetItemForScatteredAtScreenPosition(platform::Vector2 screenPosition) override;
    TankCarpets& Carpets() { return carpets_; }

    IGravel* gravel() const override { return gravel_; }
    void SetGravel(IGravel* gravel) override;
    IBackground3D* background3D() const override { return background3D_; }
    void AddBackground3D(IBackground3D* background) override;
    void RemoveBackground() override;
    // Covers the back pane of a rectangular tank with a picture or a colour gradient, in place of the former one. Does
    // nothing in other tanks.
    virtual void AddBackground(const BackgroundData& data);
    virtual float GetBackgroundAspectRatio() const { return 1; }
    IWaterSurface* waterSurface() const override { return waterSurface_; }
    IAquariumGlass* glass() const override { return outside_.Glass(); }
    std::span<platform::Collider* const> borderColliders() const override { return outside_.BorderColliders(); }

    void ShowGfx(bool show) override;
    bool GfxIsShown() const override { return outside_.IsShown(); }
    void HideCreatures(bool hide, bool resetPositions) override;
    bool CreaturesAreHidden() const { return creaturesHidden_; }
    void HideScatteredObjects(bool hide) override;
    void HideDecorations(bool hide) { contents_.HideDecorations(hide); }
    void Knock() override;
    void SetNightMode(bool night) override { light_.SetNightMode(night); }
    void SetAboveWater(bool aboveWater) override { light_.SetAboveWater(aboveWater); }
    void RefreshMainLightColor() override { light_.RefreshMainLightColor(); }
    void RefreshLightsInShader() override { light_.RefreshLightsInShader(); }
    void RefreshReflectionProbes() override { outside_.RefreshProbes(); }
    void RehearseReflectionProbes() override { outside_.RehearseProbes(); }
    void RefreshSpotAnchors() override {}
    void RefreshAutoAlgae() override { algae_.Refresh(); }
    void OverrideMossData() override { algae_.Apply(); }
    void RefreshExteriorGfx(bool withStand, float floorHeight) override;
    void UpdateStandLightDir(platform::Vector3 direction) override { outside_.SetStandLight(direction); }
    platform::Color GetColorForRoomProjector() const override { return light_.ColorForRoomProjector(); }
    void UpdateFishOptimizationLevel(const platform::Camera& camera) override;
    void CullObjectsForMirror(const platform::Renderer& mirror) override;
    void UnCullObjects() override;
    platform::Ref<platform::Texture2D> CreateAndPersistThumbnail(bool returnResult) override;
    TankLight& Light() { return light_; }
    TankOutside& Outside() { return outside_; }
    AutoAlgae& Algae() { return algae_; }

    TankFilling& Filling();
    // Adapts the tank after a jump in time. `finished` may be empty. Only a test calls Timelapse so far.
    void Timelapse(IConnectorAquarium& twin, kt7::Action<> finished);
    bool TimelapseFinishedLoading() const;
    void SetRelativeFlow(float flow);

    // Returns the area in which an item of a recipe may be placed. Throws std::logic_error unless the tank is a box.
    virtual platform::Box GetBoundsToPlaceIn(const AutoAquaItemData& item) const;
    virtual void SetZonesAfterLoadFinished() {}
    virtual void AddAutoCreatures() {}
    virtual void CreateFlowSources() = 0;
    virtual void MakeBorders() = 0; // the invisible walls
    virtual std::unique_ptr<IAquariumGlass> MakeGlass() { return nullptr; }
    virtual ExteriorMesh MakeExteriorMesh(bool withStand) const;
    virtual std::vector<ProbePlace> ProbePlaces() const { return {}; }
    // Covers the tank with moss and algae: each surface gets its two strongest kinds. `tannin` makes the water brown.
    // In habitats, the gravel gets the first two kinds of `moss` instead, and `tannin` has no effect.
    virtual void OverrideMossData(std::span<const AutoMossDataDefinition> moss, float tannin);
    // Lets physics run for some steps, so that plants move out of one another.
    void MovePlantsOutOfPenetration();

    void OnFrame() override;
    void OnAppQuit() override;
    void OnDestroyed() override;

protected:
    // Creates a tank in a scene object of its own and calls `build` for it. If that throws, the object is destroyed.
    template <class T, class F>
    static T& Make(const char* name, F build) {
        T& tank = platform::Create(name).Add<T>();
        try {
            build(tank);
        } catch (...) {
            platform::DestroyNow(&tank.Owner());
            throw;
        }
        return tank;
    }
    // Connects the tank with the graphics layer and begins to load its contents.
    void Init(IConnectorAquarium& connector, const HoodAndSilicone& hood, float glassWidth);
    // Prepares only light and carpets. For habitats and for tanks without a connector, in place of Init.
    void InitEmpty();
    virtual void LoadingEnded();
    platform::Routine SettlePlants(bool isSeen); // see MovePlantsOutOfPenetration
    platform::Routine Furnish();                 // what remains to be done once everything has loaded
    void ObjectLoadFinished(IAquariumItem* item);

    platform::Box bounds_;
    float maxFishSpeedInCmSec_ = 200;
    float floorYPosition_ = -80;
    TankCurrent current_;
    PendingLoads loads_;
    // Keeps loading from ending while the tank is still being created
    LoadTicket untilFirstFrame_;

private:
    friend class TankModes;

    HoodAndSilicone hood_;
    float glassWidth_ = 0;
    IConnectorAquarium* gfxAquarium_ = nullptr;

    AquariumMode mode_ = AquariumMode::Playing;
    bool paused_ = false, wasUnpaused_ = true;
    bool quits_ = false, creaturesHidden_ = false;
    // Items may have been moved while creatures were hidden, so the creatures need new places when they are shown
    // again.
    bool creaturesNeedPlaces_ = false;

    platform::RoutineHandle settling_; // of MovePlantsOutOfPenetration
    int totalToLoad_ = 0;
    int itemsMissing_ = 0;     // of ground, decorations and rock wall: those that are still loading or have failed
    bool carpetsGrew_ = false; // after everything had loaded
    bool plantsSettle_ = false;

    float relativeFlow_ = 0, shownFlow_ = -1; // shownFlow_: what was last applied to the carpets
    std::array<std::vector<std::shared_ptr<AquariumZone>>, 4> zones_;

    TankContents contents_;
    TankCarpets carpets_;
    TankLight light_;
    TankOutside outside_;
    AutoAlgae algae_;
    std::unique_ptr<TankFilling> filling_;
    std::unique_ptr<TankTimelapse> timelapse_;
    // These become null if the item can't be loaded, as it destroys itself then.
    platform::Ref<IWaterSurface> waterSurface_;
    platform::Ref<IGravel> gravel_;
    platform::Ref<IBackground3D> background3D_;
};

} // namespace Shoalcore
