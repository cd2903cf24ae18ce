/*
 * Implements buying and placing once for four families of items. PlacingRules translates the
 * differing container calls of each family into the same few functions, and
 * PlacedKindEncapsulation builds on them. Unlocking goes to the registry of the game, placing goes
 * to the container, and the combined operation checks both before it spends anything. The working
 * steps are static and get shared pointers, so they can run to their end even if the facade
 * disappears on the way.
 */
#pragma once

#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IUIManager.h"
#include "game/containers/base/IContainerWithPlacedItems.h"
#include "game/core/GameBase.h"
#include "game/placed/Background.h"
#include "game/placed/Gravel.h"
#include "game/placed/Light.h"
#include "game/placed/ListOfBackgrounds.h"
#include "game/placed/ListOfGravels.h"
#include "game/placed/ListOfLights.h"
#include "game/placed/ListOfScattereds.h"
#include "game/placed/PlacedFamilies.h"
#include "game/placed/PlacedItemRegistry.h"
#include "game/placed/Scattered.h"
#include "ui/encapsulations/KindEncapsulation.h"
#include "ui/encapsulations/Operations.h"

namespace kt7 {

// How a container takes items of one family: backgrounds, lights, gravel or carpets. Each specialisation has:
//     using Container; using Place;                  the place in the container, such as the back or a gravel layer
//     static constexpr bool UnlocksOnTheWay;         whether placing a free kind also unlocks it
//     static Result<BuyResults> CanSet(Container&, Prototype&, Place), Set(...)
//     static Prototype* Now(Container&, Place)       the kind that is there now; may be null
template <class TFamily>
struct PlacingRules;

// Backgrounds and lights each have real positions in the container, so the place goes straight to
// the list. Both also unlock free kinds on the way, which gravel and scattered items don't.
template <>
struct PlacingRules<BackgroundFamily> {
    using Container = IContainerWithBackgrounds;
    using Place = ILogicBackgroundPrototypeIndividualPositions;
    static constexpr bool UnlocksOnTheWay = true;
    static Result<BuyResults> CanSet(Container& container, BackgroundPrototype& kind, Place place) {
        return container.CanBuyBackgroundViaPrototypeForFree(kind, place, nullptr);
    }
    static Result<BuyResults> Set(Container& container, BackgroundPrototype& kind, Place place) {
        return container.BuyBackgroundViaPrototypeForFree(kind, place, nullptr);
    }
    static BackgroundPrototype* Now(Container& container, Place place) {
        Background* const item = container.Backgrounds().GetAtPosition(place);
        return item ? &item->BackgroundPrototype() : nullptr;
    }
};
template <>
struct PlacingRules<LightFamily> {
    using Container = IContainerWithLights;
    using Place = ILogicLightPrototypeIndividualPositions;
    static constexpr bool UnlocksOnTheWay = true;
    static Result<BuyResults> CanSet(Container& container, LightPrototype& kind, Place place) {
        return container.CanBuyLightViaPrototypeForFree(kind, place);
    }
    static Result<BuyResults> Set(Container& container, LightPrototype& kind, Place place) {
        return container.BuyLightViaPrototypeForFree(kind, place);
    }
    // Null if nothing is at this position.
    static LightPrototype* Now(Container& container, Place place) {
        Light* const item = container.Lights().GetAtPosition(place);
        return item ? &item->LightPrototype() : nullptr;
    }
};
// A container is asked for gravel at one fixed position, and Place chooses the layer within that
// item. Two layers can therefore show different kinds although there is one Gravel object.
template <>
struct PlacingRules<GravelFamily> {
    using Container = IContainerWithGravels;
    using Place = ILogicGravelIndex;
    static constexpr bool UnlocksOnTheWay = false;
    static Result<BuyResults> CanSet(Container& container, GravelPrototype& kind, Place place) {
        return container.CanBuyGravelViaPrototypeForFree(kind, GravelFamily::ThePosition, place);
    }
    static Result<BuyResults> Set(Container& container, GravelPrototype& kind, Place place) {
        return container.BuyGravelViaPrototypeForFree(kind, GravelFamily::ThePosition, place);
    }
    // Finds the item first and then asks it for the kind of the layer. Null means that the item
    // itself is missing.
    static GravelPrototype* Now(Container& container, Place place) {
        Gravel* const item = container.Gravels().GetAtPosition(GravelFamily::ThePosition);
        return item ? &item->GetGravelPrototype(place) : nullptr;
    }
};
template <>
struct PlacingRules<ScatteredFamily> {
    using Container = IContainerWithScattereds;
    using Place = ILogicScatteredIndex;
    static constexpr bool UnlocksOnTheWay = false;
    static Result<BuyResults> CanSet(Container& container, ScatteredPrototype& kind, Place place) {
        return container.CanBuyScatteredViaPrototypeForFree(kind, ScatteredFamily::ThePosition, place);
    }
    static Result<BuyResults> Set(Container& container, ScatteredPrototype& kind, Place place) {
        return container.BuyScatteredViaPrototypeForFree(kind, ScatteredFamily::ThePosition, place);
    }
    // The place is ignored, so the answer is the same for every index. Don't use it to tell the
    // indices apart.
    static ScatteredPrototype* Now(Container& container, Place) {
        Scattered* const item = container.Scattereds().GetAtPosition(ScatteredFamily::ThePosition);
        return item ? &item->ScatteredPrototype() : nullptr;
    }
};

// Facade of a kind of background, gravel, light or carpet in its shop. The player unlocks a kind once for the whole
// game and can then place it for free.
template <class TFamily, class TFacts = KindEncapsulation<typename TFamily::Prototype>>
class PlacedKindEncapsulation : public TFacts {
public:
    using Rules = PlacingRules<TFamily>;
    using Container = typename Rules::Container;
    using Place = typename Rules::Place;
    using Price = SimpleMonetaryValueStructBased;

