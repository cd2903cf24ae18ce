#include "contracts/screen/Screenshots.h"

#include <utility>

namespace kt7 {

ScreenshotMetadataBase::ScreenshotMetadataBase(int32_t width, int32_t height, std::string nameHint,
                                               ScreenshotUseCases useCase)
    : width_(width), height_(height), nameHint_(std::move(nameHint)), useCase_(useCase) {}

ScreenshotMetadataBase::~ScreenshotMetadataBase() = default;

} // namespace kt7
