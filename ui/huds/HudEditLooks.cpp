/*
 * Connects the controls for a tank's ground, background, carpet and light to the objects placed in
 * that tank. LookHud runs BindLook once a tank is shown and then ShowLook; BindLook also follows
 * the tank's collections, so that a change there runs ShowLook again. Handlers don't keep the
 * placed object but look it up when they run, since the player may have replaced or removed it
 * since the binding. Recolouring the ground and painting the carpet also depend on modes kept by
 * the session, which the toggles request and observe. Slider logic can hold on to game objects, so
 * the HUDs with sliders swap it for an idle one before the base class frees the rest.
 */
#include "ui/huds/HudEditLooks.h"

#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/gfx/IGfxScattered.h"
#include "contracts/items/GestureSpecifications.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/pictures/I2DThumbnailInfo.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "contracts/windows/IUIManager.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/core/GamePermissions.h"
#include "game/placed/Background.h"
#include "game/placed/Gravel.h"
#include "game/placed/Light.h"
#include "game/placed/Scattered.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/Operations.h"
#include "ui/encapsulations/placed/BackgroundEncapsulations.h"
#include "ui/encapsulations/placed/GravelEncapsulations.h"
#include "ui/encapsulations/placed/LightEncapsulations.h"
#include "ui/huds/HudControl.h"
#include "ui/widgets/compounds/ColorTracks.h"
#include "ui/widgets/controls/SliderReplacementV2.h"

