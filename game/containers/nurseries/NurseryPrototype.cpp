#include "game/containers/nurseries/NurseryPrototype.h"

#include "game/containers/nurseries/Nurseries.h"
#include "game/core/GameBase.h"
#include "game/skills/InvestorSkills.h"

namespace kt7 {

NurseryPrototype::NurseryPrototype(GameBase& game, const Identifier& identifier)
    : ContainerPrototypeBase(game, identifier),
      nurseryType_(identifier.GetEnumValue<ILogicNurseryPrototypeNurseryTypes>()) {}
NurseryPrototype::~NurseryPrototype() = default;

std::unique_ptr<NurseryPrototype> NurseryPrototype::CreateForGame(GameBase& game, const Identifier& identifier) {
    return std::unique_ptr<NurseryPrototype>(new NurseryPrototype(game, identifier));
}

SkillInvestorProfitBoostUseCases NurseryPrototype::ProfitBoostUseCase() const {
    return SkillInvestorProfitBoostUseCases::Nursery;
}

IGfxNurseryPrototype* NurseryPrototype::GfxOnlyUseIfReallyNeeded() {
    if (!gfx_) gfx_ = Game().Nurseries().GetGfxNurseryPrototype(*this);
    return gfx_;
}

NurseryCreationParameters NurseryPrototype::GetDefaultCreationParameters() const {
    NurseryCreationData data;
    data.Prototype = Id();
    data.WaterType = NurseryTypeExtensions::GetDefaultWaterType(nurseryType_);
    return NurseryCreationParameters(std::move(data));
}

} // namespace kt7
