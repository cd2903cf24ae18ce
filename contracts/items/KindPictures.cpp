#include "contracts/items/BackgroundTypes.h"
#include "contracts/items/DecorationTypes.h"
#include "contracts/items/MaturityStates.h"
#include "contracts/pictures/IconSprite.h"
#include "core/texts/IString.h"
#include "platform/drawing/Sprite.h"

// The icons of decorations, backgrounds and nurseries.
namespace kt7 {

IconTypesV2 ILogicDecorationPrototypeExtensions::GetIconTypeV2(ILogicDecorationPrototypeTypes type) {
    static constexpr IconTypesV2 icons[] = {IconTypesV2::None,
                                            IconTypesV2::DecorationTypeRock,
                                            IconTypesV2::DecorationTypePlant,
                                            IconTypesV2::DecorationTypeWood,
                                            IconTypesV2::DecorationTypeCoral,
                                            IconTypesV2::DecorationTypeShell,
                                            IconTypesV2::DecorationTypeMisc};
    return platform::IsDefined(type) ? icons[static_cast<size_t>(type)] : IconTypesV2::None;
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
    static constexpr IconTypesV2 icons[] = {IconTypesV2::None, IconTypesV2::Background, IconTypesV2::ThreeD,
                                            IconTypesV2::Color};
    const bool known = platform::IsDefined(abstractedType);
    return IconSprite(known ? icons[static_cast<size_t>(abstractedType)] : IconTypesV2::None, uiContext);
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
