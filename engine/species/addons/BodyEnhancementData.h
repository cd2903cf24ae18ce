#pragma once

#include <optional>
#include <vector>

#include "engine/maths/Seam.h"

namespace Shoalcore {

class FishConstructor;
class FishData;
class FishMeshBuilderConfig;
class MeshCreationData;
class N_FishSkinnerBase;

// The part of a cross-section that a hole takes, from the back, 0, to the belly, 1. Beyond these it goes on over the
// edge.
struct HoleRange {
    float startT = 0, endT = 0;
};

// A part of the body that cuts a hole into its skin and fills it: an eye, a mouth, gills, or what grows out of it.
// A build of a mesh works on copies of its own, see BodyParts: what isn't authored belongs to it.
class BodyEnhancementData {
public:
    virtual ~BodyEnhancementData();

    virtual float StartX() const = 0;
    virtual float EndX() const = 0;
    // None where the body keeps its skin.
    virtual std::optional<HoleRange> GetTPositions(float xPos) const = 0;
    virtual bool AffectsXPosition(float xPos) const;
    virtual bool IsInXRange(float x) const;
    // Where along the body the mesh needs a column.
    virtual std::vector<float> GetAllXPositions() const;

    virtual void ValidateAndRepairData(FishData& parent);
    // Before each build.
    virtual void Init(const FishConstructor& constructor, const FishMeshBuilderConfig& config, const FishData& parent);
    // After the body, whose builder has filled the seam.
    virtual void AddVerticesAndTriangles(MeshCreationData& mesh, N_FishSkinnerBase& skinner) = 0;

    // The species' own part, by which skinners know a copy.
    const BodyEnhancementData& Authored() const { return authored_ ? *authored_ : *this; }
    void SetAuthored(const BodyEnhancementData& authored) { authored_ = &authored; }
    Seam* seam() { return seam_ ? &*seam_ : nullptr; } // none when it cuts no hole

protected:
    const FishConstructor* constructor_ = nullptr;
    const FishMeshBuilderConfig* config_ = nullptr;
    const FishData* fishData_ = nullptr;
    const BodyEnhancementData* authored_ = nullptr;
    std::optional<Seam> seam_;
};

} // namespace Shoalcore
