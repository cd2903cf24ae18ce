/*
 * Gives the UI the texts, pictures and states of main missions and runs the steps for playing,
 * leaving, continuing and buying. Create chooses the facade by the concrete type of the mission,
 * and shared behaviour reaches the mission through MainMissionBase. Leaving ends in
 * OpenEndUIMission, which differs for each kind of mission, and OnOpenedEndUIMission settles the
 * reward. A purchase is made on the mission or the facade, directly or after an advert, and its
 * outcome is handed to Finish. Callbacks that can run later capture the mission instead of the
 * facade, because the mission lives as long as the game.
 */
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"

#include "contracts/missions/MissionResults.h"
#include "contracts/services/IAdManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IBlockedOperation.h"
#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/AquariumRecord.h"
#include "game/containers/base/IMissionContainers.h"
#include "game/containers/habitats/Habitat.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "game/creatures/Creature.h"
#include "game/creatures/ListOfCreatures.h"
#include "game/decorations/ListOfDecorations.h"
#include "game/missions/main/MainMissionDefinitions.h"
#include "platform/drawing/Sprite.h"
#include "ui/encapsulations/Operations.h"

namespace kt7 {

namespace {

using Text = std::shared_ptr<const IString>;
using Price = SimpleMonetaryValueStructBased;

// A float holds every whole number up to 16,777,216 exactly, so no second is lost for times below
// that.
Text MinutesAndSeconds(int64_t seconds, const IUIContext& ui) {
    return ui.LidManager()->GetMinutesAndSecondsFromSeconds(static_cast<float>(seconds));
}
// Gives an empty text and not null if there is no creature kind, so the result can be put into a
// description without a check.
Text NameOf(const std::shared_ptr<CreaturePrototype>& kindOrNone, const IUIContext& ui) {
    return kindOrNone ? kindOrNone->GetFixedName(ui) : DirectString::Empty();
}

std::shared_ptr<I2DThumbnailInfo> PictureOf(const std::shared_ptr<CreaturePrototype>& kindOrNone) {
    return kindOrNone ? kindOrNone->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard) : nullptr;
}

// Shows an advert. `buy` runs when the advert grants its reward.
void BuyBehindAdvert(const IUIContext& ui, GameBase& game, IAdManagerRewardedAdTypes type, const Action<>& buy) {
    // The callback is bound to the game and doesn't run once the game is gone. If no blocked
    // operation is returned, no advert is shown and nothing is bought.
    const auto blocked = ui.UIManager()->GetNewBlockedOperation(Fn(&game, [buy] { buy(); }));
    if (blocked) blocked->RequireRewardedAd(ui, type);
}

} // namespace

MainMissionEncapsulation::~MainMissionEncapsulation() = default;
MainMissionEncapsulationDelayedPlayBased::~MainMissionEncapsulationDelayedPlayBased() = default;
MainMissionItemEncapsulationLevelBasedAquascape::~MainMissionItemEncapsulationLevelBasedAquascape() = default;

// A null mission fails every cast and gives null, just like a mission of a kind that isn't listed.
// A new kind of mission therefore needs its own branch here before the UI can show it.
std::shared_ptr<MainMissionEncapsulation> MainMissionEncapsulation::Create(IMainMission* missionOrNone) {
    if (auto* const eat = dynamic_cast<MainMissionStageBasedMiniGameContainerEat*>(missionOrNone))
        return std::make_shared<MainMissionItemEncapsulationStageBasedMiniGameContainerEatCreature>(*eat);
    if (auto* const catching = dynamic_cast<MainMissionTimeBasedHabitatCatch*>(missionOrNone))
        return std::make_shared<MainMissionItemEncapsulationTimeBasedHabitatCatchCreature>(*catching);
    if (auto* const clean = dynamic_cast<MainMissionTimeBasedHabitatClean*>(missionOrNone))
        return std::make_shared<MainMissionItemEncapsulationTimeBasedHabitatCleanGarbage>(*clean);
    if (auto* const picture = dynamic_cast<MainMissionTimeBasedHabitatTakePicture*>(missionOrNone))
        return std::make_shared<MainMissionItemEncapsulationTimeBasedHabitatTakePicture>(*picture);
    if (auto* const aquascape = dynamic_cast<MainMissionLevelBasedAquascape*>(missionOrNone))
        return std::make_shared<MainMissionItemEncapsulationLevelBasedAquascape>(*aquascape);
    return nullptr;
}

