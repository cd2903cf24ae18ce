/*
 * Sells the player a copy of one of his tanks, decoration included. ShowUI first deals with a size
 * that isn't permitted and with a lack of room for another tank, and only then shows the prices.
 * Nothing is created or paid before the player confirms. After that the copy is created, PayAndAdd
 * charges for it and adds it or returns the money, and the player's own picture is copied last.
 * ShowUI doesn't ask CanClone, so the caller has to.
 */
#include "ui/encapsulations/containers/AquariumCloning.h"

#include "contracts/skills/SkillTypes.h"
#include "contracts/texts/ILidManager.h"
#include "core/identifiers/IIdentifierManager.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/AquariumRecord.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "game/placed/Background.h"
#include "game/placed/BackgroundExternalTextureSpecifics.h"
#include "game/placed/ListOfBackgrounds.h"
#include "ui/encapsulations/containers/ContainerTrade.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"

namespace kt7 {

namespace {

using Price = SimpleMonetaryValueStructBased;

// A size that isn't rectangular is taken as round, so AsRound must not be null for it. A third
// shape would need its own case here.
bool IsWithin(IContainerSize& size, const ContainerSizeRangeStructBased& range) {
    if (IRectContainerSize* const rect = size.AsRect()) return range.Rect.IsWithinRange(*rect);
    return range.Round.IsWithinRange(*size.AsRound());
}

// If the background shows the player's own picture, gives the clone a copy of that picture.
void CopyPicture(Aquarium& copy) {
    // The tank may have no background, the background no specifics, and these may be of another
    // kind than a picture. In each case there is nothing to copy.
    Background* const background =
        copy.Backgrounds().GetAtPosition(ILogicBackgroundPrototypeIndividualPositions::BackOfAquarium);
    BackgroundISpecifics* const specifics = background ? background->Specifics() : nullptr;
    BackgroundExternalTextureSpecifics* const picture = specifics ? specifics->AsExternalTexture() : nullptr;
    if (!picture) return;
    const auto texture = picture->ExtractCloneAquariumData();
    if (!texture.Success()) return;
    GameContextImpl& context = copy.Game().GameContext();
    // The data goes back into the clone's background under a new identifier, so the clone's
    // picture doesn't use the id of the original.
    const Identifier id =
        context.IdentifierManager()->GetNewIdentifier(IIdentifierManagerIdentifierTypes::BackgroundTexture);
    const auto applied = picture->ApplyPublishOrCloneAquariumData(id, texture.Value().get());
    // A failure is only reported. The clone is already paid for and added, so it stays.
    if (!applied.Success()) context.ReportFailure("copying the picture of a tank", applied.Exception());
}

// Why a clone wasn't bought, or Success if it was. `Missing` is the price that the player couldn't pay.
struct CloneRefusal {
    // The defaults mean that the clone was bought, so PayAndAdd returns `{}` for success. A
    // refusal that has nothing to do with money sets only the code.
    BuyResults Code = BuyResults::Success;
    Price Missing = Price::Free();
};
CloneRefusal PayAndAdd(Aquariums& aquariums, const std::shared_ptr<Aquarium>& copy, const Price& coins,
                       const Price& diamonds) {
    GameBase& game = aquariums.Game();
    // Asks before any money moves, so that a refusal known in advance needs no refund.
    if (const BuyResults code = CodeOf(aquariums.CanBuy(copy.get())); !BuyResultExtensions::IsSuccess(code))
        return {code};
    if (!game.Pay(coins, {}, true)) return {BuyResults::ErrorInsufficientFunds, coins};
    // The two currencies are paid one after the other, so a failure here must undo the first
    // payment. With a price of 500 coins and 20 diamonds and only 5 diamonds at hand, the 500
    // coins are returned and the 20 diamonds are named as missing.
    if (!game.Pay(diamonds, {}, true)) {
        game.Payout(coins, true, false);
        return {BuyResults::ErrorInsufficientFunds, diamonds};
    }
    // The tank is added after both payments, so a refusal at this point has to return both.
    const AddResults added = aquariums.Add(copy);
    if (AddResultExtensions::IsSuccess(added)) return {};
    game.Payout(coins, true, false);
    game.Payout(diamonds, true, false);
    return {AddResultExtensions::ToBuyResult(added)};
}

} // namespace

AquariumCloning::AquariumCloning(std::shared_ptr<Aquarium> source) : source_(std::move(source)) {}
AquariumCloning::~AquariumCloning() = default;

bool AquariumCloning::CanClone() const { return PermissionResultExtensions::Has(source_->Permissions().CanClone()); }

void AquariumCloning::ShowUI(const IUIContext& ui, const Callback& onCloned) const {
    ILidManager& texts = *ui.LidManager();
    IUIManager& manager = *ui.UIManager();
    Aquariums& aquariums = source_->Game().Aquariums();

    IContainerSize& size = source_->ContainerSize();
    // The clone has the size of its source, so that size must be one that the player may use now.
    if (!IsWithin(size, EditAquariumEncapsulation(source_).GetSupportedSizes(true))) {
        const ILogicSkillTypes skill =
            size.AsRect() ? ILogicSkillTypes::AquaristLargerTanks : ILogicSkillTypes::AquaristLargerTanksRound;
        return manager.ShowChooseMessage(texts.CloneAquariumSkillSizeRequired(),
                                         Fn([&manager, skill] { manager.ShowDetailedSkillOverview(skill); }), {},
                                         texts.CloneAquariumSkillSizeRequiredGet(), texts.Cancel(), {}, nullptr);
    }
    if (!aquariums.Items().HasCapacity()) {
        // Offers a higher limit if there is one. The callback is empty, so cloning doesn't go on
        // by itself after that purchase; the player has to start it again.
        if (EditAquariumEncapsulation::CanIncreaseCount(aquariums))
            return EditAquariumEncapsulation::IncreaseCountWithUIIntegration(ui, aquariums, {}, true);
        return manager.HandleBuyError(BuyResults::ErrorNoCapacity, Price::Free());
    }

    // Parameters and prices are taken once, before the question, so the player pays what he was
    // shown.
    const AquariumClone clone = source_->GetCreationParametersCloneInGame();
    Price coins = clone.PriceTankCoins, diamonds = clone.PriceTankDiamonds;
    // The sums are for paying: 500 coins for the tank and 300 for the decoration are charged as
    // 800. The question still gets the four parts separately.
    coins.Add(clone.PriceDecoCoins);
    diamonds.Add(clone.PriceDecoDiamonds);
    const Func<bool> makeClone = Fn([&ui, &aquariums, source = source_, clone, coins, diamonds, onCloned] {
        // Checks both sums before a tank is created. Diamonds come first, so they are the ones
        // reported if both are short.
        for (const Price& price : {diamonds, coins}) {
            if (aquariums.Game().CanAfford(price)) continue;
            ui.UIManager()->HandleBuyError(BuyResults::ErrorInsufficientFunds, price);
            return false;
        }
        const std::shared_ptr<Aquarium> copy = clone.Parameters->Create(aquariums.Game());
        const CloneRefusal refusal = PayAndAdd(aquariums, copy, coins, diamonds);
        if (!BuyResultExtensions::IsSuccess(refusal.Code)) {
            // The refused copy isn't in the player's list, so it has to be destroyed here.
            // PayAndAdd has already returned what was paid.
            copy->DestroyContainer();
            ui.UIManager()->HandleBuyError(refusal.Code, refusal.Missing);
            return false;
        }
        // Done only after the purchase, so a refused clone uses up no identifier and no picture.
        CopyPicture(*copy);
        ShowSuccess(ui, {.Toast = ui.LidManager()->GetAquariumAddedMessage(ui, source->ContainerSize()),
                         .Then = Fn([onCloned, copy] { onCloned(copy); })});
        return true;
    });
    manager.ShowCloneAquariumMessage(clone.PriceTankCoins, clone.PriceTankDiamonds, clone.PriceDecoCoins,
                                     clone.PriceDecoDiamonds, makeClone);
}

} // namespace kt7
