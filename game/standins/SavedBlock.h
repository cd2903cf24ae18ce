#pragma once

#include "core/managers/ManagerBase.h"
#include "core/persistence/Bytes.h"
#include "core/results/Result.h"

namespace kt7 {

// A stand-in whose manager has a state in the save: it gives back what it was given, so nothing is lost here.
template <class TInterface>
class SavedBlock : public ManagerBase<TInterface> {
public:
    Bytes Persist() override { return block_; }
    Result<> Unpersist(const Bytes& persistedValue) override {
        block_ = persistedValue;
        return Result<>::SUCCESS;
    }

private:
    Bytes block_;
};

} // namespace kt7
