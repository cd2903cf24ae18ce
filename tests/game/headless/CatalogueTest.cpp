/*
 * Checks the catalogue of prototypes that the game uses when it runs without graphics, and the
 * small variant records that go with it. The fixture builds one catalogue on a dummy connection;
 * its tests look prototypes up by identifier and rebuild crossed creatures from theirs. The
 * variant tests need no catalogue: they step through the variants, write them to bytes and read
 * them back, whole and damaged.
 */
#include "game/headless/ConnectionToGfxDummy.h"
#include "game/headless/GfxContainerPrototypeDummies.h"
#include "game/headless/GfxCreaturePrototypeDummies.h"
#include "game/headless/GfxGamePrototypeDummy.h"
#include "game/headless/GfxItemPrototypeDummies.h"
#include "platform/scene/World.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <limits>
#include <utility>

using namespace kt7;

namespace {

class HeadlessCatalogue : public testing::Test {
protected:
    // Members are built in this order and destroyed in reverse, so the world exists for the whole
    // life of the other two, and the connection for that of the catalogue that is built on it.
    platform::World world;
    ConnectionToGfxDummy connection;
    GfxGameRealPrototypeDummy catalogue{connection};
};

// A template, because the lists of decorations, gravels and backgrounds hold different pointer
// types.
template <class T>
int CountAtLevel1(const std::vector<T*>& prototypes) {
    return static_cast<int>(std::ranges::count_if(prototypes, [](T* one) { return one->GameLevelRequired() == 1; }));
}

TEST_F(HeadlessCatalogue, FindsEveryKindThatItOffers) {
    // The lookup returns a smart pointer, but it must lead to the very object in the list and not
    // to an equal copy.
    for (auto* one : catalogue.GetAvailablePureCreaturePrototypes())
        EXPECT_EQ(catalogue.GetCreaturePrototype(one->Identifier()).get(), one);
    for (auto* one : catalogue.GetAvailableDecorationPrototypes())
        EXPECT_EQ(catalogue.GetDecorationPrototype(one->Identifier()), one);
    for (auto* one : catalogue.GetAvailableBackgroundPrototypes())
        EXPECT_EQ(catalogue.GetBackgroundPrototype(one->Identifier()), one);
    EXPECT_EQ(catalogue.GetAvailableBackgroundPrototypes().size(), 13u);
    // An identifier that belongs to no decoration gives null instead of an exception.
    EXPECT_EQ(catalogue.GetDecorationPrototype(Identifier("bpd1")), nullptr);
    for (const auto pack : platform::EnumValues<ILogicStickerPackPacks>())
        EXPECT_EQ(catalogue.GetStickerPack(pack)->Pack(), pack);
}

TEST_F(HeadlessCatalogue, ReadsCrossedCreaturesBackFromTheirIds) {
    // Covers 72 ordered pairs of different parents with ten seeds each, 720 children in all. The
    // condition a != b in the innermost loop skips a creature crossed with itself.
    for (int a = 1; a <= 9; ++a)
        for (int b = 1; b <= 9; ++b)
            for (int seed = 0; seed < 10 && a != b; ++seed) {
                const Identifier parentA("cpd" + std::to_string(a)), parentB("cpd" + std::to_string(b));
                // The identifier holds both parents and the seed, and the prototype is rebuilt
                // from that alone. The order of the parents counts: cpd1 with cpd2 is another
                // child than cpd2 with cpd1.
                const Identifier id = GfxCrossedCreaturePrototypeDummy::MakeId(parentA, parentB, seed);
                EXPECT_EQ(catalogue.GetCreaturePrototypeBreedType(id), ILogicCreaturePrototypeBreedTypes::Crossed);
                const auto crossed = catalogue.GetCrossedCreaturePrototype(id);
                ASSERT_TRUE(crossed) << id.Id();
                EXPECT_EQ(crossed->Identifier(), id);
                EXPECT_EQ(crossed->ParentA(), parentA);
                EXPECT_EQ(crossed->ParentB(), parentB);
            }
    // A seed that is no digit is read as 0, so cpd2cpd3x gives the child cpd2cpd30.
    EXPECT_EQ(catalogue.GetCreaturePrototype(Identifier("cpd2cpd3x"))->Identifier(), Identifier("cpd2cpd30"));
    EXPECT_EQ(catalogue.GetCreaturePrototype(Identifier("stpd1")), nullptr);
}

TEST_F(HeadlessCatalogue, StartsEveryGameWithTheSameKinds) {
    // The identifiers are joined in catalogue order, so the comparisons below fix the order as
    // well as the members.
    std::string level1, onlySalt;
    for (auto* one : catalogue.GetAvailablePureCreaturePrototypes()) {
        if (one->GameLevelRequired() == 1) level1 += one->Identifier().Id() + " ";
        if (one->SupportedWaterTypes() != MultipleWaterTypes::SaltAndFresh) onlySalt += one->Identifier().Id() + " ";
    }
    EXPECT_EQ(level1, "cpd1 cpd4 cpd5 cpd8 cpd9 cpd10 ");
    EXPECT_EQ(onlySalt, "cpd10 ");
    // Lower bounds, so that more prototypes can be added at level 1 without changing the test.
    EXPECT_GE(CountAtLevel1(catalogue.GetAvailableDecorationPrototypes()), 8);
    EXPECT_GE(CountAtLevel1(catalogue.GetAvailableGravelPrototypes()), 8);
    EXPECT_GE(CountAtLevel1(catalogue.GetAvailableBackgroundPrototypes()), 8);
}

TEST_F(HeadlessCatalogue, OffersNoDiscoveriesForOrdinaryPlaces) {
    IGfxHabitatPrototype* habitat =
        catalogue.GetHabitatPrototype(ILogicHabitatPrototypeHabitatTypes::Fresh_AmazonBasin);
    // Ten creatures match this habitat, but only seven are there by default. The list of defaults
    // can also be empty, as the deep ocean shows.
    EXPECT_EQ(habitat->GetMatchingPureCreaturePrototypes().size(), 10u);
    EXPECT_EQ(habitat->GetDefaultCreaturePrototypes().size(), 7u);
    EXPECT_TRUE(catalogue.GetHabitatPrototype(ILogicHabitatPrototypeHabitatTypes::OceanDeep)
                    ->GetDefaultCreaturePrototypes()
                    .empty());
}

TEST_F(HeadlessCatalogue, CrossesStepThroughTenChildren) {
    // The children form a ring of ten. Ten steps forward lead back to the first one, and one step
    // back undoes one step forward.
    GfxPureCreaturePrototypeCrossResult result(Identifier("cpd1"), Identifier("cpd2"));
    const Identifier first = result.SpecificResult();
    for (int i = 0; i < 10; ++i) EXPECT_TRUE(result.MoveToNextSpecificResult().Id().starts_with("cpd1cpd2"));
    EXPECT_EQ(result.SpecificResult(), first);
    result.MoveToNextSpecificResult();
    EXPECT_EQ(result.MoveToPreviousSpecificResult(), first);
}

TEST(HeadlessVariants, ComeBackFromTheirBytes) {
    using Background = GfxBackgroundPrototypeVariantInformationDummy;
    // A count of 4 means the variants 0 to 3, without wrapping around: there is no step back from
    // 0, three steps lead to 3, and a fourth is refused.
    Background background(4, 0);
    EXPECT_FALSE(background.SetPreviousVariant());
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(background.SetNextVariant());
    EXPECT_FALSE(background.SetNextVariant());
    Bytes bytes = background.GetGfxData();
    EXPECT_EQ(Background::FromBytes(bytes)->VariantNow(), 3);
    // One missing byte is enough to make the record unreadable.
    bytes.pop_back();
    EXPECT_EQ(Background::FromBytes(bytes), nullptr);
    // The constructor takes these values, but reading must reject them: variant 5 of 4, a negative
    // variant and a negative count. The smallest 32-bit number is also the one for which count - 1
    // would overflow.
    for (const auto& [count, now] : {std::pair(4, 5), {4, -1}, {std::numeric_limits<int32_t>::min(), 0}})
        EXPECT_EQ(Background::FromBytes(Background(count, now).GetGfxData()), nullptr);

    using Decoration = GfxDecorationPrototypeVariantInformationDummy;
    // Decorations wrap around, and here the count is itself the highest variant: with 23, a step
    // back from 0 gives 23, and a step forward from there gives 0.
    Decoration decoration(23, 0);
    EXPECT_TRUE(decoration.SetPreviousVariant());
    EXPECT_EQ(decoration.VariantNow(), 23);
    Decoration loaded(decoration.GetGfxData());
    EXPECT_TRUE(loaded.Equals(decoration));
    EXPECT_TRUE(loaded.SetNextVariant());
    EXPECT_EQ(loaded.VariantNow(), 0);
    // Neither type below can read these three bytes. The decoration then has a count of -1, and
    // the creature has no stickers.
    const uint8_t damaged[] = {23, 4, 1};
    EXPECT_EQ(Decoration(damaged).VariantCountOrNegativeForUnlimited(), -1);
    EXPECT_FALSE(Decoration(uint8_t(1), uint8_t(0)).SetNextVariant());

    using Stickers = GfxCreaturePrototypePersonlizationInformationDummy;
    Stickers stickers;
    EXPECT_EQ(stickers.CanResetStickers(), PersonalizeResults::ErrorNotSupported);
    // Three stickers are the limit. The fourth is refused and not counted, so three come back from
    // the bytes.
    for (int i = 0; i < 3; ++i) EXPECT_EQ(stickers.PlaceSticker(nullptr), PersonalizeResults::Success);
    EXPECT_EQ(stickers.PlaceSticker(nullptr), PersonalizeResults::ErrorMaximumReached);
    EXPECT_EQ(Stickers(stickers.GetGfxData()).StickerCount(), 3);
    EXPECT_EQ(Stickers(damaged).StickerCount(), 0);
}

} // namespace
