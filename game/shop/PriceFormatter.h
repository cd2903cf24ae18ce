#pragma once

#include <string>

namespace kt7 {

struct RealPrice;

// Formats a price for a language: "7,99 €" for "de-DE".
namespace PriceFormatter {
std::string FormatPrice(RealPrice price, const std::string& currencyCode, const std::string& language);
}

} // namespace kt7
