/*
 * Gives placed items simple answers and a record of what the engine asked of them. BlockItem holds
 * what they have in common: the tank, the loading state, the colliders and the list of calls.
 * BlockHost adds the carpet methods, and the concrete classes add the rest of their interfaces. A
 * test creates an item, changes its public fields to choose the answers, lets the engine run and
 * then looks at `Calls`. Methods that really change something, such as the position, mostly leave
 * no entry there.
 */
#pragma once

#include "engine/contract/items/IBackground3D.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/tank/IWaterSurface.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Mesh.h"
#include "platform/physics/Collider.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <string>
#include <vector>

namespace tests {

// Base of the stand-ins for placed items: a block that is loaded from the start, unless the test calls LoadForEver.
template <class Interface>
class BlockItem : public platform::Component, public virtual Interface {
public:
    std::vector<std::string> Calls; // calls that have no other effect
    // Compares the whole name and doesn't tell how often or in which order calls came. For those,
    // look at `Calls` itself.
    bool Called(std::string_view call) const { return std::ranges::find(Calls, call) != Calls.end(); }

    // Call this before the engine asks for the item. Tickets that were handed in earlier are
    // already done, later ones wait in `tickets_`, and nothing sets `loaded_` to true again.
    void LoadForEver() { loaded_ = false; }

    platform::SceneObject& sceneObject() const override { return Owner(); }
    Shoalcore::IAquarium* aquarium() const override { return aquarium_; }
    void SetAquarium(Shoalcore::IAquarium* aquarium) override { aquarium_ = aquarium; }
    bool isLoaded() const override { return loaded_; }
    bool LoadFailed() const override { return false; }
    // Applies the pose and the tank at once, even if the item still counts as loading. What isn't
    // given stays as it was: a null aquarium here keeps the current one, while
    // SetAquarium(nullptr) clears it.
    void AddLoadFinishedData(Shoalcore::LoadTicket ticket, std::optional<platform::Vector3> position,
                             std::optional<platform::Quaternion> rotation, Shoalcore::IAquarium* aquarium) override {
        if (position) Transform().SetPosition(*position);
        if (rotation) Transform().SetRotation(*rotation);
        if (aquarium) aquarium_ = aquarium;
        // The ticket is done before this method returns, so the caller must be ready for the
        // result during the call.
        if (loaded_) return ticket.Done(this);
        tickets_.push_back(std::move(ticket));
    }
    std::span<platform::Collider* const> colliders() const override { return colliders_; }
    // Hidden colliders become triggers. They stay on the object and in colliders(), but no longer
    // block other bodies.
    void HideColliders(bool hide) override {
        for (platform::Collider* collider : colliders_) collider->SetTrigger(hide);
    }
    // Of the items here, only BlockDecoration adds a body in its Create, and its FixPosition and
    // UnfixPosition rely on that.
    platform::RigidBody* myRigidBody() const override { return Owner().template Get<platform::RigidBody>(); }
    // Leaves the picture as it is. The flag decides the recorded name, so a test can tell hiding
    // from showing.
    void HideGfx(bool hide) override { Calls.push_back(hide ? "HideGfx" : "ShowGfx"); }
    // A mirror that is not null is recorded as culling, a null one as the end of it.
    void CullGfx(const platform::Renderer* mirror) override { Calls.push_back(mirror ? "CullGfx" : "UnCullGfx"); }
    void SetPaused(bool paused) override { paused_ = paused; }
    bool Paused() const { return paused_; }

protected:
    // Filled by the Create functions of the derived classes. FlatGravel and CalmSurface return the
    // first entry without checking, so it must not be empty there.
    std::vector<platform::Collider*> colliders_;

private:
    Shoalcore::IAquarium* aquarium_ = nullptr;
    // Holds the tickets of an item that loads for ever, so that they stay unfinished for as long
    // as the item exists.
    std::vector<Shoalcore::LoadTicket> tickets_;
    bool loaded_ = true, paused_ = false;
};

// Base of stand-ins on which carpets can grow. Tests set `Spheres`; adding and removing spheres is only recorded.
template <class Interface>
class BlockHost : public BlockItem<Interface> {
public:
    Shoalcore::ScatteredPersistData Spheres;
    int FramesToGrow = 0; // calls of ComputeSomeSurfaces that don't complete the carpets yet

