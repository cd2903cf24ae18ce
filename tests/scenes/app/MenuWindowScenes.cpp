/*
 * Provides the table of menu window scenes: main menu, settings, help, mission lists,
 * achievements, skills, milestones and aquarium details. Each row points to an instance of Build,
 * which begins ShownWindows with a language and a level, then passes the UI, the tank and the game
 * to one small opener. The opener makes a single UIManager call. The level is written twice in
 * effect, once for Build and once in the row's CareerAtLevel start, and the two have to agree.
 */
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/modes/GameReal.h"
#include "scenes/Scenes.h"
#include "scenes/app/ShownWindows.h"
#include "ui/manager/UIManager.h"

namespace scenes {

using namespace kt7;

namespace {

using Tabs = ModalWindowSettingsUITabs;
using Missions = ModalWindowMissionsUITabs;

// Holds references and owns nothing. Build fills it by position, so the order of the members
// matters, and it is a temporary that ends with the opener's call; an opener that defers work must
// not keep a reference to it.
struct Shown {
    UIManager& To;
    Aquarium& Tank;
    GameReal& Game;
};

// Level comes before Language here, while ShownWindows::Begin takes them the other way round. A
// row with another language therefore has to spell out the level too, as in Build<Menu, 20,
// SupportedLanguages::Russian>.
template <void (*Open)(const Shown&), int Level = 20, SupportedLanguages Language = SupportedLanguages::English>
void Build() {
    const ShownWindows shown = ShownWindows::Begin(Language, Level);
    Open({shown.UI(), shown.Tank(), shown.Game()});
}

// clang-format off
void Menu(const Shown& at) { at.To.ShowMainMenuIfNoWindowOpen(); }
// The tab is a template argument, so each tab gives a plain function that fits Build's Open
// parameter. Build<Settings<Tabs::Gfx>> begins in English at level 20 and then calls
// ShowSettings(Tabs::Gfx).
template <Tabs Tab> void Settings(const Shown& at) { at.To.ShowSettings(Tab); }
template <ModalWindowTypes Of> void Help(const Shown& at) { at.To.ShowHelp(Of, 0); }
template <Missions Tab> void MissionList(const Shown& at) { at.To.ShowMissionsByClosingAllAboveOrCreatingNew(Tab); }
void Achievements(const Shown& at) { at.To.ShowAchievements(); }
void Skills(const Shown& at) { at.To.ShowDetailedSkillOverview({}); }
void Milestones(const Shown& at) { at.To.ShowMilestones(at.Game, true); }
void Details(const Shown& at) { at.To.ShowDetailedAquariumInfo(at.Tank); }
// clang-format on

} // namespace

// The span doesn't own the rows; it stays valid after the return because the array is static.
std::span<const TestScene> MenuWindowScenes() {
    // As the table is constexpr, each row must be a constant expression. That is why the scenes
    // are function pointers made from templates and not lambdas with captures.
    static constexpr TestScene scenes[] = {
        {"MainMenuNew", "a stranger taps Aquariums first; what is still locked is grey", Build<Menu, 1>, 60, 1200, 540,
         false, &CareerAtLevel<1>},
        {"MainMenu", "at level 20 he sees at once where something waits", Build<Menu>, 60, 1200, 540, false,
         &CareerAtLevel<20>},
        {"MainMenuOnTablet", "the same, larger", Build<Menu>, 60, 1280, 960, false, &CareerAtLevel<20>},
        {"MainMenuRussian", "each word on its tile", Build<Menu, 20, SupportedLanguages::Russian>, 60, 1200, 540, false,
         &CareerAtLevel<20>},
        {"SettingsGeneral", "language and sound within three seconds", Build<Settings<Tabs::General>>, 60, 1200, 540,
         true, &CareerAtLevel<20>},
        {"SettingsGeneralGerman", "long names fit", Build<Settings<Tabs::General>, 20, SupportedLanguages::German>, 60,
         1200, 540, false, &CareerAtLevel<20>},
        {"SettingsGeneralRussian", "long names fit", Build<Settings<Tabs::General>, 20, SupportedLanguages::Russian>,
         60, 1280, 960, false, &CareerAtLevel<20>},
        {"SettingsGfx", "the quality first, then each effect", Build<Settings<Tabs::Gfx>>, 60, 1200, 540, false,
         &CareerAtLevel<20>},
        {"SettingsQuestions", "what the game asks before it does it", Build<Settings<Tabs::UI>>, 60, 1200, 540, false,
         &CareerAtLevel<20>},
        {"SettingsBackup", "what is saved where, and two ways back", Build<Settings<Tabs::Backup>>, 60, 1200, 540,
         false, &CareerAtLevel<20>},
        {"HelpMissions", "numbers in their order, a gap, long lines whole", Build<Help<ModalWindowTypes::Missions>>, 60,
         1200, 540, false, &CareerAtLevel<20>},
        {"HelpAquariums", "large icons, one sentence each", Build<Help<ModalWindowTypes::DetailedAquariumList>>, 60,
         1280, 960, false, &CareerAtLevel<20>},
        {"ListOfMissions", "each with picture, reward and what to do", Build<MissionList<Missions::Main>>, 60, 1200,
         540, true, &CareerAtLevel<20>},
        {"ListOfMissionsRussian", "the same in long words",
         Build<MissionList<Missions::Main>, 20, SupportedLanguages::Russian>, 60, 1280, 960, false, &CareerAtLevel<20>},
        {"ListOfDailyMissions", "what is done, and what he can take", Build<MissionList<Missions::Daily>>, 60, 1200,
         540, false, &CareerAtLevel<20>},
        {"ListOfCollections", "kinds to breed, as pictures", Build<MissionList<Missions::Collection>>, 60, 1200, 540,
         false, &CareerAtLevel<20>},
        {"ListOfDiscoveries", "kinds to find, and where; what keeps the player from it",
         Build<MissionList<Missions::Discovery>>, 60, 1200, 540, false, &CareerAtLevel<20>},
        {"Achievements", "how far each is, and what waits", Build<Achievements>, 60, 1200, 540, false,
         &CareerAtLevel<20>},
        {"Skills", "what can be learnt now, and what it brings", Build<Skills>, 60, 1200, 540, true,
         &CareerAtLevel<20>},
        {"SkillsRussian", "the same in long words", Build<Skills, 20, SupportedLanguages::Russian>, 60, 1280, 960,
         false, &CareerAtLevel<20>},
        {"Milestones", "the way so far and the next reward", Build<Milestones>, 60, 1200, 540, false,
         &CareerAtLevel<20>},
        {"AquariumDetailsGerman", "the same in longer words", Build<Details, 20, SupportedLanguages::German>, 60, 1280,
         960, false, &CareerAtLevel<20>},
    };
    // The span takes its length from the array, so a new row needs no count to be changed.
    return scenes;
}

} // namespace scenes
