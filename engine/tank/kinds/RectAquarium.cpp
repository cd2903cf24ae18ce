/*
 * Implements a box-shaped tank whose geometry comes from `bounds_`. Create fills these first, as
 * borders, glass width, floor and fish speed are derived from them. Animals ask for places and
 * zones inside the box, the camera and the UI for places outside it. Backgrounds are handed on to
 * the glass that MakeGlass builds, so those methods also cope with a tank that has no glass yet.
 */
#include "engine/tank/kinds/RectAquarium.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/animals/IFish.h"
#include "engine/contract/items/IBackground3D.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/items/ILamp.h"
#include "engine/contract/scene/IAquariumCamera.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/AquariumZone.h"
#include "engine/contract/tank/IWaterSurface.h"
#include "engine/items/records/BackgroundData.h"
#include "engine/tank/filling/AutoAquariumDefinition.h"
#include "engine/tank/kinds/RectAquariumGlass.h"
#include "engine/tank/kinds/Stand.h"
#include "platform/base/Log.h"
#include "platform/content/Content.h"
#include "platform/drawing/Camera.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float CameraDistance = 10; // cm that cameras keep from the glass
constexpr float AnchorDistance = 5;  // cm between a pane and what the UI shows in front of it
constexpr int MostTries = 50;

// The part of the water that the player sees at first. It depends on the shape of his screen.
class WaterInSight final : public AquariumZone {
public:
    explicit WaterInSight(const RectAquarium& tank) : AquariumZone(ZoneType::Default), tank_(tank) {}

    bool IsInside(Vector3 point) const override { return Now().IsInside(point); }
    bool IsPointingTowards(Vector3 point, Vector3 way) const override { return Now().IsPointingTowards(point, way); }
    Vector3 GetRandomPointInsideZone() const override { return Now().GetRandomPointInsideZone(); }
    Vector3 GetClosestPointInZone(Vector3 point) const override { return Now().GetClosestPointInZone(point); }

private:
    // Makes a fresh zone for each question, so the answer follows the camera. While this tank
    // isn't the current one or there is no camera, the whole tank counts as in sight.
    RectAquariumZone Now() const {
        const IAquariumManager* const manager = Single<IAquariumManager>();
        const bool isShown = manager && manager->aquariumCamera() && manager->currentAquarium() == &tank_;
        return {isShown ? manager->aquariumCamera()->WaterInSight() : tank_.bounds(), zoneType()};
    }
    const RectAquarium& tank_;
};

} // namespace

RectAquarium& RectAquarium::Create(IConnectorAquarium& connector) {
    return Make<RectAquarium>("RectAquarium", [&](RectAquarium& tank) {
        tank.bounds_ = connector.GetBounds();
        tank.inSight_ = std::make_shared<WaterInSight>(tank);
        tank.MakeBorders();
        tank.Init(connector, connector.GetHoodAndSiliconeData(), GetGlassWidth(tank.bounds_.Size()));
        // The bottom is at −Extents.y, as the box is centred on the origin. With a half height of
        // 20, the floor is at −23.32, which is 3.32 below the bottom.
        tank.floorYPosition_ = -1.166f * tank.bounds_.Extents.y;
        // The speed grows with the tank from 50 to 200 cm/s: a MaxExtents() of 60 gives 125, and
        // from 120 on it stays at 200.
        tank.maxFishSpeedInCmSec_ = 50 + Clamp01(tank.MaxExtents() / 120) * 150;
        tank.Outside().Generate(false);
        tank.Outside().CreateProbes();
        if (tank.background3D()) tank.AddBackground(*World::Now().Content().Find<BackgroundData>("colorBlack"));
        connector.InitBackground2D();
    });
}

RectAquarium& RectAquarium::CreateAsDummy() {
    RectAquarium& tank = platform::Create("Dummy Aquarium").Add<RectAquarium>();
    tank.bounds_ = {{}, {30, 20, 20}};
    tank.InitEmpty();
    return tank;
}

