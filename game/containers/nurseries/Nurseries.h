#pragma once

#include "contracts/containers/ILogicNursery.h"
#include "contracts/services/Notifications.h"
#include "game/containers/base/ContainerCollection.h"
#include "game/containers/nurseries/Nursery.h"
#include "game/containers/nurseries/NurseryRecord.h"
#include "game/core/GamePermissions.h"

#include <memory>
#include <span>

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
    using CreationParameters = NurseryCreationParameters;

    static constexpr Types AvailableTypes[] = {Types::Rect, Types::RectFirstBuy, Types::Round};
    static constexpr GamePermission ToAdd = &GameBasePermissionsBaseImpl::CanAddNursery;
    static constexpr GamePermission ToRemove = &GameBasePermissionsBaseImpl::CanRemoveNursery;
    static IListOfLogicNurseriesCallbacks* SinkOf(GameBase& game);
};

extern template class ContainerCollection<NurseryFamily>;

class Nurseries : public TradingContainerCollection<NurseryFamily>, public virtual INotificationCollector {
public:
    ~Nurseries() override;

    // Returns whether the player may buy a nursery of this type, apart from its price. In a career, the best possible
    // result is ErrorInsufficientFunds, since a type has no price: check the result by TreatAsSuccessInUI.
    Result<BuyResults> CanBuyPrototype(ILogicNurseryPrototypeNurseryTypes type);
    SimpleMonetaryValueStructBased GetPriceBuy(Nursery& nursery);
    MonetaryValuesForComponents GetDetailedPriceSell(bool considerSkills, bool considerHappiness, Nursery& nursery);

    SimpleMonetaryValueStructBased GetPriceSell(bool considerSkills, bool considerHappiness, Nursery& nursery);
    // Returns whether any nursery has one of these waters. Only tests use it so far.
    bool OwnsOfWatertype(MultipleWaterTypes waterTypes);

    void CollectNotifications(Notifications& notifications) override;

    std::unique_ptr<IGfxNursery> CreateGfxNursery(ILogicNursery& nursery, std::span<const uint8_t> gfxData);
    IGfxNurseryPrototype* GetGfxNurseryPrototype(ILogicNurseryPrototype& prototype);

protected:
    explicit Nurseries(GameBase& game);
    IBuyableBaseIContext& BuyContainerContext() override { return buyNurseryContext_; }
    ISellableBaseIContext& SellContainerContext() override { return sellNurseryContext_; }

private:
    BuyContext<Nurseries, Nursery> buyNurseryContext_;
    SellContext<Nurseries, Nursery> sellNurseryContext_;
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
