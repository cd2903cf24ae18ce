#include "contracts/widgets/OperationWithMethodAndPermission.h"

#include "contracts/widgets/ButtonEncapsulationV2Callbacks.h"
#include "core/observables/ObservableObjectDummy.h"
#include "core/ui/IUIContext.h"

namespace kt7 {

using PlainOperation = OperationWithMethodAndPermission<>;

PlainOperation::OperationWithMethodAndPermission(Action<> onOperation)
    : OperationWithMethodAndPermission(std::move(onOperation), Fn([] { return true; })) {}

PlainOperation::OperationWithMethodAndPermission(Action<> onOperation, Func<bool> onCanOperation)
    : onOperation_(std::move(onOperation)), onCanOperation_(std::move(onCanOperation)) {}

PlainOperation::~OperationWithMethodAndPermission() = default;

PlainOperation::Pointer PlainOperation::None() { return std::make_shared<PlainOperation>(nullptr, nullptr); }

PlainOperation::Pointer PlainOperation::Impossible() {
    return std::make_shared<PlainOperation>(nullptr, Fn([] { return false; }));
}

bool PlainOperation::CanOperation() const { return onCanOperation_(); }

void PlainOperation::Operation() {
    const auto held = Hold(this); // the method may close the window that the operation belongs to
    if (CanOperation()) onOperation_();
    Recalculate();
}

std::shared_ptr<IObservableObject<bool>> PlainOperation::GetObservableCan(const ObservableObjectBaseContext& context) {
    if (!observableCan_) observableCan_ = std::make_shared<WritableObservableObject<bool>>(CanOperation(), context);
    return observableCan_;
}

void PlainOperation::Recalculate() {
    if (observableCan_) observableCan_->Set(CanOperation());
}

ButtonEncapsulationV2Callbacks
PlainOperation::AsButtonEncapsulationV2Callbacks(const ObservableObjectBaseContext& context) {
    return {Hold(this), context};
}

ButtonEncapsulationV2Callbacks PlainOperation::AsButtonEncapsulationV2Callbacks(const IUIContext& uiContext) {
    return AsButtonEncapsulationV2Callbacks(uiContext.ObservableObjectContext());
}

PlainOperation::Pointer PlainOperation::AppendOperation(Action<> operation) const {
    return std::make_shared<PlainOperation>(Fn([first = onOperation_, second = std::move(operation)] {
                                                first();
                                                second();
                                            }),
                                            onCanOperation_);
}

ButtonEncapsulationV2Callbacks::ButtonEncapsulationV2Callbacks(Action<> onClick, bool enabled)
    : canExecuteNowObservable_(std::make_shared<ObservableObjectDummy<bool>>(enabled)),
      operation_(std::make_shared<PlainOperation>(onClick, Fn([enabled] { return enabled; }))),
      hasOperation_(static_cast<bool>(onClick)) {}

ButtonEncapsulationV2Callbacks::ButtonEncapsulationV2Callbacks(PlainOperation::Pointer operation,
                                                               const ObservableObjectBaseContext& context)
    : operation_(std::move(operation)), context_(context), hasOperation_(true) {}

std::shared_ptr<IObservableObject<bool>> ButtonEncapsulationV2Callbacks::CanExecuteNowObservable() const {
    if (canExecuteNowObservable_ || !operation_) return canExecuteNowObservable_;
    return operation_->GetObservableCan(context_);
}

bool ButtonEncapsulationV2Callbacks::CanExecuteNow() const { return operation_ && operation_->CanOperation(); }

void ButtonEncapsulationV2Callbacks::RecalculateCanExecuteNow() const {
    if (operation_) operation_->Recalculate();
}

void ButtonEncapsulationV2Callbacks::OnClick() const {
    if (const auto operation = operation_) operation->Operation();
}

} // namespace kt7
