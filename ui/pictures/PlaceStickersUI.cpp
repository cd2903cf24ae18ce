/*
 * Connects a drag area, a size slider and a rotation button to the sticker view of the current
 * picture. ReconfigureInternal drops the input handlers of the former view, makes the slider's and
 * button's callbacks on its first call, and builds new handlers if there is a view. The flag
 * enabled_ is shared by all controls, and ResetEnabled changes it without building anything again.
 */
#include "ui/pictures/PlaceStickersUI.h"

#include "contracts/items/GestureSpecifications.h"
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"
#include "platform/content/ComponentFields.h"
#include "ui/input/HeldRotation.h"
#include "ui/widgets/base/TextTypes.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/SliderReplacementV2.h"

namespace kt7 {

namespace {

class StickerRotation final : public HeldRotation {
public:
    StickerRotation(platform::Ref<platform::RectTransform> button, const IUIContext& uiContext,
                    Func<bool> isInputHandled, IDynamicThumbnailPlaceStickers& view)
        : HeldRotation(std::move(button), uiContext, std::move(isInputHandled), Axes::Any), view_(view) {}

private:
    bool Rotate(const IRotateSpecification& specification) override { return view_.Rotate(specification); }

    // Not owned: the view must outlive this handler, which is why ReconfigureInternal and
    // DestroyInternal drop the handlers first.
    IDynamicThumbnailPlaceStickers& view_;
};

} // namespace

void DynamicThumbnailPlaceStickersV2UI::Describe(platform::Fields<DynamicThumbnailPlaceStickersV2UI>& fields) {
    using UI = DynamicThumbnailPlaceStickersV2UI;
    fields.Base<DynamicThumbnailUIBase>();
    fields("UIToConsiderForInput", &UI::UIToConsiderForInput);
    fields("SliderSize", &UI::SliderSize);
    fields("ButtonRotate", &UI::ButtonRotate);
}

void DynamicThumbnailPlaceStickersV2UI::MakeControls() {
    // Later pictures reuse both objects, whose functions read the members at the time of the call.
    if (size_) return;
    size_ = std::make_shared<SliderEncapsulationV2CallbacksImplFloat>(
        Fn(this, [this] { return lastSize_; }), Bind<&DynamicThumbnailPlaceStickersV2UI::OnSize>(this),
        FloatRange(0, 1), enabled_, UIContext()->ObservableObjectContext());
    // The action is empty because turning comes from StickerRotation while the button is held;
    // this object only tells the button whether it is enabled.
    rotation_ = std::make_shared<OperationWithMethodAndPermission<>>(Action<>(), Fn(this, [this] { return enabled_; }));
}

void DynamicThumbnailPlaceStickersV2UI::ReconfigureInternal(const DynamicThumbnailCallbacks& callbacks) {
    move_.reset();
    rotate_.reset();
    IDynamicThumbnailPlaceStickers* const view = LastDynamicThumbnailPlaceStickers();
    // Must be set before MakeControls, which hands it to the slider as its first state.
    enabled_ = view != nullptr;
    MakeControls();
    SliderSize->Reconfigure(
        SliderReplacementV2Callbacks(TextTypeExtensions::GetText(TextTypes::Size, *UIContext()), size_));
    ButtonRotate->Reconfigure(ButtonReplacementV2Callbacks(*UIContext(), IconTypesV2::Rotate,
                                                           rotation_->AsButtonEncapsulationV2Callbacks(*UIContext())));
    // Needed from the second call on, when MakeControls leaves the existing objects as they were.
    ResetEnabled(enabled_);
    if (!view) return;
    // Reads enabled_ at each call, so the handlers follow ResetEnabled; while it is false, the
    // picture's own callback isn't asked.
    const Func<bool> handles = Fn(this, [this, asked = callbacks.IsInputHandled] { return enabled_ && asked(); });
    move_ = std::make_unique<PictureInput>(UIToConsiderForInput, *UIContext(), handles, *view);
    rotate_ = std::make_unique<StickerRotation>(&dynamic_cast<platform::RectTransform&>(ButtonRotate->Transform()),
                                                *UIContext(), handles, *view);
    move_->Register();
    rotate_->Register();
}

void DynamicThumbnailPlaceStickersV2UI::ResetEnabled(bool enabled) {
    enabled_ = enabled;
    // Both are null until the first ReconfigureInternal.
    if (size_) size_->ResetInteractable(enabled);
    if (rotation_) rotation_->Recalculate();
}

void DynamicThumbnailPlaceStickersV2UI::OnSize(float from0To1) {
    IDynamicThumbnailPlaceStickers* const view = LastDynamicThumbnailPlaceStickers();
    // A size that the view refuses isn't stored: if 0.8 is refused after 0.5, the slider's getter
    // still returns 0.5.
    if (view && view->Zoom(ZoomSpecificationFrom0To1(from0To1))) lastSize_ = from0To1;
}

void DynamicThumbnailPlaceStickersV2UI::DestroyInternal() {
    move_.reset();
    rotate_.reset();
    DynamicThumbnailUIBase::DestroyInternal();
}

} // namespace kt7
