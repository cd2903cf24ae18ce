#pragma once

#include "contracts/trade/ILogicListOf.h"

// The interfaces by which the graphics layer is notified of changes to the lists of a game and of its containers.

namespace kt7 {

class ILogicAquarium;
class ILogicBackground;
class ILogicCreature;
class ILogicCreaturePrototype;
class ILogicDecoration;
class ILogicGravel;
class ILogicHabitat;
class ILogicLight;
class ILogicNursery;
class ILogicScattered;
class ILogicStorage;

using IListOfLogicAquariumsCallbacks = IListOfCallbacks<ILogicAquarium>;
using IListOfLogicHabitatsCallbacks = IListOfCallbacks<ILogicHabitat>;
using IListOfLogicNurseriesCallbacks = IListOfCallbacks<ILogicNursery>;
using IListOfLogicStoragesCallbacks = IListOfCallbacks<ILogicStorage>;
using IListOfLogicBreedLibraryCreaturePrototypeCallbacks = IListOfCallbacks<ILogicCreaturePrototype>;

using IListOfLogicCreaturesCallbacks = IListOfCallbacks<ILogicCreature>;
using IListOfLogicDecorationsCallbacks = IListOfCallbacks<ILogicDecoration>;
using IListOfLogicBackgroundsCallbacks = IListOfCallbacks<ILogicBackground>;
using IListOfLogicGravelsCallbacks = IListOfCallbacks<ILogicGravel>;
using IListOfLogicLightsCallbacks = IListOfCallbacks<ILogicLight>;
using IListOfLogicScatteredsCallbacks = IListOfCallbacks<ILogicScattered>;

} // namespace kt7
