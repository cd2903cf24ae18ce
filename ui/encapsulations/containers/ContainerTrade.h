#pragma once

#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IUIManager.h"
#include "core/money/MonetaryValuesForComponents.h"
#include "core/ui/IUIContext.h"
#include "ui/encapsulations/Operations.h"

#include <memory>
#include <type_traits>
#include <vector>

// Buys, sells and reorders the player's containers. `onSuccess` and `onDone` get a new facade of the container.
namespace kt7 {

class Aquariums;
class GameBase;

template <class TFacade>
using ContainerCallback = Action<std::shared_ptr<TFacade>>;

template <class TFacade, class TContainer>
Action<> WithFacade(const ContainerCallback<TFacade>& callback, const std::shared_ptr<TContainer>& container) {
    return Fn([callback, container] { callback(std::make_shared<TFacade>(container)); });
}

// Runs `buy`. If the player has no tank and would spend coins that he needs for one with a fish, asks him first.
void KeepMoneyForATank(const IUIContext& ui, GameBase& game, const SimpleMonetaryValueStructBased& price,
                       const Action<>& buy);

// Buys a container that exists already, since a window shows it before the purchase. Unless it is an aquarium,
// KeepMoneyForATank may ask the player first.
template <class TFacade, class TCollection, class TContainer>
void BuyContainer(const IUIContext& ui, TCollection& collection, const std::shared_ptr<TContainer>& container,
                  const IUIDialogs::Text& toast, const ContainerCallback<TFacade>& onSuccess) {
    const SimpleMonetaryValueStructBased price = collection.GetPriceBuy(*container);
    const Action<> buy = Fn(&collection.Game(), [&ui, &collection, container, toast, onSuccess, price] {
        Finish(ui, collection.Buy(container),
               {.Toast = toast, .Then = WithFacade<TFacade>(onSuccess, container), .Price = price});
    });
    if constexpr (std::is_same_v<TCollection, Aquariums>)
        buy();
    else
        KeepMoneyForATank(ui, collection.Game(), price, buy);
}

struct ContainerSale {
    IUIDialogs::Text Question;
    MonetaryValuesForComponents Prices;
    std::vector<MonetaryValuesForComponentsComponentTypes> Shown; // which of the prices to show, in this order
    IUIDialogs::Text Toast;
};
// Sells a container with everything in it, once the player has agreed to the prices.
template <class TFacade, class TCollection, class TContainer>
void SellContainer(const IUIContext& ui, TCollection& collection, const std::shared_ptr<TContainer>& container,
                   const ContainerSale& sale, const ContainerCallback<TFacade>& onSuccess) {
    std::vector<SimpleMonetaryValueAndComponentType> shown;
    for (const auto component : sale.Shown) shown.push_back(sale.Prices.Get(component));
    ui.UIManager()->ShowMonetaryValueConfirmationWithDetails(
        sale.Question, sale.Prices.GetSum(), shown, Fn([&ui, &collection, container, toast = sale.Toast, onSuccess] {
            Result<SellResults> result = collection.Sell(container.get());
            if (SellResultExtensions::IsSuccess(CodeOf(result)))
                ShowSuccess(ui, {.Toast = toast, .Then = WithFacade<TFacade>(onSuccess, container), .IsSale = true});
            return result;
        }));
}

template <class TCollection, class TContainer>
bool CanSellContainer(TCollection& collection, TContainer& container) {
    return SellResultExtensions::IsSuccess(CodeOf(collection.CanSell(&container)));
}

// Moves a container by one place in the player's list.
template <class TFacade, class TCollection, class TContainer>
void MoveContainer(TCollection& collection, const std::shared_ptr<TContainer>& container, bool left,
                   const ContainerCallback<TFacade>& onDone) {
    left ? collection.Items().MoveLeft(container.get()) : collection.Items().MoveRight(container.get());
    onDone(std::make_shared<TFacade>(container));
}

} // namespace kt7
