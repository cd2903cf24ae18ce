/*
 * Moves the camera in front of a rectangular tank or around a round one, looking straight ahead.
 * Init measures the water and finds the range of distances; the zoom picks a distance in it,
 * FindBorders derives from that how far the camera may go sideways and up, and Update writes the
 * pose. The limits depend on the distance, so place.z has to be set before RefreshBorders, and x
 * and y are clamped after it. While a creature is followed, GoAfter takes these steps in Update;
 * panning or zooming ends that.
 */
#include "engine/scene/cameras/views/SideView.h"

#include "engine/contract/animals/ICreature.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/maths/ShcHelper.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "engine/scene/cameras/views/TankEye.h"
#include "engine/scene/effects/CameraPicture.h"
#include "platform/drawing/Camera.h"
#include "platform/maths/Noise.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

// Shares of the screen that may be covered: by buttons along the edges, or by the tutorial's panel at the top or bottom
constexpr float ControlsAside = 0.1f, ControlsAbove = 0.2f, ControlsBelow = 0.28f;
constexpr float DepthInSight = 0.6f; // share of the tank's depth: farther back, fish look small and plants hide them
constexpr float Grown = 0.8f;        // value of ICreature::Scale from which on a creature isn't small any more
constexpr float Nearer = 1.5f;       // how many times nearer the camera is if all creatures are small
constexpr float Higher = 0.14f;      // how much higher it is then, as a share of the view's height

// Also true for a tank without creatures, so Beginning checks for that first.
bool HoldsLittleOnes(const IAquarium& tank) {
    return std::ranges::all_of(tank.creatures(), [](const ICreature* creature) { return creature->Scale() < Grown; });
}

} // namespace

bool SideView::IsRect() const { return eye_.shape == TankEye::Shapes::Rect; }
bool SideView::IsRound() const { return eye_.shape == TankEye::Shapes::Round; }

void SideView::Init() {
    const IAquarium* tank = TankEye::Tank();
    const bool round = tank && tank->Kind() == AquariumKind::Round;
    // Habitats are left out here, so their shape is None and Update doesn't move the camera for
    // them.
    const bool rect = tank && Shoalcore::IsRect(tank->Kind()) && tank->Kind() != AquariumKind::Habitat;
    eye_.shape = round ? TankEye::Shapes::Round : rect ? TankEye::Shapes::Rect : TankEye::Shapes::None;
    s_.aspect = eye_.camera->Aspect();
    if (!round && !rect) return;
    Vector3 low = tank->bounds().Min(), high = tank->bounds().Max();
    // The air above the water doesn't count as part of the picture.
    high.y = tank->waterLevel();
    if (rect) low.y += 1;
    s_.water = Box::FromMinMax(low, high);
    // Uses the default field of view, as another view may have changed the camera's, like RoomView
    // when zooming.
    const float vertical = std::tan(AquariumCamera::defaultCameraVFOV / 2 * ToRadians),
                horizontal = vertical * s_.aspect;
    const float wide = s_.water.Extents.x / horizontal, tall = s_.water.Extents.y / vertical;
    // At the farthest, the water just fills the screen in one direction and is cut off in the
    // other, so nothing beside it shows. With half sizes of 60 and 20 and tangents of 1 and 0.5,
    // the distances are 60 and 40; at 40 the full height is seen, but only 80 of the width of 120.
    s_.farZ = rect ? low.z - Min(wide, tall) : Max(-wide, low.z - tall);
    // Stops a little before the glass, but never behind farZ. For a tank so small that farZ is
    // nearer than that, both are equal and zooming has no effect.
    s_.nearZ = Max(s_.farZ, low.z - (rect ? 10.0f : 5.0f));
    if (round) s_.roundAngle = 180;
    eye_.raised = 0;
    // Cleared before Beginning, which would otherwise keep the camera near because of the former
    // tank.
    s_.isNear = false;
    s_ = Beginning({vertical, horizontal});
}

void SideView::ShowAll() { s_ = Beginning(eye_.View()); }

