/*
 * Builds the list of offers for adding creatures to a container and carries out the one the player
 * accepts. Offers fall into two groups with different paths: a kind leads to a purchase from the
 * container, reported through Finish, while a creature the player already has is transferred by
 * CreatureMoves::Move. The target container is passed with each call, so one list of offers can be
 * tested against several containers. Offers of creatures also remember the container they come
 * from, which the move needs as its source.
 */
#include "ui/encapsulations/creatures/BuyCreatureEncapsulation.h"

#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/windows/IUIManager.h"
#include "game/containers/nurseries/Nursery.h"
#include "game/containers/storages/Storage.h"
#include "game/creatures/Creature.h"
#include "ui/encapsulations/Operations.h"
#include "ui/encapsulations/creatures/CreatureMoves.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"

namespace kt7 {

BuyCreatureEncapsulation::~BuyCreatureEncapsulation() = default;
BuyCreatureEncapsulationImplCreaturePrototypeBase::~BuyCreatureEncapsulationImplCreaturePrototypeBase() = default;
BuyCreatureEncapsulationImplCreatureBase::~BuyCreatureEncapsulationImplCreatureBase() = default;
BuyCreatureEncapsulationImplCreatureStorage::~BuyCreatureEncapsulationImplCreatureStorage() = default;
BuyCreatureEncapsulationImplCreatureNursery::~BuyCreatureEncapsulationImplCreatureNursery() = default;

// Makes one entry per element, in the order of the parameters. Nothing is merged: 2 kinds from the
// shop, 1 from the library and 1 stored creature give 4 entries, even if they share a kind. The
// pointers to creatures and containers are dereferenced, so they must not be null.
std::vector<std::shared_ptr<BuyCreatureEncapsulation>>
BuyCreatureEncapsulation::Create(const CreaturePrototypeArray& shop, const CreaturePrototypeArray& breedLibrary,
                                 const CreaturePrototypeArray& collections, MaturityStates maturityState,
                                 const CreaturesInStorages& storages, const CreaturesInNurseries& nurseries) {
    std::vector<std::shared_ptr<BuyCreatureEncapsulation>> all;
    for (const auto& kind : shop)
        all.push_back(std::make_shared<BuyCreatureEncapsulationImplCreaturePrototypeShop>(kind, maturityState));
    for (const auto& kind : breedLibrary)
        all.push_back(std::make_shared<BuyCreatureEncapsulationImplCreaturePrototypeBreedLibrary>(kind, maturityState));
    for (const auto& kind : collections)
        all.push_back(std::make_shared<BuyCreatureEncapsulationImplCreaturePrototypeCollection>(kind, maturityState));
    for (const auto& [creature, storage] : storages)
        all.push_back(std::make_shared<BuyCreatureEncapsulationImplCreatureStorage>(*creature, *storage));
    for (const auto& [creature, nursery] : nurseries)
        all.push_back(std::make_shared<BuyCreatureEncapsulationImplCreatureNursery>(*creature, *nursery));
    return all;
}

// Uses the same kind and maturity state as the purchase below, so that the answer fits what would
// be bought.
BuyResults BuyCreatureEncapsulationImplCreaturePrototypeBase::CanBuyFor(IContainerWithCreatures& container) {
    return CodeOf(container.CanBuyCreatureViaPrototype(Kind(), maturityState_, nullptr));
}
void BuyCreatureEncapsulationImplCreaturePrototypeBase::BuyForWithUIIntegration(IContainerWithCreatures& container,
                                                                                const IUIContext& ui) {
    // The purchase may destroy this object: keep in locals what is needed afterwards.
    const auto kind = SharedKind();
    const auto held = HoldContainer(container);
    // The price is taken before buying, so that it is the one valid at the time of the purchase.
    const SimpleMonetaryValueStructBased price = container.GetPriceBuy(*kind, maturityState_);
    const auto bought = container.BuyCreatureViaPrototype(*kind, maturityState_, nullptr);
    // The second value of the result is the new creature. The report below dereferences it, so it
    // must run only after a purchase that delivered one.
    const std::shared_ptr<Creature> creature = bought.Value2();
    // The toast is null when the tutorial manager wants no confirmation messages.
    Finish(ui, bought,
           {.Toast = ui.TutorialManager()->ShowConfirmationMessagesOrSimilar()
                         ? ui.LidManager()->GetCreatureAddedMessage(kind->GetFixedName(ui))
                         : nullptr,
            .Report = Fn(
                [creature, held](IConnectionToGfxIUI& gfx) { gfx.ReportCreatureAddedTo(*creature, nullptr, *held); }),
            .Price = price});
}

// The entry shares ownership of the creature and its container, so both outlive changes to the
// lists from which the window was filled. The base class gets the creature's prototype, so
// everything about the kind works as for the other offers.
BuyCreatureEncapsulationImplCreatureBase::BuyCreatureEncapsulationImplCreatureBase(Creature& creature,
                                                                                   IContainerWithCreatures& source)
    : BuyCreatureEncapsulation(creature.SharedPrototype()),
      creature_(Hold(&creature)),
      source_(HoldContainer(source)) {}

IAttributed& BuyCreatureEncapsulationImplCreatureBase::Attributed() { return *creature_; }
// Shows the picture of this individual creature instead of the general one of its kind.
std::shared_ptr<I2DThumbnailInfo> BuyCreatureEncapsulationImplCreatureBase::GetThumbnailInfo(const IUIContext&) {
    return creature_->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard);
}
std::string BuyCreatureEncapsulationImplCreatureBase::GivenName() const { return creature_->GivenName(); }
IObservableObject<std::string>& BuyCreatureEncapsulationImplCreatureBase::GivenNameObservable() {
    return creature_->GivenNameObservable();
}
IGivenNameManagerGivenNameTypes BuyCreatureEncapsulationImplCreatureBase::GivenNameType() const {
    return creature_->GivenNameType();
}

