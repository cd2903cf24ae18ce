#include "gfx/game/FixedPictures.h"

#include "platform/content/Content.h"
#include "platform/content/ContentSource.h"
#include "platform/drawing/Sprite.h"
#include "platform/scene/World.h"

namespace kt7 {

platform::Sprite FixedPicture(std::string_view name) {
    const std::string path = "pictures/game/" + std::string(name);
    const std::string extensions[] = {".png", ".jpg"};
    platform::Content& files = platform::World::Now().Files();
    if (!files.Source().Find(path, extensions)) return {};
    const auto* const sprite = files.Load<platform::Sprite>(path);
    return sprite ? *sprite : platform::Sprite();
}

} // namespace kt7
