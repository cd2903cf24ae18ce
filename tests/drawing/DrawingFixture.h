#pragma once

#include "platform/drawing/Device.h"
#include "platform/drawing/Draw.h"
#include "platform/drawing/Drawing.h"
#include "platform/scene/World.h"

#include <gtest/gtest.h>

#include <memory>

namespace platform {

// A world with the drawing package, on an off-screen device or on the null device.
class DrawingTest : public testing::Test {
public:
    explicit DrawingTest(DeviceKind kind = DeviceKind::OffScreen) { Begin(kind); }
    ~DrawingTest() override { End(); }

    void Begin(DeviceKind kind) {
        End();
        Device::Start({.Kind = kind, .Width = 120, .Height = 80, .Title = "", .StrictShaders = false});
        world = std::make_unique<World>(WorldSettings{.Seed = 1, .ContentFolder = CONTENT_FOLDER});
        AddDrawing(*world);
    }
    void End() {
        if (!world) return;
        world.reset();
        Device::Stop();
    }

    // Returns the picture that the window shows.
    static Ref<Texture2D> Screen() {
        const Ref<RenderTexture> copy = New<RenderTexture>(Device::Size().x, Device::Size().y);
        CopyScreen(*copy);
        return ReadBack(*copy, TextureFormat::Argb32);
    }
    static Color32 At(const Texture2D& picture, int x, int y) { return picture.Pixels({x, y, 1, 1}).front(); }

    std::unique_ptr<World> world;
};

} // namespace platform
