#pragma once

#include "core/collections/Dictionary.h"

#include <memory>
#include <vector>

namespace kt7 {

// Nothing uses it so far: a dictionary that doesn't keep its values alive. An entry whose value is gone reads as
// missing and stays until Cleanup.
template <class T, class V>
class WeakDictionary : public Dictionary<T, std::weak_ptr<V>> {
public:
    // None when the key is missing or its value gone.
    std::shared_ptr<V> Lock(const T& key) const {
        const std::weak_ptr<V>* value = this->TryGet(key);
        return value ? value->lock() : nullptr;
    }
    void Cleanup() {
        for (auto entry = this->begin(); entry != this->end();) {
            const T& key = entry->first;
            const bool dead = entry->second.expired();
            ++entry;
            if (dead) this->Remove(key);
        }
    }
};

} // namespace kt7
