#pragma once

#include "contracts/game/ConfirmationTypes.h"
#include "contracts/windows/IUIDialogs.h"
#include "core/callbacks/Action.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/observables/ObservableObjectPolling.h"
#include "core/results/CodeOf.h"

#include <memory>
#include <vector>

namespace kt7 {

class IConnectionToGfxIUI;
class IUIContext;
enum class RemoveResults : int32_t;

struct Question {
    ConfirmationTypes Type;
    IUIDialogs::Text Message;
    SimpleMonetaryValueStructBased Price = SimpleMonetaryValueStructBased::Free();
    IUIDialogs::Picture Picture = nullptr;
};
// Runs `onYes` if the player agrees, or at once if he or the tutorial has switched this question off. `onYes` returns
// whether the question's window closes.
void Ask(const IUIContext& ui, const Question& question, const Func<bool>& onYes);

// What to show and do after a successful operation.
struct Outcome {
    IUIDialogs::Text Toast = nullptr;
    Action<IConnectionToGfxIUI&> Report = {};
    Action<> Then = {};
    bool IsSale = false; // removes older toasts, such as "Welcome!"
    // The price of the operation. Only used if the player can't pay it: then he is offered more of that currency.
    SimpleMonetaryValueStructBased Price = SimpleMonetaryValueStructBased::Free();
};
void ShowSuccess(const IUIContext& ui, const Outcome& outcome);

// Tell the player why an operation has failed. Return whether the window that has asked him about it may close: false
// if he lacks the money.
bool ShowRefusal(const IUIContext& ui, BuyResults code, const SimpleMonetaryValueStructBased& price);
bool ShowRefusal(const IUIContext& ui, InstantGrowResults code, const SimpleMonetaryValueStructBased& price);
bool ShowRefusal(const IUIContext& ui, PersonalizeResults code, const SimpleMonetaryValueStructBased& price);
bool ShowRefusal(const IUIContext& ui, PostalDeliveryResults code, const SimpleMonetaryValueStructBased& price);
bool ShowRefusal(const IUIContext& ui, RecolorResults code, const SimpleMonetaryValueStructBased& price);
bool ShowRefusal(const IUIContext& ui, RemoveResults code, const SimpleMonetaryValueStructBased& price);
bool ShowRefusal(const IUIContext& ui, SellResults code, const SimpleMonetaryValueStructBased& price);

template <class TCode>
bool Finish(const IUIContext& ui, TCode code, const Outcome& outcome) {
    if (code != TCode::Success) return ShowRefusal(ui, code, outcome.Price);
    ShowSuccess(ui, outcome);
    return true;
}
template <class TCode, class... T>
bool Finish(const IUIContext& ui, const Result<TCode, T...>& result, const Outcome& outcome) {
    return Finish(ui, CodeOf(result), outcome);
}

// Returns an observable value that calls `getter` every two seconds while it has listeners.
template <class T>
std::shared_ptr<IObservableObject<T>> Polled(Func<T> getter, const ObservableObjectBaseContext& context) {
    return std::make_shared<ObservableObjectPolling<T>>(std::move(getter), 2.0f, context);
}

// Creates a facade for each item, in the same order. `more` is passed to each constructor.
template <class T, class TItems, class... A>
std::vector<std::shared_ptr<T>> Wrap(const TItems& items, const A&... more) {
    std::vector<std::shared_ptr<T>> facades;
    for (const auto& item : items) facades.push_back(std::make_shared<T>(item, more...));
    return facades;
}

// Returns a pointer that keeps the container alive, for operations that continue after a question: the player may sell
// the container meanwhile.
template <class T>
std::shared_ptr<T> HoldContainer(T& container) {
    return {Hold(&container.AsContainerBase()), &container};
}

} // namespace kt7