namespace kt7 {

using Icons = IconTypesV2;
using Gradients = GradientStylesV2;
using Brushes = IGfxScatteredGfxEditScatteredBrushModes;

namespace {

// Gives null both for a null place and for a container that isn't an aquarium. The result shares
// ownership, so the tank stays alive while the caller keeps it.
std::shared_ptr<Aquarium> TankAt(const std::shared_ptr<ContainerBase>& place) {
    return std::dynamic_pointer_cast<Aquarium>(place);
}

// Without `logicOrNone`, the slider gets a logic that does nothing, so that it keeps no object of the game alive.
void Configure(SliderWithGradientV2& slider, const IUIContext& ui,
               std::shared_ptr<ISliderEncapsulationV2Callbacks> logicOrNone) {
    if (!logicOrNone)
        logicOrNone = std::make_shared<SliderEncapsulationV2CallbacksImplFloat>(
            Func<float>(), Action<float>(), FloatRange::ZeroToOne(), false, ui.ObservableObjectContext());
    slider.Reconfigure(SliderReplacementV2Callbacks(std::move(logicOrNone)));
}

// Each mode other than Index2 gives layer One, even None. Callers therefore have to check for None
// themselves before they use the layer.
ILogicGravelIndex LayerOf(EditGravelRecolorModes mode) {
    return mode == EditGravelRecolorModes::Index2 ? ILogicGravelIndex::Two : ILogicGravelIndex::One;
}

} // namespace

// Overrides drop their own references first and call this last.
void LookHud::Free() {
    for (HudPicture* const picture : Owner().GetAllInChildren<HudPicture>()) picture->Free();
    TankHud::Free();
}

void LookHud::BindTank() {
    // The BindLook overrides dereference the tank without a test of their own, so this return has
    // to come before them.
    if (!ShownAquarium()) return;
    // BindLook has to run first: it fills choose_, which ShowLook of the carpet and the light
    // hands to their pictures.
    BindLook();
    ShowLook();
}

// Names TankHud as the base although the class derives from LookHud, which has no scene references
// of its own to describe. The other three HUDs do the same.
void HudAquariumEditGravel::Describe(platform::Fields<HudAquariumEditGravel>& fields) {
    fields.Base<TankHud>();
    fields("SetOne", &HudAquariumEditGravel::SetOne);
    fields("SetTwo", &HudAquariumEditGravel::SetTwo);
    fields("ToggleRecolorMode1", &HudAquariumEditGravel::ToggleRecolorMode1);
    fields("ToggleRecolorMode2", &HudAquariumEditGravel::ToggleRecolorMode2);
    fields("Hills", &HudAquariumEditGravel::Hills);
    fields("Colors", &HudAquariumEditGravel::Colors);
    fields("Previous", &HudAquariumEditGravel::Previous);
    fields("Random", &HudAquariumEditGravel::Random);
    fields("Next", &HudAquariumEditGravel::Next);
    fields("Hue", &HudAquariumEditGravel::Hue);
    fields("Saturation", &HudAquariumEditGravel::Saturation);
    fields("ButtonReset", &HudAquariumEditGravel::ButtonReset);
    fields("SelectHueSlider", &HudAquariumEditGravel::SelectHueSlider);
    fields("SelectSaturationSlider", &HudAquariumEditGravel::SelectSaturationSlider);
}

// Null without a tank or while no gravel lies at the position. The pointer is raw, so use it only
// within the current call, or wrap it with Hold as OnRecolorModeChanged does.
Gravel* HudAquariumEditGravel::Ground() const {
    const std::shared_ptr<Aquarium> tank = TankAt(Place());
    return tank ? tank->Gravels().GetAtPosition(GravelFamily::ThePosition) : nullptr;
}

void HudAquariumEditGravel::Choose(ILogicGravelIndex layer) {
    // Runs before the window opens, so the tutorial step doesn't depend on whether the player then
    // picks a gravel.
    EndStep(TutorialTypes::ChangeGravel_IsFinishedInExtraCode);
    Windows().ShowSetGravel(TankAt(Place()).get(), static_cast<int32_t>(layer));
}

// Builds the logic of a button that changes the height of the ground, from a pair of Gravel
// methods: `set` does the change and `can` tells whether the button is permitted. Only the buttons
// for the previous and the next height pass true for `endsStep`; the random one leaves the
// tutorial step open.
ButtonEncapsulationV2Callbacks HudAquariumEditGravel::OfHills(bool (Gravel::*set)(IContainerWithGravels*),
                                                              bool (Gravel::*can)(IContainerWithGravels*),
                                                              bool endsStep) {
    return Operation(Fn(this,
                        [this, set, endsStep] {
                            Gravel* const ground = Ground();
                            // If `set` returns false, the graphics get no report and the tutorial
                            // step isn't ended.
                            if (!ground || !(ground->*set)(TankAt(Place()).get())) return;
                            UIContext()->ConnectionToGfx()->UI().ReportGravelChangedVersion(*ground);
                            if (endsStep) EndStep(TutorialTypes::ChangeGravel_IsFinishedInExtraCode);
                        }),
                     Fn(this, [this, can] {
                         Gravel* const ground = Ground();
                         return ground && (ground->*can)(TankAt(Place()).get());
                     }));
}

// Makes the toggle for one layer. Turning it on requests that layer, turning it off requests None.
// Both toggles observe the same RecolorMode, so they exclude each other: if Index1 is active and
// the second toggle is turned on, the mode becomes Index2, the test of the first toggle yields
// false and that of the second true.
std::shared_ptr<IToggleEncapsulationV2Callbacks> HudAquariumEditGravel::ColorOf(EditGravelRecolorModes layer) {
    // The lambdas below capture this object by reference, so it has to outlive the toggle.
    IEditGravelMode& edited = *Session().EditGravelMode();
    const auto wanted = [layer](bool on) { return on ? layer : EditGravelRecolorModes::None; };
    return std::make_shared<ToggleEncapsulationV2CallbacksAdvanced<EditGravelRecolorModes>>(
        UIContext()->ObservableObjectContext(),
        OperationWithMethodAndPermission<bool>(
            Fn([&edited, wanted](bool on) { edited.RequestRecolorMode(wanted(on)); }),
            Fn([&edited, wanted](bool on) { return edited.CanRequestRecolorMode(wanted(on)); })),
        &edited.RecolorMode(), Fn([layer](EditGravelRecolorModes now) { return now == layer; }),
        Fn([&edited, layer] { return edited.CanRequestRecolorMode(layer); }));
}

void HudAquariumEditGravel::BindLook() {
    using enum EditGravelRecolorModes;
    Previous->Reconfigure(Icons::Previous, "hud.previous",
                          OfHills(&Gravel::SetPreviousHeight, &Gravel::CanSetPreviousHeight, true));
    Random->Reconfigure(Icons::Random, "hud.hills",
                        OfHills(&Gravel::SetRandomHeight, &Gravel::CanSetRandomHeight, false));
    Next->Reconfigure(Icons::Next, "hud.next", OfHills(&Gravel::SetNextHeight, &Gravel::CanSetNextHeight, true));
    ToggleRecolorMode1->Reconfigure(Icons::Color, "hud.color1", ColorOf(Index1));
    ToggleRecolorMode2->Reconfigure(Icons::Color, "hud.color2", ColorOf(Index2));
    // The button reads recolored_ at the time of the call, because OnRecolorModeChanged replaces
    // that object. While no layer is being recoloured it is null and the button isn't permitted.
    ButtonReset->Reconfigure(Icons::Close, "general.reset",
                             Operation(Fn(this, [this] { ResetColor(); }),
                                       Fn(this, [this] { return recolored_ && recolored_->CanResetRecoloring(); })));
    Hue->ShowName("general.hsv_h");
    Saturation->ShowName("general.hsv_s");
    // Covers gravel that is set or replaced while the HUD is open, for example from the window
    // that Choose opens.
    Follow(TankAt(Place())->Gravels(), Fn(this, [this] { ShowLook(); }));
    Follow(Session().EditGravelMode()->RecolorMode(),
           Fn(this, [this](EditGravelRecolorModes mode) { OnRecolorModeChanged(mode); }));
}

// Refreshes both pictures and what the colour toggles do. Without gravel the pictures get no
// thumbnail, but they keep their logic, so the player can still open the window to choose one.
void HudAquariumEditGravel::ShowLook() {
    Gravel* const ground = Ground();
    const auto show = [&](HudPicture& picture, std::string_view name, ILogicGravelIndex layer) {
        picture.Reconfigure(name, Operation(Fn(this, [this, layer] { Choose(layer); })),
                            ground ? ground->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard, layer) : nullptr);
    };
    show(*SetOne, "hud.gravel1", ILogicGravelIndex::One);
    show(*SetTwo, "hud.gravel2", ILogicGravelIndex::Two);
    // Asked anew on each call, so a permission gained while the HUD is open takes effect with the
    // next ShowLook.
    const bool canPaint = PermissionResultExtensions::Has(Game()->Permissions().CanRecolorGravels());
    const Action<> learn =
        Fn(this, [this] { Windows().ShowDetailedSkillOverview(ILogicSkillTypes::AquaristGravelPaint); });
    // Without the permission, both toggles get an action that leads to the skill needed for
    // painting; with it, they get an empty action.
    for (HudToggle* const color : {ToggleRecolorMode1.Get(), ToggleRecolorMode2.Get()})
        color->DoInstead(canPaint ? Action<>() : learn);
    Recalculate();
}

