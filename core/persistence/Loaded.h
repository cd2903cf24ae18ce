#pragma once

#include "core/results/Failures.h"

#include <memory>
#include <utility>

namespace kt7 {

// A record that a load may have brought. It can be taken only when there is one: otherwise both accessors throw.
template <class T>
class Loaded {
public:
    Loaded() = default;
    explicit Loaded(std::shared_ptr<T> record) : record_(std::move(record)) {}

    bool Has() const { return record_ != nullptr; }
    T& operator*() const { return *Take(); }
    T* operator->() const { return Take().get(); }
    const std::shared_ptr<T>& Take() const {
        if (!record_) throw InvalidOperationException("nothing was loaded");
        return record_;
    }

private:
    std::shared_ptr<T> record_;
};

} // namespace kt7
