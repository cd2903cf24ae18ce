#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <string>

namespace kt7 {

class ColoredProgressV2;
class ExtendedImageAndTextV2;
class GameBase;
class HudControl;
class IMainMission;
class IString;
class MainMissionEncapsulation;
class ThumbnailInUIV2;

// What a mission asks for, how much of it is done, and the time that is left. It ends a run whose time or energy is
// used up.
class MissionControls final : public ComponentExtensionBase {
public:
    platform::Ref<platform::SceneObject> Search, Eating; // one of them is shown
    platform::Ref<ThumbnailInUIV2> Sought;
    platform::Ref<ExtendedImageAndTextV2> Done, Time;
    platform::Ref<HudControl> Hints;
    platform::Ref<ColoredProgressV2> Energy;

    // Follows the mission that is played in that game.
    void Reconfigure(const std::shared_ptr<GameBase>& gameOrNull);

    void OnFrame() override;
    static void Describe(platform::Fields<MissionControls>& fields);

protected:
    void DestroyInternal() override { shown_ = nullptr; }

private:
    IMainMission* Current() const;
    void Show(IMainMission* missionOrNone);
    bool IsOver(bool anyWindowCloses);

    std::weak_ptr<GameBase> game_;
    std::shared_ptr<MainMissionEncapsulation> shown_;
    std::string done_, time_; // as they read now
};

} // namespace kt7
