#include "core/persistence/Framing.h"

#include "core/persistence/PersistableKey.h"
#include "core/results/Failures.h"

#include <openssl/evp.h>
#include <openssl/rand.h>
#include <zlib.h>

#include <algorithm>
#include <limits>
#include <memory>

namespace kt7 {
namespace {

constexpr std::size_t IvLength = 16;
constexpr std::size_t BlockLength = 16;
constexpr int GZipFormat = 15 + 16; // the largest window, with the header and trailer of GZip
constexpr int ZipLevel =
    2; // games are saved between two frames: a fifth of the usual time for a few percent more bytes
constexpr std::size_t MostCompression = 1032; // no deflated byte stands for more

struct Zipper : z_stream {
    explicit Zipper(bool unzips) : z_stream{}, unzips(unzips) {
        const int result = unzips ? inflateInit2(this, GZipFormat)
                                  : deflateInit2(this, ZipLevel, Z_DEFLATED, GZipFormat, 8, Z_DEFAULT_STRATEGY);
        if (result != Z_OK) throw std::bad_alloc();
    }
    ~Zipper() { unzips ? inflateEnd(this) : deflateEnd(this); }
    Zipper(const Zipper&) = delete;
    Zipper& operator=(const Zipper&) = delete;

    // Hands over the input and as much room as there is behind the bytes so far.
    void Give(std::span<const uint8_t> input, Bytes& output, std::size_t used) {
        next_in = const_cast<Bytef*>(input.data());
        avail_in = static_cast<uInt>(input.size());
        next_out = output.data() + used;
        avail_out = static_cast<uInt>(output.size() - used);
    }

    bool unzips;
};

// Appends to the output.
void Zip(std::span<const uint8_t> input, Bytes& output) {
    if (input.size() > MaxUnzippedBytes) throw InvalidPersistedDataException("too large to be loaded again");
    Zipper zipper(false);
    const std::size_t before = output.size();
    output.resize(before + deflateBound(&zipper, static_cast<uLong>(input.size())));
    zipper.Give(input, output, before);
    if (deflate(&zipper, Z_FINISH) != Z_STREAM_END) throw IOException("compression failed");
    output.resize(before + zipper.total_out);
}

Bytes Unzip(std::span<const uint8_t> input) {
    if (input.size() > std::numeric_limits<uInt>::max()) throw InvalidPersistedDataException::Invalid();
    // The trailer tells the size; a false one costs no more memory than the input could fill.
    std::size_t expected = 0;
    for (std::size_t i = 0; i < 4 && input.size() >= 18; ++i) expected = expected << 8 | input[input.size() - 1 - i];
    expected = std::min({expected, input.size() * MostCompression, MaxUnzippedBytes});

    Zipper zipper(true);
    Bytes output(expected + 1);
    zipper.Give(input, output, 0);
    for (;;) {
        const int result = inflate(&zipper, Z_NO_FLUSH);
        if (result == Z_STREAM_END) break; // length and checksum were right
        const bool full = result == Z_OK && zipper.avail_out == 0;
        if (!full || output.size() > MaxUnzippedBytes) throw InvalidPersistedDataException::Invalid();
        const std::size_t used = output.size();
        output.resize(std::min(used * 2, MaxUnzippedBytes + 1));
        zipper.Give(input.last(zipper.avail_in), output, used);
    }
    if (zipper.avail_in != 0 || zipper.total_out > MaxUnzippedBytes) throw InvalidPersistedDataException::Invalid();
    output.resize(zipper.total_out);
    return output;
}

using Cipher = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

Cipher MakeCipher() {
    Cipher cipher(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
    if (!cipher) throw std::bad_alloc();
    return cipher;
}

// Appends to the output.
void Encrypt(std::span<const uint8_t> input, const uint8_t* iv, const PersistableKey& key, Bytes& output) {
    if (input.size() > std::numeric_limits<int>::max() - BlockLength) throw InvalidPersistedDataException("too large");
    const std::size_t before = output.size();
    const Bytes ivOfItsOwn(iv, iv + IvLength); // it may lie in the output
    output.resize(before + input.size() + BlockLength);
    const Cipher cipher = MakeCipher();
    int written = 0;
    int last = 0;
    if (EVP_EncryptInit_ex(cipher.get(), EVP_aes_256_cbc(), nullptr, key.Data(), ivOfItsOwn.data()) != 1 ||
        EVP_EncryptUpdate(cipher.get(), output.data() + before, &written, input.data(),
                          static_cast<int>(input.size())) != 1 ||
        EVP_EncryptFinal_ex(cipher.get(), output.data() + before + written, &last) != 1)
        throw IOException("encryption failed");
    output.resize(before + static_cast<std::size_t>(written + last));
}

Bytes Decrypt(std::span<const uint8_t> input, const uint8_t* iv, const PersistableKey& key) {
    if (input.empty() || input.size() % BlockLength != 0 ||
        input.size() > std::numeric_limits<int>::max() - BlockLength)
        throw InvalidPersistedDataException::Invalid();
    Bytes output(input.size() + BlockLength);
    const Cipher cipher = MakeCipher();
    int written = 0;
    int last = 0;
    if (EVP_DecryptInit_ex(cipher.get(), EVP_aes_256_cbc(), nullptr, key.Data(), iv) != 1 ||
        EVP_DecryptUpdate(cipher.get(), output.data(), &written, input.data(), static_cast<int>(input.size())) != 1 ||
        EVP_DecryptFinal_ex(cipher.get(), output.data() + written, &last) != 1)
        throw InvalidPersistedDataException::Invalid();
    output.resize(static_cast<std::size_t>(written + last));
    return output;
}

Bytes NewIv() {
    Bytes iv(IvLength);
    if (RAND_bytes(iv.data(), IvLength) != 1) throw IOException("no random bytes");
    return iv;
}

} // namespace

Bytes Frame(Bytes record, PersistenceOptions options, const PersistableKey& key) {
    if (options == PersistenceOptions::Plain) return record;
    if (options == PersistenceOptions::Zipped) {
        Bytes blob;
        Zip(record, blob);
        return blob;
    }
    Bytes blob = NewIv();
    Bytes between;
    switch (options) {
    case PersistenceOptions::Encrypted: Encrypt(record, blob.data(), key, blob); break;
    case PersistenceOptions::ZipThenEncrypt:
        Zip(record, between);
        Encrypt(between, blob.data(), key, blob);
        break;
    case PersistenceOptions::EncryptThenZip:
        Encrypt(record, blob.data(), key, between);
        Zip(between, blob);
        break;
    default: throw ArgumentException("unknown framing");
    }
    return blob;
}

Bytes Unframe(std::span<const uint8_t> blob, PersistenceOptions options, const PersistableKey& key) {
    if (options == PersistenceOptions::Plain) return {blob.begin(), blob.end()};
    if (options == PersistenceOptions::Zipped) return Unzip(blob);
    if (blob.size() <= IvLength) throw InvalidPersistedDataException::Invalid();
    const uint8_t* const iv = blob.data();
    const std::span<const uint8_t> framed = blob.subspan(IvLength);
    switch (options) {
    case PersistenceOptions::Encrypted: return Decrypt(framed, iv, key);
    case PersistenceOptions::ZipThenEncrypt: return Unzip(Decrypt(framed, iv, key));
    case PersistenceOptions::EncryptThenZip: return Decrypt(Unzip(framed), iv, key);
    default: throw ArgumentException("unknown framing");
    }
}

} // namespace kt7
