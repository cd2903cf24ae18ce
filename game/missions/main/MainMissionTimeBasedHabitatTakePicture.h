#pragma once

#include "game/missions/main/MainMissionTimeBasedHabitat.h"
#include "platform/maths/Geometry.h"

namespace kt7 {

template <class T>
class IDelayedValue;
class CreaturePrototype;
class MainMissionTimeBasedHabitatTakePictureDefinition;
enum class IGfxMainMissionHabitatTakePicturePictureDefinitionPictureTypes : int32_t;

// Take a photo of one kind of creature, with a limited number of shots.
class MainMissionTimeBasedHabitatTakePicture final : public MainMissionTimeBasedHabitat {
public:
    MainMissionTimeBasedHabitatTakePicture(GameBase& game, const MainMissionTimeBasedCreationData& creationData,
                                           MainMissionTimeBasedHabitatTakePictureDefinition& definition,
                                           IMissionICallbacks* callbacks);
    ~MainMissionTimeBasedHabitatTakePicture() override;

    bool CanTakePicture();
    // Of the crosshair's part of the screen. No result when no photo was taken.
    std::shared_ptr<IDelayedValue<std::shared_ptr<HabitatTakePictureResult>>>
    TakePictureDelayed(const platform::Rect& screenRect);
    std::shared_ptr<HabitatTakePictureResult> LastSuccessfulShot();

    // Shots whose rating is still on its way count too.
    int CurrentShotCount();
    int AllowedShotCount();
    int ShotsUnderWay(); // while there are any, a run neither ends nor is lost
    int ShotsLeft() { return AllowedShotCount() - CurrentShotCount(); }
    int AdditionalAllowedShotCountOnPurchase();
    std::shared_ptr<CreaturePrototype> RequiredCreaturePrototype(); // none when the content lost it
    // From which side. Nothing asks for it so far.
    IGfxMainMissionHabitatTakePicturePictureDefinitionPictureTypes PictureType();

protected:
    std::shared_ptr<MainMissionBaseRuntimeData> CreateNewRuntimeData() override;
    void BuyContinueInternal() override;

private:
    class Run;

    Run& TheRun();

    MainMissionTimeBasedHabitatTakePictureDefinition& definition_;
};

} // namespace kt7
