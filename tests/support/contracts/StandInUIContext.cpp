/*
 * Makes each context getter and the back key handler throw as soon as it is called. Code under
 * test that needs one of them stops there, instead of going on with an invented value. The getters
 * return objects rather than pointers, so they couldn't report a lack with null.
 */
#include "support/contracts/StandInUIContext.h"

#include "core/async/DelayedValueContext.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/observables/ObservableObjectBase.h"
#include "core/persistence/content/TextureCompressorContext.h"
#include "core/persistence/files/Folder.h"

#include <stdexcept>

namespace tests {

namespace {

// As [[noreturn]], it can be the whole body of functions that have to return a value.
[[noreturn]] void Missing() { throw std::logic_error("this stand-in has no managers for that"); }

} // namespace

std::string TextIds::GetMonetaryValue(const kt7::SimpleMonetaryValueStructBased& value, bool includeCurrency, bool) {
    const std::string amount = value.Amount.ToString();
    return includeCurrency ? amount + " " + platform::EnumName(value.Currency) : amount;
}

kt7::ObservableObjectBaseContext StandInUIContext::ObservableObjectContext() const { Missing(); }
kt7::DelayedValueContext StandInUIContext::DelayedValueContext() const { Missing(); }
kt7::FolderContext StandInUIContext::FolderContext() const { Missing(); }
kt7::TextureCompressorContext StandInUIContext::TextureCompressorContext() const { Missing(); }
kt7::BackKeyHandlerResults StandInUIContext::OnBackKeyPressedInMainMenu() { Missing(); }

} // namespace tests
