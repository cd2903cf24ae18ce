#include "ui/widgets/displays/FundsAndPoints.h"

#include "contracts/game/IGame.h"
#include "contracts/screen/IParticleManager.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/texts/ILidManager.h"
#include "core/callbacks/ListenerList.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/money/CurrencyExtensions.h"
#include "core/observables/ObservableObjectDummy.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/IconTypesV2Extensions.h"
#include "ui/widgets/controls/SliderReplacementV2.h"
#include "ui/widgets/displays/ChangeEffectHelper.h"

#include <algorithm>
#include <utility>

namespace kt7 {

namespace {

constexpr float SecondsToAccumulateAtMost = 0.1f;
constexpr int64_t MostFunds = 9'999'999'999, MostPoints = 999'999'999'999;
constexpr int MostLevel = 999;

void ConfigureAdd(const IUIContext& context, const platform::Ref<ButtonReplacementV2>& plus,
                  const platform::Ref<ButtonReplacementV2>& overall,
                  const std::shared_ptr<OperationWithMethodAndPermission<>>& onAdd) {
    const ButtonEncapsulationV2Callbacks add =
        onAdd ? onAdd->AsButtonEncapsulationV2Callbacks(context) : ButtonEncapsulationV2Callbacks::None();
    if (plus) plus->Reconfigure(IconTypesV2Extensions::AsButtonReplacementCallbacks(IconTypesV2::Plus, context, add));
    if (overall) overall->Reconfigure(ButtonReplacementV2Callbacks(add));
}

// The tutorial never explains the plus button, so this hides the button while the tutorial hides unexplained controls.
void ShowPlusIfExplained(const IUIContext* context, const platform::Ref<ButtonReplacementV2>& plus) {
    ITutorialManager* const tutorial = context ? context->TutorialManager() : nullptr;
    if (plus) plus->SetEnabled(!tutorial || tutorial->IsExplained(TutorialTypes::None));
}

} // namespace

IconTypesV2 FundTypesExtensions::GetIcon1V2(UIFundsBaseFundTypes fundType) {
    switch (fundType) {
    case UIFundsBaseFundTypes::Coins: return CurrencyExtensions::GetIconV2(Currencies::Coin);
    case UIFundsBaseFundTypes::Diamonds: return CurrencyExtensions::GetIconV2(Currencies::Diamond);
    case UIFundsBaseFundTypes::SkillPoints: return CurrencyExtensions::GetIconV2(Currencies::SkillPoint);
    }
    return IconTypesV2::None;
}

void UIFunds::Describe(platform::Fields<UIFunds>& fields) {
    fields.Base<WithUI>();
    fields("Text", &UIFunds::Text).Optional();
    fields("Icon", &UIFunds::Icon);
    fields("ButtonPlus", &UIFunds::ButtonPlus).Optional();
    fields("ButtonOverall", &UIFunds::ButtonOverall).Optional();
    fields("ChangeEffectHelper", &UIFunds::ChangeEffectHelper);
}

IObservableObject<BigInt>* UIFunds::Amount() const {
    if (!funds_) return nullptr;
    switch (fundType_) {
    case FundTypes::Coins: return &funds_->Coins();
    case FundTypes::Diamonds: return &funds_->Diamonds();
    case FundTypes::SkillPoints: return &funds_->SkillPoints();
    }
    return nullptr;
}

// Returns the amount that is still flying to this display; null for skill points, which don't fly.
IObservableObject<int64_t>* UIFunds::Flying() {
    IParticleManager* const particles = UIContext() ? UIContext()->ParticleManager() : nullptr;
    if (!funds_ || !particles || fundType_ == FundTypes::SkillPoints) return nullptr;
    return fundType_ == FundTypes::Coins ? &particles->CoinsFlying() : &particles->DiamondsFlying();
}

void UIFunds::Unlisten() {
    if (auto* const amount = Amount()) amount->Unlisten(Action<BigInt>(Bind<&UIFunds::OnFundsChanged>(this)));
    if (auto* const flying = Flying()) flying->Unlisten(Action<int64_t>(Bind<&UIFunds::OnFlyingChanged>(this)));
}

void UIFunds::DestroyInternal() {
    Unlisten();
    if (pulse_) pulse_->Kill();
}

void UIFunds::Reconfigure(IGameIFunds* funds, UIFundsBaseFundTypes fundType,
                          const std::shared_ptr<OperationWithMethodAndPermission<>>& onAdd) {
    Unlisten();
    funds_ = funds && funds->IsUsed() ? funds : nullptr;
    SetEnabled(funds_ != nullptr);
    if (!funds_) { // the funds of the next game aren't a change
        lastAmountShown_.reset();
        if (ChangeEffectHelper) ChangeEffectHelper->Forget();
        return;
    }
    fundType_ = fundType;
    lastFlying_ = 0;
    Amount()->Listen(Action<BigInt>(Bind<&UIFunds::OnFundsChanged>(this)), true);
    if (auto* const flying = Flying()) flying->Listen(Action<int64_t>(Bind<&UIFunds::OnFlyingChanged>(this)), true);
    const IUIContext& context = *UIContext();
    if (Icon) Icon->Reconfigure(ImageReplacementV2Callbacks(context, FundTypesExtensions::GetIcon1V2(fundType)));
    ConfigureAdd(context, ButtonPlus, ButtonOverall, onAdd);
}

void UIFunds::OnFundsChanged(const BigInt& amount) {
    lastAmount_ = amount;
    CorrectLastShownIfNeeded();
}
void UIFunds::OnFlyingChanged(int64_t flying) {
    lastFlying_ = flying;
    CorrectLastShownIfNeeded();
}

// After a quiet moment, postpones the next update, so that the change of the funds and of the flying amount are shown
// as a single step.
void UIFunds::CorrectLastShownIfNeeded() {
    const double now = DateTimeReplacement::SecondsSinceStartup();
    if (correctedLastShown_ || now < lastShown_ + SecondsToAccumulateAtMost * 0.5) return;
    lastShown_ = now;
    correctedLastShown_ = true;
}

void UIFunds::OnFrame() {
    ShowPlusIfExplained(UIContext(), ButtonPlus);
    const double now = DateTimeReplacement::SecondsSinceStartup();
    if (!funds_ || (lastAmountShown_ && now < lastShown_ + SecondsToAccumulateAtMost)) return;
    if (const BigInt amount = lastAmount_ - lastFlying_; lastAmountShown_ != amount) Show(amount);
    lastOwned_ = lastAmount_;
    lastShown_ = now;
    correctedLastShown_ = false;
}

void UIFunds::Show(const BigInt& amount) {
    if (Text)
        Text->Reconfigure(
            UIContext()->LidManager()->GetBigIntegerAsIString(amount, false, BigInt(-MostFunds), BigInt(MostFunds)));
    platform::Image* const icon = Icon ? Icon->GetInstanceThinkTwiceBeforeUsing() : nullptr;
    if (icon && lastAmountShown_) {
        if (pulse_) pulse_->Kill();
        const auto pulse = platform::AnimateSequence(icon);
        const auto grow = platform::AnimateScale(icon->Transform(), {1.3f, 1.3f, 1}, 0.05f);
        const auto shrink = platform::AnimateScale(icon->Transform(), {1, 1, 1}, 0.1f);
        grow->SetEase(platform::Eases::SineIn);
        shrink->SetEase(platform::Eases::QuadIn);
        pulse->Append(grow).Append(shrink);
        pulse_ = pulse;
    }
    // If the shown amount is lower only because coins or diamonds are still flying to this display, that isn't a loss.
    const bool onlyFlies = lastAmountShown_ > amount && lastAmount_ >= lastOwned_;
    if (ChangeEffectHelper && onlyFlies) ChangeEffectHelper->Forget();
    if (ChangeEffectHelper) ChangeEffectHelper->OnChanged(amount);
    lastAmountShown_ = amount;
}

namespace {

// Progress from the player's level to the next one, for a slider that can't be moved.
class LevelProgress final : public ISliderEncapsulationV2Callbacks, public CallbackTarget {
public:
    explicit LevelProgress(IGameIPoints& points) : points_(&points) {}

