#pragma once

#include "contracts/pictures/TwoDThumbnailInfos.h"

#include <cstdint>
#include <memory>
#include <string_view>

namespace platform {
class Content;
struct Sprite;
} // namespace platform

namespace Shoalcore {
enum class HabitatType : int32_t;
}

namespace kt7 {

// Loads the picture content/pictures/game/NAME. Returns an empty sprite if it doesn't exist.
platform::Sprite FixedPicture(std::string_view name);
// Returns the thumbnail of such a picture, or null if it doesn't exist. Images stay empty until a worker thread has
// read the picture. GetSpriteUseWisely and toggles wait for it.
std::shared_ptr<I2DThumbnailInfo> FixedPictureInfo(std::string_view name);
std::shared_ptr<I2DThumbnailInfo> PictureOfHabitat(Shoalcore::HabitatType type);
// Adds a content check: each habitat, except those of missions, needs a picture and a HabitatSpec.
void AddHabitatCheck(platform::Content& content);

// Provides the picture of a mission: FixedPicture(name).
class FixedPictureProvider final : public I2DThumbnailInfoProvider<> {
public:
    explicit FixedPictureProvider(std::string_view name)
        : info_(InternalTwoDThumbnailInfoImpl::WithSprite(FixedPicture(name))) {}
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) override { return info_; }

private:
    std::shared_ptr<I2DThumbnailInfo> info_;
};

} // namespace kt7
