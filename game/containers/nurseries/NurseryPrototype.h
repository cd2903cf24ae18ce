#pragma once

#include "contracts/containers/ILogicNursery.h"
#include "contracts/creatures/CreatureTypes.h"
#include "contracts/gfx/IGfxContainerPrototypes.h"
#include "core/enums/Flags.h"
#include "game/containers/base/ContainerPrototypeBase.h"

#include <memory>

namespace kt7 {

class Nursery;
enum class ILogicEquipmentFilterLevelLevels : int32_t;
struct NurseryCreationData;
template <class TContainer, class TCreationData>
class ContainerCreationParameters;
using NurseryCreationParameters = ContainerCreationParameters<Nursery, NurseryCreationData>;

class NurseryPrototype final : public ContainerPrototypeBase,
                               public virtual ILogicNurseryPrototype,
                               public virtual IGfxProvider<IGfxNurseryPrototype> {
public:
    static std::unique_ptr<NurseryPrototype> CreateForGame(GameBase& game, const Identifier& identifier);
    ~NurseryPrototype() override;

    ILogicNurseryPrototypeNurseryTypes NurseryType() override { return nurseryType_; }
    ILogicContainerPrototypeContainerTypes ContainerType() override {
        return ILogicContainerPrototypeContainerTypes::Nursery;
    }
    MultipleWaterTypes SupportedWaterTypes() override {
        return NurseryTypeExtensions::GetSupportedWaterTypes(nurseryType_);
    }
    ILogicCreaturePrototypeMultipleTypes SupportedCreatureTypes() override {
        using enum ILogicCreaturePrototypeMultipleTypes;
        return Fish | Crab | Tetrapod;
    }
    IndividualWaterTypes DefaultWaterType() override {
        return NurseryTypeExtensions::GetDefaultWaterType(nurseryType_);
    }
    int DefaultSortingRank() override { return 0; }
    IGfxNurseryPrototype* GfxOnlyUseIfReallyNeeded() override;
    IGfxNurseryPrototype* GfxIfExistsOnlyUseIfReallyNeeded() override { return gfx_; }

    // Returns how many creatures fit in, whatever their size.
    static int GetMaximumCreatureSlots(ILogicEquipmentFilterLevelLevels filterLevel) {
        return 10 + 5 * static_cast<int>(filterLevel);
    }
    NurseryCreationParameters GetDefaultCreationParameters() const; // for a new, empty nursery

protected:
    std::string_view NameTextId() const override { return NurseryTypeExtensions::GetLid(nurseryType_); }
    SkillInvestorProfitBoostUseCases ProfitBoostUseCase() const override;

private:
    NurseryPrototype(GameBase& game, const Identifier& identifier);

    const ILogicNurseryPrototypeNurseryTypes nurseryType_;
    IGfxNurseryPrototype* gfx_ = nullptr;
};

} // namespace kt7
