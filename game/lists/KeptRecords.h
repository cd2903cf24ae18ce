#pragma once

#include "core/callbacks/Guard.h"
#include "core/persistence/AllowedLength.h"

#include <algorithm>
#include <string_view>
#include <vector>

namespace kt7 {

// Records from a save that can't come to life now: this version doesn't know their kind, or building them fails. They
// return into the save behind the records of the others, and take room there: `limit` is that of the saved list.
template <class TRecord>
class KeptRecords {
public:
    explicit KeptRecords(AllowedLength limit) : limit_(static_cast<int>(limit.Count)) {}

    // build(record) answers whether it made something of it. What it refuses, and what fails, is kept.
    template <class F>
    void Restore(const std::vector<TRecord>& records, std::string_view what, F&& build) {
        for (const TRecord& record : records) {
            bool built = false;
            Guarded(what, [&] { built = build(record); });
            if (!built) records_.push_back(record);
        }
    }
    void Clear() { records_.clear(); }

    // A capacity, as far as the save has room for it.
    int Within(int capacity) const { return std::min(capacity, limit_ - static_cast<int>(records_.size())); }

    const std::vector<TRecord>& Records() const { return records_; }
    void AppendTo(std::vector<TRecord>& records) const {
        records.insert(records.end(), records_.begin(), records_.end());
    }

private:
    const int limit_;
    std::vector<TRecord> records_;
};

} // namespace kt7
