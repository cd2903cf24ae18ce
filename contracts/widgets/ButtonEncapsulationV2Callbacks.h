#pragma once

#include "contracts/widgets/OperationWithMethodAndPermission.h"

#include <memory>

namespace kt7 {

// What a button is configured with: its operation, and the flag that makes it interactable.
class ButtonEncapsulationV2Callbacks {
public:
    ButtonEncapsulationV2Callbacks() = default;
    ButtonEncapsulationV2Callbacks(Action<> onClick, bool enabled);
    ButtonEncapsulationV2Callbacks(OperationWithMethodAndPermission<>::Pointer operation,
                                   const ObservableObjectBaseContext& context);

    // A button that can be clicked and does nothing; one that can't be clicked.
    static ButtonEncapsulationV2Callbacks None() { return {nullptr, true}; }
    static ButtonEncapsulationV2Callbacks Disabled() { return {nullptr, false}; }

    // None only for callbacks made without arguments.
    std::shared_ptr<IObservableObject<bool>> CanExecuteNowObservable() const;
    bool CanExecuteNow() const; // nothing asks for it so far: widgets follow the flag
    void RecalculateCanExecuteNow() const;
    void OnClick() const;
    // Whether clicks are reported for their sound.
    bool HasOperation() const { return hasOperation_; }

private:
    std::shared_ptr<IObservableObject<bool>> canExecuteNowObservable_; // else the operation's own
    OperationWithMethodAndPermission<>::Pointer operation_;
    ObservableObjectBaseContext context_;
    bool hasOperation_ = false;
};

} // namespace kt7
