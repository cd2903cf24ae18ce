/*
 * Pins down the small value types around items: water kinds, recolouring, gestures, food, maturity
 * and links. Most tests feed a function its limits or values from outside its enum and expect a
 * defined result instead of an exception. Only recolouring is also written to bytes and read back.
 * The tests are independent of each other.
 */
#include "contracts/creatures/BreedResults.h"
#include "contracts/creatures/CatchCreature.h"
#include "contracts/creatures/ExternalLinkTypes.h"
#include "contracts/creatures/Food.h"
#include "contracts/creatures/MaturityStates.h"
#include "contracts/items/GestureSpecifications.h"
#include "contracts/items/ItemAttributes.h"
#include "contracts/items/RecolorSpecifications.h"
#include "contracts/water/WaterTypes.h"
#include "core/persistence/ConverterFromBytesBasedOnBinaryWriter.h"
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"
#include "core/texts/IString.h"

#include <gtest/gtest.h>

#include <vector>

using namespace kt7;

namespace {

TEST(WaterTypes, SetsOfEveryCombinationListTheirWaters) {
    using namespace IndividualWaterTypesExtensions;
    using Water = IndividualWaterTypes;
    // The index is the value of the set: 1 stands for salt, 2 for fresh and 4 for jelly. The
    // waters are listed as fresh, salt, jelly, which isn't the order of the bits, so 3 gives fresh
    // first.
    const std::vector<std::vector<Water>> expected = {{},
                                                      {Water::Salt},
                                                      {Water::Fresh},
                                                      {Water::Fresh, Water::Salt},
                                                      {Water::Jelly},
                                                      {Water::Salt, Water::Jelly},
                                                      {Water::Fresh, Water::Jelly},
                                                      {Water::Fresh, Water::Salt, Water::Jelly}};
    for (int bits = 0; bits < 8; ++bits) {
        const auto set = static_cast<MultipleWaterTypes>(bits);
        const auto waters = ToAllIndividualDoNotAlter(set);
        EXPECT_EQ(std::vector(waters.begin(), waters.end()), expected[static_cast<size_t>(bits)]) << bits;
        // A set of several waters is reduced to the first one listed, so 3 becomes fresh, and the
        // empty set becomes None.
        EXPECT_EQ(ToOneIndividual(set), waters.empty() ? Water::None : waters.front()) << bits;
    }
    // Includes doesn't follow from the names: the mix of salt and fresh doesn't include salt, and
    // None isn't included in itself.
    EXPECT_FALSE(Includes(Water::MagicSaltAndFresh, Water::Salt));
    EXPECT_TRUE(Includes(Water::MagicSaltAndFreshAndJelly, Water::None));
    EXPECT_FALSE(Includes(Water::None, Water::None));
}

// More seconds mean cleaner water. A value exactly on a limit belongs to the dirtier state: 86400
// is still VeryDirty and 86401 is Dirty, half of the maximum is Okay and one second more is Clean.
// Negative values count like 0.
TEST(WaterTypes, WaterTurnsDirtyAtFixedShares) {
    using namespace WaterChangeableStateExtensions;
    using State = WaterChangeableStates;
    const float most = IndividualWaterTypesExtensions::GetWaterChangedNeededAfterSeconds(IndividualWaterTypes::Salt);
    const std::pair<float, State> cases[] = {{-1, State::ExtremelyDirty}, {0, State::ExtremelyDirty},
                                             {86400, State::VeryDirty},   {86401, State::Dirty},
                                             {most / 2, State::Okay},     {most / 2 + 1, State::Clean}};
    for (const auto& [seconds, state] : cases) EXPECT_EQ(GetState(seconds, most), state) << seconds;
}

TEST(RecolorSpecifications, TakeFortyBytesAndComeBack) {
    const RecolorSpecification red{{1, 2, 3, 4}, {5, 6, 7, 8}, 0.7f};
    // The middle slot is left empty, so the round trip also shows that the third one doesn't move
    // up.
    const RecolorSpecifications all(red, {}, red);
    ConverterToBytesBasedOnBinaryWriter writer;
    all.Persist(writer);
    Bytes bytes = writer.GetBytesAndCleanup().Value();
    // One version byte, then 13 bytes for each of three slots: a leading byte, two colours of 4
    // bytes and a strength of 4. That is 1 + 3 x 13 = 40, with empty slots written in full.
    ASSERT_EQ(bytes.size(), 40u);
    EXPECT_EQ((Bytes(bytes.begin(), bytes.begin() + 10)), (Bytes{0, 0, 1, 2, 3, 4, 5, 6, 7, 8}));
    ConverterFromBytesBasedOnBinaryWriter reader{std::span<const uint8_t>(bytes)};
    EXPECT_EQ(RecolorSpecifications::Create(reader), all);

    bytes[0] = 1; // an unknown version: nothing after it is read
    ConverterFromBytesBasedOnBinaryWriter newer{std::span<const uint8_t>(bytes)};
    EXPECT_TRUE(RecolorSpecifications::Create(newer).IsNone());
    // This is the byte right after the version, so the reader hasn't moved any further.
    EXPECT_EQ(newer.ReadByteOrThrow(), 0);

    // The version is valid again, but the strength of the third slot lacks its last byte. Such
    // data throws, unlike an unknown version.
    bytes[0] = 0;
    bytes.resize(39);
    ConverterFromBytesBasedOnBinaryWriter cut{std::span<const uint8_t>(bytes)};
    EXPECT_ANY_THROW(RecolorSpecifications::Create(cut));
}

TEST(RecolorSpecifications, KeepAsManyAsAllowed) {
    const RecolorSpecification red{{1, 2, 3, 4}, {5, 6, 7, 8}, 1};
    // The last argument limits how many are kept, counted from the front: with 2 the third one is
    // dropped.
    EXPECT_EQ(RecolorSpecifications(red, red, red, 2), RecolorSpecifications(red, red, {}));
    EXPECT_TRUE(RecolorSpecifications(red, red, red, 0).IsNone());
    EXPECT_TRUE((RecolorSpecification{{}, {}, 0.7f}.IsNone())) << "strength alone changes nothing";
}

TEST(Gestures, GivePositionsRelativeToTheirRectangle) {
    OneDownMovementInfoWithDelta drag;
    drag.ScreenPositionStart = {100, 50};
    drag.ScreenPositionNow = {200, 100};
    drag.ScreenPositionNowChangedSinceLastCall = {20, -10};
    // The rectangle starts at 100, 50 and measures 200 x 100. The position now is (200 - 100) /
    // 200 = 0.5 across and (100 - 50) / 100 = 0.5 down. The change is only divided by the size,
    // not shifted by the corner: 20 / 200 = 0.1.
    const MoveSpecificationOnePointerDown move({100, 50, 200, 100}, drag);
    EXPECT_EQ(move.RelativePositionStart, platform::Vector2(0, 0));
    EXPECT_EQ(move.RelativePositionNow, platform::Vector2(0.5f, 0.5f));
    EXPECT_EQ(move.RelativePositionNowChangedSinceLastCall, platform::Vector2(0.1f, -0.1f));

    TwoDownMovementInfoWithDelta pinch;
    pinch.ScreenPositionDistanceNow = 500;
    // The distance is measured against the diagonal: 400 x 300 has one of 500, so 500 / 500 = 1.
    // An empty rectangle would mean dividing by zero and gives 0 instead.
    const ZoomSpecificationTwoPointersDown zoom({0, 0, 400, 300}, pinch);
    EXPECT_EQ(zoom.RelativePositionDistanceNow, 1);
    EXPECT_EQ(ZoomSpecificationTwoPointersDown({}, pinch).RelativePositionDistanceNow, 0) << "no size, no share";

    const IZoomSpecification& asked = zoom;
    // The interface tells its kind by these methods: the one that fits returns the object itself,
    // the other null.
    EXPECT_EQ(asked.AsTwoPointersDown(), &zoom);
    EXPECT_EQ(asked.AsFrom0To1(), nullptr);
    // Values above 1 are cut to 1.
    EXPECT_EQ(ZoomSpecificationFrom0To1(1.7f).ValueFrom0To1, 1);
}

TEST(ItemVocabulary, ValuesFromOutsideTheListsAreHarmless) {
    EXPECT_EQ(FoodTypeExtensions::GetAmountBetween0AndMaxWhenEaten(static_cast<FoodFoodTypes>(5)), 0);
    EXPECT_EQ(FoodTypeExtensions::GetAmountBetween0AndMaxWhenEaten(FoodFoodTypes::Level3), 3);
    using Individual = ILogicAttributedIndividualAttributes;
    EXPECT_EQ(ILogicAttributedExtensions::AsMultipleAttributes(Individual::Caught),
              ILogicAttributedMultipleAttributes::Caught);
    EXPECT_EQ(ILogicAttributedExtensions::AsMultipleAttributes(static_cast<Individual>(7)),
              ILogicAttributedMultipleAttributes::None);
    EXPECT_FALSE(BreedResultExtensions::TreatAsSuccessInUI(static_cast<BreedResults>(16)));
    // Counts as a success for the player despite its name, so the UI must ask this function rather
    // than judge by the error prefix.
    EXPECT_TRUE(BreedResultExtensions::TreatAsSuccessInUI(BreedResults::ErrorNoSuitableNurseryFoundCanApplySkills));
    EXPECT_EQ(GfxCatchCreatureState(1.5f, true, {}).ProgressBetween0And1, 1);
}

TEST(ItemVocabulary, AmountsByMaturity) {
    // The first amount is the suitable one, and the next two add up to the unsuitable ones: 2 + 4
    // = 6. The last is a total of its own, as 9 isn't 1 + 2 + 4. An empty list of states and none
    // at all both ask for that total.
    const MaturityStatesAmounts amounts{1, 2, 4, 9};
    EXPECT_EQ(amounts.GetAmount(ILogicMaturityStatedNurserySuitabilities::Suitable), 1);
    EXPECT_EQ(amounts.GetAmount(ILogicMaturityStatedNurserySuitabilities::Unsuitable), 6);
    EXPECT_EQ(amounts.GetAmount(std::span<const MaturityStates>()), 9);
    EXPECT_EQ(amounts.GetAmount(std::nullopt), 9);
}

// The address is built only if the link type is known and neither species nor host is empty.
// Otherwise, also for a null species, the result is an empty string, so callers must check for
// that before opening it.
TEST(ExternalLinks, NeedASpeciesAndAHost) {
    using namespace ExternalLinkTypeExtensions;
    const DirectString species("Danio-rerio"), nothing("");
    EXPECT_EQ(GetFullUrl(ExternalLinkTypes::Fishbase, &species, "https://example.org"),
              "https://example.org/summary/Danio-rerio.html");
    EXPECT_EQ(GetFullUrl(ExternalLinkTypes::Fishbase, &species, ""), "");
    EXPECT_EQ(GetFullUrl(ExternalLinkTypes::Wikipedia, &nothing, "https://example.org"), "");
    EXPECT_EQ(GetFullUrl(ExternalLinkTypes::Wikipedia, nullptr, "https://example.org"), "");
    EXPECT_EQ(GetFullUrl(static_cast<ExternalLinkTypes>(3), &species, "https://example.org"), "");
}

} // namespace
