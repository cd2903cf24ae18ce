/*
 * Checks that what a player customises in a tank, such as colours, a decoration's variant, painted
 * ground or an own picture, reaches the scene only while that tank is shown, and is still there on
 * the next visit. Furnish creates an owned tank from creation data, Visit makes it the shown
 * container, and Change alters its items and tells whether the scene recorded calls. Visiting one
 * container takes the place of the one shown before, which is how the tests hide a tank. The last
 * tests build tanks and twins from raw bytes, to check what is kept of unknown or damaged blocks.
 */
#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/gfx/IGfxBackground.h"
#include "contracts/items/GestureSpecifications.h"
#include "core/persistence/storages/ITypedBasedStorage.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/items/records/BackgroundData.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/decorations/Decoration.h"
#include "game/placed/Background.h"
#include "game/placed/BackgroundCustomColors.h"
#include "game/placed/BackgroundExternalTextureSpecifics.h"
#include "game/placed/Gravel.h"
#include "game/placed/Light.h"
#include "game/placed/ListOfBackgrounds.h"
#include "game/placed/ListOfGravels.h"
#include "game/placed/ListOfLights.h"
#include "game/placed/ListOfScattereds.h"
#include "game/placed/Scattered.h"
#include "gfx/containers/GfxAquarium.h"
#include "gfx/game/GfxGamePrototype.h"
#include "gfx/game/TwinBytes.h"
#include "gfx/items/ScatteredSection.h"
#include "gfx/items/tank/GfxBackground.h"
#include "gfx/items/tank/GfxGravel.h"
#include "gfx/items/tank/GfxLight.h"
#include "platform/maths/Random.h"
#include "support/game/OwnedTank.h"
#include "support/gfx/RealItems.h"

#include <gtest/gtest.h>

namespace {

using namespace kt7;

struct OwnTankTest : testing::Test {
    // Real items are needed because Furnish names prototypes such as "customLight" by their
    // identifiers.
    tests::GfxStage stage{tests::WithRealItems()};

    GameReal& Game() { return stage.Game(); }
    // The cast is to a reference, so another kind of prototype throws here and fails the test.
    GfxParameters& Parameters() { return dynamic_cast<GfxGamePrototype&>(Game().GfxPrototype()).GfxParameters(); }
    // Creates a tank with a background and a light in colors of the player's choice, and with a stone.
    Aquarium& Furnish(const char* film = "customColor") {
        // Only these three lists are replaced. The rest of the standard data stays, and the tests
        // rely on it, for example on the gravel at index 0. Resizing to 1 leaves exactly one entry
        // whether the list was empty or longer, so the tests can use index 0.
        AquariumCreationData data = tests::NewTankData(Game());
        data.Backgrounds.resize(1);
        data.Backgrounds[0].Prototype = Identifier(film);
        data.Lights.resize(1);
        data.Lights[0].Prototype = Identifier("customLight");
        data.Decorations.resize(1);
        data.Decorations[0].Prototype = Identifier("StoneARound");
        return tests::OwnTank(Game(), data);
    }
    // Working on the container only starts the change, so frames are played until the stage
    // reports it as shown. The twin is asked for its engine tank only after that.
    bool Visit(Aquarium& tank) {
        tank.WorkOnContainer();
        return stage.PlayUntilShown() && Shown(tank);
    }
    // Visit uses the pointer as a condition: null means that the twin has no engine tank. The
    // other callers dereference it and therefore call Visit first.
    static Shoalcore::IAquarium* Shown(Aquarium& tank) {
        return dynamic_cast<GfxAquarium&>(*tank.GfxOnlyUseIfReallyNeeded()).Tank();
    }
    // Changes everything that a player can change in the looks of a tank's items. Returns whether the scene was
    // notified.
    bool Change(Aquarium& tank) {
        auto& calls = stage.Scene().Calls;
        // Calls left from earlier frames would otherwise count as an answer to this change.
        calls.clear();
        // Each call uses the next grey, 1 and then 2 and so on, for whichever tank it gets. So a
        // colour never equals the one applied by the call before.
        const uint8_t grey = ++grey_;
        tank.Backgrounds().TheItems()[0]->Specifics()->AsCustomSingleColor()->ApplyColor({grey, grey, grey});
        tank.Lights().TheItems()[0]->Specifics()->AsCustomOneColor()->ApplyColor({grey, grey, grey});
        tank.Decorations().TheItems()[0]->GfxOnlyUseIfReallyNeeded()->VariantInformation().SetNextVariant();
        const MoveSpecificationOnePointerDown stroke({0, 0, 100, 100}, OneDownMovementInfoWithDelta{});
        const bool painted = tank.Scattereds().TheItems()[0]->GfxOnlyUseIfReallyNeeded()->Move(stroke);
        // The stroke must be accepted exactly when the scene hears of the changes. A refused
        // stroke with a notified scene fails here, and so does an accepted one without any call.
        EXPECT_EQ(painted, !calls.empty());
        return !calls.empty();
    }

private:
    // Lives in the fixture, so it starts at 0 in each test and is shared by all tanks of that
    // test.
    uint8_t grey_ = 0;
};

TEST_F(OwnTankTest, ChoicesShowInNoOtherTank) {
    Aquarium &tank = Furnish(), &other = Furnish();
    EXPECT_FALSE(Change(tank)); // no tank is shown
    ASSERT_TRUE(Visit(other));
    stage.Play(8, 30);
    // A new variant gives the stone a new engine object, so comparing pointers shows whether this
    // tank's stone was rebuilt. The old pointer is only compared and never dereferenced, because
    // its object may be gone by then.
    const Shoalcore::IDecoration* const stone = Shown(other)->decorations().front();
    EXPECT_FALSE(Change(tank));
    EXPECT_EQ(Shown(other)->decorations().front(), stone);
    EXPECT_TRUE(Change(other));
    // The new stone appears while frames are played, not within Change itself.
    stage.Play(1, 30);
    ASSERT_EQ(Shown(other)->decorations().size(), 1u);
    EXPECT_NE(Shown(other)->decorations().front(), stone);

    NurseryCreationData data = Game()
                                   .Nurseries()
                                   .GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::Rect)
                                   ->GetDefaultCreationParameters()
                                   .CreationData;
    // Showing a container of another kind must also cut off the tank that was shown until now. The
    // nursery joins the game's items before it is worked on.
    const std::shared_ptr<Nursery> nursery = Nursery::CreateInternal(Game(), data);
    Game().Nurseries().Items().Restore(nursery);
    nursery->WorkOnContainer();
    ASSERT_TRUE(stage.PlayUntilShown());
    EXPECT_FALSE(Change(other));
    ASSERT_TRUE(Visit(tank)); // it has kept all changes
    EXPECT_TRUE(Change(tank));
}

