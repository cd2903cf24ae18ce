/*
 * Shows the on-screen joysticks and turns touches into their movement. The views based on
 * VirtualStickUI observe the player's options for size, position and opacity from Reconfigure
 * until Free. Two input objects share the touches: PlacingInput, made by
 * VirtualStickFingerPlacementUI, starts the joystick and may store a new position under the
 * finger, which the observing view then takes on. After that, SteeringInput sends the deflection
 * to the VirtualStick, and OnFrame reads the stick's direction back to draw the knob. The
 * VirtualStick is fetched through FuncVirtualStick at each use and may be null.
 */
#include "ui/sticks/VirtualStickUI.h"

#include "contracts/screen/ITutorialManager.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/RectTransformExtensions.h"
#include "game/settings/GameGlobalSettings.h"
#include "platform/content/ComponentFields.h"
#include "ui/sticks/StickPlacing.h"
#include "ui/widgets/base/ImageReplacementV2.h"

#include <algorithm>

namespace kt7 {

using platform::RectTransform, platform::Vector2;
using OneResults = IInputHandlerHandleOneDownMovementResults;

namespace {

// Base of the two input objects of a joystick. PlacingInput handles a touch until the joystick is in use, then
// SteeringInput takes over.
class StickInput : public AllowedInputObjectBase {
public:
    StickInput(platform::Ref<platform::RectTransform> rect, const IUIContext& ui,
               const VirtualStickCallbacks& callbacks, bool whileInUse)
        : AllowedInputObjectBase(std::move(rect), ui, callbacks.FuncDetermineIfInputHandled),
          callbacks_(callbacks),
          whileInUse_(whileInUse) {}

    // PlacingInput and SteeringInput compare the same state with opposite flags, so they don't
    // both claim a touch on one stick. A stick that is still resetting counts as free, so a new
    // finger can take it over.
    bool HandlesInput() override {
        VirtualStick* const stick = Stick();
        return stick && AllowedInputObjectBase::HandlesInput() &&
               (stick->IsInUse() && !stick->IsResetting()) == whileInUse_;
    }
    // Outside the tutorial both joysticks have the default priority. During it, each type other
    // than HabitatMove gets the priority for rotating.
    int Priority() override {
        VirtualStick* const stick = Stick();
        if (!stick || !UIContext().TutorialManager()->IsTutorialShown()) return PriorityDefault;
        return stick->Type() == VirtualStickTypes::HabitatMove ? PriorityHabitatControlMoveInTutorial
                                                               : PriorityHabitatControlRotateInTutorial;
    }
    bool IgnoreMinFingerMovementNeededTwoFingers() override { return true; }

protected:
    VirtualStick* Stick() const { return callbacks_.FuncVirtualStick ? callbacks_.FuncVirtualStick() : nullptr; }
    const VirtualStickCallbacks callbacks_;

private:
    const bool whileInUse_;
};

class SteeringInput final : public StickInput {
public:
    SteeringInput(platform::Ref<platform::RectTransform> rect, const IUIContext& ui,
                  const VirtualStickCallbacks& callbacks)
        : StickInput(std::move(rect), ui, callbacks, true) {}

    OneResults HandleOneDownMovement(const OneDownMovementInfoWithDelta& movement) override {
        const Vector2 relative = GetRelativePosition(movement.ScreenPositionNow);
        // Maps a place in the rectangle to -1 to 1, with zero in the middle: 0.5 gives 0, 0.75
        // gives 0.5, and 1.2, outside the rectangle, is cut from 1.4 to 1. The axes are cut
        // separately, so a corner gives (1, 1), which is longer than 1.
        const auto deflection = [](float from0To1) { return std::clamp(2 * (from0To1 - 0.5f), -1.0f, 1.0f); };
        if (VirtualStick* const stick = Stick()) stick->MoveTo({deflection(relative.x), deflection(relative.y)});
        return OneResults::HandledByGfx;
    }
};

class PlacingInput final : public StickInput {
public:
    PlacingInput(platform::Ref<platform::RectTransform> area, const IUIContext& ui,
                 const VirtualStickCallbacks& callbacks, platform::Ref<VirtualStickUIControl> view)
        : StickInput(std::move(area), ui, callbacks, false), view_(std::move(view)) {}

