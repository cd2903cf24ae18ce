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

// The pictures that players stick on their fish. One in the scene.
class FishStickerLibrary : public platform::Component {
public:
    const std::vector<StickerData*>& stickerData(); // in their order
    StickerData* GetSticker(uint16_t key);          // none for an unknown one
    platform::Sprite* GetSprite(uint16_t key);
    static bool IsPremium(const StickerData& sticker); // belongs to a pack

    static void Describe(platform::Fields<FishStickerLibrary>&);

private:
    std::vector<StickerData*> stickerData_;
};

} // namespace Shoalcore
