#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// One value per kind of window. Session data, help pages and tutorial steps refer to it.
PLATFORM_ENUM(ModalWindowTypes, int32_t, None, TextOnlyPartialScreen, AddAquarium, DetailedAquariumList,
              PersonalizeCreature, BuyCreatureAquarium, CreaturePrototypeInfoBreedLab, RecolorCreature, Settings,
              MainMenu, Lab, CreaturePrototypeInfoGeneral, CreaturesInAquarium, CreatureInfoAquarium, AddNursery,
              TextOnlyPartialScreenWithFish, CreaturesInNursery, CreatureInfoNursery, SelectAquariumOrHabitatList,
              EquipmentFilters, Shop, PleaseWait, ShopSimple, LevelUp, BuyDecoration, DecorationPrototypeInfo,
              DecorationsInAquarium, DecorationInfoAquarium, BuyBackground, BuyGravel, BuyScattered, BuyLight,
              TextOnlyPartialScreenWithToggle, SelectCreaturePrototype, BreedLab, SelectCreaturesFromAllAquariumsList,
              SelectColor, SelectStickerPrototype, DetailedHabitatList, CreaturesInHabitat, CreatureInfoHabitat,
              ItemsInStorage, UNUSED_StorageItemInfo, PauseStandard, HabitatControls, MissionsAchievements,
              DetailedSkillList, MissionTakePictureInfoOrStart, Missions, CreaturePrototypeInfoCollectionJustBred,
              CreaturePrototypeInfoCollectionBredBefore, CreaturePrototypeInfoCollectionMission,
              AquascapeMissionBuyDecoration, CreatureInfoBasicOnly, CreaturePrototypeInfoGeneralCrossed, BubblesBank,
              PauseMission, MissionTakePictureEndLost, MissionTakePictureTaken, MissionCatchCreatureInfoOrStart,
              UNUSED_MonetaryValueConfirmationBuy, MissionCatchCreatureEndWon, MissionCleanGarbageInfoOrStart,
              MissionCleanGarbageEndWon, CatchCreatureCaughtNoMissionGeneral, UNUSED_MissionAquascapeInfoOrStart,
              UNUSED_MissionAquascapeCompareAndEnd, CatchCreatureCaughtNoMissionJustDiscovered,
              CatchCreatureCaughtNoMissionDiscoveredBefore, SelectColorFromSet, SelectDecorationPrototypeVariant,
              StickerPackContents, ShopPaidOut, UNSED_MonetaryValueConfirmationSell, TextOnlyPartialScreenLongText,
              UNUSED_MonetaryValueConfirmationBuyWithDetails = 76, MonetaryValueConfirmationSellWithDetails,
              TextWithPotentialThumbnailAndMonetaryValuePartialScreenWithToggle, PublishAquariums,
              BuyCreatureDeepHabitat, ShopSimpleSeveral, TextWithPotentialThumbnailAndMonetaryValuePartialScreen,
              TextWithPotentialThumbnailOrMonetaryValuePartialScreenWithToggle,
              TextWithPotentialThumbnailOrMonetaryValuePartialScreen, AddDeepHabitat, Social, OfflineEarnings,
              SimpleHelp, DailyReward, SelectDecorationPrototypeVariant1, Exchange, Backups,
              TextOnlyPartialScreenReallyLongText, TextOnlyPartialScreenShortText, Friends_UnusedNow_DummyInUI,
              TextOnlyPartialScreenShortestTextNoTitle, Milestones, PublishedAquariums_UnusedNow_DummyInUI,
              DetailedAquariumInfo, UNUSED_MissionExitConfirmation, CloneAquarium, TimeWarp,
              DetailedPublishedAquariumInfo, Interstitial, MissionEatCreatureInfoOrStart, MiniGameControls,
              MissionEatCreatureSucceeded, MissionEatCreatureFailed, MissionEatCreatureGetReady, Welcome,
              CreatureInfoStorage, TextWithPotentialThumbnailAndMonetaryValuePartialScreenWithToggle_AndText,
              TextWithPotentialThumbnailAndMonetaryValuePartialScreen_AndText,
              TextWithPotentialThumbnailOrMonetaryValuePartialScreenWithToggle_AndText,
              TextWithPotentialThumbnailOrMonetaryValuePartialScreen_AndText, MissionTakePictureEndWon,
              MissionCatchCreatureEndLost, MissionCleanGarbageEndLost)

// How far a window is open.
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

// What the common header above the windows shows: funds and points beside the title, the title alone, or nothing.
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

// The tabs on which a window can be opened.
PLATFORM_ENUM(ModalWindowSettingsUITabs, int32_t, General, Gfx, UI, Developer, Backup)
PLATFORM_ENUM(ModalWindowMissionsUITabs, int32_t, Main, Daily, Collection, Discovery)

} // namespace kt7
