#pragma once

#include "contracts/screen/ITutorialManager.h"
#include "core/backkey/IBackKeyManager.h"
#include "core/managers/ManagerBase.h"
#include "core/observables/ObservableObject.h"
#include "platform/scene/Ref.h"
#include "platform/ui/Canvas.h"
#include "ui/tutorial/TutorialState.h"
#include "ui/tutorial/TutorialSteps.h"
#include "ui/tutorial/TutorialUI.h"

#include <memory>
#include <optional>
#include <set>

namespace kt7 {

class IUIContext;

class ITutorialManagerSettings : public IManagerSettings {
public:
    virtual platform::Canvas* TutorialCanvas() const = 0;
    virtual bool IsTaught() const = 0; // new players count as having finished the steps up to their level
};

class TutorialManagerSettings final : public ManagerSettingsBase<ITutorialManagerSettings> {
public:
    TutorialManagerSettings(platform::Ref<platform::Canvas> canvas, bool isTaught)
        : canvas_(std::move(canvas)), isTaught_(isTaught) {}
    platform::Canvas* TutorialCanvas() const override { return canvas_.Get(); }
    bool IsTaught() const override { return isTaught_; }

private:
    platform::Ref<platform::Canvas> canvas_;
    bool isTaught_;
};

// Leads a new player through his first minutes, and later explains new features. Only careers have a tutorial.
class TutorialManager final : public ManagerBase<ITutorialManager>, public IBackKeyCallbacks {
public:
    TutorialManager();
    ~TutorialManager() override;

    IObservableObject<bool>& IsTutorialShownObservable() override { return *isShown_; }
    bool IsTutorialShown() override { return shown_ != nullptr; }
    TutorialTypes TutorialTypeShown() override { return shown_ ? shown_->Type : TutorialTypes::None; }
    void HideCurrentTutorial(bool markAsFinished) override;
    TutorialInputHandling AllowedInput() override;
    Identifier WantedKind(TutorialTypes step) override;
    bool IsExplained(TutorialTypes step) override;

    void PlayGame(IGame& game) override;
    void StopPlayingGame(IGame& game) override;

    // The functions up to ConsiderPassiveIncome return false at the beginning of a career.
    bool ShouldUseSpecialAquarium() override { return ShouldSaveGame(); }
    bool ShouldSaveGame() override { return isSandbox_ || IsAbove(1); }
    bool ShouldCloudBackupGame() override { return isSandbox_ || IsAbove(2); }
    bool ShowConfirmationMessagesOrSimilar() override { return ShouldSaveGame(); }
    bool ShowHighlights() override { return ShouldSaveGame(); }
    bool ConsiderDailyReward() override { return ShouldSaveGame(); }
    bool ConsiderPassiveIncome() override { return ShouldSaveGame(); }

    void EnableLevelBasedTutorialIfNeeded() override;
    bool IsEnabledOrFinished(TutorialTypes type) override { return state_.IsEnabled(type) || state_.IsFinished(type); }
    bool IsFinished(TutorialTypes type) override { return state_.IsFinished(type); }
    void EnableTutorial(TutorialTypes type) override;
    void FinishTutorial(TutorialTypes type) override;
    bool IsHighlightShown(TutorialHighlightTypes type) override {
        return game_ && state_.Highlight(type) == TutorialHighlightStates::Shown;
    }
    void ShowHighlight(TutorialHighlightTypes type) override;
    void FinishHighlight(TutorialHighlightTypes type) override;

    void HandleNoInput() override;
    BackKeyHandlerResults OnBackKeyPressed() override;

    Bytes Persist() override { return state_.Persist(); }
    Result<> Unpersist(const Bytes& persistedValue) override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    class Gestures;

    void OnFrame();
    void FollowShown();
    void Choose();
    bool HasStrayed() const; // no step has led the player for a while
    bool IsBuilding() const; // a tank or habitat is being created behind a waiting screen
    const TutorialStep* WayBack() const;
    void FinishWhatIsMissed();
    void FinishVisitedHighlights();
    void CountAsTaught();

    void Show(const TutorialStep& step);
    void GoOn(const TutorialStep& step); // as if the player had pressed "Next"
    void Hide();
    void Finish(const TutorialStep& step);
    void Say();
    void MakeRoomForToasts();

    bool IsAbove(int level); // also true once the first minutes are finished
    bool IsInFirstMinutes() const { return game_ && !state_.IsFinished(TutorialTypes::LevelUp); }
    int LevelOf(const TutorialStep& step) const;
    bool IsDue(const TutorialStep& step) const;
    bool CanBeShown(const TutorialStep& step) const; // doesn't check for targets
    bool HasLedThere(const TutorialStep& step) const;
    bool IsPointless(const TutorialStep& step) const;
    TutorialUI::Rects TargetsOf(const TutorialStep& step) const; // only those that the player can reach
    TutorialPlay Play() const;
    TutorialUI* View();

    std::unique_ptr<IUIContext> uiContext_;
    ITutorialManagerSettings* settings_ = nullptr;
    std::unique_ptr<WritableObservableObject<bool>> isShown_;
    platform::Ref<TutorialUI> view_;

    TutorialState state_;
    bool isKnown_ = false; // false until state_ was loaded from a save or set up by PlayGame
    std::shared_ptr<GameReal> game_;
    bool isSandbox_ = false;

    const TutorialStep* shown_ = nullptr;
    std::unique_ptr<Gestures> gestures_; // of the shown step
    TutorialUI::Rects targets_;
    double lastSeen_ = 0; // when a target of the shown step was last visible, in s since start-up
    double shownAt_ = 0;
    double lastShown_ = 0; // when any step was last shown, in s since start-up
    int framesShown_ = 0;
    int framesSinceStep_ = 0;
    int freeTimeWarps_ = 0, creatures_ = 0; // when the step was shown
    bool isGestureDone_ = false, isMouse_ = false, choosesAnew_ = false;
    std::set<const TutorialStep*> reported_; // their start was reported to analytics in this run
};

} // namespace kt7
