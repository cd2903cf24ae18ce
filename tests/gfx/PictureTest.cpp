/*
 * Checks how small pictures reach those who show them without holding up a frame. The queue tests
 * add requests made of a target texture and the steps Load, Prepare and Draw, run frames, and then
 * look at which steps ran and what the target holds. The map and habitat tests use small displays
 * and images that remember what they were last given, so that the effect of each use and release
 * can be seen. Each test sets up its stage or world before it touches the queue or a picture.
 */
#include "contracts/containers/HabitatTypes.h"
#include "contracts/pictures/IDynamicThumbnail.h"
#include "engine/contract/tank/HabitatType.h"
#include "gfx/game/FixedPictures.h"
#include "gfx/pictures/GfxDynamicThumbnailHabitatMap.h"
#include "gfx/pictures/PictureQueue.h"
#include "platform/content/Content.h"
#include "platform/drawing/AssetKinds.h"
#include "platform/scene/World.h"
#include "support/core/BareUIContext.h"
#include "support/engine/EngineStage.h"
#include "support/gfx/GfxStage.h"
#include "support/platform/RecordingLog.h"
#include "support/platform/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace {

using namespace kt7;
using platform::Ref;
using platform::Texture2D;

// Four pixels fill the 2 x 2 texture, so a test can look at any one of them to recognise the
// colour.
Ref<Texture2D> Filled(platform::Color32 color) {
    const Ref<Texture2D> made = platform::New<Texture2D>(2, 2);
    made->SetPixels(std::vector<platform::Color32>(4, color));
    return made;
}

TEST(PictureQueueTest, DrawsOnePictureAFrameTheLatestFirst) {
    tests::EngineStage stage;
    PictureQueue& queue = PictureQueue::Get();
    std::vector<Ref<Texture2D>> targets;
    std::vector<int> drawn;
    for (int i = 0; i < 50; ++i) {
        targets.push_back(platform::New<Texture2D>(2, 2));
        // The index is captured by value, and it is also the red part of the colour. This shows
        // both the order of drawing and whether each picture went to its own target.
        queue.Add({.Target = targets.back(), .Load = {}, .Draw = [&drawn, i] {
                       drawn.push_back(i);
                       return Filled({uint8_t(i), 0, 0});
                   }});
    }
    // The request stays in the queue without a target. It must be passed over without costing a
    // frame: the three frames draw 49, 47 and 46.
    platform::DestroyNow(targets[48]); // released before it is drawn
    for (int frame = 1; frame <= 3; ++frame) {
        stage.Run();
        EXPECT_EQ(drawn.size(), static_cast<size_t>(frame));
    }
    EXPECT_EQ(drawn, (std::vector{49, 47, 46}));
    EXPECT_EQ(targets[47]->Pixels()[0], platform::Color32(47, 0, 0));
    // Three pictures are done and 46 are left, so 50 frames are more than enough. The total is 49
    // because number 48 is never drawn.
    stage.Run(50);
    EXPECT_EQ(drawn.size(), 49u);
    EXPECT_EQ(queue.Count(), 0);
}

// Drawing a new species would take longer than a frame, so its skin is painted in the frame before. Other work that
// takes long comes first.
TEST(PictureQueueTest, PreparesAPictureInTheFrameBefore) {
    tests::EngineStage stage;
    const Ref<Texture2D> target = platform::New<Texture2D>(2, 2);
    // The test itself holds one reference. A count above 1 during Draw proves that the queue still
    // holds what Prepare returned. If it let go in between, a skin that nobody else uses could be
    // lost before it is drawn.
    const auto skin = std::make_shared<const int>(1);
    std::string done;
    PictureQueue::Get().Add({.Target = target,
                             .Load = {},
                             .Prepare =
                                 [&] {
                                     done += "prepared ";
                                     return skin;
                                 },
                             .Draw =
                                 [&] {
                                     done += skin.use_count() > 1 ? "drawn" : "lost";
                                     return Filled({1, 2, 3});
                                 }});
    // Marks this frame as taken by other long work, so the queue must not even prepare. The next
    // frame then prepares, and the one after it draws.
    platform::World::Now().ClaimFrame();
    PictureQueue::Get().Work();
    EXPECT_EQ(done, "");
    stage.Run();
    EXPECT_EQ(done, "prepared ");
    stage.Run();
    EXPECT_EQ(done, "prepared drawn");
}

