#pragma once

#include "engine/maths/MyRandom.h"
#include "engine/plants/LeafDefinition.h"
#include "engine/plants/leaves/LeafMesh.h"

namespace QVPlantEditor {

// The part of building a leaf that doesn't depend on its type: random variation, texture coordinates, and adding
// vertices and triangles to the mesh.
class LeafBuilder {
public:
    LeafBuilder(const LeafDefinition& definition, int seed, float targetLength);

    const LeafDefinition& definition;
    LeafMeshInformation leaf;
    float targetLength;

    // Random variation of this leaf. The constructor must always draw these numbers in the same order: a save contains
    // only a plant's random seed, not its shape.
    float widthScale = 1, stemScale = 1, noisePower, noiseScale;
    platform::Vector2 noiseOffset;
    float twist = 0; // degrees over the whole leaf

    bool turned = false; // AddTriangle and AddQuad reverse the winding

    // Returns the vertex's place in the leaf's texture (x, y) and in the moss texture (z, w). `side` is 1 for the upper
    // side of the leaf, 2 for the underside.
    platform::Vector4 TransformUv(platform::Vector2 src, int side, platform::Vector3 vertex) const;
    float Noise(float x, float y) const; // −0.5 to 0.5
    int Add(platform::Vector3 vertex, platform::Vector4 uv, bool isStem);
    void AddTriangle(int a, int b, int c);
    void AddQuad(int a, int b, int c, int d);
    LeafMeshInformation Finish(); // returns the mesh, mirrored at random

private:
    void PlacePictures(platform::Vector2 variant);

    bool mirrored_ = false;
    platform::Vector2 mossOffset_[2]; // of the underside, then of the upper side
    struct Picture {
        platform::Vector2 Min, Max;
    } pictures_[2];
};

LeafMeshInformation BuildLeafWithStem(LeafBuilder& builder, bool attachedToStem, float rootLength);
LeafMeshInformation BuildGrassBlade(LeafBuilder& builder, bool attachedToStem, float rootLength);

} // namespace QVPlantEditor
