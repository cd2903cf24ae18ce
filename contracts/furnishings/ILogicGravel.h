#pragma once

#include "contracts/furnishings/GravelTypes.h"
#include "contracts/gfx/IGfxProvider.h"
#include "contracts/trade/ILogicListOf.h"
#include "core/identifiers/Identifier.h"
#include "core/ranges/Ranges.h"

#include <cstdint>

namespace kt7 {

template <class T>
class IObservableObject;
class IGfxGravel;
class IGfxGravelPrototype;
enum class IGfxGameCreationUseCases : int32_t;

class ILogicGravelPrototype : public virtual IGfxProvider<IGfxGravelPrototype>, public virtual IIdentifiable {
public:
    using IndividualPositions = ILogicGravelPrototypeIndividualPositions;
    using MultiplePositions = ILogicGravelPrototypeMultiplePositions;

    ~ILogicGravelPrototype() override;
};

// The colour of one layer of the ground, as offsets to its original colour. The ranges are those of the sliders; values
// aren't clamped to them.
class ILogicGravelRecoloring {
public:
    static constexpr FloatRange HueOffsetBetween0And1Range{0, 1};
    static constexpr FloatRange SaturationOffsetBetweenMinus0_5And0_5Range{-0.5f, 0.5f};

    virtual ~ILogicGravelRecoloring();
    virtual IObservableObject<float>& HueOffsetBetween0And1() = 0;
    virtual IObservableObject<float>& SaturationOffsetBetweenMinus0_5And0_5() = 0;
};

// The ground of a tank: a mix of two layers.
class ILogicGravel : public virtual IGfxProvider<IGfxGravel> {
public:
    using Index = ILogicGravelIndex;
    using Recoloring = ILogicGravelRecoloring;

    ~ILogicGravel() override;

    virtual IObservableObject<ILogicGravelPrototype*>& GetPrototype(ILogicGravelIndex index) = 0;
    virtual ILogicGravelRecoloring& GetRecoloring(ILogicGravelIndex index) = 0;
    virtual IGfxGameCreationUseCases UseCase() const = 0;
    virtual ILogicGravelPrototypeIndividualPositions Position() const = 0;
};

class ILogicListOfGravels : public virtual ILogicListOfTradables<ILogicGravel> {};
// Nothing uses this class so far.
class ILogicListOfGravelPrototypes : public virtual ILogicListOfTradables<ILogicGravelPrototype> {};

} // namespace kt7
