/*
 * Checks what kinds of creatures promise before any creature is made: size classes and ranges,
 * prices, names, water types, crossing and recoloring. The price test builds kinds by hand from a
 * bare species and a balance record, so that the expected numbers can be compared with values in
 * the test. Tests of the catalogue run on a stage with real items and ask the kinds found there,
 * or chosen ones by name. Recoloring is tested without the fixture, from plain color numbers and,
 * in one test, from skins loaded on an off-screen device, which must start before its stage and
 * stop after it.
 */
#include "contracts/creatures/CrossWithResults.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "engine/connector/BalanceRecords.h"
#include "engine/contract/animals/ICreature.h"
#include "engine/contract/scene/Single.h"
#include "engine/species/FishData.h"
#include "engine/species/FishLibrary.h"
#include "game/balance/Prices.h"
#include "game/modes/GameReal.h"
#include "gfx/game/GfxGamePrototype.h"
#include "gfx/items/Conversions.h"
#include "gfx/items/creatures/AnimalSpecies.h"
#include "gfx/items/creatures/FishSpecies.h"
#include "gfx/items/creatures/GfxCreaturePrototype.h"
#include "gfx/items/creatures/GfxCrossedCreaturePrototype.h"
#include "gfx/items/creatures/Recoloring.h"
#include "platform/content/Content.h"
#include "platform/drawing/Device.h"
#include "platform/drawing/Texture.h"
#include "platform/maths/Random.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/EngineStage.h"
#include "support/gfx/RealItems.h"

#include <gtest/gtest.h>

#include <limits>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace {

using namespace kt7;
using SizeClasses = ILogicCreaturePrototypeSizeClasses;
using Money = SimpleMonetaryValueStructBased;

Money Coins(int amount) { return {Currencies::Coin, amount}; }
Money Diamonds(int amount) { return {Currencies::Diamond, amount}; }

// A species with a size and nothing to show. Its pictures, colors and bodies are null, so a kind
// made from it can be asked for sizes and prices, but a test must not have it drawn or put into a
// tank.
struct PlainSpecies final : Species {
    explicit PlainSpecies(float size) : Size(size) {}
    // Class and range both come from Size through the free functions that SizesOfFish pins down,
    // so a test chooses them with one number: 25 makes a large fish of 12.5 to 25, and 3 a small
    // one of 2 to 4.
    ILogicCreaturePrototypeSizeClasses SizeClass() const override { return GetSizeClass(Size); }
    FloatRange SizeRange() const override { return GetSizeRange(Size); }
    MultipleWaterTypes WaterTypes() const override { return MultipleWaterTypes::Fresh; }
    const std::string& Link(ExternalLinkTypes) const override { return Text; }
    platform::Ref<platform::Texture2D> Draw(const Shoalcore::ThumbnailLook&) override { return nullptr; }
    const std::string& Fingerprint() override { return Text; }
    const SkinColors* Colors() override { return nullptr; }
    bool HasTextures() const override { return true; }
    const platform::Record& Definition() const override { return Nothing; }
    Shoalcore::ICreature* CreateBody(Shoalcore::IAquarium&, float, const std::optional<Shoalcore::RecolorData>&,
                                     Shoalcore::LoadTicket&, Action<Shoalcore::ICreature&>) override {
        return nullptr;
    }
    float Size;
    std::string Text;
    platform::Record Nothing;
};

struct CreatureKindTest : testing::Test {
    // Must stay before catalogue: members are initialized in the order of their declaration, and
    // catalogue refers to an object that is reached through the stage's game.
    tests::GfxStage stage{tests::WithRealItems()};
    // The cast to a reference throws if the game has another type of prototype, so a wrong setup
    // ends the test here and not at some later call.
    GfxGamePrototype& catalogue = dynamic_cast<GfxGamePrototype&>(stage.Game().GfxPrototype());

    // Builds a kind directly instead of asking the catalogue for it. The balance may be missing;
    // the end of PricesFollowTheBalance shows which level such a kind requires.
    GfxPureCreaturePrototype Kind(float size, const std::optional<Shoalcore::KT7CreatureData>& balance) {
        return {catalogue.GfxParameters(), Identifier("Test"), ILogicCreaturePrototypeTypes::Fish,
                std::make_shared<PlainSpecies>(size), balance};
    }
    // Returns all kinds of fish. Only fish can be crossed.
    std::vector<IGfxPureCreaturePrototype*> AllFish() {
        std::vector<IGfxPureCreaturePrototype*> fish;
        for (IGfxPureCreaturePrototype* const kind : catalogue.GetAvailablePureCreaturePrototypes())
            if (kind->CreatureType() == ILogicCreaturePrototypeTypes::Fish) fish.push_back(kind);
        return fish;
    }
    // Also used for a crab, a newt, a jellyfish and an orca, in spite of its name. The result of
    // the lookup is dereferenced at once, so the name must be one that the catalogue has.
    IGfxPureCreaturePrototype& Fish(const char* name) { return *catalogue.GetPureCreaturePrototype(Identifier(name)); }
};

