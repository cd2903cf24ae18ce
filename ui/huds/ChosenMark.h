#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/scene/Ref.h"

#include <memory>

namespace platform {
class RectTransform;
}

namespace kt7 {

class IString;
class TextReplacementV2;
struct ScreenPosition;

// Marks a creature or decoration in the tank: shows its name, and frames it with four corners if it is selected.
class ChosenMark final : public ComponentExtensionBase {
public:
    platform::Ref<platform::RectTransform> Corners;
    platform::Ref<TextReplacementV2> Name;

    void ShowName(std::shared_ptr<const IString> name);
    // Moves the mark to `place`, where the creature or decoration is on the screen. Call it in each frame. Without
    // `hasCorners`, only the name is shown.
    void Follow(const ScreenPosition& place, bool hasCorners = true);
    void Hide();

    static void Describe(platform::Fields<ChosenMark>& fields);
};

} // namespace kt7
