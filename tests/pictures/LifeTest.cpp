#include "app/startup/AllTypes.h"
#include "platform/drawing/Device.h"
#include "platform/host/Packages.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <string>

namespace {

using namespace platform;

class LifeTest : public testing::TestWithParam<const char*> {};

// Runs a test scene for five seconds without a graphics card. An error in the log fails the test.
TEST_P(LifeTest, GoesOnWithoutAnError) {
    const auto all = scenes::All();
    const auto scene = std::ranges::find(all, std::string_view(GetParam()), &scenes::TestScene::Name);
    ASSERT_NE(scene, all.end());
    Device::Start({.Kind = DeviceKind::Null, .Width = 160, .Height = 90, .Title = ""});
    {
        World world({.Seed = 1, .ContentFolder = CONTENT_FOLDER});
        AddPackages(world);
        kt7::RegisterAllTypes(world.Content());
        scene->Build();
        for (int i = 0; i < 300; ++i) world.Frame(1.0 / 60);
    }
    Device::Stop();
}

INSTANTIATE_TEST_SUITE_P(Tanks, LifeTest,
                         testing::Values("FirstTank", "HomeTank", "ReefTank", "NightTank", "JellyTank", "Preview",
                                         "OpenSea"), // the other tanks take minutes to load with the sanitizers
                         [](const auto& info) { return std::string(info.param); });

} // namespace
