#include "game/items/Stickers.h"

#include "contracts/gfx/IGfxGamePrototype.h"
#include "contracts/gfx/IGfxSticker.h"
#include "contracts/texts/ILidManager.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"

#include <array>

namespace kt7 {

namespace {

constexpr std::array AllPacks{ILogicStickerPackPacks::DefaultNone, ILogicStickerPackPacks::Christmas,
                              ILogicStickerPackPacks::Easter, ILogicStickerPackPacks::Halloween,
                              ILogicStickerPackPacks::Pirate};

struct PackTexts {
    std::string_view Name, Description, Info;
};
PackTexts TextsOf(ILogicStickerPackPacks pack) {
    switch (pack) {
    case ILogicStickerPackPacks::Christmas:
        return {"stickerpack.christmas.name", "stickerpack.christmas.description", "stickerpack.christmas.info"};
    case ILogicStickerPackPacks::Halloween:
        return {"stickerpack.halloween.name", "stickerpack.halloween.description", "stickerpack.halloween.info"};
    case ILogicStickerPackPacks::Easter:
        return {"stickerpack.easter.name", "stickerpack.easter.description", "stickerpack.easter.info"};
    case ILogicStickerPackPacks::Pirate:
        return {"stickerpack.pirate.name", "stickerpack.pirate.description", "stickerpack.pirate.info"};
    default: return {};
    }
}
std::shared_ptr<const IString> TextOrNone(GameBase& game, std::string_view textId) {
    return textId.empty() ? DirectString::Empty() : game.GameContext().LidManager()->GetLocalizedString(textId);
}

} // namespace

StickerPrototype::StickerPrototype(GameBase& game, Identifier id, kt7::StickerPack& stickerPack)
    : game_(game), id_(std::move(id)), stickerPack_(stickerPack) {}
StickerPrototype::~StickerPrototype() = default;

IGfxStickerPrototype* StickerPrototype::GfxOnlyUseIfReallyNeeded() {
    if (!gfx_) gfx_ = game_.GfxPrototype().GetStickerPrototype(id_);
    return gfx_;
}
std::shared_ptr<I2DThumbnailInfo> StickerPrototype::GetThumbnailInfo(const IUIContext&) {
    return Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard);
}
std::shared_ptr<I2DThumbnailInfo> StickerPrototype::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) {
    IGfxStickerPrototype* const gfx = GfxOnlyUseIfReallyNeeded();
    return gfx ? gfx->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard) : nullptr;
}
int StickerPrototype::DefaultSortingRank() {
    IGfxStickerPrototype* const gfx = GfxOnlyUseIfReallyNeeded();
    return gfx ? gfx->DefaultSortingRank() : 0;
}

StickerPack::StickerPack(GameBase& game, ILogicStickerPackPacks pack) : game_(game), pack_(pack) {}
StickerPack::~StickerPack() = default;

ILogicStickerPackPackTypes StickerPack::PackType() const { return ILogicStickerPackExtensions::GetPackType(pack_); }
int StickerPack::DefaultSortingRank() { return ILogicStickerPackExtensions::GetDefaultSortingRank(pack_); }
TemplateV2Types StickerPack::TemplateV2Type() const { return ILogicStickerPackExtensions::GetTemplateV2Type(pack_); }

IGfxStickerPack* StickerPack::GfxOnlyUseIfReallyNeeded() {
    if (!gfx_) gfx_ = game_.GfxPrototype().GetStickerPack(pack_);
    return gfx_;
}
const std::vector<StickerPrototype*>& StickerPack::GetAllStickerPrototypes() {
    if (!stickers_) {
        stickers_.emplace();
        if (IGfxStickerPack* const gfx = GfxOnlyUseIfReallyNeeded())
            for (IGfxStickerPrototype* const sticker : gfx->GetAllStickerPrototypes())
                stickers_->push_back(&game_.Stickers().GetTheOnePrototype(sticker->Identifier(), *this));
    }
    return *stickers_;
}

std::shared_ptr<const IString> StickerPack::GetFixedName(const IUIContext&) {
    return TextOrNone(game_, TextsOf(pack_).Name);
}
std::shared_ptr<const IString> StickerPack::Description() { return TextOrNone(game_, TextsOf(pack_).Description); }
std::shared_ptr<const IString> StickerPack::Info() { return TextOrNone(game_, TextsOf(pack_).Info); }

std::shared_ptr<I2DThumbnailInfo> StickerPack::GetThumbnailInfo(const IUIContext&) {
    IGfxStickerPack* const gfx = GfxOnlyUseIfReallyNeeded();
    return gfx ? gfx->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard) : nullptr;
}
std::shared_ptr<I2DThumbnailInfo> StickerPack::GetNextThumbnailInfo(const IUIContext& uiContext) {
    const std::vector<StickerPrototype*>& stickers = GetAllStickerPrototypes();
    return stickers.empty() ? nullptr : stickers[nextThumbnail_++ % stickers.size()]->GetThumbnailInfo(uiContext);
}

Stickers::Stickers(GameBase& game) : game_(game) {}
Stickers::~Stickers() = default;

std::span<const ILogicStickerPackPacks> Stickers::GetAllPacksEnum() const {
    return game_.AsReal() ? std::span<const ILogicStickerPackPacks>(AllPacks)
                          : std::span<const ILogicStickerPackPacks>();
}
std::vector<StickerPack*> Stickers::GetAllPacksObject() {
    std::vector<StickerPack*> packs;
    for (const ILogicStickerPackPacks pack : GetAllPacksEnum()) packs.push_back(&GetTheOnePack(pack));
    return packs;
}
StickerPack& Stickers::GetTheOnePack(ILogicStickerPackPacks pack) {
    std::unique_ptr<StickerPack>& object = packs_[pack];
    if (!object) object = std::make_unique<StickerPack>(game_, pack);
    return *object;
}
StickerPrototype& Stickers::GetTheOnePrototype(const Identifier& identifier, StickerPack& pack) {
    std::unique_ptr<StickerPrototype>& prototype = prototypes_[identifier.Id()];
    if (!prototype) prototype = std::make_unique<StickerPrototype>(game_, identifier, pack);
    return *prototype;
}
const std::vector<StickerPrototype*>& Stickers::GetAllStickersOfPackType(ILogicStickerPackPackTypes packType) {
    const auto [entry, isNew] = byType_.try_emplace(packType);
    if (isNew)
        for (StickerPack* const pack : GetAllPacksObject())
            if (pack->PackType() == packType)
                for (StickerPrototype* const sticker : pack->GetAllStickerPrototypes())
                    entry->second.push_back(sticker);
    return entry->second;
}

} // namespace kt7