// Thickness grows with the height and, more slowly, with the ratio of the longer side to the
// height. For 60 × 40 × 40 cm, the height is 400 mm and the ratio 1.5, which makes about 0.54 cm.
// A cube of 20 cm would come to 0.16 and gets the minimum of 0.4. The height is a divisor, so it
// must be above 0.
float RectAquarium::GetGlassWidth(Vector3 size) {
    const float height = 10 * size.y, ratio = 10 * Max(size.x, size.z) / height; // millimetres
    const float beta = std::pow(ratio, 0.8f) / 6;
    return Max(std::sqrt(height * height * height * beta * 0.00001f / 5.05f) / 10, 0.4f);
}

float RectAquarium::Volume() const {
    const Vector3 size = bounds_.Size();
    return size.x * size.y * size.z;
}

// The span points at the member `inSight_` itself, so it is valid only as long as the tank lives.
// Added default zones replace this fallback.
std::span<const std::shared_ptr<AquariumZone>> RectAquarium::Zones(ZoneType type) const {
    const auto added = Aquarium::Zones(type);
    return added.empty() && inSight_ && type == ZoneType::Default ? std::span(&inSight_, 1) : added;
}

Vector3 RectAquarium::GetRandomPosition(float distanceFromWalls) const {
    Random& chance = World::Now().Chance();
    const float x = chance.Value(), y = chance.Value(), z = chance.Value();
    const Vector3 inset{distanceFromWalls, distanceFromWalls, distanceFromWalls};
    // The inset is taken off at both ends: a width of 60 and a distance of 5 give x from −25 to
    // 25. A distance above half a side would turn the range round.
    return bounds_.Min() + inset + (bounds_.Size() - inset * 2) * Vector3(x, y, z);
}

// Tries random places and turns for an object, modelled as a lying capsule that starts at the
// place and runs along the turned x axis for the object's length. A place is taken if the capsule
// touches nothing on these layers and the gravel is low enough.
PoseInTank RectAquarium::GetRandomPositionAndRotation(const Box& object) const {
    Random& chance = World::Now().Chance();
    PhysicsWorld& physics = PhysicsOf(Owner());
    const uint32_t layers = EngineLayers::Now().fishDecoCollisionNoPlantsLayers;
    const Vector3 size = object.Size();
    const float radius = Max(size.y, size.z) / 2;
    const Collider* ground = gravel() ? gravel()->TerrainCollider() : nullptr;
    // Looks from the water level straight down at the gravel. No hit counts as free; otherwise the
    // surface must be at least a radius below the point.
    const auto standsFree = [&](Vector3 point) {
        const auto hit = ground->Raycast({{point.x, waterLevel(), point.z}, {0, -1, 0}}, bounds_.Size().y);
        return !hit || hit->Point.y <= point.y - radius;
    };
    Quaternion rotation;
    for (int i = 0; i < MostTries; ++i) {
        rotation = AngleAxis(chance.Value() * 360, AxisY);
        const Vector3 position = GetRandomPosition(0), start = position + Vector3(0, object.Center.y, 0);
        const Vector3 end = start + rotation * AxisX * size.x;
        if (physics.Touches(Capsule{start, end, radius}, layers)) continue;
        if (!ground || (standsFree(start) && standsFree(end) && standsFree(position))) return {position, rotation};
    }
    // After the last miss, the answer is the zero position with the last turn tried.
    return {{}, rotation};
}

