#pragma once

#include "engine/contract/items/IDecoration.h"
#include "engine/contract/scene/SceneEnums.h"
#include "engine/scene/editing/HandleAxis.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <array>
#include <optional>
#include <vector>

namespace Shoalcore {

class AquariumManager;

// The gizmo at the selected decoration: arrows and squares that move it, or rings that rotate it. It has the same size
// on the screen at any distance, and a camera of its own draws it on top of the scene.
class Handle : public platform::Component {
public:
    static constexpr int HookOrder = 45;                            // runs after the cameras
    static constexpr float lineRadius = 0.04f, fadeDistance = 0.4f; // shares of a ring's radius

    static Handle& Create(AquariumManager& manager);

    AquariumManager& Manager() const { return *manager_; }
    void SetHandleType(HandleType type);
    IDecoration* Target() const { return target_.Get(); }
    void SetTarget(IDecoration* decoration);
    void SetVisibleRotationAxes(bool x, bool y, bool z);
    void SetRelativeScreenHeight(float share) { relativeScreenHeight_ = share; }
    float Scale() const { return scale_; }                       // radius of the rings, in cm
    float FadeDistance() const { return fadeDistance * scale_; } // cm behind the centre where the rings have faded out
    platform::Vector3 ViewDirection() const;

    // Tell the gizmo about a touch at the game's pointer position. MouseButtonDown and MouseButtonPressed return true
    // if a part of the gizmo or the decoration itself is being dragged.
    bool MouseButtonDown();
    bool MouseButtonPressed();
    void MouseButtonUp();

    void OnLateFrame() override;
    void OnDestroyed() override;
    static void Describe(platform::Fields<Handle>&) {}

private:
    void Build();
    void ShowCamera(bool show);
    void Place();
    void Pick();
    HandleAxis* PartAt(const platform::Ray& ray) const; // the nearest that the ray hits, or null
    HandleAxis* PartBesideFinger() const;
    bool GrabTarget();
    void DragTarget();
    void StopHint();
    void Hint(float seconds);
    bool CanInteract() const;

    AquariumManager* manager_ = nullptr;
    HandleType type_ = HandleType::None;
    platform::Ref<IDecoration> target_;
    float relativeScreenHeight_ = 0.35f, scale_ = 1;
    platform::Ref<platform::Camera> camera_;
    platform::Ref<platform::SceneObject> rotation_, move_, background_, arrow_;
    platform::Ref<platform::Material> backgroundMaterial_, arrowMaterial_;
    std::vector<platform::Ref<platform::Mesh>> meshes_;
    std::array<RotationHandleAxis*, 3> rings_{};
    // Rings, arrows, squares. If the finger hits two of them at the same distance from the camera, the first one is
    // used.
    std::vector<HandleAxis*> all_;
    platform::Ray ray_;
    HandleAxis *active_ = nullptr, *highlit_ = nullptr;

    // While the decoration itself is dragged, the point on the ground below it follows the finger, and its height above
    // the ground stays the same.
    struct Grip {
        platform::Vector2 Finger, GroundOnScreen; // in pixels, when the drag began
        platform::Vector3 Ground;
        float Height = 0;
        bool HasMoved = false; // until then it may be a tap
    };
    std::optional<Grip> grip_;

    // The hint, an arrow that moves around one ring after another: the current ring (−1: none), times in seconds, and
    // the arrow's angle in radians.
    int hinted_ = -1;
    float untilHint_ = 10, hintLeft_ = 0, hintAngle_ = 0;
};

} // namespace Shoalcore
