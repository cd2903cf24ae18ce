#pragma once

#include "contracts/pictures/TwoDThumbnailInfos.h"

#include <string_view>

namespace platform {
struct Sprite;
}

namespace kt7 {

// content/pictures/game/NAME: what no item, creature or container shows by itself. None when there isn't one.
platform::Sprite FixedPicture(std::string_view name);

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
