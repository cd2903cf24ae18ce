#pragma once

#include "engine/contract/scene/OceanLightParameters.h"
#include "engine/contract/tank/IAquarium.h"

namespace Shoalcore {

class IConnectorHabitat;
struct MossData;

PLATFORM_ENUM(HabitatState, int32_t, Undefined, Default, Polluted)

// A stretch of open water in which the player dives. Lengths in cm; on its map x runs to the right and y away, 0 to 1.
class IHabitat : public virtual IAquarium {
public:
    ~IHabitat() override;

    virtual IConnectorHabitat* gfxHabitat() const = 0; // its twin in the game, or none
    virtual HabitatState state() const = 0;
    virtual void SetState(HabitatState state) = 0; // the light follows within two seconds
    virtual HabitatMission habitatMission() const = 0;
    virtual bool IsFurnished() const = 0; // all things stand in their places; only animals may still come
    virtual bool isOpenWaterHabitat() const = 0;
    virtual int32_t seed() const = 0;
    virtual float viewRange() const = 0;
    virtual float shadowRange() const = 0;
    virtual const OceanLightParameters& lightingParameters() const = 0;
    virtual const MossData* mossData() const = 0; // the film on its ground, or none
    virtual float MossEnhanceForGravel() const = 0;
    virtual bool ForcesSimpleGravel() const = 0;                   // without raised grains, whatever the options say
    virtual platform::Box GetBoundsIncludingOuterArea() const = 0; // all that can be seen
    virtual std::span<platform::Collider* const> BorderCollidersToIgnoreByFish() const = 0;

    // Garbage.
    virtual void AddPollutionItem(IDecoration& item) = 0;
    virtual bool IsPollutionCollider(const platform::Collider& collider) const = 0;
    virtual IDecoration* GetPollutionDecoration(const platform::Collider& collider) const = 0;
    virtual IDecoration* HighlitedDeco() const = 0;
    virtual void SetHighlitedDeco(IDecoration* item, float amount) = 0; // 0 to 1
    virtual void RemovePollutionItem(IDecoration& item) = 0;            // collected
    virtual int PollutionItemsCount() const = 0;

    // Map.
    virtual int PopulatePollutionItemsForMap(std::span<platform::Vector3> places) const = 0; // how many were written
    virtual platform::Vector2 GetRelativeDiverPosition() const = 0;
    virtual platform::Vector3 WorldToRelativeMapPosition(platform::Vector3 point) const = 0; // z: height
    virtual platform::Vector2 GetDiverVector() const = 0;                                    // where he looks
    virtual std::vector<platform::Vector3> Landmarks() const = 0;                            // what he should see first
};

} // namespace Shoalcore