TEST(ConversionsTest, SizesOfFish) {
    const struct {
        float size;
        SizeClasses sizeClass;
        // The upper end is twice the lower one in each row, but it isn't simply the size: 25 gives
        // 25, while 20 gives 14, 3 gives 4, and 300 gives no more than 30.
        float from, to;
    } rows[] = {{20, SizeClasses::Medium, 7, 14},
                {25, SizeClasses::Large, 12.5f, 25},
                {3, SizeClasses::Small, 2, 4},
                {8, SizeClasses::Small, 3, 6},
                {300, SizeClasses::Large, 15, 30}};
    // The size is streamed into each message, because a failure inside the loop wouldn't tell
    // otherwise which row it belongs to.
    for (const auto& row : rows) {
        EXPECT_EQ(GetSizeClass(row.size), row.sizeClass) << row.size;
        EXPECT_FLOAT_EQ(GetSizeRange(row.size).Min(), row.from) << row.size;
        EXPECT_FLOAT_EQ(GetSizeRange(row.size).Max(), row.to) << row.size;
    }
    // The flag chooses the currency, and the amount changes with it: 15 stays 15 in coins but
    // becomes 2 in diamonds, and 10 becomes 1.
    EXPECT_EQ(Prices::OfThing(15, true), Diamonds(2));
    EXPECT_EQ(Prices::OfThing(10, true), Diamonds(1));
    EXPECT_EQ(Prices::OfThing(15, false), Coins(15));
}

TEST_F(CreatureKindTest, PricesFollowTheBalance) {
    using enum MaturityStates;
    // The numbers are chosen so that fractions arise on the way to the prices. A change in the
    // rounding then shows up as a wrong amount.
    Shoalcore::KT7CreatureData balance;
    balance.priceBaby = 10;
    balance.priceAdult = 35;
    balance.priceRecolor = 25;
    balance.gamePointBase = 101;
    auto fish = Kind(25, balance);
    EXPECT_EQ(fish.GetBasePriceBuy(Juvenile), Coins(10));
    // A juvenile that hasn't grown brings half of priceBaby, and the price rises with its growth
    // towards priceAdult. For 0.99 that is 5 + 0.99 * (35 - 5) = 34.7, and for 1 it is 35.
    EXPECT_EQ(fish.GetBasePriceSell(Juvenile, 0, ILogicCreatureFlags::None), Coins(5));
    // 34.7 is rounded down: only full-grown creatures bring the full price.
    EXPECT_EQ(fish.GetBasePriceSell(Juvenile, 0.99f, ILogicCreatureFlags::None), Coins(34));
    EXPECT_EQ(fish.GetBasePriceSell(Juvenile, 1, ILogicCreatureFlags::None), Coins(35));
    // The flag for caught creatures replaces the usual price: a grown adult brings 100 coins
    // instead of 35, and an egg brings nothing.
    EXPECT_EQ(fish.GetBasePriceSell(Adult, 1, ILogicCreatureFlags::Caught), Coins(100));
    EXPECT_EQ(fish.GetBasePriceSell(Egg, 1, ILogicCreatureFlags::Caught), Money::Free());
    // The odd gamePointBase makes the rounding visible: half of 101 is 50.5, and 50 points are
    // expected.
    EXPECT_EQ(fish.GetBaseGamePointsSell(Adult, 1, ILogicCreatureFlags::Caught), 50);
    EXPECT_EQ(fish.GetBaseGamePointsBreed(), 4);
    EXPECT_EQ(fish.GetBasePriceDeliverNow(), Diamonds(1));
    // Three days: 3 * 24 * 60 * 60 seconds.
    EXPECT_EQ(fish.BasePostalDeliveryTimeInSeconds(), 259200);
    const RecolorSpecification one{{255, 0, 0}, {1, 2, 3}, 1};
    // Two of the three places are filled, with the empty one between them, so the price must not
    // depend on the filled places standing side by side.
    EXPECT_EQ(fish.GetBasePriceRecolor({one, {}, one}), Diamonds(5));

    // The first kind isn't asked again after this change, so the test doesn't depend on whether a
    // kind copies its balance or refers to it.
    balance.prevalance = Shoalcore::Prevalance::Default_Premium_Diamonds;
    balance.priceBaby = 5;
    auto premium = Kind(3, balance);
    EXPECT_EQ(premium.GetBasePriceBuy(Juvenile), Diamonds(1)); // at least one diamond, however cheap the kind is
    EXPECT_EQ(premium.GetBasePriceBuy(Adult), Diamonds(3));
    // Selling pays coins even for a kind that is bought with diamonds. Half of the new priceBaby
    // of 5 is the 2.5 that gets rounded.
    EXPECT_EQ(premium.GetBasePriceSell(Juvenile), Coins(2)); // 2.5 is rounded to the even number
    EXPECT_EQ(premium.Source(), ILogicSourcedSources::Standard);

    // A kind without a balance requires the highest level that the type can hold, which puts it
    // out of reach instead of making it free for beginners.
    EXPECT_EQ(Kind(3, std::nullopt).GameLevelRequired(), std::numeric_limits<int32_t>::max());
}