// Each frame replaces the target, as when a player drags through colours, so a picture that isn't
// drawn in its own frame is never drawn. This only works if the queue keeps the prepared skin
// alive beyond the request it was painted for.
TEST(PictureQueueTest, AFishStaysVisibleWhileThePlayerTriesColors) {
    tests::EngineStage stage;
    std::weak_ptr<const int> skin; // of a cache that is full and keeps only what is used
    const auto paint = [&]() -> std::shared_ptr<const void> {
        // Null means that there is nothing to prepare, and the picture can then be drawn in the
        // same frame.
        if (!skin.expired()) return nullptr;
        const auto painted = std::make_shared<const int>(1);
        skin = painted;
        return painted;
    };
    int drawn = 0;
    for (int frame = 0; frame < 20; ++frame) { // each shows other colours
        const Ref<Texture2D> target = platform::New<Texture2D>(2, 2);
        PictureQueue::Get().Add({.Target = target, .Load = {}, .Prepare = paint, .Draw = [&drawn] {
                                     ++drawn;
                                     return Filled({1, 2, 3});
                                 }});
        stage.Run();
        platform::DestroyNow(target);
    }
    // The first frame only paints, and its target is gone before the second. If the skin expired
    // later on, another frame would go into painting and the count would fall below 19.
    EXPECT_EQ(drawn, 19); // all but the first, whose frame painted the skin
}

// The display of the map may be replaced by another one. Each must show the current map.
TEST(HabitatMapTest, TheMapStaysFromOneDisplayToTheNext) {
    tests::EngineStage stage;
    // The map is empty at first and is set, and later destroyed, by the test. The other answers
    // are fixed values.
    struct Source final : IMapSource {
        platform::Vector2 RelativeDiverPosition() override { return {0.25f, 0.5f}; }
        platform::Vector2 DiverVector() override { return {1, 0}; }
        platform::Camera* DiverCamera() override { return nullptr; }
        Ref<platform::Texture> Minimap() override { return Ref<platform::Texture>(Map); }
        IDynamicThumbnailUIStates MapRotation() override { return IDynamicThumbnailUIStates::Rotation90FlipX; }
        int32_t PopulateCurrentHints(std::span<platform::Vector3>) override { return 0; }
        Ref<Texture2D> Map;
    };
    struct Display final : IDynamicThumbnailIApplier {
        void Apply(platform::Texture* textureOrNone) override { Shown = textureOrNone; }
        void Free() override { Shown = nullptr; }
        platform::Texture* Shown = nullptr;
    } first, second;
    const auto source = std::make_shared<Source>();
    GfxDynamicThumbnailHabitatMap map(source);
    map.Use(first);
    EXPECT_FALSE(first.Shown);
    source->Map = Filled({1, 2, 3});
    // Adding the second display must also update the first, which is still in use and got nothing
    // when it was added.
    map.Use(second); // the map was drawn meanwhile
    EXPECT_EQ(first.Shown, source->Map.Get());
    EXPECT_EQ(second.Shown, source->Map.Get());
    map.Release(first);
    map.Release(second);
    EXPECT_FALSE(second.Shown);
    // With no display left, the map must still be ready for the next one.
    map.Use(first);
    EXPECT_EQ(first.Shown, source->Map.Get());
    platform::DestroyNow(source->Map); // the habitat is loaded again
    // Asking for the position makes the map look at its source again. It must then take the
    // destroyed texture off the display, which holds only a plain pointer.
    map.Position();
    EXPECT_FALSE(first.Shown);
    map.Release(first);
}

