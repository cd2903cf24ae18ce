/*
 * Checks currents, zones, lamps and spotlights, night mode, water colour and ocean light against
 * expected numbers. Tests that need a tank build a stage, change its twin before `Begin` where the
 * light depends on it, and then read the outcome from the tank, from the stage's manager or from
 * `Globals` and `Surroundings`. Those two are reached through static calls, so they are read only
 * after the test's own stage has begun.
 */
#include "engine-tank/TankStage.h"
#include "engine/contract/items/ILamp.h"
#include "engine/contract/scene/OceanLightParameters.h"
#include "engine/contract/tank/AquariumZone.h"
#include "engine/items/decorations/DecorationLibrary.h"
#include "engine/items/records/MossData.h"
#include "engine/tank/water/TankCurrent.h"
#include "engine/tank/water/TankLight.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Surroundings.h"

using namespace platform;
using namespace Shoalcore;
using namespace tests;

// Halfway along, at x = 50, the force has halved to 2.75 and the radius has grown to 6. There the
// force is still whole at 3.9 from the axis, halved again to 1.375 at 5, and gone at 6.1.
TEST(Current, WeakensAlongItsWayAndTowardsItsRim) {
    const FlowSource source({0, 0, 0}, {2, 0, 0}, 0.5f, 4, 100); // force 5.5 at its start; radius 4 there, 8 at the end
    const struct {
        Vector3 at;
        float force;
    } cases[] = {{{0, 0, 0}, 5.5f},  {{50, 0, 0}, 2.75f}, {{50, 3.9f, 0}, 2.75f}, {{50, 5, 0}, 1.375f},
                 {{50, 6.1f, 0}, 0}, {{100, 0, 0}, 0},    {{0, 4.3f, 0}, 0}};
    for (const auto& one : cases) {
        const Vector3 force = source.GetForceAtPoint(one.at, 0);
        EXPECT_NEAR(force.x, one.force, 0.01f) << one.at.x << ' ' << one.at.y;
        EXPECT_EQ(force.y, 0);
    }
    EXPECT_EQ(source.GetForceAtPoint({50, 9, 0}, 0), Vector3());
    EXPECT_GT(source.GetForceAtPoint({50, 9, 0}, 5).x, 0.5f); // a ball of radius 5 is hit, though its middle isn't
}

TEST(Current, OutsideOfTheWaterTheNearestCellHolds) {
    TankCurrent current;
    EXPECT_EQ(current.At({1, 2, 3}, 5, 1), Vector3());
    const FlowSource source({30, 0, 0}, {-1, 0, 0}, 1, 30, 200);
    current.Create({{}, {30, 20, 20}}, {&source, 1});
    // Even if the relative flow is 0, `At` adds a turbulence of up to 0.1.
    const auto steady = [&](Vector3 at) { return current.At(at, 0, 0).x; };
    EXPECT_NEAR(steady({29, 0, 0}), -10, 0.5f);
    EXPECT_NEAR(steady({500, 0, 0}), -10, 0.5f);
    // Both readings carry up to 0.1 of turbulence of their own, so they may differ by 0.2 though
    // they come from the same corner cell.
    EXPECT_NEAR(steady({-500, 900, 0}), steady({-29, 19, 0}), 0.21f);
    const float nan = std::numeric_limits<float>::quiet_NaN();
    current.At({nan, 0, 0}, 0, 0); // must not read outside of the grid
    // The source pushes along x, so z at the origin shows the turbulence alone. The largest of
    // 1000 samples has to come within 0.01 of its limit, which is 1 at full strength and 0.1 at
    // none.
    for (const float strength : {0.0f, 1.0f}) {
        float most = 0;
        for (int i = 0; i < 1000; ++i)
            most = Max(most, std::abs(current.At({0, 0, 0}, static_cast<float>(i) * 0.1f, strength).z));
        EXPECT_NEAR(most, strength > 0 ? 1 : 0.1f, 0.01f);
    }
}

