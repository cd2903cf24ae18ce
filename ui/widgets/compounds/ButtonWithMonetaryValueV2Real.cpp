/*
 * Dresses a button for a trade: price, currency, operation icon, colour and style follow from a
 * value, a direction and an operation type. Both Reconfigure overloads end in Show, which stores
 * the parts in members, and ConfigureButton hands them to the button. For a rewarded advert, Show
 * also listens to the advert manager, and OnAdvertsChanged then refreshes the stored parts with a
 * countdown. Unlisten undoes this before the next Show and on destruction.
 */
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"

#include "contracts/services/IAdManager.h"
#include "contracts/texts/ILidManager.h"
#include "core/money/CurrencyExtensions.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"

#include <utility>

namespace kt7 {

using OperationDirection = ButtonWithMonetaryValueV2RealOperationDirection;
using OperationTypes = ButtonWithMonetaryValueV2RealOperationTypes;

void ButtonWithMonetaryValueV2Real::Describe(platform::Fields<ButtonWithMonetaryValueV2Real>& fields) {
    fields("Button", &ButtonWithMonetaryValueV2Real::Button).Mark("OrSelf");
    fields("MainStyle", &ButtonWithMonetaryValueV2Real::MainStyle);
}

// Types without a case of their own get the shopping cart.
IconTypesV2 ButtonWithMonetaryValueV2Real::GetIcon1(OperationTypes type) {
    switch (type) {
    case OperationTypes::Play: return IconTypesV2::Play;
    case OperationTypes::Delete: return IconTypesV2::Delete;
    case OperationTypes::Plus: return IconTypesV2::Plus;
    case OperationTypes::DeliverNow: return IconTypesV2::DeliverNow;
    case OperationTypes::Random: return IconTypesV2::Random;
    case OperationTypes::Breed: return IconTypesV2::Heart;
    case OperationTypes::Grow: return IconTypesV2::Size;
    case OperationTypes::None: return IconTypesV2::None;
    default: return IconTypesV2::ShoppingCart;
    }
}

std::optional<GradientStylesV2>
ButtonWithMonetaryValueV2Real::GetGradientStyle(OperationDirection direction,
                                                const SimpleMonetaryValueStructBased& value) {
    // Tested first, because adverts come with the direction Spend and would otherwise get a
    // spending colour.
    if (value.IsWatchAd()) return GradientStylesV2::YellowButton;
    switch (direction) {
    case OperationDirection::Spend:
        return value.IsZero() ? GradientStylesV2::GreenButton : GradientStylesV2::PurpleButton;
    case OperationDirection::Sell: return GradientStylesV2::RedButton;
    case OperationDirection::Earn: return GradientStylesV2::BlueButton;
    }
    return std::nullopt;
}

// What the player receives gets a plus sign: "50" stays "50" for Spend and becomes "+50" for Sell
// and Earn.
std::shared_ptr<const IString> ButtonWithMonetaryValueV2Real::AdjustText(OperationDirection direction,
                                                                         const std::string& text) {
    return AsDirectString(direction == OperationDirection::Spend ? text : "+" + text);
}

void ButtonWithMonetaryValueV2Real::Reconfigure(const ButtonEncapsulationV2Callbacks& callbacks,
                                                const SimpleMonetaryValueStructBased& value,
                                                OperationDirection direction, OperationTypes type,
                                                std::shared_ptr<const IString> text2) {
    Show(callbacks, value, direction, type, std::move(text2), std::nullopt);
}

void ButtonWithMonetaryValueV2Real::Reconfigure(const std::shared_ptr<OperationWithMethodAndPermission<>>& watch,
                                                IAdManagerRewardedAdTypes adType, OperationTypes type) {
    IAdManager* const adverts = UIContext()->AdManager();
    // Captures by value, since the check runs long after this call has returned; the shared
    // pointer keeps `watch` alive. `adverts` is tested before it is used, so without a manager the
    // operation is not permitted.
    const auto ready = [watch, adverts, adType] {
        return watch->CanOperation() && adverts &&
               IAdManagerExentensions::MightBeAvailable(adverts->HasRewardedAd().Get()) &&
               adverts->GetSecondsToNextRewardedAd(adType).Get() <= 0;
    };
    // Wraps `watch` to narrow its permission: it must allow the operation itself, an advert must
    // possibly be available, and the waiting time must be over.
    const auto operation =
        std::make_shared<OperationWithMethodAndPermission<>>(Fn([watch] { watch->Operation(); }), Fn(ready));
    Show(operation->AsButtonEncapsulationV2Callbacks(*UIContext()), SimpleMonetaryValueStructBased::WatchAd(),
         OperationDirection::Spend, type, {}, adType);
}

void ButtonWithMonetaryValueV2Real::Show(const ButtonEncapsulationV2Callbacks& callbacks,
                                         const SimpleMonetaryValueStructBased& value, OperationDirection direction,
                                         OperationTypes type, std::shared_ptr<const IString> text2,
                                         std::optional<IAdManagerRewardedAdTypes> adType) {
    if (!Button) return;
    // Must run while adType_ still names the advert type that the old listener was registered for.
    Unlisten();
    const IUIContext& context = *UIContext();
    const bool hides = value.IsWatchAd() && !HasAdverts(context.AdManager());
    // Switches the object only when the result changes, so a repeated call doesn't show a button
    // that other code has hidden.
    if (std::exchange(hides_, hides) != hides) Owner().SetActive(!hides);
    callbacks_ = callbacks;
    icon1_ = GetIcon1(type);
    text2_ = std::move(text2);
    // Only a zero price that is spent counts as free. It shows the word for free instead of a
    // number, and no currency icon.
    const bool isFree = value.IsZero() && direction == OperationDirection::Spend &&
                        (MainStyle == MainStyles::Standard || (MainStyle == MainStyles::Special && text2_));
    currency_ = isFree || value.IsNotApplicable() ? IconTypesV2::None : CurrencyExtensions::GetIconV2(value.Currency);
    // A lambda, so that the text is made only in the branches that show it.
    const auto amount = [&] {
        return isFree ? context.LidManager()->Free() : AdjustText(direction, value.GetText(context, false));
    };
    if (MainStyle == MainStyles::Special && text2_) { // without a price, only the operation's name is shown
        const bool hasPrice = !value.IsNotApplicable();
        Button->ReplaceButtonStyle(hasPrice ? ButtonStylesV2::ValueUnit_WithOperationName_180_65
                                            : ButtonStylesV2::Rect_Text_130_64);
        // Without a price, the operation's name moves into the main text. The exchange empties
        // text2_, or the name would appear twice.
        text_ = hasPrice ? amount() : std::exchange(text2_, nullptr);
    } else if (MainStyle != MainStyles::Standard) {
        // The remaining styles keep the button's current style and show a text only for a real
        // amount or zero.
        text_ = value.IsRealAmount() || value.IsZero() ? amount() : DirectString::Empty();
    } else if (value.IsWatchAd()) {
        Button->ReplaceButtonStyle(ButtonStylesV2::MonetaryValue_Ad_170_84);
        text_ = DirectString::Empty();
    } else if (value.IsNotApplicable()) {
        Button->ReplaceButtonStyle(ButtonStylesV2::MonetaryValue_NotApplicable_170_84);
        text_ = DirectString::Empty();
    } else {
        // A zero amount that is spent and one that is received have separate styles; the received
        // one keeps its number with the plus sign.
        Button->ReplaceButtonStyle(isFree           ? ButtonStylesV2::MonetaryValue_Free_Spend_170_84
                                   : value.IsZero() ? ButtonStylesV2::MonetaryValue_Free_Receive_170_84
                                                    : ButtonStylesV2::MonetaryValue_170_84);
        text_ = amount();
    }
    if (const auto gradient = GetGradientStyle(direction, value)) Button->SetGradient(*gradient);
    // Without adverts to wait for, the button is configured at once and no listener is registered.
    if (MainStyle != MainStyles::Standard || !adType || !context.AdManager()) return ConfigureButton(false);
    // Set before listening, since OnAdvertsChanged dereferences it. This path doesn't call
    // ConfigureButton itself: the button gets its content through OnAdvertsChanged.
    adType_ = adType;
    IAdManager& adverts = *context.AdManager();
    adverts.HasRewardedAd().Listen(Action<>(Bind<&ButtonWithMonetaryValueV2Real::OnAdvertsChanged>(this)), false);
    adverts.GetSecondsToNextRewardedAd(*adType).Listen(
        Action<>(Bind<&ButtonWithMonetaryValueV2Real::OnAdvertsChanged>(this)), true);
}

void ButtonWithMonetaryValueV2Real::Unlisten() {
    // adType_ doubles as the sign that listeners are registered. Show sets it only if there is an
    // advert manager, so the pointer can be dereferenced below; a second call does nothing.
    if (!adType_) return;
    IAdManager& adverts = *UIContext()->AdManager();
    // Bound anew from the same method and object, which has to equal the registered action for the
    // removal to work.
    const Action<> listener = Bind<&ButtonWithMonetaryValueV2Real::OnAdvertsChanged>(this);
    adverts.HasRewardedAd().Unlisten(listener);
    adverts.GetSecondsToNextRewardedAd(*adType_).Unlisten(listener);
    adType_.reset();
}

// Updates the countdown to the next advert, and whether the button is enabled.
void ButtonWithMonetaryValueV2Real::OnAdvertsChanged() {
    const IUIContext& context = *UIContext();
    // The permission depends on the waiting time and the advert's availability, so it is worked
    // out again before the button gets the callbacks.
    callbacks_.RecalculateCanExecuteNow();
    const float seconds = context.AdManager()->GetSecondsToNextRewardedAd(*adType_).Get();
    // With 90 seconds left, the text is the countdown and the special effect is on; at 0 the text
    // is empty and the effect off.
    text_ = seconds > 0 ? context.LidManager()->GetMinutesAndSecondsFromSeconds(seconds) : DirectString::Empty();
    ConfigureButton(seconds > 0);
}

// Doesn't check Button: Show returns early without one, and so doesn't register OnAdvertsChanged
// either.
void ButtonWithMonetaryValueV2Real::ConfigureButton(bool specialEffect) {
    Button->Reconfigure(
        ButtonReplacementV2Callbacks(*UIContext(), icon1_, text_, callbacks_, text2_, {}, currency_, specialEffect));
}

// Without a button, nothing is emitted and the result is false.
bool ButtonWithMonetaryValueV2Real::EmitMonetaryValueNow(const SimpleMonetaryValueStructBased& value) {
    return Button && Button->EmitMonetaryValueNow(value);
}
bool ButtonWithMonetaryValueV2Real::EmitMonetaryValue(
    const std::shared_ptr<IParticleManagerIEmitOperation>& operation) {
    return Button && Button->EmitMonetaryValue(operation);
}
void ButtonWithMonetaryValueV2Real::SetEnabled(bool enabled) {
    if (Button) Button->SetEnabled(enabled);
}
void ButtonWithMonetaryValueV2Real::SetHighlighted(bool highlighted) {
    if (Button) Button->SetHighlighted(highlighted);
}

// The advert manager would otherwise keep calling a destroyed object. If nothing was registered,
// the context isn't touched.
void ButtonWithMonetaryValueV2Real::DestroyInternal() { Unlisten(); }

} // namespace kt7
