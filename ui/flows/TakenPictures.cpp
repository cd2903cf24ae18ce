/*
 * Takes a photo in two versions ahead of time and later serves them as a screenshot provider, so
 * that saving and sharing use the moment already captured. Take asks the source for both versions;
 * each successful answer is stored, and the image on show is refreshed. GetScreenshotDelayed then
 * answers from the stored pictures, or passes the request on to the source if the wanted version
 * is missing.
 */
#include "ui/flows/TakenPictures.h"

#include "core/analytics/IAnalyticsManager.h"
#include "core/async/DelayedValueWithCode.h"
#include "core/ui/IUIContext.h"
#include "platform/drawing/Texture.h"

#include <exception>

namespace kt7 {

platform::Sprite SpriteOf(IScreenshot* screenshot) {
    platform::Sprite whole;
    platform::Texture2D* const picture = screenshot ? screenshot->Texture() : nullptr;
    if (!picture) return whole;
    whole.Picture = picture;
    whole.Area = {0, 0, static_cast<float>(picture->Width()), static_cast<float>(picture->Height())};
    return whole;
}

TakenPictures::TakenPictures(const IUIContext& uiContext, IScreenshotProvider& from)
    : TwoDThumbnailInfoBase(1), ui_(uiContext), from_(Watch(&from)) {}
TakenPictures::~TakenPictures() = default;

void TakenPictures::Take(ScreenshotUseCases useCase, const std::optional<platform::Rect>& screenRect) {
    const std::shared_ptr<IScreenshotProvider> from = from_.lock();
    if (!from) return;
    // `marked` selects the version and `picture` the member that receives it. A failed answer
    // leaves the member as it was.
    const auto take = [&](bool marked, std::shared_ptr<IScreenshot> TakenPictures::*picture) {
        const auto value = from->GetScreenshotDelayed(useCase, marked, screenRect);
        if (value)
            value->Get(Fn(this,
                          [this, picture](const Answer& answer) {
                              if (answer.Success()) this->*picture = answer.Value2();
                              // The image shows own_ whichever answer came, since the marked
                              // version is meant for others.
                              if (image_) image_->ShowSprite(SpriteOf(own_.get()));
                          }),
                       ExecutionModes::MainThreadNow);
    };
    try {
        take(false, &TakenPictures::own_);
        // If this call throws, the request for the player's own picture has already been made and
        // stands.
        take(true, &TakenPictures::marked_);
    } catch (...) { // GetScreenshotDelayed takes a new screenshot then
        ui_.AnalyticsManager()->ReportException(std::current_exception());
    }
}

Result<GetScreenshotResults> TakenPictures::CanGetScreenshot(ScreenshotUseCases useCase) {
    const std::shared_ptr<IScreenshotProvider> from = from_.lock();
    return from ? from->CanGetScreenshot(useCase) : Result<GetScreenshotResults>::Of(GetScreenshotResults::ErrorNull);
}

std::shared_ptr<IDelayedValue<TakenPictures::Answer>>
TakenPictures::GetScreenshotDelayed(ScreenshotUseCases useCase, bool isSharing,
                                    const std::optional<platform::Rect>& screenRect) {
    // With a stored photo, `useCase` and `screenRect` no longer matter: they were settled by Take.
    const std::shared_ptr<IScreenshot> taken = isSharing ? marked_ : own_;
    const std::shared_ptr<IScreenshotProvider> from = from_.lock();
    if (!taken) return from ? from->GetScreenshotDelayed(useCase, isSharing, screenRect) : nullptr;
    const auto value =
        std::make_shared<DelayedValueWithCode<Answer>>(ui_.DelayedValueContext(), ExecutionModes::MainThreadNow);
    // The function shares ownership of the screenshot, so the picture stays alive until it is
    // delivered, even if this object lets go of it.
    value->SetCode(
        Fn([taken](const DelayedReport<Answer>& report) { report(Answer::Of(GetScreenshotResults::Success, taken)); }),
        false);
    return value;
}

void TakenPictures::Apply(const IUIContext& uiContext, IThumbnailImage& image) {
    // The answers in Take use this pointer, so an image must be released before it is destroyed.
    image_ = &image;
    TwoDThumbnailInfoBase::Apply(uiContext, image);
}
void TakenPictures::Release(const IUIContext& uiContext, IThumbnailImage& image) {
    image_ = nullptr;
    TwoDThumbnailInfoBase::Release(uiContext, image);
}

} // namespace kt7
