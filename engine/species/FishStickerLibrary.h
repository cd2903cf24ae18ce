#pragma once

#include <cstdint>
#include <vector>

#include "platform/scene/Component.h"

namespace platform {
template <class T>
class Fields;
struct Sprite;
} // namespace platform

namespace Shoalcore {

struct StickerData;

// The stickers that players can put on their fish.
class FishStickerLibrary : public platform::Component {
public:
    const std::vector<StickerData*>& stickerData(); // sorted by CatalogueRecord::order
    StickerData* GetSticker(uint16_t key);          // null if unknown
    platform::Sprite* GetSprite(uint16_t key);
    static bool IsPremium(const StickerData& sticker); // part of a sticker pack

    static void Describe(platform::Fields<FishStickerLibrary>&);

private:
    std::vector<StickerData*> stickerData_;
};

} // namespace Shoalcore
