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

// All soft fins of a fish in one mesh, drawn from the farthest to the nearest. While they are animated, the mesh is in
// world space, else in the local space of the fish.
class FishFinAnimator : public platform::Component, public virtual platform::RendererListener {
public:
    void Init(N_Fish& parent, N_FishConstructionParameters& parameters, platform::Ref<platform::Material> material);

    platform::Ref<platform::Mesh> mesh() const { return mesh_; }
    platform::MeshRenderer& meshRenderer() const { return *meshRenderer_; }
    int finCount() const { return static_cast<int>(fins_.size()); }
    void SetCamera(platform::Camera* camera); // the fins are sorted by their distance to it, in habitats to the diver

    // Folds a fin: `amount` 0 is spread, 1 folded; the other way round for the right pectoral fin.
    void SetFinRotation(FinType type, float amount);
    // Folds a fin by `folded` (0 to 1), and further while it touches something.
    void MoveFin(FinType type, float folded, float seconds);
    void SetScale(float scale) { verlet_.SetScale(scale); }
    void SetRelativeFishSpeed(float stiffness) { verlet_.SetFishSpeed(stiffness); }

    void StartAnimating();
    void StopAnimatingAndMoveToNullPos();
    void SetFinsToBasePosition(); // straightens the fins on the body as it is now
    // Straightens the fins, ends their animation and attaches them to the fish. They are drawn on `layer`.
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
    // The direction of the texture's x axis on a triangle, for tangents.
    struct PictureWay {
        float first, second; // factors of the two edges that begin at the first corner
    };

    void AddFin(const FinMesh& built, int rays, int steps);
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
    std::vector<size_t> currentFinSort_;                          // indices of fins_, in the order of drawing
    std::vector<platform::Vector2> uvs_, uvsCustomize_, uvsBody_; // like roots_, emptied after building the mesh
    // Second texture coordinates. xyz: the body's normal beside a root (see UpdateMeshData); w: 1 where the fin shows
    // the body's texture, 0 or less where it doesn't.
    std::vector<platform::Vector4> roots_;
    std::vector<std::vector<PictureWay>> pictureWays_; // by fin, for each triangle
    bool animated_ = true;

    std::map<FinType, float> forcedDownAmount_; // for each movable fin, how far touching has folded it
    std::vector<int> collisionCheckers_;        // indices of the roots of long rays
    std::vector<FinType> touching_;             // fins that touched something in the last physics step
};

} // namespace Shoalcore
