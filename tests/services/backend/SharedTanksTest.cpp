/*
 * Lets several players publish, visit and withdraw tanks through one Sea, which carries their
 * requests and holds the time they share. Each player acts within Play, where Await turns a
 * request to the cloud into its result. Tests disturb the traffic through sea.Wire->Instead, which
 * is given the real answer and may put another in its place, and they read in sea.Wire->Sent what
 * was sent.
 */
#include "contracts/managers/ISupportManager.h"
#include "contracts/managers/PlayerInfo.h"
#include "game/core/GameHost.h"
#include "game/friends/Friends.h"
#include "support/platform/RecordingLog.h"
#include "support/services/Sea.h"

#include <gtest/gtest.h>

// Players show their tanks to each other, and nobody touches those of others.
namespace kt7 {
namespace {

using tests::Player;
using tests::Sea;
using Visits = ICloudStoreManagerGetAquariumResults;

struct SharedTanks : testing::Test {
    // All that is online of the player.
    size_t Online(const Guid& game) {
        size_t count = 0;
        visitor.Play([&] {
            const auto player = ICloudStoreManagerPlayerInfo::FromGameId(game);
            count = visitor.Await(visitor.Cloud().GetAquariumsFromUser(player)).BlobNames.size();
        });
        return count;
    }

