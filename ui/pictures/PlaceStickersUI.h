#pragma once

#include "ui/pictures/DynamicThumbnailUI.h"

#include <memory>

namespace kt7 {

class ButtonReplacementV2;
class ISliderEncapsulationV2Callbacks;
class SliderReplacementV2;
template <class... P>
class OperationWithMethodAndPermission;

// Lets the player place a sticker on a creature: dragging moves the sticker, the slider sets its size, and it rotates
// while the button is held.
class DynamicThumbnailPlaceStickersV2UI final : public DynamicThumbnailUIBase {
public:
    platform::Ref<platform::RectTransform> UIToConsiderForInput;
    platform::Ref<SliderReplacementV2> SliderSize;
    platform::Ref<ButtonReplacementV2> ButtonRotate;

    void ResetEnabled(bool enabled);

    IDynamicThumbnailPlaceStickers* LastDynamicThumbnailPlaceStickers() const {
        return Last<IDynamicThumbnailPlaceStickers>();
    }

    static void Describe(platform::Fields<DynamicThumbnailPlaceStickersV2UI>& fields);

protected:
    void OnOtherPicture() override { lastSize_ = UsualSize; }
    void ReconfigureInternal(const DynamicThumbnailCallbacks& callbacks) override;
    void DestroyInternal() override;

private:
    void MakeControls();
    void OnSize(float from0To1);

    std::unique_ptr<AllowedInputObjectBase> move_, rotate_;
    std::shared_ptr<ISliderEncapsulationV2Callbacks> size_;
    std::shared_ptr<OperationWithMethodAndPermission<>> rotation_;
    static constexpr float UsualSize = 0.5f; // the slider's value for a new picture
    float lastSize_ = UsualSize;
    bool enabled_ = false;
};

} // namespace kt7
