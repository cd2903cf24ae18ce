#pragma once

#include "contracts/texts/IOverwritableText.h"
#include "contracts/widgets/StylesV2.h"
#include "core/enums/ColorsV2.h"
#include "platform/ui/Text.h"
#include "platform/ui/Tween.h"
#include "ui/widgets/base/EngineUIReplacementV2.h"
#include "ui/widgets/base/TextTypes.h"

#include <memory>
#include <optional>
#include <string>

namespace platform {
class RectMask;
}

namespace kt7 {

class IString;

// The text to show. With `ForceStyleOverwrite`, it also replaces a text that the TextStyleV2Overwrites set.
struct TextReplacementV2Callbacks {
    TextReplacementV2Callbacks() = default;
    explicit TextReplacementV2Callbacks(std::shared_ptr<const IString> text, bool forceStyleOverwrite = false);
    explicit TextReplacementV2Callbacks(std::string text, bool forceStyleOverwrite = false);
    static TextReplacementV2Callbacks Empty() { return {}; }

    std::shared_ptr<const IString> Text; // null: no text
    bool ForceStyleOverwrite = false;
};

namespace TextReplacementV2CallbackExtensions {
inline TextReplacementV2Callbacks AsTextReplacementV2Callbacks(std::shared_ptr<const IString> text,
                                                               bool forceStyleOverwrite = false) {
    return TextReplacementV2Callbacks(std::move(text), forceStyleOverwrite);
}
// Returns the anchor at the left edge, at the same height as `anchor`.
platform::TextAnchors ForceLeft(platform::TextAnchors anchor);
} // namespace TextReplacementV2CallbackExtensions

// Changes that a single text makes to its style.
struct TextStyleV2Overwrites {
    std::optional<platform::HorizontalModes> HorizontalOverflow;
    std::optional<platform::VerticalModes> VerticalOverflow;
    std::optional<platform::TextAnchors> TextAlignment;
    std::optional<bool> RaycastTarget;
    std::optional<ColorsV2> Color;
    std::optional<TextTypes> Text;
    std::optional<bool> ScrollingOnOversize; // a line that is wider than its box scrolls to and fro
    std::optional<bool> MaskableSimple;
    std::optional<bool> AlignByGeometry;
    std::optional<float> LineSpacing;
    std::optional<bool> BestFit;
    std::optional<bool> FitSizeOfContent; // the box takes the size of its text

    bool Scrolls() const { return ScrollingOnOversize.value_or(false); }

    static void Describe(platform::Fields<TextStyleV2Overwrites>& fields);
};

// Placeholder in a template that creates a text in one of the TextStylesV2. The text follows changes of the language.
class TextReplacementV2 final : public EngineUIReplacementV2<platform::Text>, public IOverwritableText {
public:
    TextStyleV2Overwrites Overwrites; // after a change, call ReapplyOverwrites

    TextStylesV2 TextStyle() const { return textStyle_; }
    void ReplaceTextStyle(TextStylesV2 textStyle); // only tests call it so far

    // Without callbacks, the whole widget is hidden.
    void Reconfigure(const std::optional<TextReplacementV2Callbacks>& callbacks);
    void Reconfigure(std::shared_ptr<const IString> text, bool forceStyleOverwrite = false) {
        Reconfigure(TextReplacementV2Callbacks(std::move(text), forceStyleOverwrite));
    }
    // Hides the object if `text` is null or DirectString::Empty(), unless the overwrites set a text. Layouts leave no
    // room for a hidden object.
    void ReconfigureOrHide(std::shared_ptr<const IString> text);

    void ReapplyOverwrites(bool reconfigure = false);

    // Shows `text`, which is in the current language. Called again after a change of language.
    void OverwriteText(const std::string& text) override;
    // Checks again whether the text must scroll. Call it when the size of the text's box may have changed.
    void OnBoxChanged();

    static void Describe(platform::Fields<TextReplacementV2>& fields);

protected:
    platform::SceneObject* TemplateObject() override;
    void Style() override;
    void Configure() override;
    void OnInflated() override;
    void DestroyInternal() override;

private:
    void ApplyOverwrites(platform::Text& text);
    void Follow(std::shared_ptr<const IString> text);
    void MakeFitToContent();
    void ScrollIfNeeded();
    void StopScrolling();

    TextStylesV2 textStyle_ = TextStylesV2::S22_MinH27;
    std::optional<TextReplacementV2Callbacks> lastCallbacks_;
    std::shared_ptr<const IString> followed_; // the text that is registered for changes of the language
    platform::Ref<platform::RectMask> mask_;
    platform::Ref<platform::Tween> scrollTween_;
    // The text's own anchor and wrap mode, which are changed while it scrolls and restored afterwards.
    platform::TextAnchors memorizedTextAnchor_ = platform::TextAnchors::UpperLeft;
    platform::HorizontalModes memorizedHorizontalWrapMode_ = platform::HorizontalModes::Wrap;
    platform::Color templateTint_{1, 1, 1, 1};
    bool templateBestFit_ = false;
    float fittedWidth_ = -1; // width of the box when it was last checked for scrolling
};

} // namespace kt7
