#include "app/programs/career/Habits.h"

#include "contracts/containers/AquariumTypes.h"
#include "contracts/containers/HabitatTypes.h"
#include "contracts/creatures/MaturityStates.h"
#include "contracts/gfx/IGfxBackground.h"
#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "contracts/gfx/IGfxDecoration.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/trade/TradeResults.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/base/ContainerSizeClasses.h"
#include "game/containers/habitats/HabitatPrototype.h"
#include "game/containers/habitats/Habitats.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/creatures/Creatures.h"
#include "game/modes/GameReal.h"
#include "game/skills/AquaristSkills.h"
#include "game/skills/Skills.h"

#include <algorithm>
#include <fmt/core.h>

namespace kt7 {
namespace {

constexpr int HoursADay = 24, MinutesAVisit = 6, MostAtOnce = 25;
constexpr int CoinsForFish = 200;        // coins that must remain after the purchase of a tank
constexpr int MinutesOfARound = 5;       // from the purchase of a batch of fish to its sale
constexpr int CoinsForAllFish = 150'000; // more than he can spend on fish for all of his tanks
constexpr int NearInCoins = 4, NearInLevels = 2;
constexpr int SmallChange = 100; // things that cost less than 1/100 of his coins aren't counted as wishes

int CoinsOf(GameReal& game) { return game.Funds().Coins().Get().ToClamped<int>(); }

int LevelOf(GameReal& game) { return game.Level(); }

// Returns the price in coins of a young creature of this kind for `aquarium`, or 0 if it isn't sold for coins.
int PriceIn(Aquarium& aquarium, CreaturePrototype& kind) {
    const SimpleMonetaryValueStructBased price = aquarium.GetPriceBuy(kind, MaturityStates::Juvenile);
    return price.Currency == Currencies::Coin ? price.Amount.ToClamped<int>() : 0;
}

int PriceOfLargestTank(GameReal& game) {
    constexpr auto Type = ILogicAquariumPrototypeAquariumTypes::Rect;
    auto planned = game.Aquariums().GetTheOnePrototype(Type)->GetDefaultCreationParameters(Identifier::None);
    const auto sizes = game.Skills().AquaristLargerTanksRect().GetSupportedSize(Type, true, false, false).Rect;
    planned.CreationData.ContainerSize = SimpleContainerSizeStructBased::CreateRect(
        sizes.XInternalRange.Max(), sizes.YInternalRange.Max(), sizes.ZInternalRange.Max());
    const std::shared_ptr<Aquarium> tank = planned.Create(game);
    const int price = game.Aquariums().GetPriceBuy(*tank).Amount.ToClamped<int>();
    tank->DestroyContainer();
    return price;
}

// Finds an aquarium without creatures that costs at most half as much as the largest one that the player can buy.
// Returns its position in his list, from 1, or 0 if there is none.
int OutgrownTank(GameReal& game, int priceOfLargest) {
    int number = 0;
    for (const auto& tank : game.Aquariums().TheItems()) {
        ++number;
        if (tank->Creatures().Count() == 0 && tank->GetPriceBuy(false).Amount * 2 <= priceOfLargest) return number;
    }
    return 0;
}

bool MayHaveMoreTanks(GameReal& game) { return game.Aquariums().Count() < game.Aquariums().GetMaxCapacity(); }

bool HasWaterFor(GameReal& game, MultipleWaterTypes waters) {
    return std::ranges::any_of(game.Aquariums().TheItems(), [&](const auto& aquarium) {
        return MultipleWaterTypesExtensions::Contains(waters, aquarium->CurrentWaterType());
    });
}

bool OwnsDeepWater(GameReal& game) {
    return std::ranges::any_of(game.Habitats().TheItems(), [](const auto& habitat) {
        return habitat->Prototype()->HabitatType() == ILogicHabitatPrototypeHabitatTypes::OceanDeep;
    });
}

} // namespace

const Habits* HabitualPlayer::Find(std::string_view name) {
    static const Habits all[] = {
        {"ordinary", {8, 20}, 1, 0}, {"eager", {7, 10, 13, 17, 21}, 5, 1}, {"tireless", {18}, 0, 24}};
    const auto found = std::ranges::find(all, name, &Habits::Name);
    return found == std::end(all) ? nullptr : found;
}

double HabitualPlayer::HoursAway() const {
    const bool isLast = visit_ + 1 == habits_.Hours.size();
    const int next = isLast ? habits_.Hours.front() + HoursADay : habits_.Hours[visit_ + 1];
    const int rounds = visit_ == 0 ? habits_.Rounds : 0;
    return next - habits_.Hours[visit_] - (MinutesAVisit + rounds * MinutesOfARound) / 60.0;
}

double HabitualPlayer::Days() const {
    return day_ + static_cast<double>(habits_.Hours[visit_] - habits_.Hours.front()) / HoursADay;
}

std::optional<std::string> HabitualPlayer::Next(GameReal& game) {
    while (todo_.empty() && day_ < days_) Plan(game);
    if (todo_.empty()) return {};
    std::string command = std::move(todo_.front());
    todo_.pop_front();
    return command;
}

void HabitualPlayer::Plan(GameReal& game) {
    const bool isLast = visit_ + 1 == habits_.Hours.size();
    switch (step_) {
    case Steps::Arrive:
        if (game.Aquariums().Count() == 0) {
            Do("buy aquarium RectTutorial");
            Do("give 1 LevelInternalOnly"); // the level that the tutorial gives
        } else {
            mostCoins_ = std::max(mostCoins_, game.Funds().Coins().Get());
            const Wishes wishes = WishesNow(game);
            withoutAWish_ += wishes.Payable + wishes.Near == 0;
            LookAround();
            Do("feed");
            Do("water");
            Do("sell grown");
            Do("claim");
        }
        step_ = Steps::Invest;
        break;
    case Steps::Invest:
        Invest(game);
        step_ = visit_ == 0 && rounds_ < habits_.Rounds ? Steps::Round : Steps::Stock;
        break;
    case Steps::Round:
        if (Stock(game, MinutesOfARound / 60.0)) break;
        Do("feed");
        Do(fmt::format("away {}m", MinutesOfARound));
        LookAround();
        Do("sell grown");
        Do("claim");
        ++rounds_;
        step_ = Steps::Invest;
        break;
    case Steps::Stock:
        if (!Stock(game, HoursAway())) step_ = Steps::Furnish;
        break;
    case Steps::Furnish:
        Furnish(game);
        if (static_cast<int>(habits_.Hours.size() - visit_) <= habits_.Cleanings) Do("clean");
        step_ = Steps::Leave;
        break;
    case Steps::Leave:
        Do("feed");
        Do("play 5s");
        Do(fmt::format("away {:.0f}m", HoursAway() * 60 + MinutesAVisit));
        step_ = Steps::Arrive;
        rounds_ = 0;
        visit_ = isLast ? 0 : visit_ + 1;
        day_ += isLast;
        break;
    }
}

// Lets a second pass after the player's return, since the game needs several frames to update all tanks.
void HabitualPlayer::LookAround() {
    Do("play 1s");
    tried_.clear();
}

void HabitualPlayer::Invest(GameReal& game) {
    if (game.Funds().SkillPoints().Get() > 0) Do("buy skill AquaristLargerTanks");
    if (game.Funds().Diamonds().Get() >= 20) Do("buy skill AquaristMoreTanks");
    if (const int price = PriceOfLargestTank(game); CoinsOf(game) >= price + CoinsForFish) {
        const bool mayHaveSalt =
            LevelOf(game) >= SkillTypeExtensions::GetGameLevelRequiredNotIndirect(ILogicSkillTypes::FeatureSaltwater);
        const int outgrown = MayHaveMoreTanks(game) ? 0 : OutgrownTank(game, price);
        if (outgrown > 0) Do(fmt::format("sell aquarium {}", outgrown));
        if (outgrown > 0 || MayHaveMoreTanks(game))
            return Do(mayHaveSalt && !HasWaterFor(game, MultipleWaterTypes::Salt) ? "buy aquarium Rect largest Salt"
                                                                                  : "buy aquarium Rect largest");
    }
    if (MayHaveMoreTanks(game)) return; // saves his coins for the next tank
    // Only buys habitats that cost at most two thirds of the player's coins; the rest is for fish.
    for (const auto type : platform::EnumValues<ILogicHabitatPrototypeHabitatTypes>()) {
        HabitatPrototype* const kind = game.Habitats().GetTheOnePrototype(type);
        const bool isDeep = type == ILogicHabitatPrototypeHabitatTypes::OceanDeep;
        if (HabitatAbstractedTypeExtensions::IsMission(HabitatTypeExtensions::GetAbstractedType(type)) || !kind ||
            (isDeep ? OwnsDeepWater(game) : game.Habitats().CanUse(*kind)) ||
            kind->GameLevelRequired() > LevelOf(game) || kind->GetPriceBuy().Amount * 3 > BigInt(CoinsOf(game)) * 2)
            continue;
        news_.insert(platform::EnumName(type));
        return Do("buy habitat " + platform::EnumName(type));
    }
}

// Buys the largest fish that will be full-grown within `hours`. Of equally large ones, prefers new species, then those
// that give the most points for their price.
bool HabitualPlayer::Stock(GameReal& game, double hours) {
    struct Offer {
        std::string Name;
        int Size = -1, Price = 0;
        bool IsNew = false;
        float Worth = 0; // points per coin
    } best;
    const int coins = CoinsOf(game);
    for (IGfxPureCreaturePrototype* const offered : game.GfxPrototype().GetAvailablePureCreaturePrototypes()) {
        if (offered->Source() != ILogicSourcedSources::Standard || offered->GameLevelRequired() > LevelOf(game) ||
            offered->CreatureType() == ILogicCreaturePrototypeTypes::BigFish)
            continue;
        const auto kind = game.Creatures().GetTheOnePrototype(offered->Identifier());
        if (!kind || kind->GetSecondsInMaturityState(MaturityStates::Juvenile, true) > hours * 3600) continue;
        const auto size = offered->SizeClass();
        for (const auto& aquarium : game.Aquariums().TheItems()) {
            if (!MultipleWaterTypesExtensions::Contains(offered->SupportedWaterTypes(), aquarium->CurrentWaterType()) ||
                !aquarium->HasSpaceFor(size))
                continue;
            Offer offer{offered->Identifier().Id(), static_cast<int>(size), PriceIn(*aquarium, *kind),
                        !known_.contains(offered->Identifier().Id())};
            if (offer.Price <= 0 || offer.Price > coins) continue;
            const int points = offered->GetBaseGamePointsSell(MaturityStates::Adult);
            offer.Worth = static_cast<float>(points) / static_cast<float>(offer.Price);
            const bool isBetter = offer.Size != best.Size     ? offer.Size > best.Size
                                  : offer.IsNew != best.IsNew ? offer.IsNew
                                                              : offer.Worth > best.Worth;
            if (isBetter) best = offer;
        }
    }
    if (best.Size < 0) return false;
    const std::string now = fmt::format("{} {}", best.Name, coins);
    if (std::exchange(tried_, now) == now) return false;
    if (known_.insert(best.Name).second) news_.insert(best.Name);
    Do(fmt::format("buy creature {} {}", best.Name, best.IsNew ? 1 : std::min(coins / best.Price, MostAtOnce)));
    return true;
}

// Buys the most expensive thing that the player never had. It costs at most half of his coins, or all that he doesn't
// need for fish if that is more.
void HabitualPlayer::Furnish(GameReal& game) {
    if (MayHaveMoreTanks(game)) return;
    std::string best, kind;
    BigInt bestPrice;
    const BigInt most = std::max(CoinsOf(game) / 2, CoinsOf(game) - CoinsForAllFish);
    const auto look = [&](const char* what, const std::string& name, int level,
                          const SimpleMonetaryValueStructBased& price) {
        if (known_.contains(name) || level > LevelOf(game) || price.Currency != Currencies::Coin ||
            price.Amount > most || price.Amount <= bestPrice)
            return;
        best = name, kind = what, bestPrice = price.Amount;
    };
    for (auto* const giant : game.GfxPrototype().GetAvailablePureCreaturePrototypes())
        if (giant->CreatureType() == ILogicCreaturePrototypeTypes::BigFish && OwnsDeepWater(game))
            look("creature", giant->Identifier().Id(), giant->GameLevelRequired(),
                 giant->GetBasePriceBuy(MaturityStates::Juvenile));
    for (auto* const thing : game.GfxPrototype().GetAvailableDecorationPrototypes())
        look("decoration", thing->Identifier().Id(), thing->GameLevelRequired(), thing->GetBasePriceBuy());
    for (auto* const wall : game.GfxPrototype().GetAvailableBackgroundPrototypes())
        look("background", wall->Identifier().Id(), wall->GameLevelRequired(), wall->GetBasePriceUnlock());
    if (best.empty()) return;
    known_.insert(best);
    news_.insert(best);
    Do("buy " + kind + " " + best);
}

Wishes HabitualPlayer::WishesNow(GameReal& game) const {
    Wishes wishes;
    const auto look = [&](const std::string& name, int level, const SimpleMonetaryValueStructBased& price) {
        if (known_.contains(name)) return;
        const BigInt coins = CoinsOf(game);
        if (price.Currency != Currencies::Coin || price.Amount * SmallChange < coins) return;
        const bool isPayable = level <= LevelOf(game) && price.Amount <= coins;
        const bool isNear = level <= LevelOf(game) + NearInLevels && price.Amount <= mostCoins_ * NearInCoins;
        ++(isPayable ? wishes.Payable : isNear ? wishes.Near : wishes.Far);
    };
    for (auto* const kind : game.GfxPrototype().GetAvailablePureCreaturePrototypes())
        if (kind->Source() == ILogicSourcedSources::Standard)
            look(kind->Identifier().Id(), kind->GameLevelRequired(), kind->GetBasePriceBuy(MaturityStates::Juvenile));
    for (auto* const thing : game.GfxPrototype().GetAvailableDecorationPrototypes())
        look(thing->Identifier().Id(), thing->GameLevelRequired(), thing->GetBasePriceBuy());
    for (auto* const wall : game.GfxPrototype().GetAvailableBackgroundPrototypes())
        look(wall->Identifier().Id(), wall->GameLevelRequired(), wall->GetBasePriceUnlock());
    return wishes;
}

std::string HabitualPlayer::TakeNews() {
    std::string text;
    for (const std::string& name : std::exchange(news_, {})) text += (text.empty() ? "" : ", ") + name;
    return text;
}

} // namespace kt7
