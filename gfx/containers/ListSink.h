#pragma once

#include "contracts/trade/ILogicListOf.h"

namespace kt7 {

// A listener for one of the game's lists that ignores all events; derived classes override those that they need. By
// default, OnReplaced calls OnRemoved and OnAdded, and OnCleared calls OnRemoved for each item.
template <class T>
class ListSink : public IListOfCallbacks<T> {
public:
    void OnAdded(T&) override {}
    void OnRemoved(T&) override {}
    void OnSwapped(T&, T&) override {}
    void OnMovedLeft(T&) override {}
    void OnMovedRight(T&) override {}
    void OnReplaced(T& oldItem, T& newItem) override {
        OnRemoved(oldItem);
        OnAdded(newItem);
    }
    void OnCleared(const std::vector<T*>& items) override {
        for (T* const item : items) OnRemoved(*item);
    }
};

} // namespace kt7
