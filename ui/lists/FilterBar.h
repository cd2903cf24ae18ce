#pragma once

#include "contracts/lists/Filter.h"
#include "core/observables/ObservableObject.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "platform/base/NamedEnum.h"
#include "platform/drawing/Sprite.h"

#include <algorithm>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

// The model of the toggles above a list. Each toggle is a filter; those of one row are joined by OR, the rows by AND.
namespace kt7 {

// How many toggles of a row can be on.
PLATFORM_ENUM(DisjunctionsWithVisualInfoOptions, int32_t, FullFlexibility, AtMostOne, AtLeastOne, ExactlyOne,
              AtMostOneWithNoneMeaningNoFilter)

namespace DisjunctionsWithVisualInfoOptionExtensions {
// Returns the filter of a row in which no toggle is on.
template <class T>
typename IFilter<T>::Ptr GetNoFilter(DisjunctionsWithVisualInfoOptions option) {
    if (option == DisjunctionsWithVisualInfoOptions::AtMostOneWithNoneMeaningNoFilter)
        return SimpleFilterAll<T>::Instance();
    return SimpleFilterNone<T>::Instance();
}
} // namespace DisjunctionsWithVisualInfoOptionExtensions

// The part of a toggle that doesn't depend on the type of the filtered items.
class FilterToggle {
public:
    FilterToggle(bool initiallySet, std::shared_ptr<const IString> text, platform::Sprite sprite,
                 const IUIContext& context, bool enabled);
    ~FilterToggle();

    const std::shared_ptr<const IString>& Text() const { return text_; } // null if the toggle shows only a picture
    const platform::Sprite& Sprite() const { return sprite_; }
    bool Enabled() const { return enabled_; } // whether the player can switch it
    // A hidden toggle keeps its index in the row.
    bool Shown() const { return shown_; }
    void SetShownToBeDoneInitially(bool shown) { shown_ = shown; }
    // Whether the toggle is on when the window opens.
    bool InitiallySet() const { return initiallySet_; }
    void SetInitiallySet(bool set) { initiallySet_ = set; }

    // The number of items that pass the filter, as text. Empty before the first UpdateMatches.
    IObservableObject<std::string>& Matches() { return matches_; }
    int MatchesInt() const { return matchesInt_; }
    void UpdateMatches(int matches);

private:
    const IUIContext& context_;
    const std::shared_ptr<const IString> text_;
    const platform::Sprite sprite_;
    const bool enabled_;
    bool shown_ = true, initiallySet_;
    int matchesInt_ = 0;
    WritableObservableObject<std::string> matches_;
};

template <class T>
class FilterWithVisualInfo final : public FilterToggle {
public:
    using FilterPtr = typename IFilter<T>::Ptr;

    FilterWithVisualInfo(FilterPtr filter, bool initiallySet, std::shared_ptr<const IString> text,
                         const IUIContext& uiContext, bool enabled = true)
        : FilterToggle(initiallySet, std::move(text), {}, uiContext, enabled), filter_(std::move(filter)) {}
    FilterWithVisualInfo(FilterPtr filter, bool initiallySet, std::shared_ptr<const IString> text,
                         platform::Sprite sprite, const IUIContext& uiContext)
        : FilterToggle(initiallySet, std::move(text), std::move(sprite), uiContext, true), filter_(std::move(filter)) {}

    const FilterPtr& Filter() const { return filter_; }

private:
    const FilterPtr filter_;
};

// Changes which toggles are on initially until their number fits `option`.
void EnsureInitial(std::span<FilterToggle* const> toggles, DisjunctionsWithVisualInfoOptions option);

// A row of up to 32 toggles; bit i of its masks stands for toggle i. Copies share the toggles.
template <class T>
class DisjunctionsWithVisualInfo {
public:
    using Toggles = std::vector<std::shared_ptr<FilterWithVisualInfo<T>>>;
    using FilterPtr = typename IFilter<T>::Ptr;

    DisjunctionsWithVisualInfo(Toggles disjunctions, DisjunctionsWithVisualInfoOptions option)
        : disjunctions_(std::move(disjunctions)), option_(option) {
        EnsureInitial();
    }

    const Toggles& Disjunctions() const { return disjunctions_; }
    DisjunctionsWithVisualInfoOptions Option() const { return option_; }
    size_t Length() const { return disjunctions_.size(); }
    FilterWithVisualInfo<T>& operator[](size_t index) const { return *disjunctions_[index]; }

