#pragma once

#include "core/persistence/files/FileLayer.h"
#include "platform/drawing/Pictures.h"
#include "platform/drawing/Texture.h"

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>

namespace kt7 {

// Makes a texture that is destroyed with its last `shared_ptr`. Its pixels can be read.
inline std::shared_ptr<platform::Texture2D> OwnedPicture(platform::Picture picture) {
    const platform::Ref<platform::Texture2D> texture =
        platform::New<platform::Texture2D>(1, 1, platform::TextureFormat::Argb32, true);
    texture->SetWrap(platform::WrapMode::Clamp);
    texture->Take(std::move(picture), true);
    return {texture.Get(), [texture](platform::Texture2D*) {
                if (texture) platform::Destroy(texture.Get());
            }};
}

// Reads a photo and scales it down to `longestSide` pixels if it is larger. Returns none if it isn't a picture or if
// the file is larger than 256 MiB; throws if there is no such file. Any thread may call it.
inline std::optional<platform::Picture> ReadPhoto(const std::string& path, int longestSide) {
    constexpr std::uintmax_t mostBytes = 256 << 20;
    if (std::filesystem::file_size(path) > mostBytes) return std::nullopt;
    return platform::DecodePhoto(SystemFiles().Read(path), longestSide);
}

} // namespace kt7
