#pragma once

#include "engine/maths/Bezier.h"
#include "engine/maths/LineSegment.h"
#include "engine/species/TextureUVRect.h"
#include "engine/species/addons/BodyEnhancementData.h"

namespace Shoalcore {

// Shares of the mouth's picture: the teeth lie before the first, the inside of the mouth behind the second.
inline constexpr float toothUVEndX = 0.2f, mouthUVStartX = 0.25f;

// A mouth at the snout, seen from the side: its line runs from the opening to the hinge of the jaws. Two lines from
// that hinge bound what the lips take up of the head, two more what moves with the jaws. Angles are degrees off the
// mouth line, lips bulge by the x of their profile, outwards where it is negative; its y runs from the jaw line, 0, to
// the mouth, 1.
class BodyMouthData : public BodyEnhancementData {
public:
    Bezier bezierSideMouth, bezierUpperLip, bezierLowerLip;
    float upperJawAngle = 10, lowerJawAngle = 10;
    float upperJawAnimAngle = 25, lowerJawAnimAngle = 45;
    float innerLipWidthRelative = 0.1f; // how far the lips go on inside, as a share of the mouth's length
    float maxUpperJawOpenAngle = 0, maxLowerJawOpenAngle = 0, minLowerJawOpenAngle = 0;
    platform::Vector2 lowerJawOpenMoveOffet;             // of the open jaw, at a length of 1 cm
    platform::Vector3 lowerJawOpenScale = platform::One; // of the open jaw
    float mouthDarkness = 1;
    std::optional<TextureUVRect> uvRect;

    // What follows from the mouth line and the body, after RefreshAuxiliaryData. Angles as ShcHelper::GetAngle has
    // them, lines from the hinge to the outline.
    platform::Vector2 jawOriginPoint() const { return bezierSideMouth.lastPoint(); }
    LineSegment lineMouth, lineUpperMouth, lineLowerMouth, lineUpperMouthAnimation, lineLowerMouthAnimation;
    platform::Vector2 upperJawExitPoint, lowerJawExitPoint, mouthExitPoint;
    // 100 units from the hinge.
    platform::Vector2 mouthAnimCheckAreaPointUpper, mouthAnimCheckAreaPointLower, mouthAnimCheckAreaPointCenter;
    float mouthAngle = 0, realUpperJawAngle = 0, realLowerJawAngle = 0, realUpperJawAnimationAngle = 0,
          realLowerJawAnimationAngle = 0;
    void RefreshAuxiliaryData(const FishData& parent);

    // The mouth reaches round the front end of the body.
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
    platform::Vector2 startPoint_, endPoint_; // where the jaw lines leave the body, or the hinge
    float startXT_ = 0, endXT_ = 0, originT_ = 0;
    std::vector<float> allXPositions_;
    bool isEnclosingFirstPoint_ = false;
    bool originPointIsCentered_ = false; // the hinge doesn't lie behind both exits
};

} // namespace Shoalcore
