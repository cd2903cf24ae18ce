#include "app/console/CareerCommands.h"

#include "contracts/containers/AquariumTypes.h"
#include "contracts/containers/HabitatTypes.h"
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "contracts/items/BreedStates.h"
#include "contracts/items/Food.h"
#include "contracts/items/MaturityStates.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/trade/TradeResults.h"
#include "core/persistence/SaveResults.h"
#include "core/persistence/files/File.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/base/IMissionContainers.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storages.h"
#include "game/core/TypedGamePersisted.h"
#include "game/creatures/Creature.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/creatures/Creatures.h"
#include "game/decorations/Decorations.h"
#include "game/missions/Missions.h"
#include "game/missions/achievements/AchievementMissionBase.h"
#include "game/missions/daily/DailyMissionBase.h"
#include "game/missions/main/MainMissionTimeBasedHabitatClean.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameRealPoints.h"
#include "game/placed/Backgrounds.h"
#include "game/skills/AquaristSkills.h"
#include "game/skills/Skills.h"
#include "platform/base/NamedEnum.h"

#include <algorithm>
#include <charconv>
#include <fmt/core.h>
#include <limits>
#include <map>

namespace kt7 {
namespace {

int NumberIn(Words words, size_t index, int otherwise) {
    int number = otherwise;
    if (index < words.size()) std::from_chars(words[index].data(), words[index].data() + words[index].size(), number);
    return number;
}

// How often each answer came: "Success 3, ErrorInsufficientFunds 1".
template <class E>
class Answers {
public:
    void Add(E answer) { ++counts_[answer]; }
    std::string Text() const {
        std::string text;
        for (const auto& [answer, count] : counts_)
            text += fmt::format("{}{} {}", text.empty() ? "" : ", ", platform::EnumName(answer), count);
        return text.empty() ? "nothing there" : text;
    }

private:
    std::map<E, int> counts_;
};

// Whatever holds the player's creatures, nurseries last.
std::vector<std::shared_ptr<ContainerWithCreaturesBase>> TanksOf(GameReal& game) {
    std::vector<std::shared_ptr<ContainerWithCreaturesBase>> tanks;
    for (const auto& aquarium : game.Aquariums().TheItems()) tanks.push_back(aquarium);
    for (const auto& nursery : game.Nurseries().TheItems()) tanks.push_back(nursery);
    return tanks;
}

std::vector<std::shared_ptr<Creature>> CreaturesOf(GameReal& game) {
    std::vector<std::shared_ptr<Creature>> all;
    for (const auto& tank : TanksOf(game))
        for (const auto& creature : tank->Creatures().TheItems()) all.push_back(creature);
    return all;
}

// "buy aquarium RectTutorial largest": without a word a plain one of the usual size.
std::string BuyAquarium(GameReal& game, Words words) {
    using Types = ILogicAquariumPrototypeAquariumTypes;
    const auto type = words.empty() ? std::optional(Types::Rect) : platform::EnumFromName<Types>(words[0]);
    if (!type) return "there is no such kind";
    auto parameters = game.Aquariums().GetTheOnePrototype(*type)->GetDefaultCreationParameters(Identifier::None);
    if (words.size() > 1 && words[1] == "largest" && !AquariumTypeExtensions::IsRound(*type)) {
        const auto sizes = game.Skills().AquaristLargerTanksRect().GetSupportedSize(*type, true, false, false).Rect;
        parameters.CreationData.ContainerSize = SimpleContainerSizeStructBased::CreateRect(
            sizes.XInternalRange.Max(), sizes.YInternalRange.Max(), sizes.ZInternalRange.Max());
    }
    return platform::EnumName(game.Aquariums().Buy(parameters.Create(game)).Value());
}

// As the shop offers it: the player's first one is free.
std::string BuyNursery(GameReal& game, Words) {
    using Types = ILogicNurseryPrototypeNurseryTypes;
    const auto nursery = game.Nurseries()
                             .GetTheOnePrototype(game.Nurseries().Count() == 0 ? Types::RectFirstBuy : Types::Rect)
                             ->GetDefaultCreationParameters()
                             .Create(game);
    return platform::EnumName(game.Nurseries().Buy(nursery).Value());
}

// "buy habitat Reef_Caribbean": the right to dive there.
std::string BuyHabitat(GameReal& game, Words words) {
    using Types = ILogicHabitatPrototypeHabitatTypes;
    const auto type = words.empty() ? std::nullopt : platform::EnumFromName<Types>(words[0]);
    if (!type) return "there is no such kind";
    return platform::EnumName(game.Habitats().Buy(*game.Habitats().GetTheOnePrototype(*type)).Value());
}

// More slots in the storage.
std::string BuyStorageLevel(GameReal& game, Words) {
    return platform::EnumName(game.Storages().TheItems()[0]->Upgrade().Value());
}

// The kind "any" is the first of the shop that some aquarium takes.
std::shared_ptr<CreaturePrototype> KindOf(GameReal& game, std::string_view word) {
    if (word != "any") return game.Creatures().GetTheOnePrototype(Identifier(std::string(word)));
    for (IGfxPureCreaturePrototype* const offered : game.GfxPrototype().GetAvailablePureCreaturePrototypes()) {
        const auto kind = game.Creatures().GetTheOnePrototype(offered->Identifier());
        if (!kind || !game.HasReachedLevel(offered->GameLevelRequired())) continue;
        for (const auto& aquarium : game.Aquariums().TheItems())
            if (MultipleWaterTypesExtensions::Contains(offered->SupportedWaterTypes(), aquarium->CurrentWaterType()))
                return kind;
    }
    return nullptr;
}

// Into the first aquarium that takes it.
std::string BuyCreature(GameReal& game, Words words) {
    const auto kind = words.empty() ? nullptr : KindOf(game, words[0]);
    if (!kind) return "there is no such kind";
    Answers<BuyResults> answers;
    for (int left = NumberIn(words, 1, 1); left > 0; --left) {
        BuyResults answer = BuyResults::ErrorNoCapacity;
        for (const auto& aquarium : game.Aquariums().Items().ToArray()) {
            answer = aquarium->BuyCreatureViaPrototype(*kind, MaturityStates::Juvenile, nullptr).Value1();
            if (BuyResultExtensions::IsSuccess(answer)) break;
        }
        answers.Add(answer);
    }
    return answers.Text();
}

// Into the first aquarium that takes it.
std::string BuyDecoration(GameReal& game, Words words) {
    DecorationPrototype* const kind =
        words.empty() ? nullptr : game.Decorations().GetTheOnePrototype(Identifier(std::string(words[0])));
    if (!kind) return "there is no such kind";
    Answers<BuyResults> answers;
    for (int left = NumberIn(words, 1, 1); left > 0; --left) {
        BuyResults answer = BuyResults::ErrorNoCapacity;
        for (const auto& aquarium : game.Aquariums().Items().ToArray()) {
            answer = aquarium->BuyDecorationViaPrototype(*kind, nullptr).Value1();
            if (BuyResultExtensions::IsSuccess(answer)) break;
        }
        answers.Add(answer);
    }
    return answers.Text();
}

// Behind the first aquarium; unlocks the kind.
std::string BuyBackground(GameReal& game, Words words) {
    auto* const kind =
        words.empty() ? nullptr : game.Backgrounds().GetTheOnePrototype(Identifier(std::string(words[0])));
    if (!kind) return "there is no such kind";
    if (game.Aquariums().Count() == 0) return "there is no aquarium";
    if (const auto unlocked =
            game.Backgrounds().CanUse(*kind) ? BuyResults::Success : game.Backgrounds().Buy(*kind).Value();
        !BuyResultExtensions::IsSuccess(unlocked))
        return platform::EnumName(unlocked);
    constexpr auto back = ILogicBackgroundPrototypeIndividualPositions::BackOfAquarium;
    return platform::EnumName(
        game.Aquariums().TheItems()[0]->BuyBackgroundViaPrototypeForFree(*kind, back, nullptr).Value());
}

// "visit 2": the second place.
std::string Visit(GameReal& game, Words words) {
    const auto places = CareerCommands::PlacesOf(game);
    const int number = NumberIn(words, 0, 1);
    if (number < 1 || number > static_cast<int>(places.size()))
        return fmt::format("there are {} places", places.size());
    const auto& place = places[static_cast<size_t>(number - 1)];
    place->WorkOnContainer();
    return place->GivenName();
}

std::string Feed(GameReal& game, Words) {
    Answers<FeedResults> answers;
    for (const auto& creature : CreaturesOf(game))
        answers.Add(creature->Feed(Food::Create(game.CurrentFoodType())).Value());
    return answers.Text();
}

std::string Breed(GameReal& game, Words) {
    Answers<BreedResults> answers;
    for (const auto& creature : CreaturesOf(game)) answers.Add(creature->Breed(nullptr, nullptr).Value());
    return answers.Text();
}

std::string ChangeWater(GameReal& game, Words) {
    int changed = 0;
    for (const auto& aquarium : game.Aquariums().TheItems())
        if (aquarium->CanChangeWater()) aquarium->ChangeWaterNow(), ++changed;
    return fmt::format("in {} aquariums", changed);
}

// "sell cpd1 2": so many of a kind, the oldest first. Without words: whatever can be sold.
std::string SellCreatures(GameReal& game, Words words) {
    Answers<SellResults> answers;
    int left = NumberIn(words, 1, std::numeric_limits<int>::max());
    for (const auto& tank : TanksOf(game))
        for (const auto& creature : tank->Creatures().ToArray()) {
            if (left == 0 || (!words.empty() && creature->CreaturePrototype().Id().Id() != words[0])) continue;
            answers.Add(tank->SellCreature(creature.get()).Value());
            --left;
        }
    return answers.Text();
}

// "buy skill AquaristMoreDeco": its next level.
std::string BuySkill(GameReal& game, Words words) {
    const auto type = words.empty() ? std::nullopt : platform::EnumFromName<ILogicSkillTypes>(words[0]);
    return type ? platform::EnumName(game.BuyNextSkillLevel(*type).Value()) : "there is no such skill";
}

// The rewards of all that is done.
std::string Claim(GameReal& game, Words) {
    int claimed = 0;
    for (IDailyMission* const daily : game.Missions()->CurrentDailyMissions().ToArray())
        claimed += dynamic_cast<DailyMissionBase&>(*daily).ClaimRewardAndUpdateState();
    for (AchievementMissionBase* const achievement : game.Missions()->AchievementMissions())
        while (achievement->ClaimRewardAndUpdateState()) ++claimed;
    return fmt::format("{} paid", claimed);
}

// "clean 3": a dive for garbage that finds so many items. Without a number it finds all.
std::string CleanHabitat(GameReal& game, Words words) {
    for (MainMissionTimeBased* const mission : game.Missions()->MainMissionsTimeBased()) {
        auto* const clean = dynamic_cast<MainMissionTimeBasedHabitatClean*>(mission);
        if (!clean) continue;
        if (!MainMissionExtensions::CanBePlayedNow(clean->DerivedAbstractedState().Get()))
            return platform::EnumName(clean->DerivedState().Get());
        clean->Play();
        for (int left = NumberIn(words, 0, clean->GarbageCountNeeded()); left > 0; --left)
            clean->GetNewOrCurrentMissionHabitat()->AsHabitat().ReportGarbageCleaned(GfxCleanGarbageResult{true});
        const bool won = clean->GarbageCountLeft() <= 0;
        won ? static_cast<void>(clean->ClaimReward()) : clean->DoNotClaimReward();
        clean->Stop();
        return won ? "won" : "lost";
    }
    return "there is no such mission";
}

std::string Save(GameReal& game, Words) { return platform::EnumName(game.SaveLocally().Value()); }

std::string StartNew(GameReal& game, Words) {
    game.StartAnotherNewGame();
    return "another game";
}

} // namespace

std::vector<std::string_view> WordsOf(std::string_view line) {
    std::vector<std::string_view> words;
    while (!line.empty()) {
        const size_t end = std::min(line.find_first_of(" \t"), line.size());
        if (end > 0) words.push_back(line.substr(0, end));
        line.remove_prefix(std::min(end + 1, line.size()));
    }
    return words;
}

std::vector<std::shared_ptr<ContainerBase>> CareerCommands::PlacesOf(GameReal& game) {
    std::vector<std::shared_ptr<ContainerBase>> places;
    for (const auto& aquarium : game.Aquariums().TheItems()) places.push_back(aquarium);
    for (const auto& nursery : game.Nurseries().TheItems()) places.push_back(nursery);
    for (const auto& habitat : game.Habitats().TheItems()) places.push_back(habitat);
    return places;
}

struct CareerCommands::Command {
    std::string_view Name;
    std::string (*Run)(GameReal& game, Words words);
};

std::span<const CareerCommands::Command> CareerCommands::All() {
    static constexpr Command all[] = {
        {"status", [](GameReal& game, Words) { return Status(game); }},
        {"buy aquarium", BuyAquarium},
        {"buy nursery", BuyNursery},
        {"buy habitat", BuyHabitat},
        {"buy storage", BuyStorageLevel},
        {"buy creature", BuyCreature},
        {"buy decoration", BuyDecoration},
        {"buy background", BuyBackground},
        {"buy skill", BuySkill},
        {"visit", Visit},
        {"feed", Feed},
        {"breed", Breed},
        {"water", ChangeWater},
        {"sell", SellCreatures},
        {"clean", CleanHabitat},
        {"claim", Claim},
        {"save", Save},
        {"new", StartNew},
    };
    return all;
}

std::optional<std::string> CareerCommands::Run(GameReal& game, Words words) {
    if (words.empty()) return std::nullopt;
    if (words[0] == "backups") return ListBackups(game);
    if (words[0] == "take") return TakeBackup(game, words.subspan(1));
    const auto fits = [&](const Command& command) {
        const size_t space = command.Name.find(' ');
        return command.Name.substr(0, space) == words[0] &&
               (space == command.Name.npos || (words.size() > 1 && command.Name.substr(space + 1) == words[1]));
    };
    const auto found = std::ranges::find_if(All(), fits);
    if (found == All().end()) return std::nullopt;
    return found->Run(game, words.subspan(found->Name.find(' ') == found->Name.npos ? 1 : 2));
}

std::string CareerCommands::Status(GameReal& game) {
    IGameIFunds& funds = game.Funds();
    return fmt::format("level {}, {} points, {} coins, {} diamonds, {} skill points, {} bubbles, {} aquariums, "
                       "{} nurseries, {} creatures",
                       game.Level(), game.GamePoints().Points().Get().ToString(), funds.Coins().Get().ToString(),
                       funds.Diamonds().Get().ToString(), funds.SkillPoints().Get().ToString(),
                       funds.Bubbles().Get().ToString(), game.Aquariums().Count(), game.Nurseries().Count(),
                       CreaturesOf(game).size());
}

std::string CareerCommands::ListBackups(GameReal& game) {
    backups_ = game.EnumerateAllBackupGames(false, true);
    std::string text = fmt::format("{}", backups_.size());
    for (size_t i = 0; i < backups_.size(); ++i) {
        const TypedGamePersistedQuickInfo info = backups_[i]->GetQuickInfo();
        text += fmt::format("{} {}: level {}, {} aquariums", i == 0 ? ";" : ",", i + 1, info.Level, info.AquariumCount);
    }
    return text;
}

std::string CareerCommands::TakeBackup(GameReal& game, Words words) {
    if (backups_.empty()) ListBackups(game);
    const int number = NumberIn(words, 0, 1);
    if (number < 1 || number > static_cast<int>(backups_.size())) return "there is no such backup";
    const auto backup = backups_[static_cast<size_t>(number) - 1];
    const auto built = backup->Unpersist(game.GameContext(), File::None);
    if (!built.Success() || !built.Value()) return "can't be read: " + built.Exception().ToString();
    backups_.clear();
    built.Value()->TakeOverAsMainGame(game, true, false);
    return "taken";
}

} // namespace kt7
