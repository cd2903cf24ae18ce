#include "ui/windows/DialogGrowth.h"

#include "platform/content/ComponentFields.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/RectTransform.h"

#include <algorithm>

namespace kt7 {

void DialogGrowth::Describe(platform::Fields<DialogGrowth>& fields) { fields("Beside", &DialogGrowth::Beside); }

// Enlarges the dialog by a factor at which even the largest dialog would still fit below the money display.
void DialogGrowth::Grow() {
    constexpr float Width = 700, Height = 448, MoneyAndEdge = 92, Most = 1.25f;
    const platform::Transform* const around = Transform().Parent();
    const auto* const window = around ? around->Owner().Get<platform::RectTransform>() : nullptr;
    if (!window) return;
    const platform::Vector2 room = window->Size() - platform::Vector2(2 * Beside, MoneyAndEdge);
    const float scale = std::clamp(std::min(room.x / Width, room.y / Height), 1.0f, Most);
    if (Transform().LocalScale().x != scale) Transform().SetLocalScale({scale, scale, 1});
}

} // namespace kt7
