#include "core/results/Failures.h"
#include "game/core/GameContextImpl.h"
#include "game/core/StartUp.h"
#include "game/modes/GameReal.h"
#include "game/standins/SpokenUI.h"
#include "game/standins/UIStandIns.h"
#include "services/purchases/IAPManagerEngineIAP.h"
#include "services/purchases/LocalStore.h"
#include "support/core/FaultyFiles.h"
#include "support/game/CareerStage.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <functional>
#include <sys/wait.h>
#include <unistd.h>

// What a player pays for must be delivered to one game, and only once, whatever happens in between.
namespace kt7 {
namespace {

using Products = IIAPManagerProducts;
using Disk = tests::FaultyFiles::Disk;

// A player with the local test store. His saves and the store's records are on the same simulated disk.
struct Shopper {
    // `deviceFolder` is the folder of the player's device. If empty, a temporary one is used.
    explicit Shopper(Disk disk = {}, std::string deviceFolder = {})
        : files(std::move(disk)), folder(std::move(deviceFolder)) {}

    void Buy(Products product) { static_cast<void>(Shop().Product(product).TryPurchase()); }
    IIAPManager& Shop() { return *stage.Context().IAPManager(); }
    BigInt Coins() { return stage.Game().Funds().Coins().Get(); }
    bool HasCharges() const { return !store->Charges().empty(); }

