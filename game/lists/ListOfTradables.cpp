#include "game/lists/ListOfTradables.h"

#include "core/money/MonetaryValueClassBased.h"

namespace kt7 {

SellAllTotal::SellAllTotal() = default;
SellAllTotal::~SellAllTotal() = default;

void SellAllTotal::Add(const SimpleMonetaryValueStructBased& price, int gamePoints) {
    price_ = MonetaryValueClassBased::AddOrCreate(price_, price).Value();
    gamePoints_ += gamePoints;
}

SimpleMonetaryValueStructBased SellAllTotal::Price() const {
    return price_ ? SimpleMonetaryValueStructBased(*price_) : SimpleMonetaryValueStructBased::Free();
}

} // namespace kt7
