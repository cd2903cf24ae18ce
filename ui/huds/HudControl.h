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

// A round button or toggle over the water, with its name below; or one with a price or a
// picture. No finger on it reaches a stick or
// the scene.
class HudControl final : public ComponentExtensionBase {
public:
    platform::Ref<ButtonReplacementV2> Button; // or
    platform::Ref<ToggleReplacementV2> Toggle; // or
    platform::Ref<ButtonWithThumbnailV2> Picture;
    platform::Ref<TextReplacementV2> Label, Count;
    platform::Ref<platform::SceneObject> Badge;
    platform::Ref<ButtonReplacementV2> ButtonWhy; // over a grey one

    HudControl();
    ~HudControl() override;

    // The name is the id of its phrase.
    void Reconfigure(IconTypesV2 icon, std::string_view name, const ButtonEncapsulationV2Callbacks& logic,
                     GradientStylesV2 gradient = GradientStylesV2::DarkBlueButton);
    // While it is off, a toggle has the gradient.
    void Reconfigure(IconTypesV2 icon, std::string_view name, std::shared_ptr<IToggleEncapsulationV2Callbacks> logic,
                     std::optional<GradientStylesV2> gradient = {});
    // Purple spends, red sells.
    void ReconfigurePrice(std::string_view name, const ButtonEncapsulationV2Callbacks& logic,
                          const SimpleMonetaryValueStructBased& price, GradientStylesV2 gradient);
    // What is there now; none: an empty frame.
    void ReconfigurePicture(std::string_view name, const ButtonEncapsulationV2Callbacks& logic,
                            std::shared_ptr<I2DThumbnailInfo> pictureOrNone);
    void FreePicture(); // of the game
    // For the name alone, below something else that fingers move.
    void ShowName(std::string_view name);
    void ShowText(std::shared_ptr<const IString> text); // in its place
    void SetShown(bool shown);
    void FollowTutorial();     // what it hasn't explained yet isn't there
    void ShowCount(int count); // on a badge; 0 hides it
    void SetHighlighted(bool highlighted);
    // While it is grey, a tap tells why; none: it is usable.
    void Explain(const Func<std::shared_ptr<const IString>>& why);
    void ExplainLock(GameBase& game, ILogicSkillTypes feature); // tells its level, until the player has reached that
    bool AsksForAttention() const { return Owner().Active() && (highlighted_ || count_ > 0); }

    static void Describe(platform::Fields<HudControl>& fields);

protected:
    void DestroyInternal() override;

private:
    void SetFace(GradientStylesV2 gradient);

    std::unique_ptr<AllowedInputObjectBlocking> blocker_;
    std::optional<bool> shown_; // by its HUD
    int count_ = 0;
    bool highlighted_ = false;
};

} // namespace kt7
