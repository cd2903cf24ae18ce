/*
 * Builds simple meshes in code and puts them, cameras and lights into the world as new objects.
 * Block, Ball and Floor only return a mesh, and Paint only a material; Put joins the two in an
 * object. Hang does all of this for a picture. Triangles are wound clockwise as seen from the side
 * that shows, and new meshes must keep to that.
 */
#include "scenes/Shapes.h"

#include "platform/drawing/Light.h"
#include "platform/drawing/Renderer.h"

#include <cmath>

namespace scenes {

using namespace platform;

// Expects one normal and one uv per position. Tangents come last, because they are worked out from
// the normals, uvs and triangles set before.
static Ref<Mesh> Finished(std::vector<Vector3> positions, std::vector<Vector3> normals, const std::vector<Vector2>& uvs,
                          const std::vector<int>& triangles) {
    const Ref<Mesh> mesh = New<Mesh>();
    mesh->SetPositions(std::move(positions));
    mesh->SetNormals(std::move(normals));
    mesh->SetUvs(0, uvs);
    mesh->SetTriangles(triangles);
    mesh->RecalculateTangents();
    return mesh;
}

Ref<Mesh> Block(Vector3 size, Vector3 center) {
    static constexpr Vector3 sides[6] = {{1, 0, 0}, {-1, 0, 0}, {0, 1, 0}, {0, -1, 0}, {0, 0, 1}, {0, 0, -1}};
    // Corners aren't shared between sides, since each side needs its own normal and uvs: 24 in
    // all.
    std::vector<Vector3> positions, normals;
    std::vector<Vector2> uvs;
    std::vector<int> triangles;
    for (const Vector3 side : sides) {
        // Any direction across the side will do as `up`; the y axis can't serve for the top and
        // bottom, where the cross product would be zero.
        const Vector3 up = side.y != 0 ? Vector3(0, 0, 1) : Vector3(0, 1, 0), right = Cross(up, side);
        const int first = static_cast<int>(positions.size());
        for (const Vector2 corner : {Vector2(0, 0), Vector2(0, 1), Vector2(1, 1), Vector2(1, 0)}) {
            // For the side facing -z, corner (0, 0) gives (-1, -1, -1), the lower left for someone
            // looking at it, so textures there are neither mirrored nor upside down.
            const Vector3 at = side - right * (corner.x * 2 - 1) + up * (corner.y * 2 - 1); // seen from outside
            positions.push_back(center + at * size * 0.5f);
            normals.push_back(side);
            uvs.push_back(corner);
        }
        for (const int corner : {0, 1, 2, 0, 2, 3}) triangles.push_back(first + corner);
    }
    return Finished(std::move(positions), std::move(normals), uvs, triangles);
}

Ref<Mesh> Ball(float radius, int rings) {
    std::vector<Vector3> positions, normals;
    std::vector<Vector2> uvs;
    std::vector<int> triangles;
    const int around = rings * 2;
    for (int ring = 0; ring <= rings; ++ring)
        for (int i = 0; i <= around; ++i) {
            const float down = static_cast<float>(ring) / static_cast<float>(rings);
            const float turn = static_cast<float>(i) / static_cast<float>(around);
            const float wide = std::sin(down * Pi);
            normals.push_back({wide * std::cos(turn * 2 * Pi), std::cos(down * Pi), wide * std::sin(turn * 2 * Pi)});
            // A negative radius moves each point to the opposite side while its normal stays, so
            // normals and faces both look at the centre.
            positions.push_back(normals.back() * radius);
            uvs.push_back({turn, 1 - down});
            if (ring == rings || i == around) continue;
            // With 24 rings a row has 49 points: ring 1, i 2 is point 51, and the one below it is
            // 100. The last row and column start no square.
            const int at = ring * (around + 1) + i, below = at + around + 1;
            for (const int corner : {at, at + 1, below, at + 1, below + 1, below}) triangles.push_back(corner);
        }
    return Finished(std::move(positions), std::move(normals), uvs, triangles);
}

Ref<Mesh> Floor(float size, int cells) {
    std::vector<Vector3> positions;
    std::vector<Vector2> uvs;
    std::vector<int> triangles;
    for (int z = 0; z <= cells; ++z)
        for (int x = 0; x <= cells; ++x) {
            uvs.push_back(
                {static_cast<float>(x) / static_cast<float>(cells), static_cast<float>(z) / static_cast<float>(cells)});
            // Uses the uv just added, less a half, so the floor is centred.
            positions.push_back({(uvs.back().x - 0.5f) * size, 0, (uvs.back().y - 0.5f) * size});
            if (x == cells || z == cells) continue;
            const int at = z * (cells + 1) + x, next = at + cells + 1;
            for (const int corner : {at, next, next + 1, at, next + 1, at + 1}) triangles.push_back(corner);
        }
    const Ref<Mesh> mesh = New<Mesh>();
    // 16-bit indices reach 65536 points: 255 cells a side just fit, 256 need 66049.
    if (positions.size() > 65536) mesh->SetIndices(IndexFormat::Bits32);
    mesh->SetPositions(std::move(positions));
    mesh->SetUvs(0, uvs);
    mesh->SetTriangles(triangles);
    mesh->RecalculateNormals();
    mesh->RecalculateTangents();
    return mesh;
}

Ref<Material> Paint(Color color, const char* shader) {
    // Each call makes a new material, so a caller can set a texture on it without changing other
    // objects.
    const Ref<Material> material = New<Material>(Shader::Find(shader));
    material->Set("_Color", color);
    material->SetPass("Always", false);
    return material;
}

SceneObject& Put(const char* name, Ref<Mesh> mesh, Ref<Material> material, Vector3 position, Transform* parent) {
    SceneObject& object = Create(name, parent);
    // The position is relative to `parent`, or to the world if there is none.
    object.Transform().SetLocalPosition(position);
    MeshRenderer& renderer = object.Add<MeshRenderer>();
    renderer.SetMesh(mesh);
    renderer.SetMaterials({material});
    return object;
}

void Hang(const Ref<Texture>& picture, Vector3 center, float size) {
    const Ref<Mesh> mesh = New<Mesh>();
    const float half = size / 2;
    mesh->SetPositions({{-half, -half, 0}, {half, -half, 0}, {half, half, 0}, {-half, half, 0}});
    mesh->SetUvs(0, std::vector<Vector2>{{0, 0}, {1, 0}, {1, 1}, {0, 1}});
    mesh->SetTriangles(std::vector<int>{0, 2, 1, 0, 3, 2});
    const Ref<Material> material = Paint(White, "Unlit");
    material->Set("_MainTex", picture);
    Put("Picture", mesh, material, center);
}

Camera& Look(Vector3 from, Vector3 at, Color background) {
    SceneObject& object = Create("Camera");
    object.Transform().SetPosition(from);
    // LookAt needs the position set before it, as the direction starts there.
    object.Transform().LookAt(at);
    Camera& camera = object.Add<Camera>();
    camera.SetClear(ClearMode::Color);
    camera.SetBackground(background);
    return camera;
}

void Sun(Vector3 euler, float intensity) {
    SceneObject& object = Create("Sun");
    object.Transform().SetEuler(euler);
    object.Add<Light>().SetIntensity(intensity);
}

} // namespace scenes
