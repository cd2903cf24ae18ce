#pragma once

#include "contracts/creatures/CreatureTypes.h"
#include "contracts/lists/Leaf.h"
#include "ui/lists/ItemTests.h"
#include "ui/windows/WindowList.h"

namespace kt7 {

// Returns the row of filters that shows creatures or kinds of one size, or all if none is chosen.
template <class TItem>
ListFilterRow<TItem> SizeFilters() {
    using Sizes = ILogicCreaturePrototypeSizeClasses;
    const auto sign = [](Sizes size) { return LogicCreaturePrototypeSizeClassExtensions::GetIconTypeV2(size); };
    return {DisjunctionsWithVisualInfoOptions::AtMostOneWithNoneMeaningNoFilter,
            {{Leaf<TItem, item::IsSmall>::Instance(), nullptr, sign(Sizes::Small)},
             {Leaf<TItem, item::IsMedium>::Instance(), nullptr, sign(Sizes::Medium)},
             {Leaf<TItem, item::IsLarge>::Instance(), nullptr, sign(Sizes::Large)}}};
}

} // namespace kt7