IMainMissionTypes MainMissionEncapsulation::MainMissionType() { return MainMissionBase().Type(); }
Price MainMissionEncapsulation::GetReward1() { return MainMissionBase().Reward1(); }
Price MainMissionEncapsulation::GetAdditionalRewardBonus() { return MainMissionBase().AdditionalRewardBonus(); }
bool MainMissionEncapsulation::QualifiesForBonus() { return MainMissionBase().QualifiesForBonus(); }
// Hands out the mission's own observable and not a copy, so observers see later changes of the
// state.
IObservableObject<IMainMissionAbstractedStates>& MainMissionEncapsulation::GetAbstractedState() {
    return MainMissionBase().DerivedAbstractedState();
}
platform::Sprite MainMissionEncapsulation::GetSprite(const IUIContext& ui) {
    return MainMissionExtensions::GetSprite(MainMissionType(), ui);
}
Text MainMissionEncapsulation::GetTimeGiven(const IUIContext& ui) {
    return MinutesAndSeconds(MainMissionBase().AllowedTimeInSeconds(), ui);
}
Text MainMissionEncapsulation::GetTimeGivenBonus(const IUIContext& ui) {
    return MinutesAndSeconds(MainMissionBase().AllowedTimeInSecondsForBonus(), ui);
}
Text MainMissionEncapsulation::GetAdditionalTimeGivenOnPurchase(const IUIContext& ui) {
    return MinutesAndSeconds(MainMissionBase().AdditionalAllowedTimeInSecondsOnPurchase(), ui);
}
double MainMissionEncapsulation::TimeLeftInSeconds() { return MainMissionBase().TimeLeftInSeconds(); }
double MainMissionEncapsulation::TimePlayedInSeconds() { return MainMissionBase().TimePlayedInSeconds(); }
// Done here means that the mission can't be played at the moment, whatever the reason. The
// aquascape facade replaces this with a narrower test.
bool MainMissionEncapsulation::IsDone() { return !MainMissionExtensions::CanBePlayedNow(GetAbstractedState().Get()); }
void MainMissionEncapsulation::OpenInfoUIMission(const IUIContext& ui) {
    ui.UIManager()->ShowMainMissionInfoOrStartScreenIfAlreadyStarted(MainMissionBase());
}
// The last resort when no specific reason applies. The facades of other kinds test their own
// reasons first and then fall back to this one.
Text MainMissionEncapsulation::GetReasonOfLoss(const IUIContext& ui) { return ui.LidManager()->Cancelled(); }
Text MainMissionEncapsulation::GetFixedName(const IUIContext& ui) {
    return MainMissionExtensions::GetText(MainMissionType(), ui);
}
Text MainMissionEncapsulation::GetGameLevelRequired(const IUIContext& ui, bool withLevelText) {
    return ui.LidManager()->GetLevel(GameLevelRequired(), withLevelText);
}

