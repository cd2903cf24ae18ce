/*
 * Maps enumeration values to text ids through constant tables and passes the ids to
 * GetLocalizedString, which makes the phrases. A value that has no row falls back to an unknown
 * text, or for picture ratings to the row of Success, so a lookup in these tables gives a result
 * for any value. Error messages need no table, because they show the name of the result itself.
 * Nothing here keeps state of its own, so the methods can be called in any order. To give a new
 * enumeration value a text, add a row to its table.
 */
#include "contracts/game/ConfirmationTypes.h"
#include "contracts/managers/Milestones.h"
#include "contracts/missions/AchievementTypes.h"
#include "contracts/missions/DailyMissionTypes.h"
#include "contracts/missions/HabitatTakePictureRatings.h"
#include "contracts/missions/MissionTypes.h"
#include "contracts/services/ICloudStoreManager.h"
#include "contracts/services/Notifications.h"
#include "contracts/settings/ControlPlacings.h"
#include "contracts/windows/ModalWindowTypes.h"
#include "game/texts/LidManager.h"
#include "platform/base/EnumTable.h"

#include <algorithm>

// Names, descriptions and error messages of enumeration values
namespace kt7 {

using Text = ILidManager::Text;
using Parameter = ILidManager::Parameter;

namespace {

// The common fallback id. It serves both as the result for values without a row and as the entry
// of listed values that have no text of their own. The tables below use it in their initializers,
// so it must stay above them.
constexpr std::string_view unknown = "general.unknown";

using platform::EnumTable;

// Holds both ids of a mission in one row, so that its name and description can't drift apart. The
// views point at string literals, which live as long as the program, so copying a row is cheap and
// leaves nothing dangling.
struct NameAndDescription {
    std::string_view Name, Description;
};
// Both ids are the unknown text, so the name and the description methods can use the same fallback
// row without a check of their own.
constexpr NameAndDescription unknownMission = {unknown, unknown};

// One row of the header table. GetModalWindowHeader compares Window and reads Lid from the row
// that matches.
struct WindowHeader {
    ModalWindowTypes Window;
    std::string_view Lid;
};
// The rows are searched one by one, so their order has no effect, but a second row for the same
// window would never be reached. Several windows may share an id: the info, won and lost windows
// of the catch mission all use "general.mainmission.catch", so a change to that phrase shows in
// each of them. The id "empty" gets no special treatment and is looked up like the others.
constexpr WindowHeader windowHeaders[] = {
    {ModalWindowTypes::AddAquarium, "window.addaquarium.header"},
    {ModalWindowTypes::DetailedAquariumList, "window.detailedaquariumlist.header"},
    {ModalWindowTypes::PersonalizeCreature, "window.personalizecreature.header"},
    {ModalWindowTypes::BuyCreatureAquarium, "window.buycreature.header"},
    {ModalWindowTypes::RecolorCreature, "window.recolorcreature.header"},
    {ModalWindowTypes::Settings, "window.settings.header"},
    {ModalWindowTypes::Lab, "window.lab.header"},
    {ModalWindowTypes::CreaturesInAquarium, "window.creaturesinaquarium.header"},
    {ModalWindowTypes::AddNursery, "window.addnursery.header"},
    {ModalWindowTypes::CreaturesInNursery, "window.creaturesinnursery.header"},
    {ModalWindowTypes::SelectAquariumOrHabitatList, "window.selectaquariumorhabitatlist.header"},
    {ModalWindowTypes::EquipmentFilters, "window.equipmentfilters.header"},
    {ModalWindowTypes::Shop, "window.shop.header"},
    {ModalWindowTypes::BuyDecoration, "window.buydecoration.header"},
    {ModalWindowTypes::DecorationsInAquarium, "window.decorationsinaquarium.header"},
    {ModalWindowTypes::BuyBackground, "window.buybackground.header"},
    {ModalWindowTypes::BuyGravel, "window.buygravel.header"},
    {ModalWindowTypes::BuyScattered, "window.buyscattered.header"},
    {ModalWindowTypes::BuyLight, "window.buylight.header"},
    {ModalWindowTypes::SelectCreaturePrototype, "window.selectcreatureprototype.header"},
    {ModalWindowTypes::BreedLab, "window.breedlab.header"},
    {ModalWindowTypes::SelectCreaturesFromAllAquariumsList, "window.selectcreaturesfromallaquariumslist.header"},
    {ModalWindowTypes::SelectColor, "window.selectcolor.header"},
    {ModalWindowTypes::SelectStickerPrototype, "window.selectstickerprototype.header"},
    {ModalWindowTypes::DetailedHabitatList, "window.detailedhabitatlist.header"},
    {ModalWindowTypes::CreaturesInHabitat, "window.creaturesinhabitat.header"},
    {ModalWindowTypes::ItemsInStorage, "window.itemsinstorage.header"},
    {ModalWindowTypes::HabitatControls, "empty"},
    {ModalWindowTypes::MissionsAchievements, "window.achievements.header"},
    {ModalWindowTypes::DetailedSkillList, "window.detailedskilllist.header"},
    {ModalWindowTypes::MissionTakePictureInfoOrStart, "general.mainmission.takepicture"},
    {ModalWindowTypes::Missions, "window.missions.header"},
    {ModalWindowTypes::AquascapeMissionBuyDecoration, "window.buydecoration.header"},
    {ModalWindowTypes::MissionTakePictureEndLost, "general.mainmission.takepicture"},
    {ModalWindowTypes::MissionTakePictureTaken, "general.mainmission.takepicture"},
    {ModalWindowTypes::MissionCatchCreatureInfoOrStart, "general.mainmission.catch"},
    {ModalWindowTypes::MissionCatchCreatureEndWon, "general.mainmission.catch"},
    {ModalWindowTypes::MissionCleanGarbageInfoOrStart, "general.mainmission.clean"},
    {ModalWindowTypes::MissionCleanGarbageEndWon, "general.mainmission.clean"},
    {ModalWindowTypes::CatchCreatureCaughtNoMissionGeneral, "window.creaturecaught.header"},
    {ModalWindowTypes::CatchCreatureCaughtNoMissionJustDiscovered, "window.creaturecaught.justdiscovered.header"},
    {ModalWindowTypes::CatchCreatureCaughtNoMissionDiscoveredBefore, "window.creaturecaught.header"},
    {ModalWindowTypes::SelectColorFromSet, "window.selectcolorfromset.header"},
    {ModalWindowTypes::SelectDecorationPrototypeVariant, "window.selectdecorationprototypevariant.header"},
    {ModalWindowTypes::StickerPackContents, "window.stickerpackcontents.header"},
    {ModalWindowTypes::PublishAquariums, "window.publishaquariums.header"},
    {ModalWindowTypes::BuyCreatureDeepHabitat, "window.buycreature.header"},
    {ModalWindowTypes::AddDeepHabitat, "window.adddeephabitat.header"},
    {ModalWindowTypes::Social, "window.social.header"},
    {ModalWindowTypes::SelectDecorationPrototypeVariant1, "window.selectdecorationprototypevariant.header"},
    {ModalWindowTypes::Backups, "window.backups.header"},
    {ModalWindowTypes::Friends_UnusedNow_DummyInUI, "window.friends.header"},
    {ModalWindowTypes::Milestones, "window.milestones.header"},
    {ModalWindowTypes::PublishedAquariums_UnusedNow_DummyInUI, "window.publishedaquariums.header"},
    {ModalWindowTypes::DetailedAquariumInfo, "window.detailedaquariuminfo.header"},
    {ModalWindowTypes::CloneAquarium, "window.aquariumclone.header"},
    {ModalWindowTypes::TimeWarp, "window.timewarp.header"},
    {ModalWindowTypes::DetailedPublishedAquariumInfo, "window.detailedpublishaquarium.header"},
    {ModalWindowTypes::MissionEatCreatureInfoOrStart, "general.mainmission.eatfish"},
    {ModalWindowTypes::MiniGameControls, "empty"},
    {ModalWindowTypes::MissionEatCreatureSucceeded, "general.mainmission.eatfish"},
    {ModalWindowTypes::MissionEatCreatureFailed, "general.mainmission.eatfish"},
    {ModalWindowTypes::MissionEatCreatureGetReady, "general.mainmission.eatfish"},
    {ModalWindowTypes::MissionTakePictureEndWon, "general.mainmission.takepicture"},
    {ModalWindowTypes::MissionCatchCreatureEndLost, "general.mainmission.catch"},
    {ModalWindowTypes::MissionCleanGarbageEndLost, "general.mainmission.clean"},
};

// Level and Achievement are listed with the fallback id, so GetMissionName gives them the same
// text as a value that isn't in the table. Achievements get their names from
// GetAchievementMissionName instead.
constexpr EnumTable<MissionTypes, std::string_view> missions({
    {MissionTypes::Daily, "general.dailymission"},
    {MissionTypes::Main, "general.mainmission"},
    {MissionTypes::Collection, "general.collectionmission"},
    {MissionTypes::Discovery, "general.discoverymission"},
    {MissionTypes::Level, unknown},
    {MissionTypes::Achievement, unknown},
});

// The row of Success has a second role: GetMissionTakePictureRatingText also uses it for ratings
// that have no row. It must therefore stay in the table, and a change to its id also changes the
// text of those ratings.
constexpr EnumTable<HabitatTakePictureRatings, std::string_view> pictureRatings({
    {HabitatTakePictureRatings::Success, ""},
    {HabitatTakePictureRatings::FishNotInPicture, "general.mainmission.takepicture.rating.fishnotinpicture"},
    {HabitatTakePictureRatings::FishObstructed, "general.mainmission.takepicture.rating.fishobstructed"},
    {HabitatTakePictureRatings::FishTooSmall, "general.mainmission.takepicture.rating.fishtoosmall"},
    {HabitatTakePictureRatings::FishPartiallyOutsideScreen,
     "general.mainmission.takepicture.rating.fishpartiallyoutsidescreen"},
    {HabitatTakePictureRatings::FishWrongOrientation, "general.mainmission.takepicture.rating.fishwrongorientation"},
});

// The ids don't always follow the enumerators: DiveForMinutes uses "divefortime" and
// EatCreaturesInMission uses "eatcreatures". Renaming an enumerator therefore needs no change to
// the phrases, and an id can't be worked out from the enumerator's name. The description's phrase
// receives one parameter from the caller, so a new description should expect no more than that.
constexpr EnumTable<IDailyMissionTypes, NameAndDescription> dailyMissions({
    {IDailyMissionTypes::BreedCreatures,
     {"general.dailymission.breedcreatures.name", "general.dailymission.breedcreatures.description"}},
    {IDailyMissionTypes::DiveForMinutes,
     {"general.dailymission.divefortime.name", "general.dailymission.divefortime.description"}},
    {IDailyMissionTypes::PersonalizeCreatures,
     {"general.dailymission.personalizecreatures.name", "general.dailymission.personalizecreatures.description"}},
    {IDailyMissionTypes::PlayForMinutes,
     {"general.dailymission.playforminutes.name", "general.dailymission.playforminutes.description"}},
    {IDailyMissionTypes::PurchaseCreatures,
     {"general.dailymission.purchasecreatures.name", "general.dailymission.purchasecreatures.description"}},
    {IDailyMissionTypes::RecolorCreatures,
     {"general.dailymission.recolorcreatures.name", "general.dailymission.recolorcreatures.description"}},
    {IDailyMissionTypes::SellCreatures,
     {"general.dailymission.sellcreatures.name", "general.dailymission.sellcreatures.description"}},
    {IDailyMissionTypes::WinMissionAquascape,
     {"general.dailymission.winmissionaquascape.name", "general.dailymission.winmissionaquascape.description"}},
    {IDailyMissionTypes::WinMissionCatch,
     {"general.dailymission.winmissioncatch.name", "general.dailymission.winmissioncatch.description"}},
    {IDailyMissionTypes::WinMissionClean,
     {"general.dailymission.winmissionclean.name", "general.dailymission.winmissionclean.description"}},
    {IDailyMissionTypes::WinMissionPicture,
     {"general.dailymission.winmissionpicture.name", "general.dailymission.winmissionpicture.description"}},
    {IDailyMissionTypes::WinMainMissions,
     {"general.dailymission.winmainmissions.name", "general.dailymission.winmainmissions.description"}},
    {IDailyMissionTypes::BuyFilterForAquarium,
     {"general.dailymission.buyfilterforaquarium.name", "general.dailymission.buyfilterforaquarium.description"}},
    {IDailyMissionTypes::AddXBreedToLibrary,
     {"general.dailymission.addxbreedtolibrary.name", "general.dailymission.addxbreedtolibrary.description"}},
    {IDailyMissionTypes::CatchOutsideMission,
     {"general.dailymission.catchoutsidemission.name", "general.dailymission.catchoutsidemission.description"}},
    {IDailyMissionTypes::EatCreaturesInMission,
     {"general.dailymission.eatcreatures.name", "general.dailymission.eatcreatures.description"}},
});

// Kept apart from the daily missions, although enumerators such as SellCreatures occur in both,
// because the ids differ and so do the phrases. Here too an id may differ from its enumerator, as
// with DiveForHours and "divefortime". UNUSED_KEEP_BreedCreatures has the fallback row, so asking
// for its name or description gives the unknown text.
constexpr EnumTable<IAchievementMissionTypes, NameAndDescription> achievements({
    {IAchievementMissionTypes::PlayOnDays,
     {"general.achievementmission.playondays.name", "general.achievementmission.playondays.description"}},
    {IAchievementMissionTypes::SellCreatures,
     {"general.achievementmission.sellcreatures.name", "general.achievementmission.sellcreatures.description"}},
    {IAchievementMissionTypes::PurchaseCreatures,
     {"general.achievementmission.purchasecreatures.name", "general.achievementmission.purchasecreatures.description"}},
    {IAchievementMissionTypes::CatchMissionCreatures,
     {"general.achievementmission.catchmissioncreatures.name",
      "general.achievementmission.catchmissioncreatures.description"}},
    {IAchievementMissionTypes::CleanMissionHabitats,
     {"general.achievementmission.cleanmissionhabitats.name",
      "general.achievementmission.cleanmissionhabitats.description"}},
    {IAchievementMissionTypes::CollectCreatures,
     {"general.achievementmission.collectcreatures.name", "general.achievementmission.collectcreatures.description"}},
    {IAchievementMissionTypes::FinishMissionAquascapes,
     {"general.achievementmission.finishmissionaquascapes.name",
      "general.achievementmission.finishmissionaquascapes.description"}},
    {IAchievementMissionTypes::MoveCaughtCreaturesToStorage,
     {"general.achievementmission.movecaughtcreaturestostorage.name",
      "general.achievementmission.movecaughtcreaturestostorage.description"}},
    {IAchievementMissionTypes::PersonalizeCreatures,
     {"general.achievementmission.personalizecreatures.name",
      "general.achievementmission.personalizecreatures.description"}},
    {IAchievementMissionTypes::RaiseCreatures,
     {"general.achievementmission.raisecreatures.name", "general.achievementmission.raisecreatures.description"}},
    {IAchievementMissionTypes::RecolorCreatures,
     {"general.achievementmission.recolorcreatures.name", "general.achievementmission.recolorcreatures.description"}},
    {IAchievementMissionTypes::TakeMissionPictures,
     {"general.achievementmission.takemissionpictures.name",
      "general.achievementmission.takemissionpictures.description"}},
    {IAchievementMissionTypes::WinMainMissions,
     {"general.achievementmission.winmainmissions.name", "general.achievementmission.winmainmissions.description"}},
    {IAchievementMissionTypes::UNUSED_KEEP_BreedCreatures, unknownMission},
    {IAchievementMissionTypes::DiveForHours,
     {"general.achievementmission.divefortime.name", "general.achievementmission.divefortime.description"}},
    {IAchievementMissionTypes::EatCreaturesInMissions,
     {"general.achievementmission.eatcreatures.name", "general.achievementmission.eatcreatures.description"}},
});

// The position in the array is the level, so the order matters here, unlike in windowHeaders.
// GetAchievementMissionName takes the upper limit from the size of the array, so a further level
// only needs another id at the end.
constexpr std::string_view achievementLevels[] = {
    "general.achievementmission.level.0.name",
    "general.achievementmission.level.1.name",
    "general.achievementmission.level.2.name",
};

// Some ids are shorter than or different from their enumerators, such as "creaturesticker" for
// CreaturePlaceSticker and "creatureremoveall" for CreaturesRemoveAll. Copy the exact id of the
// phrase when adding a row, and don't derive it from the enumerator.
constexpr EnumTable<ConfirmationTypes, std::string_view> confirmations({
    {ConfirmationTypes::ExchangeOperation, "confirmation.type.exchangeoperation"},
    {ConfirmationTypes::CreaturesRemoveAll, "confirmation.type.creatureremoveall"},
    {ConfirmationTypes::CreatureInstantGrow, "confirmation.type.creatureinstantgrow"},
    {ConfirmationTypes::CreatureBreed, "confirmation.type.creaturebreed"},
    {ConfirmationTypes::CreatureRemove, "confirmation.type.creatureremove"},
    {ConfirmationTypes::DecorationRemoveAll, "confirmation.type.decorationremoveall"},
    {ConfirmationTypes::DecorationRemove, "confirmation.type.decorationremove"},
    {ConfirmationTypes::DecorationMoveToStorage, "confirmation.type.decorationmovetostorage"},
    {ConfirmationTypes::BreedLibraryRemove, "confirmation.type.breedlibraryremove"},
    {ConfirmationTypes::CreatureRecolor, "confirmation.type.creaturerecolor"},
    {ConfirmationTypes::CreatureResetRecolor, "confirmation.type.creatureresetrecolor"},
    {ConfirmationTypes::CreatureResetStickers, "confirmation.type.creatureresetstickers"},
    {ConfirmationTypes::CreaturePlaceSticker, "confirmation.type.creaturesticker"},
    {ConfirmationTypes::TimeWarpOperation, "confirmation.type.timewarpoperation"},
    {ConfirmationTypes::DeliverStorageItem, "confirmation.type.deliverstorageitem"},
    {ConfirmationTypes::RemoveAllScattereds, "confirmation.type.removeallscattereds"},
    {ConfirmationTypes::BuySkill, "confirmation.type.buyskill"},
    {ConfirmationTypes::CreatureXBreed, "confirmation.type.creaturexbreed"},
});

// Jelly uses "milestone.jellywater.name", the one id here that doesn't repeat its enumerator in
// lower case.
constexpr EnumTable<Milestones, std::string_view> milestones({
    {Milestones::Personalize, "milestone.personalize.name"},
    {Milestones::Recolor, "milestone.recolor.name"},
    {Milestones::Shark, "milestone.shark.name"},
    {Milestones::Lights, "milestone.lights.name"},
    {Milestones::Scattered, "milestone.scattered.name"},
    {Milestones::Saltwater, "milestone.saltwater.name"},
    {Milestones::XBreed, "milestone.xbreed.name"},
    {Milestones::ShallowHabitat, "milestone.shallowhabitat.name"},
    {Milestones::Discoveries, "milestone.discoveries.name"},
    {Milestones::Axolotl, "milestone.axolotl.name"},
    {Milestones::Crab, "milestone.crab.name"},
    {Milestones::Turtle, "milestone.turtle.name"},
    {Milestones::Saurus, "milestone.saurus.name"},
    {Milestones::LevelCap, "milestone.levelcap.name"},
    {Milestones::Megalodon, "milestone.megalodon.name"},
    {Milestones::Dolphin, "milestone.dolphin.name"},
    {Milestones::Whale, "milestone.whale.name"},
    {Milestones::Piranha, "milestone.piranha.name"},
    {Milestones::SpecialCreatureA, "milestone.specialcreaturea.name"},
    {Milestones::SpecialCreatureB, "milestone.specialcreatureb.name"},
    {Milestones::Jelly, "milestone.jellywater.name"},
});

// Both members are text ids. The member Text is a view and has nothing to do with the alias Text
// above, which is a finished phrase; inside this struct the member's name hides the alias.
struct TitleAndText {
    std::string_view Title, Text;
};
// Title and text stand in one row, so GetNotificationTitle and GetNotificationText give a matching
// pair when they are called with the same type.
constexpr EnumTable<NotificationTypes, TitleAndText> notifications({
    {NotificationTypes::DailyReward, {"notification.dailyreward.title", "notification.dailyreward.text"}},
    {NotificationTypes::LeveledUpSoon, {"notification.leveledupsoon.title", "notification.leveledupsoon.text"}},
    {NotificationTypes::FishHungry, {"notification.fishhungry.title", "notification.fishhungry.text"}},
    {NotificationTypes::AquariumDirty, {"notification.aquariumdirty.title", "notification.aquariumdirty.text"}},
    {NotificationTypes::EggsHatched, {"notification.eggshatched.title", "notification.eggshatched.text"}},
    {NotificationTypes::FishAdult, {"notification.fishadult.title", "notification.fishadult.text"}},
    {NotificationTypes::FishDelivered, {"notification.fishdelivered.title", "notification.fishdelivered.text"}},
    {NotificationTypes::Discount, {"notification.discount.title", "notification.discount.text"}},
});
// Notifications have their own fallback with separate ids for title and text, so an unknown type
// doesn't show the same phrase twice as "general.unknown" would.
constexpr TitleAndText unknownNotification = {"notification.unknown.title", "notification.unknown.text"};

} // namespace

// Looks for the window's row in windowHeaders and makes a phrase of its id.
Text LidManager::GetModalWindowHeader(ModalWindowTypes modalWindowType) {
    // The projection &WindowHeader::Window makes find compare only that member of each row. For a
    // window without a row the result is the end of the array, which must not be dereferenced, so
    // the next line tests for it before it reads Lid.
    const auto* row = std::ranges::find(windowHeaders, modalWindowType, &WindowHeader::Window);
    return GetLocalizedString(row != std::end(windowHeaders) ? row->Lid : unknown);
}

Text LidManager::GetMissionName(MissionTypes missionType) {
    return GetLocalizedString(missions.Or(missionType, unknown));
}
// Main missions have no table here. Their id comes from the same description that KindOf gives for
// the type, and this method adds no fallback of its own.
Text LidManager::GetMainMissionName(IMainMissionTypes type) {
    return GetLocalizedString(MainMissionExtensions::KindOf(type).Lid);
}
// Unlike the other lookups, this one can give no message at all, so callers must be ready for an
// empty text.
Text LidManager::GetMissionTakePictureRatingText(HabitatTakePictureRatings rating) {
    // A rating without a row is treated like Success and not reported as unknown.
    const std::string_view lid = pictureRatings.Or(rating, pictureRatings[HabitatTakePictureRatings::Success]);
    // An empty id means that there is nothing to say. It is caught here, so that it is never
    // looked up as if it were the id of a phrase.
    return lid.empty() ? DirectString::Empty() : GetLocalizedString(lid);
}

Text LidManager::GetDailyMissionName(IDailyMissionTypes type) {
    return GetLocalizedString(dailyMissions.Or(type, unknownMission).Name);
}
// The parameter carries the value that the phrase shows and is passed on unchanged. For an unknown
// type it goes to the fallback phrase in the same way.
Text LidManager::GetDailyMissionDescription(IDailyMissionTypes type, Parameter parameter) {
    return GetLocalizedString(dailyMissions.Or(type, unknownMission).Description, {std::move(parameter)});
}

// Joins two phrases inside a third. SellCreatures at level 1 takes
// "general.achievementmission.sellcreatures.name" and "general.achievementmission.level.1.name"
// and puts both into "general.achievementmission.fullname". The two parts are passed on as phrases
// and not as finished strings.
Text LidManager::GetAchievementMissionName(IAchievementMissionTypes type, uint8_t level) {
    const Text name = GetLocalizedString(achievements.Or(type, unknownMission).Name);
    // The level is unsigned, so testing the upper limit is enough, and the array is read only when
    // the test succeeds. Levels 0 to 2 have names. Level 3 gives the unknown text for this part,
    // while the mission's name stays correct.
    const Text levelName =
        GetLocalizedString(level < std::size(achievementLevels) ? achievementLevels[level] : unknown);
    // The name is the first parameter and the level the second. The phrase receives them in this
    // order, so swapping them here would swap them in the text.
    return GetLocalizedString("general.achievementmission.fullname",
                              {GetIStringAsFormattingParameter(name), GetIStringAsFormattingParameter(levelName)});
}
// The description depends on the type alone and is the same phrase at each level. Whatever differs
// between levels, such as a target number, has to come in through the parameter.
Text LidManager::GetAchievementMissionDescription(IAchievementMissionTypes type, Parameter parameter) {
    return GetLocalizedString(achievements.Or(type, unknownMission).Description, {std::move(parameter)});
}

// A type without a row gives the unknown text, so a confirmation can still be shown before its
// phrase has been added.
Text LidManager::GetConfirmationName(ConfirmationTypes confirmationType) {
    return GetLocalizedString(confirmations.Or(confirmationType, unknown));
}
Text LidManager::GetMilestoneName(Milestones milestone) {
    return GetLocalizedString(milestones.Or(milestone, unknown));
}
// Only the title's id is used here; the same row also holds the id for GetNotificationText.
Text LidManager::GetNotificationTitle(NotificationTypes notificationType) {
    return GetLocalizedString(notifications.Or(notificationType, unknownNotification).Title);
}
Text LidManager::GetNotificationText(NotificationTypes notificationType) {
    return GetLocalizedString(notifications.Or(notificationType, unknownNotification).Text);
}

// Only LeftMoveRightRotate puts the moving stick on the left. Any other setting, even an unknown
// one, names the view stick here. The stick's name is a phrase of its own and is nested in the
// sentence for this side.
Text LidManager::GetHabitatConfigLeftSide(GameGlobalSettingsControlPlacings controlPlacings) {
    const bool moves = controlPlacings == GameGlobalSettingsControlPlacings::LeftMoveRightRotate;
    const Text stick = moves ? GetHabitatConfigVirtualStickMove() : GetHabitatConfigVirtualStickView();
    return GetLocalizedString("habitatconfig.leftside", {GetIStringAsFormattingParameter(stick)});
}
// The test is the exact opposite of the one in GetHabitatConfigLeftSide, so for any setting one
// side moves and the other controls the view. With LeftMoveRightRotate the left side names the
// move stick and this one the view stick. Change both tests together, or both sides could name the
// same stick.
Text LidManager::GetHabitatConfigRightSide(GameGlobalSettingsControlPlacings controlPlacings) {
    const bool moves = controlPlacings != GameGlobalSettingsControlPlacings::LeftMoveRightRotate;
    const Text stick = moves ? GetHabitatConfigVirtualStickMove() : GetHabitatConfigVirtualStickView();
    return GetLocalizedString("habitatconfig.rightside", {GetIStringAsFormattingParameter(stick)});
}

// These error messages contain the name of the backend's result, such as E_Internal, for support requests. Only
// GetErrorViewPublishedAquarium has other messages for aquariums that weren't found.

Text LidManager::WithNameOf(std::string_view lid, const std::string& resultName) {
    // The name is passed as a plain string and not as a text id, so it appears as it is in every
    // language and stays recognisable in a support request.
    return GetLocalizedString(lid, {GetStringAsFormattingParameter(resultName)});
}
// EnumName supplies the text, so a new result needs no row anywhere, but renaming an enumerator
// changes what the message shows.
Text LidManager::GetErrorPublishAquarium(ICloudStoreManagerPublishAquariumResults result) {
    return WithNameOf("aquarium.publish.error", platform::EnumName(result));
}
Text LidManager::GetErrorUnpublishAquarium(ICloudStoreManagerUnpublishAquariumResults result) {
    return WithNameOf("aquarium.unpublish.error", platform::EnumName(result));
}
Text LidManager::GetErrorOpenSupportCase(ICloudStoreManagerOpenSupportCaseResults result) {
    return WithNameOf("general.opensupportcase.error", platform::EnumName(result));
}
// Meant for results other than success: the phrase is chosen without looking at the result, so the
// caller must decide first whether there is an error to show.
Text LidManager::GetErrorDeleteUserData(ICloudStoreManagerDeleteUserDataResults result) {
    return WithNameOf("general.deletedata.nosuccess", platform::EnumName(result));
}
// Separates an aquarium that wasn't found from other failures. Only those others show the result's
// name, and for them isDeepLink has no effect.
Text LidManager::GetErrorViewPublishedAquarium(ICloudStoreManagerGetAquariumResults result, bool isDeepLink) {
    if (result != ICloudStoreManagerGetAquariumResults::ErrorNoAquariumFound)
        return WithNameOf("aquarium.viewpublished.error", platform::EnumName(result));
    // Reached only for ErrorNoAquariumFound. Both messages do without the result's name, as the
    // phrase itself tells what happened. A deep link gets its own wording.
    return GetLocalizedString(isDeepLink ? "aquarium.viewpublished.notfound.error.externallink"
                                         : "aquarium.viewpublished.notfound.error");
}

} // namespace kt7
