#include "engine/scene/editing/HandleAxis.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/contract/game/ConnectorManagerBase.h"
#include "engine/maths/ShcHelper.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/editing/Handle.h"
#include "engine/tank/TankMaterials.h"
#include "platform/base/EnumTable.h"
#include "platform/physics/Collider.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <array>
#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float AxisRadiusMult = 2; // a line can be touched within so many times its radius
// A plane counts as seen from its edge if the cosine of the angle between its normal and the view is below this.
constexpr float EdgeOn = 0.15f;
constexpr float SquareSize = 0.6f, SquareMargin = 0.1f;
constexpr float LineModeDegrees = 4; // per cm of a drag across a ring that is seen from its edge
constexpr int HighlitQueue = 4100;
constexpr float Never = 3.4e38f; // fade distance of parts that don't fade

constexpr Color PaleWhite{1, 1, 1, 0.3f}; // of the squares between the arrows

struct PartLook {
    Vector3 euler;
    Color color, touched; // `touched`: under the finger
    int queue;
};

constexpr platform::EnumTable<HandleAction, PartLook> looks({
    {HandleAction::None, {{}, Clear, Clear, 0}},
    {HandleAction::RotationX, {{0, 90, 0}, White, {1, 0.22f, 0.18f, 1}, 4003}},
    {HandleAction::RotationY, {{90, 0, 0}, White, {0.3f, 0.9f, 0.25f, 1}, 4001}},
    {HandleAction::RotationZ, {{0, 0, 0}, White, {0.25f, 0.5f, 1, 1}, 4002}},
    {HandleAction::MoveX, {{0, 90, 0}, White, {1, 0.22f, 0.18f, 1}, 4006}},
    {HandleAction::MoveY, {{-90, 0, 0}, White, {0.3f, 0.9f, 0.25f, 1}, 4004}},
    {HandleAction::MoveZ, {{0, 0, 0}, White, {0.25f, 0.5f, 1, 1}, 4005}},
    {HandleAction::MoveXY, {{0, 0, 0}, PaleWhite, {1, 0.9f, 0.2f, 0.5f}, 4003}},
    {HandleAction::MoveXZ, {{90, 0, 0}, PaleWhite, {0.95f, 0.3f, 0.95f, 0.5f}, 4001}},
    {HandleAction::MoveYZ, {{0, -90, 0}, PaleWhite, {0.2f, 0.9f, 0.95f, 0.5f}, 4002}},
});

const PartLook& LookOf(HandleAction type) { return looks[type]; }

Ref<Mesh> SquareMesh() {
    LineMesh square;
    const float s = SquareSize;
    square.positions = {{}, {0, s, 0}, {s, s, 0}, {s, 0, 0}};
    square.offsets.resize(4);
    square.triangles = {0, 1, 2, 0, 2, 3, 0, 2, 1, 0, 3, 2};
    return square.Finish();
}

Ref<Mesh> RingMesh() {
    constexpr int around = 48, across = 12;
    LineMesh ring;
    for (int a = 0; a <= around; ++a)
        for (int i = 0; i <= across; ++i) {
            const float t = static_cast<float>(a) * 2 * Pi / around, p = static_cast<float>(i) * 2 * Pi / across;
            const Vector3 out{std::sin(t), std::cos(t), 0};
            ring.positions.push_back(out);
            ring.offsets.push_back(out * std::cos(p) + AxisZ * std::sin(p));
            const int b = a * (across + 1) + i;
            if (a < around && i < across)
                for (const int corner : {b, b + across + 1, b + across + 2, b, b + across + 2, b + 1})
                    ring.triangles.push_back(corner);
        }
    return ring.Finish();
}

std::vector<Vector3> DiscCorners(float halfThickness, float radius) {
    std::vector<Vector3> corners;
    for (int k = 0; k < 16; ++k) {
        const float angle = static_cast<float>(k) * Pi / 8;
        for (const float z : {halfThickness, -halfThickness})
            corners.emplace_back(radius * std::sin(angle), radius * std::cos(angle), z);
    }
    return corners;
}

SceneObject& NewPart(HandleAction type, Transform& under) {
    SceneObject& object = platform::Create(EnumName(type), &under);
    object.SetLayer(EngineLayers::Now().handleLayer);
    object.Transform().SetLocalEuler(LookOf(type).euler);
    return object;
}

} // namespace

void LineMesh::AddArrow(Vector3 start, float length, float radius) {
    const int first = static_cast<int>(positions.size());
    positions.insert(positions.end(), {start, start + AxisZ * length});
    offsets.insert(offsets.end(), {Vector3(), AxisZ * radius});
    for (int k = 0; k < 12; ++k) {
        const float angle = static_cast<float>(k) * Pi / 6;
        positions.push_back(start);
        offsets.emplace_back(radius * std::sin(angle), radius * std::cos(angle), 0.0f);
        const int here = first + 2 + k, next = first + 2 + (k + 1) % 12;
        for (const int corner : {here, next, first + 1, next, here, first}) triangles.push_back(corner);
    }
}

