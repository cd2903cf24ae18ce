#pragma once

#include "contracts/creatures/CreatureFlags.h"
#include "contracts/creatures/CreatureSources.h"
#include "contracts/creatures/CreatureTraits.h"
#include "contracts/creatures/CreatureTypes.h"
#include "contracts/gfx/IGfxProvider.h"
#include "contracts/items/ItemTraits.h"
#include "contracts/lists/ISortable.h"
#include "contracts/trade/ILogicListOf.h"
#include "core/identifiers/Identifier.h"

#include <cstdint>

namespace kt7 {

class IGfxCreature;
class IGfxCreaturePrototype;
enum class IGfxGameCreationUseCases : int32_t;

class ILogicCreaturePrototype : public virtual IGfxProvider<IGfxCreaturePrototype>,
                                public virtual IIdentifiable,
                                public virtual ILogicAttributed,
                                public virtual ICreaturePrototypeTyped,
                                public virtual ICreaturePrototypeSizeClassed {
public:
    using Types = ILogicCreaturePrototypeTypes;
    using MultipleTypes = ILogicCreaturePrototypeMultipleTypes;
    using BreedTypes = ILogicCreaturePrototypeBreedTypes;
    using SizeClasses = ILogicCreaturePrototypeSizeClasses;
    using SizeClassesAmounts = ILogicCreaturePrototypeSizeClassesAmounts;

    ~ILogicCreaturePrototype() override;
};

class ILogicCreature : public virtual IGfxProvider<IGfxCreature>,
                       public virtual IFeedable,
                       public virtual ILogicVirtuallySized,
                       public virtual ILogicRecolorable,
                       public virtual ILogicMaturityStated,
                       public virtual ILogicAttributed,
                       public virtual ILogicPostalDeliverable,
                       public virtual ILogicHappinessable,
                       public virtual ILogicPersonalizable {
public:
    using Flags = ILogicCreatureFlags;

    ~ILogicCreature() override;

    virtual ILogicCreaturePrototype* Prototype() = 0;
    virtual IGfxGameCreationUseCases UseCase() const = 0;
    virtual ILogicCreatureFlags TheFlags() const = 0;
};

class IMultipleCreatureTyped {
public:
    virtual ~IMultipleCreatureTyped();
    virtual ILogicCreaturePrototypeMultipleTypes SupportedCreatureTypes() = 0;
};

// DefaultRecolorSpecificationCount is the number of a creature's colours that the player may replace without any skill.
class ILogicCreatures {
public:
    virtual ~ILogicCreatures();
    virtual int DefaultRecolorSpecificationCount() = 0;
};

// The library of hybrids. DefaultCapacity is the number of hybrids allowed without skills.
class ILogicBreedLibrary {
public:
    virtual ~ILogicBreedLibrary();
    virtual int DefaultCapacity() = 0;
    virtual bool ContainsItemWithId(const Identifier& identifier) = 0;
};

class ILogicListOfCreatures : public virtual ILogicListOfTradables<ILogicCreature> {};
class ILogicListOfCreaturePrototypes : public virtual ILogicListOf<ILogicCreaturePrototype> {};

} // namespace kt7
