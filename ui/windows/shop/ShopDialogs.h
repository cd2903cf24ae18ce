#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/shop/ShopRecords.h"

#include <vector>

namespace kt7 {

class ButtonReplacementV2;
class ModalWindowPopupCommonUIV2;
class ShopSimpleIAPV2;
class TextReplacementV2;

// One pack with its description, or up to three that make up for a missing amount: the first one is the largest, and
// the one that covers it is lit up.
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

    void ShowPacks();
    void ShowPack(size_t index);
    void Buy(const PackPtr& pack);

    std::vector<PackPtr> onSale_; // by place; none after the end
};

// "Thank you!" for a purchase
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
