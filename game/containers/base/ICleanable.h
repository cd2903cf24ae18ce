#pragma once

#include "contracts/containers/ILogicContainer.h"

namespace kt7 {

// A container that can get dirty. Nothing calls Clean and Dirty so far.
class ICleanable : public virtual ILogicCleanable {
public:
    ~ICleanable() override;

    virtual void Clean(float amountBetween0And1) = 0;
    virtual void Dirty(float amountBetween0And1) = 0;
};

} // namespace kt7
