/*
 * Draws three fish outlines twice, as a filled body and as a striped band, so that one sees how
 * MakeOutlineMesh triangulates and textures them. Each list of anchors becomes a Bezier, the
 * Bezier becomes a TextureMesh, and Show turns that into a drawable mesh.
 */
#include "engine/maths/Bezier.h"
#include "engine/maths/OutlineMesh.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"

namespace scenes {

using namespace platform;
using Shoalcore::Bezier;
using Shoalcore::OutlineStyle;
using Shoalcore::TextureMesh;

namespace {

// A material with light and dark stripes across the band.
Ref<Material> Stripes() {
    const Ref<Texture2D> texture = New<Texture2D>(64, 4);
    std::vector<Color32> pixels;
    for (int i = 0; i < 64 * 4; ++i) {
        // One full sine wave over 64 columns, the same in all four rows. Column 16 is lightest and
        // column 48 darkest, and the last column leads back into the first, so the texture repeats
        // without a seam.
        const float wave = 0.5f + 0.5f * std::sin(static_cast<float>(i % 64) / 64 * 2 * Pi);
        pixels.emplace_back(Lerp(Color(0.1f, 0.25f, 0.5f), Color(0.95f, 0.75f, 0.3f), SmoothStep(wave)));
    }
    texture->SetPixels(pixels);
    texture->Upload();
    const Ref<Material> material = Paint(White, "Unlit");
    material->Set("_MainTex", Ref<Texture>(texture));
    return material;
}

void Show(const TextureMesh& shape, Ref<Material> material, Vector3 at) {
    const Ref<Mesh> mesh = New<Mesh>();
    mesh->SetPositions(shape.positions);
    std::vector<Vector2> uvs;
    // The coordinates carry a divisor in z: (3, 1, 2) becomes (1.5, 0.5). It must not be zero.
    for (const Vector3& c : shape.coordinates) uvs.push_back(c.XY() / c.z);
    mesh->SetUvs(0, uvs);
    std::vector<int> both = shape.triangles; // seen from either side
    // Each triangle is added again with its last two corners swapped, so 0, 1, 2 also gives 0, 2,
    // 1. This relies on the number of indices being a multiple of three.
    for (size_t i = 0; i < shape.triangles.size(); i += 3)
        both.insert(both.end(), {shape.triangles[i], shape.triangles[i + 2], shape.triangles[i + 1]});
    mesh->SetTriangles(both);
    Put("Outline", mesh, material, at);
}

// Outlines of three bodies: belly, snout, back. Here y is upwards.
const std::vector<Vector2> Slim{{100, -3}, {75, -6}, {45, -9}, {15, -7}, {0, 0}, {15, 6}, {45, 8}, {75, 5}, {100, 3}},
    Tall{{100, -7}, {80, -18}, {50, -27}, {15, -16}, {0, 0}, {14, 17}, {48, 28}, {80, 17}, {100, 7}},
    Flat{{100, 0}, {70, -2}, {50, -12}, {35, -24}, {12, -14}, {0, 0}, {12, 14}, {35, 24}, {50, 12}, {70, 2}, {100, 0}};

void BuildOutlines() {
    Look({0, 0, -100}, {}, {0.93f, 0.95f, 0.96f, 1}).SetOrthographic(true);
    Camera* camera = Camera::Main();
    camera->SetHalfHeight(100);
    const Ref<Material> stripes = Stripes(), body = Paint({0.35f, 0.55f, 0.6f}, "Unlit");
    float y = 62;
    for (const std::vector<Vector2>* anchors : {&Slim, &Tall, &Flat}) {
        // The index list names the first and last anchor, where the outline meets at the tail: 0
        // and 8 for Slim and Tall, 0 and 10 for Flat.
        const Bezier outline =
            Bezier::Through(*anchors, std::vector<int>{0, static_cast<int>(anchors->size()) - 1}, true);
        Show(MakeOutlineMesh(outline, {.minOutset = 0.5f, .maxOutset = 2}), body, {-135, y, 1});
        OutlineStyle band{.isBorder = true, .connectEnds = true, .minOutset = 4, .maxOutset = 4, .repeatCount = 24};
        Show(MakeOutlineMesh(outline, band), stripes, {20, y, 0});
        // Rows lie at 62, 0 and -62, within the camera's 100 to either side.
        y -= 62;
    }
}

} // namespace

std::span<const TestScene> OutlineScenes() {
    static const TestScene all[] = {
        {"Outlines", "A slim, a tall and a flat fish: filled, and as bands with even stripes that close without a gap",
         BuildOutlines, 1, 600, 400},
    };
    return all;
}

} // namespace scenes
