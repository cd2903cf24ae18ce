#pragma once

#include "ui/windows/PlainContent.h"

#include <memory>

namespace kt7 {

class IUIContext;
class MainMissionEncapsulation;
class MainMissionItemEncapsulationStageBasedMiniGameContainerEatCreature;

// Plain windows of the main missions.
namespace PlainMissions {

// A run that is won or lost, for its window.
struct EndOfRun {
    std::shared_ptr<MainMissionEncapsulation> Mission;
    PlainContent::Text Reason = {};                          // why it was lost; none: as the mission tells
    std::shared_ptr<bool> GoesOn = std::make_shared<bool>(); // once the player has paid for more
};

PlainContent Start(const std::shared_ptr<MainMissionEncapsulation>& mission, bool isRunning, const IUIContext& ui);
// Before each stage of the fish eater.
PlainContent GetReady(MainMissionItemEncapsulationStageBasedMiniGameContainerEatCreature& eater, const IUIContext& ui);
// Books the run once it is seen. Going on costs money or an advert; leaving ends the mission.
PlainContent End(const EndOfRun& end, const IUIContext& ui);

} // namespace PlainMissions

} // namespace kt7
