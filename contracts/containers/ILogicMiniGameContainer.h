#pragma once

#include "contracts/containers/ILogicContainer.h"
#include "contracts/containers/MiniGameTypes.h"

#include <cstdint>

namespace kt7 {

class ILogicVirtualStick;
struct GfxEatCreatureEatenMySelfResult;
struct GfxEatCreatureResult;

class ILogicMiniGameContainerPrototype {
public:
    using MiniGameTypes = ILogicMiniGameContainerPrototypeMiniGameTypes;

    virtual ~ILogicMiniGameContainerPrototype();
    virtual ILogicMiniGameContainerPrototypeMiniGameTypes MiniGameType() = 0;
};

// The arena of "Eat or be eaten".
class ILogicMiniGameContainer : public virtual ILogicContainer, public virtual IGfxProvider<IGfxMiniGameContainer> {
public:
    ~ILogicMiniGameContainer() override;

    IGfxMiniGameContainer* GfxOnlyUseIfReallyNeeded() override = 0;
    IGfxMiniGameContainer* GfxIfExistsOnlyUseIfReallyNeeded() override = 0;

    virtual ILogicMiniGameContainerPrototype* MiniGameContainerPrototype() = 0;
    virtual ILogicVirtualStick& VirtualStick() = 0;
    virtual void ReportCreatureEaten(const GfxEatCreatureResult& result) = 0;
    virtual void ReportEatenMyself(const GfxEatCreatureEatenMySelfResult& result) = 0;
    virtual IObservableObject<uint32_t>& CurrentStage1Based() = 0;
    virtual uint32_t TimesCurrentStageReplayed() = 0;
};

class ILogicMiniGameContainers {
public:
    virtual ~ILogicMiniGameContainers();
};

} // namespace kt7
