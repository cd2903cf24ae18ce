#pragma once

#include "ui/huds/DivingHud.h"

#include <string>

namespace kt7 {

class ColoredProgressV2;
class MainMissionEncapsulation;
class ThumbnailInUIV2;

// A free dive: swimming, taking photos and catching. What he has chosen becomes the action beside the right stick.
class HudHabitat final : public HabitatHud {
public:
    platform::Ref<platform::RectTransform> Modes; // above the action, with:
    platform::Ref<HudButton> ButtonBack;
    platform::Ref<HudToggle> TogglePhotoMode, ToggleCatchMode;
    platform::Ref<HudButton> ButtonFeed, ButtonShowCreatures; // below the map

    void OnFrame() override;
    static void Describe(platform::Fields<HudHabitat>& fields);

protected:
    void Bind(const std::shared_ptr<ContainerBase>& place) override;

private:
    void OnModeChanged(GameUIModes mode);
    void PlaceModes();

    int shownWait_ = -1; // seconds until the next bait
};

// A task in the sea: what is sought, how many, and how long still. How many photos are left stands below the camera:
// beside the fish it would read as how many of those.
class HudHabitatMission final : public HabitatHud {
public:
    platform::Ref<platform::RectTransform> Task; // with:
    platform::Ref<ThumbnailInUIV2> Sought;
    platform::Ref<TextReplacementV2> Done, TimeLeft;
    platform::Ref<HudButton> ButtonShowHints;

    void OnFrame() override;
    static void Describe(platform::Fields<HudHabitatMission>& fields);

protected:
    void Bind(const std::shared_ptr<ContainerBase>& place) override;
    void Free() override;

private:
    std::shared_ptr<MainMissionEncapsulation> mission_;
    std::string done_, time_; // as they read now
};

// The fish eater: one stick, and the energy that is left.
class HudMiniGameContainerMissionEat final : public DivingHud {
public:
    platform::Ref<ColoredProgressV2> EnergyProgress;

    void OnFrame() override;
    static void Describe(platform::Fields<HudMiniGameContainerMissionEat>& fields);

protected:
    void Bind(const std::shared_ptr<ContainerBase>& place) override;
};

} // namespace kt7
