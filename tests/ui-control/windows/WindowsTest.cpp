/*
 * Opens and closes modal windows on a simulated stage and checks which ones stay open and which
 * callback answers for them. The fixture registers its window manager and UI manager during
 * start-up and puts a canvas for the windows under the stage's root. Callbacks append words to one
 * shared string that Heard() returns and empties, so an expectation covers just what was said
 * since the last read. Before a test taps a button or reads a text, it plays a frame.
 */
#include "contracts/items/IHints.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/core/StartUp.h"
#include "platform/ui/InputField.h"
#include "support/ui/WidgetTest.h"
#include "ui/manager/UIManager.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/ModalWindowManager.h"
#include "ui/windows/dialogs/DialogRecords.h"

#include <memory>
#include <span>

namespace kt7 {
namespace {

class WindowStack : public WidgetTest {
protected:
    WindowStack()
        : WidgetTest([this](StartUp& startUp) {
              startUp.Use<IModalWindowManagerSettings>([this] {
                  auto& layer = platform::Create<platform::RectTransform>("Windows", &stage.Root());
                  layer.Get<platform::RectTransform>()->Stretch();
                  layer.Add<platform::Canvas>().SetOrder(5);
                  layer.Add<platform::GraphicRaycaster>();
                  // The canvas and the times reach the window manager through these settings, as
                  // its constructor takes nothing. Several tests read the number of windows right
                  // after a close without playing a frame, so the times must stay at None().
                  return std::make_shared<ModalWindowManagerSettings>(layer.Get<platform::Canvas>(),
                                                                      WindowTimes::None());
              });
              startUp.Use<IModalWindowManager>([] { return std::make_shared<ModalWindowManager>(); });
              startUp.Use<IUIManager>([] { return std::make_shared<UIManager>(); });
          }) {}

    ILidManager& Texts() { return *Context().LidManager(); }
    IModalWindowManager& Stack() { return *Context().ModalWindowManager(); }
    // Sets no callback but OnCloseOnly, which appends the given name, so the word heard tells
    // which window was closed.
    MessageWindow Dialog(ModalWindowTypes type, const std::string& name) {
        MessageWindow window;
        window.Kind = type;
        window.Title = window.Message = window.Yes.Label = Say(name);
        window.OnCloseOnly = Fn([this, name] { heard += name + " "; });
        return window;
    }
    std::string Heard() { return std::exchange(heard, {}); }

