#pragma once

#include "core/callbacks/Action.h"

namespace Shoalcore {

class IAquariumItem;

// A ticket for something that is loading. It reports the end exactly once: in Done or, if the load fails or is dropped,
// in its destructor. An empty ticket does nothing.
class [[nodiscard]] LoadTicket {
public:
    LoadTicket() = default;
    explicit LoadTicket(kt7::Action<IAquariumItem*> finished) : finished_(std::move(finished)) {}
    LoadTicket(LoadTicket&& other) noexcept : finished_(std::exchange(other.finished_, {})) {}
    LoadTicket& operator=(LoadTicket&& other) noexcept;
    ~LoadTicket() { Done(); }

    // Reports the end of loading, unless that has been done already. `item` is the loaded item; null for creatures and
    // failures.
    void Done(IAquariumItem* item = nullptr) noexcept;
    // Returns whether Done must still be called.
    explicit operator bool() const { return static_cast<bool>(finished_); }

private:
    kt7::Action<IAquariumItem*> finished_;
};

// Counts what a tank is still loading. Calls `itemDone` each time a ticket is done, and `allDone` once, when no ticket
// is left for the first time. Main thread only. Tickets may outlive it.
class PendingLoads : public kt7::CallbackTarget {
public:
    PendingLoads() = default;
    PendingLoads(kt7::Action<IAquariumItem*> itemDone, kt7::Action<> allDone)
        : itemDone_(std::move(itemDone)), allDone_(std::move(allDone)) {}
    PendingLoads(const PendingLoads&) = delete;
    PendingLoads& operator=(const PendingLoads&) = delete;

    LoadTicket Begin();
    int Count() const { return count_; } // tickets that aren't done yet
    int Total() const { return total_; } // all tickets so far
    bool AllDone() const { return toldAll_; }

private:
    void Finished(IAquariumItem* item);

    kt7::Action<IAquariumItem*> itemDone_;
    kt7::Action<> allDone_;
    int count_ = 0, total_ = 0;
    bool toldAll_ = false;
};

} // namespace Shoalcore