    void EnsureInitial() {
        std::vector<FilterToggle*> toggles;
        for (const auto& toggle : disjunctions_) toggles.push_back(toggle.get());
        kt7::EnsureInitial(toggles, option_);
    }
    uint32_t GetInitialBitMask() const {
        uint32_t mask = 0;
        for (size_t i = 0; i < Length(); ++i)
            if (disjunctions_[i]->InitiallySet()) mask |= uint32_t(1) << i;
        return mask;
    }
    // Returns the filter that lets an item pass if one of the toggles in `bitmask` does; `noFilter` if none is on.
    // Returns null if the row has no toggles.
    FilterPtr GetCurrentFilterFromBitmask(uint32_t bitmask, const FilterPtr& noFilter) const {
        if (disjunctions_.empty()) return nullptr;
        std::vector<FilterPtr> filters;
        for (size_t i = 0; i < Length(); ++i)
            if (bitmask >> i & 1) filters.push_back(disjunctions_[i]->Filter());
        if (filters.empty()) return noFilter;
        return filters.size() == 1 ? filters.front() : std::make_shared<const DisjunctiveFilter<T>>(std::move(filters));
    }

private:
    Toggles disjunctions_;
    DisjunctionsWithVisualInfoOptions option_;
};

// All rows of toggles of a window, with the current choice in each.
template <class T>
class ConjunctiveFilterOfDisjunctionsWithVisualInfo {
public:
    using Row = DisjunctionsWithVisualInfo<T>;
    using Toggles = typename Row::Toggles;
    using FilterPtr = typename IFilter<T>::Ptr;

    // `disjunctionOptions` has one entry for each row of `availableFilters`.
    ConjunctiveFilterOfDisjunctionsWithVisualInfo(std::vector<Toggles> availableFilters,
                                                  std::vector<DisjunctionsWithVisualInfoOptions> disjunctionOptions)
        : availableFilters_(std::move(availableFilters)),
          options_(std::move(disjunctionOptions)),
          currentSubFilters_(availableFilters_.size()),
          currentBitmasks_(availableFilters_.size()) {
        options_.resize(availableFilters_.size());
        for (size_t i = 0; i < NumberOfConjunctions(); ++i)
            SetCurrentFilterBitmaskAndReturnIfChanged(i, GetDisjunction(i).GetInitialBitMask(), false);
    }

    size_t NumberOfConjunctions() const { return availableFilters_.size(); }
    const std::vector<Toggles>& AvailableFiltersAsConjunctionOfDisjunctions() const { return availableFilters_; }
    const std::vector<FilterPtr>& CurrentSubFilters() const { return currentSubFilters_; }
    const std::vector<uint32_t>& CurrentBitmasks() const { return currentBitmasks_; }

    Row GetDisjunction(size_t indexInConjunction) const {
        if (indexInConjunction >= NumberOfConjunctions())
            return {{}, DisjunctionsWithVisualInfoOptions::FullFlexibility};
        return {availableFilters_[indexInConjunction], options_[indexInConjunction]};
    }

    // Switches a row's toggles on and off, and returns whether that changes the choice. With `memorizeAsInitial`,
    // the window also opens with this choice.
    bool SetCurrentFilterBitmaskAndReturnIfChanged(size_t indexInConjunction, uint32_t bitmaskOfDisjunction,
                                                   bool memorizeAsInitial) {
        if (indexInConjunction >= NumberOfConjunctions()) return false;
        const Row row = GetDisjunction(indexInConjunction);
        const uint32_t before = std::exchange(currentBitmasks_[indexInConjunction], bitmaskOfDisjunction);
        currentSubFilters_[indexInConjunction] = row.GetCurrentFilterFromBitmask(
            bitmaskOfDisjunction, DisjunctionsWithVisualInfoOptionExtensions::GetNoFilter<T>(row.Option()));
        if (memorizeAsInitial) ApplyBitmasksAsInitial(currentBitmasks_);
        return before != bitmaskOfDisjunction;
    }

    void ApplyBitmasksAsInitial(std::span<const uint32_t> bitmasks) {
        for (size_t i = 0; i < std::min(NumberOfConjunctions(), bitmasks.size()); ++i)
            for (size_t j = 0; j < availableFilters_[i].size(); ++j)
                availableFilters_[i][j]->SetInitiallySet(bitmasks[i] >> j & 1);
    }

    // Updates the numbers beside the toggles. `count(filter)` returns how many of the window's items pass this filter.
    template <class F>
    void UpdateMatches(F&& count) {
        for (const Toggles& row : availableFilters_)
            for (const auto& toggle : row) toggle->UpdateMatches(count(toggle->Filter()));
    }

    // Returns the filter that combines all rows; null lets everything pass.
    FilterPtr RecomputeFilter() const {
        std::vector<FilterPtr> filters;
        for (const FilterPtr& filter : currentSubFilters_)
            if (filter) filters.push_back(filter);
        if (filters.empty()) return nullptr;
        return filters.size() == 1 ? filters.front() : std::make_shared<const ConjunctiveFilter<T>>(std::move(filters));
    }

    // Returns the toggle with an equal filter, or null.
    FilterWithVisualInfo<T>* GetVisualInfoOfFilter(const IFilter<T>* filter) const {
        for (const Toggles& row : availableFilters_)
            for (const auto& toggle : row)
                if (toggle->Filter()->ConsiderSame(filter)) return toggle.get();
        return nullptr;
    }

private:
    const std::vector<Toggles> availableFilters_; // one entry for each row
    std::vector<DisjunctionsWithVisualInfoOptions> options_;
    std::vector<FilterPtr> currentSubFilters_;
    std::vector<uint32_t> currentBitmasks_;
};

} // namespace kt7
