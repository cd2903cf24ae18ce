/*
 * Declares groups that hold references to their child widgets and fill them through Reconfigure.
 * The basic overloads take ready callbacks, and the convenience overloads wrap icons, strings or
 * money and forward to them. Describe lists the child references by name. The groups store no
 * content themselves: a change becomes visible by calling Reconfigure again.
 */
#pragma once

#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/WithUI.h"

#include <memory>
#include <optional>

// Small groups of widgets: an image, one or two texts, or an image with texts beside it.
namespace kt7 {

// Declarations are enough here, as the methods below take these types by reference or through a
// shared pointer.
class IParticleManagerIEmitOperation;
class SimpleMonetaryValueStructBased;

// The simplest group: one image, set by callbacks or by icon.
class ExtendedImageV2 final : public WithUI {
public:
    platform::Ref<ImageReplacementV2> Image;

    void Reconfigure(const ImageReplacementV2Callbacks& image);
    void Reconfigure(IconTypesV2 icon);
    using WithUI::SetEnabled;
    // Declaring this overload would hide the one-argument SetEnabled of WithUI, which its body
    // calls; the using line keeps that visible.
    void SetEnabled(bool enabled, IconTypesV2 icon); // nothing calls it so far
    static void Describe(platform::Fields<ExtendedImageV2>& fields);
};

class ExtendedTextV2 final : public WithUI {
public:
    platform::Ref<TextReplacementV2> Text;

    void Reconfigure(const TextReplacementV2Callbacks& text);
    // Saves callers from building the callbacks for a plain string.
    void Reconfigure(std::shared_ptr<const IString> text) { Reconfigure(TextReplacementV2Callbacks(std::move(text))); }
    using WithUI::SetEnabled;
    // Sets the text whether the group is enabled or not.
    void SetEnabled(bool enabled, std::shared_ptr<const IString> text);
    static void Describe(platform::Fields<ExtendedTextV2>& fields);
};

class ExtendedTwoTextsV2 final : public WithUI {
public:
    // The two are independent: if one is null, the other is still filled.
    platform::Ref<TextReplacementV2> Text, Text2;

    void Reconfigure(const TextReplacementV2Callbacks& text, const TextReplacementV2Callbacks& text2);
    void Reconfigure(std::shared_ptr<const IString> text, std::shared_ptr<const IString> text2) {
        Reconfigure(TextReplacementV2Callbacks(std::move(text)), TextReplacementV2Callbacks(std::move(text2)));
    }
    static void Describe(platform::Fields<ExtendedTwoTextsV2>& fields);
};

// Not final, as the monetary group below extends it and reuses its way of filling the children.
class ExtendedImageAndTextV2 : public WithUI {
public:
    platform::Ref<ImageReplacementV2> Image;
    platform::Ref<TextReplacementV2> Text;

    void Reconfigure(const ImageReplacementV2Callbacks& image, const TextReplacementV2Callbacks& text);
    void Reconfigure(IconTypesV2 icon, std::shared_ptr<const IString> text);
    static void Describe(platform::Fields<ExtendedImageAndTextV2>& fields);
};

// An amount with the icon of its currency.
class ExtendedImageAndTextV2_MonetaryValue final : public ExtendedImageAndTextV2 {
public:
    // Both may be null. ImageShine takes the shine colour of the currency; ImageToBeStyled takes
    // the gradient, if one is passed.
    platform::Ref<ImageReplacementV2> ImageShine, ImageToBeStyled;

    // Shows 0 for a value that isn't applicable. Leaving out the gradient keeps the one set
    // before.
    void Reconfigure(const SimpleMonetaryValueStructBased& value, std::optional<GradientStylesV2> gradient = {});
    // Shows only the icon of the value's currency.
    void ReconfigureNoValue(const SimpleMonetaryValueStructBased& value, std::optional<GradientStylesV2> gradient = {});
    // Lets coins or diamonds fly from this widget to the money display.
    bool EmitMonetaryValueNow(const SimpleMonetaryValueStructBased& value);
    // Returns false for a null operation, otherwise the result of its EmitNow.
    bool EmitMonetaryValue(const std::shared_ptr<IParticleManagerIEmitOperation>& operation);
    static void Describe(platform::Fields<ExtendedImageAndTextV2_MonetaryValue>& fields);

private:
    // The common part of both public ways to show a value, which differ in the text they pass.
    void Show(const SimpleMonetaryValueStructBased& value, std::shared_ptr<const IString> text,
              std::optional<GradientStylesV2> gradient);
};

// No window shows it so far.
class ExtendedImageAndTwoTextsV2 final : public WithUI {
public:
    // Each of the three children may be missing.
    platform::Ref<ImageReplacementV2> Image;
    platform::Ref<TextReplacementV2> Text, Text2;

    void Reconfigure(const ImageReplacementV2Callbacks& image, const TextReplacementV2Callbacks& text,
                     const TextReplacementV2Callbacks& text2);
    // Puts the value into Text, beside its currency icon, and `text` into Text2.
    void Reconfigure(const SimpleMonetaryValueStructBased& value, std::shared_ptr<const IString> text, bool forceSigns);
    static void Describe(platform::Fields<ExtendedImageAndTwoTextsV2>& fields);
};

} // namespace kt7
