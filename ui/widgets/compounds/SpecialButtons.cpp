/*
 * Restyles the picture inside a button, either with a colour or with a thumbnail. Both widgets
 * configure the button first and then reach into its instance, which may be null, to change the
 * image. The thumbnail widget also remembers what it applied and where, so that Free can release
 * it on the next Reconfigure or on destruction.
 */
#include "ui/widgets/compounds/SpecialButtons.h"

#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/EffectV2Base.h"
#include "ui/widgets/controls/IconTypesV2Extensions.h"

#include <utility>

namespace kt7 {

void ButtonWithColorV2::Describe(platform::Fields<ButtonWithColorV2>& fields) {
    fields.Base<WithUI>();
    fields("Button", &ButtonWithColorV2::Button);
}

void ButtonWithColorV2::Reconfigure(const ButtonEncapsulationV2Callbacks& callbacks, IconTypesV2 icon,
                                    platform::Color32 color, bool useStrikeThrough, bool strikeThrough) {
    if (!Button) return;
    Button->Reconfigure(IconTypesV2Extensions::AsButtonReplacementCallbacks(icon, *UIContext(), callbacks));
    const ButtonReplacementV2UI* const view = Button->GetInstanceThinkTwiceBeforeUsing();
    if (!view) return;
    if (view->ImageThatCanBeStyled) {
        view->ImageThatCanBeStyled->Overwrites.SetNativeColor(color);
        view->ImageThatCanBeStyled->ReapplyOverwrites();
    }
    if (view->Icon2HardlyUsed) {
        // Set in either case, so a reused button loses the strike of an earlier call.
        view->Icon2HardlyUsed->Overwrites.SetColor(
            useStrikeThrough && strikeThrough ? ColorsV2::DarkImageSemiTransparent : ColorsV2::TransparentBlack);
        view->Icon2HardlyUsed->ReapplyOverwrites();
    }
}

void ButtonWithThumbnailV2::Describe(platform::Fields<ButtonWithThumbnailV2>& fields) {
    fields.Base<WithUI>();
    fields("Button", &ButtonWithThumbnailV2::Button);
    fields("EffectEmpty", &ButtonWithThumbnailV2::EffectEmpty).Optional();
}

void ButtonWithThumbnailV2::DestroyInternal() { Free(); }

void ButtonWithThumbnailV2::Free() {
    // Emptying thumbnail_ first makes a second call harmless. Release gets the same image that
    // Apply was given.
    const auto thumbnail = std::exchange(thumbnail_, nullptr);
    if (thumbnail && shownIn_) thumbnail->Release(*UIContext(), *shownIn_);
    shownIn_ = nullptr;
}

void ButtonWithThumbnailV2::Reconfigure(const ButtonEncapsulationV2Callbacks& callbacks, IconTypesV2 icon,
                                        std::shared_ptr<I2DThumbnailInfo> thumbnail) {
    // Comes before the early returns, so the old thumbnail is released even if no new one can be
    // shown.
    Free();
    const auto* const plain = dynamic_cast<const InternalTwoDThumbnailInfoImpl*>(thumbnail.get());
    if (EffectEmpty) EffectEmpty->SetOrUnset(plain && plain->SpriteScale() == 0); // true for DummyThumbnailInvisible
    if (!Button) return;
    Button->Reconfigure(IconTypesV2Extensions::AsButtonReplacementCallbacks(icon, *UIContext(), callbacks));
    const ButtonReplacementV2UI* const view = Button->GetInstanceThinkTwiceBeforeUsing();
    if (!view || !view->ImageThatCanBeStyled || !thumbnail) return;
    // Stored only once there is an image to apply it to, so Free never releases a thumbnail that
    // was not applied.
    thumbnail_ = std::move(thumbnail);
    shownIn_ = view->ImageThatCanBeStyled;
    thumbnail_->Apply(*UIContext(), *shownIn_);
}

} // namespace kt7
