#include "platform/drawing/Camera.h"

#include "platform/drawing/CameraRender.h"
#include "platform/drawing/Device.h"
#include "platform/drawing/DrawingState.h"
#include "platform/scene/FrameCosts.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <cmath>

namespace platform {

CameraListener::~CameraListener() = default;

void Camera::Switched(bool on) { DrawingState::Keep(DrawingState::Now().Cameras, *this, on); }

Vector2Int Camera::TargetSize() const {
    return target_ ? Vector2Int(target_->Width(), target_->Height()) : Device::Size();
}

RectInt Camera::PixelArea() const {
    const Vector2Int size = TargetSize();
    const auto edge = [](float share, int pixels) {
        return std::clamp(RoundToInt(share * static_cast<float>(pixels)), 0, pixels);
    };
    const int left = edge(viewport_.x, size.x), bottom = edge(viewport_.y, size.y);
    return {left, bottom, edge(viewport_.x + viewport_.width, size.x) - left,
            edge(viewport_.y + viewport_.height, size.y) - bottom};
}

int Camera::PixelWidth() const { return PixelArea().width; }
int Camera::PixelHeight() const { return PixelArea().height; }

float Camera::Aspect() const {
    if (aspect_) return *aspect_;
    const Vector2Int size = TargetSize();
    const float height = viewport_.height * static_cast<float>(size.y);
    return height > 0 ? viewport_.width * static_cast<float>(size.x) / height : 1;
}

Matrix4 Camera::WorldToCamera() const {
    if (worldToCamera_) return *worldToCamera_;
    return Scaling({1, 1, -1}) * PoseMatrix(Transform().Position(), Transform().Rotation()).Inverse();
}

Matrix4 Camera::Projection() const {
    if (projection_) return *projection_;
    const float aspect = Aspect();
    if (orthographic_)
        return platform::Orthographic(-halfHeight_ * aspect, halfHeight_ * aspect, -halfHeight_, halfHeight_, near_,
                                      far_);
    return Perspective(fieldOfView_, aspect, near_, far_);
}

float Camera::HorizontalFieldOfView() const {
    return 2 * std::atan(std::tan(fieldOfView_ * ToRadians / 2) * Aspect()) * ToDegrees;
}

Ray Camera::ViewportRay(Vector2 point) const {
    const Matrix4 toWorld = (Projection() * WorldToCamera()).Inverse();
    const Vector3 near = toWorld.Projected({point.x * 2 - 1, point.y * 2 - 1, -1});
    const Vector3 far = toWorld.Projected({point.x * 2 - 1, point.y * 2 - 1, 1});
    return {near, (far - near).Normalized()};
}

Ray Camera::ScreenRay(Vector2 pixel) const {
    const RectInt area = PixelArea();
    if (area.width <= 0 || area.height <= 0) return ViewportRay({0.5f, 0.5f});
    return ViewportRay({(pixel.x - static_cast<float>(area.x)) / static_cast<float>(area.width),
                        (pixel.y - static_cast<float>(area.y)) / static_cast<float>(area.height)});
}

Vector3 Camera::WorldToViewport(Vector3 point) const {
    const Vector3 seen = WorldToCamera().Point(point);
    const Vector4 clip = Projection() * Vector4(seen.x, seen.y, seen.z, 1);
    const float w = clip.w != 0 ? clip.w : 1e-6f;
    return {(clip.x / w + 1) / 2, (clip.y / w + 1) / 2, -seen.z};
}

Vector3 Camera::WorldToScreen(Vector3 point) const {
    const Vector3 seen = WorldToViewport(point);
    const RectInt area = PixelArea();
    return {static_cast<float>(area.x) + seen.x * static_cast<float>(area.width),
            static_cast<float>(area.y) + seen.y * static_cast<float>(area.height), seen.z};
}

Vector3 Camera::ViewportToWorld(Vector3 point) const {
    // Converts the distance along the view to a depth in clip space.
    const Matrix4 projection = Projection();
    const Vector4 clip = projection * Vector4(0, 0, -point.z, 1);
    const float w = clip.w != 0 ? clip.w : 1e-6f;
    const Vector3 seen = projection.Inverse().Projected({point.x * 2 - 1, point.y * 2 - 1, clip.z / w});
    return WorldToCamera().Inverse().Point(seen);
}

std::array<Plane, 6> PlanesOf(const Matrix4& worldToClip) {
    std::array<Plane, 6> planes;
    for (int i = 0; i < 6; ++i) {
        const float side = i % 2 == 0 ? 1.0f : -1.0f;
        const auto cell = [&](int column) { return worldToClip.At(3, column) + side * worldToClip.At(i / 2, column); };
        const Vector3 normal{cell(0), cell(1), cell(2)};
        const float length = normal.Length();
        planes[static_cast<size_t>(i)] = length > 0 ? Plane(normal / length, cell(3) / length) : Plane({0, 0, 0}, 1.0f);
    }
    return planes;
}

std::array<Plane, 6> Camera::FrustumPlanes() const { return PlanesOf(Projection() * WorldToCamera()); }

// If `plane` isn't perpendicular to the view, the far plane is tilted, too.
Matrix4 Camera::ObliqueProjection(Vector4 plane) const {
    Matrix4 projection = Projection();
    const auto sign = [](float value) { return value > 0 ? 1.0f : value < 0 ? -1.0f : 0.0f; };
    const Vector4 corner = projection.Inverse() * Vector4(sign(plane.x), sign(plane.y), 1, 1);
    const float reach = plane.x * corner.x + plane.y * corner.y + plane.z * corner.z + plane.w * corner.w;
    if (reach == 0) return projection;
    const float scale = 2 / reach;
    const float cells[4] = {plane.x * scale, plane.y * scale, plane.z * scale, plane.w * scale};
    for (int column = 0; column < 4; ++column) projection.At(2, column) = cells[column] - projection.At(3, column);
    return projection;
}

void Camera::CopyFrom(const Camera& other) {
    fieldOfView_ = other.fieldOfView_;
    near_ = other.near_;
    far_ = other.far_;
    halfHeight_ = other.halfHeight_;
    depth_ = other.depth_;
    orthographic_ = other.orthographic_;
    aspect_ = other.aspect_;
    worldToCamera_ = other.worldToCamera_;
    projection_ = other.projection_;
    clear_ = other.clear_;
    background_ = other.background_;
    cullingMask_ = other.cullingMask_;
    viewport_ = other.viewport_;
    target_ = other.target_;
    depthTarget_ = other.depthTarget_;
    passName_ = other.passName_;
    keepsDepth_ = other.keepsDepth_;
    most_ = other.most_;
    samples_ = other.samples_;
    Transform().SetPose(other.Transform().Position(), other.Transform().Rotation());
}

Camera* Camera::Main() {
    const std::vector<Camera*>& cameras = DrawingState::Now().Cameras;
    for (Camera* camera : cameras)
        if (camera->main_) return camera;
    for (Camera* camera : cameras)
        if (!camera->target_) return camera;
    return nullptr;
}

void Camera::Render() {
    const FrameCosts::Scope work(*this);
    CameraRender(*this).Run();
}

} // namespace platform
