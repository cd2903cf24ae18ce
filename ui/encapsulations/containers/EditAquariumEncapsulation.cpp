/*
 * Gives the UI one object through which it reads, changes, trades and publishes a single aquarium.
 * Plain queries go directly to the tank or its prototype, while longer operations are handed to
 * helpers: the container templates for buying, selling and moving, AquariumCloning for copies, and
 * AquariumPublishing for the online side. Those two helpers are built afresh for each call from
 * the shared tank pointer, so the facade keeps no state of its own beyond that pointer. Several
 * facades can therefore wrap the same tank and agree with each other. Results come back through
 * callbacks, often with a new facade instead of this one.
 */
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"

#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/screen/Screenshots.h"
#include "contracts/services/ICloudStoreManager.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/texts/ILidManager.h"
#include "core/async/IDelayedValue.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/AquariumRecord.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "ui/encapsulations/SkillEncapsulation.h"
#include "ui/encapsulations/containers/AquariumCloning.h"
#include "ui/encapsulations/containers/AquariumPublishing.h"
#include "ui/encapsulations/containers/ContainerTrade.h"

namespace kt7 {

// The tank must not be null, because it is dereferenced for the base class. Bases are initialised
// before members, so the base gets its copy of the pointer and the reference to the tank before
// std::move empties the parameter.
EditAquariumEncapsulation::EditAquariumEncapsulation(std::shared_ptr<Aquarium> aquarium)
    : EditNurseryOrAquariumEncapsulation(aquarium, *aquarium), aquarium_(std::move(aquarium)) {}
EditAquariumEncapsulation::~EditAquariumEncapsulation() = default;

// True if at least one kind of tank can be bought. The rectangular kind is looked up as
// RectTutorial while the player owns no tank and the tutorial manager doesn't ask for the special
// aquarium; otherwise it is looked up as Rect. The round kind is checked only if the rectangular
// one is refused.
bool EditAquariumEncapsulation::CanAddAquarium(Aquariums& aquariums) {
    using Types = ILogicAquariumPrototypeAquariumTypes;
    const auto canBuy = [&](Types type) {
        return BuyResultExtensions::TreatAsSuccessInUI(CodeOf(aquariums.CanBuyPrototype(type)));
    };
    // The count is tested first, so the tutorial manager is consulted only for a player without
    // tanks.
    const bool inTutorial =
        aquariums.Count() == 0 && !aquariums.Game().GameContext().TutorialManager()->ShouldUseSpecialAquarium();
    return canBuy(inTutorial ? Types::RectTutorial : Types::Rect) || canBuy(Types::Round);
}
void EditAquariumEncapsulation::AddNewAquariumWithUIIntegration(const IUIContext& ui, const Callback& onAdded) {
    ui.UIManager()->ShowAddAquarium(onAdded);
}
// The number of tanks is raised through a skill, so this and IncreaseCountWithUIIntegration must
// name the same skill type. Otherwise the check would speak about one skill and the action would
// change another.
bool EditAquariumEncapsulation::CanIncreaseCount(Aquariums& aquariums) {
    return SkillEncapsulation::CanIncreaseCount(aquariums.Game(), ILogicSkillTypes::AquaristMoreTanks);
}
void EditAquariumEncapsulation::IncreaseCountWithUIIntegration(const IUIContext& ui, Aquariums& aquariums,
                                                               const Action<>& onIncreased, bool longVersion) {
    SkillEncapsulation::IncreaseCountWithUIIntegration(aquariums.Game(), ILogicSkillTypes::AquaristMoreTanks, ui,
                                                       onIncreased, longVersion);
}

void EditAquariumEncapsulation::ResetWaterType(IndividualWaterTypes waterType) {
    aquarium_->SetCurrentWaterType(waterType);
}
void EditAquariumEncapsulation::ShowCreaturesUI(const IUIContext& ui) {
    ui.UIManager()->ShowCreaturesInAquarium(aquarium_.get());
}
// The range belongs to the prototype, so it tells what this kind of tank supports and not how
// large this tank is; ContainerSize gives the latter.
ContainerSizeRangeStructBased EditAquariumEncapsulation::GetSupportedSizes(bool considerSkills) {
    return aquarium_->AquariumPrototype()->GetSupportedSizes(considerSkills);
}
ContainerSizeTexts EditAquariumEncapsulation::GetSizeComplex(const IUIContext& ui) {
    return ContainerSize().GetSizeComplex(ui);
}
ContainerVolumeTexts EditAquariumEncapsulation::GetVolumeComplex(const IUIContext& ui) {
    return ContainerSize().GetVolumeComplex(ui);
}
float EditAquariumEncapsulation::AdditionalHeightInCentimetresForAspectAwareSizeCalculation() {
    return aquarium_->AquariumPrototype()->AdditionalHeightInCentimetresForAspectAwareSizeCalculation();
}
ILogicCreaturePrototypeSizeClassesAmounts EditAquariumEncapsulation::CurrentCreatures() {
    return aquarium_->GetCurrentCreatureAmounts();
}
// The limits that belong to CurrentCreatures. Both come from the tank as amounts per size class,
// so compare them class by class.
ILogicCreaturePrototypeSizeClassesAmounts
EditAquariumEncapsulation::GetMaxCreatures(IContainerWithCreaturesCreatureAmountsFilterOptions filterOption,
                                           bool includeSkills) {
    return aquarium_->GetMaximumCreatureAmounts(filterOption, includeSkills);
}
float EditAquariumEncapsulation::CurrentDecorationPercentage() { return aquarium_->CurrentDecorationPercentage(); }
ILogicDecorationPrototypeSizeClassesAmounts EditAquariumEncapsulation::CurrentDecorations() {
    return aquarium_->GetCurrentDecorationAmounts();
}
ILogicDecorationPrototypeSizeClassesAmounts EditAquariumEncapsulation::GetMaxDecorations(bool includeSkills) {
    return aquarium_->GetMaximumDecorationAmounts(includeSkills);
}
float EditAquariumEncapsulation::BeautyValueFrom0To1() { return aquarium_->GetBeautyValueFrom0To1(); }
// Rounds down so that the display doesn't promise more than the tank earns: 0.0126 coins per
// second make 45.36 per hour and are shown as 45.
ContainerEarnings EditAquariumEncapsulation::GetEarnings() {
    return ContainerEarnings::Of(aquarium_->Game(), aquarium_->HiddenProfit(), RoundingOptions::RoundDown);
}
AquariumCreationParameters EditAquariumEncapsulation::GetCreationParameters() {
    return aquarium_->GetCreationParameters();
}
// The lambda captures the tank and not `this`, so the observable goes on working after this facade
// is gone. It holds a plain pointer, which doesn't keep the tank alive.
std::shared_ptr<IObservableObject<int>> EditAquariumEncapsulation::GetNewCreatureCountConsideredAsHungryObservable() {
    Aquarium* const aquarium = aquarium_.get();
    return Polled<int>(Fn(aquarium, [aquarium] { return aquarium->CreaturesConsideredAsHungry(); }),
                       aquarium->Game().GameContext().ObservableObjectContext());
}
// Built like the count above, but asks only whether there is a hungry creature, for callers that
// don't need the number.
std::shared_ptr<IObservableObject<bool>> EditAquariumEncapsulation::GetNewCreaturesConsideredAsHungryObservable() {
    Aquarium* const aquarium = aquarium_.get();
    return Polled<bool>(Fn(aquarium, [aquarium] { return aquarium->HasCreaturesConsideredAsHungry(); }),
                        aquarium->Game().GameContext().ObservableObjectContext());
}

IObservableObject<float>& EditAquariumEncapsulation::ChangeWaterInSeconds() {
    return aquarium_->WaterChangeNeededInSeconds();
}
IObservableObject<WaterChangeableStates>& EditAquariumEncapsulation::WaterChangeableState() {
    return aquarium_->WaterChangeableState();
}
bool EditAquariumEncapsulation::CanChangeWater() { return aquarium_->CanChangeWater(); }
// Changes the water first and then shows the message, whose text is built from the tank's longest
// clean time. The graphics side learns about the cleaning through the report callback.
void EditAquariumEncapsulation::ChangeWaterWithUIIntegration(const IUIContext& ui) {
    // A local copy of the shared pointer lets the report callback own the tank, so it stays valid
    // even if the facade is destroyed before the callback runs.
    const auto aquarium = aquarium_;
    aquarium->ChangeWaterNow();
    ShowSuccess(ui, {.Toast = ui.LidManager()->GetWaterChangedMessage(aquarium->MaxWaterCleanInSeconds()),
                     .Report = Fn([aquarium](IConnectionToGfxIUI& gfx) { gfx.ReportAquariumCleaned(*aquarium); })});
}
// Checks the same use case that TakePhotoWithUIIntegration passes on. Change both together, or the
// permission would be checked for another kind of photo than the one taken.
bool EditAquariumEncapsulation::CanTakePhoto() {
    return PermissionResultExtensions::Has(aquarium_->Permissions().CanTakeScreenshots(ScreenshotUseCases::Default));
}
void EditAquariumEncapsulation::TakePhotoWithUIIntegration(const IUIContext& ui) {
    ui.UIManager()->ShowTakeScreenshotAndShareOrSave(*aquarium_, ScreenshotUseCases::Default, std::nullopt);
}

EditAquariumEncapsulation::Price EditAquariumEncapsulation::GetCurrentPrice(Aquariums& aquariums) {
    return aquariums.GetPriceBuy(*aquarium_);
}
// The three flags match those for the detailed prices in RemoveFromWithUIIntegration. Keep them
// the same, so that this price and the one in the confirmation are worked out under the same
// settings.
EditAquariumEncapsulation::Price EditAquariumEncapsulation::GetPriceSell(Aquariums& aquariums) {
    return aquariums.GetPriceSell(true, false, false, *aquarium_);
}
// Buys the tank that this facade already wraps, so the tank exists before it is paid for. As the
// collection is Aquariums, BuyContainer skips the question about keeping coins for a first tank.
void EditAquariumEncapsulation::AddToWithUIIntegration(Aquariums& aquariums, const IUIContext& ui,
                                                       const Callback& onSuccess) {
    BuyContainer<EditAquariumEncapsulation>(
        ui, aquariums, aquarium_, ui.LidManager()->GetAquariumAddedMessage(ui, aquarium_->ContainerSize()), onSuccess);
}
bool EditAquariumEncapsulation::CanRemoveFrom(Aquariums& aquariums) { return CanSellContainer(aquariums, *aquarium_); }
// Only opens the confirmation; the sale happens when the player agrees. Prices and texts are
// worked out now, before the question appears. If the sale fails, neither `withdraw` nor
// `onSuccess` runs.
void EditAquariumEncapsulation::RemoveFromWithUIIntegration(Aquariums& aquariums, const IUIContext& ui,
                                                            const Callback& onSuccess) {
    using Parts = MonetaryValuesForComponentsComponentTypes;
    ILidManager& texts = *ui.LidManager();
    // Wraps the caller's callback so that a sold tank is also withdrawn from publication. The
    // withdrawal is started first, and `onSuccess` follows without waiting for its result. The
    // tank is taken from the new facade passed in, so the lambda needn't capture `this`.
    const Callback withdraw = Fn([onSuccess](const auto& sold) {
        AquariumPublishing(sold->aquarium_).WithdrawSold();
        onSuccess(sold);
    });
    SellContainer<EditAquariumEncapsulation>(
        ui, aquariums, aquarium_,
        {.Question = texts.GetAquariumRemoveConfirmationMessage(GivenName()),
         .Prices = aquariums.GetDetailedPriceSell(true, false, false, *aquarium_),
         .Shown = {Parts::Aquarium, Parts::EquipmentFilter, Parts::Creature, Parts::Decoration},
         .Toast = texts.GetAquariumRemovedMessage(GivenName())},
        withdraw);
}
bool EditAquariumEncapsulation::CanMoveLeft(Aquariums& aquariums) {
    return aquariums.Items().CanMoveLeft(aquarium_.get());
}
// The UI context stays unnamed because a move shows no message. MoveContainer calls back before
// this method returns and doesn't look at whether the place changed, so ask CanMoveLeft
// beforehand.
void EditAquariumEncapsulation::MoveLeftWithUIIntegration(Aquariums& aquariums, const IUIContext&,
                                                          const Callback& onSuccess) {
    MoveContainer<EditAquariumEncapsulation>(aquariums, aquarium_, true, onSuccess);
}
bool EditAquariumEncapsulation::CanMoveRight(Aquariums& aquariums) {
    return aquariums.Items().CanMoveRight(aquarium_.get());
}
void EditAquariumEncapsulation::MoveRightWithUIIntegration(Aquariums& aquariums, const IUIContext&,
                                                           const Callback& onSuccess) {
    MoveContainer<EditAquariumEncapsulation>(aquariums, aquarium_, false, onSuccess);
}

bool EditAquariumEncapsulation::CanCloneAquarium() { return AquariumCloning(aquarium_).CanClone(); }
// Hands the caller the cloned Aquarium itself and not a facade, unlike the trade methods.
void EditAquariumEncapsulation::ShowCloneAquariumUI(const IUIContext& ui,
                                                    const Action<std::shared_ptr<Aquarium>>& onCloned) {
    AquariumCloning(aquarium_).ShowUI(ui, onCloned);
}
bool EditAquariumEncapsulation::IsPublished() { return AquariumPublishing(aquarium_).IsPublished(); }
// Asks the tank and not AquariumPublishing, since its answer is wider than IsPublished: a tank
// whose state is unknown can still be withdrawn.
bool EditAquariumEncapsulation::CanUnpublish() { return aquarium_->MightBeOnline(); }
std::string EditAquariumEncapsulation::ServerAssignedPublicationIdUserFacing() {
    return AquariumPublishing(aquarium_).Code();
}
EditAquariumEncapsulation::Text EditAquariumEncapsulation::GetUnpublishedInText(const IUIContext& ui) {
    return ui.LidManager()->GetUnpublishedIn(aquarium_->UnpublishedAtUTC());
}
// The window gets a facade of its own that shares the tank, so it doesn't depend on how long this
// one lives.
void EditAquariumEncapsulation::ShowPublicationDetails(const IUIContext& ui) {
    ui.UIManager()->ShowPublishedAquariumDetails(std::make_shared<EditAquariumEncapsulation>(aquarium_));
}
bool EditAquariumEncapsulation::CanCopyCode() { return AquariumPublishing(aquarium_).CanCopyCode(); }
void EditAquariumEncapsulation::CopyCodeWithUIIntegration(const IUIContext& ui) {
    AquariumPublishing(aquarium_).CopyCode(ui);
}
bool EditAquariumEncapsulation::CanShareCodeLink() { return AquariumPublishing(aquarium_).CanShareLink(); }
void EditAquariumEncapsulation::ShareCodeLinkWithUIIntegration(const IUIContext& ui) {
    AquariumPublishing(aquarium_).ShareLink(ui);
}
// Don't tie the end of a waiting display to `onDone` alone: a publication that is refused at once
// ends with a message and without that call.
void EditAquariumEncapsulation::PublishWithUIIntegration(
    const IUIContext& ui, const Action<ICloudStoreManagerPublishAquariumResults>& onDone) {
    AquariumPublishing(aquarium_).Publish(ui, onDone);
}
void EditAquariumEncapsulation::UnpublishWithUIIntegration(
    const IUIContext& ui, const Action<ICloudStoreManagerUnpublishAquariumResults>& onDone) {
    AquariumPublishing(aquarium_).Withdraw(ui, onDone);
}

} // namespace kt7
