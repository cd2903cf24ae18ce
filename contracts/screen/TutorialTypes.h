#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// The steps of the tutorial. Saved: no value may be renumbered or used again, and retired ones keep their names.
PLATFORM_ENUM(TutorialTypes, int32_t, None, EnterAquariumList, AddFirstAquarium, BuyFirstAquarium,
              REMOVED_MoveAquariumInAllDirections, ZoomAquariumInAllDirections, RotateAquariumOrNurseryInAllDirections,
              EnterEditFishMode, OpenFishShop, Buy10Fish, LeaveFishShop, REMOVED_WellDoneMoving, WellDoneRotating,
              WellDoneZooming, Bought10Fish, REMOVED_ToggleAdditionalFishInfos, REMOVED_SelectFish,
              REMOVED_OpenFishInfo, REMOVED_CloseFishInfo, UNUSED_ExitEditFishMode, EnterFeedMode, FeedMode,
              FishCam2DMode, REMOVED_EnterNurseryList, REMOVED_AddNursery, REMOVED_BuyNursery,
              REMOVED_EnterAquariumList2, REMOVED_EnterFishList, REMOVED_OpenFishInfo2, REMOVED_BreedFish1,
              REMOVED_NavigateFish, REMOVED_BreedFish2, REMOVED_CloseFishInfo2, REMOVED_BredFishInfo, SellAllFish,
              SoldAllFish_NowBeforeSellAllFish, REMOVED_CloseFishList, REMOVED_GoBackToMainMenu,
              REMOVED_EnterGravelMode, ChangeGravel_IsFinishedInExtraCode, REMOVED_EnterBackgroundMode, SetBackground,
              UnlockBackground, UnlockedBackground, EnterDecoShop, BuyDeco, REMOVED_BuyDecoSelectStyle,
              REMOVED_MoveDeco2D_EnabledInExtraCode, EnterRotateDecoMode, RotateDeco, REMOVED_UnselectDeco,
              REMOVED_SelectDeco, EnlargeDeco_IsFinishedInExtraCode, REMOVED_DecoTutorialDone, REMOVED_ExitAquariumView,
              BasicsDone, LevelUp, HabitatRotate, HabitatMove, MissionCatch1, MissionClean1, MissionPicture1,
              FeatureSaltwater, FeaturePersonalize, FeatureRecolor, FeatureBigFish, FeatureLights, FeatureScattered,
              FeatureXBreed, FeatureShallowHabitat, MissionCatch2, MissionClean2, MissionPicture2, MissionsAvailable,
              MainMissionsLater_IsFinishedInExtraCode, DailyMissions, FeatureDiscoveries,
              GalleryTanks_EnabledInExtraCode, Collection_EnabledInExtraCode, MissionAquascape1, MissionAquascape2,
              ScatteredMode, ScatteredModeEnablePaint, ScatteredModePaint, ScatteredModePaintingDone,
              ScatteredModeEnableErase, ScatteredModeErase, ScatteredModeEraseDone, EquipmentFilters, LargerFish1,
              LargerFish2, FeatureSaltwaterFreeTank, Discoveries_EnabledInExtraCode, Notifications_ArbitraryAction,
              Notifications_ArbitraryActionAgain, REMOVED_BeautyValue, BuyDecorationForBeauty, EnterEditFishMode2,
              EnterTimeWarp, TimeWarp, TimeWarpClose, FeaturePersonalizeInfo, FeatureRecolorInfo,
              FeatureBigFishInfo_EnabledInExtraCode, FeatureXBreedInfo, FeatureShallowHabitatInfo_EnabledInExtraCode,
              FeatureJellywater, MoveDeco3D_EnabledInExtraCode = 109, Deco3DTutorialDone, ThreeDMode,
              SkillLargerTank = 128, MissionEat1, MissionEat2, MissionEat3, MissionEat4, AutomaticGamePoints)

// Marks on buttons that lead to something new. Saved.
PLATFORM_ENUM(TutorialHighlightTypes, int32_t, None, FeatureSaltwater_IsFinishedInExtraCode, FeatureRecolor,
              FeaturePersonalize, FeaturesBigFish_IsFinishedInExtraCode, FeaturesLights, FeatureScattered,
              FeatureXBreed, FeatureShallowHabitat_IsFinishedInExtraCode, FeatureDiscoveries_IsFinishedInExtraCode,
              FeatureCollection_IsFinishedInExtraCode, FirstGalleryTank_IsFinishedAndShownInExtraCode,
              FeatureGravel_IsFinishedInExtraCode, FeatureBackground_IsFinishedInExtraCode,
              FeatureDeco_IsFinishedInExtraCode, FeatureJelly_IsFinishedInExtraCode)

// InternalOnlyArbitraryAction shows no panel: it runs an action and is finished.
PLATFORM_ENUM(TutorialStyles, int32_t, TwoTexts, InfoMessage, InternalOnlyArbitraryAction)

// The gestures that reach the game's scene while a step is shown.
struct TutorialInputHandling {
    bool AllowTap = false;
    bool AllowDoubleTap = false;
    bool AllowOneDown = false;
    bool AllowTwoDown = false;

    static constexpr TutorialInputHandling AllowAll() { return {true, true, true, true}; }
    static constexpr TutorialInputHandling AllowTouch() { return {false, false, true, true}; }
    static constexpr TutorialInputHandling AllowNone() { return {}; }

    bool operator==(const TutorialInputHandling&) const = default;
};

} // namespace kt7
