#pragma once

#include "engine/contract/animals/IFishMaker.h"
#include "engine/contract/animals/IFoodParticle.h"
#include "engine/contract/items/IItemMaker.h"
#include "engine/contract/scene/IAquariumCamera.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/IDiver.h"
#include "engine/contract/scene/IMiniGameManager.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/contract/tank/ITankMaker.h"
#include "platform/drawing/Camera.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <functional>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

namespace tests {

// Keeps the requested view as data: no setter here moves the transform. The camera itself is
// looked up on the owner at each call, so it must be a component of the same object.
class StageCamera : public platform::Component, public virtual Shoalcore::IAquariumCamera {
public:
    Shoalcore::PositionData Position;
    platform::Transform* Target = nullptr;
    bool FromTheSide = false;

    platform::Camera* myCamera() const override { return Owner().Get<platform::Camera>(); }
    platform::Transform& myTransform() const override { return Transform(); }
    const Shoalcore::PositionData& positionData() const override { return Position; }
    void SetToPosition(const Shoalcore::PositionData& position) override { Position = position; }
    void SetToAutoPosition(Shoalcore::CameraPositions side, bool) override { Side = side; }
    // Empty until SetToAutoPosition is called, so a test can tell "never asked" from any of the
    // sides.
    std::optional<Shoalcore::CameraPositions> Side;
    platform::Transform* lookAtTransform() const override { return Target; }
    void SetLookAtTransform(platform::Transform* target) override { Target = target; }
    bool NostalgicMode() const override { return FromTheSide; }
    // Reports the bounds of the whole current tank, wherever the camera looks. It asks the world's
    // IAquariumManager, so a manager with a current tank must exist.
    platform::Box WaterInSight() const override;
    platform::Ref<platform::Texture2D> RenderThumbnail(Shoalcore::IAquarium& tank) override {
        // Without a callback, the caller gets an empty reference instead of a picture.
        return OnThumbnail ? OnThumbnail(tank) : nullptr;
    }
    std::function<platform::Ref<platform::Texture2D>(Shoalcore::IAquarium&)> OnThumbnail;
};

// Records how the diver is steered without moving its object. Moved and Turned are running sums
// that nothing here resets, so a test that wants one step must compare with the value before it.
class StageDiver : public platform::Component, public virtual Shoalcore::IDiver {
public:
    bool Active = false, Placed = false;
    platform::Vector3 Moved;
    platform::Vector2 Turned;

    platform::Camera* myCamera() const override { return Owner().Get<platform::Camera>(); }
    platform::Transform& myTransform() const override { return Transform(); }
    platform::RigidBody* myRigidbody() const override { return Owner().Get<platform::RigidBody>(); }
    void ActivateDiver(bool activate) override { Active = activate; }
    bool IsActivated() const override { return Active; }
    void SetPositionSet(bool isSet) override { Placed = isSet; }
    // Direction is taken as a speed: (2, 0, 0) for 0.5 seconds adds (1, 0, 0) to Moved. The
    // transform stays where it is.
    void Move(platform::Vector3 direction, float seconds) override { Moved += direction * seconds; }
    void Rotate(platform::Vector2 offset, float seconds) override { Turned += offset * seconds; }
    void UpdateAfterEnvironmentChanged() override {}
};

// Food that rests at Place until a test changes it. It is not a component, so whoever creates it
// must keep it alive while the manager's Food map points to it.
class StageFood : public virtual Shoalcore::IFoodParticle {
public:
    platform::Vector3 Place;
    // DeactivateFood sets Eaten and nothing here clears it; from then on the manager's
    // GetFoodParticle hides this particle. Fallen is set by tests alone.
    bool Eaten = false, Fallen = false;

    platform::Vector3 Position() const override { return Place; }
    bool LiesStill() const override { return Fallen; }
    Shoalcore::FoodType foodType() const override { return Shoalcore::FoodType::Level0; }
    void DeactivateFood() override { Eaten = true; }
};

// Stand-in for the scene manager: keeps what is set, and its game time passes with the frames.
class StageManager : public platform::Component, public virtual Shoalcore::IAquariumManager {
public:
    Shoalcore::ConnectorManagerBase* Connector = nullptr;
    Shoalcore::IAquarium* Current = nullptr;
    // Null until dummyAquarium() is first called, unless a test puts its own tank here, which is
    // then used instead.
    Shoalcore::IAquarium* Dummy = nullptr;
    StageCamera* Camera = nullptr;
    StageDiver* Diver = nullptr;
    // The food that each creature can find
    std::map<const Shoalcore::ICreature*, StageFood*> Food;
    // One entry for each PlaySound call, in order and with repeats. The second argument of the
    // call is dropped.
    std::vector<Shoalcore::SfxType> Sounds;
    std::vector<platform::Renderer*> Mirrors;
    // The answer to every pick, whatever the screen position and flags. Empty means that nothing
    // is hit.
    std::optional<Shoalcore::PickedItem> UnderPointer;
    // The decoration that has the handle, or null when there is none.
    Shoalcore::IDecoration* AtHandle = nullptr;
    bool FishCollide = true, ScaledDown = false, WavyWater = false, SmoothTerrain = true, FineGravel = true,
         RoomVisible = false, RealTime = false;
    // Seconds, added up by OnFrame. Tests may also set it directly to jump in time.
    float GameTime = 0;
    std::vector<std::string> Calls; // calls that have no other effect
    // Tells whether the call came at least once. For the number or order of calls, look at Calls
    // itself.
    bool Called(std::string_view call) const { return std::ranges::find(Calls, call) != Calls.end(); }