// Decoding the picture would hold up the frame in which the list of habitats opens.
TEST(HabitatPictureTest, ImagesShowItOnceAWorkerHasReadIt) {
    tests::GfxStage stage;
    const IUIContext& ui = stage.Career().UIContext();
    // The three images ask at different times: one waits until the picture is read, one gives up
    // before that, and one comes when it is already there.
    struct Image final : IThumbnailImage {
        void ShowSprite(const platform::Sprite& sprite) override { Shown = sprite.Picture; }
        void SetLocalScale(float) override {}
        Ref<platform::Texture> Shown;
    } first, released, late;
    const auto picture = PictureOfHabitat(Shoalcore::PlaceOfHabitat(ILogicHabitatPrototypeHabitatTypes::Reef_RedSea));
    picture->Apply(ui, first);
    picture->Apply(ui, released);
    picture->Release(ui, released);
    EXPECT_FALSE(first.Shown);
    const platform::Sprite now = picture->GetSpriteUseWisely(ui, this); // waits for the picture
    ASSERT_TRUE(now.Picture);
    picture->Apply(ui, late);
    // A picture that is already read is shown within Apply, without a frame in between.
    EXPECT_EQ(late.Shown, now.Picture);
    // Images that were waiting are served when frames are played, not when the reading ends. The
    // released one must have been taken off the waiting list by then.
    stage.Play(0.1);
    EXPECT_EQ(first.Shown, now.Picture);
    EXPECT_FALSE(released.Shown);
    picture->ReleaseSpriteUseWisely(ui, this);
    for (Image* const image : {&first, &late}) picture->Release(ui, *image);
    EXPECT_FALSE(first.Shown);
}

// A loading thread may be short of memory. The picture must be there when its list is opened again.
TEST(HabitatPictureTest, OneThatCouldNotBeReadIsTriedAgain) {
    const tests::TemporaryFolder folder;
    const std::string file = "pictures/game/MyReef.png";
    // An empty file exists but can't be decoded, so the reading fails rather than the search for
    // the file.
    folder.Write(file, "");
    platform::World world({.ContentFolder = folder.Path()});
    // This world is made by hand without a stage, so the kinds of pictures have to be registered
    // before one is read.
    platform::AddPictureKinds(world.Content());
    struct Image final : IThumbnailImage {
        void ShowSprite(const platform::Sprite& sprite) override { Shown = sprite.Picture; }
        void SetLocalScale(float) override {}
        Ref<platform::Texture> Shown;
    } image;
    const tests::BareUIContext ui;
    const auto picture = FixedPictureInfo("MyReef");
    const tests::RecordingLog log; // the first reading fails
    for (const bool isReadable : {false, true}) {
        // The empty file is still there, and without the option to overwrite, copy_file would
        // throw.
        if (isReadable)
            std::filesystem::copy_file(platform::ContentSource::OfProgram() / "pictures/hand.png", folder.Path() / file,
                                       std::filesystem::copy_options::overwrite_existing);
        picture->Apply(ui, image);
        world.Frame(0.02);
        EXPECT_EQ(image.Shown != nullptr, isReadable);
        // The same picture object is used in both passes. Releasing it and playing a frame lets go
        // of the failed result, so the next Apply has to read the file again.
        picture->Release(ui, image);
        world.Frame(0.02);
    }
}

TEST(PictureQueueTest, FilesNeedNoDrawingAndFaultsDisturbNobody) {
    tests::EngineStage stage;
    PictureQueue& queue = PictureQueue::Get();
    const Ref<Texture2D> fromFile = platform::New<Texture2D>(2, 2), broken = platform::New<Texture2D>(2, 2);
    bool wasDrawn = false;
    // Load delivers a picture here, so Draw must be skipped.
    queue.Add({.Target = fromFile,
               .Load =
                   [] {
                       return Filled({0, 9, 0});
                   },
               .Draw = [&]() -> Ref<Texture2D> {
                   wasDrawn = true;
                   return nullptr;
               }});
    // Neither step delivers a picture. The request must still leave the queue, or it would be
    // tried again in each frame.
    queue.Add({.Target = broken, .Load = {}, .Draw = [] { return Ref<Texture2D>(); }});
    stage.Run(3);
    EXPECT_FALSE(wasDrawn);
    EXPECT_EQ(fromFile->Pixels()[3], platform::Color32(0, 9, 0));
    EXPECT_EQ(queue.Count(), 0);
}

} // namespace
