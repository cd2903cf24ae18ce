#include "core/texts/LocalizedString.h"

#include "core/managers/IInjectionManager.h"
#include "core/results/Failures.h"
#include "core/texts/ILocalisationManager.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "core/texts/StringHelper.h"

#include <functional>

namespace kt7 {

LocalizedStringContext::LocalizedStringContext(const IInjectionManager& injectionManager)
    : localisationManager_(injectionManager.Get<ILocalisationManager>()) {}

LocalizedString::LocalizedString(std::string key, LocalizedStringContext context)
    : context_(context), key_(std::move(key)) {}

LocalizedString::LocalizedString(std::string key, LocalizedStringContext context,
                                 std::vector<LocalisationFormattingParameter> parametersFirstConsideringAmount)
    : context_(context), key_(std::move(key)), parameters_(std::move(parametersFirstConsideringAmount)) {}

LocalizedString::~LocalizedString() = default;

std::string LocalizedString::Value() const {
    ILocalisationManager* manager = context_.LocalisationManager();
    if (!manager) throw InvalidOperationException("a localised text was read without a localisation manager");
    return StringHelper::UnescapeLinebreak(parameters_.empty() ? manager->GetLocalizedString(key_)
                                                               : manager->GetLocalizedString(key_, parameters_));
}

bool LocalizedString::Equals(const IString& other) const {
    const auto* localized = dynamic_cast<const LocalizedString*>(&other);
    return localized && key_ == localized->key_ && (key_.empty() || Value() == localized->Value());
}

std::size_t LocalizedString::HashCode() const { return std::hash<std::string>()(key_); }

} // namespace kt7