    Shoalcore::ConnectorManagerBase* connectorManager() const override { return Connector; }
    Shoalcore::IAquarium* currentAquarium() const override { return Current; }
    // May create a tank, unlike the plain getters around it.
    Shoalcore::IAquarium& dummyAquarium() override;
    Shoalcore::IAquariumCamera* aquariumCamera() const override { return Camera; }
    Shoalcore::IDiver* diver() const override { return Diver; }
    bool IsReadyToBeSeen() const override { return true; }
    float gameTime() const override { return GameTime; }
    bool PauseSimulation() const override { return paused_; }
    void SetPauseSimulation(bool pause) override;
    bool realTimeSimulation() const override { return RealTime; }
    bool NightMode() const override { return night_; }
    void SetNightMode(bool night) override { night_ = night; }
    platform::Color LightColor() const override { return light_; }
    void SetLightColor(platform::Color color) override { light_ = color; }
    float LightIntensity() const override { return intensity_; }
    void SetLightIntensity(float intensity) override { intensity_ = intensity; }
    platform::Color FogColor() const override { return fog_; }
    void SetFogColor(platform::Color color) override { fog_ = color; }
    void SetBorderInShader(const Shoalcore::IAquarium* aquarium) override { Border = aquarium; }
    // The last value given to SetBorderInShader, which may be null.
    const Shoalcore::IAquarium* Border = nullptr;
    bool FishFishCollisionsEnabled() const override { return FishCollide; }
    bool ScaleDownMode() const override { return ScaledDown; }
    bool InteractiveWaterEnabled() const override { return WavyWater; }
    bool TerrainSmoothingEnabled() const override { return SmoothTerrain; }
    bool ComplexGravel() const override { return FineGravel; }
    bool roomVisibleUI() const override { return RoomVisible; }
    void SetRoomDisplayed(bool) override { Calls.push_back("SetRoomDisplayed"); }
    void ApplyOptions() override { Calls.push_back("ApplyOptions"); }
    void PlaySound(Shoalcore::SfxType effect, float) override { Sounds.push_back(effect); }
    void RefreshSound() override { Calls.push_back("RefreshSound"); }
    Shoalcore::IFoodParticle* GetFoodParticle(const Shoalcore::ICreature& creature) const override;
    // Empties the map but leaves Eaten of each StageFood as it was, so the particles can be put in
    // again.
    void DeactivateAllFood() override { Food.clear(); }
    std::optional<Shoalcore::PickedItem> GetAquariumItemAtScreenPosition(platform::Vector2, bool, bool) override {
        return UnderPointer;
    }
    void ShowHandle(Shoalcore::HandleType type, Shoalcore::IDecoration* decoration) override {
        // HandleType::None clears the handle even if a decoration is passed along.
        AtHandle = type == Shoalcore::HandleType::None ? nullptr : decoration;
    }
    // Called by AddMirror, for test scenes that draw mirrors
    std::function<void(platform::Renderer&, const Shoalcore::MirrorSettings&)> OnMirror;
    void AddMirror(platform::Renderer& surface, const Shoalcore::MirrorSettings& settings) override {
        // The surface is listed before OnMirror runs, so the callback already finds it in Mirrors.
        // Adding a surface twice lists it twice.
        Mirrors.push_back(&surface);
        if (OnMirror) OnMirror(surface, settings);
    }
    // Drops all entries of this surface, also when it was added more than once. An unknown surface
    // changes nothing.
    void RemoveMirror(platform::Renderer& surface) override { std::erase(Mirrors, &surface); }
    void SetMirrorDirty(bool) override { Calls.push_back("SetMirrorDirty"); }
    void HandleFadingData() override { Calls.push_back("HandleFadingData"); }
    void RefreshShadowAfterAquaChange() override { Calls.push_back("RefreshShadowAfterAquaChange"); }
    void RefreshCameraAfterModeChange() override { Calls.push_back("RefreshCameraAfterModeChange"); }
    void ResetRoomCamera() override { Calls.push_back("ResetRoomCamera"); }
    void UpdateRoomLight() override { Calls.push_back("UpdateRoomLight"); }
    void HideDirtParticles(bool) override { Calls.push_back("HideDirtParticles"); }
    void EmitDirtParticle(platform::Vector3, float, platform::Color, float) override {
        Calls.push_back("EmitDirtParticle");
    }
    Shoalcore::IWaterSurface* CreateWaterSurface(Shoalcore::IAquarium& aquarium) override;

