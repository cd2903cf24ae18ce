#include "core/helpers/HashHelper.h"

#include "core/results/Failures.h"

#include <openssl/evp.h>

namespace kt7::HashHelper {

std::vector<uint8_t> Compute(std::span<const uint8_t> bytesIn, HashTypes hashType) {
    const EVP_MD* digest = hashType == HashTypes::SHA256 ? EVP_sha256()
                           : hashType == HashTypes::MD5  ? EVP_md5()
                                                         : EVP_sha1();
    std::vector<uint8_t> out(static_cast<size_t>(EVP_MD_get_size(digest)));
    if (!EVP_Digest(bytesIn.data(), bytesIn.size(), out.data(), nullptr, digest, nullptr))
        throw NotSupportedException("this system has no such digest");
    return out;
}

std::string ComputeSum(std::string_view strToEncrypt, HashTypes hashType) {
    static constexpr char digits[] = "0123456789abcdef";
    std::string text;
    for (const uint8_t byte :
         Compute(std::as_bytes(std::span(strToEncrypt)).empty()
                     ? std::span<const uint8_t>()
                     : std::span(reinterpret_cast<const uint8_t*>(strToEncrypt.data()), strToEncrypt.size()),
                 hashType)) {
        text += digits[byte >> 4];
        text += digits[byte & 15];
    }
    return text;
}

} // namespace kt7::HashHelper
