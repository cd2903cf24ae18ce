#pragma once

#include "contracts/furnishings/ILogicBackground.h"
#include "contracts/furnishings/ILogicGravel.h"
#include "contracts/furnishings/ILogicLight.h"
#include "contracts/furnishings/ILogicScattered.h"
#include "contracts/trade/TradeResults.h"

#include <string_view>

// Backgrounds, gravel, lights and carpets work alike. The structs below define in what they differ.
namespace kt7 {

class Background;
class BackgroundPrototype;
class GameBase;
class Gravel;
class GravelPrototype;
class IGfxGamePrototype;
class Light;
class LightPrototype;
class Scattered;
class ScatteredPrototype;
template <class TFamily>
class PlacedItemRegistry;

struct BackgroundFamily {
    using Item = Background;
    using LogicItem = ILogicBackground;
    using GfxItem = IGfxBackground;
    using Prototype = BackgroundPrototype;
    using LogicPrototype = ILogicBackgroundPrototype;
    using GfxPrototype = IGfxBackgroundPrototype;
    using LogicList = ILogicListOfBackgrounds;
    using Positions = ILogicBackgroundPrototypeIndividualPositions;

    static constexpr Positions ThePosition = Positions::BackOfAquarium;
    static constexpr std::string_view SpendId = "bg_";
    static constexpr std::string_view UnlockedRecordName = "backgrounds";
    static constexpr BuyResults UnlockInSandbox = BuyResults::Success; // there is nothing to unlock
    static GfxPrototype* Find(IGfxGamePrototype& catalogue, const Identifier& identifier);
    static PlacedItemRegistry<BackgroundFamily>& Registry(GameBase& game);
};

struct GravelFamily {
    using Item = Gravel;
    using LogicItem = ILogicGravel;
    using GfxItem = IGfxGravel;
    using Prototype = GravelPrototype;
    using LogicPrototype = ILogicGravelPrototype;
    using GfxPrototype = IGfxGravelPrototype;
    using LogicList = ILogicListOfGravels;
    using Positions = ILogicGravelPrototypeIndividualPositions;

    static constexpr Positions ThePosition = Positions::Layer1;
    static constexpr std::string_view SpendId = "gr_";
    static constexpr std::string_view UnlockedRecordName = "gravels";
    static constexpr BuyResults UnlockInSandbox = BuyResults::ErrorCurrentlyNotAllowed;
    static GfxPrototype* Find(IGfxGamePrototype& catalogue, const Identifier& identifier);
    static PlacedItemRegistry<GravelFamily>& Registry(GameBase& game);
};

struct LightFamily {
    using Item = Light;
    using LogicItem = ILogicLight;
    using GfxItem = IGfxLight;
    using Prototype = LightPrototype;
    using LogicPrototype = ILogicLightPrototype;
    using GfxPrototype = IGfxLightPrototype;
    using LogicList = ILogicListOfLights;
    using Positions = ILogicLightPrototypeIndividualPositions;

    static constexpr Positions ThePosition = Positions::Global;
    static constexpr std::string_view SpendId = "light_";
    static constexpr std::string_view UnlockedRecordName = "lights";
    static constexpr BuyResults UnlockInSandbox = BuyResults::ErrorCurrentlyNotAllowed;
    static GfxPrototype* Find(IGfxGamePrototype& catalogue, const Identifier& identifier);
    static PlacedItemRegistry<LightFamily>& Registry(GameBase& game);
};

struct ScatteredFamily {
    using Item = Scattered;
    using LogicItem = ILogicScattered;
    using GfxItem = IGfxScattered;
    using Prototype = ScatteredPrototype;
    using LogicPrototype = ILogicScatteredPrototype;
    using GfxPrototype = IGfxScatteredPrototype;
    using LogicList = ILogicListOfScattereds;
    using Positions = ILogicScatteredPrototypeIndividualPositions;

    static constexpr Positions ThePosition = Positions::Layer1;
    static constexpr std::string_view SpendId = "scattered_";
    static constexpr std::string_view UnlockedRecordName = "scattereds";
    static constexpr BuyResults UnlockInSandbox = BuyResults::ErrorCurrentlyNotAllowed;
    static GfxPrototype* Find(IGfxGamePrototype& catalogue, const Identifier& identifier);
    static PlacedItemRegistry<ScatteredFamily>& Registry(GameBase& game);
};

} // namespace kt7
