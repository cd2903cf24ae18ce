#include "contracts/trade/TradeResults.h"

#include "contracts/creatures/BreedResults.h"
#include "contracts/texts/ErrorTexts.h"
#include "contracts/texts/ILidManager.h"

namespace kt7 {

namespace {

template <class From, class To>
To Convert(const platform::EnumTable<From, To>& table, From value) {
    static constexpr To unknown = To::ErrorUnknown;
    return table.Or(value, unknown);
}

} // namespace

BuyResults AddResultExtensions::ToBuyResult(AddResults result) {
    static constexpr platform::EnumTable<AddResults, BuyResults> table(
        {{AddResults::Success, BuyResults::Success},
         {AddResults::ErrorUnknown, BuyResults::ErrorUnknown},
         {AddResults::ErrorNull, BuyResults::ErrorNull},
         {AddResults::ErrorAlreadyAdded, BuyResults::ErrorAlreadyBought},
         {AddResults::ErrorNoCapacity, BuyResults::ErrorNoCapacity},
         {AddResults::ErrorIncompatible, BuyResults::ErrorIncompatible}});
    return Convert(table, result);
}

BreedResults AddResultExtensions::ToBreedResult(AddResults result) {
    static constexpr platform::EnumTable<AddResults, BreedResults> table(
        {{AddResults::Success, BreedResults::Success},
         {AddResults::ErrorUnknown, BreedResults::ErrorUnknown},
         {AddResults::ErrorNull, BreedResults::ErrorNull},
         {AddResults::ErrorAlreadyAdded, BreedResults::ErrorUnknown},
         {AddResults::ErrorNoCapacity, BreedResults::ErrorNoNurseryCapacity},
         {AddResults::ErrorIncompatible, BreedResults::ErrorNoSuitableNurseryFound}});
    return Convert(table, result);
}

BuyResults MoveToResultExtensions::ToBuyResult(MoveToResults result) {
    static constexpr platform::EnumTable<MoveToResults, BuyResults> table(
        {{MoveToResults::Success, BuyResults::Success},
         {MoveToResults::ErrorUnknown, BuyResults::ErrorUnknown},
         {MoveToResults::ErrorNull, BuyResults::ErrorNull},
         {MoveToResults::ErrorMaturityState, BuyResults::ErrorCurrentlyNotAllowed},
         {MoveToResults::ErrorNotSupported, BuyResults::ErrorNotSupported},
         {MoveToResults::ErrorIncompatible, BuyResults::ErrorIncompatible},
         {MoveToResults::ErrorLocked, BuyResults::ErrorUnknown}});
    return Convert(table, result);
}

std::shared_ptr<const IString> AddResultExtensions::GetErrorString(AddResults result, const IUIContext& uiContext) {
    using enum AddResults;
    static constexpr ErrorTexts<AddResults> texts({{Success, nullptr},
                                                   {ErrorUnknown, &ILidManager::ErrorUnknown},
                                                   {ErrorNull, &ILidManager::ErrorNull},
                                                   {ErrorAlreadyAdded, &ILidManager::ErrorAlreadyDone},
                                                   {ErrorNoCapacity, &ILidManager::ErrorNoCapacity},
                                                   {ErrorIncompatible, &ILidManager::ErrorIncompatible}});
    return ErrorText(texts, result, uiContext);
}

std::shared_ptr<const IString> BuyResultExtensions::GetErrorString(BuyResults result, const IUIContext& uiContext) {
    using enum BuyResults;
    static constexpr ErrorTexts<BuyResults> texts({{Success, nullptr},
                                                   {ErrorUnknown, &ILidManager::ErrorUnknown},
                                                   {ErrorNull, &ILidManager::ErrorNull},
                                                   {ErrorAlreadyBought, &ILidManager::ErrorAlreadyDone},
                                                   {ErrorInsufficientFunds, &ILidManager::ErrorInsuffiencienFunds},
                                                   {ErrorNoCapacity, &ILidManager::ErrorNoCapacity},
                                                   {ErrorInsufficientLevel, &ILidManager::ErrorInsuffiencienLevel},
                                                   {ErrorIncompatible, &ILidManager::ErrorIncompatible},
                                                   {ErrorCurrentlyNotAllowed, &ILidManager::ErrorCurrentlyNotAllowed},
                                                   {ErrorNotSupported, &ILidManager::ErrorNotSupported}});
    return ErrorText(texts, result, uiContext);
}

std::shared_ptr<const IString> SellResultExtensions::GetErrorString(SellResults result, const IUIContext& uiContext) {
    using enum SellResults;
    static constexpr ErrorTexts<SellResults> texts({{Success, nullptr},
                                                    {ErrorUnknown, &ILidManager::ErrorUnknown},
                                                    {ErrorNull, &ILidManager::ErrorNull},
                                                    {ErrorNotFound, &ILidManager::ErrorNotFound},
                                                    {ErrorNotSupported, &ILidManager::ErrorNotSupported},
                                                    {ErrorLocked, &ILidManager::ErrorLocked}});
    return ErrorText(texts, result, uiContext);
}

std::shared_ptr<const IString> RemoveResultExtensions::GetErrorString(RemoveResults result,
                                                                      const IUIContext& uiContext) {
    using enum RemoveResults;
    static constexpr ErrorTexts<RemoveResults> texts({{Success, nullptr},
                                                      {ErrorUnknown, &ILidManager::ErrorUnknown},
                                                      {ErrorNull, &ILidManager::ErrorNull},
                                                      {ErrorNotFound, &ILidManager::ErrorNotFound}});
    return ErrorText(texts, result, uiContext);
}

std::shared_ptr<const IString> MoveFromResultExtensions::GetErrorString(MoveFromResults result,
                                                                        const IUIContext& uiContext) {
    using enum MoveFromResults;
    static constexpr ErrorTexts<MoveFromResults> texts({{Success, nullptr},
                                                        {ErrorUnknown, &ILidManager::ErrorUnknown},
                                                        {ErrorNull, &ILidManager::ErrorNull},
                                                        {ErrorBabyCannotBeMoved, &ILidManager::ErrorMaturityState},
                                                        {ErrorNotSupported, &ILidManager::ErrorNotSupported},
                                                        {ErrorIncompatible, &ILidManager::ErrorIncompatible},
                                                        {ErrorLocked, &ILidManager::ErrorLocked},
                                                        {ErrorItemInDelivery, &ILidManager::ErrorNotDelivered}});
    return ErrorText(texts, result, uiContext);
}

std::shared_ptr<const IString> MoveToResultExtensions::GetErrorString(MoveToResults result,
                                                                      const IUIContext& uiContext) {
    using enum MoveToResults;
    static constexpr ErrorTexts<MoveToResults> texts({{Success, nullptr},
                                                      {ErrorUnknown, &ILidManager::ErrorUnknown},
                                                      {ErrorNull, &ILidManager::ErrorNull},
                                                      {ErrorMaturityState, &ILidManager::ErrorMaturityState},
                                                      {ErrorNotSupported, &ILidManager::ErrorNotSupported},
                                                      {ErrorIncompatible, &ILidManager::ErrorIncompatible},
                                                      {ErrorLocked, &ILidManager::ErrorLocked}});
    return ErrorText(texts, result, uiContext);
}

std::shared_ptr<const IString> ChangeVirtualSizeResultExtensions::GetErrorString(ChangeVirtualSizeResults result,
                                                                                 const IUIContext& uiContext) {
    using enum ChangeVirtualSizeResults;
    static constexpr ErrorTexts<ChangeVirtualSizeResults> texts({{Success, nullptr},
                                                                 {ErrorUnknown, &ILidManager::ErrorUnknown},
                                                                 {ErrorBordersReached, &ILidManager::ErrorOutsideRange},
                                                                 {ErrorNotSupported, &ILidManager::ErrorNotSupported},
                                                                 {ErrorLocked, &ILidManager::ErrorLocked}});
    return ErrorText(texts, result, uiContext);
}

} // namespace kt7
