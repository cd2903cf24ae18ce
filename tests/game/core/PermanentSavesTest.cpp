#include "core/persistence/SaveResults.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameRealRecord.h"
#include "support/game/CareerStage.h"
#include "support/game/FullCareer.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fmt/core.h>
#include <fstream>
#include <map>
#include <sstream>
#include <string>

// Saves that players may still have, in tests/game/saves. They must load for ever: when this fails, a loader is wrong,
// never a save. Each has a text beside it that tells what is in it.
//     NEW_SAVE=2026-12 tests_game --gtest_filter='PermanentSaves.*'    adds one of the present build
namespace kt7 {
namespace {

namespace fs = std::filesystem;
const fs::path saves = fs::path(SOURCE_FOLDER) / "tests/game/saves";

std::string Read(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

// What is in a game, line by line.
class Contents {
public:
    explicit Contents(const GameRealCreationData& d) {
        Line("{} {}, first played in version {}", d.GivenName.value_or("?"), d.Guid.ToString(), d.VersionFirstPlayed);
        Line("level {}, {} points, {} coins, {} diamonds, {} skill points, {} bubbles",
             d.GameLevelOnlyForInformationalPurposes, d.GamePoints.ToString(), d.FundsCoins.ToString(),
             d.FundsDiamonds.ToString(), d.FundsSkillPoints.ToString(), d.FundsBubbles.ToString());
        Line("{} free time warps, {}, feeds {}, cleans {}, bank at {}", d.FreeTimeWarpsLeft,
             platform::EnumName(d.GfxDisplayMode), d.AutomateFeeding, d.AutomateWaterChange,
             platform::EnumName(d.BubblesBank.Level));
        for (const auto& skill : d.SkillsToBeMixedIn.Skills)
            if (skill.CurrentLevelOneBased > 0)
                Line("skill {} {}", platform::EnumName(skill.Type), skill.CurrentLevelOneBased);
        for (const auto& mission : d.MissionsToBeMixedIn.CollectionMissions)
            if (!mission.DateTimeFirstBredUTC.DateTime().IsNever()) Line("collected {}", mission.Target.Id());
        for (const std::string& kind : d.BreedLibrary) Line("crossed {}", kind);
        for (const std::string& kind : d.GravelsToBeMixedIn.Bought) Line("bought {}", kind);

        for (const AquariumCreationData& tank : d.Aquariums) {
            Line("aquarium {}: {} {}, {} filter, clean for {:.0f} s", tank.IdOrNoneForCreateNew.Id(), Named(tank),
                 platform::EnumName(tank.WaterType), platform::EnumName(tank.EquipmentFilterLevel),
                 tank.WaterChangeNeededInSeconds);
            Add(tank.Creatures);
            Add(tank.Decorations);
            for (const auto& item : tank.Backgrounds) Line("  background {}", item.Prototype.Id());
            for (const auto& item : tank.Lights) Line("  light {}", item.Prototype.Id());
            for (const auto& item : tank.Gravels) Line("  gravel {} {}", item.Prototype1.Id(), item.Prototype2.Id());
            for (const auto& item : tank.Scattereds) Line("  scattered {}", item.Prototype.Id());
        }
        for (const NurseryCreationData& nursery : d.Nurseries) {
            Line("nursery: {}", Named(nursery));
            Add(nursery.Creatures);
        }
        for (const StorageCreationData& storage : d.Storages) {
            Line("storage: {}, level {}", Named(storage), platform::EnumName(storage.Level));
            Add(storage.Creatures);
            Add(storage.Decorations);
        }
        for (const HabitatCreationData& habitat : d.Habitats) {
            std::map<std::string, int> kinds;
            for (const CreatureCreationData& creature : habitat.Creatures) ++kinds[creature.Prototype.Id()];
            Line("habitat: {}, {} creatures of {} kinds", Named(habitat), habitat.Creatures.size(), kinds.size());
        }
    }

    std::string Text;

private:
    template <class... T>
    void Line(fmt::format_string<T...> line, T&&... values) {
        Text += fmt::format(line, std::forward<T>(values)...) + "\n";
    }
    template <class T>
    static std::string Named(const T& container) {
        return container.Prototype.Id() + " " + container.GivenName.value_or("?");
    }
    void Add(const std::vector<CreatureCreationData>& creatures) {
        for (const CreatureCreationData& creature : creatures)
            Line("  {} {}: {}, grown {:.2f}, happy {:.2f}, fed {:.2f}{}{}", creature.Prototype.Id(),
                 creature.GivenName.value_or("?"), platform::EnumName(creature.MaturityState),
                 creature.VirtualSizeBetween0And1, creature.HappinessBetween0And1, creature.FedBetween0AndMax,
                 creature.RecolorSpecifications.IsNone() ? "" : ", recoloured",
                 creature.LockState == LockStates::Locked ? ", locked" : "");
    }
    void Add(const std::vector<DecorationCreationData>& decorations) {
        for (const DecorationCreationData& decoration : decorations)
            Line("  {} {:.2f}", decoration.Prototype.Id(), decoration.VirtualSizeBetween0And1);
    }
};

void Add(const std::string& name) {
    tests::CareerStage stage;
    tests::PlayFullCareer(stage);
    ASSERT_EQ(stage.Game().SaveLocally().Value(), SaveResults::Okay);
    const std::string text = Contents(stage.Game().PersistReally()->CreationData).Text;
    fs::create_directories(saves);
    fs::copy_file(stage.Folder() + "/kt7mobile", saves / name);
    std::ofstream(saves / (name + ".txt"), std::ios::binary) << text;
}

// All lines of the text, in their order. Between them may stand what every game was given later, as its storage.
void ExpectHolds(GameReal& game, const std::string& text) {
    std::istringstream present(Contents(game.PersistReally()->CreationData).Text), lines(text);
    std::string line, found;
    while (std::getline(lines, line)) {
        while (std::getline(present, found) && found != line) {
        }
        ASSERT_TRUE(present) << "lost: " << line;
    }
}

TEST(PermanentSaves, LoadForEver) {
    if (const char* const name = std::getenv("NEW_SAVE")) Add(name);
    int count = 0;
    for (const auto& entry : fs::directory_iterator(saves)) {
        if (entry.path().extension() == ".txt") continue;
        SCOPED_TRACE(entry.path().filename());
        ++count;
        // The clock stands before the save, so the game is as it was.
        tests::CareerStage stage{{.Start = false}};
        fs::copy_file(entry.path(), stage.Folder() + "/kt7mobile");
        stage.Start();
        ExpectHolds(stage.Game(), Read(entry.path().string() + ".txt"));
        stage.Restart();
        ExpectHolds(stage.Game(), Read(entry.path().string() + ".txt"));
        stage.Away(30 * 86'400);
        stage.Play(5, 10);
    }
    EXPECT_GT(count, 0);
}

} // namespace
} // namespace kt7
