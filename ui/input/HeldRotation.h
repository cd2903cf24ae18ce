#pragma once

#include "contracts/items/GestureSpecifications.h"
#include "ui/input/AllowedInputObjects.h"

#include <memory>
#include <optional>

namespace kt7 {

class Decoration;

// Turns an item for as long as a finger holds a button.
class HeldRotation : public AllowedInputObjectBase {
public:
    using Axes = RotateSpecificationContinuouslyCalledAxes;

    HeldRotation(platform::Ref<platform::RectTransform> button, const IUIContext& uiContext, Func<bool> isInputHandled,
                 Axes axis);
    IInputHandlerHandleOneDownMovementResults
    HandleOneDownMovement(const OneDownMovementInfoWithDelta& movement) override;

private:
    virtual bool Rotate(const IRotateSpecification& specification) = 0; // returns whether the item turned

    Axes axis_;
    std::optional<double> lastCall_; // seconds since start-up
};

// Turns a decoration in a tank. Nothing uses it so far.
class AllowedObjectImplDecoration final : public HeldRotation {
public:
    AllowedObjectImplDecoration(platform::Ref<platform::RectTransform> button,
                                std::shared_ptr<Decoration> decorationOrNone, const IUIContext& uiContext,
                                Func<bool> isInputHandled, Axes axis);
    ~AllowedObjectImplDecoration() override;

private:
    bool Rotate(const IRotateSpecification& specification) override;

    std::shared_ptr<Decoration> decoration_;
};

} // namespace kt7
