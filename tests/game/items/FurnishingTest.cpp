/*
 * Builds gravel, backgrounds, lights and decorations from their creation data in a fresh career
 * game and checks what they do and what they save. Many tests make the same round trip: create an
 * item, change it, take its creation data, create a second item from that and compare. Others
 * check the answers of buying, from one item per position to filter levels, and two offers that
 * trade diamonds for coins or for time. The picture tests end the item or the whole game in
 * between, so that the pictures must come from storage.
 */
#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "contracts/services/ICloudStoreManager.h"
#include "core/persistence/content/CompressedTexture.h"
#include "core/texts/IString.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/items/EquipmentFilter.h"
#include "game/items/EquipmentFilterLevel.h"
#include "game/items/ExchangeOptionSpecification.h"
#include "game/items/Stickers.h"
#include "game/items/TimeWarpOptionSpecification.h"
#include "game/modes/GameReal.h"
#include "game/placed/Background.h"
#include "game/placed/BackgroundCustomColors.h"
#include "game/placed/BackgroundExternalTextureSpecifics.h"
#include "game/placed/Backgrounds.h"
#include "game/placed/Gravel.h"
#include "game/placed/Gravels.h"
#include "game/placed/Light.h"
#include "game/placed/ListOfGravels.h"
#include "platform/drawing/Texture.h"
#include "support/game/OwnedTank.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

// Tests of everything in a tank except the creatures.
namespace kt7 {
namespace {

constexpr auto Standard = IGfxGameCreationUseCases::Standard;
// Lets a purchase take the place of an item that already lies at the position.
constexpr auto Replace =
    IBuyableBaseBuyOptions::DoReplaceIfPossibleCurrentlyBackgroundsAndGravelsAndScatteredsAndLightsOnly;

// Approves every purchase and takes no money. A refusal in these tests therefore comes from the
// rules of the list or the filter, not from the player's funds.
class AnyBuyContext final : public IBuyableBaseIContext {
public:
    explicit AnyBuyContext(IBuyableBaseBuyOptions option) : option_(option) {}
    IBuyableBaseBuyOptions BuyOption() const override { return option_; }
    Result<BuyResults> BuyCallback(IBuyableBase*) override { return Result<BuyResults>::Of(BuyResults::Success); }
    Result<BuyResults> CanBuyCallback(IBuyableBase*) override { return Result<BuyResults>::Of(BuyResults::Success); }

private:
    const IBuyableBaseBuyOptions option_;
};

class FurnishingTest : public testing::Test {
protected:
    // The caller names the parameters type, and the data type is deduced. The data is taken by
    // value, so a test can go on using its own copy to create further, unchanged items.
    template <class TParameters, class TData>
    auto Make(TData data) {
        return TParameters(std::move(data)).Create(game, Standard);
    }
    // Both layers get the same kind, so one unlocked id is enough to make the gravel buyable.
    std::shared_ptr<Gravel> MakeGravel(const std::string& kind) {
        GravelCreationData data;
        data.Prototype1 = data.Prototype2 = Identifier(kind);
        return Make<GravelCreationParameters>(data);
    }
    // Creates a background of this type. `specifics` is the data that a save has kept for it.
    std::shared_ptr<Background> MakeBackground(ILogicBackgroundPrototypeTypes type, SharedBytes specifics = nullptr) {
        BackgroundCreationData data;
        data.SpecificsData = std::move(specifics);
        // The loop doesn't stop at a match, so the last available prototype of the type is used.
        // If there is none, the prototype stays at its default.
        for (IGfxBackgroundPrototype* const kind : game.GfxPrototype().GetAvailableBackgroundPrototypes())
            if (kind->Type() == type) data.Prototype = kind->Identifier();
        return Make<BackgroundCreationParameters>(data);
    }