TEST(Zones, AreFoundUnderEachOfTheirTypes) {
    TankStage stage;
    Aquarium& tank = stage.Show();
    const auto both = std::make_shared<RectAquariumZone>(Box{{}, {5, 5, 5}}, ZoneType::Default | ZoneType::Cave);
    const auto anemone = std::make_shared<SphereAquariumZone>(Vector3(10, 0, 0), 4.0f, ZoneType::Anemone);
    tank.AddZone(both), tank.AddZone(anemone);
    const auto has = [&](ZoneType type, const auto& zone) {
        const auto zones = tank.Zones(type);
        return zones.size() == 1 && zones[0] == zone;
    };
    EXPECT_TRUE(has(ZoneType::Default, both) && has(ZoneType::Cave, both) && has(ZoneType::Anemone, anemone));
    EXPECT_TRUE(tank.Zones(ZoneType::Territory).empty());
    tank.ClearZones(ZoneType::Anemone);
    EXPECT_TRUE(tank.Zones(ZoneType::Anemone).empty());
    EXPECT_TRUE(has(ZoneType::Cave, both));
    // The anemone zone has left the tank by now but lives on through the test's own pointer. The
    // point `far` is outside both shapes, which end at x = 5 and x = 14.
    for (const AquariumZone* zone :
         {static_cast<AquariumZone*>(both.get()), static_cast<AquariumZone*>(anemone.get())}) {
        for (int i = 0; i < 100; ++i) ASSERT_TRUE(zone->IsInside(zone->GetRandomPointInsideZone()));
        const Vector3 far(30, 1, 0), way = zone->GetClosestPointInZone(far) - far;
        EXPECT_TRUE(zone->IsPointingTowards(far, way));
        EXPECT_FALSE(zone->IsPointingTowards(far, -way));
        EXPECT_TRUE(zone->IsPointingTowards(zone->GetRandomPointInsideZone(), AxisY));
    }
}

namespace {

struct LitStage : TankStage {
    LitStage() : TankStage({.ItemMaker = false}, [](SceneObject& root) { root.Add<DecorationLibrary>(); }) {}
};

// The global must be set and hold a float; `std::get` throws `std::bad_variant_access` for another
// type.
float GlobalNumber(const char* name) { return std::get<float>(*Globals::Find(name)); }

} // namespace

TEST(TankLight, FollowsItsLampOrItsSpots) {
    struct Case {
        std::vector<float> spots; // intensities; empty: the tank has a lamp
        float general;            // intensity of the lamp, or with spots the least light
        float ambient, least, strongest;
    };
    for (const Case& one : {Case{{}, 1, 1, 1, 0}, Case{{0.5f}, 0.25f, 0.5f, 0.5f, 1},
                            Case{{0.2f}, 0.3f, 0.3f, 1, 0.667f}, Case{{0.4f, 0.8f}, 0, 0.8f, 0, 1}}) {
        LitStage stage;
        stage.Twin.Light.intensity = one.general;
        if (!one.spots.empty()) {
            stage.Twin.Spots.emplace().minLight = one.general;
            for (const float intensity : one.spots) stage.Twin.Spots->lights.emplace_back().intensity = intensity;
        }
        const Aquarium& tank = stage.Begin();
        static_cast<void>(tank);
        EXPECT_FLOAT_EQ(stage.Manager->LightIntensity(), 2 * one.ambient);
        EXPECT_FLOAT_EQ(Surroundings::Now().Ambient.g, one.ambient);
        EXPECT_NEAR(GlobalNumber("_MinLight"), one.least, 0.001f);
        float strongest = 0;
        for (const Vector4& spot : std::get<std::vector<Vector4>>(*Globals::Find("_SpotDataColor")))
            strongest = Max(strongest, spot.w);
        EXPECT_NEAR(strongest, one.strongest, 0.001f);
    }
}

TEST(TankLight, KeepsSpotsWithinTheirLimits) {
    LitStage stage;
    std::vector<SpotlightData>& wanted = stage.Twin.Spots.emplace().lights;
    for (const Vector2 place : {Vector2(0.5f, -0.7f), Vector2(400, 0), Vector2(0, 14), Vector2(-3, 0), Vector2(3, 0)})
        wanted.emplace_back().position = place;
    wanted[0].angle = 90, wanted[1].angle = -5;
    Aquarium& tank = stage.Begin();
    TankLight& light = tank.Light();
    // Ends the test if the count is wrong, since the checks below fetch spots by index and use the
    // pointer without testing it.
    ASSERT_EQ(light.spotCount(), TankLight::maxSpotLightCount);
    const auto spot = [&](int index) { return light.GetSpotGfxAtIndex(index)->spotlightData(); };
    EXPECT_EQ(spot(0).position, Vector2());
    EXPECT_EQ(spot(0).angle, 85);
    EXPECT_EQ(spot(1).position, Vector2(20, 0)); // its whole circle lies in the tank
    EXPECT_EQ(spot(1).angle, 0);
    EXPECT_EQ(spot(1).anchor, SpotAnchor::Right);
    EXPECT_EQ(spot(2).anchor, SpotAnchor::Back);
    EXPECT_TRUE(light.SpotCollisionCheck(0));
    // With radii of 1, spots 0 and 3 no longer touch: their centres were placed 3 apart and the
    // radii add up to 2.
    light.SpotRadiusChanged(0, 1), light.SpotRadiusChanged(3, 1), light.SpotRadiusChanged(2, 1);
    EXPECT_FALSE(light.SpotCollisionCheck(0));
    light.SpotAngleChanged(9, 3); // there is no such spot
    EXPECT_EQ(light.GetSpotGfxAtIndex(9), nullptr);
}

