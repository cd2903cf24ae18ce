/*
 * Checks the filters that decide which tanks, stored things, missions and offers a list shows.
 * Most are types with a static function In that accepts any item with the functions it calls, so
 * small structs can take the place of the real items. Each test sets up such an item, changes the
 * one property that matters and asks the filter again. The filters for missions also have to find
 * the derived type behind a reference to the base.
 */
#include "ui/lists/ItemFilters.h"
#include "ui/lists/ProgressFilters.h"

#include <gtest/gtest.h>

// Tests the filters with simple structs that have the functions of the real items.
namespace kt7 {
namespace {

template <class T>
struct Value { // reads like an observable value
    T value;
    T Get() const { return value; }
};

struct Tank {
    IGfxGameCreationUseCases useCase;
    IGfxGameCreationUseCases UseCase() const { return useCase; }
};
// An item is an aquarium or a nursery if the matching pointer isn't null. By default it is
// neither, so a test sets just what it needs.
struct TankItem {
    IndividualWaterTypes water = IndividualWaterTypes::None;
    Tank* aquarium = nullptr;
    int* nursery = nullptr;
    IndividualWaterTypes CurrentWaterType() const { return water; }
    Tank* ToAquarium() const { return aquarium; }
    int* ToNursery() const { return nursery; }
};

TEST(ItemFilters, TanksGoByWaterAndOwner) {
    using enum IndividualWaterTypes;
    struct Case {
        IndividualWaterTypes Water;
        bool Fresh, Salt, Jelly;
    };
    // Mixed water counts for each kind it contains, so one tank can pass several filters:
    // MagicSaltAndFresh is in for fresh and salt but not for jelly. None passes none of them.
    for (const Case& c : {Case{Fresh, true, false, false}, Case{Salt, false, true, false},
                          Case{Jelly, false, false, true}, Case{MagicSaltAndFresh, true, true, false},
                          Case{MagicSaltAndFreshAndJelly, true, true, true}, Case{None, false, false, false}}) {
        TankItem tank{c.Water};
        EXPECT_EQ(item::HasFreshwater::In(tank), c.Fresh);
        EXPECT_EQ(item::HasSaltwater::In(tank), c.Salt);
        EXPECT_EQ(item::HasJellywater::In(tank), c.Jelly);
        EXPECT_EQ(item::Not<item::HasJellywater>::In(tank), !c.Jelly);
    }
    // Goes through all values of the enum. One that is added later is expected to be the player's
    // own unless it is named below.
    for (const auto useCase : platform::EnumValues<IGfxGameCreationUseCases>()) {
        Tank aquarium{useCase};
        TankItem tank{.aquarium = &aquarium};
        using enum IGfxGameCreationUseCases;
        const bool isForeign = useCase == IGfxGameCreationUseCases::AquascapeMission || useCase == Gallery ||
                               useCase == PublishedTank || useCase == FriendTank;
        EXPECT_EQ(item::IsOwnAquarium::In(tank), !isForeign) << platform::EnumName(useCase);
        EXPECT_EQ(item::IsGalleryAquarium::In(tank), useCase == Gallery);
    }
    // The value is irrelevant: a pointer that isn't null makes the item a nursery.
    int nurseryItself = 0;
    TankItem nursery{.nursery = &nurseryItself};
    EXPECT_TRUE(item::IsNursery::In(nursery));
    // The nursery has no aquarium, so both filters must cope with a null pointer before they ask
    // for the use case.
    EXPECT_FALSE(item::IsOwnAquarium::In(nursery) || item::IsGalleryAquarium::In(nursery));
}

TEST(ItemFilters, StoredCreaturesShowOnceTheyAreDelivered) {
    struct Stored {
        PostalDeliveryStates state;
        int* creature;
        Value<PostalDeliveryStates> PostalDeliveryState() const { return {state}; }
        int* ToCreature() const { return creature; }
        // Without a decoration, the item must fail IsDeliveredDecoration even once it is
        // delivered.
        int* ToDecoration() const { return nullptr; }
    };
    int creature = 0;
    Stored stored{PostalDeliveryStates::InDelivery, &creature};
    EXPECT_TRUE(item::IsInDelivery::In(stored));
    EXPECT_FALSE(item::IsDeliveredCreature::In(stored));
    // The same item is changed in place, so the filters must read its state at each call.
    stored.state = PostalDeliveryStates::Delivered;
    EXPECT_FALSE(item::IsInDelivery::In(stored));
    EXPECT_TRUE(item::IsDeliveredCreature::In(stored));
    EXPECT_FALSE(item::IsDeliveredDecoration::In(stored));
}

TEST(ItemFilters, StickersNeedAPermittedAndUnlockedCreature) {
    struct Creature {
        PermissionResults permission;
        LockStates lock;
        PermissionResults CanPlaceStickersDueToType() const { return permission; }
        // Recolouring is permitted throughout, so in the last check below it is the lock alone
        // that keeps the creature out.
        PermissionResults CanRecolorDueToType() const { return PermissionResults::Permission; }
        Value<LockStates> LockState() const { return {lock}; }
    };
    struct CreatureItem {
        Creature creature;
        // Returns a pointer to its own member, so the item must not be const and must outlive the
        // pointer.
        Creature* ToCreature() { return &creature; }
    };
    const auto canPlace = [](PermissionResults permission, LockStates lock) {
        CreatureItem one{{permission, lock}};
        return item::CanPlaceStickers::In(one);
    };
    EXPECT_TRUE(canPlace(PermissionResults::Permission, LockStates::Unlocked));
    EXPECT_FALSE(canPlace(PermissionResults::Permission, LockStates::Locked));
    // A permission that the player could still obtain counts as missing.
    EXPECT_FALSE(canPlace(PermissionResults::NoPermissionCanFix, LockStates::Unlocked));
    CreatureItem locked{{PermissionResults::Permission, LockStates::Locked}};
    EXPECT_FALSE(item::CanRecolor::In(locked));
}

// The base must have virtual functions, as the filters get a Mission and have to find out which
// kind it is. GetAbstractedState and DerivedStateOfLatestLevel exist just in the derived types.
struct Mission {
    virtual ~Mission() = default;
    virtual MissionTypes MissionType() const { return MissionTypes::Daily; }
};
struct Collection final : Mission {
    item::Collections state;
    explicit Collection(item::Collections state) : state(state) {}
    MissionTypes MissionType() const override { return MissionTypes::Collection; }
    Value<item::Collections> GetAbstractedState() const { return {state}; }
};
struct Achievement final : Mission {
    IAchievementMissionStates state;
    explicit Achievement(IAchievementMissionStates state) : state(state) {}
    MissionTypes MissionType() const override { return MissionTypes::Achievement; }
    Value<IAchievementMissionStates> DerivedStateOfLatestLevel() const { return {state}; }
};

// The last argument of IsInStateOrOther chooses between being in the state and not being in it.
// Missions of another type pass either way, so the daily one is in both Bred and ToBreed.
TEST(ItemFilters, StatesOfMissionsLeaveOtherMissionsAlone) {
    using Bred = item::IsInStateOrOther<Collection, item::Collections::Bred, true>;
    using ToBreed = item::IsInStateOrOther<Collection, item::Collections::Bred, false>;
    Mission daily;
    Collection bred(item::Collections::Bred), open(item::Collections::Todo);
    // References to the base make the filters see what a mixed list would give them, not the exact
    // type.
    Mission &asBred = bred, &asOpen = open;
    EXPECT_TRUE(Bred::In(daily) && ToBreed::In(daily));
    EXPECT_TRUE(Bred::In(asBred) && !ToBreed::In(asBred));
    EXPECT_TRUE(!Bred::In(asOpen) && ToBreed::In(asOpen));

    using Claimable = item::IsAchievementIn<IAchievementMissionStates::DoneUnclaimed, Achievement>;
    Achievement done(IAchievementMissionStates::DoneUnclaimed), claimed(IAchievementMissionStates::DoneClaimed);
    Mission &asDone = done, &asClaimed = claimed;
    EXPECT_TRUE(Claimable::In(asDone));
    // Unlike IsInStateOrOther, this filter keeps other missions out, so the daily one fails.
    EXPECT_FALSE(Claimable::In(asClaimed) || Claimable::In(daily));
}

TEST(ItemFilters, OffersAnswerTheMarkersOfTheShop) {
    // The offer itself decides which markers it answers to, and the filter passes its marker on.
    // This one answers to Coins alone.
    struct Offer {
        FilterResults FilteredBy(ShopMarkers marker) const {
            return marker == ShopMarkers::Coins ? FilterResults::In : FilterResults::Out;
        }
    } offer;
    const auto coins = ShopMarker<Offer, ShopMarkers::Coins>::Instance();
    const auto sale = ShopMarker<Offer, ShopMarkers::Sale>::Instance();
    EXPECT_EQ(coins->Filter(offer), FilterResults::In);
    EXPECT_EQ(sale->Filter(offer), FilterResults::Out);
    // The two differ only in their marker, and that must be enough to make them different filters.
    EXPECT_FALSE(coins->ConsiderSame(sale.get()));
}

} // namespace
} // namespace kt7