// Picks a spot on the pane that the fish is heading for. Its Right() axis points to its tail, so a
// negative x means that it faces the right pane. The pane must be further away than the fish is
// long.
std::optional<GlassPoint> RectAquarium::GetRandomGlassSuckPosition(const IFish& fish) const {
    Random& chance = World::Now().Chance();
    const Vector3 from = fish.myTransform().Position(), tail = fish.myTransform().Right();
    const float length = fish.SizeInCm();
    const Vector3 low = bounds_.Min(), high = bounds_.Max();
    GlassPoint found;
    const auto height = [&](float share) { return Min(from.y + length * share, waterLevel()); };
    if (std::abs(tail.x) > std::abs(tail.z)) {
        const bool right = tail.x < 0;
        if (length <= (right ? high.x - from.x : from.x - low.x)) return {};
        const float share = chance.Float(0.5f, 1), z = chance.Float(low.z, high.z);
        found = {{right ? high.x : low.x, height(share), z}, {right ? -1.0f : 1.0f, 0, 0}};
    } else {
        // Fish never attach themselves to the back pane, which may have a background.
        if (tail.z <= 0 || length <= from.z - low.z) return {};
        const float x = chance.Float(low.x, high.x), share = chance.Float(0.5f, 1);
        found = {{x, height(share), low.z}, {0, 0, 1}};
    }
    // The spot must be at least one length under water: a fish of 10 cm at height 0 draws 5 to 10,
    // and with the water level at 19, heights above 9 are refused.
    if (found.point.y > waterLevel() - length) return {};
    const Ray way{from, (found.point - from).Normalized()};
    if (PhysicsOf(Owner()).Raycast(way, 2 * length, MaskOf(EngineLayers::Now().selectableDecoPhyLayer))) return {};
    return found;
}

// Moves an object's centre so that its box fits in the tank, and tells whether it had to.
// `halfSize` mustn't exceed the tank's own half size, or `low` lies above `high` and no position
// fits.
bool RectAquarium::SetPositionInsideBorders(Vector3& position, Vector3 halfSize) const {
    const Vector3 low = bounds_.Min() + halfSize, high = bounds_.Max() - halfSize, before = position;
    for (int axis = 0; axis < 3; ++axis)
        if (position[axis] > high[axis])
            position[axis] = high[axis];
        else if (position[axis] < low[axis])
            position[axis] = low[axis];
    return position != before;
}

Vector3 RectAquarium::GetClosestInsidePosition(Vector3 position) const { return bounds_.Closest(position); }

Vector3 RectAquarium::GetClosestOutsidePositionForCamera(Vector3 position, Vector3 lookAt) const {
    Box kept = bounds_;
    kept.Expand(2 * CameraDistance);
    if (!kept.Contains(position)) return position;
    const Vector3 way = (lookAt - position).Normalized();
    // Starts far before the target and follows the view, so the hit is where the view enters the
    // box on the camera's side. If position and target coincide, there is no direction and the
    // position stays.
    const Ray ray{lookAt - way * 1000, way};
    const auto distance = kept.Hit(ray);
    return way != Vector3() && distance ? ray.At(*distance) : position;
}

std::optional<PoseInTank> RectAquarium::GetAutoPositionUIAnchor(int index) const {
    struct Side {
        Vector3 facing;
        float turn;
    };
    // The order is front, left, back, right, unlike that of the panes, where the back is 1 and the
    // left 2.
    static constexpr Side sides[] = {{{0, 0, -1}, 90}, {{-1, 0, 0}, 0}, {{0, 0, 1}, 270}, {{1, 0, 0}, 180}};
    const IAquariumManager* manager = Single<IAquariumManager>();
    if (Mode() == AquariumMode::Photo || index < 0 || index > 3 || !manager || !manager->aquariumCamera()) return {};
    if (index == 2 && HasBackground()) return {};
    const Side& side = sides[index];
    const Vector3 edge = bounds_.Extents + Vector3(AnchorDistance, 0, AnchorDistance);
    const Vector3 position = Vector3(bounds_.Center.x, BottomY(), bounds_.Center.z) + side.facing * edge;
    const platform::Transform& view = manager->aquariumCamera()->myTransform();
    // Drops the side once the camera is more than about 6° behind its plane.
    if (Dot(side.facing, (view.Position() - position).Normalized()) < -0.1f) return {};
    return PoseInTank{position, view.Rotation().Conjugate() * FromEuler(90, 0, side.turn)};
}

