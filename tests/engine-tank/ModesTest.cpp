#include "engine-tank/TankStage.h"

using namespace platform;
using namespace Shoalcore;
using namespace tests;

namespace {

// What the tank does when a mode is left and entered, one letter for each step.
// Ground: E the gravel's brush appears, e disappears, U paintable items are no longer marked, X carpets are destroyed,
// G they grow again.
// Leaving: b fish drop their plans, r fish move to new places before they are seen again, c the camera of the room
// returns.
// Entering: s fish are shown, h hidden, f food is removed, P the game is paused, p it runs, m plants move, d
// decorations are hidden.
struct ModeRow {
    AquariumMode mode;
    const char *leavingGround, *leaving, *enteringGround, *entering;
};

using enum AquariumMode;
constexpr ModeRow rows[] = {
    {Playing, "", "", "XG", "spm"},
    {Photo, "", "c", "XG", "spm"},
    {EditGravel, "e", "br", "XE", "hf"},
    {EditBackground, "", "r", "", "h"},
    {EditDecoration, "", "br", "X", "hf"},
    {EditScattered, "eU", "b", "GE", "hf"},
    {EditCreatures, "", "b", "", "sfPd"},
    {EditSpotlights, "", "", "G", "spm"},
    {Thumbnail, "", "", "G", "hf"},
    {ThumbnailRound, "", "", "", "hf"},
    {EditScatteredKT7, "eU", "b", "Ge", "hf"},
};

bool Has(const char* letters, char one) { return std::string_view(letters).find(one) != std::string_view::npos; }

std::string LettersOf(const std::vector<std::string>& calls) {
    static const std::map<std::string_view, char> letters{{"Edit", 'E'},
                                                          {"EditEnd", 'e'},
                                                          {"UnselectScattered", 'U'},
                                                          {"DestroyScatteredSurfaces", 'X'},
                                                          {"ComputeScatteredSurfaces", 'G'}};
    std::string found;
    for (const std::string& call : calls)
        if (const auto letter = letters.find(call); letter != letters.end()) found += letter->second;
    return found;
}

} // namespace

TEST(TankModes, EachChangeFollowsTheTable) {
    TankStage stage;
    Aquarium& tank = stage.Show();
    BlockDecoration &stone = BlockDecoration::Create(4), &plant = BlockDecoration::Create(4);
    plant.Classes = DecoClass::Plant;
    tank.AddDecoration(stone), tank.AddDecoration(plant);
    BallFish& fish = BallFish::Create(2, nullptr, 1);
    tank.AddCreature(fish);
    auto& ground = dynamic_cast<FlatGravel&>(*tank.gravel());
    StageFood flake;
    int changes = 0;
    for (const ModeRow& from : rows)
        for (const ModeRow& to : rows) {
            if (to.mode == from.mode) continue;
            SCOPED_TRACE(EnumName(from.mode) + " to " + EnumName(to.mode));
            tank.SetMode(Playing);
            tank.SetMode(from.mode);
            const bool wasPaused = changes++ % 2 == 0;
            stage.Manager->SetPauseSimulation(wasPaused);
            stage.Manager->Calls.clear(), ground.Calls.clear(), stone.Calls.clear(), plant.Calls.clear();
            stage.Manager->Food[&fish] = &flake;
            const Vector3 middle(0.5f, 0.25f, 0);
            fish.MovePosition(middle);
            fish.Target = AxisX;

            tank.SetMode(to.mode);
            const bool fromPicture = from.mode == Thumbnail || from.mode == ThumbnailRound;
            std::string grounds = from.leavingGround;
            for (const char step : std::string_view(to.enteringGround)) // a thumbnail doesn't change the carpets
                if (!fromPicture || !Has(to.enteringGround, 'G') || (step != 'G' && step != 'X')) grounds += step;
            EXPECT_EQ(LettersOf(ground.Calls), grounds);
            const bool moved = Has(from.leaving, 'r') && Has(to.entering, 's');
            EXPECT_EQ(fish.myRigidbody()->Position() != middle, moved);
            EXPECT_EQ(fish.Target.has_value(), !Has(from.leaving, 'b') && !moved);
            EXPECT_EQ(fish.Owner().Active(), Has(to.entering, 's'));
            EXPECT_EQ(stage.Manager->Called("ResetRoomCamera"), Has(from.leaving, 'c'));
            EXPECT_EQ(stage.Manager->Food.empty(), Has(to.entering, 'f'));
            const bool runs = Has(to.entering, 'p') && !fromPicture;
            EXPECT_EQ(stage.Manager->PauseSimulation(), Has(to.entering, 'P') || (wasPaused && !runs));
            EXPECT_EQ(plant.Called("Unfreeze"), Has(to.entering, 'm'));
            EXPECT_EQ(plant.Called("Freeze"), !Has(to.entering, 'm'));
            EXPECT_EQ(stone.Called("HideGfx"), Has(to.entering, 'd'));
            EXPECT_EQ(stone.Called("ShowGfx"), from.mode == EditGravel || from.mode == EditCreatures);
            EXPECT_TRUE(stage.Manager->Called("RefreshCameraAfterModeChange"));

            stage.Manager->Calls.clear();
            tank.SetMode(to.mode);
            EXPECT_TRUE(stage.Manager->Calls.empty()) << "nothing has changed";
        }
    EXPECT_EQ(changes, 110);
}

