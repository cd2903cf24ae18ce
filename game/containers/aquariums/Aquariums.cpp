#include "game/containers/aquariums/Aquariums.h"

#include "contracts/gfx/IGfxGame.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "core/helpers/RoundingHelper.h"
#include "core/money/MonetaryValuesForComponents.h"
#include "game/core/GameBase.h"
#include "game/creatures/Creature.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSandbox.h"
#include "game/placed/Background.h"
#include "game/placed/Backgrounds.h"
#include "game/placed/Gravel.h"
#include "game/placed/Gravels.h"
#include "game/placed/Light.h"
#include "game/placed/Lights.h"
#include "game/placed/Scattered.h"
#include "game/placed/Scattereds.h"
#include "game/skills/AquaristSkills.h"
#include "game/skills/Skills.h"

#include <cmath>

namespace kt7 {

template class ContainerCollection<AquariumFamily>;

namespace {

const BuyTerms<Aquariums, Aquarium> AquariumTerms{
    .ItemId = [](const Aquarium& aquarium) { return "aq_" + aquarium.Id().Id(); },
    .Check = [](Aquariums& aquariums,
                Aquarium& aquarium) { return CheckLevelAndRoom(aquariums, *aquarium.AquariumPrototype()); }};

void UnlockWhatIsPlaced(Aquarium& aquarium) {
    GameBase& game = aquarium.Game();
    for (const auto& wall : aquarium.Backgrounds().TheItems())
        game.Backgrounds().UnlockForFree(wall->BackgroundPrototype());
    for (const auto& light : aquarium.Lights().TheItems()) game.Lights().UnlockForFree(light->LightPrototype());
    for (const auto& cover : aquarium.Scattereds().TheItems())
        game.Scattereds().UnlockForFree(cover->ScatteredPrototype());
    for (const auto& gravel : aquarium.Gravels().TheItems())
        for (const ILogicGravelIndex layer : {ILogicGravelIndex::One, ILogicGravelIndex::Two})
            game.Gravels().UnlockForFree(gravel->GetGravelPrototype(layer));
}

} // namespace

// Checks whether the player's level and the number of his aquariums allow another one. Doesn't check the price.
class Aquariums::BuyPrototypeContext final : public IBuyableBaseContextImplBase<AquariumPrototype> {
public:
    explicit BuyPrototypeContext(Aquariums& aquariums) : aquariums_(aquariums) {}
    IBuyableBaseBuyOptions BuyOption() const override { return IBuyableBaseBuyOptions::Standard; }

protected:
    Result<BuyResults> BuyCallbackInternal(AquariumPrototype*) override { return NotBuyable(); }
    Result<BuyResults> CanBuyCallbackInternal(AquariumPrototype* prototype) override {
        return Result<BuyResults>::Of(CheckLevelAndRoom(aquariums_, *prototype));
    }

private:
    Aquariums& aquariums_;
};

IListOfLogicAquariumsCallbacks* AquariumFamily::SinkOf(GameBase& game) {
    IGfxGame* const gfx = game.GfxIfExists();
    return gfx ? gfx->ListOfAquariumsCallbacks() : nullptr;
}

Aquariums::Aquariums(GameBase& game)
    : TradingContainerCollection(game), buyAquariumContext_(*this, AquariumTerms), sellAquariumContext_(*this) {}
Aquariums::~Aquariums() = default;

// Also unlocks all kinds of backgrounds, lights, gravel and carpets that are in the player's tanks: older saves list
// only the kinds that he has bought, not those that came with a tank.
void Aquariums::PlayGame() {
    for (const auto& aquarium : TheItems()) UnlockWhatIsPlaced(*aquarium);
    TradingContainerCollection::PlayGame();
}

Result<BuyResults> Aquariums::Buy(std::shared_ptr<Aquarium> aquarium) {
    Result<BuyResults> result = TradingContainerCollection::Buy(aquarium);
    if (result.Success() && BuyResultExtensions::IsSuccess(result.Value())) UnlockWhatIsPlaced(*aquarium);
    return result;
}
AddResults Aquariums::Add(std::shared_ptr<Aquarium> aquarium) {
    const AddResults result = Items().Add(aquarium);
    if (AddResultExtensions::IsSuccess(result)) UnlockWhatIsPlaced(*aquarium);
    return result;
}

Result<BuyResults> Aquariums::CanBuyPrototype(ILogicAquariumPrototypeAquariumTypes type) {
    if (!MayAdd()) return NotBuyable();
    BuyPrototypeContext context(*this);
    return GetTheOnePrototype(type)->CanBuy(context);
}

SimpleMonetaryValueStructBased Aquariums::GetPriceBuy(Aquarium& aquarium) {
    return aquarium.GetPriceBuy(buyAquariumContext_);
}
SimpleMonetaryValueStructBased Aquariums::GetPriceSell(bool considerSkills, bool considerHappiness,
                                                       bool considerCleanliness, Aquarium& aquarium) {
    return aquarium.GetPriceSell(considerSkills, considerHappiness, considerCleanliness, sellAquariumContext_);
}
MonetaryValuesForComponents Aquariums::GetDetailedPriceSell(bool considerSkills, bool considerHappiness,
                                                            bool considerCleanliness, Aquarium& aquarium) {
    return aquarium.GetDetailedPriceSell(considerSkills, considerHappiness, considerCleanliness, sellAquariumContext_);
}
int Aquariums::GetGamePointsSell(bool considerSkills, bool considerHappiness, bool considerCleanliness,
                                 Aquarium& aquarium) {
    return aquarium.GetGamePointsSell(considerSkills, considerHappiness, considerCleanliness, sellAquariumContext_);
}

Creature* Aquariums::GetMate(Creature& creature, BreedOptions option, Aquarium* aquariumToConsiderOrNull) {
    const bool bothCanBreedNow = option == BreedOptions::BothFishCanBreedNow_BothFishNeedToWait;
    const auto find = [&](Aquarium& aquarium) -> Creature* {
        for (const auto& mate : aquarium.Creatures().TheItems())
            if (mate.get() != &creature && MaturityStateExtensions::CanBreed(mate->MaturityState().Get()) &&
                (!bothCanBreedNow || BreedStateExtensions::CanBreedNow(mate->BreedState().Get())) &&
                mate->CreaturePrototype() == creature.CreaturePrototype())
                return mate.get();
        return nullptr;
    };
    if (aquariumToConsiderOrNull) return find(*aquariumToConsiderOrNull);
    for (const auto& aquarium : TheItems())
        if (Creature* const mate = find(*aquarium)) return mate;
    return nullptr;
}
bool Aquariums::HasMate(Creature& creature, BreedOptions option, Aquarium* aquariumToConsiderOrNull) {
    return GetMate(creature, option, aquariumToConsiderOrNull) != nullptr;
}

bool Aquariums::OwnsOfWatertype(IndividualWaterTypes waterType) {
    for (const auto& aquarium : TheItems())
        if (aquarium->CurrentWaterType() == waterType) return true;
    return false;
}

PassiveIncome Aquariums::CalculatePassiveIncome(const ITimeProgressedGameInfo& info, double forSeconds,
                                                std::optional<RoundingOptions> roundingOption) {
    const double hours = std::nearbyint(forSeconds / 3600 * 100) / 100;
    const auto earned = [&](double perSecond) {
        return roundingOption ? hours * RoundingHelper::Round(perSecond * 3600, *roundingOption)
                              : perSecond * forSeconds;
    };
    PassiveIncome sum;
    for (const auto& aquarium : TheItems()) {
        const PassiveIncome income = aquarium->CalculatePassiveIncomePerSecond(info);
        sum.GamePointsForeground += earned(income.GamePointsForeground);
        sum.CoinsForeground += earned(income.CoinsForeground);
        sum.GamePointsBackground += earned(income.GamePointsBackground);
        sum.CoinsBackground += earned(income.CoinsBackground);
    }
    return sum;
}

void Aquariums::CollectNotifications(Notifications& notifications) {
    for (const auto& aquarium : TheItems()) aquarium->CollectNotifications(notifications);
}
void Aquariums::OnTakingOverBackup(bool resetGameGuidAndAllWhatThisImplied) {
    for (const auto& aquarium : TheItems()) aquarium->OnTakingOverBackup(resetGameGuidAndAllWhatThisImplied);
}

std::unique_ptr<IGfxAquarium> Aquariums::CreateGfxAquarium(ILogicAquarium& aquarium, std::span<const uint8_t> gfxData) {
    return Game().Gfx().CreateNewAquarium(aquarium, gfxData);
}
IGfxAquariumPrototype* Aquariums::GetGfxAquariumPrototype(ILogicAquariumPrototype& prototype) {
    return Game().GfxPrototype().GetAquariumPrototype(prototype.AquariumType());
}

AquariumsReal::AquariumsReal(GameReal& game) : Aquariums(game), gameReal_(game) {}
int AquariumsReal::GetMaxCapacity() { return gameReal_.Skills().AquaristMoreTanks().GetTotalAmount(*this, false); }

AquariumsSandbox::AquariumsSandbox(GameSandbox& game) : Aquariums(game) {}

} // namespace kt7
