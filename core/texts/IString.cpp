#include "core/texts/IString.h"

#include <functional>

namespace kt7 {

IString::~IString() = default;

const std::shared_ptr<const IString>& DirectString::Empty() {
    static const std::shared_ptr<const IString> empty = std::make_shared<DirectString>();
    return empty;
}

bool DirectString::Equals(const IString& other) const {
    const auto* const direct = dynamic_cast<const DirectString*>(&other);
    return direct && direct->value_ == value_;
}

std::size_t DirectString::HashCode() const { return std::hash<std::string>()(value_); }

std::shared_ptr<const IString> AsDirectString(std::string text) {
    return text.empty() ? DirectString::Empty() : std::make_shared<DirectString>(std::move(text));
}

} // namespace kt7