void LineMesh::AddTube(float length) {
    const int first = static_cast<int>(positions.size());
    for (int k = 0; k < 12; ++k) {
        const float angle = static_cast<float>(k) * Pi / 6;
        const Vector3 out{std::sin(angle), std::cos(angle), 0};
        positions.insert(positions.end(), {Vector3(), AxisZ * length});
        offsets.insert(offsets.end(), {out, out});
        const int a = first + 2 * k, b = first + 2 * ((k + 1) % 12);
        for (const int corner : {a, b, a + 1, a + 1, b, b + 1}) triangles.push_back(corner);
    }
}

Ref<Mesh> LineMesh::Finish() const {
    const Ref<Mesh> mesh = New<Mesh>();
    mesh->SetPositions(positions);
    mesh->SetUvs(0, std::span<const Vector3>(offsets));
    mesh->SetTriangles(triangles);
    mesh->SetBounds({{}, {2, 2, 2}});
    return mesh;
}

void HandleAxis::Build(Handle& parent, HandleAction type, Ref<Mesh> mesh, float lineWidth) {
    parent_ = &parent;
    type_ = type;
    mesh_ = mesh;
    lineWidth_ = lineWidth;
    material_ = CopyMaterial("handleMaterial");
    material_->Set("_FadeDistance", Never);
    MeshRenderer& renderer = Owner().Add<MeshRenderer>();
    renderer.SetMesh(mesh_);
    renderer.SetMaterials({material_});
    renderer.SetUsesProbes(false);
    HandleAxis::Highlite(false);
}

void HandleAxis::OnDestroyed() {
    DestroyEngineObject(material_.Get());
    DestroyEngineObject(mesh_.Get());
}

Vector3 HandleAxis::Axis() const { return Transform().Forward(); }

IDecoration& HandleAxis::Target() const { return *parent_->Target(); }

void HandleAxis::Highlite(bool touch) {
    const PartLook& look = LookOf(type_);
    material_->Set("_Width", lineWidth_ * (touch ? 1.5f : 1.0f));
    material_->Set("_Color", touch ? look.touched : look.color);
    material_->SetQueue(touch ? HighlitQueue : look.queue);
}

std::optional<float> HandleAxis::CanInteract(const Ray& ray) const {
    for (const Collider* collider : Owner().GetAll<Collider>())
        if (const auto hit = collider->Raycast(ray)) return hit->Distance;
    return {};
}

void HandleAxis::StartInteraction(const Ray& ray) {
    dragged_ = parent_->Target();
    startPosition_ = Target().Position();
    startRotation_ = Target().Rotation();
    Begin(ray);
}

void HandleAxis::Interact(const Ray& ray) {
    if (dragged_ && dragged_ == parent_->Target())
        Drag(ray);
    else
        StartInteraction(ray);
}

MoveHandleAxis& MoveHandleAxis::Create(Handle& parent, HandleAction type, platform::Transform& under) {
    SceneObject& object = NewPart(type, under);
    MoveHandleAxis& axis = object.Add<MoveHandleAxis>();
    LineMesh arrow;
    arrow.AddArrow({0, 0, 1}, 0.25f, 2);
    arrow.AddTube(1);
    axis.Build(parent, type, arrow.Finish(), Handle::lineRadius);
    object.Add<CapsuleCollider>([](CapsuleCollider& made) {
        made.SetTrigger(true);
        made.SetAlong(CapsuleAxis::Z);
        made.SetCenter({0, 0, 0.625f});
        made.SetHeight(1.3f);
        made.SetRadius(Handle::lineRadius * AxisRadiusMult);
    });
    return axis;
}

void MoveHandleAxis::OnLateFrame() {
    if (type() == HandleAction::MoveY) return; // the upward arrow never turns round
    // A negative scale turns the arrow round, but doesn't change what Axis returns.
    isInverted_ = Dot(parent_->ViewDirection(), Axis()) > 0;
    Transform().SetLocalScale(isInverted_ ? -One : One);
}

void MoveHandleAxis::Begin(const Ray& ray) {
    line_ = {startPosition_, Axis()};
    grabbed_ = startPosition_ - line_.At(ShcHelper::GetClosestPointOnRay(line_, ray));
}

void MoveHandleAxis::Drag(const Ray& ray) {
    Target().SetPosition(line_.At(ShcHelper::GetClosestPointOnRay(line_, ray)) + grabbed_);
}

