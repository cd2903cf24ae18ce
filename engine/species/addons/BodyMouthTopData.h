#pragma once

#include "engine/maths/Bezier.h"
#include "engine/species/TextureUVRect.h"
#include "engine/species/addons/BodyEnhancementData.h"

namespace Shoalcore {

// A mouth on the underside of a flat body, drawn in the top view. bezierTopMouth runs from the middle to the corner of
// the mouth. The jaw lines are the same curve, moved forwards and backwards except for its end at the corner.
class BodyMouthTopData : public BodyEnhancementData {
public:
    Bezier bezierTopMouth, bezierUpperLip, bezierLowerLip; // lips as in BodyMouthData
    float upperJawDistance = 2, lowerJawDistance = 2;
    float upperJawAnimDistance = 4, lowerJawAnimDistance = 4;
    float maxUpperJawOpenDistance = 0, maxLowerJawOpenDistance = 0, minLowerJawOpenDistance = 0;
    float mouthDarkness = 1;
    std::optional<TextureUVRect> uvRect;

    // The lines that enclose the lips, and those that enclose the part of the head that moves with the jaws.
    // RefreshAuxiliaryData derives them from bezierTopMouth.
    Bezier bezierUpperMouth, bezierLowerMouth, bezierUpperMouthAnimation, bezierLowerMouthAnimation;
    void RefreshAuxiliaryData(const FishData& parent);

    float StartX() const override { return startPoint_.x; }
    float EndX() const override { return endPoint_.x; }
    std::optional<HoleRange> GetTPositions(float xPos) const override;
    std::vector<float> GetAllXPositions() const override { return allXPositions_; }
    void Init(const FishConstructor& constructor, const FishMeshBuilderConfig& config, const FishData& parent) override;
    void AddVerticesAndTriangles(MeshCreationData& mesh, N_FishSkinnerBase& skinner) override;

    static void Describe(platform::Fields<BodyMouthTopData>& f);

private:
    class Builder;

    int mouthLengthSteps_ = 0, upperLipHeightSteps_ = 0, lowerLipHeightSteps_ = 0;
    platform::Vector2 startPoint_, endPoint_;
    std::vector<float> allXPositions_;
};

} // namespace Shoalcore
