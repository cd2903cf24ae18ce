#include "contracts/missions/MissionTypes.h"

#include "contracts/containers/HabitatTypes.h"
#include "contracts/missions/CreatureMissionStates.h"
#include "contracts/missions/HabitatTakePictureRatings.h"
#include "contracts/pictures/IconSprite.h"
#include "contracts/screen/GameUIModes.h"
#include "contracts/services/IAdManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/ModalWindowTypes.h"
#include "core/ui/IUIContext.h"
#include "platform/base/EnumTable.h"
#include "platform/drawing/Sprite.h"

namespace kt7 {

namespace {

using LevelBased = IMainMissionLevelBasedLevelBasedTypes;
using TimeBased = IMainMissionTimeBasedTimeBasedTypes;
using StageBased = IMainMissionStageBasedStageBasedTypes;
using Habitats = ILogicHabitatPrototypeHabitatTypes;
using Modes = GameUIModes;
using Windows = ModalWindowTypes;
using Ads = IAdManagerRewardedAdTypes;
using Icons = IconTypesV2;

// clang-format off
constexpr platform::EnumTable<IMainMissionTypes, MainMissionKind> kinds({
    {IMainMissionTypes::TakePictureTimeBased,
        {TimeBased::TakePicture,          200, "general.mainmission.takepicture", Icons::Photo,     Habitats::Mission_Photo,
         Modes::HabitatMissionPhoto,      Windows::MissionTakePictureInfoOrStart,   Ads::ContinueMainMissionPhoto,     Ads::PlayTimeBasedMissionPhotoNow}},
    {IMainMissionTypes::AquascapeLevelBased,
        {LevelBased::AquascapeLevelBased, 10,  "general.mainmission.aquascape",   Icons::Aquascape, {},
         Modes::AquascapeMissionEditDeco, Windows::None,                            Ads::ContinueMainMissionAquascape, {}}},
    {IMainMissionTypes::CatchTimeBased,
        {TimeBased::Catch,                100, "general.mainmission.catch",       Icons::Fishing,   Habitats::Mission_Catch,
         Modes::HabitatMissionCatch,      Windows::MissionCatchCreatureInfoOrStart, Ads::ContinueMainMissionCatch,     Ads::PlayTimeBasedMissionCatchNow}},
    {IMainMissionTypes::CleanTimeBased,
        {TimeBased::Clean,                300, "general.mainmission.clean",       Icons::Barrel,    Habitats::Mission_Clean,
         Modes::HabitatMissionClean,      Windows::MissionCleanGarbageInfoOrStart,  Ads::ContinueMainMissionClean,     Ads::PlayTimeBasedMissionCleanNow}},
    {IMainMissionTypes::EatCreatureStageBased,
        {StageBased::EatCreature,         50,  "general.mainmission.eatfish",     Icons::Piranha,   {},
         Modes::MiniGameMissionEat,       Windows::MissionEatCreatureInfoOrStart,   Ads::ContinueMainMissionEat,       Ads::PlayStageBasedEatMissionNow}},
});
// clang-format on
constexpr MainMissionKind unknownKind{{}, 0, ILidManager::UnknownLid, Icons::Missions, {}, Modes::None, {}, {}, {}};

template <class TType>
constexpr std::optional<IMainMissionTypes> Find(TType type) {
    for (size_t i = 0; i < platform::ValueCount<IMainMissionTypes>; ++i)
        if (kinds[static_cast<IMainMissionTypes>(i)].Type == decltype(MainMissionKind::Type)(type))
            return static_cast<IMainMissionTypes>(i);
    return {};
}
template <class TType>
constexpr bool HasAll() {
    for (size_t i = 0; i < platform::ValueCount<TType>; ++i)
        if (!Find(static_cast<TType>(i))) return false;
    return true;
}
static_assert(HasAll<LevelBased>() && HasAll<TimeBased>() && HasAll<StageBased>(), "a mission has no row above");

} // namespace

const MainMissionKind& MainMissionExtensions::KindOf(IMainMissionTypes type) { return kinds.Or(type, unknownKind); }
std::optional<IMainMissionTypes> MainMissionExtensions::AsMissionType(LevelBased type) { return Find(type); }
std::optional<IMainMissionTypes> MainMissionExtensions::AsMissionType(TimeBased type) { return Find(type); }
std::optional<IMainMissionTypes> MainMissionExtensions::AsMissionType(StageBased type) { return Find(type); }

IMainMissionAbstractedStates MainMissionExtensions::AsAbstracted(IMainMissionStates state) {
    switch (state) {
    case IMainMissionStates::CanBePlayedLaterInTime:
    case IMainMissionStates::CanBePlayedLaterWithLevel: return IMainMissionAbstractedStates::CannotBePlayedNow;
    case IMainMissionStates::AlreadyPlayed: return IMainMissionAbstractedStates::CannotBePlayedNowAsAlreadyDone;
    case IMainMissionStates::Error: return IMainMissionAbstractedStates::CannotBePlayedNowAsError;
    default: return IMainMissionAbstractedStates::CanBePlayedNow;
    }
}

std::shared_ptr<const IString> MissionTypeExtensions::GetText(MissionTypes type, const IUIContext& uiContext) {
    return uiContext.LidManager()->GetMissionName(type);
}
std::shared_ptr<const IString> MainMissionExtensions::GetText(IMainMissionTypes type, const IUIContext& uiContext) {
    return uiContext.LidManager()->GetMainMissionName(type);
}

platform::Sprite MainMissionExtensions::GetSprite(IMainMissionTypes type, const IUIContext& uiContext) {
    return IconSprite(KindOf(type).Icon, uiContext);
}

platform::Sprite CreatureCollectionMissionStateExtensions::GetSprite(ICreatureCollectionMissionAbstractedStates state,
                                                                     const IUIContext& uiContext) {
    return IconSprite(IsBred(state) ? IconTypesV2::Confirm : IconTypesV2::OpenTask, uiContext);
}

platform::Sprite CreatureDiscoveryMissionStateExtensions::GetSprite(ICreatureDiscoveryMissionAbstractedStates state,
                                                                    const IUIContext& uiContext) {
    return IconSprite(IsDiscovered(state) ? IconTypesV2::Confirm : IconTypesV2::OpenTask, uiContext);
}

std::shared_ptr<const IString> HabitatTakePictureRatingExtensions::GetErrorText(HabitatTakePictureRatings rating,
                                                                                const IUIContext& uiContext) {
    return uiContext.LidManager()->GetMissionTakePictureRatingText(rating);
}

} // namespace kt7