TEST(TankModes, WhatComesWhileDecorationsAreHiddenIsSeenWithThem) {
    TankStage stage;
    Aquarium& tank = stage.Show();
    tank.SetMode(EditCreatures);
    BlockDecoration& late = BlockDecoration::Create(4);
    tank.AddDecoration(late);
    EXPECT_TRUE(late.Called("HideGfx"));
    tank.SetMode(Playing);
    EXPECT_TRUE(late.Called("ShowGfx"));
    BlockDecoration& next = BlockDecoration::Create(4);
    tank.AddDecoration(next);
    EXPECT_FALSE(next.Called("HideGfx"));
}

// A copy of a stranger's tank can have carpets that take many seconds.
TEST(TankModes, WhatGrowsLongGoesOnInTheNextFrames) {
    TankStage stage;
    Aquarium& tank = stage.Show();
    BlockDecoration& stone = BlockDecoration::Create(4);
    tank.AddDecoration(stone);
    tank.SetMode(EditDecoration);
    stone.FramesToGrow = 4;
    tank.SetMode(Playing);
    EXPECT_EQ(stone.FramesToGrow, 3);
    stage.Run();
    EXPECT_EQ(stone.FramesToGrow, 2);
    tank.SetMode(EditDecoration);
    stage.Run(3);
    EXPECT_EQ(stone.FramesToGrow, 2);
    stone.Calls.clear();
    tank.SetMode(Playing);
    stage.Run(3);
    EXPECT_EQ(stone.FramesToGrow, 0);
    EXPECT_TRUE(stone.Called("ComputeScatteredSurfaces"));
}

// While the player edits decorations or the background, a stone or a rock wall may take the place of a fish. It must
// then move, whichever modes lead back to the game.
TEST(TankModes, FishMakeRoomWhicheverWayLeadsBack) {
    TankStage stage;
    Aquarium& tank = stage.Show();
    BallFish& fish = BallFish::Create(2, nullptr, 1);
    tank.AddCreature(fish);
    const Vector3 middle(0.5f, 0.25f, 0);
    const auto moves = [&](std::initializer_list<AquariumMode> way) {
        fish.MovePosition(middle);
        for (const AquariumMode mode : way) tank.SetMode(mode);
        return fish.myRigidbody()->Position() != middle;
    };
    EXPECT_TRUE(moves({EditDecoration, EditScatteredKT7, Playing}));
    EXPECT_FALSE(moves({EditScatteredKT7, Playing}));
    EXPECT_TRUE(moves({EditBackground, EditScatteredKT7, Thumbnail, EditScatteredKT7, Playing}));
    EXPECT_FALSE(moves({Thumbnail, Playing}));
}
