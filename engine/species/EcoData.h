#pragma once

#include "platform/content/Fields.h"

namespace Shoalcore {

PLATFORM_ENUM(EcoHabitatType, int32_t, None, HeavyPlanted, Caves, Open)
PLATFORM_ENUM(EcoFoodType, int32_t, Omnivore, Herbivore, Carnivore)
PLATFORM_ENUM(EcoBehaviourType, int32_t, Default, Sucker) // suckers hold on to glass and stones
PLATFORM_ENUM(EcoCareLevel, int32_t, Undefined, Beginner, Easy, Medium, Hard, Special)

// The range of a water value in which a species thrives. If `used` is false, any value suits the species.
struct EcoRange {
    bool used = false;
    float min = 0, max = 0;

    static EcoRange GetMerged(const EcoRange& a, const EcoRange& b, float mergeFactor);
    friend bool operator==(const EcoRange&, const EcoRange&) = default;
    static void Describe(platform::Fields<EcoRange>& f);
};

// How a species lives. The game only uses behaviourType and eatsSmallerFish so far.
struct EcoData {
    EcoRange phRange, tempCelsiusRange, densityRange, generalHardnessRange, carbonateHardnessRange, nitratePpmRange;
    int minGroupSize = 1;
    EcoHabitatType habitatType = EcoHabitatType::None;
    EcoFoodType foodType = EcoFoodType::Omnivore;
    EcoBehaviourType behaviourType = EcoBehaviourType::Default;
    EcoCareLevel careLevel = EcoCareLevel::Undefined;
    float algaeConsumeAmount = 0; // 0 to 1
    int maxAge = 0;
    bool eatsSmallerFish = false;

    // `mergeFactor` 0 gives the needs of `a`, 1 those of `b`.
    static EcoData GetMerged(const EcoData& a, const EcoData& b, float mergeFactor);
    friend bool operator==(const EcoData&, const EcoData&) = default;
    static void Describe(platform::Fields<EcoData>& f);
};

} // namespace Shoalcore
