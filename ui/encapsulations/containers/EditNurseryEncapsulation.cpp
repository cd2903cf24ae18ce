/*
 * Connects the user interface with a nursery: buying, selling, reordering, and moving its
 * creatures elsewhere. Simple queries are passed on to the nursery or the Nurseries collection,
 * while trades and changes of order go through helper templates shared with other facades. Moving
 * all creatures is the longest path: it checks that something can leave, collects the tanks and
 * storages with suitable water, and hands callbacks to a selection window, which then start the
 * move. Callbacks that may run later copy the shared pointer to the nursery, so they don't depend
 * on the facade still existing.
 */
#include "ui/encapsulations/containers/EditNurseryEncapsulation.h"

#include "contracts/skills/SkillTypes.h"
#include "contracts/texts/ILidManager.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/nurseries/Nursery.h"
#include "game/containers/storages/Storage.h"
#include "game/containers/storages/Storages.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "game/creatures/Creature.h"
#include "game/creatures/ListOfCreatures.h"
#include "game/hints/GameCounts.h"
#include "ui/encapsulations/SkillEncapsulation.h"
#include "ui/encapsulations/containers/ContainerTrade.h"
#include "ui/encapsulations/creatures/CreatureMoves.h"

#include <algorithm>

namespace kt7 {

// The nursery must not be null, as it is dereferenced for the base. That happens before the
// pointer is moved into nursery_, because bases are initialised before members.
EditNurseryEncapsulation::EditNurseryEncapsulation(std::shared_ptr<Nursery> nursery)
    : EditNurseryOrAquariumEncapsulation(nursery, *nursery), nursery_(std::move(nursery)) {}
EditNurseryEncapsulation::~EditNurseryEncapsulation() = default;

bool EditNurseryEncapsulation::CanAddNursery(Nurseries& nurseries) {
    using Types = ILogicNurseryPrototypeNurseryTypes;
    const auto canBuy = [&](Types type) {
        return BuyResultExtensions::TreatAsSuccessInUI(CodeOf(nurseries.CanBuyPrototype(type)));
    };
    // One kind that can be bought is enough. Without any nursery, RectFirstBuy is tested in place
    // of Rect; with 3 nurseries, Rect is tested. Round is asked about only if the rectangular kind
    // is refused.
    return canBuy(nurseries.Count() == 0 ? Types::RectFirstBuy : Types::Rect) || canBuy(Types::Round);
}
void EditNurseryEncapsulation::AddNewNurseryWithUIIntegration(const IUIContext& ui, const Callback& onAdded) {
    ui.UIManager()->ShowAddNursery(onAdded, std::nullopt);
}
bool EditNurseryEncapsulation::CanIncreaseCount(Nurseries& nurseries) {
    return SkillEncapsulation::CanIncreaseCount(nurseries.Game(), ILogicSkillTypes::AquaristMoreNurseries);
}
void EditNurseryEncapsulation::IncreaseCountWithUIIntegration(const IUIContext& ui, Nurseries& nurseries,
                                                              const Action<>& onIncreased) {
    SkillEncapsulation::IncreaseCountWithUIIntegration(nurseries.Game(), ILogicSkillTypes::AquaristMoreNurseries, ui,
                                                       onIncreased, false);
}
std::shared_ptr<IObservableObject<MaturityStatesAmounts>>
EditNurseryEncapsulation::GetNewMaturityStateAmountsObservable(GameBase& game) {
    // The lambda refers to the game without owning it, so the game has to exist whenever the
    // amounts are computed.
    return Polled<MaturityStatesAmounts>(Fn(&game, [&game] { return GameCounts::CreaturesInNurseries(game); }),
                                         game.GameContext().ObservableObjectContext());
}

void EditNurseryEncapsulation::ResetWaterType(IndividualWaterTypes waterType) {
    nursery_->SetCurrentWaterType(waterType);
}
void EditNurseryEncapsulation::ShowCreaturesUI(const IUIContext& ui) {
    ui.UIManager()->ShowCreaturesInNursery(nursery_.get());
}
int EditNurseryEncapsulation::MaxSlotCount() { return nursery_->GetMaximumSlotCount(); }
int EditNurseryEncapsulation::UsedSlotCount() { return nursery_->GetUsedSlotCount(); }
MaturityStatesAmounts EditNurseryEncapsulation::GetMaturityStateAmounts() {
    return nursery_->GetCurrentCreatureMaturityStatesAmounts();
}
std::shared_ptr<IObservableObject<MaturityStatesAmounts>>
EditNurseryEncapsulation::GetNewMaturityStateAmountsObservable(const IUIContext& ui) {
    // The lambda holds a plain pointer, so the observable doesn't become another owner of the
    // nursery. It must not compute its value once the nursery is gone.
    Nursery* const nursery = nursery_.get();
    return Polled<MaturityStatesAmounts>(
        Fn(nursery, [nursery] { return nursery->GetCurrentCreatureMaturityStatesAmounts(); }),
        ui.ObservableObjectContext());
}
NurseryCreationParameters EditNurseryEncapsulation::GetCreationParameters() {
    return nursery_->GetCreationParameters();
}

EditNurseryEncapsulation::Price EditNurseryEncapsulation::GetPriceBuy(Nurseries& nurseries) {
    return nurseries.GetPriceBuy(*nursery_);
}
EditNurseryEncapsulation::Price EditNurseryEncapsulation::GetPriceSell(Nurseries& nurseries) {
    return nurseries.GetPriceSell(true, false, *nursery_);
}
void EditNurseryEncapsulation::AddToWithUIIntegration(Nurseries& nurseries, const IUIContext& ui,
                                                      const Callback& onSuccess) {
    ILidManager& texts = *ui.LidManager();
    // Wrapped as an action because it either runs at once or waits for an answer. The nursery and
    // onSuccess are copied into it, but the collection, the UI context and the texts are held by
    // reference and must still exist when the answer comes.
    const Action<> buy = Fn([&nurseries, &ui, &texts, nursery = nursery_, onSuccess] {
        BuyContainer<EditNurseryEncapsulation>(ui, nurseries, nursery,
                                               texts.GetNurseryAddedMessage(nursery->GetMaximumSlotCount()), onSuccess);
    });
    // Young creatures will need a tank with the same water: ask first if the player has none.
    const IndividualWaterTypes water = CurrentWaterType();
    // A nursery without a water type needs no question, and neither does one whose water the
    // player already has in an aquarium. Otherwise the purchase is handed to the dialog and isn't
    // started here.
    if (water == IndividualWaterTypes::None || nurseries.Game().Aquariums().OwnsOfWatertype(water)) return buy();
    // Salt and Jelly have texts of their own, and whatever remains gets the one for fresh water. A
    // new water type would therefore need a branch here.
    ui.UIManager()->ShowYesNoMessage(water == IndividualWaterTypes::Salt    ? texts.BuySaltwaterNurseryConfirmation()
                                     : water == IndividualWaterTypes::Jelly ? texts.BuyJellywaterNurseryConfirmation()
                                                                            : texts.BuyFreshNurseryConfirmation(),
                                     buy, {}, {});
}
bool EditNurseryEncapsulation::CanRemoveFrom(Nurseries& nurseries) { return CanSellContainer(nurseries, *nursery_); }
void EditNurseryEncapsulation::RemoveFromWithUIIntegration(Nurseries& nurseries, const IUIContext& ui,
                                                           const Callback& onSuccess) {
    using Parts = MonetaryValuesForComponentsComponentTypes;
    ILidManager& texts = *ui.LidManager();
    // The texts and prices are fixed before the helper runs, so the toast can still name the
    // nursery after it has left the collection.
    SellContainer<EditNurseryEncapsulation>(ui, nurseries, nursery_,
                                            {.Question = texts.GetNurseryRemoveConfirmationMessage(GivenName()),
                                             .Prices = nurseries.GetDetailedPriceSell(true, false, *nursery_),
                                             .Shown = {Parts::Nursery, Parts::EquipmentFilter, Parts::Creature},
                                             .Toast = texts.GetNurseryRemovedMessage(GivenName())},
                                            onSuccess);
}
bool EditNurseryEncapsulation::CanMoveLeft(Nurseries& nurseries) {
    return nurseries.Items().CanMoveLeft(nursery_.get());
}
void EditNurseryEncapsulation::MoveLeftWithUIIntegration(Nurseries& nurseries, const IUIContext&,
                                                         const Callback& onSuccess) {
    // The flag gives the direction: true moves to the left, and MoveRightWithUIIntegration passes
    // false.
    MoveContainer<EditNurseryEncapsulation>(nurseries, nursery_, true, onSuccess);
}
bool EditNurseryEncapsulation::CanMoveRight(Nurseries& nurseries) {
    return nurseries.Items().CanMoveRight(nursery_.get());
}
void EditNurseryEncapsulation::MoveRightWithUIIntegration(Nurseries& nurseries, const IUIContext&,
                                                          const Callback& onSuccess) {
    MoveContainer<EditNurseryEncapsulation>(nurseries, nursery_, false, onSuccess);
}

bool EditNurseryEncapsulation::CanMoveAll() {
    // Needs permission to change the creatures and at least one juvenile: a nursery with 5 eggs
    // and no juvenile gives false. The amounts are only fetched if the permission is there.
    return BuyResultExtensions::TreatAsSuccessInUI(nursery_->CanChangeCreatures()) &&
           GetMaturityStateAmounts().AmountJuvenile > 0;
}

namespace {

// Adds 1 for each creature that could move to the target. Nothing moves in between, so each is
// tested against the same free space: if there is room for one and three would fit singly, the
// result is 3. It is thus good for telling none from some, but not for predicting how many will
// arrive.
int CountMovable(Nursery& nursery, IContainerWithCreatures* target) {
    int count = 0;
    for (const auto& creature : nursery.Creatures().TheItems())
        count += MoveFractionOnlyResultExtensions::IsSuccess(CreatureMoves::CanMove(creature.get(), nursery, target));
    return count;
}

} // namespace

void EditNurseryEncapsulation::MoveAllCreaturesWithUIIntegration(const IUIContext& ui,
                                                                 const Action<int, int>& onMoved) {
    // Capturing this is enough here, as the lambda is used only before the method returns.
    const auto canLeave = [this](const auto& creature) {
        return MoveFromResultExtensions::IsSuccess(CreatureMoves::CanMoveFrom(creature.get(), *nursery_));
    };
    // Reports the case in which juveniles are present but no creature may leave. CanMoveAll has to
    // be part of the condition, since none_of is also true for an empty nursery. If CanMoveAll is
    // false, the method goes on to the selection window, so that check is left to the caller.
    if (CanMoveAll() && std::ranges::none_of(nursery_->Creatures().TheItems(), canLeave))
        return ui.UIManager()->ShowErrorMessage(ui.LidManager()->GetLocalizedString("error.alllocked"));
    GameBase& game = nursery_->Game();
    // Tests whether the container's water type includes that of the nursery, not whether they are
    // equal, so the order of the arguments matters.
    const auto includesOurs = [water = CurrentWaterType()](auto& container) {
        return IndividualWaterTypesExtensions::Includes(container.CurrentWaterType(), water);
    };
    SelectAquariumOrHabitat choice;
    choice.DetailType = ModalWindowSelectAquariumOrHabitatListDetailTypes::Creatures;
    choice.ShowHabitats = false;
    // Sets an empty list, which is different from leaving the optional without a value. Aquariums
    // must be set as well before the loop, because push_back goes through it.
    choice.Habitats.emplace();
    choice.Aquariums.emplace();
    for (const auto& aquarium : game.Aquariums().TheItems())
        if (includesOurs(*aquarium)) choice.Aquariums->push_back(aquarium);
    // One storage with suitable water is enough: once the flag is true, the remaining storages are
    // no longer tested.
    for (const auto& storage : game.Storages().TheItems())
        choice.ShowStorage = choice.ShowStorage || includesOurs(*storage);

    // The copied pointer keeps the nursery alive while the window is open, whereas the UI context
    // is held by reference and must outlast it. A target that can't hold creatures is passed over,
    // and the callback still returns true.
    choice.OnSelect = Fn([&ui, nursery = nursery_, onMoved](ContainerBase& target) {
        if (auto* const tank = dynamic_cast<IContainerWithCreatures*>(&target))
            CreatureMoves::MoveAll(*nursery, *tank, ui, onMoved);
        return true;
    });
    // A target can be chosen as soon as a single creature could go there: if 1 of 4 fits, the
    // count is 1 and the result Success. A count of 0 is reported as ErrorNoSpace, whatever the
    // reason was. The cast gives null for a container that holds no creatures, and CanMove
    // receives that null.
    choice.OnCanSelect = Fn([nursery = nursery_](ContainerBase& target) {
        const int count = CountMovable(*nursery, dynamic_cast<IContainerWithCreatures*>(&target));
        return Result<MoveFractionOnlyResults>::Of(count > 0 ? MoveFractionOnlyResults::Success
                                                             : MoveFractionOnlyResults::ErrorNoSpace);
    });
    // Storage has its own callback without a target, so no particular storage is passed on to the
    // move.
    choice.OnSelectStorage = Fn([&ui, nursery = nursery_, onMoved] {
        CreatureMoves::MoveAllToStorage(*nursery, ui, onMoved);
        return true;
    });
    ui.UIManager()->ShowSelectAquariumOrHabitat(choice);
}

} // namespace kt7
