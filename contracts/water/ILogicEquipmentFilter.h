#pragma once

#include "contracts/trade/ILogicListOf.h"
#include "contracts/water/EquipmentFilterLevels.h"

namespace kt7 {

class ILogicEquipmentFilterLevel {
public:
    using Levels = ILogicEquipmentFilterLevelLevels;

    virtual ~ILogicEquipmentFilterLevel();
    virtual ILogicEquipmentFilterLevelLevels Level() const = 0;
};

class ILogicListOfEquipmentFilterLevels : public virtual ILogicListOf<ILogicEquipmentFilterLevel> {};

class ILogicEquipmentFilter {
public:
    virtual ~ILogicEquipmentFilter();
    virtual ILogicListOfEquipmentFilterLevels& AllLevelsSorted() = 0;
};

} // namespace kt7
