#pragma once

#include "platform/drawing/Material.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/gpu/Gpu.h"

#include <optional>

namespace platform {

// Where drawing goes, and how it is seen.
struct PaintTarget {
    RenderTexture* Color = nullptr; // none: the window
    RenderTexture* Depth = nullptr; // none: the colour target's own
    int Face = 0;
    RectInt Area;
    Matrix4 WorldToCamera, Projection;
    Vector3 CameraPosition;
    bool Mirrored = false; // front faces turn over
    bool Flat = false;     // without depth, whatever passes say

    static PaintTarget Window(RectInt area) {
        PaintTarget target;
        target.Area = area;
        return target;
    }
    static PaintTarget Into(RenderTexture& texture) {
        PaintTarget target;
        target.Color = texture.Whole();
        target.Area = texture.Area();
        target.Flat = texture.IsPart(); // the depth there is that of the scene
        return target;
    }
};

// Everything is drawn there until its end; then the former target is back.
class PaintScope {
public:
    explicit PaintScope(const PaintTarget& target);
    ~PaintScope();
    PaintScope(const PaintScope&) = delete;
    PaintScope& operator=(const PaintScope&) = delete;

    static const PaintTarget* Now(); // none outside of all scopes

private:
    friend void UseTarget();

    PaintTarget target_;
    PaintScope* outer_;
};

// A mesh with a pass of a material, and what only the renderer knows about it.
struct Stroke {
    const Mesh* Shape = nullptr;
    int SubMesh = 0;
    const Material* Look = nullptr;
    int Pass = 0;
    Matrix4 Object;
    Vector3 LightDirection{0, 1, 0}; // towards the light
    Color Light{0, 0, 0, 0};
    const Texture* MainTexture = nullptr; // in place of the material's
    const Texture* Reflected = nullptr;
    float Reflection = 1;
    bool WholeTarget = false;               // the mesh's 0..1 cover the target
    bool Flat = false;                      // without culling and depth, whatever the pass says
    int StencilEqual = -1, StencilStep = 0; // in place of the pass's: where it is equal, it rises or falls
    bool Hidden = false;                    // leaves the colours alone
    uint32_t Ways = 0;                      // of placing vertices
    int FirstTexel = 0, Instances = 1;      // of the matrices that were set
    int BlendShape = -1;
    float BlendWeight = 0;
};

bool MirrorsSpace(const Matrix4& matrix); // whether front faces turn over

void ClearTarget(std::optional<Color> color, bool depth);
void Paint(const Stroke& stroke);
void PaintWhole(const Material& look, int pass, const Texture* mainTexture = nullptr);
// The strongest light for that layer. It stays black without one.
void LightLayer(Stroke& stroke, int layer);

} // namespace platform