void MainMissionEncapsulation::PlayWithUIIntegration(const IUIContext& ui) {
    MainMissionBase().Play();
    ui.ModalWindowManager()->CloseAllModalWindows();
}
// The run is stopped before the list of missions is shown, so the list appears with the mission no
// longer being played.
void MainMissionEncapsulation::StopPlayingWithUIIntegration(const IUIContext& ui) {
    MainMissionBase().Stop();
    ui.UIManager()->ShowMissionsByClosingAllAboveOrCreatingNew(std::nullopt);
}
bool MainMissionEncapsulation::LosesByLeaving() {
    constexpr double SecondsToLookAround = 10;
    // The limit itself is still free: leaving after exactly 10 seconds costs nothing, after 10.1
    // seconds it counts as a loss.
    return TimePlayedInSeconds() > SecondsToLookAround;
}
// The player may answer long after this call, when the facade is gone. The callback therefore
// keeps the mission, builds a new facade with Create and lets it open the end screen of its kind.
// The UI context is captured by reference and has to outlive the message.
void MainMissionEncapsulation::LeaveWithUIIntegration(const IUIContext& ui) {
    if (!LosesByLeaving()) return OpenEndUIMission(ui);
    // Bound to the data of this run: once the run has ended, the player's answer does nothing.
    const Action<> end = Fn(&MainMissionBase().TheRuntimeData(),
                            [&ui, &mission = MainMissionBase()] { Create(&mission)->OpenEndUIMission(ui); });
    // The action goes with the exit button and the empty one with the continue button, so choosing
    // to continue changes nothing.
    ILidManager& texts = *ui.LidManager();
    ui.UIManager()->ShowChooseMessage(texts.MissionExitConfirmationMessage(), end, {}, texts.Exit(), texts.Continue(),
                                      {}, texts.MissionExitConfirmationTitle());
}
// Settles the reward one way or the other. The result is that of ClaimReward after a success and
// false after a loss, where the reward is given up explicitly.
bool MainMissionEncapsulation::OnOpenedEndUIMission() {
    if (IsSuccess()) return MainMissionBase().ClaimReward();
    MainMissionBase().DoNotClaimReward();
    return false;
}
Price MainMissionEncapsulation::ContinuePaidPrice() { return MainMissionBase().ContinuePaidPrice(); }
void MainMissionEncapsulation::ContinuePaidWithUIIntegration(const IUIContext& ui, const Action<>& onSuccess) {
    // Read before the purchase on purpose. The order in which function arguments are evaluated is
    // unspecified, so reading it inside the call below could give the price after buying.
    const Price price = ContinuePaidPrice();
    // The flag tells the mission how the continuation is paid: false for the price, true in the
    // advert variant below.
    Finish(ui, MainMissionBase().BuyContinue(false), {.Then = onSuccess, .Price = price});
}
void MainMissionEncapsulation::ContinueAdWithUIIntegration(const IUIContext& ui, const Action<>& onSuccess) {
    // The mission object survives its runs and can be played again, so a reference to it can't
    // tell one run from the next. The watch on the runtime data can, and it keeps a late reward
    // from continuing a different run. Finish gets no price, since the advert was the payment.
    BuyBehindAdvert(ui, MainMissionBase().Game(),
                    MainMissionExtensions::AsRewardedAdTypeContinuePlaying(MainMissionType()),
                    Fn([&ui, &mission = MainMissionBase(), onSuccess,
                        run = MainMissionBase().TheRuntimeData().CallbackLife().Watch()] {
                        if (!run.Alive()) return; // the player has left: this would be another run
                        Finish(ui, mission.BuyContinue(true), {.Then = onSuccess});
                    }));
}

bool MainMissionEncapsulation::IsAdAvailableContinue() {
    IAdManager* const adverts = MainMissionBase().Game().GameContext().AdManager();
    // Without an advert manager the answer is false. True is no promise, as the advert may still
    // turn out to be missing when it is requested.
    return adverts && adverts->RewardedAdMightBeAvailable(
                          MainMissionExtensions::AsRewardedAdTypeContinuePlaying(MainMissionType()));
}

