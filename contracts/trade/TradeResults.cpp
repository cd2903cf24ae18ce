#include "contracts/trade/TradeResults.h"

#include "contracts/items/BreedResults.h"
#include "contracts/texts/ErrorTexts.h"
#include "contracts/texts/ILidManager.h"

namespace kt7 {

namespace {

// A value outside the table is an unknown error.
template <class To, class From, size_t N>
To Convert(const To (&table)[N], From value) {
    const auto index = static_cast<int64_t>(value);
    return index >= 0 && index < static_cast<int64_t>(N) ? table[index] : To::ErrorUnknown;
}

} // namespace

BuyResults AddResultExtensions::ToBuyResult(AddResults result) {
    static constexpr BuyResults table[] = {BuyResults::Success,         BuyResults::ErrorUnknown,
                                           BuyResults::ErrorNull,       BuyResults::ErrorAlreadyBought,
                                           BuyResults::ErrorNoCapacity, BuyResults::ErrorIncompatible};
    return Convert(table, result);
}

BreedResults AddResultExtensions::ToBreedResult(AddResults result) {
    static constexpr BreedResults table[] = {
        BreedResults::Success,      BreedResults::ErrorUnknown,           BreedResults::ErrorNull,
        BreedResults::ErrorUnknown, BreedResults::ErrorNoNurseryCapacity, BreedResults::ErrorNoSuitableNurseryFound};
    return Convert(table, result);
}

BuyResults MoveToResultExtensions::ToBuyResult(MoveToResults result) {
    static constexpr BuyResults table[] = {BuyResults::Success,           BuyResults::ErrorUnknown,
                                           BuyResults::ErrorNull,         BuyResults::ErrorCurrentlyNotAllowed,
                                           BuyResults::ErrorNotSupported, BuyResults::ErrorIncompatible};
    return Convert(table, result);
}

std::shared_ptr<const IString> AddResultExtensions::GetErrorString(AddResults result, const IUIContext& uiContext) {
    static constexpr NamedText texts[] = {nullptr,
                                          &ILidManager::ErrorUnknown,
                                          &ILidManager::ErrorNull,
                                          &ILidManager::ErrorAlreadyDone,
                                          &ILidManager::ErrorNoCapacity,
                                          &ILidManager::ErrorIncompatible};
    return ErrorText(texts, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> BuyResultExtensions::GetErrorString(BuyResults result, const IUIContext& uiContext) {
    static constexpr NamedText texts[] = {nullptr,
                                          &ILidManager::ErrorUnknown,
                                          &ILidManager::ErrorNull,
                                          &ILidManager::ErrorAlreadyDone,
                                          &ILidManager::ErrorInsuffiencienFunds,
                                          &ILidManager::ErrorNoCapacity,
                                          &ILidManager::ErrorInsuffiencienLevel,
                                          &ILidManager::ErrorIncompatible,
                                          &ILidManager::ErrorCurrentlyNotAllowed,
                                          &ILidManager::ErrorNotSupported};
    return ErrorText(texts, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> SellResultExtensions::GetErrorString(SellResults result, const IUIContext& uiContext) {
    static constexpr NamedText texts[] = {nullptr,
                                          &ILidManager::ErrorUnknown,
                                          &ILidManager::ErrorNull,
                                          &ILidManager::ErrorNotFound,
                                          &ILidManager::ErrorNotSupported,
                                          &ILidManager::ErrorLocked};
    return ErrorText(texts, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> RemoveResultExtensions::GetErrorString(RemoveResults result,
                                                                      const IUIContext& uiContext) {
    static constexpr NamedText texts[] = {nullptr, &ILidManager::ErrorUnknown, &ILidManager::ErrorNull,
                                          &ILidManager::ErrorNotFound};
    return ErrorText(texts, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> MoveFromResultExtensions::GetErrorString(MoveFromResults result,
                                                                        const IUIContext& uiContext) {
    static constexpr NamedText texts[] = {nullptr,
                                          &ILidManager::ErrorUnknown,
                                          &ILidManager::ErrorNull,
                                          &ILidManager::ErrorMaturityState,
                                          &ILidManager::ErrorNotSupported,
                                          &ILidManager::ErrorIncompatible,
                                          &ILidManager::ErrorLocked,
                                          &ILidManager::ErrorNotDelivered};
    return ErrorText(texts, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> MoveToResultExtensions::GetErrorString(MoveToResults result,
                                                                      const IUIContext& uiContext) {
    static constexpr NamedText texts[] = {nullptr,
                                          &ILidManager::ErrorUnknown,
                                          &ILidManager::ErrorNull,
                                          &ILidManager::ErrorMaturityState,
                                          &ILidManager::ErrorNotSupported,
                                          &ILidManager::ErrorIncompatible,
                                          &ILidManager::ErrorLocked};
    return ErrorText(texts, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> ChangeVirtualSizeResultExtensions::GetErrorString(ChangeVirtualSizeResults result,
                                                                                 const IUIContext& uiContext) {
    static constexpr NamedText texts[] = {nullptr, &ILidManager::ErrorUnknown, &ILidManager::ErrorOutsideRange,
                                          &ILidManager::ErrorNotSupported, &ILidManager::ErrorLocked};
    return ErrorText(texts, static_cast<int64_t>(result), uiContext);
}

} // namespace kt7
