#include "gfx/game/FixedPictures.h"

#include "contracts/containers/HabitatTypes.h"
#include "gfx/containers/WildSpecies.h"
#include "platform/base/Log.h"
#include "platform/content/Content.h"
#include "platform/content/ContentSource.h"
#include "platform/drawing/AssetKinds.h"
#include "platform/drawing/Sprite.h"
#include "platform/scene/World.h"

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
        if (EngineTypeOf(habitat) == type) return FixedPicture(platform::EnumName(habitat));
    return {};
}

void AddHabitatPictureCheck(platform::Content& content) {
    content.AddCheck([&content] {
        for (const Habitats habitat : platform::EnumValues<Habitats>())
            if (const std::string path = PathOf(platform::EnumName(habitat));
                habitat < Habitats::Mission_Photo && !IsThere(content, path))
                platform::Log(platform::LogLevel::Error, path + ": there is no such picture");
    });
}

platform::Sprite FixedPicture(std::string_view name) {
    const std::string path = PathOf(name);
    platform::Content& files = platform::World::Now().Files();
    if (!IsThere(files, path)) return {};
    const auto* const sprite = files.Load<platform::Sprite>(path);
    return sprite ? *sprite : platform::Sprite();
}

} // namespace kt7
