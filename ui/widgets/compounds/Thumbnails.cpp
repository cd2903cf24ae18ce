/*
 * Shows item pictures in a widget and pairs each Apply on an image with a later Release. The plain
 * variant holds one picture and swaps it in place. The replacing variant has two overlaid images
 * used in turn: Show stores a getter and fills the first, then each EVENT_THUMBNAIL_UPDATE asks
 * the getter again and Replace fades the new picture in over the old one. The shown_ members
 * record what has been applied, so Free knows what to release.
 */
#include "ui/widgets/compounds/Thumbnails.h"

#include "contracts/pictures/I2DThumbnailInfo.h"
#include "core/events/IEventManager.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/FadableUI.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"

#include <utility>

namespace kt7 {

void ThumbnailInUIV2::Describe(platform::Fields<ThumbnailInUIV2>& fields) {
    fields.Base<WithUI>();
    fields("ImageReplacementThumbnail", &ThumbnailInUIV2::ImageReplacementThumbnail);
    fields("ButtonThumbnail", &ThumbnailInUIV2::ButtonThumbnail).Optional();
}

void ThumbnailInUIV2::Show(std::shared_ptr<I2DThumbnailInfo> thumbnail,
                           const ButtonEncapsulationV2Callbacks& callbacks) {
    // The button gets its callbacks before the check for an unchanged picture, so new callbacks
    // take effect even when the same thumbnail is passed again. A null thumbnail clears the
    // picture but leaves the widget enabled.
    SetEnabled(true);
    if (ButtonThumbnail) ButtonThumbnail->Reconfigure(ButtonReplacementV2Callbacks(callbacks));
    if (thumbnail && thumbnail == shown_) return; // showing it again would make it flicker
    Free();
    if (!thumbnail || !ImageReplacementThumbnail) return;
    // Recorded only when there is an image to apply it to, so Free has nothing to release
    // otherwise.
    shown_ = std::move(thumbnail);
    shown_->Apply(*UIContext(), *ImageReplacementThumbnail);
}

void ThumbnailInUIV2::Free() {
    // The exchange empties shown_ first, so a second call does nothing and a picture is released
    // once.
    if (const auto shown = std::exchange(shown_, nullptr); shown && ImageReplacementThumbnail)
        shown->Release(*UIContext(), *ImageReplacementThumbnail);
}

void ThumbnailInUIV2::DestroyInternal() { Free(); }

void ThumbnailInUIReplacingV2::Describe(platform::Fields<ThumbnailInUIReplacingV2>& fields) {
    fields.Base<WithUI>();
    fields("ImageReplacementThumbnail1", &ThumbnailInUIReplacingV2::ImageReplacementThumbnail1);
    fields("ImageReplacementThumbnail2", &ThumbnailInUIReplacingV2::ImageReplacementThumbnail2);
    fields("ButtonThumbnail", &ThumbnailInUIReplacingV2::ButtonThumbnail).Optional();
    fields("Thumbnail1Fader", &ThumbnailInUIReplacingV2::Thumbnail1Fader);
    fields("Thumbnail2Fader", &ThumbnailInUIReplacingV2::Thumbnail2Fader);
}

void ThumbnailInUIReplacingV2::StartInternal() {
    ComponentExtensionBase::StartInternal();
    if (IEventManager* const events = UIContext()->EventManager())
        events->AddListener(EVENT_THUMBNAIL_UPDATE, Action<>(Bind<&ThumbnailInUIReplacingV2::OnEventUpdate>(this)));
}

void ThumbnailInUIReplacingV2::DestroyInternal() {
    // The action must be bound to the same method and object as in StartInternal to match the
    // registered listener.
    if (IEventManager* const events = UIContext() ? UIContext()->EventManager() : nullptr)
        events->RemoveListener(EVENT_THUMBNAIL_UPDATE, Action<>(Bind<&ThumbnailInUIReplacingV2::OnEventUpdate>(this)));
    Free(0);
    Free(1);
}

ImageReplacementV2* ThumbnailInUIReplacingV2::Image(size_t slot) const {
    return slot == 0 ? ImageReplacementThumbnail1 : ImageReplacementThumbnail2;
}

void ThumbnailInUIReplacingV2::Free(size_t slot) {
    if (const auto shown = std::exchange(shown_[slot], nullptr); shown && Image(slot))
        shown->Release(*UIContext(), *Image(slot));
}

void ThumbnailInUIReplacingV2::Show(Func<std::shared_ptr<I2DThumbnailInfo>> nextThumbnailInfoGetter,
                                    const ButtonEncapsulationV2Callbacks& callbacks) {
    callbacks_ = callbacks;
    getter_ = std::move(nextThumbnailInfoGetter);
    // Starting over at slot 0 makes Replace put the first picture there. The getter is called at
    // once, so it must not be empty.
    next_ = 0;
    Replace(getter_(), true);
}

void ThumbnailInUIReplacingV2::OnEventUpdate() {
    if (!IsOn()) return;
    // After each Replace, next_ names the other slot, so 1 - next_ is the current one: the first
    // picture goes to slot 0, next_ becomes 1 and shown_[0] is compared. If the getter returns the
    // same picture, no fade starts.
    if (auto thumbnail = getter_(); thumbnail != shown_[1 - next_]) Replace(std::move(thumbnail), false);
}

void ThumbnailInUIReplacingV2::Replace(std::shared_ptr<I2DThumbnailInfo> thumbnail, bool first) {
    const size_t slot = std::exchange(next_, 1 - next_), other = 1 - slot;
    SetEnabled(true);
    // This slot may still hold the picture from two steps ago if its fade-out has not finished.
    Free(slot);
    if (ButtonThumbnail) ButtonThumbnail->Reconfigure(ButtonReplacementV2Callbacks(callbacks_));
    if (thumbnail && Image(slot)) {
        shown_[slot] = std::move(thumbnail);
        shown_[slot]->Apply(*UIContext(), *Image(slot));
    }
    const platform::Ref<FadableUI> faders[] = {Thumbnail1Fader, Thumbnail2Fader};
    // The first picture appears without a fade; later ones take one second.
    const float seconds = first ? 0 : 1;
    if (faders[slot]) faders[slot]->FadeIn(seconds);
    // Example: A is in slot 0 and fades out while B fades in. If C takes slot 0 within that
    // second, Replace has already released A, and the callback finds C instead of A and leaves it
    // alone.
    if (faders[other]) // frees the old picture, unless that place has a newer one by then
        faders[other]->FadeOut(seconds, Fn(this, [this, other, last = shown_[other]] {
                                   if (shown_[other] == last) Free(other);
                               }));
}

} // namespace kt7
