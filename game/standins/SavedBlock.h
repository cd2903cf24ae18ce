#pragma once

#include "core/managers/ManagerBase.h"
#include "core/persistence/Bytes.h"
#include "core/results/Result.h"

namespace kt7 {

// Replaces a manager that has data in the save. Keeps that data unchanged, so that nothing is lost.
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
