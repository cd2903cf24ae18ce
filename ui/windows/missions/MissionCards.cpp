/*
 * Fills the cards for main missions, for goals (daily missions and achievements) and for kinds to
 * breed or discover. ApplyModel of each card checks the model's type, drops the listeners of the
 * former mission, shows the common parts and follows the new mission's states. These listeners
 * call ShowState, ShowTime, ShowGoal or ShowDone, which redraw from the mission kept in the card.
 * So the mission has to be stored before the first of them runs, and Forget has to come before the
 * first Follow.
 */
#include "ui/windows/missions/MissionCards.h"

#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "contracts/screen/TemplateV2Types.h"
#include "contracts/services/IAdManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/ProgressIndicatorV2ISpecification.h"
#include "contracts/widgets/StylesV2.h"
#include "contracts/windows/IUIManager.h"
#include "core/money/CurrencyExtensions.h"
#include "game/missions/achievements/AchievementKinds.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/PriceBelow.h"
#include "ui/widgets/displays/ProgressIndicatorV2.h"
#include "ui/widgets/style/TemplateV2Inflater.h"

#include <algorithm>
#include <utility>

namespace kt7 {

namespace {

using Delayed = MainMissionEncapsulationDelayedPlayBased;
using States = IDailyMissionStates;

// The two overloads give ShowGoal a single type of state, so its code can be the same for daily
// missions and achievements.
States StateOf(MissionDailyEncapsulation& task) { return task.DerivedState().Get(); }
States StateOf(MissionAchievementEncapsulation& achievement) {
    return static_cast<States>(achievement.DerivedStateOfLatestLevel().Get()); // both have the same three values
}

} // namespace

// Defined out of line, so code that only includes the header doesn't have to generate the
// destruction of the members.
MissionCardModel::~MissionCardModel() = default;
MainMissionCardModel::~MainMissionCardModel() = default;
KindMissionCardModel::~KindMissionCardModel() = default;
GoalCardModel::~GoalCardModel() = default;
MissionCardUI::~MissionCardUI() = default;
MainMissionCardUI::~MainMissionCardUI() = default;
GoalCardUI::~GoalCardUI() = default;
KindMissionCardUI::~KindMissionCardUI() = default;

// Returns the mission's picture. Daily missions and achievements have none; their cards show a sign instead.
std::shared_ptr<I2DThumbnailInfo> MissionCardModel::Picture(const IUIContext& uiContext) {
    // Whether a mission has a picture depends on the interface it implements, not on a list of
    // types. Without it the result is an invisible dummy rather than null.
    auto* const pictured = dynamic_cast<IThumbnailProviderInEncapsulation*>(Mission.get());
    return pictured ? pictured->GetThumbnailInfo(uiContext) : InternalTwoDThumbnailInfoImpl::DummyThumbnailInvisible();
}
bool MissionCardModel::ConsiderSameUnderlyingModel(const ScrollModelBase* other) const {
    // The cast also gives null if the other model is null, so such a comparison is simply false.
    // Otherwise the missions decide, which lets two separate model objects count as the same
    // entry.
    const auto* const same = dynamic_cast<const MissionCardModel*>(other);
    return same && Mission->ConsiderSameUnderlyingModel(same->Mission.get());
}
ScrollModelBase::Ptr MissionCardModel::DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const {
    // The copy is a plain MissionCardModel even if this object is of a derived class. That is
    // enough, since the comparison casts to this class and looks at the mission alone.
    return std::make_shared<MissionCardModel>(Mission);
}

void MissionCardUI::Forget() {
    // The list is emptied before the first action runs, so the loop works on its own copy and a
    // second call finds nothing left to do.
    for (const Action<>& unfollow : std::exchange(unfollow_, {})) unfollow();
}
void MissionCardUI::DestroyInternal() {
    ItemCardUI::DestroyInternal();
    // An observable can outlive the card and would otherwise go on calling it.
    Forget();
}

void MainMissionCardUI::Describe(platform::Fields<MainMissionCardUI>& fields) {
    fields.Base<ItemCardUI>();
    fields("Reward", &MainMissionCardUI::Reward);
    fields("ButtonPlayNow", &MainMissionCardUI::ButtonPlayNow);
    fields("ButtonPlayLater1", &MainMissionCardUI::ButtonPlayLater1);
    fields("ButtonPlayLater2", &MainMissionCardUI::ButtonPlayLater2);
    fields("StopWatchTimeBlocked", &MainMissionCardUI::StopWatchTimeBlocked);
    fields("TemplateInflater", &MainMissionCardUI::TemplateInflater);
}

void MainMissionCardUI::ApplyModel(ScrollModelBase& model, int index) {
    auto* const shown = dynamic_cast<MainMissionCardModel*>(&model);
    // A model of another type leaves the card as it is, including its listeners.
    if (!shown) return;
    const IUIContext& ui = *UIContext();
    // The card may have shown another mission before. Its listeners must go first, or a change in
    // that mission would still redraw this card.
    Forget();
    ShowItem(*shown);
    // The result isn't tested, so a model of this type must hold a MainMissionEncapsulation.
    mission_ = std::dynamic_pointer_cast<MainMissionEncapsulation>(shown->Mission);
    TemplateInflater->Reconfigure(TemplateV2TypeExtensions::GetRandomShellType(index));
    TextName->Reconfigure(mission_->GetFixedName(ui));
    TextDetails->Reconfigure(mission_->GetDescription(ui));
    Follow(mission_->GetAbstractedState(), Bind<&MainMissionCardUI::ShowState>(this));
    // Only missions with a waiting time have a countdown to follow. For the others ShowTime runs
    // just once, below.
    if (auto* const delayed = dynamic_cast<Delayed*>(mission_.get()))
        Follow(delayed->CanPlayInSecondsConsideringSkills(), Bind<&MainMissionCardUI::ShowTime>(this));
    ShowState();
    ShowTime();
}

void MainMissionCardUI::ShowState() {
    using enum IMainMissionAbstractedStates;
    const IUIContext& ui = *UIContext();
    const IMainMissionAbstractedStates state = mission_->GetAbstractedState().Get();
    const SimpleMonetaryValueStructBased reward = mission_->GetReward1();
    // A mission without a real amount as its reward shows none.
    Reward->SetEnabled(reward.IsRealAmount());
    Reward->Reconfigure(reward);
    // Three cases follow from the state. CanBePlayedNow gives a bright card with a usable button,
    // and CannotBePlayedNow a dimmed one where the paid options may replace the button. Any other
    // state is dimmed too and keeps the button, but its operation isn't permitted.
    Dim(state != CanBePlayedNow);
    ButtonPlayNow->SetEnabled(state != CannotBePlayedNow);
    // Captures the mission itself and not the member, so the button opens the mission it was drawn
    // for.
    const Action<> play = Fn(this, [this, mission = mission_] { mission->OpenInfoUIMission(*UIContext()); });
    const bool isGame = MainMissionExtensions::IsMiniGameMission(mission_->MainMissionType());
    ButtonPlayNow->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::Play, ui.LidManager()->GetLocalizedString(isGame ? "general.play" : "general.dive"),
        {play, state == CanBePlayedNow}));

    // While the player has to wait, up to two buttons let him pay to play at once.
    const auto delayed = std::dynamic_pointer_cast<Delayed>(mission_);
    // One lambda serves both buttons; the pointer to a member function says which of the two
    // options a tap carries out.
    const auto pay = [&](ButtonWithMonetaryValueV2Real& button, const SimpleMonetaryValueStructBased& price,
                         void (Delayed::*option)(const IUIContext&)) {
        // An option needs a price, and one paid by watching an advert also needs adverts to exist.
        // If a mission offers only one option, the other button is hidden.
        const bool isOffered = state == CannotBePlayedNow && !price.IsNotApplicable() &&
                               (!price.IsWatchAd() || HasAdverts(ui.AdManager()));
        button.Owner().SetActive(isOffered);
        if (!isOffered) return;
        const Action<> run = Fn(this, [this, delayed, option] { ((*delayed).*option)(*UIContext()); });
        constexpr auto plays = ButtonWithMonetaryValueV2RealOperationTypes::Play;
        // Whether an advert is ready can change while the card is visible, so the permission is a
        // function that asks the mission. An option paid with currency is always permitted on the
        // card.
        if (price.IsWatchAd())
            button.Reconfigure(std::make_shared<OperationWithMethodAndPermission<>>(
                                   run, Fn([delayed] { return delayed->IsAdAvailablePlayNow(); })),
                               delayed->RewardedAdType(), plays);
        else
            button.Reconfigure({run, true}, price, ButtonWithMonetaryValueV2RealOperationDirection::Spend, plays);
    };
    using Price = SimpleMonetaryValueStructBased;
    // If the mission has no waiting time, delayed is null. The price NotApplicable then makes the
    // lambda return before it would use that pointer.
    pay(*ButtonPlayLater1, delayed ? delayed->PlayNowOption1Price() : Price::NotApplicable(),
        &Delayed::HandlePaidOption1WithUIIntegration);
    pay(*ButtonPlayLater2, delayed ? delayed->PlayNowOption2Price() : Price::NotApplicable(),
        &Delayed::HandlePaidOption2WithUIIntegration);
}

