/*
 * Checks windows while they open and close, with the real window manager and its animations on a
 * layer of their own. The callbacks of each question append a word to one string, so a test sees
 * which answers came, in which order and how often. Most tests open a window, let a chosen time
 * pass, then tap or go back, and at the end demand that no window and no view is left. The delays
 * are the point of these tests: a press shortly after opening must be ignored in some cases and
 * count in others.
 */
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "core/async/DelayedValueWithCode.h"
#include "core/ui/Touchable.h"
#include "game/core/StartUp.h"
#include "platform/ui/Control.h"
#include "support/ui/WidgetTest.h"
#include "ui/manager/UIManager.h"
#include "ui/windows/ModalWindowManager.h"
#include "ui/windows/dialogs/DialogRecords.h"

#include <memory>
#include <random>
#include <tuple>

namespace kt7 {
namespace {

// Windows that open and close with an animation, as in the game.
class WindowsInMotion : public WidgetTest {
protected:
    WindowsInMotion()
        : WidgetTest([this](StartUp& startUp) {
              // Makes the layer on which the windows appear. The raycaster lets taps reach them,
              // and the member `layer` later finds the node by the name "Windows".
              startUp.Use<IModalWindowManagerSettings>([this] {
                  auto& made = platform::Create<platform::RectTransform>("Windows", &stage.Root());
                  made.Get<platform::RectTransform>()->Stretch();
                  made.Add<platform::Canvas>().SetOrder(5);
                  made.Add<platform::GraphicRaycaster>();
                  return std::make_shared<ModalWindowManagerSettings>(made.Get<platform::Canvas>());
              });
              startUp.Use<IModalWindowManager>([] { return std::make_shared<ModalWindowManager>(); });
              startUp.Use<IUIManager>([] { return std::make_shared<UIManager>(); });
          }) {}

    IModalWindowManager& Stack() { return *Context().ModalWindowManager(); }
    void Ask() {
        ui->ShowYesNoMessage(Say("Really?"), Fn([this] { heard += "yes "; }), Fn([this] { heard += "no "; }),
                             Fn([this] { heard += "neither "; }));
    }
    // Closing this window without a sale adds no word, so an empty string is expected then.
    void AskForSale() {
        ui->ShowMonetaryValueConfirmationWithDetails(Say("Sell it?"), {Currencies::Coin, 5}, {}, Fn([this] {
                                                         heard += "sold ";
                                                         return Result<SellResults>::Of(SellResults::Success);
                                                     }));
    }
    // The middle of the node at this moment. While a window moves, the result changes, so tests
    // that tap the same place twice keep it in a variable.
    platform::Vector2 PlaceOf(const char* node) {
        const auto& rect = *stage.Find(node).Get<platform::RectTransform>();
        return rect.PointToWorld(platform::Vector3(rect.LocalRect().Center(), 0)).XY();
    }
    // Without any window there is no node to look up, so the press is left out. This allows more
    // presses than the window needs.
    void Press(const char* node) {
        if (Stack().OpeningOrOpenOrClosingModalWindowCount() == 0) return;
        stage.Tap(PlaceOf(node));
    }
    // Also empties the string, so each check sees only the answers since the last one.
    std::string Heard() { return std::exchange(heard, {}); }
    // Half a second lets the closing animations end. The views must be gone from the scene too,
    // not just from the count of the manager.
    void ExpectNothingLeft() {
        stage.Run(0.5);
        EXPECT_EQ(Stack().OpeningOrOpenOrClosingModalWindowCount(), 0);
        EXPECT_TRUE(layer.Transform().Children().empty());
    }