    // Takes a bare pointer, but keeps the kind through the holder that Hold returns.
    explicit PlacedKindEncapsulation(typename TFamily::Prototype* kind) : TFacts(Hold(kind)) {}

    // Price and unlocking depend on the game and not on a container, hence the GameBase argument.
    Price GetPriceBuyFor(GameBase& game) { return TFamily::Registry(game).GetPriceBuy(this->Kind()); }
    BuyResults CanBuyFor(GameBase& game) { return CodeOf(TFamily::Registry(game).CanBuy(this->Kind())); }
    void BuyForWithUIIntegration(GameBase& game, const IUIContext& ui) { Unlock(this->SharedKind(), game, ui); }

    bool CanUse(Container& container) { return container.CanUse(this->Kind()); }
    // Reports Success also where Set would first have to unlock a free kind. For example, a free
    // light that isn't unlocked yet makes the container answer ErrorCurrentlyNotAllowed, and this
    // method turns that into Success if the registry would accept the purchase. The same code for
    // gravel is returned unchanged.
    BuyResults CanSetIn(Container& container, Place place) {
        const BuyResults code = CodeOf(Rules::CanSet(container, this->Kind(), place));
        return MustUnlockFirst(this->Kind(), container, code) ? BuyResults::Success : code;
    }
    void SetInWithUIIntegration(Container& container, Place place, const IUIContext& ui, const Action<>& onSet) {
        // Copied before placing, because the reference may point into something that is destroyed
        // during the call.
        const Action<> then = onSet;
        if (Set(this->SharedKind(), container, place, ui)) then();
    }

