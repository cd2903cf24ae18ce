/*
 * Checks how the tutorial's progress is kept, saved and read back, and that the table of steps is
 * sound. States are written and read as bytes, both by TutorialState itself and by a small writer
 * that can produce the layouts of versions 0 to 5. Damaged bytes must leave the state of a new
 * player. The last test needs no state: it follows the links between the steps.
 */
#include "ui/tutorial/TutorialState.h"

#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"
#include "support/platform/RecordingLog.h"
#include "ui/tutorial/TutorialSteps.h"

#include <gtest/gtest.h>

#include <functional>

namespace kt7 {
namespace {

using enum TutorialTypes;
using Marks = TutorialHighlightTypes;
using States = TutorialHighlightStates;

// Describes a save whose parts can be set freely, even to values that don't fit together. The
// lists run in parallel: Finished[i] and Enabled[i] belong to Steps[i], and States[i] belongs to
// Marks[i].
struct Saved {
    uint8_t Version = 5;
    std::vector<int32_t> Steps = {};
    Bytes Finished = {}, Enabled = {};
    std::vector<int32_t> Marks = {};
    Bytes States = {};

    // Writes a list only if the version has it: version 0 ends after Finished, version 1 adds
    // Enabled, and version 2 adds the marks and their states. Versions 3 to 5 have the layout of
    // version 2.
    Bytes Write() const {
        ConverterToBytesBasedOnBinaryWriter writer;
        writer.WriteByteOrThrow(Version);
        writer.WriteIntsOrThrow(Steps, AllowedLength::Any);
        writer.WriteBytesOrThrow(Finished, AllowedLength::Any);
        if (Version >= 1) writer.WriteBytesOrThrow(Enabled, AllowedLength::Any);
        if (Version >= 2) writer.WriteIntsOrThrow(Marks, AllowedLength::Any);
        if (Version >= 2) writer.WriteBytesOrThrow(States, AllowedLength::Any);
        return writer.GetBytesAndCleanup().Value();
    }
};

int32_t Number(auto value) { return static_cast<int32_t>(value); }

TEST(TutorialState, KeepsWhatThePlayerHasDone) {
    TutorialState state;
    EXPECT_FALSE(state.IsFinished(EnterAquariumList));
    EXPECT_TRUE(state.IsEnabled(EnterAquariumList));
    EXPECT_FALSE(state.IsEnabled(FeatureXBreed)) << "others enable it";
    // Steps that were removed count as finished even in a new state, so nothing waits for them.
    EXPECT_TRUE(state.IsFinished(REMOVED_BeautyValue));
    state.Enable(FeatureXBreed);
    state.Finish(FeatureXBreed);
    // The mark is set to Finished before its step ends. Finishing the step must then not turn it
    // back to Shown, which is checked below.
    state.SetHighlight(Marks::FeatureRecolor, States::Finished);
    state.Finish(FeatureRecolor);

    TutorialState again;
    // Gives the second state something of its own, to show that reading replaces the content
    // instead of adding to it.
    again.Finish(TimeWarp);
    EXPECT_TRUE(again.Unpersist(state.Persist()));
    EXPECT_FALSE(again.IsFinished(TimeWarp)) << "that was another game's";
    EXPECT_TRUE(again.IsFinished(FeatureXBreed) && again.IsEnabled(FeatureXBreed));
    EXPECT_EQ(again.Highlight(Marks::FeatureXBreed), States::Shown);
    EXPECT_EQ(again.Highlight(Marks::FeatureCollection_IsFinishedInExtraCode), States::Shown);
    EXPECT_EQ(again.Highlight(Marks::FeatureRecolor), States::Finished) << "visited before";
    EXPECT_EQ(again.Highlight(Marks::FeatureSaltwater_IsFinishedInExtraCode), States::NotShown);
    // Saving what was read gives the same bytes, so nothing is lost or reordered on the way.
    EXPECT_EQ(again.Persist(), state.Persist());
}

TEST(TutorialState, ReadsEarlierVersions) {
    const auto read = [](const Saved& saved) {
        TutorialState state;
        EXPECT_TRUE(state.Unpersist(saved.Write())) << int{saved.Version};
        return state;
    };
    // The save names a step that was removed and the unknown number 4711, neither of which may
    // make reading fail. BuyDeco is listed but not finished and must stay so.
    for (const uint8_t version : {0, 1, 2, 3, 4, 5}) {
        const TutorialState state = read({.Version = version,
                                          .Steps = {Number(LevelUp), Number(REMOVED_SelectFish), 4711, Number(BuyDeco)},
                                          .Finished = {1, 1, 1, 0},
                                          .Enabled = {1, 1, 1, 1},
                                          .Marks = {Number(Marks::FeatureXBreed), 4711},
                                          .States = {2, 2}});
        EXPECT_TRUE(state.IsFinished(LevelUp));
        EXPECT_FALSE(state.IsFinished(BuyDeco));
        // These four steps aren't in the save; whether they count as finished follows from its
        // version. Version 2 has all four finished, version 3 just ThreeDMode and
        // AutomaticGamePoints, and version 5 none. The conversion to int is for the message, as a
        // uint8_t would be printed as a character.
        EXPECT_EQ(state.IsFinished(EnterTimeWarp), version < 3) << int{version};
        EXPECT_EQ(state.IsFinished(ThreeDMode), version < 4) << int{version};
        EXPECT_EQ(state.IsFinished(AutomaticGamePoints), version < 5) << int{version};
        EXPECT_EQ(state.IsFinished(FeatureXBreedInfo), version == 2) << int{version};
    }
    // A step that was never finished highlights nothing.
    const TutorialState locked =
        read({.Version = 1, .Steps = {Number(FeatureLights)}, .Finished = {0}, .Enabled = {0}});
    // Version 1 holds no marks, so they have to be derived from the steps.
    EXPECT_EQ(locked.Highlight(Marks::FeaturesLights), States::NotShown);
}

TEST(TutorialState, DamagedOnesAreThoseOfANewPlayer) {
    Saved good{.Steps = {Number(LevelUp)}, .Finished = {1}, .Enabled = {1}};
    // Changes a copy, so each case differs from the good save in one respect.
    const auto with = [&good](const std::function<void(Saved&)>& change) {
        Saved saved = good;
        change(saved);
        return saved.Write();
    };
    Bytes cut = good.Write();
    cut.resize(cut.size() - 3);
    const std::pair<const char*, Bytes> cases[] = {
        {"cut short", cut},
        {"an unknown version", with([](Saved& saved) { saved.Version = 6; })},
        {"too long", with([](Saved& saved) { saved.Steps.resize(1025); })},
        {"fewer enabled than finished", with([](Saved& saved) { saved.Enabled.clear(); })},
    };
    tests::RecordingLog log;
    for (const auto& [name, bytes] : cases) {
        TutorialState state;
        EXPECT_FALSE(state.Unpersist(bytes)) << name;
        // The good save has this step finished, so a state that kept part of a refused save would
        // show here.
        EXPECT_FALSE(state.IsFinished(LevelUp)) << name;
    }
    EXPECT_FALSE(TutorialState().Unpersist({}));
    // One message for each of the four cases. Empty data is refused as well but adds no message.
    EXPECT_EQ(log.Count("unreadable"), 4);
}

// Every step must have a way to end, and must be reachable.
TEST(TutorialSteps, LeadOn) {
    for (const TutorialStep& step : TutorialSteps()) {
        SCOPED_TRACE(platform::EnumName(step.Type));
        // Compares two conditions, so it fails both if an internal step has a text and if another
        // step has none.
        EXPECT_EQ(step.Style == TutorialStyles::InternalOnlyArbitraryAction, step.Says.Large == nullptr);
        EXPECT_TRUE(step.After == None || FindTutorialStep(step.After));
        // A step ends by a condition, a window, a HUD, a gesture, its own button or code elsewhere.
        const bool ends = step.IsDone || step.IsMissed || step.IsIdle || step.DoneOnWindow || step.DoneOnHud ||
                          step.Tracks.Start || step.Style == TutorialStyles::InfoMessage ||
                          platform::EnumName(step.Type).ends_with("InExtraCode");
        EXPECT_TRUE(ends);
        int steps = 0;
        // Follows After back to the beginning. A step that waits for itself, directly or through
        // others, would go round for ever, so the count stops at 100 and fails.
        for (const TutorialStep* at = &step; at && steps < 100; at = FindTutorialStep(at->After)) ++steps;
        EXPECT_LT(steps, 100) << "it waits for itself";
    }
}

} // namespace
} // namespace kt7
