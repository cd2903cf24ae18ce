#pragma once

#include <cstdint>

// Prices and game points of kinds, before the game adjusts them by options and skills.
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
    // For a single creature, whose size and flags may change the result.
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
