/*
 * Opens the windows about places: lists of tanks, nurseries and habitats, the details of one
 * container, its creatures, a storage, the choice of a container and the purchase of new ones. The
 * methods that open a window call CheckGameLoaded first and stop if it fails, so game_ is only
 * used behind that check. They then pack their arguments into a window record and hand it to
 * windows_, either on top of the open windows or by closing those above. Containers come in as raw
 * pointers or references, and Hold turns them into the shared pointers that the records keep.
 */
#include "contracts/texts/ILidManager.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/base/IContainerWithCreatures.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/storages/Storage.h"
#include "game/containers/storages/Storages.h"
#include "game/core/GameBase.h"
#include "game/core/GamePermissions.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/encapsulations/containers/EditNurseryEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/windows/containers/ContainerRecords.h"

namespace kt7 {

using PermissionResultExtensions::Has, PermissionResultExtensions::HasOrCanFix;

// Having no game counts as having no selection. The error is already shown when this returns null,
// so a caller just tests the pointer and must not report again.
Aquarium* UIManager::CheckAquariumSelected() {
    Aquarium* const aquarium = game_ ? game_->AquariumWorkingOn() : nullptr;
    if (!aquarium) ShowErrorMessage(Texts().ErrorNoAquariumSelected());
    return aquarium;
}
void UIManager::ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew() {
    if (CheckGameLoaded()) windows_->ShowByClosingAllAbove(AquariumListWindow{game_, false});
}
void UIManager::ShowDetailedNurseryOverviewByClosingAllAboveOrCreatingNew() {
    // Nurseries use the same window as aquariums; the flag alone decides which of the two the list
    // contains.
    if (CheckGameLoaded()) windows_->ShowByClosingAllAbove(AquariumListWindow{game_, true});
}
void UIManager::ShowDetailedHabitatOverviewByClosingAllAboveOrCreatingNew(
    Habitat* initialSelection, std::optional<ILogicHabitatPrototypeHabitatAbstractedTypes> abstractedType) {
    if (!CheckGameLoaded()) return;
    // A caller without a wish gets the habitat being worked on. That one can be null too, which is
    // why Hold is only called for a real pointer.
    Habitat* const selected = initialSelection ? initialSelection : game_->HabitatWorkingOn();
    windows_->ShowByClosingAllAbove(HabitatListWindow{game_, selected ? Hold(selected) : nullptr, abstractedType});
}
void UIManager::ShowDetailedAquariumInfo(Aquarium& aquarium) {
    if (CheckGameLoaded()) windows_->Show(AquariumInfoWindow{Hold(&aquarium)});
}
void UIManager::ShowTimeWarp(ContainerBase* containerOrNull) {
    if (!CheckGameLoaded() || !containerOrNull) return;
    // A refusal of any kind ends at the message below, which names the type of the container.
    if (Has(containerOrNull->Permissions().CanTimeWarp())) return windows_->Show(TimeWarpWindow{Hold(containerOrNull)});
    ShowErrorMessage(
        AsDirectString("Unsupported container type so far: " + platform::EnumName(containerOrNull->ContainerType())));
}

void UIManager::ShowCreaturesIn(IContainerWithCreatures* containerOrNull, ModalWindowTypes type) {
    if (!CheckGameLoaded() || !containerOrNull) return;
    using Containers = ILogicContainerPrototypeContainerTypes;
    const std::shared_ptr<ContainerBase> container = Hold(&containerOrNull->AsContainerBase());
    const Containers kind = container->ContainerType();
    // The requested window and the real kind of the container must agree. CreaturesInNursery with
    // a container of kind Aquarium makes all three pairs false, so the error appears and no window
    // opens.
    const bool fits = (type == ModalWindowTypes::CreaturesInAquarium && kind == Containers::Aquarium) ||
                      (type == ModalWindowTypes::CreaturesInHabitat && kind == Containers::Habitat) ||
                      (type == ModalWindowTypes::CreaturesInNursery && kind == Containers::Nursery);
    if (fits) return windows_->Show(CreaturesWindow{type, container});
    ShowErrorMessage(AsDirectString("Unsupported container type so far: " + platform::EnumName(kind)));
}

void UIManager::ShowCreaturesInAquarium(IContainerWithCreatures* containerOrNull) {
    ShowCreaturesIn(containerOrNull, ModalWindowTypes::CreaturesInAquarium);
}
void UIManager::ShowCreaturesInHabitat(IContainerWithCreatures* containerOrNull) {
    ShowCreaturesIn(containerOrNull, ModalWindowTypes::CreaturesInHabitat);
}
void UIManager::ShowCreaturesInNursery(IContainerWithCreatures* containerOrNull) {
    ShowCreaturesIn(containerOrNull, ModalWindowTypes::CreaturesInNursery);
}
void UIManager::ShowItemsInStorage(Storage* storageOrNullForAny) {
    if (!CheckGameLoaded()) return;
    std::shared_ptr<Storage> storage = storageOrNullForAny ? Hold(storageOrNullForAny) : nullptr;
    // Null stands for any storage, so the first one of the game is taken. The count is tested
    // first because index 0 needs at least one storage; if there is none, nothing opens.
    if (!storage && game_->Storages().Count() > 0) storage = game_->Storages().TheItems()[0];
    if (storage) windows_->Show(StorageWindow{storage});
}
void UIManager::ShowSelectAquariumOrHabitat(const SelectAquariumOrHabitat& choice) {
    if (!CheckGameLoaded()) return;
    // A list in the choice replaces the game's own containers. An empty list therefore counts as
    // no aquarium even if the game has ten, and the game is asked only when there is no list.
    const bool noAquarium = choice.Aquariums ? choice.Aquariums->empty() : game_->Aquariums().Count() == 0;
    const bool noHabitat = choice.Habitats ? choice.Habitats->empty() : game_->Habitats().Count() == 0;
    // The storage is a valid target by itself, so the error needs all three ways to be closed.
    if (noAquarium && noHabitat && !choice.ShowStorage)
        return ShowErrorMessage(Texts().ErrorNoMatchingAquariumOrHabitatAvailable());
    windows_->Show(SelectContainerWindow{game_, choice});
}

void UIManager::ShowAddNursery(const Action<std::shared_ptr<EditNurseryEncapsulation>>& onBought,
                               std::optional<IndividualWaterTypes> waterType) {
    // Nurseries have no permission of their own here: a rule that changes CanAddAquarium changes
    // this method and ShowAddAquarium alike.
    if (CheckGameLoaded() && HasOrCanFix(game_->Permissions().CanAddAquarium()))
        windows_->Show(AddNurseryWindow{game_, waterType, onBought});
}
void UIManager::ShowAddAquarium(const Action<std::shared_ptr<EditAquariumEncapsulation>>& onBought) {
    if (CheckGameLoaded() && HasOrCanFix(game_->Permissions().CanAddAquarium()))
        windows_->Show(AddAquariumWindow{game_, onBought});
}
void UIManager::ShowAddDeepHabitat(const Action<std::shared_ptr<EditHabitatEncapsulation>>& onBought) {
    if (CheckGameLoaded() && HasOrCanFix(game_->Permissions().CanAddHabitat()))
        windows_->Show(AddDeepHabitatWindow{game_, onBought});
}
void UIManager::ShowCloneAquariumMessage(const Price& tankCoins, const Price& tankDiamonds,
                                         const Price& decorationCoins, const Price& decorationDiamonds,
                                         const Func<bool>& onClone) {
    // While the window is open, a further request is dropped together with its prices and its
    // onClone.
    if (!CheckGameLoaded() || uiContext_->ModalWindowManager()->IsOpen(ModalWindowTypes::CloneAquarium)) return;
    windows_->Show(CloneAquariumWindow{tankCoins, tankDiamonds, decorationCoins, decorationDiamonds, onClone});
}

} // namespace kt7
