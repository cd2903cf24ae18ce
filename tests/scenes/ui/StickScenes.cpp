/*
 * Shows virtual sticks at rest, steered and in different sizes, and below them the round action
 * buttons. `Held` plays the finger: it sits on the stick's own node and steers the `VirtualStick`
 * that the view displays. Sizes come from the shared game options, so each control is made in a
 * fixed order: set the option, open and configure the view, then free it before the next one
 * changes the option.
 */
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "game/core/StartUp.h"
#include "game/settings/GameGlobalSettings.h"
#include "platform/input/Input.h"
#include "platform/scene/Component.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "scenes/ui/Gallery.h"
#include "ui/input/InputManager.h"
#include "ui/sticks/VirtualStickActionUI.h"
#include "ui/sticks/VirtualStickUI.h"

namespace scenes {

using namespace kt7;
using platform::Vector2;
using tests::WidgetStage;

namespace {

// A stick that a finger never releases.
class Held : public platform::Component {
public:
    VirtualStick Stick{VirtualStickTypes::HabitatMove, true, true};
    std::optional<Vector2> Finger; // none: the stick is at rest

    // Puts the finger down once, before the first frame moves it. `Finger` must be set by then, as
    // a later value would skip this step.
    void OnStart() override {
        if (Finger) Stick.FirstPlacement();
    }
    // Repeats the same position in every frame, so the stick stays steered for as long as the
    // scene runs.
    void OnFrame() override {
        if (Finger) Stick.MoveTo(*Finger);
    }
};

void Sticks() {
    Look({0, 0, -10}, {}, {0.03f, 0.2f, 0.35f, 1});
    WidgetStage& stage = WidgetStage::Make(SupportedLanguages::English, [](StartUp& startUp) {
        // Registered during start-up, so that the input services are there before a stick is
        // opened.
        startUp.Use<IInputManagerSettings>(
            [] { return std::make_shared<InputManagerSettings>(platform::Input::Now().Actions()); });
        startUp.Use<IInputManager>([] { return std::make_shared<InputManager>(); });
    });
    stage.Lay(R"({"has": {"Image": {"sprite": "pictures/underwater", "raycastTarget": false}}})");
    GameGlobalSettings& options = stage.UIContext().GlobalSettingsManager()->GlobalSettings();

    // Places a view by its middle, measured from the lower left corner with y going up, whereas
    // `Label` counts down from the top. On a canvas 540 high, y = 400 is 140 below the top, which
    // leaves room for the label at 272.
    const auto put = [](platform::Component& view, Vector2 middle) {
        auto& rect = dynamic_cast<platform::RectTransform&>(view.Owner().Transform());
        rect.SetAnchors({0, 0}, {0, 0});
        rect.SetPivot({0.5f, 0.5f});
        rect.SetAnchoredPosition(middle);
    };
    const auto stick = [&](const char* name, float x, float size, std::optional<Vector2> finger) {
        // Must come before the view is configured, because the options are shared and the stick
        // takes its size from them.
        options.Habitats().VirtualStickMove().SetSizeBetween0And1(size);
        platform::SceneObject& view = stage.Open("ui/sticks/VirtualStick");
        // The finger is set while the component is being added, so that `OnStart` already sees it.
        Held& held = view.Add<Held>([&](Held& made) { made.Finger = finger; });
        auto& shown = *view.Get<VirtualStickUIControl>();
        // Returns the address of the stick inside `held`. That component belongs to the view's own
        // node, so the stick lasts as long as the view that asks for it.
        shown.Reconfigure({.FuncVirtualStick = Fn([&held] { return &held.Stick; })});
        shown.Free(); // keeps its size when the next stick changes the options
        put(shown, {x, 400});
        Label(stage, name, x - 90, 272, 180, 20, "S16_MinH19");
    };
    stick("at rest", 120, 0.5f, {});
    // The point (1, 1) is about 1.41 from the middle, so it asks for more than a full push.
    stick("at the edge", 350, 0.5f, Vector2(1, 1));
    stick("smallest", 580, 0, Vector2(-0.5f, 0));
    stick("largest", 820, 1, Vector2(0, -0.5f));

    // Works like `stick`, but with the size option of the action button, so the two sets of
    // controls do not affect each other.
    const auto action = [&](const char* name, float x, float size, bool usable) {
        options.Habitats().Action().SetSizeBetween0And1(size);
        auto& shown = *stage.Open("ui/sticks/VirtualStickAction").Get<VirtualStickActionUIControl>();
        VirtualStickActionCallbacks callbacks;
        callbacks.IconTypeV2 = IconTypesV2::Fishing;
        // A usable button gets an operation that does nothing when run; the other gets the
        // impossible one, which shows the button when there is nothing to do.
        callbacks.Operation = usable ? std::make_shared<OperationWithMethodAndPermission<>>(Fn([] {}))
                                     : OperationWithMethodAndPermission<>::Impossible();
        shown.Reconfigure(callbacks);
        shown.Free();
        put(shown, {x, 140});
        Label(stage, name, x - 90, 480, 180, 20, "S16_MinH19");
    };
    action("nothing to catch", 120, 0.5f, false);
    action("smallest", 350, 0, true);
    action("largest", 580, 1, true);
}

} // namespace

std::span<const TestScene> StickScenes() {
    // Static, because callers receive only a span over it.
    static constexpr TestScene scenes[] = {
        {"Sticks", "a stick at rest, steered to the edge, smallest and largest; the button that catches", Sticks, 30,
         960, 540},
    };
    return scenes;
}

} // namespace scenes
