#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <vector>

namespace kt7 {

class AllowedInputObjectBlocking;
class ContainerBase;
class DivingControls;
class GameBase;
class HudControl;
class MissionControls;
class TankControls;
class UIFunds;
class UIPoints;

// The controls over every container: funds and points, the way to the windows, and what there is to do here.
class PlainHudUI final : public ComponentExtensionBase {
public:
    platform::Ref<UIFunds> UIFundsCoins, UIFundsDiamonds;
    platform::Ref<kt7::UIPoints> UIPoints;
    platform::Ref<platform::SceneObject> Money, Ways; // hidden in missions, and under water
    platform::Ref<HudControl> Menu, Missions, Shop;
    platform::Ref<TankControls> Tank;
    platform::Ref<DivingControls> Diving;
    platform::Ref<MissionControls> Mission;

    PlainHudUI();
    ~PlainHudUI() override;

    void Reconfigure(const std::shared_ptr<GameBase>& gameOrNull);
    void OnFrame() override;
    static void Describe(platform::Fields<PlainHudUI>& fields);

protected:
    void DestroyInternal() override;

private:
    void ListenToContainer(bool listen);
    void OnContainerChanged(const std::shared_ptr<ContainerBase>& container);

    std::shared_ptr<GameBase> game_;
    double countsAgainAt_ = 0;                                          // seconds since start-up
    std::vector<std::unique_ptr<AllowedInputObjectBlocking>> blockers_; // of the money
};

} // namespace kt7
