#pragma once

#include "contracts/containers/HabitatTypes.h"
#include "contracts/containers/ILogicContainer.h"

namespace kt7 {

class ILogicVirtualStick;
struct GfxCatchCreatureResult;
struct GfxCatchCreatureState;
struct GfxCleanGarbageResult;
struct GfxCleanGarbageState;
struct GfxTakePictureState;

class ILogicHabitatPrototype {
public:
    using HabitatTypes = ILogicHabitatPrototypeHabitatTypes;
    using HabitatAbstractedTypes = ILogicHabitatPrototypeHabitatAbstractedTypes;

    virtual ~ILogicHabitatPrototype();
    virtual ILogicHabitatPrototypeHabitatTypes HabitatType() = 0;
};

// Waters in which the player dives.
class ILogicHabitat : public virtual ILogicContainerWithCreatures, public virtual IGfxProvider<IGfxHabitat> {
public:
    ~ILogicHabitat() override;

    IGfxHabitat* GfxOnlyUseIfReallyNeeded() override = 0;
    IGfxHabitat* GfxIfExistsOnlyUseIfReallyNeeded() override = 0;

    virtual ILogicHabitatPrototype* HabitatPrototype() = 0;
    virtual ILogicVirtualStick& VirtualStickViewDirection() = 0;
    virtual ILogicVirtualStick& VirtualStickMove() = 0;
    virtual void ReportCreatureCaught(const GfxCatchCreatureResult& result) = 0;
    virtual void ReportGarbageCleaned(const GfxCleanGarbageResult& result) = 0;
    virtual void ReportCatchCreatureState(const GfxCatchCreatureState& state) = 0;
    virtual void ReportCleanGarbageState(const GfxCleanGarbageState& state) = 0;
    virtual void ReportTakePictureState(const GfxTakePictureState& state) = 0;
};

// DefaultCapacityDeepWater is the number of deep habitats allowed without skills.
class ILogicHabitats {
public:
    virtual ~ILogicHabitats();
    virtual int Count() = 0;
    virtual int DefaultCapacityDeepWater() = 0;
};

} // namespace kt7