    bool CanBeOvergrownByScattered() const override { return true; }
    // Returns a copy, so changes that the caller makes to it don't reach `Spheres`.
    Shoalcore::ScatteredPersistData scatteredSpheres() const override { return Spheres; }
    std::map<const Shoalcore::ScatteredData*, int> placedRootsCounts() const override { return {}; }
    void AddScatteredSpheres(const platform::Ray&, float, float, const Shoalcore::ScatteredData&, float) override {
        // `this->` is needed because `Calls` comes from a base class that depends on the template
        // parameter. Without it, the compiler doesn't look there.
        this->Calls.push_back("AddScatteredSpheres");
    }
    void RemoveScatteredSpheres(const platform::Ray&, platform::Vector3, float,
                                const Shoalcore::ScatteredData&) override {
        this->Calls.push_back("RemoveScatteredSpheres");
    }
    // Really empties `Spheres`, and leaves no entry in `Calls`.
    void RemoveAllScatteredSpheres() override { Spheres.clear(); }
    void ComputeScatteredSurfaces() override { this->Calls.push_back("ComputeScatteredSurfaces"); }
    // Counts down instead of computing, and doesn't ask the given function. With `FramesToGrow` =
    // 2, the first two calls return false and the third returns true, as do those after it. The
    // number must not be negative, since only 0 counts as complete.
    bool ComputeSomeSurfaces(const std::function<bool()>&) override {
        return FramesToGrow == 0 || (--FramesToGrow, false);
    }
    void DestroyScatteredSurfaces() override { this->Calls.push_back("DestroyScatteredSurfaces"); }
    void RefreshScatteredSurfaces() override { this->Calls.push_back("RefreshScatteredSurfaces"); }
    void RemoveStressedScatteredSurfaces(bool, bool) override {
        this->Calls.push_back("RemoveStressedScatteredSurfaces");
    }
    void SelectScatteredAndSetEditPosition(platform::Vector3, float, float) override {
        this->Calls.push_back("SelectScattered");
    }
    void ShowUnavailableForScattered(platform::Vector3, float) override {
        this->Calls.push_back("ShowUnavailableForScattered");
    }
    void UnselectScattered() override { this->Calls.push_back("UnselectScattered"); }
    void ApplyOverrideMossSettings(const Shoalcore::MossData*, float, const Shoalcore::MossData*, float) override {
        this->Calls.push_back("ApplyOverrideMossSettings");
    }
};

// Stand-in for decorations of every kind: a cube with the given edge length.
class BlockDecoration : public BlockHost<Shoalcore::IDecoration> {
public:
    static BlockDecoration& Create(float sizeInCm, platform::Vector3 position = {},
                                   Shoalcore::IAquarium* aquarium = nullptr);

    std::string Id = "Block";
    // IsPlant and IsBubble are derived from this, so a test turns the block into a plant by
    // setting it to DecoClass::Plant.
    Shoalcore::DecoClass Classes = Shoalcore::DecoClass::Rock;

