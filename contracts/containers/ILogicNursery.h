#pragma once

#include "contracts/containers/ILogicContainer.h"
#include "contracts/containers/NurseryTypes.h"

namespace kt7 {

class ILogicNurseryPrototype {
public:
    using NurseryTypes = ILogicNurseryPrototypeNurseryTypes;

    virtual ~ILogicNurseryPrototype();
    virtual ILogicNurseryPrototypeNurseryTypes NurseryType() = 0;
};

// A tank in which eggs hatch.
class ILogicNursery : public virtual ILogicContainerWithCreatures,
                      public virtual ILogicContainerWithEquipmentFilter,
                      public virtual IGfxProvider<IGfxNursery> {
public:
    ~ILogicNursery() override;

    IGfxNursery* GfxOnlyUseIfReallyNeeded() override = 0;
    IGfxNursery* GfxIfExistsOnlyUseIfReallyNeeded() override = 0;

    virtual ILogicNurseryPrototype* NurseryPrototype() = 0;
};

// DefaultCapacity is the number of nurseries allowed without skills.
class ILogicNurseries {
public:
    virtual ~ILogicNurseries();
    virtual int DefaultCapacity() = 0;
    virtual int Count() = 0;
};

} // namespace kt7
