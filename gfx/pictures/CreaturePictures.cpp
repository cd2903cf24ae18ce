#include "gfx/pictures/CreaturePictures.h"

#include "engine/base/FishGeneratorConfig.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/Single.h"
#include "gfx/items/creatures/Species.h"
#include "gfx/pictures/IPictures.h"
#include "gfx/pictures/PictureFiles.h"
#include "gfx/pictures/PictureQueue.h"

#include <fmt/core.h>

namespace kt7 {

using platform::Ref;
using platform::Texture2D;

namespace {

constexpr char Studio[] = "3"; // counts the ways in which pictures were drawn: players keep those of before in files

// Changes with the record, the colours and the stickers.
std::string LookOf(Species& species, const Shoalcore::ThumbnailLook& look) {
    std::string text = species.Fingerprint() + Studio;
    if (look.recolorData) text += look.recolorData->ToString();
    for (const Shoalcore::CustomFishSprite& sticker : look.stickers) text += sticker.ToCode();
    uint32_t hash = 2166136261u; // FNV-1a
    for (const char c : text) hash = (hash ^ uint8_t(c)) * 16777619u;
    return fmt::format("{:08x}", hash);
}

PictureQueue::Waiting MakeWork(const std::shared_ptr<Species>& species, const Shoalcore::ThumbnailLook& look,
                               const CreaturePictureFile& file) {
    PictureQueue::Waiting picture;
    if (!file.Id.IsNone())
        picture.Load = [=] { return LoadThumbnail(file.Storage(), file.Id, LookOf(*species, look)); };
    picture.Draw = [=] {
        const Ref<Texture2D> drawn = species->Draw(look);
        if (drawn && file.MayWrite && !file.Id.IsNone())
            PersistThumbnail(file.Storage(), file.Id, *drawn, LookOf(*species, look));
        return drawn;
    };
    return picture;
}

} // namespace

MadeSprite MakeCreatureSprite(const std::shared_ptr<Species>& species, const Shoalcore::ThumbnailLook& look,
                              const CreaturePictureFile& file) {
    const auto* const manager = Shoalcore::Single<Shoalcore::ShcManager>();
    if (!species || !manager) return {};
    const int size =
        look.largeSize > 0 ? look.largeSize : manager->fishGeneratorConfig().thumbGeneratorConfig.thumbSize;
    const Ref<Texture2D> target = platform::New<Texture2D>(size, size);
    target->Upload();
    PictureQueue::Waiting picture = MakeWork(species, look, file);
    picture.Target = target;
    PictureQueue::Get().Add(std::move(picture));

    MadeSprite made;
    made.Sprite.Picture = target;
    made.Sprite.Area = {0, 0, static_cast<float>(size), static_cast<float>(size)};
    made.Owned = true;
    return made;
}

void MakeCreatureFile(const std::shared_ptr<Species>& species, const CreaturePictureFile& file) {
    if (!species || !ArePicturesKept()) return;
    PictureQueue::Waiting picture = MakeWork(species, {}, file);
    picture.IsForItsFile = true;
    PictureQueue::Get().Add(std::move(picture));
}

} // namespace kt7
