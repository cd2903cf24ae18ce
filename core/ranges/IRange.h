#pragma once

#include "core/ranges/Ranges.h"

namespace kt7 {

// What a range offers to code that knows neither its type nor where it is kept.
template <class T>
class IRange {
public:
    virtual ~IRange() = default;
    virtual T Min() const = 0;
    virtual T Max() const = 0;
    virtual bool IsAtEdge(T value) const = 0;
    virtual bool IsUndefined() const = 0;
    virtual bool HasChoice() const = 0;
};

template <class T>
class IRangeComparable {
public:
    virtual ~IRangeComparable() = default;
    virtual bool IsLessThanRange(T value) const = 0;
    virtual bool IsGreaterThanRange(T value) const = 0;
};

// Any set of values into which others can be brought.
template <class T>
class IUnspecifiedRange {
public:
    virtual ~IUnspecifiedRange() = default;
    virtual T Clamp(T value) const = 0;
    virtual bool IsWithinRange(T value) const = 0;
};

// A range as such an object: AnyRange<float, FloatRange>(range). Ranges themselves stay plain values.
template <class T, class TRange>
class AnyRange final : public IRangeComparable<T>, public IRange<T>, public IUnspecifiedRange<T> {
public:
    explicit AnyRange(const TRange& range) : range_(range) {}

    bool IsLessThanRange(T value) const override { return range_.IsLessThanRange(value); }
    bool IsGreaterThanRange(T value) const override { return range_.IsGreaterThanRange(value); }
    T Min() const override { return range_.Min(); }
    T Max() const override { return range_.Max(); }
    bool IsAtEdge(T value) const override { return range_.IsAtEdge(value); }
    bool IsUndefined() const override { return range_.IsUndefined(); }
    bool HasChoice() const override { return range_.HasChoice(); }
    T Clamp(T value) const override { return range_.Clamp(value); }
    bool IsWithinRange(T value) const override { return range_.IsWithinRange(value); }

private:
    const TRange range_;
};

} // namespace kt7
