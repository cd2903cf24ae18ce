#include "gfx/items/creatures/Recoloring.h"

#include "gfx/game/GfxGame.h"
#include "gfx/items/creatures/Species.h"
#include "platform/maths/Random.h"

#include <algorithm>

namespace kt7 {

using Shoalcore::RecolorData;

namespace {

// In the order of GfxGame::GetRecolorColors.
constexpr platform::Color RecolorData::*slots[] = {&RecolorData::redReplace,  &RecolorData::greenReplace,
                                                   &RecolorData::blueReplace, &RecolorData::yellowReplace,
                                                   &RecolorData::lilaReplace, &RecolorData::cyanReplace};
constexpr size_t Cyan = 5;

} // namespace

std::optional<RecolorData> RecolorSpecifications2RecolorData(const RecolorSpecifications& specifications) {
    const auto& sources = GfxGame::GetRecolorColors();
    RecolorData data;
    bool isChanged = false;
    for (const RecolorSpecification* const one :
         {&specifications.Specification1, &specifications.Specification2, &specifications.Specification3}) {
        const auto source = std::ranges::find(sources, one->Source);
        if (source == sources.end() || *one == RecolorSpecification::None()) continue;
        platform::Color target = one->Target;
        target.a = one->StrengthBetween0And1;
        data.*slots[source - sources.begin()] = target;
        isChanged = true;
    }
    return isChanged ? std::optional(data) : std::nullopt;
}

RecolorSpecifications DrawRecolorSpecifications(const SkinColors& colors, platform::Random& chance) {
    const auto replace = [&](size_t source) {
        const float hue = chance.Value();
        const float saturation = chance.Float(0.5f, 1);
        const float value = chance.Float(0.5f, 1);
        RecolorSpecification one;
        one.Source = GfxGame::GetRecolorColors()[source];
        one.Target = platform::Color32(platform::FromHsv(hue, saturation, value));
        one.StrengthBetween0And1 = 1;
        return one;
    };
    if (colors.Grey > 0.8f) return {replace(Cyan), {}, {}};

    const std::array<int, 3> dominant = colors.Dominant();
    const auto replaceIfSeen = [&](int source) {
        if (colors.Amounts[source] <= 0.001f) return RecolorSpecification::None();
        RecolorSpecification one = replace(source);
        if (chance.Value() > 0.5f) one.StrengthBetween0And1 = chance.Float(0.7f, 1);
        return one;
    };
    const RecolorSpecification first = replace(dominant[0]);
    const RecolorSpecification second = replaceIfSeen(dominant[1]);
    const RecolorSpecification third = replaceIfSeen(dominant[2]);
    return {first, second, third};
}

} // namespace kt7