void HudAquariumEditGravel::ResetColor() {
    const EditGravelRecolorModes mode = Session().EditGravelMode()->RecolorMode().Get();
    // Only the layer of the current mode is passed on: in mode Index2, LayerOf gives Two, and no
    // reset is requested for layer One. In mode None there is no recolored_ and nothing is reset.
    if (recolored_) recolored_->ResetRecoloring(LayerOf(mode));
    OnRecolorModeChanged(mode); // updates the sliders, too
}

// Switches between the controls for the height and those for the colour, and gives the sliders the
// logic for the layer in question. A mode alone isn't enough: with Index1 but no gravel in the
// tank, `recolors` is false, so Hills stays visible and both sliders get idle logic.
void HudAquariumEditGravel::OnRecolorModeChanged(EditGravelRecolorModes mode) {
    const std::shared_ptr<Aquarium> tank = TankAt(Place());
    Gravel* const ground = Ground();
    const bool recolors = tank && ground && mode != EditGravelRecolorModes::None;
    Hills->SetActive(!recolors);
    Colors->SetActive(recolors);
    // Has to be set before the sliders are configured, as their logic comes from this object. A
    // new one is made on each call, so that it refers to the gravel that lies in the tank now.
    recolored_ = recolors ? std::make_shared<EditGravelEncapsulation>(Hold(ground), *tank) : nullptr;
    // For None this is layer One, which does no harm, since `recolors` is false then and the layer
    // isn't used.
    const ILogicGravelIndex layer = LayerOf(mode);
    Configure(*SelectHueSlider, *UIContext(), recolors ? recolored_->HueOffsetSlider(layer) : nullptr);
    Configure(*SelectSaturationSlider, *UIContext(), recolors ? recolored_->SaturationOffsetSlider(layer) : nullptr);
    if (!recolors) return;
    using Info = SliderWithGradientV2ColorValueTypeInfo;
    SelectHueSlider->SetColors(Info::FromHueOffset(0.5f), platform::Color(0, 0, 0, 1));
    SelectSaturationSlider->SetColors(Info::FromValueMinMax(0.1f, 0.9f), platform::Color(1, 1, 1, 1));
}

