#include "game/placed/BackgroundPrototype.h"

#include "game/skills/AquaristSkills.h"
#include "game/skills/Skills.h"

namespace kt7 {

BackgroundPrototypeVariantInformation::~BackgroundPrototypeVariantInformation() = default;

BackgroundPrototype::BackgroundPrototype(GameBase& game, Identifier id) : PlacedPrototypeBase(game, std::move(id)) {}
BackgroundPrototype::~BackgroundPrototype() = default;

ILogicBackgroundPrototypeTypes BackgroundPrototype::Type() {
    return Ask(ILogicBackgroundPrototypeTypes::Unknown, [](auto& gfx) { return gfx.Type(); });
}

bool BackgroundPrototype::IsSupportedDueToSkills() {
    const Skills* const skills = SkillValues::SkillsIf(Game(), true);
    switch (Type()) {
    case ILogicBackgroundPrototypeTypes::CustomColorGradient:
        return skills && skills->AquaristBackgroundPaint().SupportsCustomColorGradient(false);
    case ILogicBackgroundPrototypeTypes::CustomSingleColor:
        return skills && skills->AquaristBackgroundPaint().SupportsCustomOneColor(false);
    case ILogicBackgroundPrototypeTypes::ExternalTexture:
        return skills && skills->AquaristWallpaper().SupportsExternalImage(false);
    default: return true;
    }
}

platform::Color32 BackgroundPrototype::DefaultColor() {
    return Ask(platform::Color32{0, 0, 0, 0}, [](auto& gfx) {
        const auto specifics = gfx.SpecificsOrNull();
        const auto* const colors = specifics ? specifics->CustomSingleColor() : nullptr;
        return colors ? colors->DefaultColor : platform::Color32{0, 0, 0, 0};
    });
}
platform::Color32 BackgroundPrototype::DefaultColor1() {
    return Ask(platform::Color32{0, 0, 0, 0}, [](auto& gfx) {
        const auto specifics = gfx.SpecificsOrNull();
        const auto* const colors = specifics ? specifics->CustomColorGradient() : nullptr;
        return colors ? colors->DefaultColor1 : platform::Color32{0, 0, 0, 0};
    });
}
platform::Color32 BackgroundPrototype::DefaultColor2() {
    return Ask(platform::Color32{0, 0, 0, 0}, [](auto& gfx) {
        const auto specifics = gfx.SpecificsOrNull();
        const auto* const colors = specifics ? specifics->CustomColorGradient() : nullptr;
        return colors ? colors->DefaultColor2 : platform::Color32{0, 0, 0, 0};
    });
}

std::unique_ptr<BackgroundPrototypeVariantInformation> BackgroundPrototype::GetDefaultVariantInformation() {
    IGfxBackgroundPrototype* const gfx = GfxOnlyUseIfReallyNeeded();
    return gfx ? std::make_unique<VariantInformation>(gfx->GetDefaultVariantInformation()) : nullptr;
}
std::shared_ptr<I2DThumbnailInfo> BackgroundPrototype::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    return Ask(std::shared_ptr<I2DThumbnailInfo>(), [&](auto& gfx) {
        const auto variant = gfx.GetDefaultVariantInformation();
        return gfx.Get2DThumbnailInfo(useCase, variant.get());
    });
}

BackgroundCreationParameters
BackgroundPrototype::GetDefaultCreationParameters(IContainerSize&,
                                                  ILogicBackgroundPrototypeIndividualPositions position,
                                                  const VariantInformation* variantInformationOrNull) {
    BackgroundCreationData data;
    data.Prototype = Id();
    data.Position = position;
    if (variantInformationOrNull)
        data.GfxVariantData = GfxDataToSave(variantInformationOrNull->GfxVariantInformation());
    return BackgroundCreationParameters(std::move(data));
}

} // namespace kt7
