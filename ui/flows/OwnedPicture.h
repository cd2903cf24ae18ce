#pragma once

#include "platform/drawing/Pictures.h"
#include "platform/drawing/Texture.h"

#include <memory>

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

} // namespace kt7
