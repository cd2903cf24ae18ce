/*
 * Pairs a type of list item with a test and gives each pair a name, so that a toggle's filter
 * needs no handwritten class. The first argument of Leaf is the item type, the second the test.
 * The same test with another item type gives a separate filter type: item::HasFreshwater appears
 * with four item types below. A row of toggles is a template on its item type, so only filters for
 * the same item type can stand in one row or one window's set of rows.
 */
#pragma once

#include "contracts/lists/Leaf.h"
#include "ui/lists/ItemTests.h"

// The filters behind the toggles above lists of tanks, habitats, creatures and items.
namespace kt7 {

// Forward declarations suffice for the item types because an alias only names a specialization of
// Leaf and doesn't instantiate it. Code that creates such a filter does instantiate it and may
// need the full definition of the item. For this type, the Library filter uses item::Always and
// the Lab filter its negation, so the two are opposites; the other three go by size.
class BreedLibraryCreaturePrototypeEncapsulation;
// Its filters differ only in the enum value given to item::IsBackground. The value is a template
// argument, so each kind of background has a filter type of its own, fixed at compile time.
class BuyBackgroundEncapsulation;
// Has two groups of filters, by size and by source. The source filters keep this class as the item
// type and name the Impl classes below only inside item::IsOneOf. With the groups in two rows,
// Small and Medium on in one and Shop on in the other mean (small or medium) and from the shop.
class BuyCreatureEncapsulation;
class BuyCreatureEncapsulationImplCreatureNursery;
// Shares one filter with BuyCreatureEncapsulationImplCreaturePrototypeCollection: both are
// arguments of the same item::IsOneOf. One toggle therefore covers both sources, and none of these
// filters selects just one of them.
class BuyCreatureEncapsulationImplCreaturePrototypeBreedLibrary;
class BuyCreatureEncapsulationImplCreaturePrototypeCollection;
class BuyCreatureEncapsulationImplCreaturePrototypeShop;
class BuyCreatureEncapsulationImplCreatureStorage;
// Filtered by type of decoration and by source. The type filters are repeated for
// EditDecorationEncapsulation, so a further value of ILogicDecorationPrototypeTypes needs an alias
// in both groups to be selectable in both.
class BuyDecorationEncapsulation;
class BuyDecorationEncapsulationImplDecorationOtherContainer;
class BuyDecorationEncapsulationImplDecorationPrototypeShop;
class BuyDecorationEncapsulationImplDecorationStorage;
class EditAquariumEncapsulation;
// The water filters and the two item::IsContainer filters ask separate questions. Put them in
// separate rows to combine them, as in Habitat and Saltwater; in one row they would be joined by
// OR.
class EditContainerEncapsulation;
// NurseryUnsuitable wraps the test of NurserySuitable in item::Not, so a change to
// item::SuitsNursery affects both. If both are on in one row, OR lets every creature pass.
class EditCreatureEncapsulation;
// The aliases for this type start with SimpleDecorationsInAquarium instead of the class's name.
// They go by type of decoration only; there are no source filters as for
// BuyDecorationEncapsulation.
class EditDecorationEncapsulation;
// Has filters for freshwater and saltwater but, unlike the tank types, none for jellywater.
class EditHabitatEncapsulation;
// Its aliases use two word orders: AquariumOrNursery in the water filters, NurseryOrAquarium in
// those for own tanks, gallery tanks and nurseries. All have this same item type, so they can be
// used together in one window.
class EditNurseryOrAquariumEncapsulation;
class SelectStickerPrototypeEncapsulation;
// Its water filters use the item::LivesIn tests, whereas those for tanks and habitats use the
// item::Has tests. Keep to the LivesIn tests when adding a water filter for this type.
class StorageItemEncapsulation;

// clang-format off

using SimpleAquariumOrNurseryEncapsulationFilterFreshwater = Leaf<EditNurseryOrAquariumEncapsulation, item::HasFreshwater>;
using SimpleAquariumOrNurseryEncapsulationFilterSaltwater = Leaf<EditNurseryOrAquariumEncapsulation, item::HasSaltwater>;
using SimpleAquariumOrNurseryEncapsulationFilterJelly = Leaf<EditNurseryOrAquariumEncapsulation, item::HasJellywater>;
using SimpleNurseryOrAquariumEncapsulationFilterOwnTanks = Leaf<EditNurseryOrAquariumEncapsulation, item::IsOwnAquarium>;
using SimpleNurseryOrAquariumEncapsulationFilterGalleryTanks = Leaf<EditNurseryOrAquariumEncapsulation, item::IsGalleryAquarium>;
using SimpleNurseryOrAquariumEncapsulationFilterNurseries = Leaf<EditNurseryOrAquariumEncapsulation, item::IsNursery>;

using SimpleAquariumEncapsulationFilterFreshwater = Leaf<EditAquariumEncapsulation, item::HasFreshwater>;
using SimpleAquariumEncapsulationFilterSaltwater = Leaf<EditAquariumEncapsulation, item::HasSaltwater>;
using SimpleAquariumEncapsulationFilterJelly = Leaf<EditAquariumEncapsulation, item::HasJellywater>;

using SimpleContainerEncapsulationFilterFreshwater = Leaf<EditContainerEncapsulation, item::HasFreshwater>;
using SimpleContainerEncapsulationFilterSaltwater = Leaf<EditContainerEncapsulation, item::HasSaltwater>;
using SimpleContainerEncapsulationFilterJellywater = Leaf<EditContainerEncapsulation, item::HasJellywater>;
using SimpleContainerEncapsulationFilterAquarium = Leaf<EditContainerEncapsulation, item::IsContainer<ILogicContainerPrototypeContainerTypes::Aquarium>>;
using SimpleContainerEncapsulationFilterHabitat = Leaf<EditContainerEncapsulation, item::IsContainer<ILogicContainerPrototypeContainerTypes::Habitat>>;

using SimpleHabitatEncapsulationFilterCanBeBought = Leaf<EditHabitatEncapsulation, item::IsHabitatToBuy>;
using SimpleHabitatEncapsulationFilterAddedAutomatically = Leaf<EditHabitatEncapsulation, item::IsHabitatAddedAutomatically>;
using SimpleHabitatEncapsulationFilterFreshwater = Leaf<EditHabitatEncapsulation, item::HasFreshwater>;
using SimpleHabitatEncapsulationFilterSaltwater = Leaf<EditHabitatEncapsulation, item::HasSaltwater>;

using SimpleStorageEncapsulationFilterFreshwater = Leaf<StorageItemEncapsulation, item::LivesInFreshwater>;
using SimpleStorageEncapsulationFilterSaltwater = Leaf<StorageItemEncapsulation, item::LivesInSaltwater>;
using SimpleStorageEncapsulationFilterJelly = Leaf<StorageItemEncapsulation, item::LivesInJellywater>;
using SimpleStorageEncapsulationFilterCreature = Leaf<StorageItemEncapsulation, item::IsDeliveredCreature>;
using SimpleStorageEncapsulationFilterDecoration = Leaf<StorageItemEncapsulation, item::IsDeliveredDecoration>;
using SimpleStorageEncapsulationFilterInDelivery = Leaf<StorageItemEncapsulation, item::IsInDelivery>;

using SimpleEditCreatureEncapsulationFilterNurserySuitable = Leaf<EditCreatureEncapsulation, item::SuitsNursery>;
using SimpleEditCreatureEncapsulationFilterNurseryUnsuitable = Leaf<EditCreatureEncapsulation, item::Not<item::SuitsNursery>>;
using SimpleEditCreatureEncapsulationFilterSmall = Leaf<EditCreatureEncapsulation, item::IsSmall>;
using SimpleEditCreatureEncapsulationFilterMedium = Leaf<EditCreatureEncapsulation, item::IsMedium>;
using SimpleEditCreatureEncapsulationFilterLarge = Leaf<EditCreatureEncapsulation, item::IsLarge>;
using SimpleEditCreatureEncapsulationFilterCanPlaceStickers = Leaf<EditCreatureEncapsulation, item::CanPlaceStickers>;
using SimpleEditCreatureEncapsulationFilterCanRecolor = Leaf<EditCreatureEncapsulation, item::CanRecolor>;

using SimpleBuyCreatureEncapsulationFilterSmall = Leaf<BuyCreatureEncapsulation, item::IsSmall>;
using SimpleBuyCreatureEncapsulationFilterMedium = Leaf<BuyCreatureEncapsulation, item::IsMedium>;
using SimpleBuyCreatureEncapsulationFilterLarge = Leaf<BuyCreatureEncapsulation, item::IsLarge>;
using SimpleBuyCreatureEncapsulationFilterShop = Leaf<BuyCreatureEncapsulation, item::IsOneOf<BuyCreatureEncapsulationImplCreaturePrototypeShop>>;
using SimpleBuyCreatureEncapsulationFilterBreedLibraryOrCollection = Leaf<BuyCreatureEncapsulation, item::IsOneOf<BuyCreatureEncapsulationImplCreaturePrototypeBreedLibrary, BuyCreatureEncapsulationImplCreaturePrototypeCollection>>;
using SimpleBuyCreatureEncapsulationFilterStorage = Leaf<BuyCreatureEncapsulation, item::IsOneOf<BuyCreatureEncapsulationImplCreatureStorage>>;
using SimpleBuyCreatureEncapsulationFilterNursery = Leaf<BuyCreatureEncapsulation, item::IsOneOf<BuyCreatureEncapsulationImplCreatureNursery>>;
using SimpleBreedLabEncapsulationFilterSmall = Leaf<BreedLibraryCreaturePrototypeEncapsulation, item::IsSmall>;
using SimpleBreedLabEncapsulationFilterMedium = Leaf<BreedLibraryCreaturePrototypeEncapsulation, item::IsMedium>;
using SimpleBreedLabEncapsulationFilterLarge = Leaf<BreedLibraryCreaturePrototypeEncapsulation, item::IsLarge>;
using SimpleBreedLabEncapsulationFilterLibrary = Leaf<BreedLibraryCreaturePrototypeEncapsulation, item::Always>;
using SimpleBreedLabEncapsulationFilterLab = Leaf<BreedLibraryCreaturePrototypeEncapsulation, item::Not<item::Always>>;

using SimpleBuyDecorationEncapsulationFilterRockType = Leaf<BuyDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Rock>>;
using SimpleBuyDecorationEncapsulationFilterPlantType = Leaf<BuyDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Plant>>;
using SimpleBuyDecorationEncapsulationFilterWoodType = Leaf<BuyDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Wood>>;
using SimpleBuyDecorationEncapsulationFilterShellType = Leaf<BuyDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Shell>>;
using SimpleBuyDecorationEncapsulationFilterCoralType = Leaf<BuyDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Coral>>;
using SimpleBuyDecorationEncapsulationFilterMiscType = Leaf<BuyDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Misc>>;
using SimpleBuyDecorationEncapsulationFilterShop = Leaf<BuyDecorationEncapsulation, item::IsOneOf<BuyDecorationEncapsulationImplDecorationPrototypeShop>>;
using SimpleBuyDecorationEncapsulationFilterOtherContainer = Leaf<BuyDecorationEncapsulation, item::IsOneOf<BuyDecorationEncapsulationImplDecorationOtherContainer>>;
using SimpleBuyDecorationEncapsulationFilterStorage = Leaf<BuyDecorationEncapsulation, item::IsOneOf<BuyDecorationEncapsulationImplDecorationStorage>>;
using SimpleDecorationsInAquariumEncapsulationFilterRockType = Leaf<EditDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Rock>>;
using SimpleDecorationsInAquariumEncapsulationFilterPlantType = Leaf<EditDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Plant>>;
using SimpleDecorationsInAquariumEncapsulationFilterWoodType = Leaf<EditDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Wood>>;
using SimpleDecorationsInAquariumEncapsulationFilterShellType = Leaf<EditDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Shell>>;
using SimpleDecorationsInAquariumEncapsulationFilterCoralType = Leaf<EditDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Coral>>;
using SimpleDecorationsInAquariumEncapsulationFilterMiscType = Leaf<EditDecorationEncapsulation, item::IsDecoration<ILogicDecorationPrototypeTypes::Misc>>;

using SimpleBuyBackgroundEncapsulationFilterColorType = Leaf<BuyBackgroundEncapsulation, item::IsBackground<ILogicBackgroundPrototypeAbstractedTypes::Color>>;
using SimpleBuyBackgroundEncapsulationFilter3DType = Leaf<BuyBackgroundEncapsulation, item::IsBackground<ILogicBackgroundPrototypeAbstractedTypes::ThreeD>>;
using SimpleBuyBackgroundEncapsulationFilterWallpaperType = Leaf<BuyBackgroundEncapsulation, item::IsBackground<ILogicBackgroundPrototypeAbstractedTypes::Wallpaper>>;
using SimpleSelectStickerPrototypeEncapsulationFilterTypeDefault = Leaf<SelectStickerPrototypeEncapsulation, item::IsStickerOfPack<ILogicStickerPackPackTypes::Default>>;
using SimpleSelectStickerPrototypeEncapsulationFilterTypePremium = Leaf<SelectStickerPrototypeEncapsulation, item::IsStickerOfPack<ILogicStickerPackPackTypes::Premium>>;

// clang-format on

} // namespace kt7
