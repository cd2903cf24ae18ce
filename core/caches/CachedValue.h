#pragma once

#include "core/base/MyDisposableBase.h"
#include "core/observables/IObservableSupport.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>
#include <utility>

namespace kt7 {

// OnUpdate: also discarded once a frame and when the application is paused.
PLATFORM_ENUM(CacheInvalidationOptions, uint8_t, ManualOnly, OnUpdate)

// What cached values of all types share: those that are discarded with the frame are listed while they live.
// Main thread.
class CachedValueBase : public MyDisposableBase, public IObservableSupport<CachedValueBase> {
public:
    ~CachedValueBase() override;
    CachedValueBase(const CachedValueBase&) = delete;
    CachedValueBase& operator=(const CachedValueBase&) = delete;

    // The next reading computes anew.
    virtual void Invalidate() = 0;
    CacheInvalidationOptions InvalidationOption() const { return invalidationOption_; }

    // Tells of every value that was computed or discarded.
    ObservableObjectHelper<CachedValueBase*>& GetObservable(const ObservableObjectBaseContext& context) override;

    // The pass of the frame.
    static void InvalidateListed();

protected:
    explicit CachedValueBase(CacheInvalidationOptions invalidationOption);

    // A listener that reads or discards the value causes no second notice.
    void NotifyChanged();

private:
    const CacheInvalidationOptions invalidationOption_;
    bool notifying_ = false;
    std::unique_ptr<ObservableObjectHelper<CachedValueBase*>> observable_;
};

// A value that is computed when it is first read, and again after it was discarded.
template <class T>
class CachedValue : public CachedValueBase {
public:
    CachedValue(Func<T> computation, CacheInvalidationOptions invalidationOption)
        : CachedValueBase(invalidationOption), computation_(std::move(computation)) {}

    T Value() {
        if (!valueSet_) {
            value_ = computation_ ? computation_() : T{};
            valueSet_ = true;
            NotifyChanged();
        }
        return value_;
    }

    void Invalidate() override {
        value_ = T{};
        valueSet_ = false;
        NotifyChanged();
    }

private:
    const Func<T> computation_;
    bool valueSet_ = false;
    T value_{};
};

// One whose computation is an operation of its own.
template <class T>
class ExtendableCachedValue : public CachedValue<T>, public CallbackTarget {
protected:
    explicit ExtendableCachedValue(CacheInvalidationOptions invalidationOption)
        : CachedValue<T>(Fn(this, [this] { return ComputeValue(); }), invalidationOption) {}

    virtual T ComputeValue() = 0;
};

} // namespace kt7
