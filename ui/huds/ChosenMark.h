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

// Four corners around what is chosen in the water, and its name below. Its own place is the free water between the
// controls.
class ChosenMark final : public ComponentExtensionBase {
public:
    platform::Ref<platform::RectTransform> Corners;
    platform::Ref<TextReplacementV2> Name;

    void ShowName(std::shared_ptr<const IString> name);
    // In each frame. It hides as long as the place has no size: then there is no body yet.
    void Follow(const ScreenPosition& place, bool hasCorners = true);
    void Hide();

    static void Describe(platform::Fields<ChosenMark>& fields);
};

} // namespace kt7
