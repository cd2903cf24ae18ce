#pragma once

#include "core/callbacks/ListenerList.h"

namespace kt7 {

// The change event of a list. Adding and removing listeners is allowed through read-only views. Main thread.
class ChangedEvent {
public:
    ChangedEvent() = default;
    // Listeners belong to one list: a copy starts without any.
    ChangedEvent(const ChangedEvent&) {}
    ChangedEvent& operator=(const ChangedEvent&) { return *this; }

    void Add(Action<> listener) const;
    void Remove(const Action<>& listener) const;
    // Each listener runs under its own guard.
    void Raise() const;
    bool HasListeners() const { return !listeners_.Empty(); }

private:
    mutable ListenerList<> listeners_;
};

} // namespace kt7