TEST_F(OwnTankTest, AnOwnLightBeginsAsBrightAsTheWhiteOne) {
    // The twin has its light data without a visit, so no tank is shown in this test.
    auto& twin = dynamic_cast<GfxLight&>(*Furnish().Lights().TheItems()[0]->GfxOnlyUseIfReallyNeeded());
    const auto* const white = platform::World::Now().Content().Find<Shoalcore::LightData>("whiteLight");
    ASSERT_TRUE(white);
    EXPECT_FLOAT_EQ(twin.LightData()->lightIntensity, white->lightIntensity);
}

// The player's own picture is only loaded while its tank is shown.
TEST_F(OwnTankTest, AnOwnPictureComesAndGoesWithItsTank) {
    Aquarium &tank = Furnish("customPicture"), &other = Furnish();
    Background& film = *tank.Backgrounds().TheItems()[0];
    auto& twin = dynamic_cast<GfxBackground&>(*film.GfxOnlyUseIfReallyNeeded());
    using Types = Shoalcore::BackgroundType;
    EXPECT_EQ(twin.FlatData()->backgroundType, Types::ColorGradient); // no picture was chosen yet
    ASSERT_TRUE(Visit(tank));
    // The two widths tell the pictures apart: 8 is the first choice, and 4 replaces it while the
    // tank is shown. Each choice must cause exactly one "film" call.
    for (const int width : {8, 4}) {
        const platform::Ref<platform::Texture2D> chosen = platform::New<platform::Texture2D>(width, 4);
        stage.Scene().Calls.clear();
        ASSERT_TRUE(SaveResultExtensions::IsSuccess(
            film.Specifics()->AsExternalTexture()->ApplyTextureWithNewId(chosen).Value()));
        EXPECT_EQ(stage.Scene().Calls, std::vector<std::string>{"film"});
        ASSERT_EQ(twin.FlatData()->backgroundType, Types::TextureExternal);
        EXPECT_EQ(twin.FlatData()->externalTexture->Width(), width);
    }
    // This reference outlives the visit. It turns false once the texture is destroyed, which
    // proves that the picture was unloaded and not just taken off the background.
    const platform::Ref<platform::Texture2D> shown = twin.FlatData()->externalTexture;
    ASSERT_TRUE(Visit(other));
    stage.Frame();
    EXPECT_FALSE(shown);
    ASSERT_TRUE(Visit(tank));
    // The picture is loaded again from the storage, and it is the last one chosen, with width 4.
    EXPECT_EQ(twin.FlatData()->externalTexture->Width(), 4);
    // With an empty list of exceptions, every stored background is deleted. The tank is then left
    // and visited again, so it has to load a picture that is gone and falls back to the gradient.
    static_cast<void>(Game().GetStorageBackgrounds().DeleteAllExceptNoThrow({}));
    ASSERT_TRUE(Visit(other));
    ASSERT_TRUE(Visit(tank));
    EXPECT_EQ(twin.FlatData()->backgroundType, Types::ColorGradient);
}

