#pragma once

#include "gfx/missions/MyMissionHabiatData.h"

#include <span>

namespace kt7 {

class GfxParameters;

// Keeps where each of the three habitat missions is played now, also across saves. Another count of wins gives another
// place; one whose species the catalogue doesn't know is drawn again.
class MyGfxRandomMissionManager {
public:
    MyGfxRandomMissionManager(GfxParameters& parameters, std::span<const uint8_t> data);

    const MyMissionHabiatData& GetCleanMission(uint32_t timesRewarded);
    const MyMissionHabiatData& GetCatchMission(uint32_t timesRewarded);
    const MyMissionHabiatData& GetPhotoMission(uint32_t timesRewarded);
    Bytes GetPersistData() const;

private:
    using HabitatType = Shoalcore::HabitatType;

    MyMissionHabiatData RandomHabitat(uint32_t timesRewarded, bool withSpecies);
    // The first run is authored, as far as its species is there.
    MyMissionHabiatData WithSpecies(uint32_t timesRewarded, const MyMissionHabiatData& first);
    bool IsKnown(const std::string& species) const;

    GfxParameters& parameters_;
    MyMissionHabiatData clean_, catch_, photo_;
};

} // namespace kt7
