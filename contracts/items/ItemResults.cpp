#include "contracts/items/BreedResults.h"
#include "contracts/items/CrossWithResults.h"
#include "contracts/items/InstantGrowResults.h"
#include "contracts/items/LockStates.h"
#include "contracts/items/PersonalizeResults.h"
#include "contracts/items/PostalDelivery.h"
#include "contracts/items/RecolorResults.h"
#include "contracts/texts/ErrorTexts.h"
#include "contracts/texts/ILidManager.h"

// What the UI says for each result of an action on an item.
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
    static constexpr NamedText texts[] = {nullptr,
                                          &ILidManager::ErrorUnknown,
                                          &ILidManager::ErrorNull,
                                          &ILidManager::ErrorInsuffiencienFunds,
                                          &ILidManager::ErrorNoCapacity,
                                          &ILidManager::ErrorInsuffiencienLevel,
                                          &ILidManager::ErrorCurrentlyNotAllowed,
                                          &ILidManager::ErrorNotSupported,
                                          &ILidManager::ErrorNoMateFound,
                                          &ILidManager::ErrorNoSuitableNurseryFound,
                                          &ILidManager::ErrorNoNurseryAtAllFound,
                                          &ILidManager::ErrorNoSaltwaterNurseryAtAll,
                                          &ILidManager::ErrorNoFreshwaterNurseryAtAll,
                                          &ILidManager::ErrorUnknown,
                                          &ILidManager::ErrorUnknown,
                                          &ILidManager::ErrorNoJellywaterNurseryAtAll};
    return ErrorText(texts, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> InstantGrowResultExtensions::GetErrorString(InstantGrowResults result,
                                                                           const IUIContext& uiContext) {
    static constexpr NamedText texts[] = {nullptr,
                                          &ILidManager::ErrorUnknown,
                                          &ILidManager::ErrorNull,
                                          &ILidManager::ErrorInsuffiencienFunds,
                                          &ILidManager::ErrorInsuffiencienLevel,
                                          &ILidManager::ErrorCurrentlyNotAllowed,
                                          &ILidManager::ErrorNotSupported,
                                          &ILidManager::ErrorLocked};
    return ErrorText(texts, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> PostalDeliveryResultExtensions::GetErrorString(PostalDeliveryResults result,
                                                                              const IUIContext& uiContext) {
    static constexpr NamedText texts[] = {nullptr,
                                          &ILidManager::ErrorUnknown,
                                          &ILidManager::ErrorNull,
                                          &ILidManager::ErrorInsuffiencienFunds,
                                          &ILidManager::ErrorAlreadyDone,
                                          &ILidManager::ErrorNotSupported};
    return ErrorText(texts, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> CrossWithResultExtensions::GetErrorString(CrossWithResults result,
                                                                         const IUIContext& uiContext) {
    static constexpr NamedText texts[] = {nullptr,
                                          &ILidManager::ErrorUnknown,
                                          &ILidManager::ErrorNull,
                                          &ILidManager::ErrorPureParentNeeded,
                                          &ILidManager::ErrorDifferentParentsNeeded,
                                          &ILidManager::ErrorNotSupported,
                                          &ILidManager::ErrorInsuffiencienLevel};
    return ErrorText(texts, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> LockResultExtensions::GetErrorString(LockResults result, const IUIContext& uiContext) {
    static constexpr NamedText texts[] = {nullptr, &ILidManager::ErrorNotSupported, &ILidManager::ErrorUnknown};
    return ErrorText(texts, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> PersonalizeResultExtensions::GetErrorString(PersonalizeResults result,
                                                                           const IUIContext& uiContext) {
    static constexpr NamedText texts[] = {nullptr,
                                          &ILidManager::ErrorUnknown,
                                          &ILidManager::ErrorNull,
                                          &ILidManager::ErrorInsuffiencienFunds,
                                          &ILidManager::ErrorNotSupported,
                                          &ILidManager::ErrorOutsideRange,
                                          &ILidManager::ErrorCurrentlyNotAllowed,
                                          &ILidManager::ErrorLocked};
    return ErrorText(texts, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> RecolorResultExtensions::GetErrorString(RecolorResults result,
                                                                       const IUIContext& uiContext) {
    static constexpr NamedText texts[] = {nullptr,
                                          &ILidManager::ErrorUnknown,
                                          &ILidManager::ErrorNull,
                                          &ILidManager::ErrorAlreadyDone,
                                          &ILidManager::ErrorNotSupported,
                                          &ILidManager::ErrorInsuffiencienFunds,
                                          &ILidManager::ErrorLocked};
    return ErrorText(texts, static_cast<int64_t>(result), uiContext);
}

} // namespace kt7