// Buying and breeding must cost something for every kind. Otherwise players could sell creatures endlessly.
TEST_F(CreatureKindTest, NothingCanBeHadForNothing) {
    const auto kinds = AllFish();
    // The step of 5 below needs more than five kinds. With exactly five, (i + 5) % 5 would be i
    // again, and each fish would be crossed with itself.
    ASSERT_GT(kinds.size(), 5u);
    // Takes the common base of pure and crossed kinds, so the same three prices are checked in
    // both loops.
    const auto isPaid = [](IGfxCreaturePrototype& kind) {
        return kind.GetBasePriceBuy(MaturityStates::Juvenile).IsRealAmount() &&
               kind.GetBasePriceBuy(MaturityStates::Adult).IsRealAmount() && kind.GetBasePriceBreed().IsRealAmount();
    };
    for (IGfxPureCreaturePrototype* const kind : catalogue.GetAvailablePureCreaturePrototypes())
        EXPECT_TRUE(isPaid(*kind)) << kind->Identifier().Id();
    // A hybrid costs as much as the cheaper parent, so a few partners for each kind are enough.
    for (size_t i = 0; i < kinds.size(); ++i) {
        IGfxPureCreaturePrototype* const a = kinds[i];
        // The kinds form a ring, so the last ones find partners at the beginning. With seven
        // kinds, number 6 is paired with (6 + 1) % 7 = 0 and (6 + 5) % 7 = 4.
        for (const size_t step : {1, 5}) {
            IGfxPureCreaturePrototype* const b = kinds[(i + step) % kinds.size()];
            // The id is made from the data of both fish. Other animals couldn't be used here,
            // which is why the loop runs over AllFish() and not over the whole catalogue.
            const Identifier id =
                GfxCrossedCreaturePrototype::CreateId(*dynamic_cast<GfxPureCreaturePrototype&>(*a).fishData(),
                                                      *dynamic_cast<GfxPureCreaturePrototype&>(*b).fishData(), 1);
            const auto crossed = catalogue.GetCrossedCreaturePrototype(id);
            // Must be an ASSERT, since the hybrid is dereferenced in the next check.
            ASSERT_TRUE(crossed) << id.Id();
            EXPECT_TRUE(isPaid(*crossed)) << id.Id();
        }
    }
}

TEST_F(CreatureKindTest, AnimalsBesideFish) {
    using Types = ILogicCreaturePrototypeTypes;
    const struct {
        const char* name;
        Types type;
        SizeClasses sizeClass;
        // The range of an adult in centimetres. It is compared as a whole and without tolerance,
        // which works because numbers such as 2.5 have an exact binary form.
        float from, to;
        MultipleWaterTypes waters;
    } rows[] = {{"PantherCrab", Types::Crab, SizeClasses::Medium, 2.5f, 5, MultipleWaterTypes::Fresh},
                {"FireBelliedNewt", Types::Tetrapod, SizeClasses::Medium, 5, 10, MultipleWaterTypes::Fresh},
                {"MoonJelly", Types::Jelly, SizeClasses::Medium, 2.5f, 5, MultipleWaterTypes::Jelly},
                {"Orca", Types::BigFish, SizeClasses::Large, 400, 600, MultipleWaterTypes::Salt}};
    for (const auto& row : rows) {
        IGfxPureCreaturePrototype& kind = Fish(row.name);
        EXPECT_EQ(kind.CreatureType(), row.type) << row.name;
        EXPECT_EQ(kind.SizeClass(), row.sizeClass) << row.name;
        EXPECT_EQ(kind.GetRealSizeRangeInCentimetres(MaturityStates::Adult), FloatRange(row.from, row.to)) << row.name;
        EXPECT_EQ(kind.SupportedWaterTypes(), row.waters) << row.name;
    }
    EXPECT_EQ(Fish("PantherCrab").GetBasePriceBreed().Currency, Currencies::Diamond);
}