    // Adds the time of the frame to GameTime, which is why the manager has to be a component of
    // the running world.
    void OnFrame() override;

private:
    float intensity_ = 1;
    // Kept private because SetPauseSimulation must also pass a pause on to the current tank.
    bool paused_ = false, night_ = false;
    platform::Color light_{1, 1, 1, 1}, fog_{0, 0, 0, 0};
};

// Creates a BallFish for every species.
class StageFishMaker : public platform::Component, public virtual Shoalcore::IFishMaker {
public:
    // The generator config is ignored: size and phenotype seed alone shape the ball. The species
    // is kept by pointer, so it must outlive the fish.
    Shoalcore::IFish* CreateFish(Shoalcore::FishData& species, const Shoalcore::FishGeneratorConfig& config,
                                 float sizeInCm, int32_t phenotypeSeed) override;
    std::shared_ptr<const void> PaintSkin(Shoalcore::FishData&, const Shoalcore::FishGeneratorConfig&) override {
        // Callers have to cope with null here, since no skin is painted.
        return nullptr;
    }
};

// Creates WaterBoxes for tanks.
class StageTankMaker : public platform::Component, public virtual Shoalcore::ITankMaker {
public:
    // Takes size and centre from the connector's bounds, then links both sides, so the connector's
    // bounds must be set before the call.
    Shoalcore::IAquarium& CreateTank(Shoalcore::IConnectorAquarium& connector) override;
    // Creates a WaterBox, but doesn't connect it to `connector`.
    Shoalcore::IAquarium& CreateHabitat(Shoalcore::IConnectorHabitat& connector) override;
    // Gives a new box at each call. Keeping a single dummy is the manager's job.
    Shoalcore::IAquarium& CreateAsDummy() override;
};

// Creates blocks for all items, but no lamps and spotlights. If `Late` is set, the items never finish loading.
class StageItemMaker : public platform::Component, public virtual Shoalcore::IItemMaker {
public:
    // Affects decorations, gravel and backgrounds created while it is set, not those that exist
    // already.
    bool Late = false;
    // Copied into each decoration at creation, so set it before the recipe is loaded.
    bool FindsPlaces = true; // if false, recipes find no place for any decoration

    // The size in the request becomes the size of the block, while position, rotation and tank are
    // handed on with the ticket. The graphics connector is optional and is linked only if given.
    Shoalcore::IDecoration* CreateDecoration(const Shoalcore::NewDecoration& wanted,
                                             Shoalcore::LoadTicket ticket) override;
    bool IsPlant(std::string_view) const override { return false; }
    Shoalcore::IGravel* CreateGravel(Shoalcore::IAquarium& aquarium, const Shoalcore::NewGravel& wanted,
                                     Shoalcore::LoadTicket ticket) override;
    // As with decorations, the wall is linked to a connector only if the request has one.
    Shoalcore::IBackground3D* CreateBackground3D(Shoalcore::IAquarium& aquarium,
                                                 const Shoalcore::NewBackground3D& wanted,
                                                 Shoalcore::LoadTicket ticket) override;
    // Null stands for "no lamp", so code under test runs without light items.
    Shoalcore::ILamp* CreateMainLamp(Shoalcore::IAquarium&) override { return nullptr; }
    Shoalcore::ISpot* CreateSpot(Shoalcore::IAquarium&, const Shoalcore::SpotlightData&) override { return nullptr; }
};

// Stand-in for the manager of mini games. It creates none, and only records calls.
class StageMiniGames : public platform::Component, public virtual QVMinGame::IMiniGameManager {
public:
    std::vector<std::string> Calls;
    // Set by tests. SetCurrentGame does not touch it, so currentGame() returns the same game
    // before and after that call.
    QVMinGame::IMiniGame* Game = nullptr;
    // With FailsToBuild set, SetCurrentGame throws, which lets tests follow the path of a failed
    // start.
    bool Loaded = true, FailsToBuild = false;

    void SetCurrentGame(QVMinGame::IConnectorMiniGame*) override {
        // Recorded before the throw, so a failed attempt shows up in Calls too.
        Calls.push_back("SetCurrentGame");
        if (FailsToBuild) throw std::runtime_error("no memory");
    }
    void DestroyMiniGame() override { Calls.push_back("DestroyMiniGame"); }
    QVMinGame::IMiniGame* currentGame() const override { return Game; }
    bool IsLoaded() const override { return Loaded; }
};

} // namespace tests
