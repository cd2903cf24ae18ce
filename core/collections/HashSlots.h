#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace kt7 {

// The index behind Dictionary and HashSet. Entries stand in slots and are gone through in slot order: an addition takes
// the slot that was freed last, otherwise the one behind all others. Saved arrays depend on this order.
class HashSlots {
public:
    struct Slot {
        void* entry; // null when free
        size_t hash;
        int next; // in the same bucket, or in the chain of free slots; -1 at the end
    };

    int Count() const { return count_; }
    // Including the free ones.
    int SlotCount() const { return static_cast<int>(slots_.size()); }
    const Slot& operator[](int index) const { return slots_[static_cast<size_t>(index)]; }
    // The first slot that may hold this hash; the others follow by `next`. -1 when there is none.
    int First(size_t hash) const { return buckets_.empty() ? -1 : buckets_[Bucket(hash)]; }

    // After this, the next Insert allocates nothing and can't fail.
    void PrepareInsert();
    void Insert(size_t hash, void* entry);
    void Remove(int index);
    void Reserve(int count);

private:
    // Spreads the hashes, since those of numbers are the numbers themselves.
    size_t Bucket(size_t hash) const { return static_cast<size_t>((hash * uint64_t(0x9E3779B97F4A7C15)) >> shift_); }
    void Rehash(size_t bucketCount);

    std::vector<Slot> slots_;
    std::vector<int> buckets_; // a power of two
    int shift_ = 63;
    int free_ = -1;
    int count_ = 0;
};

} // namespace kt7
