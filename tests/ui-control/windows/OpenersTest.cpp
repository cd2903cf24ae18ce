/*
 * Runs the openers of one list in four situations, one after the other: a new career, a full
 * career, a sandbox and no game. After each call the topmost window must have the type that the
 * opener names for that situation, or be the message that refuses it. The list is built once, and
 * the places in `at` are exchanged between the situations, so the order of the steps matters. A
 * second test destroys the fixture while windows are still closing.
 */
#include "contracts/missions/MissionResults.h"
#include "contracts/screen/HudTypes.h"
#include "contracts/services/ICloudStoreManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/managers/ManagerBase.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storages.h"
#include "game/core/GameHost.h"
#include "game/core/StartUp.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/items/Stickers.h"
#include "game/missions/Missions.h"
#include "game/missions/collection/CreatureMissions.h"
#include "game/missions/main/MainMissionTimeBased.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSandbox.h"
#include "game/modes/GameSandboxRecord.h"
#include "support/game/FullCareer.h"
#include "support/game/OwnedTank.h"
#include "support/ui/AllOpeners.h"
#include "support/ui/WindowedCareer.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"
#include "ui/manager/UIManager.h"

#include <gtest/gtest.h>

namespace {

using namespace kt7;
using Types = ModalWindowTypes;
constexpr Types Said = Types::TextOnlyPartialScreenShortText; // the message that says why a window can't open

class Openers : public testing::Test {
protected:
    // Asks the window manager about each type in turn, since the test needs the type itself and
    // not a yes or no. None means that no window is on top.
    Types Top() {
        for (const Types type : platform::EnumValues<Types>())
            if (career.Windows().IsTopmost(type)) return type;
        return Types::None;
    }

    tests::WindowedCareer career{{.Configure = [](StartUp& startUp) {
        startUp.Use<ICloudStoreManager>([] { return std::make_shared<ManagerBase<ICloudStoreManager>>(); });
    }}};
};

TEST_F(Openers, EachShowsItsWindowOrWhyNot) {
    UIManager& ui = career.UI();
    // Held because the full career and then the sandbox replace this game as the main one, while
    // its places are used again for the sandbox.
    const std::shared_ptr<GameReal> first = Hold(&career.stage.Game());
    AquariumCreationData data = tests::NewTankData(*first);
    // One decoration is needed, as `Ornament` below takes the first item of this tank.
    data.Decorations.resize(1);
    data.Decorations[0].Prototype = Identifier("dpd1");
    Aquarium& tank = tests::OwnTank(*first, data);
    tests::OpenerPlaces at{.Career = first,
                           .Kind = first->Creatures().GetTheOnePrototype(Identifier("cpd1")),
                           .Ornament = tank.Decorations().TheItems()[0].get(),
                           .Collection = first->Missions()->CreatureCollectionMissions().front(),
                           .Mission = first->Missions()->MainMissionsTimeBased().front(),
                           .Tank = &tank};
    const std::vector<tests::Opener> openers = tests::AllOpeners(ui, at);
    using tests::Opener;
    constexpr Types Same = Opener::Same;
    const auto tryAll = [&](const char* where, const auto& expected) {
        SCOPED_TRACE(where);
        for (const Opener& opener : openers) {
            // Each opener starts without windows. Otherwise one left by the opener before could
            // pass for its result.
            career.Windows().CloseAllModalWindows();
            career.Frame();
            opener.Show();
            EXPECT_EQ(Top(), expected(opener)) << opener.Name;
            // Showing a window twice must not stack a second one. This is tried only where the
            // full window opened, not where a message took its place.
            if (!opener.Once || Top() != opener.Full) continue;
            opener.Show();
            EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 1) << opener.Name;
        }
    };
    // `Same` means that the situation makes no difference, so the window of the full career is
    // expected.
    const auto inNew = [](const Opener& opener) { return opener.New == Same ? opener.Full : opener.New; };
    const auto inSandbox = [](const Opener& opener) { return opener.Sandbox == Same ? opener.Full : opener.Sandbox; };
    at.Tank->WorkOnContainer();
    tryAll("a new career", inNew);

    tests::StartFullCareer(career.stage);
    career.Frame();
    const std::shared_ptr<GameReal> full = Hold(&career.stage.Game());
    // Puts the places of the full career into `at` and keeps those of the first career for the
    // sandbox.
    const tests::OpenerPlaces theFirst = std::exchange(at, tests::OpenerPlaces::InFullCareer(*full));
    tryAll("a full career", [](const Opener& opener) { return opener.Full; });

    const auto sandbox =
        GameSandboxCreationParameters::CreateAsNew().Create(career.stage.Context(), GameHost::FILENAME_GAME);
    career.stage.Host().RequestTakeOverAsMainGame(sandbox, false);
    career.Frame();
    // Only the tank belongs to the sandbox; the other places still come from the first career.
    at = theFirst;
    at.Tank = &tests::OwnTank(*sandbox);
    at.Tank->WorkOnContainer();
    tryAll("a sandbox", inSandbox);
    ui.StopPlayingGame(*sandbox);
    tryAll("no game", [](const Opener&) { return Said; });
    career.Frame();
}

// The program may end without another frame. The views of closing windows must still release the managers before these
// are destroyed.
TEST_F(Openers, TheProgramMayEndWhileTheyClose) {
    career.Frame();
    // A count above zero shows that a window really was closing when the fixture is destroyed. No
    // frame may follow here.
    EXPECT_GT(career.Windows().CloseAllModalWindows(), 0);
}

} // namespace
