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

// Something over the water with its name below: a slider, or one of the kinds that follow. No finger on it reaches a
// stick or the scene.
class HudControl : public ComponentExtensionBase {
public:
    platform::Ref<TextReplacementV2> Label;

    HudControl();
    ~HudControl() override;

    void ShowName(std::string_view name);               // the id of its phrase
    void ShowText(std::shared_ptr<const IString> text); // in its place
    void SetShown(bool shown);
    void FollowTutorial(); // what it hasn't explained yet isn't there

    static void Describe(platform::Fields<HudControl>& fields);

protected:
    void DestroyInternal() override;

private:
    std::unique_ptr<AllowedInputObjectBlocking> blocker_;
    std::optional<bool> shown_; // by its HUD
};

// A round one that asks for a finger: it glows, has a badge, and tells why it is grey.
class HudPressable : public HudControl {
public:
    platform::Ref<platform::SceneObject> Badge;
    platform::Ref<TextReplacementV2> Count;
    platform::Ref<ButtonReplacementV2> ButtonWhy; // over a grey one

    void ShowCount(int count); // on the badge; 0 hides it
    void SetHighlighted(bool highlighted);
    // While it is grey, a tap does that, or tells why; none: it is usable.
    void DoInstead(const Action<>& run);
    void Explain(const Func<std::shared_ptr<const IString>>& why);
    void ExplainLock(GameBase& game, ILogicSkillTypes feature); // tells its level, until the player has reached that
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
    // Purple spends, red sells.
    void ReconfigurePrice(std::string_view name, const ButtonEncapsulationV2Callbacks& logic,
                          const SimpleMonetaryValueStructBased& price, GradientStylesV2 gradient);
    void Reconfigure(const ButtonReplacementV2Callbacks& shown, GradientStylesV2 gradient); // all of it on the button

    static void Describe(platform::Fields<HudButton>& fields);

protected:
    void Highlight(bool highlighted) override;
};

class HudToggle final : public HudPressable {
public:
    platform::Ref<ToggleReplacementV2> Toggle;

    // While it is off, it has the gradient.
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

// Shows what is there now, and leads to the others.
class HudPicture final : public HudControl {
public:
    platform::Ref<ButtonWithThumbnailV2> Picture;

    // Without a picture it is an empty frame.
    void Reconfigure(std::string_view name, const ButtonEncapsulationV2Callbacks& logic,
                     std::shared_ptr<I2DThumbnailInfo> pictureOrNone);
    void Free(); // of the game

    static void Describe(platform::Fields<HudPicture>& fields);
};

} // namespace kt7
