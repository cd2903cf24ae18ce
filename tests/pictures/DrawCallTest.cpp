#include "app/startup/AllTypes.h"
#include "engine/contract/IAquarium.h"
#include "engine/contract/IDecoration.h"
#include "engine/scene/AquariumManager.h"
#include "platform/drawing/Device.h"
#include "platform/host/Packages.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"
#include "scenes/engine/ShownTank.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

using namespace platform;
using namespace Shoalcore;

// A phone has time for 300 in a frame, of which the UI needs 35.
class TankDraws : public testing::TestWithParam<const char*> {};

TEST_P(TankDraws, KeepToTheirShare) {
    Device::Start({.Kind = DeviceKind::Null, .Width = 160, .Height = 90, .Title = ""});
    {
        World world({.Seed = 1, .ContentFolder = CONTENT_FOLDER});
        AddPackages(world);
        kt7::RegisterAllTypes(world.Files());
        scenes::ShownTank& tank = scenes::ShownTank::Show(GetParam());
        AquariumManager& manager = tank.Manager();
        const auto draws = [&](int frames) {
            int most = 0;
            for (int i = 0; i < frames; ++i) {
                world.Frame(1.0 / 60);
                if (i > 1) most = std::max(most, Device::Counts().Draws); // the first ones renew everything
            }
            return most;
        };
        draws(6);
        int former = 0;
        for (const DisplayValues& values : scenes::DisplayQualities()) {
            manager.Options().Change(values);
            const int most = draws(5);
            EXPECT_LE(most, 265);
            EXPECT_GT(most, former);
            former = most;
        }
        draws(32); // then carpets are drawn together
        const int withItems = draws(12);
        for (IDecoration* item : tank.Aquarium->decorations()) item->HideGfx(true);
        tank.Aquarium->HideScatteredObjects(true);
        EXPECT_LE(withItems - draws(12), 66) << "with sand and lamp: 70";
    }
    Device::Stop();
}

INSTANTIATE_TEST_SUITE_P(All, TankDraws, testing::Values("HomeTank", "FullTank"),
                         [](const auto& info) { return std::string(info.param); });

// The controls over the water have 5, beside the picture behind them.
TEST(DrawCalls, TheControlsKeepToTheirShare) {
    for (const scenes::TestScene& scene : scenes::All()) {
        if (!scene.Name.starts_with("ControlsOf")) continue;
        Device::Start({.Kind = DeviceKind::OffScreen, .Width = 160, .Height = 90, .Title = ""});
        {
            World world({.Seed = 1, .ContentFolder = CONTENT_FOLDER});
            AddPackages(world);
            kt7::RegisterAllTypes(world.Files());
            scene.Build();
            for (int i = 0; i < 6; ++i) world.Frame(1.0 / 60);
            EXPECT_LE(Device::Counts().Draws, 6) << scene.Name;
        }
        Device::Stop();
    }
}

} // namespace
