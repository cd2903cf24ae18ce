#pragma once

#include "contracts/game/IBubblesBank.h"
#include "contracts/lists/ShopMarkers.h"
#include "contracts/screen/TemplateV2Types.h"
#include "contracts/services/IIAPManager.h"
#include "core/enums/Currencies.h"

#include <optional>
#include <span>

namespace kt7 {

// Keys of the phrases. Only Info may be null.
struct ProductTexts {
    const char* Name;
    const char* Description;
    const char* DescriptionDelivered;
    const char* Info = nullptr;
};

struct ProductPart {
    IIAPManagerProducts Product;
    int Halves; // 1: half of the product's amount, 2: all of it
};

// A row of the table of products: a product that is sold for real money.
struct ProductRow {
    IIAPManagerProducts Product;
    const char* Id;              // the game's own identifier
    const char* GooglePlayId;    // without the prefix that all of them share
    const char* AppleAppStoreId; // without the prefix that all of them share
    int Cents;                   // price in US cents, until the store reports its own
    int Rank;                    // order in the shop
    TemplateV2Types Picture;
    const ProductTexts* Texts;
    Currencies Currency = {}; // for products with one kind of good; packs have Parts instead
    int Amount = 0;
    std::span<const ProductPart> Parts = {};

    ShopMarkers Shelf() const;
    // The level of the bubbles bank that this product pays out; none for other products.
    std::optional<IBubblesBankLevels> BankLevel() const;
};

namespace ProductTable {

std::span<const ProductRow> Rows(); // index: IIAPManagerProducts
const ProductRow& RowOf(IIAPManagerProducts product);
IIAPManagerProducts ProductOf(IBubblesBankLevels level);

// The products that have a discounted version, here called twin. The twin is always the next product in
// IIAPManagerProducts.
std::span<const IIAPManagerProducts> WithTwin();
bool IsTwin(IIAPManagerProducts product);

} // namespace ProductTable

} // namespace kt7
