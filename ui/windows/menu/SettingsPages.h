#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "core/callbacks/Action.h"
#include "core/enums/IconTypesV2.h"

#include <memory>
#include <vector>

namespace kt7 {

class GameBase;
class ISliderEncapsulationV2Callbacks;
class IString;
class IToggleEncapsulationV2Callbacks;
class IUIContext;
class IValueListEncapsulationV2Callbacks;
template <class... P>
class OperationWithMethodAndPermission;

// What the pages of the settings say and offer. Their widgets follow their models by themselves.
struct SettingsPage {
    using Text = std::shared_ptr<const IString>;

    template <class TModel>
    struct Option {
        Text Name;
        std::shared_ptr<TModel> Model;
    };
    struct Way {
        IconTypesV2 Icon = IconTypesV2::None;
        Text Name;
        std::shared_ptr<OperationWithMethodAndPermission<>> Run;
    };
    // From top to bottom
    struct Panel {
        std::vector<Text> Lines;
        std::vector<Option<IValueListEncapsulationV2Callbacks>> Choices;
        std::vector<Option<IToggleEncapsulationV2Callbacks>> Switches;
        std::vector<Option<ISliderEncapsulationV2Callbacks>> Amounts;
        std::vector<Way> Ways;
    };

    Panel First, Second;
    std::vector<Way> Apart; // what isn't a setting
    std::vector<Way> Last;  // what takes something away
    Text Info;
};

namespace SettingsPages {

// The tabs in their order.
constexpr ModalWindowSettingsUITabs Tabs[] = {ModalWindowSettingsUITabs::General, ModalWindowSettingsUITabs::Gfx,
                                              ModalWindowSettingsUITabs::UI, ModalWindowSettingsUITabs::Backup};

SettingsPage PageOf(ModalWindowSettingsUITabs tab, const std::shared_ptr<GameBase>& game, const IUIContext& uiContext);

// What was chosen: the game's save holds its own settings, and the language once more.
void Save(GameBase& game, const IUIContext& uiContext);

} // namespace SettingsPages

} // namespace kt7
