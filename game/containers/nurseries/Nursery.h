#pragma once

#include "contracts/containers/ILogicNursery.h"
#include "game/containers/base/ContainerWithCreaturesBase.h"
#include "game/containers/base/WithEquipmentFilter.h"
#include "game/containers/nurseries/NurseryRecord.h"

#include <memory>

namespace kt7 {

class Nursery : public WithEquipmentFilter<ContainerWithCreaturesBase>, public virtual ILogicNursery {
public:
    using CreationData = NurseryCreationData;

    static std::shared_ptr<Nursery> CreateInternal(GameBase& game, const NurseryCreationData& creationData);
    ~Nursery() override;

    NurseryCreationData GetCreationData();

protected:
    using WithEquipmentFilter::WithEquipmentFilter;
};

} // namespace kt7