void MainMissionCardUI::ShowTime() {
    auto* const delayed = dynamic_cast<Delayed*>(mission_.get());
    // Missions without a waiting time count as 0 seconds, which hides the clock. With 90 seconds
    // left it is shown with the time in short units.
    const float seconds = delayed ? delayed->CanPlayInSecondsConsideringSkills().Get() : 0;
    StopWatchTimeBlocked->SetEnabled(
        seconds > 0, AsDirectString(UIContext()->LidManager()->GetAllComponentsFromSeconds(
                         seconds, ILidManager::TimeUnitOptions::Short, ILidManager::ZeroOptions::ReplaceByNow)));
}

void GoalCardUI::Describe(platform::Fields<GoalCardUI>& fields) {
    fields.Base<ItemCardUI>();
    fields("ImageSign", &GoalCardUI::ImageSign);
    fields("ObjectGlow", &GoalCardUI::ObjectGlow);
    fields("ObjectDone", &GoalCardUI::ObjectDone);
    fields("Reward", &GoalCardUI::Reward);
    fields("ProgressIndicator", &GoalCardUI::ProgressIndicator);
    fields("ButtonClaim", &GoalCardUI::ButtonClaim);
    fields("TemplateInflater", &GoalCardUI::TemplateInflater);
}

void GoalCardUI::ApplyModel(ScrollModelBase& model, int index) {
    auto* const shown = dynamic_cast<GoalCardModel*>(&model);
    if (!shown) return;
    Forget();
    ShowItem(*shown);
    const Action<> show = Bind<&GoalCardUI::ShowGoal>(this);
    // The kind of mission decides the background and what is followed. In both branches goal_ is
    // set before anything can call ShowGoal, which reads it.
    if (const auto task = std::dynamic_pointer_cast<MissionDailyEncapsulation>(shown->Mission)) {
        goal_ = task;
        TemplateInflater->Reconfigure(TemplateV2TypeExtensions::GetRandomShellType(index));
        Follow(task->DerivedState(), show);
    } else if (const auto achievement = std::dynamic_pointer_cast<MissionAchievementEncapsulation>(shown->Mission)) {
        goal_ = achievement;
        TemplateInflater->Reconfigure(TemplateV2TypeExtensions::GetRandomBubbleType(index));
        Follow(achievement->DerivedStateOfLatestLevel(), show);
        Follow(achievement->GetLevelToBeConsideredObservable(), show); // the card then shows the next medal
    } else {
        // Any other mission follows nothing and leaves goal_ unchanged, so there is nothing to
        // draw from it.
        return;
    }
    ShowGoal();
}

