#pragma once

#include "engine/animals/AnimalSkin.h"
#include "engine/animals/jellyfish/JellyBody.h"
#include "engine/contract/animals/IAnimal.h"
#include "platform/drawing/Material.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <optional>

namespace platform {
class SkinnedRenderer;
}

namespace JellyEngine {

class JE_Solver;
struct JellyData;

// A living jellyfish. JE_Solver controls the simulation of its points.
class Jelly : public platform::Component, public virtual Shoalcore::IAnimal {
public:
    // The present state of a BodyPoint, in world space except for `Rest`.
    struct Point {
        platform::Vector3 Position, PreviousPosition, Velocity, Force;
        platform::Quaternion Rotation, PreviousRotation;
        platform::Vector3 Rest; // like BodyPoint::rest, for the present phase of the pulse
        float RestDistance = 1; // distance of `Rest` from the centre
    };

    // Without a solver, the jellyfish stands still for a picture.
    void Init(const JellyData& data, const JellyBody& body, platform::Ref<platform::Mesh> skin,
              platform::Ref<platform::Material> material, JE_Solver* solver);

    const JellyBody& body() const { return *body_; }
    float radius() const { return radius_; }
    bool paused() const { return paused_; }

    std::string SpeciesName() const override;
    platform::SceneObject& sceneObject() const override { return Owner(); }
    platform::Transform& myTransform() const override;
    platform::RigidBody* myRigidbody() const override { return nullptr; }
    platform::Vector3 centerPosition() const override { return points_.front().Position; }
    platform::Renderer& renderer() const override;
    float sizeInCm() const override { return radius_; }
    float relativeSize() const override { return relativeSize_; }
    void SetRelativeSize(float size, float age) override;
    void SetPose(platform::Vector3 position, platform::Quaternion rotation) override;
    Shoalcore::PoseInTank FindRestingPlace(const Shoalcore::IAquarium& tank) const override;
    void Pause(bool pause) override { paused_ = pause || !solver_; }
    void MakeUnresponsive(bool unresponsive) override { isStatic_ = unresponsive; }
    void ResetBrain() override {}
    void Knock() override {}
    void SetSickness(float sickness) override { sickSpeedReduce_ = 1 - 0.75f * sickness; }
    void SetCustomizedColorTexture(platform::Ref<platform::RenderTexture> texture) override {
        colors_.Customize(texture);
    }
    void ResetColorCustomization() override { colors_.Reset(); }

    // For JE_Solver. In each simulated step, it calls UpdateMove, MovePoints, SatisfyLinks and TurnPoints in this
    // order.
    void UpdateMove(const JE_Solver& solver);
    void MovePoints();
    void SatisfyLinks();
    void TurnPoints();
    void Show(float share); // interpolates between the last two steps
    std::vector<Point>& points() { return points_; }

    // PlaceOutside and Hit treat the bell as an ellipsoid. PlaceOutside moves a point from its inside to its surface,
    // and returns whether it did. Hit returns the distance at which the ray meets the ellipsoid, or none.
    bool PlaceOutside(platform::Vector3& point) const;
    std::optional<float> Hit(const platform::Ray& ray) const;

    // Only enabled jellyfish are simulated.
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    static void Describe(platform::Fields<Jelly>&) {}

private:
    void SetRadiusAndAge(float radius, float age);
    void StartMove();
    void Pulse(float seconds);
    void ApplyPulse();
    void RestAt(platform::Vector3 position, platform::Quaternion rotation);
    platform::Vector3 Half() const; // half size of the ellipsoid, along the axes of the centre point

    const JellyData* data_ = nullptr;
    const JellyBody* body_ = nullptr;
    JE_Solver* solver_ = nullptr;
    std::vector<Point> points_;
    std::vector<float> lengths_; // of the links
    std::vector<platform::Ref<platform::Transform>> bones_;
    platform::Ref<platform::SkinnedRenderer> renderer_;
    platform::Ref<platform::Material> material_;
    Shoalcore::AnimalColors colors_;

    float radius_ = 1, relativeAge_ = 1, relativeSize_ = 0;
    float animPingPong_ = 0; // phase of the pulse; 0: closed, 1: open
    bool animatingForward_ = true, goCenter_ = false, isStatic_ = false, paused_ = false;
    float moodChangeTimer_ = 0, moodSpeedMult_ = 1, sickSpeedReduce_ = 1;
};

} // namespace JellyEngine
