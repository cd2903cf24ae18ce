/*
 * Stores how many items pass a toggle's filter, as number and as text, and brings the initial
 * choice of a row in line with its option. EnsureInitial changes the toggles in place. It runs
 * whenever a DisjunctionsWithVisualInfo is built, so also in each GetDisjunction; a second run on
 * an unchanged row has no further effect.
 */
#include "ui/lists/FilterBar.h"

#include "contracts/texts/ILidManager.h"

#include <algorithm>

namespace kt7 {

FilterToggle::FilterToggle(bool initiallySet, std::shared_ptr<const IString> text, platform::Sprite sprite,
                           const IUIContext& context, bool enabled)
    : context_(context),
      text_(std::move(text)),
      sprite_(std::move(sprite)),
      enabled_(enabled),
      initiallySet_(initiallySet),
      matches_("", context.ObservableObjectContext()) {}
FilterToggle::~FilterToggle() = default;

void FilterToggle::UpdateMatches(int matches) {
    matchesInt_ = matches;
    matches_.Set(context_.LidManager()->GetIntAsString(matches));
}

namespace {

using Toggles = std::span<FilterToggle* const>;

// A hidden toggle counts as off here even if its initial flag is set, so it can't satisfy an
// option.
bool IsOn(const FilterToggle* toggle) { return toggle->InitiallySet() && toggle->Shown(); }

void ClearHidden(Toggles toggles) {
    for (FilterToggle* toggle : toggles)
        if (!toggle->Shown()) toggle->SetInitiallySet(false);
}

// Switches off all toggles but the first one that is both on and shown.
void KeepFirst(Toggles toggles) {
    // If no toggle qualifies, `first` is the end, and the loop switches off the whole row.
    const auto first = std::ranges::find_if(toggles, IsOn);
    for (auto toggle = toggles.begin(); toggle != toggles.end(); ++toggle)
        if (toggle != first) (*toggle)->SetInitiallySet(false);
}

void SetFirstShownIfNone(Toggles toggles) {
    if (std::ranges::any_of(toggles, IsOn)) return;
    // If all toggles are hidden, none is switched on, so even ExactlyOne can end with none.
    const auto shown = std::ranges::find_if(toggles, &FilterToggle::Shown);
    if (shown != toggles.end()) (*shown)->SetInitiallySet(true);
}

} // namespace

void EnsureInitial(Toggles toggles, DisjunctionsWithVisualInfoOptions option) {
    using enum DisjunctionsWithVisualInfoOptions;
    switch (option) {
    case FullFlexibility: break;
    case AtMostOne: KeepFirst(toggles); break;
    case AtLeastOne:
        // Hidden toggles are switched off only before the first one that is on and shown; those behind it stay on.
        ClearHidden(toggles.first(static_cast<size_t>(std::ranges::find_if(toggles, IsOn) - toggles.begin())));
        SetFirstShownIfNone(toggles);
        break;
    case ExactlyOne:
        KeepFirst(toggles);
        SetFirstShownIfNone(toggles);
        break;
    case AtMostOneWithNoneMeaningNoFilter:
        ClearHidden(toggles);
        // With toggles 0 and 2 on, both go off, which means no filter here; AtMostOne would keep
        // toggle 0.
        if (std::ranges::count_if(toggles, IsOn) >= 2)
            for (FilterToggle* toggle : toggles) toggle->SetInitiallySet(false);
        break;
    }
}

} // namespace kt7
