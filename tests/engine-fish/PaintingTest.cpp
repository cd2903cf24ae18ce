/*
 * Checks how fish skins are painted, from single markings, fills and effects up to whole fish, and
 * how the data behind them is varied and merged. Most painting tests fill a PartScene with meshes
 * and materials, render it into a RenderTexture and read single pixels back through At. The
 * fixture needs the device before its world, and shrinks the textures before fish are built. The
 * last tests handle data only and need neither device nor world.
 */
#include "core/ui/CoreTypes.h"
#include "engine/RegisterTypes.h"
#include "engine/base/FishGeneratorConfig.h"
#include "engine/fish/N_FishTextures.h"
#include "engine/fish/body/FishConstructor.h"
#include "engine/fish/textures/CreatureFills.h"
#include "engine/fish/textures/DrawToTexture.h"
#include "engine/fish/textures/PartScene.h"
#include "engine/fish/textures/PatternManager.h"
#include "engine/fish/textures/TexFillBuilder.h"
#include "engine/maths/SeededRandom.h"
#include "platform/content/Content.h"
#include "platform/drawing/Device.h"
#include "platform/host/Packages.h"
#include "platform/scene/World.h"
#include "support/engine/PlainFish.h"
#include "support/engine/StillFish.h"

#include <gtest/gtest.h>

namespace Shoalcore {
namespace {

using FishTextureGenerator::GetMaterial;
using FishTextureGenerator::MaterialType;
using platform::Color;
using platform::Ref;
using platform::RenderTexture;
using platform::Vector2;
using platform::Vector3;

class PaintingTest : public testing::Test {
public:
    static void SetUpTestSuite() {
        platform::Device::Start(
            {.Kind = platform::DeviceKind::OffScreen, .Width = 8, .Height = 8, .Title = "", .StrictShaders = true});
    }
    static void TearDownTestSuite() { platform::Device::Stop(); }

    // The types are registered before the config is looked up by type and name. The sizes are
    // written through a reference and so hold for all fish built in this world.
    PaintingTest() : world({.Seed = 1, .ContentFolder = CONTENT_FOLDER}) {
        AddPackages(world);
        kt7::RegisterCoreTypes(world.Content());
        RegisterEngineTypes(world.Content());
        TextureGeneratorConfig& small = world.Content().Find<FishGeneratorConfig>("Default")->textureGeneratorConfig;
        small.colorTexSize = small.bumpTexSize = small.reflectionTexSize = 256;
    }

    // Starts from the same seed each time, so two calls for an unchanged species choose alike.
    static CreatureFills FillsOf(const FishData& species) {
        SeededRandom random(1);
        return {species, random};
    }
    // Takes relative coordinates below 1 and rounds down to a pixel: 0.3 of a picture 100 wide is
    // column 30.
    static Color At(const Ref<RenderTexture>& picture, float x, float y) {
        const platform::RectInt pixel{static_cast<int>(x * static_cast<float>(picture->Width())),
                                      static_cast<int>(y * static_cast<float>(picture->Height())), 1, 1};
        return ReadBack(*picture, platform::TextureFormat::Argb32, pixel)->Pixels()[0];
    }

