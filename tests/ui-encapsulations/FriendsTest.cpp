/*
 * Checks how a friend's published tanks are gathered into one list for the user interface. The
 * friend here is also the source of its tanks: it keeps each request open until the test answers
 * it, so the test decides the order of the answers and which of them fail. The list must come only
 * after the last answer, sorted by index and not by arrival. Two friend objects for the same
 * player must also count as the same friend.
 */
#include "contracts/water/WaterTypes.h"
#include "core/async/DelayedValueWithCode.h"
#include "game/core/GameContextImpl.h"
#include "support/game/OwnedTank.h"
#include "support/ui/TappingPlayer.h"
#include "ui/encapsulations/friends/FriendEncapsulation.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

using Answer = IPublishedAquariums::Answer;

// A friend whose tanks arrive when the test calls `Arrive`.
struct Friend final : IFriend, IPublishedAquariums, std::enable_shared_from_this<Friend> {
    // The player's info is built from the id alone, so two friends made with the same id stand for
    // the same player.
    Friend(GameBase& game, const Guid& id) : game(game), info(ICloudStoreManagerPlayerInfo::FromGameId(id)) {}

    std::string GivenName() const override { return "Ann"; }
    int DefaultSortingRank() override { return 7; }
    const ICloudStoreManagerPlayerInfo& PlayerInfo() const override { return info; }
    GameBase& Game() const override { return game; }
    // The object hands out itself, which works only while a shared pointer owns it. The tests
    // therefore create it with make_shared.
    std::shared_ptr<IPublishedAquariums> PublishedAquariums() override { return shared_from_this(); }

    int AquariumCount() const override { return count; }
    std::shared_ptr<IDelayedValue<Answer>> GetPublishedAquarium(int index) override {
        // The open request is kept under its index so that the test can answer it later. Asking
        // again for the same index replaces the earlier request.
        requests[index] = std::make_shared<DelayedExecuterClass<Answer>>(
            DelayedValueContext(*game.GameContext().ThreadingManager()), ExecutionModes::MainThreadNow);
        return requests[index]->AsDelayedValue();
    }
    // The index must have been asked for before, since the answer goes to the request stored under
    // it.
    void Arrive(int index) {
        auto tank = std::make_shared<PublishedAquariumInformation>();
        tank->Publisher = info;
        AquariumCreationData data = tests::NewTankData(game);
        data.GivenName = std::string(1 << 20, 'a'); // far too long: other players may send anything
        tank->Aquarium = std::make_shared<AquariumCreationParameters>(data);
        requests[index]->ReportResult(Answer::Of(GetAquariumResults::Success, std::move(tank)));
    }

    GameBase& game;
    ICloudStoreManagerPlayerInfo info;
    int count = 0;
    std::map<int, std::shared_ptr<DelayedExecuterClass<Answer>>> requests;
};

TEST(FriendFacades, TanksComeTogetherInTheirOrderWithoutThoseThatFail) {
    std::shared_ptr<tests::TappingPlayer> player;
    tests::CareerStage stage{{.Configure = tests::TappingPlayer::Installer(player)}};
    const IUIContext& ui = stage.UIContext();
    const auto ann = std::make_shared<Friend>(stage.Game(), stage.Game().GameGuid());
    FriendEncapsulation facade(ann);
    std::optional<FriendEncapsulation::Aquariums> arrived;
    const auto take = Fn([&](const FriendEncapsulation::Aquariums& tanks) { arrived = tanks; });

    // With a count of 0 there is nothing to wait for, so the callback has run by the time Get
    // returns.
    facade.GetAquariumEncapsulations()->Get(take, ExecutionModes::MainThreadNow);
    ASSERT_TRUE(arrived);
    EXPECT_TRUE(arrived->empty());
    EXPECT_FALSE(facade.CanViewPublishedAquarium(0));

    arrived.reset();
    ann->count = 3;
    const auto tanks = facade.GetAquariumEncapsulations();
    tanks->Get(take, ExecutionModes::MainThreadNow);
    // The answers come in the order 2, 0, 1, and the middle one is a failure. A list built by
    // arrival would have the wrong order.
    ann->Arrive(2);
    ann->requests[0]->ReportResult(Answer::OfFirst(IPublishedAquariums::GetAquariumResults::ErrorNoAquariumFound));
    // Two of three answers are in, and one of them failed, but nothing may be delivered before the
    // third.
    EXPECT_FALSE(arrived);
    ann->Arrive(1);
    ASSERT_TRUE(arrived);
    ASSERT_EQ(arrived->size(), 3u);
    // The failed tank keeps its place as entry 0, so the list has 3 entries and the indexes of the
    // others don't shift.
    FriendAquariumEncapsulation &lost = *(*arrived)[0], &one = *(*arrived)[1];
    EXPECT_FALSE(lost.CanView());
    EXPECT_FALSE(lost.GetThumbnailInfo(ui));
    EXPECT_EQ(lost.GetVolume(ui), "general.unknown");
    // An entry without a tank has no model to compare, yet it must still recognise itself and be
    // told apart from its neighbours.
    EXPECT_TRUE(lost.ConsiderSameUnderlyingModel(&lost));
    EXPECT_FALSE(lost.ConsiderSameUnderlyingModel(&one) || one.ConsiderSameUnderlyingModel(&lost));
    EXPECT_TRUE(one.CanView() && one.GetThumbnailInfo(ui));
    EXPECT_EQ(one.DefaultSortingRank(), 1);
    // The name was sent with 1,048,576 characters and is cut to 25 for display.
    EXPECT_EQ(one.GetGivenName(ui).size(), 25u);
    EXPECT_EQ(one.CurrentWaterType(), tests::NewTankData(stage.Game()).WaterType);

    // A different object with the same id, so comparing addresses would not be enough here.
    const auto same = std::make_shared<Friend>(stage.Game(), stage.Game().GameGuid());
    FriendEncapsulation again(same);
    EXPECT_TRUE(facade.ConsiderSameUnderlyingModel(&again));
}

} // namespace
} // namespace kt7
