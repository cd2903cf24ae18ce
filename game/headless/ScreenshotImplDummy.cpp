/*
 * Serves a content picture as a screenshot and takes the size in its metadata from the loaded
 * texture.
 */
#include "game/headless/ScreenshotImplDummy.h"

#include "game/headless/HeadlessValues.h"
#include "platform/drawing/Texture.h"

#include <utility>

namespace kt7 {

// texture_ must stay declared before metadata_, which reads its size; without a texture the size
// is 0 x 0.
ScreenshotImplDummy::ScreenshotImplDummy(std::string name, ScreenshotUseCases useCase, const std::string& resourceFile)
    : texture_(headless::LoadTexture(resourceFile)),
      metadata_(texture_ ? texture_->Width() : 0, texture_ ? texture_->Height() : 0, std::move(name), useCase) {}

} // namespace kt7
