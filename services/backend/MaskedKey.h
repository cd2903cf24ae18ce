#pragma once

#include "core/persistence/Bytes.h"

#include <string>
#include <string_view>

namespace kt7 {

// A secret key. In memory it lies masked; signing takes it out and wipes the copy.
class MaskedKey {
public:
    explicit MaskedKey(std::string_view key);
    MaskedKey(MaskedKey&& other) noexcept = default;
    MaskedKey& operator=(MaskedKey&& other) noexcept = default;
    ~MaskedKey();

    // Base64 of the HMAC-SHA256.
    std::string Sign(std::string_view text) const;
    // In constant time.
    bool Fits(std::string_view text, std::string_view signature) const;

private:
    Bytes mask_, masked_;
};

// Throws for what is no base64.
std::string FromBase64(std::string_view text);
std::string ToBase64(std::string_view bytes);
std::string Sha256(std::string_view bytes);

} // namespace kt7