// Returns the state in which the view opens: as far away as possible, or nearer if a rectangular tank has only small
// creatures. ShowAll then keeps it nearer even if the creatures have grown.
SideView::State SideView::Beginning(const TankEye::Fit& view) const {
    State state = s_;
    const IAquarium* const tank = TankEye::Tank();
    state.isNear = tank && IsRect() && !tank->creatures().empty() && (s_.isNear || HoldsLittleOnes(*tank));
    const float away = (s_.water.Min().z - s_.farZ) / (state.isNear ? Nearer : 1.0f);
    state.place = {0, 0, s_.water.Min().z - away};
    // Finds the zoom that belongs to this place, so that the next gesture starts from here without
    // a jump. With the glass at -20, farZ at -80 and nearZ at -30, a near start is at -60 and the
    // zoom is 0.4. Without a range the division would be by zero.
    state.zoom = s_.nearZ > s_.farZ ? Clamp01((state.place.z - s_.farZ) / (s_.nearZ - s_.farZ)) : 0;
    FindBorders(state, view, eye_.raised);
    state.place.y = Min(state.highest.y, state.lowest.y + (state.isNear ? Higher * 2 * away * view.vertical : 0));
    return state;
}

void SideView::ShowNear(Vector3 point) {
    s_.zoom = 0.75f;
    s_.place.z = Lerp(s_.farZ, s_.nearZ, s_.zoom);
    // The camera stands at negative z before it is turned, hence the minus signs: they bring it to
    // the point's side of the tank.
    if (IsRound()) s_.roundAngle = std::atan2(-point.x, -point.z) * ToDegrees;
    RefreshBorders();
    if (IsRect()) s_.place.x = Clamp(point.x, s_.lowest.x, s_.highest.x);
    s_.place.y = Clamp(point.y, s_.lowest.y, s_.highest.y);
}

Box SideView::WaterInSight() const {
    const float vertical = std::tan(AquariumCamera::defaultCameraVFOV / 2 * ToRadians);
    // Computes the opening view afresh, so the result doesn't depend on where the camera has moved
    // since.
    const State first = Beginning({vertical, vertical * s_.aspect});
    const Vector3 low = s_.water.Min(), high = s_.water.Max();
    const float away = low.z - first.place.z;
    const Vector3 half{away * vertical * s_.aspect, away * vertical, 0};
    // The corner and size of what the screen shows at the front glass. If that is 100 wide and
    // starts at -50, the part free of buttons goes from -40 to 40.
    const Vector3 seen = first.place - half, size = half * 2;
    return Box::FromMinMax(Max(low, {seen.x + ControlsAside * size.x, seen.y + ControlsBelow * size.y, low.z}),
                           Min(high, {seen.x + (1 - ControlsAside) * size.x, seen.y + (1 - ControlsAbove) * size.y,
                                      low.z + DepthInSight * (high.z - low.z)}));
}

// To be called after a change of the distance, the field of view or `raised`. It only updates the
// limits; the callers clamp the position.
void SideView::RefreshBorders() {
    FindBorders(s_, eye_.View(), eye_.raised);
    eye_.RefreshClippingPlanes();
}

// Works on the given state only, so that Beginning can try out a state without touching the
// current one.
void SideView::FindBorders(State& state, const TankEye::Fit& view, float raised) {
    const auto [vertical, horizontal] = view;
    const float away = state.water.Min().z - state.place.z;
    const Vector3 seen{away * horizontal, away * vertical, 0};
    // Half of the visible size is kept from the edges, so the view ends where the water does. For
    // water from 0 to 40 and a visible half of 15, y may go from 15 to 25. Raising the picture by
    // 0.2 lowers the first limit by 6, to 9, so that the bottom can still be seen above what
    // covers the screen's lower edge.
    state.lowest = state.water.Min() + seen - Vector3(0, 2 * seen.y * raised, 0);
    state.highest = state.water.Max() - seen;
    for (int axis = 0; axis < 2; ++axis) // the whole tank is visible: stay in the middle
        if (state.lowest[axis] > state.highest[axis])
            state.lowest[axis] = state.highest[axis] = state.water.Center[axis];
}

// The camera goes down so that the picture goes up.
void SideView::Rise(float share) {
    RefreshBorders();
    const float height = 2 * (s_.water.Min().z - s_.place.z) * eye_.View().vertical;
    s_.place.y = Clamp(s_.place.y - share * height, s_.lowest.y, s_.highest.y);
}

void SideView::Pan(Vector2 shares) {
    const Vector3 eye = eye_.Transform().Position();
    // The visible height at the tank's middle, measured by the distance from the y axis, so the
    // camera's own height doesn't count.
    const float height = std::sqrt(eye.x * eye.x + eye.z * eye.z) * 2 * eye_.View().vertical;
    const Vector2 moved = shares * Vector2(height * eye_.camera->Aspect(), height);
    if (IsRect()) s_.place.x = Clamp(s_.place.x - moved.x, s_.lowest.x, s_.highest.x);
    s_.place.y = Clamp(s_.place.y - moved.y, s_.lowest.y, s_.highest.y);
    // Turns a length along the tank's circumference into degrees: with a radius of 20 the
    // circumference is about 126, so moving by 31.4 turns the camera by 90.
    if (IsRound()) s_.roundAngle += moved.x / (s_.water.Extents.x * 2 * Pi) * 360;
    TankEye::Manager().SetViewChanged();
    Follow(nullptr);
}

