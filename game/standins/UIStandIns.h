/*
 * Answers the game's questions about screen, input, toasts, tutorial and windows from plain
 * fields, constants or small observables. Tests steer the tutorial and the windows through
 * SetShown, Cover and the public fields. The classes that own observables build them in
 * InjectionManagerSetCalledOnceOnly, so they are usable only after that hook.
 */
#pragma once

#include "contracts/screen/IInputManager.h"
#include "contracts/screen/IToastManager.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "game/core/HudManagerBase.h"
#include "game/standins/SavedBlock.h"

#include <memory>

// Stand-ins for the managers of the UI, for a headless game.

namespace kt7 {

// Behaves as if the tutorial was finished, except that there are no cloud backups. Tests can change the returned
// values.
class TutorialManagerStandIn final : public SavedBlock<ITutorialManager> {
public:
    ~TutorialManagerStandIn() override;

    // The getters below read these at each call and nobody is notified, so a change takes effect
    // when the game asks next.
    bool SaveGame = true, CloudBackupGame = false, Confirmations = true, Highlights = true, DailyReward = true,
         PassiveIncome = true, SpecialAquarium = true;
    // One answer for each tutorial type, as WantedKind ignores its argument.
    Identifier Wanted;         // returned by WantedKind
    void SetShown(bool shown); // for tests

    IObservableObject<bool>& IsTutorialShownObservable() override;
    // Reads the same object that IsTutorialShownObservable returns, so both agree after SetShown.
    bool IsTutorialShown() override;
    void PlayGame(IGame&) override {}
    void StopPlayingGame(IGame&) override {}
    bool ShouldUseSpecialAquarium() override { return SpecialAquarium; }
    bool ShouldSaveGame() override { return SaveGame; }
    bool ShouldCloudBackupGame() override { return CloudBackupGame; }
    bool ShowConfirmationMessagesOrSimilar() override { return Confirmations; }
    bool ShowHighlights() override { return Highlights; }
    bool ConsiderDailyReward() override { return DailyReward; }
    bool ConsiderPassiveIncome() override { return PassiveIncome; }
    void EnableLevelBasedTutorialIfNeeded() override {}
    Identifier WantedKind(TutorialTypes) override { return Wanted; }

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    std::unique_ptr<IWritableObservableObject<bool>> isShown_;
};

class ScreenManagerStandIn final : public ManagerBase<IScreenManager> {
public:
    ~ScreenManagerStandIn() override;
    IObservableObject<const IScreenProperties*>& ScreenProperties() override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    std::unique_ptr<IWritableObservableObject<const IScreenProperties*>> properties_;
};

// Pretends that nothing ever touches the screen.
class InputManagerStandIn final : public ManagerBase<IInputManager> {
public:
    OneDownPointerInfo CurrentOneDownInfo() override { return {}; }
    // Grants each request without recording it, so there is nothing to undo when the handling
    // ends, and CurrentOneDownInfo still returns its default.
    IInputManagerRequestOneDownHandlingStartResults RequestOneDownHandlingByGfxStart() override {
        return IInputManagerRequestOneDownHandlingStartResults::Success;
    }
    void ReportOneDownHandlingByGfxEndsCanBeCalledSeveralTimesWithoutEffect() override {}
};

class ToastManagerStandIn final : public ManagerBase<IToastManager> {
public:
    // Stays false even right after ShowToast has returned Shown, because a toast is only logged
    // and never stays up.
    bool IsShown() const override { return false; }
    IToastManagerShowResults ShowToast(const std::shared_ptr<const IString>& text) override; // writes it to the log
};

class ModalWindowManagerStandIn final : public ManagerBase<IModalWindowManager> {
public:
    ~ModalWindowManagerStandIn() override;
    // Pretends that a window covers the whole screen.
    void Cover(bool covers);
    // Set it along with Cover(true). IsOpen looks at it only while covered, so an old value has no
    // effect after Cover(false).
    ModalWindowTypes Type{}; // of that window

    bool IsOpen(ModalWindowTypes type) override { return covers_->Get() && type == Type; }
    int32_t OpeningOrOpenModalWindowCount() override { return covers_->Get() ? 1 : 0; }
    // There is no closing phase, as Cover switches at once, so both counts are equal: 1 while
    // covered, otherwise 0.
    int32_t OpeningOrOpenOrClosingModalWindowCount() override { return OpeningOrOpenModalWindowCount(); }
    int32_t CloseAllModalWindows() override;
    IObservableObject<bool>& WindowsHideEntireScreen() override;
    // The pretended window covers the screen entirely or not at all, so both questions share one
    // observable.
    IObservableObject<bool>& WindowsHideAnyPartOfScreen() override { return WindowsHideEntireScreen(); }
    IObservableObject<bool>& WindowsRequireGfxBackgroundRendering() override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    std::unique_ptr<IWritableObservableObject<bool>> covers_, no_;
};

// Shows no controls.
class HudManagerStandIn final : public HudManagerBase {};

} // namespace kt7
