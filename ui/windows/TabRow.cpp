/*
 * Shows tabs as a row of filters of which exactly one is chosen, and turns the row's answer back
 * into the index of a tab.
 */
#include "ui/windows/TabRow.h"

#include "contracts/texts/ILidManager.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"

#include <bit>

namespace kt7 {

void TabRow::Describe(platform::Fields<TabRow>& fields) {
    fields("Row", &TabRow::Row).Mark("OrSelf");
    fields("Badges", &TabRow::Badges);
}

void TabRow::Show(const std::vector<std::shared_ptr<const IString>>& names, size_t chosen,
                  const Action<size_t>& onTurned) {
    onTurned_ = onTurned;
    DisjunctionsWithVisualInfo<TabRow>::Toggles toggles;
    for (const auto& name : names)
        toggles.push_back(std::make_shared<FilterWithVisualInfo<TabRow>>(SimpleFilterAll<TabRow>::Instance(),
                                                                         toggles.size() == chosen, name, *UIContext()));
    Row->Reconfigure(DisjunctionsWithVisualInfo<TabRow>(toggles, DisjunctionsWithVisualInfoOptions::ExactlyOne), this);
}

void TabRow::SetBadge(size_t tab, int count) {
    if (tab < Badges.size() && Badges[tab])
        Badges[tab]->SetEnabled(count > 0, AsDirectString(UIContext()->LidManager()->GetIntAsString(count)));
}

void TabRow::OnUIFilterChanged(UIDisjunctiveFilterV2&, uint32_t chosen) {
    // Copied because the function may call Show, which replaces onTurned_ while it runs.
    const Action<size_t> onTurned = onTurned_;
    // The choice arrives as bits, one for each tab: 4 is binary 100, so the index is 2. Without a
    // bit there is no tab to report.
    if (chosen != 0) onTurned(static_cast<size_t>(std::countr_zero(chosen)));
}

} // namespace kt7
