#pragma once

#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/gfx/IGfxContainers.h"
#include "core/callbacks/CallbackTarget.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <optional>
#include <string>

namespace Shoalcore {
class IConnectorBase;
}

namespace platform {
class Texture2D;
}

namespace kt7 {

class GfxParameters;

// A picture of a container's scene. The destructor destroys the texture.
class GfxScreenshot final : public IScreenshot {
public:
    GfxScreenshot(platform::Ref<platform::Texture2D> texture, std::string name, ScreenshotUseCases useCase);
    ~GfxScreenshot() override;

    platform::Texture2D* Texture() override { return texture_.Get(); }
    const IScreenshotMetadata& Metadata() const override { return metadata_; }

private:
    platform::Ref<platform::Texture2D> texture_;
    ScreenshotMetadataBase metadata_;
};

// The base class of all containers' twins. When the player enters a container, its twin requests the scene, if it has
// one. A loading circle covers the screen meanwhile.
class GfxContainer : public virtual IGfxContainer, public CallbackTarget {
public:
    explicit GfxContainer(GfxParameters& parameters) : parameters_(parameters) {}
    ~GfxContainer() override;
    GfxContainer(const GfxContainer&) = delete;
    GfxContainer& operator=(const GfxContainer&) = delete;

    GfxParameters& Parameters() const { return parameters_; }

    Bytes GetGfxData() override { return {}; }
    void WorkOnContainer() override;
    void StopWorkingOnContainerOrPlayingGame() override;
    void DestroyContainerOrGame() override;
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) override { return nullptr; }
    bool Rotate(const IRotateSpecification&) override { return false; }
    bool Zoom(const IZoomSpecification&) override { return false; }
    bool Move(const IMoveSpecification&) override { return false; }
    // Takes the picture at the end of the frame. The value is null if no picture could be taken.
    std::shared_ptr<IDelayedValue<std::shared_ptr<IScreenshot>>>
    GetScreenshotDelayed(ScreenshotUseCases useCase, bool isSharing,
                         const std::optional<platform::Rect>& screenRect) override;

protected:
    // Twins that have a scene call this in their constructor, and LeaveScene in their destructor.
    void SetSceneTwin(Shoalcore::IConnectorBase& twin) { sceneTwin_ = &twin; }

    void RequestScene();
    void LeaveScene();                              // closes the scene, or cancels its request
    void SetSceneShown(bool isShown);               // called when the engine connects or disconnects the scene
    void SceneFinished();                           // must be called once for each request, also if it failed
    bool IsWorkedOn() const { return isWorkedOn_; } // the player is in this container

    // Returns a picture of the shown scene, or null if there is none. The caller must destroy the picture.
    virtual platform::Ref<platform::Texture2D> TakePicture(ScreenshotUseCases, const std::optional<platform::Rect>&) {
        return nullptr;
    }

    virtual std::string ScreenshotName() const { return {}; }
    IConnectionFromGfxIUI* UI() const; // null before the logic is connected

private:
    void OnWindowHidesEntireScreenChanged();
    void StopWaitingForScreen();
    void RevealSoon();
    std::shared_ptr<IScreenshot> TakeScreenshot(ScreenshotUseCases useCase, bool watermark,
                                                const std::optional<platform::Rect>& screenRect);

    GfxParameters& parameters_;
    Shoalcore::IConnectorBase* sceneTwin_ = nullptr; // null if the container has no scene
    bool isShown_ = false, isWorkedOn_ = false;
    int openRequests_ = 0;
    int requests_ = 0; // number of requests made or cancelled so far; tells outdated requests from the current one
    std::optional<PleaseWaitTicket> pleaseWait_;
    std::weak_ptr<IScreenshot> lastUnmarked_; // taken in the frame lastUnmarkedFrame_
    int lastUnmarkedFrame_ = 0;
};

} // namespace kt7
