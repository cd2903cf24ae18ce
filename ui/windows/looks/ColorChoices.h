/*
 * Declares two popups that return a colour through the callback of the record they were opened
 * with. The mixing window has a working copy of the colour, which its controls change and which
 * leaves the window when the player confirms. The window with the fixed set needs no such copy,
 * because a click on a colour is already the decision.
 */
#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/looks/LookRecords.h"
#include "ui/windows/looks/MixedColor.h"

#include <array>
#include <memory>
#include <optional>
#include <vector>

namespace kt7 {

class ButtonReplacementV2;
class ButtonWithColorV2;
class ISliderEncapsulationV2Callbacks;
class InputFieldReplacementV2;
class SliderWithGradientV2;
class TextReplacementV2;

// Lets the player mix a colour, or enter its code.
class ModalWindowSelectColorUI final : public ModalWindowUI<SelectColorWindow> {
public:
    ~ModalWindowSelectColorUI() override;

    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<ButtonWithColorV2> Drop;
    platform::Ref<SliderWithGradientV2> Hue, Saturation, Value;
    platform::Ref<TextReplacementV2> TextHue, TextSaturation, TextValue;
    platform::Ref<InputFieldReplacementV2> Code;
    platform::Ref<ButtonReplacementV2> ButtonPaste, ButtonSelect;
    static void Describe(platform::Fields<ModalWindowSelectColorUI>& fields);

protected:
    void Configure() override;

private:
    // Both methods read mixed_ without a check, so they may run only once Configure has filled it.
    void ShowColor();
    void ShowCode();

    // Empty until the first Configure, then kept for as long as the window exists.
    std::optional<MixedColor> mixed_;
    // In the order hue, saturation, value; each Configure replaces them.
    std::array<std::shared_ptr<ISliderEncapsulationV2Callbacks>, 3> parts_;
};

// Lets the player choose one of a few colours, or none. Colours that are already in use are disabled.
class ModalWindowSelectColorFromSetUI final : public ModalWindowUI<SelectColorFromSetWindow> {
public:
    ~ModalWindowSelectColorFromSetUI() override;

    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    std::vector<platform::Ref<ButtonWithColorV2>> Drops;
    platform::Ref<ButtonReplacementV2> ButtonClear;
    static void Describe(platform::Fields<ModalWindowSelectColorFromSetUI>& fields);

protected:
    void Configure() override;
};

} // namespace kt7
