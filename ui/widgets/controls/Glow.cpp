/*
 * Remembers in wanted_ which edges are to glow and in places_ where glowing is allowed. Set
 * changes one edge, ShowOnlyAt rechecks the remembered ones, and Show applies the limit.
 */
#include "ui/widgets/controls/Glow.h"

#include "platform/scene/World.h"
#include "ui/widgets/base/EffectV2Base.h"

#include <algorithm>

namespace kt7 {

Glow& Glow::Now() { return platform::World::Now().Service<Glow>(); }

void Glow::Set(const platform::Ref<EffectV2Base>& edge, bool glows) {
    if (!edge) return;
    // Also drops refs that have become null, and keeps an edge from being listed twice.
    std::erase_if(wanted_, [&edge](const auto& known) { return !known || known == edge; });
    if (!glows) return edge->SetOrUnset(false, EffectTypesV2::HighlightEffect);
    wanted_.push_back(edge);
    Show(*edge);
}

void Glow::ShowOnlyAt(const std::optional<Places>& places) {
    if (places_ == places) return;
    places_ = places;
    // Iterates over a copy, so changes to wanted_ during Show can't invalidate the loop.
    for (const auto& edge : std::vector(wanted_))
        if (edge) Show(*edge);
}

void Glow::Show(EffectV2Base& edge) const {
    const auto holds = [&edge](const auto& place) { return place && edge.Transform().IsBelow(*place); };
    // An empty list of places, unlike none, lets no edge glow.
    edge.SetOrUnset(!places_ || std::ranges::any_of(*places_, holds), EffectTypesV2::HighlightEffect);
}

} // namespace kt7
