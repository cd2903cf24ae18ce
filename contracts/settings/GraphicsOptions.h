#pragma once

#include "core/enums/MaximumFramerateOptions.h"
#include "core/persistence/SavedEnum.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>
#include <span>

namespace kt7 {

class IString;
class IUIContext;

// Presets of the graphics options. Choosing one sets the options to its defaults; the preset itself isn't saved.
PLATFORM_ENUM(GfxQualities, int32_t, MinimalQuality, MediumQuality, MaximumQuality)

namespace GfxQualityExtensions {
std::shared_ptr<const IString> GetDisplayText(GfxQualities quality, const IUIContext& uiContext);
} // namespace GfxQualityExtensions

SAVED_ENUM(ShadowOptions, uint8_t, None = 0, Normal = 1, Crazy = 2)

namespace ShadowOptionsExtensions {
std::shared_ptr<const IString> GetDisplayText(ShadowOptions option, const IUIContext& uiContext);
} // namespace ShadowOptionsExtensions

namespace MaximumFramerateOptionExtensions {
std::shared_ptr<const IString> GetDisplayText(MaximumFramerateOptions option, const IUIContext& uiContext);
std::span<const MaximumFramerateOptions> GetAllValuesForUI();
} // namespace MaximumFramerateOptionExtensions

} // namespace kt7
