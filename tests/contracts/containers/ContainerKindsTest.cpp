/*
 * Pins the volumes, stored bytes and level rules of containers to exact values. The tests share no
 * state and call value types and free functions directly. One internal unit of length is 5
 * centimetres, which links the sizes, ranges and litres used here.
 */
#include "contracts/containers/ContainerSizeRanges.h"
#include "contracts/containers/ContainerSizes.h"
#include "contracts/containers/HabitatTypes.h"
#include "contracts/containers/NurseryTypes.h"
#include "contracts/containers/StorageTypes.h"

#include <gtest/gtest.h>

using namespace kt7;

namespace {

using Size = SimpleContainerSizeStructBased;

// Floats are compared exactly, so even reordering a multiplication can fail this test. 10 x 8 x 6
// units are 50 x 40 x 30 cm, or 60 litres, and the expected value is the next float above 60. For
// the round size, 6 is the radius: pi x 30 x 30 x 60 cm gives about 169.646 litres.
TEST(ContainerSizes, LitresAreRoundedAsStoredTanksExpect) {
    EXPECT_EQ(Size::CreateRect(10, 8, 6).VolumeInLitres(), 60.000004f);
    EXPECT_EQ(Size::CreateRect(10, 8, 6).Rect.AspectRatio, 1.25f);
    EXPECT_EQ(Size::CreateRound(6, 12).VolumeInLitres(), 169.64603f);
    using Nursery = ILogicNurseryPrototypeNurseryTypes;
    EXPECT_EQ(NurseryTypeExtensions::GetSize(Nursery::Rect).VolumeInLitres(), 96.00000762939453125f);
    EXPECT_EQ(NurseryTypeExtensions::GetSize(Nursery::Round).VolumeInLitres(), 113.09735107421875f);
    using Level = ILogicStorageLevelLevels;
    // The litres are the cube of the level plus 4: level One gives 5 x 5 x 5 = 125, level Ten 14 x
    // 14 x 14 = 2744.
    const std::pair<Level, float> storages[] = {{Level::One, 125.00001f},  {Level::Four, 512},
                                                {Level::Five, 729.00006f}, {Level::Six, 1000.00006f},
                                                {Level::Nine, 2197},       {Level::Ten, 2744.0002f}};
    for (const auto& [level, litres] : storages)
        EXPECT_EQ(StorageLevelLevelExtensions::GetSize(level).VolumeInLitres(), litres) << static_cast<int>(level);
}

TEST(ContainerSizes, ComeBackFromTheirBytes) {
    // The second byte tells the kind: 1 is rectangular, 2 round, 0 none. Sides follow the third
    // byte as four bytes each, lowest byte first.
    EXPECT_EQ(Size::CreateRect(10, 8, 6).Persist(), (Bytes{0, 1, 0, 10, 0, 0, 0, 8, 0, 0, 0, 6, 0, 0, 0}));
    EXPECT_EQ(Size::CreateRound(6, 12).Persist(), (Bytes{0, 2, 0, 6, 0, 0, 0, 12, 0, 0, 0}));
    EXPECT_EQ(Size().Persist(), (Bytes{0, 0}));
    for (const Size& size : {Size::CreateRect(10, 8, 6), Size::CreateRound(6, 12), Size()})
        EXPECT_EQ(Size::Unpersist(size.Persist()), size);
    // An unknown value in any of the three leading bytes gives the empty size, but known ones
    // followed by too few bytes throw.
    for (const Bytes& unknown : {Bytes{1, 1}, Bytes{0, 3}, Bytes{0, 1, 1}}) EXPECT_EQ(Size::Unpersist(unknown), Size());
    EXPECT_ANY_THROW(Size::Unpersist(Bytes{0, 1, 0, 10, 0, 0}));
}

// The smallest volume is 4 x 4 x 4 = 64 units and the largest 20 x 10 x 8 = 1600. Each unit has
// 125 cubic centimetres, hence 8000 and 200000.
TEST(ContainerSizes, RangesCountCubicCentimetres) {
    const RectContainerSizeRangeStructBased range({4, 20}, {4, 10}, {4, 8});
    EXPECT_EQ(range.VolumeInInternalRange, FloatRange(64, 1600));
    EXPECT_EQ(range.VolumeInLitresInRange, FloatRange(8000, 200000));
    EXPECT_EQ(range.XInCentimetresRange, FloatRange(20, 100));
}

TEST(StorageLevels, RiseByTenSlots) {
    using namespace StorageLevelLevelExtensions;
    EXPECT_EQ(GetMaximumSlotCount(Levels::Ten), 100);
    // A number below the levels gets the 10 slots of the lowest one instead of a negative count.
    EXPECT_EQ(GetMaximumSlotCount(static_cast<Levels>(-7)), 10);
    EXPECT_EQ(GetUpgradeLevel(Levels::Nine), Levels::Ten);
    EXPECT_FALSE(GetUpgradeLevel(Levels::Ten));
}

TEST(HabitatTypes, KnowTheirKindAndWater) {
    using namespace HabitatTypeExtensions;
    using Type = ILogicHabitatPrototypeHabitatTypes;
    EXPECT_EQ(GetAbstractedType(Type::OceanDeep), ILogicHabitatPrototypeHabitatAbstractedTypes::CanBeBought);
    EXPECT_EQ(GetCreatureTypes(Type::OceanDeep), ILogicCreaturePrototypeMultipleTypes::BigFish);
    EXPECT_EQ(GetWaterType(Type::Fresh_LakeTanganyaki), IndividualWaterTypes::Fresh);
    EXPECT_EQ(GetWaterType(Type::Reef_Oceania), IndividualWaterTypes::Salt);
    EXPECT_EQ(GetLid(Type::Mission_Clean), "general.unknown");
    EXPECT_EQ(GetAbstractedType(static_cast<Type>(40)),
              ILogicHabitatPrototypeHabitatAbstractedTypes::AddedAutomatically);
}

} // namespace
