#include "engine/scene/PaintingRehearsal.h"

#include "platform/drawing/Draw.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Rehearsal.h"

#include <utility>

namespace Shoalcore {

using namespace platform;

namespace {

// The texture that a shader reads while it paints. Drivers may compile a shader again for each kind: textures from
// content (Content), whole atlases (Sheet) and parts of them (Part).
enum class Source { Content, Sheet, Part };

constexpr std::pair<const char*, Source> paintings[] = {
    {"TexGen_ScaleRender", Source::Content},   {"TexGen_ColorRender", Source::Content},
    {"TexGen_PatternRender", Source::Content}, {"TexGen_PatternRenderRepeat", Source::Sheet},
    {"TexGen_PatternToBump", Source::Content}, {"TexGen_PatternToBumpRepeat", Source::Sheet},
    {"TexGen_AssembleParts", Source::Part},    {"TexGen_AddAlpha", Source::Sheet},
    {"TexGen_SmoothNormals", Source::Part},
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
    const Ref<Texture> content = New<Texture2D>(4, 4, TextureFormat::Argb32, true);
    const TemporaryTexture sheet({.Width = 4, .Height = 4}), part({.Width = 5, .Height = 4}),
        picture({.Width = 4, .Height = 4});
    const Ref<Texture> sources[] = {content, &*sheet, &*part}; // in the order of Source
    for (const auto& [painting, source] : paintings) {
        const Ref<Material> look = New<Material>(Shader::Find(painting));
        for (const char* const property : {"_MainTex", "_AlphaTex"})
            look->Set(property, sources[static_cast<size_t>(source)]);
        DrawToTexture(*picture, {}, *triangle, {&look, 1});
        Destroy(look);
    }
    Destroy(content);
    Destroy(triangle);
    return rehearsal.IsComplete();
}

} // namespace Shoalcore
