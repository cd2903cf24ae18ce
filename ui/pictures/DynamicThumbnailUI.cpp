/*
 * Binds a live picture to a raw image and passes the player's gestures on to it. Reconfigure
 * releases the former picture and hands this component to the new one, which can then deliver its
 * texture through Apply. PictureInput works the other way: it turns one-finger and two-finger
 * movements into calls on the picture, and reports whether the picture took them.
 */
#include "ui/pictures/DynamicThumbnailUI.h"

#include "contracts/items/GestureSpecifications.h"
#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/RectTransformExtensions.h"
#include "platform/content/ComponentFields.h"
#include "platform/drawing/Texture.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Control.h"
#include "platform/ui/PointerEvents.h"

namespace kt7 {

using OneResults = IInputHandlerHandleOneDownMovementResults;
using TwoResults = IInputHandlerHandleTwoDownMovementResults;

void DynamicThumbnailUIBase::Describe(platform::Fields<DynamicThumbnailUIBase>& fields) {
    fields("RTForUIState", &DynamicThumbnailUIBase::RTForUIState);
    fields("RawImage", &DynamicThumbnailUIBase::RawImage);
    // Optional, which is why Apply checks it for null before setting the ratio.
    fields("AspectRatioFitter", &DynamicThumbnailUIBase::AspectRatioFitter).Optional();
}

void DynamicThumbnailSimpleTextureUI::Describe(platform::Fields<DynamicThumbnailSimpleTextureUI>& fields) {
    fields.Base<DynamicThumbnailUIBase>();
}

void DynamicThumbnailUIBase::Reconfigure(const DynamicThumbnailCallbacks& callbacks) {
    const bool isOther = callbacks.DynamicThumbnail != last_;
    // Comes before Use, so that a texture applied during that call isn't hidden again. The same
    // picture passed twice stays visible.
    if (isOther || !last_) RawImage->SetEnabled(false); // until Apply gets a texture
    if (isOther) {
        FreeResources();
        last_ = callbacks.DynamicThumbnail;
        if (last_) {
            last_->Use(*this);
            ApplyUIState(last_->UIState());
        }
        // Also runs when the new picture is null, so overrides can't count on having one.
        OnOtherPicture();
    }
    // Runs even for the same picture, since IsInputHandled may be a different function.
    ReconfigureInternal(callbacks);
}

void DynamicThumbnailUIBase::FreeResources() {
    // Emptying last_ first makes a repeated call harmless, while the local pointer keeps the
    // picture alive until Release returns.
    if (const auto last = std::exchange(last_, nullptr)) last->Release(*this);
}

void DynamicThumbnailUIBase::DestroyInternal() {
    FreeResources();
    ComponentExtensionBase::DestroyInternal();
}

void DynamicThumbnailUIBase::Apply(platform::Texture* textureOrNone) {
    RawImage->SetShown(textureOrNone);
    RawImage->SetEnabled(textureOrNone != nullptr);
    // Prevents a division by zero: 400 by 200 gives the ratio 2, no texture or no height gives 1.
    const bool hasSize = textureOrNone && textureOrNone->Height() > 0;
    if (AspectRatioFitter)
        AspectRatioFitter->SetRatio(
            hasSize ? static_cast<float>(textureOrNone->Width()) / static_cast<float>(textureOrNone->Height()) : 1);
}

void DynamicThumbnailUIBase::Free() {
    if (RawImage) RawImage->SetShown({}); // null if its object has been destroyed already
}

void DynamicThumbnailUIBase::ApplyUIState(IDynamicThumbnailUIStates state) {
    using namespace IDynamicThumbnailExtensions;
    // Sets absolute values, so repeated calls don't add up. A picture flipped in X gets the scale
    // (-1, 1, 1).
    RTForUIState->SetLocalEuler({0, 0, GetEulerAngleZ(state)});
    RTForUIState->SetLocalScale({IsFlippedX(state) ? -1.0f : 1.0f, IsFlippedY(state) ? -1.0f : 1.0f, 1});
}

// withZoom_ stays null if the picture can only be moved; two-finger gestures are then refused.
PictureInput::PictureInput(platform::Ref<platform::RectTransform> rect, const IUIContext& uiContext,
                           Func<bool> isInputHandled, IDynamicThumbnailWithMove& picture)
    : AllowedInputObjectBase(std::move(rect), uiContext, std::move(isInputHandled)),
      picture_(picture),
      withZoom_(dynamic_cast<IDynamicThumbnailWithZoomRotateMove*>(&picture)) {}

// Worked out anew for each gesture step, so it follows layout and scale changes.
platform::Rect PictureInput::ScreenRect() {
    return RectTransformExtensions::GetRectInScreenCoordinates(
        *RectTransform(), UIContext().ScreenManager()->ScreenProperties().Get()->ScreenScale());
}

OneResults PictureInput::HandleOneDownMovement(const OneDownMovementInfoWithDelta& movement) {
    // Decided at the start and kept for the whole gesture: a finger that slides off a button still
    // doesn't move the picture.
    if (movement.IsStart) {
        const platform::SceneObject* const pressed = platform::UiEvents::Now().ObjectAt(movement.ScreenPositionStart);
        isOfControl_ = pressed && pressed->GetInParents<platform::Control>();
    }
    if (isOfControl_ || !HandlesInput() || !RectTransform()) return OneResults::NotHandled;
    return picture_.Move(MoveSpecificationOnePointerDown(ScreenRect(), movement)) ? OneResults::HandledByGfx
                                                                                  : OneResults::NotHandled;
}

TwoResults PictureInput::HandleTwoDownMovement(const TwoDownMovementInfoWithDelta& movement) {
    using enum IInputManagerTwoPointersDownGestureTypes;
    if (!withZoom_ || !HandlesInput() || !RectTransform()) return TwoResults::NotHandled;
    const auto type = movement.TwoPointersDownGestureType;
    // A two-finger Move rotates the picture, a Pinch zooms it; other types remain unhandled.
    const bool handled =
        (type == Pinch && withZoom_->Zoom(ZoomSpecificationTwoPointersDown(ScreenRect(), movement))) ||
        (type == Move && withZoom_->Rotate(RotateSpecificationTwoPointersDown(ScreenRect(), movement)));
    return handled ? TwoResults::HandledByGfx : TwoResults::NotHandled;
}

} // namespace kt7
