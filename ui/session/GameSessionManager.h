#pragma once

#include "contracts/managers/IGameSessionManager.h"
#include "contracts/screen/IInputHandler.h"
#include "contracts/windows/WindowsData.h"
#include "core/managers/ManagerBase.h"
#include "ui/session/EditModes.h"
#include "ui/session/VariousLogic.h"

#include <memory>

namespace kt7 {

// State of the UI for the running game, such as modes and selections. Taps and movements that no part of the UI handles
// arrive here, and are passed on to the current mode or the HUD.
class GameSessionManager final : public ManagerBase<IGameSessionManager>, public IInputHandler, public INoInputHandler {
public:
    GameSessionManager();
    ~GameSessionManager() override;

    void PlayGame(IGame& game) override;
    void StopPlayingGame(IGame& game) override;
    // Not needed, as the session asks the game for the shown container.
    void StopWorkingOnContainer(ContainerBase&) override {}
    void WorkOnContainer(ContainerBase&) override {}

    IGameSessionManagerIUIData& UIData() override;
    VariousLogicImpl& VariousLogic() override;
    WindowsData& WindowData() override { return windowsData_; }

    IListOfCallbacks<Decoration>& ListOfDecorationsCallbacksForCurrentContainer() override;
    IListOfCallbacks<Creature>& ListOfCreaturesCallbacksForCurrentContainer() override;
    IListOfCallbacks<Background>& ListOfBackgroundsCallbacksForCurrentContainer() override;
    IListOfCallbacks<Light>& ListOfLightsCallbacksForCurrentContainer() override;
    IListOfCallbacks<Gravel>& ListOfGravelsCallbacksForCurrentContainer() override;
    IListOfCallbacks<Scattered>& ListOfScatteredsCallbacksForCurrentContainer() override;

    IInputHandlerHandleTapResults HandleDoubleTap(platform::Vector2 position, IInputManagerTapSources source) override;
    IInputHandlerHandleTapResults HandleTap(platform::Vector2 position, IInputManagerTapSources source) override;
    IInputHandlerHandleOneDownMovementResults
    HandleOneDownMovement(const OneDownMovementInfoWithDelta& movement) override;
    IInputHandlerHandleTwoDownMovementResults
    HandleTwoDownMovement(const TwoDownMovementInfoWithDelta& movement) override;
    bool IgnoreMinFingerMovementNeededOneFinger() override;
    bool IgnoreMinFingerMovementNeededTwoFingers() override { return false; }
    void HandleNoInput() override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    class UIDataImpl;

    void OnFrame();
    void OnInteraction(); // after each tap and movement

    std::unique_ptr<IUIContext> uiContext_;
    std::unique_ptr<SessionContext> context_;
    std::unique_ptr<UIDataImpl> uiData_;
    std::unique_ptr<VariousLogicImpl> variousLogic_;
    WindowsData windowsData_;
};

} // namespace kt7
