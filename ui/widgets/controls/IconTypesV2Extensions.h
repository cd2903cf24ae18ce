/*
 * Saves callers from assembling widget callbacks themselves: the inline functions pass the context
 * and the icon on to the constructor of the matching callbacks type. AsSprite returns just the
 * sprite, for code that needs no callbacks.
 */
#pragma once

#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"

// Convert an icon to its sprite, or to the callbacks that a widget's Reconfigure takes.
namespace kt7::IconTypesV2Extensions {

platform::Sprite AsSprite(IconTypesV2 iconType, const IUIContext& uiContext);

inline ImageReplacementV2Callbacks AsImageV2ReplacementCallbacks(IconTypesV2 iconType, const IUIContext& uiContext) {
    return {uiContext, iconType};
}
// Leaves the texts null, so Configure hides the text parts that the button's template has.
inline ButtonReplacementV2Callbacks AsButtonReplacementCallbacks(IconTypesV2 iconType, const IUIContext& uiContext,
                                                                 ButtonEncapsulationV2Callbacks callbacks) {
    return {uiContext, iconType, std::move(callbacks)};
}
// Fills only the first text; the second and third stay null, and there is no second icon or
// special effect.
inline ButtonReplacementV2Callbacks AsButtonReplacementCallbacks(IconTypesV2 iconType, const IUIContext& uiContext,
                                                                 std::shared_ptr<const IString> text,
                                                                 ButtonEncapsulationV2Callbacks callbacks) {
    return {uiContext, iconType, std::move(text), std::move(callbacks)};
}
inline ToggleReplacementV2Callbacks
AsToggleReplacementCallbacks(IconTypesV2 iconType, const IUIContext& uiContext,
                             std::shared_ptr<IToggleEncapsulationV2Callbacks> callbacks) {
    return {uiContext, iconType, std::move(callbacks)};
}

} // namespace kt7::IconTypesV2Extensions