void GoalCardUI::ShowGoal() {
    const IUIContext& ui = *UIContext();
    // The lambda is compiled once for each type goal_ can hold, so both need methods of the same
    // names, apart from the part tested below.
    std::visit(
        [&](const auto& goal) {
            const States state = StateOf(*goal);
            const SimpleMonetaryValueStructBased reward = goal->GetReward();
            ProgressIndicatorV2ISpecification& progress = goal->GetProgressSpecificationV2(ui);
            TextName->Reconfigure(goal->GetFixedName(ui));
            TextDetails->Reconfigure(goal->GetDescription(ui));
            ImageSign->Reconfigure(ImageReplacementV2Callbacks(ui, progress.IconTypeV2()));
            // Only achievements have levels. The test is made at compile time, so this block
            // doesn't exist for daily missions, which couldn't compile it.
            if constexpr (requires { goal->GetLevelToBeConsideredObservable(); }) {
                using namespace AchievementMissionTypesExtensions;
                // The level can reach the maximum once every medal is earned, and there is no
                // medal for that value. If the maximum were 3, levels 0 to 2 would stay as they
                // are and 3 would become 2, so the last medal remains visible.
                const int level =
                    std::min<int>(goal->GetLevelToBeConsideredObservable().Get(), MaxAchievementLevels - 1);
                ImageSign->SetGradient(GetGradientV2(GetAchievementLevel(level)));
                // Replaces the icon set above, so an achievement shows a medal in the colour of
                // its level and a daily mission the icon of its task.
                ImageSign->Reconfigure(ImageReplacementV2Callbacks(ui, IconTypesV2::Medal));
            }
            Reward->Reconfigure(reward);
            // Each state shows its own part: progress while there is something to do, the glow and
            // the button while the reward waits, and the sign for done after that.
            ProgressIndicator->Owner().SetActive(state == States::Todo);
            // This pointer shares the ownership of the goal but points to the progress inside it.
            // The goal stays alive as long as the indicator holds the pointer, and the progress
            // isn't deleted separately.
            ProgressIndicator->Reconfigure(std::shared_ptr<ProgressIndicatorV2ISpecification>(goal, &progress));
            ObjectGlow->SetActive(state == States::DoneUnclaimed);
            ObjectDone->SetActive(state == States::DoneClaimed);
            ButtonClaim->SetEnabled(state == States::DoneUnclaimed);
            ButtonClaim->Reconfigure(ButtonReplacementV2Callbacks(
                ui.LidManager()->GetLocalizedString("general.collect"),
                ButtonEncapsulationV2Callbacks(Fn(this,
                                                  [this, goal, reward] {
                                                      // Claiming may move an achievement to its next level
                                                      // and so redraw the card. The reward was copied when
                                                      // the button was drawn, so the amount that flies off
                                                      // is the one just claimed, and it does so only if
                                                      // the claim succeeds.
                                                      if (goal->ClaimRewardAndUpdateState())
                                                          Reward->EmitMonetaryValueNow(reward);
                                                  }),
                                               true)));
            ButtonClaim->SetHighlighted(state == States::DoneUnclaimed);
        },
        goal_);
}

