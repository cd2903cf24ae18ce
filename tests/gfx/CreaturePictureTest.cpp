/*
 * Checks the flat pictures of creatures: when their files are written, reused and deleted, and
 * where stickers land on them. The fixture creates creatures without a tank and reaches their
 * graphical twins, through which pictures are requested. Files are written by a worker, so the
 * tests on files show a picture, release it and then wait for a name to appear in the career's
 * folder. The tests on stickers drive the view for placing them, hand its placement data to the
 * twin and compare the positions that the twin stores.
 */
#include "contracts/creatures/ILogicSticker.h"
#include "contracts/items/GestureSpecifications.h"
#include "contracts/pictures/IDynamicThumbnail.h"
#include "engine/base/FishGeneratorConfig.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/species/FishData.h"
#include "engine/species/FishLibrary.h"
#include "game/creatures/Creature.h"
#include "game/items/Stickers.h"
#include "gfx/items/creatures/GfxCreature.h"
#include "gfx/items/creatures/GfxCreaturePrototype.h"
#include "gfx/pictures/PictureFiles.h"
#include "platform/content/Content.h"
#include "support/game/OwnedTank.h"
#include "support/gfx/RealItems.h"

#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <thread>

namespace {

using namespace kt7;

struct CreaturePictureTest : testing::Test {
    tests::GfxStage stage{tests::WithRealItems()};

    GameReal& Game() { return stage.Game(); }
    // Creates a creature that belongs to no tank. The caller must hold the pointer as long as it
    // uses the twin, because the twin is reached through the creature.
    std::shared_ptr<Creature> Fish(const char* kind, const RecolorSpecifications& colors = {}) {
        CreatureCreationData data = tests::CreatureData(Game(), kind);
        data.RecolorSpecifications = colors;
        return Creature::CreateInternal(Game(), data, IGfxGameCreationUseCases::Standard);
    }
    static GfxCreature& TwinOf(Creature& fish) { return dynamic_cast<GfxCreature&>(*fish.GfxOnlyUseIfReallyNeeded()); }
    // Shows the picture of a creature, and returns the names of the picture files with this id.
    std::vector<std::string> FilesOnceShown(Creature& fish, const std::string& id) {
        // The sprite is requested and released with the same owner, this, so the two calls cancel
        // each other out. The time played in between lets the picture be drawn.
        const auto info = TwinOf(fish).Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard);
        static_cast<void>(info->GetSpriteUseWisely(stage.Career().UIContext(), this));
        stage.Play(0.1);
        info->ReleaseSpriteUseWisely(stage.Career().UIContext(), this);
        // Waits up to 500 * 10 ms = 5 s. If pictures aren't kept, there is no file to wait for,
        // and the loop ends at once.
        for (int tries = 0; ArePicturesKept() && FilesOf(id).empty() && tries < 500; ++tries)
            std::this_thread::sleep_for(std::chrono::milliseconds(10)); // until a worker has written the file
        return FilesOf(id);
    }
    std::vector<std::string> FilesOf(const std::string& id) {
        std::vector<std::string> names;
        // The underscore after the id keeps id 1 from matching the files of id 12. Names that end
        // in .new are passed over, so a file counts only under its final name.
        for (const auto& file : std::filesystem::recursive_directory_iterator(stage.Career().Folder()))
            if (const std::string name = file.path().filename(); name.starts_with("tmb_" + id + "_"))
                if (!name.ends_with(".new")) names.push_back(name);
        return names;
    }
};

// Both replace blue and differ in nothing but the new color, so different file names can only come
// from that color.
const RecolorSpecifications Red{{{0, 0, 255}, {255, 0, 0}, 1}, {}, {}}, Green{{{0, 0, 255}, {0, 255, 0}, 1}, {}, {}};

TEST_F(CreaturePictureTest, EachLookHasItsFile) {
    auto* const config = stage.Career().world.Content().Find<Shoalcore::FishGeneratorConfig>("Default");
    // Refers into the loaded configuration itself. Each assignment to kept below therefore changes
    // what happens to the pictures shown after it.
    bool& kept = const_cast<Shoalcore::FishGeneratorConfig&>(*config).thumbGeneratorConfig.persistThumb;
    const std::shared_ptr<Creature> plain = Fish("NeonDamsel"), red = Fish("NeonDamsel", Red),
                                    same = Fish("NeonDamsel", Red);
    // Files of recolored fish are named after the number of the single fish, those of plain fish
    // after their kind.
    const std::string id = std::to_string(TwinOf(*red).Id());
    kept = false;
    EXPECT_TRUE(FilesOnceShown(*red, id).empty());
    EXPECT_TRUE(FilesOnceShown(*plain, "NeonDamsel").empty());
    kept = true;
    EXPECT_EQ(FilesOnceShown(*Fish("WhiteCloudMinnow"), "WhiteCloudMinnow").size(), 1u);
    TwinOf(*red).OnRecolorSpecificationsChanged(); // the picture must be drawn again
    const auto first = FilesOnceShown(*red, id);
    ASSERT_EQ(first.size(), 1u);
    // Recolored fish never share a file.
    EXPECT_EQ(FilesOnceShown(*same, std::to_string(TwinOf(*same).Id())).size(), 1u);
    // Showing the same look once more must neither add a file nor change the name of the one that
    // exists.
    EXPECT_EQ(FilesOnceShown(*red, id), first);

    const std::shared_ptr<Creature> green = Fish("NeonDamsel", Green);
    // Cuts off "tmb_", an id of one digit and the underscore, as in "tmb_7_". What remains must
    // differ because of the color, not because of the id. This needs ids with a single digit.
    EXPECT_NE(FilesOnceShown(*green, std::to_string(TwinOf(*green).Id()))[0].substr(6), first[0].substr(6));
    kept = false;
    TwinOf(*red).OnRecolorSpecificationsChanged();
    EXPECT_TRUE(FilesOnceShown(*red, id).empty()); // an outdated file is deleted, even if pictures aren't kept
}

