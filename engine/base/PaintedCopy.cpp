#include "engine/base/PaintedCopy.h"

#include "platform/drawing/Draw.h"

namespace Shoalcore {

using namespace platform;

Ref<RenderTexture> PaintedCopy(const Texture& texture, const Material& look) {
    const Ref<RenderTexture> copy =
        New<RenderTexture>(TargetSettings{.Width = texture.Width(), .Height = texture.Height(), .Mips = true});
    copy->SetAnisotropy(texture.Anisotropy());
    copy->SetFilter(texture.Filter());
    copy->SetWrap(texture.Wrap());
    Blit(texture, *copy, &look);
    return copy;
}

} // namespace Shoalcore
