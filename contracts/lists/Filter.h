#pragma once

#include "contracts/lists/FilterResults.h"

#include <memory>
#include <typeinfo>
#include <utility>
#include <vector>

namespace kt7 {

// Decides which items of a list are shown. Filters never change and are shared. Beside filtering they are compared by
// structure: a bar that is switched twice makes two filters which count as the same.
template <class T>
class IFilter {
public:
    using Ptr = std::shared_ptr<const IFilter>;

    virtual ~IFilter() = default;

    virtual FilterResults Filter(T& filterable) const = 0;
    virtual bool ConsiderSame(const IFilter* filter) const = 0;
    virtual bool Contains(const IFilter* filter) const = 0; // whether one of its leaves is the same as that one

    static bool ConsiderSame(const IFilter* one, const IFilter* two) {
        return one == two || (one && two && one->ConsiderSame(two));
    }
};

template <class T>
class CombinedFilterBase : public IFilter<T> {
public:
    using Ptr = typename IFilter<T>::Ptr;

    const std::vector<Ptr>& Filters() const { return filters_; }

    bool ConsiderSame(const IFilter<T>* filter) const final {
        if (!filter || typeid(*filter) != typeid(*this)) return false;
        const auto& others = static_cast<const CombinedFilterBase*>(filter)->filters_;
        if (others.size() != filters_.size()) return false;
        for (size_t i = 0; i < filters_.size(); ++i)
            if (!filters_[i]->ConsiderSame(others[i].get())) return false;
        return true;
    }
    bool Contains(const IFilter<T>* filter) const final {
        for (const Ptr& sub : filters_)
            if (sub->Contains(filter)) return true;
        return false;
    }

protected:
    explicit CombinedFilterBase(std::vector<Ptr> filters) : filters_(std::move(filters)) {}

private:
    std::vector<Ptr> filters_; // none of them is none
};

// All must let an item in; none at all lets everything in.
template <class T>
class ConjunctiveFilter final : public CombinedFilterBase<T> {
public:
    explicit ConjunctiveFilter(std::vector<typename IFilter<T>::Ptr> filters)
        : CombinedFilterBase<T>(std::move(filters)) {}

    FilterResults Filter(T& filterable) const override {
        for (const auto& filter : this->Filters())
            if (const FilterResults result = filter->Filter(filterable); !FilterResultExtensions::IsIn(result))
                return result;
        return FilterResults::In;
    }
};

// One must let an item in; none at all lets nothing in.
template <class T>
class DisjunctiveFilter final : public CombinedFilterBase<T> {
public:
    explicit DisjunctiveFilter(std::vector<typename IFilter<T>::Ptr> filters)
        : CombinedFilterBase<T>(std::move(filters)) {}

    FilterResults Filter(T& filterable) const override {
        for (const auto& filter : this->Filters())
            if (FilterResultExtensions::IsIn(filter->Filter(filterable))) return FilterResults::In;
        return FilterResults::Out;
    }
};

// A test of one property. Leaves of one class are the same.
template <class T>
class SimpleFilterBase : public IFilter<T> {
public:
    bool ConsiderSame(const IFilter<T>* filter) const override { return filter && typeid(*filter) == typeid(*this); }
    bool Contains(const IFilter<T>* filter) const final { return this->ConsiderSame(filter); }
};

template <class T>
class SimpleFilterAll final : public SimpleFilterBase<T> {
public:
    static const std::shared_ptr<const SimpleFilterAll>& Instance() {
        static const auto instance = std::make_shared<const SimpleFilterAll>();
        return instance;
    }
    FilterResults Filter(T&) const override { return FilterResults::In; }
};

template <class T>
class SimpleFilterNone final : public SimpleFilterBase<T> {
public:
    static const std::shared_ptr<const SimpleFilterNone>& Instance() {
        static const auto instance = std::make_shared<const SimpleFilterNone>();
        return instance;
    }
    FilterResults Filter(T&) const override { return FilterResults::Out; }
};

// The items that a filter lets in, in their order; all of them without a filter. They stand as plain or shared
// pointers.
template <class TPointer, class T>
std::vector<TPointer> FilterGetItems(const std::vector<TPointer>& items, const IFilter<T>* filter) {
    std::vector<TPointer> in;
    for (const TPointer& item : items)
        if (!filter || FilterResultExtensions::IsIn(filter->Filter(*item))) in.push_back(item);
    return in;
}
template <class TPointer, class T>
int FilterGetCount(const std::vector<TPointer>& items, const IFilter<T>* filter) {
    int count = 0;
    for (const TPointer& item : items) count += !filter || FilterResultExtensions::IsIn(filter->Filter(*item));
    return count;
}

} // namespace kt7
