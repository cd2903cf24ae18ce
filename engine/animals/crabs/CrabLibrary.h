#pragma once

#include "engine/animals/AnimalLibrary.h"
#include "engine/animals/crabs/Crab.h"

namespace CrabEngine {

class CrabLibrary : public Shoalcore::AnimalLibrary<CrabData, CrabAddrData, Crab> {
public:
    const CrabData* GetCrabData(std::string_view key) const { return Find(key); }
    static float GetApproxMass(float sizeInCm);

    static void Describe(platform::Fields<CrabLibrary>& f);

private:
    platform::AssetLoad<CrabAddrData> Begin(const CrabData& species) const override { return species.gfxAssets.Load(); }
    Crab* Create(const CrabData& species, CrabAddrData& assets, platform::AssetLoad<CrabAddrData> load,
                 bool isSimulated) override;

    platform::Asset<platform::Material> material_;
    const platform::PhysicsMaterial* physicMaterial_ = nullptr;
};

} // namespace CrabEngine
