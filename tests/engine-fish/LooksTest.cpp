/*
 * Checks how finished fish look and behave: stickers, new colours, fins that fold under a stone,
 * and long random series of state changes. One off-screen device serves the whole suite, while
 * each test gets a new stage with its own world. A test creates a fish on that stage, changes it,
 * runs frames where the effect needs time, and then reads materials, textures, meshes or rigid
 * bodies. Many checks rely on a Ref comparing equal to null once its object is destroyed, so a Ref
 * kept from earlier shows whether a texture or material was freed.
 */
#include "engine/contract/animals/CustomFishSprite.h"
#include "engine/contract/animals/IFishLibrary.h"
#include "engine/contract/scene/Single.h"
#include "engine/fish/N_BodyVisual.h"
#include "engine/fish/N_FinVisual.h"
#include "engine/fish/N_FishTextures.h"
#include "platform/content/Content.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Device.h"
#include "platform/drawing/Draw.h"
#include "platform/drawing/Mesh.h"
#include "platform/physics/Collider.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/FishTank.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <optional>

namespace Shoalcore {
namespace {

using namespace platform;

// Creates real fish with their textures. An error that is logged while the world is destroyed fails the test.
class LooksTest : public testing::Test {
public:
    static void SetUpTestSuite() {
        Device::Start({.Kind = DeviceKind::OffScreen, .Width = 8, .Height = 8, .Title = "", .StrictShaders = true});
    }
    static void TearDownTestSuite() { Device::Stop(); }

    void SetUp() override {
        stage.emplace(tests::StageSettings{.FishMaker = false}, [](SceneObject& root) {
            for (const char* package : {"templates/engine/14-species", "templates/engine/16-fish"})
                Instantiate(*World::Now().Content().Load<SceneObject>(package), &root.Transform());
        });
        // Taken by reference, so that the smaller sizes reach the loaded config itself. This must
        // happen before a test creates its fish, whose textures are painted at these sizes.
        TextureGeneratorConfig& small =
            World::Now().Content().Find<FishGeneratorConfig>("Default")->textureGeneratorConfig;
        small.colorTexSize = small.bumpTexSize = small.reflectionTexSize = 256;
    }
    void TearDown() override {
        // The log must exist before the stage is destroyed and outlive that destruction, or errors
        // from it would go unnoticed. For the same reason the stage is reset here and not left to
        // the fixture's destructor.
        const tests::RecordingLog log;
        stage.reset();
        for (const auto& line : log.Lines()) ADD_FAILURE() << line.text;
    }

    // The cast to a reference throws if the library's species yields another kind of creature, so
    // a test can't go on with a wrong object.
    N_Fish& Add(float size) {
        const auto species = Single<IFishLibrary>()->GetFishData("WhiteCloudMinnow");
        return dynamic_cast<N_Fish&>(*stage->Shc->CreateCreature(species.get(), stage->Tank, 1, size));
    }
    // Body and fins have separate materials, and a change of look has to reach both. The body
    // comes first; StatesDontUndoEachOther relies on that when it reads textures from index 0.
    static std::vector<Ref<Material>> Skins(const N_Fish& fish) {
        return {fish.bodyVisual().material(), fish.finVisual()->material()};
    }

