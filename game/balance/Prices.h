#pragma once

#include "core/money/SimpleMonetaryValueStructBased.h"

#include <cstdint>

namespace kt7 {

enum class ILogicCreaturePrototypeSizeClasses : int32_t;
enum class ILogicCreaturePrototypeTypes : int32_t;
enum class ILogicEquipmentFilterLevelLevels : int32_t;
enum class ILogicHabitatPrototypeHabitatTypes : int32_t;
enum class ILogicSkillTypes : int32_t;
enum class TimeWarpOptionSpecificationTimeWarpOptions : int32_t;

// What things cost and bring. Each kind has its own figures in content/KT7CreatureData, KT7DecoData or KT7LogicData,
// prices in coins; here stands what follows from them.
namespace Prices {

using Money = SimpleMonetaryValueStructBased;
using Sizes = ILogicCreaturePrototypeSizeClasses;

// Exchange.
inline constexpr int32_t CoinsPerDiamond = 10, DiamondsPerSkillPoint = 5, BubblesPerDiamond = 100;

inline Money InCoins(int64_t coins) { return {Currencies::Coin, coins}; }
Money InDiamonds(int64_t coins);          // cut to whole diamonds: what is cheap may be free
Money InDiamondsNeverFree(int64_t coins); // what has a price costs at least one

// Furnishings. Premium ones cost diamonds, rounded up.
Money OfThing(int32_t value, bool premium);
int32_t HalfOf(int32_t coins); // what things and newborn bring when sold; half of one goes to the even neighbour

// Creatures. Baby, adult: the prices of the kind; points: its gamePointBase.
int32_t OfYoung(int32_t baby, int32_t adult, float grownBetween0And1);
int32_t OfCaught(Sizes size);
constexpr int32_t PointsForBuying(int32_t points) { return points / 2; }
constexpr int32_t PointsForSelling(int32_t points, bool isCaught) { return isCaught ? points / 2 : points; }
int32_t PointsForBreeding(int32_t points, Sizes size);
inline constexpr int32_t PointsForPersonalizing = 10; // a colour or a sticker
int32_t DaysOfDelivery(Sizes size);
inline Money DeliverNow(int32_t adult) { return InDiamonds((int64_t(adult) + 1) / 2); }
Money GrowNow(ILogicCreaturePrototypeTypes type, Sizes size, float grownBetween0And1);

// A new hybrid: whichever comes, or the chosen one.
inline Money AnyHybrid() { return InCoins(50); }
inline Money ChosenHybrid() { return {Currencies::Diamond, 5}; }

// Tanks, by the small fish that they have room for: ZRConstants::CoinsPerAquaSlot. What is larger than the skills allow
// costs diamonds instead.
Money OfOversize(int32_t slots);
Money OfFilter(ILogicEquipmentFilterLevelLevels level, int32_t additionalSlots);

// To unlock or, for deep water, to own one. The level that opens it stands in HabitatTypes.cpp.
Money OfHabitat(ILogicHabitatPrototypeHabitatTypes type);

struct TimeWarp {
    Money Price;
    int Seconds;
};
TimeWarp OfTimeWarp(TimeWarpOptionSpecificationTimeWarpOptions option);

// The next level costs First, and PerLevel more for each that was bought already.
struct Skill {
    ILogicSkillTypes Type;
    uint8_t Levels;
    Currencies Currency;
    int First, PerLevel;
};
const Skill& OfSkill(ILogicSkillTypes type);

} // namespace Prices

} // namespace kt7
