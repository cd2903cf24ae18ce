#pragma once

#include "contracts/screen/IUIStyles.h"
#include "contracts/windows/IUIDialogs.h"
#include "contracts/windows/IUIFlows.h"
#include "contracts/windows/IUIOpeners.h"
#include "contracts/windows/ModalWindowTypes.h"
#include "core/managers/IInjectable.h"

#include <memory>
#include <string>
#include <vector>

namespace kt7 {

class IGame;
class IHabitatControlSettings;
class IMiniGameControlSettings;
class IModalWindow;
class IToggleEncapsulationV2Callbacks;
struct IHintsHintsData;
template <class T>
class IObservableObject;

// Opens windows and dialogs.
class IUIManager : public IManager,
                   public virtual IUIStyles,
                   public virtual IUIDialogs,
                   public virtual IUIOpeners,
                   public virtual IUIFlows {
public:
    virtual IHabitatControlSettings& HabitatControlDefaults() = 0;
    virtual IMiniGameControlSettings& MiniGameControlDefaults() = 0;

    virtual void PlayGame(IGame& game, bool isBackup) = 0;
    virtual void StopPlayingGame(IGame& game) = 0;

    // What the header above the windows shows now.
    virtual IObservableObject<ModalWindowCommonHeaderInfoShowTypes>& ModalWindowCommonHeaderIsShown() = 0;
    // `open` are the windows that stay open, the lowest first.
    virtual void OnModalWindowOpening(IModalWindow& window) {}
    virtual void OnModalWindowClosing(IModalWindow& window, const std::vector<std::shared_ptr<IModalWindow>>& open) {}

    virtual float SecondsReplaceHints() { return 7; }
    virtual IHintsHintsData GetNextHint(ModalWindowTypes window);
    // Create the toggles with which the player lets the game feed the creatures and change the water of his tanks.
    virtual std::shared_ptr<IToggleEncapsulationV2Callbacks>
    GetToggleEncapsulationCallbacksAutomateFeeding(bool enabled);
    virtual std::shared_ptr<IToggleEncapsulationV2Callbacks>
    GetToggleEncapsulationCallbacksAutomateWaterChange(bool enabled);

    // These functions return null if there is no UI.
    virtual IObservableObject<std::string>* BubblesBankPercentageFilled() { return nullptr; }
    virtual IObservableObject<std::string>* BubblesBankTimeLeftToPay() { return nullptr; }
    virtual IObservableObject<int>* NetworkAutoBackupFails() { return nullptr; }
    virtual IObservableObject<bool>* HasNetworkBackupFailure() { return nullptr; }
};

} // namespace kt7
