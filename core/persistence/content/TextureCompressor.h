#pragma once

#include "core/persistence/content/CompressedTexture.h"

namespace kt7 {

// Between textures of the engine and their records. Elsewhere than on the main thread both operations fail with the
// wish to be repeated there.
struct TextureCompressor {
    using Context = TextureCompressorContext;

    // Larger pictures, beyond 60 MiB in memory, are neither stored nor decoded.
    static constexpr int64_t MaxPixels = 15 << 20;

    static Result<CompressedTexture>
    CompressUncompressedReadableNoThrow(const TextureCompressorContext& context,
                                        const platform::Ref<platform::Texture2D>& source, TextureFormats format,
                                        TextureAlphaInfo alphaInfo);
    // A new texture, which belongs to the caller.
    static Result<platform::Ref<platform::Texture2D>>
    CreateFromCompressedNoThrow(const TextureCompressorContext& context, const CompressedTexture& compressedTexture,
                                bool markTextureNonReadable);
};

} // namespace kt7
