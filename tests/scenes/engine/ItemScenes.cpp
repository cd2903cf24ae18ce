#include "engine/contract/IItemMaker.h"
#include "engine/items/gravel/Gravel.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/items/scattered/ScatteredKinds.h"
#include "platform/content/Content.h"
#include "platform/drawing/Surroundings.h"
#include "platform/maths/Random.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "support/engine/EngineStage.h"

#include <functional>

namespace scenes {

using namespace platform;
using namespace Shoalcore;

namespace {

const GravelData* Sand(const char* name) { return World::Now().Files().Find<GravelData>(name); }

// A piece of floor of that size around a place, as the floor of a tank that isn't shown. It has loaded.
Gravel& LayFloor(const char* a, const char* b, Vector3 size, Vector3 center, int seed) {
    tests::WaterBox& tank = tests::WaterBox::Create(size, center);
    Gravel& gravel = Gravel::Create(tank, {.gravelDataA = Sand(a), .gravelDataB = Sand(b), .seed = seed}, {});
    tank.SetGravel(&gravel);
    return gravel;
}

void Lamp() { Sun({72, 12, 0}, 1.1f); }

// Four sands, each from in front with its section, then from above.
void Sands() {
    tests::SetStage({.Tank = false}).Manager->FineGravel = false;
    Lamp();
    const char* kinds[][2] = {
        {"SandWarm", "GravelBrown"}, {"GravelBrown", "SandWarm"}, {"SandReef", "SandReef"}, {"SoilDark", "SoilDark"}};
    int index = 0;
    for (const auto& [a, b] : kinds) {
        const float x = static_cast<float>(index) * 200;
        LayFloor(a, b, {40, 30, 26}, {x, 0, 0}, 7 + index);
        Camera& front = Look({x, 3, -52}, {x, -9.5f, 0}, {0.55f, 0.66f, 0.64f, 1});
        front.SetFieldOfView(22);
        front.SetViewport({static_cast<float>(index) * 0.25f, 0.5f, 0.25f, 0.5f});
        Camera& above = Look({x, 12, -1}, {x, -15, 0}, {0, 0, 0, 1});
        above.SetFieldOfView(20);
        above.SetViewport({static_cast<float>(index) * 0.25f, 0, 0.25f, 0.5f});
        ++index;
    }
}

// A lawn from in front, near, and from above: with open sand, and a rim of single tufts.
void Lawn() {
    tests::SetStage({.Tank = false}).Manager->FineGravel = false;
    Lamp();
    Gravel& gravel = LayFloor("SandWarm", "GravelBrown", {60, 36, 32}, {}, 12);
    World::Now().Frame(0.02);
    World::Now().Frame(0.02);
    const ScatteredData& grass = *GetScatteredData("Hairgrass");
    const float size = (grass.minSize + grass.maxSize) / 2 * 0.75f;
    const float density = (grass.MinDensityAtSize(size) + grass.MaxDensityAtSize(size)) / 2;
    const Vector2 dabs[] = {{-24, -10}, {-18, -6}, {-12, -9}, {-20, 2}, {-10, 0}, {-26, 4},
                            {-3, 4},    {-6, -4},  {20, -8},  {26, -4}, {24, 6},  {17, 2}};
    for (const Vector2 at : dabs) gravel.AddScatteredSpheres({{at.x, 10, at.y}, -AxisY}, 5, density, grass, size);
    gravel.RefreshScatteredSurfaces();

    Camera& front = Look({0, 1, -70}, {0, -10, 0}, {0.50f, 0.62f, 0.60f, 1});
    front.SetFieldOfView(22);
    front.SetViewport({0, 0.5f, 1, 0.5f});
    Camera& near = Look({-8, -6, -34}, {-10, -14, -8}, {0.50f, 0.62f, 0.60f, 1});
    near.SetFieldOfView(24);
    near.SetViewport({0, 0, 0.5f, 0.5f});
    Camera& above = Look({-9, 30, -6}, {-9, -16, -5}, {0, 0, 0, 1});
    above.SetFieldOfView(34);
    above.SetViewport({0.5f, 0, 0.5f, 0.5f});
}

} // namespace

std::span<const TestScene> ItemScenes() {
    static constexpr TestScene scenes[] = {
        {"Sands", "Single grains, also in the section behind the pane; calm from afar; rising to the back.", Sands, 4,
         1200, 600},
        {"Lawn", "A closed edge with uneven tips, no rows; single tufts at the rim.", Lawn, 4, 1200, 800},
    };
    return scenes;
}

} // namespace scenes
