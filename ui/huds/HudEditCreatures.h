#pragma once

#include "ui/huds/EditHud.h"

namespace kt7 {

class Creature;
class CreatureMarkers;
class EditCreatureEncapsulation;
class IContainerWithCreatures;
class ProgressIndicatorV2ISpecification;
class TextReplacementV2;
class TooltipProviderCreatureSizeClassesInfo;

class EditCreaturesHud : public EditHud {
public:
    platform::Ref<HudButton> ButtonTimeWarp;
    platform::Ref<HudToggle> ToggleShowDetails;
    platform::Ref<HudButton> ButtonSelectionMove;
    platform::Ref<CreatureMarkers> Markers;

    ~EditCreaturesHud() override;
    std::string_view Advice() override;
    static void Describe(platform::Fields<EditCreaturesHud>& fields);

protected:
    void BindTank() override;
    void Free() override;
    std::optional<ScreenPosition> WhereChosen() override;
    std::shared_ptr<const IString> NameOfChosen() override;
    void Unselect() override;
    void RefreshPrices() override;
    virtual void OnCreaturesChanged();
    // Returns what the progress bar above a creature shows.
    virtual std::shared_ptr<ProgressIndicatorV2ISpecification> MarkerOf(Creature& creature) = 0;
    virtual bool IsMarked(Creature&) { return true; }
    virtual bool CanSell(EditCreatureEncapsulation& chosen, IContainerWithCreatures& in) = 0;

    // Returns the facade of the selected creature, or null if no creature in the shown tank is selected.
    std::shared_ptr<EditCreatureEncapsulation> Selection();
    // Returns the logic of a button that works on whichever creature is selected when it is pressed.
    ButtonEncapsulationV2Callbacks
    OfChosen(void (*run)(EditCreatureEncapsulation& chosen, IContainerWithCreatures& in, const IUIContext& ui),
             bool (*can)(EditCreatureEncapsulation& chosen, IContainerWithCreatures& in));

private:
    void Sell();

    Priced sell_;
};

class HudAquariumEditCreature final : public EditCreaturesHud {
public:
    platform::Ref<HudButton> ButtonAdd;
    platform::Ref<HudToggle> ToggleFeedMode;
    platform::Ref<HudButton> ButtonSelectionRecolor, ButtonSelectionBreed;
    // Replaces ButtonSelectionBreed while the creature rests after breeding, if any nursery contains creatures.
    platform::Ref<HudButton> ButtonSelectionNursery;
    platform::Ref<TooltipProviderCreatureSizeClassesInfo> TooltipProviderUsedInfo;

    static void Describe(platform::Fields<HudAquariumEditCreature>& fields);

protected:
    void BindTank() override;
    void RefreshPrices() override;
    void OnCreaturesChanged() override;
    std::shared_ptr<ProgressIndicatorV2ISpecification> MarkerOf(Creature& creature) override;
    bool IsMarked(Creature& creature) override;
    bool CanSell(EditCreatureEncapsulation& chosen, IContainerWithCreatures& in) override;
    std::shared_ptr<IToggleEncapsulationV2Callbacks> NewLock() override;
    void OnLockChanged(bool isLocked) override;

private:
    std::shared_ptr<const IString> WhyNoEggs(); // why the selected creature can't breed now

    Priced breed_;
    bool explainsBreeding_ = false;
    int inNurseries_ = 0; // the number on ButtonSelectionNursery
};

class HudNurseryEditCreature final : public EditCreaturesHud {
public:
    platform::Ref<HudButton> ButtonMoveAll;
    platform::Ref<TextReplacementV2> CreaturesUsedEggs, CreaturesUsedJuveniles;

    static void Describe(platform::Fields<HudNurseryEditCreature>& fields);

protected:
    void BindTank() override;
    void OnCreaturesChanged() override;
    std::shared_ptr<ProgressIndicatorV2ISpecification> MarkerOf(Creature& creature) override;
    // The sell button stays enabled: if the creature can't be sold, the player is told why when he tries.
    bool CanSell(EditCreatureEncapsulation&, IContainerWithCreatures&) override { return true; }
};

} // namespace kt7
