#include "contracts/creatures/StickerPacks.h"

#include "contracts/screen/TemplateV2Types.h"

namespace kt7 {

TemplateV2Types ILogicStickerPackExtensions::GetTemplateV2Type(ILogicStickerPackPacks pack) {
    switch (pack) {
    case ILogicStickerPackPacks::Christmas: return TemplateV2Types::StickersChristmas;
    case ILogicStickerPackPacks::Halloween: return TemplateV2Types::StickersHalloween;
    case ILogicStickerPackPacks::Easter: return TemplateV2Types::StickersEaster;
    case ILogicStickerPackPacks::Pirate: return TemplateV2Types::StickersPirate;
    case ILogicStickerPackPacks::DefaultNone: break;
    }
    return TemplateV2Types::None;
}

} // namespace kt7