void SideView::Zoom(float amount) {
    s_.zoom = Clamp01(s_.zoom - amount);
    s_.place.z = Lerp(s_.farZ, s_.nearZ, s_.zoom);
    RefreshBorders();
    // Panning by nothing clamps the position, since the limits get narrower farther away. It also
    // ends the following.
    Pan({});
}

void SideView::Follow(platform::Transform* target) {
    // Without this check, each Pan would play the sound, even if nothing was followed.
    if (target == followed_.Get()) return;
    followed_ = target;
    AquariumManager& manager = TankEye::Manager();
    if (IsRect()) {
        manager.Options().SetDepthOfFieldActive(target != nullptr);
        if (CameraPicture* picture = eye_.Picture()) picture->SetFocus(target);
    }
    manager.PlaySound(SfxType::CamFollow, 1);
}

void SideView::FollowNobody() {
    followed_ = nullptr;
    TankEye::Manager().Options().SetDepthOfFieldActive(false);
}

// Adapts to a new aspect ratio, as when a phone is unfolded. Keeps the zoom and, within the new limits, the position.
void SideView::FitToScreen() {
    // Init resets the state, so what is to be kept must be copied first.
    const State before = s_;
    const float raised = eye_.raised;
    Init();
    eye_.raised = raised;
    s_.isNear = before.isNear, s_.zoom = before.zoom, s_.roundAngle = before.roundAngle;
    // z comes from the zoom and not from the old place, as farZ depends on the aspect ratio.
    s_.place = {before.place.x, before.place.y, Lerp(s_.farZ, s_.nearZ, s_.zoom)};
    RefreshBorders();
    if (IsRect()) s_.place.x = Clamp(s_.place.x, s_.lowest.x, s_.highest.x);
    s_.place.y = Clamp(s_.place.y, s_.lowest.y, s_.highest.y);
}

void SideView::GoAfter(const platform::Transform& target) {
    const float seconds = World::Now().Time().FrameSeconds();
    const Vector3 at = target.Position(), way = at.Normalized();
    const float wanted = std::atan2(-way.x, -way.z) * ToDegrees;
    // The power makes the turning independent of the frame rate: after one second, 0.55 of the
    // angle to a resting target is left, however many frames there were.
    s_.roundAngle += Clamp01(1 - std::pow(0.55f, seconds)) * DeltaAngle(s_.roundAngle, wanted);
    if (IsRect()) s_.place.x = Clamp(ShcHelper::LerpDT(s_.place.x, at.x, 0.5f, seconds), s_.lowest.x, s_.highest.x);
    s_.place.y = Clamp(ShcHelper::LerpDT(s_.place.y, at.y, 0.5f, seconds), s_.lowest.y, s_.highest.y);
    // The wanted zoom wanders with the time, so the camera slowly drifts nearer and farther while
    // it follows.
    const float breath = Perlin(static_cast<float>(World::Now().Time().Seconds()) * 0.33f, 0.5f);
    s_.zoom = ShcHelper::LerpDT(s_.zoom, breath * 0.66f, 0.33f, seconds);
    s_.place.z = Lerp(s_.farZ, s_.nearZ, s_.zoom);
    RefreshBorders();
    TankEye::Manager().SetViewChanged();
}

void SideView::Update() {
    if (eye_.camera->Aspect() != s_.aspect && (IsRect() || IsRound())) FitToScreen();
    if (const platform::Transform* target = followed_.Get()) {
        // During a pause the camera stays where it is, as long as it follows something.
        if (TankEye::Manager().PauseSimulation()) return;
        GoAfter(*target);
    }
    if (IsRect()) eye_.Transform().SetPose(s_.place, {});
    if (IsRound()) {
        // The same rotation turns both the place and the camera, so it faces the tank's axis at
        // any angle.
        const Quaternion turn = AngleAxis(s_.roundAngle, AxisY);
        eye_.Transform().SetPose(turn * Vector3(0, s_.place.y, s_.place.z), turn);
    }
}

} // namespace Shoalcore
