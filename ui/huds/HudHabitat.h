#pragma once

#include "ui/huds/DivingHud.h"

#include <string>

namespace kt7 {

class ColoredProgressV2;
class Habitat;
class MainMissionEncapsulation;
class ThumbnailInUIV2;

// HUD of a dive without a mission: the player swims, takes photos or catches creatures.
class HudHabitat final : public HabitatHud {
public:
    platform::Ref<platform::RectTransform> Modes; // holds the three buttons that follow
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
    void AdviseToThrowBait(const std::shared_ptr<Habitat>& sea);
    void OnPlayerMoved(const std::shared_ptr<ContainerBase>& to);

    int shownWait_ = -1;                     // seconds until the next bait
    std::weak_ptr<ContainerBase> advisedIn_; // where the player was told about bait; null after he has left
};

// HUD of a mission in a habitat: shows what to look for, the progress and the time left.
class HudHabitatMission final : public HabitatHud {
public:
    platform::Ref<platform::RectTransform> Task; // holds picture, count and time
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
    std::string done_, time_; // the texts that are shown
};

// HUD of the mini game in which the player's fish eats others.
class HudMiniGameContainerMissionEat final : public DivingHud {
public:
    platform::Ref<ColoredProgressV2> EnergyProgress;

    void OnFrame() override;
    static void Describe(platform::Fields<HudMiniGameContainerMissionEat>& fields);

protected:
    void Bind(const std::shared_ptr<ContainerBase>& place) override;
};

} // namespace kt7
