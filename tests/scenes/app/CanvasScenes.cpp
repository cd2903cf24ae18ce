/*
 * Builds scenes that show how the game's canvases stack, what its two waiting overlays look like,
 * and where the swimming stick lies once the controls are swapped. A builder begins a played
 * career over a picture or a test tank, then reaches the real interface through the career's
 * canvases, so the scenes show the game's own objects and not copies. The table at the end pairs
 * the builders with names, descriptions and screen sizes, and is handed out as a span.
 */
#include "contracts/game/ConfirmationTypes.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/VirtualStick.h"
#include "contracts/windows/IUIManager.h"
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

#include <fmt/core.h>

namespace scenes {

using namespace kt7;

namespace {

// Fills each canvas of the game with a coloured sheet, which is a little smaller than the one below.
void BuildCanvases() {
    SetupComponent& all = PlayedCareer::Begin("pictures/underwater").Canvases();
    constexpr std::pair<const char*, const char*> canvases[] = {
        {"Huds", "#2563eb"},        {"Windows", "#0891b2"}, {"Header", "#059669"},
        {"FlyingMoney", "#65a30d"}, {"Dragged", "#ca8a04"}, {"Tutorial", "#ea580c"},
        {"Tooltips", "#dc2626"},    {"Toasts", "#c026d3"},  {"Overlays", "#7c3aed"}};
    int i = 0;
    for (const auto& [name, color] : canvases) {
        // The first node with the name wins, because later matches find the pointer already set.
        // The name has to exist in the tree, since the pointer is used right after the search.
        platform::SceneObject* canvas = nullptr;
        for (platform::SceneObject* const node : all.Owner().Tree())
            if (!canvas && node->Name() == name) canvas = node;
        // What the canvas already holds is hidden before the sheet is laid, so that the sheet
        // itself stays active.
        for (platform::Transform* const shown : canvas->Transform().Children()) shown->Owner().SetActive(false);
        // The margin grows by 22 on each side: Huds gets 0, Windows 22, and Overlays, the ninth, 8
        // * 22 = 176. This leaves a visible rim of the sheets below.
        const int margin = 22 * i++;
        // Doubled braces are literal ones for fmt; {0} is the margin, used for the four sides, and
        // {1} the colour.
        tests::LayView(fmt::format(R"({{"fill": [{0}, {0}, {0}, {0}], "has": {{"Image": {{"tint": "{1}c0"}}}},
                                       "children": [{{"id": "Name", "size": [160, 20], "at": "top-left", "by": [6, -1],
                                                      "text": "S16_MinH19", "over": {{"TextAlignment": "MiddleLeft"}}}}]}})",
                                   margin, color),
                       canvas->Transform())
            .GetInChildren<TextReplacementV2>()
            ->Reconfigure(AsDirectString(name));
    }
}

// The two waiting screens side by side. In the game, each fills the whole screen.
void BuildOverlays() {
    PlayedCareer& career = PlayedCareer::Begin("test/tank");
    SetupUI& all = career.Canvases().UI;
    float left = 0;
    // The first overlay gets the anchors 0 to 0.5 of the width, the second 0.5 to 1.
    for (PleaseWaitOverlay* const overlay : {all.PleaseWaitStartup.Get(), all.PleaseWaitComputation.Get()}) {
        auto& place = dynamic_cast<platform::RectTransform&>(overlay->Owner().Transform());
        place.SetAnchors({left, 0}, {left + 0.5f, 1});
        overlay->Show();
        left += 0.5f;
    }
}

// Keeps swimming upwards with the stick.
class Diver : public platform::Component {
public:
    // Has to be set before the component starts, as both methods use it without a check.
    VirtualStick* Stick = nullptr;

    void OnStart() override { Stick->FirstPlacement(); }
    void OnFrame() override { Stick->MoveTo({0, 1}); }
};

void BuildSwappedSticks() {
    PlayedCareer& career = PlayedCareer::Begin("pictures/underwater");
    const std::shared_ptr<Habitat> habitat = career.Game().Habitats().TheItems()[0];
    // The habitat is made the current container first, then the controls are swapped, and three
    // seconds are played before the diver takes hold of the stick.
    habitat->WorkOnContainer();
    career.UIContext().GlobalSettingsManager()->GlobalSettings().Habitats().SwapControlPlacing(career.UIContext());
    career.Play(3);
    career.Owner().Add<Diver>([&](Diver& diver) { diver.Stick = &habitat->VirtualStickMove(); });
}

} // namespace

std::span<const TestScene> CanvasScenes() {
    // Static, so that the returned span stays valid after the call.
    static constexpr TestScene scenes[] = {
        {"Canvases", "the canvases of the game as sheets in their order, all but the last inside the safe area",
         BuildCanvases, 3, 960, 540},
        {"CanvasesOfATablet", "the same on a screen of 4:3", BuildCanvases, 3, 960, 720},
        {"Overlays", "what covers the screen while a game starts, and while the water is made", BuildOverlays, 6, 1280,
         720},
        {"SwappedSticks", "the stick for swimming lies on the right, and is steered", BuildSwappedSticks, 30, 960, 540,
         false},
    };
    return scenes;
}

} // namespace scenes
