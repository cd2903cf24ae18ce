#pragma once

#include "ui/huds/TankHud.h"

namespace kt7 {

class ChosenMark;
class Creature;
class CreatureMarkers;
class HudFold;

// HUD of an aquarium that isn't being edited.
class HudAquariumView final : public TankHud {
public:
    platform::Ref<HudToggle> ToggleEditCreatures, ToggleEditDeco; // at the left edge
    platform::Ref<HudButton> ButtonPhoto, ButtonChangeWater;      // at the right edge, above ToggleFeedMode
    platform::Ref<HudToggle> ToggleFeedMode;
    platform::Ref<HudFold> More; // beside ToggleFeedMode; unfolds the five controls that follow
    platform::Ref<HudButton> ButtonTimeWarp, ButtonHide;
    platform::Ref<HudToggle> Toggle2D, ToggleDayNight, ToggleKnockMode;
    platform::Ref<HudToggle> ToggleShowDetailsFeedMode; // replaces More while feeding
    platform::Ref<CreatureMarkers> Markers;             // over hungry creatures while feeding
    platform::Ref<ChosenMark> Touched;                  // shows the name of a tapped creature for a moment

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

// HUD of a nursery that isn't being edited.
class HudNurseryDefault final : public TankHud {
public:
    platform::Ref<HudToggle> ToggleEditCreatures;
    // While the nursery is empty, ButtonTimeWarp is hidden, and ButtonToTank is shown if the player has an aquarium.
    platform::Ref<HudButton> ButtonTimeWarp, ButtonToTank;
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
