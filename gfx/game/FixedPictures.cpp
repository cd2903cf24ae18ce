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

namespace kt7 {
namespace {

using Habitats = ILogicHabitatPrototypeHabitatTypes;

std::string PathOf(std::string_view name) { return "pictures/game/" + std::string(name); }
bool IsThere(const platform::Content& files, const std::string& path) {
    return files.Source().Find(path, platform::PictureExtensions()).has_value();
}

} // namespace

platform::Sprite PictureOfHabitat(Shoalcore::HabitatType type) {
    for (const Habitats habitat : platform::EnumValues<Habitats>())
        if (Shoalcore::PlaceOfHabitat(habitat) == type) return FixedPicture(platform::EnumName(habitat));
    return {};
}

void AddHabitatCheck(platform::Content& content) {
    content.AddCheck([&content] {
        const auto report = [](const std::string& fault) { platform::Log(platform::LogLevel::Error, fault); };
        for (const Habitats habitat : platform::EnumValues<Habitats>()) {
            if (HabitatAbstractedTypeExtensions::IsMission(HabitatTypeExtensions::GetAbstractedType(habitat))) continue;
            const std::string path = PathOf(platform::EnumName(habitat));
            if (!IsThere(content, path)) report(path + ": there is no such picture");
            const Shoalcore::HabitatType place = Shoalcore::PlaceOfHabitat(habitat);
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
    if (!IsThere(files, path)) return {};
    const auto* const sprite = files.Load<platform::Sprite>(path);
    return sprite ? *sprite : platform::Sprite();
}

} // namespace kt7
