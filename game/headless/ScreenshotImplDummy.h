#pragma once

#include "contracts/screen/Screenshots.h"

#include <string>

namespace kt7 {

// A screenshot whose picture is `resourceFile` from the content folder
class ScreenshotImplDummy final : public IScreenshot {
public:
    ScreenshotImplDummy(std::string name, ScreenshotUseCases useCase, const std::string& resourceFile);

    platform::Texture2D* Texture() override { return texture_; }
    const IScreenshotMetadata& Metadata() const override { return metadata_; }

private:
    platform::Texture2D* texture_; // owned by the content
    ScreenshotMetadataBase metadata_;
};

} // namespace kt7
