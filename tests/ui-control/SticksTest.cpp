#include "contracts/settings/IGlobalSettingsManager.h"
#include "game/core/StartUp.h"
#include "game/settings/GameGlobalSettings.h"
#include "support/ui/WidgetTest.h"
#include "ui/input/InputManager.h"
#include "ui/sticks/StickPlacing.h"
#include "ui/sticks/VirtualStickUI.h"

#include <memory>

namespace kt7 {
namespace {

using platform::RectTransform, platform::Vector2;

class Sticks : public WidgetTest {
protected:
    Sticks()
        : WidgetTest([](StartUp& startUp) {
              startUp.Use<IInputManagerSettings>(
                  [] { return std::make_shared<InputManagerSettings>(platform::Input::Now().Actions()); });
              startUp.Use<IInputManager>([] { return std::make_shared<InputManager>(); });
          }) {
        auto& area = platform::Create<RectTransform>("Area", &widgets.Views());
        area.Get<RectTransform>()->SetAnchors({0, 0}, {0.5f, 0.9f});
        area.Get<RectTransform>()->SetSizeDelta({0, 0});
        view = widgets.Open("ui/sticks/VirtualStick").Get<VirtualStickUIControl>();
        placing = &area.Add<VirtualStickFingerPlacementUI>();
        placing->UIToConsiderForInput = area.Get<RectTransform>();
        placing->UIVirtualStick = view;
        Configure();
    }

    void Configure() {
        const VirtualStickCallbacks callbacks{.FuncDetermineIfInputHandled = Fn([] { return true; }),
                                              .FuncVirtualStick = Fn([this] { return &stick; }),
                                              .FuncDetermineSticky = Fn([this] { return pinned; })};
        view->Reconfigure(callbacks);
        placing->Reconfigure(callbacks);
        stage.Frame();
    }
    Vector2 Middle() const {
        const auto& rect = dynamic_cast<const RectTransform&>(view->Owner().Transform());
        const platform::Rect area = rect.LocalRect();
        const platform::Vector3 middle = rect.PointToWorld({area.x + area.width / 2, area.y + area.height / 2, 0});
        return {middle.x, middle.y};
    }

    VirtualStick stick{VirtualStickTypes::HabitatMove, true, true};
    bool pinned = false;
    platform::Ref<VirtualStickUIControl> view;
    platform::Ref<VirtualStickFingerPlacementUI> placing;
};

TEST_F(Sticks, AFingerAnywhereBringsTheStickSteersAndLetsGo) {
    stage.Press({500, 400});
    stage.Frame();
    EXPECT_TRUE(stick.IsInUse());
    EXPECT_LT(Distance(Middle(), {500, 400}), 2) << Middle().x << " " << Middle().y;
    for (int i = 0; i < 30; ++i) stage.Move({700, 400}); // to the right, beyond the ring
    EXPECT_GT(stick.Direction().x, 0.8f);
    EXPECT_LT(std::abs(stick.Direction().y), 0.1f);
    stage.Release();
    stage.Run(1);
    EXPECT_FALSE(stick.IsInUse());
    EXPECT_EQ(stick.Direction(), Vector2());
}

TEST_F(Sticks, APinnedStickStaysAndAFreedViewIsSilent) {
    const Vector2 place = Middle();
    pinned = true;
    stage.Press(place + Vector2(400, 100));
    stage.Frame();
    EXPECT_FALSE(stick.IsInUse());
    stage.Release();
    stage.Frame();
    stage.Press(place);
    stage.Frame();
    EXPECT_TRUE(stick.IsInUse());
    EXPECT_LT(Distance(Middle(), place), 1);
    view->Free(); // while it is held
    placing->Free();
    stage.Move(place + Vector2(50, 0));
    stage.Release();
    stage.Run(1);
    EXPECT_FALSE(stick.IsInUse());
    Context().GlobalSettingsManager()->GlobalSettings().Habitats().VirtualStickMove().SetSizeBetween0And1(1);
    EXPECT_LT(Distance(Middle(), place), 1); // hears no options
}

} // namespace
} // namespace kt7
