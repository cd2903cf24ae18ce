#pragma once

#include "core/callbacks/Action.h"

namespace Shoalcore {

class IAquariumItem;

// The promise to tell of a load's end, exactly once: by Done, or by the ticket's own end when the load fails or is
// dropped. An empty one does nothing.
class [[nodiscard]] LoadTicket {
public:
    LoadTicket() = default;
    explicit LoadTicket(kt7::Action<IAquariumItem*> finished) : finished_(std::move(finished)) {}
    LoadTicket(LoadTicket&& other) noexcept : finished_(std::exchange(other.finished_, {})) {}
    LoadTicket& operator=(LoadTicket&& other) noexcept;
    ~LoadTicket() { Done(); }

    // With the item that is there now; none for creatures and failures.
    void Done(IAquariumItem* item = nullptr) noexcept;
    // Somebody still waits for it.
    explicit operator bool() const { return static_cast<bool>(finished_); }

private:
    kt7::Action<IAquariumItem*> finished_;
};

// Counts what a tank still waits for. It tells its owner of each item that is done and, once, of the last one. Main
// thread only; tickets may outlive it.
class PendingLoads : public kt7::CallbackTarget {
public:
    PendingLoads() = default;
    PendingLoads(kt7::Action<IAquariumItem*> itemDone, kt7::Action<> allDone)
        : itemDone_(std::move(itemDone)), allDone_(std::move(allDone)) {}
    PendingLoads(const PendingLoads&) = delete;
    PendingLoads& operator=(const PendingLoads&) = delete;

    LoadTicket Begin();
    int Count() const { return count_; } // still running
    int Total() const { return total_; } // ever begun
    bool AllDone() const { return toldAll_; }

private:
    void Finished(IAquariumItem* item);

    kt7::Action<IAquariumItem*> itemDone_;
    kt7::Action<> allDone_;
    int count_ = 0, total_ = 0;
    bool toldAll_ = false;
};

} // namespace Shoalcore
