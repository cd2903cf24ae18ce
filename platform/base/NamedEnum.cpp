#include "platform/base/NamedEnum.h"

#include <algorithm>
#include <cstdlib>

namespace platform {
namespace {

std::string_view Trim(std::string_view text) {
    const size_t begin = text.find_first_not_of(" \t\n()");
    if (begin == text.npos) return {};
    return text.substr(begin, text.find_last_not_of(" \t\n()") - begin + 1);
}

} // namespace

EnumNames::EnumNames(const char* declaration) {
    std::string_view rest = declaration;
    int64_t next = 0;
    while (!rest.empty()) {
        const size_t comma = std::min(rest.find(','), rest.size());
        const std::string_view entry = rest.substr(0, comma);
        rest.remove_prefix(std::min(comma + 1, rest.size()));
        const size_t equals = entry.find('=');
        const std::string_view name = Trim(entry.substr(0, equals));
        if (name.empty()) continue; // a comma after the last value
        if (equals != entry.npos) next = Evaluate(entry.substr(equals + 1));
        names_.emplace_back(name);
        values_.push_back(next++);
    }
}

int64_t EnumNames::Evaluate(std::string_view expression) const {
    if (const size_t bar = expression.rfind('|'); bar != expression.npos)
        return Evaluate(expression.substr(0, bar)) | Evaluate(expression.substr(bar + 1));
    if (const size_t shift = expression.rfind("<<"); shift != expression.npos)
        return Evaluate(expression.substr(0, shift)) << Evaluate(expression.substr(shift + 2));
    const std::string text(Trim(expression));
    if (const std::optional<int64_t> named = Value(text)) return *named;
    char* end = nullptr;
    const int64_t value = static_cast<int64_t>(text.starts_with('-') ? std::strtoll(text.c_str(), &end, 0)
                                                                     : std::strtoull(text.c_str(), &end, 0));
    if (end == text.c_str()) std::abort(); // an initialiser of a kind that PLATFORM_ENUM can't read
    return value;
}

std::string_view EnumNames::Name(int64_t value) const {
    // Most enumerations count from 0, so the value is its own position.
    if (value >= 0 && value < static_cast<int64_t>(values_.size()) && values_[static_cast<size_t>(value)] == value)
        return names_[static_cast<size_t>(value)];
    const auto found = std::find(values_.begin(), values_.end(), value);
    return found == values_.end() ? std::string_view() : names_[static_cast<size_t>(found - values_.begin())];
}

std::optional<int64_t> EnumNames::Value(std::string_view name) const {
    const auto found = std::find(names_.begin(), names_.end(), name);
    if (found == names_.end()) return std::nullopt;
    return values_[static_cast<size_t>(found - names_.begin())];
}

} // namespace platform
