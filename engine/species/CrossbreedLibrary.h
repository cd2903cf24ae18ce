#pragma once

#include <vector>

#include "engine/base/CatalogueRecord.h"
#include "engine/connector/KT7Reward.h"
#include "platform/scene/Component.h"

namespace Shoalcore {

class FishData;

// A crossbreed that players are asked to breed. Its parents stand in the order that its name has them in.
struct CrossbreedData : CatalogueRecord {
    FishData* parentA = nullptr;
    FishData* parentB = nullptr;
    int seed = 0;
    KT7Reward reward{KT7RewardType::Diamond, 10};

    static void Describe(platform::Fields<CrossbreedData>& f);
};

// One in the scene.
class CrossbreedLibrary : public platform::Component {
public:
    const std::vector<CrossbreedData*>& crossbreedData(); // in their order

    static void Describe(platform::Fields<CrossbreedLibrary>&);

private:
    std::vector<CrossbreedData*> crossbreedData_;
};

} // namespace Shoalcore
