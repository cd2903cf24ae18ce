#pragma once

#include "contracts/containers/HabitatTypes.h"
#include "core/callbacks/Action.h"

#include <cstdint>

namespace kt7 {

enum class BuyResults : int32_t;
class HabitatPrototype;
class Habitats;
class IUIContext;

class HabitatPrototypeEncapsulation {
public:
    explicit HabitatPrototypeEncapsulation(HabitatPrototype& kind) : kind_(kind) {} // `kind` lives as long as its game

    ILogicHabitatPrototypeHabitatTypes HabitatType() const;
    int GetKindCount() const; // number of kinds of creatures that are added automatically
    bool CanUse(Habitats& habitats) const;
    BuyResults CanBuy(Habitats& habitats) const;
    void BuyWithUIIntegration(Habitats& habitats, const IUIContext& ui, const Action<>& onSuccess) const;

private:
    HabitatPrototype& kind_;
};

} // namespace kt7
