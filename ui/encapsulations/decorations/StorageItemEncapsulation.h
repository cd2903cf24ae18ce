/*
 * Puts creatures and decorations from the storage behind one interface, so that a single list can
 * show, sort and filter them. StorageItemEncapsulation declares the properties of both,
 * StorageItemEncapsulationOf implements the shared ones, and the two final classes fill in the
 * rest with neutral values where a property does not apply. A call goes from the list to one of
 * the final classes and on to either the item, for its state, or its edit facade, for operations
 * such as selling and moving. Code that needs the concrete item asks EncapsulationType, or tests
 * ToCreature and ToDecoration for null.
 */
#pragma once

#include "contracts/creatures/CreatureTraits.h"
#include "contracts/creatures/PostalDelivery.h"
#include "contracts/items/ItemTraits.h"
#include "contracts/items/NameTraits.h"
#include "contracts/lists/Encapsulation.h"
#include "contracts/lists/ISortable.h"
#include "contracts/pictures/IThumbnailProviderInEncapsulation.h"
#include "contracts/water/WaterTraits.h"
#include "core/callbacks/Action.h"
#include "core/enums/IconTypesV2.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"

#include <optional>
#include <vector>

namespace kt7 {

class Decoration;
// Just declared here, but StorageItemEncapsulationOf converts a Storage to the container type that
// the decoration facade expects. The full class must therefore be known where those members are
// instantiated.
class Storage;
enum class SellResults : int32_t;

PLATFORM_ENUM(StorageItemEncapsulationTypes, int32_t, Creature, Decoration)

// Facade of a creature or decoration in the storage. Both are sorted and filtered in one list, so this class has the
// properties of both.
class StorageItemEncapsulation : public virtual Encapsulation,
                                 public virtual IFixedNamed,
                                 public virtual IGivenNamedSimple,
                                 public virtual IGameLevelRequiredUI,
                                 public virtual IMultipleWaterTyped,
                                 public virtual IThumbnailProviderInEncapsulation,
                                 public virtual ICreaturePrototypeSizeClassed,
                                 public virtual ICreaturePrototypeTyped,
                                 public virtual IDecorationPrototypeTyped,
                                 public virtual IRealSizeRanged,
                                 public virtual ILogicPostalDeliverable,
                                 public virtual IVirtuallySized {
public:
    using Text = std::shared_ptr<const IString>;
    using Price = SimpleMonetaryValueStructBased;
    using All = std::vector<std::shared_ptr<StorageItemEncapsulation>>;

    ~StorageItemEncapsulation() override;

    // Makes new facades on each call, so two lists of the same storage share the items but not the
    // facades.
    static All Create(Storage& storage); // creatures first

    static bool CanSellAllDecorationsIn(Storage* storage);
    static void SellAllDecorationsInWithUIIntegration(Storage* storage, const IUIContext& ui,
                                                      const Action<Price>& onSold);
    // `deliveryState` selects the creatures that are still being delivered, or those that have arrived.
    static bool CanSellAllCreaturesIn(Storage* storage, PostalDeliveryStates deliveryState);
    // The storage may be null for the query above; the sale then starts with a CanSell that is
    // false.
    static void SellAllCreaturesInWithUIIntegration(Storage* storage, PostalDeliveryStates deliveryState,
                                                    const IUIContext& ui, const Action<Price>& onSold);

    virtual StorageItemEncapsulationTypes EncapsulationType() const = 0;
    // Exactly one of these two is overridden in each final class, so for an existing item one
    // gives a pointer and the other null. Neither passes on ownership.
    virtual Creature* ToCreature() const { return nullptr; }
    virtual Decoration* ToDecoration() const { return nullptr; }
    virtual IAttributed& Attributed() = 0;

    // Implemented once for both kinds, as it needs nothing but the virtual GameLevelRequired.
    Text GetGameLevelRequired(const IUIContext& ui, bool withLevelText) override;
    Text GetSupportedWaterTypes(const IUIContext& ui); // nothing calls it so far
    virtual Text GetSizeClass(const IUIContext& ui) = 0;
    virtual Text GetSize(const IUIContext& ui) = 0;
    // Null means that the item has no such text; callers must test for it. Creatures return null
    // here.
    virtual Text GetRealSizeMaxTextOrNull(const IUIContext& ui) = 0;
    virtual std::optional<std::string> GetVariantCountOrNullForNone(const IUIContext& ui) = 0;
    virtual IconTypesV2 GetDecorationTypeIconTypeV2() = 0;
    // Null tells the UI that there is no name to watch, which is the case for decorations.
    virtual IObservableObject<std::string>* GetGivenNameObservable() { return nullptr; }
    // By default an item cannot be renamed, and SetNewRandomName does nothing. A class that
    // overrides one of the two should override the other as well.
    virtual bool CanRandomName(Storage&) { return false; }
    virtual void SetNewRandomName(Storage&, const IUIContext&) {}

    virtual SellResults CanSellIn(Storage& storage) = 0;
    virtual Price GetPriceSellIn(bool considerSkills, Storage& storage) = 0;
    virtual void SellInWithUIIntegration(Storage& storage, const IUIContext& ui, const Action<Price>& onSold) = 0;
    // Placing an item moves it into a tank that the player chooses.
    virtual bool CanPlace(Storage& storage) = 0;
    // `onPlaced` follows a completed move; if the player picks the container that already holds
    // the item, it is not called for a decoration.
    virtual void PlaceWithUIIntegration(Storage& storage, const IUIContext& ui, const Action<>& onPlaced) = 0;

    // Decorations keep this default although they have a delivery state, so their delivery cannot
    // be completed at once.
    virtual PostalDeliveryResults CanDeliverNow(Storage&) { return PostalDeliveryResults::ErrorUnsupported; }
    // The default does nothing and does not call the callback, so ask CanDeliverNow first.
    virtual void DeliverNowWithUIIntegration(Storage&, const IUIContext&, const Action<>&) {}

    // Opens the info window, in which the player can page through `all`.
    virtual void OpenInfoUI(Storage& storage, const All& all, const IUIContext& ui) = 0;

    virtual bool CanOpenInfoUIPrototype() = 0;
    virtual void OpenInfoUIPrototype(const IUIContext& ui) = 0;
};

// The part of StorageItemEncapsulation that is alike for creatures and decorations.
template <class TItem, class TEdit>
class StorageItemEncapsulationOf : public StorageItemEncapsulation {
public:
    // item_ is declared before edit_ and thus initialised first, which allows edit_ to be built
    // from it. Swapping the two members would hand an uninitialised pointer to the edit facade.
    explicit StorageItemEncapsulationOf(std::shared_ptr<TItem> item) : item_(std::move(item)), edit_(item_) {}

