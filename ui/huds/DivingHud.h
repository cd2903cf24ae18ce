#pragma once

#include "platform/scene/Ref.h"
#include "platform/ui/RectTransform.h"
#include "ui/huds/Hud.h"

#include <optional>
#include <string_view>

namespace platform {
class Image;
}

namespace kt7 {

class AllowedInputObjectBlocking;
class DynamicThumbnailHabitatMapUIV2;
class Habitat;
class HudButton;
class HudToggle;
class IMainMission;
class TextReplacementV2;
class VirtualStick;
class VirtualStickActionUIControl;
class VirtualStickFingerPlacementUI;
class VirtualStickUIControl;
enum class GameGlobalSettingsControlPlacings : int32_t;
enum class IconTypesV2 : int32_t;

// Under water: a stick for swimming, which comes to the finger in its half of the screen.
class DivingHud : public Hud {
public:
    platform::Ref<VirtualStickUIControl> VirtualStickMove;
    platform::Ref<VirtualStickFingerPlacementUI> VirtualStickMoveFingerPlacement;

    ~DivingHud() override;
    static void Describe(platform::Fields<DivingHud>& fields);

protected:
    bool IsNewPlace();
    // A new place has new sticks. Others stay under the finger, where the player may have put them meanwhile.
    void ConfigureStick(bool isNew, VirtualStickUIControl& stick, VirtualStickFingerPlacementUI& area,
                        VirtualStick* (*stickOf)(ContainerBase& place));
    IMainMission* Mission(); // that is played
    // Once its time is over, or what else ends it. In each frame without a window in front.
    void EndMissionIf(bool isOver);

private:
    std::weak_ptr<ContainerBase> steered_;
};

// In the sea: he looks around with a second stick, finds his way on a map, and aims at something.
class HabitatHud : public DivingHud {
public:
    platform::Ref<VirtualStickUIControl> VirtualStickView;
    platform::Ref<VirtualStickFingerPlacementUI> VirtualStickViewFingerPlacement;
    platform::Ref<platform::RectTransform> VirtualStickLeftFingerPlacement, VirtualStickRightFingerPlacement;
    platform::Ref<DynamicThumbnailHabitatMapUIV2> DynamicThumbnailHabitatMap;
    platform::Ref<VirtualStickActionUIControl> Action; // catches, or takes the photo
    platform::Ref<TextReplacementV2> ActionName;
    platform::Ref<platform::RectTransform> RTCrosshair;
    platform::Ref<platform::SceneObject> Corners, Ring; // of a photo; around what is caught
    platform::Ref<platform::Image> Progress;
    platform::Ref<TextReplacementV2> StayClose; // while a fish swims off before it is caught, or none is there yet

    HabitatHud();
    ~HabitatHud() override;
    void OnFrame() override;
    bool Act() override;
    static void Describe(platform::Fields<HabitatHud>& fields);

protected:
    void AwakeInternal() override;
    void DestroyInternal() override;

    enum class Aims { None, Catch, Photo, MissionPhoto, Clean };

    std::shared_ptr<Habitat> Sea() const;
    void ConfigureSea(const Func<bool>& showHints);
    void AimAt(Aims aim);
    Aims Aim() const { return aim_; }

private:
    void OnPlacingChanged(GameGlobalSettingsControlPlacings placing);
    void CatchNow(), TakePhoto();
    bool CanAct();
    void ShowAim();
    void Say(std::string_view phrase); // by its id; none: nothing

    Aims aim_ = Aims::None;
    double aimsSince_ = 0; // seconds since start-up
    std::string_view said_;
    std::shared_ptr<OperationWithMethodAndPermission<>> action_;
    std::unique_ptr<AllowedInputObjectBlocking> mapBlocker_; // else a stick would come below the map
};

} // namespace kt7