void KindMissionCardUI::Describe(platform::Fields<KindMissionCardUI>& fields) {
    fields.Base<ItemCardUI>();
    fields("Reward", &KindMissionCardUI::Reward);
    fields("ObjectDone", &KindMissionCardUI::ObjectDone);
    fields("ObjectLocked", &KindMissionCardUI::ObjectLocked);
    fields("ObjectLevel", &KindMissionCardUI::ObjectLevel);
    fields("TextLevel", &KindMissionCardUI::TextLevel);
    fields("ButtonUnlock", &KindMissionCardUI::ButtonUnlock);
    fields("ButtonLab", &KindMissionCardUI::ButtonLab);
}

void KindMissionCardUI::ApplyModel(ScrollModelBase& model, int) {
    auto* const shown = dynamic_cast<KindMissionCardModel*>(&model);
    if (!shown) return;
    const IUIContext& ui = *UIContext();
    Forget();
    ShowItem(*shown);
    mission_ = shown->Mission;
    TextName->Reconfigure(mission_->GetFixedName(ui));
    // Starts with the lock by game level. For a kind to discover, a habitat the player can't use
    // yet locks the card as well.
    bool isLocked = mission_->IsLevelLocked();
    SimpleMonetaryValueStructBased price;
    const Action<> show = Bind<&KindMissionCardUI::ShowDone>(this);
    if (auto* const toBreed = dynamic_cast<MissionCollectionItemEncapsulation*>(mission_.get())) {
        TextDetails->Reconfigure(toBreed->GetMaxSize(ui));
        Reward->Reconfigure(toBreed->GetReward());
        Follow(toBreed->GetAbstractedState(), show);
    } else if (auto* const toFind = dynamic_cast<MissionDiscoveriesItemEncapsulation*>(mission_.get())) {
        TextDetails->Reconfigure(toFind->GetHabitatName(ui));
        Reward->Reconfigure(toFind->GetReward());
        isLocked = isLocked || !toFind->CanUseHabitat();
        // Only this branch sets a price, the one of the habitat. A kind to breed keeps the default
        // value.
        price = toFind->GetPriceBuyHabitat();
        Follow(toFind->GetAbstractedState(), show);
    }
    // A locked card is for sale only if its model brings an operation to unlock it and that
    // operation is permitted now.
    const bool isForSale = isLocked && shown->Unlock && shown->Unlock->CanOperation();
    ButtonUnlock->SetEnabled(isForSale);
    if (isForSale)
        ButtonUnlock->Reconfigure(PriceBelow(ui, ui.LidManager()->GetLocalizedString("general.unlock"), price,
                                             shown->Unlock->AsButtonEncapsulationV2Callbacks(ui)));
    TextLevel->Reconfigure(mission_->GetGameLevelRequired(ui, false));
    Dim(isLocked);
    // The button to unlock takes the place of the lock, so the two are never visible together.
    ObjectLocked->SetActive(isLocked && !isForSale);
    // Tells the two locks apart: the sign with the level appears only if the level is missing, not
    // if it is just the habitat.
    ObjectLevel->SetActive(mission_->IsLevelLocked());
    // Has to come last, because ShowDone reads from the lock and the button whether they are
    // visible.
    ShowDone();
}