// The second pass repeats the checks after `RefreshLightsInShader`, which must not fall back to
// the daytime ambient of 1. At night a round tank is darker, 0.15 instead of 0.6, while the
// manager's intensity is 0.6 for both.
TEST(TankLight, StaysNightWhenALampChanges) {
    for (const bool round : {false, true}) {
        LitStage stage;
        Aquarium& tank = stage.Begin(round);
        stage.Manager->SetNightMode(true);
        tank.SetNightMode(true);
        for (int i = 0; i < 2; ++i) {
            EXPECT_FLOAT_EQ(stage.Manager->LightIntensity(), 0.6f);
            EXPECT_FLOAT_EQ(Surroundings::Now().Ambient.b, round ? 0.15f : 0.6f);
            tank.RefreshLightsInShader(); // as after a change
        }
        stage.Manager->SetNightMode(false);
        tank.SetNightMode(false);
        EXPECT_FLOAT_EQ(Surroundings::Now().Ambient.b, 1);
    }
}

// Alpha is the sum of the three amounts, at most 1. Tannin's share is its part of that sum, 0.5 /
// (0.5 + 0.3 + 0.2) = 0.5, and the rest takes the colour of the more plentiful moss alone: with
// green ahead, red is halfway between 0.1 and 0.3, so 0.2. Night cuts red to a twentieth, 0.3 to
// 0.015.
TEST(TankWater, TakesTheColourOfWhatFloatsInIt) {
    const Color tannin(0.3f, 0.15f, 0);
    struct Case {
        float tannin, green, lime; // amounts in the water
        float share;               // share of tannin in the water's colour
        float alpha;
        bool night = false;
    };
    for (const Case& one : {Case{0, 0, 0, 0, 0}, Case{0.5f, 0.3f, 0.2f, 0.5f, 1}, Case{0.5f, 0, 0, 1, 0.5f},
                            Case{0, 0.4f, 0.8f, 0, 1}, Case{0.5f, 0, 0, 1, 0.5f, true}}) {
        TankStage stage;
        Aquarium& tank = stage.Show();
        stage.Manager->SetNightMode(one.night);
        MossData green, lime;
        green.simpleColor = {0.1f, 0.5f, 0.2f};
        lime.simpleColor = {0.7f, 0.7f, 0.9f};
        const AutoMossDataDefinition moss[] = {{&green, 0, one.green, 0, 0}, {&lime, 0, one.lime, 0, 0}};
        tank.OverrideMossData(moss, one.tannin);
        const Color color = stage.Manager->FogColor();
        EXPECT_FLOAT_EQ(color.a, one.alpha);
        if (one.alpha == 0) continue;
        const Color pure = Lerp(one.lime > one.green ? lime.simpleColor : green.simpleColor, tannin, one.share);
        EXPECT_NEAR(color.r, pure.r * (one.night ? 0.05f : 1), 1e-4f);
        EXPECT_NEAR(color.b, pure.b, 1e-4f);
    }
}

// A share below 0 or above 1 stops at the nearer end, 600 or 200, and 0.5 gives their mean, 400.
TEST(OceanLight, ChangesNoFartherThanItsEnds) {
    OceanLightParameters clear, murky;
    murky.fogDistance = 200, murky.fogTopColor = {0.1f, 0.2f, 0.1f}, murky.rayDecay = 0.5f;
    for (const auto& [share, distance] : {std::pair(-1.0f, 600.0f), {0.5f, 400.0f}, {2.0f, 200.0f}})
        EXPECT_FLOAT_EQ(OceanLightParameters::Lerp(clear, murky, share).fogDistance, distance);
}
