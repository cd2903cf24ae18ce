#pragma once

#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIVariousLogic.h"
#include "contracts/windows/WindowsData.h"
#include "core/managers/ManagerBase.h"

#include <memory>

namespace kt7 {

enum class GameGfxDisplayModes : int32_t;
enum class GameLightingModes : int32_t;
enum class GameUIModes : int32_t;
class GameBase;

// Raises events for what the game reports, as VariousLogicImpl does in the full game.
class VariousLogicStandIn final : public IGameSessionManagerIVariousLogic {
public:
    explicit VariousLogicStandIn(const IManager& owner) : owner_(owner) {}

    void SetGame(GameBase* game) { game_ = game; }

    void HandleBubblesBankFull() override;
    void HandleCreatureCaughtInHabitatMission(const HabitatMissionCatchResult& result) override;
    void HandleCreatureCaughtInHabitat(const CatchCreatureResult& result) override;
    void HandleGarbageCleanedInHabitat(const HabitatMissionCleanResult& result) override;
    void HandleGarbageCleanedInHabitat(const CleanGarbageResult& result) override;
    void HandleEatenMyselfInMiniGame(const MiniGameContainerMissionEatenMyselfResult& result) override;
    void HandleCreatureEatenInMiniGame(const MiniGameContainerMissionEatResult& result) override;
    void HandleAutoLookupNetworkBackups(const Action<ICloudBackupableLookupResult>& onLookedUp) override;
    void HandleLargeBackgroundEarnings(const BackgroundEarningsInfo& earnings) override;
    void HandleDayChanged(int32_t daysPlayedZeroBased) override;
    void CollectNotifications(std::vector<std::shared_ptr<INotificationAbstraction>>& notifications) override;

private:
    template <class T>
    void Raise(const char* event, const T& value) const;

    const IManager& owner_;
    GameBase* game_ = nullptr;
};

// A session without UI: no window opens, and each container is shown in its default mode.
class GameSessionManagerStandIn : public ManagerBase<IGameSessionManager> {
public:
    GameSessionManagerStandIn();
    ~GameSessionManagerStandIn() override;

    bool IsWindowOpen = false; // only tests set it

    // Change the mode, as a button of the UI would. For tests.
    void Request(GameUIModes mode);
    void Request(GameGfxDisplayModes mode);
    void Request(GameLightingModes mode);

    void PlayGame(IGame& game) override;
    void StopPlayingGame(IGame& game) override;
    void WorkOnContainer(ContainerBase& container) override;
    void StopWorkingOnContainer(ContainerBase& container) override;

    IGameSessionManagerIUIData& UIData() override;
    VariousLogicStandIn& VariousLogic() override { return variousLogic_; }
    WindowsData& WindowData() override { return windowsData_; }

    IListOfCallbacks<Decoration>& ListOfDecorationsCallbacksForCurrentContainer() override;
    IListOfCallbacks<Creature>& ListOfCreaturesCallbacksForCurrentContainer() override;
    IListOfCallbacks<Background>& ListOfBackgroundsCallbacksForCurrentContainer() override;
    IListOfCallbacks<Light>& ListOfLightsCallbacksForCurrentContainer() override;
    IListOfCallbacks<Gravel>& ListOfGravelsCallbacksForCurrentContainer() override;
    IListOfCallbacks<Scattered>& ListOfScatteredsCallbacksForCurrentContainer() override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    class UIDataStandIn;

    VariousLogicStandIn variousLogic_{*this};
    WindowsData windowsData_;
    std::unique_ptr<UIDataStandIn> uiData_;
};

} // namespace kt7
