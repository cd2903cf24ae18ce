/*
 * Hands content to small groups of image and text widgets. The Reconfigure overloads that take
 * icons, strings or money wrap them in callbacks and pass these to the overload that fills the
 * child widgets, where a missing child is skipped. The monetary group also colours its shine and
 * styled image, and it can start a particle effect from its own place. Overloads that build image
 * callbacks or format amounts dereference UIContext(), so it must exist by then.
 */
#include "ui/widgets/compounds/ImagesAndTexts.h"

#include "contracts/screen/IParticleManager.h"
#include "contracts/texts/ILidManager.h"
#include "core/money/CurrencyExtensions.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"

namespace kt7 {

namespace {

// Lets each child be missing independently: a null widget is skipped and the others in the group
// are still filled.
template <class TWidget, class TCallbacks>
void Show(const platform::Ref<TWidget>& widget, const TCallbacks& callbacks) {
    if (widget) widget->Reconfigure(callbacks);
}

} // namespace

void ExtendedImageV2::Describe(platform::Fields<ExtendedImageV2>& fields) {
    fields.Base<WithUI>();
    fields("Image", &ExtendedImageV2::Image);
}
void ExtendedImageV2::Reconfigure(const ImageReplacementV2Callbacks& image) { Show(Image, image); }
void ExtendedImageV2::Reconfigure(IconTypesV2 icon) { Reconfigure(ImageReplacementV2Callbacks(*UIContext(), icon)); }
// The icon is replaced even if `enabled` is false, so the group already has it when it is enabled
// later.
void ExtendedImageV2::SetEnabled(bool enabled, IconTypesV2 icon) {
    SetEnabled(enabled);
    Reconfigure(icon);
}

void ExtendedTextV2::Describe(platform::Fields<ExtendedTextV2>& fields) {
    fields.Base<WithUI>();
    fields("Text", &ExtendedTextV2::Text);
}
void ExtendedTextV2::Reconfigure(const TextReplacementV2Callbacks& text) { Show(Text, text); }
// As above, the text is set in either state. The moved pointer picks the overload for strings,
// which wraps it in callbacks.
void ExtendedTextV2::SetEnabled(bool enabled, std::shared_ptr<const IString> text) {
    SetEnabled(enabled);
    Reconfigure(std::move(text));
}

void ExtendedTwoTextsV2::Describe(platform::Fields<ExtendedTwoTextsV2>& fields) {
    fields.Base<WithUI>();
    fields("Text", &ExtendedTwoTextsV2::Text);
    fields("Text2", &ExtendedTwoTextsV2::Text2);
}
void ExtendedTwoTextsV2::Reconfigure(const TextReplacementV2Callbacks& text, const TextReplacementV2Callbacks& text2) {
    Show(Text, text);
    Show(Text2, text2);
}

void ExtendedImageAndTextV2::Describe(platform::Fields<ExtendedImageAndTextV2>& fields) {
    fields.Base<WithUI>();
    fields("Image", &ExtendedImageAndTextV2::Image);
    fields("Text", &ExtendedImageAndTextV2::Text);
}
void ExtendedImageAndTextV2::Reconfigure(const ImageReplacementV2Callbacks& image,
                                         const TextReplacementV2Callbacks& text) {
    Show(Image, image);
    Show(Text, text);
}
// Wraps both values and goes through the overload above, so the null checks are in one place.
void ExtendedImageAndTextV2::Reconfigure(IconTypesV2 icon, std::shared_ptr<const IString> text) {
    Reconfigure(ImageReplacementV2Callbacks(*UIContext(), icon), TextReplacementV2Callbacks(std::move(text)));
}

// The base entry brings in Image and Text, so just the two additional images are listed here.
void ExtendedImageAndTextV2_MonetaryValue::Describe(platform::Fields<ExtendedImageAndTextV2_MonetaryValue>& fields) {
    fields.Base<ExtendedImageAndTextV2>();
    fields("ImageShine", &ExtendedImageAndTextV2_MonetaryValue::ImageShine).Optional();
    fields("ImageToBeStyled", &ExtendedImageAndTextV2_MonetaryValue::ImageToBeStyled).Optional();
}
void ExtendedImageAndTextV2_MonetaryValue::Reconfigure(const SimpleMonetaryValueStructBased& value,
                                                       std::optional<GradientStylesV2> gradient) {
    // A value that isn't applicable is shown as 0, still with the icon of its currency.
    const BigInt amount = value.IsNotApplicable() ? BigInt(0) : value.Amount;
    Show(value, UIContext()->LidManager()->GetBigIntegerAsIString(amount), gradient);
}
// Passes an empty string instead of leaving the text alone, so that an amount from an earlier
// Reconfigure doesn't stay beside the new icon.
void ExtendedImageAndTextV2_MonetaryValue::ReconfigureNoValue(const SimpleMonetaryValueStructBased& value,
                                                              std::optional<GradientStylesV2> gradient) {
    Show(value, DirectString::Empty(), gradient);
}
// Inside this class the name Show means this method, which hides the helper at the top; the
// children are therefore filled through the base class.
void ExtendedImageAndTextV2_MonetaryValue::Show(const SimpleMonetaryValueStructBased& value,
                                                std::shared_ptr<const IString> text,
                                                std::optional<GradientStylesV2> gradient) {
    // The qualification is needed: the Reconfigure of this class hides the overloads of the base.
    ExtendedImageAndTextV2::Reconfigure(CurrencyExtensions::GetIconV2(value.Currency), std::move(text));
    // Without a gradient the overwrites of the styled image aren't touched, so a gradient from an
    // earlier call remains in them.
    if (gradient && ImageToBeStyled) {
        // The overwrite is stored first, then reapplied; setting the field is not enough to update
        // the image.
        ImageToBeStyled->Overwrites.Gradient = *gradient;
        ImageToBeStyled->ReapplyOverwrites();
    }
    // Unlike the gradient, the shine colour depends on the currency, so it is set on each call.
    if (ImageShine) {
        ImageShine->Overwrites.SetColor(CurrencyExtensions::GetShineColor(value.Currency));
        ImageShine->ReapplyOverwrites();
    }
}
// Returns false if there is no particle manager; otherwise the result comes from
// EmitMonetaryValue.
bool ExtendedImageAndTextV2_MonetaryValue::EmitMonetaryValueNow(const SimpleMonetaryValueStructBased& value) {
    IParticleManager* const particles = UIContext()->ParticleManager();
    return particles && EmitMonetaryValue(particles->EmitMonetaryValue(value));
}
bool ExtendedImageAndTextV2_MonetaryValue::EmitMonetaryValue(
    const std::shared_ptr<IParticleManagerIEmitOperation>& operation) {
    // The effect starts at the icon, or at the group itself if it has no image. The chosen object
    // must have a RectTransform, as the pointer to it is dereferenced below.
    const platform::SceneObject& from = Image ? Image->Owner() : Owner();
    // A null operation gives false before the transform is looked up.
    return operation && operation->EmitNow(*from.Get<platform::RectTransform>());
}

void ExtendedImageAndTwoTextsV2::Describe(platform::Fields<ExtendedImageAndTwoTextsV2>& fields) {
    fields.Base<WithUI>();
    fields("Image", &ExtendedImageAndTwoTextsV2::Image).Optional();
    fields("Text", &ExtendedImageAndTwoTextsV2::Text).Optional();
    fields("Text2", &ExtendedImageAndTwoTextsV2::Text2).Optional();
}
void ExtendedImageAndTwoTextsV2::Reconfigure(const ImageReplacementV2Callbacks& image,
                                             const TextReplacementV2Callbacks& text,
                                             const TextReplacementV2Callbacks& text2) {
    Show(Image, image);
    Show(Text, text);
    Show(Text2, text2);
}
// The amount goes to Text and the given string to Text2.
void ExtendedImageAndTwoTextsV2::Reconfigure(const SimpleMonetaryValueStructBased& value,
                                             std::shared_ptr<const IString> text, bool forceSigns) {
    const IUIContext& context = *UIContext();
    // For a value that isn't applicable the coin icon is used and its currency isn't consulted.
    const IconTypesV2 icon =
        value.IsNotApplicable() ? IconTypesV2::CoinColored : CurrencyExtensions::GetIconV2(value.Currency);
    // `forceSigns` affects just the amount, through GetText; the second text is shown as given.
    Reconfigure(ImageReplacementV2Callbacks(context, icon),
                TextReplacementV2Callbacks(value.GetText(context, false, forceSigns)),
                TextReplacementV2Callbacks(std::move(text)));
}

} // namespace kt7
