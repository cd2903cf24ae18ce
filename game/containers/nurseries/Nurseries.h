#pragma once

#include "contracts/containers/ILogicNursery.h"
#include "contracts/managers/Notifications.h"
#include "game/containers/base/ContainerCollection.h"
#include "game/containers/nurseries/Nursery.h"
#include "game/containers/nurseries/NurseryPrototype.h"

namespace kt7 {

class GameReal;
class GameSandbox;

struct NurseryFamily {
    using Container = Nursery;
    using Logic = ILogicNursery;
    using LogicCollection = ILogicNurseries;
    using Prototype = NurseryPrototype;
    using Types = ILogicNurseryPrototypeNurseryTypes;
    using CreationData = NurseryCreationData;
    using CreationParameters = ContainerCreationParameters<Nursery, NurseryCreationData>;

    static constexpr Types AvailableTypes[] = {Types::Rect, Types::RectFirstBuy, Types::Round};
    static IListOfLogicNurseriesCallbacks* SinkOf(GameBase& game);
};

class Nurseries : public ContainerCollection<NurseryFamily>, public virtual INotificationCollector {
public:
    ~Nurseries() override;

    void CollectNotifications(Notifications& notifications) override;

protected:
    using ContainerCollection::ContainerCollection;
};

class NurseriesReal final : public Nurseries {
public:
    explicit NurseriesReal(GameReal& game);
    int DefaultCapacity() override { return 2; }
    int GetMaxCapacity() override;

private:
    GameReal& gameReal_;
};

class NurseriesSandbox final : public Nurseries {
public:
    explicit NurseriesSandbox(GameSandbox& game);
    int DefaultCapacity() override { return 1; }
    int GetMaxCapacity() override { return DefaultCapacity(); }
};

} // namespace kt7