TEST_F(CreaturePictureTest, AFileServesAtTheNextStartEvenIfTheTankIsShownFirst) {
    const std::vector<std::string> files = FilesOnceShown(*Fish("WhiteCloudMinnow"), "WhiteCloudMinnow");
    ASSERT_EQ(files.size(), 1u);
    stage.Career().Restart();
    // Fetched after the restart, since the library of the previous run is gone by then.
    const auto species = Shoalcore::Single<Shoalcore::FishLibrary>()->GetFishData("WhiteCloudMinnow");
    ASSERT_TRUE(Shoalcore::Single<Shoalcore::ShcManager>()->CreateCreature(species.get(), 0, 3)); // as a tank does
    // The body was made before the picture was asked for. The file from the first run must still
    // be found, under an unchanged name.
    EXPECT_EQ(FilesOnceShown(*Fish("WhiteCloudMinnow"), "WhiteCloudMinnow"), files);
}

TEST_F(CreaturePictureTest, TheNextStickerBeginsBesideTheLastOne) {
    Stickers& all = Game().Stickers();
    const std::shared_ptr<Creature> fish = Fish("NeonDamsel");
    GfxCreature& twin = TwinOf(*fish);
    auto& view = dynamic_cast<IDynamicThumbnailPlaceStickers&>(
        *twin.GetDynamicThumbnail(GetDynamicThumbnailUseCases::PlaceStickers));
    view.SetPrototype(&all.GetTheOnePrototype(Identifier("2"), all.GetTheOnePack(ILogicStickerPackPacks::DefaultNone)));
    // The view is never moved here, so each position is the one that the view itself proposes for
    // the next sticker.
    for (int i = 0; i < 3; ++i)
        EXPECT_EQ(twin.PersonalizationInformation().PlaceSticker(view.GetPlacementData().get()),
                  PersonalizeResults::Success);
    const auto& placed = twin.CustomFishSprites();
    // The remainder closes the circle, so the pairs 0-1, 1-2 and 2-0 are compared, which are all
    // pairs of three stickers.
    for (size_t i = 0; i < 3; ++i) EXPECT_GT(Distance(placed[i].position, placed[(i + 1) % 3].position), 0.15f);
}

// The view is a square with the fish in its middle. The position of a sticker is relative to the fish's width and
// height.
TEST_F(CreaturePictureTest, StickersLieWhereTheFingerWas) {
    Stickers& all = Game().Stickers();
    StickerPrototype& star =
        all.GetTheOnePrototype(Identifier("2"), all.GetTheOnePack(ILogicStickerPackPacks::DefaultNone));
    for (const char* const kind : {"WhiteCloudMinnow", "NeonDamsel", "BluespottedStingray"}) {
        const std::shared_ptr<Creature> fish = Fish(kind);
        GfxCreature& twin = TwinOf(*fish);
        auto& view = dynamic_cast<IDynamicThumbnailPlaceStickers&>(
            *twin.GetDynamicThumbnail(GetDynamicThumbnailUseCases::PlaceStickers));
        view.SetPrototype(&star);
        const platform::Rect side =
            dynamic_cast<GfxPureCreaturePrototype&>(*twin.CreaturePrototype()).fishData()->GetRectForThumb();
        // The longer side fills the view, and the shorter one takes its share: a fish of 4 by 2 is
        // seen as 1 by 0.5.
        const platform::Vector2 size(side.width, side.height), seen = size / std::max(side.width, side.height);
        for (const platform::Vector2 place : {platform::Vector2(0, 1), {0.25f, 0.5f}, {1, 0}}) {
            OneDownMovementInfoWithDelta finger;
            // Turns a place on the fish into a point in the view of 200 by 200. For the fish of 4
            // by 2, the place (0, 1) becomes (0.5 - 0.5 * 1, 0.5 + 0.5 * 0.5) * 200 = (0, 150).
            finger.ScreenPositionNow =
                (platform::Vector2(0.5f, 0.5f) + (place - platform::Vector2(0.5f, 0.5f)) * seen) * 200;
            view.Move(MoveSpecificationOnePointerDown({0, 0, 200, 200}, finger));
            const auto placement = view.GetPlacementData();
            EXPECT_EQ(twin.PersonalizationInformation().PlaceSticker(placement.get()), PersonalizeResults::Success);
            const platform::Vector2 stuck = twin.CustomFishSprites().back().position;
            EXPECT_LT((stuck - place).Length(), 0.01f) << kind;
        }
        // The three places above have used up what one fish may wear, so the number of places in
        // that loop must match the limit.
        EXPECT_EQ(twin.PersonalizationInformation().CanPlaceSticker(view.GetPlacementData().get()),
                  PersonalizeResults::ErrorMaximumReached);
        int timesPainted = 0;
        // Built from the saved bytes, as after loading a game. The count of 1 at the end shows
        // that reading doesn't cause a repaint, and that a reset of three stickers causes a single
        // one.
        GfxCreaturePersonlizationInformation again(twin.PersonalizationInformation().GetGfxData(),
                                                   Fn([&timesPainted] { ++timesPainted; }));
        EXPECT_EQ(again.CustomFishSprites(), twin.CustomFishSprites());
        EXPECT_EQ(again.ResetStickers(), PersonalizeResults::Success);
        EXPECT_EQ(timesPainted, 1);
    }
}

} // namespace