    // If only money is missing, the returned code leaves the button enabled, since a tap then leads to the shop.
    BuyResults CanBuyForAndSetIn(Container& container, Place place) {
        // The registry is asked first: a kind that can't be unlocked for a reason that the UI
        // doesn't treat as success is refused with that reason, whatever the container says.
        const BuyResults unlock = CanBuyFor(container.Game());
        if (!BuyResultExtensions::TreatAsSuccessInUI(unlock)) return unlock;
        const BuyResults set = CanSetIn(container, place);
        // The container may refuse merely because the kind isn't unlocked yet. The purchase would
        // remove that obstacle, so it doesn't count as a refusal here.
        const bool waitsForUnlock = set == BuyResults::ErrorCurrentlyNotAllowed && !CanUse(container);
        // If placing is possible or waits only for the purchase, the unlock code is returned,
        // which can still say that money is missing. Otherwise the container's own reason wins.
        return BuyResultExtensions::IsSuccess(set) || waitsForUnlock ? unlock : set;
    }
    void BuyForAndSetInWithUIIntegration(Container& container, Place place, const IUIContext& ui,
                                         const Action<>& onSet) {
        // Container, kind and callback are copied to locals before the first purchase, since
        // nothing after Unlock may rely on this object.
        const auto held = HoldContainer(container);
        const auto kind = this->SharedKind();
        const Action<> then = onSet;
        const BuyResults code = CanBuyForAndSetIn(container, place);
        if (!BuyResultExtensions::IsSuccess(code)) { // takes no money for a kind that this container refuses
            ShowRefusal(ui, code, GetPriceBuyFor(container.Game()));
            return;
        }
        // Placing is tried only after a successful purchase, and the callback runs only if both
        // steps succeed. If placing fails after the purchase, nothing here takes the purchase
        // back.
        if (Unlock(kind, container.Game(), ui) && Set(kind, container, place, ui)) then();
    }

private:
    // The functions below are static, since a purchase may destroy this object.
    using HeldKind = std::shared_ptr<typename TFamily::Prototype>;

    // True only if unlocking costs nothing and is what stands in the way. The conditions exclude
    // families that don't unlock on the way, other refusals, kinds that the container can already
    // use, kinds with a price, and kinds that the registry wouldn't sell. CanSetIn and Set share
    // this test, so the prediction and the action follow the same rule.
    static bool MustUnlockFirst(typename TFamily::Prototype& kind, Container& container, BuyResults code) {
        auto& registry = TFamily::Registry(container.Game());
        return Rules::UnlocksOnTheWay && code == BuyResults::ErrorCurrentlyNotAllowed && !container.CanUse(kind) &&
               registry.GetPriceBuy(kind).IsZero() && BuyResultExtensions::IsSuccess(CodeOf(registry.CanBuy(kind)));
    }
    static bool Unlock(HeldKind kind, GameBase& game, const IUIContext& ui) {
        // Read before Buy, so that the outcome carries the price as it was before the purchase.
        const Price price = TFamily::Registry(game).GetPriceBuy(*kind);
        const BuyResults code = CodeOf(TFamily::Registry(game).Buy(*kind));
        Finish(ui, code, {.Price = price});
        return BuyResultExtensions::IsSuccess(code);
    }
    // Tries to place the kind directly, and only if that is refused for want of a free unlock does
    // it buy the kind and try once more. Finish gets the last code, so the player sees one result
    // and not one for each attempt.
    static bool Set(HeldKind kind, Container& container, Place place, const IUIContext& ui) {
        const auto held = HoldContainer(container);
        BuyResults code = CodeOf(Rules::Set(container, *kind, place));
        if (MustUnlockFirst(*kind, container, code)) {
            code = CodeOf(TFamily::Registry(container.Game()).Buy(*kind));
            // A failed unlock keeps its own code, which then becomes the reported reason.
            if (BuyResultExtensions::IsSuccess(code)) code = CodeOf(Rules::Set(container, *kind, place));
        }
        // Placing itself has no price; a purchase with a price goes through Unlock.
        Finish(ui, code, {.Price = Price::NotApplicable()});
        return BuyResultExtensions::IsSuccess(code);
    }
};

// Returns the item at a place if it is of this kind, else null.
template <class TList, class TPlace, class TKind, class TKindOf>
auto* PlacedOfKind(TList& list, TPlace place, TKind& kind, TKindOf&& kindOf) {
    auto* const item = list.GetAtPosition(place);
    return item && &kindOf(*item) == &kind ? item : nullptr;
}

} // namespace kt7
