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

// Frames what the player has selected in the water with four corners, and shows its name below. Only the part inside
// the component's own rectangle, the free area between the controls, is framed.
class ChosenMark final : public ComponentExtensionBase {
public:
    platform::Ref<platform::RectTransform> Corners;
    platform::Ref<TextReplacementV2> Name;

    void ShowName(std::shared_ptr<const IString> name);
    // Call it in each frame. Hides the mark if `place` is empty: then the selected creature or decoration has no body
    // yet. Without `hasCorners`, only the name is shown.
    void Follow(const ScreenPosition& place, bool hasCorners = true);
    void Hide();

    static void Describe(platform::Fields<ChosenMark>& fields);
};

} // namespace kt7