// The cast holds because MakeGlass creates this type; a subclass with another kind of glass must
// not use it. Null until the glass exists.
RectAquariumGlass* RectAquarium::Panes() const { return static_cast<RectAquariumGlass*>(glass()); }

Box RectAquarium::AreaWithin(const Box& whole, const AutoAquaItemData& item) {
    const Vector3 low = whole.Min(), high = whole.Max(), size = whole.Size();
    // The item's centre is given in shares of length and depth. On a length from −30 to 30, a
    // centre of 0.25 is at −15, and a deviation of 0.1 gives −21 to −9. Whatever lies beyond
    // `whole` is cut off.
    const Vector3 at{low.x + size.x * item.relativeCenter.x, low.y, low.z + size.z * item.relativeCenter.y};
    const Vector3 off = size * item.relativeCenterDeviation;
    Box area = Box::FromMinMax(Max(at - off, low), Min(at + off, high));
    area.Extents.y = whole.Extents.y;
    return area;
}

Box RectAquarium::GetBoundsToPlaceIn(const AutoAquaItemData& item) const { return AreaWithin(bounds_, item); }

bool RectAquarium::HasBackground() const { return Panes() && Panes()->HasBackground(BackgroundPaneIdx); }

void RectAquarium::AddBackground(const BackgroundData& data) {
    if (!Panes()) {
        Log(LogLevel::Error, "Trying to add background before glass created");
        return;
    }
    Panes()->AddBackground(data, BackgroundPaneIdx);
}

// Without glass the black pane is left out here; Create hangs it after Init if a 3D background
// exists by then.
void RectAquarium::AddBackground3D(IBackground3D* background) {
    Aquarium::AddBackground3D(background);
    const BackgroundData* black = World::Now().Content().Find<BackgroundData>("colorBlack");
    if (background && Panes() && black) AddBackground(*black); // hides gaps in the rock wall
}

void RectAquarium::RemoveBackground() {
    if (Panes()) Panes()->RemoveBackground(BackgroundPaneIdx);
    Aquarium::RemoveBackground();
}

float RectAquarium::GetBackgroundAspectRatio() const {
    return Panes() ? Panes()->GetBackgroundAspectRatio(BackgroundPaneIdx) : 1;
}

// Rebuilds the current and the ripples from the filters and bubbling decorations. Old ripples are
// cleared first, so that calling it again doesn't double them. Without a water surface, just the
// current is made.
void RectAquarium::CreateFlowSources() {
    IWaterSurface* surface = waterSurface();
    if (surface) surface->rippleEmitters().clear();
    const WaterEmitters filters = gfxAquarium() ? gfxAquarium()->GetWaterEmitterCount() : WaterEmitters();
    const std::vector<float>&hangOn = filters.hangOnFilterFlow, &canister = filters.canisterFilterFlow;
    const Vector3 low = bounds_.Min(), high = bounds_.Max(), size = bounds_.Size();
    std::vector<FlowSource> sources;
    const auto drops = [surface](float x, float z, float width, float depth, float power, float perSecond) {
        if (surface)
            surface->rippleEmitters().push_back(
                {.emitRect = {x, z, width, depth}, .power = power, .dropsPerSecond = perSecond});
    };

    // Hang-on filters hang on the side panes and pour the water in sideways.
    const float strip = Min(0.3f * size.x, 3.0f);
    for (size_t i = 0; i < Min<size_t>(hangOn.size(), 2); ++i) {
        const bool right = i == 1;
        drops(right ? high.x - strip : low.x, -size.z / 4, strip, size.z / 2, Clamp01(hangOn[i]) * 20, 60);
        sources.emplace_back(Vector3(right ? high.x : low.x, waterLevel(), 0), Vector3(right ? -1.0f : 1.0f, 0, 0),
                             hangOn[i], size.z / 4, 100.0f);
    }
    // Canister outlets sit on the right pane, so they need it free of a second hang-on filter.
    // They start at the back: in a depth of 40 cm, `half` is 3 and `apart` 17, so the outlets are
    // at z 20, 3 and −14.
    if (hangOn.size() < 2) {
        const float half = Min(size.z / 2, 3.0f), apart = (size.z - 2 * half) / 2;
        for (size_t i = 0; i < canister.size(); ++i) {
            const float z = high.z - apart * static_cast<float>(i);
            drops(high.x - strip, z - 1.5f * half, strip, half, Clamp01(canister[i]) * 10, 30);
            sources.emplace_back(Vector3(high.x, waterLevel(), z), Vector3(-1, -5, 0), canister[i] * 0.5f, 2 * half,
                                 50.0f);
        }
    }
    for (const IDecoration* decoration : decorations())
        if (decoration->IsBubble()) {
            const Vector3 at = decoration->Position();
            sources.emplace_back(at, AxisY, 0.3f, 1.0f, waterLevel() - at.y);
        }
    current_.Create(bounds_, sources);
}

