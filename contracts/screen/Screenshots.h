#pragma once

#include "core/results/Result.h"
#include "platform/base/NamedEnum.h"
#include "platform/maths/Geometry.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

namespace platform {
class Texture2D;
}

namespace kt7 {

class IString;
class IUIContext;
template <class T>
class IDelayedValue;

PLATFORM_ENUM(GetScreenshotResults, int32_t, Success, ErrorUnknown, ErrorNull, ErrorCurrentlyNotAllowed,
              ErrorNotSupported)

namespace GetScreenshotResultsExtensions {
constexpr bool IsSuccess(GetScreenshotResults result) { return result == GetScreenshotResults::Success; }
std::shared_ptr<const IString> GetErrorString(GetScreenshotResults result, const IUIContext& uiContext);
} // namespace GetScreenshotResultsExtensions

// What a screenshot is taken for. The names go to analytics.
PLATFORM_ENUM(ScreenshotUseCases, int32_t, Default, HabitatPhoto, HabitatMissionPhoto)

class IScreenshotMetadata {
public:
    virtual ~IScreenshotMetadata();

    virtual int32_t Width() const = 0; // pixels
    virtual int32_t Height() const = 0;
    virtual std::string NameHint() const = 0;
    virtual ScreenshotUseCases UseCase() const = 0;
};

class ScreenshotMetadataBase : public IScreenshotMetadata {
public:
    ScreenshotMetadataBase(int32_t width, int32_t height, std::string nameHint, ScreenshotUseCases useCase);
    ~ScreenshotMetadataBase() override;

    int32_t Width() const override { return width_; }
    int32_t Height() const override { return height_; }
    std::string NameHint() const override { return nameHint_; }
    ScreenshotUseCases UseCase() const override { return useCase_; }

private:
    int32_t width_;
    int32_t height_;
    std::string nameHint_;
    ScreenshotUseCases useCase_;
};

// A picture of a container. Keep this object as long as you use the texture.
class IScreenshot {
public:
    virtual ~IScreenshot();

    virtual platform::Texture2D* Texture() = 0;
    virtual const IScreenshotMetadata& Metadata() const = 0;
};

// Takes pictures of a container as the player sees it, but without the UI. Only photos for habitat missions are cut to
// `screenRect`.
class IScreenshotProvider {
public:
    virtual ~IScreenshotProvider();

    virtual Result<GetScreenshotResults> CanGetScreenshot(ScreenshotUseCases useCase) = 0;
    virtual std::shared_ptr<IDelayedValue<Result<GetScreenshotResults, std::shared_ptr<IScreenshot>>>>
    GetScreenshotDelayed(ScreenshotUseCases useCase, bool isSharing,
                         const std::optional<platform::Rect>& screenRect) = 0;
};

// Takes the pictures for IScreenshotProvider.
class IGfxScreenshotProvider {
public:
    virtual ~IGfxScreenshotProvider();

    virtual std::shared_ptr<IDelayedValue<std::shared_ptr<IScreenshot>>>
    GetScreenshotDelayed(ScreenshotUseCases useCase, bool isSharing,
                         const std::optional<platform::Rect>& screenRect) = 0;
};

} // namespace kt7
