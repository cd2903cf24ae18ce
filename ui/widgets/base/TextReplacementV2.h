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

// The text to show. With the flag it also replaces one that the overwrites fix.
struct TextReplacementV2Callbacks {
    TextReplacementV2Callbacks() = default;
    explicit TextReplacementV2Callbacks(std::shared_ptr<const IString> text, bool forceStyleOverwrite = false);
    explicit TextReplacementV2Callbacks(std::string text, bool forceStyleOverwrite = false);
    static TextReplacementV2Callbacks Empty() { return {}; }

    std::shared_ptr<const IString> Text; // none: empty
    bool ForceStyleOverwrite = false;
};

namespace TextReplacementV2CallbackExtensions {
inline TextReplacementV2Callbacks AsTextReplacementV2Callbacks(std::shared_ptr<const IString> text,
                                                               bool forceStyleOverwrite = false) {
    return TextReplacementV2Callbacks(std::move(text), forceStyleOverwrite);
}
// The left anchor of the same row.
platform::TextAnchors ForceLeft(platform::TextAnchors anchor);
} // namespace TextReplacementV2CallbackExtensions

// What one text changes of its style.
struct TextStyleV2Overwrites {
    std::optional<platform::HorizontalModes> HorizontalOverflow;
    std::optional<platform::VerticalModes> VerticalOverflow;
    std::optional<platform::TextAnchors> TextAlignment;
    std::optional<bool> RaycastTarget;
    std::optional<ColorsV2> Color;
    std::optional<TextTypes> Text;
    std::optional<bool> ScrollingOnOversize; // a line that is wider than its box moves to and fro
    std::optional<bool> MaskableSimple;
    std::optional<bool> AlignByGeometry;
    std::optional<float> LineSpacing;
    std::optional<bool> BestFit;
    std::optional<bool> FitSizeOfContent; // the box takes the size of its text

    bool Scrolls() const { return ScrollingOnOversize.value_or(false); }

    static void Describe(platform::Fields<TextStyleV2Overwrites>& fields);
};

// A text in one of the styles. It follows the player's language, and moves when it is too long, if it may.
class TextReplacementV2 final : public EngineUIReplacementV2<platform::Text>, public IOverwritableText {
public:
    TextStyleV2Overwrites Overwrites; // ReapplyOverwrites after a change

    TextStylesV2 TextStyle() const { return textStyle_; }
    void ReplaceTextStyle(TextStylesV2 textStyle); // nothing calls it so far

    // Without callbacks it hides.
    void Reconfigure(const std::optional<TextReplacementV2Callbacks>& callbacks);
    void Reconfigure(std::shared_ptr<const IString> text, bool forceStyleOverwrite = false) {
        Reconfigure(TextReplacementV2Callbacks(std::move(text), forceStyleOverwrite));
    }
    // Hides without a text, unless it has one of its own: then what stands beside it moves to the middle.
    void ReconfigureOrHide(std::shared_ptr<const IString> text);
    void ReapplyOverwrites(bool reconfigure = false);

    // For the localisation.
    void OverwriteText(const std::string& text) override;
    // For the listener on its instance: the box may have another size.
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
    std::shared_ptr<const IString> followed_; // what the localisation writes now
    platform::Ref<platform::RectMask> mask_;
    platform::Ref<platform::Tween> scrollTween_;
    // What the instance returns to after scrolling.
    platform::TextAnchors memorizedTextAnchor_ = platform::TextAnchors::UpperLeft;
    platform::HorizontalModes memorizedHorizontalWrapMode_ = platform::HorizontalModes::Wrap;
    platform::Color templateTint_{1, 1, 1, 1};
    bool templateBestFit_ = false;
    float fittedWidth_ = -1; // of the box at the last fit
};

} // namespace kt7
