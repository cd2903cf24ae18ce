#include "core/identifiers/Identifier.h"

#include <charconv>

namespace kt7 {

const std::string& Identifier::Id() const {
    static const std::string empty;
    return id_ ? *id_ : empty;
}

int32_t Identifier::AsNumber() const {
    const std::string& text = Id();
    int32_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? number : 0;
}

} // namespace kt7
