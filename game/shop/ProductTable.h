#pragma once

#include "contracts/game/IBubblesBank.h"
#include "contracts/lists/ShopMarkers.h"
#include "contracts/screen/TemplateV2Types.h"
#include "contracts/services/IIAPManager.h"
#include "core/enums/Currencies.h"

#include <optional>
#include <span>

namespace kt7 {

// Ids of the phrases; none may be absent.
struct ProductTexts {
    const char* Name;
    const char* Description;
    const char* DescriptionDelivered;
    const char* Info = nullptr;
};

// A part of a pack of several goods.
struct ProductPart {
    IIAPManagerProducts Product;
    int Halves; // how much of it
};

// One product for real money.
struct ProductRow {
    IIAPManagerProducts Product;
    const char* Id;              // our own
    const char* GooglePlayId;    // without what all begin with
    const char* AppleAppStoreId; // the same
    int Cents;                   // dollars, until the store tells its price
    int Rank;                    // in the shop
    TemplateV2Types Picture;
    const ProductTexts* Texts;
    Currencies Currency = {}; // one of these two
    int Amount = 0;
    std::span<const ProductPart> Parts = {};

    ShopMarkers Shelf() const;
    // Of the bubbles bank: its level.
    std::optional<IBubblesBankLevels> BankLevel() const;
};

namespace ProductTable {

std::span<const ProductRow> Rows(); // by IIAPManagerProducts
const ProductRow& RowOf(IIAPManagerProducts product);
IIAPManagerProducts ProductOf(IBubblesBankLevels level);

// Those with a cheaper twin, which is the product after them.
std::span<const IIAPManagerProducts> WithTwin();
bool IsTwin(IIAPManagerProducts product);

} // namespace ProductTable

} // namespace kt7
