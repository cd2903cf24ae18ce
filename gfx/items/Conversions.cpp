/*
 * Translates sizes and types of water from the engine's terms to those of the game. A length is
 * first sorted into a class, and the class then picks the band that limits it.
 */
#include "gfx/items/Conversions.h"

#include <algorithm>

namespace kt7 {

namespace {

struct SizeBand {
    float From, To; // cm
};
// The bands leave gaps, from 6 to 8 and from 14 to 20 cm. Lengths in a gap belong to the class
// below and are cut to its upper end.
constexpr SizeBand small{4, 6}, medium{8, 14}, large{20, 30};

} // namespace

ILogicCreaturePrototypeSizeClasses GetSizeClass(float sizeInCm) {
    using enum ILogicCreaturePrototypeSizeClasses;
    // The limits themselves belong to the lower class: 8 cm is Small and 20 cm is Medium.
    return sizeInCm > large.From ? Large : sizeInCm > medium.From ? Medium : Small;
}

FloatRange GetSizeRange(float adultSizeInCm) {
    using enum ILogicCreaturePrototypeSizeClasses;
    const auto sizeClass = GetSizeClass(adultSizeInCm);
    const SizeBand band = sizeClass == Large ? large : sizeClass == Medium ? medium : small;
    // For example, 17 cm is Medium and is cut to 14, which gives 7 to 14 cm; 25 cm is Large and
    // stays, which gives 12.5 to 25 cm.
    const float size = std::clamp(adultSizeInCm, band.From, band.To);
    return {size / 2, size};
}

MultipleWaterTypes WaterTypes2Gfx(Shoalcore::WaterType waters) {
    using Shoalcore::WaterType;
    // Brackish already covers both results, so the other flags no longer matter.
    if (HasAny(waters, WaterType::Brack)) return MultipleWaterTypes::SaltAndFresh;
    // Starts without a flag, and stays so if `waters` has none of the three types.
    MultipleWaterTypes both{};
    if (HasAny(waters, WaterType::Fresh)) both |= MultipleWaterTypes::Fresh;
    if (HasAny(waters, WaterType::Salt)) both |= MultipleWaterTypes::Salt;
    return both;
}

} // namespace kt7
