#pragma once

#include "contracts/containers/ILogicStorage.h"
#include "contracts/creatures/CreatureTypes.h"
#include "contracts/gfx/IGfxContainerPrototypes.h"
#include "game/containers/base/ContainerPrototypeBase.h"
#include "game/containers/storages/StorageRecord.h"

#include <memory>

namespace kt7 {

// A type of storage. It takes all kinds of creatures but big fish, from all waters.
class StoragePrototype final : public ContainerPrototypeBase,
                               public virtual ILogicStoragePrototype,
                               public virtual IGfxProvider<IGfxStoragePrototype> {
public:
    static std::unique_ptr<StoragePrototype> CreateForGame(GameBase& game, const Identifier& identifier);
    StoragePrototype(GameBase& game, const Identifier& identifier);
    ~StoragePrototype() override;

    ILogicStoragePrototypeStorageTypes StorageType() override { return storageType_; }
    ILogicContainerPrototypeContainerTypes ContainerType() override {
        return ILogicContainerPrototypeContainerTypes::Storage;
    }
    MultipleWaterTypes SupportedWaterTypes() override { return MultipleWaterTypes::SaltAndFreshAndJelly; }
    ILogicCreaturePrototypeMultipleTypes SupportedCreatureTypes() override;
    IndividualWaterTypes DefaultWaterType() override { return IndividualWaterTypes::MagicSaltAndFreshAndJelly; }
    int DefaultSortingRank() override { return StorageTypeExtensions::GetDefaultSortingRank(storageType_); }
    IGfxStoragePrototype* GfxOnlyUseIfReallyNeeded() override;
    IGfxStoragePrototype* GfxIfExistsOnlyUseIfReallyNeeded() override { return gfx_; }

    StorageCreationParameters GetDefaultCreationParameters(); // a new, empty storage

protected:
    std::string_view NameTextId() const override { return StorageTypeExtensions::GetLid(storageType_); }
    SkillInvestorProfitBoostUseCases ProfitBoostUseCase() const override;

private:
    const ILogicStoragePrototypeStorageTypes storageType_;
    IGfxStoragePrototype* gfx_ = nullptr;
};

} // namespace kt7
