/*
 * Converts colour replacements to the engine's format and draws random ones for a skin. Both
 * functions rely on the order of GfxGame::GetRecolorColors: a colour's index there selects its
 * field in RecolorData and its entry in SkinColors.
 */
#include "gfx/items/creatures/Recoloring.h"

#include "gfx/game/GfxGame.h"
#include "gfx/items/creatures/Species.h"
#include "platform/maths/Random.h"

#include <algorithm>
#include <array>
#include <functional>
#include <vector>

namespace kt7 {

using Shoalcore::RecolorData;

namespace {

// Where RecolorData stores the replacement of each colour, in the order of GfxGame::GetRecolorColors.
constexpr platform::Color RecolorData::*slots[] = {&RecolorData::redReplace,  &RecolorData::greenReplace,
                                                   &RecolorData::blueReplace, &RecolorData::yellowReplace,
                                                   &RecolorData::lilaReplace, &RecolorData::cyanReplace};

} // namespace

std::optional<RecolorData> RecolorSpecifications2RecolorData(const RecolorSpecifications& specifications) {
    const auto& sources = GfxGame::GetRecolorColors();
    RecolorData data;
    bool isChanged = false;
    for (const RecolorSpecification* const one :
         {&specifications.Specification1, &specifications.Specification2, &specifications.Specification3}) {
        const auto source = std::ranges::find(sources, one->Source);
        // Skips unused entries and colours that the engine can't replace. If two entries have the
        // same source, the later one wins.
        if (source == sources.end() || *one == RecolorSpecification::None()) continue;
        platform::Color target = one->Target;
        // The strength travels in the alpha channel and overwrites the target's own alpha.
        target.a = one->StrengthBetween0And1;
        data.*slots[source - sources.begin()] = target;
        isChanged = true;
    }
    return isChanged ? std::optional(data) : std::nullopt;
}

RecolorSpecifications DrawRecolorSpecifications(const SkinColors& colors, platform::Random& chance) {
    std::vector<size_t> sources;
    for (size_t i = 0; i < colors.Changes.size(); ++i)
        if (colors.Shows(i)) sources.push_back(i);
    // Largest change first, and equal ones in their old order. Changes of 0.3, 0.005, 0.1, 0.3, 0
    // and 0.02 give the indices 0, 3, 2, 5, of which the first three are used.
    std::ranges::stable_sort(sources, std::greater(), [&](size_t i) { return colors.Changes[i]; });

    std::array<RecolorSpecification, 3> replaced;
    for (size_t i = 0; i < std::min(sources.size(), replaced.size()); ++i) {
        // Drawn in separate statements because the order in which arguments are evaluated isn't
        // fixed; the same random state must give the same colours.
        const float hue = chance.Value();
        const float saturation = chance.Float(0.5f, 1);
        const float value = chance.Float(0.5f, 1);
        replaced[i].Source = GfxGame::GetRecolorColors()[sources[i]];
        replaced[i].Target = platform::Color32(platform::FromHsv(hue, saturation, value));
        replaced[i].StrengthBetween0And1 = 1;
        // The most visible colour keeps full strength; each other one is weakened in about half of
        // the cases.
        if (i > 0 && chance.Value() > 0.5f) replaced[i].StrengthBetween0And1 = chance.Float(0.7f, 1);
    }
    return {replaced[0], replaced[1], replaced[2]};
}

} // namespace kt7
