#pragma once

#include "contracts/containers/ILogicStorage.h"
#include "contracts/managers/Notifications.h"
#include "game/containers/base/ContainerCollection.h"
#include "game/containers/storages/Storage.h"
#include "game/containers/storages/StoragePrototype.h"

namespace kt7 {

class GameReal;
class GameSandbox;

struct StorageFamily {
    using Container = Storage;
    using Logic = ILogicStorage;
    using LogicCollection = ILogicStorages;
    using Prototype = StoragePrototype;
    using Types = ILogicStoragePrototypeStorageTypes;
    using CreationData = StorageCreationData;
    using CreationParameters = ContainerCreationParameters<Storage, StorageCreationData>;

    static constexpr Types AvailableTypes[] = {Types::Default, Types::FutureType};
    static IListOfLogicStoragesCallbacks* SinkOf(GameBase& game);
};

// Every game has one storage.
class Storages : public ContainerCollection<StorageFamily>, public virtual INotificationCollector {
public:
    ~Storages() override;

    int GetMaxCapacity() override { return 1; }
    void EnsureAutomaticallyAdded();
    void CollectNotifications(Notifications& notifications) override;

protected:
    using ContainerCollection::ContainerCollection;
};

class StoragesReal final : public Storages {
public:
    explicit StoragesReal(GameReal& game);
};

class StoragesSandbox final : public Storages {
public:
    explicit StoragesSandbox(GameSandbox& game);
};

} // namespace kt7
