#pragma once

#include <cstdint>
#include <memory>

namespace kt7 {

class GfxGameReal;
class IGfxMainMissionHabitatCatchDefinition;
class IGfxMainMissionHabitatCleanDefinition;
class IGfxMainMissionMiniGameContainerEatDefinition;
class IGfxMainMissionTimeBasedHabitatTakePictureDefinition;
class MainMissionTimeBasedDefinition;
enum class IMainMissionTimeBasedTimeBasedTypes : int32_t;

// Create the career's missions in habitats and in "Eat or be eaten". The missions must be destroyed before `game`.
std::shared_ptr<IGfxMainMissionHabitatCleanDefinition> MakeCleanMission(GfxGameReal& game);
std::shared_ptr<IGfxMainMissionHabitatCatchDefinition> MakeCatchMission(GfxGameReal& game);
std::shared_ptr<IGfxMainMissionTimeBasedHabitatTakePictureDefinition> MakePhotoMission(GfxGameReal& game);
std::unique_ptr<MainMissionTimeBasedDefinition> MakeHabitatMission(GfxGameReal& game,
                                                                   IMainMissionTimeBasedTimeBasedTypes type);
std::shared_ptr<IGfxMainMissionMiniGameContainerEatDefinition> MakeEatMission(GfxGameReal& game);

} // namespace kt7
