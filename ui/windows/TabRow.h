#pragma once

#include "ui/widgets/displays/UIDisjunctiveFilterV2.h"

#include <memory>
#include <vector>

namespace kt7 {

class ExtendedTextV2;
class IString;

// The tabs of a window. A list can take its row for filters; else the window tells what each tab is called.
class TabRow final : public ComponentExtensionBase, public IUIFilterEncapsulationCallbacks {
public:
    platform::Ref<UIDisjunctiveFilterV2> Row;          // its own object
    std::vector<platform::Ref<ExtendedTextV2>> Badges; // on the tabs

    void Show(const std::vector<std::shared_ptr<const IString>>& names, size_t chosen, const Action<size_t>& onTurned);
    // How much is new there; 0 shows nothing.
    void SetBadge(size_t tab, int count);

    void OnUIFilterChanged(UIDisjunctiveFilterV2& row, uint32_t chosen) override;
    static void Describe(platform::Fields<TabRow>& fields);

private:
    Action<size_t> onTurned_;
};

} // namespace kt7
