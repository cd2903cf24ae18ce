#include "ui/widgets/displays/Breathing.h"

#include "core/dates/DateTimeReplacement.h"
#include "platform/content/ComponentFields.h"
#include "platform/ui/Graphic.h"

#include <cmath>
#include <numbers>

namespace kt7 {

void Breathing::Describe(platform::Fields<Breathing>& fields) {
    fields("Seconds", &Breathing::Seconds).AtLeast(0.1);
    fields("Scales", &Breathing::Scales);
    fields("Alphas", &Breathing::Alphas);
    fields("Delay", &Breathing::Delay);
}

void Breathing::OnFrame() {
    const double breaths = DateTimeReplacement::SecondsSinceStartup() / Seconds - Delay;
    const auto share = static_cast<float>(0.5 - 0.5 * std::cos(2 * std::numbers::pi * (breaths - std::floor(breaths))));
    const float scale = std::lerp(Scales.x, Scales.y, share);
    Owner().Transform().SetLocalScale({scale, scale, 1});
    if (auto* const graphic = Owner().Get<platform::Graphic>())
        graphic->SetRendererAlpha(std::lerp(Alphas.x, Alphas.y, share));
}

} // namespace kt7
