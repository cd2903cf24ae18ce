#include "engine/contract/CustomFishSprite.h"
#include "engine/contract/IFishLibrary.h"
#include "engine/contract/Single.h"
#include "engine/fish/N_BodyVisual.h"
#include "engine/fish/N_FinVisual.h"
#include "engine/fish/N_FishTextures.h"
#include "platform/content/Content.h"
#include "platform/drawing/Device.h"
#include "platform/drawing/Draw.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/FishTank.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace Shoalcore {
namespace {

using namespace platform;

// A real fish in its skin.
class LooksTest : public testing::Test {
public:
    static void SetUpTestSuite() {
        Device::Start({.Kind = DeviceKind::OffScreen, .Width = 8, .Height = 8, .Title = "", .StrictShaders = true});
    }
    static void TearDownTestSuite() { Device::Stop(); }

    N_Fish& Add(float size) {
        const auto species = Single<IFishLibrary>()->GetFishData("WhiteCloudMinnow");
        return dynamic_cast<N_Fish&>(*stage.Shc->CreateCreature(species.get(), stage.Tank, 1, size));
    }
    static std::vector<Ref<Material>> Skins(const N_Fish& fish) {
        return {fish.bodyVisual().material(), fish.finVisual()->material()};
    }

    tests::EngineStage stage{{.FishMaker = false}, [](SceneObject& root) {
                                 for (const char* package : {"templates/engine/14-species", "templates/engine/16-fish"})
                                     Instantiate(*World::Now().Files().Load<SceneObject>(package), &root.Transform());
                             }};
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
    const auto at = [&](float x, float y) {
        const RectInt pixel{static_cast<int>(x * static_cast<float>(overlay->Width())),
                            static_cast<int>(y * static_cast<float>(overlay->Height())), 1, 1};
        return ReadBack(dynamic_cast<const RenderTexture&>(*overlay), TextureFormat::Argb32, pixel)->Pixels()[0];
    };
    EXPECT_GT(at(0.5f, 0.5f).r, 0.5f);
    EXPECT_GT(at(0.5f, 0.5f).a, 0.9f);
    EXPECT_EQ(at(0.05f, 0.05f).a, 0);

    CustomFishSprite unknown = Heart; // from another player
    unknown.spriteIdx = 60000;
    fish.EnableCustomization({&unknown, 1});
    EXPECT_EQ(at(0.5f, 0.5f).a, 0);

    fish.EnableCustomization({});
    EXPECT_EQ(overlay, nullptr); // destroyed
    for (const Ref<Material>& skin : Skins(fish)) EXPECT_FALSE(skin->HasKeyword("IS_CUSTOMZIZED"));
}

TEST_F(LooksTest, NewColorsStartFromTheSpeciesOwn) {
    N_Fish& fish = Add(4);
    const Ref<Texture> own = fish.colorTexture();
    const RecolorData violet{.redReplace = {0.6f, 0.2f, 0.8f, 1}};
    fish.Recolor(5);
    const RecolorData drawn = *fish.recolorData();
    const Ref<Texture> first = fish.colorTexture();
    fish.Recolor(violet);
    EXPECT_EQ(first, nullptr);
    EXPECT_NE(fish.colorTexture(), own);
    EXPECT_EQ(fish.textures().baseColorTexture(), own);
    for (const Ref<Material>& skin : Skins(fish)) EXPECT_EQ(skin->Get<Ref<Texture>>("_MainTex"), fish.colorTexture());
    fish.Recolor(RecolorData{}); // neutral: stays as it is
    EXPECT_EQ(*fish.recolorData(), violet);
    fish.Recolor(5);
    EXPECT_EQ(*fish.recolorData(), drawn); // a seed is a set of colours
    fish.ResetColor();
    EXPECT_FALSE(fish.isRecolored());
    for (const Ref<Material>& skin : Skins(fish)) EXPECT_EQ(skin->Get<Ref<Texture>>("_MainTex"), own);
}

// A thousand changes in any order: each picture ends with its last use, and the fish's own ones with the fish.
TEST_F(LooksTest, NothingIsLeftBehind) {
    N_Fish& fish = Add(4);
    fish.MovePosition({});
    const Ref<Texture> own = fish.colorTexture();
    std::vector<Ref<Texture>> seen;
    std::vector<Ref<Material>> skins = Skins(fish);
    Random random(11);
    for (int i = 0; i < 1000; ++i) {
        const bool on = random.Int(0, 2) == 1;
        switch (random.Int(0, 11)) {
        case 0: fish.Pause(on); break;
        case 1: fish.SetIsEgg(on); break;
        case 2: fish.Hide(on); break;
        case 3: fish.SetSelected(on); break;
        case 4: fish.SetScale(random.Float(0.5f, 1.5f)); break;
        case 5: fish.MovePosition({random.Float(-20, 20), 0, 0}); break;
        case 6: fish.EnableCustomization({&Heart, on ? 1u : 0u}); break;
        case 7: fish.Recolor(i); break;
        case 8: fish.ResetColor(); break;
        case 9:
            fish.SetOptimizationLevel(on ? FishOptimizationLevel::NoAnimation : FishOptimizationLevel::Default);
            break;
        default:
            stage.Run(); // frees what was given up
            ASSERT_LE(std::ranges::count_if(seen, [](const Ref<Texture>& one) { return one != nullptr; }), 2) << i;
        }
        for (const char* picture : {"_MainTex", "_CustomTex"})
            if (const Ref<Texture> now = skins[0]->Get<Ref<Texture>>(picture);
                now && now != own && std::ranges::find(seen, now) == seen.end())
                seen.push_back(now);
    }
    EXPECT_GT(seen.size(), 50u);
    stage.Tank->RemoveCreature(fish);
    stage.Run(2);
    for (const Ref<Texture>& one : seen) EXPECT_EQ(one, nullptr);
    for (const Ref<Material>& one : skins) EXPECT_EQ(one, nullptr);
    EXPECT_NE(own, nullptr); // others of its kind may come
}

} // namespace
} // namespace Shoalcore
