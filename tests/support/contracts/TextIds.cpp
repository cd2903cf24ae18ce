/*
 * Writes a price as its amount, followed on request by the enum name of the currency; the last
 * flag changes nothing.
 */
#include "support/contracts/TextIds.h"

#include "core/money/SimpleMonetaryValueStructBased.h"

namespace tests {

std::string TextIds::GetMonetaryValue(const kt7::SimpleMonetaryValueStructBased& value, bool includeCurrency, bool) {
    const std::string amount = value.Amount.ToString();
    return includeCurrency ? amount + " " + platform::EnumName(value.Currency) : amount;
}

} // namespace tests
