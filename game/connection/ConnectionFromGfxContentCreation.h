#pragma once

#include "contracts/gfx/IContentCreation.h"

namespace kt7 {

class ConnectionFromGfxManager;

class ConnectionFromGfxManagerContentCreationImpl final : public IConnectionFromGfxIContentCreation {
public:
    explicit ConnectionFromGfxManagerContentCreationImpl(const ConnectionFromGfxManager& manager) : manager_(manager) {}

    std::shared_ptr<IAquariumAbstration>
    CreateAquarium(ILogicAquariumPrototypeAquariumTypes aquariumType, IndividualWaterTypes waterType,
                   const SimpleContainerSizeStructBased& simpleContainerSizeStructBased,
                   const Identifier& aquariumIdOrNoneForNewId) override;
    std::shared_ptr<IAquariumAbstration> CreateAquarium(std::span<const uint8_t> data) override;
    std::shared_ptr<IHabitatAbstraction> CreateHabitat(ILogicHabitatPrototypeHabitatTypes habitatType,
                                                       IndividualWaterTypes waterType,
                                                       std::span<const uint8_t> gfxData) override;
    std::shared_ptr<IMiniGameContainerAbstraction>
    CreateMiniGameContainer(ILogicMiniGameContainerPrototypeMiniGameTypes miniGameType, IndividualWaterTypes waterType,
                            std::span<const uint8_t> gfxData) override;
    std::shared_ptr<IHabitatAbstraction> CreateHabitat(std::span<const uint8_t> data) override;

private:
    const ConnectionFromGfxManager& manager_;
};

} // namespace kt7
