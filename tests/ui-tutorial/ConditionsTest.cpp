/*
 * Checks when the steps of the tutorial come. Two simple managers replace those for windows and
 * HUDs, so that a test sets the top window and the HUD directly. Comes() builds a state for one
 * step, puts a Moment into these managers, and lets Begin() load the state into the tutorial
 * before it asks what is shown. The main test starts from the Moment that suits a step and then
 * spoils one condition at a time.
 */
#include "contracts/screen/HudTypes.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/UIContextImpl.h"
#include "core/observables/ObservableObject.h"
#include "game/core/HudManagerBase.h"
#include "game/core/StartUp.h"
#include "game/modes/GameReal.h"
#include "support/ui/WidgetStage.h"
#include "support/ui/WindowedCareer.h"
#include "ui/tutorial/TutorialState.h"
#include "ui/tutorial/TutorialSteps.h"

#include <fmt/core.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <memory>

namespace kt7 {
namespace {

using enum TutorialTypes;
using Types = ModalWindowTypes;

// Reports one open window at most, which the test chooses.
class OneWindow final : public ManagerBase<IModalWindowManager> {
public:
    Types Top = Types::None;

    using IModalWindowManager::IsTopmost;
    // The second condition is needed because None is no window. Without it, IsTopmost(None) would
    // be true while nothing is open.
    bool IsTopmost(ModalWindowTypes type) override { return Top == type && Top != Types::None; }
    bool IsOpen(ModalWindowTypes type) override { return IsTopmost(type); }
    // The comparison becomes 1 or 0, which is the right count since there is one window at most.
    int32_t OpeningOrOpenModalWindowCount() override { return Top != Types::None; }
    int32_t OpeningOrOpenOrClosingModalWindowCount() override { return Top != Types::None; }
    // Leaves Top as it is, so that only the test changes the window.
    int32_t CloseAllModalWindows() override { return 0; }
    IObservableObject<bool>& WindowsHideEntireScreen() override { return *no_; }
    IObservableObject<bool>& WindowsHideAnyPartOfScreen() override { return *no_; }
    IObservableObject<bool>& WindowsRequireGfxBackgroundRendering() override { return *no_; }

protected:
    // The observable needs a UI context, and that needs the injection manager, so neither can be
    // made in the constructor. All three observables above share this one, which stays false.
    void InjectionManagerSetCalledOnceOnly() override {
        ui_ = UIContextImpl::Create(*InjectionManager());
        no_ = std::make_unique<WritableObservableObject<bool>>(false, ui_->ObservableObjectContext());
    }

private:
    // Declared before no_ and therefore destroyed after it, so the observable never outlives its
    // context.
    std::unique_ptr<IUIContext> ui_;
    std::unique_ptr<WritableObservableObject<bool>> no_;
};

class AnyHud final : public HudManagerBase {
public:
    // Null until the injection manager is set. Tests write to it to change the HUD.
    std::unique_ptr<WritableObservableObject<HudTypes>> Shown;
    IObservableObject<HudTypes>& CurrentHud() override { return *Shown; }

protected:
    void InjectionManagerSetCalledOnceOnly() override {
        HudManagerBase::InjectionManagerSetCalledOnceOnly();
        ui_ = UIContextImpl::Create(*InjectionManager());
        Shown = std::make_unique<WritableObservableObject<HudTypes>>(HudTypes::None, ui_->ObservableObjectContext());
    }

private:
    std::unique_ptr<IUIContext> ui_;
};

class Conditions : public testing::Test {
protected:
    // Where the player is, and whether the step is enabled and the one before it done.
    struct Moment {
        Types Window = Types::None;
        HudTypes Hud = HudTypes::None;
        bool IsEnabled = true, IsBeforeDone = true;
    };

    static Moment MomentOf(const TutorialStep& step) {
        // A step that allows several HUDs is tried only with the first of them. Without a window
        // or HUD of its own, it gets None.
        return {.Window = step.Window.value_or(Types::None), .Hud = step.Huds.empty() ? HudTypes::None : step.Huds[0]};
    }

    // Returns whether the step comes at this moment, while all other steps are done. A step that has nothing to do is
    // finished instead of shown, which counts as well.
    bool Comes(const TutorialStep& step, const Moment& moment) {
        TutorialState state;
        // Finishes all steps but the tested one. If IsBeforeDone is false, the step named in After
        // stays open too, and that is then the only difference.
        for (const TutorialStep& other : TutorialSteps())
            if (other.Type != step.Type && (moment.IsBeforeDone || other.Type != step.After)) state.Finish(other.Type);
        if (moment.IsEnabled) state.Enable(step.Type);
        // The window and the HUD must be set before Begin(), because the tutorial already chooses
        // its step while that plays.
        windows->Top = moment.Window;
        huds->Shown->Set(moment.Hud);
        Begin(state);
        return Tutorial().TutorialTypeShown() == step.Type || Tutorial().IsFinished(step.Type);
    }

    ITutorialManager& Tutorial() { return *career.stage.UIContext().TutorialManager(); }
    // Swaps the tutorial's state in the running game. The state goes in through its persisted form
    // between stopping and starting, and the short play lets a step come up.
    void Begin(const TutorialState& state) {
        IGame& game = career.stage.Game();
        Tutorial().StopPlayingGame(game);
        EXPECT_TRUE(Tutorial().Unpersist(state.Persist()).Success());
        Tutorial().PlayGame(game);
        career.Play(0.1);
    }

