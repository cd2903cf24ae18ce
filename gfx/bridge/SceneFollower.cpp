/*
 * Carries the state of the UI and the player's settings over to the scene. The constructor
 * subscribes to the observable values of the connection, and each handler turns a new value into
 * calls on the scene or on the shown tank. All graphics and sound options go through ApplyOptions,
 * which copies the full set at once. Selections take a further step: from the logic's object to
 * its twin in the graphics layer, and from there to the engine's object.
 */
#include "gfx/bridge/SceneFollower.h"

#include "contracts/creatures/ILogicCreature.h"
#include "contracts/furnishings/ILogicDecoration.h"
#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/screen/GameUIModes.h"
#include "core/callbacks/Guard.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/tank/IAquarium.h"
#include "gfx/bridge/ConnectionToGfx.h"
#include "gfx/bridge/IGfxScene.h"
#include "gfx/items/TwinOf.h"

#include <algorithm>

namespace kt7 {

using Shoalcore::AquariumMode;
using Shoalcore::HandleType;

namespace {

using Settings = IConnectionFromGfxIGlobalSettings;

// Pairs the getter of a setting with the field of SceneOptions that receives its value, both as
// pointers to members, so that loops can treat all switches alike.
struct Switch {
    IObservableObject<bool>& (Settings::*Option)();
    bool SceneOptions::*Value;
};
// Used twice: the constructor subscribes to each row and ApplyOptions copies each row. A new
// switch therefore needs just one more row here. The shadows and the handle size aren't bools and
// are handled separately in both places.
constexpr Switch switches[] = {
    {&Settings::CausticsEnabled, &SceneOptions::Caustics},
    {&Settings::AntiAliasingEnabled, &SceneOptions::AntiAliasing},
    {&Settings::BloomEnabled, &SceneOptions::Bloom},
    {&Settings::LensDirtEnabled, &SceneOptions::LensDirt},
    {&Settings::FishFishCollisionsEnabled, &SceneOptions::FishFishCollisions},
    {&Settings::PlantPlantCollisionsEnabled, &SceneOptions::PlantPlantCollisions},
    {&Settings::PlantFishCollisionsEnabled, &SceneOptions::PlantFishCollisions},
    {&Settings::DownscalingEnabled, &SceneOptions::Downscaling},
    {&Settings::ComplexMirrorEnabled, &SceneOptions::ComplexMirror},
    {&Settings::DepthOfFieldAutoCameraEnabled, &SceneOptions::DepthOfField},
    {&Settings::AmbientOcclusionEnabled, &SceneOptions::AmbientOcclusion},
    {&Settings::SoundEnabled, &SceneOptions::Sound},
    {&Settings::GodRaysEnabled, &SceneOptions::GodRays},
    {&Settings::DynamicWaterSurfaceEnabled, &SceneOptions::DynamicWater},
    {&Settings::SubmergedSoundEnabled, &SceneOptions::UnderwaterSound},
    {&Settings::BubbleSoundEnabled, &SceneOptions::BubbleSound},
};

// How the tank is shown on a screen of the UI. Screens that aren't in the list `shown` use the defaults.
struct Shown {
    // `None` is only the default of an entry built without a screen; OnUIModeChanged builds such
    // an entry for its `Mode` and `HidesLamps`.
    GameUIModes Screen = GameUIModes::None;
    AquariumMode Mode = AquariumMode::Playing;
    bool HidesLamps = false;
};
// Rows without a third value leave the lamps visible. Only the two screens for editing decorations
// hide them.
constexpr Shown shown[] = {
    {GameUIModes::AquariumEditCreatures, AquariumMode::EditCreatures},
    {GameUIModes::NurseryEditCreatures, AquariumMode::EditCreatures},
    {GameUIModes::AquariumEditDeco, AquariumMode::EditDecoration, true},
    {GameUIModes::AquascapeMissionEditDeco, AquariumMode::EditDecoration, true},
    {GameUIModes::AquariumEditGravel, AquariumMode::EditGravel},
    {GameUIModes::AquariumEditBackground, AquariumMode::EditBackground},
    {GameUIModes::AquariumEditLight, AquariumMode::EditSpotlights},
    {GameUIModes::AquariumEditScattered, AquariumMode::EditScatteredKT7},
};

} // namespace

SceneFollower::SceneFollower(const ConnectionToGfx& graphics, IConnectionFromGfx& connection)
    : graphics_(graphics), connection_(connection), scene_(graphics.Scene()) {
    IConnectionFromGfxIUI& ui = connection.UI();
    Settings& settings = connection.GlobalSettings();
    ui.GfxDisplayMode().Listen(Bind<&SceneFollower::OnGfxDisplayModeChanged>(this), true);
    ui.LightingMode().Listen(Bind<&SceneFollower::OnLightingModeChanged>(this), true);
    ui.SelectedCreature().Listen(Bind<&SceneFollower::OnSelectedCreatureChanged>(this), false);
    ui.SelectedDecoration().Listen(Bind<&SceneFollower::OnSelectedDecorationChanged>(this), false);
    ui.DecorationSelectionEditMode().Listen(Bind<&SceneFollower::OnDecorationSelectionEditModeChanged>(this), false);
    ui.UIMode().Listen(Bind<&SceneFollower::OnUIModeChanged>(this), true);
    // One action serves all options, since a change of any of them makes ApplyOptions read them
    // all again. The single call after the subscriptions therefore covers the first values of all
    // 18.
    const Action<> applyOptions = Bind<&SceneFollower::ApplyOptions>(this);
    settings.ShadowOption().Listen(applyOptions, false);
    for (const Switch& option : switches) (settings.*option.Option)().Listen(applyOptions, false);
    settings.EditDecoControlsSizeBetween0And1().Listen(applyOptions, false);
    // Errors are only logged here, since the program can also start with default options.
    Guarded("the first options", [this] { ApplyOptions(); });
    ui.UIWindowsRequireGfxBackgroundRendering().Listen(Bind<&SceneFollower::OnRequiresBackgroundRenderingChanged>(this),
                                                       true);
    connection.Skills().DiverFasterSwimMultiplier().Listen(
        Bind<&SceneFollower::OnDiverFasterSwimMultiplierChanged>(this), true);
}

void SceneFollower::ApplyOptions() {
    Settings& settings = connection_.GlobalSettings();
    // Starts from the scene's current options, so that a field which has no setting here would
    // keep its value instead of falling back to its default.
    SceneOptions options = scene_.Options();
    options.Shadows = settings.ShadowOption().Get();
    for (const Switch& option : switches) options.*option.Value = (settings.*option.Option)().Get();
    options.HandleSize = settings.EditDecoControlsSizeBetween0And1().Get();
    scene_.SetOptions(options);
}

// Repeats the handler with the unchanged mode. This is needed when something else has changed,
// such as the shown tank or the beginner's level, because the observable value reports nothing
// then.
void SceneFollower::ApplyUIMode() { OnUIModeChanged(connection_.UI().UIMode().Get()); }

void SceneFollower::OnUIModeChanged(GameUIModes mode) {
    Shoalcore::IAquarium* const tank = scene_.Current();
    // The modes and the hidden lamps apply to tanks only. Without a tank the mode isn't remembered
    // here, so ApplyUIMode has to be called once one is shown.
    if (!tank || tank->Kind() == Shoalcore::AquariumKind::Habitat) return;
    const auto* const found = std::ranges::find(shown, mode, &Shown::Screen);
    // AquariumEditDeco, for example, gives EditDecoration with hidden lamps; a screen that isn't
    // listed gives Playing with visible lamps, which also undoes the state of the previous screen.
    const Shown way = found == std::end(shown) ? Shown() : *found;
    // Beginners can't select fish yet: on the screens for that, their tank stays in playing mode.
    tank->SetMode(way.Mode == AquariumMode::EditCreatures && graphics_.IsBeginnerPlaying() ? AquariumMode::Playing
                                                                                           : way.Mode);
    scene_.HideLamps(way.HidesLamps);
}

void SceneFollower::OnGfxDisplayModeChanged(GameGfxDisplayModes mode) {
    // Values outside the enum leave the camera as it is. Each defined mode other than TwoD ends
    // the flat view.
    if (platform::IsDefined(mode)) scene_.SetFlat(mode == GameGfxDisplayModes::TwoD);
}

void SceneFollower::OnLightingModeChanged(GameLightingModes mode) {
    if (platform::IsDefined(mode)) scene_.SetNight(mode == GameLightingModes::NightMode);
}

void SceneFollower::OnSelectedCreatureChanged(const std::weak_ptr<ILogicCreature>& selected) {
    // The shared pointer keeps the creature alive until the handler ends. If it is gone already or
    // nothing is selected, lock gives null.
    const std::shared_ptr<ILogicCreature> creature = selected.lock();
    auto* const twin = ExistingTwinOf<IShownCreature>(creature.get());
    // Null clears the selection in the scene, so a creature without a twin also deselects the
    // previous one.
    scene_.SelectCreature(twin ? twin->shcCreature() : nullptr);
}

void SceneFollower::OnSelectedDecorationChanged(const std::weak_ptr<ILogicDecoration>& selected) {
    const std::shared_ptr<ILogicDecoration> decoration = selected.lock();
    auto* const twin = TwinOf<IShownDecoration>(decoration.get());
    Shoalcore::IDecoration* item = twin ? twin->shcDecoration() : nullptr;
    // A twin can exist before its item does, or before the item has loaded. Then the twin is asked
    // to select itself later, and the null item clears the old selection in the meantime.
    if (twin && !(item && item->isLoaded())) { // still loading, since decorations enter their tank one after the other
        twin->SelectAfterLoadFinishes();
        item = nullptr;
    }
    Shoalcore::IAquarium* const tank = scene_.Current();
    // An item may be selected only in the tank that contains it. If the decoration stands in
    // another tank than the shown one, the shown tank's selection is cleared.
    if (tank) tank->SetSelectedDecoration(item && item->aquarium() == tank ? item : nullptr);
}

void SceneFollower::OnDecorationSelectionEditModeChanged(IGfxDecorationGfxSelectionEditMode mode) {
    using Modes = IGfxDecorationGfxSelectionEditMode;
    // An unknown value changes nothing, whereas a defined one other than Move and Rotate removes
    // the handle.
    if (!platform::IsDefined(mode)) return;
    scene_.ShowHandle(mode == Modes::Move     ? HandleType::Move
                      : mode == Modes::Rotate ? HandleType::Rotate
                                              : HandleType::None);
    ApplyOptions(); // updates the handle's size
}

// `required` is true while a window lets the tank be seen behind it.
void SceneFollower::OnRequiresBackgroundRenderingChanged(bool required) { scene_.ShowPreview(required); }
void SceneFollower::OnDiverFasterSwimMultiplierChanged(float factor) { scene_.SetDiverSpeed(factor); }

} // namespace kt7
