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

// How the brush and the carpets behave on a type of item.
struct CarpetHostRules {
    bool splitsAcrossSurface = false; // a wide brush spreads its dabs along the surface, not at right angles to its ray
    bool castsItself = true;          // a wide brush also dabs in its middle if its parts add nothing
    bool refreshesFacing = true;      // strokes only change spheres that were painted from the same side
    bool erasesFacing = true;         // strokes only erase spheres that were painted from the same side
    bool keepsRay = true;             // new spheres face along the brush's ray, not down
    float densityAllowed = 1;
    bool forgetsBareKinds = true; // removes the spheres of kinds that find no room
    bool onGravel = false;
    bool growsInsideHulls = false; // switches off the host's colliders, which cover its surface, while carpets grow
};

// Base of items on which carpets grow. Keeps the spheres that the brush has left. Their positions are relative to the
// item's position and rotation, but in cm, whatever the item's scale.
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
    bool ComputeSomeSurfaces(const std::function<bool()>& isLate) override;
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
    virtual std::optional<BrushHit> CastBrush(const platform::Ray& ray) const = 0;
    // Returns the host's surface as it is now; null while it loads, or if no carpets can grow on it.
    virtual std::unique_ptr<CarpetGround> MakeGround() const = 0;
    void GroundChanged() { growing_.reset(), ground_ = nullptr; }
    // Moves the spheres of the brush after the host's surface has changed. `place` gets a sphere's place in the world
    // and returns the new one, or none if the sphere stays.
    void MoveSpheres(const std::function<std::optional<platform::Vector3>(platform::Vector3)>& place);

    // Sets the carpet that is part of the host, such as the tentacles of an anemone.
    void SetSpecialData(std::shared_ptr<const ScatteredSpecialData> data);
    // Call it when the host has joined a tank. Lets the carpet of SetSpecialData grow at once, unless the tank is still
    // loading.
    void CarrySpecial();
    void HideSpecial(bool hide);

private:
    struct Carpet {
        const ScatteredData* Kind;
        std::vector<ScatteredSphere> Spheres;
        platform::Ref<ScatteredSurface> Surface = {};
    };

    // State between two calls of ComputeSomeSurfaces. Dropped when the ground or the list of carpets changes.
    struct Growing {
        explicit Growing(const CarpetGround& ground) : Growth(ground) {}

        CarpetGrowth Growth;
        size_t Next = 0; // index in carpets_
        bool IsPlanned = false;
    };

    Carpet* Find(const ScatteredData& kind);
    Carpet& Take(const ScatteredData& kind);
    bool Dab(const platform::Ray& ray, float radius, float density, float size, Carpet& carpet);
    platform::Matrix4 ToWorld() const;
    platform::Vector3 PointToHost(platform::Vector3 point) const;
    platform::Vector3 WayToHost(platform::Vector3 way) const;
    bool GrowSurfaces(const std::function<bool()>& isLate); // see ComputeSomeSurfaces
    bool BeginToGrow();
    bool GrowSome(TankSurroundings& around, const std::function<bool()>& isLate); // false if it isn't done yet
    void Plan(Carpet& carpet, Roots roots);
    void GrowSpecial(TankSurroundings& around);
    void EndSurface(platform::Ref<ScatteredSurface>& surface);
    void EndSurfaces(); // all but the special one

    AquariumItem& item_;
    CarpetHostRules rules_;
    std::vector<Carpet> carpets_; // in the order in which they grow
    TankEntry places_;            // frees the carpets' places in the tank when it is reset
    bool calculated_ = false, specialHidden_ = false;
    bool specialIsOld_ = false; // specialSurface_ must be replaced when carpets grow, as its surroundings may differ
    std::shared_ptr<const ScatteredSpecialData> special_;
    platform::Ref<ScatteredSurface> specialSurface_;
    std::unique_ptr<CarpetGround> ground_;
    std::optional<Growing> growing_;
};

} // namespace Shoalcore