    // A cast to a reference throws std::bad_cast if another kind of manager was registered, so a
    // wrong set-up fails here and not later on a null pointer.
    UIManager* const ui = &dynamic_cast<UIManager&>(*Context().UIManager());
    std::string heard;
};

TEST_F(WindowStack, ClosesWhatLiesAboveAndBringsOpenWindowsToTheTop) {
    using enum ModalWindowTypes;
    Windows& windows = ui->WindowMakers();
    for (const auto type : {MainMenu, Settings, Shop}) windows.Show(Dialog(type, "a"));
    EXPECT_EQ(Stack().OpeningOrOpenModalWindowCount(), 3);
    // Shop lies above Settings and goes, while Settings is not opened twice: 3 windows become 2,
    // MainMenu and Settings.
    windows.ShowByClosingAllAbove(Dialog(Settings, "b"));
    EXPECT_TRUE(Stack().IsTopmost(Settings));
    EXPECT_EQ(Stack().OpeningOrOpenModalWindowCount(), 2);
    // Lab is not open, so both calls with it return false. This one leaves the windows alone, as
    // MainMenu is still found open next; CloseAllAboveOrAll then closes the lot.
    EXPECT_FALSE(Stack().CloseAllAboveOrNone(Lab));
    EXPECT_TRUE(Stack().AppendActionIfIsOpenAndReturnIfOpen(MainMenu, Fn([this] { heard += "closed "; })));
    EXPECT_FALSE(Stack().CloseAllAboveOrAll(Lab));
    EXPECT_EQ(Stack().OpeningOrOpenOrClosingModalWindowCount(), 0);
    EXPECT_EQ(Heard(), "closed ");
}

TEST_F(WindowStack, TheBackKeyClosesTheTopmostWindow) {
    ui->WindowMakers().Show(Dialog(ModalWindowTypes::Settings, "low"));
    ui->WindowMakers().Show(Dialog(ModalWindowTypes::Shop, "high"));
    stage.Frame();
    EXPECT_TRUE(Stack().WindowsHideAnyPartOfScreen().Get());
    stage.Back();
    EXPECT_EQ(Heard(), "high ");
    stage.Back();
    EXPECT_EQ(Heard(), "low ");
    stage.Frame();
    EXPECT_FALSE(Stack().WindowsHideAnyPartOfScreen().Get());
}

TEST_F(WindowStack, DialogsAnswerTheirButtons) {
    ui->ShowYesNoMessage(Say("Really?"), Fn([this] { heard += "yes "; }), Fn([this] { heard += "no "; }),
                         Fn([this] { heard += "neither "; }));
    stage.Frame();
    EXPECT_EQ(stage.TextOf("TitleText"), "Really?");
    stage.Tap("Button1");
    EXPECT_EQ(Heard(), "yes ");
    // The tap itself closes the window: no frame is played before the count is read.
    EXPECT_EQ(Stack().OpeningOrOpenModalWindowCount(), 0);

    ui->ShowStartNewGame(Fn([this] { heard += "new game "; }));
    stage.Frame();
    stage.Tap("Button1"); // starts a new game: yes
    stage.Frame();
    stage.Tap("Button2"); // then a second question: no
    EXPECT_EQ(Heard(), "new game ");
    EXPECT_EQ(Stack().OpeningOrOpenModalWindowCount(), 0);
}

// A message must be answered exactly once, since callers wait for that. Without an answer, the advert service would
// never show an advert again, and the game would never ask again before it quits.
TEST_F(WindowStack, AMessageIsAnsweredOnceWhateverClosesIt) {
    const Action<> yes = Fn([this] { heard += "yes "; }), no = Fn([this] { heard += "no "; }),
                   neither = Fn([this] { heard += "neither "; });
    // The info message must stay last, since the loop recognises it by the address of messages[2].
    // That works only while the loop variable is a reference and not a copy.
    const std::function<void()> messages[] = {
        [&] { ui->ShowChooseMessage(Say("Which?"), yes, no, Say("This"), Say("That"), neither, nullptr); },
        [&] { ui->ShowYesNoMessage(Say("Really?"), yes, no, neither); },
        [&] { ui->ShowInfoMessage(Say("So it is."), neither, {}); },
    };
    // Button2 must stay last: an info message is tried with the first 4 ways only, which makes 5 +
    // 5 + 4 = 14 rounds.
    const std::pair<std::function<void()>, const char*> ways[] = {
        {[this] { stage.Tap("Button1"); }, "yes "},
        {[this] { stage.Key(static_cast<int>(platform::InputField::Keys::Return)); }, "yes "},
        {[this] { stage.Back(); }, "neither "},
        {[this] { Stack().CloseAllModalWindows(); }, "neither "},
        {[this] { stage.Tap("Button2"); }, "no "},
    };
    for (const auto& show : messages) {
        const bool isInfo = &show == &messages[2];
        for (const auto& [close, answer] : std::span(ways, isInfo ? 4 : 5)) {
            show();
            stage.Frame();
            close();
            // With two frames before the reading, a late or second answer would also be in the
            // string, and "yes neither " would not equal "yes ".
            stage.Frame();
            stage.Frame();
            EXPECT_EQ(Heard(), isInfo ? "neither " : answer);
        }
    }
}

TEST_F(WindowStack, WithoutAGameTheyOnlySaySo) {
    ui->ShowLab();
    stage.Frame();
    EXPECT_EQ(stage.TextOf("MessageText"), Texts().GetErrorMessage(Texts().ErrorNoGameLoaded())->Value());
    // Takes the first message away, so that the count of 1 below can come only from
    // HandleBuyError.
    Stack().CloseAllModalWindows();
    ui->HandleBuyError(BuyResults::ErrorInsufficientFunds, SimpleMonetaryValueStructBased(Currencies::Coin, 5));
    EXPECT_EQ(Stack().OpeningOrOpenModalWindowCount(), 1);
    EXPECT_TRUE(ui->GetNextHint(ModalWindowTypes::Shop).IsNone()); // only asking for a hint shows no message
    EXPECT_EQ(Stack().OpeningOrOpenModalWindowCount(), 1);
}

} // namespace
} // namespace kt7
