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

// The column of toggles for the edit modes of an aquarium.
class HudAquariumCommon final : public ComponentExtensionBase {
public:
    platform::Ref<HudToggle> ToggleEditCreatures, ToggleEditDeco, ToggleEditGravel, ToggleEditBackground,
        ToggleEditScattered, ToggleEditLight;

    void Reconfigure(const Func<std::shared_ptr<IToggleEncapsulationV2Callbacks>, GameUIModes>& toggleOf, bool isRound);
    void ShowLocks(GameBase& game); // a tap on a locked one tells the level that it needs
    static void Describe(platform::Fields<HudAquariumCommon>& fields);
};

// Base of the HUDs of aquariums and nurseries.
class TankHud : public Hud {
public:
    platform::Ref<HudAquariumCommon> Commons; // null, except in HUDs that edit one of the player's aquariums

    ~TankHud() override;
    static void Describe(platform::Fields<TankHud>& fields);

protected:
    using AquariumFacade = EditAquariumEncapsulation;
    using TankFacade = EditNurseryOrAquariumEncapsulation;

    void Bind(const std::shared_ptr<ContainerBase>& place) final;
    void Free() override;
    virtual void BindTank() = 0; // called while an aquarium or a nursery is shown

    // The first three return null while the HUD is hidden, or if the place is of another type.
    const std::shared_ptr<AquariumFacade>& ShownAquarium() const { return aquarium_; }
    const std::shared_ptr<TankFacade>& ShownTank() const { return tank_; }
    IContainerWithCreatures* Creatures() const;
    bool IsRound() const;

    // Return the logic of a button that works on the tank that is shown when it is pressed.
    ButtonEncapsulationV2Callbacks Of(void (*run)(AquariumFacade& tank, const IUIContext& ui),
                                      bool (*can)(AquariumFacade& tank));
    ButtonEncapsulationV2Callbacks Of(void (*run)(TankFacade& tank, const IUIContext& ui),
                                      bool (*can)(TankFacade& tank));
    // Returns a toggle for one of the game's settings.
    std::shared_ptr<IToggleEncapsulationV2Callbacks>
    SwitchOf(IToggleEncapsulationV2Callbacks& (GameSettingsBase::*setting)(), const Action<>& onChanged);

    void ConfigureTimeWarp(HudButton& button);
    void ConfigureFeeding(HudToggle& toggle); // its badge counts the hungry creatures
    void ConfigureHiding(HudButton& button);  // hides all controls until the player wants them back

private:
    bool IsTimeWarpAdvised();

    std::shared_ptr<TankFacade> tank_;
    std::shared_ptr<AquariumFacade> aquarium_; // tank_, if it is an aquarium
};

} // namespace kt7
