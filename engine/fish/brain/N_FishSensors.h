#pragma once

#include "platform/physics/RayHit.h"
#include "platform/scene/Ref.h"

#include <optional>
#include <span>
#include <vector>

namespace Shoalcore {

class N_Fish;

// What a fish sees. Its brain asks when a mood is full.
class N_FishSensors {
public:
    explicit N_FishSensors(N_Fish& parent);

    void RefreshAfterSizeChange();
    void ResetInCaseOfCreatureChanges();

    // The first ones of its species in the tank, itself too. Answers how many.
    int GetSchoolTargetFishes(std::span<platform::Ref<N_Fish>> targetFishes) const;
    std::optional<platform::RayHit> GetNibbleTargetData() const; // a surface straight ahead
    std::optional<platform::Vector3> GetAnemoneTarget() const;
    N_Fish* GetAttackTargetData(); // the one it would swim straightest to

private:
    void RefreshVisibleFishes();

    N_Fish& parent_;
    float bodyRadiusForSphereCast_ = 0, visionRadius_ = 50;
    std::vector<platform::Ref<N_Fish>> visibleFishes_;
    int lastVisibleFishRefreshFrame_ = 0;
};

} // namespace Shoalcore