// Drops both holders of the gravel, the wrapper and the slider logic made from it, before the base
// class frees the pictures and the tank. Clearing recolored_ alone could leave the gravel held
// through the sliders.
void HudAquariumEditGravel::Free() {
    recolored_ = nullptr;
    Configure(*SelectHueSlider, *UIContext(), nullptr);
    Configure(*SelectSaturationSlider, *UIContext(), nullptr);
    LookHud::Free();
}

void HudAquariumEditBackground::Describe(platform::Fields<HudAquariumEditBackground>& fields) {
    fields.Base<TankHud>();
    fields("Set", &HudAquariumEditBackground::Set);
    fields("Previous", &HudAquariumEditBackground::Previous);
    fields("Random", &HudAquariumEditBackground::Random);
    fields("Next", &HudAquariumEditBackground::Next);
    fields("SelectSingleColor", &HudAquariumEditBackground::SelectSingleColor);
    fields("SelectColorGradientTop", &HudAquariumEditBackground::SelectColorGradientTop);
    fields("SelectColorGradientBottom", &HudAquariumEditBackground::SelectColorGradientBottom);
    fields("SelectExternalTexture", &HudAquariumEditBackground::SelectExternalTexture);
    fields("Delete", &HudAquariumEditBackground::Delete);
}

// Makes a new wrapper on each call, so the caller gets the background that is in place now, or
// null if there is no tank or no background.
std::shared_ptr<EditBackgroundEncapsulation> HudAquariumEditBackground::Selection() const {
    const std::shared_ptr<Aquarium> tank = TankAt(Place());
    Background* const shown = tank ? tank->Backgrounds().GetAtPosition(BackgroundFamily::ThePosition) : nullptr;
    return shown ? std::make_shared<EditBackgroundEncapsulation>(Hold(shown), tank.get()) : nullptr;
}

// Applies one of the setters that need no further choice by the player. The order matters: the
// graphics are told after the change, so the report carries the new variant, and ShowLook comes
// last to update the thumbnail and the set of buttons that fit.
void HudAquariumEditBackground::Vary(void (EditBackgroundEncapsulation::*set)()) {
    const auto shown = Selection();
    if (!shown) return;
    (shown.get()->*set)();
    UIContext()->ConnectionToGfx()->UI().ReportBackgroundChangedVersion(shown->ToBackground());
    ShowLook();
}

void HudAquariumEditBackground::Remove() {
    const auto shown = Selection();
    if (!shown) return;
    const IUIContext& ui = *UIContext();
    // The callback reports null as the new background, which tells the graphics that none is left.
    // It captures the UI context and not this HUD, so it doesn't need the HUD to be alive when it
    // runs.
    shown->RemoveInWithUIIntegration(ui,
                                     Fn([&ui] { ui.ConnectionToGfx()->UI().ReportBackgroundChangedType(nullptr); }));
}

// Only follows the collection. The buttons are configured in ShowLook instead, because which of
// them fit depends on the background in place.
void HudAquariumEditBackground::BindLook() {
    Follow(TankAt(Place())->Backgrounds(), Fn(this, [this] { ShowLook(); }));
}

