#pragma once

#include "core/base/MyDisposableBase.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <utility>

namespace kt7 {

// OnUpdate: also discarded once a frame and when the application is paused.
PLATFORM_ENUM(CacheInvalidationOptions, uint8_t, ManualOnly, OnUpdate)

// What cached values of all types share: those that are discarded with the frame are listed while they live.
// Main thread.
class CachedValueBase : public MyDisposableBase {
public:
    ~CachedValueBase() override;
    CachedValueBase(const CachedValueBase&) = delete;
    CachedValueBase& operator=(const CachedValueBase&) = delete;

    // The next reading computes anew.
    virtual void Invalidate() = 0;
    CacheInvalidationOptions InvalidationOption() const { return invalidationOption_; }

    // The pass of the frame.
    static void InvalidateListed();

protected:
    explicit CachedValueBase(CacheInvalidationOptions invalidationOption);

private:
    const CacheInvalidationOptions invalidationOption_;
};

// A value that is computed when it is first read, and again after it was discarded.
template <class T>
class CachedValue : public CachedValueBase {
public:
    CachedValue(Func<T> computation, CacheInvalidationOptions invalidationOption)
        : CachedValueBase(invalidationOption), computation_(std::move(computation)) {}

    const T& Value() {
        if (!valueSet_) {
            value_ = computation_ ? computation_() : T{};
            valueSet_ = true;
        }
        return value_;
    }

    void Invalidate() override {
        value_ = T{};
        valueSet_ = false;
    }

private:
    const Func<T> computation_;
    bool valueSet_ = false;
    T value_{};
};

} // namespace kt7