    // Stops listening to the game's points. Must be called before the game is destroyed.
    void LetGo() {
        if (points_ && !listeners_.Empty()) ListenToPoints(false);
        points_ = nullptr;
    }

    bool SetAndReturnIfSet(float) override { return false; }
    float Get() override {
        if (!points_) return 0;
        const BigInt start = points_->GetTotalPointsRequiredForLevel(points_->Level().Get());
        return static_cast<float>((points_->Points().Get() - start).ToDouble());
    }
    FloatRange Range() override {
        if (!points_) return {0, 0};
        const BigInt more = points_->GetAdditionalGamePointsForNextLevel(points_->Level().Get()) - 1;
        return {0, std::max(static_cast<float>(more.ToDouble()), 0.0f)};
    }
    bool IsEffectValue(float) override { return false; }
    bool IsWholeNumbersOnly() override { return false; }
    std::shared_ptr<const IString> GetValueText(float) override { return DirectString::Empty(); }
    IObservableObject<bool>& IsInteractable() override { return isInteractable_; }
    void ResetInteractable(bool) override {}

    void Listen(const Action<float>& onChanged, bool invokeNow) override {
        if (points_ && listeners_.Empty()) ListenToPoints(true);
        listeners_.Add(onChanged);
        if (invokeNow) onChanged(Get());
    }
    void Unlisten(const Action<float>& onChanged) override {
        listeners_.RemoveLast(onChanged);
        if (points_ && listeners_.Empty()) ListenToPoints(false);
    }

private:
    void ListenToPoints(bool listen) {
        const Action<> onChanged = Bind<&LevelProgress::OnChanged>(this);
        if (listen) {
            points_->Points().Listen(onChanged, false);
            points_->Level().Listen(onChanged, false);
        } else {
            points_->Points().Unlisten(onChanged);
            points_->Level().Unlisten(onChanged);
        }
    }
    void OnChanged() { listeners_.InvokeSnapshot("a listener to the progress of the level", Get()); }

