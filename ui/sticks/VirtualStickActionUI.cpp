/*
 * Shows the action button beside the joysticks at the size, place and opacity that the player's
 * options hold for its type, habitat or mini game. Reconfigure registers an input object and
 * listens to these options and to the screen's properties; Free undoes this. A new size or screen
 * leads through OnScreenChanged to OnPositionChanged, which places the button anew from the stored
 * fraction. In the setup view the path also runs backwards: HandleInput drags the button within
 * its bounds, and StorePlace turns the result into a fraction for the options.
 */
#include "ui/sticks/VirtualStickActionUI.h"

#include "contracts/settings/IGlobalSettingsManager.h"
#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/RectTransformExtensions.h"
#include "game/settings/GameGlobalSettings.h"
#include "platform/content/ComponentFields.h"
#include "ui/sticks/VirtualStickUI.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"

#include <algorithm>

namespace kt7 {

using platform::RectTransform, platform::Vector2;

namespace {

// Takes touches on the handle but moves moved_, which can be a different rectangle. onDragged_
// runs after a move, not at the start of a touch.
class HandleInput final : public AllowedInputObjectBase {
public:
    HandleInput(platform::Ref<platform::RectTransform> handle, const IUIContext& ui, Func<bool> isInputHandled,
                platform::Ref<platform::RectTransform> moved, platform::Ref<platform::RectTransform> bounds,
                Action<> onDragged)
        : AllowedInputObjectBase(std::move(handle), ui, std::move(isInputHandled)),
          moved_(std::move(moved)),
          bounds_(std::move(bounds)),
          onDragged_(std::move(onDragged)) {}

