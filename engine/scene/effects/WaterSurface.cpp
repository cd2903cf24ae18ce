/*
 * Builds the water's mesh, its materials and a trigger for bodies at the surface, and feeds a wave
 * simulation on the GPU. Bodies, emitters, jelly hits and fingers all go through AddWave, which
 * collects pushes in `ripples_` until the next physics step hands the strongest to the compute
 * program. The resulting height texture is shared by both surface materials and the caustics.
 * SetIsDynamic creates and destroys the height textures; without them, AddWave, OnFrame and
 * OnPhysicsStep do nothing. Build has to come first, since the grid size and the materials are
 * made there.
 */
#include "engine/scene/effects/WaterSurface.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/contract/scene/MirrorSettings.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/maths/ShcHelper.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "engine/scene/effects/CausticRenderCamera.h"
#include "engine/tank/TankMaterials.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/ComputeProgram.h"
#include "platform/drawing/DrawingState.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

// With these values, a push reaches its limit of 2 at 20 cm/s. Below 0.2 cm/s it is weaker than
// LeastRipple, and AddWave drops it.
constexpr float WaveSpeed = 3, MostPush = 2, PushPerVelocity = 0.1f;
constexpr float Splash = 10;            // cm/s; only faster bodies make a sound
constexpr float LightestPushed = 0.01f; // g; heavier bodies are pushed down into the water, flakes of food aren't
constexpr float LeastRipple = 0.02f;    // weaker pushes would be invisible
constexpr int CellsPerVertex = 3;
constexpr float LineAbove = 0.25f, LineBelow = 0.35f, LineInset = 0.015f; // cm
constexpr Color dayReflection{0.098f, 0.12f, 0.132f, 0}, nightReflection{0, 0, 0.05f, 0};
// In the order of `heights_`, as SetIsDynamic binds both by the same index.
const char* const waveTextures[] = {"lastWaveTexture", "currWaveTexture", "nextWaveTexture"};

// Returns a flat grid with a second sub-mesh: the line along the walls where the water rises at the glass.
Ref<Mesh> SurfaceMesh(const Box& box, Vector2Int cells, bool round) {
    std::vector<Vector3> positions;
    std::vector<Vector2> uvs;
    std::vector<int> surface, line;
    const Vector3 low = box.Min(), size = box.Size();
    // 300 by 150 cells give 100 by 50 squares. At least one square is kept in each direction,
    // because `uv` divides by these counts.
    const int columns = Max(cells.x / CellsPerVertex, 1), rows = Max(cells.y / CellsPerVertex, 1);
    const float radius = box.Extents.x;
    for (int j = 0; j <= rows; ++j)
        for (int i = 0; i <= columns; ++i) {
            const Vector2 uv(static_cast<float>(i) / static_cast<float>(columns),
                             static_cast<float>(j) / static_cast<float>(rows));
            Vector3 place{low.x + size.x * uv.x, 0, low.z + size.z * uv.y};
            // Pulls the corners of the square grid back onto the circular wall. The length is
            // measured from the origin, so this relies on a round tank being centred there.
            if (round && place.Length() > radius) place = place.Normalized() * radius;
            positions.push_back(place);
            uvs.push_back(uv);
            // `k` is the newest vertex, `k - 1` its neighbour in the same row and `k - w` the one
            // in the row before. Vertices of the first row and column lack such neighbours, so
            // they complete no square.
            const int k = static_cast<int>(positions.size()) - 1, w = columns + 1;
            if (i > 0 && j > 0)
                for (const int corner : {k - w - 1, k - 1, k, k - w - 1, k, k - w}) surface.push_back(corner);
        }
    std::vector<Vector3> corners;
    if (round) {
        // 64 segments need 65 corners: the last repeats the first at an angle of 2 Pi and closes
        // the ring. The rectangle below repeats its first corner for the same reason.
        for (int i = 0; i <= 64; ++i) {
            const float angle = static_cast<float>(i) * Pi / 32;
            corners.push_back(Vector3(std::sin(angle), 0, std::cos(angle)) * (radius - LineInset));
        }
    } else {
        const Vector3 a = low + Vector3(LineInset, 0, LineInset), b = box.Max() - Vector3(LineInset, 0, LineInset);
        corners = {{a.x, 0, a.z}, {b.x, 0, a.z}, {b.x, 0, b.z}, {a.x, 0, b.z}, {a.x, 0, a.z}};
    }
    for (size_t i = 0; i < corners.size(); ++i) {
        for (const float height : {-LineBelow, LineAbove}) {
            positions.push_back(corners[i] + Vector3(0, height, 0));
            uvs.emplace_back(0.0f, height < 0 ? 0.0f : 1.0f);
        }
        // Each corner adds a lower and then an upper vertex. So `k - 3` and `k - 2` are the pair
        // of the previous corner, `k - 1` and `k` the pair of this one.
        const int k = static_cast<int>(positions.size()) - 1;
        if (i > 0)
            for (const int corner : {k - 3, k - 2, k, k - 3, k, k - 1}) line.push_back(corner);
    }
    const Ref<Mesh> mesh = New<Mesh>();
    // 16-bit indices can't reach beyond 65,536 vertices, so large grids need the wider format.
    if (positions.size() > 65'000) mesh->SetIndices(IndexFormat::Bits32);
    mesh->SetNormals({});
    std::vector<Vector3> normals(positions.size(), AxisY);
    mesh->SetPositions(std::move(positions));
    mesh->SetNormals(std::move(normals));
    mesh->SetUvs(0, std::span<const Vector2>(uvs));
    // The order must match the materials in ShowSide: the surface first, then the line.
    mesh->SetSubMeshCount(2);
    mesh->SetTriangles(surface, 0);
    mesh->SetTriangles(line, 1);
    return mesh;
}

} // namespace

