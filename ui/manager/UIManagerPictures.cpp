/*
 * Runs the flows that share, save and choose pictures. Flows() gives the context and the device's
 * media to the flow objects, which ShowPleaseWait runs and which report through callbacks. A
 * screenshot is taken first, shown in a message with the choice to share or save, and then handled
 * by Photograph. A photo from the gallery is picked, cropped, scaled and applied in turn. The
 * callbacks run after the method that made them has returned, so they hold shared pointers to what
 * they still need.
 */
#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/screen/Screenshots.h"
#include "contracts/texts/ILidManager.h"
#include "core/analytics/IAnalyticsManager.h"
#include "core/backkey/IBackKeyManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/persistence/SaveResults.h"
#include "core/results/CodeOf.h"
#include "core/texts/IString.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "game/containers/base/ContainerBase.h"
#include "game/core/GameBase.h"
#include "game/placed/BackgroundExternalTextureSpecifics.h"
#include "platform/drawing/Texture.h"
#include "ui/flows/CropWindow.h"
#include "ui/flows/OwnedPicture.h"
#include "ui/flows/SelectGalleryImageClass.h"
#include "ui/flows/SharingFlows.h"
#include "ui/flows/TakenPictures.h"
#include "ui/manager/UIManager.h"
#include "ui/windows/dialogs/DialogRecords.h"

