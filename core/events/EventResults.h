#pragma once

namespace kt7 {

struct EventAddResult {
    // The listener takes something else than the event gives. It is kept all the same.
    bool TypeMismach = false;
    int ListenerCount = 0;
    bool IsSuccess() const { return !TypeMismach; }
    bool operator==(const EventAddResult&) const = default;
};

struct EventInvokeResult {
    // The event gives something else than its listeners take. Nothing ran.
    bool TypeMismach = false;
    int InvokeCount = 0;
    bool IsSuccess() const { return !TypeMismach; }
    bool operator==(const EventInvokeResult&) const = default;
};

struct EventRemoveResult {
    bool Removed = false;
    int RemainingListenerCount = 0;
    bool IsSuccess() const { return Removed; }
    bool operator==(const EventRemoveResult&) const = default;
};

} // namespace kt7
