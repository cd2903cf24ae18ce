#include "contracts/creatures/ICrossableCreaturePrototype.h"
#include "contracts/creatures/ILogicCreature.h"
#include "contracts/creatures/ILogicSticker.h"
#include "contracts/furnishings/ILogicBackground.h"
#include "contracts/furnishings/ILogicDecoration.h"
#include "contracts/furnishings/ILogicGravel.h"
#include "contracts/furnishings/ILogicLight.h"
#include "contracts/furnishings/ILogicScattered.h"
#include "contracts/water/ILogicEquipmentFilter.h"

namespace kt7 {

ICrossableCreaturePrototype::~ICrossableCreaturePrototype() = default;
ICrossableCreaturePrototypeICreaturePrototypeCrossResult::~ICrossableCreaturePrototypeICreaturePrototypeCrossResult() =
    default;
ILogicBackground::~ILogicBackground() = default;
ILogicBackgroundIColorGradientSpecifics::~ILogicBackgroundIColorGradientSpecifics() = default;
ILogicBackgroundICustomColorGradientSpecifics::~ILogicBackgroundICustomColorGradientSpecifics() = default;
ILogicBackgroundICustomSingleColorSpecifics::~ILogicBackgroundICustomSingleColorSpecifics() = default;
ILogicBackgroundIExternalTextureSpecifics::~ILogicBackgroundIExternalTextureSpecifics() = default;
ILogicBackgroundIInternal3DSpecifics::~ILogicBackgroundIInternal3DSpecifics() = default;
ILogicBackgroundIInternalTextureSpecifics::~ILogicBackgroundIInternalTextureSpecifics() = default;
ILogicBackgroundISingleColorSpecifics::~ILogicBackgroundISingleColorSpecifics() = default;
ILogicBackgroundISpecifics::~ILogicBackgroundISpecifics() = default;
ILogicBackgroundPrototype::~ILogicBackgroundPrototype() = default;
ILogicBreedLibrary::~ILogicBreedLibrary() = default;
ILogicCreature::~ILogicCreature() = default;
ILogicCreaturePrototype::~ILogicCreaturePrototype() = default;
ILogicCreatures::~ILogicCreatures() = default;
ILogicDecoration::~ILogicDecoration() = default;
ILogicDecorationPrototype::~ILogicDecorationPrototype() = default;
ILogicEquipmentFilter::~ILogicEquipmentFilter() = default;
ILogicEquipmentFilterLevel::~ILogicEquipmentFilterLevel() = default;
ILogicGravel::~ILogicGravel() = default;
ILogicGravelPrototype::~ILogicGravelPrototype() = default;
ILogicGravelRecoloring::~ILogicGravelRecoloring() = default;
ILogicLight::~ILogicLight() = default;
ILogicLightISpecifics::~ILogicLightISpecifics() = default;
ILogicLightPrototype::~ILogicLightPrototype() = default;
ILogicScattered::~ILogicScattered() = default;
ILogicScatteredPrototype::~ILogicScatteredPrototype() = default;
ILogicStickerPack::~ILogicStickerPack() = default;
ILogicStickerPrototype::~ILogicStickerPrototype() = default;
IMultipleCreatureTyped::~IMultipleCreatureTyped() = default;

} // namespace kt7
