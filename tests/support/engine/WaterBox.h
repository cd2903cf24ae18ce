/*
 * Implements the tank interface with a plain box, so that engine code can run without real
 * scenery. Create gives the box its size once; positions, heights and volume are then derived from
 * bounds_. Settings such as Flow, Surface and Glass are public, and the getters return them as
 * they are at that moment. Many requests that have nothing to act on here are noted in Calls,
 * where a test can look them up with Called. Creatures, decorations and surfaces are held as plain
 * pointers, while zones are shared.
 */
#pragma once

#include "engine/contract/items/AlgaeSpheresCollisionChecker.h"
#include "engine/contract/tank/IAquarium.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <map>
#include <string>
#include <vector>

namespace tests {

// Stand-in for a tank: a box of water with floor, walls and a lid, and the same current everywhere.
class WaterBox : public platform::Component, public virtual Shoalcore::IAquarium {
public:
    // `size` and `center` are in cm.
    static WaterBox& Create(platform::Vector3 size = {60, 40, 40}, platform::Vector3 center = {});
    // Draws the floor and the edges of the glass.
    void Show();

    Shoalcore::AquariumKind TankKind = Shoalcore::AquariumKind::Rect;
    // Gives both direction and strength; from length 1 on, relativeFlow is at its maximum.
    platform::Vector3 Flow;
    bool Simulated = false, Jelly = false;
    // Surface and Glass are null until set from outside, and the getters then return null.
    Shoalcore::IWaterSurface* Surface = nullptr;
    Shoalcore::IAquariumGlass* Glass = nullptr;
    std::vector<std::string> Calls; // calls that have no other effect
    // Compares whole strings and says nothing about how often or when. Some entries are shorter
    // than the method's name, for example RefreshPlants and SetItemForScattered.
    bool Called(std::string_view call) const { return std::ranges::find(Calls, call) != Calls.end(); }

    platform::SceneObject& sceneObject() const override { return Owner(); }
    Shoalcore::AquariumKind Kind() const override { return TankKind; }
    Shoalcore::AquariumMode Mode() const override { return mode_; }
    // Only stores the mode; nothing else in the tank reacts to it.
    void SetMode(Shoalcore::AquariumMode mode) override { mode_ = mode; }
    bool Paused() const override { return paused_; }
    void Pause(bool pause) override;
    bool isSimulated() const override { return Simulated; }
    bool IsJellyAquarium() const override { return Jelly; }
    Shoalcore::IConnectorAquarium* gfxAquarium() const override { return twin_; }
    void SetGfxAquarium(Shoalcore::IConnectorAquarium* twin) override { twin_ = twin; }
    Shoalcore::PendingLoads& Loads() override { return loads_; }
    bool FinishedLoading() const override { return loads_.Count() == 0; }
    // There is nothing in between: as long as a single load is counted, the progress is 0.
    float LoadProgress() const override { return FinishedLoading() ? 1.0f : 0.0f; }

    platform::Box bounds() const override { return bounds_; }
    // The water ends 2 cm below the top: a tank of height 40 centred at 0 has its top at 20 and
    // its level at 18.
    float waterLevel() const override { return TopY() - 2; }
    float TopY() const override { return bounds_.Max().y; }
    float BottomY() const override { return bounds_.Min().y; }
    // Lies 80 cm below the tank's bottom, at -100 for the default size.
    float floorYPosition() const override { return BottomY() - 80; }
    float heightOffset() const override { return glassWidth(); }
    float glassWidth() const override { return 1; }
    float MaxExtents() const override;
    float Volume() const override;
    float maxFishSpeedInCmSec() const override { return 200; }
    platform::Box GetShadowAreaBounds() const override { return bounds_; }
    platform::Box GetDimensionForAutoView(Shoalcore::CameraPositions side) const override;

