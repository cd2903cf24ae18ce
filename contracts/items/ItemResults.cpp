#include "contracts/creatures/BreedResults.h"
#include "contracts/creatures/CrossWithResults.h"
#include "contracts/creatures/InstantGrowResults.h"
#include "contracts/creatures/PersonalizeResults.h"
#include "contracts/creatures/PostalDelivery.h"
#include "contracts/items/LockStates.h"
#include "contracts/items/RecolorResults.h"
#include "contracts/texts/ErrorTexts.h"
#include "contracts/texts/ILidManager.h"

namespace kt7 {

bool BreedResultExtensions::TreatAsSuccessInUI(BreedResults result) {
    switch (result) {
    case BreedResults::ErrorUnknown:
    case BreedResults::ErrorNull:
    case BreedResults::ErrorInsufficientLevel:
    case BreedResults::ErrorCurrentlyNotAllowed:
    case BreedResults::ErrorNotSupported: return false;
    default: return platform::IsDefined(result);
    }
}

std::shared_ptr<const IString> BreedResultExtensions::GetErrorString(BreedResults result, const IUIContext& uiContext) {
    using enum BreedResults;
    static constexpr ErrorTexts<BreedResults> texts(
        {{Success, nullptr},
         {ErrorUnknown, &ILidManager::ErrorUnknown},
         {ErrorNull, &ILidManager::ErrorNull},
         {ErrorInsufficientFunds, &ILidManager::ErrorInsuffiencienFunds},
         {ErrorNoNurseryCapacity, &ILidManager::ErrorNoCapacity},
         {ErrorInsufficientLevel, &ILidManager::ErrorInsuffiencienLevel},
         {ErrorCurrentlyNotAllowed, &ILidManager::ErrorCurrentlyNotAllowed},
         {ErrorNotSupported, &ILidManager::ErrorNotSupported},
         {ErrorNoMateFound, &ILidManager::ErrorNoMateFound},
         {ErrorNoSuitableNurseryFound, &ILidManager::ErrorNoSuitableNurseryFound},
         {ErrorNoNurseryAtAll, &ILidManager::ErrorNoNurseryAtAllFound},
         {ErrorNoSaltwaterNurseryAtAllHasSpaceForNewOne, &ILidManager::ErrorNoSaltwaterNurseryAtAll},
         {ErrorNoFreshwaterNurseryAtAllHasSpaceForNewOne, &ILidManager::ErrorNoFreshwaterNurseryAtAll},
         {ErrorNoSuitableNurseryFoundHasSpaceForNewOne, &ILidManager::ErrorUnknown},
         {ErrorNoSuitableNurseryFoundCanApplySkills, &ILidManager::ErrorUnknown},
         {ErrorNoJellyNurseryAtAllHasSpaceForNewOne, &ILidManager::ErrorNoJellywaterNurseryAtAll}});
    return ErrorText(texts, result, uiContext);
}

std::shared_ptr<const IString> InstantGrowResultExtensions::GetErrorString(InstantGrowResults result,
                                                                           const IUIContext& uiContext) {
    using enum InstantGrowResults;
    static constexpr ErrorTexts<InstantGrowResults> texts(
        {{Success, nullptr},
         {ErrorUnknown, &ILidManager::ErrorUnknown},
         {ErrorNull, &ILidManager::ErrorNull},
         {ErrorInsufficientFunds, &ILidManager::ErrorInsuffiencienFunds},
         {ErrorInsufficientLevel, &ILidManager::ErrorInsuffiencienLevel},
         {ErrorCurrentlyNotAllowed, &ILidManager::ErrorCurrentlyNotAllowed},
         {ErrorNotSupported, &ILidManager::ErrorNotSupported},
         {ErrorLocked, &ILidManager::ErrorLocked}});
    return ErrorText(texts, result, uiContext);
}

std::shared_ptr<const IString> PostalDeliveryResultExtensions::GetErrorString(PostalDeliveryResults result,
                                                                              const IUIContext& uiContext) {
    using enum PostalDeliveryResults;
    static constexpr ErrorTexts<PostalDeliveryResults> texts(
        {{Success, nullptr},
         {ErrorUnknown, &ILidManager::ErrorUnknown},
         {ErrorNull, &ILidManager::ErrorNull},
         {ErrorInsufficientFunds, &ILidManager::ErrorInsuffiencienFunds},
         {ErrorAlreadyDelivered, &ILidManager::ErrorAlreadyDone},
         {ErrorUnsupported, &ILidManager::ErrorNotSupported}});
    return ErrorText(texts, result, uiContext);
}

std::shared_ptr<const IString> CrossWithResultExtensions::GetErrorString(CrossWithResults result,
                                                                         const IUIContext& uiContext) {
    using enum CrossWithResults;
    static constexpr ErrorTexts<CrossWithResults> texts(
        {{Success, nullptr},
         {ErrorUnknown, &ILidManager::ErrorUnknown},
         {ErrorNull, &ILidManager::ErrorNull},
         {ErrorPureParentsNeeded, &ILidManager::ErrorPureParentNeeded},
         {ErrorDifferentParentsNeeded, &ILidManager::ErrorDifferentParentsNeeded},
         {ErrorNotSupported, &ILidManager::ErrorNotSupported},
         {ErrorInsufficientLevel, &ILidManager::ErrorInsuffiencienLevel}});
    return ErrorText(texts, result, uiContext);
}

std::shared_ptr<const IString> LockResultExtensions::GetErrorString(LockResults result, const IUIContext& uiContext) {
    using enum LockResults;
    static constexpr ErrorTexts<LockResults> texts({{Success, nullptr},
                                                    {ErrorNotSupported, &ILidManager::ErrorNotSupported},
                                                    {ErrorUnknown, &ILidManager::ErrorUnknown}});
    return ErrorText(texts, result, uiContext);
}

std::shared_ptr<const IString> PersonalizeResultExtensions::GetErrorString(PersonalizeResults result,
                                                                           const IUIContext& uiContext) {
    using enum PersonalizeResults;
    static constexpr ErrorTexts<PersonalizeResults> texts(
        {{Success, nullptr},
         {ErrorUnknown, &ILidManager::ErrorUnknown},
         {ErrorNull, &ILidManager::ErrorNull},
         {ErrorInsufficientFunds, &ILidManager::ErrorInsuffiencienFunds},
         {ErrorNotSupported, &ILidManager::ErrorNotSupported},
         {ErrorMaximumReached, &ILidManager::ErrorOutsideRange},
         {ErrorCurrentlyNotAllowed, &ILidManager::ErrorCurrentlyNotAllowed},
         {ErrorLocked, &ILidManager::ErrorLocked}});
    return ErrorText(texts, result, uiContext);
}

std::shared_ptr<const IString> RecolorResultExtensions::GetErrorString(RecolorResults result,
                                                                       const IUIContext& uiContext) {
    using enum RecolorResults;
    static constexpr ErrorTexts<RecolorResults> texts({{Success, nullptr},
                                                       {ErrorUnknown, &ILidManager::ErrorUnknown},
                                                       {ErrorNull, &ILidManager::ErrorNull},
                                                       {ErrorAlreadyDone, &ILidManager::ErrorAlreadyDone},
                                                       {ErrorNotSupported, &ILidManager::ErrorNotSupported},
                                                       {ErrorInsufficientFunds, &ILidManager::ErrorInsuffiencienFunds},
                                                       {ErrorLocked, &ILidManager::ErrorLocked}});
    return ErrorText(texts, result, uiContext);
}

} // namespace kt7
