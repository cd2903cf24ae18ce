#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/scene/Component.h"
#include "platform/ui/RectTransform.h"

namespace kt7 {

class TextReplacementV2;

// Makes its object as wide as the content needs, but at most as wide as another rectangle, minus Padding.
class KeepMaxWidthOfParentInCombinationWithLayoutGroup final : public platform::Component {
public:
    float Padding = 0;
    platform::Ref<platform::RectTransform> RectWithMaxWidth;

    void OnLateFrame() override;
    static void Describe(platform::Fields<KeepMaxWidthOfParentInCombinationWithLayoutGroup>& fields);
};

// Stretches its rectangle over the parent once, with the pivot at the bottom. No template uses it so far.
class SetToStretchBelow final : public ComponentExtensionBase {
public:
    static void Describe(platform::Fields<SetToStretchBelow>&) {}

protected:
    void StartInternal() override;
};

// Shows the frames per second while the player's settings ask for them.
class FrameRateCounter final : public ComponentExtensionBase {
public:
    platform::Ref<platform::SceneObject> UI;
    platform::Ref<TextReplacementV2> TextReplacement;

    void OnFrame() override;
    static void Describe(platform::Fields<FrameRateCounter>& fields);

protected:
    void StartInternal() override;

private:
    void ApplyVisibility();
    void Show(double framesPerSecond);

    double shownAt_ = 0; // when the text was last updated, on the clock of World
    int frames_ = 0;     // frames since `shownAt_`
};

} // namespace kt7
