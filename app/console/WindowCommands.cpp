#include "app/console/WindowCommands.h"

#include "contracts/containers/AquariumTypes.h"
#include "contracts/containers/HabitatTypes.h"
#include "contracts/containers/NurseryTypes.h"
#include "contracts/creatures/MaturityStates.h"
#include "contracts/furnishings/BackgroundTypes.h"
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "contracts/managers/IDeveloperManager.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/services/ICloudStoreManager.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/water/WaterTypes.h"
#include "contracts/windows/IUIManager.h"
#include "core/async/IDelayedValue.h"
#include "core/persistence/files/File.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/base/IMissionContainers.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storages.h"
#include "game/core/GameContextImpl.h"
#include "game/core/TypedGamePersisted.h"
#include "game/creatures/BreedLibrary.h"
#include "game/creatures/Creatures.h"
#include "game/creatures/ListOfCreatures.h"
#include "game/missions/Missions.h"
#include "game/modes/GameReal.h"
#include "game/placed/Backgrounds.h"
#include "game/skills/AquaristSkills.h"
#include "game/skills/Skills.h"
#include "platform/base/Log.h"
#include "platform/base/NamedEnum.h"
#include "ui/encapsulations/SkillEncapsulation.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/encapsulations/containers/EditNurseryEncapsulation.h"
#include "ui/encapsulations/containers/EditStorageEncapsulation.h"
#include "ui/encapsulations/containers/HabitatPrototypeEncapsulation.h"
#include "ui/encapsulations/creatures/BreedLibraryCreaturePrototypeEncapsulation.h"
#include "ui/encapsulations/creatures/BuyCreatureEncapsulation.h"
#include "ui/encapsulations/creatures/CreatureMoves.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/friends/FriendEncapsulation.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/encapsulations/placed/BackgroundEncapsulations.h"
#include "ui/tutorial/TutorialSteps.h"

#include <algorithm>
#include <fmt/core.h>
#include <limits>

