#pragma once

#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IUIManager.h"
#include "core/ui/IUIContext.h"
#include "game/containers/storages/Storage.h"
#include "game/containers/storages/Storages.h"
#include "game/core/GameBase.h"

#include <memory>

// Moves creatures and decorations from one container to another: creates a new object there and removes the old one.
namespace kt7 {

// The result of MoveItem: the new item in the target, or why the old one couldn't be removed or the new one added.
template <class T>
struct MovedItem {
    std::shared_ptr<T> Item;
    RemoveResults Removed = RemoveResults::Success;
    AddResults Added = AddResults::Success;

    std::shared_ptr<const IString> GetErrorString(const IUIContext& ui) const {
        return RemoveResultExtensions::IsSuccess(Removed) ? AddResultExtensions::GetErrorString(Added, ui)
                                                          : RemoveResultExtensions::GetErrorString(Removed, ui);
    }
};

// Moves `item` from `source` to `target`, where the result of `makeCopy()` replaces it. If the target refuses that copy
// after the item was removed, an equal item is put back into the source.
template <class T, class TList, class TContainer, class F>
MovedItem<T> MoveItem(const std::shared_ptr<T> item, TList& source, TList& target, TContainer& targetContainer,
                      F&& makeCopy) {
    MovedItem<T> answer;
    answer.Removed = source.CanRemove(item.get());
    if (!RemoveResultExtensions::IsSuccess(answer.Removed)) return answer;

    const auto unchanged = item->GetCreationParameters();
    const std::shared_ptr<T> copy = makeCopy();
    const auto refuse = [&] {
        if (copy) copy->DestroyItem();
        return answer;
    };
    answer.Added = target.CanAdd(copy.get());
    if (!AddResultExtensions::IsSuccess(answer.Added)) return refuse();
    answer.Removed = source.Remove(item.get());
    if (!RemoveResultExtensions::IsSuccess(answer.Removed)) return refuse();

    copy->PrepareForAddTo(targetContainer);
    answer.Added = target.Add(copy);
    if (AddResultExtensions::IsSuccess(answer.Added)) {
        answer.Item = copy;
        return answer;
    }
    if (const std::shared_ptr<T> returned = unchanged.Create(item->Game(), item->UseCase())) source.Add(returned);
    return refuse();
}

// Moves an item into the first storage for which `takes(storage)` is true and that has room. Returns whether that was
// possible; if not, the player is told why.
template <class T, class TList, class FList, class FTakes, class FCopy, class FArrived>
bool MoveItemToStorage(const IUIContext& ui, const std::shared_ptr<T> item, TList& source, FList&& listOf,
                       FTakes&& takes, FCopy&& makeCopy, FArrived&& arrived) {
    std::shared_ptr<const IString> error;
    std::shared_ptr<Storage> refusing;
    AddResults added = AddResults::Success;
    if (const RemoveResults removed = source.CanRemove(item.get()); !RemoveResultExtensions::IsSuccess(removed)) {
        error = RemoveResultExtensions::GetErrorString(removed, ui);
    } else {
        for (const auto& storage : item->Game().Storages().Items().ToArray()) {
            std::shared_ptr<const IString> refusal;
            if (!takes(*storage)) {
                refusal = BuyResultExtensions::GetErrorString(BuyResults::ErrorIncompatible, ui);
            } else {
                const MovedItem<T> moved = MoveItem(item, source, listOf(*storage), *storage, makeCopy);
                if (moved.Item) {
                    arrived(moved.Item, *storage);
                    return true;
                }
                added = moved.Added;
                refusal = moved.GetErrorString(ui);
            }
            if (!error) error = refusal, refusing = storage;
            if (!source.Contains(item.get())) break; // it was put back as a new object
        }
    }
    if (error) ui.UIManager()->HandleMoveToStorageError(added, error, refusing.get());
    return false;
}

} // namespace kt7
