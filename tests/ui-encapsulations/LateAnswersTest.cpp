/*
 * Checks that publishing a tank and buying a pack end properly whatever the service does and
 * whatever the player does in the meantime. A scripted service answers at once, late, with an
 * exception or not at all, and the fixture can cancel the wait, sell the tank or start another
 * game before a late answer is given. Both tests run through tables: each row starts an action,
 * lets something happen, sends the answer if it is due, and compares the callbacks and the text
 * shown. A last test checks how offers are sorted onto the shop's shelves.
 */
#include "contracts/furnishings/BackgroundTypes.h"
#include "contracts/services/ICloudStoreManager.h"
#include "core/async/DelayedValueWithCode.h"
#include "game/core/GameContextImpl.h"
#include "game/core/StartUp.h"
#include "support/game/OwnedTank.h"
#include "support/game/ProductStandIn.h"
#include "support/platform/RecordingLog.h"
#include "support/ui/TappingPlayer.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace kt7 {
namespace {

// Late leaves the request open, Throws fails before there is a request, and None hands back a null
// pointer where the caller expects a delayed value.
enum class Answers { AtOnce, Late, Throws, None };

// A service that answers as `When` says. If it answers late, the test calls `Reply`.
template <class T>
struct Service {
    Answers When = Answers::Late;
    T Answer;
    // Holds the latest request. Throws and None don't set it, so Reply may be called only after a
    // late request was made.
    std::shared_ptr<DelayedExecuterClass<Result<T>>> Asked;

    std::shared_ptr<IDelayedValue<Result<T>>> Ask(GameContextImpl& context) {
        if (When == Answers::Throws) throw std::runtime_error("no answer");
        if (When == Answers::None) return nullptr;
        Asked = std::make_shared<DelayedExecuterClass<Result<T>>>(DelayedValueContext(*context.ThreadingManager()),
                                                                  ExecutionModes::MainThreadNow);
        // The result is reported before the value is handed out, so the caller gets a value that
        // is already complete when it starts to wait.
        if (When == Answers::AtOnce) Reply();
        return Asked->AsDelayedValue();
    }
    // The answer is read at this moment, not when the request was made.
    void Reply() { Asked->ReportResult(Result<T>::Of(Answer)); }
};

// Ignores which tank is published and leaves the outcome to the scripted service, using the
// threading of the game that asks.
struct Cloud final : ManagerBase<ICloudStoreManager> {
    Service<PublishAquariumResult> Publishing;
    std::shared_ptr<IDelayedValue<Result<PublishAquariumResult>>>
    PublishAquarium(const std::shared_ptr<PublishAquariumInformation>&, GameBase& game) override {
        return Publishing.Ask(game.GameContext());
    }
};

// What happens while the player waits.
enum class Meanwhile { Nothing, Cancel, Sale, AnotherGame };

struct LateAnswers : testing::Test {
    // Call this after an action was started and before a late reply. Cancel needs an open wait of
    // a cancellable type, since the cast to a reference throws otherwise, and Sale sells the first
    // tank of the current game.
    void Let(Meanwhile what) {
        stage.Play(0.1); // until the service is asked
        if (what == Meanwhile::Cancel)
            dynamic_cast<ICancellableDelayedValue<>&>(*player->Waiting).Cancel();
        else if (what == Meanwhile::Sale)
            stage.Game().Aquariums().Sell(stage.Game().Aquariums().TheItems()[0].get()).Success();
        else if (what == Meanwhile::AnotherGame)
            stage.Game().StartAnotherNewGame();
        stage.Play(0.5);
    }

