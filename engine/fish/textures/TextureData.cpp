#include "engine/fish/textures/TextureData.h"

namespace Shoalcore {

void TextureDataSimple::Describe(platform::Fields<TextureDataSimple>& f) {
    using T = TextureDataSimple;
    f("type", &T::type);
    f("spriteAggregate", &T::spriteAggregate);
    f("baseFillIdx", &T::baseFillIdx);
    f("baseAlphaFillIdx", &T::baseAlphaFillIdx);
    f("baseBumpFillIdx", &T::baseBumpFillIdx);
    f("baseReflectionFillIdx", &T::baseReflectionFillIdx);
}

void TextureData::Describe(platform::Fields<TextureData>& f) {
    f.Base<TextureDataSimple>();
    f("auxilliaryData", &TextureData::auxilliaryData);
}

} // namespace Shoalcore
