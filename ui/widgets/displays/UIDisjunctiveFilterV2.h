#pragma once

#include "core/callbacks/Action.h"
#include "core/components/ComponentExtensionBase.h"
#include "platform/ui/Layout.h"
#include "ui/lists/FilterBar.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace kt7 {

class IToggleEncapsulationV2Callbacks;
class ToggleReplacementV2;
class UIDisjunctiveFilterV2;

class IUIFilterEncapsulationCallbacks {
public:
    virtual ~IUIFilterEncapsulationCallbacks();
    // Called when the player has changed a filter. Bit i is set if toggle i is on.
    virtual void OnUIFilterChanged(UIDisjunctiveFilterV2& row, uint32_t bitMaskOfDisjunctionSetNow) = 0;
};

// A row of toggles: the filters of a list, or the tabs of a window.
class UIDisjunctiveFilterV2 final : public ComponentExtensionBase {
public:
    std::vector<platform::Ref<ToggleReplacementV2>> Toggles;
    platform::Ref<platform::LineGroup> LayoutGroup;
    std::vector<int> Spacings; // between toggles, for rows of one, of two, ...; the last also for longer rows

    template <class T>
    void Reconfigure(const DisjunctionsWithVisualInfo<T>& filters, IUIFilterEncapsulationCallbacks* callbacks) {
        std::vector<const FilterToggle*> toggles;
        for (const auto& toggle : filters.Disjunctions()) toggles.push_back(toggle.get());
        Reconfigure(toggles, filters.Option(), callbacks);
    }

    static void Describe(platform::Fields<UIDisjunctiveFilterV2>& fields);

protected:
    void DestroyInternal() override;

private:
    struct Shown {
        std::shared_ptr<IToggleEncapsulationV2Callbacks> Logic;
        Action<bool> OnChanged;
    };
    void Reconfigure(const std::vector<const FilterToggle*>& toggles, DisjunctionsWithVisualInfoOptions option,
                     IUIFilterEncapsulationCallbacks* callbacks);
    void OnToggleChanged(size_t index, bool value);
    void Unlisten();

    std::vector<Shown> shown_;
    IUIFilterEncapsulationCallbacks* callbacks_ = nullptr;
    DisjunctionsWithVisualInfoOptions option_ = DisjunctionsWithVisualInfoOptions::FullFlexibility;
    bool ignoreOnToggleChanged_ = false;
};

} // namespace kt7
