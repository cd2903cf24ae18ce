/*
 * Turns a purchase into signed JSON text and back. Sign signs the bytes of the text with Ed25519,
 * and Read verifies these same bytes before it parses them, so even an added space makes a receipt
 * invalid. Both functions must use the same member names.
 */
#include "services/purchases/Receipt.h"

#include "platform/content/Json.h"

#include <memory>
#include <openssl/evp.h>
#include <stdexcept>

namespace kt7 {
namespace {

using KeyHandle = std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)>;
using Digest = std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)>;

// Ed25519 signatures have this fixed length in bytes.
constexpr size_t SignatureLength = 64;

const uint8_t* BytesOf(const std::string& text) { return reinterpret_cast<const uint8_t*>(text.data()); }

bool IsSigned(const SignedReceipt& receipt, const Receipt::Key& key) {
    const KeyHandle used(EVP_PKEY_new_raw_public_key(EVP_PKEY_ED25519, nullptr, key.data(), key.size()),
                         &EVP_PKEY_free);
    const Digest digest(EVP_MD_CTX_new(), &EVP_MD_CTX_free);
    // The digest type stays null because Ed25519 brings its own hash. Success is exactly 1; a
    // wrong signature gives 0, and other errors may give negative values, which a plain truth test
    // would accept.
    return used && digest && EVP_DigestVerifyInit(digest.get(), nullptr, nullptr, nullptr, used.get()) == 1 &&
           EVP_DigestVerify(digest.get(), receipt.Signature.data(), receipt.Signature.size(), BytesOf(receipt.Text),
                            receipt.Text.size()) == 1;
}

// A member that is missing or isn't text gives an empty string. Read therefore accepts a signed
// receipt without a transaction id, and its caller must check for that.
std::string TextIn(const platform::Json& values, std::string_view name) {
    const platform::Json* const member = values.Find(name);
    const std::string* const text = member ? member->AsText() : nullptr;
    return text ? *text : "";
}

} // namespace

const Receipt::Key& Receipt::KeyOfBuild() {
    static constexpr Key key = {
#include STORE_KEY_FILE
    };
    return key;
}

std::optional<Receipt> Receipt::Read(const SignedReceipt& receipt, const Key& key) {
    if (!IsSigned(receipt, key)) return std::nullopt;
    try {
        const platform::Json values = platform::Json::Parse(receipt.Text);
        const auto state = platform::EnumFromName<ReceiptStates>(TextIn(values, "state"));
        // Unlike the other two members, the state is required: a missing or unknown name rejects
        // the receipt.
        if (!state) return std::nullopt;
        return Receipt{TextIn(values, "product"), TextIn(values, "transaction"), *state};
    } catch (const std::runtime_error&) {
        return std::nullopt;
    }
}

SignedReceipt Receipt::Sign(const Key& secret) const {
    using platform::Json;
    SignedReceipt receipt{
        Json(Json::Object{{"product", ProductId}, {"transaction", TransactionId}, {"state", platform::EnumName(State)}})
            .Text(),
        Bytes(SignatureLength)};
    const KeyHandle used(EVP_PKEY_new_raw_private_key(EVP_PKEY_ED25519, nullptr, secret.data(), secret.size()),
                         &EVP_PKEY_free);
    const Digest digest(EVP_MD_CTX_new(), &EVP_MD_CTX_free);
    // Goes in as the size of the buffer and comes out as the number of bytes written.
    size_t length = receipt.Signature.size();
    if (!used || !digest || EVP_DigestSignInit(digest.get(), nullptr, nullptr, nullptr, used.get()) != 1 ||
        EVP_DigestSign(digest.get(), receipt.Signature.data(), &length, BytesOf(receipt.Text), receipt.Text.size()) !=
            1)
        throw std::runtime_error("the receipt can't be signed");
    return receipt;
}

} // namespace kt7
