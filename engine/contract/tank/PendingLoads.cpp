/*
 * Counts running loads through tickets that can be moved but not copied. Begin binds each ticket
 * to Finished, which passes the item on before it lowers the count.
 */
#include "engine/contract/tank/PendingLoads.h"

#include "core/callbacks/Guard.h"

namespace Shoalcore {

LoadTicket& LoadTicket::operator=(LoadTicket&& other) noexcept {
    if (this == &other) return *this;
    kt7::Action<IAquariumItem*> former = std::exchange(finished_, std::exchange(other.finished_, {}));
    LoadTicket(std::move(former)).Done();
    return *this;
}

void LoadTicket::Done(IAquariumItem* item) noexcept {
    const kt7::Action<IAquariumItem*> finished = std::exchange(finished_, {});
    if (finished) kt7::Guarded("the end of a load", [&] { finished(item); });
}

LoadTicket PendingLoads::Begin() {
    ++count_, ++total_;
    return LoadTicket(kt7::Bind<&PendingLoads::Finished>(this));
}

void PendingLoads::Finished(IAquariumItem* item) {
    const platform::Life::Token alive = CallbackLife().Watch();
    const kt7::Action<IAquariumItem*> itemDone = itemDone_;
    kt7::Guarded("a loaded item", [&] { itemDone(item); });
    if (!alive.Alive()) return; // `itemDone` has destroyed this object
    // Counting down after itemDone lets that callback begin another load: the count goes from 1 to
    // 2 and back to 1, so allDone waits.
    if (--count_ > 0 || toldAll_) return;
    toldAll_ = true;
    const kt7::Action<> allDone = allDone_;
    allDone();
}

} // namespace Shoalcore
