#pragma once

#include "engine/contract/game/IConnectorBackground3D.h"
#include "engine/contract/game/Twin.h"
#include "engine/contract/items/IBackground3D.h"
#include "engine/items/AquariumItem.h"
#include "engine/items/scattered/CarpetHost.h"
#include "engine/items/wall/WallShape.h"

#include <memory>

namespace Shoalcore {

// A wall of rock along the back pane of a rectangular tank, made from a seed.
class Background3D : public AquariumItem, public CarpetHost, public virtual IBackground3D {
public:
    Background3D();
    static Background3D& Create(IAquarium& aquarium, const Background3DData& record, int32_t seed,
                                const ScatteredPersistData* scattered, LoadTicket ticket);

    IConnectorBackground3D* gfxBackground() const override { return gfxBackground3D_; }
    void SetGfxBackground(IConnectorBackground3D* twin) override;
    const Background3DData& backgroundData() const { return *record_; }
    int32_t generatorSeed() const { return seed_; }
    const WallShape* shape() const { return shape_.get(); }

    void ApplyMossSettings();
    void ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB, float powerB) override;
    void AddAutoScatteredSpheres(const MiscScatteredData& patch, MyRandom& random, bool mirrorX) override;

    void OnCreated() override;

protected:
    std::optional<BrushHit> CastBrush(const platform::Ray& ray) const override;
    std::unique_ptr<CarpetGround> MakeGround() const override;
    void Disconnect() override;
    void DestroyComponents() override;

private:
    void LoadEnded(const Background3DDataAddressable* pictures);

    Twin<IConnectorBackground3D> gfxBackground3D_;
    const Background3DData* record_ = nullptr;
    int32_t seed_ = 0;
    platform::AssetLoad<Background3DDataAddressable> load_;
    std::unique_ptr<WallShape> shape_;
};

} // namespace Shoalcore
