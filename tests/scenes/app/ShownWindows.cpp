/*
 * Builds the career that window scenes are shown over, and clears it for the next one. Begin takes
 * a career that is still in the world or has Start make one, checks its level, then sets the
 * language and draws a frame. Between scenes with a shared start, CloseAll closes the windows but
 * leaves the career alive, and that is how the next Begin can find it.
 */
#include "scenes/app/ShownWindows.h"

#include "contracts/windows/IModalWindowManager.h"
#include "core/engine/AppQuitting.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/decorations/Decorations.h"
#include "game/modes/GameReal.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "scenes/app/PlayedCareer.h"
#include "support/game/OwnedTank.h"
#include "ui/manager/UIManager.h"
#include "ui/startup/GameUi.h"
#include "ui/startup/SetupComponent.h"

#include <stdexcept>

namespace scenes {

using namespace kt7;

// Returned by reference so that a caller can set it. While it is empty, each scene keeps its own
// language; once it holds German, a scene that asks for English is shown in German too.
std::optional<SupportedLanguages>& ShownWindows::ChosenLanguage() {
    static std::optional<SupportedLanguages> language;
    return language;
}

ShownWindows ShownWindows::Begin(SupportedLanguages language, int level) {
    ShownCareer* const former = platform::World::Now().FindFirst<ShownCareer>();
    const ShownWindows shown = former ? ShownWindows(*former) : Start(level);
    // Guards both ways in: a career left at level 4 can't serve a scene for level 1, and a new one
    // must really have reached its level.
    if (shown.Game().Level() != level) throw std::logic_error("the last scene has another start");
    SetOptions(shown.UIContext(), ChosenLanguage().value_or(language));
    platform::World::Now().Frame(1.0 / 60); // dialogs blur what was drawn before them
    return shown;
}

ShownWindows ShownWindows::Start(int level) {
    AppQuitting::Set(false); // still set since the last scene ended
    ShownCareer& career = ShownCareer::Begin([](ShownCareer& career, tests::CareerStage::Settings& settings) {
        SetupComponent& canvases = MakeGameCanvases();
        career.Canvases = &canvases.Owner();
        // The context is passed as a function because the career is still being set up here and
        // has no context to give yet.
        UseCanvases(settings, canvases, [&career]() -> IUIContext& { return career.UIContext(); });
    });
    // Needed before Play below, since it also turns off the costly waves. Begin sets the real
    // language afterwards.
    SetOptions(career.UIContext(), SupportedLanguages::English);
    GameReal& game = career.Game();
    game.Payout({Currencies::Coin, 12'480}, true, true);
    AquariumCreationData data = tests::NewTankData(game);
    data.ContainerSize = SimpleContainerSizeStructBased::CreateRect(60, 34, 30);
    for (int i = 0; i < 5; ++i) data.Creatures.push_back(tests::CreatureData(game, "NeonDamsel"));
    Aquarium& tank = career.Visit(data);
    // Bought after the payout, so that there are coins for them. The results are dropped: a piece
    // that is refused is simply absent.
    for (const char* const kind : {"Vallisneria", "StoneARound", "WoodA", "Anubias", "StoneJGreyBrown", "Vallisneria"})
        static_cast<void>(
            tank.BuyDecorationViaPrototype(*game.Decorations().GetTheOnePrototype(Identifier(kind)), nullptr));
    career.Play(2, 20);
    // The payout adds levels to the first one, so level 30 needs 29 more and level 1 none.
    if (level > 1) static_cast<void>(game.Payout({Currencies::LevelInternalOnly, level - 1}, true, true));
    return ShownWindows(career);
}

void ShownWindows::CloseAll() {
    ShownCareer& career = *platform::World::Now().FindFirst<ShownCareer>();
    IModalWindowManager& windows = *career.UIContext().ModalWindowManager();
    windows.CloseAllModalWindows();
    // Closing takes time, and windows that are still closing count as well. Waits at most 40
    // steps, so a window that never closes can't hang the run.
    for (int i = 0; i < 40 && windows.OpeningOrOpenOrClosingModalWindowCount() > 0; ++i) career.Play(0.05, 20);
    // Throws at the first child left on the window canvas, because it would show up in the next
    // scene.
    for (const platform::Transform* const left :
         career.Canvases->Get<SetupComponent>()->Window.Canvas->Transform().Children())
        throw std::runtime_error(left->Owner().Name() + " still exists after its window has closed");
}

Aquarium& ShownWindows::Tank() const { return *Game().Aquariums().TheItems()[0]; }
UIManager& ShownWindows::UI() const { return dynamic_cast<UIManager&>(*UIContext().UIManager()); }

} // namespace scenes
