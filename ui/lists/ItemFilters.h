#pragma once

#include "contracts/lists/Leaf.h"
#include "ui/lists/ItemTests.h"

// The filters behind the toggles above lists of tanks, creatures and items.
namespace kt7 {

class BuyCreatureEncapsulationImplCreatureNursery;
class BuyCreatureEncapsulationImplCreaturePrototypeBreedLibrary;
class BuyCreatureEncapsulationImplCreaturePrototypeCollection;
class BuyCreatureEncapsulationImplCreaturePrototypeShop;
class BuyCreatureEncapsulationImplCreatureStorage;
class BuyDecorationEncapsulationImplDecorationOtherContainer;
class BuyDecorationEncapsulationImplDecorationPrototypeShop;
class BuyDecorationEncapsulationImplDecorationStorage;
class IBreedLibraryCreaturePrototoypeEncapsulation;
class IBuyBackgroundEncapsulation;
class IBuyCreatureEncapsulation;
class IBuyDecorationEncapsulation;
class IEditAquariumEncapsulation;
class IEditContainerEncapsulation;
class IEditCreatureEncapsulation;
class IEditDecorationEncapsulation;
class IEditHabitatEncapsulation;
class IEditNurseryEncapsulation;
class IEditNurseryOrAquariumEncapsulation;
class IFriendAquariumEncapsulation;
class ISelectCreaturePrototypeEncapsulation;
class ISelectStickerPrototypeEncapsulationStickerPrototypeOrStickerPack;
class IStorageItemEncapsulation;
class SelectStickerPrototypeEncapsulationImplStickerPrototype;

// clang-format off

// Aquariums and nurseries
using SimpleAquariumOrNurseryEncapsulationFilterFreshwater = Leaf<IEditNurseryOrAquariumEncapsulation, item::HasFreshwater>;
using SimpleAquariumOrNurseryEncapsulationFilterSaltwater = Leaf<IEditNurseryOrAquariumEncapsulation, item::HasSaltwater>;
using SimpleAquariumOrNurseryEncapsulationFilterJelly = Leaf<IEditNurseryOrAquariumEncapsulation, item::HasJellywater>;
using SimpleNurseryOrAquariumEncapsulationFilterOwnTanks = Leaf<IEditNurseryOrAquariumEncapsulation, item::IsOwnAquarium>;
using SimpleNurseryOrAquariumEncapsulationFilterGalleryTanks = Leaf<IEditNurseryOrAquariumEncapsulation, item::IsGalleryAquarium>;
using SimpleNurseryOrAquariumEncapsulationFilterNurseries = Leaf<IEditNurseryOrAquariumEncapsulation, item::IsNursery>;

// Aquariums
using SimpleAquariumEncapsulationFilterFreshwater = Leaf<IEditAquariumEncapsulation, item::HasFreshwater>;
using SimpleAquariumEncapsulationFilterSaltwater = Leaf<IEditAquariumEncapsulation, item::HasSaltwater>;
using SimpleAquariumEncapsulationFilterJelly = Leaf<IEditAquariumEncapsulation, item::HasJellywater>;
using SimpleAquariumEncapsulationFilterNoSalt = Leaf<IEditAquariumEncapsulation, item::Not<item::HasSaltwater>>;
using SimpleAquariumEncapsulationFilterNoFresh = Leaf<IEditAquariumEncapsulation, item::Not<item::HasFreshwater>>;
using SimpleAquariumEncapsulationFilterNoJelly = Leaf<IEditAquariumEncapsulation, item::Not<item::HasJellywater>>;
using SimpleAquariumEncapsulationFilterOwnTanks = Leaf<IEditAquariumEncapsulation, item::IsOwnAquarium>;
using SimpleAquariumEncapsulationFilterGalleryTanks = Leaf<IEditAquariumEncapsulation, item::IsGalleryAquarium>;

// Aquariums of other players
using FriendAquariumEncapsulationFilterFreshwater = Leaf<IFriendAquariumEncapsulation, item::HasFreshwater>;
using FriendAquariumEncapsulationFilterSaltwater = Leaf<IFriendAquariumEncapsulation, item::HasSaltwater>;
using FriendAquariumEncapsulationFilterJelly = Leaf<IFriendAquariumEncapsulation, item::HasJellywater>;

// Nurseries
using SimpleNurseryEncapsulationFilterFreshwater = Leaf<IEditNurseryEncapsulation, item::HasFreshwater>;
using SimpleNurseryEncapsulationFilterSaltwater = Leaf<IEditNurseryEncapsulation, item::HasSaltwater>;
using SimpleNurseryEncapsulationFilterJelly = Leaf<IEditNurseryEncapsulation, item::HasJellywater>;

// Where something can move to
using SimpleContainerEncapsulationFilterFreshwater = Leaf<IEditContainerEncapsulation, item::HasFreshwater>;
using SimpleContainerEncapsulationFilterSaltwater = Leaf<IEditContainerEncapsulation, item::HasSaltwater>;
using SimpleContainerEncapsulationFilterJellywater = Leaf<IEditContainerEncapsulation, item::HasJellywater>;
using SimpleContainerEncapsulationFilterAquarium = Leaf<IEditContainerEncapsulation, item::IsContainer<ILogicContainerPrototypeContainerTypes::Aquarium>>;
using SimpleContainerEncapsulationFilterHabitat = Leaf<IEditContainerEncapsulation, item::IsContainer<ILogicContainerPrototypeContainerTypes::Habitat>>;
using SimpleContainerEncapsulationFilterStorage = Leaf<IEditContainerEncapsulation, item::IsContainer<ILogicContainerPrototypeContainerTypes::Storage>>;

// Habitats
using SimpleHabitatEncapsulationFilterCanBeBought = Leaf<IEditHabitatEncapsulation, item::IsHabitatToBuy>;
using SimpleHabitatEncapsulationFilterAddedAutomatically = Leaf<IEditHabitatEncapsulation, item::IsHabitatAddedAutomatically>;
using SimpleHabitatEncapsulationFilterFreshwater = Leaf<IEditHabitatEncapsulation, item::HasFreshwater>;
using SimpleHabitatEncapsulationFilterSaltwater = Leaf<IEditHabitatEncapsulation, item::HasSaltwater>;

// The storage
using SimpleStorageEncapsulationFilterFreshwater = Leaf<IStorageItemEncapsulation, item::LivesInFreshwater>;
using SimpleStorageEncapsulationFilterSaltwater = Leaf<IStorageItemEncapsulation, item::LivesInSaltwater>;
using SimpleStorageEncapsulationFilterJelly = Leaf<IStorageItemEncapsulation, item::LivesInJellywater>;
using SimpleStorageEncapsulationFilterCreature = Leaf<IStorageItemEncapsulation, item::IsDeliveredCreature>;
using SimpleStorageEncapsulationFilterDecoration = Leaf<IStorageItemEncapsulation, item::IsDeliveredDecoration>;
using SimpleStorageEncapsulationFilterInDelivery = Leaf<IStorageItemEncapsulation, item::IsInDelivery>;

// Creatures in a tank
using SimpleEditCreatureEncapsulationFilterNurserySuitable = Leaf<IEditCreatureEncapsulation, item::SuitsNursery>;
using SimpleEditCreatureEncapsulationFilterNurseryUnsuitable = Leaf<IEditCreatureEncapsulation, item::Not<item::SuitsNursery>>;
using SimpleEditCreatureEncapsulationFilterSmall = Leaf<IEditCreatureEncapsulation, item::IsSmall>;
using SimpleEditCreatureEncapsulationFilterMedium = Leaf<IEditCreatureEncapsulation, item::IsMedium>;
using SimpleEditCreatureEncapsulationFilterLarge = Leaf<IEditCreatureEncapsulation, item::IsLarge>;
using SimpleEditCreatureEncapsulationFilterCanPlaceStickers = Leaf<IEditCreatureEncapsulation, item::CanPlaceStickers>;
using SimpleEditCreatureEncapsulationFilterCanRecolor = Leaf<IEditCreatureEncapsulation, item::CanRecolor>;

// Creatures to buy, to pick as parents, and bred ones
using SimpleBuyCreatureEncapsulationFilterSmall = Leaf<IBuyCreatureEncapsulation, item::IsSmall>;
using SimpleBuyCreatureEncapsulationFilterMedium = Leaf<IBuyCreatureEncapsulation, item::IsMedium>;
using SimpleBuyCreatureEncapsulationFilterLarge = Leaf<IBuyCreatureEncapsulation, item::IsLarge>;
using SimpleBuyCreatureEncapsulationFilterShop = Leaf<IBuyCreatureEncapsulation, item::IsOneOf<BuyCreatureEncapsulationImplCreaturePrototypeShop>>;
using SimpleBuyCreatureEncapsulationFilterBreedLibraryOrCollection = Leaf<IBuyCreatureEncapsulation, item::IsOneOf<BuyCreatureEncapsulationImplCreaturePrototypeBreedLibrary, BuyCreatureEncapsulationImplCreaturePrototypeCollection>>;
using SimpleBuyCreatureEncapsulationFilterStorage = Leaf<IBuyCreatureEncapsulation, item::IsOneOf<BuyCreatureEncapsulationImplCreatureStorage>>;
using SimpleBuyCreatureEncapsulationFilterNursery = Leaf<IBuyCreatureEncapsulation, item::IsOneOf<BuyCreatureEncapsulationImplCreatureNursery>>;
using SimpleSelectCreatureEncapsulationFilterSmall = Leaf<ISelectCreaturePrototypeEncapsulation, item::IsSmall>;
using SimpleSelectCreatureEncapsulationFilterMedium = Leaf<ISelectCreaturePrototypeEncapsulation, item::IsMedium>;
using SimpleSelectCreatureEncapsulationFilterLarge = Leaf<ISelectCreaturePrototypeEncapsulation, item::IsLarge>;
using SimpleBreedLabEncapsulationFilterSmall = Leaf<IBreedLibraryCreaturePrototoypeEncapsulation, item::IsSmall>;
using SimpleBreedLabEncapsulationFilterMedium = Leaf<IBreedLibraryCreaturePrototoypeEncapsulation, item::IsMedium>;
using SimpleBreedLabEncapsulationFilterLarge = Leaf<IBreedLibraryCreaturePrototoypeEncapsulation, item::IsLarge>;
using SimpleBreedLabEncapsulationFilterLibrary = Leaf<IBreedLibraryCreaturePrototoypeEncapsulation, item::Always>;
using SimpleBreedLabEncapsulationFilterLab = Leaf<IBreedLibraryCreaturePrototoypeEncapsulation, item::Not<item::Always>>;

// Decorations to buy and in a tank
using SimpleBuyDecorationEncapsulationFilterRockType = Leaf<IBuyDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Rock>>;
using SimpleBuyDecorationEncapsulationFilterPlantType = Leaf<IBuyDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Plant>>;
using SimpleBuyDecorationEncapsulationFilterWoodType = Leaf<IBuyDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Wood>>;
using SimpleBuyDecorationEncapsulationFilterShellType = Leaf<IBuyDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Shell>>;
using SimpleBuyDecorationEncapsulationFilterCoralType = Leaf<IBuyDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Coral>>;
using SimpleBuyDecorationEncapsulationFilterMiscType = Leaf<IBuyDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Misc>>;
using SimpleBuyDecorationEncapsulationFilterShop = Leaf<IBuyDecorationEncapsulation, item::IsOneOf<BuyDecorationEncapsulationImplDecorationPrototypeShop>>;
using SimpleBuyDecorationEncapsulationFilterOtherContainer = Leaf<IBuyDecorationEncapsulation, item::IsOneOf<BuyDecorationEncapsulationImplDecorationOtherContainer>>;
using SimpleBuyDecorationEncapsulationFilterStorage = Leaf<IBuyDecorationEncapsulation, item::IsOneOf<BuyDecorationEncapsulationImplDecorationStorage>>;
using SimpleDecorationsInAquariumEncapsulationFilterRockType = Leaf<IEditDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Rock>>;
using SimpleDecorationsInAquariumEncapsulationFilterPlantType = Leaf<IEditDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Plant>>;
using SimpleDecorationsInAquariumEncapsulationFilterWoodType = Leaf<IEditDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Wood>>;
using SimpleDecorationsInAquariumEncapsulationFilterShellType = Leaf<IEditDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Shell>>;
using SimpleDecorationsInAquariumEncapsulationFilterCoralType = Leaf<IEditDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Coral>>;
using SimpleDecorationsInAquariumEncapsulationFilterMiscType = Leaf<IEditDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Misc>>;

// Backgrounds and stickers
using SimpleBuyBackgroundEncapsulationFilterColorType = Leaf<IBuyBackgroundEncapsulation, item::IsBackground<ILogicBackgroundPrototypeAbstractedTypes::Color>>;
using SimpleBuyBackgroundEncapsulationFilter3DType = Leaf<IBuyBackgroundEncapsulation, item::IsBackground<ILogicBackgroundPrototypeAbstractedTypes::ThreeD>>;
using SimpleBuyBackgroundEncapsulationFilterWallpaperType = Leaf<IBuyBackgroundEncapsulation, item::IsBackground<ILogicBackgroundPrototypeAbstractedTypes::Wallpaper>>;
using SimpleSelectStickerPrototypeEncapsulationFilterTypeDefault = Leaf<ISelectStickerPrototypeEncapsulationStickerPrototypeOrStickerPack, item::IsStickerOfPack<SelectStickerPrototypeEncapsulationImplStickerPrototype, ILogicStickerPackPackTypes::Default>>;
using SimpleSelectStickerPrototypeEncapsulationFilterTypePremium = Leaf<ISelectStickerPrototypeEncapsulationStickerPrototypeOrStickerPack, item::IsStickerOfPack<SelectStickerPrototypeEncapsulationImplStickerPrototype, ILogicStickerPackPackTypes::Premium>>;

// clang-format on

} // namespace kt7
