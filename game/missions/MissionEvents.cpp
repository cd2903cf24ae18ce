#include "contracts/missions/IMainMission.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/creatures/Creature.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/missions/Missions.h"
#include "game/missions/MissionsState.h"

// Tells the missions what the player does, so that they can count it. A daily mission only counts while it is one of
// today's.
namespace kt7 {

void Missions::CountSold(Creature& creature) {
    if (state_->IsCurrent(state_->DailySellCreatures)) state_->DailySellCreatures.OnCreatureSold(creature);
    state_->AchievementSellCreatures.OnCreatureSold(creature);
}

void Missions::CountBought(Creature& creature, const SimpleMonetaryValueStructBased& price) {
    if (!price.IsRealAmount()) return;
    state_->AchievementPurchaseCreatures.OnCreaturePurchased(creature);
    if (state_->IsCurrent(state_->DailyPurchaseCreatures)) state_->DailyPurchaseCreatures.OnCreaturePurchased(creature);
}

void Missions::OnCreatureBred(Creature&, Creature&, Nursery&, const SimpleMonetaryValueStructBased& price) {
    if (price.IsRealAmount() && state_->IsCurrent(state_->DailyBreedCreatures))
        state_->DailyBreedCreatures.OnCreatureBred();
}

void Missions::OnCreatureBredForAndAddedToLibrary(CreaturePrototype* prototype) {
    if (prototype) CollectBred(*prototype);
    if (state_->IsCurrent(state_->DailyAddXBreedToLibrary)) state_->DailyAddXBreedToLibrary.OnAddedToLibrary(prototype);
    if (prototype) state_->CreaturesBredForAndAddedToLibrary += 1;
}

void Missions::OnFilterBought(ILogicEquipmentFilterLevelLevels, Aquarium&) {
    if (state_->IsCurrent(state_->DailyBuyFilterForAquarium)) state_->DailyBuyFilterForAquarium.OnFilterBought();
    state_->FiltersBought += 1;
}

void Missions::OnCreatureCaughtInHabitatOutsideMission(const CatchCreatureResult& result) {
    if (result.Creature) Discover(result.Creature->CreaturePrototype());
    if (state_->IsCurrent(state_->DailyCatchOutsideMission)) state_->DailyCatchOutsideMission.OnCaught(result);
    if (result.Creature) state_->CreaturesCaughtOutsideMission += 1;
}

void Missions::OnCreatureCaughtInMission(Creature& creature, bool isRequiredCreature) {
    if (isRequiredCreature) state_->AchievementCatchMissionCreatures.OnCorrectCreatureCaught(creature);
}

void Missions::OnCreatureRaisedInNursery(Creature& creature, Nursery&) {
    state_->AchievementRaiseCreatures.OnRaised(creature, false);
}
void Missions::OnCreatureRaisedInNurseryViaInstantGrow(Creature& creature) {
    state_->AchievementRaiseCreatures.OnRaised(creature, true);
}

void Missions::OnCreatureCaughtAndMovedToStorage(Creature& creature) {
    state_->AchievementMoveCaughtCreaturesToStorage.OnMoved(creature);
}

void Missions::OnCreatureRecoloredForMoneyOrAd(Creature& creature) {
    state_->AchievementRecolorCreatures.OnRecolored(creature);
    if (state_->IsCurrent(state_->DailyRecolorCreatures)) state_->DailyRecolorCreatures.OnRecolored(creature);
}

void Missions::OnStickerPlacedForMoneyOrAd(Creature& creature, StickerPrototype& stickerPrototype) {
    state_->AchievementPersonalizeCreatures.OnStickerPlaced(creature, stickerPrototype);
    if (state_->IsCurrent(state_->DailyPersonalizeCreatures))
        state_->DailyPersonalizeCreatures.OnStickerPlaced(creature, stickerPrototype);
}

void Missions::OnCreatureEaten(const MiniGameContainerMissionEatResult& result) {
    state_->AchievementEatCreatures.OnEaten(result);
    if (state_->IsCurrent(state_->DailyEatCreatures)) state_->DailyEatCreatures.OnEaten(result);
}

void Missions::OnSecondsDived(float seconds) {
    state_->AchievementDiveForHours.OnSecondsDived(seconds);
    if (state_->IsCurrent(state_->DailyDiveForMinutes)) state_->DailyDiveForMinutes.OnSecondsDived(seconds);
}

// When a kind is bred for the first time, fulfils its collection mission and pays the reward at once.
void Missions::CollectBred(CreaturePrototype& prototype) {
    CreatureCollectionMission* mission = GetCollectionMission(prototype);
    if (!mission || !mission->MarkAsBredIfNeededAndReturnIfMarked(prototype)) return;
    state_->Collections.FullyRecalculateCounts();
    mission->ClaimReward();
    state_->AchievementCollectCreatures.OnCollected(prototype);
}

void Missions::Discover(const CreaturePrototype& prototype) {
    CreatureDiscoveryMission* mission = GetDiscoveryMission(prototype);
    if (!mission || !mission->MarkAsDiscoveredIfNeededAndReturnIfMarked(prototype)) return;
    state_->Discoveries.FullyRecalculateCounts();
    mission->ClaimReward();
}

void Missions::OnClaimed(IMission& mission) {
    state_->Collections.FullyRecalculateCounts();
    state_->Discoveries.FullyRecalculateCounts();
    if (mission.MissionType() == MissionTypes::Main)
        if (auto* main = dynamic_cast<IMainMission*>(&mission)) CreditMainMission(main->Type());
    state_->ClaimedListeners.InvokeLiving("a listener to claimed missions", mission);
}

void Missions::CreditMainMission(IMainMissionTypes type) {
    State& s = *state_;
    const auto creditDaily = [&](auto& daily) {
        if (s.IsCurrent(daily)) daily.OnFinished();
    };
    switch (type) {
    case IMainMissionTypes::TakePictureTimeBased:
        s.AchievementTakeMissionPictures.OnFinished();
        s.AchievementWinMainMissions.OnFinished();
        creditDaily(s.DailyWinMainMissionPicture);
        break;
    case IMainMissionTypes::AquascapeLevelBased:
        s.AchievementFinishMissionAquascapes.OnFinished();
        creditDaily(s.DailyWinMainMissionAquascape);
        break;
    case IMainMissionTypes::CatchTimeBased:
        s.AchievementWinMainMissions.OnFinished();
        creditDaily(s.DailyWinMainMissionCatch);
        break;
    case IMainMissionTypes::CleanTimeBased:
        s.AchievementCleanMissionHabitats.OnFinished();
        s.AchievementWinMainMissions.OnFinished();
        creditDaily(s.DailyWinMainMissionClean);
        break;
    default:
        if (MainMissionExtensions::IsHabitatMission(type)) s.AchievementWinMainMissions.OnFinished();
    }
    creditDaily(s.DailyWinMainMissions);
}

void Missions::ListenForClaimed(const Action<IMission&>& listener) { state_->ClaimedListeners.Add(listener); }
void Missions::UnlistenForClaimed(const Action<IMission&>& listener) { state_->ClaimedListeners.RemoveFirst(listener); }

} // namespace kt7
