#pragma once

#include "contracts/settings/GraphicsOptions.h"
#include "gfx/bridge/ISceneCamera.h"
#include "gfx/bridge/ISceneDiver.h"
#include "gfx/bridge/ISceneSound.h"
#include "gfx/bridge/ISceneTank.h"

namespace Shoalcore {
class IAquarium;
class IConnectorBase;
} // namespace Shoalcore

namespace kt7 {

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

// The fish engine's scene as this layer uses it. Who needs but a part of it takes that interface alone. Twins act on it
// only for the tank that is theirs. Screen positions are pixels, angles degrees, lengths cm.
class IGfxScene : public virtual ISceneTank,
                  public virtual ISceneCamera,
                  public virtual ISceneDiver,
                  public virtual ISceneSound {
public:
    ~IGfxScene() override;

    // One scene at a time. The twin is asked for its contents in a later frame, and told once that this is over.
    virtual Shoalcore::IAquarium* Current() const = 0;              // tank or habitat; or none
    virtual void Show(Shoalcore::IConnectorBase* twin) = 0;         // of a tank, habitat or mini game; none: nothing
    virtual void Forget(const Shoalcore::IConnectorBase& twin) = 0; // it ends, and may still wait

    virtual const SceneOptions& Options() const = 0;
    virtual void SetOptions(const SceneOptions& options) = 0;
    virtual bool IsPaused() const = 0;
    virtual void SetPaused(bool paused) = 0;
    virtual bool WasUnpaused() = 0; // since the last call
    virtual void SetNight(bool night) = 0;
    virtual void ShowPreview(bool show) = 0; // the tank behind some windows
};

} // namespace kt7
