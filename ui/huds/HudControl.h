#pragma once

#include "contracts/widgets/ButtonEncapsulationV2Callbacks.h"
#include "core/components/ComponentExtensionBase.h"
#include "core/enums/GradientStylesV2.h"
#include "core/enums/IconTypesV2.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <optional>
#include <string_view>

namespace kt7 {

class AllowedInputObjectBlocking;
class ButtonReplacementV2;
class ButtonWithThumbnailV2;
class GameBase;
class I2DThumbnailInfo;
class IString;
class IToggleEncapsulationV2Callbacks;
class TextReplacementV2;
class ToggleReplacementV2;
enum class ILogicSkillTypes : int32_t;
struct ButtonReplacementV2Callbacks;

// A control of a HUD with its name below it. Touches on it reach neither the joysticks nor the scene.
class HudControl : public ComponentExtensionBase {
public:
    platform::Ref<TextReplacementV2> Label;

    HudControl();
    ~HudControl() override;

    void ShowName(std::string_view name);               // `name` is the id of a phrase
    void ShowText(std::shared_ptr<const IString> text); // a text that isn't a phrase
    void SetShown(bool shown);
    void FollowTutorial(); // hides the control while the tutorial hasn't explained it yet

    static void Describe(platform::Fields<HudControl>& fields);

protected:
    void DestroyInternal() override;

private:
    std::unique_ptr<AllowedInputObjectBlocking> blocker_;
    std::optional<bool> shown_; // as set by SetShown; none: as in the template
};

// A round button or toggle that can be highlighted, show a number on a badge, and explain why it is disabled.
class HudPressable : public HudControl {
public:
    platform::Ref<platform::SceneObject> Badge;
    platform::Ref<TextReplacementV2> Count;
    platform::Ref<ButtonReplacementV2> ButtonWhy; // covers the control while it is disabled

    void ShowCount(int count); // on the badge; 0 hides it
    void SetHighlighted(bool highlighted);
    // Covers the control, so that a tap calls `run` or shows the text of `why`. An empty function uncovers it.
    void DoInstead(const Action<>& run);
    void Explain(const Func<std::shared_ptr<const IString>>& why);
    // If the player hasn't reached the level that `feature` needs, a tap tells him that level.
    void ExplainLock(GameBase& game, ILogicSkillTypes feature);
    bool AsksForAttention() const { return Owner().Active() && (highlighted_ || count_ > 0); }

    static void Describe(platform::Fields<HudPressable>& fields);

protected:
    virtual void Highlight(bool highlighted) = 0;

private:
    int count_ = 0;
    bool highlighted_ = false;
};

class HudButton final : public HudPressable {
public:
    platform::Ref<ButtonReplacementV2> Button;

    void Reconfigure(IconTypesV2 icon, std::string_view name, const ButtonEncapsulationV2Callbacks& logic,
                     GradientStylesV2 gradient = GradientStylesV2::DarkBlueButton);
    // With the gradient RedButton the player receives the price; with any other one he pays it.
    void ReconfigurePrice(std::string_view name, const ButtonEncapsulationV2Callbacks& logic,
                          const SimpleMonetaryValueStructBased& price, GradientStylesV2 gradient);
    void Reconfigure(const ButtonReplacementV2Callbacks& shown, GradientStylesV2 gradient); // without a name below it

    static void Describe(platform::Fields<HudButton>& fields);

protected:
    void Highlight(bool highlighted) override;
};

class HudToggle final : public HudPressable {
public:
    platform::Ref<ToggleReplacementV2> Toggle;

    // `gradient` is that of the toggle while it is off.
    void Reconfigure(IconTypesV2 icon, std::string_view name, std::shared_ptr<IToggleEncapsulationV2Callbacks> logic,
                     std::optional<GradientStylesV2> gradient = {});
    void Reconfigure(IconTypesV2 iconOn, IconTypesV2 iconOff, std::string_view name,
                     std::shared_ptr<IToggleEncapsulationV2Callbacks> logic);

    static void Describe(platform::Fields<HudToggle>& fields);

protected:
    void Highlight(bool highlighted) override;

private:
    void SetFace(GradientStylesV2 gradient);
};

// Shows a picture of the current item, such as the tank's background. A tap lets the player choose another item.
class HudPicture final : public HudControl {
public:
    platform::Ref<ButtonWithThumbnailV2> Picture;

    // Without a picture, the button shows a plus sign.
    void Reconfigure(std::string_view name, const ButtonEncapsulationV2Callbacks& logic,
                     std::shared_ptr<I2DThumbnailInfo> pictureOrNone);
    void Free(); // releases the objects of the game

    static void Describe(platform::Fields<HudPicture>& fields);
};

} // namespace kt7
