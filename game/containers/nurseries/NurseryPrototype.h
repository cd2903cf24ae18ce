#pragma once

#include "contracts/containers/ILogicNursery.h"
#include "contracts/gfx/IGfxContainerPrototypes.h"
#include "game/containers/base/ContainerPrototypeBase.h"

#include <memory>

namespace kt7 {

class NurseryPrototype : public ContainerPrototypeBase,
                         public virtual ILogicNurseryPrototype,
                         public virtual IGfxProvider<IGfxNurseryPrototype> {
public:
    static std::unique_ptr<NurseryPrototype> CreateForGame(GameBase& game, const Identifier& identifier);
    ~NurseryPrototype() override;

protected:
    using ContainerPrototypeBase::ContainerPrototypeBase;
};

} // namespace kt7
