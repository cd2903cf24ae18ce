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

// The one place that opens windows and dialogs. What shows something needs a game, and says so when there is none.
class IUIManager : public IManager,
                   public virtual IUIStyles,
                   public virtual IUIDialogs,
                   public virtual IUIOpeners,
                   public virtual IUIFlows {
public:
    // Where the on-screen controls lie unless the player moved them.
    virtual IHabitatControlSettings& HabitatControlDefaults() = 0;
    virtual IMiniGameControlSettings& MiniGameControlDefaults() = 0;

    virtual void PlayGame(IGame& game, bool isBackup) = 0;
    virtual void StopPlayingGame(IGame& game) = 0;

    // What the header above the windows shows now.
    virtual IObservableObject<ModalWindowCommonHeaderInfoShowTypes>& ModalWindowCommonHeaderIsShown() = 0;
    // From the stack of windows; the open ones are those that stay, bottom first.
    virtual void OnModalWindowOpening(IModalWindow& window) {}
    virtual void OnModalWindowClosing(IModalWindow& window, const std::vector<std::shared_ptr<IModalWindow>>& open) {}

    virtual float SecondsReplaceHints() { return 7; }
    // None without a game or without a hint.
    virtual IHintsHintsData GetNextHint(ModalWindowTypes window);
    // The switches in the list of tanks.
    virtual std::shared_ptr<IToggleEncapsulationV2Callbacks>
    GetToggleEncapsulationCallbacksAutomateFeeding(bool enabled);
    virtual std::shared_ptr<IToggleEncapsulationV2Callbacks>
    GetToggleEncapsulationCallbacksAutomateWaterChange(bool enabled);

    // Texts of the bubbles bank, and whether automatic backups to the cloud fail; none where nobody keeps them.
    virtual IObservableObject<std::string>* BubblesBankPercentageFilled() { return nullptr; }
    virtual IObservableObject<std::string>* BubblesBankTimeLeftToPay() { return nullptr; }
    virtual IObservableObject<int>* NetworkAutoBackupFails() { return nullptr; }
    virtual IObservableObject<bool>* HasNetworkBackupFailure() { return nullptr; }
};

} // namespace kt7
