#pragma once

#include "engine/animals/AnimalLibrary.h"
#include "engine/animals/bigfish/BigFishData.h"
#include "platform/maths/Geometry.h"

namespace platform {
class Material;
}

namespace Shoalcore {
class IAquarium;
}

namespace BigFishEngine {

class BF_BloodTarget;
class BigFish;

// Creates big fish, and the clouds of blood that attract some of them.
class BigFishLibrary : public Shoalcore::AnimalLibrary<BigFishData, Shoalcore::AnimalAddrData, BigFish> {
public:
    const BigFishData* GetBigFishData(std::string_view key) const { return Find(key); }
    // In a habitat, the fish can swim through the side walls.
    void CreateCreature(const BigFishData& species, Shoalcore::IAquarium& aquarium, LoadFinishedDelegate finished);

    // Attaches a cloud of blood to `transform`. Returns null if there are too many clouds already.
    BF_BloodTarget* GetNewBloodTarget(platform::Transform& transform, platform::Vector3 localOffset);
    void PauseBloodTargets(bool pause);
    void StopBloodTargets();

    static void Describe(platform::Fields<BigFishLibrary>& f);

protected:
    platform::AssetLoad<Shoalcore::AnimalAddrData> Begin(const BigFishData& species) const override;
    BigFish* Create(const BigFishData& species, Shoalcore::AnimalAddrData& assets,
                    platform::AssetLoad<Shoalcore::AnimalAddrData> load, bool isSimulated) override;

private:
    platform::Asset<platform::Material> material_;
    platform::Asset<platform::SceneObject> bloodTargetTemplate_;
    float sizeUnitsPerMetre_ = 100;
    platform::Box swimBounds_{{}, platform::One * 500}; // the fish try to stay here
    int maxBloodTargetCount_ = 5;
    std::vector<platform::Ref<BF_BloodTarget>> allBloodTargets_; // including inactive ones
};

} // namespace BigFishEngine
