#pragma once

#include "contracts/widgets/VirtualStick.h"
#include "core/callbacks/Action.h"
#include "core/components/ComponentExtensionBase.h"
#include "platform/scene/Ref.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/RectTransform.h"
#include "ui/input/AllowedInputObjects.h"

#include <memory>
#include <optional>

namespace kt7 {

class GameGlobalSettings;
class ImageReplacementV2;

// Configures the views of an on-screen joystick. Each function may be empty.
struct VirtualStickCallbacks {
    // Only set while the player sets up the controls: the area in which he can place the joystick.
    platform::Ref<platform::RectTransform> OuterBoundsSetupOnly = {};
    Func<bool> FuncDetermineIfInputHandled = {};
    Func<VirtualStick*> FuncVirtualStick = {};
    Func<bool> FuncDetermineSticky = {}; // whether the joystick stays in place instead of moving to the finger
};

// Base of the joystick's views: one for dives and the mini game, the other for setting up the controls.
class VirtualStickUI : public ComponentExtensionBase {
public:
    // Despite the name, all values of "transparency" are opacities: 1 is opaque.
    static constexpr float TransparencyNotInUse = 0.1f, MinTransparency = 0.1f, MaxTransparency = 1;
    static constexpr float MinScale = 0.75f, MaxScale = 1.5f;

    void Reconfigure(const VirtualStickCallbacks& callbacks);
    void Free();
    void PutInPlace(); // to the position in the player's options

    AllowedInputObjectBase* AllowedInputObjectUseWisely() const { return allowedObject_.get(); }
    static float ComputeTransparency(float transparency, VirtualStick* stickOrNull);

protected:
    void DestroyInternal() override { Free(); }

    virtual std::unique_ptr<AllowedInputObjectBase> CreateAllowedObject() { return nullptr; }
    virtual void OnStickKnown(VirtualStickTypes type) {}
    virtual void OnStickPositionChanged(platform::Vector2 position) {}
    virtual void OnTransparencyBetween0And1Changed(float transparency) = 0;
    virtual void OnStickSizeChanged(float size);

    platform::RectTransform& RT();
    VirtualStick* Stick() const { return callbacks_.FuncVirtualStick ? callbacks_.FuncVirtualStick() : nullptr; }
    GameGlobalSettings& Options();
    const VirtualStickCallbacks& Callbacks() const { return callbacks_; }

private:
    void ListenToOptions();

    VirtualStickCallbacks callbacks_;
    std::unique_ptr<AllowedInputObjectBase> allowedObject_;
    platform::Vector2 originalSize_;         // size in the template; zero until it was read
    std::optional<VirtualStickTypes> heard_; // the joystick whose options are observed
};

class VirtualStickUIControl final : public VirtualStickUI {
public:
    platform::Ref<platform::RectTransform> UIToConsiderForInput;
    platform::Ref<ImageReplacementV2> OuterV2, InnerV2;           // the ring, and the icon on the knob
    platform::Ref<platform::CanvasGroup> CanvasGroupTransparency; // nearly invisible unless a finger is on it
    platform::Ref<platform::CanvasGroup> CanvasGroupAlways;

    void OnFrame() override;
    static void Describe(platform::Fields<VirtualStickUIControl>& fields);

protected:
    std::unique_ptr<AllowedInputObjectBase> CreateAllowedObject() override;
    void OnStickKnown(VirtualStickTypes type) override;
    void OnStickPositionChanged(platform::Vector2 position) override;
    void OnTransparencyBetween0And1Changed(float transparency) override;
};

class VirtualStickUISetup final : public VirtualStickUI {
public:
    platform::Ref<platform::CanvasGroup> CanvasGroupTransparency;
    static void Describe(platform::Fields<VirtualStickUISetup>& fields);

protected:
    void OnTransparencyBetween0And1Changed(float transparency) override;
    void OnStickSizeChanged(float size) override;
};

// Moves a joystick to the finger that touches its area, and saves the position in the options. If FuncDetermineSticky
// returns true, the joystick stays in place, and the finger must touch the joystick itself.
class VirtualStickFingerPlacementUI final : public ComponentExtensionBase {
public:
    platform::Ref<platform::RectTransform> UIToConsiderForInput;
    platform::Ref<VirtualStickUIControl> UIVirtualStick;

    void Reconfigure(const VirtualStickCallbacks& callbacks);
    void Free() { allowedObject_.reset(); }
    static void Describe(platform::Fields<VirtualStickFingerPlacementUI>& fields);

protected:
    void DestroyInternal() override { Free(); }

private:
    std::unique_ptr<AllowedInputObjectBase> allowedObject_;
};

} // namespace kt7
