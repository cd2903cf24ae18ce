#pragma once

#include "contracts/furnishings/ScatteredTypes.h"
#include "contracts/gfx/IGfxProvider.h"
#include "contracts/trade/ILogicListOf.h"
#include "core/identifiers/Identifier.h"

#include <cstdint>

namespace kt7 {

template <class T>
class IObservableObject;
class IGfxScattered;
class IGfxScatteredPrototype;
enum class IGfxGameCreationUseCases : int32_t;

class ILogicScatteredPrototype : public virtual IGfxProvider<IGfxScatteredPrototype>, public virtual IIdentifiable {
public:
    using IndividualPositions = ILogicScatteredPrototypeIndividualPositions;
    using MultiplePositions = ILogicScatteredPrototypeMultiplePositions;

    ~ILogicScatteredPrototype() override;
};

// The carpet of a tank: moss, shells and the like, which the player paints onto its surfaces.
class ILogicScattered : public virtual IGfxProvider<IGfxScattered> {
public:
    using Index = ILogicScatteredIndex;

    ~ILogicScattered() override;

    virtual IObservableObject<ILogicScatteredPrototype*>& GetPrototype() = 0;
    virtual IGfxGameCreationUseCases UseCase() const = 0;
    virtual ILogicScatteredPrototypeIndividualPositions Position() const = 0;
};

class ILogicListOfScattereds : public virtual ILogicListOfTradables<ILogicScattered> {};
// Nothing uses this class so far.
class ILogicListOfScatteredPrototypes : public virtual ILogicListOfTradables<ILogicScatteredPrototype> {};

} // namespace kt7
