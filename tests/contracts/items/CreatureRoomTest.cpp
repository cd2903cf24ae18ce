/*
 * Checks how many creatures fit into a container, which types may live where, and how filters
 * raise the limit. Volume and filter give base units, and these, the sides and an overall limit
 * give the maximum per size class. Current amounts are then compared with such a maximum before a
 * creature is added. Amounts are written as small, medium, large, overall and base units. A small
 * creature needs 1 base unit, a medium one 5 and a large one 25.
 */
#include "contracts/containers/AquariumTypes.h"
#include "contracts/containers/ContainerSizes.h"
#include "contracts/containers/ContainerTypes.h"
#include "contracts/creatures/CreatureTypes.h"
#include "contracts/water/EquipmentFilterLevels.h"
#include "core/texts/IString.h"

#include <gtest/gtest.h>

using namespace kt7;

namespace {

using Aquarium = ILogicAquariumPrototypeAquariumTypes;
using Amounts = ILogicCreaturePrototypeSizeClassesAmounts;
using Filter = ILogicEquipmentFilterLevelLevels;
using SizeClass = ILogicCreaturePrototypeSizeClasses;
using Type = ILogicCreaturePrototypeTypes;

// A rectangular tank whose volume is given by the test, independently of its sides.
class Tank final : public IContainerSize, public IRectContainerSize {
public:
    Tank(float litres, int32_t side) : litres_(litres), side_(side) {}

    IRectContainerSize* AsRect() override { return this; }
    IRoundContainerSize* AsRound() override { return nullptr; }
    float VolumeInLitres() const override { return litres_; }
    IContainerSizeTypes Type() const override { return IContainerSizeTypes::Rect; }
    SimpleContainerSizeStructBased AsStruct() const override { return {}; }
    std::string GetVolumeText(const IUIContext&) const override { return {}; }
    std::shared_ptr<const IString> GetSizeText(const IUIContext&) const override { return nullptr; }
    ContainerSizeTexts GetSizeComplex(const IUIContext&) const override { return {}; }
    ContainerVolumeTexts GetVolumeComplex(const IUIContext&) const override { return {}; }

