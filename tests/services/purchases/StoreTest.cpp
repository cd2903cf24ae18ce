/*
 * Drives the shop of a running game through a store that only notes what it is asked and answers
 * when the test says so. A test reports prices or failures through the store's listener, asks for
 * a product, hands over a signed receipt and then lets the stage play on, because purchases are
 * paid out while the game runs. It then compares the funds or the level, the confirmed
 * transactions and the results that the callers were told. The tests at the end check when a sale
 * starts and stops, and how many purchases are read from saved records of several formats.
 */
#include "core/async/IDelayedValue.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/managers/IInjectionManager.h"
#include "core/observables/IObservableObject.h"
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"
#include "game/core/GameContextImpl.h"
#include "game/core/StartUp.h"
#include "game/modes/BubblesBank.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameRealPoints.h"
#include "game/shop/PriceFormatter.h"
#include "game/standins/SpokenUI.h"
#include "game/standins/UIStandIns.h"
#include "services/purchases/IAPManagerEngineIAP.h"
#include "support/core/StandInEngine.h"
#include "support/game/CareerStage.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <functional>
#include <limits>
#include <optional>

namespace kt7 {
namespace {

using Products = IIAPManagerProducts;
using PurchaseResults = IIAPPurchaseResults;
using States = ReceiptStates;
using Texts = std::vector<std::string>;

// The include is pasted between the braces, so it must hold a list of initializers and nothing
// else. The key has to match Receipt::KeyOfBuild(), or the shop would refuse the receipts that
// Deliver signs.
constexpr Receipt::Key Secret = {
#include "services/purchases/TestStoreSecret.inc"
};

// A store that the test controls.
struct ScriptedStore final : IStore {
    // The span only refers to the caller's products, so they are copied to stay readable after the
    // call.
    void Start(std::span<const StoreIds> products, IStoreListener& listener) override {
        Ids.assign(products.begin(), products.end());
        Listener = &listener;
    }
    // Gives no answer, so a purchase stays open until the test calls the listener.
    void Buy(const std::string& productId) override { Asked.push_back(productId); }
    void Confirm(const std::string& transactionId) override { Confirmed.push_back(transactionId); }

    // Calls the listener directly, so Start must have run: Listener is null until then. No Buy is
    // needed first, which lets tests act out a purchase that nobody waits for.
    void Deliver(const std::string& product, const std::string& transaction, States state = States::Paid) {
        Listener->OnDelivered(Receipt{product, transaction, state}.Sign(Secret));
    }

    std::vector<StoreIds> Ids;
    IStoreListener* Listener = nullptr;
    // Both lists keep the order of the calls and grow until a test clears them.
    Texts Asked, Confirmed;
};

// The tests use store->Listener in their first lines, so the store must have been started by the
// end of the constructor.
struct StoreTest : testing::Test {
    StoreTest() { stage.Play(0.1); }

    IIAPManager& Shop() { return *stage.Context().IAPManager(); }
    IIAP& Product(Products product) { return Shop().Product(product); }
    BigInt Coins() { return stage.Game().Funds().Coins().Get(); }
    // A caller that waits for a purchase, and the results that it has got.
    struct Caller {
        // A list rather than one value, so that a caller who is answered twice, or not at all,
        // fails the comparison.
        std::vector<PurchaseResults> Told;
    };
    // The callback shares ownership of the caller, because the answer may come long after this
    // function has returned. A refusal also arrives as a value with a reason in Result, so Value()
    // is read without asking for success first.
    std::shared_ptr<Caller> Buy(Products product) {
        const auto caller = std::make_shared<Caller>();
        Product(product).TryPurchase()->Get(
            Fn([caller](const Result<IIAPPurchaseResult>& answer) { caller->Told.push_back(answer.Value().Result); }),
            ExecutionModes::MainThreadNow);
        return caller;
    }

