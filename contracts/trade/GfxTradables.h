#pragma once

#include <cstdint>

// Base prices and game points of kinds, which the game then adjusts by options and skills.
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
    // For a single creature: its size and flags also change the price.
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
