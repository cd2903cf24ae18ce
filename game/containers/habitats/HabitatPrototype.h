#pragma once

#include "contracts/containers/ILogicHabitat.h"
#include "contracts/gfx/IGfxContainerPrototypes.h"
#include "game/containers/base/ContainerPrototypeBase.h"

#include <memory>

namespace kt7 {

class HabitatPrototype : public ContainerPrototypeBase,
                         public virtual ILogicHabitatPrototype,
                         public virtual IGfxProvider<IGfxHabitatPrototype> {
public:
    static std::unique_ptr<HabitatPrototype> CreateForGame(GameBase& game, const Identifier& identifier);
    ~HabitatPrototype() override;

protected:
    using ContainerPrototypeBase::ContainerPrototypeBase;
};

} // namespace kt7