    std::shared_ptr<tests::TappingPlayer> player;
    // The stage's configuration uses both the player and the cloud, so they are declared before
    // it. Members are constructed in the order of their declaration.
    std::shared_ptr<Cloud> cloud = std::make_shared<Cloud>();
    tests::CareerStage stage{{.Configure = [this](StartUp& startUp) {
        tests::TappingPlayer::Installer(player)(startUp);
        startUp.Use<ICloudStoreManager>(std::shared_ptr<ICloudStoreManager>(cloud));
    }}};
};

TEST_F(LateAnswers, APublicationIsAnsweredOnceWhateverHappened) {
    using Code = ICloudStoreManagerPublishAquariumResults;
    // Final is the one code the callback must get. Read is the start of the text the player must
    // see, where an empty string means that nothing at all may be shown. Published is the state of
    // the tank at the end.
    struct Row {
        Answers When;
        Meanwhile What;
        Code Final;
        const char* Read;
        bool Published;
    };
    // A cancel only silences the message: the callback still gets Success and the tank is
    // published. After a sale the service's success is still reported, but the sold tank doesn't
    // become published. The service's null pointer and its exception lead to two different codes.
    const Row rows[] = {
        {Answers::AtOnce, Meanwhile::Nothing, Code::Success, "toast: aquarium.published.message", true},
        {Answers::Late, Meanwhile::Nothing, Code::Success, "toast: aquarium.published.message", true},
        {Answers::Late, Meanwhile::Cancel, Code::Success, "", true}, // published all the same
        {Answers::None, Meanwhile::Nothing, Code::E_NotConnected, "error: offline", false},
        {Answers::Throws, Meanwhile::Nothing, Code::E_Internal, "error: ", false},
        {Answers::Late, Meanwhile::Sale, Code::Success, "toast: aquarium.published.message", false},
        {Answers::Late, Meanwhile::AnotherGame, Code::Success, "toast: aquarium.published.message", true},
    };
    for (const Row& row : rows) {
        // The distance from the first row is the row's index, so a failure names the row it
        // belongs to.
        SCOPED_TRACE(&row - rows);
        // The tank is held because a row may sell it or replace its game before its state is read
        // below.
        const auto tank = Hold(&tests::OwnTank(stage.Game()));
        cloud->Publishing.When = row.When;
        cloud->Publishing.Answer = {Code::Success, DateTimeReplacement::UTCNowCachedCanBeCheated(), "abc", 77};
        // A list and not a single value, so that a second call of the callback would show up as a
        // second entry.
        std::vector<Code> answers;
        do { // sometimes the test's tank isn't rated good enough
            player->Read();
            EditAquariumEncapsulation(tank).PublishWithUIIntegration(stage.UIContext(),
                                                                     Fn([&](Code code) { answers.push_back(code); }));
        } while (player->IsReading("info: "));
        Let(row.What);
        // The late answer comes only after the event in Let, which is the order under test. The
        // other kinds of answer are settled by now.
        if (row.When == Answers::Late) cloud->Publishing.Reply();
        stage.Play(0.5);
        EXPECT_EQ(answers, std::vector<Code>{row.Final});
        const std::string read = player->Read();
        EXPECT_TRUE(row.Read[0] ? read.starts_with(row.Read) : read.empty()) << read;
        EXPECT_EQ(tank->PublicationState() == AquariumPublicationStates::Published, row.Published);
        // The tanks are sold so that the first tank in the next row is that row's own, which the
        // sale relies on. The break ends the loop if a sale is refused, since the count would then
        // never reach 0.
        while (stage.Game().Aquariums().Count() > 0)
            if (!stage.Game().Aquariums().Sell(stage.Game().Aquariums().TheItems()[0].get()).Success()) break;
    }
}

// Money may have been taken even if the player stopped waiting, so a success has to be delivered
// after a cancel or in another game. A failure after a cancel stays silent, because nothing was
// bought.
TEST_F(LateAnswers, APurchaseIsTakenAlsoAfterACancel) {
    using Code = IIAPPurchaseResults;
    // Answer is what the store reports and goes unused when it throws or gives null. Bought is how
    // often the callback must run.
    struct Row {
        Answers When;
        Meanwhile What;
        IIAPPurchaseResult Answer;
        const char* Read;
        int Bought;
    };
    // The same unknown error appears twice: after a cancel it shows nothing, without one the
    // player gets an error. A purchase the player broke off in the store shows nothing either.
    const Row rows[] = {
        {Answers::AtOnce, Meanwhile::Nothing, {Code::Success, {}}, "window: bought 100 diamonds", 1},
        {Answers::Late, Meanwhile::Nothing, {Code::Success, {}}, "window: bought 100 diamonds", 1},
        {Answers::Late, Meanwhile::Cancel, {Code::Success, {}}, "window: bought 100 diamonds", 1},
        {Answers::Late, Meanwhile::AnotherGame, {Code::Success, {}}, "window: bought 100 diamonds", 1},
        {Answers::Late, Meanwhile::Cancel, {Code::Error_Engine_Unknown, {}}, "", 0},
        {Answers::Late, Meanwhile::Nothing, {Code::Error_Engine_UserCancelled, {}}, "", 0},
        {Answers::Late, Meanwhile::Nothing, {Code::Error_Engine_Unknown, "card"}, "error: error.iapfailed", 0},
        {Answers::None, Meanwhile::Nothing, {}, "error: offline", 0},
        {Answers::Throws, Meanwhile::Nothing, {}, "error: error.iapfailed", 0},
    };
    Service<IIAPPurchaseResult> store;
    // The pack asks the store anew for each purchase, and the store is captured by reference, so
    // the settings of the current row apply.
    const auto pack = std::make_shared<PackStandIn>(
        PackStandIn::Settings{.Title = "100 diamonds", .Purchase = [&] { return store.Ask(stage.Context()); }},
        SimpleMonetaryValueStructBased(Currencies::Diamond, 100), ShopMarkers::Diamonds);
    for (const Row& row : rows) {
        SCOPED_TRACE(&row - rows);
        store.When = row.When;
        store.Answer = row.Answer;
        player->Read();
        int bought = 0;
        // The encapsulation is made for the game of this moment, because an earlier row may have
        // replaced the game.
        pack->AsNewEncapsulation(stage.Game())->BuyWithUIIntegration(stage.UIContext(), Fn([&] { ++bought; }));
        Let(row.What);
        if (row.When == Answers::Late) store.Reply();
        stage.Play(0.5);
        const std::string read = player->Read();
        EXPECT_TRUE(row.Read[0] ? read.starts_with(row.Read) : read.empty()) << read;
        EXPECT_EQ(bought, row.Bought);
    }
}

TEST_F(LateAnswers, OffersLieOnTheirShelves) {
    const auto offers = stage.Game().GetIAPs(true);
    // Counts the offers that a shelf lets in. An offer is asked about each shelf separately, so
    // the counts need not add up to the number of offers.
    const auto count = [&](ShopMarkers marker) {
        return std::ranges::count_if(
            offers, [&](const auto& offer) { return FilterResultExtensions::IsIn(offer->FilteredBy(marker)); });
    };
    EXPECT_EQ(count(ShopMarkers::Coins), 7);
    EXPECT_EQ(count(ShopMarkers::Diamonds), 7);
    EXPECT_EQ(count(ShopMarkers::LevelSkipper), 3);
    EXPECT_EQ(count(ShopMarkers::Consumables), 20);
    EXPECT_EQ(count(ShopMarkers::Sale), 0);
    // The list is built a second time, so an offer must be recognised by its product and not by
    // its address.
    EXPECT_TRUE(offers[0]->ConsiderSameUnderlyingModel(stage.Game().GetIAPs(true)[0].get()));
    EXPECT_FALSE(offers[0]->ConsiderSameUnderlyingModel(offers[1].get()));

    // A pack is offered as long as the current sale lasts. Without a sale no time is left.
    const auto pack = ShopPurchaseEncapsulation::Create(
        stage.Context().IAPManager()->Product(IIAPManagerProducts::MultiPackA), stage.Game());
    EXPECT_EQ(pack->GetDiscountedSecondsLeft(), 0);
    // The pack belongs on the sale shelf even without a sale. The count of 0 above shows that it
    // isn't among the listed offers then.
    EXPECT_TRUE(FilterResultExtensions::IsIn(pack->FilteredBy(ShopMarkers::Sale)));
    EXPECT_TRUE(pack->CanShowDescription());
    pack->ShowDescription(stage.UIContext());
    EXPECT_EQ(player->Read(), "window: offer");
}

} // namespace
} // namespace kt7
