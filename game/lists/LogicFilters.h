#pragma once

#include "contracts/creatures/CreatureTypes.h"
#include "contracts/lists/Leaf.h"
#include "contracts/water/WaterTypes.h"

// Filter creatures by size class, and kinds by size class or water.
namespace kt7 {

class Creature;
class CreaturePrototype;

template <ILogicCreaturePrototypeSizeClasses SizeClass>
struct PrototypeHasSizeClass {
    template <class T>
    static bool In(T& creature) {
        return creature.CreaturePrototype().SizeClass() == SizeClass;
    }
};
using SimpleCreatureFilterSmall = Leaf<Creature, PrototypeHasSizeClass<ILogicCreaturePrototypeSizeClasses::Small>>;
using SimpleCreatureFilterMedium = Leaf<Creature, PrototypeHasSizeClass<ILogicCreaturePrototypeSizeClasses::Medium>>;
using SimpleCreatureFilterLarge = Leaf<Creature, PrototypeHasSizeClass<ILogicCreaturePrototypeSizeClasses::Large>>;

template <ILogicCreaturePrototypeSizeClasses SizeClass>
struct HasSizeClass {
    template <class T>
    static bool In(T& item) {
        return item.SizeClass() == SizeClass;
    }
};
using SimpleCreaturePrototypeFilterSmall =
    Leaf<CreaturePrototype, HasSizeClass<ILogicCreaturePrototypeSizeClasses::Small>>;
using SimpleCreaturePrototypeFilterMedium =
    Leaf<CreaturePrototype, HasSizeClass<ILogicCreaturePrototypeSizeClasses::Medium>>;
using SimpleCreaturePrototypeFilterLarge =
    Leaf<CreaturePrototype, HasSizeClass<ILogicCreaturePrototypeSizeClasses::Large>>;

template <class T>
class WaterTypeFilter final : public SimpleFilterBase<T> {
public:
    explicit WaterTypeFilter(IndividualWaterTypes individualWaterType) : individualWaterType_(individualWaterType) {}

    IndividualWaterTypes IndividualWaterType() const { return individualWaterType_; }

    FilterResults Filter(T& prototype) const override {
        return MultipleWaterTypesExtensions::Contains(prototype.SupportedWaterTypes(), individualWaterType_)
                   ? FilterResults::In
                   : FilterResults::Out;
    }
    bool ConsiderSame(const IFilter<T>* filter) const override {
        const auto* other = dynamic_cast<const WaterTypeFilter*>(filter);
        return other && other->individualWaterType_ == individualWaterType_;
    }

private:
    const IndividualWaterTypes individualWaterType_;
};
using SimpleCreaturePrototypeFilterWaterType = WaterTypeFilter<CreaturePrototype>;

} // namespace kt7
