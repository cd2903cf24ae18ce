// Draws the pictures of the career's milestones: draw-milestones CONTENT-FOLDER [NAME...]. Without names it draws all
// of them. Milestones that aren't listed here use one of the game's icons.
#include "app/startup/AllTypes.h"
#include "engine/base/FishGeneratorConfig.h"
#include "engine/contract/scene/Single.h"
#include "engine/species/CrossbreedLibrary.h"
#include "engine/species/FishData.h"
#include "engine/species/FishLibrary.h"
#include "gfx/items/creatures/AnimalSpecies.h"
#include "gfx/items/creatures/FishSpecies.h"
#include "platform/content/Content.h"
#include "platform/drawing/Device.h"
#include "platform/drawing/Pictures.h"
#include "platform/host/Packages.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/EngineStage.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <span>

using namespace platform;
using namespace Shoalcore;
using Animals = kt7::ILogicCreaturePrototypeTypes;

namespace {

constexpr int Width = 264, Height = 220, Large = 1024;

const ThumbnailLook Plain{.recolorData = {}, .stickers = {}, .largeSize = Large};

Content& AllContent() { return World::Now().Content(); }

Ref<Texture2D> DrawFish(const std::shared_ptr<FishData>& species, const ThumbnailLook& look = Plain) {
    return kt7::FishSpecies(species).Draw(look);
}
Ref<Texture2D> DrawFish(const char* species, const ThumbnailLook& look = Plain) {
    return DrawFish(Single<FishLibrary>()->GetFishData(species), look);
}
Ref<Texture2D> DrawWithHeart() {
    ThumbnailLook look = Plain;
    look.stickers = {{.spriteIdx = 1, .position = {0.33f, 0.5f}, .size = 0.4f}};
    return DrawFish("Goldfish", look);
}
Ref<Texture2D> DrawRecolored() {
    ThumbnailLook look = Plain;
    RecolorData& colors = look.recolorData.emplace();
    colors.redReplace = {0.1f, 0.45f, 0.95f, 1};
    colors.yellowReplace = {0.2f, 0.8f, 0.9f, 1};
    return DrawFish("Goldfish", look);
}
Ref<Texture2D> DrawCrossbreed() {
    const CrossbreedData& kind = *AllContent().Find<CrossbreedData>("LemonClown");
    return DrawFish(Single<FishLibrary>()->GetCrossbreed(*kind.parentA, *kind.parentB, kind.seed));
}

struct MilestonePicture {
    const char* Name;
    Ref<Texture2D> (*Draw)();
};
template <Animals type>
Ref<Texture2D> DrawAnimal(const char* species) {
    return kt7::FindAnimalSpecies(type, species)->Draw(Plain);
}
Ref<Texture2D> ReadFile(const char* picture) { return AllContent().Load<Texture2D>(picture); }

const MilestonePicture Pictures[] = {
    {"Personalize", DrawWithHeart},
    {"Recolor", DrawRecolored},
    {"XBreed", DrawCrossbreed},
    {"Saltwater", [] { return DrawFish("OcellarisClownfish"); }},
    {"Discoveries", [] { return DrawFish("Mandarinfish"); }},
    {"Piranha", [] { return DrawFish("Piranha"); }},
    {"Crab", [] { return DrawAnimal<Animals::Crab>("PantherCrab"); }},
    {"Axolotl", [] { return DrawAnimal<Animals::Tetrapod>("Axolotl"); }},
    {"Turtle", [] { return DrawAnimal<Animals::Tetrapod>("RedEaredSlider"); }},
    {"Jelly", [] { return DrawAnimal<Animals::Jelly>("MoonJelly"); }},
    {"Shark", [] { return DrawAnimal<Animals::BigFish>("BlacktipReefShark"); }},
    {"Dolphin", [] { return DrawAnimal<Animals::BigFish>("Dolphin"); }},
    {"Whale", [] { return DrawAnimal<Animals::BigFish>("Orca"); }},
    {"Saurus", [] { return DrawAnimal<Animals::BigFish>("Mosasaurus"); }},
    {"ShallowHabitat", [] { return ReadFile("pictures/game/Reef_Oceania"); }},
    {"Lights", [] { return ReadFile("pictures/lights/sunset"); }},
    {"Scattered", [] { return ReadFile("pictures/items/MicroSword"); }},
};

float RoundCorner(int x, int y) {
    constexpr float Radius = 16;
    const Vector2 half(Width / 2.0f, Height / 2.0f), at(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f);
    const Vector2 out(std::fabs(at.x - half.x) - half.x + Radius, std::fabs(at.y - half.y) - half.y + Radius);
    return Clamp01(Radius - Max(out, Vector2()).Length());
}

// Scales the picture to fit and centres it. A picture without transparent pixels, such as a photo, fills the whole area
// and gets rounded corners.
std::vector<Color32> Fit(const Texture2D& picture) {
    const std::vector<Color32> pixels = picture.Pixels();
    const bool isPhoto = std::ranges::all_of(pixels, [](Color32 pixel) { return pixel.a == 255; });
    const int wide = picture.Width(), high = picture.Height();
    Vector2 low(static_cast<float>(wide), static_cast<float>(high)), top;
    for (int y = 0; y < high; ++y)
        for (int x = 0; x < wide; ++x) {
            if (pixels[static_cast<size_t>(y * wide + x)].a < 16) continue;
            const Vector2 at(static_cast<float>(x), static_cast<float>(y));
            low = Min(low, at), top = Max(top, at);
        }
    const Vector2 steps((top.x - low.x) / Width, (top.y - low.y) / Height);
    const float step = isPhoto ? Min(steps.x, steps.y) : Max(steps.x, steps.y) * 1.02f;
    const Vector2 first = (low + top - Vector2(Width, Height) * step) / 2;
    const int parts = Max(CeilToInt(step), 1);
    std::vector<Color32> fitted;
    for (int y = 0; y < Height; ++y)
        for (int x = 0; x < Width; ++x) {
            Vector4 sum;
            for (int i = 0; i < parts * parts; ++i) {
                const auto part = [parts](int n) { return (static_cast<float>(n) + 0.5f) / static_cast<float>(parts); };
                const int u = FloorToInt(first.x + step * (static_cast<float>(x) + part(i % parts)));
                const int v = FloorToInt(first.y + step * (static_cast<float>(y) + part(i / parts)));
                if (Min(u, v) < 0 || u >= wide || v >= high) continue;
                const Color one(pixels[static_cast<size_t>(v * wide + u)]);
                sum += Vector4(one.r * one.a, one.g * one.a, one.b * one.a, one.a);
            }
            const float covered = Max(sum.w, 1e-4f);
            fitted.push_back(
                Color32(Color(sum.x / covered, sum.y / covered, sum.z / covered,
                              sum.w / static_cast<float>(parts * parts) * (isPhoto ? RoundCorner(x, y) : 1))));
        }
    return fitted;
}

} // namespace

