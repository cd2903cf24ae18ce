#pragma once

#include <vector>

#include "engine/base/CatalogueRecord.h"
#include "engine/connector/KT7Reward.h"
#include "platform/scene/Component.h"

namespace Shoalcore {

class FishData;

// A hybrid that the game asks players to breed. Its parents must be ordered by xBreedId.
struct CrossbreedData : CatalogueRecord {
    FishData* parentA = nullptr;
    FishData* parentB = nullptr;
    int seed = 0;
    KT7Reward reward{KT7RewardType::Diamond, 10};

    static void Describe(platform::Fields<CrossbreedData>& f);
};

class CrossbreedLibrary : public platform::Component {
public:
    const std::vector<CrossbreedData*>& crossbreedData(); // sorted by CatalogueRecord::order

    static void Describe(platform::Fields<CrossbreedLibrary>&);

private:
    std::vector<CrossbreedData*> crossbreedData_;
};

} // namespace Shoalcore