namespace kt7 {
namespace {

constexpr const char* NoSuchKind = "there is no such kind";

struct Player {
    GameReal& Game;
    const IUIContext& UI;
};

// The target of callbacks that refer to a command's local variables. If a question to the player delays the callback
// until the command has returned, the callback does nothing. Declare it after these variables.
struct RunningCommand : CallbackTarget {};

// Buys `planned`, an aquarium or nursery that was created for this purchase. Destroys it if it isn't bought at once.
template <class TFacade, class TContainer, class TCollection>
std::string Buy(const Player& player, const std::shared_ptr<TContainer>& planned, TCollection& collection) {
    TFacade(planned).AddToWithUIIntegration(collection, player.UI, {});
    if (!collection.Items().Contains(planned.get())) planned->DestroyContainer();
    return {};
}

std::string BuyAquarium(const Player& player, Words words) {
    using Types = ILogicAquariumPrototypeAquariumTypes;
    GameReal& game = player.Game;
    const auto type = words.empty() ? std::optional(Types::Rect) : platform::EnumFromName<Types>(words[0]);
    if (!type) return NoSuchKind;
    auto parameters = game.Aquariums().GetTheOnePrototype(*type)->GetDefaultCreationParameters(Identifier::None);
    if (words.size() > 1 && words[1] != "largest" && words[1] != "usual")
        return "there is no such size: largest, usual";
    if (words.size() > 2) {
        const auto water = platform::EnumFromName<IndividualWaterTypes>(words[2]);
        if (!water) {
            std::string text = "there is no such water, only";
            for (const std::string& name : NamesOf(IndividualWaterTypes()).Names()) text += " " + name;
            return text;
        }
        parameters.CreationData.WaterType = *water;
    }
    if (words.size() > 1 && words[1] == "largest" && !AquariumTypeExtensions::IsRound(*type)) {
        const auto sizes = game.Skills().AquaristLargerTanksRect().GetSupportedSize(*type, true, false, false).Rect;
        parameters.CreationData.ContainerSize = SimpleContainerSizeStructBased::CreateRect(
            sizes.XInternalRange.Max(), sizes.YInternalRange.Max(), sizes.ZInternalRange.Max());
    }
    return Buy<EditAquariumEncapsulation>(player, parameters.Create(game), game.Aquariums());
}

std::string SellAquarium(const Player& player, Words words) {
    Aquariums& aquariums = player.Game.Aquariums();
    const int number = NumberIn(words, 0, 1);
    if (number < 1 || number > aquariums.Count()) return "there is no such aquarium";
    const std::shared_ptr<Aquarium> sold = aquariums.TheItems()[static_cast<size_t>(number) - 1];
    EditAquariumEncapsulation(sold).RemoveFromWithUIIntegration(aquariums, player.UI, {});
    return fmt::format("{} aquariums", aquariums.Count());
}

std::string BuyNursery(const Player& player, Words) {
    using Types = ILogicNurseryPrototypeNurseryTypes;
    Nurseries& nurseries = player.Game.Nurseries(); // the player's first one is free, as in the shop
    const auto kind = nurseries.GetTheOnePrototype(nurseries.Count() == 0 ? Types::RectFirstBuy : Types::Rect);
    return Buy<EditNurseryEncapsulation>(player, kind->GetDefaultCreationParameters().Create(player.Game), nurseries);
}

std::string BuyHabitat(const Player& player, Words words) {
    using Types = ILogicHabitatPrototypeHabitatTypes;
    Habitats& habitats = player.Game.Habitats();
    const auto type = words.empty() ? std::nullopt : platform::EnumFromName<Types>(words[0]);
    HabitatPrototype* const kind = type ? habitats.GetTheOnePrototype(*type) : nullptr;
    if (!kind) return NoSuchKind;
    // A purchase either adds a habitat to the player's list or gives him the right to dive in one, so both are checked.
    const int before = habitats.Count();
    const bool wasOpen = habitats.CanUse(*kind);
    HabitatPrototypeEncapsulation(*kind).BuyWithUIIntegration(habitats, player.UI, {});
    return habitats.Count() > before || habitats.CanUse(*kind) != wasOpen ? "yours to dive" : "";
}

std::string BuyStorageLevel(const Player& player, Words) {
    EditStorageEncapsulation storage(player.Game.Storages().TheItems()[0]);
    storage.UpgradeWithUIIntegration(player.UI, {});
    return fmt::format("{} of {} slots are taken", storage.UsedSlotCount(), storage.MaxSlotCount());
}

// Returns the kind of creature with this id, or null. "any" stands for the first kind that suits the player's level and
// the water of one of his aquariums.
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

std::string BuyCreature(const Player& player, Words words) {
    const auto kind = words.empty() ? nullptr : KindOf(player.Game, words[0]);
    if (!kind) return NoSuchKind;
    std::vector<std::shared_ptr<ContainerWithCreaturesBase>> places;
    for (const auto& aquarium : player.Game.Aquariums().TheItems()) places.push_back(aquarium);
    if (places.empty()) return "there is no aquarium";
    for (const auto& habitat : player.Game.Habitats().TheItems()) places.push_back(habitat);
    BuyCreatureEncapsulationImplCreaturePrototypeShop offer(kind, MaturityStates::Juvenile);
    for (int left = NumberIn(words, 1, 1); left > 0; --left) {
        const auto takes = std::ranges::find_if(
            places, [&](const auto& place) { return BuyResultExtensions::IsSuccess(offer.CanBuyFor(*place)); });
        offer.BuyForWithUIIntegration(takes == places.end() ? *places[0] : **takes, player.UI);
    }
    return {};
}

std::string BuyBackground(const Player& player, Words words) {
    GameReal& game = player.Game;
    auto* const kind =
        words.empty() ? nullptr : game.Backgrounds().GetTheOnePrototype(Identifier(std::string(words[0])));
    if (!kind) return NoSuchKind;
    if (game.Aquariums().Count() == 0) return "there is no aquarium";
    Aquarium& aquarium = *game.Aquariums().TheItems()[0];
    constexpr auto Back = ILogicBackgroundPrototypeIndividualPositions::BackOfAquarium;
    BuyBackgroundEncapsulation offer(kind);
    std::string answer;
    RunningCommand running;
    const Action<> hung = Fn(&running, [&answer] { answer = "hangs behind the tank"; });
    if (offer.CanUse(aquarium))
        offer.SetInWithUIIntegration(aquarium, Back, player.UI, hung);
    else
        offer.BuyForAndSetInWithUIIntegration(aquarium, Back, player.UI, hung);
    return answer;
}

std::string BuySkill(const Player& player, Words words) {
    const auto type = words.empty() ? std::nullopt : platform::EnumFromName<ILogicSkillTypes>(words[0]);
    const auto found = type ? player.Game.Skills().GetSkill(*type) : nullptr;
    if (!found) return "there is no such skill";
    SkillEncapsulation skill(found);
    skill.BuyNextLevelWithUIIntegration(player.Game, player.UI, {}, false);
    return fmt::format("level {} of {}", int{skill.CurrentLevelOneBased()}, int{skill.TotalLevels()});
}

// `words` are KIND [COUNT]. Calls `act` for at most COUNT creatures of this kind in the player's aquariums and
// nurseries; "any" stands for all kinds.
template <class F>
std::string ForCreatures(GameReal& game, Words words, F&& act) {
    int left = NumberIn(words, 1, std::numeric_limits<int>::max());
    bool any = false;
    for (const auto& tank : CareerCommands::TanksOf(game))
        for (const auto& creature : tank->Creatures().ToArray()) {
            if (left == 0 || (words[0] != "any" && creature->CreaturePrototype().Id().Id() != words[0])) continue;
            act(creature, *tank);
            any = true;
            --left;
        }
    return any ? "" : "there is none";
}

std::string SellCreatures(const Player& player, Words words) {
    if (words.size() == 1 && words[0] == "grown") {
        for (const auto& tank : CareerCommands::TanksOf(player.Game))
            for (const auto& creature : tank->Creatures().ToArray())
                if (creature->MaturityState().Get() == MaturityStates::Adult)
                    EditCreatureEncapsulation(creature).SellInWithUIIntegration(*tank, player.UI, {});
        return {};
    }
    if (!words.empty())
        return ForCreatures(player.Game, words, [&](const auto& creature, auto& tank) {
            EditCreatureEncapsulation(creature).SellInWithUIIntegration(tank, player.UI, {});
        });
    for (const auto& tank : CareerCommands::TanksOf(player.Game))
        if (EditCreatureEncapsulation::CanSellAllIn(tank.get()))
            EditCreatureEncapsulation::SellAllInWithUIIntegration(tank.get(), player.UI, {});
    return {};
}

std::string StowCreatures(const Player& player, Words words) {
    if (words.empty()) return NoSuchKind;
    return ForCreatures(player.Game, words, [&](const auto& creature, auto& tank) {
        EditCreatureEncapsulation facade(creature);
        if (MoveFromResultExtensions::IsSuccess(facade.CanMoveFrom(tank)))
            facade.MoveToStorageWithUIIntegration(tank, player.UI, {});
    });
}

std::string EmptyNurseries(const Player& player, Words) {
    int moved = 0, stayed = 0;
    RunningCommand running;
    const auto count = Fn(&running, [&](int went, int left) { moved += went, stayed += left; });
    for (const auto& nursery : player.Game.Nurseries().Items().ToArray())
        CreatureMoves::MoveAllToStorage(*nursery, player.UI, count);
    return fmt::format("{} moved, {} stayed", moved, stayed);
}

std::string CopyAquarium(const Player& player, Words words) {
    const auto aquariums = player.Game.Aquariums().Items().ToArray();
    const int number = NumberIn(words, 0, 1);
    if (number < 1 || number > static_cast<int>(aquariums.size())) return "there is no such aquarium";
    EditAquariumEncapsulation(aquariums[static_cast<size_t>(number) - 1]).ShowCloneAquariumUI(player.UI, {});
    return fmt::format("{} aquariums", player.Game.Aquariums().Count());
}

std::string Cross(const Player& player, Words words) {
    GameReal& game = player.Game;
    if (words.size() < 2) return NoSuchKind;
    const auto parent = game.Creatures().GetTheOnePrototype(Identifier(std::string(words[0])));
    const auto other = game.Creatures().GetTheOnePrototype(Identifier(std::string(words[1])));
    if (!parent || !other) return NoSuchKind;
    auto& context = CreaturePrototypeCrossableCreaturePrototypeContext::Standard();
    if (const CrossWithResults fits = parent->CanCrossWith(context, other.get()); fits != CrossWithResults::Success)
        return platform::EnumName(fits);
    const auto crossed = parent->CrossWith(context, other.get()).Value2();
    BreedLibraryCreaturePrototypeEncapsulation(crossed->SpecificResult())
        .BuyForWithUIIntegration(game.BreedLibrary(), crossed->PriceAnySpecificResult(),
                                 BreedLibraryBuyUseCases::Specific, player.UI);
    return fmt::format("{} in the library", game.BreedLibrary().Count());
}

std::string CleanHabitat(const Player& player, Words words) {
    for (MainMissionTimeBased* const mission : player.Game.Missions()->MainMissionsTimeBased()) {
        auto* const clean = dynamic_cast<MainMissionTimeBasedHabitatClean*>(mission);
        if (!clean) continue;
        if (!MainMissionExtensions::CanBePlayedNow(clean->DerivedAbstractedState().Get()))
            return platform::EnumName(clean->DerivedState().Get());
        MainMissionItemEncapsulationTimeBasedHabitatCleanGarbage facade(*clean);
        const auto find = [&](int count) {
            for (; count > 0; --count)
                clean->GetNewOrCurrentMissionHabitat()->AsHabitat().ReportGarbageCleaned(GfxCleanGarbageResult{true});
            facade.OpenEndUIMission(player.UI);
            facade.OnOpenedEndUIMission();
        };
        RunningCommand running;
        const Action<> goOn = Fn(&running, [&] { find(clean->GarbageCountLeft()); });
        facade.PlayWithUIIntegration(player.UI);
        find(NumberIn(words, 0, clean->GarbageCountNeeded()));
        if (words.size() > 1 && words[1] == "pay") facade.ContinuePaidWithUIIntegration(player.UI, goOn);
        if (words.size() > 1 && words[1] == "advert") facade.ContinueAdWithUIIntegration(player.UI, goOn);
        const bool won = facade.IsSuccess();
        facade.StopPlayingWithUIIntegration(player.UI);
        return won ? "won" : "lost";
    }
    return "there is no such mission";
}

std::string Claim(const Player& player, Words) {
    Missions& missions = *player.Game.Missions();
    int claimed = 0;
    for (const auto& entry : MissionEncapsulation::CreateMissions(missions))
        if (auto* const daily = dynamic_cast<MissionDailyEncapsulation*>(entry.get()))
            claimed += daily->ClaimRewardAndUpdateState();
    for (const auto& entry : MissionEncapsulation::CreateAchievements(missions))
        while (dynamic_cast<MissionAchievementEncapsulation&>(*entry).ClaimRewardAndUpdateState()) ++claimed;
    return fmt::format("{} paid", claimed);
}

std::string Learn(const Player& player, Words words) {
    ITutorialManager* const tutorial = player.UI.TutorialManager();
    if (!tutorial) return "there is nothing to learn";
    if (!words.empty()) {
        const auto type = platform::EnumFromName<TutorialTypes>(words[0]);
        const TutorialStep* const next = type ? FindTutorialStep(*type) : nullptr;
        if (!next) return "there is no such step";
        for (const TutorialStep* step = FindTutorialStep(next->After); step; step = FindTutorialStep(step->After))
            tutorial->FinishTutorial(step->Type);
        tutorial->EnableTutorial(*type);
        return "all before";
    }
    for (const TutorialTypes step : platform::EnumValues<TutorialTypes>()) tutorial->FinishTutorial(step);
    for (const TutorialHighlightTypes mark : platform::EnumValues<TutorialHighlightTypes>())
        tutorial->FinishHighlight(mark);
    return "all";
}

std::string ShowFriend(const Player& player, Words words) {
    const auto friends = player.UI.DeveloperManager()->TestFriends(player.Game);
    const auto number = static_cast<size_t>(NumberIn(words, 0, 1));
    if (number < 1 || number > friends.size()) return fmt::format("there are {} friends", friends.size());
    const auto shown = std::make_shared<FriendEncapsulation>(friends[number - 1]);
    if (shown->PublishedAquariumCount() > 0) player.UI.UIManager()->ShowPublishedAquariumsUnusedNowDummy(shown);
    return fmt::format("{} tanks online", shown->PublishedAquariumCount());
}

std::string Rate(const Player& player, Words words) {
    ICloudStoreManager& cloud = *player.Game.GameContext().CloudStoreManager();
    const std::string code(words.empty() ? "" : words[0]);
    const auto answer = cloud.RateAquarium(player.Game, code, NumberIn(words, 1, 5));
    if (!answer) return "there is no server";
    answer->Get(Fn([code](const Result<StoredTankRatingInformationResult>& rated) {
                    platform::Log(platform::LogLevel::Info,
                                  "rating of " + code + ": " + platform::EnumName(rated.Value().Result));
                }),
                ExecutionModes::MainThreadNow);
    return "sent";
}

// Replaces the current game by one that a player has sent to support, once the server has answered. `words` contains
// the name of the support case, "GAME:CASE".
std::string LoadSupportCase(const Player& player, Words words) {
    const std::string name(words.empty() ? "" : words[0]);
    const auto answer = player.Game.GameContext().CloudStoreManager()->LoadSupportSave(name);
    if (!answer) return "there is no server";
    answer->Get(Fn([name, game = Watch(&player.Game)](const Result<LoadSupportSaveResult>& loaded) {
                    const std::shared_ptr<GameReal> current = game.lock();
                    if (!current) return;
                    if (const auto sent = loaded.Value().Game) {
                        const auto built = sent->Unpersist(current->GameContext(), File::None);
                        if (built.Success() && built.Value())
                            return built.Value()->TakeOverAsMainGame(*current, true, false);
                    }
                    platform::Log(platform::LogLevel::Error,
                                  "support case " + name + ": " + platform::EnumName(loaded.Value().Result));
                }),
                ExecutionModes::MainThreadNow);
    return "asked for";
}

struct Command {
    CommandText Text;
    std::string (*Run)(const Player& player, Words words);
};
constexpr Command Commands[] = {
    {{"buy aquarium [TYPE [largest [WATER]]]",
      "buys an aquarium; without arguments, a rectangular one of the usual size"},
     BuyAquarium},
    {{"buy nursery", "buys a nursery"}, BuyNursery},
    {{"buy habitat TYPE", "unlocks a habitat, or buys a part of OceanDeep"}, BuyHabitat},
    {{"buy storage", "buys more slots for the storage"}, BuyStorageLevel},
    {{"buy creature KIND [COUNT]", "buys young creatures for the first aquarium or habitat that suits them"},
     BuyCreature},
    {{"buy background KIND", "buys a background for the first aquarium"}, BuyBackground},
    {{"buy skill TYPE", "buys the next level of a skill"}, BuySkill},
    {{"sell aquarium [NUMBER]", "sells an aquarium with its content"}, SellAquarium},
    {{"sell [grown|KIND [COUNT]]", "sells all creatures, all adults, or those of a kind"}, SellCreatures},
    {{"stow KIND [COUNT]", "moves creatures to the storage"}, StowCreatures},
    {{"empty", "moves grown creatures from all nurseries to the storage"}, EmptyNurseries},
    {{"copy [NUMBER]", "buys a copy of an aquarium, without its creatures"}, CopyAquarium},
    {{"cross KIND KIND", "buys a hybrid of two kinds for the breeding library"}, Cross},
    {{"clean [COUNT [pay|advert]]",
      "plays the cleaning mission: finds all garbage, or COUNT pieces; then pays or watches an advert for more time"},
     CleanHabitat},
    {{"claim", "claims the rewards of completed missions and achievements"}, Claim},
    {{"friend [NUMBER]", "shows the tanks of a friend; the first call only starts the search for them"}, ShowFriend},
    {{"rate CODE STARS", "rates a shared tank with 0 to 5 stars; the result is written to the log"}, Rate},
    {{"load GAME:CASE", "loads a game that was sent to support; needs --backend support.json"}, LoadSupportCase},
    {{"learn [STEP]", "completes the tutorial, or all steps before this one"}, Learn},
};

} // namespace

std::optional<std::string> RunWindowCommand(GameReal& game, const IUIContext& ui, Words words) {
    for (const Command& command : Commands)
        if (const auto rest = command.Text.Match(words)) return command.Run({game, ui}, *rest);
    return std::nullopt;
}

std::string WindowCommandsHelp() { return HelpOf(Commands); }

} // namespace kt7