    Shoalcore::IConnectorDecoration* gfxDecoration() const override { return twin_; }
    void SetGfxDecoration(Shoalcore::IConnectorDecoration* twin) override { twin_ = twin; }
    const std::string& identifier() const override { return Id; }
    Shoalcore::DecoClass DecoClasses() const override { return Classes; }
    bool IsPlant() const override { return HasAny(Classes, Shoalcore::DecoClass::Plant); }
    bool IsBubble() const override { return HasAny(Classes, Shoalcore::DecoClass::Bubbles); }
    float size() const override { return size_; }
    void Resize(float size) override;
    platform::Vector3 Position() const override { return Transform().Position(); }
    platform::Quaternion Rotation() const override { return Transform().Rotation(); }
    void SetPosition(platform::Vector3 position) override { Transform().SetPosition(position); }
    void SetRotation(platform::Quaternion rotation) override { Transform().SetRotation(rotation); }
    // The new turn stands on the left of the product, so it is about the fixed axes, not about
    // those of the already turned block. Swapping the factors would change the result for a block
    // that isn't upright.
    void AddEulerAngles(platform::Vector3 degrees) override { SetRotation(platform::FromEuler(degrees) * Rotation()); }
    void DragFinished() override { Calls.push_back("DragFinished"); }
    // Takes the pose as given, without testing whether the place is free.
    void SetValidPositionAndRotation(platform::Vector3 position, platform::Quaternion rotation) override {
        Transform().SetPose(position, rotation);
    }
    void FixPosition() override { myRigidBody()->SetKinematic(true); }
    void UnfixPosition() override { myRigidBody()->SetKinematic(false); }
    // Fixes the block where it is, without a search for a better place.
    void FindPlaceAndFixPosition() override { FixPosition(); }
    bool Hangs() const override { return false; }
    // Only releases the body and reports success at once. Any sinking is left to the physics steps
    // that follow.
    bool LetSink() override {
        UnfixPosition();
        return true;
    }
    bool WaitAboveGround(const Shoalcore::IsSeenAt&) override { return true; }
    // Doesn't move the block. `FindsPlace` alone decides the answer, so a test can play through
    // both outcomes.
    Shoalcore::AutoPlaced PlaceForAutoDeco(platform::Scene&, const Shoalcore::AutoPlacement&,
                                           Shoalcore::MyRandom&) override {
        return FindsPlace ? Shoalcore::AutoPlaced::Placed : Shoalcore::AutoPlaced::FoundNoPlace;
    }
    bool FindsPlace = true;
    void SetSelected(bool selected) override { Calls.push_back(selected ? "Selected" : "Unselected"); }
    void SetHighlited(float amount) override { Highlited = amount; }
    // The last amount given to SetHighlited, which isn't recorded in `Calls`.
    float Highlited = 0;
    void SetAsMissionMarker() override { Calls.push_back("SetAsMissionMarker"); }
    void SetSickness(float) override { Calls.push_back("SetSickness"); }
    void ApplyMossSettings() override { Calls.push_back("ApplyMossSettings"); }
    void AddAutoScatteredSpheres(const Shoalcore::DecoScatteredData&, Shoalcore::MyRandom&) override {
        Calls.push_back("AddAutoScatteredSpheres");
    }
    void PlaceRoots() override { Calls.push_back("PlaceRoots"); }
    void FreezeMotion(bool freeze) override { Calls.push_back(freeze ? "Freeze" : "Unfreeze"); }
    void PlaceOnTop() override { Calls.push_back("PlaceOnTop"); }
    void OnDestroyed() override;

private:
    Shoalcore::IConnectorDecoration* twin_ = nullptr;
    // Made for this block alone in Create and destroyed with it, like the material.
    platform::Ref<platform::Mesh> cube_;
    platform::Ref<platform::Material> paint_;
    float size_ = 1;
};

// Stand-in for the ground: a flat one.
class FlatGravel : public BlockHost<Shoalcore::IGravel> {
public:
    static FlatGravel& Create(Shoalcore::IAquarium& aquarium);

