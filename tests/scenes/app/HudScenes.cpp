/*
 * Shows the game's HUDs in their modes, over a tank, a nursery, a habitat or a mission. A builder
 * begins or continues a career, brings the wanted container into view, requests a UI mode from the
 * session and plays on for a moment so that the HUD can settle. Scenes with the same shared start
 * may find the career and tank of an earlier one, so builders that would spoil these begin anew.
 * The table of HUDs is then turned into a phone and a tablet scene per row.
 */
#include "contracts/containers/NurseryTypes.h"
#include "contracts/furnishings/LightTypes.h"
#include "contracts/gfx/IGfxLight.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/GameUIModes.h"
#include "contracts/screen/ScreenPosition.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/decorations/Decorations.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionBase.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameRealPoints.h"
#include "game/skills/SkillBase.h"
#include "game/skills/Skills.h"
#include "platform/drawing/Device.h"
#include "platform/scene/Scene.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "platform/ui/Control.h"
#include "scenes/Scenes.h"
#include "scenes/app/PlayedCareer.h"
#include "support/game/OwnedTank.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/huds/HudControl.h"
#include "ui/startup/SetupComponent.h"

#include <algorithm>
#include <deque>
#include <string>
#include <vector>

// The HUDs over real tanks and habitats.
namespace scenes {

using namespace kt7;
using enum GameUIModes;

namespace {

// The UI mode and the selections below are changed through this object.
IGameSessionManagerIUIData& Session(PlayedCareer& career) { return career.UIContext().SessionManager()->UIData(); }

// Begins a career, or continues that of the last scene.
PlayedCareer& BeginHuds(SupportedLanguages language = SupportedLanguages::English) {
    // The world itself is searched for a career, so no pointer has to be kept between scenes.
    PlayedCareer* const former = platform::World::Now().FindFirst<PlayedCareer>();
    if (!former) return PlayedCareer::BeginAlive(language);
    // The options are set again because the scene before may have used another language, as
    // HudTankRussian does.
    SetOptions(former->UIContext(), language);
    return *former;
}

// Brings a shared career back to the plain tank view before the next scene uses it. The mode is
// all that it resets; money, skills and creatures stay as they are. A career must exist in the
// world.
void EndMode() {
    PlayedCareer& career = *platform::World::Now().FindFirst<PlayedCareer>();
    Session(career).UIMode().Request(AquariumView);
    career.Play(0.5);
}

// The starts of scenes over the same tank, over that of a player who has learnt everything, and in the same sea.
constexpr SharedStart OneTank{EndMode}, TankOfAnExpert{EndMode}, OneSea{[] {}};

// A planted tank with fish of three kinds, some of them hungry, that a player has had for a while.
Aquarium& ShowTank(PlayedCareer& career, GameUIModes edited = AquariumView) {
    GameReal& game = career.Game();
    // A tank that exists is returned as it is, and the edited mode then has no effect. A scene
    // that needs a special background or light therefore has to begin without a tank.
    if (game.Aquariums().TheItems().Count() > 0) return *game.Aquariums().TheItems()[0]; // of the last scene
    // Returns the first kind of this type.
    const auto kind = [](const auto& kinds, auto type) {
        // The result of the search is used without a check, so the game must offer at least one
        // kind of the type.
        return (*std::ranges::find_if(kinds, [type](auto* one) { return one->Type() == type; }))->Identifier();
    };
    game.Payout({Currencies::Coin, 12'480}, true, true);
    game.Payout({Currencies::Diamond, 86}, true, true);
    AquariumCreationData data = tests::NewTankData(game);
    data.ContainerSize = SimpleContainerSizeStructBased::CreateRect(150, 60, 55);
    data.EquipmentFilterLevel = ILogicEquipmentFilterLevelLevels::BioBalls_4;
    // The gradient background goes into the creation data, before the tank is made, so that the
    // mode finds one it can edit.
    if (edited == AquariumEditBackground) {
        data.Backgrounds.resize(1);
        data.Backgrounds[0].Prototype = kind(game.GfxPrototype().GetAvailableBackgroundPrototypes(),
                                             ILogicBackgroundPrototypeTypes::CustomColorGradient);
    }
    // The same for the light: one whose colour can be changed has to be there from the beginning.
    if (edited == AquariumEditLight) {
        data.Lights.resize(1);
        data.Lights[0].Prototype =
            kind(game.GfxPrototype().GetAvailableLightPrototypes(), ILogicLightPrototypeTypes::CustomOneColor);
    }
    const auto add = [&](const char* name, int count) {
        for (int i = 0; i < count; ++i) data.Creatures.push_back(tests::CreatureData(game, name));
    };
    add("WhiteCloudMinnow", 4);
    add("DemansonsCichlid", 1);
    // The tank has to exist and be in view before the pieces below are bought for it.
    Aquarium& tank = tests::OwnTank(game, data);
    career.GoTo(tank);
    // Vallisneria is listed twice on purpose of the loop, which buys one piece per entry. Here
    // kind is an identifier and hides the function of the same name above.
    for (const char* const kind : {"Vallisneria", "WoodA", "Anubias", "StoneARound", "Vallisneria", "StoneBGrey"})
        static_cast<void>(
            tank.BuyDecorationViaPrototype(*game.Decorations().GetTheOnePrototype(Identifier(kind)), nullptr));
    career.Play(4);
    return tank;
}

// Switches on the toggles that lie in HUD controls of this name. It sets the state instead of
// flipping it, so one that is on already stays on. A name that nobody has changes nothing.
void Tap(PlayedCareer& career, std::string_view toggle) {
    for (const HudControl* const control : career.Canvases().Owner().GetAllInChildren<HudControl>(false))
        if (control->Owner().Name() == toggle) control->Owner().GetInChildren<platform::Toggle>()->SetIsOn(true);
    career.Play(0.3);
}

void LearnAll(PlayedCareer& career) {
    GameReal& game = career.Game();
    // The points for level 50 come first and the skill points second, so that both are there when
    // the buying starts.
    game.RealGamePoints().Set(game.GamePoints().GetTotalPointsRequiredForLevel(50), false);
    game.Payout({Currencies::SkillPoint, 10'000}, true, true);
    // Buys level after level of a skill until a purchase gives something other than Success, and
    // then goes on to the next skill. The purchase is the condition itself, which is why the body
    // is empty. Calling this again for a shared career is fine: the loop stops at the first
    // refusal.
    for (const SkillBase* const skill : game.Skills().GetAllSkills())
        while (game.BuyNextSkillLevel(skill->Type()).Value() == BuyResults::Success) {
        }
    career.Play(0.2);
}

void ShowMode(GameUIModes mode, SupportedLanguages language = SupportedLanguages::English) {
    PlayedCareer& career = BeginHuds(language);
    ShowTank(career, mode);
    // This relies on the order of the enumerators: the modes from AquariumEditGravel to
    // AquariumEditScattered count as those that need skills. A mode that is inserted between them
    // is included too. The skills are learnt before the mode is requested.
    if (mode >= AquariumEditGravel && mode <= AquariumEditScattered) LearnAll(career);
    Session(career).UIMode().Request(mode);
    career.Play(1);
}

void ShowBrushWithoutPlants() {
    // Begins a career of its own, because the moss is removed below and a shared tank would lack
    // it afterwards.
    PlayedCareer& career = PlayedCareer::BeginAlive();
    Aquarium& tank = ShowTank(career);
    LearnAll(career);
    // The moss is expected as the first scattered item once the skills are learnt, so LearnAll has
    // to come before this. The local pointer is kept for the sale.
    const auto moss = tank.Scattereds().TheItems()[0];
    static_cast<void>(tank.SellScatteredForFree(moss.get()));
    Session(career).UIMode().Request(AquariumEditScattered);
    career.Play(1);
}

void ShowMore(SupportedLanguages language) {
    // Does not continue a former career: EndMode resets the mode but leaves the toggle that is
    // tapped here.
    PlayedCareer& career = PlayedCareer::BeginAlive(language);
    ShowTank(career);
    Tap(career, "ToggleMore");
}

// Returns the item that is closest to a point slightly above the middle of the screen.
template <class T>
T* InTheMiddle(const std::vector<std::shared_ptr<T>>& items) {
    // On a screen of 1200 x 540 this is the point (600, 297), on one of 1280 x 960 (640, 528).
    const platform::Vector2 middle = platform::Vector2(platform::Device::Size()) * platform::Vector2(0.5f, 0.55f);
    const auto away = [&](const std::shared_ptr<T>& one) {
        return Distance(one->GetScreenPosition().Position.Center(), middle);
    };
    // Compares the distances of the centres on the screen; of two equal ones the first wins. The
    // list must not be empty, as the result is dereferenced.
    return std::ranges::min_element(items, {}, away)->get();
}

void ShowCreature(SupportedLanguages language) {
    PlayedCareer& career = BeginHuds(language);
    Aquarium& tank = ShowTank(career);
    Session(career).UIMode().Request(AquariumEditCreatures);
    // The mode gets half a second before the fish is chosen, because the choice depends on where
    // things are on the screen by then. The selection also belongs to this mode, so it follows the
    // request.
    career.Play(0.5);
    // Fish swim, so the one in the middle is looked up at this moment instead of being fixed by
    // its index.
    Session(career).EditCreatureMode().SetSelection(InTheMiddle(tank.Creatures().TheItems().AsVector()));
    career.Play(0.1);
}

void ShowDecoration() {
    PlayedCareer& career = BeginHuds();
    Aquarium& tank = ShowTank(career);
    Session(career).UIMode().Request(AquariumEditDeco);
    career.Play(0.5);
    // Works like the choice of a fish: mode first, then the piece that is nearest to the middle.
    Session(career).EditDecorationMode().SetSelection(InTheMiddle(tank.Decorations().TheItems().AsVector()));
    career.Play(1);
}

void ShowNursery(GameUIModes mode) {
    PlayedCareer& career = PlayedCareer::BeginAlive();
    GameReal& game = career.Game();
    auto data =
        game.Nurseries().GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::Rect)->GetDefaultCreationParameters();
    // Replaces the creatures of the default parameters by two eggs and a juvenile, so the same
    // nursery serves both modes: the eggs to wait for, and the young one that can move out.
    data.CreationData.Creatures = {tests::CreatureData(game, "WhiteCloudMinnow", MaturityStates::Egg),
                                   tests::CreatureData(game, "WhiteCloudMinnow", MaturityStates::Egg),
                                   tests::CreatureData(game, "DemansonsCichlid", MaturityStates::Juvenile)};
    const auto nursery = data.Create(game);
    // The nursery is added to those of the game before the career goes there.
    game.Nurseries().Items().Restore(nursery);
    career.GoTo(*nursery);
    Session(career).UIMode().Request(mode);
    career.Play(1);
}

// Goes to the first habitat. OneSea does nothing between its scenes, so the mode may change here
// straight from HabitatGeneral to HabitatCatch.
void ShowDive(GameUIModes mode) {
    PlayedCareer& career = BeginHuds();
    career.GoTo(*career.Game().Habitats().TheItems()[0]);
    Session(career).UIMode().Request(mode);
    career.Play(1);
}

// Both branches give a reference to a career, on which the mission then begins.
void ShowMission(IMainMissionTypes type) {
    // Shows the aquascape mission over a picture instead of a living tank.
    const bool isAquascape = type == IMainMissionTypes::AquascapeLevelBased;
    (isAquascape ? PlayedCareer::Begin("pictures/underwater") : PlayedCareer::BeginAlive()).BeginMission(type);
}

// One row of the table below. Build is a plain function pointer, so a lambda fits as long as it
// captures nothing. Start stays null for a scene that shares no start.
struct ShownHud {
    const char* Name;
    const char* About;
    void (*Build)();
    const SharedStart* Start = nullptr;
};
// HudBackground and HudLight have no start because ShowTank adds their background or light just to
// a tank that it creates itself. The 21 rows give 42 scenes.
constexpr ShownHud AllHuds[] = {
    {"HudTank", "how to feed, to get a fish, to decorate: seen within three seconds", [] { ShowMode(AquariumView); },
     &OneTank},
    {"HudTankRussian", "no name is cut or touches another", [] { ShowMode(AquariumView, SupportedLanguages::Russian); },
     &OneTank},
    {"HudMore", "the rest of the controls, in one row", [] { ShowMore(SupportedLanguages::English); }},
    {"HudMoreRussian", "the same with long words", [] { ShowMore(SupportedLanguages::Russian); }},
    {"HudFeeding", "who is hungry, and what a tap does", [] { ShowMode(AquariumFeed); }, &OneTank},
    {"HudCreatures", "what there is to do with the fish: more of them first", [] { ShowMode(AquariumEditCreatures); },
     &OneTank},
    {"HudCreature", "which fish the buttons belong to", [] { ShowCreature(SupportedLanguages::English); }, &OneTank},
    {"HudCreatureRussian", "the same with long words", [] { ShowCreature(SupportedLanguages::Russian); }, &OneTank},
    {"HudDecoration", "which piece the buttons belong to", ShowDecoration, &OneTank},
    {"HudGravel", "the ground and its tools", [] { ShowMode(AquariumEditGravel); }, &TankOfAnExpert},
    {"HudMoss", "brush and eraser", [] { ShowMode(AquariumEditScattered); }, &TankOfAnExpert},
    {"HudMossNone", "what to do before one paints", ShowBrushWithoutPlants},
    {"HudBackground", "the back wall and what can be changed", [] { ShowMode(AquariumEditBackground); }},
    {"HudLight", "the light and its tools", [] { ShowMode(AquariumEditLight); }},
    {"HudNursery", "an egg, and what one waits for", [] { ShowNursery(NurseryGeneral); }},
    {"HudLittleOnes", "who has hatched, and how they move out", [] { ShowNursery(NurseryEditCreatures); }},
    {"HudDive", "where to steer, and what there is to do", [] { ShowDive(HabitatGeneral); }, &OneSea},
    {"HudCatch", "what to aim at", [] { ShowDive(HabitatCatch); }, &OneSea},
    {"HudPhotoMission", "what is sought, how many, how long still",
     [] { ShowMission(IMainMissionTypes::TakePictureTimeBased); }},
    {"HudAquascape", "the tank that is wanted, and what is there to rebuild it",
     [] { ShowMission(IMainMissionTypes::AquascapeLevelBased); }},
    {"HudFishEater", "one stick, and the energy", [] { ShowMission(IMainMissionTypes::EatCreatureStageBased); }},
};

// Returns two scenes for each HUD: on a phone in landscape format, and on a tablet.
std::vector<TestScene> OnBothScreens() {
    // Keeps the composed names, such as HudTankTablet, beyond the call. A deque leaves its
    // elements in place when it grows, so a reference to an earlier name stays valid; a vector
    // could move them.
    static std::deque<std::string> names;
    std::vector<TestScene> scenes;
    for (const ShownHud& shown : AllHuds) {
        scenes.push_back({shown.Name, shown.About, shown.Build, 6, 1200, 540, false, shown.Start});
        scenes.push_back({names.emplace_back(std::string(shown.Name) + "Tablet"), shown.About, shown.Build, 6, 1280,
                          960, false, shown.Start});
    }
    return scenes;
}

} // namespace

std::span<const TestScene> HudScenes() {
    // Built once, at the first call. The span points into this vector, which therefore has to stay
    // alive and unchanged.
    static const std::vector<TestScene> scenes = OnBothScreens();
    return scenes;
}

} // namespace scenes
