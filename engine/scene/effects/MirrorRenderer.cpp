#include "engine/scene/effects/MirrorRenderer.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/scene/effects/CameraPicture.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Renderer.h"
#include "platform/drawing/Surroundings.h"
#include "platform/drawing/Texture.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float BeforeMirror = 0.05f; // cm; what is nearer to the mirror isn't reflected
constexpr float Simplicity = 3;       // reflections are blurred and faint, so simple shapes will do
constexpr int MostObjectsAtOnce = 10; // as MostObjects, but for a reflection that is replaced after a few frames
constexpr float SimplicityAtOnce = 10;
constexpr int PointsAcross = 6; // of the grid of points that LacksPart tests

Matrix4 ReflectionIn(const Plane& plane) {
    Matrix4 turn;
    const float n[3] = {plane.Normal.x, plane.Normal.y, plane.Normal.z};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) turn.At(row, column) -= 2 * n[row] * n[column];
        turn.At(row, 3) = -2 * plane.Distance * n[row];
    }
    return turn;
}

} // namespace

void MirrorRenderer::OnCreated() {
    reflection_ = &Create("Mirror Refl Camera", &Transform()).Add<Camera>([](Camera& made) { made.SetEnabled(false); });
}

void MirrorRenderer::Add(Renderer& surface, const MirrorSettings& settings) {
    Remove(surface);
    Mirror& mirror = mirrors_.emplace_back();
    mirror.surface = &surface;
    mirror.settings = settings;
}

void MirrorRenderer::End(Mirror& mirror) {
    if (mirror.surface)
        for (const Ref<Material>& material : mirror.surface->Materials())
            if (material && material->Has("_ReflectionTex")) {
                material->Set("_ReflectionTex", Ref<Texture>());
                material->Set("_ReflectionView", std::vector<Vector4>(4));
            }
    DestroyEngineObject(mirror.picture.Get());
    mirror.view.reset();
}

void MirrorRenderer::Remove(const Renderer& surface) {
    std::erase_if(mirrors_, [&](Mirror& mirror) {
        if (mirror.surface.Get() != &surface && mirror.surface) return false;
        End(mirror);
        return true;
    });
}

void MirrorRenderer::RemoveAll() {
    for (Mirror& mirror : mirrors_) End(mirror);
    mirrors_.clear();
}

void MirrorRenderer::SetViewCamera(Camera* camera) { view_ = camera; }

bool MirrorRenderer::FacesView(const Mirror& mirror, Vector3& normal) const {
    normal = mirror.settings.normal;
    if (!mirror.surface || !mirror.surface->IsOn()) return false;
    const Vector3 eye = view_->Transform().Position(), place = mirror.surface->WorldBounds().Center;
    if (mirror.settings.isOceanWaterSurface) {
        const Ray up = view_->ViewportRay({0.5f, 1});
        return Plane(normal, place).Hit(up).has_value();
    }
    const bool before = Dot(normal, eye - place) > 0;
    if (!before && mirror.settings.bothSides) normal = -normal;
    return before || mirror.settings.bothSides;
}

bool MirrorRenderer::LacksPart(const Mirror& mirror) const {
    const Box area = mirror.surface->WorldBounds();
    const bool lies = area.Extents.y < Min(area.Extents.x, area.Extents.z);
    const auto shows = [](const Matrix4& view, Vector3 point, float edge) {
        const Vector4 at = view * Vector4(point.x, point.y, point.z, 1);
        return std::fabs(at.x) < at.w * edge && std::fabs(at.y) < at.w * edge;
    };
    const Matrix4 now = view_->Projection() * view_->WorldToCamera();
    int seen = 0, lacking = 0;
    for (int i = 0; i < PointsAcross * PointsAcross; ++i) {
        const float a = static_cast<float>(i % PointsAcross) / (PointsAcross - 1) * 2 - 1,
                    b = static_cast<float>(i / PointsAcross) / (PointsAcross - 1) * 2 - 1;
        const Vector3 point = area.Center + Vector3(a, b, lies ? b : a) * area.Extents;
        if (!shows(now, point, 1)) continue;
        ++seen;
        lacking += !mirror.view || !shows(*mirror.view, point, 1.1f); // shaders extend the picture a little
    }
    return lacking > seen / 4;
}

Rect MirrorRenderer::PartOf(const Mirror& mirror) const {
    constexpr float Waves = 0.07f; // by which shaders shift the reflection at most
    const Rect whole(0, 0, 1, 1);
    const Box area = mirror.surface->WorldBounds();
    const Matrix4 view = view_->Projection() * view_->WorldToCamera();
    Vector2 low(1, 1), high;
    for (int i = 0; i < 8; ++i) {
        const Vector3 corner(i & 1 ? 1.0f : -1.0f, i & 2 ? 1.0f : -1.0f, i & 4 ? 1.0f : -1.0f);
        const Vector3 point = area.Center + area.Extents * corner;
        const Vector4 at = view * Vector4(point.x, point.y, point.z, 1);
        if (at.w < view_->Near()) return whole; // the mirror reaches behind the camera
        const Vector2 place(at.x / at.w * 0.5f + 0.5f, at.y / at.w * 0.5f + 0.5f);
        low = {Min(low.x, place.x), Min(low.y, place.y)};
        high = {Max(high.x, place.x), Max(high.y, place.y)};
    }
    low = {Clamp01(low.x - Waves), Clamp01(low.y - Waves)};
    high = {Clamp01(high.x + Waves), Clamp01(high.y + Waves)};
    return low.x < high.x && low.y < high.y ? Rect(low, high - low) : whole;
}

