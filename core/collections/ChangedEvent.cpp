#include "core/collections/ChangedEvent.h"

namespace kt7 {

void ChangedEvent::Add(Action<> listener) const { listeners_.Add(std::move(listener)); }

void ChangedEvent::Remove(const Action<>& listener) const { listeners_.RemoveLast(listener); }

void ChangedEvent::Raise() const { listeners_.InvokeSnapshot("a listener to a list"); }

} // namespace kt7
