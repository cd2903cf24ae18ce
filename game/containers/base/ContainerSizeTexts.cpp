#include "contracts/texts/DisplayUnits.h"
#include "core/texts/ILidManager.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "game/containers/base/ContainerSizeClasses.h"

// How the size of a container reads, in the units that the player chose.
namespace kt7 {

namespace {

constexpr auto Precision = SizeDisplayPrecisions::Low;

} // namespace

std::shared_ptr<const IString> RectContainerSizeClassBased::GetSizeText(const IUIContext& uiContext) const {
    return uiContext.LidManager()->GetRectSize(uiContext, *this, Precision);
}
ContainerSizeTexts RectContainerSizeClassBased::GetSizeComplex(const IUIContext& uiContext) const {
    return uiContext.LidManager()->GetRectSizeComplex(uiContext, *this, Precision);
}

std::shared_ptr<const IString> RoundContainerSizeClassBased::GetSizeText(const IUIContext& uiContext) const {
    return uiContext.LidManager()->GetRoundSize(uiContext, *this, Precision);
}
ContainerSizeTexts RoundContainerSizeClassBased::GetSizeComplex(const IUIContext& uiContext) const {
    return uiContext.LidManager()->GetRoundSizeComplex(uiContext, *this, Precision);
}

} // namespace kt7
