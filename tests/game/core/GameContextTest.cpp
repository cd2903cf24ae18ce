/*
 * Checks how the game context packs the states of its managers into one save and hands them back,
 * even if one manager fails or the save is old or cut short. Each session stands for one run of
 * the program and shares nothing with the next but the saved bytes. The tests set states and moods
 * on the managers directly, then go through the context to save or load.
 */
#include "contracts/creatures/IGivenNameManager.h"
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"
#include "game/core/GameContextImpl.h"
#include "support/core/CoreManagers.h"
#include "support/game/AdManagerStandIn.h"
#include "support/game/IAPManagerDummy.h"
#include "support/game/ServiceStandIns.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

// Throws affects both saving and loading, Refuses only loading, and TalksTooMuch only saving.
enum class Mood { Fine, Throws, Refuses, TalksTooMuch };

// A manager that can fail when its state is saved or loaded.
template <class TManager>
struct Moody final : TManager {
    Bytes Persist() override {
        if (mood == Mood::Throws) throw std::runtime_error("no state");
        return mood == Mood::TalksTooMuch ? Bytes(3'000'000) : state;
    }
    // Both failures return before the assignment, so a failed load leaves the state as it was.
    Result<> Unpersist(const Bytes& persistedValue) override {
        if (mood == Mood::Throws) throw std::runtime_error("no state");
        if (mood == Mood::Refuses) return Result<>::Fail("refused");
        state = persistedValue;
        return Result<>::SUCCESS;
    }
    Bytes state;
    Mood mood = Mood::Fine;
};
struct ReviewManager : SavedBlock<IReviewManager> {
    void PlayGame(IGame&) override {}
    void StopPlayingGame(IGame&) override {}
};

// The managers during one run of the program.
struct Session {
    // Runs after the member initializers, so the context already exists when the managers are
    // registered. The tests therefore need it to look them up later than in Create.
    Session() {
        managers.injection.Register<IIAPManager>(purchases);
        managers.injection.Register<IAdManager>(adverts);
        managers.injection.Register<IReviewManager>(review);
    }
    // Delegates first, so that the managers are registered before the save is loaded.
    explicit Session(const Bytes& save) : Session() { EXPECT_TRUE(context->Unpersist(save).Success()); }

    tests::CoreManagers managers;
    // Kept by concrete type, so that tests can reach state and mood behind the interface.
    std::shared_ptr<Moody<tests::IAPManagerDummy>> purchases = std::make_shared<Moody<tests::IAPManagerDummy>>();
    std::shared_ptr<Moody<tests::AdManagerStandIn>> adverts = std::make_shared<Moody<tests::AdManagerStandIn>>();
    std::shared_ptr<Moody<ReviewManager>> review = std::make_shared<Moody<ReviewManager>>();
    std::unique_ptr<GameContextImpl> context = GameContextImpl::Create(managers.injection);
};

Bytes FirstSave() {
    Session session;
    session.purchases->state = {1};
    session.adverts->state = {2};
    session.review->state = {3};
    return session.context->Persist();
}

TEST(GameContext, AFailingManagerKeepsItsStateAndHarmsNoOther) {
    const tests::RecordingLog log;
    const Bytes first = FirstSave();
    const std::pair<Mood, Mood> cases[] = {{Mood::Throws, Mood::Fine},
                                           {Mood::Refuses, Mood::Fine},
                                           {Mood::Fine, Mood::Throws},
                                           {Mood::Fine, Mood::TalksTooMuch}};
    for (const auto& [whenLoading, whenSaving] : cases) {
        SCOPED_TRACE(testing::PrintToString(whenLoading) + testing::PrintToString(whenSaving));
        // Outlives the inner block, so that the next session can learn the states only from these
        // bytes.
        Bytes second;
        {
            Session session;
            session.purchases->mood = whenLoading;
            EXPECT_EQ(session.context->Unpersist(first).Success(), whenLoading == Mood::Fine);
            EXPECT_EQ(session.adverts->state, Bytes{2});
            EXPECT_EQ(session.review->state, Bytes{3});
            // This state is lost: the manager failed to load before, or fails to save now.
            session.purchases->state = {9};
            session.review->state = {4};
            session.purchases->mood = whenSaving;
            second = session.context->Persist();
        }
        // The purchases must come back as {1}, the last state loaded or carried over from the
        // first save, and not as {9}. The review manager didn't fail, so its change from {3} to
        // {4} must survive.
        const Session session(second);
        EXPECT_EQ(session.purchases->state, Bytes{1});
        EXPECT_EQ(session.adverts->state, Bytes{2});
        EXPECT_EQ(session.review->state, Bytes{4});
    }
    // One entry for each case, since the purchases fail exactly once in each, either on loading or
    // on saving.
    EXPECT_EQ(log.Count("purchases"), 4);
}

TEST(GameContext, ReadsOlderAndDamagedStates) {
    ConverterToBytesBasedOnBinaryWriter writer;
    for (const Bytes& block : {Bytes{}, Bytes{}, Bytes{5}, Bytes{6}, Bytes{}, Bytes{}})
        writer.WriteBytesOrThrow(block, AllowedLength(1));
    // The oldest format has no version, no marker and no state of the review manager.
    const Bytes oldest = writer.GetBytesAndCleanup().Value();
    // Starts with {1}, {2} and {3}, so that a state which the oldest format lacks can be seen to
    // stay.
    Session session(FirstSave());
    EXPECT_TRUE(session.context->Unpersist(oldest).Success());
    EXPECT_EQ(session.purchases->state, Bytes{5});
    EXPECT_EQ(session.adverts->state, Bytes{6});
    EXPECT_EQ(session.review->state, Bytes{3});

    const tests::RecordingLog log;
    // Ends within the first block, which should have five bytes.
    const Bytes cut = {1, 0, 5, 0, 0, 0, 'a', 254, 217, 12};
    const Result<> result = session.context->Unpersist(cut);
    EXPECT_EQ(result.Exception().UseCase(), ErrorUseCases::GameStorage);
    // Still the value from the oldest save: a load that fails must not change this manager.
    EXPECT_EQ(session.purchases->state, Bytes{5});

    EXPECT_TRUE(session.context->Unpersist({}).Success()); // an empty block, as new games have it, resets all managers
    EXPECT_EQ(session.purchases->state, Bytes{});
    // The {3} outlasted the oldest save, but an empty block must clear it.
    EXPECT_EQ(session.review->state, Bytes{});
}

} // namespace
} // namespace kt7
