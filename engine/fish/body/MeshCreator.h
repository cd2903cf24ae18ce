#pragma once

#include <array>
#include <map>
#include <span>
#include <vector>

#include "platform/drawing/Mesh.h"

namespace Shoalcore {

// Changes a triangle mesh: displaces it by a height map, smooths and refines it. Maps are square, stored in rows from
// the lower left, and read at the texture coordinates of the vertices. Only a test uses MeshCreator so far.
class MeshCreator {
public:
    struct Triangle {
        int idx0 = 0, idx1 = 0, idx2 = 0;
        friend bool operator==(const Triangle&, const Triangle&) = default;
    };

    // `siblingData`: groups of vertices that are the same point of the surface, as along texture seams.
    MeshCreator(std::span<const platform::Vector3> positions, std::span<const platform::Vector2> uvs,
                std::span<const int> triangles, std::vector<std::vector<int>> siblingData = {});

    const std::vector<platform::Vector3>& vertices() const { return vertices_; }
    const std::vector<platform::Vector2>& uvs() const { return uvs_; }
    const std::vector<Triangle>& triangles() const { return triangles_; }

    void CalculateNormals();
    // Moves vertices along their normals by the height map: by up to `upAmount` where it is above 0.5, by up to
    // `downAmount` where it is below. A negative amount moves them inwards.
    void Extrude(std::span<const float> heightMap, int size, float upAmount, float downAmount, float smoothAmount);
    void Smooth(float amount, const std::vector<bool>* affected = nullptr); // 0 to 1; `affected` null: all vertices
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
    std::map<int, size_t> siblingSlots_;                    // the group of each vertex
    std::map<std::pair<int, int>, int> middles_;            // the new vertex in the middle of each cut edge
    std::map<std::pair<size_t, size_t>, size_t> newGroups_; // the group of new vertices between two groups
    bool normalsCalculated_ = false;
};

} // namespace Shoalcore