    // {0.3, 0.4, 0} has length 0.5 and gives 0.5; {3, 4, 0} has length 5 and gives 1.
    float relativeFlow() const override { return platform::Clamp01(Flow.Length()); }
    platform::Vector3 GetFlow(platform::Vector3) const override { return Flow; }
    platform::Vector3 GetRandomPosition(float distanceFromWalls) const override;
    platform::Vector3 GetRandomDustPosition() const override { return GetRandomPosition(0); }
    Shoalcore::PoseInTank GetRandomPositionAndRotation(const platform::Box& object) const override;
    std::optional<Shoalcore::GlassPoint> GetRandomGlassSuckPosition(const Shoalcore::IFish& fish) const override;
    // Tests against the whole box, so the strip above waterLevel counts as inside.
    bool IsPositionInside(platform::Vector3 position) const override { return bounds_.Contains(position); }
    bool SetPositionInsideBorders(platform::Vector3& position, platform::Vector3 halfSize) const override;
    platform::Vector3 GetClosestInsidePosition(platform::Vector3 position) const override {
        return bounds_.Closest(position);
    }
    // Any camera position is accepted as it is, even one in the water.
    platform::Vector3 GetClosestOutsidePositionForCamera(platform::Vector3 position, platform::Vector3) const override {
        return position;
    }
    std::span<const std::shared_ptr<Shoalcore::AquariumZone>> Zones(Shoalcore::ZoneType type) const override;
    void AddZone(std::shared_ptr<Shoalcore::AquariumZone> zone) override;

    // A view of the live list: adding or removing a creature can invalidate it, so don't do so
    // while looping over it.
    std::span<Shoalcore::ICreature* const> creatures() const override { return creatures_; }
    void AddCreature(Shoalcore::ICreature& creature) override;
    void RemoveCreature(Shoalcore::ICreature& creature) override;
    Shoalcore::ICreature* CreatureOf(const platform::Collider& collider) const override;
    void AllCreaturesAdded() override { Calls.push_back("AllCreaturesAdded"); }
    std::span<Shoalcore::IDecoration* const> decorations() const override { return decorations_; }
    void AddDecoration(Shoalcore::IDecoration& decoration) override;
    void RemoveDecoration(Shoalcore::IDecoration& decoration) override;
    Shoalcore::IDecoration* selectedDecoration() const override { return selected_; }
    // Accepts null to clear the selection and doesn't check that the decoration is in the tank.
    // RemoveDecoration clears it if it removes the selected one.
    void SetSelectedDecoration(Shoalcore::IDecoration* decoration) override { selected_ = decoration; }
    Shoalcore::IAquariumItem* ItemOf(const platform::Collider& collider) const override;
    // A collider has one item at most: adding it again replaces the earlier item. Items other than
    // decorations can be registered here too.
    void AddDecoCollider(Shoalcore::IAquariumItem& item, platform::Collider& collider) override {
        items_[&collider] = &item;
    }
    void RemoveDecoCollider(platform::Collider& collider) override { items_.erase(&collider); }
    void RefreshPlantsAfterDecoOrGravelChangedPosition() override { Calls.push_back("RefreshPlants"); }
    bool HasBubbles() const override;

    std::span<Shoalcore::IScatteredSurface* const> scatteredSurfaces() const override { return surfaces_; }
    // Duplicates are not checked for; removal takes out every entry of the same surface.
    void AddScatteredSurface(Shoalcore::IScatteredSurface& surface) override { surfaces_.push_back(&surface); }
    void RemoveScatteredSurface(Shoalcore::IScatteredSurface& surface) override { std::erase(surfaces_, &surface); }
    Shoalcore::AlgaeSpheresCollisionChecker& collisionChecker() override { return checker_; }
    void SetItemForScatteredAtScreenPosition(platform::Vector2) override { Calls.push_back("SetItemForScattered"); }

