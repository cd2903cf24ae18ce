#include "contracts/items/ICrossableCreaturePrototype.h"
#include "contracts/items/ILogicBackground.h"
#include "contracts/items/ILogicCreature.h"
#include "contracts/items/ILogicDecoration.h"
#include "contracts/items/ILogicEquipmentFilter.h"
#include "contracts/items/ILogicGravel.h"
#include "contracts/items/ILogicLight.h"
#include "contracts/items/ILogicScattered.h"
#include "contracts/items/ILogicSticker.h"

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