// Ties each spot to the wall nearest to its edge. A spot's position is flat: its y is the tank's
// z. In a tank of 60 × 40 cm, a spot at (20, 0) with a radius of 5 has gaps of 45, 5, 15 and 15,
// so it gets Right. On a tie the earlier entry wins.
void RectAquarium::RefreshSpotAnchors() {
    for (int i = 0; i < Light().spotCount(); ++i) {
        ISpot* spot = Light().GetSpotGfxAtIndex(i);
        SpotlightData data = spot->spotlightData();
        const Vector3 low = bounds_.Min(), high = bounds_.Max();
        const std::array<std::pair<float, SpotAnchor>, 4> walls{
            {{data.position.x - data.radius - low.x, SpotAnchor::Left},
             {high.x - data.position.x - data.radius, SpotAnchor::Right},
             {data.position.y - data.radius - low.z, SpotAnchor::Front},
             {high.z - data.position.y - data.radius, SpotAnchor::Back}}};
        data.anchor = std::min_element(walls.begin(), walls.end(), [](const auto& a, const auto& b) {
                          return a.first < b.first;
                      })->second;
        if (data != spot->spotlightData()) spot->SetSpotlightData(data);
    }
}

std::unique_ptr<IAquariumGlass> RectAquarium::MakeGlass() { return std::make_unique<RectAquariumGlass>(*this); }

ExteriorMesh RectAquarium::MakeExteriorMesh(bool withStand) const {
    return withStand ? MakeStand(bounds_, glassWidth(), hood().hoodOutset, floorYPosition()) : ExteriorMesh();
}

// Covers the tank, glass included, with a grid of cells no wider than 60 cm: 122 cm gives 3 cells
// of about 40.7. The boxes are 1.5 times as wide as the cells, so neighbours overlap.
std::vector<ProbePlace> RectAquarium::ProbePlaces() const {
    const Vector3 area = bounds_.Size() + Vector3(2 * glassWidth(), 0, 2 * glassWidth());
    const int countX = CeilToInt(area.x / 60), countZ = CeilToInt(area.z / 60);
    const float cellX = area.x / static_cast<float>(countX), cellZ = area.z / static_cast<float>(countZ);
    std::vector<ProbePlace> places;
    for (int x = 0; x < countX; ++x)
        for (int z = 0; z < countZ; ++z)
            places.push_back({.position = {cellX * (static_cast<float>(x) + 0.5f) - area.x / 2, 0,
                                           cellZ * (static_cast<float>(z) + 0.5f) - area.z / 2},
                              .boxSize = {cellX * 1.5f, area.y, cellZ * 1.5f},
                              .far = Max(area.x, area.z)});
    return places;
}

} // namespace Shoalcore
