/*
 * Ties conditions to item classes and gives the pairings the names of filters. Missions and skills
 * go through Leaf with a static `In` that decides from the item. Offers of the shop take the other
 * way: the filter only carries a marker, hands it to the offer and returns the offer's answer. A
 * new toggle thus needs a condition and an alias for missions or skills, but a marker that the
 * offers understand for the shop.
 */
#pragma once

#include "contracts/lists/Leaf.h"
#include "contracts/lists/ShopMarkers.h"
#include "contracts/missions/AchievementTypes.h"
#include "contracts/missions/CreatureMissionStates.h"
#include "contracts/missions/MissionTypes.h"
#include "contracts/skills/SkillTypes.h"
#include "ui/lists/ItemTests.h"

// The filters behind the toggles above lists of missions, skills and offers of the shop.
namespace kt7 {

// Naming these classes in an alias works with a declaration alone. Code that instantiates a
// filter's `In` or `Filter` needs the full definitions, since members are called and dynamic_cast
// requires complete classes.
class IShopPurchaseEncapsulation;
class ISkillEncapsulation;
class MissionAchievementEncapsulation;
class MissionCollectionItemEncapsulation;
class MissionDiscoveriesItemEncapsulation;
class MissionEncapsulation;

namespace item {

template <MissionTypes Type>
struct IsMission {
    template <class T>
    static bool In(T& item) {
        return item.MissionType() == Type;
    }
};

// Items of class `Kind` pass if they are in `State` (or, with `InState` false, if they aren't); all others pass.
template <class Kind, auto State, bool InState>
struct IsInStateOrOther {
    // Both values of `InState` let other classes through, so the Collected and Uncollected filters
    // aren't opposites: a mission that isn't a MissionCollectionItemEncapsulation passes both.
    // Wrapping the test in Not would reject those missions instead.
    template <class T>
    static bool In(T& item) {
        auto* one = dynamic_cast<Kind*>(&item);
        // The second comparison flips the result if `InState` is false. With State = Bred and
        // InState = false, an item in Bred gives (true == false) and fails; one in another state
        // gives (false == false) and passes.
        return !one || (one->GetAbstractedState().Get() == State) == InState;
    }
};

// Unlike IsInStateOrOther, this rejects whatever isn't an achievement. Because `Kind` is a
// template parameter, the cast is checked at instantiation, so the forward declaration above is
// enough here.
template <IAchievementMissionStates State, class Kind = MissionAchievementEncapsulation>
struct IsAchievementIn {
    template <class T>
    static bool In(T& item) {
        auto* achievement = dynamic_cast<Kind*>(&item);
        // The null test has to come before the state is read. An item needs both the mission type
        // and the class to get that far.
        return IsMission<MissionTypes::Achievement>::In(item) && achievement &&
               achievement->DerivedStateOfLatestLevel().Get() == State;
    }
};

template <ILogicSkillGroupGroups Group>
struct IsSkillOf {
    template <class T>
    static bool In(T& item) {
        return SkillTypeExtensions::GetGroup(item.SkillType()) == Group;
    }
};
// Used directly and through Not, so a skill passes one of the two activation filters and fails the
// other.
struct IsFullyActivated {
    template <class T>
    static bool In(T& item) {
        return item.GetIsActivatedFully();
    }
};

using Collections = ICreatureCollectionMissionAbstractedStates;
using Discoveries = ICreatureDiscoveryMissionAbstractedStates;

} // namespace item

// clang-format off

using SimpleMissionEncapsulationFilterMain = Leaf<MissionEncapsulation, item::IsMission<MissionTypes::Main>>;
using SimpleMissionEncapsulationFilterDaily = Leaf<MissionEncapsulation, item::IsMission<MissionTypes::Daily>>;
using SimpleMissionEncapsulationFilterCollection = Leaf<MissionEncapsulation, item::IsMission<MissionTypes::Collection>>;
using SimpleMissionEncapsulationFilterDiscoveries = Leaf<MissionEncapsulation, item::IsMission<MissionTypes::Discovery>>;
using SimpleMissionEncapsulationFilterCollected = Leaf<MissionEncapsulation, item::IsInStateOrOther<MissionCollectionItemEncapsulation, item::Collections::Bred, true>>;
using SimpleMissionEncapsulationFilterUncollected = Leaf<MissionEncapsulation, item::IsInStateOrOther<MissionCollectionItemEncapsulation, item::Collections::Bred, false>>;
using SimpleMissionEncapsulationFilterDiscovered = Leaf<MissionEncapsulation, item::IsInStateOrOther<MissionDiscoveriesItemEncapsulation, item::Discoveries::Discovered, true>>;
using SimpleMissionEncapsulationFilterUndiscovered = Leaf<MissionEncapsulation, item::IsInStateOrOther<MissionDiscoveriesItemEncapsulation, item::Discoveries::Discovered, false>>;
using SimpleMissionEncapsulationFilterAchievementsClaimable = Leaf<MissionEncapsulation, item::IsAchievementIn<IAchievementMissionStates::DoneUnclaimed>>;

using SimpleSkillEncapsulationFilterSkillGroupAquarist = Leaf<ISkillEncapsulation, item::IsSkillOf<ILogicSkillGroupGroups::Aquarist>>;
using SimpleSkillEncapsulationFilterSkillGroupScientist = Leaf<ISkillEncapsulation, item::IsSkillOf<ILogicSkillGroupGroups::Scientist>>;
using SimpleSkillEncapsulationFilterSkillGroupDiver = Leaf<ISkillEncapsulation, item::IsSkillOf<ILogicSkillGroupGroups::Diver>>;
using SimpleSkillEncapsulationFilterSkillGroupInvestor = Leaf<ISkillEncapsulation, item::IsSkillOf<ILogicSkillGroupGroups::Investor>>;
using SimpleSkillEncapsulationFilterFullyActivated = Leaf<ISkillEncapsulation, item::IsFullyActivated>;
using SimpleSkillEncapsulationFilterNotFullyActivated = Leaf<ISkillEncapsulation, item::Not<item::IsFullyActivated>>;

// clang-format on

// Base of the shop's filters. An offer decides by itself whether the filter `Marker()` shows it.
template <class T>
class ShopMarkerBase : public SimpleFilterBase<T> {
public:
    // `final` leaves the decision with the offer; derived classes can vary just the marker.
    FilterResults Filter(T& offer) const final { return offer.FilteredBy(Marker()); }

protected:
    virtual ShopMarkers Marker() const = 0;
};
template <class T, ShopMarkers Which>
class ShopMarker final : public ShopMarkerBase<T> {
public:
    // The instance is made on the first call and then shared by all callers as const. Each pair of
    // `T` and `Which` is a class of its own and so has its own instance. The local static is
    // initialized once, even if several threads call at the same time.
    static const std::shared_ptr<const ShopMarker>& Instance() {
        static const auto instance = std::make_shared<const ShopMarker>();
        return instance;
    }

protected:
    ShopMarkers Marker() const override { return Which; }
};

using SimpleShopPurchaseEncapsulationFilterBase = ShopMarkerBase<IShopPurchaseEncapsulation>;
using SimpleShopPurchaseEncapsulationFilterConsumableCoins = ShopMarker<IShopPurchaseEncapsulation, ShopMarkers::Coins>;
using SimpleShopPurchaseEncapsulationFilterConsumableDiamonds =
    ShopMarker<IShopPurchaseEncapsulation, ShopMarkers::Diamonds>;
using SimpleShopPurchaseEncapsulationFilterConsumableSkillPoints =
    ShopMarker<IShopPurchaseEncapsulation, ShopMarkers::SkillPoints>;
using SimpleShopPurchaseEncapsulationFilterConsumableLevelSkipper =
    ShopMarker<IShopPurchaseEncapsulation, ShopMarkers::LevelSkipper>;
using SimpleShopPurchaseEncapsulationFilterConsumables =
    ShopMarker<IShopPurchaseEncapsulation, ShopMarkers::Consumables>;
using SimpleShopPurchaseEncapsulationFilterSale = ShopMarker<IShopPurchaseEncapsulation, ShopMarkers::Sale>;

} // namespace kt7
