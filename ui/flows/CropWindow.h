#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/ui/Image.h"
#include "platform/ui/PointerEvents.h"
#include "platform/ui/RectTransform.h"
#include "ui/flows/CropFrame.h"
#include "ui/windows/ModalWindowUIBase.h"

#include <map>
#include <memory>
#include <optional>

namespace kt7 {

class ButtonReplacementV2;
class TextReplacementV2;

// Data for the window that crops a picture. `OnChosen` gets the chosen part in pixels, none if the player cancels.
struct CropWindow {
    static constexpr auto Type = ModalWindowTypes::None;
    std::shared_ptr<platform::Texture2D> Picture;
    std::optional<float> Ratio; // width / height of the frame; if none, the picture's
    Action<std::optional<platform::RectInt>> OnChosen;
};

// Shows a picture with a crop frame over it. One finger moves the picture, two fingers or the wheel zoom it.
class CropWindowUI final : public ModalWindowUI<CropWindow>,
                           public platform::PointerPress,
                           public platform::PointerDrag,
                           public platform::PointerScroll {
public:
    platform::Ref<platform::RectTransform> Behind, Area, Frame; // the frame is centred in the area
    platform::Ref<platform::RawImage> Dimmed, Clear;            // show the same picture: around the frame and inside it
    platform::Ref<TextReplacementV2> Title;
    platform::Ref<ButtonReplacementV2> Cancel, Accept;

    void Show(platform::Ref<platform::Texture> picture, std::optional<float> ratio);
    platform::RectInt Inside() const { return crop_->Inside(); }

    void OnPointerPress(const platform::PointerEvent& event) override { fingers_[event.PointerId] = event.Position; }
    void OnPointerRelease(const platform::PointerEvent& event) override { fingers_.erase(event.PointerId); }
    void OnBeginDrag(const platform::PointerEvent& event) override { fingers_[event.PointerId] = event.Position; }
    void OnDrag(const platform::PointerEvent& event) override;
    void OnEndDrag(const platform::PointerEvent& event) override { fingers_.erase(event.PointerId); }
    void OnScroll(const platform::PointerEvent& event) override;

    static void Describe(platform::Fields<CropWindowUI>& fields);

protected:
    void Configure() override;
    void OnCloseOnly() override { Action<std::optional<platform::RectInt>>(Given().OnChosen)({}); }

private:
    platform::Vector2 FromMiddle(platform::Vector2 screenPoint) const; // UI units from the frame's centre
    void Place();

    std::optional<CropFrame> crop_;
    std::map<int, platform::Vector2> fingers_; // their screen positions in pixels, by pointer id
};

// Calls `press` at each press of the back key while `screen` exists.
void ListenToBackKey(const IUIContext& uiContext, platform::Component& screen, const Action<>& press);

} // namespace kt7
