/*
 * Builds the lips of a mouth as a grid of vertices. Build first lays a jaw line for each jaw and
 * joins it to the border of the hole in the skin, then goes column by column from the corner to
 * the middle of the body. Each column adds the upper lip, the lower lip and the inside, in that
 * order. The Jaw structs carry the state between steps: the jaw line's vertices, the previous
 * column to connect to and the present edge of the lip.
 */
#include "engine/species/addons/MouthBuilder.h"

#include "engine/species/FishData.h"

namespace Shoalcore {

using platform::Vector2, platform::Vector3;

// Needs at least two columns, since the shares divide by columns - 1. Five columns give the shares
// 0, 0.25, 0.5, 0.75 and 1, which WayAt then converts.
void MouthBuilder::Build(Seam& seam, int columns) {
    AddJawLine(upper_, seam, columns, true);
    AddJawLine(lower_, seam, columns, false);
    AddThroat();
    int firstOfColumn = 0, firstBefore = 0;
    for (int column = 0; column < columns; ++column) {
        firstBefore = firstOfColumn;
        firstOfColumn = mesh.vIdx();
        const float way = WayAt(static_cast<float>(column) / static_cast<float>(columns - 1));
        FCResultVertexData mouth = plane.OnBody(PointOfMouth(way));
        if (column + 1 == columns) mouth.vertex.z = 0; // both halves of the body meet there
        AddLip(upper_, column, way, mouth, true);
        AddLip(lower_, column, way, mouth, false);
        AddInside(column, way);
    }
    // The last two columns must have added their vertices in the same order, because SmoothMiddle
    // pairs them by their offset from the column's start.
    SmoothMiddle(firstBefore, firstOfColumn);
}

// Adds the vertices of a jaw line and fills the gap between them and the border of the mouth's hole. The line's first
// and last vertex are part of that border.
void MouthBuilder::AddJawLine(Jaw& jaw, Seam& seam, int columns, bool isUpper) {
    const Vector2 corner = PointOfMouth(0);
    // Only inner columns get new vertices. The corner and the exit already exist in the seam and
    // are looked up below.
    for (int column = 1; column + 1 < columns; ++column) {
        const float way = WayAt(static_cast<float>(column) / static_cast<float>(columns - 1));
        jaw.jawLine.push_back(Add(plane.OnBody(PointOfJaw(jaw, way)), jaw.hint, PowerAt(way)));
    }
    const std::vector<int> border = plane.Path(seam, corner, jaw.exit, !isUpper);
    if (isUpper)
        Zip(border, jaw.jawLine);
    else
        Zip(jaw.jawLine, border);
    // Added only after Zip, which gets the border with its own ends. From here on jawLine has one
    // entry per column, so AddLip can index it by column.
    jaw.jawLine.insert(jaw.jawLine.begin(), plane.Nearest(seam, corner));
    jaw.jawLine.push_back(plane.Nearest(seam, jaw.exit));
}

void MouthBuilder::AddLip(Jaw& jaw, int column, float way, const FCResultVertexData& mouth, bool isUpper) {
    const float power = PowerAt(way);
    std::vector<int> vertices{jaw.jawLine[static_cast<size_t>(column)]};
    const FCResultVertexData onJaw = mesh.GetVData(vertices.front());
    for (int row = 1; row <= jaw.rows; ++row) {
        // With three rows the heights are 0.25, 0.5 and 0.75. Height 1 is the edge of the lip,
        // added after the loop.
        const float height = static_cast<float>(row) / static_cast<float>(jaw.rows + 1);
        FCResultVertexData vertex = FCResultVertexData::Lerp(onJaw, mouth, height);
        Deform(vertex, jaw, height, way);
        vertices.push_back(Add(vertex, jaw.hint, power));
    }
    jaw.edge = mouth;
    Deform(jaw.edge, jaw, 1, way);
    vertices.push_back(Add(jaw.edge, column == 0 ? BoneHint::JawOrigin : jaw.hint, power));

    // The first column has no predecessor to connect to. The two lips face opposite ways, so their
    // triangles run in opposite order.
    for (size_t i = 1; column > 0 && i < vertices.size(); ++i) {
        const int a = vertices[i - 1], b = vertices[i], c = jaw.previous[i - 1], d = jaw.previous[i];
        if (isUpper) {
            Triangle(a, c, d);
            Triangle(d, b, a);
        } else {
            Triangle(a, d, c);
            Triangle(d, a, b);
        }
    }
    jaw.previous = std::move(vertices);
}

void MouthBuilder::Deform(FCResultVertexData& vertex, const Jaw& jaw, float relativeHeight, float way) const {
    // The profile is read at the height where it crosses relativeHeight. Where it has no such
    // point, the vertex stays as interpolated. The bulge is multiplied by way, so it vanishes at
    // the corner, where both lips meet.
    const std::vector<float> crossings = jaw.lip->GetTOfIntersectionsY(relativeHeight);
    if (crossings.empty()) return;
    const float bulge = jaw.lip->GetBezierPointAtPosition(crossings.front()).x;
    vertex.vertex += Inwards(vertex.vertex, way) * (way * bulge * jaw.lipHeight);
    const Vector2 slope = jaw.lip->GetBezierDerivatePointAtPosition(crossings.front()).Normalized();
    vertex.normal.y += jaw.normalSign * way * slope.x;
    vertex.normal = vertex.normal.Normalized();
}

// Makes the normals in the middle of the body the same for both halves: otherwise an edge would show.
void MouthBuilder::SmoothMiddle(int firstOfColumn, int firstOfLast) {
    for (int i = firstOfLast; i < mesh.vIdx(); ++i) {
        Vector3 normal = mesh.GetVData(firstOfColumn + (i - firstOfLast)).normal;
        normal.z = 0;
        mesh.SetNormal(i, normal.Normalized());
    }
}

} // namespace Shoalcore