    Sea sea;
    Player owner{sea}, visitor{sea};
};

// With each answer lost in turn, and a restart after it. In the end nothing is online that its owner can't withdraw.
TEST_F(SharedTanks, AreFoundUntilTheirOwnerWithdrawsThem) {
    for (int lost = -1; lost < 3; ++lost) {
        SCOPED_TRACE(testing::Message() << "answer " << lost << " is lost");
        Player owner(sea);
        int left = lost;
        // Counts the answers down: with lost = 1 the first one passes, the second is lost, and the
        // later ones pass because left is negative by then. With -1 none is lost. The real answer
        // exists already when it is dropped, so the server has done its work and only the player
        // doesn't know. left is captured by reference, so the steps below can set it anew.
        sea.Wire->Instead = [&left](const HttpAnswer&) {
            return left-- == 0 ? std::optional(HttpAnswer{.Error = "lost"}) : std::nullopt;
        };
        std::string code;
        Guid game;
        owner.Play([&] {
            tests::OwnTank(owner.Game());
            game = owner.Game().GameGuid();
            static_cast<void>(owner.Publish());
            // Publishing may have taken fewer answers than lost. Without this line the loss could
            // still strike in a later step.
            left = -1;
        });
        owner.Play([&] {
            EXPECT_TRUE(owner.Publish()); // again, or in place of the first one
            code = owner.Tank().ServerAssignedPublicationIdUserFacing();
        });
        EXPECT_EQ(Online(game), 1u);
        visitor.Play([&] {
            const GetAquariumResult byCode = visitor.Await(visitor.Cloud().GetAquariumByServerId(code));
            ASSERT_EQ(byCode.Result, Visits::Success);
            EXPECT_EQ(byCode.Aquarium->Publisher.GameId, game);
            EXPECT_TRUE(byCode.Aquarium->Create(visitor.Game(), false));
        });
        owner.Play([&] {
            EXPECT_TRUE(owner.Tank().MightBeOnline());
            left = lost == 2 ? 0 : -1;
            // The second attempt runs only if the first reports a failure. In the round with lost
            // = 2 the first answer is dropped, so the repetition has to succeed although the tank
            // may already be gone from the server.
            EXPECT_TRUE(owner.Unpublish() || owner.Unpublish());
            EXPECT_FALSE(owner.Tank().MightBeOnline());
        });
        EXPECT_EQ(Online(game), 0u);
        visitor.Play([&] {
            EXPECT_EQ(visitor.Await(visitor.Cloud().GetAquariumByServerId(code)).Result, Visits::ErrorNoAquariumFound);
        });
    }
}

TEST_F(SharedTanks, EndAfterAMonthAndAreListedForFriends) {
    Guid game;
    owner.Play([&] {
        tests::OwnTank(owner.Game());
        game = owner.Game().GameGuid();
        EXPECT_TRUE(owner.Publish());
    });
    visitor.Play([&] {
        Friend other(visitor.Game(), {game});
        // The first call only starts the search and returns an empty list. The answer needs some
        // time on the stage.
        EXPECT_EQ(other.PublishedAquariums()->AquariumCount(), 0); // the search begins
        visitor.Stage->Play(0.2);
        const auto tanks = other.PublishedAquariums();
        ASSERT_EQ(tanks->AquariumCount(), 1);
        IPublishedAquariums::Answer fetched;
        tanks->GetPublishedAquarium(0)->Get(Fn([&](const IPublishedAquariums::Answer& answer) { fetched = answer; }),
                                            ExecutionModes::MainThreadNow);
        visitor.Stage->Play(0.2);
        EXPECT_TRUE(fetched.Value2());
        const size_t sent = sea.Wire->Sent.size();
        // The number of sent requests must not grow, which shows that the second call is served
        // from memory.
        static_cast<void>(tanks->GetPublishedAquarium(0)); // kept
        EXPECT_EQ(sea.Wire->Sent.size(), sent);
    });
    // 32 days, longer than any month.
    sea.Now += 32 * 86'400;
    EXPECT_EQ(Online(game), 0u);
}

// A stranger with the same settings who knows the GUID, which each published tank tells.
TEST_F(SharedTanks, BelongToWhoeverSentThemFirst) {
    Guid game;
    std::string blob, support;
    owner.Play([&] {
        tests::OwnTank(owner.Game());
        game = owner.Game().GameGuid();
        EXPECT_TRUE(owner.Publish());
        using Results = ICloudStoreManagerOpenSupportCaseResults;
        EXPECT_EQ(owner.Await(owner.Cloud().OpenSupportCase(owner.Game())), Results::Success);
        // The code is the GUID and the number of the case. It can be put together only now,
        // because the number comes with opening the case.
        support = game.ToString() + ":" + std::to_string(owner.Game().GetSupportContext().CaseId);
    });
    visitor.Play([&] {
        tests::OwnTank(visitor.Game());
        visitor.Game().SetGameGuid(game);
        EXPECT_FALSE(visitor.Publish());
        EXPECT_FALSE(visitor.Unpublish());
        EXPECT_EQ(visitor.Await(visitor.Cloud().OpenSupportCase(visitor.Game())),
                  ICloudStoreManagerOpenSupportCaseResults::E_External);
        EXPECT_EQ(visitor.Await(visitor.Cloud().DeleteUserData(visitor.Game())),
                  ICloudStoreManagerDeleteUserDataResults::ErrorWithResultFromServer);
        EXPECT_EQ(visitor.Await(visitor.Cloud().LoadSupportSave(support)).Result,
                  ICloudStoreManagerLoadSupportSaveResults::ErrorExternal);
        // Gives the visitor an identity of his own again, because Online asks through him.
        visitor.Game().SetGameGuid(Guid::New());
    });
    EXPECT_EQ(Online(game), 1u);
    Player helper(sea, true);
    helper.Play([&] { EXPECT_TRUE(helper.Await(helper.Cloud().LoadSupportSave(support)).Game); });

    owner.Play([&] { owner.Game().StartAnotherNewGame(); }); // under another GUID, with the same key
    owner.Play([&] {
        EXPECT_NE(owner.Game().GameGuid(), game);
        // The game has a new GUID, but the deletion also reaches the tank and the support save of
        // the earlier game. What counts is the key that sent them, not the current GUID.
        EXPECT_EQ(owner.Await(owner.Cloud().DeleteUserData(owner.Game())),
                  ICloudStoreManagerDeleteUserDataResults::Success);
    });
    EXPECT_EQ(Online(game), 0u);
    helper.Play([&] { EXPECT_FALSE(helper.Await(helper.Cloud().LoadSupportSave(support)).Game); });
}

// What comes back in place of the real answer, and the codes that operations on functions and on blobs make of it.
TEST_F(SharedTanks, AnswerWithACodeWhateverComesBack) {
    const tests::RecordingLog log;
    using Deletions = ICloudStoreManagerDeleteUserDataResults;
    const auto body = [](const std::string& text, HttpHeaders headers = {}) {
        return HttpAnswer{.Status = 200, .Headers = std::move(headers), .Body = {text.begin(), text.end()}};
    };
    struct Row {
        const char* Name;
        std::function<HttpAnswer(const HttpAnswer& real)> Instead;
        Deletions Deletion;
        Visits Visit;
    };
    // The unsigned record of another game yields ErrorWrongResultObject and not ErrorServerHash,
    // so a deletion compares the contents before the signature. Visits need no signature: in the
    // last two rows the real text is accepted, and it says that there is no tank with this code.
    const Row rows[] = {
        {"none", [](const auto&) { return HttpAnswer{.Error = "none"}; }, Deletions::ErrorExternal,
         Visits::ErrorExternal},
        {"404", [](const auto&) { return HttpAnswer{.Status = 404}; }, Deletions::ErrorExternal, Visits::ErrorExternal},
        {"empty", [&](const auto&) { return body(""); }, Deletions::ErrorInvalidOutput, Visits::ErrorExternal},
        {"no JSON", [&](const auto&) { return body("<html>"); }, Deletions::ErrorInvalidOutput, Visits::ErrorExternal},
        {"another record", [&](const auto&) { return body("{\"Result\":0,\"GameId\":\"a\",\"LatestCaseId\":1}"); },
         Deletions::ErrorWrongResultObject, Visits::ErrorExternal},
        {"no signature", [&](const HttpAnswer& real) { return body(real.Text()); }, Deletions::ErrorServerHash,
         Visits::ErrorNoAquariumFound},
        {"another signature",
         [&](const HttpAnswer& real) {
             return body(real.Text(), {{"x-qv-hash", "AAAA"}});
         },
         Deletions::ErrorServerHash, Visits::ErrorNoAquariumFound},
    };
    owner.Play([&] {
        for (const Row& row : rows) {
            SCOPED_TRACE(row.Name);
            sea.Wire->Instead = [&row](const HttpAnswer& real) { return std::optional(row.Instead(real)); };
            EXPECT_EQ(owner.Await(owner.Cloud().DeleteUserData(owner.Game())), row.Deletion);
            EXPECT_EQ(owner.Await(owner.Cloud().GetAquariumByServerId("AAAA")).Result, row.Visit);
        }
        // Cleared so that the check below sees only the next request. The result has to come from
        // the game itself, as nothing is sent.
        sea.Wire->Sent.clear();
        EXPECT_EQ(owner.Await(owner.Cloud().GetAquariumByServerId("A'A")).Result, Visits::ErrorNoAquariumFound);
        EXPECT_TRUE(sea.Wire->Sent.empty()); // such codes enter no address
        owner.Stage->Engine().IsOnline().Set(false);
        // Without a connection the call returns nothing that could be awaited, so callers have to
        // check for this first.
        EXPECT_FALSE(owner.Cloud().GetRandomAquarium());
    });
}

} // namespace
} // namespace kt7
