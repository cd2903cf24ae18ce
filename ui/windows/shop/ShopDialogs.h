#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/shop/ShopRecords.h"

#include <vector>

namespace kt7 {

class ButtonReplacementV2;
class ModalWindowPopupCommonUIV2;
class ShopSimpleIAPV2;
class TextReplacementV2;

// Sells one product, or offers up to three packs of a currency.
class ModalWindowShopSimpleV2UI final : public ModalWindowUI<ShopSimpleWindow> {
public:
    ~ModalWindowShopSimpleV2UI() override;

    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<TextReplacementV2> TextMessage;
    std::vector<platform::Ref<ShopSimpleIAPV2>> IAP;
    platform::Ref<ButtonReplacementV2> ButtonMore, ButtonExchange;

    void OnFrame() override;
    static void Describe(platform::Fields<ModalWindowShopSimpleV2UI>& fields);

protected:
    void Configure() override;

private:
    using PackPtr = std::shared_ptr<IShopPurchaseEncapsulation>;

    bool CanExchange() const;
    void ShowPacks();
    void ShowPack(size_t index);
    void Buy(const PackPtr& pack);

    std::vector<PackPtr> onSale_; // the pack at each index while it is on sale, else null
};

// Thanks for a purchase and shows what the player has received.
class ModalWindowShopPaidOutV2UI final : public ModalWindowUI<PaidOutWindow> {
public:
    ~ModalWindowShopPaidOutV2UI() override;

    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<TextReplacementV2> TextPaidOut, TextMessage;
    platform::Ref<ShopSimpleIAPV2> IAP;
    platform::Ref<ButtonReplacementV2> ButtonOkay, ButtonMore;
    static void Describe(platform::Fields<ModalWindowShopPaidOutV2UI>& fields);

protected:
    void Configure() override;
};

} // namespace kt7
