#pragma once

#include "contracts/widgets/ButtonEncapsulationV2Callbacks.h"
#include "core/components/ComponentExtensionBase.h"
#include "core/enums/GradientStylesV2.h"
#include "core/enums/IconTypesV2.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <string_view>

namespace kt7 {

class AllowedInputObjectBlocking;
class ButtonReplacementV2;
class IToggleEncapsulationV2Callbacks;
class TextReplacementV2;
class ToggleReplacementV2;

// A round button or toggle over the water, with its name below. No finger on it reaches a stick or the scene.
class HudControl final : public ComponentExtensionBase {
public:
    platform::Ref<ButtonReplacementV2> Button; // or
    platform::Ref<ToggleReplacementV2> Toggle;
    platform::Ref<TextReplacementV2> Label, Count;
    platform::Ref<platform::SceneObject> Badge;

    HudControl();
    ~HudControl() override;

    // The name is the id of its phrase.
    void Reconfigure(IconTypesV2 icon, std::string_view name, const ButtonEncapsulationV2Callbacks& logic,
                     GradientStylesV2 gradient = GradientStylesV2::DarkBlueButton);
    void Reconfigure(IconTypesV2 icon, std::string_view name, std::shared_ptr<IToggleEncapsulationV2Callbacks> logic);
    void ShowCount(int count); // on a badge; 0 hides it

    static void Describe(platform::Fields<HudControl>& fields);

protected:
    void DestroyInternal() override;

private:
    void ShowName(std::string_view name);

    std::unique_ptr<AllowedInputObjectBlocking> blocker_;
};

} // namespace kt7
