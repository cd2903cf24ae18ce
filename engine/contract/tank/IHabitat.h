#pragma once

#include "engine/contract/scene/OceanLightParameters.h"
#include "engine/contract/tank/IAquarium.h"

namespace Shoalcore {

class IConnectorHabitat;
struct MossData;

PLATFORM_ENUM(HabitatState, int32_t, Undefined, Default, Polluted)

// A place in nature where the player dives. Lengths in cm. Positions on its map are the world's x and z, as shares of
// the habitat's size.
class IHabitat : public virtual IAquarium {
public:
    ~IHabitat() override;

    virtual IConnectorHabitat* gfxHabitat() const = 0; // its object in the graphics layer, or null
    virtual HabitatState state() const = 0;
    virtual void SetState(HabitatState state) = 0; // the light then fades over 90 frames
    virtual HabitatMission habitatMission() const = 0;
    virtual bool IsFurnished() const = 0; // all objects are in their places; only animals may still be added
    virtual bool isOpenWaterHabitat() const = 0;
    virtual int32_t seed() const = 0;
    virtual float viewRange() const = 0;
    virtual float shadowRange() const = 0;
    virtual const OceanLightParameters& lightingParameters() const = 0;
    virtual const MossData* mossData() const = 0; // the film of algae on the ground, or null
    virtual float MossEnhanceForGravel() const = 0;
    virtual bool ForcesSimpleGravel() const = 0;                   // draws flat gravel, whatever the options say
    virtual platform::Box GetBoundsIncludingOuterArea() const = 0; // everything that can be seen
    virtual std::span<platform::Collider* const> BorderCollidersToIgnoreByFish() const = 0;

    // Garbage, which the player collects.
    virtual void AddPollutionItem(IDecoration& item) = 0;
    virtual bool IsPollutionCollider(const platform::Collider& collider) const = 0;
    virtual IDecoration* GetPollutionDecoration(const platform::Collider& collider) const = 0;
    virtual IDecoration* HighlitedDeco() const = 0;
    virtual void SetHighlitedDeco(IDecoration* item, float amount) = 0; // 0 to 1
    virtual void RemovePollutionItem(IDecoration& item) = 0; // call it when the player has collected the item
    virtual int PollutionItemsCount() const = 0;

    // PopulatePollutionItemsForMap writes the places of garbage on the map to `places`, as many as fit, and returns
    // their number.
    virtual int PopulatePollutionItemsForMap(std::span<platform::Vector3> places) const = 0;
    virtual platform::Vector2 GetRelativeDiverPosition() const = 0;
    // Returns the point's position on the map (x, y) and its height (z), all as shares of the habitat's size.
    virtual platform::Vector3 WorldToRelativeMapPosition(platform::Vector3 point) const = 0;
    virtual platform::Vector2 GetDiverVector() const = 0;         // the diver's view direction on the map
    virtual std::vector<platform::Vector3> Landmarks() const = 0; // places that the diver should look at first
};

} // namespace Shoalcore
