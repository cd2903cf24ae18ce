#pragma once

#include "platform/drawing/Camera.h"
#include "platform/drawing/Painter.h"
#include "platform/drawing/Renderer.h"

#include <functional>
#include <vector>

namespace platform {

class DrawingState;
class ReflectionProbe;

std::array<Plane, 6> PlanesOf(const Matrix4& worldToClip); // left, right, bottom, top, near, far; normals inwards

// All six faces, seen from there.
void RenderCube(RenderTexture& cube, Vector3 position, const std::function<void(Camera&)>& prepare);

// One picture of one camera, from its hooks to its effects.
class CameraRender {
public:
    explicit CameraRender(Camera& camera);
    void Run();
    // Into one face of a cube instead, without hooks on the camera and without effects.
    void RunFace(RenderTexture& cube, int face);

private:
    // One mesh part with one material.
    struct Entry {
        Stroke Drawn;
        int Queue = 0;
        float Distance = 0;
        size_t Order = 0; // of the renderer, then of the material
    };

    void TellCamera(const char* hook, void (CameraListener::*call)(Camera&));
    void Cull();
    void TellRenderers();
    void Collect();
    void CollectInstanced();
    void Add(const Stroke& stroke, float distance, size_t order);
    void DrawEntries(bool blended);
    void DrawSky();
    void Draw(PaintTarget target, bool tellAfterwards);
    void ApplyEffects(RenderTexture& picture, RectInt area);
    const ReflectionProbe* ProbeFor(const Renderer& thing, Vector3 center) const;

    Camera& camera_;
    DrawingState& state_;
    std::vector<Ref<Renderer>> seen_; // what the culling let through
    std::vector<Entry> entries_;
    std::vector<Vector4> texels_; // of bones and instances, three per matrix
};

} // namespace platform
