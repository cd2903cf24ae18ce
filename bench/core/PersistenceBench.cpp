// Saving and loading a record of 10 MB with ZipThenEncrypt should take at most 1.2 times as long as zlib and OpenSSL
// need for the same bytes.
#include "core/persistence/PersistableLoadHelper.h"
#include "core/persistence/PersistableSaveHelper.h"
#include "core/persistence/PersistedWithVersionBase.h"

#include <benchmark/benchmark.h>
#include <openssl/evp.h>
#include <random>
#include <zlib.h>

namespace kt7 {
namespace {

// Times saving and loading of a large vector of fish, first with zlib and OpenSSL called directly,
// then with the save and load helpers. The plain serialized bytes tell the library versions what
// to compress and how much to expect back. When loading, both sides start from the same zipped and
// encrypted blob.
constexpr int gzip = 15 + 16;
constexpr PersistenceSystems disk = PersistenceSystems::LocalDisk;

// Saving and loading must handle the fields in the same order and pass the same 100 for Fed, as
// the values are read back one after another.
struct Fish : PersistedWithVersionBase {
    std::string Name;
    int64_t Born = 0;
    float Size = 0;
    std::vector<int32_t> Fed;

    uint16_t LATEST_VERSION() const override { return 1; }

protected:
    void SaveLatestVersion(IPersistableSaveHelper& helper, PersistenceSystems) const override {
        helper.WriteStringOrThrow(Name);
        helper.WriteLongOrThrow(Born);
        helper.WriteFloatOrThrow(Size);
        helper.WriteIntsOrThrow(Fed, 100);
    }
    // The version number is ignored because there is only version 1.
    void LoadVersion(uint16_t, IPersistableLoadHelper& helper, PersistenceSystems, const std::any&) override {
        Name = helper.ReadStringOrThrow();
        Born = helper.ReadLongOrThrow();
        Size = helper.ReadFloatOrThrow();
        Fed = helper.ReadIntsOrThrow(100);
    }
};

std::vector<Fish> TenMegabytesOfFish() {
    // The fixed seed gives each benchmark the same fish, so their times can be compared.
    std::mt19937 random(1);
    // Born, Size and 24 numbers in Fed take 8 + 4 + 96 = 108 bytes per fish, or 8.64 MB for all of
    // them; names and lengths come on top.
    std::vector<Fish> fish(80'000);
    for (Fish& each : fish) {
        each.Name = "fish " + std::to_string(random() % 5000);
        // The cast comes before the shift, so a 32-bit random number keeps its upper bits and the
        // result stays below 2^52.
        each.Born = static_cast<int64_t>(random()) << 20;
        each.Size = static_cast<float>(random() % 1000) / 100;
        for (int i = 0; i < 24; ++i) each.Fed.push_back(static_cast<int32_t>(random() % 3000));
    }
    return fish;
}

Bytes Saved(const std::vector<Fish>& fish, PersistenceOptions options) {
    // Prepare comes before the first write, and the bytes are taken only after the last one.
    PersistableSaveHelper helper(options);
    (void)helper.Prepare();
    helper.WritePersistablesOrThrow(fish, AllowedLength::Any, disk);
    return helper.GetBytesAndCleanup().Value();
}

void SaveByLibrariesAlone(benchmark::State& state) {
    Bytes record = Saved(TenMegabytesOfFish(), PersistenceOptions::Plain);
    state.counters["bytes"] = static_cast<double>(record.size());
    for (auto _ : state) {
        z_stream zip{};
        // 15 + 16 asks zlib for a window of 2^15 bytes, 32 KB, and a gzip wrapper around the data.
        deflateInit2(&zip, 2, Z_DEFLATED, gzip, 8, Z_DEFAULT_STRATEGY);
        // deflateBound gives an upper limit for the compressed size, so one call with Z_FINISH can
        // do all the work.
        Bytes zipped(deflateBound(&zip, record.size()));
        zip.next_in = record.data();
        zip.avail_in = static_cast<uInt>(record.size());
        zip.next_out = zipped.data();
        zip.avail_out = static_cast<uInt>(zipped.size());
        deflate(&zip, Z_FINISH);
        deflateEnd(&zip);
        // The padding of CBC adds 1 to 16 bytes, so 32 bytes of input become 48.
        Bytes blob(zip.total_out + 16);
        EVP_CIPHER_CTX* const cipher = EVP_CIPHER_CTX_new();
        int written = 0;
        EVP_EncryptInit_ex(cipher, EVP_aes_256_cbc(), nullptr, PersistableKey::OfBuild().Data(), record.data());
        EVP_EncryptUpdate(cipher, blob.data(), &written, zipped.data(), static_cast<int>(zip.total_out));
        // The offset is calculated before the call overwrites `written`.
        EVP_EncryptFinal_ex(cipher, blob.data() + written, &written);
        EVP_CIPHER_CTX_free(cipher);
        benchmark::DoNotOptimize(blob.data());
    }
}
BENCHMARK(SaveByLibrariesAlone)->Unit(benchmark::kMillisecond);

void SaveRecord(benchmark::State& state) {
    const std::vector<Fish> fish = TenMegabytesOfFish();
    for (auto _ : state) benchmark::DoNotOptimize(Saved(fish, PersistenceOptions::ZipThenEncrypt));
}
BENCHMARK(SaveRecord)->Unit(benchmark::kMillisecond);

void LoadByLibrariesAlone(benchmark::State& state) {
    const std::vector<Fish> fish = TenMegabytesOfFish();
    // The size of the plain record, as inflate below has to fit everything into one buffer in a
    // single call.
    const std::size_t size = Saved(fish, PersistenceOptions::Plain).size();
    const Bytes blob = Saved(fish, PersistenceOptions::ZipThenEncrypt);
    for (auto _ : state) {
        // Decryption gets 16 bytes less than the blob has, and OpenSSL may write up to one block
        // of 16 more than it gets, so this size is enough.
        Bytes zipped(blob.size());
        EVP_CIPHER_CTX* const cipher = EVP_CIPHER_CTX_new();
        int written = 0;
        int last = 0;
        EVP_DecryptInit_ex(cipher, EVP_aes_256_cbc(), nullptr, PersistableKey::OfBuild().Data(), blob.data());
        // The blob begins with 16 bytes of initialization vector, passed to the call above; the
        // encrypted data follows them.
        EVP_DecryptUpdate(cipher, zipped.data(), &written, blob.data() + 16, static_cast<int>(blob.size() - 16));
        // Needs its own counter, because the length of the zipped data is the sum of both.
        EVP_DecryptFinal_ex(cipher, zipped.data() + written, &last);
        EVP_CIPHER_CTX_free(cipher);
        z_stream zip{};
        // Must be told to expect the gzip wrapper, or inflate would reject the header.
        inflateInit2(&zip, gzip);
        Bytes record(size);
        zip.next_in = zipped.data();
        zip.avail_in = static_cast<uInt>(written + last);
        zip.next_out = record.data();
        zip.avail_out = static_cast<uInt>(record.size());
        inflate(&zip, Z_FINISH);
        inflateEnd(&zip);
        benchmark::DoNotOptimize(record.data());
    }
}
BENCHMARK(LoadByLibrariesAlone)->Unit(benchmark::kMillisecond);

void LoadRecord(benchmark::State& state) {
    const Bytes blob = Saved(TenMegabytesOfFish(), PersistenceOptions::ZipThenEncrypt);
    for (auto _ : state) {
        PersistableLoadHelper helper(blob, PersistenceOptions::ZipThenEncrypt);
        (void)helper.Prepare();
        benchmark::DoNotOptimize(helper.ReadPersistablesOrThrow<Fish>(AllowedLength::Any, disk));
    }
}
BENCHMARK(LoadRecord)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace kt7
