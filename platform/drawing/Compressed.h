#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <vector>

#include "platform/drawing/Texture.h"

namespace platform {

// What a compressed texture stores. Colors takes an eighth of the memory of an uncompressed one, the others a quarter.
enum class Packing { Colors, WithAlpha, Normals };

// Replaces a texture that has mips by a compressed copy, which can only be drawn. Normals that lean by more than 45°
// lean by 45° in the copy, and have another length. Returns the texture itself if the device doesn't keep textures
// compressed.
Ref<Texture> Compressed(Ref<Texture> texture, Packing packing);

// Lets devices compress this picture, see Texture2D::AllowCompression, and returns it. It may be null.
inline Ref<Texture> Compressible(Texture2D* picture, Packing packing) {
    if (picture) picture->AllowCompression(packing);
    return picture;
}

// A texture that the device is compressing.
class Compression {
public:
    Compression(const Texture& source, Packing packing); // throws ShaderFault
    // Returns the result, or null if the device was replaced meanwhile. Called at once, it waits for the device.
    std::unique_ptr<GpuTexture> Finish();

private:
    const int generation_ = DeviceGeneration();
    const int width_, height_;
    const Packing packing_;
    const std::vector<RectInt> mips_; // where packed_ has the blocks of each mip
    const TemporaryTexture packed_;
};

// Compresses the pictures that allow it, see Texture2D::AllowCompression. It works on one at a time, so that no frame
// takes long.
class CompressionQueue {
public:
    void Add(const Texture2D& texture) { waiting_.emplace_back(const_cast<Texture2D*>(&texture)); }
    void Advance(); // once a frame

private:
    std::deque<Ref<Texture2D>> waiting_;
    std::optional<Compression> present_; // of the first one that waits
    int age_ = 0;                        // frames since present_ began
};

} // namespace platform
