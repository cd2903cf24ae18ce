#pragma once

#include "engine/maths/Bezier.h"
#include "engine/species/BodyShape.h"
#include "engine/species/TextureUVRect.h"
#include "engine/species/addons/BodyEnhancementData.h"

namespace Shoalcore {

// Gills that open. Each line is the free edge of a flap with a pocket below it.
class BodyGills : public BodyEnhancementData {
public:
    float openGillAngle = 10; // in degrees
    float gillDarkness = 1;
    std::optional<TextureUVRect> uvRect;
    VertexDeltas vertexDeltasOpenGill; // how far each vertex moves when the gills open; from the last build of the mesh

    virtual bool useGillData() const = 0; // whether any gill can open

    float StartX() const override { return startX_; }
    float EndX() const override { return endX_; }
    std::optional<HoleRange> GetTPositions(float xPos) const override;
    std::vector<float> GetAllXPositions() const override;
    void Init(const FishConstructor& constructor, const FishMeshBuilderConfig& config, const FishData& parent) override;
    void AddVerticesAndTriangles(MeshCreationData& mesh, N_FishSkinnerBase& skinner) override;

protected:
    explicit BodyGills(bool fromTop) : fromTop_(fromTop) {}
    template <class T>
    static void DescribeGills(platform::Fields<T>& f) {
        f("openGillAngle", &T::openGillAngle);
        f("gillDarkness", &T::gillDarkness);
    }

private:
    class Builder;
    // Returns the free edges of the flaps that open, from head to tail, in the coordinates of BodyPlane.
    virtual std::vector<Bezier> OpenLines() const = 0;

    bool fromTop_;
    std::vector<Bezier> lines_;
    float startX_ = 200, endX_ = -100;
};

} // namespace Shoalcore
