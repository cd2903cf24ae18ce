#include "ui/flows/CropWindow.h"

#include "contracts/texts/ILidManager.h"
#include "core/backkey/BackKeyManager.h"
#include "core/managers/IInjectionManager.h"
#include "platform/content/ComponentFields.h"
#include "platform/drawing/Texture.h"
#include "platform/input/Input.h"
#include "platform/ui/Graphic.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"

#include <algorithm>
#include <cmath>

namespace kt7 {

using platform::PointerEvent, platform::RectTransform, platform::Vector2, platform::Vector3;

namespace {

constexpr float ZoomPerNotch = 1.15f;

} // namespace

void ListenToBackKey(const IUIContext& uiContext, platform::Component& screen, const Action<>& press) {
    const auto* const settings = uiContext.BackKeyManager()->InjectionManager()->Get<IBackKeyManagerSettings>();
    if (platform::InputAction* const back = settings ? settings->BackAction() : nullptr)
        back->Performed.Add([press](const platform::ActionInfo&) { press(); }, &screen);
}

void CropWindowUI::Describe(platform::Fields<CropWindowUI>& fields) {
    fields("Behind", &CropWindowUI::Behind);
    fields("Area", &CropWindowUI::Area);
    fields("Frame", &CropWindowUI::Frame);
    fields("Dimmed", &CropWindowUI::Dimmed);
    fields("Clear", &CropWindowUI::Clear);
    fields("Title", &CropWindowUI::Title);
    fields("Cancel", &CropWindowUI::Cancel);
    fields("Accept", &CropWindowUI::Accept);
}

void CropWindowUI::Show(platform::Ref<platform::Texture> picture, std::optional<float> ratio) {
    const Vector2 size(static_cast<float>(picture->Width()), static_cast<float>(picture->Height()));
    const float wanted = ratio && *ratio > 0 ? *ratio : size.x / size.y;
    const Vector2 room = Area->Size();
    const float width = std::min(room.x, room.y * wanted);
    Frame->SetSizeDelta({width, width / wanted});
    crop_.emplace(size, Frame->SizeDelta());
    Dimmed->SetShown(picture);
    Clear->SetShown(picture);
    Place();
}

void CropWindowUI::Place() {
    for (const platform::RawImage* const shown : {Dimmed.Get(), Clear.Get()}) {
        auto& rect = *shown->Owner().Get<RectTransform>();
        rect.SetSizeDelta(crop_->Size());
        rect.SetAnchoredPosition(crop_->Offset());
    }
}

Vector2 CropWindowUI::FromMiddle(Vector2 screenPoint) const {
    const Vector3 point = Frame->PointToLocal({screenPoint.x, screenPoint.y, 0});
    return {point.x, point.y};
}

void CropWindowUI::OnDrag(const PointerEvent& event) {
    const auto finger = fingers_.find(event.PointerId);
    if (!crop_ || finger == fingers_.end()) return;
    const auto other =
        std::ranges::find_if(fingers_, [&event](const auto& each) { return each.first != event.PointerId; });
    const Vector2 before = FromMiddle(finger->second), now = FromMiddle(event.Position);
    finger->second = event.Position;
    if (other == fingers_.end()) {
        crop_->Move(now - before);
    } else { // two fingers: the picture follows their midpoint and grows with their distance
        const Vector2 still = FromMiddle(other->second);
        crop_->Move((now - before) / 2);
        const float distance = (before - still).Length();
        if (distance > 1) crop_->Zoom((now - still).Length() / distance, (now + still) / 2);
    }
    Place();
}

void CropWindowUI::OnScroll(const PointerEvent& event) {
    if (!crop_) return;
    crop_->Zoom(std::pow(ZoomPerNotch, event.Scroll.y), FromMiddle(event.Position));
    Place();
}

void CropWindowUI::Configure() {
    Title->Reconfigure(Texts().GetLocalizedString("window.pictures.crop"));
    Cancel->Reconfigure(ButtonReplacementV2Callbacks(Texts().Cancel(), {Closer(), true}));
    const Action<> accept = Fn(this, [this] {
        const std::optional<platform::RectInt> chosen = Inside();
        const auto tell = Given().OnChosen;
        if (Close()) tell(chosen);
    });
    Accept->Reconfigure(ButtonReplacementV2Callbacks(Texts().Okay(), {accept, true}));
    if (crop_) return;                                    // called again: only the language has changed
    Owner().Get<platform::RectMask>()->SetEnabled(false); // the dimmed picture also fills the edges of the screen
    Behind->SetSizeDelta({200, 120});
    Show(Given().Picture.get(), Given().Ratio);
    ListenToBackKey(*UIContext(), *this, Fn(this, [this] { static_cast<void>(OnBackKeyPressed()); }));
}

} // namespace kt7
