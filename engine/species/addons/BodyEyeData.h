#pragma once

#include "engine/fish/textures/TextureData.h"
#include "engine/species/TextureUVRect.h"
#include "engine/species/addons/BodyEnhancementData.h"
#include "platform/maths/Quaternion.h"

namespace Shoalcore {

class AddOnBuilder;

// An eye: a ball in a socket, for which a hole is cut into the skin. A hammerhead's eye is only a ball at the tip of
// the hammer, without hole or socket.
class BodyEyeData : public BodyEnhancementData {
public:
    platform::Vector2 center; // in the side view
    float radius = 3;         // of the socket
    float eyeBallRadius = 3.5f;
    float insideAmount = 0; // how far the ball is moved further into the head
    TextureData textureData;
    std::optional<TextureUVRect> uvRect;

    // Position of the eye's bone, and the angle of the ball's visible part in radians. Both are known after
    // FishData::PrepareAfterLoad.
    platform::Vector3 eyeBonePosition() const { return {eyeBallCenter_.x, -eyeBallCenter_.y, eyeBallCenter_.z}; }
    float eyeRange() const { return eyeRange_; }
    void InitForEyeBonePos(const FishData& parent, const FishConstructor& constructor);

    float StartX() const override { return leftX_; }
    float EndX() const override { return rightX_; }
    std::optional<HoleRange> GetTPositions(float xPos) const override;
    bool IsInXRange(float x) const override;
    std::vector<float> GetAllXPositions() const override;
    void ValidateAndRepairData(FishData& parent) override;
    void Init(const FishConstructor& constructor, const FishMeshBuilderConfig& config, const FishData& parent) override;
    void AddVerticesAndTriangles(MeshCreationData& mesh, N_FishSkinnerBase& skinner) override;

    static void Describe(platform::Fields<BodyEyeData>& f);

private:
    void AddSocket(AddOnBuilder& builder);
    void AddEyeBall(AddOnBuilder& builder);

    platform::Vector3 eyeBallCenter_, eyeNormal_; // the normal points out of the head
    platform::Quaternion eyeRotation_;            // its forward axis points into the head
    float eyeRange_ = 0;
    platform::Vector2 realRadius_; // of the socket, in the side view
    int circleVertexCount_ = 0, eyeRangeVertexCount_ = 0;
    float leftX_ = 0, rightX_ = 0;
};

} // namespace Shoalcore
