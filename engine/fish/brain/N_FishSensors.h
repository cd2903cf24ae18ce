#pragma once

#include "platform/physics/RayHit.h"
#include "platform/scene/Ref.h"

#include <optional>
#include <span>
#include <vector>

namespace Shoalcore {

class N_Fish;

class N_FishSensors {
public:
    explicit N_FishSensors(N_Fish& parent);

    void RefreshAfterSizeChange();
    void ResetInCaseOfCreatureChanges();

    // Fills the array with fish of the same species from the tank, possibly including this fish, and returns their
    // number. The rest of the array becomes null.
    int GetSchoolTargetFishes(std::span<platform::Ref<N_Fish>> targetFishes) const;
    std::optional<platform::RayHit> GetNibbleTargetData() const; // on a decoration straight ahead
    std::optional<platform::Vector3> GetAnemoneTarget() const;
    N_Fish* GetAttackTargetData(); // the victim most directly ahead, or null

private:
    void RefreshVisibleFishes();

    N_Fish& parent_;
    float bodyRadiusForSphereCast_ = 0, visionRadius_ = 50;
    std::vector<platform::Ref<N_Fish>> visibleFishes_;
    int lastVisibleFishRefreshFrame_ = 0;
};

} // namespace Shoalcore
