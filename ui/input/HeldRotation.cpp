/*
 * Turns an item by the time that a button is held. Each call of HandleOneDownMovement that is let
 * through measures the seconds since the one before, puts them with the axis into a specification
 * and passes it to Rotate, which the derived class supplies. For a decoration, a successful turn
 * is also reported as a change that may need saving.
 */
#include "ui/input/HeldRotation.h"

#include "core/dates/DateTimeReplacement.h"
#include "game/decorations/Decoration.h"

#include <algorithm>

namespace kt7 {

HeldRotation::HeldRotation(platform::Ref<platform::RectTransform> button, const IUIContext& uiContext,
                           Func<bool> isInputHandled, Axes axis)
    : AllowedInputObjectBase(std::move(button), uiContext, std::move(isInputHandled)), axis_(axis) {}

IInputHandlerHandleOneDownMovementResults
HeldRotation::HandleOneDownMovement(const OneDownMovementInfoWithDelta& movement) {
    using Results = IInputHandlerHandleOneDownMovementResults;
    if (!HandlesInput()) return Results::NotHandled;
    const double now = DateTimeReplacement::SecondsSinceStartup();
    // The first call of a press turns by 0 seconds, so the time between two presses doesn't count.
    // Calls at 10.00 and 10.02 give 0 and then 0.02.
    const double seconds = movement.IsStart || !lastCall_ ? 0 : std::max(now - *lastCall_, 0.0);
    lastCall_ = now;
    return Rotate(RotateSpecificationContinuouslyCalled(static_cast<float>(seconds), axis_)) ? Results::HandledByGfx
                                                                                             : Results::NotHandled;
}

AllowedObjectImplDecoration::AllowedObjectImplDecoration(platform::Ref<platform::RectTransform> button,
                                                         std::shared_ptr<Decoration> decorationOrNone,
                                                         const IUIContext& uiContext, Func<bool> isInputHandled,
                                                         Axes axis)
    : HeldRotation(std::move(button), uiContext, std::move(isInputHandled), axis),
      decoration_(std::move(decorationOrNone)) {}
AllowedObjectImplDecoration::~AllowedObjectImplDecoration() = default;

bool AllowedObjectImplDecoration::Rotate(const IRotateSpecification& specification) {
    // The copy keeps the decoration alive until both calls have returned, even if decoration_
    // changes meanwhile.
    const std::shared_ptr<Decoration> turned = decoration_;
    if (!turned || !turned->Rotate(specification)) return false;
    turned->OnSaveMightBeDirtyOperation();
    return true;
}

} // namespace kt7
