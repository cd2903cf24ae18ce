/*
 * Wraps buttons, toggles and pictures into HUD controls with a name, an optional badge and a cover
 * that explains why a control is disabled. The Reconfigure methods pass icon and logic to the
 * wrapped widget and end in ShowName, which also registers the area that blocks touches.
 * Visibility combines two things: the wish stored by SetShown and what the tutorial has explained
 * so far. FollowTutorial merges them and has to be called repeatedly, as a control isn't told when
 * the tutorial moves on.
 */
#include "ui/huds/HudControl.h"

#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "contracts/screen/IToastManager.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "core/ui/IUIContext.h"
#include "game/core/GameBase.h"
#include "game/modes/GameReal.h"
#include "game/skills/Skills.h"
#include "platform/content/ComponentFields.h"
#include "ui/input/AllowedInputObjects.h"
#include "ui/tutorial/TutorialUIProvider.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/compounds/SpecialButtons.h"
#include "ui/widgets/controls/IconTypesV2Extensions.h"
#include "ui/widgets/controls/PriceBelow.h"
#include "ui/widgets/style/LetterOutline.h"

#include <utility>

namespace kt7 {

// In canvas units. Wider than usual, as small letters are hard to read over bright water.
static constexpr float OutlineOfNames = 1.3f;

// Defined here because the header only declares the type that blocker_ points to, and
// std::unique_ptr needs the complete type to delete it.
HudControl::HudControl() = default;
HudControl::~HudControl() = default;

void HudControl::Describe(platform::Fields<HudControl>& fields) { fields("Label", &HudControl::Label).Optional(); }

void HudControl::DestroyInternal() { blocker_.reset(); }

void HudControl::ShowName(std::string_view name) {
    // An empty name leaves the label as it is, but the method still goes on to register the
    // blocker.
    if (Label && !name.empty()) {
        ShowText(UIContext()->LidManager()->GetLocalizedString(name));
        platform::Text* const text = Label->GetInstanceThinkTwiceBeforeUsing();
        // The outline is set on the label's current instance, and skipped if there is no instance
        // or it has no outline.
        if (auto* const outline = text ? text->Owner().Get<LetterOutline>() : nullptr) outline->Width = OutlineOfNames;
    }
    // Bind may configure a control many times; the blocker is created and registered just once.
    if (blocker_) return;
    blocker_ = std::make_unique<AllowedInputObjectBlockingInTutorial>(
        dynamic_cast<platform::RectTransform*>(&Owner().Transform()), *UIContext());
    blocker_->Register();
}

// Unlike ShowName, this requires a Label and registers no blocker.
void HudControl::ShowText(std::shared_ptr<const IString> text) { Label->Reconfigure(std::move(text)); }

void HudControl::SetShown(bool shown) {
    shown_ = shown;
    FollowTutorial();
}

void HudControl::FollowTutorial() {
    // Before the first SetShown, the state from the template counts as the wish. It must be stored
    // before SetActive below; otherwise a control hidden by the tutorial would be taken for one
    // that is meant to stay hidden.
    if (!shown_) shown_ = Owner().Active();
    ITutorialManager* const tutorial = *shown_ ? UIContext()->TutorialManager() : nullptr;
    // A wanted control that isn't explained yet becomes inactive while shown_ stays true, so a
    // later call can show it. Without a tutorial, the wish alone decides.
    Owner().SetActive(*shown_ && (!tutorial || IsExplained(Owner(), *tutorial)));
}

void HudPressable::Describe(platform::Fields<HudPressable>& fields) {
    fields.Base<HudControl>();
    fields("Badge", &HudPressable::Badge).Optional();
    fields("Count", &HudPressable::Count).Optional();
    fields("ButtonWhy", &HudPressable::ButtonWhy).Optional();
}

void HudPressable::ShowCount(int count) {
    // Going from 0 to 3 shows the badge, a second 3 changes nothing, and 0 hides it again. Without
    // a badge, count_ isn't stored, so AsksForAttention ignores the number.
    if (!Badge || std::exchange(count_, count) == count) return;
    Badge->SetActive(count > 0);
    if (count > 0) Count->Reconfigure(UIContext()->LidManager()->GetIntAsIString(count));
}

void HudPressable::SetHighlighted(bool highlighted) {
    highlighted_ = highlighted;
    Highlight(highlighted);
}

void HudPressable::DoInstead(const Action<>& run) {
    // Requires ButtonWhy, which is optional in the template. The cover is active exactly while
    // there is something to run.
    ButtonWhy->Owner().SetActive(static_cast<bool>(run));
    if (run) ButtonWhy->Reconfigure(ButtonReplacementV2Callbacks({run, true}));
}

void HudPressable::Explain(const Func<std::shared_ptr<const IString>>& why) {
    // `why` is called at the tap, not here, so the text can contain current values.
    const Action<> tell = Fn(this, [this, why] { static_cast<void>(UIContext()->ToastManager()->ShowToast(why())); });
    DoInstead(why ? tell : Action<>());
}

// Compares levels only at the time of the call. After the player has gained a level, it must be
// called again to uncover the control.
void HudPressable::ExplainLock(GameBase& game, ILogicSkillTypes feature) {
    GameReal* const career = game.AsReal();
    // A game without a career has no skills to ask, so the required level is taken as 0.
    const int level = career ? career->Skills().GetSkill(feature)->GameLevelRequired() : 0;
    if (game.HasReachedLevel(level)) return Explain({});
    // Captures the number instead of the game, so the cover doesn't keep the game alive.
    Explain(Fn(this, [this, level]() -> std::shared_ptr<const IString> {
        ILidManager& texts = *UIContext()->LidManager();
        return texts.GetLocalizedString("error.opensatlevel", {texts.GetIntegerAsFormattingParameter(level)});
    }));
}

void HudButton::Describe(platform::Fields<HudButton>& fields) {
    fields.Base<HudPressable>();
    fields("Button", &HudButton::Button);
}

void HudButton::Reconfigure(IconTypesV2 icon, std::string_view name, const ButtonEncapsulationV2Callbacks& logic,
                            GradientStylesV2 gradient) {
    Button->Reconfigure(IconTypesV2Extensions::AsButtonReplacementCallbacks(icon, *UIContext(), logic));
    Button->SetGradient(gradient);
    ShowName(name);
}

void HudButton::ReconfigurePrice(std::string_view name, const ButtonEncapsulationV2Callbacks& logic,
                                 const SimpleMonetaryValueStructBased& price, GradientStylesV2 gradient) {
    using enum ButtonWithMonetaryValueV2RealOperationDirection;
    // The name becomes part of the button's own content together with the price, so the overload
    // without a label is used.
    Reconfigure(PriceBelow(*UIContext(), UIContext()->LidManager()->GetLocalizedString(name), price, logic,
                           gradient == GradientStylesV2::RedButton ? Sell : Spend),
                gradient);
}

void HudButton::Reconfigure(const ButtonReplacementV2Callbacks& shown, GradientStylesV2 gradient) {
    Button->Reconfigure(shown);
    Button->SetGradient(gradient);
    // The empty name changes no text; the call is there to register the blocker.
    ShowName({});
}

void HudButton::Highlight(bool highlighted) { Button->SetHighlighted(highlighted); }

void HudToggle::Describe(platform::Fields<HudToggle>& fields) {
    fields.Base<HudPressable>();
    fields("Toggle", &HudToggle::Toggle);
}

void HudToggle::Reconfigure(IconTypesV2 icon, std::string_view name,
                            std::shared_ptr<IToggleEncapsulationV2Callbacks> logic,
                            std::optional<GradientStylesV2> gradient) {
    Toggle->Reconfigure(IconTypesV2Extensions::AsToggleReplacementCallbacks(icon, *UIContext(), std::move(logic)));
    // Without a gradient, the face keeps the one it has.
    if (gradient) SetFace(*gradient);
    ShowName(name);
}

void HudToggle::Reconfigure(IconTypesV2 iconOn, IconTypesV2 iconOff, std::string_view name,
                            std::shared_ptr<IToggleEncapsulationV2Callbacks> logic) {
    Toggle->Reconfigure(ToggleReplacementV2Callbacks(*UIContext(), iconOn, iconOff, std::move(logic)));
    ShowName(name);
}

// Sets the gradient for the off state. While the toggle is on, another gradient covers this one.
void HudToggle::SetFace(GradientStylesV2 gradient) {
    const ToggleReplacementV2UI* const shown = Toggle->GetInstanceThinkTwiceBeforeUsing();
    auto* const face = shown ? shown->Owner().GetInChildren<ImageReplacementV2>("ImageThatCanBeStyled") : nullptr;
    // Skips the work if the toggle has no instance, no such image, or already has this gradient.
    if (!face || face->Overwrites.Gradient == gradient) return;
    // Starts from the present overwrites, so that only the gradient changes and the other style
    // settings survive.
    ImageStyleV2Overwrites style = face->Overwrites;
    style.Gradient = gradient;
    face->ReapplyOverwrites(style);
}

void HudToggle::Highlight(bool highlighted) { Toggle->SetHighlighted(highlighted); }

void HudPicture::Describe(platform::Fields<HudPicture>& fields) {
    fields.Base<HudControl>();
    fields("Picture", &HudPicture::Picture);
}

void HudPicture::Reconfigure(std::string_view name, const ButtonEncapsulationV2Callbacks& logic,
                             std::shared_ptr<I2DThumbnailInfo> pictureOrNone) {
    // A missing picture is replaced by an invisible one, so the widget gets a valid picture in
    // either case.
    Picture->Reconfigure(logic, IconTypesV2::None,
                         pictureOrNone ? std::move(pictureOrNone)
                                       : InternalTwoDThumbnailInfoImpl::DummyThumbnailInvisible());
    ShowName(name);
}

void HudPicture::Free() {
    // Replacing logic and picture makes the button drop the earlier ones, along with objects of
    // the game they refer to. The button stays disabled until the next Reconfigure.
    Picture->Reconfigure(ButtonEncapsulationV2Callbacks::Disabled(), IconTypesV2::None,
                         InternalTwoDThumbnailInfoImpl::DummyThumbnailInvisible());
}

} // namespace kt7
