#include "core/collections/ChangedEvent.h"

#include "core/threading/MainThread.h"

#include <cassert>

namespace kt7 {

void ChangedEvent::Add(Action<> listener) const {
    assert(OnMainThread());
    listeners_.Add(std::move(listener));
}

void ChangedEvent::Remove(const Action<>& listener) const {
    assert(OnMainThread());
    listeners_.RemoveLast(listener);
}

void ChangedEvent::Raise() const {
    assert(!HasListeners() || OnMainThread());
    listeners_.InvokeSnapshot("a listener to a list");
}

} // namespace kt7