    std::shared_ptr<ScriptedStore> store = std::make_shared<ScriptedStore>();
    std::shared_ptr<SpokenUI> player;
    // Must stay below store and player: members are initialized in the order of their declaration,
    // and the set-up of the stage uses both.
    tests::CareerStage stage{{.Configure = [this](StartUp& startUp) {
        SpokenUI::Installer(player)(startUp);
        startUp.Use<IIAPManager>([this] { return std::make_shared<IAPManagerEngineIAP>(store); });
    }}};
};

// The rows build on each other. Transaction 1 is paid and then refused as a duplicate, while 2 is
// first deferred and still paid afterwards, so a deferred receipt must not count as done.
TEST_F(StoreTest, EachAnswerIsTakenAsItIsMeant) {
    const tests::RecordingLog log;
    store->Listener->OnReady({});
    struct Row {
        const char* Product;
        const char* Transaction;
        States State;
        PurchaseResults Told;
        bool Pays, Confirms;
    };
    const Row rows[] = {
        {"coinsA", "1", States::Paid, PurchaseResults::Success, true, true},
        {"coinsA", "1", States::Paid, PurchaseResults::Error_Engine_DuplicateTransaction, false, true},
        {"coinsA", "2", States::Deferred, PurchaseResults::Error_Engine_ExistingPurchasePending, false, false},
        {"coinsA", "2", States::Paid, PurchaseResults::Success, true, true},
        {"coinsA", "3", States::Cancelled, PurchaseResults::Error_Engine_UserCancelled, false, true},
        {"coinsA", "4", States::Refunded, PurchaseResults::Error_Engine_IsRefund, false, true},
        {"coinsA", "", States::Paid, PurchaseResults::Error_Engine_Unknown, false, false},
    };
    // The second round delivers the same receipts without a caller, as when a purchase is
    // completed after the buyer has gone.
    for (const bool isAwaited : {true, false})
        for (const Row& row : rows) {
            SCOPED_TRACE(testing::Message() << isAwaited << " " << (&row - rows));
            // The second round needs new ids, such as 1b for 1, or its first row would be a
            // duplicate of the first round. The empty id stays empty because that is what its row
            // tests.
            const std::string transaction = row.Transaction + std::string(isAwaited || !*row.Transaction ? "" : "b");
            const BigInt before = Coins();
            store->Confirmed.clear();
            // Takes away the texts of earlier rows, so that the check at the end of the loop sees
            // only those of this one.
            player->Read();
            const auto caller = isAwaited ? Buy(Products::CoinsA) : nullptr;
            store->Deliver(row.Product, transaction, row.State);
            stage.Play(0.1);
            EXPECT_EQ(Coins() - before, row.Pays ? 200 : 0);
            // Duplicates, cancellations and refunds are confirmed without payment, as nothing is
            // left to do for them. Deferred receipts and those without an id stay open.
            EXPECT_EQ(store->Confirmed, row.Confirms ? Texts{transaction} : Texts{});
            if (caller) {
                EXPECT_EQ(caller->Told, std::vector{row.Told});
            }
            // A waiting caller can tell the player about the purchase itself, so the window is
            // expected only for a payment that nobody waits for.
            EXPECT_EQ(player->Read(), !isAwaited && row.Pays ? "window: bought iap.coins.name" : "");
        }

    // A later version of the game may know the product, so the purchase isn't confirmed.
    store->Confirmed.clear();
    store->Deliver("coinsZ", "9");
    stage.Play(0.1);
    EXPECT_TRUE(store->Confirmed.empty());
    EXPECT_TRUE(log.Has("coinsZ 9"));
}

// Only a receipt whose text and signature belong together under the right key may pay. The others
// give no coins and are not confirmed, but they do answer the caller.
TEST_F(StoreTest, NobodyElseSaysWhatWasPaid) {
    const tests::RecordingLog log;
    store->Listener->OnReady({});
    const SignedReceipt honest = Receipt{"coinsA", "1", States::Paid}.Sign(Secret);
    Receipt::Key otherSecret = Secret;
    otherSecret[0] ^= 1;
    // In order: no signature, no text, the text of another product under the honest signature, and
    // a receipt signed with a key that differs in one bit.
    std::vector<SignedReceipt> forged = {{honest.Text, {}},
                                         {"", honest.Signature},
                                         {Receipt{"coinsF", "1", States::Paid}.Sign(Secret).Text, honest.Signature},
                                         Receipt{"coinsA", "1", States::Paid}.Sign(otherSecret)};
    for (const char* const field : {"coinsA", "\"1\"", "Paid"}) {
        forged.push_back(honest);
        // Flips the lowest bit of the second character found, so coinsA becomes cninsA. In the
        // second field that character is the digit, so transaction 1 becomes 0. The signature
        // stays as it was and no longer fits.
        forged.back().Text[forged.back().Text.find(field) + 1] ^= 1;
    }
    for (const SignedReceipt& receipt : forged) {
        const auto caller = Buy(Products::CoinsA);
        store->Listener->OnDelivered(receipt);
        stage.Play(0.1);
        EXPECT_EQ(caller->Told, std::vector{PurchaseResults::Error_Engine_SignatureInvalid});
        EXPECT_EQ(Coins(), 1500);
    }
    EXPECT_TRUE(store->Confirmed.empty());

    // A caller that gets the failure and tries again must wait for a new answer.
    int told = 0;
    // A std::function, because the callback has to call it again by name. The limit of 20 ends the
    // test if new callers are wrongly answered in the same round; otherwise it would never return.
    const std::function<void()> buy = [&] {
        Product(Products::CoinsA)
            .TryPurchase()
            ->Get(Fn([&](const Result<IIAPPurchaseResult>&) {
                      if (++told < 20) buy();
                  }),
                  ExecutionModes::MainThreadNow);
    };
    buy();
    // One delivery answers the caller who waited before it, but not the one who is added during
    // that answer, so told stays at 1.
    store->Listener->OnDelivered(forged[0]);
    EXPECT_EQ(told, 1);

    // Games for players contain another key, so they refuse receipts of the local test store.
    Receipt::Key makersKey = Receipt::KeyOfBuild();
    // Changes one bit in byte 31, whereas otherSecret above differs in byte 0, so both places are
    // shown to matter.
    makersKey[31] ^= 1;
    EXPECT_TRUE(Receipt::Read(honest, Receipt::KeyOfBuild()));
    EXPECT_FALSE(Receipt::Read(honest, makersKey));
}

TEST_F(StoreTest, EverybodyWhoWaitsIsAnswered) {
    store->Listener->OnReady({});
    // A second purchase of the same product replaces the first caller, who is told Cancelled at
    // once. The caller for another product keeps waiting.
    const auto first = Buy(Products::CoinsA), second = Buy(Products::CoinsA), other = Buy(Products::DiamondsA);
    EXPECT_EQ(first->Told, std::vector{PurchaseResults::Cancelled});
    store->Listener->OnFailed("coinsA", {PurchaseResults::Error_Engine_PaymentDeclined, "card"});
    EXPECT_EQ(second->Told, std::vector{PurchaseResults::Error_Engine_PaymentDeclined});
    EXPECT_TRUE(other->Told.empty());
    store->Deliver("diamondsA", "1");
    store->Deliver("diamondsA", "1"); // delivered again before it is paid out
    stage.Play(0.1);
    EXPECT_EQ(other->Told, std::vector{PurchaseResults::Success});
    // Both deliveries carry transaction 1, so the 30 diamonds are paid only once.
    EXPECT_EQ(stage.Game().Funds().Diamonds().Get(), 30);
}

TEST_F(StoreTest, NothingIsChargedThatCannotBeDelivered) {
    // The result is compared without playing on, so a refusal has to come during the call. Asked
    // isn't cleared in this test, so each check also covers the refusals before it.
    const auto refuses = [this](Products product, PurchaseResults why) {
        SCOPED_TRACE(platform::EnumName(product));
        EXPECT_EQ(Buy(product)->Told, std::vector{why});
        EXPECT_TRUE(store->Asked.empty());
    };
    refuses(Products::CoinsA, PurchaseResults::Error_Engine_PurchasingUnavailable); // the store has sent no prices yet
    store->Listener->OnUnavailable(IIAPManagerAvailabilities::Engine_UnavailableNoProducts);
    refuses(Products::CoinsA, PurchaseResults::Error_Engine_ProductUnavailable);
    // An empty price list is enough to make the shop available, so the refusals from here on have
    // reasons of their own.
    store->Listener->OnReady({});

    refuses(Products::BubbleBankA, PurchaseResults::ErrorNotAllowed); // the bank isn't full yet
    stage.Game().AddBubbles(4000);
    stage.Play(2);
    refuses(Products::BubbleBankB, PurchaseResults::ErrorNotAllowed); // belongs to another level of the bank
    // The points are set to those of level 98, where level skip B can no longer be bought.
    stage.Game().RealGamePoints().Set(stage.Game().GamePoints().GetTotalPointsRequiredForLevel(98), false);
    refuses(Products::LevelSkipB, PurchaseResults::ErrorNotAllowed);
    stage.Engine().IsOnline().Set(false);
    refuses(Products::CoinsA, PurchaseResults::NotConnected);
    stage.Engine().IsOnline().Set(true);

    // The bank was filled above and the game is online again, so this is the first request that
    // reaches the store.
    const auto bank = Buy(Products::BubbleBankA);
    EXPECT_EQ(store->Asked, Texts{"bubblesBankA"});
    store->Deliver("bubblesBankA", "1");
    stage.Play(0.1);
    EXPECT_EQ(bank->Told, std::vector{PurchaseResults::Success});
    EXPECT_EQ(stage.Game().Funds().Diamonds().Get(), 50);
    // Buying the full bank pays 50 diamonds and moves the bank on to its next level.
    EXPECT_EQ(stage.Game().BubblesBank().CurrentLevel().Get(), IBubblesBankLevels::Two);
}

TEST_F(StoreTest, WhatWasGivenBackIsNotPaidToTheNextGame) {
    // Without saving, the coins exist only in the running game and are gone when another one
    // starts.
    stage.Tutorial().SaveGame = false;
    store->Deliver("coinsA", "1");
    stage.Play(0.1);
    EXPECT_EQ(Coins(), 1700);
    store->Deliver("coinsA", "1", States::Refunded);
    // Paying and taking back use the same transaction, and by now it has been confirmed exactly
    // once.
    EXPECT_EQ(store->Confirmed, Texts{"1"});
    stage.Game().StartAnotherNewGame(); // the game that got the coins was never saved
    stage.Play(0.5);
    // The new game starts with 1500 coins. If the purchase still counted as owed, it would get 200
    // more and have 1700.
    EXPECT_EQ(Coins(), 1500);
}

TEST_F(StoreTest, LevelsBeyondTheLastAreNotPaid) {
    GameRealPointsImpl& points = stage.Game().RealGamePoints();
    // Asks for the points of the highest number an int32_t can hold, to get to the top whatever
    // the last level is. The next line goes back by one level.
    points.Set(points.GetTotalPointsRequiredForLevel(std::numeric_limits<int32_t>::max()), false);
    points.SkipLevels(-1);
    const int32_t level = stage.Game().Level();
    store->Deliver("levelskipA", "1");
    stage.Play(0.1);
    EXPECT_EQ(stage.Game().Level(), level);
    // Leaving the purchase unconfirmed keeps it open, so the player doesn't lose it. The next game
    // has room for the levels, gets them, and only then is transaction 1 confirmed.
    EXPECT_TRUE(store->Confirmed.empty());
    stage.Game().StartAnotherNewGame();
    stage.Play(2);
    EXPECT_EQ(stage.Game().Level(), 3);
    EXPECT_EQ(store->Confirmed, Texts{"1"});
}

TEST_F(StoreTest, ProductsShowTheStoresPrices) {
    // Checks the count and two sample positions, so adding or moving a product means changing
    // these numbers. The two stores use different ids for the same product.
    EXPECT_EQ(store->Ids.size(), 33u);
    EXPECT_EQ(store->Ids[0].GooglePlayId, "com.quorvel.kt7.bubblesbank");
    EXPECT_EQ(store->Ids[0].AppleAppStoreId, "kt7.bubbles.1");
    EXPECT_EQ(store->Ids[23].GooglePlayId, "com.quorvel.kt7.skillpoints.1");
    EXPECT_EQ(store->Ids[23].AppleAppStoreId, "kt7.skills.1");
    // Returns the price, the price without discount and the discount in hundredths of a percent.
    // For $3.99 instead of $7.99 the discount is 1 - 3.99 / 7.99 = 0.50063, which gives 5006.
    const auto read = [this](Products product) {
        IIAP& p = Product(product);
        return Texts{p.Description().PriceString->Value(), p.UndiscountedPriceString(),
                     std::to_string(int(p.DiscountFrom0To1() * 10'000 + 0.5f))};
    };
    EXPECT_EQ(read(Products::CoinsB), (Texts{"$7.99", "$7.99", "0"}));
    EXPECT_EQ(read(Products::CoinsBDiscounted), (Texts{"$3.99", "$7.99", "5006"}));
    EXPECT_EQ(read(Products::MultiPackA), (Texts{"$0.99", "$2.00", "5050"})); // halves are rounded to the even cent
    EXPECT_EQ(read(Products::MultiPackC), (Texts{"$4.99", "$8.98", "4443"}));
    // The dollar prices above are there before the store has sent any, so the currency code stays
    // empty to tell them from real ones.
    EXPECT_EQ(Shop().ISOCurrencyCodeEmptyForUninitialized(), "");

    // Prices must be known as soon as the store is available.
    std::string seen;
    // Reads the price inside the notification, so the shop must take over the prices before it
    // reports that it is available.
    Shop().Availability().Listen(Fn([&](IIAPManagerAvailabilities) { seen = read(Products::CoinsB)[0]; }), false);
    // The entry for coinsA has no text and no price, so the product keeps its built-in 199 cents,
    // as checked below.
    const StorePrice prices[] = {{"coinsB", "8,49 €", RealPrice::OfCents(849), "EUR"},
                                 {"coinsBdiscounted", "4,25 €", RealPrice::OfCents(425), "EUR"},
                                 {"coinsA", "", {}, "EUR"}};
    store->Listener->OnReady(prices);
    stage.Frame();
    EXPECT_EQ(seen, "8,49 €");
    EXPECT_EQ(read(Products::CoinsBDiscounted), (Texts{"4,25 €", "8,49 €", "4994"}));
    EXPECT_EQ(Product(Products::CoinsA).Description().Price, RealPrice::OfCents(199));
    EXPECT_EQ(Shop().ISOCurrencyCodeEmptyForUninitialized(), "EUR");

    // German puts a comma before the cents and a no-break space before the sign. The unknown
    // currency in the next line is written as it is, after a normal space.
    EXPECT_EQ(PriceFormatter::FormatPrice(RealPrice::OfCents(798), "EUR", "de-DE"), "7,98\u00A0€");
    EXPECT_EQ(PriceFormatter::FormatPrice(RealPrice::OfCents(798), "?", "en-US"), "7.98 ?");
}

// Returns the caller's fallback for each plain value, so only the sale differs from the defaults.
// Sale is public because the test changes it while the game runs.
struct RemoteSale final : ManagerBase<IRemoteConfigurationManager> {
    double GetValue(IRemoteConfigurationManagerDoubleConfigs, double fallback) override { return fallback; }
    bool GetValue(IRemoteConfigurationManagerBoolConfigs, bool fallback) override { return fallback; }
    int64_t GetValue(IRemoteConfigurationManagerLongConfigs, int64_t fallback) override { return fallback; }
    std::string GetValue(IRemoteConfigurationManagerStringConfigs, const std::string& f) override { return f; }
    IRemoteConfigurationManagerJson GetValue(IRemoteConfigurationManagerJsonConfigs,
                                             const IRemoteConfigurationManagerJson&) override {
        return Sale;
    }
    SaleConfig Sale;
};

TEST(Sales, OneIdMakesOneProductCheaperForADay) {
    const auto remote = std::make_shared<RemoteSale>();
    const auto store = std::make_shared<ScriptedStore>();
    tests::CareerStage stage{{.Configure = [&](StartUp& startUp) {
        startUp.Use<IIAPManager>([&] { return std::make_shared<IAPManagerEngineIAP>(store); });
        startUp.Use<IRemoteConfigurationManager>(std::shared_ptr<IRemoteConfigurationManager>(remote));
    }}};
    const auto shop = [&]() -> IIAPManager& { return *stage.Context().IAPManager(); };
    const auto hasSale = [&] { return shop().HasAnyDiscountedConsumablesOrNonConsumables(true, true); };
    // Each step is 86,400 seconds away, which is one day, and then 3 seconds of play in which the
    // shop can notice the change.
    const auto days = [&](int count) {
        for (int i = 0; i < count; ++i) stage.Away(86'400), stage.Play(3);
    };
    // Starts from an empty configuration, which also removes a bad date set by an earlier step.
    // The period is so wide that only the id and the state of the shop decide.
    const auto announce = [&](int id) {
        remote->Sale = {};
        remote->Sale.Enabled = true;
        remote->Sale.StartUtc = "2000-01-01T00:00:00Z";
        remote->Sale.EndUtc = "2999-01-01T00:00:00Z";
        remote->Sale.IncreasingId = id;
    };
    announce(1);
    // No sale starts in the first three days, although one is announced. The fourth day brings it.
    days(3);
    EXPECT_FALSE(hasSale());
    days(1);
    ASSERT_TRUE(hasSale());
    // Announced while the sale of id 1 still runs. This doesn't use up id 2, which can start a
    // sale at the end of the test.
    announce(2);
    stage.Play(3);
    stage.Restart(); // the sale and its id are saved
    stage.Play(3);
    EXPECT_TRUE(hasSale());
    // The day ends the running sale, and id 1 can't start another because it has been used.
    announce(1);
    days(1);
    EXPECT_FALSE(hasSale());
    announce(2);
    // A date that can't be read means no sale, and it doesn't use up the id either.
    remote->Sale.EndUtc = "soon";
    stage.Play(3);
    EXPECT_FALSE(hasSale());
    announce(2);
    stage.Play(3);
    EXPECT_TRUE(hasSale());
}

TEST(PurchaseRecords, KeepWhatCanBeRead) {
    const auto details = [](std::vector<std::string> ids) {
        ConverterToBytesBasedOnBinaryWriter writer;
        writer.WriteStringsOrThrow(ids, AllowedLength::Any);
        return writer.GetBytesAndCleanup().Value();
    };
    // Builds a record as each version lays it out. Version 0 has only the list after the version
    // byte, version 1 puts five empty blocks before it, and version 2 adds a number between the
    // blocks and the list.
    const auto record = [&](uint8_t version, const Bytes& last) {
        ConverterToBytesBasedOnBinaryWriter writer;
        writer.WriteByteOrThrow(version);
        for (int pair = 0; version > 0 && pair < 5; ++pair) writer.WriteBytesOrThrow(Bytes(), AllowedLength::Any);
        if (version > 1) writer.WriteIntOrThrow(7);
        writer.WriteBytesOrThrow(last, AllowedLength::Any);
        return writer.GetBytesAndCleanup().Value();
    };
    const Bytes ids = details({"one", "two"});
    Bytes cut = record(2, ids);
    cut.resize(cut.size() - 1); // cuts off the end of "two"
    // An unknown version and an empty record give no purchases. The record that was cut keeps
    // "one", because that id is still complete.
    const std::pair<Bytes, int> rows[] = {
        {record(0, ids), 2}, {record(1, ids), 2}, {record(2, ids), 2}, {record(3, ids), 0}, {{}, 0}, {cut, 1}};
    for (const auto& [bytes, count] : rows) {
        SCOPED_TRACE(&count - &rows[0].second);
        const tests::RecordingLog log;
        tests::CareerStage stage{{.Configure = [](StartUp& startUp) {
            startUp.Use<IIAPManager>(
                [] { return std::make_shared<IAPManagerEngineIAP>(std::make_shared<ScriptedStore>()); });
        }}};
        // Loading must succeed even for the damaged rows, so that a bad record doesn't stop the
        // game from starting.
        EXPECT_TRUE(stage.Context().IAPManager()->Unpersist(bytes).Success());
        EXPECT_EQ(stage.Context().IAPManager()->PurchasesPaidOut(), count);
    }
}

} // namespace
} // namespace kt7
