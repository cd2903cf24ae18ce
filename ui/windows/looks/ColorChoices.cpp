/*
 * Runs two popups that hand a colour to the callback in their record: one mixes a colour freely,
 * the other offers a fixed set. In the mixing window, the sliders, the clipboard and the code
 * field all write to the same MixedColor. A moved slider refreshes just the preview and the code,
 * whereas a code that was read successfully configures the whole window again. The other window
 * keeps no state and derives each button from its record.
 */
#include "ui/windows/looks/ColorChoices.h"

#include "contracts/items/RecolorSpecifications.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"
#include "core/engine/IEngineManager.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ColorTracks.h"
#include "ui/widgets/compounds/SpecialButtons.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/InputFieldEncapsulationV2Callbacks.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/widgets/controls/SliderReplacementV2.h"

#include <algorithm>

namespace kt7 {

using platform::Color32;

ModalWindowSelectColorUI::~ModalWindowSelectColorUI() = default;

void ModalWindowSelectColorUI::Describe(platform::Fields<ModalWindowSelectColorUI>& fields) {
    using T = ModalWindowSelectColorUI;
    fields("Commons", &T::Commons);
    fields("Drop", &T::Drop);
    fields("Hue", &T::Hue);
    fields("Saturation", &T::Saturation);
    fields("Value", &T::Value);
    fields("TextHue", &T::TextHue);
    fields("TextSaturation", &T::TextSaturation);
    fields("TextValue", &T::TextValue);
    fields("Code", &T::Code);
    fields("ButtonPaste", &T::ButtonPaste);
    fields("ButtonSelect", &T::ButtonSelect);
}

void ModalWindowSelectColorUI::Configure() {
    const IUIContext& ui = *UIContext();
    // Created once, from the colour that the window was opened with. Configure runs again after a
    // code was pasted or typed, and starting anew from Given() would throw that colour away.
    if (!mixed_) mixed_.emplace(Given().Color);
    Commons->Configure(Closer(), Header());
    // Makes the callbacks of one slider. The member pointer says which component it reads and
    // writes, so the three sliders share this code. A change goes straight into mixed_, without a
    // conversion to RGB that could lose the hue.
    const auto part = [&](size_t i, float MixedColor::*which) {
        parts_.at(i) = std::make_shared<SliderEncapsulationV2CallbacksImplFloat>(
            Fn(this, [this, which] { return (*mixed_).*which; }),
            Fn(this,
               [this, which](float value) {
                   (*mixed_).*which = value;
                   // Calls these two instead of Configure, so that the slider callbacks aren't
                   // replaced while the player drags.
                   ShowColor();
                   ShowCode();
               }),
            FloatRange::ZeroToOne(), true, ui.ObservableObjectContext());
    };
    part(0, &MixedColor::Hue);
    part(1, &MixedColor::Saturation);
    part(2, &MixedColor::Value);
    Hue->Reconfigure(SliderReplacementV2Callbacks(parts_[0]));
    Saturation->Reconfigure(SliderReplacementV2Callbacks(parts_[1]));
    Value->Reconfigure(SliderReplacementV2Callbacks(parts_[2]));
    TextHue->Reconfigure(Texts().HSV_H());
    TextSaturation->Reconfigure(Texts().HSV_S());
    // Without this option the slider for the value is hidden, but the component still counts: it
    // keeps what the initial colour had, unless a pasted or typed code changes it.
    const bool hasValue = Given().Option == ModalWindowSelectColorOptions::HSV_Hex;
    TextValue->ReconfigureOrHide(hasValue ? Texts().HSV_V() : nullptr);
    Value->Owner().SetActive(hasValue);
    ButtonPaste->Reconfigure(ButtonReplacementV2Callbacks(
        Texts().ColorPasteRGB(), {Fn(this,
                                     [this] {
                                         // Read leaves the colour alone if the clipboard holds no
                                         // code, so nothing needs to be refreshed in that case.
                                         // After a success, Configure gives the sliders new
                                         // callbacks and shows the new colour.
                                         if (mixed_->Read(UIContext()->EngineUIManager()->PasteFromClipboard()))
                                             Configure();
                                     }),
                                  true}));
    // The colour is computed at the click, not here, so it includes later changes. Without a
    // callback, the window simply closes.
    ButtonSelect->Reconfigure(ButtonReplacementV2Callbacks(
        Texts().Select(),
        {Closer(Fn(this, [this] { return !Given().OnSelect || Given().OnSelect(mixed_->Now()); })), true}));
    ShowColor();
    ShowCode();
}

// Needs mixed_, so Configure has to create it first. Each slider receives all three components,
// which is why all of them are updated even if just one was moved.
void ModalWindowSelectColorUI::ShowColor() {
    using Types = SliderWithGradientV2ColorValueTypes;
    const auto show = [this](SliderWithGradientV2& slider, Types type) {
        slider.SetColors(SliderWithGradientV2ColorValueTypeInfo::FromStandardColorValue(type), mixed_->Hue,
                         mixed_->Saturation, mixed_->Value);
    };
    show(*Hue, Types::Hue);
    show(*Saturation, Types::Saturation);
    show(*Value, Types::Value);
    // The drop is a mere preview: it has no callbacks.
    Drop->Reconfigure(ButtonEncapsulationV2Callbacks::None(), IconTypesV2::None, mixed_->Now(), false, false);
}

// Sets up the field for the code, whose text comes from mixed_. A typed code goes through
// MixedColor::Read, so "#1a2b3c" is accepted and then shown as "1A2B3C".
void ModalWindowSelectColorUI::ShowCode() {
    Code->Reconfigure(InputFieldReplacementV2Callbacks(std::make_shared<InputFieldEncapsulationV2CallbacksSimpleImpl>(
        Fn(this, [this] { return mixed_->Code(); }),
        Fn(this,
           [this](const std::string& code) {
               const bool isColor = mixed_->Read(code);
               // The sliders have to follow the typed colour. If the code is wrong, the colour
               // stays as it is and the field gets false.
               if (isColor) Configure();
               return isColor;
           }),
        true, Texts().RGB(), 7, std::nullopt, UIContext()->ObservableObjectContext())));
}

ModalWindowSelectColorFromSetUI::~ModalWindowSelectColorFromSetUI() = default;

void ModalWindowSelectColorFromSetUI::Describe(platform::Fields<ModalWindowSelectColorFromSetUI>& fields) {
    fields("Commons", &ModalWindowSelectColorFromSetUI::Commons);
    fields("Drops", &ModalWindowSelectColorFromSetUI::Drops);
    fields("ButtonClear", &ModalWindowSelectColorFromSetUI::ButtonClear);
}

void ModalWindowSelectColorFromSetUI::Configure() {
    const SelectColorFromSetWindow& given = Given();
    Commons->Configure(Closer(), Header());
    // Holds its own copy of the colour, since the action runs long after the loop below has ended.
    const auto select = [this](Color32 color) {
        return Closer(Fn(this, [this, color] { return !Given().OnSelect || Given().OnSelect(color); }));
    };
    // The buttons exist beforehand and are switched on as needed: with eight buttons and five
    // colours, 0 to 4 are shown and 5 to 7 are off. Drops therefore needs at least as many entries
    // as there are colours.
    for (size_t i = 0; i < Drops.size(); ++i) {
        ButtonWithColorV2& drop = *Drops[i];
        const bool exists = i < given.Available.size();
        drop.Owner().SetActive(exists);
        if (!exists) continue;
        const Color32 color = given.Available[i];
        // The initial colour stays available even if it is listed as disabled, so the player can
        // keep it. With A, B and C available, B initial, and B and C disabled, A and B can be
        // chosen, B has the confirm icon, and C is taken.
        const bool isTaken = color != given.Initial && std::ranges::find(given.Disabled, color) != given.Disabled.end();
        drop.Reconfigure({select(color), !isTaken}, color == given.Initial ? IconTypesV2::Confirm : IconTypesV2::None,
                         color, true, isTaken);
    }
    // Clearing uses the same callback as a real colour, so whoever opens this window must be ready
    // to receive NoColor.
    ButtonClear->Reconfigure(
        ButtonReplacementV2Callbacks(Texts().Clear(), {select(RecolorSpecification::NoColor), true}));
}

} // namespace kt7
