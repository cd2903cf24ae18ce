#include "contracts/creatures/MaturityStates.h"
#include "contracts/furnishings/BackgroundTypes.h"
#include "contracts/furnishings/DecorationTypes.h"
#include "contracts/pictures/IconSprite.h"
#include "core/texts/IString.h"
#include "platform/base/EnumTable.h"
#include "platform/drawing/Sprite.h"

namespace kt7 {

IconTypesV2 ILogicDecorationPrototypeExtensions::GetIconTypeV2(ILogicDecorationPrototypeTypes type) {
    using Types = ILogicDecorationPrototypeTypes;
    static constexpr platform::EnumTable<Types, IconTypesV2> icons({
        {Types::Unknown, IconTypesV2::None},
        {Types::Rock, IconTypesV2::DecorationTypeRock},
        {Types::Plant, IconTypesV2::DecorationTypePlant},
        {Types::Wood, IconTypesV2::DecorationTypeWood},
        {Types::Coral, IconTypesV2::DecorationTypeCoral},
        {Types::Shell, IconTypesV2::DecorationTypeShell},
        {Types::Misc, IconTypesV2::DecorationTypeMisc},
    });
    return icons.Or(type, icons[Types::Unknown]);
}

platform::Sprite ILogicDecorationPrototypeExtensions::GetSprite(ILogicDecorationPrototypeTypes type,
                                                                const IUIContext& uiContext) {
    return IconSprite(GetIconTypeV2(type), uiContext);
}

ILogicBackgroundPrototypeAbstractedTypes
ILogicBackgroundPrototypeExtensions::GetAbstractedType(ILogicBackgroundPrototypeTypes type) {
    using Types = ILogicBackgroundPrototypeTypes;
    using Abstracted = ILogicBackgroundPrototypeAbstractedTypes;
    switch (type) {
    case Types::InternalTexture:
    case Types::ExternalTexture: return Abstracted::Wallpaper;
    case Types::Internal3D: return Abstracted::ThreeD;
    case Types::ColorGradient:
    case Types::CustomColorGradient:
    case Types::SingleColor:
    case Types::CustomSingleColor: return Abstracted::Color;
    case Types::Unknown: break;
    }
    return Abstracted::Unknown;
}

IconTypesV2 ILogicBackgroundPrototypeExtensions::GetIconTypeV2(ILogicBackgroundPrototypeTypes type) {
    switch (GetAbstractedType(type)) {
    case ILogicBackgroundPrototypeAbstractedTypes::ThreeD: return IconTypesV2::ThreeD;
    case ILogicBackgroundPrototypeAbstractedTypes::Color: return IconTypesV2::Color;
    default: return IconTypesV2::Background;
    }
}

platform::Sprite ILogicBackgroundPrototypeExtensions::GetSprite(ILogicBackgroundPrototypeAbstractedTypes abstractedType,
                                                                const IUIContext& uiContext) {
    using Types = ILogicBackgroundPrototypeAbstractedTypes;
    static constexpr platform::EnumTable<Types, IconTypesV2> icons({
        {Types::Unknown, IconTypesV2::None},
        {Types::Wallpaper, IconTypesV2::Background},
        {Types::ThreeD, IconTypesV2::ThreeD},
        {Types::Color, IconTypesV2::Color},
    });
    return IconSprite(icons.Or(abstractedType, icons[Types::Unknown]), uiContext);
}

std::shared_ptr<const IString> NurserySuitabilityExtensions::GetText(ILogicMaturityStatedNurserySuitabilities,
                                                                     const IUIContext&) {
    return DirectString::Empty();
}

IconTypesV2 NurserySuitabilityExtensions::GetIconTypeV2(ILogicMaturityStatedNurserySuitabilities suitability) {
    return IsSuitable(suitability) ? IconTypesV2::Eggs : IconTypesV2::Nursery;
}

platform::Sprite NurserySuitabilityExtensions::GetSprite(ILogicMaturityStatedNurserySuitabilities suitability,
                                                         const IUIContext& uiContext) {
    return IconSprite(GetIconTypeV2(suitability), uiContext);
}

} // namespace kt7
