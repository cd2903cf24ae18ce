#pragma once

#include "engine/fish/fins/FishFinVerlet.h"
#include "platform/drawing/Renderer.h"

#include <map>

namespace platform {
class Collider;
class Camera;
} // namespace platform

namespace Shoalcore {

class N_Fish;
struct N_FishConstructionParameters;

// All soft fins of one fish, in one mesh: paired fins twice, the farther ones first. While they move, the mesh lies in
// the scene, else in the frame of the fish.
class FishFinAnimator : public platform::Component, public virtual platform::RendererListener {
public:
    void Init(N_Fish& parent, N_FishConstructionParameters& parameters, platform::Ref<platform::Material> material);

    platform::Ref<platform::Mesh> mesh() const { return mesh_; }
    platform::MeshRenderer& meshRenderer() const { return *meshRenderer_; }
    int finCount() const { return static_cast<int>(fins_.size()); }
    void SetCamera(platform::Camera* camera); // for the order of drawing

    // 0: spread, 1: folded. The right pectoral fin counts the other way round.
    void SetFinRotation(FinType type, float amount);
    // Fins that touch something fold, however they are meant to stand.
    void MoveFin(FinType type, float folded, float seconds);
    void SetScale(float scale) { verlet_.SetScale(scale); }
    void SetRelativeFishSpeed(float stiffness) { verlet_.SetFishSpeed(stiffness); }

    void StartAnimating();
    void StopAnimatingAndMoveToNullPos();
    void SetFinsToBasePosition(); // straight, as the body is now
    // For pictures: part of the fish's tree, stiff.
    void SetThumbnailPose(int layer);

    void LateUpdateWithBounds(const platform::Box& bounds);
    void UpdateOnScreen(bool force);
    void UpdateMeshData();

    void OnPhysicsStep() override;
    void OnBecameVisible() override;
    void OnDestroyed() override;

private:
    struct Fin {
        std::vector<int> triangles;
        std::array<int, 4> corners{};
        float cameraDistance = 0; // squared
    };
    // How the picture of a triangle lies on it.
    struct PictureWay {
        float first, second; // shares of its two edges in the direction of the picture's x
    };

    void AddFin(const FinMesh& built, int rays, int steps, bool fleshy);
    void BuildMesh(const platform::Ref<platform::Material>& material);
    void FindCollisionCheckers(float longest);
    void SortFins();
    const platform::Transform* Viewer() const;

    N_Fish* parent_ = nullptr;
    platform::Ref<platform::Camera> camera_;
    platform::Ref<platform::Mesh> mesh_;
    platform::MeshRenderer* meshRenderer_ = nullptr;
    FishFinVerlet verlet_;
    std::vector<Fin> fins_;
    std::vector<size_t> currentFinSort_;                          // in the order of drawing
    std::vector<platform::Vector2> uvs_, uvsCustomize_, uvsBody_; // only until the mesh is built, like:
    std::vector<platform::Vector4> roots_; // the body's normal beside a root; w: 1 where the fin is as thick as it
    std::vector<std::vector<PictureWay>> pictureWays_; // by fin, for each triangle
    bool animated_ = true;

    std::map<FinType, float> forcedDownAmount_; // of the fins that can be folded
    std::vector<int> collisionCheckers_;        // roots of long rays
    std::vector<FinType> touching_;             // in the last physics step
};

} // namespace Shoalcore