MovePlaneHandleAxis& MovePlaneHandleAxis::Create(Handle& parent, HandleAction type, platform::Transform& under,
                                                 MoveHandleAxis& alongX, MoveHandleAxis& alongY) {
    SceneObject& object = NewPart(type, under);
    MovePlaneHandleAxis& axis = object.Add<MovePlaneHandleAxis>();
    axis.alongX_ = &alongX;
    axis.alongY_ = &alongY;
    axis.Build(parent, type, SquareMesh(), 0);
    object.Add<BoxCollider>([](BoxCollider& made) {
        const float middle = SquareMargin + SquareSize / 2, size = SquareSize + SquareMargin;
        made.SetTrigger(true);
        made.SetCenter({middle, middle, 0});
        made.SetSize({size, size, 0.06f});
    });
    return axis;
}

void MovePlaneHandleAxis::Highlite(bool touch) {
    HandleAxis::Highlite(touch);
    if (!touch) return;
    alongX_->Highlite(true);
    alongY_->Highlite(true);
}

std::optional<float> MovePlaneHandleAxis::CanInteract(const Ray& ray) const {
    if (std::abs(Dot(Axis(), ray.Direction)) < EdgeOn) return {};
    return HandleAxis::CanInteract(ray);
}

void MovePlaneHandleAxis::OnLateFrame() { // follows its arrows when they turn round
    Transform().SetLocalScale({alongX_->isInverted() ? -1.0f : 1.0f, alongY_->isInverted() ? -1.0f : 1.0f, 1});
}

Vector3 MovePlaneHandleAxis::HitOnPlane(const Ray& ray) const {
    const float facing = Dot(ray.Direction, normal_);
    return ray.At(facing == 0 ? 0 : Dot(startPosition_ - ray.Origin, normal_) / facing);
}

void MovePlaneHandleAxis::Begin(const Ray& ray) {
    normal_ = Axis();
    grabbed_ = startPosition_ - HitOnPlane(ray);
}

void MovePlaneHandleAxis::Drag(const Ray& ray) { Target().SetPosition(HitOnPlane(ray) + grabbed_); }

RotationHandleAxis& RotationHandleAxis::Create(Handle& parent, HandleAction type, platform::Transform& under) {
    SceneObject& object = NewPart(type, under);
    RotationHandleAxis& axis = object.Add<RotationHandleAxis>();
    axis.Build(parent, type, RingMesh(), Handle::lineRadius);
    const float thickness = 0.05f * AxisRadiusMult;
    for (const auto& corners : {DiscCorners(thickness / 4, 1 + thickness), DiscCorners(thickness, 1)})
        object.Add<HullCollider>([&](HullCollider& made) {
            made.SetTrigger(true);
            made.SetCorners(corners);
        });
    return axis;
}

void RotationHandleAxis::Highlite(bool touch) { HandleAxis::Highlite(touch || hinted_); }

void RotationHandleAxis::SetHinted(bool hinted) {
    hinted_ = hinted;
    Highlite(false);
}

std::optional<float> RotationHandleAxis::CanInteract(const Ray& ray) const {
    const float farthest = Dot(Transform().Position() - ray.Origin, ray.Direction) + parent_->FadeDistance();
    for (const Collider* collider : Owner().GetAll<Collider>())
        if (const auto hit = collider->Raycast(ray); hit && hit->Distance < farthest) return hit->Distance;
    return {};
}

std::optional<Vector3> RotationHandleAxis::HitOnPlane(const Ray& ray, Vector3 normal) const {
    const float facing = Dot(ray.Direction, normal);
    const float distance = facing == 0 ? 0 : Dot(Transform().Position() - ray.Origin, normal) / facing;
    if (distance <= 0) return {};
    return ray.At(distance);
}

void RotationHandleAxis::Begin(const Ray& ray) {
    rotatedAxis_ = Axis();
    edgeOn_ = std::abs(Dot(ray.Direction, rotatedAxis_)) < EdgeOn;
    if (const auto hit = HitOnPlane(ray, edgeOn_ ? -ray.Direction : rotatedAxis_))
        startHit_ = *hit;
    else if (!edgeOn_)
        startHit_ = ray.Origin;
}

void RotationHandleAxis::Drag(const Ray& ray) {
    const auto hit = HitOnPlane(ray, edgeOn_ ? -ray.Direction : rotatedAxis_);
    if (!hit) return;
    float degrees;
    if (edgeOn_) { // drags across the ring
        degrees = LineModeDegrees * Dot(Cross(rotatedAxis_, ray.Direction), startHit_ - *hit);
    } else {
        const Vector3 center = Transform().Position();
        const Vector3 from = (startHit_ - center).Normalized(), to = (*hit - center).Normalized();
        degrees = std::atan2(Dot(rotatedAxis_, Cross(from, to)), Dot(from, to)) * ToDegrees;
    }
    Target().SetRotation(AngleAxis(degrees, rotatedAxis_) * startRotation_);
    if (ConnectorManagerBase* game = parent_->Manager().connectorManager()) game->RotatedDecoAxis(rotatedAxis_);
}

} // namespace Shoalcore