    Shoalcore::IGravel* gravel() const override { return gravel_; }
    void SetGravel(Shoalcore::IGravel* gravel) override { gravel_ = gravel; }
    Shoalcore::IBackground3D* background3D() const override { return background_; }
    // Holds one background at a time, so a new one replaces the pointer to the last.
    void AddBackground3D(Shoalcore::IBackground3D* background) override { background_ = background; }
    void RemoveBackground() override { background_ = nullptr; }
    Shoalcore::IWaterSurface* waterSurface() const override { return Surface; }
    Shoalcore::IAquariumGlass* glass() const override { return Glass; }
    std::span<platform::Collider* const> borderColliders() const override { return borders_; }

    // Only keeps the flag for GfxIsShown; nothing is hidden.
    void ShowGfx(bool show) override { shown_ = show; }
    bool GfxIsShown() const override { return shown_; }
    void HideCreatures(bool hide, bool resetPositions) override;
    void HideScatteredObjects(bool) override { Calls.push_back("HideScatteredObjects"); }
    void Knock() override;
    // Notes the value and not the method's name, so a test looks for Night or Day.
    void SetNightMode(bool night) override { Calls.push_back(night ? "Night" : "Day"); }
    void SetAboveWater(bool aboveWater) override { Calls.push_back(aboveWater ? "AboveWater" : "BelowWater"); }
    void RefreshMainLightColor() override { Calls.push_back("RefreshMainLightColor"); }
    void RefreshLightsInShader() override { Calls.push_back("RefreshLightsInShader"); }
    void RefreshReflectionProbes() override { Calls.push_back("RefreshReflectionProbes"); }
    void RehearseReflectionProbes() override { Calls.push_back("RehearseReflectionProbes"); }
    void RefreshSpotAnchors() override { Calls.push_back("RefreshSpotAnchors"); }
    void RefreshAutoAlgae() override { Calls.push_back("RefreshAutoAlgae"); }
    void OverrideMossData() override { Calls.push_back("OverrideMossData"); }
    void RefreshExteriorGfx(bool, float) override { Calls.push_back("RefreshExteriorGfx"); }
    void UpdateStandLightDir(platform::Vector3) override { Calls.push_back("UpdateStandLightDir"); }
    platform::Color GetColorForRoomProjector() const override { return {1, 1, 1, 1}; }
    // Leaves no entry in Calls, unlike its neighbours.
    void UpdateFishOptimizationLevel(const platform::Camera&) override {}
    void CullObjectsForMirror(const platform::Renderer&) override { Calls.push_back("CullObjectsForMirror"); }
    void UnCullObjects() override { Calls.push_back("UnCullObjects"); }
    platform::Ref<platform::Texture2D> CreateAndPersistThumbnail(bool returnResult) override;

    void OnDestroyed() override;

protected:
    // Each call adds six more walls and leaves the old ones in place.
    void SetSize(platform::Vector3 size, platform::Vector3 center); // must be called once

private:
    platform::Box bounds_;
    Shoalcore::AquariumMode mode_ = Shoalcore::AquariumMode::Playing;
    // Must be valid or null when the tank is destroyed, as OnDestroyed calls it.
    Shoalcore::IConnectorAquarium* twin_ = nullptr;
    Shoalcore::PendingLoads loads_;
    std::map<Shoalcore::ZoneType, std::vector<std::shared_ptr<Shoalcore::AquariumZone>>> zones_;
    std::vector<Shoalcore::ICreature*> creatures_;
    std::vector<Shoalcore::IDecoration*> decorations_;
    std::vector<Shoalcore::IScatteredSurface*> surfaces_;
    // Two colliders for each axis in the order x, y, z, the low side first.
    std::vector<platform::Collider*> borders_;
    // The keys are the colliders a creature had when it was added; RemoveCreature drops them.
    std::map<const platform::Collider*, Shoalcore::ICreature*> creatureOf_;
    std::map<const platform::Collider*, Shoalcore::IAquariumItem*> items_;
    Shoalcore::AlgaeSpheresCollisionChecker checker_;
    Shoalcore::IDecoration* selected_ = nullptr;
    Shoalcore::IGravel* gravel_ = nullptr;
    Shoalcore::IBackground3D* background_ = nullptr;
    bool paused_ = false, shown_ = true;
};

} // namespace tests