    UIManager* const ui = &dynamic_cast<UIManager&>(*Context().UIManager());
    platform::SceneObject& layer = stage.Find("Windows");
    std::string heard;
};

TEST_F(WindowsInMotion, TapsReachNobodyThatMoves) {
    Ask();
    stage.Run(0.6);
    // Taken before the first tap, because the button moves away or vanishes as the window closes.
    const platform::Vector2 yes = PlaceOf("Button1");
    stage.Tap(yes);
    EXPECT_EQ(Heard(), "yes ");
    stage.Tap(yes); // a second tap, while the window closes
    EXPECT_EQ(Heard(), "");
    ExpectNothingLeft();
}

// Whenever and however often the player presses a button, the question must be answered once. If the answer is refused,
// the question stays open.
TEST_F(WindowsInMotion, EachQuestionIsAnsweredOnce) {
    bool accepts = true;
    // The returned value decides whether the window may close. `what` is captured by copy, as the
    // parameter no longer exists when the button is pressed.
    const auto answer = [&](const char* what) {
        return Fn([&, what] {
            heard += what;
            return accepts;
        });
    };
    const std::function<void()> ask = [&] {
        MessageWindow question;
        question.Title = question.Message = Say("Really?");
        question.Yes = {Say("yes"), answer("yes ")};
        question.No = MessageWindow::Button{Say("no"), answer("no ")};
        question.OnCloseOnly = Fn([this] { heard += "neither "; });
        ui->WindowMakers().Show(question);
    };
    const std::function<void()> sell = [this] { AskForSale(); };
    const std::tuple<std::function<void()>, const char*, const char*> cases[] = {{ask, "Button1", "yes "},
                                                                                 {ask, "Button2", "no "},
                                                                                 {ask, "ButtonClose", "neither "},
                                                                                 {sell, "Button", "sold "},
                                                                                 {sell, "ButtonClose", ""}};
    // Five cases with five delays, from the first moment of the opening to long after its end.
    for (const auto& [open, node, expected] : cases)
        for (const double seconds : {0.0, 0.05, 0.15, 0.3, 0.6}) {
            open();
            stage.Run(seconds);
            for (int i = 0; i < 5; ++i) Press(node);
            stage.Run(0.6);
            // If an earlier press was accepted, the window is gone and this does nothing. If all
            // came too early, this one answers. Both ways must give exactly one word.
            Press(node); // the presses above had no effect if they came too early
            EXPECT_EQ(Heard(), expected) << node << " after " << seconds;
            ExpectNothingLeft();
        }
    accepts = false;
    ask();
    stage.Run(0.6);
    Press("Button1");
    // A refused answer leaves the window ready, so the second press is heard as well.
    Press("Button1");
    stage.Run(0.3);
    EXPECT_EQ(Heard(), "yes yes ");
    accepts = true;
    Press("Button2");
    EXPECT_EQ(Heard(), "no ");
    ExpectNothingLeft();
}

// A button that buys or sells something may appear where the player has just pressed another one. If he didn't expect
// the window, he may press anywhere in it.
TEST_F(WindowsInMotion, ADoubleClickPressesNothingNew) {
    std::function<void()> open;
    // Covers the whole screen behind the windows. A tap on it opens whatever `open` holds at that
    // time, as a button of the game would.
    auto& behind = platform::Create<platform::RectTransform>("Behind", &stage.Root());
    behind.Get<platform::RectTransform>()->Stretch();
    behind.Add<Touchable>();
    behind.Add<platform::Button>().Clicked.Add([&] {
        if (open) open();
    });
    const std::function<void()> sell = [this] { AskForSale(); }, ask = [this] { Ask(); };
    const std::function<void()> remove = [this] {
        MessageWindow question;
        question.Title = question.Message = Say("Remove it?");
        question.Yes = {Say("yes"), Fn([this] {
                            heard += "removed ";
                            return true;
                        })};
        question.No = MessageWindow::Button{Say("no")};
        question.AskAgain =
            std::make_shared<ToggleEncapsulationV2CallbacksSimple>(true, true, Context().ObservableObjectContext());
        ui->WindowMakers().Show(question);
    };
    for (const auto& [show, node, answer] : {std::tuple(sell, "Button", "sold "), std::tuple(ask, "Button1", "yes "),
                                             std::tuple(remove, "Button1", "removed ")}) {
        // The window is first opened only to learn where its button will be.
        show();
        stage.Run(0.3);
        const platform::Vector2 place = PlaceOf(node);
        stage.Back();
        ExpectNothingLeft();
        // Drops the "neither " that the back key causes for a question.
        Heard();
        open = show;
        // The first click opens the window from behind. The second, about 0.4 seconds later at the
        // same place, must do nothing. After 0.2 seconds more the same press must count, so the
        // wait ends between 0.4 and 0.6 seconds.
        stage.Tap(place);
        stage.Run(0.4);
        stage.Tap(place);
        EXPECT_EQ(Heard(), "");
        stage.Run(0.2);
        stage.Tap(place);
        EXPECT_EQ(Heard(), answer);
        ExpectNothingLeft();
    }
    // Presses "no" 0.3 seconds after the opening and returns what was heard. The answer is read
    // before the back key adds its own word.
    const auto pressElsewhere = [this] {
        stage.Run(0.3);
        Press("Button2");
        const std::string answer = Heard();
        stage.Back();
        ExpectNothingLeft();
        Heard();
        return answer;
    };
    const platform::Vector2 corner(1, 1);
    open = ask;
    stage.Tap(corner);
    // The player's own tap opened the question, and he presses far from that place, so the shorter
    // wait is enough.
    EXPECT_EQ(pressElsewhere(), "no ");

    stage.Press({1, 500}, 1); // still steers in a dive
    stage.Tap(corner);
    stage.Release(1);
    // The same tap and the same delay, but another finger was down when the window opened, so the
    // press is ignored. The finger is lifted before, which shows that the moment of opening
    // decides.
    EXPECT_EQ(pressElsewhere(), "");

    open = nullptr;
    stage.Tap(corner);
    // `open` is empty, so the tap opens nothing, and the question can't count as expected.
    Ask(); // by itself, right after a press that has nothing to do with it
    EXPECT_EQ(pressElsewhere(), "");
}

// Unlike the buttons, the back key has no waiting time: even at 0.0 seconds it closes the question
// and gives its answer.
TEST_F(WindowsInMotion, TheBackKeyClosesInEachState) {
    for (const double seconds : {0.0, 0.1, 0.3, 0.6}) {
        Ask();
        stage.Run(seconds);
        stage.Back();
        EXPECT_EQ(Heard(), "neither ");
        ExpectNothingLeft();
    }
}

TEST_F(WindowsInMotion, NothingStartsAfterACancel) {
    // Work that never finishes by itself: it has a result only once cancelled. It counts its
    // starts, so a late one is noticed.
    class Work final : public ICancellableDelayedValue<void> {
    public:
        int Started = 0;
        bool Cancelled = false;
        bool IsCancelled() const override { return Cancelled; }
        bool CanCancel() const override { return true; }
        void Cancel() override { Cancelled = true; }
        bool Has() const override { return Cancelled; }
        void StartGettingIfNeeded() override { ++Started; }
    };
    for (const double seconds : {0.0, 0.1, 0.3}) {
        const auto work = std::make_shared<Work>();
        ui->ShowPleaseWait(work);
        stage.Run(seconds);
        // The work begins only after the window has been open for a while: not yet at 0.1 seconds,
        // but once at 0.3.
        EXPECT_EQ(work->Started, seconds > 0.2 ? 1 : 0);
        stage.Back();
        EXPECT_TRUE(work->Cancelled);
        ExpectNothingLeft();
        // The time that passed while the window closed must not have started it.
        EXPECT_EQ(work->Started, seconds > 0.2 ? 1 : 0);
    }
}

TEST_F(WindowsInMotion, AfterAnyPlayNothingIsLeft) {
    // The fixed seed makes each run play the same steps, so a failure can be repeated.
    std::mt19937 chance(7);
    for (int round = 0; round < 30; ++round) {
        for (int step = 0; step < 12; ++step) {
            switch (chance() % 6) {
            case 0:
            case 1: Ask(); break;
            case 2: ui->ShowErrorMessage(Say("no")); break;
            case 3: stage.Back(); break;
            case 4: Stack().CloseAllModalWindows(); break;
            // At most 0.03 * 11 = 0.33 seconds, so steps often meet windows that are still moving.
            // Zero is possible as well.
            default: stage.Run(0.03 * static_cast<double>(chance() % 12));
            }
        }
        Stack().CloseAllModalWindows();
        ExpectNothingLeft();
        // After the random steps an ordinary question must still work, which shows that no hidden
        // state remained.
        Ask();
        stage.Run(0.6);
        // Discards the words of the random steps, so the check below sees only the back key.
        Heard();
        stage.Back();
        EXPECT_EQ(Heard(), "neither ");
        ExpectNothingLeft();
    }
}

} // namespace
} // namespace kt7