void MirrorRenderer::Render(Mirror& mirror, Vector3 normal, IAquarium* tank, bool atOnce) {
    const auto half = [&](int pixels) {
        const float drawn = static_cast<float>(pixels) * CameraPicture::ShareForScreen(*view_);
        return Clamp(static_cast<int>(drawn / 2), 16, textureSize_);
    };
    const int width = half(view_->PixelWidth()), height = half(view_->PixelHeight());
    if (!mirror.picture || mirror.picture->Width() != width || mirror.picture->Height() != height) {
        DestroyEngineObject(mirror.picture.Get());
        mirror.picture = New<RenderTexture>(TargetSettings{
            .Width = width, .Height = height, .DepthBits = 24, .Samples = 4}); // or thin leaves look dotted
        mirror.picture->SetWrap(WrapMode::Clamp);
    }
    const Vector3 place = mirror.surface->WorldBounds().Center;
    Camera& camera = *reflection_;
    camera.CopyFrom(*view_);
    camera.SetEnabled(false);
    camera.SetViewport({0, 0, 1, 1});
    // If the view has a sky, the reflection shows it, too: behind tanks without a background, the sky shows the room.
    if (camera.Clear() != ClearMode::Sky) camera.SetClear(ClearMode::Color);
    camera.SetTarget(mirror.picture);
    camera.SetDrawnPart(PartOf(mirror));
    camera.SetKeepsDepth(false);
    camera.SetAspect(view_->Aspect());
    camera.SetWorldToCamera(view_->WorldToCamera() * ReflectionIn(Plane(normal, place)));
    const Matrix4 toCamera = camera.WorldToCamera();
    const Vector3 at = toCamera.Point(place + normal * BeforeMirror), out = toCamera.Direction(normal).Normalized();
    camera.SetProjection(view_->Projection());
    camera.SetProjection(camera.ObliqueProjection({out.x, out.y, out.z, -Dot(out, at)}));
    uint32_t layers = mirror.settings.reflectLayers;
    if (!showFishes_ || !complex_) layers &= ~MaskOf(EngineLayers::Now().fishGfxLayer);
    camera.SetCullingMask(layers);
    camera.SetMost(atOnce ? MostObjectsAtOnce : MostObjects);
    camera.SetSimplicity(atOnce ? SimplicityAtOnce : Simplicity);

    const ShcManager& shc = *Single<ShcManager>();
    const GlobalKeyword& keyword = mirror.settings.bothSides ? shc.MIRROR_OVERRIDE : shc.MIRROR;
    if (tank) tank->CullObjectsForMirror(*mirror.surface);
    rendering_ = true;
    {
        const KeepSurroundings keep;
        shc.USE_TERRAIN_SMOOTHING.SetOn(false);
        keyword.SetOn(true);
        camera.Render();
    }
    rendering_ = false;
    if (tank) tank->UnCullObjects();

    // With this matrix, the surface's shader finds the place in the reflection for each of its points: seen from this
    // camera, a point of the surface and its reflection have the same position on the screen.
    const Matrix4 view = view_->Projection() * view_->WorldToCamera();
    mirror.view = view;
    std::vector<Vector4> columns;
    for (int column = 0; column < 4; ++column)
        columns.push_back({view.At(0, column), view.At(1, column), view.At(2, column), view.At(3, column)});
    for (const Ref<Material>& material : mirror.surface->Materials())
        if (material && material->Has("_ReflectionTex")) {
            material->Set("_ReflectionTex", Ref<Texture>(mirror.picture));
            material->Set("_ReflectionView", columns);
        }
    mirror.wanted = atOnce;
    if (!atOnce) mirror.waited = 0;
}

void MirrorRenderer::SetDirty(bool atOnce, IAquarium* tank) {
    for (Mirror& mirror : mirrors_) mirror.wanted = true;
    if (!atOnce || !view_ || rendering_) return;
    Vector3 normal;
    for (Mirror& mirror : mirrors_)
        if (FacesView(mirror, normal) && mirror.surface->IsVisible()) Render(mirror, normal, tank);
}

void MirrorRenderer::RenderFacing(IAquarium* tank) {
    if (!view_) return;
    Vector3 normal;
    for (Mirror& mirror : mirrors_)
        if (FacesView(mirror, normal)) Render(mirror, normal, tank);
}

void MirrorRenderer::Rehearse(IAquarium* tank) {
    if (!view_) return;
    for (Mirror& mirror : mirrors_)
        if (mirror.surface) Render(mirror, mirror.settings.normal, tank);
}

void MirrorRenderer::EndPictures() {
    for (Mirror& mirror : mirrors_) End(mirror);
}

void MirrorRenderer::RenderNext(IAquarium* tank) {
    if (!view_ || rendering_) return;
    std::erase_if(mirrors_, [](Mirror& mirror) {
        if (mirror.surface) return false;
        End(mirror);
        return true;
    });
    Mirror* next = nullptr;
    Vector3 normal, found;
    for (Mirror& mirror : mirrors_) {
        ++mirror.waited;
        if ((!mirror.wanted && !complex_) || !FacesView(mirror, normal) || !mirror.surface->IsVisible()) continue;
        if (!next || mirror.waited > next->waited) next = &mirror, found = normal;
    }
    if (next) Render(*next, found, tank);
}

void MirrorRenderer::SetWrong() {
    for (Mirror& mirror : mirrors_) mirror.view.reset();
}

void MirrorRenderer::RenderLacking(IAquarium* tank) {
    if (!view_ || rendering_) return;
    Vector3 normal;
    for (Mirror& mirror : mirrors_)
        if (!mirror.settings.isOceanWaterSurface && FacesView(mirror, normal) && LacksPart(mirror))
            Render(mirror, normal, tank, true);
}

} // namespace Shoalcore
