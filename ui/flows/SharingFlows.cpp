/*
 * Hands a screenshot or a text to the device: pictures go into the gallery or to another program,
 * texts to another program. The flows share one shape: Begin does or starts the work, End fixes
 * the result, and Tell shows the player a message where one is due. TakeScreenshotFlow first gets
 * the picture from a provider, then lets Use start a saving or sharing flow, whose result becomes
 * its own. Only saving asks the player for permission.
 */
#include "ui/flows/SharingFlows.h"

#include "contracts/screen/IToastManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/persistence/files/File.h"
#include "core/persistence/files/FileLayer.h"
#include "core/persistence/files/Folder.h"
#include "core/results/CodeOf.h"
#include "core/texts/IPhrases.h"
#include "core/texts/IString.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "platform/drawing/Draw.h"

namespace kt7 {

namespace {

using Text = std::shared_ptr<const IString>;

// Returns the picture as a PNG file. Also works for textures whose pixels exist only in the graphics memory.
std::vector<uint8_t> AsPng(platform::Texture2D& picture) {
    if (picture.IsReadable()) return picture.EncodePng();
    const auto drawn = platform::New<platform::RenderTexture>(picture.Width(), picture.Height());
    platform::Blit(picture, *drawn);
    const auto copy = platform::ReadBack(*drawn, picture.Format());
    const std::vector<uint8_t> png = copy->EncodePng();
    // Both temporary objects may go only now, since EncodePng reads the copy.
    platform::Destroy(drawn.Get());
    platform::Destroy(copy.Get());
    return png;
}

// Treats a missing screenshot and one without a texture alike, so that callers test a single
// pointer and end with ErrorNull.
platform::Texture2D* PictureOf(const std::shared_ptr<IScreenshot>& screenshot) {
    return screenshot ? screenshot->Texture() : nullptr;
}

// An empty `name` stands for a failed save and selects the error message. Any other name is put
// into the success text.
void ShowSaved(const FlowContext& context, const std::string& name) {
    ILidManager& texts = *context.Ui.LidManager();
    if (name.empty()) return context.Ui.UIManager()->ShowErrorMessage(texts.ScreenshotSaveNoSuccess());
    static_cast<void>(context.Ui.ToastManager()->ShowToast(texts.ScreenshotSaveSuccess(name)));
}

void ShowNotShared(const FlowContext& context) {
    context.Ui.UIManager()->ShowErrorMessage(context.Ui.LidManager()->ScreenshotShareNoSuccess());
}

} // namespace

// Calls `onAnswer` at once, before returning, if access is already granted. Otherwise a message
// comes first, and the answer follows when the player has reacted to it.
void AskPermission(const FlowContext& context, IDeviceMediaAccesses access, const Text& deniedMessage,
                   const Text& askingMessage, const Action<bool>& onAnswer) {
    using enum IDeviceMediaPermissions;
    // The callbacks below keep this reference, so the device media must outlive the messages shown
    // here.
    IDeviceMedia& media = *context.Media;
    switch (media.Permission(access)) {
    case Granted: return onAnswer(true);
    case ShouldAsk:
        return context.Ui.UIManager()->ShowInfoMessage(
            askingMessage, Fn([&media, access, onAnswer] {
                media.RequestPermission(
                    access, Fn([onAnswer](IDeviceMediaPermissions answer) { onAnswer(answer == Granted); }));
            }));
    case Denied:
        // Opening the settings doesn't wait for a change there: the answer is false at once, so a
        // permission granted in the settings counts from the next attempt.
        return context.Ui.UIManager()->ShowInfoMessage(deniedMessage, Fn([&media, onAnswer] {
                                                           media.OpenAppSettings();
                                                           onAnswer(false);
                                                       }));
    }
}

SaveAsGalleryImageClass::SaveAsGalleryImageClass(const FlowContext& context, std::shared_ptr<IScreenshot> screenshot,
                                                 bool showResultInUI, Action<Results> onResult)
    : Flow(context, Results::ErrorUnknown, std::move(onResult)),
      screenshot_(std::move(screenshot)),
      showResultInUI_(showResultInUI) {}

void SaveAsGalleryImageClass::Begin() {
    ILidManager& texts = *Context().Ui.LidManager();
    static_cast<void>(Media());
    // Permission comes before the check of the picture, so a missing screenshot ends with
    // ErrorNull only once access is granted.
    AskPermission(Context(), IDeviceMediaAccesses::WritePictures, texts.ScreenshotPermissionsDenied(),
                  texts.ScreenshotPermissionsAsking(), Step([this](bool granted) {
                      if (granted)
                          Save();
                      else
                          End(Results::ErrorNoPermission);
                  }));
}

void SaveAsGalleryImageClass::Save() {
    platform::Texture2D* const picture = PictureOf(screenshot_);
    if (!picture) return End(Results::ErrorNull);
    ILidManager& texts = *Context().Ui.LidManager();
    std::string name = screenshot_->Metadata().NameHint();
    // The first name that isn't empty wins: the screenshot's hint, the translated fallback, then a
    // fixed word. If the first two are empty, the file gets the name Screenshot and the extension
    // png.
    if (name.empty()) name = texts.ScreenshotNameFallback()->Value();
    if (name.empty()) name = "Screenshot";
    Media().SavePicture(AsPng(*picture), File(name, "png"), texts.ScreenshotAlbumTitleAndroid()->Value(),
                        Step([this](const std::string& savedAs) {
                            // Stored before End, because Tell shows this name. An empty one means
                            // that nothing was saved and makes the result ErrorUnknown.
                            savedAs_ = savedAs;
                            End(savedAs.empty() ? Results::ErrorUnknown : Results::Success);
                        }));
}

void SaveAsGalleryImageClass::Tell(const Results& result) {
    // Without permission, AskPermission has already shown a message.
    if (showResultInUI_ && result != Results::ErrorNoPermission) ShowSaved(Context(), savedAs_);
}

ShareImageClass::ShareImageClass(const FlowContext& context, std::shared_ptr<IScreenshot> screenshot,
                                 bool showResultInUI, Action<Results> onResult)
    : Flow(context, Results::ErrorUnknown, std::move(onResult)),
      screenshot_(std::move(screenshot)),
      showResultInUI_(showResultInUI) {}

void ShareImageClass::Begin() {
    platform::Texture2D* const picture = PictureOf(screenshot_);
    if (!picture) return End(Results::ErrorNull);
    const std::string path =
        Folder::TEMP.GetFullPathForFilename(Context().Ui.FolderContext(), File("ShareImage", "png"));
    // SharePicture gets only a path, so the file must be written first. Its name is fixed, so each
    // share replaces the picture of the one before.
    ReplaceFile(SystemFiles(), path, AsPng(*picture));
    Media().SharePicture(path);
    // Success means that the picture was handed over; what the player does with it afterwards
    // isn't awaited.
    End(Results::Success);
}

void ShareImageClass::Tell(const Results& result) {
    if (showResultInUI_ && !ShareImageResultsExtensions::IsSuccess(result)) ShowNotShared(Context());
}

ShareTextClass::ShareTextClass(const FlowContext& context, std::string text, bool showResultInUI,
                               Action<Results> onResult)
    : Flow(context, Results::ErrorUnknown, std::move(onResult)),
      text_(std::move(text)),
      showResultInUI_(showResultInUI) {}

void ShareTextClass::Begin() {
    if (text_.empty()) return End(Results::ErrorUnknown);
    Media().ShareText(text_);
    End(Results::Success);
}

void ShareTextClass::Tell(const Results& result) {
    if (showResultInUI_ && !ShareTextResultsExtensions::IsSuccess(result)) ShowNotShared(Context());
}

TakeScreenshotFlow::TakeScreenshotFlow(const FlowContext& context, IScreenshotProvider& provider,
                                       ScreenshotUseCases useCase, bool isSharing,
                                       const std::optional<platform::Rect>& screenRect, Action<bool> onResult)
    : Flow(context, false, std::move(onResult)),
      provider_(Watch(&provider)),
      useCase_(useCase),
      isSharing_(isSharing),
      screenRect_(screenRect) {}

void TakeScreenshotFlow::Begin() {
    using Answer = Result<GetScreenshotResults, std::shared_ptr<IScreenshot>>;
    // The flow only watches the provider, which may be gone by now. A provider can also return
    // null itself, as TakenPictures does when it has neither a photo nor a source. Both cases end
    // with false.
    const std::shared_ptr<IScreenshotProvider> provider = provider_.lock();
    const auto value = provider ? provider->GetScreenshotDelayed(useCase_, isSharing_, screenRect_) : nullptr;
    if (!value) return End(false);
    const Action<Answer> onTaken = Step([this](const Answer& answer) {
        std::shared_ptr<IScreenshot> taken = answer.Success() ? answer.Value2() : nullptr;
        if (!taken || !GetScreenshotResultsExtensions::IsSuccess(CodeOf(answer))) return End(false);
        // If the flow was cancelled while the picture was being made, no saving or sharing may
        // start.
        if (!IsCancelled()) Use(std::move(taken));
    });
    value->Get(onTaken, ExecutionModes::MainThreadNow);
}

void TakeScreenshotAndSaveAsGalleryImageClass::Use(std::shared_ptr<IScreenshot> screenshot) {
    // From here on SaveAsGalleryImageClass tells the player the result, so Tell must stay silent,
    // even if saving fails or isn't permitted.
    isTold_ = true;
    std::make_shared<SaveAsGalleryImageClass>(Context(), std::move(screenshot), true,
                                              Step([this](SaveGalleryImageResultResults result) {
                                                  End(SaveGalleryImageResultsExtensions::IsSuccess(result));
                                              }))
        ->StartGettingIfNeeded();
}

void TakeScreenshotAndSaveAsGalleryImageClass::Tell(const bool&) {
    // Without a run of Use there is no saved picture; the empty name selects the error message.
    if (!isTold_) ShowSaved(Context(), {});
}

void TakeScreenshotAndShareClass::Use(std::shared_ptr<IScreenshot> screenshot) {
    // The inner flow gets false for `showResultInUI`, because Tell below shows the failure. With
    // true, the player would be told twice.
    std::make_shared<ShareImageClass>(
        Context(), std::move(screenshot), false,
        Step([this](ShareImageResultResults result) { End(ShareImageResultsExtensions::IsSuccess(result)); }))
        ->StartGettingIfNeeded();
}

void TakeScreenshotAndShareClass::Tell(const bool& shared) {
    if (!shared) ShowNotShared(Context());
}

} // namespace kt7