int main(int argc, char** argv) {
    if (argc < 2) return std::fputs("usage: draw-milestones CONTENT-FOLDER [NAME...]\n", stderr), 2;
    const std::span<char* const> wanted(argv + 2, argv + argc);
    Device::Start({.Kind = DeviceKind::OffScreen, .Width = Width, .Height = Height, .Title = ""});
    {
        World world({.Seed = 1, .ContentFolder = argv[1]});
        AddPackages(world);
        kt7::RegisterAllTypes(world.Content());
        tests::SetStage({.FishMaker = false, .Tank = false}, [](SceneObject& root) {
            for (const char* const package : {"14-species", "16-fish", "21-animals"})
                Instantiate(*AllContent().Load<SceneObject>("templates/engine/" + std::string(package)),
                            &root.Transform());
        });
        AllContent().Find<FishGeneratorConfig>("Default")->thumbGeneratorConfig.thumbSize = Large;
        for (const MilestonePicture& one : Pictures) {
            if (!wanted.empty() &&
                std::ranges::none_of(wanted, [&](std::string_view name) { return name == one.Name; }))
                continue;
            const Ref<Texture2D> drawn = one.Draw();
            if (!drawn) continue;
            const auto file = std::filesystem::path(argv[1]) / "pictures/game" / (std::string(one.Name) + ".webp");
            WritePicture(file, Width, Height, Fit(*drawn));
            std::puts(one.Name);
        }
    }
    Device::Stop();
}
