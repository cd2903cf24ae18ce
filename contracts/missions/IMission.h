#pragma once

#include "contracts/missions/MissionTypes.h"

namespace kt7 {

class IMission;
class IMissionContainer;

// Told of every mission whose reward was claimed: the mission manager.
class IMissionICallbacks {
public:
    virtual ~IMissionICallbacks();
    virtual void OnClaimed(IMission& mission) = 0;
};

class IMission {
public:
    using ICallbacks = IMissionICallbacks;

    virtual ~IMission();
    virtual MissionTypes MissionType() const = 0;
};

// Played in a container made for the run.
class IContainerBasedMission : public virtual IMission {
public:
    virtual IMissionContainer* GetNewOrCurrentMissionContainer() = 0; // made on the first call of a run
};
class IAquariumBasedMission : public virtual IContainerBasedMission {};
class IHabitatBasedMission : public virtual IContainerBasedMission {};
class IMiniGameContainerBasedMission : public virtual IContainerBasedMission {};

} // namespace kt7