    IGameIPoints* points_;
    ObservableObjectDummy<bool> isInteractable_{true};
    ListenerList<float> listeners_;
};

} // namespace

void UIPoints::Describe(platform::Fields<UIPoints>& fields) {
    fields.Base<WithUI>();
    fields("TextPoints", &UIPoints::TextPoints).Optional();
    fields("TextLevel", &UIPoints::TextLevel).Optional();
    fields("TextGoal", &UIPoints::TextGoal).Optional();
    fields("ButtonPlus", &UIPoints::ButtonPlus).Optional();
    fields("ButtonAll", &UIPoints::ButtonAll).Optional();
    fields("Slider", &UIPoints::Slider).Optional();
    fields("ChangeEffectHelperLevel", &UIPoints::ChangeEffectHelperLevel);
    fields("ChangeEffectHelperGamePoints", &UIPoints::ChangeEffectHelperGamePoints);
}

void UIPoints::Unlisten() {
    if (!points_) return;
    points_->Points().Unlisten(Action<BigInt>(Bind<&UIPoints::OnPointsChanged>(this)));
    points_->Level().Unlisten(Action<int32_t>(Bind<&UIPoints::OnLevelChanged>(this)));
    std::exchange(letGoOfPoints_, {})();
}
void UIPoints::DestroyInternal() { Unlisten(); }
void UIPoints::OnFrame() { ShowPlusIfExplained(UIContext(), ButtonPlus); }

void UIPoints::Reconfigure(IGameIPoints* points, const std::shared_ptr<OperationWithMethodAndPermission<>>& onAdd) {
    Unlisten();
    points_ = points && points->IsUsed() ? points : nullptr;
    SetEnabled(points_ != nullptr);
    if (!points_) {
        for (const auto& label : {ChangeEffectHelperLevel, ChangeEffectHelperGamePoints})
            if (label) label->Forget();
        return;
    }
    points_->Points().Listen(Action<BigInt>(Bind<&UIPoints::OnPointsChanged>(this)), true);
    points_->Level().Listen(Action<int32_t>(Bind<&UIPoints::OnLevelChanged>(this)), true);
    ConfigureAdd(*UIContext(), ButtonPlus, ButtonAll, onAdd);
    if (!Slider) return;
    const auto progress = std::make_shared<LevelProgress>(*points_);
    letGoOfPoints_ = Fn([progress] { progress->LetGo(); });
    Slider->Reconfigure(SliderReplacementV2Callbacks(progress));
}

void UIPoints::OnPointsChanged(const BigInt& points) {
    if (TextPoints)
        TextPoints->Reconfigure(
            UIContext()->LidManager()->GetBigIntegerAsIString(points, false, BigInt(-MostPoints), BigInt(MostPoints)));
    if (ChangeEffectHelperGamePoints) ChangeEffectHelperGamePoints->OnChanged(points);
}
void UIPoints::OnLevelChanged(int32_t level) {
    ILidManager& texts = *UIContext()->LidManager();
    const BigInt goal = points_->GetTotalPointsRequiredForLevel(level + 1);
    if (TextGoal) // hidden at the last level, which has no goal
        TextGoal->ReconfigureOrHide(
            goal > points_->GetTotalPointsRequiredForLevel(level)
                ? texts.GetLocalizedString("general.levelgoal", {texts.GetBigIntegerAsFormattingParameter(goal)})
                : nullptr);
    if (TextLevel) TextLevel->Reconfigure(TextReplacementV2Callbacks(texts.GetIntAsString(level, false, 0, MostLevel)));
    if (ChangeEffectHelperLevel) ChangeEffectHelperLevel->OnChanged(level);
}

} // namespace kt7
