/*
 * Declares the manager that shows one tooltip at a time, and the settings it works with. Tooltips
 * reach the delays, the canvas and the templates through Settings(), so the settings serve both
 * the manager and the views. The manager is fed by pointer events and by an update handler, and
 * takes part in the handling of the back key while a tooltip is shown.
 */
#pragma once

#include "contracts/screen/ITooltipManager.h"
#include "core/backkey/IBackKeyManager.h"
#include "core/managers/ManagerBase.h"
#include "platform/maths/Vector.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Canvas.h"

#include <memory>
#include <optional>

namespace platform {
class Content;
}

namespace kt7 {

class IUIContext;

PLATFORM_ENUM(TooltipPlacementTypes, int32_t, OutOfFinger, CenterOfScreen)

namespace TooltipTypeExtensions {
// Being constexpr, it needs no table: a single type goes to the middle of the screen, and new
// types are placed beside the pointer unless they are added here.
constexpr TooltipPlacementTypes GetPlacementType(TooltipTypes type) {
    return type == TooltipTypes::UNUSED_TwoDThumbnail ? TooltipPlacementTypes::CenterOfScreen
                                                      : TooltipPlacementTypes::OutOfFinger;
}
} // namespace TooltipTypeExtensions

class ITooltipManagerSettings : public IManagerSettings {
public:
    virtual float DelayInSeconds() const = 0; // how long a pointer must rest until the tooltip appears
    virtual float FadeInInSeconds() const = 0;
    virtual float FadeOutInSeconds() const = 0;
    virtual platform::Canvas* TooltipCanvas() const = 0;
    // May return null if there is no template for the type; ShowView throws in that case.
    virtual platform::SceneObject* GetTemplate(TooltipTypes type) const = 0;
};

// Takes the templates of tooltips from the mapping "tooltips".
class TooltipManagerSettings final : public ManagerSettingsBase<ITooltipManagerSettings> {
public:
    explicit TooltipManagerSettings(platform::Ref<platform::Canvas> canvas);
    ~TooltipManagerSettings() override;

    float DelayInSeconds() const override { return 0.1f; }
    float FadeInInSeconds() const override { return 0.1f; }
    float FadeOutInSeconds() const override { return 0.1f; }
    platform::Canvas* TooltipCanvas() const override { return canvas_; }
    platform::SceneObject* GetTemplate(TooltipTypes type) const override;
    static void AddMappings(platform::Content& content); // lets --check-content check them, too

private:
    // Defined in the source file, which keeps the mapping's header out of this one.
    struct Templates;

    platform::Ref<platform::Canvas> canvas_;
    // Mutable because GetTemplate is const but fills it at the first request.
    mutable std::unique_ptr<Templates> templates_;
};

// Shows the tooltip of the object below a pointer.
class TooltipManager final : public ManagerBase<ITooltipManager>, public IBackKeyCallbacks {
public:
    TooltipManager();
    ~TooltipManager() override;

    void PointerMoved(ITooltipable& tooltipable, const platform::PointerEvent& event) override;
    void PointerEntered(ITooltipable& tooltipable, const platform::PointerEvent& event) override;
    void PointerExited(ITooltipable& tooltipable, const platform::PointerEvent& event) override;
    void Remove(ITooltipable& tooltipable) override;
    // Turns false as soon as hiding begins, while the view may still fade out.
    bool IsShown() const override { return tooltipLastShown_ != nullptr; }
    BackKeyHandlerResults OnBackKeyPressed() override;

    // Must not be called before the injection, which sets the pointer.
    ITooltipManagerSettings& Settings() const { return *settings_; }

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    // True for the followed pointer, or for any pointer if none is followed.
    bool Considers(const platform::PointerEvent& event) const;
    void HideShown();
    // Hides the tooltip and also forgets the pending object and the pointer, whereas HideShown
    // leaves those two alone.
    void Clear();
    void OnUpdate();

    ITooltipManagerSettings* settings_ = nullptr;
    platform::Vector2 position_;                   // of the pointer at the last change
    ITooltipable* tooltipableToBeShown_ = nullptr; // under the pointer
    // Not owned, like the pointer above. It equals tooltipableToBeShown_ while the tooltip of the
    // object under the pointer is shown.
    ITooltipable* tooltipableLastShown_ = nullptr;
    // Set and reset together with tooltipableLastShown_.
    std::shared_ptr<ITooltip> tooltipLastShown_;
    std::optional<double> lastChange_; // none: nothing is pending
    // Empty while no pointer is followed.
    std::optional<int> currentPointerId_;
};

} // namespace kt7
