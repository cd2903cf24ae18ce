#include "app/console/CareerCommands.h"

#include "contracts/containers/AquariumTypes.h"
#include "contracts/containers/HabitatTypes.h"
#include "contracts/creatures/BreedStates.h"
#include "contracts/creatures/Food.h"
#include "contracts/creatures/MaturityStates.h"
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "contracts/gfx/IGfxGamePrototype.h"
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
#include <fmt/core.h>
#include <map>

namespace kt7 {
namespace {

// Counts how often each result occurred: "Success 3, ErrorInsufficientFunds 1".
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

std::vector<std::shared_ptr<Creature>> CreaturesOf(GameReal& game) {
    std::vector<std::shared_ptr<Creature>> all;
    for (const auto& tank : CareerCommands::TanksOf(game))
        for (const auto& creature : tank->Creatures().TheItems()) all.push_back(creature);
    return all;
}

std::string BuyDecoration(GameReal& game, Words words) {
    const Identifier id(std::string(words.empty() ? "" : words[0]));
    if (!game.GfxPrototype().GetDecorationPrototype(id)) return "there is no such kind";
    DecorationPrototype* const kind = game.Decorations().GetTheOnePrototype(id);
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

std::string Give(GameReal& game, Words words) {
    const auto currency = words.size() < 2 ? std::nullopt : platform::EnumFromName<Currencies>(words[1]);
    if (!currency) return "there is no such currency";
    return game.Payout({*currency, NumberIn(words, 0, 0)}, true, true) ? CareerCommands::Status(game) : "refused";
}

std::string Save(GameReal& game, Words) { return platform::EnumName(game.SaveLocally().Value()); }

std::string StartNew(GameReal& game, Words) {
    game.StartAnotherNewGame();
    return "another game";
}

} // namespace

std::vector<std::shared_ptr<ContainerWithCreaturesBase>> CareerCommands::TanksOf(GameReal& game) {
    std::vector<std::shared_ptr<ContainerWithCreaturesBase>> tanks;
    for (const auto& aquarium : game.Aquariums().TheItems()) tanks.push_back(aquarium);
    for (const auto& nursery : game.Nurseries().TheItems()) tanks.push_back(nursery);
    return tanks;
}

std::vector<std::shared_ptr<ContainerBase>> CareerCommands::PlacesOf(GameReal& game) {
    std::vector<std::shared_ptr<ContainerBase>> places;
    for (const auto& aquarium : game.Aquariums().TheItems()) places.push_back(aquarium);
    for (const auto& nursery : game.Nurseries().TheItems()) places.push_back(nursery);
    for (const auto& habitat : game.Habitats().TheItems())
        if (game.Habitats().CanUse(*habitat->Prototype())) places.push_back(habitat);
    return places;
}

struct CareerCommands::Command {
    CommandText Text;
    std::string (*Run)(GameReal& game, Words words);
    // Used if Run is null, for commands that need the CareerCommands object.
    std::string (CareerCommands::*RunOwn)(GameReal& game, Words words) = nullptr;
};

std::span<const CareerCommands::Command> CareerCommands::All() {
    static constexpr Command all[] = {
        {{"status", "prints the level, money and number of tanks"}, [](GameReal& game, Words) { return Status(game); }},
        {{"buy decoration KIND [COUNT]", "buys decorations for the first aquarium with room for them"}, BuyDecoration},
        {{"visit [NUMBER]", "goes to this aquarium, nursery or habitat"}, Visit},
        {{"feed", "feeds all creatures"}, Feed},
        {{"breed", "breeds all creatures that can breed"}, Breed},
        {{"water", "changes the water in all aquariums"}, ChangeWater},
        {{"give COUNT CURRENCY", "adds money or levels: Coin, Diamond, LevelInternalOnly..."}, Give},
        {{"save", "saves the game"}, Save},
        {{"new", "starts a new game"}, StartNew},
        {{"backups", "lists the backups"}, nullptr, &CareerCommands::ListBackups},
        {{"take [NUMBER]", "continues with this backup of the last list"}, nullptr, &CareerCommands::TakeBackup},
    };
    return all;
}

std::optional<std::string> CareerCommands::Run(GameReal& game, Words words) {
    for (const Command& command : All())
        if (const auto rest = command.Text.Match(words))
            return command.Run ? command.Run(game, *rest) : (this->*command.RunOwn)(game, *rest);
    return std::nullopt;
}

std::string CareerCommands::Help() { return HelpOf(All()); }

std::string CareerCommands::Status(GameReal& game) {
    IGameIFunds& funds = game.Funds();
    return fmt::format("level {}, {} points, {} coins, {} diamonds, {} skill points, {} bubbles, {} aquariums, "
                       "{} nurseries, {} creatures",
                       game.Level(), game.GamePoints().Points().Get().ToString(), funds.Coins().Get().ToString(),
                       funds.Diamonds().Get().ToString(), funds.SkillPoints().Get().ToString(),
                       funds.Bubbles().Get().ToString(), game.Aquariums().Count(), game.Nurseries().Count(),
                       CreaturesOf(game).size());
}

std::string CareerCommands::ListBackups(GameReal& game, Words) {
    backups_ = game.EnumerateAllBackupGames(false, true);
    std::string text = fmt::format("{}", backups_.size());
    for (size_t i = 0; i < backups_.size(); ++i) {
        const TypedGamePersistedQuickInfo info = backups_[i]->GetQuickInfo();
        text += fmt::format("{} {}: level {}, {} aquariums", i == 0 ? ";" : ",", i + 1, info.Level, info.AquariumCount);
    }
    return text;
}

std::string CareerCommands::TakeBackup(GameReal& game, Words words) {
    if (backups_.empty()) ListBackups(game, {});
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
