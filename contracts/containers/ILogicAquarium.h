#pragma once

#include "contracts/containers/AquariumTypes.h"
#include "contracts/containers/ILogicContainer.h"

namespace kt7 {

class ILogicAquariumPrototype {
public:
    using AquariumTypes = ILogicAquariumPrototypeAquariumTypes;

    virtual ~ILogicAquariumPrototype();
    virtual ILogicAquariumPrototypeAquariumTypes AquariumType() = 0;
};

class ILogicAquarium : public virtual ILogicContainerWithCreatures,
                       public virtual ILogicContainerWithDecorations,
                       public virtual ILogicContainerWithBackgrounds,
                       public virtual ILogicContainerWithGravels,
                       public virtual ILogicContainerWithLights,
                       public virtual ILogicContainerWithScattereds,
                       public virtual ILogicContainerWithEquipmentFilter,
                       public virtual ILogicCleanable,
                       public virtual IIdentifiable,
                       public virtual IGfxProvider<IGfxAquarium> {
public:
    using BeautifyStates = ILogicAquariumBeautifyStates;

    ~ILogicAquarium() override;

    IGfxAquarium* GfxOnlyUseIfReallyNeeded() override = 0;
    IGfxAquarium* GfxIfExistsOnlyUseIfReallyNeeded() override = 0;

    virtual ILogicAquariumPrototype* AquariumPrototype() = 0;
};

// DefaultCapacity is the number of aquariums allowed without skills.
class ILogicAquariums {
public:
    virtual ~ILogicAquariums();
    virtual int Count() = 0;
    virtual int DefaultCapacity() = 0;
};

} // namespace kt7