WaterSurface& WaterSurface::Create(IAquarium& tank) {
    WaterSurface& water = platform::Create("WaterSurface", &tank.sceneObject().Transform()).Add<WaterSurface>();
    water.tank_ = &tank;
    water.SetAquarium(&tank);
    water.Build();
    return water;
}

// The order matters: the mesh needs `cells_`, ShowSide needs the copied materials, and
// SetIsDynamic and SetNightMode write to those materials, so they come near the end.
void WaterSurface::Build() {
    const EngineLayers& layers = EngineLayers::Now();
    AquariumManager& manager = *Single<AquariumManager>();
    const bool round = tank_->Kind() == AquariumKind::Round;
    const Box box = tank_->bounds();
    size_ = box.Size();
    // Large tanks get a coarser grid, which limits the cost of the waves: 4 cells per cm for tiny
    // tanks, 3 at a length of 100 cm and 2 from 200 cm on. A tank of 100 by 50 cm has 300 by 150
    // cells.
    const float perUnit = 4 - 2 * Clamp01(Max(size_.x, size_.z) / 200);
    cells_ = {Max(RoundToInt(size_.x * perUnit), 1), Max(RoundToInt(size_.z * perUnit), 1)};

    CreateObjects(false);
    Owner().SetLayer(layers.borderPhyLayer);
    // The object sits at the water level, so the mesh and the trigger use heights relative to the
    // surface.
    Transform().SetPosition({0, tank_->waterLevel(), 0});
    gfxSceneObject()->SetLayer(layers.waterGfxLayer);
    above_ = CopyMaterial("waterSurfaceMaterialAbove");
    below_ = CopyMaterial("waterSurfaceMaterialBelow");
    line_ = CopyMaterial("waterLineMaterial");
    for (const Ref<Material>& side : {above_, below_}) side->Set("_WaterSize", Vector4(size_.x, size_.z, 0, 0));
    ShowMesh(SurfaceMesh(box, cells_, round), true);
    meshRenderer()->SetUsesProbes(false);
    ShowSide(true);
    MarkLoaded();

    // The box reaches from the surface to 4 cm above it. Bodies that are wholly under water
    // therefore don't touch it and make no waves.
    trigger_ = &Owner().Add<BoxCollider>([&](BoxCollider& made) {
        made.SetTrigger(true);
        made.SetCenter({box.Center.x, 2, box.Center.z});
        made.SetSize({size_.x, 4, size_.z});
    });
    // Besides the tank's contents, the water reflects the glass of round tanks, which shows tinted water. In other
    // tanks, it reflects the copies that continue the background to both sides (see RectAquariumGlass::Hang).
    const int walls = round ? layers.aquariumBorderGfxLayer : layers.hiddenMirrorGfxLayer;
    manager.AddMirror(*meshRenderer(), {.reflectLayers = layers.gfxReflectionLayers | MaskOf(walls),
                                        .normal = {0, -1, 0},
                                        .visibleDepth = tank_->waterLevel() - tank_->BottomY(),
                                        .bothSides = true});
    SetIsDynamic(manager.InteractiveWaterEnabled());
    SetCamera(manager.OrbitCamera().myCamera());
    SetNightMode(manager.NightMode());
}

void WaterSurface::DestroyComponents() {
    // Comes first, because it takes the height texture out of materials that are destroyed below.
    SetIsDynamic(false);
    if (meshRenderer())
        if (AquariumManager* manager = World::Now().Single<AquariumManager>()) manager->RemoveMirror(*meshRenderer());
    if (meshRenderer()) meshRenderer()->SetMaterials({});
    for (const Ref<Material>& material : {above_, below_, line_}) DestroyEngineObject(material.Get());
}

