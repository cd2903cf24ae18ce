#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/looks/LookRecords.h"

#include <array>
#include <memory>
#include <optional>
#include <utility>

namespace kt7 {

class ButtonReplacementV2;
class ButtonWithColorV2;
class ButtonWithMonetaryValueV2Real;
class EditCreatureEncapsulation;
class IContainerWithCreatures;
class ISliderEncapsulationV2Callbacks;
class SliderWithGradientV2;
class TextReplacementV2;
class ThumbnailInUIV2;

// Controls for one change of colour: which colour becomes which other one, and how strongly.
class RecolorLineUI final : public ComponentExtensionBase {
public:
    platform::Ref<platform::SceneObject> Colors;
    platform::Ref<ButtonWithColorV2> Source, Target;
    platform::Ref<TextReplacementV2> TextStrength;
    platform::Ref<SliderWithGradientV2> Strength;
    platform::Ref<ButtonReplacementV2> ButtonClear;
    // Shown instead of the controls above: ButtonAdd while the line is unused, ButtonSkill while the player lacks the
    // skill for it
    platform::Ref<ButtonReplacementV2> ButtonAdd, ButtonSkill;
    static void Describe(platform::Fields<RecolorLineUI>& fields);
};

// Lets the player recolour a creature, with a preview before he pays.
class ModalWindowRecolorCreatureUI final : public ModalWindowUI<RecolorWindow> {
public:
    ~ModalWindowRecolorCreatureUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<ThumbnailInUIV2> Picture;
    platform::Ref<TextReplacementV2> TextName;
    platform::Ref<ButtonReplacementV2> ButtonSelectCreature;
    platform::Ref<RecolorLineUI> Line1, Line2, Line3;
    platform::Ref<ButtonReplacementV2> ButtonRandom, ButtonReset;
    platform::Ref<ButtonWithMonetaryValueV2Real> ButtonBuy;

    static void Describe(platform::Fields<ModalWindowRecolorCreatureUI>& fields);
    void OnFrame() override;

protected:
    void Configure() override;
    void OnTopmostAgain() override { Refresh(); } // a skill may have been learnt meanwhile

private:
    int Count() const;
    IContainerWithCreatures* Tank() const;
    void Refresh();
    void OnStrength(size_t i, float strength);
    void ShowLine(size_t i);
    void ShowButtons(); // those that depend on the chosen colours
    void TakeRandomColors();
    void PickCreature();
    void TellThatNothingShows(); // for creatures that are too pale or too dark for new colours
    void PickSource(size_t i);
    void PickTarget(size_t i);
    void Buy();

    std::shared_ptr<EditCreatureEncapsulation> creature_; // null: the player still has to choose one
    std::array<std::shared_ptr<ISliderEncapsulationV2Callbacks>, 3> strengths_;
    std::array<float, 3> drawnStrengths_{}; // at the last large step; see LargeStep
    double drawsAt_ = -1; // when to draw the preview, in seconds since the program's start; -1: it is up to date
    std::optional<std::pair<const Creature*, RecolorSpecifications>> drawn_;
};

} // namespace kt7
