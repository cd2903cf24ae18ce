/*
 * Takes a container's scene from its request to the moment it is uncovered, and takes pictures of
 * it. Entering a container calls RequestScene, at once or as soon as no window hides the entire
 * screen. This puts up the loading circle and asks for the scene one picture later. SceneFinished
 * then closes the request, and RevealSoon removes the circle when the scene is ready to be seen.
 * LeaveScene can end this at any stage: it resets the shared counters, so callbacks that are still
 * on their way find themselves outdated.
 */
#include "gfx/containers/GfxContainer.h"

#include "core/async/DelayedValueWithCode.h"
#include "core/callbacks/Guard.h"
#include "core/threading/IThreadingManager.h"
#include "engine/base/EngineObjects.h"
#include "engine/connector/ConnectorManagerKT7.h"
#include "engine/connector/TextureWatermarker.h"
#include "engine/contract/scene/Single.h"
#include "game/connection/ConnectionFromGfxManager.h"
#include "gfx/bridge/IGfxScene.h"
#include "gfx/game/GfxParameters.h"
#include "platform/content/Content.h"
#include "platform/drawing/Texture.h"
#include "platform/scene/World.h"

namespace kt7 {

using platform::Ref;
using platform::Texture2D;

namespace {

constexpr float SecondsUntilRevealed = 0.1f;
constexpr float WatermarkSize = 0.15f, WatermarkMargin = 0.02f; // shares of the picture's height

// Each GfxScreenshot destroys its texture, so two of them must not share one. The copy gives the
// second its own.
Ref<Texture2D> CopyOf(const Texture2D& picture) {
    const Ref<Texture2D> copy = platform::New<Texture2D>(picture.Width(), picture.Height(), picture.Format());
    CopyTexture(picture, *copy);
    return copy;
}

} // namespace

// The metadata reads the size from texture_, not from the parameter, which has been moved from by
// then. This needs texture_ to be declared before metadata_, and a texture that isn't null.
GfxScreenshot::GfxScreenshot(Ref<Texture2D> texture, std::string name, ScreenshotUseCases useCase)
    : texture_(std::move(texture)), metadata_(texture_->Width(), texture_->Height(), std::move(name), useCase) {}
GfxScreenshot::~GfxScreenshot() { Shoalcore::DestroyEngineObject(texture_.Get()); }

GfxContainer::~GfxContainer() = default;

IConnectionFromGfxIUI* GfxContainer::UI() const {
    IConnectionFromGfx* const logic = parameters_.ConnectionFromGfx();
    return logic ? &logic->UI() : nullptr;
}

// Remembers that the player is here even if there is no scene or no UI yet. Removes an earlier
// listener first, so entering twice doesn't leave two of them.
void GfxContainer::WorkOnContainer() {
    isWorkedOn_ = true;
    IConnectionFromGfxIUI* const ui = UI();
    if (!sceneTwin_ || !ui) return;
    StopWaitingForScreen();
    if (ui->WindowsHideEntireScreen().Get())
        ui->WindowsHideEntireScreen().Listen(Bind<&GfxContainer::OnWindowHidesEntireScreenChanged>(this), false);
    else
        RequestScene();
}

// Stays registered while a window still hides the screen. Once it is free, it unregisters before
// the request, so later windows don't trigger another one.
void GfxContainer::OnWindowHidesEntireScreenChanged() {
    if (UI()->WindowsHideEntireScreen().Get()) return;
    StopWaitingForScreen();
    RequestScene();
}

void GfxContainer::StopWaitingForScreen() {
    if (IConnectionFromGfxIUI* const ui = UI())
        ui->WindowsHideEntireScreen().Unlisten(Bind<&GfxContainer::OnWindowHidesEntireScreenChanged>(this));
}

// Leaves a shown scene alone. A request whose callback hasn't run yet is cancelled there, as it
// checks isWorkedOn_.
void GfxContainer::StopWorkingOnContainerOrPlayingGame() {
    isWorkedOn_ = false;
    StopWaitingForScreen();
}

void GfxContainer::DestroyContainerOrGame() {
    StopWorkingOnContainerOrPlayingGame();
    LeaveScene();
}

// Does nothing if the scene is shown or already requested, so openRequests_ is never more than 1.
// UI and logic must be connected, since both are used without a check.
void GfxContainer::RequestScene() {
    if (isShown_ || openRequests_ > 0) return;
    ++openRequests_;
    // After a failed scene the circle may still be there, waiting for its reveal. A new request
    // then keeps it instead of making a second one.
    if (!pleaseWait_) pleaseWait_.emplace(*UI());
    // Waits until the loading circle is visible, since closing the previous scene can be slow.
    const auto show = [this, request = ++requests_] {
        // Drops a callback that has been overtaken. If the first request has number 1 and
        // LeaveScene raises requests_ to 2, a new request gets 3, and the callback with 1 does
        // nothing.
        if (request != requests_) return;
        if (!isWorkedOn_) return LeaveScene(); // the player has already gone elsewhere
        // If the call fails, the request is closed here, as the loading circle would otherwise
        // stay for good.
        if (!Guarded("a request for a scene", [this] { parameters_.Scene().Show(sceneTwin_); })) SceneFinished();
    };
    parameters_.ConnectionFromGfx()->Infrastructure().ThreadingManager().ExecuteOnMainThreadAfterNextPicture(
        Fn(this, show));
}

// Without a shown or requested scene there is nothing to do, so it may be called repeatedly, for
// example on leaving and again in a destructor.
void GfxContainer::LeaveScene() {
    if (!sceneTwin_ || (!isShown_ && openRequests_ == 0)) return;
    Guarded("the end of a scene", [this] {
        if (isShown_)
            parameters_.Scene().Show(nullptr);
        else
            parameters_.Scene().Forget(*sceneTwin_);
    });
    // Resets the state outside the guarded block, so that a failure in there can't leave the
    // container marked as shown or the circle on the screen.
    isShown_ = false;
    openRequests_ = 0;
    ++requests_;
    pleaseWait_.reset();
}

void GfxContainer::SetSceneShown(bool isShown) { isShown_ = isShown; }

// Called when the requested scene is complete or has failed. Uncovers the screen a moment later, when the first frames
// of the scene have settled.
void GfxContainer::SceneFinished() {
    // Ignores a call without an open request, such as one that arrives after LeaveScene has set
    // the counter to 0.
    if (openRequests_ == 0 || --openRequests_ > 0) return;
    // The request is over but no scene was connected, so it failed while the player is still
    // waiting in it.
    if (!isShown_ && isWorkedOn_)
        if (auto* const game = dynamic_cast<ConnectionFromGfxManager*>(parameters_.ConnectionFromGfx()))
            game->LeaveFailedScene();
    // In a habitat, the engine has just enabled the diver's camera: disables it until the scene is uncovered.
    parameters_.Scene().RefreshCameras(true);
    RevealSoon();
}

// Looks again every 0.1 seconds until the scene is ready. Stops if a new request has been opened
// meanwhile, because that one starts its own reveal and the circle must stay until then.
void GfxContainer::RevealSoon() {
    const auto reveal = [this] {
        if (openRequests_ > 0) return;
        if (parameters_.Scene().IsReadyToBeSeen())
            pleaseWait_.reset();
        else
            RevealSoon();
    };
    parameters_.ConnectionFromGfx()->Infrastructure().ThreadingManager().ExecuteOnMainThreadLater(Fn(this, reveal),
                                                                                                  SecondsUntilRevealed);
}

std::shared_ptr<IDelayedValue<std::shared_ptr<IScreenshot>>>
GfxContainer::GetScreenshotDelayed(ScreenshotUseCases useCase, bool isSharing,
                                   const std::optional<platform::Rect>& screenRect) {
    IConnectionFromGfx* const logic = parameters_.ConnectionFromGfx();
    const auto report = std::make_shared<DelayedExecuterClass<std::shared_ptr<IScreenshot>>>(
        logic ? logic->Infrastructure().DelayedValueContext() : DelayedValueContext(), ExecutionModes::MainThreadLater);
    // Always reports a result, so that nobody waits forever: null if the container is gone by the
    // end of the frame or the picture fails. The token is checked before `this` is used.
    const Action<> take = Fn([this, alive = CallbackLife().Watch(), report, useCase, isSharing, screenRect] {
        std::shared_ptr<IScreenshot> taken;
        if (alive.Alive()) Guarded("a picture", [&] { taken = TakeScreenshot(useCase, isSharing, screenRect); });
        report->ReportResult(taken);
    });
    if (auto* const connector = Shoalcore::Single<Shoalcore::ConnectorManagerKT7>())
        connector->PerformScreenshotActionAtFrameEnd(take);
    else
        take();
    return report->AsDelayedValue();
}

std::shared_ptr<IScreenshot> GfxContainer::TakeScreenshot(ScreenshotUseCases useCase, bool watermark,
                                                          const std::optional<platform::Rect>& screenRect) {
    const int frame = platform::World::Now().Time().FrameNumber();
    // A photo is taken twice in one frame, to be saved and, with a watermark, to be shared: the player chooses later.
    // The second picture is a copy of the first, since drawing the scene again would take long.
    const std::shared_ptr<IScreenshot> same = frame == lastUnmarkedFrame_ ? lastUnmarked_.lock() : nullptr;
    Ref<Texture2D> picture = watermark && same && same->Metadata().UseCase() == useCase
                                 ? CopyOf(*same->Texture())
                                 : TakePicture(useCase, screenRect);
    if (!picture) return nullptr;
    // If the watermark can't be loaded, the picture is used without it.
    auto* const mark = watermark ? platform::World::Now().Content().Load<Texture2D>("pictures/watermark") : nullptr;
    if (mark)
        picture = Shoalcore::TextureWatermarker::ApplyWatermark(picture, *mark, Shoalcore::WatermarkPosition::TopLeft,
                                                                WatermarkSize, WatermarkMargin);
    const auto taken = std::make_shared<GfxScreenshot>(picture, ScreenshotName(), useCase);
    // Remembers only pictures without a watermark, so a copy never gets a second mark. The weak
    // pointer doesn't keep the texture alive: if the first screenshot is already released, the
    // picture is taken anew.
    if (!watermark) lastUnmarked_ = taken, lastUnmarkedFrame_ = frame;
    return taken;
}

} // namespace kt7