void MainMissionEncapsulationDelayedPlayBased::HandlePaidOption1WithUIIntegration(const IUIContext& ui) {
    HandlePaidOption(ui, 1, PlayNowOption1Price());
}
void MainMissionEncapsulationDelayedPlayBased::HandlePaidOption2WithUIIntegration(const IUIContext& ui) {
    HandlePaidOption(ui, 2, PlayNowOption2Price());
}
// Takes one of two ways, depending on the price. A normal price is charged at once through
// BuyPlayNow, while a price that stands for an advert delays the same purchase until the reward is
// granted.
void MainMissionEncapsulationDelayedPlayBased::HandlePaidOption(const IUIContext& ui, int option, const Price& price) {
    if (!price.IsWatchAd()) {
        // The price is passed on here but left out after an advert, where nothing was paid.
        Finish(ui, BuyPlayNow(option), {.Price = price});
        return;
    }
    // The facade may be destroyed before the advert ends, but the mission lives as long as the game.
    BuyBehindAdvert(ui, MainMissionBase().Game(), RewardedAdType(), Fn([&ui, &mission = MainMissionBase(), option] {
                        // BuyPlayNow belongs to the facade, so a new one is created for the
                        // mission. The cast gives null if the mission has no facade for delayed
                        // play, and then nothing is bought.
                        const auto facade =
                            std::dynamic_pointer_cast<MainMissionEncapsulationDelayedPlayBased>(Create(&mission));
                        if (facade) Finish(ui, facade->BuyPlayNow(option), {});
                    }));
}
IAdManagerRewardedAdTypes MainMissionEncapsulationDelayedPlayBased::RewardedAdType() {
    // Throws std::bad_optional_access if the kind of mission names no advert for playing now. Each
    // kind that offers this option needs one in its definition.
    return MainMissionExtensions::KindOf(MainMissionType()).AdToPlayNow.value();
}
bool MainMissionEncapsulationDelayedPlayBased::IsAdAvailablePlayNow() {
    IAdManager* const adverts = MainMissionBase().Game().GameContext().AdManager();
    // The advert type is looked up only if there is an advert manager, because the second operand
    // isn't evaluated otherwise.
    return adverts && adverts->RewardedAdMightBeAvailable(RewardedAdType());
}

namespace {

// Keeps the use case in one place for the mission picture, the target and the player's current
// aquarium.
std::shared_ptr<I2DThumbnailInfo> TemporaryPicture(I2DThumbnailInfoProvider<>& provider) {
    return provider.Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::TemporaryOnly);
}

} // namespace

std::shared_ptr<I2DThumbnailInfo> MainMissionItemEncapsulationLevelBasedAquascape::GetThumbnailInfo(const IUIContext&) {
    return TemporaryPicture(mission_.Definition().ThumbnailInfoProvider());
}
std::shared_ptr<I2DThumbnailInfo>
MainMissionItemEncapsulationLevelBasedAquascape::GetThumbnailInfoTargetAquarium(const IUIContext&) {
    return TemporaryPicture(mission_.Definition().ThumbnailInfoProviderTargetAquarium());
}
std::shared_ptr<I2DThumbnailInfo>
MainMissionItemEncapsulationLevelBasedAquascape::GetThumbnailInfoCurrentAquarium(const IUIContext&) {
    IMissionAquarium* const aquarium = mission_.GetCurrentMissionAquarium();
    // Null as long as the mission has no current aquarium, so the caller has to cope with a
    // missing picture.
    return aquarium ? TemporaryPicture(aquarium->AsAquarium()) : nullptr;
}
bool MainMissionItemEncapsulationLevelBasedAquascape::HasScapedAtAll() {
    IMissionAquarium* const aquarium = mission_.GetCurrentMissionAquarium();
    // A single decoration is enough. Without a current aquarium the answer is false.
    return aquarium && aquarium->AsAquarium().Decorations().Count() > 0;
}
// Compares only the number of decorations, not which ones they are or where they stand. For a
// target with 5 decorations, 4 placed ones give false and 5 or more give true. Without a current
// aquarium or a target the answer is false.
bool MainMissionItemEncapsulationLevelBasedAquascape::HasScapedAll() {
    IMissionAquarium* const aquarium = mission_.GetCurrentMissionAquarium();
    const auto& target = mission_.Definition().GetTargetAquariumCreationParameters();
    // The size is unsigned and the count is compared as an int, hence the cast.
    return aquarium && target &&
           aquarium->AsAquarium().Decorations().Count() >= static_cast<int>(target->CreationData.Decorations.size());
}
Text MainMissionItemEncapsulationLevelBasedAquascape::GetDescription(const IUIContext& ui) {
    return ui.LidManager()->GetMissionAquascapeDescription();
}
int MainMissionItemEncapsulationLevelBasedAquascape::DefaultSortingRank() {
    return MainMissionLevelBasedExtensions::GetSortOrder(mission_.LevelBasedType());
}
bool MainMissionItemEncapsulationLevelBasedAquascape::IsDone() {
    // Only this one state counts. A mission that can't be played now for another reason isn't
    // done, unlike in the base class.
    return GetAbstractedState().Get() == IMainMissionAbstractedStates::CannotBePlayedNowAsAlreadyDone;
}
bool MainMissionItemEncapsulationLevelBasedAquascape::IsSuccess() {
    const auto result = mission_.LastResult();
    // False before there is any result, and otherwise decided by the rating of the last one.
    return result && result->Rating.IsSuccess;
}
// Leads to the comparison with the target and asks first if there is something to lose. For a
// target of 5 decorations, 0 placed ones compare at once, 3 bring up the exit or continue choice
// and 5 a plain yes or no question.
void MainMissionItemEncapsulationLevelBasedAquascape::OpenEndUIMission(const IUIContext& ui) {
    // Holds the mission and not the facade, since the answer to a message may come after the
    // facade is gone. It is bound to the game for the same reason.
    const Action<> compare = Fn(&mission_.Game(), [&mission = mission_] { mission.CompareScapes(); });
    ILidManager& texts = *ui.LidManager();
    // Has to come before the test for completeness: a target without decorations would count as
    // complete even with nothing placed and would cause a needless question.
    if (!HasScapedAtAll()) return compare();
    if (HasScapedAll())
        return ui.UIManager()->ShowYesNoMessage(texts.MissionAquascapeConfirmExitMessage(), compare, {}, {});
    ui.UIManager()->ShowChooseMessage(texts.MissionAquascapeConfirmExitMessageNotAllPlaced(), compare, {}, texts.Exit(),
                                      texts.Continue(), {}, nullptr);
}

