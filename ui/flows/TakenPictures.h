#pragma once

#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "contracts/screen/Screenshots.h"
#include "core/base/Shared.h"
#include "core/callbacks/CallbackTarget.h"

#include <memory>
#include <optional>

namespace kt7 {

platform::Sprite SpriteOf(IScreenshot* screenshot); // the whole picture; an empty sprite if there is none

// Holds the photo that the player has just taken while a window asks whether to save or share it. Take makes two
// screenshots at once: one for the player himself and one with the game's watermark for others.
class TakenPictures final : public Shared,
                            public CallbackTarget,
                            public TwoDThumbnailInfoBase,
                            public IScreenshotProvider {
public:
    using Answer = Result<GetScreenshotResults, std::shared_ptr<IScreenshot>>;

    TakenPictures(const IUIContext& uiContext, IScreenshotProvider& from);
    ~TakenPictures() override;
    void Take(ScreenshotUseCases useCase, const std::optional<platform::Rect>& screenRect);

    Result<GetScreenshotResults> CanGetScreenshot(ScreenshotUseCases useCase) override;
    std::shared_ptr<IDelayedValue<Answer>>
    GetScreenshotDelayed(ScreenshotUseCases useCase, bool isSharing,
                         const std::optional<platform::Rect>& screenRect) override;

    platform::Sprite GetSpriteUseWisely(const IUIContext&, const void*) override { return SpriteOf(own_.get()); }
    void ReleaseSpriteUseWisely(const IUIContext&, const void*) override {}
    void Apply(const IUIContext& uiContext, IThumbnailImage& image) override;
    void Release(const IUIContext& uiContext, IThumbnailImage& image) override;
    using TwoDThumbnailInfoBase::Apply, TwoDThumbnailInfoBase::Release;

protected:
    platform::Sprite GetSpriteInternal(const IUIContext&) override { return SpriteOf(own_.get()); }
    void ReleaseInternal(const IUIContext&) override {}

private:
    const IUIContext& ui_;
    const std::weak_ptr<IScreenshotProvider> from_;
    std::shared_ptr<IScreenshot> own_, marked_;
    IThumbnailImage* image_ = nullptr; // shows the photo; may be null
};

} // namespace kt7