// In lists, the thumbnail of the background is the player's picture.
TEST_F(OwnTankTest, AnOwnPictureIsItsSmallPicture) {
    Aquarium& tank = Furnish("customPicture");
    tank.WorkOnContainer();
    Background& film = *tank.Backgrounds().TheItems()[0];
    // The same info object serves both photos, so it must not hold on to the first one.
    const std::shared_ptr<I2DThumbnailInfo> info =
        film.GfxOnlyUseIfReallyNeeded()->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard);
    for (const int width : {40, 10}) { // the second photo replaces the first
        const platform::Ref<platform::Texture2D> photo = platform::New<platform::Texture2D>(width, 10);
        static_cast<void>(film.Specifics()->AsExternalTexture()->ApplyTextureWithNewId(photo));
        const platform::Sprite shown = info->GetSpriteUseWisely(stage.Career().UIContext(), this);
        // The picture is scaled to a height of 128, and the sprite shows a square from its middle.
        // A photo of 40 x 10 becomes 512 wide and the square starts at x = 192, since 192 * 2 =
        // 512 - 128. One of 10 x 10 becomes 128 wide and starts at 0.
        EXPECT_EQ(shown.Picture->Width(), width * 128 / 10);
        EXPECT_EQ(shown.Area.width, 128);
        EXPECT_EQ(shown.Area.x * 2, shown.Picture->Width() - 128.0f);
        info->ReleaseSpriteUseWisely(stage.Career().UIContext(), this);
    }
}

// Carpets of a kind that this version doesn't know are kept, also in a tank that is shown.
TEST_F(OwnTankTest, UnknownCarpetsStayInTheSave) {
    // The block is a short, the seed as an int, and then the carpets, here one under an unknown
    // name.
    const Bytes ground = WriteTwinBytes([](ValueWriter& writer) {
        writer.WriteUShortOrThrow(1);
        writer.WriteIntOrThrow(42);
        WriteScattered(writer, {{"NobodyKnowsIt", {{}, {}}}});
    });
    AquariumCreationData data = Furnish().GetCreationData();
    data.Gravels[0].GfxData = Share(ground);
    Aquarium& tank = tests::OwnTank(Game(), data);
    // The visit makes the twin build its ground from the block. The save is compared byte by byte
    // afterwards, so dropping or reordering anything would show.
    ASSERT_TRUE(Visit(tank));
    EXPECT_EQ(*tank.GetCreationData().Gravels[0].GfxData, ground);
}

// Damaged data of a ground or background may come from other players. It must not make the data grow, and what comes
// before the damage must be kept.
TEST_F(OwnTankTest, MutatedBlocksOfFloorAndWall) {
    Aquarium& tank = Furnish();
    Gravel& gravel = *tank.Gravels().TheItems()[0];
    Background& film = *tank.Backgrounds().TheItems()[0];
    Shoalcore::ScatteredPersistData carpets;
    carpets["NobodyKnowsIt"].resize(2);
    carpets["MossA"].resize(3);
    // Ground and wall share one layout, except that only the ground has a seed. So the carpets
    // begin at byte 6 (2 + 4) in the ground and at byte 2 in the wall.
    const auto write = [&](bool withSeed) {
        return WriteTwinBytes([&](ValueWriter& writer) {
            writer.WriteUShortOrThrow(1);
            if (withSeed) writer.WriteIntOrThrow(42);
            WriteScattered(writer, carpets);
        });
    };
    // The fixed seed repeats the same damage in each run, so the printed index i leads back to a
    // failing block.
    platform::Random chance(9);
    // Works on a copy and leaves the first `from` bytes alone. It overwrites one to three random
    // bytes behind them and then cuts the block at a random length, from `from` up to the full
    // size.
    const auto mutate = [&](Bytes bytes, size_t from) {
        for (int changes = 1 + chance.Below(3); changes > 0; --changes)
            bytes[from + static_cast<size_t>(chance.Below(static_cast<int>(bytes.size() - from)))] =
                static_cast<uint8_t>(chance.Below(256));
        bytes.resize(from + static_cast<size_t>(chance.Below(static_cast<int>(bytes.size() - from) + 1)));
        return bytes;
    };
    const Bytes floor = write(true), wall = write(false);
    // Undamaged blocks must come back unchanged, or the comparisons below would mean nothing.
    EXPECT_EQ(GfxGravel(gravel, floor).GetGfxData(), floor);
    EXPECT_EQ(GfxBackground(Parameters(), film, wall, {}).GetGfxData(), wall);
    for (int i = 0; i < 10000; ++i) {
        const Bytes again = GfxGravel(gravel, mutate(floor, 6)).GetGfxData();
        ASSERT_TRUE(std::equal(floor.begin(), floor.begin() + 6, again.begin())) << i; // the seed is kept
        // Damage may turn a count into a huge number. The limit of 10 extra bytes catches a reader
        // that believes such a count and writes that many entries back.
        ASSERT_LE(again.size(), floor.size() + 10) << i;
        ASSERT_LE(GfxBackground(Parameters(), film, mutate(wall, 2), {}).GetGfxData().size(), wall.size() + 10) << i;
    }
}

} // namespace
