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

// Base of the HUDs for places in which the player swims: habitats and the arena.
class DivingHud : public Hud {
public:
    platform::Ref<VirtualStickUIControl> VirtualStickMove;
    platform::Ref<VirtualStickFingerPlacementUI> VirtualStickMoveFingerPlacement;

    ~DivingHud() override;
    static void Describe(platform::Fields<DivingHud>& fields);

protected:
    bool IsNewPlace();
    // Connects an on-screen joystick with its logic, which `stickOf` returns. If `isNew` is false, only moves the
    // joystick to where the player's options put it, since a finger may be on it.
    void ConfigureStick(bool isNew, VirtualStickUIControl& stick, VirtualStickFingerPlacementUI& area,
                        VirtualStick* (*stickOf)(ContainerBase& place));
    IMainMission* Mission(); // the running mission, or null
    // Opens the window that ends the mission if `isOver` is true and no window is open. Call it in each frame.
    void EndMissionIf(bool isOver);

private:
    std::weak_ptr<ContainerBase> steered_;
};

class HabitatHud : public DivingHud {
public:
    platform::Ref<VirtualStickUIControl> VirtualStickView;
    platform::Ref<VirtualStickFingerPlacementUI> VirtualStickViewFingerPlacement;
    platform::Ref<platform::RectTransform> VirtualStickLeftFingerPlacement, VirtualStickRightFingerPlacement;
    platform::Ref<DynamicThumbnailHabitatMapUIV2> DynamicThumbnailHabitatMap;
    platform::Ref<VirtualStickActionUIControl> Action; // catches, or takes the photo
    platform::Ref<TextReplacementV2> ActionName;
    platform::Ref<platform::RectTransform> RTCrosshair;
    platform::Ref<platform::SceneObject> Corners, Ring; // around the crosshair: Ring for catching, else Corners
    platform::Ref<platform::Image> Progress;
    platform::Ref<TextReplacementV2> StayClose; // advice while the player tries to catch a creature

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
    // Shows the phrase with this id in the text StayClose; an empty id hides the text.
    void Say(std::string_view phrase);

    Aims aim_ = Aims::None;
    double aimsSince_ = 0; // seconds since start-up
    std::string_view said_;
    std::shared_ptr<OperationWithMethodAndPermission<>> action_;
    std::unique_ptr<AllowedInputObjectBlocking> mapBlocker_; // keeps touches on the map from moving a joystick there
};

} // namespace kt7
