/*
 * Builds small tank scenes for looking at gravel, scattered plants, decorations, moss, backdrops
 * and bubbles, and lists them in a table for the caller. Most builders follow one path: set the
 * stage, lay gravel in an undrawn water box, put a lamp over that box, add items, paint carpets on
 * them, then aim cameras. That order matters, because content, singletons and surfaces are looked
 * up in the current world at the moment of use. The last few scenes hand the whole setup to
 * ShownTank and only adjust the cameras or lights. Loading and sinking are waited for by running
 * frames inside the builder.
 */
#include "engine/base/ShcManager.h"
#include "engine/contract/items/IBackground3D.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/items/IItemMaker.h"
#include "engine/contract/scene/Single.h"
#include "engine/items/decorations/DecorationLibrary.h"
#include "engine/items/gravel/Gravel.h"
#include "engine/items/records/MossData.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/items/scattered/ScatteredKinds.h"
#include "engine/scene/effects/ShadowGenerator.h"
#include "platform/content/Content.h"
#include "platform/drawing/Surroundings.h"
#include "platform/maths/Random.h"
#include "platform/physics/RigidBody.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "scenes/engine/ShownTank.h"
#include "support/engine/EngineStage.h"

#include <algorithm>
#include <array>
#include <vector>

namespace scenes {

using namespace platform;
using namespace Shoalcore;

namespace {

// Searches the content of the current world, so a stage has to be set before the first call.
const GravelData* Sand(const char* name) { return World::Now().Content().Find<GravelData>(name); }

// Adds a floor of gravel with this size and centre, as in a tank that isn't drawn itself. It has loaded when this
// returns.
Gravel& LayFloor(const char* a, const char* b, Vector3 size, Vector3 center, int seed) {
    // The link is made in both directions: the gravel is created with its tank, and the tank is
    // then told of its gravel. Callers keep only the gravel and reach the box again through
    // aquarium().
    tests::WaterBox& tank = tests::WaterBox::Create(size, center);
    Gravel& gravel = Gravel::Create(tank, {.gravelDataA = Sand(a), .gravelDataB = Sand(b), .seed = seed}, {});
    tank.SetGravel(&gravel);
    return gravel;
}

// The light of a tank's lamp, with its shadows, and with what the water absorbs.
class LampLight : public Component {
public:
    // Points the sun straight down and attaches the component. OnCreated dereferences tank_, so
    // the callback given to Add has to fill it in before that hook runs. The tank is borrowed and
    // has to outlive the lamp.
    static void Over(IAquarium& tank) {
        Sun({90, 0, 0}, 2);
        Create("LampLight").Add<LampLight>([&](LampLight& made) { made.tank_ = &tank; });
    }
    void OnCreated() override {
        shadows_ = &Owner().Add<ShadowGenerator>();
        shadows_->UpdateShadowData(*tank_);
        Single<ShcManager>()->SHADOW_VOLUME.SetOn(true);
        const Box water = tank_->bounds();
        // These globals are written once, from the tank as it is now. A tank that is resized or
        // refilled later would keep the old borders and water level in the shaders.
        Globals::Set("_WaterLevel", tank_->waterLevel());
        Globals::Set("_BorderMin", Vector4(water.Min()));
        Globals::Set("_BorderMax", Vector4(water.Max()));
    }
    void OnLateFrame() override {
        // Marking the shadows dirty each frame makes them follow sinking items and growing carpets
        // without those having to report a change.
        shadows_->SetDirty();
        shadows_->RenderShadow(tank_);
    }

private:
    IAquarium* tank_ = nullptr;
    Ref<ShadowGenerator> shadows_;
};

const Color GreenWater = {0.50f, 0.62f, 0.60f, 1};

// Four kinds of sand. Upper row: from the front, where one sees the layers. Lower row: from above.
void Sands() {
    tests::SetStage({.Tank = false}).Manager->FineGravel = false;
    // One wide box serves only as the lamp's water for all four floors. It reaches from x = -96 to
    // 96, while the outermost floors end at -92 and 92.
    LampLight::Over(tests::WaterBox::Create({192, 30, 26}));
    // Each pair is gravel A and gravel B. The first two pairs are the same sands swapped, the last
    // two use one sand for both.
    const char* kinds[][2] = {
        {"SandWarm", "GravelBrown"}, {"GravelBrown", "SandWarm"}, {"SandReef", "SandReef"}, {"SoilDark", "SoilDark"}};
    int index = 0;
    for (const auto& [a, b] : kinds) {
        // Centres come out at -72, -24, 24 and 72. With floors 40 wide, a gap of 8 is left between
        // neighbours, so no camera has to share its floor with another.
        const float x = static_cast<float>(index) * 48 - 72;
        LayFloor(a, b, {40, 30, 26}, {x, 0, 0}, 7 + index);
        Camera& front = Look({x, 3, -52}, {x, -9.5f, 0}, {0.55f, 0.66f, 0.64f, 1});
        front.SetFieldOfView(22);
        front.SetViewport({static_cast<float>(index) * 0.25f, 0.5f, 0.25f, 0.5f});
        // The eye is one unit off in z, so that the view is nearly but not exactly vertical. An
        // exactly vertical view would leave the camera's roll undefined.
        Camera& above = Look({x, 12, -1}, {x, -15, 0}, {0, 0, 0, 1});
        above.SetFieldOfView(20);
        above.SetViewport({static_cast<float>(index) * 0.25f, 0, 0.25f, 0.5f});
        ++index;
    }
}

// Gravel from very near, with grains that rise from the ground.
void RaisedGrains() {
    tests::SetStage({.Tank = false}).Manager->FineGravel = true;
    // The lamp's box has the same size and centre as the floor's, so the borders and the water
    // level it publishes fit the gravel laid next.
    LampLight::Over(tests::WaterBox::Create({16, 30, 16}));
    LayFloor("SandWarm", "GravelBrown", {16, 30, 16}, {}, 9);
    Look({-3, -7, -18}, {0, -13.5f, -2}, GreenWater).SetFieldOfView(24);
}

// A lawn from the front, from near by and from above. It has open sand, and single tufts at its rim.
void Lawn() {
    tests::SetStage({.Tank = false}).Manager->FineGravel = false;
    Gravel& gravel = LayFloor("SandWarm", "GravelBrown", {60, 36, 32}, {}, 12);
    LampLight::Over(*gravel.aquarium());
    World::Now().Frame(0.02);
    World::Now().Frame(0.02);
    const ScatteredData& grass = *GetScatteredData("Hairgrass");
    // Three quarters of the middle size: limits of 2 and 4 would give 3 * 0.75 = 2.25. The density
    // limits depend on the size, so they are asked for only after it is known.
    const float size = (grass.minSize + grass.maxSize) / 2 * 0.75f;
    const float density = (grass.MinDensityAtSize(size) + grass.MaxDensityAtSize(size)) / 2;
    // Positions in x and z. The first eight dabs form the lawn on the left, the last four a looser
    // patch on the right. With a radius of 5 the left group ends at x = 2 and the right one starts
    // at x = 12, which leaves the open sand between them.
    const Vector2 dabs[] = {{-24, -10}, {-18, -6}, {-12, -9}, {-20, 2}, {-10, 0}, {-26, 4},
                            {-3, 4},    {-6, -4},  {20, -8},  {26, -4}, {24, 6},  {17, 2}};
    for (const Vector2 at : dabs) gravel.AddScatteredSpheres({{at.x, 10, at.y}, -AxisY}, 5, density, grass, size);
    // One refresh after the last dab is enough for the whole lawn, so it stays outside the loop.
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

// An item on the floor of a tank.
struct Standing {
    const char* Kind;
    float Size;
    // Place on the floor as x and z; the height isn't given, since the item sinks to where it
    // comes to rest.
    Vector2 At;
    float Turned = 0;
    int Seed = 1;
};

// Creates the items at half height, waits until they have loaded, lets them sink and waits until
// they lie still. The result has one entry for each wanted item, in the same order, so callers may
// index it; an entry is null where nothing was created. Both waits are limited, so a stuck item
// delays a scene but can't hang it.
std::vector<IDecoration*> PutDown(IAquarium& tank, std::span<const Standing> wanted) {
    std::vector<IDecoration*> items;
    for (const Standing& one : wanted)
        items.push_back(Single<IItemMaker>()->CreateDecoration({.identifier = one.Kind,
                                                                .seed = one.Seed,
                                                                .size = one.Size,
                                                                .position = Vector3(one.At.x, 0, one.At.y),
                                                                .rotation = FromEuler(0, one.Turned, 0),
                                                                .aquarium = &tank}));
    // A null item counts as arrived, otherwise one unknown kind would use up the whole wait.
    const auto arrived = [](IDecoration* item) { return !item || item->isLoaded(); };
    // At most 100 frames of 0.02, which is 2 seconds of the world's time.
    for (int i = 0; i < 100 && !std::ranges::all_of(items, arrived); ++i) World::Now().Frame(0.02);
    for (IDecoration* item : items)
        if (item) item->LetSink(), item->RefreshScatteredSurfaces();
    // A body that has become kinematic is taken as settled. Items without a body have nothing to
    // wait for.
    const auto lies = [](IDecoration* item) {
        const RigidBody* const body = item ? item->myRigidBody() : nullptr;
        return !body || body->Kinematic();
    };
    // Sinking gets up to 600 frames, or 12 seconds. The condition is tested before each frame, so
    // the loop ends as soon as the last item lies.
    for (int i = 0; i < 600 && !std::ranges::all_of(items, lies); ++i) World::Now().Frame(0.02);
    // The surfaces were refreshed before the fall, and the items have moved since, so they are
    // refreshed once more at their resting place.
    for (IDecoration* item : items)
        if (item) item->RefreshScatteredSurfaces();
    return items;
}

// Paints a carpet by dabs of the brush from above.
void GrowCarpet(IScatteredHost& host, const char* kind, std::span<const Vector2> dabs, float radius,
                float grown = 0.5f) {
    // The kind is dereferenced at once, so it has to be one that GetScatteredData knows.
    const ScatteredData& data = *GetScatteredData(kind);
    // The parameter grown runs from 0 for the smallest size to 1 for the largest. With limits of 1
    // and 3, the default of 0.5 gives 2. The density is then the middle of what is allowed at that
    // size.
    const float size = Lerp(data.minSize, data.maxSize, grown);
    const float density = (data.MinDensityAtSize(size) + data.MaxDensityAtSize(size)) / 2;
    // The rays start at y = 30 and go straight down. The host decides what is painted: the same
    // dabs can go to the gravel or to a single stone, as MossyStones does.
    for (const Vector2 at : dabs) host.AddScatteredSpheres({{at.x, 30, at.y}, -AxisY}, radius, density, data, size);
    host.RefreshScatteredSurfaces();
}

// Replaces the stage's own item maker by a DecorationLibrary on the root. Scenes that ask for
// Single<IItemMaker> call this first.
void StageOfItems() {
    tests::SetStage({.ItemMaker = false, .Tank = false}, [](SceneObject& root) {
        root.Add<DecorationLibrary>();
    }).Manager->FineGravel = false;
}

// River stones under moss and lime algae, with java moss on top. Pebbles and dry leaves are between them.
void MossyStones() {
    StageOfItems();
    Gravel& gravel = LayFloor("SandWarm", "GravelBrown", {60, 36, 32}, {}, 5);
    LampLight::Over(*gravel.aquarium());
    const Standing stones[] = {{"Stones2PackA", 15, {-16, 0}, 20, 0},
                               {"Stones2PackA", 12, {2, 3}, 80, 1},
                               {"Stones2PackA", 14, {18, -1}, 200, 2},
                               {"StoneARound", 7, {-1, -9}, 0, 4}};
    const std::vector<IDecoration*> items = PutDown(*gravel.aquarium(), stones);
    const MossData *moss = World::Now().Content().Find<MossData>("MossA"),
                   *crust = World::Now().Content().Find<MossData>("CalcAlgae");
    // The arguments are two pairs of a moss and its amount. The first two stones pass null and 0
    // for the second pair, the third carries both layers. The indices follow the order of the
    // array above.
    items[0]->ApplyOverrideMossSettings(moss, 0.5f, nullptr, 0);
    items[1]->ApplyOverrideMossSettings(moss, 0.9f, nullptr, 0);
    items[2]->ApplyOverrideMossSettings(moss, 0.2f, crust, 0.6f);
    // These dabs lie around the first stone's place at x = -16 and are given to that stone. They
    // come after PutDown because the stone has to be at rest before its surface is hit.
    GrowCarpet(*items[0], "JavaMoss", std::array<Vector2, 3>{{{-17, 0}, {-13, 1}, {-15, -3}}}, 3);
    GrowCarpet(gravel, "RockBright", std::array<Vector2, 3>{{{-6, -9}, {8, -8}, {12, -11}}}, 4);
    GrowCarpet(gravel, "FallenLeaves", std::array<Vector2, 2>{{{-22, -10}, {22, -10}}}, 4);
    Look({0, 2, -62}, {0, -9.5f, 0}, GreenWater).SetFieldOfView(24);
}

// Coral sand with saltwater carpets.
void ReefFloor() {
    StageOfItems();
    Gravel& gravel = LayFloor("SandReef", "SandReef", {60, 36, 32}, {}, 5);
    LampLight::Over(*gravel.aquarium());
    World::Now().Frame(0.02);
    const Standing corals[] = {{"SunCoral", 9, {20, 4}, 0, 0}};
    PutDown(*gravel.aquarium(), corals);
    const char* kinds[] = {"SeaweedB", "MRCoral", "Xenia", "SpecialAnemoneBubbleTip"};
    // The carpets start at -23, -11.5, 0 and 11.5. The last one ends at 11.5 + 2 + 4 = 17.5,
    // beside the coral, whose centre is at 20.
    float x = -23;
    for (const char* kind : kinds) {
        GrowCarpet(gravel, kind, std::array<Vector2, 3>{{{x, -6}, {x + 2, 0}, {x - 1, 5}}}, 4);
        x += 11.5f;
    }
    Look({0, 4, -62}, {0, -10, 0}, GreenWater).SetFieldOfView(24);
}

// The carpets that grow on coral heads in habitats, at their real size.
void ReefGrowth() {
    StageOfItems();
    Gravel& gravel = LayFloor("SandReef", "SandReef", {180, 90, 90}, {}, 5);
    World::Now().Frame(0.02);
    const char* kinds[] = {"ReefFingersTan", "ReefFingersViolet", "ReefDomes",
                           "ReefPores",      "ReefFeathersRed",   "ReefFeathersPale"};
    // Six groups, 28 apart, from -70 to 70. The nearest dabs of two neighbours are about 27.7
    // apart, more than twice the radius of 11, so the kinds don't mix. The outermost dabs reach
    // -84 and 85, within the floor's 90 to either side.
    float x = -70;
    for (const char* kind : kinds) {
        GrowCarpet(gravel, kind, std::array<Vector2, 3>{{{x, -20}, {x + 4, 0}, {x - 3, 18}}}, 11);
        x += 28;
    }
    Look({0, 40, -170}, {0, -36, 0}, GreenWater).SetFieldOfView(26);
}

void RockWall() {
    StageOfItems();
    Gravel& gravel = LayFloor("SandWarm", "GravelBrown", {60, 36, 32}, {}, 5);
    LampLight::Over(*gravel.aquarium());
    IBackground3D* wall =
        Single<IItemMaker>()->CreateBackground3D(*gravel.aquarium(), {.identifier = "RockWall", .seed = 3});
    // Moss can only be painted on a wall that has loaded, so up to 2 seconds of frames are run
    // first.
    for (int i = 0; i < 100 && !wall->isLoaded(); ++i) World::Now().Frame(0.02);
    const ScatteredData& moss = *GetScatteredData("JavaMoss");
    // Here the pairs are x and y, and the rays run along z, away from the camera, because the
    // surface to be painted stands upright. Size and density are fixed instead of coming from
    // GrowCarpet, whose rays only go down.
    for (const Vector2 at : {Vector2(-18, 4), Vector2(-15, 2), Vector2(12, -2), Vector2(16, 0), Vector2(6, 11)})
        wall->AddScatteredSpheres({{at.x, at.y, -10}, AxisZ}, 2.5f, moss.maxDensity, moss, 1.4f);
    wall->RefreshScatteredSurfaces();
    Look({0, 2, -75}, {0, -1, 0}, GreenWater).SetFieldOfView(28);
}

// An air stone beside a stone, in a real tank: from in front, from within up to the surface, and from above.
void BubbleTank(bool night) {
    // The callback sets night in the tank's data as part of Show, so the tank is set up for day or
    // night from the start. Its own camera then gives up the right half of the picture to the two
    // cameras below.
    const ShownTank& tank = ShownTank::Show("BubbleTank", [night](ShownTankData& data) { data.night = night; });
    tank.Eye().SetViewport({0, 0, 0.5f, 1});
    Camera& below = Look({0, -13, -13}, {2, 17, 2}, GreenWater);
    below.SetFieldOfView(64);
    below.SetViewport({0.5f, 0.5f, 0.5f, 0.5f});
    Camera& above = Look({0, 60, -60}, {0, 12, 0}, {0.1f, 0.1f, 0.1f, 1});
    above.SetFieldOfView(36);
    above.SetViewport({0.5f, 0, 0.5f, 0.5f});
}

// The tank with the air stone under two spotlights: light on the sand below them, dusk in between.
void Spots() {
    ShownTank& tank = ShownTank::Show("BubbleTank");
    // Two lamps 22 apart in x, the left one warm and narrower in angle, the right one bluish and
    // wider, so that their pools can be told apart.
    tank.Spots = SpotLights{.lights = {{.position = {-12, -2}, .radius = 5, .angle = 10, .color = {1, 0.94f, 0.84f, 1}},
                                       {.position = {10, 3}, .radius = 4, .angle = 14, .color = {0.7f, 0.85f, 1, 1}}},
                            .minLight = 0.25f};
    tank.LookFrom(18, 10);
}

} // namespace

// The span points into a static table and stays valid after the return. Lambdas without captures
// wrap the builders that take an argument or return something, since an entry holds a plain
// function.
std::span<const TestScene> ItemScenes() {
    // The entries built by ShownTank end with false; those on the plain stage leave that last
    // field at its default.
    static constexpr TestScene scenes[] = {
        {"Sands", "Single grains, also in the section behind the pane; calm from afar; rising to the back.", Sands, 4,
         1200, 600},
        {"RaisedGrains", "Fine gravel from near: round grains with small shadows, none torn from its neighbours.",
         RaisedGrains, 2, 600, 400},
        {"Lawn", "A closed edge with uneven tips, no rows; single tufts at the rim.", Lawn, 4, 1200, 800},
        {"MossyStones", "Film that thickens from above, crusts in rings, feathery moss on the left stone.", MossyStones,
         4, 1200, 700},
        {"ReefFloor", "Four carpets, each dense in its middle, and a stony coral with open polyps.", ReefFloor, 4, 1200,
         700},
        {"ReefGrowth", "Small corals of a habitat: two with fingers, two domes, two like feathers.", ReefGrowth, 4,
         1200, 600},
        {"RockWall", "Layers with sharp edges and dark clefts, moss on ledges, no gap beside the panes.", RockWall, 4,
         1200, 700},
        {"RockTank", "Slate behind all, without a gap to panes, sand and water; mossy stones on dark soil.",
         [] { ShownTank::Show("RockTank"); }, 6, 960, 540, false},
        {"Spots", "Round lamps on arms from the panes; pools of their light on the sand, dusk between them.", Spots, 6,
         960, 540, false},
        {"LampAndBubbles",
         "A lively string of small bubbles, wider above; a bright hairline, a white strip from below.",
         [] { BubbleTank(false); }, 30, 1200, 600, false},
        {"LampAndBubblesAtNight", "The same at night: the lamp is dark but for a few blue points.",
         [] { BubbleTank(true); }, 30, 1200, 600, false},
    };
    return scenes;
}

} // namespace scenes
