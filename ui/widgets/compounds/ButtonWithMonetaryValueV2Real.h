#pragma once

#include "contracts/widgets/ButtonEncapsulationV2Callbacks.h"
#include "core/components/ComponentExtensionBase.h"
#include "core/enums/GradientStylesV2.h"
#include "core/enums/IconTypesV2.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>
#include <optional>

namespace kt7 {

class ButtonReplacementV2;
class IAdManager;
class IParticleManagerIEmitOperation;
class IString;
enum class IAdManagerRewardedAdTypes : int32_t;

PLATFORM_ENUM(ButtonWithMonetaryValueV2RealOperationDirection, int32_t, Spend, Sell, Earn)
// The icon beside the price
PLATFORM_ENUM(ButtonWithMonetaryValueV2RealOperationTypes, int32_t, Basket, Play, Delete, Plus, DeliverNow, Random,
              Breed, Grow, None)
// Standard: the style of the button depends on the kind of value. Special: the button names the operation (`text2` of
// Reconfigure), above the price if there is one. Hud: the button keeps its style.
PLATFORM_ENUM(ButtonWithMonetaryValueV2RealMainStyles, int32_t, Standard, Special, Hud)

// A button that shows the price or the reward of its operation. GetGradientStyle chooses its colour.
class ButtonWithMonetaryValueV2Real final : public ComponentExtensionBase {
public:
    using OperationDirection = ButtonWithMonetaryValueV2RealOperationDirection;
    using OperationTypes = ButtonWithMonetaryValueV2RealOperationTypes;
    using MainStyles = ButtonWithMonetaryValueV2RealMainStyles;

    platform::Ref<ButtonReplacementV2> Button;
    ButtonWithMonetaryValueV2RealMainStyles MainStyle = MainStyles::Standard;

    void Reconfigure(const ButtonEncapsulationV2Callbacks& callbacks, const SimpleMonetaryValueStructBased& value,
                     ButtonWithMonetaryValueV2RealOperationDirection direction,
                     ButtonWithMonetaryValueV2RealOperationTypes type, std::shared_ptr<const IString> text2 = {});
    // For operations that the player pays for by watching an advert. The button counts down until he may watch one.
    void Reconfigure(const std::shared_ptr<OperationWithMethodAndPermission<>>& watch, IAdManagerRewardedAdTypes adType,
                     ButtonWithMonetaryValueV2RealOperationTypes type);

    // Let coins or diamonds fly from the button to the money display. Nothing calls EmitMonetaryValue so far.
    bool EmitMonetaryValueNow(const SimpleMonetaryValueStructBased& value);
    bool EmitMonetaryValue(const std::shared_ptr<IParticleManagerIEmitOperation>& operation);

    void SetEnabled(bool enabled);
    void SetHighlighted(bool highlighted);

    static IconTypesV2 GetIcon1(ButtonWithMonetaryValueV2RealOperationTypes type);
    static std::optional<GradientStylesV2> GetGradientStyle(ButtonWithMonetaryValueV2RealOperationDirection direction,
                                                            const SimpleMonetaryValueStructBased& value);
    static std::shared_ptr<const IString> AdjustText(ButtonWithMonetaryValueV2RealOperationDirection direction,
                                                     const std::string& text);

    static void Describe(platform::Fields<ButtonWithMonetaryValueV2Real>& fields);

protected:
    void DestroyInternal() override;

private:
    void Show(const ButtonEncapsulationV2Callbacks& callbacks, const SimpleMonetaryValueStructBased& value,
              OperationDirection direction, OperationTypes type, std::shared_ptr<const IString> text2,
              std::optional<IAdManagerRewardedAdTypes> adType);
    void ConfigureButton(bool specialEffect);
    void Unlisten();
    void OnAdvertsChanged();

    ButtonEncapsulationV2Callbacks callbacks_;
    std::optional<IAdManagerRewardedAdTypes> adType_; // set while it listens to the AdManager
    bool hides_ = false;                              // hidden, as there are no adverts to pay with
    IconTypesV2 icon1_ = IconTypesV2::None, currency_ = IconTypesV2::None;
    std::shared_ptr<const IString> text_, text2_;
};

} // namespace kt7