    OneResults HandleOneDownMovement(const OneDownMovementInfoWithDelta& movement) override {
        VirtualStick* const stick = Stick();
        // Repeats the state test of HandlesInput, so a movement that arrives after the stick came
        // into use doesn't place it again.
        if (!stick || !view_ || (stick->IsInUse() && !stick->IsResetting())) return OneResults::HandledByUI;
        const bool sticky = callbacks_.FuncDetermineSticky && callbacks_.FuncDetermineSticky();
        // Fetched anew for each movement, as the view owns the object and destroys it in Free and
        // Reconfigure.
        AllowedInputObjectBase* const steering = view_->AllowedInputObjectUseWisely();
        if (sticky) {
            // The start of the touch counts, not where the finger is now. Without a steering
            // object, (-1, -1) fails the test below, and the touch isn't handled here.
            const Vector2 at = steering ? steering->GetRelativePosition(movement.ScreenPositionStart) : Vector2(-1, -1);
            if (at.x < 0 || at.y < 0 || at.x >= 1 || at.y >= 1) return OneResults::NotHandled;
        }
        stick->FirstPlacement();
        // Leaves before the options are written, so the stored position stays as it is.
        if (sticky) return OneResults::HandledByUI;
        GameGlobalSettings& options = UIContext().GlobalSettingsManager()->GlobalSettings();
        const auto& rect = dynamic_cast<const platform::RectTransform&>(view_->Owner().Transform());
        // Only the option is written here; the view follows because it listens to this value.
        VirtualStickExtensions::GetPositionableUIData(stick->Type(), options)
            .SetPositionBetweenMinus1And2(VirtualStickExtensions::GetProportionalPosition(
                stick->Type(), options, *UIContext().ScreenManager(), movement.ScreenPositionNow, rect));
        return OneResults::HandledByUI;
    }

private:
    platform::Ref<VirtualStickUIControl> view_;
};

} // namespace

RectTransform& VirtualStickUI::RT() { return dynamic_cast<RectTransform&>(Owner().Transform()); }
GameGlobalSettings& VirtualStickUI::Options() { return UIContext()->GlobalSettingsManager()->GlobalSettings(); }

// The result is an alpha: 0 gives 0.1, 0.5 gives 0.55 and 1 gives 1, so even the lowest option
// leaves the joystick faintly visible. A null stick skips the test for use, for parts that
// shouldn't fade when idle.
float VirtualStickUI::ComputeTransparency(float transparency, VirtualStick* stickOrNull) {
    if (stickOrNull && !stickOrNull->IsInUse()) return TransparencyNotInUse;
    return MinTransparency + (MaxTransparency - MinTransparency) * transparency;
}

void VirtualStickUI::Reconfigure(const VirtualStickCallbacks& callbacks) {
    Free();
    callbacks_ = callbacks;
    allowedObject_ = CreateAllowedObject();
    if (allowedObject_) allowedObject_->Register();
    ListenToOptions();
}

void VirtualStickUI::ListenToOptions() {
    VirtualStick* const stick = Stick();
    // Without a stick nothing is observed, and heard_ stays empty until the next Reconfigure.
    if (!stick) return;
    heard_ = stick->Type();
    OnStickKnown(*heard_);
    auto& place = VirtualStickExtensions::GetPositionableUIData(*heard_, Options());
    place.SizeBetween0And1().Listen(Action<float>(Bind<&VirtualStickUI::OnStickSizeChanged>(this)), true);
    place.PositionBetweenMinus1And2().Listen(Action<Vector2>(Bind<&VirtualStickUI::OnStickPositionChanged>(this)),
                                             true);
    VirtualStickExtensions::GetTransparencyBetween0And1(*heard_, Options())
        .Listen(Action<float>(Bind<&VirtualStickUI::OnTransparencyBetween0And1Changed>(this)), true);
    UIContext()->ScreenManager()->ScreenProperties().Listen(Action<>(Bind<&VirtualStickUI::PutInPlace>(this)), false);
}

void VirtualStickUI::PutInPlace() {
    if (heard_)
        OnStickPositionChanged(
            VirtualStickExtensions::GetPositionableUIData(*heard_, Options()).PositionBetweenMinus1And2().Get());
}

void VirtualStickUI::Free() {
    allowedObject_.reset();
    // Relies on the remembered type, not on Stick(), which may by now return null or a joystick of
    // another type; the listeners would then stay on the old options.
    const std::optional<VirtualStickTypes> heard = std::exchange(heard_, std::nullopt);
    if (!heard || !UIContext() || !UIContext()->GlobalSettingsManager()) return;
    auto& place = VirtualStickExtensions::GetPositionableUIData(*heard, Options());
    place.SizeBetween0And1().Unlisten(Action<float>(Bind<&VirtualStickUI::OnStickSizeChanged>(this)));
    place.PositionBetweenMinus1And2().Unlisten(Action<Vector2>(Bind<&VirtualStickUI::OnStickPositionChanged>(this)));
    VirtualStickExtensions::GetTransparencyBetween0And1(*heard, Options())
        .Unlisten(Action<float>(Bind<&VirtualStickUI::OnTransparencyBetween0And1Changed>(this)));
    UIContext()->ScreenManager()->ScreenProperties().Unlisten(Action<>(Bind<&VirtualStickUI::PutInPlace>(this)));
}

void VirtualStickUI::OnStickSizeChanged(float size) {
    // Keeps the template's size, because scaling the current one would compound: size 1 applied
    // twice would turn 200 into 300 and then 450.
    if (originalSize_ == Vector2()) originalSize_ = RT().SizeDelta();
    RT().SetSizeDelta(originalSize_ * (MinScale + (MaxScale - MinScale) * size));
    PutInPlace(); // keeps the lower corner in place
}

void VirtualStickUIControl::Describe(platform::Fields<VirtualStickUIControl>& fields) {
    fields("UIToConsiderForInput", &VirtualStickUIControl::UIToConsiderForInput);
    fields("OuterV2", &VirtualStickUIControl::OuterV2);
    fields("InnerV2", &VirtualStickUIControl::InnerV2);
    fields("CanvasGroupTransparency", &VirtualStickUIControl::CanvasGroupTransparency);
    fields("CanvasGroupAlways", &VirtualStickUIControl::CanvasGroupAlways);
}

std::unique_ptr<AllowedInputObjectBase> VirtualStickUIControl::CreateAllowedObject() {
    return std::make_unique<SteeringInput>(UIToConsiderForInput, *UIContext(), Callbacks());
}

// Shows an icon for what the joystick moves.
void VirtualStickUIControl::OnStickKnown(VirtualStickTypes type) {
    if (!InnerV2) return;
    InnerV2->Overwrites.IconType = type == VirtualStickTypes::HabitatMove   ? IconTypesV2::Habitats
                                   : type == VirtualStickTypes::HabitatView ? IconTypesV2::View
                                                                            : IconTypesV2::Piranha;
    InnerV2->ReapplyOverwrites();
}

void VirtualStickUIControl::OnStickPositionChanged(Vector2 position) {
    if (VirtualStick* const stick = Stick())
        VirtualStickExtensions::SetProportionalPosition(stick->Type(), Options(), *UIContext()->ScreenManager(), RT(),
                                                        position);
}

void VirtualStickUIControl::OnTransparencyBetween0And1Changed(float transparency) {
    // The first group drops to 0.1 while the stick is idle; the second follows the option alone.
    if (CanvasGroupTransparency) CanvasGroupTransparency->SetAlpha(ComputeTransparency(transparency, Stick()));
    if (CanvasGroupAlways) CanvasGroupAlways->SetAlpha(ComputeTransparency(transparency, nullptr));
}

void VirtualStickUIControl::OnFrame() {
    VirtualStick* const stick = Stick();
    if (!stick || !OuterV2 || !InnerV2) return;
    const platform::Rect ring = dynamic_cast<RectTransform&>(OuterV2->Owner().Transform()).LocalRect();
    const float radius = (stick->AllowHorizontal() ? ring.width : ring.height) / 2;
    Vector2 offset = stick->Direction() * radius;
    // Keeps the knob's centre within the ring's radius: for a radius of 100, the direction (1, 1)
    // gives (100, 100) with length 141, which is cut to about (71, 71).
    if (offset.Length() > radius) offset = offset.Normalized() * radius;
    // The rectangle's x and y are a corner, so half its size is added to start from the middle.
    InnerV2->Owner().Transform().SetLocalPosition(
        {ring.x + ring.width / 2 + offset.x, ring.y + ring.height / 2 + offset.y, 0});
    // Repeated each frame because the alpha also depends on whether the stick is in use, and the
    // listeners only report changed options.
    OnTransparencyBetween0And1Changed(
        VirtualStickExtensions::GetTransparencyBetween0And1(stick->Type(), Options()).Get());
}

void VirtualStickUISetup::Describe(platform::Fields<VirtualStickUISetup>& fields) {
    fields("CanvasGroupTransparency", &VirtualStickUISetup::CanvasGroupTransparency);
}

void VirtualStickUISetup::OnTransparencyBetween0And1Changed(float transparency) {
    if (CanvasGroupTransparency) CanvasGroupTransparency->SetAlpha(ComputeTransparency(transparency, nullptr));
}

// This class doesn't override OnStickPositionChanged, so the base's PutInPlace leaves the joystick
// where it is; it is only pushed back into its bounds if the new size makes it stick out.
void VirtualStickUISetup::OnStickSizeChanged(float size) {
    VirtualStickUI::OnStickSizeChanged(size);
    RectTransformExtensions::SetPositionIntoBounds(
        RT(), RT().Position(), Callbacks().OuterBoundsSetupOnly.Get(),
        UIContext()->ScreenManager()->ScreenProperties().Get()->ScreenScale(), true, true);
}

void VirtualStickFingerPlacementUI::Describe(platform::Fields<VirtualStickFingerPlacementUI>& fields) {
    fields("UIToConsiderForInput", &VirtualStickFingerPlacementUI::UIToConsiderForInput);
    fields("UIVirtualStick", &VirtualStickFingerPlacementUI::UIVirtualStick);
}

void VirtualStickFingerPlacementUI::Reconfigure(const VirtualStickCallbacks& callbacks) {
    Free();
    allowedObject_ = std::make_unique<PlacingInput>(UIToConsiderForInput, *UIContext(), callbacks, UIVirtualStick);
    allowedObject_->Register();
}

} // namespace kt7
