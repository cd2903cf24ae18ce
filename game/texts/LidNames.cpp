#include "contracts/game/ConfirmationTypes.h"
#include "contracts/managers/ICloudStoreManager.h"
#include "contracts/managers/Milestones.h"
#include "contracts/managers/ModalWindowTypes.h"
#include "contracts/managers/Notifications.h"
#include "contracts/missions/AchievementTypes.h"
#include "contracts/missions/DailyMissionTypes.h"
#include "contracts/missions/HabitatTakePictureRatings.h"
#include "contracts/missions/MissionTypes.h"
#include "contracts/settings/ControlPlacings.h"
#include "game/texts/LidManager.h"

#include <algorithm>

// What the values of enumerations are called. Those without a name of their own are unknown.
namespace kt7 {

using Text = ILidManager::Text;
using Parameter = ILidManager::Parameter;

namespace {

constexpr std::string_view unknown = "general.unknown";

// The row of a value, or the one for all others.
template <class Row, size_t N, class E>
const Row& Pick(const Row (&rows)[N], E value, const Row& otherwise) {
    const auto index = static_cast<size_t>(value);
    return index < N ? rows[index] : otherwise;
}

struct NameAndDescription {
    std::string_view Name, Description;
};
constexpr NameAndDescription unknownMission = {unknown, unknown};

// clang-format off

struct WindowHeader {
    ModalWindowTypes Window;
    std::string_view Lid;
};
constexpr WindowHeader windowHeaders[] = { // in the order of the values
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

// All others are by the values.
constexpr std::string_view missions[] = {
    "general.dailymission",
    "general.mainmission",
    "general.collectionmission",
    "general.discoverymission",
};

constexpr std::string_view mainMissions[] = {
    "general.mainmission.takepicture",
    "general.mainmission.aquascape",
    "general.mainmission.catch",
    "general.mainmission.clean",
    "general.mainmission.eatfish",
};

constexpr std::string_view pictureRatings[] = {
    "", // a success
    "general.mainmission.takepicture.rating.fishnotinpicture",
    "general.mainmission.takepicture.rating.fishobstructed",
    "general.mainmission.takepicture.rating.fishtoosmall",
    "general.mainmission.takepicture.rating.fishpartiallyoutsidescreen",
    "general.mainmission.takepicture.rating.fishwrongorientation",
};

constexpr NameAndDescription dailyMissions[] = {
    {"general.dailymission.breedcreatures.name", "general.dailymission.breedcreatures.description"},
    {"general.dailymission.divefortime.name", "general.dailymission.divefortime.description"},
    {"general.dailymission.personalizecreatures.name", "general.dailymission.personalizecreatures.description"},
    {"general.dailymission.playforminutes.name", "general.dailymission.playforminutes.description"},
    {"general.dailymission.purchasecreatures.name", "general.dailymission.purchasecreatures.description"},
    {"general.dailymission.recolorcreatures.name", "general.dailymission.recolorcreatures.description"},
    {"general.dailymission.sellcreatures.name", "general.dailymission.sellcreatures.description"},
    {"general.dailymission.winmissionaquascape.name", "general.dailymission.winmissionaquascape.description"},
    {"general.dailymission.winmissioncatch.name", "general.dailymission.winmissioncatch.description"},
    {"general.dailymission.winmissionclean.name", "general.dailymission.winmissionclean.description"},
    {"general.dailymission.winmissionpicture.name", "general.dailymission.winmissionpicture.description"},
    {"general.dailymission.winmainmissions.name", "general.dailymission.winmainmissions.description"},
    {"general.dailymission.buyfilterforaquarium.name", "general.dailymission.buyfilterforaquarium.description"},
    {"general.dailymission.addxbreedtolibrary.name", "general.dailymission.addxbreedtolibrary.description"},
    {"general.dailymission.catchoutsidemission.name", "general.dailymission.catchoutsidemission.description"},
    {"general.dailymission.eatcreatures.name", "general.dailymission.eatcreatures.description"},
};

constexpr NameAndDescription achievements[] = {
    {"general.achievementmission.playondays.name", "general.achievementmission.playondays.description"},
    {"general.achievementmission.sellcreatures.name", "general.achievementmission.sellcreatures.description"},
    {"general.achievementmission.purchasecreatures.name", "general.achievementmission.purchasecreatures.description"},
    {"general.achievementmission.catchmissioncreatures.name", "general.achievementmission.catchmissioncreatures.description"},
    {"general.achievementmission.cleanmissionhabitats.name", "general.achievementmission.cleanmissionhabitats.description"},
    {"general.achievementmission.collectcreatures.name", "general.achievementmission.collectcreatures.description"},
    {"general.achievementmission.finishmissionaquascapes.name", "general.achievementmission.finishmissionaquascapes.description"},
    {"general.achievementmission.movecaughtcreaturestostorage.name", "general.achievementmission.movecaughtcreaturestostorage.description"},
    {"general.achievementmission.personalizecreatures.name", "general.achievementmission.personalizecreatures.description"},
    {"general.achievementmission.raisecreatures.name", "general.achievementmission.raisecreatures.description"},
    {"general.achievementmission.recolorcreatures.name", "general.achievementmission.recolorcreatures.description"},
    {"general.achievementmission.takemissionpictures.name", "general.achievementmission.takemissionpictures.description"},
    {"general.achievementmission.winmainmissions.name", "general.achievementmission.winmainmissions.description"},
    {"general.unknown", "general.unknown"},
    {"general.achievementmission.divefortime.name", "general.achievementmission.divefortime.description"},
    {"general.achievementmission.eatcreatures.name", "general.achievementmission.eatcreatures.description"},
};

constexpr std::string_view achievementLevels[] = {
    "general.achievementmission.level.0.name",
    "general.achievementmission.level.1.name",
    "general.achievementmission.level.2.name",
};

constexpr std::string_view confirmations[] = {
    "confirmation.type.exchangeoperation",
    "confirmation.type.creatureremoveall",
    "confirmation.type.creatureinstantgrow",
    "confirmation.type.creaturebreed",
    "confirmation.type.creatureremove",
    "confirmation.type.decorationremoveall",
    "confirmation.type.decorationremove",
    "confirmation.type.decorationmovetostorage",
    "confirmation.type.breedlibraryremove",
    "confirmation.type.creaturerecolor",
    "confirmation.type.creatureresetrecolor",
    "confirmation.type.creatureresetstickers",
    "confirmation.type.creaturesticker",
    "confirmation.type.timewarpoperation",
    "confirmation.type.deliverstorageitem",
    "confirmation.type.removeallscattereds",
    "confirmation.type.buyskill",
    "confirmation.type.creaturexbreed",
};

constexpr std::string_view milestones[] = {
    "milestone.personalize.name",
    "milestone.recolor.name",
    "milestone.shark.name",
    "milestone.lights.name",
    "milestone.scattered.name",
    "milestone.saltwater.name",
    "milestone.xbreed.name",
    "milestone.shallowhabitat.name",
    "milestone.discoveries.name",
    "milestone.axolotl.name",
    "milestone.crab.name",
    "milestone.turtle.name",
    "milestone.saurus.name",
    "milestone.levelcap.name",
    "milestone.megalodon.name",
    "milestone.dolphin.name",
    "milestone.whale.name",
    "milestone.piranha.name",
    "milestone.specialcreaturea.name",
    "milestone.specialcreatureb.name",
    "milestone.jellywater.name",
};

struct TitleAndText {
    std::string_view Title, Text;
};
constexpr TitleAndText notifications[] = {
    {"notification.dailyreward.title", "notification.dailyreward.text"},
    {"notification.leveledupsoon.title", "notification.leveledupsoon.text"},
    {"notification.fishhungry.title", "notification.fishhungry.text"},
    {"notification.aquariumdirty.title", "notification.aquariumdirty.text"},
    {"notification.eggshatched.title", "notification.eggshatched.text"},
    {"notification.fishadult.title", "notification.fishadult.text"},
    {"notification.fishdelivered.title", "notification.fishdelivered.text"},
    {"notification.discount.title", "notification.discount.text"},
};
constexpr TitleAndText unknownNotification = {"notification.unknown.title", "notification.unknown.text"};

// clang-format on

} // namespace

Text LidManager::GetModalWindowHeader(ModalWindowTypes modalWindowType) {
    const auto* row = std::ranges::lower_bound(windowHeaders, modalWindowType, {}, &WindowHeader::Window);
    return GetLocalizedString(row != std::end(windowHeaders) && row->Window == modalWindowType ? row->Lid : unknown);
}

Text LidManager::GetMissionName(MissionTypes missionType) {
    return GetLocalizedString(Pick(missions, missionType, unknown));
}
Text LidManager::GetMainMissionName(IMainMissionTypes type) {
    return GetLocalizedString(Pick(mainMissions, type, unknown));
}
Text LidManager::GetMissionTakePictureRatingText(HabitatTakePictureRatings rating) {
    const std::string_view lid = Pick(pictureRatings, rating, *pictureRatings);
    return lid.empty() ? DirectString::Empty() : GetLocalizedString(lid);
}

Text LidManager::GetDailyMissionName(IDailyMissionTypes type) {
    return GetLocalizedString(Pick(dailyMissions, type, unknownMission).Name);
}
Text LidManager::GetDailyMissionDescription(IDailyMissionTypes type, Parameter parameter) {
    return GetLocalizedString(Pick(dailyMissions, type, unknownMission).Description, {std::move(parameter)});
}

Text LidManager::GetAchievementMissionName(IAchievementMissionTypes type, uint8_t level) {
    const Text name = GetLocalizedString(Pick(achievements, type, unknownMission).Name);
    const Text levelName = GetLocalizedString(Pick(achievementLevels, level, unknown));
    return GetLocalizedString("general.achievementmission.fullname",
                              {GetIStringAsFormattingParameter(name), GetIStringAsFormattingParameter(levelName)});
}
Text LidManager::GetAchievementMissionDescription(IAchievementMissionTypes type, Parameter parameter) {
    return GetLocalizedString(Pick(achievements, type, unknownMission).Description, {std::move(parameter)});
}

Text LidManager::GetConfirmationName(ConfirmationTypes confirmationType) {
    return GetLocalizedString(Pick(confirmations, confirmationType, unknown));
}
Text LidManager::GetMilestoneName(Milestones milestone) {
    return GetLocalizedString(Pick(milestones, milestone, unknown));
}
Text LidManager::GetNotificationTitle(NotificationTypes notificationType) {
    return GetLocalizedString(Pick(notifications, notificationType, unknownNotification).Title);
}
Text LidManager::GetNotificationText(NotificationTypes notificationType) {
    return GetLocalizedString(Pick(notifications, notificationType, unknownNotification).Text);
}

Text LidManager::GetHabitatConfigLeftSide(GameGlobalSettingsControlPlacings controlPlacings) {
    const bool moves = controlPlacings == GameGlobalSettingsControlPlacings::LeftMoveRightRotate;
    const Text stick = moves ? GetHabitatConfigVirtualStickMove() : GetHabitatConfigVirtualStickView();
    return GetLocalizedString("habitatconfig.leftside", {GetIStringAsFormattingParameter(stick)});
}
Text LidManager::GetHabitatConfigRightSide(GameGlobalSettingsControlPlacings controlPlacings) {
    const bool moves = controlPlacings != GameGlobalSettingsControlPlacings::LeftMoveRightRotate;
    const Text stick = moves ? GetHabitatConfigVirtualStickMove() : GetHabitatConfigVirtualStickView();
    return GetLocalizedString("habitatconfig.rightside", {GetIStringAsFormattingParameter(stick)});
}

// The results of the backend are told by the names of their values: support asks for them.

Text LidManager::WithNameOf(std::string_view lid, const std::string& resultName) {
    return GetLocalizedString(lid, {GetStringAsFormattingParameter(resultName)});
}
Text LidManager::GetErrorPublishAquarium(ICloudStoreManagerPublishAquariumResults result) {
    return WithNameOf("aquarium.publish.error", platform::EnumName(result));
}
Text LidManager::GetErrorUnpublishAquarium(ICloudStoreManagerUnpublishAquariumResults result) {
    return WithNameOf("aquarium.unpublish.error", platform::EnumName(result));
}
Text LidManager::GetErrorOpenSupportCase(ICloudStoreManagerOpenSupportCaseResults result) {
    return WithNameOf("general.opensupportcase.error", platform::EnumName(result));
}
Text LidManager::GetErrorDeleteUserData(ICloudStoreManagerDeleteUserDataResults result) {
    return WithNameOf("general.deletedata.nosuccess", platform::EnumName(result));
}
Text LidManager::GetErrorViewPublishedAquarium(ICloudStoreManagerGetAquariumResults result, bool isDeepLink) {
    if (result != ICloudStoreManagerGetAquariumResults::ErrorNoAquariumFound)
        return WithNameOf("aquarium.viewpublished.error", platform::EnumName(result));
    return GetLocalizedString(isDeepLink ? "aquarium.viewpublished.notfound.error.externallink"
                                         : "aquarium.viewpublished.notfound.error");
}

} // namespace kt7