TEST_F(CreatureKindTest, EveryKindHasAName) {
    // Generic, because the lists hold pointers to different types. The check for an empty list is
    // needed, as the loop would otherwise succeed without having looked at a single name.
    const auto check = [&](const auto& kinds) {
        EXPECT_FALSE(kinds.empty());
        for (auto* const kind : kinds)
            EXPECT_NE(kind->GetFixedName(stage.Career().UIContext())->Value(), "") << kind->Identifier().Id();
    };
    check(catalogue.GetAvailablePureCreaturePrototypes());
    check(catalogue.GetAvailableDecorationPrototypes());
    check(catalogue.GetAvailableGravelPrototypes());
    check(catalogue.GetAvailableLightPrototypes());
    check(catalogue.GetAvailableBackgroundPrototypes());
    check(catalogue.GetAvailableScatteredPrototypes());
}

TEST_F(CreatureKindTest, CrossingAndItsIdentifiers) {
    // Supplies default options, so the results below depend on the two parents alone.
    struct : ICrossableCreaturePrototypeIContext {
        ICrossableCreaturePrototypeOptions CrossOption() const override { return {}; }
    } context;
    const auto kinds = AllFish();
    IGfxPureCreaturePrototype &a = *kinds[0], &b = *kinds[1];
    // Each refusal has its own result: a kind that can't be crossed at all, a missing partner, and
    // a partner that is the kind itself.
    EXPECT_EQ(Fish("PantherCrab").CanCrossWith(context, &a), CrossWithResults::ErrorNotSupported);
    EXPECT_EQ(a.CanCrossWith(context, nullptr), CrossWithResults::ErrorNull);
    EXPECT_EQ(a.CanCrossWith(context, &a), CrossWithResults::ErrorDifferentParentsNeeded);

    const auto result = a.CrossWith(context, &b);
    ASSERT_EQ(result.Value1(), CrossWithResults::Success);
    auto& variants = *result.Value2();
    std::set<std::string> ids;
    // Takes as many steps as there are variants. Repeated ids would fall together in the set, so
    // equal counts prove that a full round meets each variant once.
    for (int i = 0; i < variants.SpecificResultCount(); ++i) ids.insert(variants.MoveToNextSpecificResult().Id());
    EXPECT_EQ(static_cast<int>(ids.size()), variants.SpecificResultCount());
    const Identifier last = variants.SpecificResult();
    // One step forward and one back must end at the same variant, whether or not the position
    // wraps around in between.
    variants.MoveToNextSpecificResult();
    EXPECT_EQ(variants.MoveToPreviousSpecificResult(), last);

    // The id alone is enough for the catalogue to provide the hybrid. The pointer is shared, and
    // the test gives up its own share further down.
    std::shared_ptr<IGfxCrossedCreaturePrototype> crossed = catalogue.GetCrossedCreaturePrototype(last);
    ASSERT_TRUE(crossed);
    EXPECT_EQ(a.CanCrossWith(context, crossed.get()), CrossWithResults::ErrorPureParentsNeeded);
    // Compared as sets, so either parent may come first.
    EXPECT_EQ((std::set{crossed->ParentA().Id(), crossed->ParentB().Id()}),
              (std::set{a.Identifier().Id(), b.Identifier().Id()}));
    EXPECT_FALSE(crossed->GetRealSizeRangeInCentimetres(MaturityStates::Adult).IsUndefined());
    // Ids with a missing part, with nothing between the signs or with a letter at the end must
    // give null, as the catalogue can't rely on well-formed ids.
    for (const char* const wrong : {"AB&CD", "A&B&1", "&&", "AB&CD&x"})
        EXPECT_FALSE(catalogue.GetCrossedCreaturePrototype(Identifier(wrong))) << wrong;

    // A fish keeps its species alive, even if the catalogue has forgotten the kind. The kind can be created again.
    const auto species = dynamic_cast<GfxCreaturePrototype&>(*crossed).Species();
    catalogue.ForgetCrossedCreaturePrototype(last);
    crossed.reset();
    EXPECT_GT(species->SizeRange().Max(), 0);
    EXPECT_TRUE(catalogue.GetCrossedCreaturePrototype(last));
}