    platform::World world;
};

// A macro, so that a failure names the line of the test. Alpha isn't compared. The tolerance of
// 0.02 is about five steps of an 8-bit channel. The arguments mustn't use variables called f or w,
// because the macro's own would hide them.
#define EXPECT_COLOR(found, wanted)                                                                                    \
    do {                                                                                                               \
        const Color f = found, w = wanted;                                                                             \
        EXPECT_NEAR(f.r, w.r, 0.02f);                                                                                  \
        EXPECT_NEAR(f.g, w.g, 0.02f);                                                                                  \
        EXPECT_NEAR(f.b, w.b, 0.02f);                                                                                  \
    } while (false)

TEST_F(PaintingTest, MarkingsBlendAsTheyShould) {
    const Color ground{0.5f, 0.4f, 0.2f}, paint{0.8f, 0.2f, 0.4f, 0.5f};
    // The red channel shows the formulas, with ground 0.5, paint 0.8 and alpha 0.5. Default mixes
    // to 0.25 + 0.4 = 0.65. Add gives 0.5 + 0.4 = 0.9. SoftAdd adds only to what is missing to 1:
    // 0.5 + 0.5 * 0.4 = 0.7. Mult scales the ground by a factor between 1 and the paint: 0.5 * 0.9
    // = 0.45.
    const struct {
        BlendMode mode;
        Color wanted;
    } cases[] = {
        {BlendMode::Default, {0.65f, 0.3f, 0.3f}},  {BlendMode::Add, {0.9f, 0.5f, 0.4f}},
        {BlendMode::SoftAdd, {0.7f, 0.46f, 0.36f}}, {BlendMode::Mult, {0.45f, 0.24f, 0.14f}},
        {BlendMode::AlphaInverted, ground}, // draws nothing, as the pattern is opaque everywhere
    };
    for (const auto& c : cases) {
        PartScene scene(FishTextureType::Color);
        scene.SetClearColor(ground);
        Ref<platform::Material> material = GetMaterial(MaterialType::PatternColor, c.mode);
        const SourceTextureData& solid = *PatternManager::Instance()->GetData(DefaultPatternIndex);
        solid.SetAll(*material);
        TextureMesh quad{{{0, 0, 0}, {1, 0, 0}, {1, 1, 0}, {0, 1, 0}},
                         {{0, 0, 1}, {1, 0, 1}, {1, 1, 1}, {0, 1, 1}},
                         std::vector<Color>(4, paint),
                         {0, 1, 2, 0, 2, 3}};
        // The quad's coordinates span the whole pattern and must be converted to where the pattern
        // really lies. This has to happen before the quad is moved into the scene.
        for (Vector3& uvw : quad.coordinates) uvw = solid.TransformUV(uvw);
        scene.Add(std::move(quad), std::move(material));
        const Ref<RenderTexture> picture = platform::New<RenderTexture>(16, 16);
        scene.Render(*picture);
        SCOPED_TRACE(platform::EnumName(c.mode));
        EXPECT_COLOR(At(picture, 0.5f, 0.5f), c.wanted);
    }
}

// A ridge must be equally steep in the normal map at all picture sizes, and however the marking is turned.
TEST_F(PaintingTest, ReliefIsAlikeAtAllSizesAndTurns) {
    const std::shared_ptr<FishData> species = PlainFish();
    species->PrepareAfterLoad();
    const auto slopeAt = [&](int size, bool turned) {
        StencilTexAndFillAggregate ridge;
        ridge.points = {Vector2(0, 0.4f), Vector2(1, 0.4f), Vector2(1, 0.6f), Vector2(0, 0.6f)};
        // Starting the outline two corners later covers the same strip but turns the pattern by
        // half a turn. The relief must not turn with it, or the slope would change its sign.
        if (turned) std::rotate(ridge.points.begin(), ridge.points.begin() + 2, ridge.points.end());
        ridge.bumpSTAF = StencilTexAndFill{GillPatternIndex, 0, -1, {1, 0.5f, 0.5f, 1}, {}};
        PartScene scene(FishTextureType::Bump);
        // The colour of a flat surface in a normal map. Green minus 0.5 is therefore the slope
        // along y, and the point at 0.2, outside the strip, must still be flat.
        scene.SetClearColor({0.5f, 0.5f, 1});
        scene.Add(GetPlacementMesh(*species, ridge, FishTextureType::Bump, {}),
                  GetPlacementMaterial(FillsOf(*species), ridge, FishTextureType::Bump, {}, BlendMode::Default));
        const Ref<RenderTexture> picture = platform::New<RenderTexture>(size, size);
        scene.Render(*picture);
        EXPECT_NEAR(At(picture, 0.5f, 0.2f).g, 0.5f, 0.01f);
        // The strip's middle is at 0.5 and its edge at 0.6. Rounded down, 0.551 gives pixel 141 of
        // 256, 282 of 512 and 564 of 1024, which is the same relative place, so the slopes can be
        // compared.
        return At(picture, 0.5f, 0.551f).g - 0.5f; // on the ridge's upper slope
    };
    const float slope = slopeAt(512, false);
    // Without a clear slope here, the comparisons below would also pass for a flat picture.
    EXPECT_GT(slope, 0.02f);
    EXPECT_NEAR(slopeAt(512, true), slope, 0.01f);
    EXPECT_NEAR(slopeAt(256, false), slope, 0.015f);
    EXPECT_NEAR(slopeAt(1024, false), slope, 0.015f);
}

// Applies each effect to a disc: once in a plain colour, once filled with a pattern.
TEST_F(PaintingTest, EffectsChangeTheEdge) {
    const std::shared_ptr<FishData> species = PlainFish();
    TexFill filled;
    filled.useFillTexture = true;
    filled.texIdx = PatternId::Of("solid");
    filled.backgroundColor = filled.textureColor = {1, 0, 0};
    // Fill 0 is a solid red pattern, and fill -1 uses the marking's own red. Both ways must give
    // the same picture, so the loop below checks them against the same numbers.
    species->fillPatterns = {filled};
    const auto paint = [&](int fill, const EffectSettings& effects) {
        StencilTexAndFillAggregate disc;
        disc.points = {Vector2(0.2f, 0.2f), Vector2(0.8f, 0.2f), Vector2(0.8f, 0.8f), Vector2(0.2f, 0.8f)};
        disc.colorSTAF = StencilTexAndFill{PatternId::Of("disc"), 0, fill, {1, 0, 0, 1}, effects};
        PartScene scene(FishTextureType::Color);
        scene.SetClearColor(platform::Black);
        scene.Add(GetPlacementMesh(*species, disc, FishTextureType::Color, {}),
                  GetPlacementMaterial(FillsOf(*species), disc, FishTextureType::Color, {}, BlendMode::Default));
        const Ref<RenderTexture> picture = platform::New<RenderTexture>(200, 200);
        scene.Render(*picture);
        return picture;
    };
    for (const int fill : {-1, 0}) {
        // The disc's edge lies between 0.76 and 0.796. The second point is outside the disc but
        // still within the marking's outline, which ends at 0.8, so an outline effect can be drawn
        // there.
        const float inside = 0.5f + 0.26f, beyond = 0.5f + 0.296f;
        EffectSettings effects;
        Ref<RenderTexture> picture = paint(fill, effects);
        EXPECT_COLOR(At(picture, 0.5f, 0.5f), Color(1, 0, 0));
        EXPECT_COLOR(At(picture, inside, 0.5f), Color(1, 0, 0));
        EXPECT_COLOR(At(picture, beyond, 0.5f), Color(0, 0, 0));
        effects.transparency = 0.5f;
        EXPECT_COLOR(At(paint(fill, effects), 0.5f, 0.5f), Color(0.5f, 0, 0));
        // Assigning a new set of values resets the fields that aren't named, so each effect is
        // tested alone and the transparency from above is gone.
        effects = {.color = {0, 0, 1}, .outlineSize = 0.06f};
        EXPECT_GT(At(paint(fill, effects), beyond, 0.5f).b, 0.8f);
        effects = {.blurSize = 0.1f};
        // The blur must lower the red just inside the edge without removing it.
        const float blurred = At(paint(fill, effects), inside, 0.5f).r;
        EXPECT_TRUE(blurred > 0.3f && blurred < 0.95f) << blurred;
        effects = {.noisePower = 1};
        EXPECT_LT(At(paint(fill, effects), 0.5f, 0.5f).r, 0.98f);
    }
}

// The stripes of the fill are horizontal; turned by a quarter, they are vertical.
TEST_F(PaintingTest, FillsRepeatAndTurn) {
    const std::shared_ptr<FishData> species = PlainFish();
    species->PrepareAfterLoad();
    // A reference into the species, so the changes below, including the turn inside the loop,
    // apply to the fish that is painted. The fills are made after the turn is set for that reason.
    TexFill& fill = species->fillPatterns[0];
    fill.useFillTexture = true;
    fill.texIdx = PatternId::Of("line");
    fill.backgroundColor = platform::Black;
    fill.textureColor = platform::White;
    fill.size = {0.25f, 0.25f};
    const FishConstructor skin(*species);
    for (const bool turned : {false, true}) {
        fill.orientation = turned ? Orientation::Rotate90 : Orientation::Default;
        TextureData data;
        data.baseFillIdx = 0;
        const CreatureFills fills = FillsOf(*species);
        const PartScene scene =
            PartPainter(*species, skin, fills).Paint(FishTextureType::Color, data, {}, PartKind::Plain);
        const Ref<RenderTexture> picture = platform::New<RenderTexture>(256, 256);
        scene.Render(*picture);
        // One repeat is 0.25 high, so 0.375 is the middle of a stripe's field (0.25 + 0.125) and
        // 0.5 is the border between two. The second pair has the coordinates swapped. For
        // horizontal stripes its points lie in one row and must look alike; after the turn the
        // pairs change roles.
        const float across = At(picture, 0.3f, 0.375f).r, between = At(picture, 0.3f, 0.5f).r;
        const float along = At(picture, 0.375f, 0.3f).r, aside = At(picture, 0.5f, 0.3f).r;
        EXPECT_GT(turned ? along : across, 0.9f);
        EXPECT_LT(turned ? aside : between, 0.1f);
        EXPECT_NEAR(turned ? across : along, turned ? between : aside, 0.05f);
    }
}

TEST_F(PaintingTest, DecorationsGetNoBareSeams) {
    const Ref<platform::Mesh> half = platform::New<platform::Mesh>();
    half->SetPositions({{0, 0, 0}, {0.5f, 0, 0}, {0.5f, 1, 0}, {0, 1, 0}});
    half->SetColors(std::vector<Color>(4, {0, 1, 0}));
    half->SetTriangles({0, 1, 2, 0, 2, 3});
    const Ref<platform::Material> plain = GetMaterial(MaterialType::JustColor);
    // The mesh fills the left half, columns 0 to 31. The point at 0.53 is column 33, just beyond
    // it, and gets the green only if the edge is spread outwards.
    const auto beside = [&](bool dilate) {
        return At(FishTextureGenerator::RenderToDecoTexture(64, 64, {0, 0, 0, 0}, *half, plain, dilate), 0.53f, 0.5f).g;
    };
    EXPECT_EQ(beside(false), 0);
    EXPECT_GT(beside(true), 0.9f);
}

TEST_F(PaintingTest, HiddenAndUnknownMarkingsShowNothing) {
    const std::shared_ptr<FishData> species = PlainFish();
    StencilTexAndFillAggregate marking;
    marking.colorSTAF = StencilTexAndFill{DefaultPatternIndex, 0, -1, platform::White, {}};
    EXPECT_TRUE(GetPlacementMesh(*species, marking, FishTextureType::Color, {}).IsEmpty()); // it has no outline yet
    marking.points = {Vector2(0, 0), Vector2(1, 0), Vector2(1, 1), Vector2(0, 1)};
    const TextureMesh mesh = GetPlacementMesh(*species, marking, FishTextureType::Color, {});
    ASSERT_EQ(mesh.coordinates.size(), 4u);
    for (const Vector3 uvw : mesh.coordinates) EXPECT_FLOAT_EQ(uvw.z, 2);
    // A pattern that can't be found must give an empty mesh, not an error. The same holds for the
    // bump picture, for which this marking has no entry.
    marking.colorSTAF->stencilTexIdx = {12345};
    EXPECT_TRUE(GetPlacementMesh(*species, marking, FishTextureType::Color, {}).IsEmpty());
    EXPECT_TRUE(GetPlacementMesh(*species, marking, FishTextureType::Bump, {}).IsEmpty());
}

// Painting a fish and building its body must stay cheap, and return all temporary textures: for all species of the game
// and for two simple bodies.
TEST_F(PaintingTest, ALookStaysCheapAndGivesAllBack) {
    std::vector<std::shared_ptr<FishData>> all;
    for (FishData* species : world.Content().All<FishData>()) all.push_back(HoldSpecies(*species));
    all.push_back(FlatFish());
    all.push_back(TallFish());
    // Only the last body, the tall one, gets soft fins and gills.
    AddSoftFins(*all.back());
    AddGills(*all.back(), 3);
    for (const std::shared_ptr<FishData>& species : all) {
        // Closes the previous frame, so that the counts read after the next one cover this fish
        // and not the pixels read back for the fish before.
        world.Frame(1.0 / 60);
        const tests::StillFish fish(*species, species->realSizeInCm);
        world.Frame(1.0 / 60);
        const platform::FrameCounts counts = platform::Device::Counts();
        EXPECT_EQ(counts.Temporaries, 0) << species->Name;
        EXPECT_LE(counts.Passes, 60) << species->Name;
        EXPECT_LE(counts.Draws, 400) << species->Name;
        // The mesh stores three indices for each triangle.
        EXPECT_LE(fish.Body->Triangles().size() / 3, 5200u) << species->Name;
        EXPECT_GT(At(fish.Skin.colorTexture, 0.1f, 0.9f).a, 0.99f) << species->Name; // the body is opaque
        // A normal that isn't finite would come from a degenerate triangle, for instance one
        // without area.
        for (const platform::Vector3& normal : fish.Body->Normals()) ASSERT_TRUE(std::isfinite(normal.Length()));
    }
}

// A horn in the middle of the head must have its ridge exactly in the middle, or one could look into it from above.
TEST_F(PaintingTest, AHornIsClosedAbove) {
    FishData& species = *world.Content().Find<FishData>("BluespineUnicornfish");
    const tests::StillFish fish(species, 100, 1, false);
    int free = 0;
    for (float x = 1; x < 7; ++x) { // in front of the forehead
        // A height of 0 marks that nothing was found yet. Only vertices higher than 14 are
        // accepted, so a slice without any keeps the 0 and is skipped below.
        Vector3 ridge{0, 0, 100};
        for (const Vector3 vertex : fish.Body->Positions())
            if (std::fabs(vertex.x + species.bodyRotateCenterX - x) < 1 && vertex.y > platform::Max(ridge.y, 14.0f))
                ridge = vertex;
        if (ridge.y <= 0) continue;
        ++free;
        EXPECT_NEAR(ridge.z, 0, 0.01f) << x;
    }
    // At least three of the six slices must contain part of the horn, or the loop would pass
    // without having tested anything.
    EXPECT_GT(free, 2);
}

TEST_F(PaintingTest, ASeedGivesOneLook) {
    FishData& species = *world.Content().Find<FishData>("NeonDamsel");
    // Each call builds a new fish and returns a copy of its pixels, so nothing is shared between
    // the looks but the species. Building the second fish from seed 1 must not be influenced by
    // the first.
    const auto colorOf = [&](int seed) {
        const tests::StillFish fish(species, 8, seed);
        return ReadBack(*fish.Skin.colorTexture, platform::TextureFormat::Argb32)->Pixels();
    };
    const auto first = colorOf(1);
    EXPECT_EQ(first, colorOf(1));
    EXPECT_NE(first, colorOf(2));
}

TEST_F(PaintingTest, StickersLieWhereTheyArePut) {
    const Ref<RenderTexture> picture = platform::New<RenderTexture>(100, 100);
    const Ref<platform::Texture2D> red = platform::New<platform::Texture2D>(4, 4);
    red->SetPixels(std::vector<platform::Color32>(16, platform::Color32(255, 0, 0)));
    red->Upload();
    {
        platform::Sprite sticker;
        sticker.Picture = red;
        sticker.Area = {0, 0, 4, 4};
        DrawToTexture::Placement place;
        place.position = {0.3f, 0.6f};
        place.size = 0.4f;
        // The checks below put half the width between 0.12 and 0.16 and half the height above
        // 0.25. The size of 0.4 is thus neither side by itself; 0.283 by 0.566, with an area of
        // 0.4 squared, would fit.
        DrawToTexture(*picture).DrawSprite(sticker, place, 2);
    }
    EXPECT_GT(At(picture, 0.3f, 0.6f).a, 0.9f);
    EXPECT_GT(At(picture, 0.42f, 0.85f).a, 0.9f); // the sticker is twice as high as wide
    EXPECT_EQ(At(picture, 0.46f, 0.6f).a, 0);
}

TEST_F(PaintingTest, RecolouringChangesOneHueAndLeavesTheGrey) {
    const platform::Color32 old[] = {{255, 0, 0}, {0, 255, 0}, {128, 128, 128}, {200, 100, 20}};
    const Ref<platform::Texture2D> skin = platform::New<platform::Texture2D>(4, 1);
    skin->SetPixels(std::vector<platform::Color32>(std::begin(old), std::end(old)));
    skin->Upload();
    RecolorData data; // replaces each hue by itself, at full strength
    for (Color* color : {&data.redReplace, &data.greenReplace, &data.blueReplace, &data.yellowReplace,
                         &data.lilaReplace, &data.cyanReplace})
        color->a = 1;
    const Ref<RenderTexture> same = RecoloredCopy(*skin, data);
    // The samples are pixel centres: 0.125, 0.375, 0.625 and 0.875. Replacing each hue by itself
    // must leave all four colours as they were.
    for (int i = 0; i < 4; ++i) EXPECT_COLOR(At(same, (static_cast<float>(i) + 0.5f) / 4, 0), Color(old[i]));
    // Now only red changes. Green is another hue and grey has none, so both must stay. The orange
    // pixel isn't checked, as its hue lies between red and yellow.
    data.redReplace = {0, 0, 1, 1};
    const Ref<RenderTexture> blue = RecoloredCopy(*skin, data);
    EXPECT_COLOR(At(blue, 0.125f, 0), Color(0, 0, 1));
    EXPECT_COLOR(At(blue, 0.375f, 0), Color(old[1]));
    EXPECT_COLOR(At(blue, 0.625f, 0), Color(old[2]));
}

TEST(TextureData, VariesFromCreatureToCreature) {
    TextureData data;
    data.spriteAggregate.resize(3);
    for (StencilTexAndFillAggregate& marking : data.spriteAggregate) {
        marking.colorSTAF = StencilTexAndFill{};
        marking.points = {Vector2(0, 0), Vector2(1, 0), Vector2(1, 1), Vector2(0, 1)};
    }
    data.spriteAggregate[0].tag = TextureTag::Back;
    data.spriteAggregate[1].hideProbabilty = 1;
    data.ValidateAndRepairData();
    // Copied after the repair, so that both variants have matching markings and points, which the
    // blending goes through in pairs.
    TextureDataSimple moved = data;
    for (StencilTexAndFillAggregate& marking : moved.spriteAggregate) {
        for (Vector2& point : marking.points) point.x += 10;
        marking.colorSTAF->fillColor = {1, 0, 0};
    }
    data.auxilliaryData = {moved};

    // Each tag has its own share of the way to the moved variant. The points were shifted by 10,
    // so 0.4 gives 4 and 0.75 gives 7.5. Colours aren't mixed: the first marking keeps its own,
    // the third takes the other variant's.
    std::map<TextureTag, float> random{{TextureTag::Back, 0.4f}, {TextureTag::Patt, 0.75f}};
    const TextureData look = data.GetRandomPhenotype(random, 5);
    EXPECT_FALSE(look.hasAuxilliaryData());
    EXPECT_NEAR(look.spriteAggregate[0].points[0].x, 4, 0.01f); // moved part of the way, same colour
    EXPECT_EQ(look.spriteAggregate[0].colorSTAF->fillColor.r, 0);
    // A hidden marking stays in the list with its points collapsed to zero, so the indices of
    // those after it don't shift.
    EXPECT_EQ(look.spriteAggregate[1].points[2], Vector2()); // this marking is hidden
    EXPECT_NEAR(look.spriteAggregate[2].points[0].x, 7.5f, 0.01f);
    EXPECT_EQ(look.spriteAggregate[2].colorSTAF->fillColor.r, 1);
    random[TextureTag::Back] = 0;
    EXPECT_NEAR(data.GetRandomPhenotype(random, 5).spriteAggregate[0].points[0].x, 0, 0.01f);

    // After two species are merged, sort indices can be duplicate or missing.
    TextureDataSimple merged;
    merged.spriteAggregate.resize(4);
    // Two markings share place 0, places 1 and 2 are missing, and the last marking has no colour
    // part at all. The repaired order must be 1, 2, 0: equal places keep their order in the list,
    // and the last marking is left out.
    const std::array<int, 4> places{3, 0, 0, -1};
    for (size_t i = 0; i < 4; ++i)
        if (places[i] >= 0) merged.spriteAggregate[i].colorSTAF.emplace().sortIdx = places[i];
    merged.RepairCounts();
    merged.RepairSortIndicesAfterMerge();
    const auto sorted = merged.GetSortedStencilTexAndFillAggregateForType(FishTextureType::Color);
    ASSERT_EQ(sorted.size(), 3u);
    EXPECT_EQ(sorted[0], &merged.spriteAggregate[1]);
    EXPECT_EQ(sorted[2], &merged.spriteAggregate[0]);
}

TEST(ScaleTexture, TakesFourNumbersForEachScale) {
    ScaleTexture scales;
    scales.colCount = 5;
    scales.rowCount = 4;
    scales.noScaleProbability = 0;
    SeededRandom random(3), same(3);
    const TextureMesh sheet = scales.CreateMesh(random);
    // Forty scales (4 * 2 * 5) take four numbers each, 160 in all. The second generator skips as
    // many, so the next numbers must agree. A different count would change everything that is
    // later drawn from the same generator.
    for (int i = 0; i < 4 * 2 * 5 * 4; ++i) same.Next();
    EXPECT_EQ(random.Next(), same.Next());
    EXPECT_EQ(sheet.positions.size(), 4u * 2 * 5 * 4);
    // The columns of scales extend beyond the sheet on both sides.
    float low = 1, high = 0;
    for (const Vector3 p : sheet.positions) low = std::min(low, p.x), high = std::max(high, p.x);
    EXPECT_LT(low, 0);
    EXPECT_GT(high, 1);
}

TEST(TexFillBuilder, TakesEachFillOnce) {
    const std::shared_ptr<FishData> a = PlainFish(), b = PlainFish();
    TexFill red, blue;
    red.backgroundColor = {1, 0, 0};
    blue.backgroundColor = {0, 0, 1};
    a->fillPatterns = {red, blue};
    b->fillPatterns = {blue, red};
    b->fillPatterns[1].name = "another name";
    TexFillBuilder builder;
    EXPECT_EQ(builder.AddAndGetIdx(*a, 0), 0);
    // The same fill under another name counts as equal, so it gets the index that the red one
    // already has.
    EXPECT_EQ(builder.AddAndGetIdx(*b, 1), 0);
    EXPECT_EQ(builder.AddAndGetIdx(*b, 7), -1);
    // The first override sends fill 0 of a to blue, the second would send it back to red. The
    // expected index 1 belongs to blue, as red already has 0, so the first override stays in
    // force.
    builder.SetOverride(*a, 0, *b, 0);
    builder.SetOverride(*a, 0, *b, 1);
    EXPECT_EQ(builder.AddAndGetIdx(*a, 0), 1);
    EXPECT_EQ(builder.ToArray().size(), 2u);
}

} // namespace
} // namespace Shoalcore
