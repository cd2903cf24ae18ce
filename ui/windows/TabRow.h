#pragma once

#include "ui/widgets/displays/UIDisjunctiveFilterV2.h"

#include <memory>
#include <vector>

namespace kt7 {

class ExtendedTextV2;
class IString;

// The tabs of a window. A WindowList can use `Row` for its filters; otherwise the window sets the tabs with Show.
class TabRow final : public ComponentExtensionBase, public IUIFilterEncapsulationCallbacks {
public:
    platform::Ref<UIDisjunctiveFilterV2> Row;          // on the same object, unless the template says otherwise
    std::vector<platform::Ref<ExtendedTextV2>> Badges; // one for each tab

    // Shows a tab for each name. `onTurned` gets the index of the tab that the player chooses.
    void Show(const std::vector<std::shared_ptr<const IString>>& names, size_t chosen, const Action<size_t>& onTurned);
    // Shows a number on a tab, such as how many skills the player can learn there. 0 hides the number.
    void SetBadge(size_t tab, int count);

    void OnUIFilterChanged(UIDisjunctiveFilterV2& row, uint32_t chosen) override;
    static void Describe(platform::Fields<TabRow>& fields);

private:
    Action<size_t> onTurned_;
};

} // namespace kt7