    IInputHandlerHandleOneDownMovementResults
    HandleOneDownMovement(const OneDownMovementInfoWithDelta& movement) override {
        if (movement.IsStart) {
            start_ = {moved_->Position().x, moved_->Position().y};
        } else {
            // Counts from the place at the start instead of adding up deltas, so that cutting at
            // the bounds leaves no lasting offset: with start_ at x 500 and a finger that went
            // from 100 to 160, x is 560 before the bounds apply.
            const Vector2 now = start_ + movement.ScreenPositionNow - movement.ScreenPositionStart;
            RectTransformExtensions::SetPositionIntoBounds(
                *moved_, {now.x, now.y, 0}, bounds_.Get(),
                UIContext().ScreenManager()->ScreenProperties().Get()->ScreenScale(), true, true);
            onDragged_();
        }
        return IInputHandlerHandleOneDownMovementResults::HandledByUI;
    }

private:
    platform::Ref<platform::RectTransform> moved_, bounds_;
    const Action<> onDragged_;
    Vector2 start_;
};

} // namespace

RectTransform& VirtualStickActionUI::RT() { return dynamic_cast<RectTransform&>(Owner().Transform()); }
GameGlobalSettings& VirtualStickActionUI::Options() { return UIContext()->GlobalSettingsManager()->GlobalSettings(); }

GameGlobalSettingsPositionableUIData& VirtualStickActionUI::Place(VirtualStickActionCallbacksTypes type) {
    return type == VirtualStickActionCallbacksTypes::Habitat ? Options().Habitats().Action()
                                                             : Options().MiniGames().Action();
}
IObservableObject<float>& VirtualStickActionUI::Transparency(VirtualStickActionCallbacksTypes type) {
    return type == VirtualStickActionCallbacksTypes::Habitat ? Options().Habitats().TransparencyBetween0And1()
                                                             : Options().MiniGames().TransparencyBetween0And1();
}

void VirtualStickActionUI::Reconfigure(const VirtualStickActionCallbacks& callbacks) {
    // Must come first, while heard_ still tells whose options to stop observing.
    Free();
    callbacks_ = callbacks;
    // Comes after callbacks_ is set, because the setup view reads its bounds and functions from
    // Callbacks() here.
    allowedObject_ = CreateAllowedObject();
    if (allowedObject_) allowedObject_->Register();
    // Must be set before the listeners are added: OnSizeChanged ends in OnScreenChanged, which
    // does nothing while heard_ is empty.
    heard_ = callbacks.Type;
    Place(*heard_).SizeBetween0And1().Listen(Action<float>(Bind<&VirtualStickActionUI::OnSizeChanged>(this)), true);
    Place(*heard_).PositionBetweenMinus1And2().Listen(
        Action<Vector2>(Bind<&VirtualStickActionUI::OnPositionChanged>(this)), true);
    Transparency(*heard_).Listen(Action<float>(Bind<&VirtualStickActionUI::OnTransparencyBetween0And1Changed>(this)),
                                 true);
    UIContext()->ScreenManager()->ScreenProperties().Listen(
        Action<>(Bind<&VirtualStickActionUI::OnScreenChanged>(this)), false);
    if (ButtonV2 && callbacks.Operation)
        ButtonV2->Reconfigure(ButtonReplacementV2Callbacks(
            *UIContext(), callbacks.IconTypeV2, callbacks.Operation->AsButtonEncapsulationV2Callbacks(*UIContext())));
}

void VirtualStickActionUI::Free() {
    allowedObject_.reset();
    // With heard_ emptied, a second call, such as DestroyInternal after an explicit Free, returns
    // below instead of unlistening twice.
    const auto heard = std::exchange(heard_, std::nullopt);
    if (!heard || !UIContext() || !UIContext()->GlobalSettingsManager()) return;
    // Each Unlisten names the same method and object as its Listen in Reconfigure. A listener
    // added there needs its counterpart here.
    Place(*heard).SizeBetween0And1().Unlisten(Action<float>(Bind<&VirtualStickActionUI::OnSizeChanged>(this)));
    Place(*heard).PositionBetweenMinus1And2().Unlisten(
        Action<Vector2>(Bind<&VirtualStickActionUI::OnPositionChanged>(this)));
    Transparency(*heard).Unlisten(Action<float>(Bind<&VirtualStickActionUI::OnTransparencyBetween0And1Changed>(this)));
    UIContext()->ScreenManager()->ScreenProperties().Unlisten(
        Action<>(Bind<&VirtualStickActionUI::OnScreenChanged>(this)));
}

void VirtualStickActionUI::OnScreenChanged() {
    if (heard_) OnPositionChanged(Place(*heard_).PositionBetweenMinus1And2().Get());
}

void VirtualStickActionUI::SetProportionalPosition(IScreenManager& screenManager, RectTransform& rect,
                                                   Vector2 position) {
    const IScreenProperties& screen = *screenManager.ScreenProperties().Get();
    const Vector2 full(screen.FullSize()), scale = screen.ScreenScale(), size = rect.Size() * scale;
    // The right edge stays at least one width from the screen's left, and the lower edge at least
    // one height below its top. On a screen of 1920 x 1080 with a button of 200 x 200 after
    // scaling, the position (0.05, 0.9) asks for (96, 972) and gives (200, 880).
    RectTransformExtensions::SetLowerRightInScreenCoordinates(
        rect, {std::max(position.x * full.x, size.x), std::min(position.y * full.y, full.y - size.y)}, scale);
}

void VirtualStickActionUI::OnSizeChanged(float size) {
    // Read once, as the factor must apply to the template's size and not to an already scaled one:
    // a width of 200 becomes 150 for size 0, 225 for 0.5 and 300 for 1.
    if (originalSize_ == Vector2()) originalSize_ = RT().SizeDelta();
    RT().SetSizeDelta(originalSize_ * (MinScale + (MaxScale - MinScale) * size));
    OnScreenChanged(); // keeps the lower right corner in place
}

void VirtualStickActionUI::OnTransparencyBetween0And1Changed(float transparency) {
    // No stick is passed, so the button doesn't fade for lack of use; the option's 0 to 1 becomes
    // an alpha of 0.1 to 1.
    if (CanvasGroupTransparency)
        CanvasGroupTransparency->SetAlpha(VirtualStickUI::ComputeTransparency(transparency, nullptr));
}

void VirtualStickActionUIControl::Describe(platform::Fields<VirtualStickActionUIControl>& fields) {
    fields("ButtonV2", &VirtualStickActionUIControl::ButtonV2);
    fields("CanvasGroupTransparency", &VirtualStickActionUIControl::CanvasGroupTransparency);
}

std::unique_ptr<AllowedInputObjectBase> VirtualStickActionUIControl::CreateAllowedObject() {
    return std::make_unique<AllowedInputObjectBlocking>(&RT(), *UIContext());
}

void VirtualStickActionUIControl::OnPositionChanged(Vector2 position) {
    SetProportionalPosition(*UIContext()->ScreenManager(), RT(), position);
}

void VirtualStickActionUISetup::Describe(platform::Fields<VirtualStickActionUISetup>& fields) {
    fields("ButtonV2", &VirtualStickActionUISetup::ButtonV2);
    fields("CanvasGroupTransparency", &VirtualStickActionUISetup::CanvasGroupTransparency);
    fields("RTHandle", &VirtualStickActionUISetup::RTHandle);
}

std::unique_ptr<AllowedInputObjectBase> VirtualStickActionUISetup::CreateAllowedObject() {
    return std::make_unique<HandleInput>(RTHandle, *UIContext(), Callbacks().FuncDetermineIfInputHandled, &RT(),
                                         Callbacks().OuterBoundsSetupOnly,
                                         Bind<&VirtualStickActionUISetup::StorePlace>(this));
}

void VirtualStickActionUISetup::OnPositionChanged(Vector2 position) {
    SetProportionalPosition(*UIContext()->ScreenManager(), RT(), position);
}

void VirtualStickActionUISetup::StorePlace() {
    const IScreenProperties& screen = *UIContext()->ScreenManager()->ScreenProperties().Get();
    const Vector2 full(screen.FullSize());
    // Reverses SetProportionalPosition: a corner at (1440, 270) on 1920 x 1080 is stored as (0.75,
    // 0.25).
    const Vector2 corner = RectTransformExtensions::GetLowerRightInScreenCoordinates(RT(), screen.ScreenScale());
    Place(Callbacks().Type).SetPositionBetweenMinus1And2({corner.x / full.x, corner.y / full.y});
}

void VirtualStickActionUISetup::OnSizeChanged(float size) {
    VirtualStickActionUI::OnSizeChanged(size);
    // Taken after the base class has resized and placed the button, so a difference below means
    // that the bounds, not the options, decided the place.
    const platform::Vector3 wanted = RT().Position();
    RectTransformExtensions::SetPositionIntoBounds(
        RT(), wanted, Callbacks().OuterBoundsSetupOnly.Get(),
        UIContext()->ScreenManager()->ScreenProperties().Get()->ScreenScale(), true, true);
    // Dives know no bounds, so they need the new place. While the window still moves, its bounds are elsewhere.
    const Func<bool>& isInUse = Callbacks().FuncDetermineIfInputHandled;
    if (RT().Position() != wanted && isInUse && isInUse()) StorePlace();
}

} // namespace kt7