    Shoalcore::IConnectorGravel* gfxGravel() const override { return twin_; }
    void SetGfxGravel(Shoalcore::IConnectorGravel* twin) override { twin_ = twin; }
    // Null after LoadForEver, so callers see a ground that isn't there yet.
    platform::Collider* TerrainCollider() const override { return isLoaded() ? colliders_.front() : nullptr; }
    // The same height everywhere, whatever x and z are. It is the top of the ground because Create
    // puts the collider below the object's position.
    float GetHeightAtPosition(float, float) const override { return Transform().Position().y; }
    float GetHeightAtPositionFast(float x, float z) const override { return GetHeightAtPosition(x, z); }
    void EmitDirtParticle(platform::Vector3, float) override { Calls.push_back("EmitDirtParticle"); }
    void SetGravelData(const Shoalcore::GravelData*, const Shoalcore::GravelData*) override {
        Calls.push_back("SetGravelData");
    }
    void MakeRandom(const Shoalcore::AutoAquaGravelData&, int32_t) override { Calls.push_back("MakeRandom"); }
    // Does nothing and isn't recorded, unlike the method of this name in BlockDecoration.
    void AddAutoScatteredSpheres(const Shoalcore::MiscScatteredData&, Shoalcore::MyRandom&, bool) override {}
    void AddAutoScatteredSpheres(const Shoalcore::DecoScatteredData&, Shoalcore::MyRandom&, platform::Vector3,
                                 float) override {}
    void SetEditMode(bool on) override { Calls.push_back(on ? "Edit" : "EditEnd"); }
    void SetEditPosition(const platform::Ray&, bool) override { Calls.push_back("SetEditPosition"); }
    void SetEditBrush(float, float) override {}
    void RefreshComplexDisplay() override { Calls.push_back("RefreshComplexDisplay"); }
    void RefreshFadingData() override { Calls.push_back("RefreshFadingData"); }
    void OnDestroyed() override;

private:
    Shoalcore::IConnectorGravel* twin_ = nullptr;
};

// Stand-in for a rock wall: a flat board.
class FlatWall : public BlockHost<Shoalcore::IBackground3D> {
public:
    static FlatWall& Create(Shoalcore::IAquarium& aquarium);

    Shoalcore::IConnectorBackground3D* gfxBackground() const override { return twin_; }
    void SetGfxBackground(Shoalcore::IConnectorBackground3D* twin) override { twin_ = twin; }
    void AddAutoScatteredSpheres(const Shoalcore::MiscScatteredData&, Shoalcore::MyRandom&, bool) override {}
    void OnDestroyed() override;

private:
    Shoalcore::IConnectorBackground3D* twin_ = nullptr;
};

// Stand-in for the water's surface: invisible; calls are recorded.
class CalmSurface : public BlockItem<Shoalcore::IWaterSurface> {
public:
    static CalmSurface& Create(Shoalcore::IAquarium& aquarium);

    // The engine gets this list by reference, so what it adds or removes shows up here directly.
    std::vector<Shoalcore::WaterSurfaceRippleEmitter> Emitters;

    // Available even after LoadForEver, unlike the collider of FlatGravel.
    platform::Collider* SurfaceCollider() const override { return colliders_.front(); }
    std::vector<Shoalcore::WaterSurfaceRippleEmitter>& rippleEmitters() override { return Emitters; }
    void AddWave(platform::Vector3, float) override { Calls.push_back("AddWave"); }
    void AddJellyHitWave(platform::Vector3) override { Calls.push_back("AddJellyHitWave"); }
    void SetNightMode(bool night) override { Calls.push_back(night ? "Night" : "Day"); }
    void SetIsDynamic(bool dynamic) override { Calls.push_back(dynamic ? "Dynamic" : "Still"); }
    void SetCamera(platform::Camera*) override { Calls.push_back("SetCamera"); }
    // A camera exactly at the surface doesn't count as above it: with the water at 15, a height of
    // 15 gives false and 15.1 gives true.
    bool IsViewedFromAbove(float cameraHeight) override { return cameraHeight > Transform().Position().y; }
    // No touch hits the water: this finds no position, and FingerDidHitWaterSurface returns false
    // to match.
    std::optional<platform::Vector3> WaterHitPosition(platform::Vector2) const override { return {}; }
    bool FingerDidHitWaterSurface(platform::Vector2) override { return false; }
};

} // namespace tests
