/*
 * Restores the saved variant of a decoration or background and finds the thumbnails of all items.
 * A request for a thumbnail goes from the item to its logic object, on to the prototype there and
 * to the graphics side of that prototype. Decorations and backgrounds hand over their current
 * variant as well, so the picture can follow it.
 */
#include "game/headless/GfxItemDummies.h"

#include "contracts/furnishings/ILogicBackground.h"
#include "contracts/furnishings/ILogicDecoration.h"
#include "contracts/furnishings/ILogicGravel.h"
#include "contracts/furnishings/ILogicLight.h"
#include "contracts/furnishings/ILogicScattered.h"
#include "core/logging/Logging.h"
#include "core/observables/IObservableObject.h"
#include "game/headless/GfxItemPrototypeDummies.h"

namespace kt7 {

GfxDecorationDummy::GfxDecorationDummy(const ConnectionToGfxDummy& connection, ILogicDecoration& logicDecoration,
                                       std::span<const uint8_t> data, std::span<const uint8_t> variantData)
    : GfxItemDummy(data), logicDecoration_(logicDecoration), position_(connection) {
    // The default comes from the prototype, so the logic object must already know its prototype at
    // this point. Saved bytes of a wrong length do not fail but give number 0 with a count of 0.
    if (variantData.empty())
        variant_ = logicDecoration.Prototype()->GfxOnlyUseIfReallyNeeded()->GetNewDefaultVariantInformation();
    else
        variant_ = std::make_unique<GfxDecorationPrototypeVariantInformationDummy>(variantData);
}

std::shared_ptr<I2DThumbnailInfo> GfxDecorationDummy::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    return logicDecoration_.Prototype()->GfxOnlyUseIfReallyNeeded()->Get2DThumbnailInfo(useCase, variant_.get());
}

GfxBackgroundDummy::GfxBackgroundDummy(ILogicBackground& logicBackground, std::span<const uint8_t> data,
                                       std::span<const uint8_t> variantData)
    : GfxItemDummy(data), logicBackground_(logicBackground) {
    // FromBytes gives null for bytes it refuses. The last test then covers both refused and absent
    // bytes, and just the refused ones are logged.
    if (!variantData.empty()) {
        variant_ = GfxBackgroundPrototypeVariantInformationDummy::FromBytes(variantData);
        if (!variant_) Logging::LogError(*this, "damaged variant of a background, taking the default");
    }
    if (!variant_) variant_ = logicBackground.Prototype()->GfxOnlyUseIfReallyNeeded()->GetDefaultVariantInformation();
}

std::shared_ptr<I2DThumbnailInfo> GfxBackgroundDummy::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    return logicBackground_.Prototype()->GfxOnlyUseIfReallyNeeded()->Get2DThumbnailInfo(useCase, variant_.get());
}

// The index decides which prototype is asked. There is no variant to pass on.
std::shared_ptr<I2DThumbnailInfo> GfxGravelDummy::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase,
                                                                     const ILogicGravelIndex& index) {
    return logicGravel_.GetPrototype(index).Get()->GfxOnlyUseIfReallyNeeded()->Get2DThumbnailInfo(useCase);
}

std::shared_ptr<I2DThumbnailInfo> GfxLightDummy::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    return logicLight_.Prototype()->GfxOnlyUseIfReallyNeeded()->Get2DThumbnailInfo(useCase);
}

std::shared_ptr<I2DThumbnailInfo> GfxScatteredDummy::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    return logicScattered_.GetPrototype().Get()->GfxOnlyUseIfReallyNeeded()->Get2DThumbnailInfo(useCase);
}

} // namespace kt7
