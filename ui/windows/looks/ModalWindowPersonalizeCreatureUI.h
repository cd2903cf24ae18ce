/*
 * Declares the fullscreen window for stickers. Its controls are public references, while its
 * state, the chosen creature and the two flip toggles, sits in private shared pointers. Refresh
 * runs again each time the window becomes topmost, so it must be repeatable and must not assume
 * that it is called only once.
 */
#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/looks/LookRecords.h"

#include <memory>

namespace kt7 {

// These types appear below only as pointers or inside Ref and shared_ptr, so their names are
// enough here. Code that uses their members has to include their headers.
class ButtonReplacementV2;
class ButtonWithMonetaryValueV2Real;
class ButtonWithThumbnailV2;
class DynamicThumbnailPlaceStickersV2UI;
class EditCreatureEncapsulation;
class IContainerWithCreatures;
class TextReplacementV2;
class ToggleEncapsulationV2CallbacksSimple;
class ToggleReplacementV2;
// Naming the underlying type lets Place take the option by value without the full enum. The type
// must stay the same as in the enum's definition.
enum class IPersonalizableOptions : int32_t;

// Lets the player put stickers on a creature.
class ModalWindowPersonalizeCreatureUI final : public ModalWindowUI<PersonalizeWindow> {
public:
    ~ModalWindowPersonalizeCreatureUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<DynamicThumbnailPlaceStickersV2UI> View;
    platform::Ref<TextReplacementV2> TextName, TextCount;
    platform::Ref<TextReplacementV2> TextHint; // how to move the sticker
    platform::Ref<ButtonReplacementV2> ButtonSelectCreature, ButtonReset;
    platform::Ref<ButtonWithThumbnailV2> ButtonSelectSticker;
    platform::Ref<ToggleReplacementV2> ToggleFlipX, ToggleFlipY;
    platform::Ref<ButtonWithMonetaryValueV2Real> ButtonBuy, ButtonAd;

    static void Describe(platform::Fields<ModalWindowPersonalizeCreatureUI>& fields);

protected:
    void Configure() override;
    void OnClosing() override;
    void OnTopmostAgain() override { Refresh(); } // a skill may have been learnt meanwhile

private:
    IContainerWithCreatures* Tank() const;
    void MakeToggles();
    void Refresh();
    void ShowPrices();
    void ResetStickers();
    void PickCreature();
    void PickSticker();
    void Place(IPersonalizableOptions option);

    std::shared_ptr<EditCreatureEncapsulation> creature_; // null: the player still has to choose one
    std::shared_ptr<ToggleEncapsulationV2CallbacksSimple> flipX_, flipY_;
};

} // namespace kt7