Collider* WaterSurface::SurfaceCollider() const { return trigger_.Get(); }

void WaterSurface::ShowSide(bool above) {
    fromAbove_ = above;
    meshRenderer()->SetMaterials({above ? above_ : below_, line_});
}

void WaterSurface::SetCamera(Camera* camera) { camera_ = camera; }

// Besides answering, this swaps the material when the camera has crossed the surface. A camera
// exactly at the water level counts as below.
bool WaterSurface::IsViewedFromAbove(float cameraHeight) {
    const bool above = Transform().Position().y < cameraHeight;
    if (above != fromAbove_) {
        ShowSide(above);
        MarkMirrors(); // the other side has no reflection yet
    }
    return above;
}

void WaterSurface::SetNightMode(bool night) {
    above_->Set("_WaterReflAddColor", night ? nightReflection : dayReflection);
}

bool WaterSurface::PlaySound(float volume) {
    const double now = World::Now().Time().Seconds();
    // `lastSound_` starts at -10, so that a sound in the very first second isn't held back.
    if (now - lastSound_ <= 1) return false;
    lastSound_ = now;
    Single<AquariumManager>()->PlaySound(SfxType::Water, volume);
    return true;
}

void WaterSurface::OnTriggerStay(Collider&, Collider& other) {
    RigidBody* const body = other.Body();
    if (!body || other.Trigger() || other.Owner().Layer() == EngineLayers::Now().plantPhyLayer) return;
    const Vector3 velocity = body->Velocity(), at = body->Position();
    // How far the top of the body sticks out of the water; negative if it is below the surface.
    const float out = other.Bounds().Max().y - Transform().Position().y;
    if (body->Mass() > LightestPushed) {
        // Aims at a point lower by `out`, to be reached within one physics step. If the top is 0.5
        // cm above the water, the target is 0.5 cm below the present position, which puts the top
        // level with the surface.
        if (out > 0)
            body->Push(
                ShcHelper::GetAccelerationToReachPoint(at - Vector3(0, out, 0), at, velocity, Clock::StepSeconds()));
        // The volume grows with the mass: 0.3 for 1 g, and 0.5 from 2 g on.
        if (velocity.Length() > Splash) PlaySound(0.1f + 0.4f * Clamp01(body->Mass() * 0.5f));
    }
    // Light bodies such as flakes make waves too, though they are neither pushed nor heard.
    AddWave(at, velocity.y);
}

void WaterSurface::AddWave(Vector3 point, float velocity) {
    const float push = Clamp(velocity * PushPerVelocity, -MostPush, MostPush);
    if (!IsDynamic() || std::abs(push) < LeastRipple) return;
    // Maps the tank's width and depth to the range from -1 to 1, with the origin in the middle. In
    // a tank 60 cm wide, x = 15 becomes 0.5.
    ripples_.emplace_back(2 * point.x / size_.x, 2 * point.z / size_.z, push, 0.0f);
}

void WaterSurface::AddJellyHitWave(Vector3 point) {
    Random& chance = World::Now().Chance();
    // Gives a push of at most 1 in either direction. A draw of 0 makes no wave, as AddWave drops
    // it.
    AddWave(point, static_cast<float>(chance.Int(-10, 10)));
    if (chance.Value() < 0.001f) PlaySound(chance.Float(0.2f, 0.5f));
}

void WaterSurface::SetIsDynamic(bool dynamic) {
    // The program is looked up when waves are first wanted. If it can't be found, the request
    // counts as false and the surface stays without waves.
    dynamic = dynamic && (program_ || (program_ = ComputeProgram::Find("WaterRipples")));
    if (dynamic == IsDynamic()) return;
    const Ref<Material> caustics = Single<AquariumManager>()->Caustics().renderMaterial();
    const auto show = [&](Ref<Texture> heights) {
        for (const Ref<Material>& shown : {above_, below_, caustics})
            if (shown) shown->Set("_WaveHeightMap", heights);
    };
    ripples_.clear();
    if (!dynamic) {
        show(nullptr);
        // Emptying the entries is what makes IsDynamic return false. The materials have let go of
        // the texture by then.
        for (Ref<RenderTexture>& height : heights_) DestroyEngineObject(std::exchange(height, nullptr).Get());
        return;
    }
    const std::array<int, 3> group = program_->GroupSize(program_->Kernel("Initialize"));
    // Rounds down to whole thread groups, as Run can dispatch nothing smaller: with groups of 8,
    // 300 cells become 296. A tank smaller than one group still gets a full one.
    const auto whole = [](int cells, int size) { return Max(cells / size, 1) * size; };
    for (size_t i = 0; i < heights_.size(); ++i) {
        heights_[i] = New<RenderTexture>(TargetSettings{.Width = whole(cells_.x, group[0]),
                                                        .Height = whole(cells_.y, group[1]),
                                                        .Format = TargetFormat::R16F,
                                                        .Writable = true});
        heights_[i]->SetWrap(WrapMode::Clamp);
        for (const char* kernel : {"Initialize", "AddWave", "Update", "Replace"})
            program_->SetTarget(program_->Kernel(kernel), waveTextures[i], *heights_[i]);
    }
    program_->Set("roundWalls", tank_->Kind() == AquariumKind::Round ? 1 : 0);
    // Set once, since OnPhysicsStep advances the waves by one fixed step at a time. The factor
    // makes them run three times as fast as the clock.
    program_->Set("deltaTime", Clock::StepSeconds() * WaveSpeed);
    Run("Initialize");
    show(heights_[2]);
}

