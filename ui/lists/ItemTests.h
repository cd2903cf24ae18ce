/*
 * Offers conditions as stateless types, so that a filter can take one as a template argument
 * without making an object for it. Each `In` is a template over the item's class and compiles for
 * any class that has the members it calls; a missing member shows up only when `In` is
 * instantiated. Conditions build on one another by nesting, as in Not<HasFreshwater>, or by
 * calling another condition's `In`, as the delivery tests do.
 */
#pragma once

#include "contracts/containers/ContainerTypes.h"
#include "contracts/containers/HabitatTypes.h"
#include "contracts/creatures/MaturityStates.h"
#include "contracts/creatures/PostalDelivery.h"
#include "contracts/creatures/StickerPacks.h"
#include "contracts/furnishings/BackgroundTypes.h"
#include "contracts/furnishings/DecorationTypes.h"
#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/items/LockStates.h"
#include "contracts/items/PermissionResults.h"
#include "contracts/water/WaterTypes.h"
#include "game/lists/LogicFilters.h"

// Conditions that the filters above a list use. `In` returns whether an item meets the condition.
namespace kt7::item {

// Reverses the result but keeps the demands of `Test`: Not<SuitsNursery> still needs an item that
// is a creature.
template <class Test>
struct Not {
    template <class T>
    static bool In(T& item) {
        return !Test::In(item);
    }
};
struct Always {
    template <class T>
    static bool In(T&) {
        return true;
    }
};

// Conditions on the current water of a tank or habitat
struct HasFreshwater {
    template <class T>
    static bool In(T& item) {
        return IndividualWaterTypesExtensions::IncludesFresh(item.CurrentWaterType());
    }
};
struct HasSaltwater {
    template <class T>
    static bool In(T& item) {
        return IndividualWaterTypesExtensions::IncludesSalt(item.CurrentWaterType());
    }
};
struct HasJellywater {
    template <class T>
    static bool In(T& item) {
        return IndividualWaterTypesExtensions::IncludesJelly(item.CurrentWaterType());
    }
};

// Conditions on the waters in which an item can live
struct LivesInFreshwater {
    template <class T>
    static bool In(T& item) {
        return MultipleWaterTypesExtensions::ContainsFresh(item.SupportedWaterTypes());
    }
};
struct LivesInSaltwater {
    template <class T>
    static bool In(T& item) {
        return MultipleWaterTypesExtensions::ContainsSalt(item.SupportedWaterTypes());
    }
};
struct LivesInJellywater {
    template <class T>
    static bool In(T& item) {
        return MultipleWaterTypesExtensions::ContainsJelly(item.SupportedWaterTypes());
    }
};

// Counts an aquarium as own unless its use case is among the exceptions below, so a use case added
// to the enum later passes until it is listed here. Items that aren't aquariums fail, which means
// that Not<IsOwnAquarium> lets them through along with gallery tanks.
struct IsOwnAquarium {
    template <class T>
    static bool In(T& item) {
        using enum IGfxGameCreationUseCases;
        auto* aquarium = item.ToAquarium();
        // UseCase can only be read from an actual aquarium, so this check has to stay first.
        if (!aquarium) return false;
        const IGfxGameCreationUseCases useCase = aquarium->UseCase();
        return useCase != IGfxGameCreationUseCases::AquascapeMission && useCase != Gallery &&
               useCase != PublishedTank && useCase != FriendTank;
    }
};
// Not the opposite of IsOwnAquarium: an aquarium with the use case PublishedTank fails both, and
// one with Gallery passes just this one.
struct IsGalleryAquarium {
    template <class T>
    static bool In(T& item) {
        auto* aquarium = item.ToAquarium();
        return aquarium && aquarium->UseCase() == IGfxGameCreationUseCases::Gallery;
    }
};
struct IsNursery {
    template <class T>
    static bool In(T& item) {
        return item.ToNursery() != nullptr;
    }
};
template <ILogicContainerPrototypeContainerTypes Type>
struct IsContainer {
    template <class T>
    static bool In(T& item) {
        return item.ContainerType() == Type;
    }
};
// The answer hangs on the abstracted type, so habitat types that map to the same one get the same
// result.
struct IsHabitatToBuy {
    template <class T>
    static bool In(T& item) {
        return HabitatAbstractedTypeExtensions::CanBuy(HabitatTypeExtensions::GetAbstractedType(item.HabitatType()));
    }
};
struct IsHabitatAddedAutomatically {
    template <class T>
    static bool In(T& item) {
        return HabitatAbstractedTypeExtensions::AlwaysAddAutomatically(
            HabitatTypeExtensions::GetAbstractedType(item.HabitatType()));
    }
};

struct IsInDelivery {
    template <class T>
    static bool In(T& item) {
        return item.PostalDeliveryState().Get() == PostalDeliveryStates::InDelivery;
    }
};
// Any delivery state other than InDelivery counts as delivered. An item still in delivery fails
// here and passes IsInDelivery, whatever its kind.
struct IsDeliveredCreature {
    template <class T>
    static bool In(T& item) {
        return !IsInDelivery::In(item) && item.ToCreature() != nullptr;
    }
};
struct IsDeliveredDecoration {
    template <class T>
    static bool In(T& item) {
        return !IsInDelivery::In(item) && item.ToDecoration() != nullptr;
    }
};

using IsSmall = HasSizeClass<ILogicCreaturePrototypeSizeClasses::Small>;
using IsMedium = HasSizeClass<ILogicCreaturePrototypeSizeClasses::Medium>;
using IsLarge = HasSizeClass<ILogicCreaturePrototypeSizeClasses::Large>;

// Needs an item that is a creature, since the result of ToCreature is used directly; the same
// holds for CanPlaceStickers and CanRecolor.
struct SuitsNursery {
    template <class T>
    static bool In(T& item) {
        return MaturityStateExtensions::IsEgg(item.ToCreature()->MaturityState().Get());
    }
};
struct CanPlaceStickers {
    template <class T>
    static bool In(T& item) {
        auto& creature = *item.ToCreature();
        // A locked creature is refused even if its type allows stickers. The lock state is read
        // only if the type allows them.
        return PermissionResultExtensions::Has(creature.CanPlaceStickersDueToType()) &&
               creature.LockState().Get() != LockStates::Locked;
    }
};
struct CanRecolor {
    template <class T>
    static bool In(T& item) {
        auto& creature = *item.ToCreature();
        return PermissionResultExtensions::Has(creature.CanRecolorDueToType()) &&
               creature.LockState().Get() != LockStates::Locked;
    }
};

template <ILogicDecorationPrototypeTypes Type>
struct IsDecoration {
    template <class T>
    static bool In(T& item) {
        return item.DecorationType() == Type;
    }
};
template <ILogicBackgroundPrototypeAbstractedTypes Type>
struct IsBackground {
    template <class T>
    static bool In(T& item) {
        return ILogicBackgroundPrototypeExtensions::GetAbstractedType(item.Type()) == Type;
    }
};

// True if the item is an object of one of `Kinds` or of a class derived from one. The fold tries
// the casts from left to right and stops at the first that succeeds; with no kinds at all it
// yields false. The kinds must be complete classes where `In` is instantiated.
template <class... Kinds>
struct IsOneOf {
    template <class T>
    static bool In(T& item) {
        return ((dynamic_cast<Kinds*>(&item) != nullptr) || ...);
    }
};
template <ILogicStickerPackPackTypes Type>
struct IsStickerOfPack {
    template <class T>
    static bool In(T& item) {
        return item.StickerPack().PackType() == Type;
    }
};

} // namespace kt7::item
