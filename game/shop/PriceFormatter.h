#pragma once

#include <string>

namespace kt7 {

struct RealPrice;

// Prices as the device's language writes them: "7,99 €" for "de-DE". What it can't write reads "7.99 EUR".
namespace PriceFormatter {
std::string FormatPrice(RealPrice price, const std::string& currencyCode, const std::string& language);
}

} // namespace kt7
