#pragma once

#include "contracts/pictures/TwoDThumbnailInfos.h"

#include <cstdint>
#include <string_view>

namespace platform {
class Content;
struct Sprite;
} // namespace platform

namespace Shoalcore {
enum class HabitatType : int32_t;
}

namespace kt7 {

// content/pictures/game/NAME: what no item, creature or container shows by itself. None when there isn't one.
platform::Sprite FixedPicture(std::string_view name);
// That of a place to dive, named after the game's type of it.
platform::Sprite PictureOfHabitat(Shoalcore::HabitatType type);
// Each such place has one, and a layout.
void AddHabitatCheck(platform::Content& content);

// Such a picture for a mission.
class FixedPictureProvider final : public I2DThumbnailInfoProvider<> {
public:
    explicit FixedPictureProvider(std::string_view name)
        : info_(InternalTwoDThumbnailInfoImpl::WithSprite(FixedPicture(name))) {}
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) override { return info_; }

private:
    std::shared_ptr<I2DThumbnailInfo> info_;
};

} // namespace kt7
