/*
 * Declares the HUDs with which the player changes the ground, background, carpet or light of a
 * tank. LookHud fixes the course of events: BindTank connects the controls once through BindLook,
 * and ShowLook then brings them up to date as often as needed. Each derived class finds its placed
 * object through a private lookup that yields null if there is none, so ShowLook has to work for
 * an empty tank as well.
 */
#pragma once

#include "ui/huds/TankHud.h"

namespace kt7 {

class Background;
class EditBackgroundEncapsulation;
class EditGravelEncapsulation;
class EditLightEncapsulation;
class Gravel;
class HudControl;
class HudPicture;
class IContainerWithGravels;
class Scattered;
class SliderWithGradientV2;
enum class EditGravelRecolorModes : int32_t;
enum class IGfxScatteredGfxEditScatteredBrushModes : int32_t;
enum class ILogicGravelIndex : int32_t;

// Base of the HUDs that change the looks of a tank: ground, background, carpet or light.
class LookHud : public TankHud {
protected:
    // Final, so that derived classes put their set-up into BindLook, which runs only if a tank is
    // shown.
    void BindTank() final;
    void Free() override;
    // Calls ShowLook without the tank test of BindTank, so an override can't rely on a tank being
    // there.
    void OnUncovered() final { ShowLook(); }
    // Connects what stays the same while the tank is shown. Anything that depends on the object in
    // place belongs in ShowLook.
    virtual void BindLook() = 0;
    virtual void ShowLook() = 0; // updates the controls; called after each change

    // Has to be assigned in BindLook. The ground and the background leave it unused, as their
    // pictures get logic without a permission test.
    ButtonEncapsulationV2Callbacks choose_; // logic of the HudPicture, if choosing isn't always permitted
};

class HudAquariumEditGravel final : public LookHud {
public:
    platform::Ref<HudPicture> SetOne, SetTwo; // the two layers of the ground
    platform::Ref<HudToggle> ToggleRecolorMode1, ToggleRecolorMode2;
    platform::Ref<platform::SceneObject> Hills, Colors; // only one of them is visible
    platform::Ref<HudButton> Previous, Random, Next;
    platform::Ref<HudControl> Hue, Saturation;
    platform::Ref<HudButton> ButtonReset;
    platform::Ref<SliderWithGradientV2> SelectHueSlider, SelectSaturationSlider;

    static void Describe(platform::Fields<HudAquariumEditGravel>& fields);

protected:
    void BindLook() override;
    void Free() override;
    void ShowLook() override;

private:
    Gravel* Ground() const;
    // The two method pointers belong together: `can` has to answer for the change that `set`
    // makes.
    ButtonEncapsulationV2Callbacks OfHills(bool (Gravel::*set)(IContainerWithGravels*),
                                           bool (Gravel::*can)(IContainerWithGravels*), bool endsStep);
    std::shared_ptr<IToggleEncapsulationV2Callbacks> ColorOf(EditGravelRecolorModes layer);
    void Choose(ILogicGravelIndex layer);
    void ResetColor();
    void OnRecolorModeChanged(EditGravelRecolorModes mode);

    // Null unless a layer is being recoloured. The colour sliders take their logic from it, so it
    // is replaced together with that logic and dropped in Free.
    std::shared_ptr<EditGravelEncapsulation> recolored_;
};

class HudAquariumEditBackground final : public LookHud {
public:
    platform::Ref<HudPicture> Set;
    platform::Ref<HudButton> Previous, Random, Next;
    platform::Ref<HudButton> SelectSingleColor, SelectColorGradientTop, SelectColorGradientBottom;
    platform::Ref<HudButton> SelectExternalTexture, Delete;

    static void Describe(platform::Fields<HudAquariumEditBackground>& fields);

protected:
    void BindLook() override;
    void ShowLook() override;

private:
    std::shared_ptr<EditBackgroundEncapsulation> Selection() const;
    // Does nothing without a background; otherwise `set` runs on a wrapper made just for this
    // call.
    void Vary(void (EditBackgroundEncapsulation::*set)());
    void Remove();
};

class HudAquariumEditScattered final : public LookHud {
public:
    platform::Ref<HudPicture> Set1;
    platform::Ref<HudToggle> ToggleBrushModeSet, ToggleBrushModeUnset;
    platform::Ref<HudButton> RemoveAll;

    std::string_view Advice() override;
    std::shared_ptr<const IString> AdviceValue() override;
    static void Describe(platform::Fields<HudAquariumEditScattered>& fields);

protected:
    void BindLook() override;
    void ShowLook() override;

private:
    Scattered* Cover() const;
    std::shared_ptr<IToggleEncapsulationV2Callbacks> BrushOf(IGfxScatteredGfxEditScatteredBrushModes mode);
    void EraseAll();
    // Gets true when a finger starts to use the brush or the eraser, and false when it stops.
    void OnPainting(bool paints);
};

class HudAquariumEditLight final : public LookHud {
public:
    platform::Ref<HudPicture> Set;
    platform::Ref<HudButton> SelectSingleColor;
    platform::Ref<HudControl> Intensity;
    platform::Ref<SliderWithGradientV2> SelectIntensitySlider;

    static void Describe(platform::Fields<HudAquariumEditLight>& fields);

protected:
    void BindLook() override;
    void Free() override;
    void ShowLook() override;

private:
    std::shared_ptr<EditLightEncapsulation> Selection() const;
};

} // namespace kt7
