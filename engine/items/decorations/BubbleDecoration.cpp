/*
 * Runs an air stone: a particle system whose speed, bubble size and rate follow from the stone's
 * size, and a plane at the water level where bubbles burst and make waves. A new size rebuilds the
 * particle system, while a move drops the stone onto the ground below and shifts the plane.
 * Placing must come before filling the column, because the bubbles' lifetime depends on the height
 * above the ground. Particles may be missing, so the methods that use them later test for that.
 */
#include "engine/items/decorations/BubbleDecoration.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/contract/tank/IWaterSurface.h"
#include "platform/content/Content.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"

using namespace platform;

namespace Shoalcore {
namespace {

// Makes a ring on the water for each bubble that reaches the surface.
class BubbleCollision : public Component, public ParticleListener {
public:
    Ref<IWaterSurface> Surface;

    void OnParticleHits(ParticleSystem&, int, std::span<const Vector3> points) override {
        // The surface can be gone before the bubbles are.
        if (!Surface) return;
        for (const Vector3 point : points) Surface->AddWave(point, World::Now().Chance().Float(0.25f, 0.75f));
    }
};

// Returns an open cylinder around the y axis, with radius and height 1.
Ref<Mesh> CylinderMesh() {
    constexpr int steps = 20;
    const Ref<Mesh> mesh = New<Mesh>();
    std::vector<Vector3> positions, normals;
    std::vector<int> triangles;
    for (int i = 0; i < steps; ++i) {
        const float turn = static_cast<float>(i) * 2 * Pi / steps;
        const Vector3 out(std::sin(turn), 0, std::cos(turn));
        positions.insert(positions.end(), {out, out + AxisY});
        normals.insert(normals.end(), {out, out});
        // Even indices are the lower ring and odd ones the upper. The modulo closes the ring: the
        // last step joins vertices 38 and 39 to 0 and 1.
        const int a = 2 * i, b = 2 * ((i + 1) % steps);
        triangles.insert(triangles.end(), {a + 1, b, b + 1, a, b, a + 1});
    }
    mesh->SetPositions(std::move(positions));
    mesh->SetNormals(std::move(normals));
    mesh->SetTriangles(triangles);
    return mesh;
}

// Maps the permitted sizes to 0 to 1, so 0.3 gives 0.5.
float SizeShare(float size) {
    return InverseLerp(BubbleDecoration::minBubbleSize, BubbleDecoration::maxBubbleSize, size);
}

} // namespace

BubbleDecoration& BubbleDecoration::Create(float size, IAquarium* aquarium) {
    // OnCreated reads the tank and the size when it builds the bubbles, so both are set in the
    // callback given to Add.
    return platform::Create("Bubble").Add<BubbleDecoration>([&](BubbleDecoration& made) {
        made.SetAquarium(aquarium);
        made.SetIdentifier("BubbleDeco");
        made.KeepSize(Clamp(size, minBubbleSize, maxBubbleSize));
    });
}

void BubbleDecoration::OnCreated() {
    CreateObjects(false);
    // CreateObjects has made the object static and put it on the decoration layer. The stone has
    // to move, and PlaceOnTop searches that layer for the ground, so both are changed here.
    Owner().SetStatic(false);
    Owner().SetLayer(EngineLayers::Now().plantPhyLayer);
    Owner().Add<CapsuleCollider>([](CapsuleCollider& made) { // so that a tap can pick it
        made.SetTrigger(true);
        made.SetRadius(1.5f);
        made.SetCenter({0, 5, 0});
        made.SetHeight(10);
    });
    AddParticleSystems();
    MarkLoaded();
}

float BubbleDecoration::SlowestSpeed() const {
    // From 30 for the smallest stone to 12 for the largest. Size 0.3 gives 21.
    return 30 - 18 * SizeShare(size()); // larger bubbles rise more slowly, which isn't natural but looks better
}

void BubbleDecoration::AddParticleSystems() {
    // Destroys the whole object, since it also carries the burst plane and the collision listener,
    // which are made anew below.
    if (particles_) Destroy(&particles_->Owner());
    // Size 0.1 gives speeds of 30 to 37.5, bubbles of 0.5 to 0.83 and a rate of 200. Size 0.5
    // gives 12 to 15, 2 to 3.32 and 30.
    const float share = SizeShare(size()), slow = SlowestSpeed(), small = 0.5f + 1.5f * share;
    SceneObject& object = platform::Create("Bubbles", &gfxSceneObject()->Transform());
    object.SetLayer(gfxSceneObject()->Layer());
    object.Transform().SetLocalEuler({-90, 0, 0}); // turns +z upwards, along which particles fly
    ParticleSystem& made = object.Add<ParticleSystem>([&](ParticleSystem& bubbles) {
        bubbles.SetEmitter({.Kind = EmitShape::Disc, .Radius = emitterRadius(), .Spread = 4});
        bubbles.SetSpeed({slow, 1.25f * slow});
        bubbles.SetSize({small, 1.66f * small});
        bubbles.SetSizeOverLife({{0, 0.55f}, {0.2f, 0.8f}, {1, 1.1f}}); // they grow on their way up
        bubbles.SetRate(200 - 170 * share);
        bubbles.SetTurn({0, 360});
        bubbles.SetTint({Color(1, 1, 1, 0.75f), Color(0.9f, 0.97f, 1, 1)});
        bubbles.SetMaterial(World::Now().Content().Load<Material>("materials/bubbles"));
    });
    particles_ = &made;
    IAquarium* const tank = aquarium();
    // Without a tank or a water surface there is no plane, and only their lifetime ends the
    // bubbles.
    if (IWaterSurface* const surface = tank ? tank->waterSurface() : nullptr) {
        surface_ = &platform::Create("Surface", &object.Transform()).Transform();
        HoldSurface();
        made.SetPlane(0, surface_.Get());
        object.Add<BubbleCollision>([&](BubbleCollision& burst) { burst.Surface = surface; });
    }
    FillColumn();
}

// Moves the plane at which bubbles burst to the water's level. Call it after the decoration has moved.
void BubbleDecoration::HoldSurface() {
    if (surface_ && aquarium()) // turned over, as bubbles come from below
        surface_->SetPose({Position().x, aquarium()->waterLevel(), Position().z}, FromEuler(180, 0, 0));
}

// Restarts the bubbles, with the column already filled.
void BubbleDecoration::FillColumn() {
    if (!particles_) return; // null if the program ends while it loads
    // The time the slowest bubble needs to reach the tank's top: 63 units at speed 21 take 3
    // seconds. The minimum keeps the lifetime positive for a stone at or above the top.
    const float life = aquarium() ? Max((aquarium()->TopY() - Position().y) / SlowestSpeed(), 0.01f) : 1;
    particles_->SetLifetime({life, life});
    particles_->Clear();
    particles_->Play();
    // Skipping one full lifetime fills the column from bottom to top. Pausing comes last, because
    // Play has just started the particles even in a paused tank.
    particles_->FastForward(life);
    if (paused_) particles_->Pause();
}

void BubbleDecoration::Resize(float size) {
    size = Clamp(size, minBubbleSize, maxBubbleSize);
    // An unchanged size returns early, so the running bubbles aren't rebuilt.
    if (NearlyEqual(size, this->size())) return;
    KeepSize(size);
    AddParticleSystems();
}

void BubbleDecoration::HideGfx(bool hide) {
    AquariumItem::HideGfx(hide);
    if (!hide) FillColumn();
}

void BubbleDecoration::SetPaused(bool paused) {
    // Stored even without particles, since FillColumn and OnAppPause need it later.
    paused_ = paused;
    if (!particles_) return;
    if (paused)
        particles_->Pause();
    else
        particles_->Play();
}

void BubbleDecoration::OnAppPause(bool paused) {
    if (!particles_) return;
    // When the app resumes, bubbles stay still if they were also paused by SetPaused.
    if (paused || !paused_) paused ? particles_->Pause() : particles_->Play();
}

void BubbleDecoration::PlaceOnTop() {
    const IAquarium* const tank = aquarium();
    if (!tank) return;
    const Vector3 at = Position();
    // The ray falls from the tank's top and ignores triggers, which the stone's own capsule is.
    const std::optional<RayHit> hit =
        PhysicsOf(Owner()).Raycast({{at.x, tank->TopY(), at.z}, -AxisY}, 1000,
                                   MaskOf(EngineLayers::Now().selectableDecoPhyLayer), Triggers::Ignore);
    // Only terrain lets OnFrame stir up dirt. Without a hit the former value stays and the stone
    // stands on the tank's bottom.
    if (hit) useDirt_ = dynamic_cast<const TerrainCollider*>(hit->Collider) != nullptr;
    const float ground = hit ? hit->Point.y : tank->BottomY();
    Transform().SetPosition({at.x, ground, at.z});
    HoldSurface();
    // Twice the time of the fastest bubble, which is 1.6 times that of the slowest, so even that
    // one reaches the top. A following FillColumn sets a shorter life.
    const float life = 2 * (tank->TopY() - ground) / (1.25f * SlowestSpeed());
    if (particles_) particles_->SetLifetime({life, life}); // null if the program ends while it loads
}

void BubbleDecoration::SetValidPositionAndRotation(Vector3 position, Quaternion) {
    Transform().SetPose(position, {});
    PlaceOnTop();
    FillColumn();
}

void BubbleDecoration::SetPosition(Vector3 position) {
    const Vector3 before = Position();
    // The call in the condition does the work by correcting the position, so the body is empty.
    // Ten rounds are the limit if the position never settles.
    if (const IAquarium* const tank = aquarium())
        for (int i = 0; i < 10 && tank->SetPositionInsideBorders(position, {emitterRadius(), 0, emitterRadius()});
             ++i) {
        }
    Transform().SetPosition(position);
    PlaceOnTop();
    // The cylinder is a child of the stone and has moved with it, but it must stand on the tank's
    // bottom.
    if (cylinder_ && aquarium()) cylinder_->Transform().SetPosition({position.x, aquarium()->BottomY(), position.z});
    MarkMirrors();
    ReportMove(position - before);
}

void BubbleDecoration::SetSelected(bool selected) {
    if (selected == Selected()) return;
    SetSelectedFlag(selected);
    ShowPlacementCylinder(selected);
}

void BubbleDecoration::ShowPlacementCylinder(bool show) {
    if (!show) {
        if (cylinder_) Destroy(&*cylinder_);
        cylinder_ = nullptr;
        return;
    }
    const IAquarium* const tank = aquarium();
    const Material* const look = World::Now().Content().Load<Material>("materials/placeCylinderMaterial");
    // A second call while the cylinder is shown changes nothing.
    if (cylinder_ || !tank || !look) return;
    SceneObject& object = platform::Create("CollCylinder", &Transform());
    object.SetLayer(EngineLayers::Now().decoGfxLayer);
    object.Transform().SetPosition({Position().x, tank->BottomY(), Position().z});
    // The mesh has radius and height 1, so the scale is directly the radius and the tank's height.
    object.Transform().SetLocalScale({1.5f, tank->TopY() - tank->BottomY(), 1.5f});
    static Ref<Mesh> mesh; // shared by all air stones
    if (!mesh) mesh = CylinderMesh();
    MeshRenderer& renderer = object.Add<MeshRenderer>();
    renderer.SetMesh(mesh);
    renderer.SetMaterials({const_cast<Material*>(look)});
    cylinder_ = &object;
}

void BubbleDecoration::OnFrame() {
    const IAquariumManager* const manager = useDirt_ ? Single<IAquariumManager>() : nullptr;
    if (!manager || manager->PauseSimulation() || !aquarium() || !aquarium()->gravel()) return;
    nextDirtIn_ -= World::Now().Time().FrameSeconds();
    if (nextDirtIn_ > 0) return;
    const float share = SizeShare(size()), power = 10 + 20 * share;
    aquarium()->gravel()->EmitDirtParticle(Position(), World::Now().Chance().Float(power, 1.5f * power));
    // Larger stones stir up more dirt, and more often: size 0.1 emits every 0.1 seconds with a
    // power of 10 to 15, size 0.5 every 0.05 seconds with 30 to 45. Frames longer than that still
    // emit only once.
    nextDirtIn_ = 0.1f - 0.05f * share;
}

} // namespace Shoalcore
