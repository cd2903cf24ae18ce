/*
 * Checks that kept saves still load with their old content, and that no saved enumeration number
 * has changed its meaning. Contents turns a loaded game into text, and ExpectHolds looks in it for
 * the lines of the text file beside the save, once after the load and once after a restart.
 * MeaningsNow takes the names of numbers from the source code, MeaningsInSaves from numbers.txt,
 * and KeepTheirNumbers compares the two. If NEW_SAVE is set, Add first plays a varied career and
 * writes a save, its text and the extended numbers.txt, so that the loop after it tests the new
 * save too.
 */
#include "contracts/containers/AquariumTypes.h"
#include "contracts/containers/HabitatTypes.h"
#include "contracts/containers/NurseryTypes.h"
#include "contracts/containers/StorageTypes.h"
#include "contracts/windows/ModalWindowTypes.h"
#include "core/persistence/SaveResults.h"
#include "core/persistence/files/File.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storages.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameRealRecord.h"
#include "support/game/CareerStage.h"
#include "support/game/FullCareer.h"
#include "support/game/OwnedTank.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fmt/core.h>
#include <fstream>
#include <map>
#include <sstream>
#include <string>

// Saves of earlier versions, which players may still have, in tests/game/saves. They must load for ever: if this test
// fails, correct the loader, never the save. The text file beside each save lists its content, and numbers.txt the
// meaning of all saved enumeration values. Before each release, this command adds one:
//     NEW_SAVE=YEAR-MONTH tests_game --gtest_filter='PermanentSaves.*'
namespace kt7 {
namespace {

namespace fs = std::filesystem;
// SOURCE_FOLDER comes from the build, so the tests read and write the source tree itself, whatever
// the working folder is.
const fs::path saves = fs::path(SOURCE_FOLDER) / "tests/game/saves";

std::string Read(const fs::path& path) {
    // Binary mode keeps line ends as they are on every platform. Add writes the texts in the same
    // mode.
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

// Describes the content of a game, line by line.
class Contents {
public:
    // ExpectHolds compares whole lines with texts that were written long ago. A changed format
    // string, or another order of these blocks, therefore breaks the kept texts even if the save
    // loads well. New lines may be added between the others.
    explicit Contents(const GameRealCreationData& d) {
        Line("{} {}, first played in version {}", d.GivenName.value_or("?"), d.Guid.ToString(), d.VersionFirstPlayed);
        Line("level {}, {} points, {} coins, {} diamonds, {} skill points, {} bubbles",
             d.GameLevelOnlyForInformationalPurposes, d.GamePoints.ToString(), d.FundsCoins.ToString(),
             d.FundsDiamonds.ToString(), d.FundsSkillPoints.ToString(), d.FundsBubbles.ToString());
        Line("{} free time warps, {}, feeds {}, cleans {}, bank at {}", d.FreeTimeWarpsLeft,
             platform::EnumName(d.GfxDisplayMode), d.AutomateFeeding, d.AutomateWaterChange,
             platform::EnumName(d.BubblesBank.Level));
        // Only learned skills get a line, which is why PlayCareerOfAllKinds raises all of them to
        // level 1 or more.
        for (const auto& skill : d.SkillsToBeMixedIn.Skills)
            if (skill.CurrentLevelOneBased > 0)
                Line("skill {} {}", platform::EnumName(skill.Type), skill.CurrentLevelOneBased);
        for (const int32_t daily : d.MissionsToBeMixedIn.ActiveDailys)
            Line("today: {}", platform::EnumName(static_cast<IDailyMissionTypes>(daily)));
        for (const ConfirmationTypes type : d.Settings->ConfirmationTypesNotShown)
            Line("doesn't confirm {}", platform::EnumName(type));
        for (const int32_t window : d.Hints.NextHintIndexesToShowModalWindowTypes)
            Line("has seen a hint in {}", platform::EnumName(static_cast<ModalWindowTypes>(window)));
        for (const auto& mission : d.MissionsToBeMixedIn.CollectionMissions)
            if (!mission.DateTimeFirstBredUTC.DateTime().IsNever()) Line("collected {}", mission.Target.Id());
        for (const std::string& kind : d.BreedLibrary) Line("crossed {}", kind);
        for (const std::string& kind : d.GravelsToBeMixedIn.Bought) Line("bought {}", kind);
        for (const Identifier& kind : d.HabitatsToBeMixedIn.Bought)
            Line("bought {}", platform::EnumName(kind.GetEnumValue<ILogicHabitatPrototypeHabitatTypes>()));

        for (const AquariumCreationData& tank : d.Aquariums) {
            Line("aquarium {}: {} {}, {} filter, clean for {:.0f} s", tank.IdOrNoneForCreateNew.Id(),
                 Named<ILogicAquariumPrototypeAquariumTypes>(tank), platform::EnumName(tank.WaterType),
                 platform::EnumName(tank.EquipmentFilterLevel), tank.WaterChangeNeededInSeconds);
            Add(tank.Creatures);
            Add(tank.Decorations);
            for (const auto& item : tank.Backgrounds) Line("  background {}", item.Prototype.Id());
            for (const auto& item : tank.Lights) Line("  light {}", item.Prototype.Id());
            for (const auto& item : tank.Gravels) Line("  gravel {} {}", item.Prototype1.Id(), item.Prototype2.Id());
            for (const auto& item : tank.Scattereds) Line("  scattered {}", item.Prototype.Id());
        }
        for (const NurseryCreationData& nursery : d.Nurseries) {
            Line("nursery: {}", Named<ILogicNurseryPrototypeNurseryTypes>(nursery));
            Add(nursery.Creatures);
        }
        for (const StorageCreationData& storage : d.Storages) {
            Line("storage: {}, level {}", Named<ILogicStoragePrototypeStorageTypes>(storage),
                 platform::EnumName(storage.Level));
            Add(storage.Creatures);
            Add(storage.Decorations);
        }
        for (const HabitatCreationData& habitat : d.Habitats) {
            // Wild creatures are only counted: with the prototypes a, a and b, the line says "3
            // creatures of 2 kinds".
            std::map<std::string, int> kinds;
            for (const CreatureCreationData& creature : habitat.Creatures) ++kinds[creature.Prototype.Id()];
            Line("habitat: {}, {} creatures of {} kinds", Named<ILogicHabitatPrototypeHabitatTypes>(habitat),
                 habitat.Creatures.size(), kinds.size());
        }
    }

    std::string Text;

private:
    // The format string is checked against the types of the values at compile time, so a missing
    // value doesn't build.
    template <class... T>
    void Line(fmt::format_string<T...> line, T&&... values) {
        Text += fmt::format(line, std::forward<T>(values)...) + "\n";
    }
    // TTypes can't be deduced from the container, so the caller names it. It must be the
    // enumeration that this container's prototype is identified by.
    template <class TTypes>
    static std::string Named(const auto& container) {
        return platform::EnumName(container.Prototype.template GetEnumValue<TTypes>()) + " " +
               container.GivenName.value_or("?");
    }
    // Two decimals hide tiny differences: 0.498 and 0.504 both become 0.50. The words at the end
    // appear only if they apply, so an ordinary creature's line ends after its "fed" value.
    void Add(const std::vector<CreatureCreationData>& creatures) {
        for (const CreatureCreationData& creature : creatures)
            Line("  {} {}: {}, grown {:.2f}, happy {:.2f}, fed {:.2f}{}{}{}", creature.Prototype.Id(),
                 creature.GivenName.value_or("?"), platform::EnumName(creature.MaturityState),
                 creature.VirtualSizeBetween0And1, creature.HappinessBetween0And1, creature.FedBetween0AndMax,
                 creature.RecolorSpecifications.IsNone() ? "" : ", recoloured",
                 creature.LockState == LockStates::Locked ? ", locked" : "",
                 creature.Flags == ILogicCreatureFlags::Caught ? ", caught" : "");
    }
    void Add(const std::vector<DecorationCreationData>& decorations) {
        for (const DecorationCreationData& decoration : decorations)
            Line("  {} {:.2f}", decoration.Prototype.Id(), decoration.VirtualSizeBetween0And1);
    }
};

// The names of saved enumeration values, by type and number
using Meanings = std::map<std::pair<std::string, int64_t>, std::string>;

// Returns the present names, from the declarations in the source code.
Meanings MeaningsNow() {
    // The iterator throws if one of these folders doesn't exist, so a renamed layer is noticed.
    // Declarations outside them aren't found.
    Meanings meanings;
    for (const char* const layer : {"core", "contracts", "game", "engine", "gfx", "ui", "services"})
        for (const auto& entry : fs::recursive_directory_iterator(fs::path(SOURCE_FOLDER) / layer)) {
            if (!entry.is_regular_file()) continue;
            // The line break in front means that only a declaration at the very start of a line
            // counts, not the macro's own #define or an indented mention.
            const std::string text = Read(entry.path()), begin = "\nSAVED_ENUM(";
            for (size_t at = text.find(begin); at != text.npos; at = text.find(begin, at + 1)) {
                // For "SAVED_ENUM(Kind, int, Red = 1, Blue)", type is the position of "Kind",
                // width that of the first comma and values that of the second. The list " Red = 1,
                // Blue" goes up to the next closing parenthesis, so nothing inside the list may
                // contain one.
                const size_t type = at + begin.size(), width = text.find(',', type), values = text.find(',', width + 1);
                const platform::EnumNames names(text.substr(values + 1, text.find(')', values) - values - 1).c_str());
                for (const int64_t number : names.Values())
                    meanings[{text.substr(type, width - type), number}] = names.Name(number);
            }
        }
    return meanings;
}
// Returns the names that were valid when the kept saves were written.
Meanings MeaningsInSaves() {
    Meanings meanings;
    // Without this file the map stays empty, and Add then fills it from the source code alone.
    std::ifstream file(saves / "numbers.txt");
    std::string type, name;
    // Each entry is three words, such as "Kind 2 Blue", so neither types nor names may contain
    // spaces. Reading ends at the first entry that doesn't fit this form.
    for (int64_t number = 0; file >> type >> number >> name;) meanings[{type, number}] = name;
    return meanings;
}

// Plays a career that contains each value of the enumerations that are saved as numbers.
void PlayCareerOfAllKinds(tests::CareerStage& stage) {
    tests::StartFullCareer(stage);
    GameReal& game = stage.Game();
    // This is a copy: the changes below have no effect on the running game until a new game is
    // created from it.
    GameRealCreationData d = game.PersistReally()->CreationData;
    // The last parameter is there only to tell the lambda which enumeration to go through. Kinds
    // that the career already has are left alone, and each missing one is added once, with the
    // default data of its prototype.
    const auto addAll = [&]<class TData, class TTypes>(std::vector<TData>& all, auto& collection, TTypes) {
        for (const TTypes type : platform::EnumValues<TTypes>()) {
            const auto isThere = [&](const TData& each) { return each.Prototype == Identifier::Create(type); };
            if (std::ranges::any_of(all, isThere)) continue;
            all.push_back(collection.GetTheOnePrototype(type)->GetDefaultCreationParameters().CreationData);
        }
    };
    addAll(d.Habitats, game.Habitats(), ILogicHabitatPrototypeHabitatTypes());
    addAll(d.Nurseries, game.Nurseries(), ILogicNurseryPrototypeNurseryTypes());
    addAll(d.Storages, game.Storages(), ILogicStoragePrototypeStorageTypes());
    for (const auto filter : platform::EnumValues<ILogicEquipmentFilterLevelLevels>()) {
        const auto types = platform::EnumValues<ILogicAquariumPrototypeAquariumTypes>();
        // Each filter level gets a tank of its own, while the types take turns, going on from the
        // number of tanks. With three tanks and five types, the next ones get the types at index
        // 3, 4, 0 and 1.
        d.Aquariums.push_back(tests::NewTankData(game, types[d.Aquariums.size() % types.size()]));
        d.Aquariums.back().EquipmentFilterLevel = filter;
    }
    // Needs a first tank with a creature in it, which the full career must provide.
    d.Aquariums[0].Creatures[0].Flags = ILogicCreatureFlags::Caught;
    // A skill at 0 becomes 1, and one at 4 stays at 4.
    for (SkillBaseCreationData& skill : d.SkillsToBeMixedIn.Skills)
        skill.CurrentLevelOneBased = std::max<uint8_t>(skill.CurrentLevelOneBased, 1);
    const auto confirmations = platform::EnumValues<ConfirmationTypes>();
    d.Settings->ConfirmationTypesNotShown.assign(confirmations.begin(), confirmations.end());
    for (const ModalWindowTypes window : platform::EnumValues<ModalWindowTypes>()) {
        // Both lists get one entry per window, so that they grow by the same length.
        d.Hints.NextHintIndexesToShow.push_back(1);
        d.Hints.NextHintIndexesToShowModalWindowTypes.push_back(SavedNumber(window));
    }
    d.BubblesBank.Level = IBubblesBankLevels::Three;
    // Here the changed data becomes the main game. What follows asks the stage for its game and no
    // longer uses the old reference.
    GameRealCreationParameters(d).Create(stage.Context(), File::None)->TakeOverAsMainGame(game, true, false);
    stage.Play(60, 10);
    stage.Away(3 * 3600);
    stage.Play(60, 10);
}

void Add(const std::string& name) {
    // Must be read before the stream below is opened, as opening it empties the file.
    Meanings meanings = MeaningsInSaves();
    // Inserts only what is missing: a number that the file already explains keeps its old name,
    // even if the source code has another one now. So adding a save can't hide a changed number.
    meanings.merge(MeaningsNow());
    std::ofstream numbers(saves / "numbers.txt");
    for (const auto& [key, meaning] : meanings) numbers << key.first << ' ' << key.second << ' ' << meaning << '\n';

    tests::CareerStage stage;
    PlayCareerOfAllKinds(stage);
    // A failure leaves Add here, so neither a save nor its text is written.
    ASSERT_EQ(stage.Game().SaveLocally().Value(), SaveResults::Okay);
    const std::string text = Contents(stage.Game().PersistReally()->CreationData).Text;
    fs::create_directories(saves);
    // Throws if a save of this name exists, so that neither it nor its text, which is written
    // afterwards, is replaced.
    fs::copy_file(stage.Folder() + "/kt7mobile", saves / name);
    std::ofstream(saves / (name + ".txt"), std::ios::binary) << text;
}

// Expects all lines of the text, in the same order. Other lines may be between them, for what games have got since
// then, such as the storage.
void ExpectHolds(GameReal& game, const std::string& text) {
    std::istringstream present(Contents(game.PersistReally()->CreationData).Text), lines(text);
    std::string line, found;
    while (std::getline(lines, line)) {
        // The search goes on behind the last match and never back. For the expected lines a and b,
        // "a, x, b" passes, but "b, a" fails, as nothing is left after a.
        while (std::getline(present, found) && found != line) {
        }
        // Stops at the first lost line. By then the present text is used up, so each later line
        // would be reported as lost too.
        ASSERT_TRUE(present) << "lost: " << line;
    }
}

// Goes through the old numbers only, so a new value in the source code passes. A removed one
// fails, with "nothing" as its present meaning.
TEST(PermanentSaves, KeepTheirNumbers) {
    const Meanings now = MeaningsNow();
    for (const auto& [key, meaning] : MeaningsInSaves()) {
        const auto found = now.find(key);
        const std::string present = found == now.end() ? "nothing" : found->second;
        EXPECT_EQ(present, meaning) << fmt::format(
            "Players' saves hold {2} as number {1} of {0}. That number means {3} now, so each {2} that players have "
            "would turn into {3}. Give {2} its number back, and a new value the next free one. If {2} is only called "
            "{3} now, say so in tests/game/saves/numbers.txt.",
            key.first, key.second, meaning, present);
    }
}

TEST(PermanentSaves, LoadForEver) {
    // Comes before the loop, so that the new save is loaded in the same run.
    if (const char* const name = std::getenv("NEW_SAVE")) Add(name);
    int count = 0;
    for (const auto& entry : fs::directory_iterator(saves)) {
        if (entry.path().extension() == ".txt") continue;
        SCOPED_TRACE(entry.path().filename());
        ++count;
        // The test's clock is at an earlier date than the save, so no time passes when the game is loaded.
        tests::CareerStage stage{{.Start = false}};
        // The stage hasn't started yet, so the save is in place before the game looks for it. The
        // file name is the one that Add copies from.
        fs::copy_file(entry.path(), stage.Folder() + "/kt7mobile");
        stage.Start();
        ExpectHolds(stage.Game(), Read(entry.path().string() + ".txt"));
        stage.Restart();
        ExpectHolds(stage.Game(), Read(entry.path().string() + ".txt"));
        // Thirty days of absence change the content, so it isn't compared any more. The old game
        // only has to get through them and go on playing.
        stage.Away(30 * 86'400);
        stage.Play(5, 10);
    }
    // Without this, an empty folder would pass, as the loop would have nothing to check.
    EXPECT_GT(count, 0);
}

} // namespace
} // namespace kt7
