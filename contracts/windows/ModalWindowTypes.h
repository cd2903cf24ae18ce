#pragma once

#include "core/persistence/SavedEnum.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

SAVED_ENUM(ModalWindowTypes, int32_t, None = 0, TextOnlyPartialScreen = 1, AddAquarium = 2, DetailedAquariumList = 3,
           PersonalizeCreature = 4, BuyCreatureAquarium = 5, CreaturePrototypeInfoBreedLab = 6, RecolorCreature = 7,
           Settings = 8, MainMenu = 9, Lab = 10, CreaturePrototypeInfoGeneral = 11, CreaturesInAquarium = 12,
           CreatureInfoAquarium = 13, AddNursery = 14, TextOnlyPartialScreenWithFish = 15, CreaturesInNursery = 16,
           CreatureInfoNursery = 17, SelectAquariumOrHabitatList = 18, EquipmentFilters = 19, Shop = 20,
           PleaseWait = 21, ShopSimple = 22, LevelUp = 23, BuyDecoration = 24, DecorationPrototypeInfo = 25,
           DecorationsInAquarium = 26, DecorationInfoAquarium = 27, BuyBackground = 28, BuyGravel = 29,
           BuyScattered = 30, BuyLight = 31, TextOnlyPartialScreenWithToggle = 32, SelectCreaturePrototype = 33,
           BreedLab = 34, SelectCreaturesFromAllAquariumsList = 35, SelectColor = 36, SelectStickerPrototype = 37,
           DetailedHabitatList = 38, CreaturesInHabitat = 39, CreatureInfoHabitat = 40, ItemsInStorage = 41,
           UNUSED_StorageItemInfo = 42, PauseStandard = 43, HabitatControls = 44, MissionsAchievements = 45,
           DetailedSkillList = 46, MissionTakePictureInfoOrStart = 47, Missions = 48,
           CreaturePrototypeInfoCollectionJustBred = 49, CreaturePrototypeInfoCollectionBredBefore = 50,
           CreaturePrototypeInfoCollectionMission = 51, AquascapeMissionBuyDecoration = 52, CreatureInfoBasicOnly = 53,
           CreaturePrototypeInfoGeneralCrossed = 54, BubblesBank = 55, PauseMission = 56,
           MissionTakePictureEndLost = 57, MissionTakePictureTaken = 58, MissionCatchCreatureInfoOrStart = 59,
           UNUSED_MonetaryValueConfirmationBuy = 60, MissionCatchCreatureEndWon = 61,
           MissionCleanGarbageInfoOrStart = 62, MissionCleanGarbageEndWon = 63,
           CatchCreatureCaughtNoMissionGeneral = 64, UNUSED_MissionAquascapeInfoOrStart = 65,
           UNUSED_MissionAquascapeCompareAndEnd = 66, CatchCreatureCaughtNoMissionJustDiscovered = 67,
           CatchCreatureCaughtNoMissionDiscoveredBefore = 68, SelectColorFromSet = 69,
           SelectDecorationPrototypeVariant = 70, StickerPackContents = 71, ShopPaidOut = 72,
           UNSED_MonetaryValueConfirmationSell = 73, TextOnlyPartialScreenLongText = 74,
           UNUSED_MonetaryValueConfirmationBuyWithDetails = 76, MonetaryValueConfirmationSellWithDetails = 77,
           TextWithPotentialThumbnailAndMonetaryValuePartialScreenWithToggle = 78, PublishAquariums = 79,
           BuyCreatureDeepHabitat = 80, ShopSimpleSeveral = 81,
           TextWithPotentialThumbnailAndMonetaryValuePartialScreen = 82,
           TextWithPotentialThumbnailOrMonetaryValuePartialScreenWithToggle = 83,
           TextWithPotentialThumbnailOrMonetaryValuePartialScreen = 84, AddDeepHabitat = 85, Social = 86,
           OfflineEarnings = 87, SimpleHelp = 88, DailyReward = 89, SelectDecorationPrototypeVariant1 = 90,
           Exchange = 91, Backups = 92, TextOnlyPartialScreenReallyLongText = 93, TextOnlyPartialScreenShortText = 94,
           Friends_UnusedNow_DummyInUI = 95, TextOnlyPartialScreenShortestTextNoTitle = 96, Milestones = 97,
           PublishedAquariums_UnusedNow_DummyInUI = 98, DetailedAquariumInfo = 99, UNUSED_MissionExitConfirmation = 100,
           CloneAquarium = 101, TimeWarp = 102, DetailedPublishedAquariumInfo = 103, Interstitial = 104,
           MissionEatCreatureInfoOrStart = 105, MiniGameControls = 106, MissionEatCreatureSucceeded = 107,
           MissionEatCreatureFailed = 108, MissionEatCreatureGetReady = 109, Welcome = 110, CreatureInfoStorage = 111,
           TextWithPotentialThumbnailAndMonetaryValuePartialScreenWithToggle_AndText = 112,
           TextWithPotentialThumbnailAndMonetaryValuePartialScreen_AndText = 113,
           TextWithPotentialThumbnailOrMonetaryValuePartialScreenWithToggle_AndText = 114,
           TextWithPotentialThumbnailOrMonetaryValuePartialScreen_AndText = 115, MissionTakePictureEndWon = 116,
           MissionCatchCreatureEndLost = 117, MissionCleanGarbageEndLost = 118)

PLATFORM_ENUM(WindowStates, int32_t, NotShown, ShownInTransition, ShownFully, CloseInTransition)

namespace WindowStateExtensions {
constexpr bool IsShownOrBeingShown(WindowStates state) {
    return state == WindowStates::ShownInTransition || state == WindowStates::ShownFully;
}
constexpr bool IsFullyShown(WindowStates state) { return state == WindowStates::ShownFully; }
constexpr bool IsInTransition(WindowStates state) {
    return state == WindowStates::ShownInTransition || state == WindowStates::CloseInTransition;
}
constexpr bool IsNotShownFully(WindowStates state) { return state == WindowStates::NotShown; }
} // namespace WindowStateExtensions

// The header that all windows share, with money and points, is visible only with ShowAll.
PLATFORM_ENUM(ModalWindowCommonHeaderInfoShowTypes, int32_t, ShowAll, ShowTextOnly, NoShow)

namespace ModalWindowCommonHeaderInfo_ShowTypesExtensions {
constexpr bool IsShownAtAll(ModalWindowCommonHeaderInfoShowTypes type) {
    return type != ModalWindowCommonHeaderInfoShowTypes::NoShow;
}
constexpr bool IsAllShown(ModalWindowCommonHeaderInfoShowTypes type) {
    return type == ModalWindowCommonHeaderInfoShowTypes::ShowAll;
}
constexpr bool ShowHeaderOnly(ModalWindowCommonHeaderInfoShowTypes type) {
    return type == ModalWindowCommonHeaderInfoShowTypes::ShowTextOnly;
}
} // namespace ModalWindowCommonHeaderInfo_ShowTypesExtensions

PLATFORM_ENUM(ModalWindowSettingsUITabs, int32_t, General, Gfx, UI, Developer, Backup)
PLATFORM_ENUM(ModalWindowMissionsUITabs, int32_t, Main, Daily, Collection, Discovery)

} // namespace kt7
