#pragma once

#include "contracts/screen/IHudManager.h"
#include "core/managers/ManagerBase.h"
#include "platform/maths/Geometry.h"

#include <memory>
#include <optional>

namespace kt7 {

class ContainerBase;
class GameBase;

// Moves, zooms and turns the shown container, opens each new one in its own mode, and tells which controls belong to
// that.
class HudManagerBase : public ManagerBase<IHudManager> {
public:
    HudManagerBase();
    ~HudManagerBase() override;

    void PlayGame(IGame& game) override;
    void StopPlayingGame(IGame& game) override;
    IObservableObject<HudTypes>& CurrentHud() override;
    IInputHandlerHandleOneDownMovementResults
    HandleOneDownMovement(const OneDownMovementInfoWithDelta& movement) override;
    IInputHandlerHandleTwoDownMovementResults
    HandleTwoDownMovement(const TwoDownMovementInfoWithDelta& movement) override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

    GameBase* Game() const { return game_; }
    // Whether there are such controls.
    virtual bool Has(HudTypes) { return true; }
    // After each change of mode, place or game.
    virtual void Refresh() {}

private:
    std::shared_ptr<ContainerBase> Moved(); // none while a window is open, or it is being built
    platform::Rect Screen() const;
    void OnContainerChanged(const std::shared_ptr<ContainerBase>& container);
    void OnModeChanged();

    GameBase* game_ = nullptr;
    std::optional<platform::Vector2> lastStart_; // of a movement that has gone far enough
    std::unique_ptr<IWritableObservableObject<HudTypes>> currentHud_;
};

} // namespace kt7
