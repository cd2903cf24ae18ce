/*
 * Decides once per press whether the scene takes it, and then feeds the finger's position to
 * whatever was touched until the finger lifts. Update has to be called regularly, as it finds
 * presses and releases by comparing the current pointer with the flags kept from the call before.
 * A shown decoration handle comes first, then the water, then eggs; touching a creature is a side
 * effect that doesn't claim the press.
 */
#include "gfx/bridge/SceneTouch.h"

#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/screen/GameUIModes.h"
#include "contracts/screen/IInputManager.h"
#include "engine/base/EngineLayers.h"
#include "engine/contract/animals/ICreature.h"
#include "engine/contract/animals/ICreatureEgg.h"
#include "engine/contract/game/IConnectorAquarium.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/contract/tank/IWaterSurface.h"
#include "gfx/bridge/ConnectionToGfx.h"
#include "gfx/bridge/IGfxScene.h"
#include "gfx/containers/ITankTwin.h"
#include "platform/drawing/Camera.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

namespace kt7 {

using platform::Vector2;
using platform::Vector3;

namespace {

// Length of the ray that looks for an egg under the finger, in cm
constexpr float EggReach = 300;
constexpr float EggPush = 2000;             // cm/s²
// Compared with the squared speed, which saves a square root; 500 is a speed of about 22.4 cm/s.
constexpr float EggFastEnoughSquared = 500; // (cm/s)²; faster eggs aren't pushed

ITankTwin* TankTwinOf(const Shoalcore::IAquarium* tank) {
    return tank ? dynamic_cast<ITankTwin*>(tank->gfxAquarium()) : nullptr;
}

} // namespace

void SceneTouch::Update() {
    IConnectionFromGfx& logic = *connection_.ConnectionFromGfx();
    // The flags stay as they are while a window covers the screen, so a release in that time is
    // dealt with in a later call.
    if (logic.UI().WindowsHideAnyPartOfScreen().Get()) return;
    const OneDownPointerInfo pointer = logic.Input().CurrentOneDownInfo();
    if (!pointer.IsValid()) {
        // Clearing the flag in the same step makes FingerUp run once per handled press, not in
        // each update without a finger.
        if (std::exchange(handles_, false)) FingerUp();
        logic.Input().ReportOneDownHandlingEndsCanBeCalledSeveralTimesWithoutEffect();
        seen_ = false;
        return;
    }
    // A new press gets one chance. If FingerDown declines it or the input manager refuses the
    // request, seen_ keeps it from being tried again until the finger lifts, even if it slides
    // onto the water.
    if (handles_)
        FingerPressed(pointer.ScreenPosition);
    else if (!seen_ && FingerDown(pointer.ScreenPosition))
        handles_ =
            logic.Input().RequestOneDownHandlingStart() == IInputManagerRequestOneDownHandlingStartResults::Success;
    seen_ = true;
}

bool SceneTouch::FingerDown(Vector2 at) {
    // Reset before the early return below, so that a press on the handle isn't routed to the
    // water.
    handlesWater_ = false;
    IGfxScene& scene = connection_.Scene();
    if (scene.HasHandle()) return scene.HandleDown();
    if (scene.Current()) TouchCreature(at);
    handlesWater_ = TouchWater(at);
    return handlesWater_ || PushEgg(at);
}

// Startles the touched creature and lets the camera follow it, where the tank and the screen allow that.
void SceneTouch::TouchCreature(Vector2 at) {
    IGfxScene& scene = connection_.Scene();
    const ITankTwin* const twin = TankTwinOf(scene.Current());
    const bool canStart = twin && !twin->IsNursery() && MayTouch(), canFollow = scene.LooksFromTheSide() && MayFollow();
    // The search for a creature is skipped if its result couldn't be used.
    Shoalcore::ICreature* const creature = canStart || canFollow ? scene.CreatureAt(at) : nullptr;
    if (creature && canStart) creature->Knock();
    // In the side view, a tap that finds no creature, or may not follow one, ends the current
    // following.
    if (scene.LooksFromTheSide()) scene.Follow(creature && canFollow ? &creature->myTransform() : nullptr);
}

// Without a tank twin only the screen's mode decides; the nursery and beginner rules apply to
// tanks with one.
bool SceneTouch::MayFollow() const {
    const ITankTwin* const twin = TankTwinOf(connection_.Scene().Current());
    if (twin && (twin->IsNursery() || !connection_.Played() || connection_.IsBeginnerPlaying())) return false;
    return MayTouch();
}

// Returns whether a tap may startle a creature or make the camera follow it: not on screens where taps feed or select
// creatures or knock on the glass.
bool SceneTouch::MayTouch() const {
    const GameUIModes mode = connection_.ConnectionFromGfx()->UI().UIMode().Get();
    return mode != GameUIModes::AquariumEditCreatures && mode != GameUIModes::AquariumFeed &&
           mode != GameUIModes::AquariumKnock && mode != GameUIModes::NurseryEditCreatures;
}

// A press that began on the water stays with it, even when the finger leaves the surface.
void SceneTouch::FingerPressed(Vector2 at) {
    if (handlesWater_) {
        TouchWater(at);
        return;
    }
    // Both calls are made before the test, since a short-circuiting condition would skip the drag
    // after a push.
    const bool pushed = PushEgg(at);
    const bool dragged = connection_.Scene().HandleDrag();
    if (pushed || dragged) connection_.ConnectionFromGfx()->Input().ReportIdleAdBlockingUIOperation();
}

void SceneTouch::FingerUp() {
    if (!handlesWater_) connection_.Scene().HandleUp();
}

bool SceneTouch::TouchWater(Vector2 at) {
    const IGfxScene& scene = connection_.Scene();
    if (!scene.Options().DynamicWater || scene.IsPaused()) return false;
    const Shoalcore::IAquarium* const tank = scene.Current();
    return tank && tank->Mode() == Shoalcore::AquariumMode::Playing && tank->waterSurface() &&
           tank->waterSurface()->FingerDidHitWaterSurface(at);
}

bool SceneTouch::PushEgg(Vector2 at) {
    const Shoalcore::IAquarium* const tank = connection_.Scene().Current();
    const ITankTwin* const twin = TankTwinOf(tank);
    const platform::Camera* const camera = connection_.Scene().ShownCamera();
    // A twin exists only if the tank does, so checking it first makes the use of tank here valid.
    if (!twin || !twin->IsNursery() || tank->Paused() || !camera) return false;
    const auto hit =
        platform::PhysicsOf(tank->sceneObject())
            .Raycast(camera->ScreenRay(at), EggReach, Shoalcore::MaskOf(Shoalcore::EngineLayers::Now().fishPhyLayer),
                     platform::Triggers::Ignore);
    // From here on the press counts as an egg's, even if the egg is too fast to be pushed.
    if (!hit || !hit->Collider->Owner().Get<Shoalcore::ICreatureEgg>()) return false;
    const float up = platform::World::Now().Chance().Value();
    // The normal points out of the egg, so subtracting it pushes the egg away from the touched
    // side, with a random lift. With normal (0, 0, -1) and up 0.5, way is (0, 0.5, 1) and the push
    // about (0, 894, 1789).
    const Vector3 way = Vector3(0, up, 0) - hit->Normal;
    auto* const body = hit->Collider->Owner().Get<platform::RigidBody>();
    // The length check avoids normalizing a zero vector, which arises if the normal equals the
    // upward part.
    if (body && body->Velocity().SqrLength() < EggFastEnoughSquared && way.Length() > 0.00001f)
        body->Push(way.Normalized() * EggPush);
    return true;
}

} // namespace kt7
