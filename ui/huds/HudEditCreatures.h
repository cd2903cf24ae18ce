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

// Over the creatures of a tank or a nursery, to look after each of them.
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
    // What the bar over each says.
    virtual std::shared_ptr<ProgressIndicatorV2ISpecification> MarkerOf(Creature& creature) = 0;
    virtual bool IsMarked(Creature&) { return true; }
    virtual bool CanSell(EditCreatureEncapsulation& chosen, IContainerWithCreatures& in) = 0;

    // None when nothing is chosen, or it doesn't live here.
    std::shared_ptr<EditCreatureEncapsulation> Selection();
    // For the creature that is chosen when it is pressed.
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
    platform::Ref<HudButton> ButtonSelectionNursery;                               // after breeding in its place
    platform::Ref<TooltipProviderCreatureSizeClassesInfo> TooltipProviderUsedInfo; // small, medium, large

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
    std::shared_ptr<const IString> WhyNoEggs(); // of the chosen one

    Priced breed_;
    bool explainsBreeding_ = false;
    int littleOnes_ = 0; // shown on the way to them
};

// The little ones, and the eggs that one waits for.
class HudNurseryEditCreature final : public EditCreaturesHud {
public:
    platform::Ref<HudButton> ButtonMoveAll;
    platform::Ref<TextReplacementV2> CreaturesUsedEggs, CreaturesUsedJuveniles;

    static void Describe(platform::Fields<HudNurseryEditCreature>& fields);

protected:
    void BindTank() override;
    void OnCreaturesChanged() override;
    std::shared_ptr<ProgressIndicatorV2ISpecification> MarkerOf(Creature& creature) override;
    bool CanSell(EditCreatureEncapsulation&, IContainerWithCreatures&) override { return true; } // a refusal says why
};

} // namespace kt7
