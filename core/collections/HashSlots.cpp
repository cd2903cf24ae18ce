#include "core/collections/HashSlots.h"

#include <algorithm>
#include <bit>

namespace kt7 {

void HashSlots::PrepareInsert() {
    if (free_ < 0 && slots_.size() == slots_.capacity()) Reserve(std::max(4, static_cast<int>(slots_.size()) * 2));
}

void HashSlots::Reserve(int count) {
    const size_t wanted = static_cast<size_t>(std::max(count, 0));
    slots_.reserve(wanted);
    if (slots_.capacity() > buckets_.size()) Rehash(std::bit_ceil(std::max<size_t>(slots_.capacity(), 2)));
}

void HashSlots::Rehash(size_t bucketCount) {
    std::vector<int> buckets(bucketCount, -1);
    buckets_.swap(buckets);
    shift_ = 64 - std::countr_zero(bucketCount);
    for (size_t i = 0; i < slots_.size(); ++i) {
        if (!slots_[i].entry) continue;
        int& first = buckets_[Bucket(slots_[i].hash)];
        slots_[i].next = first;
        first = static_cast<int>(i);
    }
}

void HashSlots::Insert(size_t hash, void* entry) {
    int index = free_;
    if (index >= 0) {
        free_ = slots_[static_cast<size_t>(index)].next;
    } else {
        index = static_cast<int>(slots_.size());
        slots_.emplace_back();
    }
    int& first = buckets_[Bucket(hash)];
    slots_[static_cast<size_t>(index)] = {entry, hash, first};
    first = index;
    ++count_;
}

void HashSlots::Remove(int index) {
    Slot& slot = slots_[static_cast<size_t>(index)];
    int* link = &buckets_[Bucket(slot.hash)];
    while (*link != index) link = &slots_[static_cast<size_t>(*link)].next;
    *link = slot.next;
    slot = {nullptr, 0, free_};
    free_ = index;
    --count_;
}

} // namespace kt7