    // The control that the step points at, in the middle of the screen.
    class Target {
    public:
        Target(const TutorialStep& step, platform::Transform& under) {
            // The button carries the step's name, by which the tutorial finds its target. Doubled
            // braces are how fmt writes a single one, so only the lone pair is replaced. A step
            // without a target gets no button.
            if (step.HasTarget())
                node_ = &tests::LayView(fmt::format(R"({{"id": "Target", "size": [90, 60], "at": "center", "step": "{}",
                                                         "has": {{"Image": {{}}, "Button": {{}}}}}})",
                                                    platform::EnumName(step.Type)),
                                        under);
        }
        ~Target() {
            if (node_) platform::DestroyNow(node_);
        }
        // A copy would destroy the same node a second time.
        Target(const Target&) = delete;

    private:
        platform::SceneObject* node_ = nullptr;
    };

    // Both managers must be declared before career, whose construction runs the lambda that hands
    // them over.
    std::shared_ptr<OneWindow> windows = std::make_shared<OneWindow>();
    std::shared_ptr<AnyHud> huds = std::make_shared<AnyHud>();
    tests::WindowedCareer career{{.Configure =
                                      [this](StartUp& startUp) {
                                          startUp.Use<IModalWindowManager>(
                                              std::shared_ptr<IModalWindowManager>(windows));
                                          startUp.Use<IHudManager>(std::shared_ptr<IHudManager>(huds));
                                      },
                                  .Tutorial = true}};
};

// A step must come only when all of its conditions are met. Steps whose conditions depend on the player's tanks are
// left out here: RoadTest goes through them.
TEST_F(Conditions, EachStepWaitsForAllOfThem) {
    std::vector<const TutorialStep*> steps;
    for (const TutorialStep& step : TutorialSteps())
        if (!step.CanHelp && !step.IsMissed && !step.IsDone && !step.Words) steps.push_back(&step);
    EXPECT_GT(steps.size(), 60u);
    platform::Transform& canvas = career.Canvas().Transform();
    for (const TutorialStep* const step : steps) {
        const Target target(*step, canvas);
        // This pass must run before the points are added below, while the level is still too low
        // for these steps. Everything else about the moment suits them, so only the level can hold
        // them back.
        if (step->Level > 1) {
            EXPECT_FALSE(Comes(*step, MomentOf(*step))) << platform::EnumName(step->Type);
        }
    }

    // Lifts the level far enough for all steps, so that from here on the other conditions decide.
    static_cast<void>(career.stage.Game().AddGamePoints(100'000'000, false));
    for (const TutorialStep* const step : steps) {
        SCOPED_TRACE(platform::EnumName(step->Type));
        const Target target(*step, canvas);
        const Moment moment = MomentOf(*step);
        // Changes a copy, so each check differs from the suitable moment in one thing only and
        // does not affect the next.
        const auto comes = [&](auto change) {
            Moment other = moment;
            change(other);
            return Comes(*step, other);
        };
        EXPECT_TRUE(Comes(*step, moment));
        // Window is optional, and an empty one is unequal to None. So steps that name no window
        // are checked too and must stay away while Settings is open. Only a step that names None
        // itself is left out.
        if (step->Window != Types::None) {
            EXPECT_FALSE(comes([](Moment& other) { other.Window = Types::Settings; }));
        }
        // These two windows must hold back every step, whichever window it asks for.
        for (const Types first : {Types::PleaseWait, Types::ShopPaidOut}) {
            EXPECT_FALSE(comes([first](Moment& other) { other.Window = first; })) << platform::EnumName(first);
        }
        if (!step->Huds.empty()) {
            EXPECT_FALSE(comes([](Moment& other) { other.Hud = HudTypes::None; }));
        }
        if (step->OnDemand) {
            EXPECT_FALSE(comes([](Moment& other) { other.IsEnabled = false; }));
        }
        const TutorialStep* const before = FindTutorialStep(step->After);
        // A step before that can be missed, done or idle may end without being finished here, so
        // leaving it open proves nothing about the step after it.
        const bool endsItself = before && (before->IsMissed || before->IsDone || before->IsIdle);
        if (before && !endsItself) {
            EXPECT_FALSE(comes([](Moment& other) { other.IsBeforeDone = false; }));
        }
    }
}

// Two steps are open at once. FeatureXBreed must come first, and each tap on the skip button makes
// way for the next, until none is left.
TEST_F(Conditions, OfSeveralTheLastOneComes) {
    static_cast<void>(career.stage.Game().AddGamePoints(100'000'000, false));
    TutorialState state;
    for (const TutorialStep& step : TutorialSteps())
        if (step.Type != FeatureSaltwater && step.Type != FeatureXBreed) state.Finish(step.Type);
    for (const TutorialTypes step : {FeatureXBreed, FeatureSaltwater}) state.Enable(step);
    Begin(state);
    for (const TutorialTypes step : {FeatureXBreed, FeatureSaltwater}) {
        EXPECT_EQ(Tutorial().TutorialTypeShown(), step);
        career.Tap("ButtonSkip");
        career.Play(0.1);
    }
    EXPECT_EQ(Tutorial().TutorialTypeShown(), None);
}

} // namespace
} // namespace kt7