// Shows whether the kind is bred or found. If it can be bred now, a button shows the reward and leads to the lab; if
// only a skill is missing, the button leads to that skill.
void KindMissionCardUI::ShowDone() {
    const IUIContext& ui = *UIContext();
    ObjectDone->SetActive(mission_->IsDone());
    auto* const toBreed = dynamic_cast<MissionCollectionItemEncapsulation*>(mission_.get());
    // Uses the visibility that ApplyModel has set instead of working out the lock again. A later
    // change of the mission's state runs only this method, so the lock stays as it was when the
    // model was applied.
    const bool isNext = toBreed && !mission_->IsDone() && !ObjectLocked->Active();
    ButtonLab->SetEnabled(isNext);
    // The plain reward gives way to the button for the lab, which shows the amount itself, and to
    // the lock and the button to unlock.
    Reward->SetEnabled(!isNext && !ObjectLocked->Active() && !ButtonUnlock->Owner().Active());
    if (!isNext) return;
    // A missing skill goes before the lab. The button then carries the skill's name and the method
    // returns, so the reward below isn't put on it.
    if (const ILogicSkillTypes skill = toBreed->MissingSkill(); skill != ILogicSkillTypes::None)
        return ButtonLab->Reconfigure(
            ButtonReplacementV2Callbacks(ui, IconTypesV2::None, ui.LidManager()->GetSkillName(skill),
                                         {Fn([&ui, skill] { ui.UIManager()->ShowDetailedSkillOverview(skill); }), true},
                                         ui.LidManager()->GetLocalizedString("aquarium.clone.skillsizerequired.get")));
    // The amount becomes the button's text and its currency the icon, since the Reward widget is
    // hidden in this case.
    const SimpleMonetaryValueStructBased reward = toBreed->GetReward();
    ButtonLab->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::None, AsDirectString(reward.GetText(ui, false, true)),
        {Fn([&ui] { ui.UIManager()->ShowBreedLab(); }), true}, ui.LidManager()->GetLocalizedString("general.tothelab"),
        {}, CurrencyExtensions::GetIconV2(reward.Currency)));
}

} // namespace kt7