Text MainMissionItemEncapsulationStageBasedMiniGameContainerEatCreature::GetReasonOfLoss(const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    // Being eaten takes precedence if the energy has run out as well. If neither applies, the
    // mission was cancelled.
    if (IsEatenMyself()) return texts.GetMissionEatEatenMyself();
    return IsEnergyOut() ? texts.GetMissionEatOutOfEnergy() : MainMissionEncapsulation::GetReasonOfLoss(ui);
}
Text MainMissionItemEncapsulationStageBasedMiniGameContainerEatCreature::GetDescription(const IUIContext& ui) {
    return ui.LidManager()->GetMissionEatDescription();
}
int MainMissionItemEncapsulationStageBasedMiniGameContainerEatCreature::DefaultSortingRank() {
    return MainMissionStageBasedExtensions::GetSortOrder(Mission().StageBasedType());
}
void MainMissionItemEncapsulationStageBasedMiniGameContainerEatCreature::OpenEndUIMission(const IUIContext& ui) {
    // Failure is tested before success, so a run that meets both conditions ends on the failed
    // screen.
    if (IsEatenMyself() || IsEnergyOut()) return ui.UIManager()->ShowMainMissionEatCreatureFailedScreen(Mission());
    if (IsSuccess()) return ui.UIManager()->ShowMainMissionEatCreatureSucceededScreen(Mission());
    // No end screen opens on this path, so the reward is given up here, before the run is stopped.
    Mission().DoNotClaimReward();
    StopPlayingWithUIIntegration(ui);
}

