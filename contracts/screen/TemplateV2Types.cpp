#include "contracts/screen/TemplateV2Types.h"

#include <algorithm>

namespace kt7::TemplateV2TypeExtensions {

namespace {

TemplateV2Types OneOfFour(TemplateV2Types first, int32_t index) {
    return static_cast<TemplateV2Types>(static_cast<int32_t>(first) + std::max(index % 4, 0));
}

} // namespace

TemplateV2Types GetRandomBubbleType(int32_t index) { return OneOfFour(TemplateV2Types::RandomBubbles1, index); }
TemplateV2Types GetRandomShellType(int32_t index) { return OneOfFour(TemplateV2Types::RandomShells1, index); }

TemplateV2Types GetFlatVersion(TemplateV2Types type) {
    return platform::EnumFromName<TemplateV2Types>(platform::EnumName(type) + "Flat").value_or(type);
}

} // namespace kt7::TemplateV2TypeExtensions
