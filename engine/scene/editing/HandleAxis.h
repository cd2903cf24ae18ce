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

PLATFORM_ENUM(HandleAction, int32_t, None, RotationX, RotationY, RotationZ, MoveX, MoveY, MoveZ, MoveXY, MoveXZ, MoveYZ)

// One part of the gizmo: an arrow, a square or a ring. Its local z axis is the arrow's direction, the square's normal
// or the ring's axis of rotation.
class HandleAxis : public platform::Component {
public:
    HandleAction type() const { return type_; }
    platform::Vector3 Axis() const;
    virtual void Highlite(bool touch);
    virtual std::optional<float> CanInteract(const platform::Ray& ray) const; // distance to where the ray hits it
    void StartInteraction(const platform::Ray& ray);
    void Interact(const platform::Ray& ray); // begins a new drag if another decoration is selected now

    void OnDestroyed() override;

protected:
    virtual void Begin(const platform::Ray& ray) = 0;
    virtual void Drag(const platform::Ray& ray) = 0;
    // Takes over `mesh`, which is destroyed with this part. `lineWidth` is the lines' radius, as a share of a ring's
    // radius.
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

// An arrow, which moves the decoration along an axis. The two horizontal ones turn round to point towards the viewer.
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
    platform::Vector3 grabbed_; // from where the arrow was grabbed to the decoration's position
};

// A square between two arrows, which moves the decoration in their plane.
class MovePlaneHandleAxis : public HandleAxis {
public:
    static constexpr int HookOrder = 1; // runs after the arrows
    static MovePlaneHandleAxis& Create(Handle& parent, HandleAction type, platform::Transform& under,
                                       MoveHandleAxis& alongX, MoveHandleAxis& alongY);
    void Highlite(bool touch) override;
    std::optional<float> CanInteract(const platform::Ray& ray) const override; // none if it is seen from its edge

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

class RotationHandleAxis : public HandleAxis {
public:
    static RotationHandleAxis& Create(Handle& parent, HandleAction type, platform::Transform& under);
    void Highlite(bool touch) override;
    void SetHinted(bool hinted);                                               // highlights the ring, as a touch does
    std::optional<float> CanInteract(const platform::Ray& ray) const override; // ignores the far side of the ring

    static void Describe(platform::Fields<RotationHandleAxis>&) {}

protected:
    void Begin(const platform::Ray& ray) override;
    void Drag(const platform::Ray& ray) override;

private:
    std::optional<platform::Vector3> HitOnPlane(const platform::Ray& ray, platform::Vector3 normal) const;

    bool hinted_ = false;
    // The ring was seen from its edge when the drag began. Decides for the whole drag how the rotation is computed.
    bool edgeOn_ = false;
    platform::Vector3 startHit_, rotatedAxis_;
};

// Builds meshes whose lines can have any width. The vertices of a line lie on its middle; the shader moves them
// outwards by `offsets`, which are stored as texture coordinate 0.
struct LineMesh {
    std::vector<platform::Vector3> positions, offsets;
    std::vector<int> triangles;

    void AddArrow(platform::Vector3 start, float length, float radius); // along +z
    void AddTube(float length);                                         // along +z from the origin
    platform::Ref<platform::Mesh> Finish() const;
};

} // namespace Shoalcore
