/*
 * Gives light letters a dark outline by adding four shifted, darkened copies of their mesh.
 */
#include "ui/widgets/style/LetterOutline.h"

#include "platform/content/ComponentFields.h"

namespace kt7 {

using platform::Vector2;

void LetterOutline::Describe(platform::Fields<LetterOutline>& fields) {
    fields("Dark", &LetterOutline::Dark);
    fields("Width", &LetterOutline::Width);
}

void LetterOutline::Modify(platform::UiMesh& mesh, const platform::Rect&) {
    std::vector<platform::UiVertex>& vertices = mesh.Vertices();
    if (vertices.empty() || Width <= 0) return;
    const platform::Color letters = vertices.front().Tint;
    // Weighted brightness of the first vertex, which decides for the whole mesh: white gives 1 and
    // is outlined, pure red gives 0.3 and isn't.
    if (0.3f * letters.r + 0.59f * letters.g + 0.11f * letters.b < 0.5f) return;
    // The lower copies are further out, as if the light came from above.
    static constexpr Vector2 places[] = {{-1, 0.8f}, {1, 0.8f}, {-1, -1.25f}, {1, -1.25f}};
    // Both lists are copied, because the mesh is emptied and then refilled from them five times.
    const std::vector<platform::UiVertex> own = vertices;
    const std::vector<int> corners = mesh.Triangles();
    vertices.clear();
    mesh.Triangles().clear();
    vertices.reserve(own.size() * 5);
    mesh.Triangles().reserve(corners.size() * 5);
    const auto add = [&](Vector2 moved, bool dark) {
        const int first = mesh.Count();
        for (platform::UiVertex vertex : own) {
            vertex.Position = vertex.Position + platform::Vector3(moved * Width);
            // Multiplying the alphas lets the outline fade together with the letters.
            if (dark) vertex.Tint = platform::Color32(Dark.WithAlpha(Dark.a * letters.a));
            vertices.push_back(vertex);
        }
        // Corners are indexes into the vertices, so each copy shifts them by the number of
        // vertices before it.
        for (const int corner : corners) mesh.Triangles().push_back(first + corner);
    };
    for (const Vector2 place : places) add(place, true);
    // The letters come last, so that they are drawn over the dark copies.
    add({}, false);
}

} // namespace kt7
