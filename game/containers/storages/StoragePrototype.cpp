#include "game/containers/storages/StoragePrototype.h"

#include "core/enums/Flags.h"
#include "game/containers/storages/Storages.h"
#include "game/core/GameBase.h"
#include "game/skills/InvestorSkills.h"

#include <utility>

namespace kt7 {

StoragePrototype::StoragePrototype(GameBase& game, const Identifier& identifier)
    : ContainerPrototypeBase(game, identifier),
      storageType_(identifier.GetEnumValue<ILogicStoragePrototypeStorageTypes>()) {}
StoragePrototype::~StoragePrototype() = default;

std::unique_ptr<StoragePrototype> StoragePrototype::CreateForGame(GameBase& game, const Identifier& identifier) {
    return std::make_unique<StoragePrototype>(game, identifier);
}

ILogicCreaturePrototypeMultipleTypes StoragePrototype::SupportedCreatureTypes() {
    using Types = ILogicCreaturePrototypeMultipleTypes;
    return Types::Fish | Types::Crab | Types::Tetrapod | Types::Jelly;
}
SkillInvestorProfitBoostUseCases StoragePrototype::ProfitBoostUseCase() const {
    return SkillInvestorProfitBoostUseCases::Storage;
}

IGfxStoragePrototype* StoragePrototype::GfxOnlyUseIfReallyNeeded() {
    if (!gfx_) gfx_ = Game().Storages().GetGfxStoragePrototype(*this);
    return gfx_;
}

StorageCreationParameters StoragePrototype::GetDefaultCreationParameters() {
    StorageCreationData data;
    data.Prototype = Id();
    data.WaterType = DefaultWaterType();
    return StorageCreationParameters(std::move(data));
}

} // namespace kt7