    tests::FaultyFiles files;
    const std::string folder;
    std::shared_ptr<SpokenUI> player;
    std::shared_ptr<LocalStore> store;
    tests::CareerStage stage{{.Configure =
                                  [this](StartUp& startUp) {
                                      SpokenUI::Installer(player)(startUp);
                                      store = std::make_shared<LocalStore>(files, stage.Folder() + "/services",
                                                                           stage.Folder(), startUp.UIContext());
                                      startUp.Use<IIAPManager>(
                                          [this] { return std::make_shared<IAPManagerEngineIAP>(store); });
                                  },
                              .Folder = folder,
                              .Files = &files}};
};

struct Books : testing::Test {
    const tests::RecordingLog log; // collects the errors that the tests cause
};

constexpr int Before = 1500, Bought = 200; // coins

// The power fails at each disk operation in turn. After the next start, a player who was charged must have his goods,
// and nobody may have them twice.
TEST_F(Books, BalanceAfterEachLossOfPower) {
    const tests::TemporaryFolder device;
    const std::string folder = device.Path().string();
    const Disk saved = [&folder] {
        Shopper first({}, folder);
        first.stage.Quit();
        return first.files.Survivors().back();
    }();
    int charged = 0, uncharged = 0;
    for (int operations = 0;; ++operations) {
        bool wasCharged = false, isOver = false;
        std::vector<Disk> survivors;
        {
            Shopper shopper(saved, folder);
            shopper.stage.Play(0.1);
            int left = operations;
            shopper.files.beforeOperation = [&] {
                wasCharged = wasCharged || shopper.HasCharges();
                if (left-- == 0) throw tests::FaultyFiles::PowerLoss();
            };
            shopper.Buy(Products::CoinsA);
            shopper.stage.Play(0.2);
            isOver = !shopper.files.PowerIsOff();
            survivors = shopper.files.Survivors();
            shopper.stage.Kill();
        }
        (wasCharged ? charged : uncharged) += 1;
        for (const Disk& disk : {survivors.front(), survivors.back()}) {
            SCOPED_TRACE(testing::Message() << "power goes at operation " << operations);
            Shopper next(disk, folder);
            const bool isCharged = wasCharged || next.HasCharges();
            next.stage.Play(0.2);
            EXPECT_EQ(next.Coins(), isCharged ? Before + Bought : Before);
            EXPECT_FALSE(next.HasCharges());
            next.stage.Restart();
            next.stage.Play(0.2);
            EXPECT_EQ(next.Coins(), isCharged ? Before + Bought : Before);
        }
        if (isOver) break;
    }
    EXPECT_GT(charged, 5);
    EXPECT_GT(uncharged, 2);
}

TEST_F(Books, BalanceWhateverEndsTheProgram) {
    const auto skillPoints = [](Shopper& s) { return s.stage.Game().Funds().SkillPoints().Get().ToDouble(); };
    const auto level = [](Shopper& s) { return double(s.stage.Game().Level()); };
    const auto diamonds = [](Shopper& s) { return s.stage.Game().Funds().Diamonds().Get().ToDouble(); };
    struct Row {
        Products Product;
        std::function<double(Shopper&)> Has;
        double Gain;
    };
    for (const Row& row : {Row{Products::SkillPointsA, skillPoints, 2}, Row{Products::LevelSkipA, level, 2},
                           Row{Products::MultiPackB, diamonds, 50}, Row{Products::BubbleBankA, diamonds, 40}})
        for (int frames = 0; frames < 4; ++frames) {
            SCOPED_TRACE(platform::EnumName(row.Product) + " " + std::to_string(frames));
            Shopper shopper;
            shopper.stage.Game().AddBubbles(1'000'000); // fills the bubble bank, so that it can be bought
            shopper.stage.Play(1.5);
            ASSERT_TRUE(shopper.stage.Game().SaveLocally().Success());
            const double before = row.Has(shopper);
            shopper.Buy(row.Product);
            for (int i = 0; i < frames; ++i) shopper.stage.Frame();
            shopper.stage.Kill();
            for (int start = 0; start < 2; ++start) {
                shopper.stage.Start();
                shopper.stage.Play(0.2);
                EXPECT_EQ(row.Has(shopper), before + row.Gain);
                EXPECT_FALSE(shopper.HasCharges());
                shopper.stage.Quit();
            }
        }
}

// A purchase is only confirmed to the store when a save contains the goods. If the game ends without a save, the goods
// are delivered to the next one.
TEST_F(Books, BalanceWithoutSaves) {
    enum class Ends { Save, Quit, NewGame };
    for (const bool isDiskFull : {false, true})
        for (const Ends end : {Ends::Save, Ends::Quit, Ends::NewGame}) {
            SCOPED_TRACE(testing::Message() << isDiskFull << " " << int(end));
            Shopper shopper;
            shopper.stage.Play(0.1);
            const auto forbid = [&](bool forbids) {
                if (!isDiskFull) shopper.stage.Tutorial().SaveGame = !forbids;
                shopper.files.beforeOperation = [full = isDiskFull && forbids] {
                    if (full) throw DiskFullException("full");
                };
            };
            // The payment is completed at the next start, when the disk is full already.
            shopper.player->SaysYes = false;
            shopper.Buy(Products::CoinsA);
            shopper.stage.Quit();
            shopper.stage.Start();
            forbid(true);
            shopper.stage.Play(0.2);
            EXPECT_EQ(shopper.Coins(), Before + Bought);
            EXPECT_TRUE(shopper.HasCharges());
            EXPECT_EQ(shopper.Shop().PurchasesPaidOut(), 1);

            if (end == Ends::Save) {
                forbid(false);
                ASSERT_TRUE(shopper.stage.Game().SaveLocally().Success());
                shopper.stage.Play(2);
                EXPECT_FALSE(shopper.HasCharges());
            } else if (end == Ends::Quit) {
                shopper.stage.Quit();
                shopper.files.beforeOperation = [] {};
                shopper.stage.Start();
            } else if (!isDiskFull) { // with a full disk, the game can't be replaced
                shopper.stage.Game().StartAnotherNewGame();
                EXPECT_EQ(shopper.Coins(), Before);
            }
            forbid(false);
            shopper.stage.Play(0.5);
            EXPECT_EQ(shopper.Coins(), Before + Bought);
            ASSERT_TRUE(shopper.stage.Game().SaveLocally().Success());
            shopper.stage.Play(2);
            EXPECT_FALSE(shopper.HasCharges());
        }
}

// A replaced game keeps the goods that it got. Neither a new game nor an old backup gets them again.
TEST_F(Books, BalanceWhenAnotherGameTakesOver) {
    Shopper shopper;
    shopper.stage.Play(0.1);
    ASSERT_TRUE(shopper.stage.Game().SaveLocally().Success()); // also makes a backup without the purchase
    shopper.Buy(Products::CoinsA);
    shopper.stage.Play(0.5);
    EXPECT_EQ(shopper.Coins(), Before + Bought);
    shopper.stage.Game().StartAnotherNewGame();
    shopper.stage.Play(2);
    EXPECT_EQ(shopper.Coins(), Before);
    EXPECT_EQ(shopper.Shop().PurchasesPaidOut(), 1); // counts purchases of the player, in whatever game
    EXPECT_FALSE(shopper.HasCharges());
}

// One of the player's devices. It records the products that are delivered to it.
struct PayingDevice final : IStoreListener {
    PayingDevice(const tests::TemporaryFolder& services, const std::string& folder, const IUIContext& ui)
        : store(SystemFiles(), services.Path().string(), folder, ui) {
        store.Start({}, *this);
    }
    void OnReady(std::span<const StorePrice>) override {}
    void OnUnavailable(IIAPManagerAvailabilities) override { ADD_FAILURE() << "the store is closed"; }
    void OnDelivered(const SignedReceipt& receipt) override {
        const Receipt purchase = Receipt::Read(receipt, Receipt::KeyOfBuild()).value();
        if (purchase.State != ReceiptStates::Paid) return;
        Paid.push_back(purchase.ProductId);
        if (Confirms) store.Confirm(purchase.TransactionId);
    }
    void OnFailed(const std::string&, const IIAPPurchaseResult& why) override { ADD_FAILURE() << why.PotentialDetails; }
    void OnNotice(StoreNotices) override {}