namespace {

// A button that changes the current background. It is only shown if `Fits` returns true.
struct WallTool {
    // A pointer to member, so that one constant table serves each instance of the HUD; ShowLook
    // applies it to `this`.
    platform::Ref<HudButton> HudAquariumEditBackground::*Button;
    Icons Icon;
    std::string_view Name;
    // Called only if there is a background, so it needn't deal with a missing one.
    bool (EditBackgroundEncapsulation::*Fits)();
    // A row has to set either this or Choose. The handler in ShowLook tries this one first and
    // otherwise calls Choose without testing it for null.
    void (EditBackgroundEncapsulation::*Vary)() = nullptr;                    // changes it at once
    void (EditBackgroundEncapsulation::*Choose)(const IUIContext&) = nullptr; // or lets the player choose first
};

using Wall = EditBackgroundEncapsulation;
using Backdrop = HudAquariumEditBackground;
// clang-format off
constexpr WallTool WallTools[] = {
    {&Backdrop::Previous, Icons::Previous, "hud.previous", &Wall::CanSetPreviousVariant, &Wall::SetPreviousVariant},
    {&Backdrop::Random, Icons::Random, "hud.random", &Wall::CanSetRandomVariant, &Wall::SetRandomVariant},
    {&Backdrop::Next, Icons::Next, "hud.next", &Wall::CanSetNextVariant, &Wall::SetNextVariant},
    {&Backdrop::SelectSingleColor, Icons::Color, "hud.color", &Wall::CanSelectSingleColor, nullptr, &Wall::SelectSingleColorWithUIIntegration},
    {&Backdrop::SelectColorGradientTop, Icons::ColorTop, "hud.colortop", &Wall::CanSelectColorGradient, nullptr, &Wall::SelectColorGradient1WithUIIntegration},
    {&Backdrop::SelectColorGradientBottom, Icons::ColorBottom, "hud.colorbottom", &Wall::CanSelectColorGradient, nullptr, &Wall::SelectColorGradient2WithUIIntegration},
    {&Backdrop::SelectExternalTexture, Icons::PickImage, "hud.picture", &Wall::CanSelectExternalTexture, nullptr, &Wall::SelectExternalTextureWithUIIntegration},
};
// clang-format on

} // namespace

// Rebuilds the picture and decides for each button whether it is shown. Without a background, the
// tools and the button for removal are all hidden, and only the picture is left to choose one.
void HudAquariumEditBackground::ShowLook() {
    const std::shared_ptr<Wall> shown = Selection();
    Set->Reconfigure("hud.backdrop",
                     Operation(Fn(this, [this] { Windows().ShowSetBackground(TankAt(Place()).get()); })),
                     shown ? shown->ToBackground().Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard) : nullptr);
    const auto show = [&](HudButton& button, Icons icon, std::string_view name, bool fits, const Action<>& run,
                          GradientStylesV2 gradient) {
        // A button that doesn't fit is hidden and not reconfigured, so it keeps its former logic
        // until it fits again.
        button.SetShown(fits);
        if (fits) button.Reconfigure(icon, name, ButtonEncapsulationV2Callbacks(run, true), gradient);
    };
    // The handlers capture `tool` by reference, which works because WallTools has static storage;
    // a table local to this method would be gone by the time of a press. Testing `shown` first
    // keeps Fits from being called on null.
    for (const WallTool& tool : WallTools)
        show(*(this->*tool.Button), tool.Icon, tool.Name, shown && (shown.get()->*tool.Fits)(),
             Fn(this,
                [this, &tool] {
                    // The member function Vary looks up the background by itself, reports the
                    // change and calls ShowLook.
                    if (tool.Vary) return Vary(tool.Vary);
                    // Looks up the background again instead of using `shown`, which may have been
                    // replaced since the button was configured.
                    if (const auto now = Selection()) (now.get()->*tool.Choose)(*UIContext());
                }),
             Gradients::DarkBlueButton);
    show(*Delete, Icons::Delete, "general.remove",
         shown && SellResultExtensions::TreatAsSuccessInUI(shown->CanRemoveIn()), Fn(this, [this] { Remove(); }),
         Gradients::RedButton);
}

void HudAquariumEditScattered::Describe(platform::Fields<HudAquariumEditScattered>& fields) {
    fields.Base<TankHud>();
    fields("Set1", &HudAquariumEditScattered::Set1);
    fields("ToggleBrushModeSet", &HudAquariumEditScattered::ToggleBrushModeSet);
    fields("ToggleBrushModeUnset", &HudAquariumEditScattered::ToggleBrushModeUnset);
    fields("RemoveAll", &HudAquariumEditScattered::RemoveAll);
}

// Null without a tank or while it has no carpet. A result that isn't null also means that Place()
// is an aquarium.
Scattered* HudAquariumEditScattered::Cover() const {
    const std::shared_ptr<Aquarium> tank = TankAt(Place());
    return tank ? tank->Scattereds().GetAtPosition(ScatteredFamily::ThePosition) : nullptr;
}

