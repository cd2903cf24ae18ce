#pragma once

#include "contracts/items/NameTraits.h"
#include "contracts/screen/Screenshots.h"
#include "core/base/Shared.h"
#include "core/callbacks/CallbackTarget.h"
#include "game/containers/base/ContainerPermissions.h"
#include "game/containers/base/ContainerPrototypeBase.h"
#include "game/containers/base/IContainer.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace kt7 {

class GivenNameHelper;
struct SimpleContainerSizeStructBased;

// Set from outside on containers that exist only to be looked at.
class ContainerBaseRemoteController {
public:
    bool AutoDestroyAfterStopWorkingOn() const { return autoDestroyAfterStopWorkingOn_; }
    void SetAutoDestroyAfterStopWorkingOn(bool value) { autoDestroyAfterStopWorkingOn_ = value; }

private:
    bool autoDestroyAfterStopWorkingOn_ = false;
};

// Every place that holds creatures or items. Made by the Create... operations of its kind, which fill it by Init; held
// by its collection, by the mission that is played in it or, when it is only visited, by the game alone.
class ContainerBase : public Shared,
                      public CallbackTarget,
                      public virtual IContainer,
                      public virtual IGivenNamedWritable,
                      public virtual ILifeCycleCallbacksContainer,
                      public virtual ILifeCycleCallbacksGame<>,
                      public virtual ITradable,
                      public virtual IMovable,
                      public virtual IRotatable,
                      public virtual IZoomable,
                      public virtual IScreenshotProvider,
                      public virtual ITimeWarpableContainer {
public:
    using PermissionsBaseImpl = ContainerBasePermissionsBaseImpl;
    using RemoteController = ContainerBaseRemoteController;

    ContainerBase(const ContainerBase&) = delete;
    ContainerBase& operator=(const ContainerBase&) = delete;
    ~ContainerBase() override;

    GameBase& Game() final { return game_; }
    ContainerBase& AsContainerBase() final { return *this; }
    ContainerPrototypeBase* Prototype() override = 0;
    ILogicContainerPrototypeContainerTypes ContainerType() final { return Prototype()->ContainerType(); }
    IGfxGameCreationUseCases UseCase() const final { return useCase_; }
    virtual PermissionsBaseImpl& Permissions() = 0;
    RemoteController& RemoteControl() { return remoteControl_; }
    IContainerSize& ContainerSize() final { return *size_; }
    int DefaultSortingRank() final { return Prototype()->DefaultSortingRank(); }
    bool HasReachedLevel(int level);

    std::string GivenName() const final;
    IObservableObject<std::string>& GivenNameObservable() final;
    IGivenNamedWritableSetGivenNameResults SetGivenName(const std::string& name) final;

    // The game hears of it first, then the item lists, and the twin: first when it ends, last when it starts.
    void WorkOnContainer() override;
    void StopWorkingOnContainer() override;
    void DestroyContainer() override;
    void PlayGame() override;
    void StopPlayingGame() override;
    void InfrequentGameLoop() override;
    void DestroyGame() override;
    void TimeProgressedGame(const ITimeProgressedGameInfo& info, GameBase* game) override; // the items only

    // The context is that of the collection.
    Result<SellResults> Sell(ISellableBaseIContext& context) final { return context.SellCallback(this); }
    Result<SellResults> CanSell(ISellableBaseIContext& context) final { return context.CanSellCallback(this); }
    Result<BuyResults> Buy(IBuyableBaseIContext& context) final { return context.BuyCallback(this); }
    Result<BuyResults> CanBuy(IBuyableBaseIContext& context) final { return context.CanBuyCallback(this); }
    // Of the container alone. Kinds with a worth of their own, and that of their content, override these.
    SimpleMonetaryValueStructBased GetPriceSell(bool considerSkills, const ISellableBaseIContextBase& context) override;
    int GetGamePointsSell(bool considerSkills, const ISellableBaseIContextBase& context) override;
    int GetBubblesSell(bool, const ISellableBaseIContextBase&) override { return 0; }
    SimpleMonetaryValueStructBased GetPriceBuy(const IBuyableBaseIContextBase& context) override;
    int GetGamePointsBuy(bool considerSkills, const IBuyableBaseIContextBase& context) override;
    int GetBubblesBuy(bool considerSkills, const IBuyableBaseIContextBase& context) override;

    // By the twin, where the container allows it.
    bool Move(const IMoveSpecification& specification) final;
    bool Zoom(const IZoomSpecification& specification) final;
    bool Rotate(const IRotateSpecification& specification) final;

    Result<GetScreenshotResults> CanGetScreenshot(ScreenshotUseCases useCase) override;
    std::shared_ptr<IDelayedValue<Result<GetScreenshotResults, std::shared_ptr<IScreenshot>>>>
    GetScreenshotDelayed(ScreenshotUseCases useCase, bool isSharing,
                         const std::optional<platform::Rect>& screenRect) final;

    // Only this container moves on in time. The caller has been paid, except for a free warp.
    bool TimeWarp(int seconds, ITimeWarpableContainerOptions option) final;
    IObservableObject<int32_t>& FreeTimeWarpsLeft() final;

protected:
    ContainerBase(GameBase& game, IGfxGameCreationUseCases useCase);

    static constexpr int32_t LargestSide = 32; // of a tank that the game sells, in 5 cm

    // Steps of Init. A size that no such container can have is replaced by the second one.
    void SetContainerSize(const SimpleContainerSizeStructBased& size, const SimpleContainerSizeStructBased& otherwise);
    // Without a name the game draws one that `alreadyExists` doesn't know.
    void InitGivenName(const std::optional<std::string>& name, const Func<bool, std::string>& alreadyExists, int count);
    // From now on the list receives the container's calls and its time, after those that were added before.
    template <class TList>
    void AddItemList(TList& list) {
        itemLists_.push_back({&list, &list});
    }

    // The parts of StopWorkingOnContainer.
    void TellGameOfStop();
    void TellItemLists(void (ILifeCycleCallbacksContainer::*call)());
    void TellItemLists(void (ILifeCycleCallbacksGame<ContainerBase>::*call)());

private:
    struct ItemList {
        ILifeCycleCallbacksContainer* WithContainer;
        ILifeCycleCallbacksGame<ContainerBase>* WithGame;
    };

    GivenNameHelper& NameHelper() const;

    GameBase& game_;
    const IGfxGameCreationUseCases useCase_;
    RemoteController remoteControl_;
    std::unique_ptr<IContainerSize> size_;
    mutable std::unique_ptr<GivenNameHelper> givenName_; // made at first use: its kind is the container's to tell
    std::vector<ItemList> itemLists_;
};

} // namespace kt7