    std::vector<std::string> Paid;
    bool Confirms = true;
    LocalStore store;
};

struct Devices : Books {
    std::vector<std::string> PaidAtStart(const std::string& device) {
        return PayingDevice(services, device, ui()).Paid;
    }
    const IUIContext& ui() { return player.stage.UIContext(); }

    using Texts = std::vector<std::string>;
    Shopper player;
    const tests::TemporaryFolder services, tablet;
    const std::string phone = (services.Path() / "phone").string();
};

TEST_F(Devices, GetWhatTheyBought) {
    std::filesystem::create_directory(phone);
    {
        PayingDevice first(services, phone, ui()), second(services, tablet.Path().string(), ui());
        first.Confirms = false;
        first.store.Buy("coinsA"); // not confirmed, as if the game ended before it was saved
        player.player->SaysYes = false;
        second.store.Buy("coinsB"); // the payment is completed later
        first.store.Buy("coinsC");
    }
    EXPECT_EQ(PaidAtStart(tablet.Path().string() + "/"), Texts{"coinsB"}); // the same folder
    std::filesystem::remove(phone);
    // The other device no longer exists, so this one gets its purchases.
    EXPECT_EQ(PaidAtStart(tablet.Path().string()), (Texts{"coinsA", "coinsC"}));
    EXPECT_EQ(PaidAtStart(phone), Texts{});
}

TEST_F(Devices, ShareTheStoreAtTheSameTime) {
    constexpr int Rounds = 20;
    const std::string folders[] = {services.Path().string(), tablet.Path().string()};
    std::vector<pid_t> programs;
    for (const std::string& folder : folders) {
        programs.push_back(fork());
        if (programs.back() != 0) continue;
        PayingDevice device(services, folder, ui());
        for (int i = 0; i < Rounds; ++i)
            for (const bool atOnce : {true, false}) {
                player.player->SaysYes = atOnce;
                device.store.Buy(atOnce ? "coinsA" : "coinsB");
            }
        _exit(device.Paid == Texts(Rounds, "coinsA") ? 0 : 1);
    }
    for (const pid_t program : programs) {
        int status = 0;
        EXPECT_EQ(waitpid(program, &status, 0), program);
        EXPECT_EQ(status, 0);
    }
    for (const std::string& folder : folders) EXPECT_EQ(PaidAtStart(folder), Texts(Rounds, "coinsB"));
}

} // namespace
} // namespace kt7
