#pragma once

#include "contracts/water/WaterTypes.h"

namespace kt7 {

template <class T>
class IObservableObject;

class IIndividualWaterTyped {
public:
    virtual ~IIndividualWaterTyped();
    virtual IndividualWaterTypes CurrentWaterType() const = 0;
};

class IIndividualWaterTypedWritable : public virtual IIndividualWaterTyped {
public:
    virtual void SetCurrentWaterType(IndividualWaterTypes waterType) = 0;
};

class IMultipleWaterTyped {
public:
    virtual ~IMultipleWaterTyped();
    virtual MultipleWaterTypes SupportedWaterTypes() = 0;
};

class IWaterChangeable {
public:
    virtual ~IWaterChangeable();
    virtual IObservableObject<WaterChangeableStates>& WaterChangeableState() = 0;
    virtual IObservableObject<float>& WaterChangeNeededInSeconds() = 0;
    virtual void ChangeWaterNow() = 0;
};

} // namespace kt7
