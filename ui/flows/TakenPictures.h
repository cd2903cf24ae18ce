#pragma once

#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "contracts/screen/Screenshots.h"
#include "core/base/Shared.h"
#include "core/callbacks/CallbackTarget.h"

#include <memory>
#include <optional>

namespace kt7 {

platform::Sprite SpriteOf(IScreenshot* screenshot); // the whole of it; none without a picture

// What the player has just photographed. He sees it while he is asked what to do with it, and gets that very moment:
// there are two pictures, the one for others bears the game's mark. What didn't come is taken when it is asked for.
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
    IThumbnailImage* image_ = nullptr; // where it is seen
};

} // namespace kt7
