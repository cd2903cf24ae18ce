#include "core/callbacks/ListenerList.h"

namespace kt7 {

ListenerPasses::~ListenerPasses() {
    for (Pass* pass = innermost_; pass; pass = pass->outer) pass->list = nullptr;
}

void ListenerPasses::OnRemoved(size_t index) {
    for (Pass* pass = innermost_; pass; pass = pass->outer)
        if (index < pass->next) --pass->next;
}

} // namespace kt7