    // The item itself carries the attributes, so changes made through this reference affect the
    // game object and not a copy.
    IAttributed& Attributed() override { return *item_; }
    Text GetFixedName(const IUIContext& ui) override { return edit_.GetFixedName(ui); }
    int GameLevelRequired() override { return edit_.GameLevelRequired(); }
    bool IsLevelLocked() override { return edit_.IsLevelLocked(); }
    int DefaultSortingRank() override { return edit_.DefaultSortingRank(); }
    MultipleWaterTypes SupportedWaterTypes() override { return edit_.SupportedWaterTypes(); }
    // The edit facade decides on the picture; for a decoration this is the decoration's own
    // current look and not the next variant of its kind.
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfo(const IUIContext& ui) override {
        return edit_.GetThumbnailInfo(ui);
    }
    // State that belongs to the single item, such as size and delivery, is read from the item
    // directly and not through the edit facade.
    IObservableObject<float>& VirtualSizeBetween0And1() override { return item_->VirtualSizeBetween0And1(); }
    float GetActualSizeInCentimetres() override { return item_->GetActualSizeInCentimetres(); }
    IObservableObject<PostalDeliveryStates>& PostalDeliveryState() override { return item_->PostalDeliveryState(); }
    IObservableObject<float>& RemainingPostalDeliveryTimeInSecondsConsideringSkills() override {
        return item_->RemainingPostalDeliveryTimeInSecondsConsideringSkills();
    }
    float GetPostalDeliveryTimeInSeconds(bool considerSkills) override {
        return item_->GetPostalDeliveryTimeInSeconds(considerSkills);
    }
    Price GetPriceDeliverNow() override { return item_->GetPriceDeliverNow(); }

    // The storage is passed on as the container, so the rules for selling are the same as for an
    // item in a tank.
    SellResults CanSellIn(Storage& storage) override { return edit_.CanSellIn(storage); }
    Price GetPriceSellIn(bool considerSkills, Storage& storage) override {
        return edit_.GetPriceSellIn(considerSkills, storage);
    }
    void SellInWithUIIntegration(Storage& storage, const IUIContext& ui, const Action<Price>& onSold) override {
        edit_.SellInWithUIIntegration(storage, ui, onSold);
    }
    // Says whether the item may leave the storage, not whether a tank has room for it. With a
    // decoration that may leave and tanks that are full, this is true and the selection window
    // refuses the tanks.
    bool CanPlace(Storage& storage) override { return MoveFromResultExtensions::IsSuccess(edit_.CanMoveFrom(storage)); }
    void PlaceWithUIIntegration(Storage& storage, const IUIContext& ui, const Action<>& onPlaced) override {
        // The storage is the source of the move here. For a decoration, the window therefore does
        // not offer the storage as a target.
        edit_.MoveFromWithUIIntegration(storage, ui, onPlaced);
    }
    bool CanOpenInfoUIPrototype() override { return edit_.CanOpenInfoUIPrototype(); }
    void OpenInfoUIPrototype(const IUIContext& ui) override { edit_.OpenInfoUIPrototype(ui); }

protected:
    // The address of the item identifies it across facades: the one made by OpenInfoUI and the one
    // in the list return the same pointer.
    const void* Thing() const override { return item_.get(); }
    const std::shared_ptr<TItem>& Item() const { return item_; }
    TEdit& Edit() { return edit_; }

private:
    // Both members own the same item together, so it stays alive at least as long as this facade,
    // even after it has left the storage.
    std::shared_ptr<TItem> item_;
    TEdit edit_;
};

// Adds the name, size class and immediate delivery, which have a meaning for creatures, and gives
// neutral answers for what belongs to decorations.
class StorageItemEncapsulationCreature final : public StorageItemEncapsulationOf<Creature, EditCreatureEncapsulation> {
public:
    using StorageItemEncapsulationOf::StorageItemEncapsulationOf;
    ~StorageItemEncapsulationCreature() override;

