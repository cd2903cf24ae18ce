#pragma once

#include "core/observables/IObservableSupport.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>

namespace platform {
struct Sprite;
}

namespace kt7 {

class IToggleEncapsulationV2Callbacks;
class IUIContext;

// What a thumbnail asks of the image that shows it.
class IThumbnailImage {
public:
    virtual ~IThumbnailImage();

    virtual void ShowSprite(const platform::Sprite& sprite) = 0; // without a picture: shows nothing
    virtual void SetLocalScale(float scale) = 0;
};

// What a thumbnail asks of the toggle that shows it.
class IThumbnailToggle {
public:
    virtual ~IThumbnailToggle();

    // The sprite without any text, and the logic behind the toggle.
    virtual void ShowSprite(const platform::Sprite& sprite,
                            const std::shared_ptr<IToggleEncapsulationV2Callbacks>& callbacks) = 0;
    virtual void ShowNothing() = 0;
};

// TemporaryOnly: the picture isn't worth being kept in a file. Large: of a creature that stands alone in its window;
// kept in none, either.
PLATFORM_ENUM(Get2DThumbnailInfoUseCases, int32_t, Standard, TemporaryOnly, Large)

// The picture of an item, container or mission, and where it is shown. Each Apply ends with a Release with the same
// arguments; so does each GetSpriteUseWisely.
class I2DThumbnailInfo : public virtual IObservableSupport<I2DThumbnailInfo> {
public:
    ~I2DThumbnailInfo() override;

    virtual platform::Sprite GetSpriteUseWisely(const IUIContext& uiContext, const void* key) = 0;
    virtual void ReleaseSpriteUseWisely(const IUIContext& uiContext, const void* key) = 0;
    virtual void Apply(const IUIContext& uiContext, IThumbnailImage& image) = 0;
    virtual void Release(const IUIContext& uiContext, IThumbnailImage& image) = 0;
    virtual void Apply(const IUIContext& uiContext, IThumbnailToggle& toggle,
                       const std::shared_ptr<IToggleEncapsulationV2Callbacks>& callbacks) = 0;
    virtual void Release(const IUIContext& uiContext, IThumbnailToggle& toggle,
                         const std::shared_ptr<IToggleEncapsulationV2Callbacks>& callbacks) = 0;
};

// Whatever has a picture; with T, one for each T. A class with several forms names each in a using declaration.
template <class T = void>
class I2DThumbnailInfoProvider {
public:
    virtual ~I2DThumbnailInfoProvider() = default;
    virtual std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase,
                                                                 const T& parameter) = 0;
};

template <>
class I2DThumbnailInfoProvider<void> {
public:
    virtual ~I2DThumbnailInfoProvider() = default;
    virtual std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) = 0;
};

} // namespace kt7
