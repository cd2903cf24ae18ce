#include "app/startup/ScreenPicture.h"

#include "platform/base/WriteFile.h"
#include "platform/drawing/Device.h"
#include "platform/drawing/Draw.h"
#include "platform/drawing/Texture.h"

#include <vector>

namespace kt7 {

void WriteScreen(const std::string& file) {
    using namespace platform;
    const Vector2Int size = Device::Size();
    const TemporaryTexture copy({.Width = size.x, .Height = size.y});
    CopyScreen(*copy);
    const Ref<Texture2D> pixels = ReadBack(*copy, TextureFormat::Rgb24);
    const std::vector<uint8_t> png = pixels->EncodePng();
    Destroy(pixels.Get());
    WriteFile(file, png);
}

} // namespace kt7
