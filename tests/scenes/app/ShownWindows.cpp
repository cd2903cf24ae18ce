#include "scenes/app/ShownWindows.h"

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

namespace scenes {

using namespace kt7;

std::optional<SupportedLanguages>& ShownWindows::ChosenLanguage() {
    static std::optional<SupportedLanguages> language;
    return language;
}

ShownWindows ShownWindows::Begin(SupportedLanguages language) {
    AppQuitting::Set(false); // still set since the last scene ended
    ShownWindows shown(ShownCareer::Begin([](ShownCareer& career, tests::CareerStage::Settings& settings) {
        SetupComponent& canvases = MakeGameCanvases();
        career.Canvases = &canvases.Owner();
        UseCanvases(settings, canvases, [&career]() -> IUIContext& { return career.UIContext(); });
    }));
    SetOptions(shown.UIContext(), ChosenLanguage().value_or(language));
    GameReal& game = shown.Game();
    game.Payout({Currencies::Coin, 12'480}, true, true);
    AquariumCreationData data = tests::NewTankData(game);
    data.ContainerSize = SimpleContainerSizeStructBased::CreateRect(60, 34, 30);
    for (int i = 0; i < 5; ++i) data.Creatures.push_back(tests::CreatureData(game, "NeonDamsel"));
    shown.tank_ = &shown.career_.Visit(data);
    for (const char* const kind : {"Vallisneria", "StoneARound", "WoodA", "Anubias", "StoneJGreyBrown", "Vallisneria"})
        static_cast<void>(
            shown.Tank().BuyDecorationViaPrototype(*game.Decorations().GetTheOnePrototype(Identifier(kind)), nullptr));
    shown.career_.Play(2, 20);
    platform::World::Now().Frame(1.0 / 60); // dialogs blur what was drawn before them
    return shown;
}

UIManager& ShownWindows::UI() const { return dynamic_cast<UIManager&>(*UIContext().UIManager()); }

} // namespace scenes
