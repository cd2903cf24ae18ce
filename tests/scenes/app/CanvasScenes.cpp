#include "contracts/game/ConfirmationTypes.h"
#include "contracts/managers/IUIManager.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/VirtualStick.h"
#include "core/async/DelayedValueWithCode.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/creatures/Creatures.h"
#include "game/modes/GameReal.h"
#include "game/settings/GameGlobalSettings.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/RectTransform.h"
#include "scenes/Scenes.h"
#include "scenes/app/PlayedCareer.h"
#include "support/game/OwnedTank.h"
#include "support/ui/WidgetStage.h"
#include "ui/startup/SetupComponent.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/windows/PlainWindowUI.h"

#include <fmt/core.h>

namespace scenes {

using namespace kt7;

namespace {

// Each sheet is a little smaller than the one below.
void BuildCanvases() {
    SetupComponent& all = PlayedCareer::Begin("pictures/underwater").Canvases();
    constexpr std::pair<const char*, const char*> canvases[] = {
        {"Huds", "#2563eb"},        {"Windows", "#0891b2"}, {"Header", "#059669"},
        {"FlyingMoney", "#65a30d"}, {"Dragged", "#ca8a04"}, {"Tutorial", "#ea580c"},
        {"Tooltips", "#dc2626"},    {"Toasts", "#c026d3"},  {"Overlays", "#7c3aed"}};
    int i = 0;
    for (const auto& [name, color] : canvases) {
        platform::SceneObject* canvas = nullptr;
        for (platform::SceneObject* const node : all.Owner().Tree())
            if (!canvas && node->Name() == name) canvas = node;
        for (platform::Transform* const shown : canvas->Transform().Children()) shown->Owner().SetActive(false);
        const int margin = 22 * i++;
        tests::LayView(fmt::format(R"({{"fill": [{0}, {0}, {0}, {0}], "has": {{"Image": {{"tint": "{1}c0"}}}},
                                       "children": [{{"id": "Name", "size": [160, 20], "at": "top-left", "by": [6, -1],
                                                      "text": "S16_MinH19", "over": {{"TextAlignment": "MiddleLeft"}}}}]}})",
                                   margin, color),
                       canvas->Transform())
            .GetInChildren<TextReplacementV2>()
            ->Reconfigure(AsDirectString(name));
    }
}

// Side by side; each fills the screen in the game.
void BuildOverlays() {
    PlayedCareer& career = PlayedCareer::Begin("test/tank");
    SetupUI& all = career.Canvases().UI;
    float left = 0;
    for (PleaseWaitOverlay* const overlay : {all.PleaseWaitStartup.Get(), all.PleaseWaitComputation.Get()}) {
        auto& place = dynamic_cast<platform::RectTransform&>(overlay->Owner().Transform());
        place.SetAnchors({left, 0}, {left + 0.5f, 1});
        overlay->Show();
        left += 0.5f;
    }
}

// As the game opens them, at half their size beside each other.
void BuildDialogs() {
    PlayedCareer& career = PlayedCareer::Begin("test/tank");
    const IUIContext& ui = career.UIContext();
    IUIManager& open = *ui.UIManager();
    ILidManager& texts = *ui.LidManager();
    open.ShowYesNoMessage(texts.QuitGameConfirmationMessage(), {}, {}, {});
    open.ShowErrorMessage(texts.ErrorOffline());
    open.ShowConfirmationMessageIfNeeded(ConfirmationTypes::CreatureBreed,
                                         AsDirectString("Let your white cloud mountain minnows have babies?"),
                                         {Currencies::Coin, 120}, Fn([] { return true; }), {},
                                         career.Game().Creatures().GetTheOnePrototype(Identifier("WhiteCloudMinnow")));
    const auto never =
        std::make_shared<DelayedValueWithCode<bool>>(ui.DelayedValueContext(), ExecutionModes::MainThreadNow);
    never->SetCode(Fn([](const DelayedReport<bool>&) {}), false);
    open.ShowPleaseWait(never);
    career.Play(1);
    int i = 0;
    for (PlainWindowUI* const shown : career.Canvases().Owner().GetAllInChildren<PlainWindowUI>(false)) {
        auto& place = dynamic_cast<platform::RectTransform&>(shown->Owner().Transform());
        for (platform::SceneObject* const node : shown->Owner().Tree())
            if (node->Name() == "Dimming") node->SetActive(false);
        place.SetLocalScale({0.62f, 0.62f, 1});
        place.SetAnchoredPosition({i % 2 == 0 ? -230.0f : 230.0f, i < 2 ? 90.0f : -110.0f});
        ++i;
    }
}

// Swims upwards with the stick that lies on the right now.
class Diver : public platform::Component {
public:
    VirtualStick* Stick = nullptr;

    void OnStart() override { Stick->FirstPlacement(); }
    void OnFrame() override { Stick->MoveTo({0, 1}); }
};

void BuildSwappedSticks() {
    PlayedCareer& career = PlayedCareer::Begin("pictures/underwater");
    const std::shared_ptr<Habitat> habitat = career.Game().Habitats().TheItems()[0];
    habitat->WorkOnContainer();
    career.UIContext().GlobalSettingsManager()->GlobalSettings().Habitats().SwapControlPlacing(career.UIContext());
    career.Play(3);
    career.Owner().Add<Diver>([&](Diver& diver) { diver.Stick = &habitat->VirtualStickMove(); });
}

constexpr TestScene Scenes[] = {
    {"Canvases", "the canvases of the game as sheets in their order, all but the last inside the safe area",
     BuildCanvases, 3, 960, 540},
    {"CanvasesOfATablet", "the same on a screen of 4:3", BuildCanvases, 3, 960, 720},
    {"Overlays", "what covers the screen while a game starts, and while the water is made", BuildOverlays, 6, 1280,
     720},
    {"Dialogs", "a question, an error, a price, and waiting: plain, but whole", BuildDialogs, 30, 960, 540, false},
    {"SwappedSticks", "the stick for swimming lies on the right, and is steered", BuildSwappedSticks, 30, 960, 540,
     false},
};

} // namespace

std::span<const TestScene> CanvasScenes() { return Scenes; }

} // namespace scenes
