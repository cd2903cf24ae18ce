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

// The content of one tab of the settings.
struct SettingsPage {
    using Text = std::shared_ptr<const IString>;

    template <class TModel>
    struct Option {
        Text Name;
        std::shared_ptr<TModel> Model;
    };
    struct Button {
        IconTypesV2 Icon = IconTypesV2::None;
        Text Name;
        std::shared_ptr<OperationWithMethodAndPermission<>> Run;
    };
    // A group of settings. Its members appear in this order, from top to bottom.
    struct Panel {
        std::vector<Text> Lines;
        std::vector<Option<IValueListEncapsulationV2Callbacks>> Choices;
        std::vector<Option<IToggleEncapsulationV2Callbacks>> Switches;
        std::vector<Option<ISliderEncapsulationV2Callbacks>> Amounts;
        std::vector<Button> Buttons;
    };

    Panel First, Second;
    std::vector<Button> Apart; // buttons that aren't settings
    std::vector<Button> Last;  // buttons that delete something
    Text Info;
};

namespace SettingsPages {

constexpr ModalWindowSettingsUITabs Tabs[] = {ModalWindowSettingsUITabs::General, ModalWindowSettingsUITabs::Gfx,
                                              ModalWindowSettingsUITabs::UI, ModalWindowSettingsUITabs::Backup};

SettingsPage PageOf(ModalWindowSettingsUITabs tab, const std::shared_ptr<GameBase>& game, const IUIContext& uiContext);

// Saves the game together with the device's settings, or only the settings while the game can't be saved.
void Save(GameBase& game, const IUIContext& uiContext);

} // namespace SettingsPages

} // namespace kt7
