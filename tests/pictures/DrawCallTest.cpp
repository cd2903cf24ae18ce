/*
 * Runs whole scenes frame by frame and checks that the number of draw calls stays within the share
 * allowed for tanks, for the controls and for windows. Each test starts a device, builds a world
 * on it, lets some frames pass until the picture has settled, and then reads the device's counts
 * after a frame. Where the count varies between frames, the highest one is taken. What a single
 * part costs is found by hiding it and measuring again.
 */
#include "app/startup/AllTypes.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/scene/AquariumManager.h"
#include "game/containers/aquariums/Aquarium.h"
#include "platform/drawing/Device.h"
#include "platform/host/Packages.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"
#include "scenes/app/ShownWindows.h"
#include "scenes/engine/ShownTank.h"
#include "scenes/gfx/ShownCareer.h"
#include "ui/manager/UIManager.h"
#include "ui/windows/ModalWindowUIBase.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <functional>
#include <initializer_list>
#include <vector>

namespace {

using namespace platform;
using namespace Shoalcore;

// Limits the draw calls of a tank: a phone has time for 300 per frame, of which the UI needs 35.
class TankDraws : public testing::TestWithParam<const char*> {};

TEST_P(TankDraws, KeepToTheirShare) {
    Device::Start({.Kind = DeviceKind::Null, .Width = 160, .Height = 90, .Title = ""});
    {
        // The world has a block of its own so that it is destroyed before the device stops.
        World world({.Seed = 1, .ContentFolder = CONTENT_FOLDER});
        AddPackages(world);
        kt7::RegisterAllTypes(world.Content());
        scenes::ShownTank& tank = scenes::ShownTank::Show(GetParam());
        AquariumManager& manager = tank.Manager();
        const auto draws = [&](int frames) {
            int most = 0;
            for (int i = 0; i < frames; ++i) {
                world.Frame(1.0 / 60);
                if (i > 1) most = std::max(most, Device::Counts().Draws); // the first frames draw everything anew
            }
            return most;
        };
        draws(6);
        int former = 0;
        for (const DisplayValues& values : scenes::DisplayQualities()) {
            manager.Options().Change(values);
            const int most = draws(24); // enough frames to renew each shadow
            // The 265 are what the UI's 35 leave of the 300. Each quality must also draw more than
            // the one before it, so the list has to run from the lowest to the highest.
            EXPECT_LE(most, 265);
            EXPECT_GT(most, former);
            former = most;
        }
        draws(32); // after these frames, carpets are drawn together
        const int withItems = draws(12);
        // The last quality of the list is still in force here. Hiding the items and measuring
        // again gives their share as the difference.
        for (IDecoration* item : tank.Aquarium->decorations()) item->HideGfx(true);
        tank.Aquarium->HideScatteredObjects(true);
        EXPECT_LE(withItems - draws(12), 66) << "with sand and lamp: 70";
    }
    Device::Stop();
}

INSTANTIATE_TEST_SUITE_P(All, TankDraws, testing::Values("HomeTank", "FullTank"),
                         [](const auto& info) { return std::string(info.param); });

// The controls over a tank may take 5 draw calls, plus one for the picture behind them.
TEST(DrawCalls, TheControlsKeepToTheirShare) {
    for (const scenes::TestScene& scene : scenes::All()) {
        if (!scene.Name.starts_with("ControlsOf")) continue;
        // Each scene gets its own device and world, so that nothing left over from one is counted
        // for the next.
        Device::Start({.Kind = DeviceKind::OffScreen, .Width = 160, .Height = 90, .Title = ""});
        {
            World world({.Seed = 1, .ContentFolder = CONTENT_FOLDER});
            AddPackages(world);
            kt7::RegisterAllTypes(world.Content());
            scene.Build();
            for (int i = 0; i < 6; ++i) world.Frame(1.0 / 60);
            EXPECT_LE(Device::Counts().Draws, 6) << scene.Name;
        }
        Device::Stop();
    }
}

// The topmost window may take 25 draw calls, covered windows none.
TEST(DrawCalls, TheTopmostWindowKeepsToItsShare) {
    Device::Start({.Kind = DeviceKind::Null, .Width = 1200, .Height = 540, .Title = ""});
    {
        World world({.Seed = 1, .ContentFolder = CONTENT_FOLDER});
        AddPackages(world);
        kt7::RegisterAllTypes(world.Content());
        const scenes::ShownWindows shown = scenes::ShownWindows::Begin();
        const auto draws = [&] {
            int most = 0;
            for (int i = 0; i < 30; ++i) { // in some frames, the picture behind the windows is renewed
                world.Frame(1.0 / 60);
                most = std::max(most, Device::Counts().Draws);
            }
            return most;
        };
        for (const auto& open : std::initializer_list<std::function<void()>>{
                 [&] { shown.UI().ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew(); },
                 [&] { shown.UI().ShowCreaturesInAquarium(&shown.Tank()); },
                 [&] { shown.UI().ShowDecorationsInContainer(&shown.Tank()); },
                 [&] { shown.UI().ShowEquipmentFilters(&shown.Tank()); }}) {
            // The windows opened before stay beneath, so the number of covered ones can grow with
            // each round. The 90 frames give the new window one and a half seconds to settle
            // before anything is measured.
            open();
            for (int i = 0; i < 90; ++i) world.Frame(1.0 / 60);
            const int all = draws();
            const std::vector<kt7::ModalWindowUIBase*> windows =
                shown.Career().Canvases->GetAllInChildren<kt7::ModalWindowUIBase>(false);
            for (kt7::ModalWindowUIBase* const window : windows) {
                // A window's share is the drop in the highest count while it is hidden. It must be
                // shown again before the next one is hidden, because `all` was measured with all
                // of them active.
                window->Owner().SetActive(false);
                const int others = draws();
                // The last window in the list counts as the topmost. The others are covered, so
                // hiding one of them must leave the count exactly as it was.
                if (window == windows.back()) {
                    EXPECT_LE(all - others, 25);
                } else {
                    EXPECT_EQ(all, others);
                }
                window->Owner().SetActive(true);
            }
        }
    }
    Device::Stop();
}

} // namespace
