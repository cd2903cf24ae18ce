/*
 * Shows running particle systems twice in one picture: directly in the upper half, and upside down
 * through a second camera in the lower half. BubblesAndClouds makes two disc materials and shares
 * each between two systems. PlaceAirStone and PlaceCloud get a system from Place, set it up, run
 * it ahead and only then let it play, so that the first frame already shows full streams and
 * clouds.
 */
#include "platform/drawing/Camera.h"
#include "platform/drawing/Material.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/scene/SceneObject.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"

#include <vector>

namespace scenes {

using namespace platform;

namespace {

// A disc for particles: with a bright rim for bubbles, else soft all over.
Ref<Material> DiscMaterial(bool bubble) {
    constexpr int side = 64;
    std::vector<Color32> pixels;
    for (int i = 0; i < side * side; ++i) {
        const Vector2 at(static_cast<float>(i % side) - 31.5f, static_cast<float>(i / side) - 31.5f);
        const float out = at.Length() / 32;
        // `out` is 0 in the middle and 1 at the rim. A bubble's alpha grows from 0.25 in the
        // middle to about 0.75 at 0.875, then falls to 0 over the last eighth; the soft disc fades
        // all the way.
        const float alpha =
            bubble ? SmoothStep((1 - out) * 8) * (0.25f + 0.75f * out * out * out) : SmoothStep(1 - out);
        pixels.push_back(White.WithAlpha(alpha));
    }
    const Ref<Texture2D> texture = New<Texture2D>(side, side);
    texture->SetPixels(pixels);
    texture->SetWrap(WrapMode::Clamp);
    texture->Upload();
    const Ref<Material> material = New<Material>(Shader::Find("Particle"));
    material->Set("_MainTex", Ref<Texture>(texture));
    return material;
}

ParticleSystem& Place(float x, const Ref<Material>& material) {
    SceneObject& object = Create("Particles");
    object.Transform().SetPosition({x, 0, 0});
    // This turns the system's z axis upwards, so a distance along local z is a height in the
    // world.
    object.Transform().SetEuler({-90, 0, 0});
    ParticleSystem& system = object.Add<ParticleSystem>();
    system.SetMaterial(material);
    return system;
}

void PlaceAirStone(float x, float size, const Ref<Material>& material) {
    // `t` runs from 0 for size 0.1 to 1 for size 0.5. The small stone gives 200 bubbles a second
    // at speed 30, the large one 30 a second at speed 12 and four times as wide.
    const float t = (size - 0.1f) / 0.4f, speed = 30 - 18 * t, width = 0.5f + 1.5f * t;
    ParticleSystem& system = Place(x, material);
    system.SetEmitter({.Kind = EmitShape::Disc, .Radius = 2 * size});
    system.SetSpeed({speed, speed * 1.25f});
    system.SetSize({width, width * 1.66f});
    system.SetRate(200 - 170 * t);
    // Lifetime times the lowest speed is 30 for both stones, so their streams get equally high: 1
    // s at 30, 2.5 s at 12.
    system.SetLifetime({30 / speed, 30 / speed});
    system.FastForward(30 / speed);
    system.Play();
}

void PlaceCloud(float x, Color from, Color to, float size, const Ref<Material>& material) {
    ParticleSystem& system = Place(x, material);
    system.SetEmitter({.Position = {0, 0, 12}, .Spread = 180});
    system.SetSpeed({0.5f, 4});
    system.SetSize({size, size * 2});
    system.SetTint({from, to});
    system.SetTurn({0, 360});
    system.SetSizeOverLife({{0, 0.3f}, {1, 1}});
    system.SetTintOverLife({{0.4f, White}, {1, White.WithAlpha(0)}});
    system.SetDrag(0.5f);
    system.SetRate(40);
    system.FastForward(3);
    system.Play();
}

void BubblesAndClouds() {
    const Ref<Material> bubble = DiscMaterial(true), soft = DiscMaterial(false);
    PlaceAirStone(-24, 0.1f, bubble);
    PlaceAirStone(-10, 0.5f, bubble);
    PlaceCloud(6, {0.5f, 0.4f, 0.25f, 0.5f}, {0.35f, 0.28f, 0.2f, 0.5f}, 4, soft);
    PlaceCloud(23, {0.6f, 0, 0, 0.6f}, {0.35f, 0, 0.05f, 0.6f}, 5, soft);

    Camera& view = Look({0, 15, -38}, {0, 15, 0}, {0.1f, 0.3f, 0.4f});
    view.SetViewport({0, 0.5f, 1, 0.5f});
    view.SetFieldOfView(45);
    Camera& mirror = Create("Mirror").Add<Camera>();
    // The copy comes first, so that the settings after it replace what was taken over.
    mirror.CopyFrom(view);
    mirror.SetBackground({0.07f, 0.2f, 0.3f});
    mirror.SetViewport({0, 0, 1, 0.5f});
    // Read from right to left: y becomes -y, then 30 - y, and only then the view applies. A point
    // at height 0 appears where one at 30 would, so the picture is flipped about y = 15, the
    // height of the camera.
    mirror.SetWorldToCamera(view.WorldToCamera() * Translation({0, 30, 0}) * Scaling({1, -1, 1}));
}

} // namespace

std::span<const TestScene> ParticleScenes() {
    static constexpr TestScene scenes[] = {
        {"BubblesAndClouds",
         "A small and a large air stone, a puff of dirt, a cloud of blood; below them a mirror on the ground",
         BubblesAndClouds, 2, 640, 480},
    };
    return scenes;
}

} // namespace scenes