// Returns the toggle for the brush or for the eraser. Turning one of them off selects the other.
std::shared_ptr<IToggleEncapsulationV2Callbacks> HudAquariumEditScattered::BrushOf(Brushes mode) {
    IEditScatteredMode& edited = Session().EditScatteredMode();
    // Differs from ColorOf, where turning a toggle off requests None. Here, turning off the
    // eraser, whose mode is Unset, requests Set, so one of the two tools stays selected.
    const Brushes other = mode == Brushes::Set ? Brushes::Unset : Brushes::Set;
    const auto wanted = [mode, other](bool on) { return on ? mode : other; };
    return std::make_shared<ToggleEncapsulationV2CallbacksAdvanced<Brushes>>(
        UIContext()->ObservableObjectContext(),
        OperationWithMethodAndPermission<bool>(
            Fn([&edited, wanted](bool on) { edited.RequestBrushMode(wanted(on)); }),
            Fn([&edited, wanted](bool on) { return edited.CanRequestBrushMode(wanted(on)); })),
        &edited.BrushMode(), Fn([mode](Brushes now) { return now == mode; }),
        Fn([&edited, mode] { return edited.CanRequestBrushMode(mode); }));
}

// Asks the player first and removes the whole carpet only on confirmation.
void HudAquariumEditScattered::EraseAll() {
    Scattered* const cover = Cover();
    if (!cover) return;
    const IUIContext& ui = *UIContext();
    Ask(ui, {ConfirmationTypes::RemoveAllScattereds, Texts().GetRemoveAllScatteredsConfirmationMessage()},
        Fn([held = Hold(cover), place = Place()] {
            held->RemoveAll(place.get());
            return true;
        }));
}

void HudAquariumEditScattered::BindLook() {
    ToggleBrushModeSet->Reconfigure(Icons::Brush, "hud.paint", BrushOf(Brushes::Set));
    ToggleBrushModeUnset->Reconfigure(Icons::Eraser, "hud.erase", BrushOf(Brushes::Unset));
    // Evaluated on each query, as the carpet can appear or vanish while the button stays bound.
    const Func<bool> canErase = Fn(this, [this] {
        Scattered* const cover = Cover();
        return cover && cover->CanRemoveAll(Place().get());
    });
    RemoveAll->Reconfigure(Icons::EraseAll, "hud.eraseall", Operation(Fn(this, [this] { EraseAll(); }), canErase),
                           Gradients::RedButton);
    const Func<bool> canChoose = Fn(this, [this] {
        const std::shared_ptr<Aquarium> tank = TankAt(Place());
        return tank && tank->CanChangeScattereds(true);
    });
    // Kept in a member because ShowLook passes it to the picture again with each new thumbnail.
    choose_ = Operation(Fn(this, [this] { Windows().ShowSetScattered(TankAt(Place()).get(), 0); }), canChoose);
    Follow(TankAt(Place())->Scattereds(), Fn(this, [this] { ShowLook(); }));
    // There may be no such observable; then the toggles aren't highlighted during painting and
    // Advice skips the phrases for refusals.
    if (IObservableObject<bool>* const paints = Session().EditScatteredMode().IsBrushHandlingInput())
        Follow(*paints, Fn(this, [this](bool now) { OnPainting(now); }));
}

void HudAquariumEditScattered::ShowLook() {
    Scattered* const cover = Cover();
    Set1->Reconfigure("window.buyscattered.header", choose_,
                      cover ? cover->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard, ILogicScatteredIndex::One)
                            : nullptr);
    Recalculate();
}

// The phrases for painting and erasing tell the player to hold his finger still first, since a finger that moves at
// once turns the view.
std::string_view HudAquariumEditScattered::Advice() {
    // The tests go from the general to the special: no advice if the carpet can't be changed, then
    // a hint if there is none yet, then the reason why a stroke has no effect, and at last the
    // phrase for the selected tool.
    if (!ShownAquarium() || !TankAt(Place())->CanChangeScattereds(true)) return {};
    // Has to come before the call of WhyNothingIsPainted below, which dereferences Cover().
    if (!Cover()) return "hud.advice.moss";
    IEditScatteredMode& edited = Session().EditScatteredMode();
    const IObservableObject<bool>* const paints = edited.IsBrushHandlingInput();
    if (paints && paints->Get()) {
        // During a stroke, the player sees either one of these two reasons or nothing, so the
        // usual phrase goes away while the finger paints.
        const BrushRefusals refusal = Cover()->WhyNothingIsPainted();
        return refusal == BrushRefusals::NothingGrowsThere   ? "hud.advice.nothinggrows"
               : refusal == BrushRefusals::GrowsOnGroundOnly ? "hud.advice.groundonly"
                                                             : std::string_view();
    }
    return edited.BrushMode().Get() == Brushes::Unset ? "hud.advice.erase" : "hud.advice.paint";
}

