#include "engine/animals/tetrapods/TetrapodLibrary.h"

#include "engine/animals/tetrapods/Tetrapod.h"
#include "platform/content/Fields.h"
#include "platform/drawing/Material.h"

namespace TetrapodEngine {

using namespace platform;
using Shoalcore::AnimalAddrData;

void LimbPoses::Describe(Fields<LimbPoses>& f) {
    f("idle", &LimbPoses::idle);
    f("swimFront", &LimbPoses::swimFront);
    f("swimBehind", &LimbPoses::swimBehind);
}

void TetrapodData::Describe(Fields<TetrapodData>& f) {
    f.Base<Shoalcore::AnimalData>();
    f("tetrapodClass", &TetrapodData::tetrapodClass);
    f("size", &TetrapodData::size).AtLeast(1).AtMost(200);
    f("stayProbability", &TetrapodData::stayProbability).AtLeast(0).AtMost(1);
    f("maxOpenMouthAngle", &TetrapodData::maxOpenMouthAngle).AtLeast(0).AtMost(90);
    f("waterType", &TetrapodData::waterType);
    f("spine", &TetrapodData::spine);
    f("arms", &TetrapodData::arms);
    f("legs", &TetrapodData::legs);
    f("oppositeLimbsAlternate", &TetrapodData::oppositeLimbsAlternate);
    f("limbsBeatTogether", &TetrapodData::limbsBeatTogether);
    f("tailBeat", &TetrapodData::tailBeat).AtLeast(0).AtMost(60);
}

void TetrapodLibrary::Describe(Fields<TetrapodLibrary>& f) { f("material", &TetrapodLibrary::material_); }

AssetLoad<AnimalAddrData> TetrapodLibrary::Begin(const TetrapodData& species) const { return species.gfxAssets.Load(); }

Tetrapod* TetrapodLibrary::Create(const TetrapodData& species, AnimalAddrData& assets, AssetLoad<AnimalAddrData> load,
                                  bool isSimulated) {
    if (!material_.Get() || !assets.body.Get()) return nullptr;
    Tetrapod& made = platform::Create(species.Name).Add<Tetrapod>();
    made.Init(species, assets, std::move(load), *material_, isSimulated);
    return &made;
}

} // namespace TetrapodEngine