    // Optional, so that SetUp can build the stage and TearDown can choose the moment of its end.
    std::optional<tests::EngineStage> stage;
};

const CustomFishSprite Heart{.spriteIdx = 1, .position = {0.5f, 0.5f}, .size = 0.5f};

TEST_F(LooksTest, StickersLieOnTheSkinUntilTheyAreTakenOff) {
    N_Fish& fish = Add(4);
    fish.EnableCustomization({&Heart, 1});
    const Ref<Texture> overlay = fish.bodyVisual().material()->Get<Ref<Texture>>("_CustomTex");
    ASSERT_NE(overlay, nullptr);
    EXPECT_EQ(overlay->Width(), fish.colorTexture()->Width());
    for (const Ref<Material>& skin : Skins(fish)) {
        EXPECT_TRUE(skin->HasKeyword("IS_CUSTOMZIZED"));
        EXPECT_EQ(skin->Get<Ref<Texture>>("_CustomTex"), overlay);
    }
    // Reads a single pixel at a relative place: with a width of 256, x = 0.5 gives column 128.
    // Both numbers must stay below 1, or the pixel lies outside the picture. The colour is copied
    // before the temporary texture is destroyed.
    const auto at = [&](float x, float y) {
        const RectInt pixel{static_cast<int>(x * static_cast<float>(overlay->Width())),
                            static_cast<int>(y * static_cast<float>(overlay->Height())), 1, 1};
        const Ref<Texture2D> read =
            ReadBack(dynamic_cast<const RenderTexture&>(*overlay), TextureFormat::Argb32, pixel);
        const Color color = read->Pixels()[0];
        Destroy(read);
        return color;
    };
    EXPECT_GT(at(0.5f, 0.5f).r, 0.5f);
    EXPECT_GT(at(0.5f, 0.5f).a, 0.9f);
    EXPECT_EQ(at(0.05f, 0.05f).a, 0);

    CustomFishSprite unknown = Heart; // another player could send a sticker whose picture doesn't exist
    unknown.spriteIdx = 60000;
    // The old overlay is read again afterwards, so it has to be reused here, not replaced. An
    // alpha of 0 in the middle also shows that the heart was wiped before the new list was drawn.
    fish.EnableCustomization({&unknown, 1});
    EXPECT_EQ(at(0.5f, 0.5f).a, 0);

    fish.EnableCustomization({});
    EXPECT_EQ(overlay, nullptr); // was freed
    for (const Ref<Material>& skin : Skins(fish)) EXPECT_FALSE(skin->HasKeyword("IS_CUSTOMZIZED"));
}

TEST_F(LooksTest, NewColorsStartFromTheSpeciesOwn) {
    N_Fish& fish = Add(4);
    const Ref<Texture> own = fish.colorTexture();
    const RecolorData violet{.redReplace = {0.6f, 0.2f, 0.8f, 1}};
    fish.Recolor(5);
    // A copy, because the next call of Recolor replaces the fish's data. It is compared below with
    // a second draw from seed 5.
    const RecolorData drawn = *fish.recolorData();
    const Ref<Texture> first = fish.colorTexture();
    fish.Recolor(violet);
    // No frame has run since the second recolouring, so the first copy must be freed at once. The
    // species' own texture must survive, as ResetColor goes back to it.
    EXPECT_EQ(first, nullptr);
    EXPECT_NE(fish.colorTexture(), own);
    EXPECT_EQ(fish.textures().baseColorTexture(), own);
    for (const Ref<Material>& skin : Skins(fish)) EXPECT_EQ(skin->Get<Ref<Texture>>("_MainTex"), fish.colorTexture());
    fish.Recolor(RecolorData{}); // neutral colours are ignored
    EXPECT_EQ(*fish.recolorData(), violet);
    fish.Recolor(5);
    EXPECT_EQ(*fish.recolorData(), drawn); // the same seed gives the same colours
    fish.ResetColor();
    EXPECT_FALSE(fish.isRecolored());
    for (const Ref<Material>& skin : Skins(fish)) EXPECT_EQ(skin->Get<Ref<Texture>>("_MainTex"), own);
}

// Long fins feel a stone above them. They fold down within 1.5 seconds, and rise again when it is gone. They also do so
// after the fish was too far away to be animated.
TEST_F(LooksTest, FinsFoldUnderAStone) {
    const auto species = Single<IFishLibrary>()->GetFishData("NeonDamsel");
    // Changes the species, so it has to come before the fish is built from it.
    GrowVeils(*species);
    auto& fish = dynamic_cast<N_Fish&>(*stage->Shc->CreateCreature(species.get(), stage->Tank, 1, 10));
    fish.MoveRotation({});
    fish.MovePosition({});
    SetCourse(fish, {-1, 0, 0}, 0.001f);
    // Fins only move while a camera sees them.
    Create("Eye").Add<Camera>().Transform().SetPosition({5, 0, -40});
    // Height of the highest fin point above the fish. The mesh holds world positions, hence the
    // subtraction. The search starts at 0, so points below world height 0 don't count; the fish is
    // therefore placed at the origin.
    const auto height = [&fish] {
        float most = 0;
        for (const Vector3 point : fish.FinMesh()->Positions()) most = Max(most, point.y);
        return most - fish.Transform().Position().y;
    };
    fish.SetOptimizationLevel(FishOptimizationLevel::NoAnimation);
    stage->Run(5);
    fish.SetOptimizationLevel(FishOptimizationLevel::Default);
    stage->Run(60);
    const float spread = height();
    SceneObject& stone = Create("Stone");
    stone.SetLayer(stage->Shc->Layers().selectableDecoPhyLayer);
    stone.Add<BoxCollider>().SetSize({30, 1, 10});
    // The stone is 1 high, so its underside is half a unit below its centre. With a spread of 10
    // the centre is at 9 and the underside at 8.5, which is also the limit that the folded fins
    // must stay below.
    stone.Transform().SetPosition(fish.Transform().Position() + AxisY * (spread * 0.9f));
    stage->Run(90);
    const float folded = height();
    EXPECT_LT(folded, spread * 0.85f);
    DestroyNow(&stone);
    stage->Run(120);
    // At least 70 percent of the lost height must come back: with a spread of 10 and 8 when
    // folded, the fins must rise above 9.4.
    EXPECT_GT(height(), folded + (spread - folded) * 0.7f);
}

// Straightens the fish and returns the places of its body segments in the fish's own frame.
std::vector<Vector3> RestShape(N_Fish& fish) {
    // This changes the fish's pose. The places are then converted to the fish's frame, so that
    // shapes taken before and after moving, turning or scaling can be compared.
    fish.ragdoll().SetToNullPos();
    std::vector<Vector3> places;
    for (int bone = N_FishRagdoll::Head; bone < fish.ragdoll().extBoneStartIdx(); ++bone)
        places.push_back(fish.Transform().PointToLocal(fish.ragdoll().bones()[static_cast<size_t>(bone)]->Position()));
    return places;
}

// Makes a thousand changes in random order. How the body behaves must depend on its present settings alone. A texture
// must be freed after its last use, and the fish's own textures with the fish.
TEST_F(LooksTest, StatesDontUndoEachOther) {
    const auto species = Single<IFishLibrary>()->GetFishData("WhiteCloudMinnow");
    N_Fish& fish = dynamic_cast<N_Fish&>(*stage->Shc->CreateCreature(species.get(), 1, 4));
    const N_FishRagdoll& body = fish.ragdoll();
    const RigidBody& head = body.headRigidbody();
    const SceneObject& fins = fish.finVisual()->finAnimator()->Owner();
    EXPECT_TRUE(head.Kinematic()); // it has no place yet
    EXPECT_FALSE(head.Collides());
    const std::vector<Vector3> rest = RestShape(fish), skin = fish.BodyMesh()->Positions();
    const Ref<Texture> own = fish.colorTexture();
    std::vector<Ref<Texture>> seen;
    // Fetched once and used to the end, so the fish must keep the same material objects through
    // all changes.
    std::vector<Ref<Material>> skins = Skins(fish);
    // These flags are the test's own model of the fish. Each case updates them together with the
    // fish, and the checks after the switch derive the expected state from them, whatever the
    // order of the changes was.
    bool placed = false, paused = false, egg = false, hidden = false, stiff = false, selected = false;
    // A fixed seed repeats the same series in each run, so the step number in a failure message
    // leads back to the same change.
    Random random(11);
    for (int i = 0; i < 1000; ++i) {
        const bool on = random.Int(0, 2) == 1;
        switch (random.Int(0, 14)) {
        case 0: fish.Pause(paused = on); break;
        case 1: fish.SetIsEgg(egg = on); break;
        case 2: fish.Hide(hidden = on); break;
        case 3: fish.SetSelected(selected = on); break;
        case 4: fish.SetScale(random.Float(0.5f, 1.5f)); break;
        case 5:
            fish.MovePosition({random.Float(-20, 20), 0, 0});
            placed = true;
            break;
        case 6:
            fish.ResetPosition();
            placed = true;
            break;
        case 7: fish.EnableCustomization({&Heart, on ? 1u : 0u}); break;
        case 8: fish.Recolor(i); break;
        case 9: fish.ResetColor(); break;
        case 10: fish.SetSickness(random.Float(-1, 2)); break;
        case 11:
            stiff = on;
            fish.SetOptimizationLevel(on ? FishOptimizationLevel::NoAnimation : FishOptimizationLevel::Default);
            break;
        case 12:
            // Fins must vanish with their fish. After it is active again, the check below the
            // switch makes sure that they reappear only if the fish isn't hidden.
            fish.Owner().SetActive(false);
            ASSERT_FALSE(fins.Active()) << i;
            fish.Owner().SetActive(true);
            break;
        default:
            stage->Run(); // frees textures that are no longer used
            // Two may be alive: the present recoloured skin and the present sticker overlay. The
            // species' own texture is never put into this list.
            ASSERT_LE(std::ranges::count_if(seen, [](const Ref<Texture>& one) { return one != nullptr; }), 2) << i;
        }
        ASSERT_EQ(fins.Active(), !hidden) << i;
        // Pausing stops the head from moving but leaves its collisions on, which is why the next
        // check doesn't mention it. The tail also stops colliding while the fish isn't animated.
        ASSERT_EQ(head.Kinematic(), !placed || paused || egg || hidden) << i;
        ASSERT_EQ(head.Collides(), placed && !egg && !hidden) << i;
        ASSERT_EQ(body.tailRigidbody().Collides(), placed && !egg && !hidden && !stiff) << i;
        for (const Ref<Material>& one : skins) {
            ASSERT_EQ(one->HasPass("Always"), selected) << i;
            ASSERT_EQ(one->HasKeyword("SICK"), fish.sickness() > 0.01f) << i;
            ASSERT_EQ(one->Get<Ref<Texture>>("_MainTex"), fish.colorTexture()) << i;
        }
        for (const char* picture : {"_MainTex", "_CustomTex"})
            if (const Ref<Texture> now = skins[0]->Get<Ref<Texture>>(picture);
                now && now != own && std::ranges::find(seen, now) == seen.end())
                seen.push_back(now);
    }
    // Guards the test itself: with few textures seen, the checks for freed ones would prove
    // little.
    EXPECT_GT(seen.size(), 50u);
    fish.SetOptimizationLevel(FishOptimizationLevel::NoAnimation);
    fish.SetOptimizationLevel(FishOptimizationLevel::Default); // both in one frame: nothing may change
    stage->Run(3);
    EXPECT_TRUE(fish.bodyVisual().IsAnimated());
    fish.Pause(true);
    const std::vector<Vector3> after = RestShape(fish);
    for (size_t i = 0; i < rest.size(); ++i) EXPECT_LT(Distance(after[i], rest[i]), 1e-4f) << i;
    EXPECT_EQ(fish.BodyMesh()->Positions(), skin);
    Destroy(&fish.Owner());
    // Destroy takes effect later, unlike DestroyNow, so frames must run first. The references to
    // the fish and its parts are invalid from then on; only the Refs may still be examined.
    stage->Run(2);
    for (const Ref<Texture>& one : seen) EXPECT_EQ(one, nullptr);
    for (const Ref<Material>& one : skins) EXPECT_EQ(one, nullptr);
    EXPECT_NE(own, nullptr); // kept for other fish of the species
}

} // namespace
} // namespace Shoalcore
