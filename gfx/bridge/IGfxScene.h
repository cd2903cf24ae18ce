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

struct SceneOptions {
    ShadowOptions Shadows = ShadowOptions::Normal;
    bool Caustics = true, AntiAliasing = true, Bloom = true, LensDirt = true;
    bool FishFishCollisions = true, PlantPlantCollisions = true, PlantFishCollisions = true;
    bool Downscaling = false, ComplexMirror = true, DepthOfField = true, AmbientOcclusion = false, GodRays = true;
    bool DynamicWater = true;
    bool Sound = true, UnderwaterSound = true, BubbleSound = true;
    float HandleSize = 1.0f / 3; // size of the handle that moves decorations, from 0 (smallest) to 1 (largest)

    friend bool operator==(const SceneOptions&, const SceneOptions&) = default;
};

// The fish engine's scene as the graphics layer uses it. A twin may change the scene only while its own tank is shown.
// Screen positions are in pixels, angles in degrees, lengths in cm.
class IGfxScene : public virtual ISceneTank,
                  public virtual ISceneCamera,
                  public virtual ISceneDiver,
                  public virtual ISceneSound {
public:
    ~IGfxScene() override;

    virtual Shoalcore::IAquarium* Current() const = 0; // the shown tank or habitat; null if there is none
    // Closes the current scene and, unless `twin` is null, begins to build that of `twin`. The twin is notified when
    // its scene is complete or has failed.
    virtual void Show(Shoalcore::IConnectorBase* twin) = 0;
    // Cancels the request of a twin whose scene isn't shown yet.
    virtual void Forget(const Shoalcore::IConnectorBase& twin) = 0;

    virtual const SceneOptions& Options() const = 0;
    virtual void SetOptions(const SceneOptions& options) = 0;
    virtual bool IsPaused() const = 0;
    virtual void SetPaused(bool paused) = 0;
    virtual bool WasUnpaused() = 0; // whether it was unpaused since the last call
    virtual void SetNight(bool night) = 0;
    virtual void ShowPreview(bool show) = 0; // shows or hides the tank that is seen behind some windows
};

} // namespace kt7
