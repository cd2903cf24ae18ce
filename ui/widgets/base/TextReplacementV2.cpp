/*
 * Shows a text in the look of a template and keeps it in step with language, overwrites and box
 * width. OnInflated records the template's own values, Style puts the overwrites on top, and
 * Configure or ApplyOverwrites hands the chosen text to Follow. Follow registers it with the
 * localisation manager or, without one, writes it directly through OverwriteText. Style,
 * OverwriteText and OnBoxChanged end in ScrollIfNeeded, which starts a scroll from a clean state
 * after StopScrolling has restored the memorized anchor and wrap mode.
 */
#include "ui/widgets/base/TextReplacementV2.h"

#include "contracts/windows/IUIManager.h"
#include "core/texts/ILocalisationManager.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "platform/maths/Color.h"
#include "platform/ui/Layout.h"
#include "ui/lists/Scroller.h"

#include <algorithm>

namespace kt7 {

using platform::HorizontalModes, platform::Vector2;

namespace {

constexpr float ScrollSecondsPer100Pixels = 3, AdditionalScrolloffset = 5;
constexpr int Softness = 10; // width of the faded edges while a text scrolls

// Tells the TextReplacementV2 when the text's box changes its size, since the text may then have to scroll. This
// component is on the text's own object: the TextReplacementV2 is disabled, and disabled components aren't notified.
class TextBoxListener final : public platform::Component, public platform::RectListener {
public:
    void OnRectChanged() override {
        const platform::Transform* const parent = Transform().Parent();
        if (auto* const text = parent ? parent->Owner().Get<TextReplacementV2>() : nullptr) text->OnBoxChanged();
    }
};

// Returns the object below which all texts get the same font size: for the caption of a control, the row of controls;
// for any other text in a card, the list of cards.
platform::SceneObject* RowOf(const platform::Transform& text) {
    // The search starts at the parent, which keeps the TextReplacementV2's own component from
    // being taken for the control around it.
    const platform::Transform* const around = text.Parent();
    const platform::Component* member = around ? around->Owner().GetInParents<EngineUIReplacementV2Base>() : nullptr;
    if (!member && around) member = around->Owner().GetInParents<ScrollViewBase>();
    const platform::Transform* const row = member ? member->Transform().Parent() : nullptr;
    return row ? &row->Owner() : nullptr;
}

bool SameText(const std::shared_ptr<const IString>& a, const std::shared_ptr<const IString>& b) {
    return a == b || (a && b && *a == *b);
}

} // namespace

TextReplacementV2Callbacks::TextReplacementV2Callbacks(std::shared_ptr<const IString> text, bool forceStyleOverwrite)
    : Text(std::move(text)), ForceStyleOverwrite(forceStyleOverwrite) {}
TextReplacementV2Callbacks::TextReplacementV2Callbacks(std::string text, bool forceStyleOverwrite)
    : Text(AsDirectString(std::move(text))), ForceStyleOverwrite(forceStyleOverwrite) {}

// Anchors are numbered row by row, three to a row, so dividing by 3 gives the row: 5 / 3 = 1, and
// 1 * 3 = 3 is the left anchor of that row.
platform::TextAnchors TextReplacementV2CallbackExtensions::ForceLeft(platform::TextAnchors anchor) {
    const int row = std::clamp(static_cast<int>(anchor) / 3, 0, 2);
    return static_cast<platform::TextAnchors>(row * 3);
}

void TextStyleV2Overwrites::Describe(platform::Fields<TextStyleV2Overwrites>& fields) {
    fields("HorizontalOverflow", &TextStyleV2Overwrites::HorizontalOverflow);
    fields("VerticalOverflow", &TextStyleV2Overwrites::VerticalOverflow);
    fields("TextAlignment", &TextStyleV2Overwrites::TextAlignment);
    fields("RaycastTarget", &TextStyleV2Overwrites::RaycastTarget);
    fields("Color", &TextStyleV2Overwrites::Color);
    fields("Text", &TextStyleV2Overwrites::Text);
    fields("ScrollingOnOversize", &TextStyleV2Overwrites::ScrollingOnOversize);
    fields("MaskableSimple", &TextStyleV2Overwrites::MaskableSimple);
    fields("AlignByGeometry", &TextStyleV2Overwrites::AlignByGeometry);
    fields("LineSpacing", &TextStyleV2Overwrites::LineSpacing);
    fields("BestFit", &TextStyleV2Overwrites::BestFit);
    fields("FitSizeOfContent", &TextStyleV2Overwrites::FitSizeOfContent);
}

// The style and the overwrites are settings; the fields marked Copied hold what OnInflated and
// Style derive from them.
void TextReplacementV2::Describe(platform::Fields<TextReplacementV2>& fields) {
    fields.Base<EngineUIReplacementV2Base>();
    fields("TextStyle", &TextReplacementV2::textStyle_);
    fields("Overwrites", &TextReplacementV2::Overwrites);
    fields("Mask", &TextReplacementV2::mask_).Copied();
    fields("MemorizedTextAnchor", &TextReplacementV2::memorizedTextAnchor_).Copied();
    fields("MemorizedHorizontalWrapMode", &TextReplacementV2::memorizedHorizontalWrapMode_).Copied();
    fields("TemplateTint", &TextReplacementV2::templateTint_).Copied();
    fields("TemplateBestFit", &TextReplacementV2::templateBestFit_).Copied();
}

platform::SceneObject* TextReplacementV2::TemplateObject() {
    IUIContext* const context = UIContext();
    return context && context->UIManager() ? context->UIManager()->GetTextStyleV2Template(textStyle_) : nullptr;
}

// Must read the new instance before ApplyOverwrites changes it, since an unset Color or BestFit
// falls back to these values.
void TextReplacementV2::OnInflated() {
    platform::Text* const text = Instance();
    if (!text) return;
    memorizedTextAnchor_ = text->Anchor();
    memorizedHorizontalWrapMode_ = text->HorizontalMode();
    templateTint_ = text->Tint();
    templateBestFit_ = text->BestFit();
    text->SetRow(RowOf(Transform()));
    // A new instance doesn't have the text yet, and Follow would skip an equal one.
    followed_ = nullptr;
    fittedWidth_ = -1;
}

void TextReplacementV2::Style() {
    platform::Text* const text = Instance();
    if (!text) return;
    ApplyOverwrites(*text);
    if (Overwrites.Scrolls()) {
        if (!mask_) mask_ = &Owner().Add<platform::RectMask>();
        // The check keeps repeated calls of Style from adding a second listener.
        if (!text->Owner().Get<TextBoxListener>()) text->Owner().Add<TextBoxListener>();
    } else if (mask_) {
        platform::Destroy(mask_.Get());
        mask_ = nullptr;
    }
    ScrollIfNeeded();
}

void TextReplacementV2::ApplyOverwrites(platform::Text& text) {
    IUIContext& context = *UIContext();
    // Overwrites go into the memorized values first, so that StopScrolling restores them and not
    // the template's.
    if (Overwrites.HorizontalOverflow) memorizedHorizontalWrapMode_ = *Overwrites.HorizontalOverflow;
    if (Overwrites.TextAlignment) memorizedTextAnchor_ = *Overwrites.TextAlignment;
    text.SetHorizontalMode(memorizedHorizontalWrapMode_);
    text.SetAnchor(memorizedTextAnchor_);
    if (Overwrites.VerticalOverflow) text.SetVerticalMode(*Overwrites.VerticalOverflow);
    if (Overwrites.RaycastTarget) text.SetRaycastTarget(*Overwrites.RaycastTarget);
    text.SetTint(Overwrites.Color ? context.UIManager()->GetColorV2(*Overwrites.Color) : templateTint_);
    // A scrolling text must be maskable, or the mask on the box couldn't clip it. An explicit
    // false for scrolling turns masking off unless MaskableSimple is true.
    if (Overwrites.ScrollingOnOversize)
        text.SetMaskable(Overwrites.Scrolls() || Overwrites.MaskableSimple.value_or(false));
    else if (Overwrites.MaskableSimple)
        text.SetMaskable(*Overwrites.MaskableSimple);
    if (Overwrites.LineSpacing) text.SetLineSpacing(*Overwrites.LineSpacing);
    if (Overwrites.AlignByGeometry) text.SetAlignByGeometry(*Overwrites.AlignByGeometry);
    // Configure tests the same condition the other way round, so either the overwrite or the
    // callbacks supply the text, not both.
    if (Overwrites.Text && (!lastCallbacks_ || !lastCallbacks_->ForceStyleOverwrite))
        Follow(TextTypeExtensions::GetText(*Overwrites.Text, context));
    // A text that scrolls must not shrink to fit, else it would never need to scroll.
    const bool fits = Overwrites.BestFit.value_or(templateBestFit_) && !Overwrites.Scrolls();
    // If the template doesn't fit its text, its font size becomes the upper limit: the text may
    // shrink but not grow. A template that already fits keeps its own limit.
    if (fits && !templateBestFit_) text.SetBestFitMax(static_cast<int>(text.FontSize()));
    text.SetBestFit(fits);
    if (Overwrites.FitSizeOfContent.value_or(false)) {
        // Overrides an AlignByGeometry overwrite that was applied above.
        text.SetAlignByGeometry(false);
        MakeFitToContent();
    }
}

// Components that are already there keep their settings, so a repeated call changes nothing.
void TextReplacementV2::MakeFitToContent() {
    const bool hasGroup = Owner().Get<platform::LayoutGroup>(), hasFitter = Owner().Get<platform::SizeFitter>();
    if (!hasGroup) {
        auto& group = Owner().Add<platform::HorizontalGroup>();
        group.SetControlWidth(true);
        group.SetControlHeight(true);
    }
    if (!hasFitter) {
        auto& fitter = Owner().Add<platform::SizeFitter>();
        fitter.SetFitWidth(true);
        fitter.SetFitHeight(true);
    }
}

void TextReplacementV2::Reconfigure(const std::optional<TextReplacementV2Callbacks>& callbacks) {
    // Stored first, because Configure reads the text from here.
    lastCallbacks_ = callbacks;
    SetContainingSceneObjectActiveNonManually(callbacks.has_value());
    if (callbacks) ConfigureSafely();
}

void TextReplacementV2::ReconfigureOrHide(std::shared_ptr<const IString> text) {
    // Compares pointers, so an empty text held by another object doesn't hide the widget.
    if ((!text || text == DirectString::Empty()) && !Overwrites.Text)
        Reconfigure(std::nullopt);
    else
        Reconfigure(std::move(text));
}

void TextReplacementV2::Configure() {
    if (!lastCallbacks_ || (Overwrites.Text && !lastCallbacks_->ForceStyleOverwrite)) return;
    Follow(lastCallbacks_->Text ? lastCallbacks_->Text : DirectString::Empty());
}

void TextReplacementV2::Follow(std::shared_ptr<const IString> text) {
    // Needed because Style and Configure run repeatedly with the same text. `text` must not be
    // null, since it is dereferenced below if there is no localisation manager.
    if (SameText(followed_, text)) return;
    followed_ = text;
    const platform::Ref<IOverwritableText> self(this);
    IUIContext* const context = UIContext();
    if (ILocalisationManager* const localisation = context ? context->LocalisationManager() : nullptr)
        localisation->RegisterLanguageAwareUIText(self, std::move(text), true);
    else
        OverwriteText(text->Value());
}

void TextReplacementV2::OverwriteText(const std::string& text) {
    platform::Text* const shown = Instance();
    // Leaving early on an unchanged string also lets a running scroll go on instead of starting
    // over.
    if (!shown || shown->String() == text) return;
    shown->SetString(text);
    ScrollIfNeeded();
}

void TextReplacementV2::ReplaceTextStyle(TextStylesV2 textStyle) {
    if (std::exchange(textStyle_, textStyle) != textStyle) {
        // Must come before ReplaceInstance: the tween moves the old instance, which Instance()
        // still returns here.
        StopScrolling();
        ReplaceInstance();
    }
}

void TextReplacementV2::ReapplyOverwrites(bool reconfigure) {
    Style();
    // Style alone doesn't bring back the callbacks' text after Overwrites.Text was removed;
    // reconfiguring does.
    if (reconfigure && lastCallbacks_) Reconfigure(std::optional(*lastCallbacks_));
}

void TextReplacementV2::OnBoxChanged() {
    // The tween resizes the text, which notifies the listener. Comparing the width of the outer
    // box, which the tween leaves alone, keeps the scroll from restarting itself at each step.
    if (Owner().Get<platform::RectTransform>()->Size().x != fittedWidth_) ScrollIfNeeded();
}

void TextReplacementV2::StopScrolling() {
    platform::Text* const text = Instance();
    if (!scrollTween_ || !text) return;
    // Killed before the size is reset, or the tween could change it again.
    scrollTween_->Kill();
    scrollTween_ = nullptr;
    text->Place().SetSizeDelta({});
    text->SetAnchor(memorizedTextAnchor_);
    text->SetHorizontalMode(memorizedHorizontalWrapMode_);
    if (mask_) mask_->SetSoftness({});
}

void TextReplacementV2::ScrollIfNeeded() {
    platform::Text* const text = Instance();
    if (!text) return;
    StopScrolling();
    if (!Overwrites.Scrolls()) return;
    const float width = fittedWidth_ = Owner().Get<platform::RectTransform>()->Size().x;
    const float preferred = text->PreferredWidth();
    // Skips a box without width, and a text with at least 1% to spare: 99 fits into 100, while 100
    // into 100 scrolls.
    if (width <= 0 || width >= preferred * 1.01f) return;

    text->SetAnchor(TextReplacementV2CallbackExtensions::ForceLeft(text->Anchor()));
    text->SetHorizontalMode(HorizontalModes::Overflow);
    text->Place().SetSizeDelta({-2 * AdditionalScrolloffset, 0});
    // For a text of 160 in a box of 100, the way is 160 - 100 + 5 = 65 and takes 65 / 100 * 3 =
    // 1.95 seconds. The size delta runs from -10 to 130; it is doubled because a box that grows
    // around its centre moves its left edge by only half the growth. Short ways still take one
    // second.
    const float way = preferred - width + AdditionalScrolloffset;
    const float seconds = std::max(1.0f, way / 100 * ScrollSecondsPer100Pixels);
    const auto tween = platform::AnimateSizeDelta(text->Place(), Vector2(2 * way, 0), seconds);
    tween->SetEase(platform::Eases::SineInOut).SetLoops(-1, true);
    scrollTween_ = tween;
    if (mask_) mask_->SetSoftness({Softness, 0});
}

void TextReplacementV2::DestroyInternal() {
    // Unregisters so that the localisation manager no longer calls OverwriteText on this object.
    IUIContext* const context = UIContext();
    if (ILocalisationManager* const localisation = context ? context->LocalisationManager() : nullptr)
        localisation->UnregisterLanguageAwareUIText(platform::Ref<IOverwritableText>(this));
    if (scrollTween_) scrollTween_->Kill();
}

} // namespace kt7
