#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/scene/Ref.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"

#include <memory>
#include <optional>

namespace kt7 {

class ContainerBase;
class DynamicThumbnailHabitatMapUIV2;
class HudControl;
class IToggleEncapsulationV2Callbacks;
class VirtualStickActionUIControl;
class VirtualStickFingerPlacementUI;
class VirtualStickUIControl;
enum class GameGlobalSettingsControlPlacings : int32_t;
enum class GameUIModes : int32_t;
template <class... P>
class OperationWithMethodAndPermission;

// The sticks of a diver, each with the half of the screen in which a finger brings it; the map; what he aims with, and
// the button that catches or takes the photo.
class DivingControls final : public ComponentExtensionBase {
public:
    platform::Ref<VirtualStickUIControl> Move, View;
    platform::Ref<VirtualStickFingerPlacementUI> MoveArea, ViewArea;
    platform::Ref<VirtualStickActionUIControl> Action;
    platform::Ref<platform::RectTransform> LeftHalf, RightHalf, Crosshair;
    platform::Ref<platform::CanvasGroup> CrosshairGroup;
    platform::Ref<platform::Image> Progress; // until the creature can be caught
    platform::Ref<DynamicThumbnailHabitatMapUIV2> Map;
    platform::Ref<HudControl> Pause, Catch, Photo, Call;

    // Of the shown container; sticks without a diver take no input.
    void Reconfigure(const std::shared_ptr<ContainerBase>& containerOrNull);

    void OnFrame() override;
    static void Describe(platform::Fields<DivingControls>& fields);

protected:
    void DestroyInternal() override;

private:
    using Operation = OperationWithMethodAndPermission<>;

    void ConfigureSticks();
    void ConfigureModes(bool isFree);
    std::shared_ptr<IToggleEncapsulationV2Callbacks> ToggleOf(GameUIModes mode);
    void OnModeChanged(GameUIModes mode);
    void ListenToPlacing(bool listen);
    void OnPlacingChanged(GameGlobalSettingsControlPlacings placing);
    void CatchNow(), TakePhoto();
    void Leave(); // from the pause window
    void Aim(GameUIModes mode);

    std::weak_ptr<ContainerBase> container_;
    std::shared_ptr<Operation> action_, call_;
    std::optional<GameUIModes> mode_; // for which the action is configured
};

} // namespace kt7
