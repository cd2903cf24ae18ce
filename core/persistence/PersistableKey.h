#pragma once

#include <array>
#include <cstdint>

namespace kt7 {

// The AES-256 key of encrypted blobs. It is never logged or shown. It hinders editing and proves nothing: what was
// decrypted is as little to be trusted as any other input.
class PersistableKey {
public:
    explicit PersistableKey(const std::array<uint8_t, 32>& bytes) : bytes_(bytes) {}

    // The one that this program was built with: SAVE_KEY_FILE names the file that holds it.
    static const PersistableKey& OfBuild();
    // The one in the repository, for authored content: every program reads that.
    static const PersistableKey& OfContent();

    const uint8_t* Data() const { return bytes_.data(); }

private:
    std::array<uint8_t, 32> bytes_;
};

} // namespace kt7
