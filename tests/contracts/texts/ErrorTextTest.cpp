#include "contracts/creatures/BreedResults.h"
#include "contracts/creatures/CreatureTypes.h"
#include "contracts/creatures/CrossWithResults.h"
#include "contracts/creatures/InstantGrowResults.h"
#include "contracts/creatures/PersonalizeResults.h"
#include "contracts/creatures/PostalDelivery.h"
#include "contracts/items/LockStates.h"
#include "contracts/items/RecolorResults.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/water/WaterTypes.h"
#include "support/contracts/StandInUIContext.h"

#include <gtest/gtest.h>

#include <map>

using namespace kt7;

namespace {

// Expects the text of each error code in the enumeration E. Codes of the same name have the same text in all
// enumerations, except for those in `exceptions`.
template <class E, class F>
void ExpectTexts(F getErrorString, const std::map<E, std::string>& exceptions = {}) {
    // Several names share a text on purpose: ErrorAlreadyAdded, ErrorAlreadyBought and
    // ErrorAlreadyDelivered all expect error.alreadydone. A name added here applies to every
    // enumeration that has a code of that name, so a text that suits just one of them belongs into
    // `exceptions`.
    static const std::map<std::string, std::string> byName = {{"Success", ""},
                                                              {"ErrorUnknown", "error.unknown"},
                                                              {"ErrorNull", "error.null"},
                                                              {"ErrorInsufficientFunds", "error.insufficientfunds"},
                                                              {"ErrorInsufficientLevel", "error.insufficientlevel"},
                                                              {"ErrorCurrentlyNotAllowed", "error.currentlynotallowed"},
                                                              {"ErrorNotSupported", "error.notsupported"},
                                                              {"ErrorUnsupported", "error.notsupported"},
                                                              {"ErrorLocked", "error.locked"},
                                                              {"ErrorNotFound", "error.notfound"},
                                                              {"ErrorNoCapacity", "error.nocapacity"},
                                                              {"ErrorNoNurseryCapacity", "error.nocapacity"},
                                                              {"ErrorIncompatible", "error.incompatible"},
                                                              {"ErrorAlreadyDone", "error.alreadydone"},
                                                              {"ErrorAlreadyAdded", "error.alreadydone"},
                                                              {"ErrorAlreadyBought", "error.alreadydone"},
                                                              {"ErrorAlreadyDelivered", "error.alreadydone"},
                                                              {"ErrorMaturityState", "error.maturitystate"},
                                                              {"ErrorBabyCannotBeMoved", "error.maturitystate"},
                                                              {"ErrorMaximumReached", "error.outsiderange"},
                                                              {"ErrorBordersReached", "error.outsiderange"}};
    const tests::StandInUIContext ui;
    for (const E value : platform::EnumValues<E>()) {
        // Exceptions are keyed by value and rules by name, because the same name can stand for
        // different numbers in different enumerations.
        const auto exception = exceptions.find(value);
        const auto rule = byName.find(platform::EnumName(value));
        // This has to be an ASSERT: without an exception or a rule, the next check would
        // dereference the end iterator of `byName`. It leaves only this call of ExpectTexts, so
        // the other enumerations are still checked.
        ASSERT_TRUE(exception != exceptions.end() || rule != byName.end()) << platform::EnumName(value);
        // An exception wins over the rule for the same name.
        EXPECT_EQ(getErrorString(value, ui)->Value(), exception != exceptions.end() ? exception->second : rule->second)
            << platform::EnumName(value);
    }
    // Numbers without a code, above and below the range, must still give a text, for instance when
    // a value was cast from an integer.
    EXPECT_EQ(getErrorString(static_cast<E>(99), ui)->Value(), "error.unknown");
    EXPECT_EQ(getErrorString(static_cast<E>(-1), ui)->Value(), "error.unknown");
}

TEST(ErrorTexts, NameWhatWentWrong) {
    ExpectTexts<AddResults>(AddResultExtensions::GetErrorString);
    ExpectTexts<BuyResults>(BuyResultExtensions::GetErrorString);
    ExpectTexts<SellResults>(SellResultExtensions::GetErrorString);
    ExpectTexts<RemoveResults>(RemoveResultExtensions::GetErrorString);
    // ErrorItemInDelivery has no entry in the shared table, so it has to be given here, or the
    // check stops at that code.
    ExpectTexts<MoveFromResults>(MoveFromResultExtensions::GetErrorString,
                                 {{MoveFromResults::ErrorItemInDelivery, "error.errornotdelivered"}});
    ExpectTexts<MoveToResults>(MoveToResultExtensions::GetErrorString);
    ExpectTexts<ChangeVirtualSizeResults>(ChangeVirtualSizeResultExtensions::GetErrorString);
    ExpectTexts<LockResults>(LockResultExtensions::GetErrorString);
    ExpectTexts<PersonalizeResults>(PersonalizeResultExtensions::GetErrorString);
    ExpectTexts<RecolorResults>(RecolorResultExtensions::GetErrorString);
    ExpectTexts<InstantGrowResults>(InstantGrowResultExtensions::GetErrorString);
    ExpectTexts<PostalDeliveryResults>(PostalDeliveryResultExtensions::GetErrorString);
    ExpectTexts<CrossWithResults>(CrossWithResultExtensions::GetErrorString,
                                  {{CrossWithResults::ErrorPureParentsNeeded, "error.pureparentsneeded"},
                                   {CrossWithResults::ErrorDifferentParentsNeeded, "error.differentparentsneeded"}});
    using Breed = BreedResults;
    // Most of these codes concern nurseries and occur in no shared rule. Two of them expect
    // error.unknown; they still need their entries, as the check demands a decision for every
    // code, even when the text is the general one.
    ExpectTexts<Breed>(BreedResultExtensions::GetErrorString,
                       {{Breed::ErrorNoMateFound, "error.nomatefound"},
                        {Breed::ErrorNoSuitableNurseryFound, "error.nonurseryfound"},
                        {Breed::ErrorNoNurseryAtAll, "error.nonurseryatallfound"},
                        {Breed::ErrorNoSaltwaterNurseryAtAllHasSpaceForNewOne, "error.nosaltwaternurseryfound"},
                        {Breed::ErrorNoFreshwaterNurseryAtAllHasSpaceForNewOne, "error.nofreshwaternurseryfound"},
                        {Breed::ErrorNoSuitableNurseryFoundHasSpaceForNewOne, "error.unknown"},
                        {Breed::ErrorNoSuitableNurseryFoundCanApplySkills, "error.unknown"},
                        {Breed::ErrorNoJellyNurseryAtAllHasSpaceForNewOne, "error.nojellywaternurseryfound"}});
}

TEST(WaterTypes, FreshGoesAheadOfJellyInTexts) {
    const tests::StandInUIContext ui;
    // Takes the set as a plain number, so that a test can pass combinations of bits.
    const auto text = [&](int set) {
        return MultipleWaterTypesExtensions::GetText(static_cast<MultipleWaterTypes>(set), ui)->Value();
    };
    // 6 is 4 + 2. The 4 alone gives the jelly text below, yet together with the 2 the text names
    // fresh water.
    EXPECT_EQ(text(6), "watertype.fresh");
    // 3 is 2 + 1, which reads as any water although the bit for jelly is not set.
    EXPECT_EQ(text(3), "watertype.any");
    EXPECT_EQ(text(4), "watertype.jelly");
    // An empty set has a text of its own.
    EXPECT_EQ(text(0), "general.unknown");
}

} // namespace