void WaterSurface::Run(const char* kernel) {
    const int number = program_->Kernel(kernel);
    // The texture sizes are multiples of the group size of "Initialize". Another kernel covers the
    // whole texture only if its own group size divides them too.
    const std::array<int, 3> group = program_->GroupSize(number);
    program_->Dispatch(number, heights_[0]->Width() / group[0], heights_[0]->Height() / group[1], 1);
}

void WaterSurface::OnPhysicsStep() {
    // Ripples that arrive during a pause stay in the list until the first step after it.
    if (!IsDynamic() || paused_) return;
    if (DrawingState::Now().Unseen) return ripples_.clear(); // without a graphics card, waves take long
    if (!ripples_.empty()) {
        // Sorts just the strongest pushes to the front, whatever their sign, and cuts off the
        // rest. Of 40 ripples, the 8 weakest are lost.
        const size_t count = Min(ripples_.size(), MostRipplesPerStep);
        std::ranges::partial_sort(ripples_, ripples_.begin() + static_cast<ptrdiff_t>(count), std::greater<>(),
                                  [](const Vector4& one) { return std::abs(one.z); });
        ripples_.resize(count);
        program_->Set("addPoints", ripples_);
        program_->Set("addCount", static_cast<int>(count));
        Run("AddWave");
        ripples_.clear();
    }
    // Follows "AddWave", so that pushes collected since the last step already count in this one.
    Run("Update");
    Run("Replace");
}

void WaterSurface::OnFrame() {
    if (!IsDynamic() || paused_) return;
    Random& chance = World::Now().Chance();
    for (WaterSurfaceRippleEmitter& emitter : emitters_) {
        // Time that is too short for a drop is carried over, so the rate doesn't depend on the
        // frame rate. At 20 drops per second, a frame of 0.12 s makes 2 drops and leaves 0.02 s.
        emitter.leftOverSeconds += World::Now().Time().FrameSeconds();
        // Rates below 1 are raised to one drop per second, which also avoids a division by zero.
        const float between = 1 / Max(emitter.dropsPerSecond, 1.0f);
        for (; emitter.leftOverSeconds >= between; emitter.leftOverSeconds -= between) {
            // Drawn before the call, because C++ doesn't fix the order in which arguments are
            // evaluated, and the draws would otherwise have no fixed order.
            const float x = chance.Value(), z = chance.Value();
            AddWave(
                {emitter.emitRect.x + x * emitter.emitRect.width, 0, emitter.emitRect.y + z * emitter.emitRect.height},
                chance.Float(-emitter.power, emitter.power));
        }
    }
}

std::optional<Vector3> WaterSurface::WaterHitPosition(Vector2 screenPosition) const {
    if (!camera_) return {};
    const Ray ray = camera_->ScreenRay(screenPosition);
    const float level = Transform().Position().y;
    const auto distance = Plane(AxisY, {0, level, 0}).Hit(ray);
    // No hit if the ray runs parallel to the surface or the surface lies behind its start.
    if (!distance || *distance <= 0) return {};
    const Vector3 hit = ray.At(*distance);
    // Tests with height 0 instead of the water level, so that x and z alone decide.
    if (!tank_->IsPositionInside({hit.x, 0, hit.z})) return {};
    return Vector3(hit.x, level, hit.z);
}

bool WaterSurface::FingerDidHitWaterSurface(Vector2 screenPosition) {
    if (!camera_ || camera_->Transform().Position().y <= Transform().Position().y) return false;
    const auto hit = WaterHitPosition(screenPosition);
    if (!hit) return false;
    PlaySound(1);
    // Far beyond the limit in AddWave, so a finger makes the strongest downward push, -2. The
    // touch counts even if the sound is held back or the surface isn't dynamic.
    AddWave(*hit, -200);
    return true;
}

} // namespace Shoalcore
