#pragma once

#include "contracts/containers/ILogicStorage.h"
#include "contracts/gfx/IGfxContainerPrototypes.h"
#include "game/containers/base/ContainerPrototypeBase.h"

#include <memory>

namespace kt7 {

class StoragePrototype : public ContainerPrototypeBase,
                         public virtual ILogicStoragePrototype,
                         public virtual IGfxProvider<IGfxStoragePrototype> {
public:
    static std::unique_ptr<StoragePrototype> CreateForGame(GameBase& game, const Identifier& identifier);
    ~StoragePrototype() override;

protected:
    using ContainerPrototypeBase::ContainerPrototypeBase;
};

} // namespace kt7
