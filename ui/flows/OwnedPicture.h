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

// A picture that ends with its last holder. Its pixels can be read.
inline std::shared_ptr<platform::Texture2D> OwnedPicture(platform::Picture picture) {
    const platform::Ref<platform::Texture2D> texture =
        platform::New<platform::Texture2D>(1, 1, platform::TextureFormat::Argb32, true);
    texture->SetWrap(platform::WrapMode::Clamp);
    texture->Take(std::move(picture), true);
    return {texture.Get(), [texture](platform::Texture2D*) {
                if (texture) platform::Destroy(texture.Get());
            }};
}

// One of the player's files, from any thread. None for what is no picture; a file beyond 256 MiB isn't even read.
inline std::optional<platform::Picture> ReadPhoto(const std::string& path, int longestSide) {
    constexpr std::uintmax_t mostBytes = 256 << 20;
    if (std::filesystem::file_size(path) > mostBytes) return std::nullopt;
    return platform::DecodePhoto(SystemFiles().Read(path), longestSide);
}

} // namespace kt7
