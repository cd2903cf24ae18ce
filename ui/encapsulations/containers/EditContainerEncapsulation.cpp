/*
 * Holds what the UI facades of all containers share, and picks the fitting facade for a given
 * container. The first class works through the general container and its prototype; the second
 * adds what tanks with creatures and an equipment filter have, through a second view of the same
 * object. The Create functions test the actual type and build the matching facade, with the first
 * class passing on to the second whatever isn't a habitat. Names, permissions and levels are read
 * from the game on each call, so a facade doesn't go stale when the container changes.
 */
#include "ui/encapsulations/containers/EditContainerEncapsulation.h"

#include "contracts/pictures/I2DThumbnailInfo.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/base/ContainerBase.h"
#include "game/containers/base/IContainerWithEquipmentFilter.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/nurseries/Nursery.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "game/creatures/ListOfCreatures.h"
#include "game/items/EquipmentFilter.h"
#include "game/items/EquipmentFilterLevel.h"
#include "ui/encapsulations/Operations.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/encapsulations/containers/EditHabitatEncapsulation.h"
#include "ui/encapsulations/containers/EditNurseryEncapsulation.h"
#include "ui/widgets/controls/InputFieldEncapsulationV2Callbacks.h"

namespace kt7 {

namespace {

// Gives an empty pointer both for a container of another type and for an empty one, so the Create
// functions need no null check of their own.
template <class T>
std::shared_ptr<T> As(const std::shared_ptr<ContainerBase>& container) {
    return std::dynamic_pointer_cast<T>(container);
}

} // namespace

EditContainerEncapsulation::EditContainerEncapsulation(std::shared_ptr<ContainerBase> container)
    : container_(std::move(container)) {}
EditContainerEncapsulation::~EditContainerEncapsulation() = default;
// The address serves as identity: two facades of the same container return the same one. It is not
// meant for access, hence the untyped pointer.
const void* EditContainerEncapsulation::Thing() const { return container_.get(); }

// Tests for a habitat first and leaves nurseries and aquariums to the derived class. Null goes in
// and null comes out, so callers have to check the result.
std::shared_ptr<EditContainerEncapsulation>
EditContainerEncapsulation::Create(const std::shared_ptr<ContainerBase>& containerOrNone) {
    if (const auto habitat = As<Habitat>(containerOrNone)) return std::make_shared<EditHabitatEncapsulation>(habitat);
    return EditNurseryOrAquariumEncapsulation::Create(containerOrNone);
}
// Keeps the order of the lists, aquariums before habitats: with two aquariums and one habitat, the
// habitat is at index 2. The aquariums must not be null, because their facade dereferences them.
std::vector<std::shared_ptr<EditContainerEncapsulation>>
EditContainerEncapsulation::Create(const std::vector<std::shared_ptr<Aquarium>>& aquariums,
                                   const std::vector<std::shared_ptr<Habitat>>& habitats) {
    std::vector<std::shared_ptr<EditContainerEncapsulation>> all;
    for (const auto& aquarium : aquariums) all.push_back(std::make_shared<EditAquariumEncapsulation>(aquarium));
    for (const auto& habitat : habitats) all.push_back(std::make_shared<EditHabitatEncapsulation>(habitat));
    return all;
}

ILogicContainerPrototypeContainerTypes EditContainerEncapsulation::ContainerType() {
    return container_->ContainerType();
}
// What this kind of container allows, taken from the prototype; CurrentWaterType is what this one
// container uses now.
MultipleWaterTypes EditContainerEncapsulation::GetSupportedWaterTypes(bool considerSkills) {
    return container_->Prototype()->GetSupportedWaterTypes(considerSkills);
}
IndividualWaterTypes EditContainerEncapsulation::CurrentWaterType() const { return container_->CurrentWaterType(); }
EditContainerEncapsulation::Text EditContainerEncapsulation::GetCurrentWaterType(const IUIContext& ui) {
    return IndividualWaterTypesExtensions::GetText(CurrentWaterType(), ui);
}
IContainerSize& EditContainerEncapsulation::ContainerSize() { return container_->ContainerSize(); }
std::string EditContainerEncapsulation::GivenName() const { return container_->GivenName(); }
EditContainerEncapsulation::Text EditContainerEncapsulation::GetFixedName(const IUIContext& ui) {
    return container_->Prototype()->GetFixedName(ui);
}
int EditContainerEncapsulation::GameLevelRequired() { return container_->Prototype()->GameLevelRequired(); }
bool EditContainerEncapsulation::IsLevelLocked() { return container_->Prototype()->IsLevelLocked(); }
int EditContainerEncapsulation::DefaultSortingRank() { return container_->DefaultSortingRank(); }
EditContainerEncapsulation::Text EditContainerEncapsulation::GetGameLevelRequired(const IUIContext& ui,
                                                                                  bool withLevelText) {
    return ui.LidManager()->GetLevel(GameLevelRequired(), withLevelText);
}
// Casts sideways from the container to its thumbnail interface. The cast is to a reference, so a
// container type that doesn't implement the interface causes std::bad_cast instead of a null
// result.
std::shared_ptr<I2DThumbnailInfo> EditContainerEncapsulation::GetThumbnailInfo(const IUIContext&) {
    return dynamic_cast<I2DThumbnailInfoProvider<>&>(*container_)
        .Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard);
}
// The permission to rename is read once, here, and passed on as a plain bool. Ask for new
// callbacks if the permission may have changed since.
std::shared_ptr<IInputFieldEncapsulationV2Callbacks>
EditContainerEncapsulation::GetGivenNameEncapsulationV2Callbacks() {
    return std::make_shared<InputFieldEncapsulationV2CallbacksGivenNameImpl>(
        container_->Game(), container_, PermissionResultExtensions::Has(container_->Permissions().CanRename()));
}

