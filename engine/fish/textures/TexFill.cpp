#include "engine/fish/textures/TexFill.h"

namespace Shoalcore {

void TexFill::Describe(platform::Fields<TexFill>& f) {
    f("name", &TexFill::name);
    f("useFillTexture", &TexFill::useFillTexture);
    f("backgroundColor", &TexFill::backgroundColor);
    f("textureColor", &TexFill::textureColor);
    f("size", &TexFill::size);
    f("texIdx", &TexFill::texIdx);
    f("blendMode", &TexFill::blendMode);
    f("orientation", &TexFill::orientation);
    f("colorVariation", &TexFill::colorVariation);
}

} // namespace Shoalcore
