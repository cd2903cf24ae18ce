/*
 * Turns a price into text in the conventions of a language through ICU, and returns a plain form
 * such as "7.99 EUR" whenever ICU can't.
 */
#include "game/shop/PriceFormatter.h"

#include "contracts/services/IIAPManager.h"
#include "core/texts/Utf16.h"

#include <fmt/core.h>
#include <memory>
#include <unicode/unum.h>

namespace kt7 {

std::string PriceFormatter::FormatPrice(RealPrice price, const std::string& currencyCode, const std::string& language) {
    // Fractions of a cent are cut off, not rounded: 79,999 ten-thousandths give 799 cents and
    // "7.99".
    const int64_t cents = price.TenThousandths / 100;
    const std::string plain = fmt::format("{}.{:02}", cents / 100, cents % 100);
    const std::string fallback = fmt::format("{} {}", plain, currencyCode);
    std::u16string currency = ToUtf16(currencyCode);
    // ICU is told below to read exactly three characters of the code.
    if (currency.size() != 3) return fallback;
    UErrorCode error = U_ZERO_ERROR;
    const std::unique_ptr<UNumberFormat, decltype(&unum_close)> format(
        unum_open(UNUM_CURRENCY, nullptr, 0, language.c_str(), nullptr, &error), &unum_close);
    if (U_FAILURE(error)) return fallback;
    unum_setTextAttribute(format.get(), UNUM_CURRENCY_CODE, currency.data(), 3, &error);
    std::u16string text(64, u'\0');
    const int32_t length = unum_formatDecimal(format.get(), plain.data(), static_cast<int32_t>(plain.size()),
                                              text.data(), static_cast<int32_t>(text.size()), nullptr, &error);
    // A text that fills all 64 characters only raises a warning about its missing terminator, so
    // it is kept.
    if (U_FAILURE(error) || length > static_cast<int32_t>(text.size())) return fallback;
    text.resize(static_cast<size_t>(length));
    return FromUtf16(text);
}

} // namespace kt7
