#pragma once

#include "engine/maths/MyRandom.h"
#include "engine/plants/LeafDefinition.h"
#include "engine/plants/leaves/LeafMesh.h"

namespace QVPlantEditor {

// What the generators of leaves share: the draws that make one leaf differ from the next, places in the picture, and
// the lists that grow.
class LeafBuilder {
public:
    LeafBuilder(const LeafDefinition& definition, int seed, float targetLength);

    const LeafDefinition& definition;
    LeafMeshInformation leaf;
    float targetLength;

    // Drawn in this order
    float widthScale = 1, stemScale = 1, noisePower, noiseScale;
    platform::Vector2 noiseOffset;
    float twist = 0; // degrees over the whole leaf

    bool turned = false; // triangles are added the other way round

    // Side 1 is the upper side's picture, 2 the underside's.
    platform::Vector4 TransformUv(platform::Vector2 src, int side, platform::Vector3 vertex) const;
    float Noise(float x, float y) const; // −0.5 to 0.5
    int Add(platform::Vector3 vertex, platform::Vector4 uv, bool isStem);
    void AddTriangle(int a, int b, int c);
    void AddQuad(int a, int b, int c, int d);
    LeafMeshInformation Finish(); // mirrors it if that was drawn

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
