#pragma once

#include <memory>

namespace kt7 {

class I2DThumbnailInfo;
class IUIContext;

class IThumbnailProviderInEncapsulation {
public:
    virtual ~IThumbnailProviderInEncapsulation() = default;
    virtual std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfo(const IUIContext& uiContext) = 0;
};

} // namespace kt7
