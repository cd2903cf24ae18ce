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

// Answers what the player has chosen, in pixels; none when they chose nothing.
struct CropWindow {
    static constexpr auto Type = ModalWindowTypes::None;
    std::shared_ptr<platform::Texture2D> Picture;
    std::optional<float> Ratio; // of the frame, width to height; none: that of the picture
    Action<std::optional<platform::RectInt>> OnChosen;
};

// A picture behind a frame: one finger moves it, two or the wheel zoom it. Outside the frame it is dim.
class CropWindowUI final : public ModalWindowUI<CropWindow>,
                           public platform::PointerPress,
                           public platform::PointerDrag,
                           public platform::PointerScroll {
public:
    platform::Ref<platform::RectTransform> Behind, Area, Frame; // the frame lies in the middle of the area
    platform::Ref<platform::RawImage> Dimmed, Clear;            // the same picture, in and around the frame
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
    platform::Vector2 FromMiddle(platform::Vector2 screenPoint) const; // units
    void Place();

    std::optional<CropFrame> crop_;
    std::map<int, platform::Vector2> fingers_; // pixels, by pointer
};

// The device's own screens hear the back key themselves: the game's handlers are blocked while they are open.
void HearBackKey(const IUIContext& uiContext, platform::Component& screen, const Action<>& press);

} // namespace kt7