// Returns the name of the plant with which the player paints.
std::shared_ptr<const IString> HudAquariumEditScattered::AdviceValue() {
    Scattered* const cover = Cover();
    return cover ? cover->ScatteredPrototype().GetFixedName(*UIContext()) : nullptr;
}

// Highlights the brush or the eraser while a finger uses it.
void HudAquariumEditScattered::OnPainting(bool paints) {
    // Read when the stroke starts or ends. If a finger starts to paint in mode Unset, only the
    // eraser is highlighted; when it stops, `paints` is false and both highlights go out.
    const Brushes mode = Session().EditScatteredMode().BrushMode().Get();
    ToggleBrushModeSet->SetHighlighted(paints && mode == Brushes::Set);
    ToggleBrushModeUnset->SetHighlighted(paints && mode == Brushes::Unset);
    // Tells the carpet that no finger paints any more.
    if (Scattered* const cover = paints ? nullptr : Cover()) cover->Move(IMoveSpecification());
}

void HudAquariumEditLight::Describe(platform::Fields<HudAquariumEditLight>& fields) {
    fields.Base<TankHud>();
    fields("Set", &HudAquariumEditLight::Set);
    fields("SelectSingleColor", &HudAquariumEditLight::SelectSingleColor);
    fields("Intensity", &HudAquariumEditLight::Intensity);
    fields("SelectIntensitySlider", &HudAquariumEditLight::SelectIntensitySlider);
}

// Makes a new wrapper for the light that is in place now; null without a tank or a light.
std::shared_ptr<EditLightEncapsulation> HudAquariumEditLight::Selection() const {
    const std::shared_ptr<Aquarium> tank = TankAt(Place());
    Light* const shown = tank ? tank->Lights().GetAtPosition(LightFamily::ThePosition) : nullptr;
    return shown ? std::make_shared<EditLightEncapsulation>(Hold(shown), *tank) : nullptr;
}

void HudAquariumEditLight::BindLook() {
    Intensity->ShowName("general.lightintensity");
    const Action<> selectColor = Fn(this, [this] {
        if (const auto shown = Selection()) shown->SelectSingleColorWithUIIntegration(*UIContext());
    });
    // Bound once, since the handler finds the current light by itself. ShowLook only shows or
    // hides the button.
    SelectSingleColor->Reconfigure(Icons::Color, "hud.color", ButtonEncapsulationV2Callbacks(selectColor, true));
    const Func<bool> canChoose = Fn(this, [this] {
        const std::shared_ptr<Aquarium> tank = TankAt(Place());
        return tank && BuyResultExtensions::IsSuccess(tank->CanChangeLights(true));
    });
    choose_ = Operation(Fn(this, [this] { Windows().ShowSetLight(TankAt(Place()).get()); }), canChoose);
    Follow(TankAt(Place())->Lights(), Fn(this, [this] { ShowLook(); }));
}

void HudAquariumEditLight::ShowLook() {
    const std::shared_ptr<EditLightEncapsulation> shown = Selection();
    Set->Reconfigure("hud.light", choose_, shown ? shown->GetThumbnailInfo(*UIContext()) : nullptr);
    // False without a light, too, so the colour button, the intensity control and the slider logic
    // all depend on this one test.
    const bool isOwnColor = shown && shown->CanSelectSingleColor();
    SelectSingleColor->SetShown(isOwnColor);
    Intensity->SetShown(isOwnColor);
    // A light that can't have its own colour gets idle logic, which also makes the slider let go
    // of the light it controlled before.
    Configure(*SelectIntensitySlider, *UIContext(), isOwnColor ? shown->IntensitySliderEncapsulationV2() : nullptr);
    SelectIntensitySlider->SetColors(SliderWithGradientV2ColorValueTypeInfo::FromValueMinMax(0, 1),
                                     platform::Color(0, 0, 0, 1));
}

// The slider gives up its hold on the light before the base class frees the tank.
void HudAquariumEditLight::Free() {
    Configure(*SelectIntensitySlider, *UIContext(), nullptr);
    LookHud::Free();
}

} // namespace kt7
