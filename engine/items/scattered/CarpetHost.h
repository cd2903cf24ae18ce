#pragma once

#include "engine/contract/items/IScatteredHost.h"
#include "engine/contract/items/ScatteredSpecialData.h"
#include "engine/contract/tank/TankEntry.h"
#include "engine/items/scattered/CarpetGrowth.h"
#include "engine/items/scattered/ScatteredSurface.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <optional>
#include <vector>

namespace Shoalcore {

class AquariumItem;

// How hosts differ.
struct CarpetHostRules {
    bool splitsAcrossSurface = false; // a wide brush spreads over what it hits, else across its ray
    bool castsItself = true;          // after its parts have added nothing
    bool refreshesFacing = true;      // strokes change and
    bool erasesFacing = true;         // erase only what grows on the side that the brush looks at
    bool keepsRay = true;             // as the direction of new spheres, else they look down
    float densityAllowed = 1;
    bool forgetsBareKinds = true; // those that find no room at all
    bool onGravel = false;
    bool growsInsideHulls = false; // its colliders lie before its surface
};

// The part of an item on which carpets grow. Spheres lie in the host's frame, at its real size.
class CarpetHost : public virtual IScatteredHost {
public:
    ~CarpetHost() override;

    bool CanBeOvergrownByScattered() const override { return true; }
    ScatteredPersistData scatteredSpheres() const override;
    std::map<const ScatteredData*, int> placedRootsCounts() const override;

    void AddScatteredSpheres(const platform::Ray& ray, float radius, float density, const ScatteredData& kind,
                             float size) override;
    void RemoveScatteredSpheres(const platform::Ray& ray, platform::Vector3 hit, float radius,
                                const ScatteredData& kind) override;
    void RemoveAllScatteredSpheres() override;

    void ComputeScatteredSurfaces() override;
    void DestroyScatteredSurfaces() override;
    void RefreshScatteredSurfaces() override;
    void RemoveStressedScatteredSurfaces(bool removePlants, bool removeCorals) override;

    void SelectScatteredAndSetEditPosition(platform::Vector3 hit, float radius, float power) override;
    void ShowUnavailableForScattered(platform::Vector3 hit, float radius) override;
    void UnselectScattered() override;

protected:
    struct BrushHit {
        platform::Vector3 Point, Normal;
    };

    CarpetHost(AquariumItem& item, const CarpetHostRules& rules) : item_(item), rules_(rules) {}

    void InitScattered(const ScatteredPersistData* saved);
    // Where a ray first meets the host.
    virtual std::optional<BrushHit> CastBrush(const platform::Ray& ray) const = 0;
    // The surface as it is now. None while the host has no mesh.
    virtual std::unique_ptr<CarpetGround> MakeGround() const = 0;
    void GroundChanged() { ground_ = nullptr; }
    // Puts the spheres onto a surface that has changed. Those for which `place` finds nothing stay.
    void MoveSpheres(const std::function<std::optional<platform::Vector3>(platform::Vector3)>& place);

    // The carpet that comes with the host.
    void SetSpecialData(std::shared_ptr<const ScatteredSpecialData> data);
    void HideSpecial(bool hide);

private:
    struct Carpet {
        const ScatteredData* Kind;
        std::vector<ScatteredSphere> Spheres;
        platform::Ref<ScatteredSurface> Surface = {};
    };

    Carpet* Find(const ScatteredData& kind);
    Carpet& Take(const ScatteredData& kind);
    bool Dab(const platform::Ray& ray, float radius, float density, float size, Carpet& carpet);
    platform::Matrix4 ToWorld() const;
    platform::Vector3 PointToHost(platform::Vector3 point) const;
    platform::Vector3 WayToHost(platform::Vector3 way) const;
    void Grow(Carpet& carpet, Roots roots, TankSurroundings& around);
    void GrowSpecial(TankSurroundings& around);
    void CarrySpecial();
    void EndSurface(platform::Ref<ScatteredSurface>& surface);
    void EndSurfaces();

    AquariumItem& item_;
    CarpetHostRules rules_;
    std::vector<Carpet> carpets_; // in the order in which they grow
    TankEntry places_;            // that they take up
    bool calculated_ = false, specialHidden_ = false;
    bool carriesSpecial_ = false; // which moves along with the host, for as long as the player decorates
    std::shared_ptr<const ScatteredSpecialData> special_;
    platform::Ref<ScatteredSurface> specialSurface_;
    std::unique_ptr<CarpetGround> ground_;
};

} // namespace Shoalcore
