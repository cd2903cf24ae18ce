#pragma once

#include "contracts/creatures/CreatureTraits.h"
#include "contracts/furnishings/DecorationTypes.h"
#include "contracts/gfx/IGfxProvider.h"
#include "contracts/items/ItemTraits.h"
#include "contracts/lists/ISortable.h"
#include "contracts/trade/ILogicListOf.h"
#include "core/identifiers/Identifier.h"

#include <cstdint>

namespace kt7 {

class IGfxDecoration;
class IGfxDecorationPrototype;
enum class IGfxGameCreationUseCases : int32_t;

class ILogicDecorationPrototype : public virtual IGfxProvider<IGfxDecorationPrototype>,
                                  public virtual IIdentifiable,
                                  public virtual ILogicAttributed,
                                  public virtual IDecorationPrototypeTyped {
public:
    using Types = ILogicDecorationPrototypeTypes;
    using SizeClasses = ILogicDecorationPrototypeSizeClasses;
    using SizeClassesAmounts = ILogicDecorationPrototypeSizeClassesAmounts;

    ~ILogicDecorationPrototype() override;
};

class ILogicDecoration : public virtual IGfxProvider<IGfxDecoration>,
                         public virtual ILogicLockable,
                         public virtual ILogicVirtuallySized,
                         public virtual ILogicAttributed,
                         public virtual ILogicPostalDeliverable {
public:
    ~ILogicDecoration() override;

    virtual IGfxGameCreationUseCases UseCase() const = 0;
    virtual ILogicDecorationPrototype* Prototype() = 0;
};

class ILogicListOfDecorations : public virtual ILogicListOfTradables<ILogicDecoration> {};

} // namespace kt7
