#include "gfx/pictures/CreaturePictures.h"

#include "engine/base/FishGeneratorConfig.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/scene/Single.h"
#include "gfx/items/creatures/Species.h"
#include "gfx/pictures/IPictures.h"
#include "gfx/pictures/PictureFiles.h"
#include "gfx/pictures/PictureQueue.h"
#include "platform/scene/World.h"

#include <fmt/core.h>

#include <map>

namespace kt7 {

using platform::Ref;
using platform::Texture2D;

namespace {

// Version of the way in which pictures are drawn. If it is increased, players' saved pictures are drawn anew.
constexpr char Studio[] = "3";

// Returns a hash that changes with the species' record, the colours and the stickers.
std::string LookOf(Species& species, const Shoalcore::ThumbnailLook& look) {
    std::string text = species.Fingerprint() + Studio;
    if (look.recolorData) text += look.recolorData->ToString();
    for (const Shoalcore::CustomFishSprite& sticker : look.stickers) text += sticker.ToCode();
    uint32_t hash = 2166136261u; // FNV-1a
    for (const char c : text) hash = (hash ^ uint8_t(c)) * 16777619u;
    return fmt::format("{:08x}", hash);
}

// The shown pictures that have files, by file and look. Copying one is quicker than reading its file, which may not
// even be written yet.
class ShownPictures {
public:
    explicit ShownPictures(platform::World&) {}

    // Returns a copy of the picture with this name and width, or null if no such picture is shown.
    Ref<Texture2D> CopyOf(const std::string& name, int width) const {
        const auto found = pictures_.find(name);
        if (found == pictures_.end() || !found->second || found->second->Width() != width) return nullptr;
        const Texture2D& shown = *found->second;
        const Ref<Texture2D> copy = platform::New<Texture2D>(shown.Width(), shown.Height());
        copy->SetPixels(shown.Raw());
        return copy;
    }
    // Remembers `target`, into which the caller must copy the pixels of `made` afterwards.
    void Add(const std::string& name, const Ref<Texture2D>& target, const Ref<Texture2D>& made) {
        std::erase_if(pictures_, [](const auto& each) { return !each.second; });
        if (target && made && target->Width() == made->Width()) pictures_.try_emplace(name, target);
    }

private:
    std::map<std::string, Ref<Texture2D>> pictures_;
};

PictureQueue::Waiting MakeWork(const std::shared_ptr<Species>& species, const Shoalcore::ThumbnailLook& look,
                               const CreaturePictureFile& file, const Ref<Texture2D>& target) {
    PictureQueue::Waiting picture;
    picture.Target = target;
    if (!file.Id.IsNone())
        picture.Load = [=] {
            const std::string seen = LookOf(*species, look), name = file.Id.Id() + seen;
            auto& shown = platform::World::Now().Service<ShownPictures>();
            if (const Ref<Texture2D> copy = target ? shown.CopyOf(name, target->Width()) : nullptr) return copy;
            const Ref<Texture2D> loaded = LoadThumbnail(file.Storage(), file.Id, seen);
            shown.Add(name, target, loaded);
            return loaded;
        };
    picture.Prepare = [species] { return species->PrepareDraw(); };
    picture.Draw = [=] {
        const Ref<Texture2D> drawn = species->Draw(look);
        if (drawn && file.MayWrite && !file.Id.IsNone() && ArePicturesKept()) {
            const std::string seen = LookOf(*species, look);
            PersistThumbnail(file.Storage(), file.Id, *drawn, seen);
            platform::World::Now().Service<ShownPictures>().Add(file.Id.Id() + seen, target, drawn);
        }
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
    PictureQueue::Get().Add(MakeWork(species, look, file, target));

    MadeSprite made;
    made.Sprite.Picture = target;
    made.Sprite.Area = {0, 0, static_cast<float>(size), static_cast<float>(size)};
    made.Owned = true;
    return made;
}

void MakeCreatureFile(const std::shared_ptr<Species>& species, const CreaturePictureFile& file) {
    if (!species || !ArePicturesKept()) return;
    PictureQueue::Waiting picture = MakeWork(species, {}, file, nullptr);
    picture.IsForItsFile = true;
    PictureQueue::Get().Add(std::move(picture));
}

} // namespace kt7
