#pragma once

#include "contracts/containers/ILogicHabitat.h"
#include "game/containers/base/ContainerWithCreaturesBase.h"
#include "game/containers/habitats/HabitatRecord.h"

#include <memory>

namespace kt7 {

class Habitat : public ContainerWithCreaturesBase, public virtual ILogicHabitat {
public:
    using CreationData = HabitatCreationData;

    static std::shared_ptr<Habitat> CreateInternal(GameBase& game, const HabitatCreationData& creationData);
    ~Habitat() override;

    HabitatCreationData GetCreationData();

protected:
    using ContainerWithCreaturesBase::ContainerWithCreaturesBase;
};

} // namespace kt7
