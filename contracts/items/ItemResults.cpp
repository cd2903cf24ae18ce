#include "contracts/items/BreedResults.h"
#include "contracts/items/CrossWithResults.h"
#include "contracts/items/InstantGrowResults.h"
#include "contracts/items/LockStates.h"
#include "contracts/items/PersonalizeResults.h"
#include "contracts/items/PostalDelivery.h"
#include "contracts/items/RecolorResults.h"
#include "contracts/texts/ErrorTexts.h"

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
    static constexpr std::string_view ids[] = {"",
                                               "error.unknown",
                                               "error.null",
                                               "error.insufficientfunds",
                                               "error.nocapacity",
                                               "error.insufficientlevel",
                                               "error.currentlynotallowed",
                                               "error.notsupported",
                                               "error.nomatefound",
                                               "error.nonurseryfound",
                                               "error.nonurseryatallfound",
                                               "error.nosaltwaternurseryfound",
                                               "error.nofreshwaternurseryfound",
                                               "error.unknown",
                                               "error.unknown",
                                               "error.nojellywaternurseryfound"};
    return ErrorText(ids, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> InstantGrowResultExtensions::GetErrorString(InstantGrowResults result,
                                                                           const IUIContext& uiContext) {
    static constexpr std::string_view ids[] = {"",
                                               "error.unknown",
                                               "error.null",
                                               "error.insufficientfunds",
                                               "error.insufficientlevel",
                                               "error.currentlynotallowed",
                                               "error.notsupported",
                                               "error.locked"};
    return ErrorText(ids, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> PostalDeliveryResultExtensions::GetErrorString(PostalDeliveryResults result,
                                                                              const IUIContext& uiContext) {
    static constexpr std::string_view ids[] = {
        "", "error.unknown", "error.null", "error.insufficientfunds", "error.alreadydone", "error.notsupported"};
    return ErrorText(ids, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> CrossWithResultExtensions::GetErrorString(CrossWithResults result,
                                                                         const IUIContext& uiContext) {
    static constexpr std::string_view ids[] = {"",
                                               "error.unknown",
                                               "error.null",
                                               "error.pureparentsneeded",
                                               "error.differentparentsneeded",
                                               "error.notsupported",
                                               "error.insufficientlevel"};
    return ErrorText(ids, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> LockResultExtensions::GetErrorString(LockResults result, const IUIContext& uiContext) {
    static constexpr std::string_view ids[] = {"", "error.notsupported", "error.unknown"};
    return ErrorText(ids, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> PersonalizeResultExtensions::GetErrorString(PersonalizeResults result,
                                                                           const IUIContext& uiContext) {
    static constexpr std::string_view ids[] = {"",
                                               "error.unknown",
                                               "error.null",
                                               "error.insufficientfunds",
                                               "error.notsupported",
                                               "error.outsiderange",
                                               "error.currentlynotallowed",
                                               "error.locked"};
    return ErrorText(ids, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> RecolorResultExtensions::GetErrorString(RecolorResults result,
                                                                       const IUIContext& uiContext) {
    static constexpr std::string_view ids[] = {"",
                                               "error.unknown",
                                               "error.null",
                                               "error.alreadydone",
                                               "error.notsupported",
                                               "error.insufficientfunds",
                                               "error.locked"};
    return ErrorText(ids, static_cast<int64_t>(result), uiContext);
}

} // namespace kt7
