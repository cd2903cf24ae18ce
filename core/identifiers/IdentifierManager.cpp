#include "core/identifiers/IdentifierManager.h"

#include <charconv>
#include <string>

namespace kt7 {

IdentifierManager::~IdentifierManager() = default;

Identifier IdentifierManager::GetNewIdentifier(IdentifierTypes type) {
    return Identifier(std::to_string(counters_.Next(SavedNumber(type))));
}

Identifier IdentifierManager::GetGalleryAquariumId(int32_t gameLevelRequired) {
    return Identifier("AG:" + std::to_string(gameLevelRequired));
}

Identifier IdentifierManager::GetAquascapeInitialAquariumId(int32_t gameLevelRequired) {
    return Identifier("AAI:" + std::to_string(gameLevelRequired));
}

Identifier IdentifierManager::GetAquascapeTargetAquariumId(int32_t gameLevelRequired) {
    return Identifier("AAT:" + std::to_string(gameLevelRequired));
}

void IdentifierManager::MarkAsUsed(IdentifierTypes type, const Identifier& identifier) {
    const std::string& text = identifier.Id();
    uint64_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error == std::errc() && end == text.data() + text.size()) counters_.RaiseAbove(SavedNumber(type), number);
}

} // namespace kt7
