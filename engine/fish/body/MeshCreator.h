#pragma once

#include <array>
#include <map>
#include <span>
#include <vector>

#include "platform/drawing/Mesh.h"

namespace Shoalcore {

// Nothing uses it so far.
// Works on a triangle mesh: pushes it out by a map of heights, smooths and refines it. Maps are square, row by row from
// the lower left, and are read at the vertices' texture coordinates.
class MeshCreator {
public:
    struct Triangle {
        int idx0 = 0, idx1 = 0, idx2 = 0;
        friend bool operator==(const Triangle&, const Triangle&) = default;
    };

    // Siblings: groups of vertices that stand for one point of the surface, along seams of the texture.
    MeshCreator(std::span<const platform::Vector3> positions, std::span<const platform::Vector2> uvs,
                std::span<const int> triangles, std::vector<std::vector<int>> siblingData = {});

    const std::vector<platform::Vector3>& vertices() const { return vertices_; }
    const std::vector<platform::Vector2>& uvs() const { return uvs_; }
    const std::vector<Triangle>& triangles() const { return triangles_; }

    void CalculateNormals();
    // Grey 0.5 stays, brighter goes outwards and darker inwards, by up to these amounts.
    void Extrude(std::span<const float> heightMap, int size, float upAmount, float downAmount, float smoothAmount);
    void Smooth(float amount, const std::vector<bool>* affected = nullptr); // 0 to 1; all vertices when none are given
    // Cuts triangles into four where the map exceeds the threshold; their neighbours are cut to fit.
    void Subdivide(std::span<const float> thresholdMap, int size, float threshold);
    platform::Ref<platform::Mesh> ToEngineMesh();

private:
    int Middle(int a, int b);
    float Sample(std::span<const float> map, int size, size_t vertex) const;

    std::vector<platform::Vector3> vertices_, normals_;
    std::vector<platform::Vector2> uvs_;
    std::vector<Triangle> triangles_;
    std::vector<std::vector<int>> siblingData_;
    std::map<int, size_t> siblingSlots_;                    // the group of a vertex
    std::map<std::pair<int, int>, int> middles_;            // of the edges that are being cut
    std::map<std::pair<size_t, size_t>, size_t> newGroups_; // of middles between the same two groups
    bool normalsCalculated_ = false;
};

} // namespace Shoalcore
