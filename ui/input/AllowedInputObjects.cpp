/*
 * Lets rectangles of the UI take part in gesture handling. An object becomes known to the input
 * manager through Register and stays so until Deregister or its destruction. The base class
 * answers each gesture with NotHandled, so a subclass overrides just those it wants; the blocking
 * classes instead claim all of them while their panel is active, and differ from each other only
 * in priority.
 */
#include "ui/input/AllowedInputObjects.h"

#include "contracts/items/GestureSpecifications.h"
#include "contracts/screen/ITutorialManager.h"
#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/IUIContext.h"
#include "core/ui/RectTransformExtensions.h"
#include "platform/scene/SceneObject.h"

namespace kt7 {

using platform::Vector2;

AllowedInputObjectBase::AllowedInputObjectBase(platform::Ref<platform::RectTransform> rectTransform,
                                               const IUIContext& uiContext, Func<bool> isInputHandled)
    : rectTransform_(std::move(rectTransform)), uiContext_(uiContext), isInputHandled_(std::move(isInputHandled)) {}

// The input manager was given a reference to this object, so it must be told before the object
// goes away.
AllowedInputObjectBase::~AllowedInputObjectBase() { Deregister(); }

void AllowedInputObjectBase::Register() {
    if (IInputManager* const input = uiContext_.InputManager()) input->RegisterAllowedObject(*this);
}
void AllowedInputObjectBase::Deregister() {
    if (IInputManager* const input = uiContext_.InputManager()) input->DeregisterAllowedObject(*this);
}

IInputHandlerHandleTapResults AllowedInputObjectBase::HandleDoubleTap(Vector2, IInputManagerTapSources) {
    return IInputHandlerHandleTapResults::NotHandled;
}
IInputHandlerHandleTapResults AllowedInputObjectBase::HandleTap(Vector2, IInputManagerTapSources) {
    return IInputHandlerHandleTapResults::NotHandled;
}
IInputHandlerHandleOneDownMovementResults
AllowedInputObjectBase::HandleOneDownMovement(const OneDownMovementInfoWithDelta&) {
    return IInputHandlerHandleOneDownMovementResults::NotHandled;
}
IInputHandlerHandleTwoDownMovementResults
AllowedInputObjectBase::HandleTwoDownMovement(const TwoDownMovementInfoWithDelta&) {
    return IInputHandlerHandleTwoDownMovementResults::NotHandled;
}

// Without a rectangle the result is (0, 0), the same as for its lower left corner. For a rectangle
// with its lower left corner at (100, 50), 200 wide and 100 high on the screen, the position (150,
// 100) gives (0.25, 0.5).
Vector2 AllowedInputObjectBase::GetRelativePosition(Vector2 screenPosition) const {
    if (!rectTransform_) return {};
    const platform::Rect rect = RectTransformExtensions::GetRectInScreenCoordinates(
        *rectTransform_, uiContext_.ScreenManager()->ScreenProperties().Get()->ScreenScale());
    return SpecificationOnePointerDownBase::GetRelativePosition(screenPosition, rect);
}

// Passes an empty function for isInputHandled, which works only because HandlesInput is overridden
// below and never calls it.
AllowedInputObjectBlocking::AllowedInputObjectBlocking(platform::Ref<platform::RectTransform> rectTransform,
                                                       const IUIContext& uiContext)
    : AllowedInputObjectBase(std::move(rectTransform), uiContext, {}) {}

// An inactive parent also makes the panel inactive in the hierarchy, so hiding a whole window
// stops its panels from blocking.
bool AllowedInputObjectBlocking::HandlesInput() {
    return RectTransform() && RectTransform()->Owner().ActiveInHierarchy();
}
IInputHandlerHandleTapResults AllowedInputObjectBlocking::HandleDoubleTap(Vector2, IInputManagerTapSources) {
    return IInputHandlerHandleTapResults::HandledByGfx;
}
IInputHandlerHandleTapResults AllowedInputObjectBlocking::HandleTap(Vector2, IInputManagerTapSources) {
    return IInputHandlerHandleTapResults::HandledByGfx;
}
IInputHandlerHandleOneDownMovementResults
AllowedInputObjectBlocking::HandleOneDownMovement(const OneDownMovementInfoWithDelta&) {
    return IInputHandlerHandleOneDownMovementResults::HandledByUI;
}
IInputHandlerHandleTwoDownMovementResults
AllowedInputObjectBlocking::HandleTwoDownMovement(const TwoDownMovementInfoWithDelta&) {
    return IInputHandlerHandleTwoDownMovementResults::HandledByGfx;
}

// Evaluated at each call, so the priority follows the tutorial without a new Register: 400 while
// it is shown, above the 125 and 200 of the habitat controls in the tutorial, and 1 otherwise.
int AllowedInputObjectBlockingInTutorial::Priority() {
    return UIContext().TutorialManager()->IsTutorialShown() ? PriorityBlockingInTutorial : PriorityBlocking;
}

} // namespace kt7
