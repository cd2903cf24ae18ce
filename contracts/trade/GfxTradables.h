#pragma once

#include <cstdint>

// Authored prices and game points of the graphics side's kinds. The game applies options and skills to them.
namespace kt7 {

class SimpleMonetaryValueStructBased;
enum class ILogicCreatureFlags : int32_t;
enum class MaturityStates : uint8_t;

class IGfxTradable {
public:
    virtual ~IGfxTradable();
    virtual SimpleMonetaryValueStructBased GetBasePriceBuy() = 0;
    virtual SimpleMonetaryValueStructBased GetBasePriceSell() = 0;
    virtual int GetBaseGamePointsBuy() = 0;
    virtual int GetBaseGamePointsSell() = 0;
};

class IGfxTradableWithMaturityState {
public:
    virtual ~IGfxTradableWithMaturityState();
    virtual SimpleMonetaryValueStructBased GetBasePriceBuy(MaturityStates maturityState) = 0;
    virtual SimpleMonetaryValueStructBased GetBasePriceSell(MaturityStates maturityState) = 0;
    virtual int GetBaseGamePointsBuy(MaturityStates maturityState) = 0;
    virtual int GetBaseGamePointsSell(MaturityStates maturityState) = 0;
    // Of one creature.
    virtual SimpleMonetaryValueStructBased GetBasePriceSell(MaturityStates maturityState, float virtualSizeBetween0And1,
                                                            ILogicCreatureFlags flags) = 0;
    virtual int GetBaseGamePointsSell(MaturityStates maturityState, float virtualSizeBetween0And1,
                                      ILogicCreatureFlags flags) = 0;
};

// Kinds that are unlocked once and then free to use.
class IGfxUnlockable {
public:
    virtual ~IGfxUnlockable();
    virtual SimpleMonetaryValueStructBased GetBasePriceUnlock() = 0;
    virtual int GetBaseGamePointsUnlock() = 0;
};

} // namespace kt7
