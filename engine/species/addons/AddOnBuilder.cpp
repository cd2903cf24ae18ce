/*
 * Fills the gap between two rows of mesh vertices by projecting them into `plane`, having
 * ShcHelper triangulate them there and adding the triangles to the mesh.
 */
#include "engine/species/addons/AddOnBuilder.h"

#include "engine/maths/ShcHelper.h"

namespace Shoalcore {

void AddOnBuilder::Zip(std::span<const int> left, std::span<const int> right) {
    std::vector<int> vertices(left.begin(), left.end());
    vertices.insert(vertices.end(), right.begin(), right.end());
    std::vector<platform::Vector3> positions;
    std::vector<int> places;
    for (const int vertex : vertices) {
        places.push_back(static_cast<int>(places.size()));
        positions.emplace_back(plane.Of(mesh.vertexArray()[static_cast<size_t>(vertex)]));
    }
    // The triangulation works with places in `positions`, which this turns back into mesh indices:
    // for the rows {7, 9} and {4}, place 2 is vertex 4.
    const auto at = [&](int place) { return vertices[static_cast<size_t>(place)]; };
    ShcHelper::FillTrianglesXY(std::span(places).first(left.size()), std::span(places).subspan(left.size()), positions,
                               [&](int a, int b, int c) { mesh.AddTriangle(at(a), at(b), at(c)); });
}

} // namespace Shoalcore
