#pragma once

#include "platform/scene/Ref.h"
#include "ui/huds/Hud.h"

namespace kt7 {

class EditAquariumEncapsulation;
class EditNurseryOrAquariumEncapsulation;
class GameSettingsBase;
class HudButton;
class HudToggle;
class IContainerWithCreatures;

// The column of edit modes, the present one lit. What the player hasn't learnt yet is grey.
class HudAquariumCommon final : public ComponentExtensionBase {
public:
    platform::Ref<HudToggle> ToggleEditCreatures, ToggleEditDeco, ToggleEditGravel, ToggleEditBackground,
        ToggleEditScattered, ToggleEditLight;

    void Reconfigure(const Func<std::shared_ptr<IToggleEncapsulationV2Callbacks>, GameUIModes>& toggleOf, bool isRound);
    void ShowLocks(GameBase& game); // which say when they open
    static void Describe(platform::Fields<HudAquariumCommon>& fields);
};

// What the HUDs of tanks and nurseries share.
class TankHud : public Hud {
public:
    platform::Ref<HudAquariumCommon> Commons; // only over an aquarium that is edited

    ~TankHud() override;
    static void Describe(platform::Fields<TankHud>& fields);

protected:
    using AquariumFacade = EditAquariumEncapsulation;
    using TankFacade = EditNurseryOrAquariumEncapsulation;

    void Bind(const std::shared_ptr<ContainerBase>& place) final;
    void Free() override;
    virtual void BindTank() = 0; // one of them is shown

    // None while hidden, or when it is of another kind.
    const std::shared_ptr<AquariumFacade>& ShownAquarium() const { return aquarium_; }
    const std::shared_ptr<TankFacade>& ShownTank() const { return tank_; }
    IContainerWithCreatures* Creatures() const;
    bool IsRound() const;

    // Buttons for what is shown when they are pressed.
    ButtonEncapsulationV2Callbacks Of(void (*run)(AquariumFacade& tank, const IUIContext& ui),
                                      bool (*can)(AquariumFacade& tank));
    ButtonEncapsulationV2Callbacks Of(void (*run)(TankFacade& tank, const IUIContext& ui),
                                      bool (*can)(TankFacade& tank));
    // A switch among the settings of the game.
    std::shared_ptr<IToggleEncapsulationV2Callbacks>
    SwitchOf(IToggleEncapsulationV2Callbacks& (GameSettingsBase::*setting)(), const Action<>& onChanged);

    void ConfigureTimeWarp(HudButton& button); // it glows while somebody has to grow, and it costs nothing
    void ConfigureFeeding(HudToggle& toggle);  // with the number of hungry ones
    void ConfigureHiding(HudButton& button);   // all controls, until the player wants them back

private:
    bool IsTimeWarpAdvised();

    std::shared_ptr<TankFacade> tank_;
    std::shared_ptr<AquariumFacade> aquarium_; // the same, if it is one
};

} // namespace kt7
