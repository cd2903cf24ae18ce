/*
 * Drives a whole career through its interface: the actions change the game or click a control,
 * then play some time so that the interface can catch up before the test looks at it. Lookups by
 * name search the tree of the HUD canvas, and pressing and toggling build on them. A missing node
 * throws, whereas an unusable control is recorded as a failed expectation and the test goes on.
 */
#include "support/ui/HudTest.h"

#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/IHudManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/ui/IUIContext.h"
#include "game/containers/base/ContainerBase.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionBase.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Control.h"
#include "support/game/OwnedTank.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/huds/Hud.h"
#include "ui/huds/HudControl.h"
#include "ui/startup/SetupComponent.h"

#include <algorithm>
#include <stdexcept>

namespace tests {

using namespace kt7;

// The windows open at the start are closed here, so a test begins with the bare HUD.
HudTest::HudTest(const WindowedCareer::Settings& settings) : career(settings) { CloseWindows(); }
HudTest::~HudTest() = default;

platform::SceneObject& HudTest::Canvas() { return career.Canvases().Hud.Canvas->Owner(); }
IGameSessionManagerIUIData& HudTest::Session() { return career.stage.UIContext().SessionManager()->UIData(); }
HudTypes HudTest::Current() { return career.stage.UIContext().HudManager()->CurrentHud().Get(); }

void HudTest::CloseWindows() {
    career.Windows().CloseAllModalWindows();
    Play(1);
}

void HudTest::Enter(ContainerBase& place) {
    place.WorkOnContainer();
    Play(1.5);
}

void HudTest::Request(GameUIModes mode) {
    EXPECT_TRUE(Session().UIMode().Request(mode)) << platform::EnumName(mode);
    Play(0.2);
}

// Starts the first main mission of this type the way the interface does, and returns it after the
// display has had time to follow. Throws if the game has no such mission.
MainMissionBase& HudTest::Begin(IMainMissionTypes type) {
    for (MainMissionBase* const mission : Game().Missions()->MainMissions())
        if (mission->Type() == type) {
            MainMissionEncapsulation::Create(mission)->PlayWithUIIntegration(career.stage.UIContext());
            Play(1.5);
            return *mission;
        }
    throw std::logic_error("there is no such mission");
}

// `count` must not be negative, since the cast would turn it into a huge size. With 0 the tank is
// empty.
Aquarium& HudTest::TankWithFish(int count) {
    AquariumCreationData data = NewTankData(Game());
    data.Creatures.assign(static_cast<size_t>(count), CreatureData(Game(), "cpd1"));
    return OwnTank(Game(), data);
}

// Controls come in tree order, so a test that compares the whole string also checks their order.
std::string HudTest::Seen() {
    std::string seen;
    for (const HudControl* const control : Canvas().GetAllInChildren<HudControl>(false))
        if (control->Owner().ActiveInHierarchy()) seen += control->Owner().Name() + " ";
    return seen;
}

bool HudTest::IsShown(std::string_view name) {
    const auto shown = Canvas().Tree(false);
    return std::ranges::any_of(shown, [&](platform::SceneObject* node) { return node->Name() == name; });
}

platform::SceneObject& HudTest::Node(std::string_view name) {
    for (platform::SceneObject* const node : Canvas().Tree(false))
        if (node->Name() == name) return *node;
    throw std::logic_error(std::string(name) + " isn't there");
}

// Counts active HUDs, so a test can notice two shown at once, for example during a change of mode.
int HudTest::ShownHuds() {
    const auto huds = Canvas().GetAllInChildren<Hud>(false);
    return static_cast<int>(std::ranges::count_if(huds, [](Hud* hud) { return hud->Owner().ActiveInHierarchy(); }));
}

// The expectation doesn't end the test, hence the second check for null. A button that exists but
// isn't usable is still clicked after the failure is recorded.
void HudTest::Press(std::string_view name, double seconds) {
    auto* const button = Node(name).GetInChildren<platform::Button>({}, false);
    EXPECT_TRUE(button && button->IsUsable()) << name;
    if (button) button->Clicked();
    Play(seconds);
}

// Flips the current state, so two calls restore it. As with `Press`, an unusable toggle is flipped
// all the same.
void HudTest::Toggle(std::string_view name) {
    auto* const toggle = Node(name).GetInChildren<platform::Toggle>({}, false);
    EXPECT_TRUE(toggle && toggle->IsUsable()) << name;
    if (toggle) toggle->SetIsOn(!toggle->IsOn());
    Play(0.2);
}

} // namespace tests
