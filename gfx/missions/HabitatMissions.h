#pragma once

#include <memory>

namespace kt7 {

class GfxGameReal;
class IGfxMainMissionHabitatCatchDefinition;
class IGfxMainMissionHabitatCleanDefinition;
class IGfxMainMissionMiniGameContainerEatDefinition;
class IGfxMainMissionTimeBasedHabitatTakePictureDefinition;

// The authored side of the career's main missions. They end before the game.
std::shared_ptr<IGfxMainMissionHabitatCleanDefinition> MakeCleanMission(GfxGameReal& game);
std::shared_ptr<IGfxMainMissionHabitatCatchDefinition> MakeCatchMission(GfxGameReal& game);
std::shared_ptr<IGfxMainMissionTimeBasedHabitatTakePictureDefinition> MakePhotoMission(GfxGameReal& game);
std::shared_ptr<IGfxMainMissionMiniGameContainerEatDefinition> MakeEatMission(GfxGameReal& game);

} // namespace kt7
