#pragma once

#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/items/TimeWarpOptionSpecification.h"
#include "ui/widgets/compounds/WithUI.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"

#include <memory>
#include <optional>
#include <vector>

// Widgets for what the player can buy or exchange: packs in the shop, time warps, currencies.
namespace kt7 {

class ButtonWithMonetaryValueV2Real;
class ExchangeOptionSpecification;
class ExtendedImageAndTextV2_MonetaryValue;
class ExtendedTextV2;
class IShopPurchaseEncapsulation;
class TemplateV2Inflater;

// Shows a pack that is sold for real money.
class ShopSimpleIAPV2 final : public WithUI {
public:
    platform::Ref<TextReplacementV2> TextTitle, TextInfo, TextDescription, TextSaleOff;
    platform::Ref<ButtonReplacementV2> ButtonPurchase;
    platform::Ref<EffectV2Base> EffectSale;
    platform::Ref<ExtendedTextV2> TextDiscountedTimeLeft;
    platform::Ref<kt7::TemplateV2Inflater> TemplateInflater;
    std::vector<platform::Ref<TextReplacementV2>> TextsMonetary; // the amounts; the first two are in the picture

    // Without `buttonCallbacks`, the button is hidden.
    void Reconfigure(std::shared_ptr<IShopPurchaseEncapsulation> purchase, bool isFlat,
                     const std::optional<ButtonReplacementV2Callbacks>& buttonCallbacks);

    void OnFrame() override;
    static void Describe(platform::Fields<ShopSimpleIAPV2>& fields);

private:
    void UpdateTimeLeft();

    std::shared_ptr<IShopPurchaseEncapsulation> purchase_;
};

// An offer to skip time: for free, for watching an advert or for diamonds.
class TimeWarpOptionV2 final : public ComponentExtensionBase {
public:
    platform::Ref<TextReplacementV2> TextTime, TextFreeLeft;
    platform::Ref<ButtonWithMonetaryValueV2Real> Button;
    platform::Ref<platform::SceneObject> FreeLook; // shown while the player has free time warps

    void Reconfigure(const TimeWarpOptionSpecification& offer, const Action<>& onDone);
    void Reconfigure(const SimpleMonetaryValueStructBased& price, int seconds,
                     const std::shared_ptr<OperationWithMethodAndPermission<>>& operation);
    static void Describe(platform::Fields<TimeWarpOptionV2>& fields);

protected:
    void DestroyInternal() override;

private:
    void ListenForFreeCount(bool listens);
    void OnFreeCountChanged(int32_t count);

    std::optional<TimeWarpOptionSpecification> offer_;
    bool hides_ = false; // hidden, as there are no adverts to pay with
};

// Offers to exchange one currency for another.
class ExchangeOptionV2 final : public ComponentExtensionBase {
public:
    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> Target;
    platform::Ref<ButtonWithMonetaryValueV2Real> Button;

    void Reconfigure(const ExchangeOptionSpecification& offer, const Action<>& onDone);
    void Reconfigure(const SimpleMonetaryValueStructBased& source, const SimpleMonetaryValueStructBased& target,
                     const std::shared_ptr<OperationWithMethodAndPermission<>>& operation);
    static void Describe(platform::Fields<ExchangeOptionV2>& fields);
};

} // namespace kt7
