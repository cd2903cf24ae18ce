#pragma once

#include "contracts/game/ConfirmationTypes.h"
#include "contracts/windows/IUIDialogs.h"
#include "core/callbacks/Action.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/observables/ObservableObjectPolling.h"
#include "core/results/CodeOf.h"

#include <memory>
#include <vector>

// What all facades do alike: they ask the player, show how it ended, and offer values that are polled.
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
// Runs onYes when the player agrees, or at once if he wants no such question. It answers whether the question closes.
void Ask(const IUIContext& ui, const Question& question, const Func<bool>& onYes);

// What follows an operation, in this order.
struct Outcome {
    IUIDialogs::Text Toast = nullptr;
    Action<IConnectionToGfxIUI&> Report = {};
    Action<> Then = {};
    bool IsSale = false; // "Welcome!" and the like don't outlive it
    // Of an operation that failed: what it would have cost.
    SimpleMonetaryValueStructBased Price = SimpleMonetaryValueStructBased::Free();
};
void ShowSuccess(const IUIContext& ui, const Outcome& outcome);

// Tell the player why not. They answer whether the question closes: it stays open only under the shop.
bool ShowRefusal(const IUIContext& ui, BuyResults code, const SimpleMonetaryValueStructBased& price);
bool ShowRefusal(const IUIContext& ui, InstantGrowResults code, const SimpleMonetaryValueStructBased& price);
bool ShowRefusal(const IUIContext& ui, PersonalizeResults code, const SimpleMonetaryValueStructBased& price);
bool ShowRefusal(const IUIContext& ui, PostalDeliveryResults code, const SimpleMonetaryValueStructBased& price);
bool ShowRefusal(const IUIContext& ui, RecolorResults code, const SimpleMonetaryValueStructBased& price);
bool ShowRefusal(const IUIContext& ui, RemoveResults code, const SimpleMonetaryValueStructBased& price);
bool ShowRefusal(const IUIContext& ui, SellResults code, const SimpleMonetaryValueStructBased& price);

// Shows how an operation ended and answers whether its question closes.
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

// A value for badges and counters, which asks its getter every two seconds while somebody listens.
template <class T>
std::shared_ptr<IObservableObject<T>> Polled(Func<T> getter, const ObservableObjectBaseContext& context) {
    return std::make_shared<ObservableObjectPolling<T>>(std::move(getter), 2.0f, context);
}

// One facade for each item, in their order; `more` goes to each.
template <class T, class TItems, class... A>
std::vector<std::shared_ptr<T>> Wrap(const TItems& items, const A&... more) {
    std::vector<std::shared_ptr<T>> facades;
    for (const auto& item : items) facades.push_back(std::make_shared<T>(item, more...));
    return facades;
}

// For operations that go on after a question: the container may have been sold meanwhile.
template <class T>
std::shared_ptr<T> HoldContainer(T& container) {
    return {Hold(&container.AsContainerBase()), &container};
}

} // namespace kt7
