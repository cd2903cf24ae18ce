#pragma once

#include "core/persistence/Bytes.h"

#include <string>
#include <string_view>

namespace kt7 {

// A secret key. It is masked in memory; Sign unmasks a copy and overwrites it afterwards.
class MaskedKey {
public:
    explicit MaskedKey(std::string_view key);
    MaskedKey(MaskedKey&& other) noexcept = default;
    MaskedKey& operator=(MaskedKey&& other) noexcept = default;
    ~MaskedKey();

    // Returns the text's HMAC-SHA256 in Base64.
    std::string Sign(std::string_view text) const;
    // Whether `signature` equals Sign(text). The time that this takes doesn't tell how much of a wrong signature is
    // right.
    bool Fits(std::string_view text, std::string_view signature) const;

private:
    Bytes mask_, masked_;
};

// Converts from Base64. Throws an ArgumentException if the text isn't valid.
std::string FromBase64(std::string_view text);
std::string ToBase64(std::string_view bytes);
std::string Sha256(std::string_view bytes);

} // namespace kt7