template <class TMission>
std::vector<Text> MainMissionItemEncapsulationTimeBasedHabitat<TMission>::GetGainsOfContinue(const IUIContext& ui) {
    // The this-> delays the lookup until the template is instantiated, when members of a base that
    // depends on TMission can be found.
    return {ui.LidManager()->GetMissionCatchFishContinue(this->GetAdditionalTimeGivenOnPurchase(ui))};
}
template <class TMission>
Text MainMissionItemEncapsulationTimeBasedHabitat<TMission>::GetReasonOfLoss(const IUIContext& ui) {
    // Exactly 0 seconds left already counts as a timeout. With 0.5 seconds left the player has
    // quit, and the general reason is given.
    return this->TimeLeftInSeconds() <= 0 ? ui.LidManager()->Timeout() : MainMissionEncapsulation::GetReasonOfLoss(ui);
}
// The member functions of the template are defined in a source file, so other units can't
// instantiate them. Each mission type that uses the template needs a line here, or linking fails.
template class MainMissionItemEncapsulationTimeBasedHabitat<MainMissionTimeBasedHabitatCatch>;
template class MainMissionItemEncapsulationTimeBasedHabitat<MainMissionTimeBasedHabitatClean>;
template class MainMissionItemEncapsulationTimeBasedHabitat<MainMissionTimeBasedHabitatTakePicture>;

std::shared_ptr<I2DThumbnailInfo>
MainMissionItemEncapsulationTimeBasedHabitatCatchCreature::GetThumbnailSought(const IUIContext&) {
    // Null if the mission names no creature kind.
    return PictureOf(Mission().RequiredCreaturePrototype());
}
std::optional<MissionFigure>
MainMissionItemEncapsulationTimeBasedHabitatCatchCreature::GetProgress(const IUIContext& ui) {
    return MissionFigure{IconTypesV2::Fish, GetInfoCatchesOfCatches(ui)};
}
void MainMissionItemEncapsulationTimeBasedHabitatCatchCreature::RemoveCreatureCaught(
    const HabitatMissionCatchResult& result) {
    // Nothing is removed after a failed attempt or if the result lacks its creature or mission.
    // The end screen opened by OpenEndUIMission receives such a result without a creature.
    if (!result.Rating.IsSuccess || !result.Creature || !result.Mission) return;
    // The habitat can be missing, so it is checked before use. The result still holds the creature
    // during the call, which keeps the raw pointer valid.
    if (IMissionHabitat* const habitat = result.Mission->GetNewOrCurrentMissionHabitat())
        habitat->AsHabitat().Creatures().Remove(result.Creature.get());
}
Text MainMissionItemEncapsulationTimeBasedHabitatCatchCreature::GetInfoCatchesOfCatches(const IUIContext& ui) {
    // With 2 of 5 creatures caught, the text is built from 2 and 5.
    return ui.LidManager()->GetAOfB(Mission().CreaturesCaughtCount(), Mission().CreaturesNeededCount());
}
Text MainMissionItemEncapsulationTimeBasedHabitatCatchCreature::GetDescription(const IUIContext& ui) {
    return ui.LidManager()->GetMissionCatchDescription(Mission().CreaturesNeededCount(),
                                                       NameOf(Mission().RequiredCreaturePrototype(), ui));
}
void MainMissionItemEncapsulationTimeBasedHabitatCatchCreature::OpenEndUIMission(const IUIContext& ui) {
    // Opened by leaving and not by a catch, so the result has no creature and a default rating.
    // The mission is filled in, as the screen can't learn it from a creature.
    ui.UIManager()->ShowMainMissionCatchCreatureEndScreen({.Creature = nullptr, .Rating = {}, .Mission = &Mission()});
}

Text MainMissionItemEncapsulationTimeBasedHabitatCleanGarbage::GetInfoCleaningsOfCleanings(const IUIContext& ui) {
    // The cleaned pieces come first and the needed ones second, so 3 of 8 is built from 3 and 8.
    return ui.LidManager()->GetAOfB(Mission().GarbageCountCleaned(), Mission().GarbageCountNeeded());
}
std::shared_ptr<I2DThumbnailInfo>
MainMissionItemEncapsulationTimeBasedHabitatCleanGarbage::GetThumbnailSought(const IUIContext&) {
    return Mission().RequiredGarbageThumbnailInfo();
}
std::optional<MissionFigure>
MainMissionItemEncapsulationTimeBasedHabitatCleanGarbage::GetProgress(const IUIContext& ui) {
    return MissionFigure{IconTypesV2::Barrel, GetInfoCleaningsOfCleanings(ui)};
}
Text MainMissionItemEncapsulationTimeBasedHabitatCleanGarbage::GetDescription(const IUIContext& ui) {
    return ui.LidManager()->GetMissionCleanDescription(Mission().GarbageCountNeeded());
}
void MainMissionItemEncapsulationTimeBasedHabitatCleanGarbage::OpenEndUIMission(const IUIContext& ui) {
    // No piece was removed at this moment, so the flag is false and the rating stays at its
    // default. Only the mission carries information.
    ui.UIManager()->ShowMainMissionCleanGarbageEndScreen({.IsRemoved = false, .Rating = {}, .Mission = &Mission()});
}

