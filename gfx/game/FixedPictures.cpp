/*
 * Finds the game's fixed pictures by name and hands them out as sprites or thumbnails.
 * FixedPicture reads at once, whereas FixedPictureInfo returns a LoadingPicture, which begins to
 * read at its first use and queues images until the sprite arrives. A habitat's picture is named
 * after its enum value; PictureOfHabitat and the content check both rely on this, so value and
 * file must be renamed together.
 */
#include "gfx/game/FixedPictures.h"

#include "contracts/containers/HabitatTypes.h"
#include "engine/tank/habitats/HabitatLibrary.h"
#include "platform/base/Log.h"
#include "platform/content/Content.h"
#include "platform/content/ContentSource.h"
#include "platform/drawing/AssetKinds.h"
#include "platform/drawing/Sprite.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace kt7 {
namespace {

using Habitats = ILogicHabitatPrototypeHabitatTypes;

// The path has no extension: IsThere tries those of the known picture types.
std::string PathOf(std::string_view name) { return "pictures/game/" + std::string(name); }
bool IsThere(const platform::Content& files, const std::string& path) {
    return files.Source().Find(path, platform::PictureExtensions()).has_value();
}

// The thumbnail of a picture that is read when the first image wants to show it.
class LoadingPicture final : public TwoDThumbnailInfoBase {
public:
    explicit LoadingPicture(std::string path) : TwoDThumbnailInfoBase(1), path_(std::move(path)) {}

    using TwoDThumbnailInfoBase::Apply;
    using TwoDThumbnailInfoBase::Release;
    // Only images that come while the load is running are queued. Once it has ended, the base
    // class handles them right away.
    void Apply(const IUIContext& uiContext, IThumbnailImage& image) override {
        Begin();
        if (!load_.Running()) return TwoDThumbnailInfoBase::Apply(uiContext, image);
        // Clears what the image showed before. The scale is set now because the callback of the
        // load only sets the sprite.
        image.ShowSprite({});
        image.SetLocalScale(SpriteScale());
        waiting_.push_back(&image);
    }
    void Release(const IUIContext& uiContext, IThumbnailImage& image) override {
        // The queue holds plain pointers, so an image must leave it here, or the callback would
        // write to an image that may no longer exist. This removes repeated entries, too.
        std::erase(waiting_, &image);
        TwoDThumbnailInfoBase::Release(uiContext, image);
    }
    platform::Sprite GetSpriteUseWisely(const IUIContext& uiContext, const void*) override {
        return GetSpriteInternal(uiContext);
    }
    void ReleaseSpriteUseWisely(const IUIContext&, const void*) override {}

protected:
    platform::Sprite GetSpriteInternal(const IUIContext&) override {
        Begin();
        // Blocks until the picture is read; a failed load gives an empty sprite.
        const platform::Sprite* const sprite = load_.Wait();
        return sprite ? *sprite : platform::Sprite();
    }
    void ReleaseInternal(const IUIContext&) override {}

private:
    void Begin() {
        // A key means that a load was begun, so that all images share one. The callback resets it
        // after a failure.
        if (load_.Key()) return;
        load_ = platform::World::Now().Content().Begin<platform::Sprite>(path_, [this](platform::Sprite* sprite) {
            // Empties the member before the loop, so that a call back into Apply or Release can't
            // change the list that is being walked.
            for (IThumbnailImage* const image : std::exchange(waiting_, {}))
                if (sprite) image->ShowSprite(*sprite);
            if (!sprite) load_ = {}; // memory may have been short: the next image that wants the picture tries again
        });
    }

    const std::string path_;
    platform::AssetLoad<platform::Sprite> load_;
    std::vector<IThumbnailImage*> waiting_; // for the picture
};

} // namespace

std::shared_ptr<I2DThumbnailInfo> FixedPictureInfo(std::string_view name) {
    const std::string path = PathOf(name);
    if (!IsThere(platform::World::Now().Content(), path)) return nullptr;
    return std::make_shared<LoadingPicture>(path);
}

std::shared_ptr<I2DThumbnailInfo> PictureOfHabitat(Shoalcore::HabitatType type) {
    // Several enum values may stand for the same type: the first one that has a picture wins. If
    // none has, the caller gets a thumbnail with an empty sprite, not null.
    for (const Habitats habitat : platform::EnumValues<Habitats>())
        if (Shoalcore::PlaceOfHabitat(habitat) == type)
            if (auto picture = FixedPictureInfo(platform::EnumName(habitat))) return picture;
    return InternalTwoDThumbnailInfoImpl::WithSprite({});
}

void AddHabitatCheck(platform::Content& content) {
    content.AddCheck([&content] {
        const auto report = [](const std::string& fault) { platform::Log(platform::LogLevel::Error, fault); };
        for (const Habitats habitat : platform::EnumValues<Habitats>()) {
            if (HabitatAbstractedTypeExtensions::IsMission(HabitatTypeExtensions::GetAbstractedType(habitat))) continue;
            const std::string path = PathOf(platform::EnumName(habitat));
            if (!IsThere(content, path)) report(path + ": there is no such picture");
            const Shoalcore::HabitatType place = Shoalcore::PlaceOfHabitat(habitat);
            // A spec can serve several types, so one spec that lists the place is enough.
            const auto isOfPlace = [place](const Shoalcore::HabitatSpec* spec) {
                return std::ranges::find(spec->types, place) != spec->types.end();
            };
            if (std::ranges::none_of(content.All<Shoalcore::HabitatSpec>(), isOfPlace))
                report("HabitatSpec: none has the type " + platform::EnumName(place));
        }
    });
}

platform::Sprite FixedPicture(std::string_view name) {
    const std::string path = PathOf(name);
    platform::Content& files = platform::World::Now().Content();
    // A missing file and a failed load look the same to the caller: both give an empty sprite.
    if (!IsThere(files, path)) return {};
    const auto* const sprite = files.Load<platform::Sprite>(path);
    return sprite ? *sprite : platform::Sprite();
}

} // namespace kt7