namespace kt7 {

// The media pointer may be null, so code that uses it directly has to test it first.
FlowContext UIManager::Flows() const { return {*uiContext_, InjectionManager()->Get<IDeviceMedia>()}; }
void UIManager::ShowShareText(const std::string& text) {
    const Action<ShareTextResultResults> onResult = Fn(this, [this](ShareTextResultResults result) {
        // Only a successful share is logged; other results end here without a message.
        if (ShareTextResultsExtensions::IsSuccess(result)) uiContext_->AnalyticsManager()->LogShare("text", "share");
    });
    ShowPleaseWait(std::make_shared<ShareTextClass>(Flows(), text, true, onResult));
}

void UIManager::ShowTakeScreenshotAndShareOrSave(IScreenshotProvider& provider, ScreenshotUseCases useCase,
                                                 const std::optional<platform::Rect>& screenRect) {
    const auto pictures = std::make_shared<TakenPictures>(*uiContext_, provider);
    // Taken before the message is built, because the message shows these pictures.
    pictures->Take(useCase, screenRect);
    // The outer lambda may capture by reference since it is called only within this method. The
    // inner one runs when the player presses a button, so it copies all it needs, and with it
    // keeps the pictures alive.
    const auto use = [&](bool share) {
        return Fn(this, [this, pictures, useCase, screenRect, share] {
            Photograph(pictures, useCase, screenRect, share);
            return true;
        });
    };
    Say({.Title = Texts().ScreenshotShareOrSave(),
         .Message = DirectString::Empty(),
         .Yes = {Texts().ScreenshotShareOrSave_Share(), use(true)},
         .No = MessageWindow::Button{Texts().ScreenshotShareOrSave_Save(), use(false)},
         .Picture = pictures});
}

void UIManager::Photograph(const std::weak_ptr<IScreenshotProvider>& provider, ScreenshotUseCases useCase,
                           const std::optional<platform::Rect>& screenRect, bool share) {
    // The provider is held weakly until now. If it is gone, nothing is photographed and no message
    // appears.
    const std::shared_ptr<IScreenshotProvider> held = provider.lock();
    if (!held) return;
    const Action<bool> onResult = Fn(this, [this, held, useCase, share](bool succeeded) { // keeps `held` alive
        if (!succeeded) return;
        // Without a game or a container being worked on, the graphics side is not told of the
        // picture, but the share or save is still logged.
        const std::shared_ptr<ContainerBase> container = game_ ? game_->ContainerWorkingOn().Get() : nullptr;
        if (container) uiContext_->ConnectionToGfx()->UI().ReportPictureTaken(*container);
        uiContext_->AnalyticsManager()->LogShare(platform::EnumName(useCase), share ? "share" : "save");
    });
    // Both flows take the provider by reference. The copy of held inside onResult is what keeps it
    // valid while they run.
    if (share)
        ShowPleaseWait(std::make_shared<TakeScreenshotAndShareClass>(Flows(), *held, useCase, screenRect, onResult));
    else
        ShowPleaseWait(
            std::make_shared<TakeScreenshotAndSaveAsGalleryImageClass>(Flows(), *held, useCase, screenRect, onResult));
}

void UIManager::ShowSaveAsGalleryImage(const std::shared_ptr<IScreenshot>& screenshot, ScreenshotUseCases useCase,
                                       const Action<SaveGalleryImageResultResults>& onResult) {
    // Logged before the saving starts, so failed attempts count as well. Photograph, in contrast,
    // logs only after success.
    uiContext_->AnalyticsManager()->LogShare(platform::EnumName(useCase), "save");
    ShowPleaseWait(std::make_shared<SaveAsGalleryImageClass>(Flows(), screenshot, true, onResult));
}

// Calls run unless the device names a folder without pictures. An empty name means there is no
// such folder. Otherwise the player is told which folder it is, and run is not called.
void UIManager::RunIfThereArePictures(const Action<>& run) {
    IDeviceMedia* const media = InjectionManager()->Get<IDeviceMedia>();
    // Without media there is nothing to search, so run is called at once.
    if (!media) return run();
    media->FindFolderWithoutPictures(Fn(this, [this, run](const std::string& folder) {
        if (folder.empty()) return run();
        ShowInfoMessage(Texts().GetLocalizedString("background.externaltexture.nopictures",
                                                   {Texts().GetStringAsFormattingParameter(folder)}),
                        {}, {});
    }));
}

// Lets the player choose a photo and crop it, and gives it to `specifics`. Keeps the back key blocked until the last
// step has ended: the callbacks of all steps hold `keys`.
void UIManager::ShowSelectGalleryImageAndCropImage(BackgroundExternalTextureSpecifics& specifics,
                                                   std::optional<float> allowedAspectRatio,
                                                   std::optional<int32_t> maximumResultWidth) {
    if (!CheckGameLoaded()) return;
    using Texture = platform::Texture2D;
    // The block ends when the last copy of keys is gone. It passes from use into onLoaded and into
    // the callback of the crop window, so a new step has to capture use or keys too, or the back
    // key would come free too early.
    const auto keys = std::make_shared<BackKeyBlock>(*uiContext_->BackKeyManager());
    // Tied to specifics and not to this, since the background is what the picture is applied to.
    // That is why use tests apply before calling it.
    const Func<Result<SaveResults>, platform::Ref<Texture>> apply =
        Fn(&specifics,
           [&specifics](const platform::Ref<Texture>& picture) { return specifics.ApplyTextureWithNewId(picture); });
    const auto use = [this, keys, apply, maximumResultWidth](const std::shared_ptr<Texture>& picture,
                                                             const std::optional<platform::RectInt>& area) {
        // No area means that the player left without cropping, and the background stays as it was.
        if (!area || !apply) return;
        // The size is worked out from the cropped area, not from the whole photo, and takes the
        // maximum width into account. Only the pixels of that area are then read and scaled.
        const platform::Vector2Int size = SizeOfCrop({area->width, area->height}, maximumResultWidth);
        const std::shared_ptr<Texture> cropped =
            OwnedPicture(platform::Scaled(area->width, area->height, picture->Pixels(*area), size.x, size.y));
        const SaveResults saved = CodeOf(apply(cropped.get()));
        if (!SaveResultExtensions::IsSuccess(saved))
            ShowErrorMessage(SaveResultExtensions::GetErrorString(saved, *uiContext_));
    };
    const Action<LoadGalleryImageResult> onLoaded = InThisGame([this, use, allowedAspectRatio](
                                                                   const LoadGalleryImageResult& loaded) {
        // There are three outcomes. A loaded photo opens the crop window. Results that the UI
        // treats as success and a missing permission end quietly. Everything else is shown as an
        // error.
        if (LoadGalleryImageResultExtensions::IsSuccess(loaded.Result))
            windows_->Show(
                CropWindow{loaded.Texture, allowedAspectRatio,
                           Fn(this, [use, picture = loaded.Texture](const std::optional<platform::RectInt>& area) {
                               // The callback holds its own pointer to the photo, so the picture
                               // outlives the loading result until the crop is done.
                               use(picture, area);
                           })});
        else if (!LoadGalleryImageResultExtensions::TreatAsSuccessInUI(loaded.Result) &&
                 loaded.Result != LoadGalleryImageResultResults::ErrorNoPermission) // the player was told that already
            ShowErrorMessage(LoadGalleryImageResultExtensions::GetErrorString(loaded.Result, *uiContext_));
    });
    const FlowContext flows = Flows();
    // If a picker is already open, no second one is started. The busy error is sent through
    // onLoaded, so it is handled in the same place as the other results.
    if (flows.Media && flows.Media->IsPicking())
        onLoaded({LoadGalleryImageResultResults::ErrorFileChooserBusy, {}, nullptr});
    else
        ShowPleaseWait(std::make_shared<SelectGalleryImageClass>(flows, onLoaded));
}

} // namespace kt7