    StorageItemEncapsulationTypes EncapsulationType() const override { return StorageItemEncapsulationTypes::Creature; }
    Creature* ToCreature() const override { return Item().get(); }
    std::string GivenName() const override { return Item()->GivenName(); }
    // The address is that of a member of the creature, so it must not be kept longer than the
    // creature.
    IObservableObject<std::string>* GetGivenNameObservable() override { return &Item()->GivenNameObservable(); }
    bool CanRandomName(Storage& storage) override;
    void SetNewRandomName(Storage& storage, const IUIContext& ui) override;

    ILogicCreaturePrototypeSizeClasses SizeClass() override { return Edit().SizeClass(); }
    ILogicCreaturePrototypeTypes CreatureType() override { return Edit().CreatureType(); }
    // Unknown stands for "not a decoration", so that sorting or filtering by decoration type can
    // still ask every item.
    ILogicDecorationPrototypeTypes DecorationType() override { return ILogicDecorationPrototypeTypes::Unknown; }
    FloatRange GetRealSizeRangeInCentimetres() override;
    Text GetSizeClass(const IUIContext& ui) override;
    Text GetSize(const IUIContext& ui) override { return Edit().GetSize(ui); }
    Text GetRealSizeMaxTextOrNull(const IUIContext&) override { return nullptr; }
    // No value means that there is nothing to display, as with a kind of decoration that has fewer
    // than two variants.
    std::optional<std::string> GetVariantCountOrNullForNone(const IUIContext&) override { return std::nullopt; }
    IconTypesV2 GetDecorationTypeIconTypeV2() override { return IconTypesV2::None; }

    PostalDeliveryResults CanDeliverNow(Storage& storage) override;
    void DeliverNowWithUIIntegration(Storage& storage, const IUIContext& ui, const Action<>& onDelivered) override;
    void OpenInfoUI(Storage& storage, const All& all, const IUIContext& ui) override;
};

// Takes its type, sizes and variants from the edit facade. Renaming and immediate delivery are
// left at the defaults of the base class, which refuse them.
class StorageItemEncapsulationDecoration final
    : public StorageItemEncapsulationOf<Decoration, EditDecorationEncapsulation> {
public:
    using StorageItemEncapsulationOf::StorageItemEncapsulationOf;
    ~StorageItemEncapsulationDecoration() override;

    StorageItemEncapsulationTypes EncapsulationType() const override {
        return StorageItemEncapsulationTypes::Decoration;
    }
    Decoration* ToDecoration() const override { return Item().get(); }
    // Decorations have no given name, so sorting by name gets an empty string here.
    std::string GivenName() const override { return {}; }

    // A decoration has no size class, but the interface demands a value. Check EncapsulationType
    // before relying on it, or a filter for small creatures also matches decorations.
    ILogicCreaturePrototypeSizeClasses SizeClass() override { return ILogicCreaturePrototypeSizeClasses::Small; }
    ILogicCreaturePrototypeTypes CreatureType() override { return ILogicCreaturePrototypeTypes::Unknown; }
    ILogicDecorationPrototypeTypes DecorationType() override { return Edit().DecorationType(); }
    FloatRange GetRealSizeRangeInCentimetres() override { return Edit().GetRealSizeRangeInCentimetres(); }
    // Empty text rather than null, so callers can display the result without a test, unlike that
    // of GetRealSizeMaxTextOrNull.
    Text GetSizeClass(const IUIContext&) override { return DirectString::Empty(); }
    Text GetSize(const IUIContext&) override { return DirectString::Empty(); }
    Text GetRealSizeMaxTextOrNull(const IUIContext& ui) override { return Edit().GetRealSizeMaxText(ui); }
    std::optional<std::string> GetVariantCountOrNullForNone(const IUIContext& ui) override {
        return Edit().GetVariantCountOrNullForNone(ui);
    }
    IconTypesV2 GetDecorationTypeIconTypeV2() override;

    void OpenInfoUI(Storage& storage, const All& all, const IUIContext& ui) override;
};

} // namespace kt7