    int32_t XInternal() const override { return 20; }
    // The one side that varies between tests, in units of 5 cm, while the other two stay at 20
    // units. Thus a tank can be narrow and still have many litres.
    int32_t YInternal() const override { return side_; }
    int32_t ZInternal() const override { return 20; }
    // Throws so that code trying to change the size makes the test fail instead of passing
    // unnoticed.
    IRectContainerSizeWritetable& AsWritable() override { throw std::logic_error("not for tests"); }
    float XInCentimetres() const override { return 100; }
    float YInCentimetres() const override { return 5 * static_cast<float>(side_); }
    float ZInCentimetres() const override { return 100; }
    float AspectRatio() const override { return 1; }

private:
    float litres_;
    int32_t side_;
};

// Each 8 litres begun give one base unit: 40 litres give 5, 41 already 6. In a rectangular tank
// BioBalls_4 adds 4 units or doubles them: 8 litres go from 1 to 5, as 4 is more than 1, and 40
// litres go from 5 to 10. In a round tank the same filter raises 5 to 25. The undefined filter 9
// counts as none.
TEST(CreatureRoom, AFilterAddsBaseUnitsOrAShareWhicheverIsMore) {
    const struct {
        float Litres;
        Aquarium Type;
        Filter Level;
        int Units;
    } cases[] = {
        {40, Aquarium::Rect, Filter::None, 5},           {41, Aquarium::Rect, Filter::None, 6},
        {40, Aquarium::Rect, Filter::BioBalls_4, 10},    {8, Aquarium::Rect, Filter::BioBalls_4, 5},
        {56, Aquarium::Rect, Filter::Sponge_1, 8}, // 7 x 8/7 is exactly 8 in single precision
        {40, Aquarium::Round, Filter::None, 5},          {40, Aquarium::Round, Filter::BioBalls_4, 25},
        {40, Aquarium::Rect, static_cast<Filter>(9), 5},
    };
    for (const auto& c : cases)
        EXPECT_EQ(Amounts::GetBaseUnitsAquarium(Tank(c.Litres, 10), c.Type, c.Level), c.Units)
            << c.Litres << " litres, filter " << static_cast<int>(c.Level);
}

TEST(CreatureRoom, NarrowTanksHoldNoLargeCreatures) {
    const auto maximum = [](float litres, int32_t side, int overall) {
        Tank tank(litres, side);
        return Amounts::CreateMaximumForAquarium(tank, Aquarium::Rect, Filter::None, overall);
    };
    // 800 litres give 100 base units, enough for 100 small, 20 medium or 4 large creatures. The
    // overall limit of 1000 is cut to 100 as well.
    EXPECT_EQ(maximum(800, 6, 1000), (Amounts{100, 20, 4, 100, 100}));
    // A side of 5 units shuts out large creatures, and one of 2 units medium ones too, whatever
    // the volume.
    EXPECT_EQ(maximum(800, 5, 1000), (Amounts{100, 20, 0, 100, 100}));
    EXPECT_EQ(maximum(800, 2, 1000), (Amounts{100, 0, 0, 100, 100}));
    // The overall limit caps each size class, but not the base units.
    EXPECT_EQ(maximum(800, 6, 3), (Amounts{3, 3, 3, 3, 100}));
    EXPECT_ANY_THROW(maximum(800, 6, -1));
}

TEST(CreatureRoom, OneMoreCreatureNeedsPlaceUnitsAndRoomOfItsSize) {
    // Room for 20 small, 4 medium and 1 large, 10 creatures overall and 20 base units.
    const Amounts max{20, 4, 1, 10, 20};
    const Amounts now = Amounts::CreateCurrent(2, 1, 0, 3);
    // 2 x 1 + 1 x 5 = 7. A medium creature makes it 12 of 20, but a large one would need 32.
    EXPECT_EQ(now.BaseUnits, 7);
    EXPECT_TRUE(now.ThisHasSpaceFor(SizeClass::Medium, max, false));
    EXPECT_FALSE(now.ThisHasSpaceFor(SizeClass::Large, max, false)) << "25 units are not there";
    EXPECT_TRUE(now.ThisHasSpaceFor(SizeClass::Large, max, true)) << "a habitat counts only the size";
    // 11 units would fit into 20 and 11 small ones too, but the 10 places overall are taken.
    EXPECT_FALSE(Amounts::CreateCurrent(10, 0, 0, 10).ThisHasSpaceFor(SizeClass::Small, max, false));
    // Four medium creatures are the most of that size, even though only 4 of 10 places are used.
    EXPECT_FALSE(Amounts::CreateCurrent(0, 4, 0, 4).ThisHasSpaceFor(SizeClass::Medium, max, true));
}

TEST(CreatureTypes, DecideWhereCreaturesLiveAndWhatTheyCan) {
    using namespace LogicCreaturePrototypeTypeClassExtensions;
    using Container = ILogicContainerPrototypeContainerTypes;
    const auto livesIn = [](Type type, Container container) {
        return MultipleContainerTypesExtensions::Contains(GetSupportedContainerTypes(type), container);
    };
    EXPECT_TRUE(livesIn(Type::BigFish, Container::Habitat));
    EXPECT_FALSE(livesIn(Type::BigFish, Container::Aquarium));
    EXPECT_FALSE(livesIn(Type::Jelly, Container::Habitat));
    EXPECT_TRUE(livesIn(Type::Jelly, Container::Storage));
    EXPECT_EQ(CanXBreed(Type::Crab), PermissionResults::NoPermissionAtAll);
    EXPECT_EQ(CanRecolor(Type::Crab), PermissionResults::Permission);
    // Invalid values, as a damaged save may have them.
    EXPECT_EQ(CanBreed(static_cast<Type>(77)), PermissionResults::NoPermissionAtAll);
    EXPECT_FALSE(MultipleTypesExtensions::Contains(ILogicCreaturePrototypeMultipleTypes::All, Type::Unknown));
    // An undefined size class needs as much as a small creature, so it never counts as free.
    EXPECT_EQ(LogicCreaturePrototypeSizeClassExtensions::GetBaseUnitsNeeded(static_cast<SizeClass>(-3)), 1);
}

// An upgrade goes exactly one level up, so levels can't be skipped. A level contains those below
// it, while an undefined one contains nothing, not even None.
TEST(EquipmentFilters, RiseStepByStep) {
    using namespace EquipmentFilterLevelLevelExtensions;
    EXPECT_TRUE(CanUpgradeTo(Filter::None, Filter::Sponge_1));
    EXPECT_FALSE(CanUpgradeTo(Filter::None, Filter::ActiveCarbon_2));
    EXPECT_FALSE(CanUpgradeTo(Filter::BioBalls_4, Filter::None)) << "there is none after the last";
    EXPECT_TRUE(Contains(Filter::BioCeramic_3, Filter::Sponge_1));
    EXPECT_FALSE(Contains(Filter::Sponge_1, Filter::BioCeramic_3));
    EXPECT_FALSE(Contains(static_cast<Filter>(8), Filter::None));
}

} // namespace
