#pragma once

#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "core/components/ComponentExtensionBase.h"
#include "core/enums/IconTypesV2.h"
#include "platform/base/NamedEnum.h"
#include "platform/scene/Ref.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/RectTransform.h"
#include "ui/input/AllowedInputObjects.h"

#include <memory>
#include <optional>

namespace kt7 {

class ButtonReplacementV2;
class GameGlobalSettings;
class GameGlobalSettingsPositionableUIData;
class IScreenManager;

PLATFORM_ENUM(VirtualStickActionCallbacksTypes, int32_t, Habitat, MiniGame)

// What the action button beside the joysticks shows and does.
struct VirtualStickActionCallbacks {
    using Types = VirtualStickActionCallbacksTypes;

    Types Type = Types::Habitat;
    OperationWithMethodAndPermission<>::Pointer Operation = {};
    IconTypesV2 IconTypeV2 = IconTypesV2::None;
    Func<bool> FuncDetermineIfInputHandled = {};                      // only used while the player sets up the controls
    platform::Ref<platform::RectTransform> OuterBoundsSetupOnly = {}; // the area in which the player can place it
};

// The action button beside the joysticks, which catches a creature or takes a photo.
class VirtualStickActionUI : public ComponentExtensionBase {
public:
    static constexpr float MinScale = 0.75f, MaxScale = 1.5f;

    platform::Ref<ButtonReplacementV2> ButtonV2;
    platform::Ref<platform::CanvasGroup> CanvasGroupTransparency;

    void Reconfigure(const VirtualStickActionCallbacks& callbacks);
    void Free();

    // Puts the lower right corner of `rect` at `position`, a fraction of the screen's size. Keeps the left and upper
    // edges inside the screen.
    static void SetProportionalPosition(IScreenManager& screenManager, platform::RectTransform& rect,
                                        platform::Vector2 position);

protected:
    void DestroyInternal() override { Free(); }

    virtual std::unique_ptr<AllowedInputObjectBase> CreateAllowedObject() = 0;
    virtual void OnPositionChanged(platform::Vector2 position) {}
    virtual void OnSizeChanged(float size);
    void OnTransparencyBetween0And1Changed(float transparency);

    platform::RectTransform& RT();
    const VirtualStickActionCallbacks& Callbacks() const { return callbacks_; }
    GameGlobalSettingsPositionableUIData& Place(VirtualStickActionCallbacksTypes type);

private:
    void OnScreenChanged(); // the position depends on the screen's size
    GameGlobalSettings& Options();
    IObservableObject<float>& Transparency(VirtualStickActionCallbacksTypes type);

    VirtualStickActionCallbacks callbacks_;
    std::unique_ptr<AllowedInputObjectBase> allowedObject_;
    platform::Vector2 originalSize_;                        // of the template; zero until it was read
    std::optional<VirtualStickActionCallbacksTypes> heard_; // the type whose options are observed
};

// The action button during a dive. Outside the tutorial, touches on it reach neither the joysticks nor the scene.
class VirtualStickActionUIControl final : public VirtualStickActionUI {
public:
    static void Describe(platform::Fields<VirtualStickActionUIControl>& fields);

protected:
    std::unique_ptr<AllowedInputObjectBase> CreateAllowedObject() override;
    void OnPositionChanged(platform::Vector2 position) override;
};

// The action button in the window for setting up the controls, where the player drags it by its handle.
class VirtualStickActionUISetup final : public VirtualStickActionUI {
public:
    platform::Ref<platform::RectTransform> RTHandle;
    static void Describe(platform::Fields<VirtualStickActionUISetup>& fields);

protected:
    std::unique_ptr<AllowedInputObjectBase> CreateAllowedObject() override;
    void OnPositionChanged(platform::Vector2 position) override;
    void OnSizeChanged(float size) override;

private:
    void StorePlace(); // in the player's options
};

} // namespace kt7
