#pragma once

#include "ui/huds/TankHud.h"

namespace kt7 {

class CreatureMarkers;
class HudFold;

// Over an aquarium at rest, and while the player feeds or knocks. Of others' tanks it shows only what one can look at.
class HudAquariumView final : public TankHud {
public:
    platform::Ref<HudControl> ToggleEditCreatures, ToggleEditDeco;            // at the left
    platform::Ref<HudControl> ButtonPhoto, ButtonChangeWater, ToggleFeedMode; // at the right
    platform::Ref<HudFold> More;                                              // beside feeding, with:
    platform::Ref<HudControl> ButtonTimeWarp, Toggle2D, ToggleDayNight, ToggleKnockMode, ButtonHide;
    platform::Ref<HudControl> ToggleShowDetailsFeedMode; // in its place while feeding
    platform::Ref<CreatureMarkers> Markers;              // who is hungry

    void BeforeBack() override;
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
};

// Over a nursery at rest.
class HudNurseryDefault final : public TankHud {
public:
    platform::Ref<HudControl> ToggleEditCreatures;
    platform::Ref<HudControl> ButtonTimeWarp;
    platform::Ref<HudFold> More;
    platform::Ref<HudControl> ButtonFilters, Toggle2D, ButtonHide;

    std::string_view Advice() override;
    static void Describe(platform::Fields<HudNurseryDefault>& fields);

protected:
    void BindTank() override;
};

} // namespace kt7