    // Must be declared before `game`, which is bound to the stage's game once, when the fixture is
    // built. A test that restarts the stage has to ask stage.Game() again.
    tests::CareerStage stage;
    GameReal& game = stage.Game();
};

TEST_F(FurnishingTest, OneItemLiesAtEachPosition) {
    // Unlocks two kinds. "gpd9" is left out on purpose and is refused below even with the option
    // to replace.
    game.Gravels().MixIn({{"gpd1", "gpd2"}});
    const auto one = MakeGravel("gpd1"), two = MakeGravel("gpd2"), locked = MakeGravel("gpd9");
    ListOfGravels list;
    AnyBuyContext buy(IBuyableBaseBuyOptions::Standard), replace(Replace);
    EXPECT_EQ(list.Buy(locked, replace).Value(), BuyResults::ErrorCurrentlyNotAllowed);
    EXPECT_EQ(list.Buy(one, buy).Value(), BuyResults::Success);
    // Both gravels have the default position, so the second one meets an occupied place.
    EXPECT_EQ(list.Buy(two, buy).Value(), BuyResults::ErrorAlreadyBought);
    // Replacing an item by itself isn't a purchase, even when replacing is allowed.
    EXPECT_EQ(list.Buy(one, replace).Value(), BuyResults::ErrorAlreadyBought);
    // Now `two` pushes `one` out, so the count below is still 1 and not 2.
    EXPECT_EQ(list.Buy(two, replace).Value(), BuyResults::Success);
    EXPECT_EQ(list.GetAtPosition(two->Position()), two.get());
    EXPECT_EQ(list.Count(), 1);
    EXPECT_EQ(list.Remove(two.get()), RemoveResults::Success);
    EXPECT_FALSE(list.ContainsPosition(two->Position()));

    // `two` has left the list, but the test still owns it. If creating from data dropped the
    // offset of the second layer, the data of the copy would differ.
    two->GetRecoloring(ILogicGravelIndex::Two).SetHueOffsetBetween0And1(0.5f);
    EXPECT_TRUE(Make<GravelCreationParameters>(two->GetCreationData())->GetCreationData() == two->GetCreationData());
}

TEST_F(FurnishingTest, ColoursOfThePlayersChoiceComeBack) {
    using Types = ILogicBackgroundPrototypeTypes;
    // A leading 0 and the four bytes of the color. The same four bytes after a leading 1 count as
    // damaged below.
    const Bytes red{0, 255, 0, 0, 255};
    const auto background = MakeBackground(Types::CustomSingleColor, Share(red));
    EXPECT_EQ(background->Specifics()->CustomSingleColor()->Color().Get(), (platform::Color32{255, 0, 0, 255}));
    EXPECT_EQ(*background->GetCreationData().SpecificsData, red);
    const platform::Color32 usual = background->BackgroundPrototype().DefaultColor();
    // Nothing at all, one byte too few, and the right length with another first byte: in these
    // three cases the background falls back to the default color of its prototype instead of
    // failing.
    for (const Bytes& damaged : {Bytes{}, Bytes{0, 1, 2, 3}, Bytes{1, 255, 0, 0, 255}})
        EXPECT_EQ(
            MakeBackground(Types::CustomSingleColor, Share(damaged))->Specifics()->CustomSingleColor()->Color().Get(),
            usual);
    // Data of another type isn't handed on. The gradient can't use these five bytes and saves a
    // single 0 instead.
    EXPECT_EQ(*MakeBackground(Types::ColorGradient, Share(red))->GetCreationData().SpecificsData, Bytes{0});

    // A background of an unknown kind keeps its data, since the kind may return in a later version.
    BackgroundCreationData lost;
    lost.Prototype = Identifier("gone");
    lost.SpecificsData = Share(red);
    const auto unknown = Make<BackgroundCreationParameters>(lost);
    // Callers must expect null here: without a known kind there is nothing that could interpret
    // the bytes.
    EXPECT_EQ(unknown->Specifics(), nullptr);
    EXPECT_TRUE(unknown->GetCreationData() == lost);

    LightCreationData data;
    data.Prototype = Identifier("lpd8");
    const auto light = Make<LightCreationParameters>(data);
    ASSERT_TRUE(light->Specifics()->AsCustomOneColor());
    // Far too bright on purpose. The light must not take the value as it is; the test leaves the
    // real limit open and asks just for less than 1000.
    light->Specifics()->AsCustomOneColor()->ApplyIntersity(1000);
    const float brightest = light->Specifics()->CustomOneColor()->IntensityBetween0And1().Get();
    EXPECT_LT(brightest, 1000);
    // Pins the size of the saved block, so that a change of its layout is noticed here.
    EXPECT_EQ(light->GetCreationData().SpecificsData->size(), 9u);
    const auto again = Make<LightCreationParameters>(light->GetCreationData());
    // Compared exactly, without a tolerance: saving and loading must not change the number by
    // rounding.
    EXPECT_EQ(again->Specifics()->CustomOneColor()->IntensityBetween0And1().Get(), brightest);
}

TEST_F(FurnishingTest, ChosenVariantsComeBack) {
    // Generic, as backgrounds and decorations offer the same way to the drawing data of their
    // current variant.
    const auto variant = [](const auto& item) {
        return item->VariantInformation().GfxVariantInformation().GetGfxData();
    };
    const auto wall = MakeBackground(ILogicBackgroundPrototypeTypes::Internal3D);
    // The variant has to differ from the one a new item starts with. Otherwise the round trip
    // below would also succeed if the variant were never saved, which is why a new wall is
    // compared as well.
    ASSERT_TRUE(wall->VariantInformation().SetNextVariant());
    EXPECT_NE(variant(MakeBackground(ILogicBackgroundPrototypeTypes::Internal3D)), variant(wall));
    EXPECT_EQ(variant(Make<BackgroundCreationParameters>(wall->GetCreationData())), variant(wall));

    DecorationCreationData data;
    data.Prototype = Identifier("dpd1");
    const auto stone = Make<DecorationCreationParameters>(data);
    ASSERT_TRUE(stone->VariantInformation().SetNextVariant());
    // `data` is still as it was before the change, because Make was given a copy. It therefore
    // creates a stone with the variant of the beginning.
    EXPECT_NE(variant(Make<DecorationCreationParameters>(data)), variant(stone));
    EXPECT_EQ(variant(Make<DecorationCreationParameters>(stone->GetCreationData())), variant(stone));
}

// Pictures from the player's gallery are kept when he chooses another one, since older saves may still show them.
TEST_F(FurnishingTest, GalleryPicturesOutliveTheNextChoiceAndTheTank) {
    // A picture of 64 x 32 pixels in one color. The two choices below differ in color alone.
    const auto picture = [](platform::Color32 color) {
        const auto texture = platform::New<platform::Texture2D>(64, 32);
        texture->SetPixels(std::vector<platform::Color32>(64 * 32, color));
        return platform::Ref<platform::Texture2D>(texture);
    };
    auto background = MakeBackground(ILogicBackgroundPrototypeTypes::ExternalTexture);
    // Points into the background, so it must not be used after the background is destroyed below.
    BackgroundExternalTextureSpecifics* wall = background->Specifics()->AsExternalTexture();
    ASSERT_TRUE(wall);
    // Before a picture is chosen, publishing answers that there is no data. Value1 holds the
    // result and Value2 the picture.
    const auto none = wall->ExtractPublishAquariumData();
    EXPECT_EQ(BackgroundExternalTextureSpecificsExtensions::ToPublishAquariumResults(none.Value1()),
              ICloudStoreManagerPublishAquariumResults::E_ZR_NoData);

    ASSERT_TRUE(wall->ApplyTextureWithNewId(picture({200, 0, 0, 255})).Success());
    // Refers to the first picture. It's taken before the second choice, after which the background
    // saves something else.
    const BackgroundCreationData first = background->GetCreationData();
    ASSERT_TRUE(wall->ApplyTextureWithNewId(picture({0, 200, 0, 255})).Success());
    EXPECT_FALSE(background->GetCreationData() == first);
    // The item is destroyed and released first, so what is read below can't come from the object
    // that once held the picture.
    background->DestroyItem();
    background = nullptr;

    const auto old = Make<BackgroundCreationParameters>(first);
    const auto clone = old->Specifics()->AsExternalTexture()->ExtractCloneAquariumData();
    ASSERT_TRUE(clone.Success());
    EXPECT_EQ(clone.Value()->Width, 64);
    const auto published = old->Specifics()->AsExternalTexture()->ExtractPublishAquariumData();
    ASSERT_TRUE(BackgroundExternalTextureSpecificsExtensions::IsSuccess(published.Value1()));
    EXPECT_EQ(published.Value2()->Format, TextureFormats::JpgMedium);
    // The clone keeps the 64 pixels of the original, while the published picture is brought to a
    // fixed width. Here both sides grow by 16: 64 x 16 = 1024 and 32 x 16 = 512.
    EXPECT_EQ(published.Value2()->Width, 1024);
    EXPECT_EQ(published.Value2()->Height, 512);
}

// If the game ends before it is saved, the last save must still find its pictures.
TEST_F(FurnishingTest, GalleryPicturesOutliveWhatWasNotSaved) {
    tests::OwnTank(game, tests::NewTankDataWithPicture(game));
    // Looks the background up at each call, since the game is started anew between the calls and a
    // reference from before would belong to the earlier one.
    const auto wall = [this]() -> BackgroundExternalTextureSpecifics& {
        const auto& tank = stage.Game().Aquariums().TheItems()[0];
        return *tank->Backgrounds().TheItems()[0]->Specifics()->AsExternalTexture();
    };
    // The width tells the pictures apart: 64 is the saved one, 16 the one that gets lost.
    const auto hangUp = [&](int width) {
        return wall().ApplyTextureWithNewId(platform::New<platform::Texture2D>(width, 32)).Success();
    };
    ASSERT_TRUE(hangUp(64));
    // From here on the save refers to the picture of width 64.
    stage.Restart();
    // The first round hangs up another picture, the second sells the whole tank. Both are undone
    // by Kill, so after each the tank must be back with its 64 pixels. Deleting the old picture at
    // once, rather than after a save, would fail here.
    for (const bool sell : {false, true}) {
        if (sell)
            ASSERT_TRUE(stage.Game().Aquariums().Sell(stage.Game().Aquariums().TheItems()[0].get()).Success());
        else
            ASSERT_TRUE(hangUp(16));
        stage.Kill();
        stage.Start();
        const auto seen = wall().ExtractCloneAquariumData();
        ASSERT_TRUE(seen.Success()) << sell;
        EXPECT_EQ(seen.Value()->Width, 64) << sell;
    }
}

TEST_F(FurnishingTest, DecorationsGrowUntilTheyAreLocked) {
    DecorationCreationData data;
    data.Prototype = Identifier("dpd1");
    // So close to the top that a single step ends at exactly 1. The next step then has nowhere to
    // go.
    data.VirtualSizeBetween0And1 = 0.95f;
    const auto decoration = Make<DecorationCreationParameters>(data);
    EXPECT_EQ(decoration->IncreaseVirtualSize().Value(), ChangeVirtualSizeResults::Success);
    EXPECT_EQ(decoration->VirtualSizeBetween0And1().Get(), 1);
    EXPECT_EQ(decoration->IncreaseVirtualSize().Value(), ChangeVirtualSizeResults::ErrorBordersReached);
    // At size 1 there is room to shrink, so the refusal below is due to the lock and not to a
    // border.
    ASSERT_TRUE(decoration->Request(LockStates::Locked).Success());
    EXPECT_EQ(decoration->DecreaseVirtualSize().Value(), ChangeVirtualSizeResults::ErrorLocked);
    EXPECT_FALSE(decoration->SetNextVariant());
    EXPECT_FALSE(decoration->SupportSelectionEditMode(IGfxDecorationGfxSelectionEditMode::Move));
    EXPECT_EQ(decoration->CanMoveFrom(), MoveFromResults::ErrorLocked);
    EXPECT_TRUE(Make<DecorationCreationParameters>(decoration->GetCreationData())->GetCreationData() ==
                decoration->GetCreationData());
}

TEST_F(FurnishingTest, StickersComeInPacks) {
    // Joined into one text to check the order too. It isn't alphabetical, as "stpd10" would then
    // come before "stpd5".
    std::string premium;
    for (const StickerPrototype* sticker :
         game.Stickers().GetAllStickersOfPackType(ILogicStickerPackPackTypes::Premium))
        premium += sticker->Id().Id() + " ";
    EXPECT_EQ(premium, "stpd5 stpd6 stpd7 stpd8 stpd9 stpd10 ");
    EXPECT_EQ(game.Stickers().GetAllStickersOfPackType(ILogicStickerPackPackTypes::Default).size(), 4u);
    // The texts of this stage are ids and not phrases, so the name comes back as its id.
    EXPECT_EQ(game.Stickers().GetTheOnePack(ILogicStickerPackPacks::Easter).GetFixedName(stage.UIContext())->Value(),
              "stickerpack.easter.name");
}

TEST_F(FurnishingTest, FiltersRiseStepByStep) {
    using Levels = ILogicEquipmentFilterLevelLevels;
    const auto tank = game.Aquariums()
                          .GetTheOnePrototype(ILogicAquariumPrototypeAquariumTypes::Rect)
                          ->GetDefaultCreationParameters(Identifier::None)
                          .Create(game);
    EquipmentFilter& filter = tank->EquipmentFilter();
    AnyBuyContext buy(IBuyableBaseBuyOptions::Standard);
    const ISellableBaseContextBaseImpl& sell = ISellableBaseContextBaseImpl::Standard();
    // Levels can't be skipped: a new filter must take Sponge_1 first.
    EXPECT_EQ(filter.UpgradeTo(Levels::ActiveCarbon_2, buy).Value(), BuyResults::ErrorCurrentlyNotAllowed);
    // Read before the first upgrade, to show below that the upgrade raises what the filter sells
    // for.
    const BigInt before = filter.GetPriceSell(true, sell).Amount;
    EXPECT_EQ(filter.UpgradeTo(Levels::Sponge_1, buy).Value(), BuyResults::Success);
    EXPECT_EQ(filter.CurrentLevel().Get()->Level(), Levels::Sponge_1);
    // The level already reached is refused with the same answer as one that is too far ahead.
    EXPECT_EQ(filter.UpgradeTo(Levels::Sponge_1, buy).Value(), BuyResults::ErrorCurrentlyNotAllowed);
    EXPECT_GT(filter.GetPriceSell(true, sell).Amount, before);
}

TEST_F(FurnishingTest, OffersExchangeMoney) {
    // Pays for the offer. The balances are read afterwards, so the diamonds given here don't count
    // as a change.
    game.Payout({Currencies::Diamond, 10}, true, true);
    const BigInt coins = game.Funds().Coins().Get(), diamonds = game.Funds().Diamonds().Get();
    bool done = false;
    // Runs before Do returns, so `done` can be checked right after the call.
    const Action<> note = Fn([&done] { done = true; });
    // The player gives one diamond and gets coins.
    const ExchangeOptionSpecification offer = game.ExchangeOptionSpecification3();
    offer.Do(stage.UIContext(), note);
    EXPECT_TRUE(done);
    EXPECT_EQ(game.Funds().Coins().Get(), coins + offer.Target().Amount);
    EXPECT_EQ(game.Funds().Diamonds().Get(), diamonds - 1);
}

TEST_F(FurnishingTest, OffersSkipTimeWhileTheTankIsThere) {
    using Options = TimeWarpOptionSpecificationTimeWarpOptions;
    AquariumCreationData data = tests::NewTankData(game);
    // A young fish serves as the clock: it grows up when time is really skipped.
    data.Creatures = {tests::CreatureData(game, "cpd1", MaturityStates::Juvenile)};
    Aquarium& tank = tests::OwnTank(game, data);
    // Empties the account first, so that the balance is exactly 6 whatever a new game starts with.
    game.Pay({Currencies::Diamond, game.Funds().Diamonds().Get()}, "test", true);
    game.Payout({Currencies::Diamond, 6}, true, true);
    int done = 0;
    // Asks for the offer's answer first and then tries it in any case. The answer has to be taken
    // before Do, since using up a free offer changes it.
    const auto answer = [&](Options option) {
        const auto offer = TimeWarpOptionSpecification::GetOption(option, tank);
        const BuyResults result = offer.CanDoDetailed();
        const int before = done;
        offer.Do(stage.UIContext(), Fn([&done] { ++done; }));
        // The callback must have run once after a success and not at all after a refusal, so the
        // difference is 1 or 0.
        EXPECT_EQ(done - before, BuyResultExtensions::IsSuccess(result));
        return result;
    };
    EXPECT_EQ(answer(Options::Ad), BuyResults::ErrorCurrentlyNotAllowed); // there are no adverts
    EXPECT_EQ(tank.Creatures().TheItems()[0]->MaturityState().Get(), MaturityStates::Juvenile);
    // The number is read once, because it falls while the offers are used. One more try after the
    // last must be refused.
    for (int left = game.FreeTimeWarpsLeft().Get(); left > 0; --left)
        EXPECT_EQ(answer(Options::Free), BuyResults::Success);
    EXPECT_EQ(answer(Options::Free), BuyResults::ErrorCurrentlyNotAllowed);
    EXPECT_EQ(tank.Creatures().TheItems()[0]->MaturityState().Get(), MaturityStates::Adult);
    EXPECT_EQ(game.Funds().Diamonds().Get(), 6);
    // The free offers left the 6 diamonds alone. This one takes 5, and the 1 that is left doesn't
    // pay for Paid1, which then takes nothing.
    EXPECT_EQ(answer(Options::Paid2), BuyResults::Success);
    EXPECT_EQ(answer(Options::Paid1), BuyResults::ErrorInsufficientFunds);
    EXPECT_EQ(game.Funds().Diamonds().Get(), 1);

    // Made while the tank is still there, then kept beyond its sale. `tank` itself must not be
    // touched after the sale, but the offer has to notice it and refuse without calling back.
    const auto late = TimeWarpOptionSpecification::GetOption(Options::Free, tank);
    ASSERT_TRUE(game.Aquariums().Sell(&tank).Success());
    EXPECT_FALSE(late.CanDo());
    late.Do(stage.UIContext(), Fn([] { FAIL(); }));
}

} // namespace
} // namespace kt7