TEST(RecoloringTest, KnowsSixSources) {
    // Stands in the second of three places on purpose: the source color decides which replacement
    // is set, not the place. The target's green of 128 becomes 128 / 255 = 0.50196, and the
    // strength of 0.5 ends up in the alpha.
    const RecolorSpecification blue{{0, 0, 255}, {255, 128, 0}, 0.5f};
    const auto data = RecolorSpecifications2RecolorData({{}, blue, {}});
    ASSERT_TRUE(data);
    EXPECT_NEAR(data->blueReplace.g, 0.50196f, 1e-4f);
    EXPECT_EQ(data->blueReplace.a, 0.5f);
    EXPECT_EQ(data->redReplace, Shoalcore::RecolorData().redReplace);
    // A source must match one of the known colors exactly. Red with an alpha of 254 instead of 255
    // doesn't, and gives no data, just like specifications that are empty.
    EXPECT_FALSE(RecolorSpecifications2RecolorData({{{255, 0, 0, 254}, {1, 2, 3}, 1}, {}, {}}));
    EXPECT_FALSE(RecolorSpecifications2RecolorData({}));
}

// Players shouldn't pay for replacing a color that nobody sees. The masked julie has red only inside its mouth, the
// panda corydoras nothing but black and pale colors, and jellyfish take another pose in each picture.
TEST(RecoloringTest, OffersColorsThatAreSeen) {
    // The inner block ends the stage and releases the species before Stop(), so nothing that was
    // loaded outlives the device.
    platform::Device::Start({.Kind = platform::DeviceKind::OffScreen, .Width = 16, .Height = 16, .Title = ""});
    {
        // The library of fish and the other animals come from these packages. They must be
        // instantiated before the rows are made, because the rows look their species up.
        const tests::EngineStage stage({.FishMaker = false, .Tank = false}, [](platform::SceneObject& root) {
            for (const char* const package : {"14-species", "16-fish", "21-animals"})
                Instantiate(*platform::World::Now().Content().Load<platform::SceneObject>("templates/engine/" +
                                                                                          std::string(package)),
                            &root.Transform());
        });
        const auto fish = [](const char* name) {
            return std::make_shared<FishSpecies>(Shoalcore::Single<Shoalcore::FishLibrary>()->GetFishData(name));
        };
        const std::pair<std::shared_ptr<Species>, std::string> rows[] = {
            {fish("MaskedJulie"), "BC"},
            {fish("BlueTang"), "BY"},
            {fish("PandaCorydoras"), ""},
            {FindAnimalSpecies(ILogicCreaturePrototypeTypes::Crab, "EmeraldCrab"), "G"},
            {FindAnimalSpecies(ILogicCreaturePrototypeTypes::Jelly, "PacificSeaNettle"), "RY"}};
        for (const auto& [species, expected] : rows) {
            std::string shown;
            // The index of a color is also the index of its letter. A skin that shows the colors 2
            // and 5 gives "BC", so a failure can be read at a glance.
            for (size_t i = 0; i < 6; ++i)
                if (species->Colors()->Shows(i)) shown += "RGBYLC"[i];
            EXPECT_EQ(shown, expected);
        }
    }
    platform::Device::Stop();
}

TEST(RecoloringTest, ProposesOnlyWhatTheSkinShows) {
    // Blue with 0.1 and yellow with 0.3 count as seen, while red with 0.004 and the last color
    // with 0.008 are too rare. Yellow is expected first although blue stands before it, so the
    // larger share leads.
    const SkinColors colorful{{0.004f, 0, 0.1f, 0.3f, 0, 0.008f}}; // in the order of red, green, blue, yellow...
    const platform::Color32 yellow(255, 255, 0), blue(0, 0, 255);
    // A fixed seed repeats the same draws in each run. The sources must be the same in all twenty,
    // whatever chance decides about the rest.
    platform::Random chance(3);
    for (int draw = 0; draw < 20; ++draw) {
        const RecolorSpecifications drawn = DrawRecolorSpecifications(colorful, chance);
        EXPECT_EQ(drawn.Specification1.Source, yellow);
        EXPECT_EQ(drawn.Specification2.Source, blue);
        EXPECT_TRUE(drawn.Specification3.IsNone());
    }
    // A skin without any visible color must give an empty proposal, not an arbitrary one.
    EXPECT_TRUE(DrawRecolorSpecifications(SkinColors(), chance).IsNone());
}

} // namespace
