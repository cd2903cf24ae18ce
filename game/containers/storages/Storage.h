#pragma once

#include "contracts/containers/ILogicStorage.h"
#include "game/containers/base/ContainerWithCreaturesAndDecorationsBase.h"
#include "game/containers/storages/StorageRecord.h"

#include <memory>

namespace kt7 {

class Storage : public ContainerWithCreaturesAndDecorationsBase, public virtual ILogicStorage {
public:
    using CreationData = StorageCreationData;

    static std::shared_ptr<Storage> CreateInternal(GameBase& game, const StorageCreationData& creationData);
    ~Storage() override;

    StorageCreationData GetCreationData();

protected:
    using ContainerWithCreaturesAndDecorationsBase::ContainerWithCreaturesAndDecorationsBase;
};

} // namespace kt7
