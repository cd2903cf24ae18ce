/*
 * Declares the facades through which windows and lists work with a container instead of handling
 * the game object themselves. The base keeps shared ownership of the container and offers what
 * containers have in common, such as names, size, water type and required level. The second class
 * adds what aquariums and nurseries share, such as creatures, the equipment filter and the time
 * warp. The static Create functions may return null, so their callers check the result before use.
 */
#pragma once

#include "contracts/containers/ContainerTypes.h"
#include "contracts/items/ItemTraits.h"
#include "contracts/items/NameTraits.h"
#include "contracts/lists/Encapsulation.h"
#include "contracts/lists/ISortable.h"
#include "contracts/pictures/IThumbnailProviderInEncapsulation.h"
#include "contracts/water/WaterTraits.h"
#include "core/callbacks/Action.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/results/Result.h"

#include <memory>
#include <string>
#include <vector>

namespace kt7 {

class Aquarium;
class ContainerBase;
class Creature;
class EquipmentFilterLevel;
class Habitat;
class IContainerWithEquipmentFilterAndCreatures;
class IInputFieldEncapsulationV2Callbacks;
class Nursery;
class Storage;
// An enum declared ahead has to name the same underlying type as its definition, here int32_t. In
// return it is a complete type, so the methods below can pass and return it by value.
enum class BuyResults : int32_t;
enum class MultipleWaterTypes : int32_t;
template <class T>
class ExtendedList;

// Facade of a container, for lists and for windows in which the player chooses one.
class EditContainerEncapsulation : public virtual Encapsulation,
                                   public virtual IFixedNamed,
                                   public virtual IGameLevelRequiredUI,
                                   public virtual IGivenNamedSimple,
                                   public virtual IContainerSized,
                                   public virtual IIndividualWaterTyped,
                                   public virtual IThumbnailProviderInEncapsulation {
public:
    using Text = std::shared_ptr<const IString>;
    using Price = SimpleMonetaryValueStructBased;

    ~EditContainerEncapsulation() override;

    // Returns the facade of an aquarium, nursery or habitat; null for other containers.
    static std::shared_ptr<EditContainerEncapsulation> Create(const std::shared_ptr<ContainerBase>& containerOrNone);
    static std::vector<std::shared_ptr<EditContainerEncapsulation>>
    Create(const std::vector<std::shared_ptr<Aquarium>>& aquariums,
           const std::vector<std::shared_ptr<Habitat>>& habitats);

    // Dereferences without a check, so a facade needs a container that isn't null. The reference
    // is valid as long as this facade or another owner keeps the container.
    ContainerBase& ToContainer() const { return *container_; }
    // These four replace a cast to the concrete type. Each returns null here, and a derived facade
    // overrides the one that fits: on an EditHabitatEncapsulation only ToHabitat gives a pointer,
    // the other three stay null. The pointer is borrowed, so callers must not delete it.
    virtual Aquarium* ToAquarium() const { return nullptr; }
    virtual Habitat* ToHabitat() const { return nullptr; }
    virtual Nursery* ToNursery() const { return nullptr; }
    virtual Storage* ToStorage() const { return nullptr; }

    ILogicContainerPrototypeContainerTypes ContainerType();
    MultipleWaterTypes GetSupportedWaterTypes(bool considerSkills);
    IndividualWaterTypes CurrentWaterType() const override;
    Text GetCurrentWaterType(const IUIContext& ui);
    IContainerSize& ContainerSize() override;
    std::string GivenName() const override;
    Text GetFixedName(const IUIContext& ui) override;
    int GameLevelRequired() override;
    bool IsLevelLocked() override;
    int DefaultSortingRank() override;
    Text GetGameLevelRequired(const IUIContext& ui, bool withLevelText) override;
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfo(const IUIContext& ui) override;
    std::shared_ptr<IInputFieldEncapsulationV2Callbacks> GetGivenNameEncapsulationV2Callbacks();

protected:
    explicit EditContainerEncapsulation(std::shared_ptr<ContainerBase> container);
    const void* Thing() const override;

private:
    // Shared ownership keeps the container alive for the facade even if its collection drops it,
    // for instance after a sale. Derived facades hold a second pointer to the same object with its
    // concrete type.
    std::shared_ptr<ContainerBase> container_;
};

// Common base of the facades of aquariums and nurseries, so that a window can list both.
class EditNurseryOrAquariumEncapsulation : public EditContainerEncapsulation {
public:
    ~EditNurseryOrAquariumEncapsulation() override;

    // Returns the facade of an aquarium or nursery; null for other containers.
    static std::shared_ptr<EditNurseryOrAquariumEncapsulation>
    Create(const std::shared_ptr<ContainerBase>& containerOrNone);
    static std::vector<std::shared_ptr<EditNurseryOrAquariumEncapsulation>>
    Create(const std::vector<std::shared_ptr<Aquarium>>& aquariums,
           const std::vector<std::shared_ptr<Aquarium>>& moreAquariums,
           const std::vector<std::shared_ptr<Nursery>>& nurseries);

    std::string GetVolume(const IUIContext& ui);
    Text GetSize(const IUIContext& ui);
    // Pure virtual, like ShowCreaturesUI, because the step depends on the concrete container: the
    // nursery facade passes the value to its nursery and opens the window for nurseries.
    virtual void ResetWaterType(IndividualWaterTypes waterType) = 0;
    IObservableObject<std::string>& GetGivenNameObservable();
    const ExtendedList<std::shared_ptr<Creature>>& Creatures();
    virtual void ShowCreaturesUI(const IUIContext& ui) = 0;
    bool CanShowTimeWarpUI();
    void ShowTimeWarpUI(const IUIContext& ui);

    bool CanShowEquipmentFiltersUI();
    void ShowEquipmentFiltersUI(const IUIContext& ui);
    int EquipmentFilterLevelsBuyableCount();
    std::shared_ptr<IObservableObject<Result<BuyResults>>> GetNewCanBuyNextEquipmentFilterLevelObservable();
    // Nothing calls the next two so far.
    IObservableObject<kt7::EquipmentFilterLevel*>& EquipmentFilterLevel();
    Result<BuyResults> CanBuyNextEquipmentFilterLevel();

protected:
    // Both arguments must be the same object, once as its owner and once as an interface. Only the
    // first keeps it alive, so a reference to another object could dangle.
    EditNurseryOrAquariumEncapsulation(std::shared_ptr<ContainerBase> container,
                                       IContainerWithEquipmentFilterAndCreatures& tank);

private:
    // A plain reference is enough: the base is constructed before this member and destroyed after
    // it, so container_ owns the object for as long as the reference exists.
    IContainerWithEquipmentFilterAndCreatures& tank_; // the same object as container_
};

} // namespace kt7
