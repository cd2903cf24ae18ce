#pragma once

#include "gfx/missions/MyMissionHabiatData.h"

#include <span>

namespace kt7 {

class GfxParameters;

// Chooses where each of the three habitat missions takes place, and saves it. Until a mission is first won, its place
// is the same in every game; later ones are random.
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
    // Returns `first` until the first win, if the catalogue knows its species, else a random habitat.
    MyMissionHabiatData WithSpecies(uint32_t timesRewarded, const MyMissionHabiatData& first);

    bool IsKnown(const std::string& species) const;

    GfxParameters& parameters_;
    MyMissionHabiatData clean_, catch_, photo_;
};

} // namespace kt7
