#include "services/backend/MaskedKey.h"

#include "core/results/Failures.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>

namespace kt7 {

static const uint8_t* BytesOf(std::string_view text) { return reinterpret_cast<const uint8_t*>(text.data()); }

MaskedKey::MaskedKey(std::string_view key) : mask_(key.size()), masked_(key.begin(), key.end()) {
    if (RAND_bytes(mask_.data(), static_cast<int>(mask_.size())) != 1) throw SecurityException("no random bytes");
    for (size_t i = 0; i < masked_.size(); ++i) masked_[i] ^= mask_[i];
}
MaskedKey::~MaskedKey() { OPENSSL_cleanse(mask_.data(), mask_.size()); }

std::string MaskedKey::Sign(std::string_view text) const {
    Bytes key = masked_;
    for (size_t i = 0; i < key.size(); ++i) key[i] ^= mask_[i];
    std::string digest(32, '\0');
    unsigned length = 0;
    const bool isSigned = HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()), BytesOf(text), text.size(),
                               reinterpret_cast<uint8_t*>(digest.data()), &length);
    OPENSSL_cleanse(key.data(), key.size());
    if (!isSigned) throw SecurityException("a request can't be signed");
    return ToBase64(digest);
}

bool MaskedKey::Fits(std::string_view text, std::string_view signature) const {
    const std::string own = Sign(text);
    return own.size() == signature.size() && CRYPTO_memcmp(own.data(), signature.data(), own.size()) == 0;
}

std::string ToBase64(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(static_cast<size_t>(
        EVP_EncodeBlock(reinterpret_cast<uint8_t*>(text.data()), BytesOf(bytes), static_cast<int>(bytes.size()))));
    return text;
}

std::string FromBase64(std::string_view text) {
    std::string bytes(text.size() / 4 * 3, '\0');
    const int length =
        EVP_DecodeBlock(reinterpret_cast<uint8_t*>(bytes.data()), BytesOf(text), static_cast<int>(text.size()));
    if (length < 0 || text.size() % 4 != 0) throw ArgumentException("this is no base64");
    const size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    bytes.resize(static_cast<size_t>(length) - padding);
    return bytes;
}

std::string Sha256(std::string_view bytes) {
    std::string digest(32, '\0');
    unsigned length = 0;
    if (EVP_Digest(bytes.data(), bytes.size(), reinterpret_cast<uint8_t*>(digest.data()), &length, EVP_sha256(),
                   nullptr) != 1)
        throw SecurityException("no digest");
    return digest;
}

} // namespace kt7
