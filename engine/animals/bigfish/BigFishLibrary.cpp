#include "engine/animals/bigfish/BigFishLibrary.h"

#include "engine/animals/bigfish/BF_Target.h"
#include "engine/animals/bigfish/BigFish.h"
#include "engine/contract/tank/IHabitat.h"
#include "platform/content/Fields.h"
#include "platform/drawing/Material.h"

#include <algorithm>

namespace BigFishEngine {

using namespace platform;
using Shoalcore::AnimalAddrData;

void BigFishData::Describe(Fields<BigFishData>& f) {
    f.Base<Shoalcore::AnimalData>();
    f("fishClass", &BigFishData::fishClass);
    f("minSize", &BigFishData::minSize).AtLeast(0.1);
    f("maxSize", &BigFishData::maxSize).AtLeast(0.1);
    f("maxOpenMouthAngle", &BigFishData::maxOpenMouthAngle).AtLeast(0).AtMost(90);
    f("stayAtBottom", &BigFishData::stayAtBottom);
    f("attractedByBlood", &BigFishData::attractedByBlood);
    f("spine", &BigFishData::spine);
    f("maxRelativeSwimOutset", &BigFishData::maxRelativeSwimOutset).AtLeast(0).AtMost(1);
    f("extensions", &BigFishData::extensions);
}

void BigFishLibrary::Describe(Fields<BigFishLibrary>& f) {
    f("material", &BigFishLibrary::material_);
    f("bloodTargetTemplate", &BigFishLibrary::bloodTargetTemplate_);
    f("sizeUnitsPerMetre", &BigFishLibrary::sizeUnitsPerMetre_).AtLeast(1);
    f("swimBounds", &BigFishLibrary::swimBounds_);
    f("maxBloodTargetCount", &BigFishLibrary::maxBloodTargetCount_).AtLeast(0);
}

AssetLoad<AnimalAddrData> BigFishLibrary::Begin(const BigFishData& species) const { return species.gfxAssets.Load(); }

BigFish* BigFishLibrary::Create(const BigFishData& species, AnimalAddrData& assets, AssetLoad<AnimalAddrData> load,
                                bool isSimulated) {
    if (!material_.Get() || !assets.body.Get()) return nullptr;
    BigFish& made = platform::Create(species.Name).Add<BigFish>();
    made.Init(species, assets, std::move(load), *material_, {sizeUnitsPerMetre_, swimBounds_}, isSimulated);
    return &made;
}

void BigFishLibrary::CreateCreature(const BigFishData& species, Shoalcore::IAquarium& aquarium,
                                    LoadFinishedDelegate finished) {
    AnimalLibrary::CreateCreature(species, aquarium.sceneObject(), [&aquarium, finished](BigFish* fish) {
        if (const auto* habitat = fish ? dynamic_cast<Shoalcore::IHabitat*>(&aquarium) : nullptr)
            fish->ragdoll().ExcludeColliders(habitat->BorderCollidersToIgnoreByFish());
        return finished(fish);
    });
}

BF_BloodTarget* BigFishLibrary::GetNewBloodTarget(platform::Transform& transform, Vector3 localOffset) {
    std::erase(allBloodTargets_, nullptr); // clouds are destroyed with the object to which they are attached
    const auto free = std::ranges::find_if(allBloodTargets_, [](const auto& target) { return !target->IsAlive(); });
    BF_BloodTarget* target = free == allBloodTargets_.end() ? nullptr : free->Get();
    if (!target) {
        if (static_cast<int>(allBloodTargets_.size()) >= maxBloodTargetCount_ || !bloodTargetTemplate_.Get())
            return nullptr;
        target = Instantiate(*bloodTargetTemplate_).Get<BF_BloodTarget>();
        allBloodTargets_.emplace_back(target);
    }
    target->SetTarget(transform, localOffset);
    target->SetAlive();
    return target;
}

void BigFishLibrary::PauseBloodTargets(bool pause) {
    for (const Ref<BF_BloodTarget>& target : allBloodTargets_)
        if (target && target->IsAlive()) target->Pause(pause);
}

void BigFishLibrary::StopBloodTargets() {
    for (const Ref<BF_BloodTarget>& target : allBloodTargets_)
        if (target && target->IsAlive()) target->Stop();
}

} // namespace BigFishEngine
