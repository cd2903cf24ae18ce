#include "engine/scene/PaintingRehearsal.h"

#include "platform/drawing/Draw.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Rehearsal.h"

namespace Shoalcore {

using namespace platform;

namespace {

constexpr const char* paintings[] = {
    "TexGen_ScaleRender",         "TexGen_ColorRender",   "TexGen_PatternRender",
    "TexGen_PatternRenderRepeat", "TexGen_PatternToBump", "TexGen_PatternToBumpRepeat",
    "TexGen_AssembleParts",       "TexGen_AddAlpha",      "TexGen_SmoothNormals",
};

Ref<Mesh> MakeTriangle() {
    const Ref<Mesh> mesh = New<Mesh>();
    mesh->SetPositions({{0, 0, 0}, {0, 1, 0}, {1, 0, 0}});
    mesh->SetUvs(0, {{0, 0}, {0, 1}, {1, 0}});
    mesh->SetTriangles({0, 1, 2});
    return mesh;
}

} // namespace

bool RehearseFishPainting() {
    const Rehearsal rehearsal;
    const Ref<Mesh> triangle = MakeTriangle();
    const TemporaryTexture picture({.Width = 4, .Height = 4});
    for (const char* const painting : paintings) {
        const Ref<Material> look = New<Material>(Shader::Find(painting));
        DrawToTexture(*picture, {}, *triangle, {&look, 1});
        Destroy(look);
    }
    Destroy(triangle);
    return rehearsal.IsComplete();
}

} // namespace Shoalcore
