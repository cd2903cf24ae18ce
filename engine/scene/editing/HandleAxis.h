#pragma once

#include "engine/contract/items/IDecoration.h"
#include "platform/base/NamedEnum.h"
#include "platform/drawing/Renderer.h"
#include "platform/maths/Geometry.h"
#include "platform/scene/Component.h"

#include <optional>
#include <vector>

namespace platform {
class Collider;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {

class Handle;

// The parts of the edit handle.
PLATFORM_ENUM(HandleAction, int32_t, None, RotationX, RotationY, RotationZ, MoveX, MoveY, MoveZ, MoveXY, MoveXZ, MoveYZ)

// One part of the edit handle: an arrow, a square or a ring. Its axis is its +z. A drag is always worked out from where
// it began, so one that comes back restores the decoration exactly.
class HandleAxis : public platform::Component {
public:
    HandleAction type() const { return type_; }
    platform::Vector3 Axis() const;
    virtual void Highlite(bool touch);
    virtual std::optional<float> CanInteract(const platform::Ray& ray) const; // distance of the hit
    void StartInteraction(const platform::Ray& ray);
    void Interact(const platform::Ray& ray); // another decoration than before: begins anew

    void OnDestroyed() override;

protected:
    virtual void Begin(const platform::Ray& ray) = 0;
    virtual void Drag(const platform::Ray& ray) = 0;
    // Sets the part up; the width of its lines is a share of the handle's size.
    void Build(Handle& parent, HandleAction type, platform::Ref<platform::Mesh> mesh, float lineWidth);
    IDecoration& Target() const;

    Handle* parent_ = nullptr;
    platform::Vector3 startPosition_;
    platform::Quaternion startRotation_;

private:
    HandleAction type_ = HandleAction::None;
    platform::Ref<platform::Mesh> mesh_;
    platform::Ref<platform::Material> material_;
    platform::Ref<IDecoration> dragged_;
    float lineWidth_ = 0;
};

// Moves along an axis. Two of the three turn towards the viewer.
class MoveHandleAxis : public HandleAxis {
public:
    static MoveHandleAxis& Create(Handle& parent, HandleAction type, platform::Transform& under);
    bool isInverted() const { return isInverted_; }

    void OnLateFrame() override;
    static void Describe(platform::Fields<MoveHandleAxis>&) {}

protected:
    void Begin(const platform::Ray& ray) override;
    void Drag(const platform::Ray& ray) override;

private:
    bool isInverted_ = false;
    platform::Ray line_;
    platform::Vector3 grabbed_; // from there to where the decoration was
};

// Moves within the plane of two arrows.
class MovePlaneHandleAxis : public HandleAxis {
public:
    static constexpr int HookOrder = 1; // after the arrows
    static MovePlaneHandleAxis& Create(Handle& parent, HandleAction type, platform::Transform& under,
                                       MoveHandleAxis& alongX, MoveHandleAxis& alongY);
    void Highlite(bool touch) override;
    std::optional<float> CanInteract(const platform::Ray& ray) const override; // not edge-on

    void OnLateFrame() override;
    static void Describe(platform::Fields<MovePlaneHandleAxis>&) {}

protected:
    void Begin(const platform::Ray& ray) override;
    void Drag(const platform::Ray& ray) override;

private:
    platform::Vector3 HitOnPlane(const platform::Ray& ray) const;

    MoveHandleAxis *alongX_ = nullptr, *alongY_ = nullptr; // the arrows along the square's own x and y
    platform::Vector3 normal_, grabbed_;
};

// Turns about an axis.
class RotationHandleAxis : public HandleAxis {
public:
    static RotationHandleAxis& Create(Handle& parent, HandleAction type, platform::Transform& under);
    void Highlite(bool touch) override;
    void SetHinted(bool hinted);                                               // lit, too
    std::optional<float> CanInteract(const platform::Ray& ray) const override; // not its far side

    static void Describe(platform::Fields<RotationHandleAxis>&) {}

protected:
    void Begin(const platform::Ray& ray) override;
    void Drag(const platform::Ray& ray) override;

private:
    std::optional<platform::Vector3> HitOnPlane(const platform::Ray& ray, platform::Vector3 normal) const;

    bool hinted_ = false;
    bool edgeOn_ = false; // so it was seen as the drag began: the other way to turn would start elsewhere
    platform::Vector3 startHit_, rotatedAxis_;
};

// Meshes whose vertices lie on a line and are pushed off it by the shader: texture coordinate 0 says which way.
struct LineMesh {
    std::vector<platform::Vector3> positions, offsets;
    std::vector<int> triangles;

    void AddArrow(platform::Vector3 start, float length, float radius); // along +z
    void AddTube(float length);                                         // along +z from the origin
    platform::Ref<platform::Mesh> Finish() const;
};

} // namespace Shoalcore
