#pragma once

#include "ui/huds/TankHud.h"

namespace kt7 {

class ChosenMark;
class Creature;
class CreatureMarkers;
class HudFold;

// Over an aquarium at rest, and while the player feeds or knocks. Of others' tanks it shows only what one can look at.
class HudAquariumView final : public TankHud {
public:
    platform::Ref<HudToggle> ToggleEditCreatures, ToggleEditDeco; // at the left
    platform::Ref<HudButton> ButtonPhoto, ButtonChangeWater;      // at the right, over:
    platform::Ref<HudToggle> ToggleFeedMode;
    platform::Ref<HudFold> More; // beside feeding, with:
    platform::Ref<HudButton> ButtonTimeWarp, ButtonHide;
    platform::Ref<HudToggle> Toggle2D, ToggleDayNight, ToggleKnockMode;
    platform::Ref<HudToggle> ToggleShowDetailsFeedMode; // in its place while feeding
    platform::Ref<CreatureMarkers> Markers;             // who is hungry
    platform::Ref<ChosenMark> Touched;                  // its name, for a moment

    void BeforeBack() override;
    bool HandleTap(platform::Vector2 position) override;
    void OnFrame() override;
    std::string_view Advice() override;
    static void Describe(platform::Fields<HudAquariumView>& fields);

protected:
    void BindTank() override;
    void Free() override;

private:
    bool IsMode(GameUIModes mode);
    void OnModeChanged();
    void OnCreaturesChanged();
    bool OnlyOthersThanFishEat();

    std::weak_ptr<Creature> touched_;
    double touchedAt_ = 0; // seconds since start-up
};

// Over a nursery at rest.
class HudNurseryDefault final : public TankHud {
public:
    platform::Ref<HudToggle> ToggleEditCreatures;
    platform::Ref<HudButton> ButtonTimeWarp, ButtonToTank; // the latter while nobody lives here: where one breeds
    platform::Ref<HudFold> More;
    platform::Ref<HudButton> ButtonFilters, ButtonHide;
    platform::Ref<HudToggle> Toggle2D;

    std::string_view Advice() override;
    static void Describe(platform::Fields<HudNurseryDefault>& fields);

protected:
    void BindTank() override;

private:
    void GoToTank();
};

} // namespace kt7
