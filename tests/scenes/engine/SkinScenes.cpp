#include "engine/base/CatalogueRecord.h"
#include "engine/fish/textures/PartScene.h"
#include "engine/fish/textures/PatternManager.h"
#include "engine/maths/SeededRandom.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "support/engine/StillFish.h"

namespace scenes {

using namespace platform;
using namespace Shoalcore;

namespace {

// A finished picture over the whole view.
void ShowSheet(const Ref<RenderTexture>& picture, float width, float height) {
    const Ref<Material> material = Paint(White, "Unlit");
    material->Set("_MainTex", Ref<Texture>(picture));
    Put("Sheet", Block({width, height, 0.1f}), material, {});
    Camera& camera = Look({0, 0, -5}, {});
    camera.SetOrthographic(true);
    camera.SetHalfHeight(height / 2);
}

void BuildPatterns() {
    constexpr int Columns = 7, Rows = 3;
    PartScene scene(FishTextureType::Color);
    scene.SetClearColor({0.15f, 0.2f, 0.25f});
    const std::array<Color, 4> colors{White, White, White, White};
    const PatternManager& patterns = *PatternManager::Instance();
    const float width = 1.0f / Columns, height = 1.0f / Rows;
    int place = 0;
    const auto next = [&] {
        const Rect rect{static_cast<float>(place % Columns) * width,
                        1 - static_cast<float>(place / Columns + 1) * height, width * 0.94f, height * 0.94f};
        ++place;
        return rect;
    };
    for (const SourceTextureData& pattern : patterns.patternData) {
        Ref<Material> material =
            FishTextureGenerator::GetMaterial(FishTextureGenerator::MaterialType::PatternColorRepeat);
        pattern.SetAll(*material);
        scene.AddQuad(next(), colors, {2, 2}, std::move(material));
    }
    SeededRandom random(1);
    ScaleTexture scales;
    scales.colCount = 8;
    scales.rowCount = 7;
    scales.baseTexture = Asset<Texture2D>("textures/scale");
    Ref<Material> material = FishTextureGenerator::GetMaterial(FishTextureGenerator::MaterialType::ScaleRender);
    material->Set("_MainTex", Ref<Texture>(scales.baseTexture.Get()));
    TextureMesh sheet = scales.CreateMesh(random);
    const Rect rect = next();
    for (Vector3& p : sheet.positions) p = Vector3(rect.Min() + rect.Size() * Vector2(Clamp01(p.x), Clamp01(p.y)));
    scene.Add(std::move(sheet), std::move(material));
    const Ref<RenderTexture> picture = New<RenderTexture>(1050, 450);
    scene.Render(*picture);
    ShowSheet(picture, 7, 3);
}

// The water behind them, and a lamp above.
void Light() { Sun({50, 20, 0}, 1); }
constexpr Color Water{0.1f, 0.3f, 0.38f};

std::vector<FishData*> AllSpecies() { return CatalogueOf<FishData>(); }

// All as long as 10 cm, in columns.
void BuildPortraits() {
    Light();
    const std::vector<FishData*> species = AllSpecies();
    const float rows = static_cast<float>(species.size());
    for (size_t i = 0; i < species.size(); ++i) {
        const tests::StillFish fish(*species[i], species[i]->realSizeInCm);
        const float y = (rows / 2 - 0.5f - static_cast<float>(i)) * 7, scale = 10 / species[i]->realSizeInCm;
        const auto put = [&](float x, Quaternion rotation) {
            fish.Put({x, y, 0}, rotation).Transform().SetLocalScale(One * scale);
        };
        put(-16.5f, {});
        put(-3.5f, FromEuler(-18, 40, 0));
        put(5.5f, FromEuler(0, 82, 0));
        put(14.5f, FromEuler(-80, 0, 0));
    }
    Camera& camera = Look({0, 0, -100}, {}, Water);
    camera.SetOrthographic(true);
    camera.SetHalfHeight(rows * 3.5f);
}

} // namespace

std::span<const TestScene> SkinScenes() {
    static const TestScene all[] = {
        {"Patterns",
         "All patterns, two by two: none of the repeating ones shows a seam. The last one is a sheet of scales",
         BuildPatterns, 1, 1050, 450},
        {"Portraits", "Each species from the side, obliquely, from the front and from above: named at first sight",
         BuildPortraits, 1, 1000, 1100},
    };
    return all;
}

} // namespace scenes