std::shared_ptr<I2DThumbnailInfo>
MainMissionItemEncapsulationTimeBasedHabitatTakePicture::GetThumbnailSought(const IUIContext&) {
    return PictureOf(Mission().RequiredCreaturePrototype());
}
std::optional<MissionFigure>
MainMissionItemEncapsulationTimeBasedHabitatTakePicture::GetProgress(const IUIContext& ui) {
    // An empty optional tells the UI to show no figure at all, which differs from showing 0 photos
    // left.
    if (IsSuccess()) return std::nullopt; // the photos left don't matter any more
    return MissionFigure{IconTypesV2::Memory, GetInfoShotsLeft(ui)};
}
std::vector<Text> MainMissionItemEncapsulationTimeBasedHabitatTakePicture::GetGainsOfContinue(const IUIContext& ui) {
    // Continuing extends the time and the number of photos. The base supplies the text for the
    // time, and the one for the photos is appended, so the time stays first.
    std::vector<Text> gains = MainMissionItemEncapsulationTimeBasedHabitat::GetGainsOfContinue(ui);
    gains.push_back(ui.LidManager()->GetMissionTakePictureContinueSlots(GetAdditionalShotCountOnPurchase(ui)));
    return gains;
}
Text MainMissionItemEncapsulationTimeBasedHabitatTakePicture::GetReasonOfLoss(const IUIContext& ui) {
    // A full memory is tested before the time, so it is the reason given if both have run out.
    // Otherwise the base decides between a timeout and a cancelled mission.
    return Mission().ShotsLeft() <= 0 ? ui.LidManager()->MemoryFull()
                                      : MainMissionItemEncapsulationTimeBasedHabitat::GetReasonOfLoss(ui);
}
Text MainMissionItemEncapsulationTimeBasedHabitatTakePicture::GetInfoShotsLeft(const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    // The number is passed as a formatting parameter, which leaves its place in the sentence to
    // the localized text.
    return texts.GetLocalizedString("general.mainmission.takepicture.left",
                                    {texts.GetIntegerAsFormattingParameter(Mission().ShotsLeft())});
}
Text MainMissionItemEncapsulationTimeBasedHabitatTakePicture::GetAdditionalShotCountOnPurchase(const IUIContext& ui) {
    return ui.LidManager()->GetIntAsIString(Mission().AdditionalAllowedShotCountOnPurchase());
}
Text MainMissionItemEncapsulationTimeBasedHabitatTakePicture::GetDescription(const IUIContext& ui) {
    return ui.LidManager()->GetMissionTakePictureDescription(NameOf(Mission().RequiredCreaturePrototype(), ui));
}
Text MainMissionItemEncapsulationTimeBasedHabitatTakePicture::GetAdvice(const IUIContext& ui) {
    return ui.LidManager()->GetLocalizedString("general.mainmission.takepicture.near");
}
// A recorded shot isn't enough, its rating has to be a success too. Both the progress figure and
// the reward in OnOpenedEndUIMission depend on this answer.
bool MainMissionItemEncapsulationTimeBasedHabitatTakePicture::IsSuccess() {
    const auto shot = Mission().LastSuccessfulShot();
    return shot && shot->Rating.IsSuccess();
}
void MainMissionItemEncapsulationTimeBasedHabitatTakePicture::OpenEndUIMission(const IUIContext& ui) {
    ui.UIManager()->ShowMainMissionTakePictureEndScreen(Mission(), nullptr);
}

} // namespace kt7
