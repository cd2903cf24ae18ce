#pragma once

#include "contracts/settings/GraphicsOptions.h"
#include "engine/contract/SceneEnums.h"
#include "platform/maths/Vector.h"
#include "platform/scene/Ref.h"

namespace platform {
class Camera;
class Texture2D;
class Transform;
} // namespace platform

namespace Shoalcore {
struct BackgroundData;
struct GlobalLight;
class IAquarium;
class IAquariumItem;
class IConnectorBase;
class ICreature;
enum class FoodType : int32_t;
} // namespace Shoalcore

namespace kt7 {

enum class PlaceFoodResults : int32_t;

// What the player chose, as far as the scene realises it.
struct SceneOptions {
    ShadowOptions Shadows = ShadowOptions::Normal;
    bool Caustics = true, AntiAliasing = true, Bloom = true, LensDirt = true;
    bool FishFishCollisions = true, PlantPlantCollisions = true, PlantFishCollisions = true;
    bool Downscaling = false, ComplexMirror = true, DepthOfField = true, AmbientOcclusion = false, GodRays = true;
    bool DynamicWater = true;
    bool Sound = true, UnderwaterSound = true, BubbleSound = true;
    float HandleSize = 1.0f / 3; // of the screen's height

    friend bool operator==(const SceneOptions&, const SceneOptions&) = default;
};

// The fish engine's scene as this layer uses it. Twins act on it only for the tank that is theirs.
// Screen positions are pixels, angles degrees, lengths cm.
class IGfxScene {
public:
    virtual ~IGfxScene();

    // One scene at a time. The twin is asked for its contents in a later frame, and told once that this is over.
    virtual Shoalcore::IAquarium* Current() const = 0;              // tank or habitat; or none
    virtual void Show(Shoalcore::IConnectorBase* twin) = 0;         // of a tank, habitat or mini game; none: nothing
    virtual void Forget(const Shoalcore::IConnectorBase& twin) = 0; // it ends, and may still wait

    virtual const SceneOptions& Options() const = 0;
    virtual void SetOptions(const SceneOptions& options) = 0;
    virtual bool IsPaused() const = 0;
    virtual void SetPaused(bool paused) = 0;
    virtual void SetNight(bool night) = 0;
    virtual void SetFlat(bool flat) = 0; // looks straight from the side
    // Switches all cameras: while windows cover everything, one only clears the screen.
    virtual void RefreshCameras(bool covered) = 0;
    virtual void ShowPreview(bool show) = 0; // the tank behind some windows
    virtual bool DiverIsIdle() const = 0;    // since a second
    virtual void SetDiverSpeed(float factor) = 0;

    // The current tank.
    virtual void SetLight(const Shoalcore::GlobalLight& light) = 0;
    // A film behind the back pane, also while the tank is being built.
    virtual void SetBackground(Shoalcore::IAquarium& tank, const Shoalcore::BackgroundData& film) = 0;
    virtual void HideLamps(bool hide) = 0;
    virtual void SelectCreature(Shoalcore::ICreature* creature) = 0;
    virtual void ShowHandle(Shoalcore::HandleType type) = 0; // at the selected decoration
    virtual bool WasUnpaused() = 0;                          // since the last call

    // The camera before the tank.
    virtual bool LooksFromTheSide() const = 0;
    virtual void Turn(float sideways, float up) = 0;
    virtual void Zoom(float distance) = 0; // ends following
    virtual void Pan(platform::Vector2 pixels) = 0;
    virtual void Follow(platform::Transform* target) = 0; // none: ends it
    virtual platform::Camera* ShownCamera() const = 0;    // the diver's in a habitat; or none

    // Touch.
    virtual Shoalcore::ICreature* CreatureAt(platform::Vector2 screenPosition) = 0;
    virtual Shoalcore::IAquariumItem* ItemAt(platform::Vector2 screenPosition) = 0;
    virtual PlaceFoodResults Feed(platform::Vector2 screenPosition, Shoalcore::FoodType food) = 0;
    virtual void Knock() = 0;
    virtual float HandleRadius() const = 0; // cm; 0 without one
    virtual bool HasHandle() const = 0;
    virtual bool HandleDown() = 0; // true: the handle took the press
    virtual bool HandleDrag() = 0;
    virtual void HandleUp() = 0;

    virtual void Play(Shoalcore::SfxType effect, float volume = 1) = 0;
    virtual void PlayQueued(Shoalcore::SfxType effect) = 0; // the highest of a frame is heard

    // What the shown camera sees, as good as can be, without the UI. None without a tank.
    virtual platform::Ref<platform::Texture2D> TakePicture() = 0;
    virtual platform::Ref<platform::Texture2D> TakeSketch(platform::Vector2Int size) = 0; // of the tank from above
};

} // namespace kt7
