#include "game/placed/LightPrototype.h"

#include "game/skills/AquaristSkills.h"
#include "game/skills/Skills.h"

namespace kt7 {

static constexpr platform::Color32 White{255, 255, 255, 255};

LightPrototype::LightPrototype(GameBase& game, Identifier id) : PlacedPrototypeBase(game, std::move(id)) {}
LightPrototype::~LightPrototype() = default;

std::string LightPrototype::GetLid(std::string_view id) { return "light.name.common." + std::string(id); }

ILogicLightPrototypeTypes LightPrototype::Type() {
    return Ask(ILogicLightPrototypeTypes::Unknown, [](auto& gfx) { return gfx.Type(); });
}
bool LightPrototype::IsSupportedDueToSkills() {
    if (Type() != ILogicLightPrototypeTypes::CustomOneColor) return true;
    const Skills* const skills = SkillValues::SkillsIf(Game(), true);
    return skills && skills->AquaristPartyLighting().SupportsCustomOneColor(false);
}
platform::Color32 LightPrototype::ColorShineEffectInUI() {
    return Ask(White, [](auto& gfx) { return gfx.ColorShineEffectInUI(); });
}
IGfxLightPrototypeISpecifics::CustomOneColorSpecifics LightPrototype::CustomOneColor() {
    using Values = IGfxLightPrototypeISpecifics::CustomOneColorSpecifics;
    const Values plain{White, 1, FloatRange{0, 1}};
    return Ask(plain, [&](auto& gfx) {
        const auto specifics = gfx.SpecificsOrNull();
        const Values* const values = specifics ? specifics->CustomOneColor() : nullptr;
        return values ? *values : plain;
    });
}
std::shared_ptr<I2DThumbnailInfo> LightPrototype::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    return Ask(std::shared_ptr<I2DThumbnailInfo>(), [&](auto& gfx) { return gfx.Get2DThumbnailInfo(useCase); });
}

LightCreationParameters LightPrototype::GetDefaultCreationParameters(IContainerSize&,
                                                                     ILogicLightPrototypeIndividualPositions position) {
    LightCreationData data;
    data.Prototype = Id();
    data.Position = position;
    return LightCreationParameters(std::move(data));
}

} // namespace kt7