// Checks the rules of moving before those of the container, and translates a refusal into a
// BuyResults code, since the window knows no others. Whether the creature may leave its source
// isn't asked here; Move does that when the offer is accepted.
BuyResults BuyCreatureEncapsulationImplCreatureBase::CanBuyFor(IContainerWithCreatures& container) {
    const MoveToResults move = CreatureMoves::CanMoveTo(creature_.get(), container);
    return MoveToResultExtensions::IsSuccess(move) ? CodeOf(container.CanBuyCreature(creature_.get()))
                                                   : MoveToResultExtensions::ToBuyResult(move);
}
void BuyCreatureEncapsulationImplCreatureBase::BuyForWithUIIntegration(IContainerWithCreatures& container,
                                                                       const IUIContext& ui) {
    // Move repeats its own checks and shows the errors, so no result is handled here. The last
    // argument is an empty callback.
    CreatureMoves::Move(creature_, *source_, &container, ui, {});
}

// The storage is held a second time under its own type, because the base class knows it only as a
// container with creatures and the info window needs a Storage.
BuyCreatureEncapsulationImplCreatureStorage::BuyCreatureEncapsulationImplCreatureStorage(Creature& creature,
                                                                                         Storage& storage)
    : BuyCreatureEncapsulationImplCreatureBase(creature, storage), storage_(HoldContainer(storage)) {}
// Wraps the creature as a storage item, the form this window expects; a creature in a nursery is
// wrapped as an editable creature instead.
void BuyCreatureEncapsulationImplCreatureStorage::OpenInfoUIPrototype(const IUIContext& ui) {
    ui.UIManager()->ShowStorageItemInfoCreature(storage_.get(),
                                                std::make_shared<StorageItemEncapsulationCreature>(TheCreature()), {},
                                                ModalWindowCreatureInfoUseCases::FromShop);
}

// As with the storage, the typed pointer serves the info window, while the base class uses its own
// pointer as the source of the move.
BuyCreatureEncapsulationImplCreatureNursery::BuyCreatureEncapsulationImplCreatureNursery(Creature& creature,
                                                                                         Nursery& nursery)
    : BuyCreatureEncapsulationImplCreatureBase(creature, nursery), nursery_(HoldContainer(nursery)) {}
void BuyCreatureEncapsulationImplCreatureNursery::OpenInfoUIPrototype(const IUIContext& ui) {
    ui.UIManager()->ShowCreatureInfo(nursery_.get(), std::make_shared<EditCreatureEncapsulation>(TheCreature()), {},
                                     ModalWindowCreatureInfoUseCases::FromShop);
}

} // namespace kt7
