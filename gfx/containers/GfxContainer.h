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

// A texture taken for the logic.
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

// The base of all containers' twins. When the player comes to a container that has a scene, it asks for it: at once, or
// as soon as no window covers the screen. While requests are open, the overlay hides what is being built.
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
    // Taken at the end of the frame. Something is always reported, none if need be.
    std::shared_ptr<IDelayedValue<std::shared_ptr<IScreenshot>>>
    GetScreenshotDelayed(ScreenshotUseCases useCase, bool isSharing,
                         const std::optional<platform::Rect>& screenRect) override;

protected:
    // By twins with a scene, in their constructor; their destructor calls LeaveScene.
    void SetSceneTwin(Shoalcore::IConnectorBase& twin) { sceneTwin_ = &twin; }
    void RequestScene();
    void LeaveScene();                              // it ends, or isn't built any more
    void SetSceneShown(bool isShown);               // by the engine's connection
    void SceneFinished();                           // once for each request
    bool IsWorkedOn() const { return isWorkedOn_; } // so what happens there counts

    // Of the shown scene; the caller's.
    virtual platform::Ref<platform::Texture2D> TakePicture(ScreenshotUseCases, const std::optional<platform::Rect>&) {
        return nullptr;
    }
    virtual std::string ScreenshotName() const { return {}; }
    IConnectionFromGfxIUI* UI() const; // none before the logic is connected

private:
    void OnWindowHidesEntireScreenChanged();
    void StopWaitingForScreen();
    void RevealSoon();
    std::shared_ptr<IScreenshot> TakeScreenshot(ScreenshotUseCases useCase, bool watermark,
                                                const std::optional<platform::Rect>& screenRect);

    GfxParameters& parameters_;
    Shoalcore::IConnectorBase* sceneTwin_ = nullptr; // none: nothing to show
    bool isShown_ = false, isWorkedOn_ = false;
    int openRequests_ = 0;
    int requests_ = 0; // ever made or taken back: tells whether one still counts
    std::optional<PleaseWaitTicket> pleaseWait_;
};

} // namespace kt7
