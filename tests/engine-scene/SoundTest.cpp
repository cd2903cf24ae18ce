/*
 * Listens to the samples that a silent sound device would have played and checks when effects, sea
 * and bubbles can be heard. Each test changes the settings or the scene, runs frames so that the
 * sound can follow, and then asks Hears for the loudest sample. Music is off throughout, so that
 * it can't hide a silence that is expected.
 */
#include "platform/sound/Sound.h"
#include "support/engine/SceneStage.h"

#include <gtest/gtest.h>

#include <cmath>

namespace Shoalcore {
namespace {

using namespace platform;

// The stage is a member, so it is built before the device opens and destroyed after the device
// closes.
class SceneSoundTest : public testing::Test {
protected:
    SceneSoundTest() { platform::Sound::Open(SoundDevice::Silent); }
    ~SceneSoundTest() override { platform::Sound::Close(); }

    SceneSound& Sounds() { return stage_.Manager().Sound(); }
    // Takes the peak over all frames it runs, so the fading rest of an earlier sound counts as
    // heard too. Callers that expect silence first run some frames.
    bool Hears(int frames = 12) {
        float loudest = 0;
        for (int i = 0; i < frames; ++i) {
            stage_.Run();
            for (const float sample : platform::Sound::Heard()) loudest = std::max(loudest, std::abs(sample));
        }
        return loudest > 0.001f;
    }

    tests::SceneStage stage_;
};

TEST_F(SceneSoundTest, PlaysEffectsAsThePlayerWantsThem) {
    for (const auto& [master, effects, heard] :
         {std::tuple(1.0f, 1.0f, true), {1.0f, 0.0f, false}, {0.0f, 1.0f, false}}) {
        Sounds().Set(
            {.MasterVolume = master, .SfxVolume = effects, .MusicOption = MusicPlayOption::MusicPlayOptionNone});
        EXPECT_FALSE(Hears());
        Sounds().PlayManaged(SfxType::Coins);
        EXPECT_EQ(Hears(), heard) << master << " " << effects;
        // Lets the coins die away, since the next round starts by expecting silence.
        stage_.Run(180);
    }
}

TEST_F(SceneSoundTest, SeaIsHeardInHabitatsUntilAPause) {
    SoundValues values{.MasterVolume = 1, .SfxVolume = 1, .MusicOption = MusicPlayOption::MusicPlayOptionNone};
    values.PlayUnderwaterSound = true;
    Sounds().Set(values);
    EXPECT_FALSE(Hears()) << "a tank";
    tests::SeaBox& sea = tests::SeaBox::Create();
    // The stage starts with a tank, which has to go before the sea box takes its place.
    stage_.Manager().Scenes().SetAquariumOrHabitat(nullptr);
    stage_.Manager().SetCurrentAquarium(&sea);
    Sounds().Refresh();
    EXPECT_TRUE(Hears(60));
    sea.Pause(true);
    Sounds().Refresh();
    stage_.Run(30);
    EXPECT_FALSE(Hears());
}

TEST_F(SceneSoundTest, BubblesAreHeardWhileTheTankHasSomeAndRuns) {
    tests::BlockDecoration& stone = tests::BlockDecoration::Create(4, {}, &stage_.Shown());
    stone.Classes = DecoClass::Bubbles;
    stage_.Shown().AddDecoration(stone);
    const SoundValues loud{.MasterVolume = 1,
                           .SfxVolume = 1,
                           .MusicOption = MusicPlayOption::MusicPlayOptionNone,
                           .PlayBubbleSound = true};
    SoundValues off = loud, silent = loud, muted = loud;
    off.PlayBubbleSound = false;
    silent.BubblesVolume = 0;
    muted.MasterVolume = 0;
    // Returns to loud before each silencing value, so that every silence starts from bubbles that
    // were audible.
    for (const auto& [values, heard] :
         {std::pair(loud, true), {off, false}, {loud, true}, {silent, false}, {loud, true}, {muted, false}}) {
        Sounds().Set(values);
        stage_.Run(30);
        EXPECT_EQ(Hears(60), heard);
    }
    Sounds().Set(loud);
    stage_.Manager().SetPauseSimulation(true);
    Sounds().Refresh();
    stage_.Run(30);
    EXPECT_FALSE(Hears());
    stage_.Manager().SetPauseSimulation(false);
    Sounds().Refresh();
    EXPECT_TRUE(Hears(60));
    stage_.Manager().Scenes().SetAquariumOrHabitat(nullptr);
    stage_.Run(30);
    EXPECT_FALSE(Hears()) << "no tank";
}

} // namespace
} // namespace Shoalcore
