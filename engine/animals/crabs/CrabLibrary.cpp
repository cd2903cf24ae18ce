#include "engine/animals/crabs/CrabLibrary.h"

#include "platform/content/Fields.h"
#include "platform/physics/Collider.h"

namespace CrabEngine {

using namespace platform;

void CrabData::Describe(Fields<CrabData>& f) {
    f.Base<Shoalcore::AnimalData>();
    f("size", &CrabData::size).AtLeast(0.5).AtMost(60);
    f("waterType", &CrabData::waterType);
}

void CrabLibrary::Describe(Fields<CrabLibrary>& f) {
    f("material", &CrabLibrary::material_);
    f("physicMaterial", &CrabLibrary::physicMaterial_);
}

float CrabLibrary::GetApproxMass(float sizeInCm) {
    const float half = sizeInCm * 0.5f;
    return half * half * half * 2.0941856f * 10;
}

Crab* CrabLibrary::Create(const CrabData& species, CrabAddrData& assets, AssetLoad<CrabAddrData> load,
                          bool isSimulated) {
    if (!material_.Get() || !assets.body.Get()) return nullptr;
    Crab& crab = platform::Create(species.Name).Add<Crab>();
    crab.InitFromLibrary(species, load, *material_, physicMaterial_, isSimulated);
    return &crab;
}

} // namespace CrabEngine
