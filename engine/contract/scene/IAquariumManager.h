#pragma once

#include "engine/contract/scene/SceneEnums.h"
#include "platform/maths/Color.h"
#include "platform/maths/Vector.h"

#include <optional>

namespace platform {
class Renderer;
}

namespace Shoalcore {

class ConnectorManagerBase;
class IAquarium;
class IAquariumCamera;
class IAquariumItem;
class ICreature;
class IDecoration;
class IDiver;
class IFoodParticle;
class IWaterSurface;
struct MirrorSettings;

// An item that was found at a point of the screen.
struct PickedItem {
    IAquariumItem* item = nullptr;
    platform::Vector3 position; // where the line of sight through this point meets the item
};

// The 3D scene: its current tank or habitat, light, mirrors, sounds and the player's options for it. SceneSwitch
// chooses what is shown.
class IAquariumManager {
public:
    virtual ~IAquariumManager();

    virtual ConnectorManagerBase* connectorManager() const = 0;
    virtual IAquarium* currentAquarium() const = 0; // may be null
    virtual IAquarium& dummyAquarium() = 0;         // for creatures without a tank; created at first use
    virtual IAquariumCamera* aquariumCamera() const = 0;
    virtual IDiver* diver() const = 0;
    // Returns true once the current tank or mini game has loaded and been prepared for drawing, or if there is none.
    // Showing it earlier would cause a long frame, or show a mini game without its background.
    virtual bool IsReadyToBeSeen() const = 0;

    virtual float gameTime() const = 0; // seconds; stands still in a pause, begins anew after 9 hours
    virtual bool PauseSimulation() const = 0;
    virtual void SetPauseSimulation(bool pause) = 0;
    virtual bool realTimeSimulation() const = 0;

    virtual bool NightMode() const = 0;
    virtual void SetNightMode(bool night) = 0;
    virtual platform::Color LightColor() const = 0;
    virtual void SetLightColor(platform::Color color) = 0;
    virtual float LightIntensity() const = 0;
    virtual void SetLightIntensity(float intensity) = 0;
    virtual platform::Color FogColor() const = 0; // alpha 0: no fog
    virtual void SetFogColor(platform::Color color) = 0;
    // Tells the shaders where this tank's walls are. Null: there are no walls.
    virtual void SetBorderInShader(const IAquarium* aquarium) = 0;

    // The player's options.
    virtual bool FishFishCollisionsEnabled() const = 0;
    virtual bool ScaleDownMode() const = 0;
    virtual bool InteractiveWaterEnabled() const = 0;
    virtual bool TerrainSmoothingEnabled() const = 0;
    virtual bool ComplexGravel() const = 0;
    // roomVisibleUI returns whether a room may be seen around the tank; SetRoomDisplayed shows or hides it.
    virtual bool roomVisibleUI() const = 0;
    virtual void SetRoomDisplayed(bool displayed) = 0;
    virtual void ApplyOptions() = 0; // applies all options again

    virtual void PlaySound(SfxType effect, float volume = 1) = 0;
    virtual void RefreshSound() = 0;

    virtual IFoodParticle* GetFoodParticle(const ICreature& creature) const = 0; // the food it swims to, or null
    virtual void DeactivateAllFood() = 0;

    // Returns the decoration or rock wall at this point of the screen. Unless `ignoreGravel` is set, things behind the
    // gravel aren't found.
    virtual std::optional<PickedItem> GetAquariumItemAtScreenPosition(platform::Vector2 screenPosition,
                                                                      bool ignoreGravel = true,
                                                                      bool includePlants = true) = 0;
    virtual void ShowHandle(HandleType type, IDecoration* decoration) = 0;

    // AddMirror makes a surface reflect what is in front of it, until RemoveMirror is called or the surface is
    // destroyed.
    virtual void AddMirror(platform::Renderer& surface, const MirrorSettings& settings) = 0;
    virtual void RemoveMirror(platform::Renderer& surface) = 0;
    virtual void SetMirrorDirty(bool atOnce = false) = 0; // call it when something visible has changed

    virtual void HandleFadingData() = 0; // redraws the maps by which things near the ground take on its colour
    virtual void RefreshShadowAfterAquaChange() = 0;
    virtual void RefreshCameraAfterModeChange() = 0;
    virtual void ResetRoomCamera() = 0;
    virtual void UpdateRoomLight() = 0;
    virtual void HideDirtParticles(bool hide) = 0;
    virtual void EmitDirtParticle(platform::Vector3 position, float size, platform::Color color,
                                  float dustiness) = 0; // `dustiness` is that of the gravel, 0 to 1
    virtual IWaterSurface* CreateWaterSurface(IAquarium& aquarium) = 0;
};

} // namespace Shoalcore
