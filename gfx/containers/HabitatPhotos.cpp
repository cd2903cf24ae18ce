/*
 * Judges photos that the diver takes of a species, and cuts pictures to a part of the screen. Find
 * picks the nearest suitable fish in view, and Rate then checks that fish for completeness, size,
 * obstruction and orientation, returning the first failure. Positions are compared as shares of
 * the screen, with the distance from the camera in z, and pixels are used only for sizes. Rays
 * into the physics world decide what is hidden.
 */
#include "gfx/containers/HabitatPhotos.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/contract/animals/IFish.h"
#include "engine/contract/tank/IHabitat.h"
#include "engine/fish/fins/FishFinAnimator.h"
#include "engine/species/FishData.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Texture.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/Transform.h"

#include <algorithm>
#include <cmath>

namespace kt7 {

using platform::Ref;
using platform::Texture2D;
using platform::Vector2;
using platform::Vector3;
using Shoalcore::IFish;

namespace {

// At 90 degrees the camera sees the fish exactly from the side. Near 0 it swims away from the
// camera, near 180 towards it.
constexpr float SideViewFrom = 45, SideViewTo = 135; // degrees between the camera's direction and the fish's body
constexpr float LargeEnough = 0.4f;                  // least size of the fish, as a share of the frame's shorter side

// A point behind the camera has a z that isn't positive and is rejected, although its x and y
// could lie within the view. Points exactly on the edge count as outside.
bool IsInside(const platform::Rect& view, Vector3 point) {
    return point.z > 0 && point.x > view.x && point.x < view.x + view.width && point.y > view.y &&
           point.y < view.y + view.height;
}

// Converts pixels to shares of the screen, limited to the screen.
platform::Rect SharesOf(const std::optional<platform::Rect>& screenRect, Vector2 screen) {
    if (!screenRect) return {0, 0, 1, 1};
    const float left = std::clamp(screenRect->x / screen.x, 0.0f, 1.0f);
    const float bottom = std::clamp(screenRect->y / screen.y, 0.0f, 1.0f);
    // Limited from below by the left edge, so that the width can't become negative. On a screen
    // 1000 pixels wide, x = -100 and width 600 give left 0 and right 0.5.
    const float right = std::clamp((screenRect->x + screenRect->width) / screen.x, left, 1.0f);
    const float top = std::clamp((screenRect->y + screenRect->height) / screen.y, bottom, 1.0f);
    return {left, bottom, right - left, top - bottom};
}

IFish* FishOf(const Shoalcore::IHabitat& habitat, const platform::Collider& collider) {
    return dynamic_cast<IFish*>(habitat.CreatureOf(collider));
}

// Returns points that span the fish, in world coordinates.
std::vector<Vector3> OutlineOf(const IFish& fish) {
    // These three points are the whole outline if the fish has no fin mesh, so its height is then
    // hardly covered.
    std::vector<Vector3> outline{fish.centerPosition(), fish.mouthPosition(), fish.tailPosition()};
    const Shoalcore::FishFinAnimator* const fins = fish.FinAnimator();
    if (!fins || !fins->mesh()) return outline;
    const platform::Matrix4 toWorld = fins->Transform().ToWorld();
    for (const Vector3 point : fins->mesh()->Positions()) outline.push_back(toWorld.Point(point));
    return outline;
}

// Returns how many of the fish's middle, mouth and tail are hidden behind something else: 0 to 3.
int HiddenParts(const Shoalcore::IHabitat& habitat, const platform::Camera& camera, const IFish& fish) {
    const Vector3 center = camera.WorldToViewport(fish.centerPosition());
    int hidden = 0;
    for (const Vector3 end : {fish.centerPosition(), fish.mouthPosition(), fish.tailPosition()}) {
        const Vector3 place = camera.WorldToViewport(end);
        // Aims a quarter of the way from the end towards the middle, as a ray at the very tip
        // could miss the body. With the middle at 0.5 and the mouth at 0.6, the ray goes through
        // 0.575.
        const Vector3 aim = place + (center - place) * 0.25f;
        const auto hit =
            platform::PhysicsOf(habitat.sceneObject())
                .Raycast(camera.ViewportRay({aim.x, aim.y}), camera.Far(),
                         Shoalcore::EngineLayers::Now().fishAllCollisionLayers, platform::Triggers::Ignore);
        // Another fish in front hides this one too, even of the same species. A ray that hits
        // nothing counts as visible.
        hidden += hit && FishOf(habitat, *hit->Collider) != &fish;
    }
    return hidden;
}

} // namespace

// Takes over the picture and returns a new one with only the given part. The old picture is
// destroyed, so the caller must go on with the result.
Ref<Texture2D> HabitatPhotos::Cut(const Ref<Texture2D>& picture, const platform::Rect& screenRect, Vector2 screen) {
    const platform::Rect part = SharesOf(screenRect, screen);
    const auto pixel = [](float share, int size) { return static_cast<int>(share * static_cast<float>(size)); };
    // Rounding down could give an empty area for a narrow part, so each side has at least one
    // pixel.
    const platform::RectInt area{pixel(part.x, picture->Width()), pixel(part.y, picture->Height()),
                                 std::max(pixel(part.width, picture->Width()), 1),
                                 std::max(pixel(part.height, picture->Height()), 1)};
    const Ref<Texture2D> cut = platform::New<Texture2D>(area.width, area.height, picture->Format());
    cut->SetPixels(picture->Pixels(area));
    cut->Upload();
    // Must come after the pixels have been copied from it.
    Shoalcore::DestroyEngineObject(picture.Get());
    return cut;
}

IFish* HabitatPhotos::Find(const std::string& species, const platform::Rect& view) const {
    IFish* nearest = nullptr;
    // Starting with the far limit of the camera also leaves out fish that are too distant to be
    // drawn.
    float best = camera_.Far();
    for (Shoalcore::ICreature* const creature : habitat_.creatures()) {
        auto* const fish = dynamic_cast<IFish*>(creature);
        if (!fish || !fish->fishData() || fish->fishData()->Name != species) continue;
        const Vector3 place = camera_.WorldToViewport(fish->centerPosition());
        // The rays come last, since they cost more than the comparisons. A fish is passed over
        // only if all three parts are hidden; a partly hidden one is kept, so that Rate can call
        // it obstructed.
        if (!IsInside(view, place) || place.z >= best || HiddenParts(habitat_, camera_, *fish) == 3) continue;
        best = place.z;
        nearest = fish;
    }
    return nearest;
}

bool HabitatPhotos::Shows(const std::string& species, const std::optional<platform::Rect>& screenRect) const {
    return Find(species, SharesOf(screenRect, screen_)) != nullptr;
}

HabitatTakePictureRatings HabitatPhotos::Rate(const std::string& species,
                                              const std::optional<platform::Rect>& screenRect) const {
    using enum HabitatTakePictureRatings;
    const platform::Rect view = SharesOf(screenRect, screen_);
    IFish* const fish = Find(species, view);
    if (!fish) return FishNotInPicture;

    // Starts with the bounds reversed, so that the first point sets both of them.
    Vector2 low{1, 1}, high{0, 0};
    for (const Vector3 point : OutlineOf(*fish)) {
        const Vector3 place = camera_.WorldToViewport(point);
        // A single point outside the view is enough, so even a fin tip beyond the edge gives this
        // rating.
        if (!IsInside(view, place)) return FishPartiallyOutsideScreen;
        low = {std::min(low.x, place.x), std::min(low.y, place.y)};
        high = {std::max(high.x, place.x), std::max(high.y, place.y)};
    }
    // The larger of width and height counts, in pixels, because shares of the two screen sides
    // can't be compared directly.
    const float size = std::max((high.x - low.x) * screen_.x, (high.y - low.y) * screen_.y);
    // For a view of 500 x 800 pixels, the fish must span at least 0.4 * 500 = 200 pixels.
    if (size < LargeEnough * std::min(view.width * screen_.x, view.height * screen_.y)) return FishTooSmall;

    if (HiddenParts(habitat_, camera_, *fish) > 0) return FishObstructed;

    // Averages the heading with the direction from tail to mouth, so that a fish that is bent
    // while turning is judged by both.
    const Vector3 body = (fish->heading() + (fish->mouthPosition() - fish->tailPosition()).Normalized()).Normalized();
    const Vector3 look = camera_.Transform().Forward();
    const float lengths = look.Length() * body.Length();
    // Rounding can push the quotient slightly beyond 1, for which acos gives no number, hence the
    // clamp. If a direction has no length, the angle is 0 and the photo gets the wrong
    // orientation.
    const float angle =
        lengths < 1e-15f ? 0 : std::acos(std::clamp(Dot(look, body) / lengths, -1.0f, 1.0f)) * platform::ToDegrees;
    if (angle < SideViewFrom || angle > SideViewTo) return FishWrongOrientation;
    return Success;
}

} // namespace kt7