// Both parameters must be the same object, once as a container and once as a tank. The base class
// owns it through the shared pointer, while `tank_` only refers to it and relies on that
// ownership.
EditNurseryOrAquariumEncapsulation::EditNurseryOrAquariumEncapsulation(std::shared_ptr<ContainerBase> container,
                                                                       IContainerWithEquipmentFilterAndCreatures& tank)
    : EditContainerEncapsulation(std::move(container)), tank_(tank) {}
EditNurseryOrAquariumEncapsulation::~EditNurseryOrAquariumEncapsulation() = default;

// Returns null for a habitat as well as for no container, as neither cast succeeds.
std::shared_ptr<EditNurseryOrAquariumEncapsulation>
EditNurseryOrAquariumEncapsulation::Create(const std::shared_ptr<ContainerBase>& containerOrNone) {
    if (const auto aquarium = As<Aquarium>(containerOrNone))
        return std::make_shared<EditAquariumEncapsulation>(aquarium);
    if (const auto nursery = As<Nursery>(containerOrNone)) return std::make_shared<EditNurseryEncapsulation>(nursery);
    return nullptr;
}
// Lists the aquariums first, then the further aquariums, then the nurseries. Duplicates stay: a
// tank that is in both aquarium lists gets two facades.
std::vector<std::shared_ptr<EditNurseryOrAquariumEncapsulation>>
EditNurseryOrAquariumEncapsulation::Create(const std::vector<std::shared_ptr<Aquarium>>& aquariums,
                                           const std::vector<std::shared_ptr<Aquarium>>& moreAquariums,
                                           const std::vector<std::shared_ptr<Nursery>>& nurseries) {
    std::vector<std::shared_ptr<EditNurseryOrAquariumEncapsulation>> all;
    // Loops over the addresses of the two lists, so neither vector is copied.
    for (const auto* const list : {&aquariums, &moreAquariums})
        for (const auto& aquarium : *list) all.push_back(std::make_shared<EditAquariumEncapsulation>(aquarium));
    for (const auto& nursery : nurseries) all.push_back(std::make_shared<EditNurseryEncapsulation>(nursery));
    return all;
}

