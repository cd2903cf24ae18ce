#pragma once

#include "engine/animals/AnimalLibrary.h"
#include "engine/animals/tetrapods/TetrapodData.h"

namespace platform {
class Material;
}

namespace TetrapodEngine {

class Tetrapod;

class TetrapodLibrary : public Shoalcore::AnimalLibrary<TetrapodData, Shoalcore::AnimalAddrData, Tetrapod> {
public:
    const TetrapodData* GetTetrapodData(std::string_view key) const { return Find(key); }

    static void Describe(platform::Fields<TetrapodLibrary>& f);

protected:
    platform::AssetLoad<Shoalcore::AnimalAddrData> Begin(const TetrapodData& species) const override;
    Tetrapod* Create(const TetrapodData& species, Shoalcore::AnimalAddrData& assets,
                     platform::AssetLoad<Shoalcore::AnimalAddrData> load, bool isSimulated) override;

private:
    platform::Asset<platform::Material> material_;
};

} // namespace TetrapodEngine
