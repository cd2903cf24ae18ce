/*
 * Declares the dialog form of the plain view: references to ready-made widgets, and the steps that
 * spread content over them. ShowContent runs those steps in a fixed order, each starting where the
 * one before it ended. Between calls the view keeps just what it needs to spot a changed input or
 * sticker view and to colour the swatch.
 */
#pragma once

#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "ui/windows/PlainViewUI.h"

#include <vector>

namespace kt7 {

class DynamicThumbnailPlaceStickersV2UI;
class ExtendedImageAndTextV2;
class ImageReplacementV2;
class InputFieldReplacementV2;
class ModalWindowPopupCommonUIV2;
class SliderReplacementV2;
class TextReplacementV2;
class ThumbnailInUIV2;
class ToggleReplacementV2;
class ValueListReplacementV2;

// A dialog, as high as its content.
class PlainWindowUI final : public PlainViewUI {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons; // on the panel
    platform::Ref<ImageReplacementV2> Mark;
    platform::Ref<platform::SceneObject> WaitRing;
    platform::Ref<TextReplacementV2> MessageText;
    platform::Ref<ThumbnailInUIV2> Picture;
    platform::Ref<DynamicThumbnailPlaceStickersV2UI> StickerView;
    platform::Ref<platform::Image> Swatch;
    platform::Ref<InputFieldReplacementV2> Input;
    // The length of each of these lists limits how many entries of its kind can be seen; further
    // ones are left out.
    std::vector<platform::Ref<ExtendedImageAndTextV2>> Lines;
    std::vector<platform::Ref<ToggleReplacementV2>> Toggles;
    std::vector<platform::Ref<TextReplacementV2>> SliderLabels;
    std::vector<platform::Ref<SliderReplacementV2>> Sliders;
    std::vector<platform::Ref<TextReplacementV2>> ChoiceLabels;
    std::vector<platform::Ref<ValueListReplacementV2>> Choices;
    std::vector<platform::Ref<ShopSimpleIAPV2>> Offers;
    std::vector<platform::Ref<ButtonReplacementV2>> Buttons;
    platform::Ref<ButtonReplacementV2> PreviousButton, NextButton;

    void OnFrame() override;
    static void Describe(platform::Fields<PlainWindowUI>& fields);

protected:
    void ShowContent(const PlainContent& content, const Callbacks& callbacks) override;

private:
    // Each answers how much height it took.
    float ShowBody(const PlainContent& content, float from);
    float ShowSwitches(const PlainContent& content, float from);
    float ShowOffers(const PlainContent& content, const Callbacks& callbacks, float from);
    float ShowButtons(const PlainContent& content, const Callbacks& callbacks, float from);

    // Compared by pointer with the next content, so that the widget is set up again just when its
    // object changes.
    std::shared_ptr<IInputFieldEncapsulationV2Callbacks> input_;
    std::shared_ptr<IDynamicThumbnail> stickerView_;
    // Empty without a swatch; OnFrame tests for that before it asks for the colour.
    Func<platform::Color32> swatch_;
};

} // namespace kt7
