/*
 * Turns pattern names into 64-bit ids. A few fixed names have constants, and the others are hashed
 * and remembered. Content may hold a name or the number itself, which is what Write produces.
 */
#include "engine/fish/textures/PatternId.h"

#include "core/helpers/HashHelper.h"
#include "core/texts/Utf16.h"

#include <array>
#include <map>
#include <string>

namespace Shoalcore {
namespace {

// Combines parts of a text's SHA-256 digest into 64 bits.
int64_t GetLongHashCode(std::string_view text) {
    if (text.empty()) return 0;
    std::vector<uint8_t> bytes;
    for (const char16_t unit : kt7::ToUtf16(text)) {
        // The low byte goes first, so "A" is hashed as the bytes 0x41, 0x00. Another order would
        // change the computed ids.
        bytes.push_back(static_cast<uint8_t>(unit & 0xff));
        bytes.push_back(static_cast<uint8_t>(unit >> 8));
    }
    const std::vector<uint8_t> digest = kt7::HashHelper::ComputeSha256(bytes);
    uint64_t code = 0;
    // Bytes 16 to 23 of the digest are left out. Ids already stored as numbers match their names
    // only while this choice stays the same.
    for (const size_t start : {0, 8, 24})
        for (size_t i = 0; i < 8; ++i) code ^= static_cast<uint64_t>(digest[start + i]) << (8 * i);
    return static_cast<int64_t>(code);
}

} // namespace

PatternId PatternId::Of(std::string_view name) {
    static const std::array<std::pair<std::string_view, PatternId>, 8> fixed{{
        {"solid", DefaultPatternIndex},
        {"line", GillPatternIndex},
        {"scales1.r", SpecialScale1PatternIndexR},
        {"scales1.g", SpecialScale1PatternIndexG},
        {"scales1.b", SpecialScale1PatternIndexB},
        {"scales2.r", SpecialScale2PatternIndexR},
        {"scales2.g", SpecialScale2PatternIndexG},
        {"scales2.b", SpecialScale2PatternIndexB},
    }};
    // Must precede hashing: the scale names need the ids 0 to 5, which PatternManager uses as
    // indexes.
    for (const auto& [known, id] : fixed)
        if (known == name) return id;
    // Remembers the ids, since a species uses few names, but each of them often.
    static thread_local std::map<std::string, PatternId, std::less<>> computed;
    // Each thread has its own map, so no lock is needed.
    auto found = computed.find(name);
    if (found == computed.end()) found = computed.emplace(name, PatternId{GetLongHashCode(name)}).first;
    return found->second;
}

} // namespace Shoalcore

void platform::FieldKind<Shoalcore::PatternId>::Read(const Json& json, Shoalcore::PatternId& value,
                                                     FieldReader& reader) {
    if (json.AsWhole()) {
        value.value = *json.AsWhole();
        return;
    }
    std::string name;
    FieldKind<std::string>::Read(json, name, reader);
    value = Shoalcore::PatternId::Of(name);
}
