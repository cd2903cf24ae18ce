#pragma once

#include "engine/maths/Bezier.h"
#include "engine/maths/LineSegment.h"
#include "engine/species/TextureUVRect.h"
#include "engine/species/addons/BodyEnhancementData.h"

namespace Shoalcore {

// In the mouth's texture, the teeth end at u = toothUVEndX, and the inside of the mouth begins at u = mouthUVStartX.
inline constexpr float toothUVEndX = 0.2f, mouthUVStartX = 0.25f;

// A mouth at the snout, drawn in the side view. bezierSideMouth runs from the opening to the hinge of the jaws. Two
// lines from the hinge enclose the lips (at upperJawAngle and lowerJawAngle), two more the part of the head that moves
// with the jaws (at upperJawAnimAngle and lowerJawAnimAngle). These four angles are in degrees from the mouth line.
// bezierUpperLip and bezierLowerLip are the profiles of the lips: y runs from the jaw line (0) to the mouth (1), x is
// the bulge, negative outwards.
class BodyMouthData : public BodyEnhancementData {
public:
    Bezier bezierSideMouth, bezierUpperLip, bezierLowerLip;
    float upperJawAngle = 10, lowerJawAngle = 10;
    float upperJawAnimAngle = 25, lowerJawAnimAngle = 45;
    float innerLipWidthRelative = 0.1f; // how far the lips continue inside, as a share of the mouth's length
    float maxUpperJawOpenAngle = 0, maxLowerJawOpenAngle = 0, minLowerJawOpenAngle = 0;
    platform::Vector2 lowerJawOpenMoveOffet;             // of the open jaw, in percent of the body's length
    platform::Vector3 lowerJawOpenScale = platform::One; // of the open jaw
    float mouthDarkness = 1;
    std::optional<TextureUVRect> uvRect;

    // RefreshAuxiliaryData derives these from the mouth line and the body's outline. Unlike upperJawAngle and so on,
    // the angles are in radians, 0 for +y (see ShcHelper::GetAngle). Lines run from the hinge to the outline.
    platform::Vector2 jawOriginPoint() const { return bezierSideMouth.lastPoint(); }
    LineSegment lineMouth, lineUpperMouth, lineLowerMouth, lineUpperMouthAnimation, lineLowerMouthAnimation;
    platform::Vector2 upperJawExitPoint, lowerJawExitPoint, mouthExitPoint;
    // The points 100 units from the hinge, in the direction of both animation lines and of the mouth line.
    platform::Vector2 mouthAnimCheckAreaPointUpper, mouthAnimCheckAreaPointLower, mouthAnimCheckAreaPointCenter;
    float mouthAngle = 0, realUpperJawAngle = 0, realLowerJawAngle = 0, realUpperJawAnimationAngle = 0,
          realLowerJawAnimationAngle = 0;
    void RefreshAuxiliaryData(const FishData& parent);

    // Whether the mouth reaches around the tip of the snout.
    bool isEnclosingFirstPoint() const { return isEnclosingFirstPoint_; }

    float StartX() const override { return startPoint_.x; }
    float EndX() const override { return endPoint_.x; }
    std::optional<HoleRange> GetTPositions(float xPos) const override;
    bool AffectsXPosition(float xPos) const override;
    std::vector<float> GetAllXPositions() const override { return allXPositions_; }
    void Init(const FishConstructor& constructor, const FishMeshBuilderConfig& config, const FishData& parent) override;
    void AddVerticesAndTriangles(MeshCreationData& mesh, N_FishSkinnerBase& skinner) override;

    static void Describe(platform::Fields<BodyMouthData>& f);

private:
    class Builder;

    int mouthLengthSteps_ = 0, upperLipHeightSteps_ = 0, lowerLipHeightSteps_ = 0;
    // Front and rear end of the hole: where the jaw lines meet the outline, or the hinge of the jaws.
    platform::Vector2 startPoint_, endPoint_;
    float startXT_ = 0, endXT_ = 0, originT_ = 0;
    std::vector<float> allXPositions_;
    bool isEnclosingFirstPoint_ = false;
    bool originPointIsCentered_ = false; // a jaw line ends further back than the hinge
};

} // namespace Shoalcore
