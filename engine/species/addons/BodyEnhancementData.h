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

// The part of a cross-section that a hole covers, from the back (t = 0) to the belly (t = 1). A startT of -1 or an endT
// of 2 means that the hole has no edge there, but continues on the other half of the body.
struct HoleRange {
    float startT = 0, endT = 0;
};

// An add-on: a part of the body that can cut a hole into the skin and fills it, such as an eye or a mouth. Each build
// of a mesh works with its own copies (see BodyParts).
class BodyEnhancementData {
public:
    virtual ~BodyEnhancementData();

    virtual float StartX() const = 0;
    virtual float EndX() const = 0;
    // Returns the part of the cross-section at `xPos` that the hole covers, or none if there is no hole.
    virtual std::optional<HoleRange> GetTPositions(float xPos) const = 0;
    virtual bool AffectsXPosition(float xPos) const;
    virtual bool IsInXRange(float x) const;
    // Returns the x positions at which the mesh needs a column of vertices.
    virtual std::vector<float> GetAllXPositions() const;

    virtual void ValidateAndRepairData(FishData& parent);
    // Prepares the add-on for one build of the mesh.
    virtual void Init(const FishConstructor& constructor, const FishMeshBuilderConfig& config, const FishData& parent);
    // Called after the body is built: `seam_`, the border of the hole, is complete by then.
    virtual void AddVerticesAndTriangles(MeshCreationData& mesh, N_FishSkinnerBase& skinner) = 0;

    // Building a mesh works with copies of the species' extensions (see BodyParts). For such a copy, returns the
    // original; otherwise returns this object.
    const BodyEnhancementData& Authored() const { return authored_ ? *authored_ : *this; }
    void SetAuthored(const BodyEnhancementData& authored) { authored_ = &authored; }
    Seam* seam() { return seam_ ? &*seam_ : nullptr; } // null if the part cuts no hole

protected:
    const FishConstructor* constructor_ = nullptr;
    const FishMeshBuilderConfig* config_ = nullptr;
    const FishData* fishData_ = nullptr;
    const BodyEnhancementData* authored_ = nullptr;
    std::optional<Seam> seam_;
};

} // namespace Shoalcore