std::string EditNurseryOrAquariumEncapsulation::GetVolume(const IUIContext& ui) {
    return ContainerSize().GetVolumeText(ui);
}
EditNurseryOrAquariumEncapsulation::Text EditNurseryOrAquariumEncapsulation::GetSize(const IUIContext& ui) {
    return ContainerSize().GetSizeText(ui);
}
IObservableObject<std::string>& EditNurseryOrAquariumEncapsulation::GetGivenNameObservable() {
    return ToContainer().GivenNameObservable();
}
// Hands out the tank's list by reference, not a snapshot, so don't keep it longer than the tank.
const ExtendedList<std::shared_ptr<Creature>>& EditNurseryOrAquariumEncapsulation::Creatures() {
    return tank_.Creatures().TheItems();
}
bool EditNurseryOrAquariumEncapsulation::CanShowTimeWarpUI() {
    return PermissionResultExtensions::Has(ToContainer().Permissions().CanTimeWarp());
}
void EditNurseryOrAquariumEncapsulation::ShowTimeWarpUI(const IUIContext& ui) {
    ui.UIManager()->ShowTimeWarp(&ToContainer());
}

// Uses the UI's reading of the result, TreatAsSuccessInUI, and not plain success.
// CanBuyNextEquipmentFilterLevel returns the full result instead, so its caller can tell the
// reasons apart.
bool EditNurseryOrAquariumEncapsulation::CanShowEquipmentFiltersUI() {
    return BuyResultExtensions::TreatAsSuccessInUI(tank_.CanAddEquipmentFilters());
}
void EditNurseryOrAquariumEncapsulation::ShowEquipmentFiltersUI(const IUIContext& ui) {
    ui.UIManager()->ShowEquipmentFilters(&tank_);
}
IObservableObject<EquipmentFilterLevel*>& EditNurseryOrAquariumEncapsulation::EquipmentFilterLevel() {
    return tank_.EquipmentFilter().CurrentLevel();
}
int EditNurseryOrAquariumEncapsulation::EquipmentFilterLevelsBuyableCount() {
    return tank_.ComputeEquipmentFilterLevelsBuyableCount();
}

namespace {

// Finds the level after the current one and asks the tank whether it can be bought. It is a free
// function that takes the tank, so that the direct query and the polled one share the same rule.
Result<BuyResults> CanBuyNextLevel(IContainerWithEquipmentFilterAndCreatures& tank) {
    // The filter must have a current level at this point, as the pointer is dereferenced
    // unchecked.
    const auto level = tank.EquipmentFilter().CurrentLevel().Get()->Level();
    // The next level is passed on as it comes, so the tank also decides on the answer when the
    // highest level has been reached.
    return tank.CanBuyEquipmentFilter(EquipmentFilterLevelLevelExtensions::GetNextLevelIfExists(level));
}

} // namespace

Result<BuyResults> EditNurseryOrAquariumEncapsulation::CanBuyNextEquipmentFilterLevel() {
    return CanBuyNextLevel(tank_);
}
// Polls the same check as CanBuyNextEquipmentFilterLevel, for a button that has to follow changes
// such as the player's money.
std::shared_ptr<IObservableObject<Result<BuyResults>>>
EditNurseryOrAquariumEncapsulation::GetNewCanBuyNextEquipmentFilterLevelObservable() {
    // The capture refers to the tank itself and not to this facade, so the facade may go away
    // earlier. The tank may not, since a reference doesn't keep it alive.
    return Polled<Result<BuyResults>>(Fn(&ToContainer(), [&tank = tank_] { return CanBuyNextLevel(tank); }),
                                      ToContainer().Game().GameContext().ObservableObjectContext());
}

} // namespace kt7
