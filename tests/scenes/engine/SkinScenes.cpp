/*
 * Builds still pictures by which the skins and bodies of fish are judged: a sheet of all patterns,
 * species side by side, heads, plain bodies, small distant fish and one skin laid flat. Each
 * builder puts its objects into the world and ends by aiming an orthographic camera, so sizes on
 * the picture do not depend on depth. Flat textures go through `ShowSheet`, fish through
 * `LookFlat`. The builders run only through the table that `SkinScenes` returns, whose picture
 * sizes must match the areas the builders aim at.
 */
#include "engine/base/CatalogueRecord.h"
#include "engine/fish/textures/PartScene.h"
#include "engine/fish/textures/PatternManager.h"
#include "engine/fish/textures/SideTexture.h"
#include "engine/maths/SeededRandom.h"
#include "engine/maths/ShcHelper.h"
#include "platform/maths/Random.h"
#include "scenes/ChosenKinds.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "support/engine/PlainFish.h"
#include "support/engine/StillFish.h"

#include <cmath>

namespace scenes {

using namespace platform;
using namespace Shoalcore;

namespace {

// Shows a picture that fills the whole view.
void ShowSheet(const Ref<RenderTexture>& picture, float width, float height) {
    // Unlit, so that the texture appears in its own colours whatever lamps a scene has.
    const Ref<Material> material = Paint(White, "Unlit");
    material->Set("_MainTex", Ref<Texture>(picture));
    Put("Sheet", Block({width, height, 0.1f}), material, {});
    Camera& camera = Look({0, 0, -5}, {});
    camera.SetOrthographic(true);
    // Half the sheet's height on each side of the centre fills the view from top to bottom. The
    // sides fit only if the picture has the same proportions: 7 by 3 here goes with 1050 by 450 in
    // the table.
    camera.SetHalfHeight(height / 2);
}

// Renders all patterns into one texture through a `PartScene` whose coordinates run from 0 to 1,
// then shows that texture as a sheet. The 9 by 4 grid has 36 cells, one of which the sheet of
// scales needs, so at most 35 patterns fit.
void BuildPatterns() {
    constexpr int Columns = 9, Rows = 4;
    PartScene scene(FishTextureType::Color);
    scene.SetClearColor({0.15f, 0.2f, 0.25f});
    const std::array<Color, 4> colors{White, White, White, White};
    const PatternManager& patterns = *PatternManager::Instance();
    const float width = 1.0f / Columns, height = 1.0f / Rows;
    int place = 0;
    const auto next = [&] {
        // Cells fill from left to right and from the top down, while y grows upwards. Place 10 is
        // column 1, row 1: x = 1/9 and y = 1 - 2/4 = 0.5. The factor 0.94 leaves a gap in which
        // the clear colour shows.
        const Rect rect{static_cast<float>(place % Columns) * width,
                        1 - static_cast<float>(place / Columns + 1) * height, width * 0.94f, height * 0.94f};
        ++place;
        return rect;
    };
    for (const SourceTextureData& pattern : patterns.patternData) {
        Ref<Material> material =
            FishTextureGenerator::GetMaterial(FishTextureGenerator::MaterialType::PatternColorRepeat);
        pattern.SetAll(*material);
        // Repeating the pattern twice in both directions brings its edges together inside the
        // cell, where a seam would show.
        scene.AddQuad(next(), colors, {2, 2}, std::move(material));
    }
    // A fixed seed scatters the scales the same way in each run, so that pictures can be compared.
    SeededRandom random(1);
    ScaleTexture scales;
    scales.colCount = 8;
    scales.rowCount = 7;
    scales.baseTexture = Asset<Texture2D>("textures/scale");
    Ref<Material> material = FishTextureGenerator::GetMaterial(FishTextureGenerator::MaterialType::ScaleRender);
    material->Set("_MainTex", Ref<Texture>(scales.baseTexture.Get()));
    TextureMesh sheet = scales.CreateMesh(random);
    // Taken after the loop, so the scales get the cell behind the last pattern.
    const Rect rect = next();
    // Moves the mesh from the unit square into its cell. Points beyond the square are first
    // pressed onto its edge, else scales at the border would reach into neighbouring cells.
    for (Vector3& p : sheet.positions) p = Vector3(rect.Min() + rect.Size() * Vector2(Clamp01(p.x), Clamp01(p.y)));
    scene.Add(std::move(sheet), std::move(material));
    const Ref<RenderTexture> picture = New<RenderTexture>(1050, 450);
    scene.Render(*picture);
    ShowSheet(picture, 7, 3);
}

// A lamp above the fish, and the colour of the water behind them.
void Light() { Sun({50, 20, 0}, 1); }
constexpr Color DarkWater{0.1f, 0.3f, 0.38f};

// Portraits, heads and distant fish all draw from this list, so a choice of kinds narrows each of
// them.
std::vector<FishData*> ShownSpecies() { return OnlyChosen(CatalogueOf<FishData>()); }

// Looks without perspective at an area that is `height` cm high.
void LookFlat(float height) {
    Camera& camera = Look({0, 0, -300}, {}, DarkWater);
    camera.SetOrthographic(true);
    camera.SetHalfHeight(height / 2);
}

// All species, each scaled to a length of 10 cm.
void BuildPortraits() {
    Light();
    const std::vector<FishData*> species = ShownSpecies();
    const float rows = static_cast<float>(species.size());
    for (size_t i = 0; i < species.size(); ++i) {
        const tests::StillFish fish(*species[i], species[i]->realSizeInCm);
        // Centres the rows around zero, 7 apart: three species lie at 7, 0 and -7.
        const float y = (rows / 2 - 0.5f - static_cast<float>(i)) * 7;
        const auto put = [&](float x, Quaternion rotation) {
            // The fish is built at its real size and only then scaled, so a species of 50 cm gets
            // the factor 0.2.
            fish.Put({x, y, 0}, rotation).Transform().SetLocalScale(One * (10 / species[i]->realSizeInCm));
        };
        put(-15.5f, {});
        put(-2.5f, FromEuler(-18, -40, 0));
        put(6.5f, FromEuler(0, -82, 0));
        put(15, FromEuler(-80, 0, 0));
    }
    // With few species the view stays 46 high. At 1000 by 1100 pixels that is about 42 wide, just
    // enough for the outer columns at -15.5 and 15.
    LookFlat(Max(rows * 7, 46.0f));
}

// The front thirds of all species, in two columns. A wall in the colour of the water hides the rest of those on the
// left.
void BuildHeads() {
    Light();
    // Covers x from 2 to 62 at depth 0. Fish of the left column stand behind it at z = 60, those
    // of the right column before it at z = -60.
    Put("Wall", Block({60, 400, 0.1f}), Paint(DarkWater, "Unlit"), {32, 0, 0});
    float place = 0;
    for (FishData* species : ShownSpecies()) {
        const tests::StillFish fish(*species, species->realSizeInCm);
        // Even places go left, odd ones right: place 5 is column 1, row 2, at y = 51 - 68 = -17.
        // Four rows of 34 fill the 136 of `LookFlat`.
        const float column = std::fmod(place, 2.0f), row = std::floor(place / 2);
        SceneObject& head = fish.Put({column * 50 - 4, 51 - row * 34, 60 - column * 120}, FromEuler(0, 12, 0));
        head.Transform().SetLocalScale(One * (80 / species->realSizeInCm));
        ++place;
    }
    LookFlat(136);
}

// Bodies of all proportions.
void BuildClay() {
    Light();
    float place = 0;
    for (const auto& [height, width] :
         {Vector2(12, 8), Vector2(24, 13), Vector2(55, 13), Vector2(36, 30), Vector2(20, 45), Vector2(7, 50)}) {
        const std::shared_ptr<FishData> species = PlainFish({height, width});
        // Bodies wider than high, here 20 by 45 and 7 by 50, are animated like rays. The flag is
        // set before the fish is built from the species.
        if (height < width) species->useRayStyleAnimation = true;
        const tests::StillFish fish(*species, 10, 1, false);
        // Three bodies to a row: place 4 gives x = 0 and y = -7. Each is shown twice, level above
        // and tilted below.
        const float x = std::fmod(place, 3.0f) * 12 - 12, y = 7 - std::floor(place / 3) * 14;
        fish.PutClay({x, y + 3, 0});
        fish.PutClay({x, y - 3.5f, 0}, FromEuler(-50, 30, 0));
        ++place;
    }
    LookFlat(28);
}

// Fifty fish of 20 to 60 pixels.
void BuildFar() {
    Light();
    std::vector<tests::StillFish> fish;
    const std::vector<FishData*> species = ShownSpecies();
    // One fish per species is built in advance and put several times, instead of building fifty.
    for (FishData* one : species) fish.emplace_back(*one, one->realSizeInCm);
    // The fixed seed repeats the same picture. Adding, removing or reordering a draw below changes
    // all fish after it.
    Random random(2);
    for (int i = 0; i < 50; ++i) {
        const size_t kind = static_cast<size_t>(i) % fish.size();
        const float x = static_cast<float>(i % 10) * 10 - 45 + random.Float(-2, 2),
                    y = static_cast<float>(i / 10) * 10 - 20;
        // Every third fish is turned by a further 180 degrees, so that the group faces both ways.
        const float size = random.Float(3.5f, 10), turn = random.Float(-40, 40) + (i % 3 == 0 ? 180.0f : 0.0f);
        fish[kind]
            .Put({x, y, 0}, FromEuler(random.Float(-15, 15), turn, 0))
            .Transform()
            .SetLocalScale(One * (size / species[kind]->realSizeInCm));
    }
    LookFlat(55);
}

// The texture of a skin. Dots mark places on the body: every tenth of its length and every fifth of its height.
void BuildSkin() {
    // Without a choice the damsel is looked up by name and must exist. With one, `at` throws if no
    // species is left to show.
    FishData& species =
        ChosenKinds().Names.empty() ? *World::Now().Content().Find<FishData>("NeonDamsel") : *ShownSpecies().at(0);
    const tests::StillFish fish(species, species.realSizeInCm);
    const float size = 40;
    ShowSheet(fish.Skin.colorTexture, size, size);
    const Ref<Material> ink = Paint({1, 1, 1}, "Unlit");
    for (int column = 0; column <= 10; ++column)
        for (int row = 0; row <= 5; ++row) {
            // Body positions run from 0 to 100 along the length. The first and last column move to
            // 0.5 and 99.5, off the very tips of the outline.
            const float x = Clamp(static_cast<float>(column) * 10, 0.5f, 99.5f);
            const ShcHelper::Extent extent = ShcHelper::GetMinMaxY(species.bezierSide, x);
            const float y = Lerp(extent.min, extent.max, static_cast<float>(row) / 5);
            // A place on the body becomes a uv, which `uvRect` maps to the one used on the
            // picture. The sheet is centred on the origin, so a uv of (0.75, 0.5) lands at (10,
            // 0), and z = -1 keeps the dot in front of it.
            const Vector2 uv = species.uvRect->TransformUV(GetUvForSideBodyPosition(species, x, y));
            Put("Place", Block({0.25f, 0.25f, 0.1f}), ink, {(uv.x - 0.5f) * size, (uv.y - 0.5f) * size, -1});
        }
}

} // namespace

std::span<const TestScene> SkinScenes() {
    // Static, because the returned span only points at the entries and must outlive the call.
    static const TestScene all[] = {
        {"Patterns",
         "All patterns, two by two: none of the repeating ones shows a seam. The last one is a sheet of scales",
         BuildPatterns, 1, 1050, 450},
        {"Portraits", "Each species from the side, obliquely, from the front and from above: named at first sight",
         BuildPortraits, 1, 1000, 1100, false},
        {"Heads", "No corner, no blur; eyes are alive, lips close", BuildHeads, 1, 1000, 1300, false},
        {"Clay", "Bodies of all proportions: volume without crease or dent", BuildClay, 1, 900, 700, false},
        {"Far", "Fifty small fish: still told apart", BuildFar, 1, 1000, 550, false},
        {"Skin", "The damsel's skin laid flat, or that of the first one chosen, with places on its body", BuildSkin, 1,
         700, 700, false},
    };
    return all;
}

} // namespace scenes
