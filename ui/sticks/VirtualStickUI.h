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

// What a stick's views are configured with. Each function may be missing.
struct VirtualStickCallbacks {
    platform::Ref<platform::RectTransform> OuterBoundsSetupOnly = {}; // none: the stick steers
    Func<bool> FuncDetermineIfInputHandled = {};
    Func<VirtualStick*> FuncVirtualStick = {};
    Func<bool> FuncDetermineSticky = {}; // whether it stays where it is
};

// The part that steering and setting up share: size, place and transparency follow the player's options. It keeps what
// it listens to, so it can be freed or configured anew at any time.
class VirtualStickUI : public ComponentExtensionBase {
public:
    static constexpr float TransparencyNotInUse = 0.1f, MinTransparency = 0.1f, MaxTransparency = 1;
    static constexpr float MinScale = 0.75f, MaxScale = 1.5f;

    void Reconfigure(const VirtualStickCallbacks& callbacks);
    void Free();
    void PutInPlace(); // as the options say, which is a part of the screen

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
    platform::Vector2 originalSize_;         // of the template; zero until it was read
    std::optional<VirtualStickTypes> heard_; // whose options are listened to
};

class VirtualStickUIControl final : public VirtualStickUI {
public:
    platform::Ref<platform::RectTransform> UIToConsiderForInput;
    platform::Ref<ImageReplacementV2> OuterV2, InnerV2;           // ring, and the sign on the knob
    platform::Ref<platform::CanvasGroup> CanvasGroupTransparency; // what only shows while it is held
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

// Brings a free stick to the finger that lands in its area, and remembers the place. A pinned stick stays: the finger
// must land on it.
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
