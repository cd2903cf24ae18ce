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

// The gizmo at the selected decoration: arrows and squares that move it, or rings that turn it. It is as large near as
// far, and drawn over everything by a camera of its own. While nobody touches its rings, a small arrow shows in turn
// what each is for. Beside its arrows the decoration itself can be dragged over the ground.
class Handle : public platform::Component {
public:
    static constexpr int HookOrder = 45;                            // after the cameras
    static constexpr float lineRadius = 0.04f, fadeDistance = 0.4f; // shares of a ring's radius

    static Handle& Create(AquariumManager& manager);

    AquariumManager& Manager() const { return *manager_; }
    void SetHandleType(HandleType type);
    IDecoration* Target() const { return target_.Get(); }
    void SetTarget(IDecoration* decoration);
    void SetVisibleRotationAxes(bool x, bool y, bool z);
    void SetRelativeScreenHeight(float share) { relativeScreenHeight_ = share; }
    float Scale() const { return scale_; }                       // radius of the rings, in cm
    float FadeDistance() const { return fadeDistance * scale_; } // rings end that far behind the centre
    platform::Vector3 ViewDirection() const;

    // A finger at the game's pointer. True: a part or the decoration itself was grabbed, or is being dragged.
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
    HandleAxis* PartAt(const platform::Ray& ray) const; // the nearest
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
    std::vector<HandleAxis*> all_; // rings, arrows, squares: of equally near ones the first is taken
    platform::Ray ray_;
    HandleAxis *active_ = nullptr, *highlit_ = nullptr;

    // The decoration itself was grabbed: the ground below it stays under the finger, and it as high above as it was.
    struct Grip {
        platform::Vector2 Finger, GroundOnScreen; // in pixels, when it began
        platform::Vector3 Ground;
        float Height = 0;
        bool HasMoved = false; // before, it may be a tap
    };
    std::optional<Grip> grip_;

    // The hint: which ring has it, and for how long. Seconds.
    int hinted_ = -1;
    float untilHint_ = 10, hintLeft_ = 0, hintAngle_ = 0;
};

} // namespace Shoalcore
