#pragma once

#include "contracts/widgets/ButtonEncapsulationV2Callbacks.h"
#include "ui/widgets/compounds/WithUI.h"

#include <array>
#include <memory>

namespace kt7 {

class ButtonReplacementV2;
class FadableUI;
class I2DThumbnailInfo;
class ImageReplacementV2;

// Raised repeatedly, so that thumbnails with several pictures show the next one.
inline constexpr char EVENT_THUMBNAIL_UPDATE[] = "E_Thumbnail_Update";

// Shows the picture of an item, on a button if the template has one. Releases the picture when another one is shown.
class ThumbnailInUIV2 final : public WithUI {
public:
    platform::Ref<ImageReplacementV2> ImageReplacementThumbnail;
    platform::Ref<ButtonReplacementV2> ButtonThumbnail;

    void Show(std::shared_ptr<I2DThumbnailInfo> thumbnail,
              const ButtonEncapsulationV2Callbacks& callbacks = ButtonEncapsulationV2Callbacks::None());
    void Free();
    static void Describe(platform::Fields<ThumbnailInUIV2>& fields);

protected:
    void DestroyInternal() override;

private:
    std::shared_ptr<I2DThumbnailInfo> shown_;
};

// Shows one picture after the other, each fading into the next.
class ThumbnailInUIReplacingV2 final : public WithUI {
public:
    platform::Ref<ImageReplacementV2> ImageReplacementThumbnail1, ImageReplacementThumbnail2; // both at the same place
    platform::Ref<ButtonReplacementV2> ButtonThumbnail;
    platform::Ref<FadableUI> Thumbnail1Fader, Thumbnail2Fader;

    // `nextThumbnailInfoGetter` is called again for each next picture.
    void Show(Func<std::shared_ptr<I2DThumbnailInfo>> nextThumbnailInfoGetter,
              const ButtonEncapsulationV2Callbacks& callbacks);
    static void Describe(platform::Fields<ThumbnailInUIReplacingV2>& fields);

protected:
    void StartInternal() override;
    void DestroyInternal() override;

private:
    void OnEventUpdate();
    void Replace(std::shared_ptr<I2DThumbnailInfo> thumbnail, bool first);
    void Free(size_t slot);
    ImageReplacementV2* Image(size_t slot) const;

    std::array<std::shared_ptr<I2DThumbnailInfo>, 2> shown_;
    size_t next_ = 0; // the slot that doesn't show the current picture
    ButtonEncapsulationV2Callbacks callbacks_;
    Func<std::shared_ptr<I2DThumbnailInfo>> getter_;
};

} // namespace kt7
