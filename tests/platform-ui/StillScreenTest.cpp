#include "platform/drawing/Device.h"
#include "platform/drawing/Texture.h"
#include "platform/scene/SceneObject.h"
#include "platform/stage/UiStage.h"
#include "platform/ui/Image.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <array>
#include <cstdlib>

namespace platform {
namespace {

// A window that covers the scene must not cost more energy than the scene. SDL simulates the system's window.
TEST(StillScreenTest, IsDrawnWhenItChanges) {
    // Keeps the graphics driver loaded after the window is closed: the leak checker knows only loaded drivers.
    Device::Start({.Kind = DeviceKind::OffScreen, .Width = 1, .Height = 1, .Title = ""});
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    {
        UiStage stage({.Size = {320, 180}});
        Device::Start({.Kind = DeviceKind::Window, .Width = 320, .Height = 180, .Title = ""});
        Image& image = Create<RectTransform>("Image", &stage.Root()).Add<Image>();
        const auto drawn = [&](int frames) { // how many of the next frames are drawn
            int count = 0;
            for (; frames > 0; --frames) {
                stage.Frame();
                count += Device::Counts().Draws > 0;
                Device::Present();
            }
            return count;
        };
        EXPECT_GT(drawn(10), 0);
        EXPECT_LE(drawn(60), 4);
        for (const float red : {0.2f, 0.4f, 0.6f}) {
            image.SetTint({red, 0, 0, 1});
            EXPECT_EQ(drawn(1), 1);
        }
        const Ref<Texture2D> picture = New<Texture2D>(1, 1);
        Sprite card;
        card.Picture = picture;
        card.Area = {0, 0, 1, 1};
        image.SetShown(card);
        drawn(10);
        picture->SetPixels(std::array{Color32(0, 0, 255)}); // as on a card whose picture is loaded later
        picture->Upload();
        EXPECT_EQ(drawn(1), 1);

        drawn(10);
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = SDL_WINDOWEVENT_EXPOSED;
        Host::Now().Take(event);
        EXPECT_EQ(drawn(1), 1) << "another window has covered this one";
    }
    unsetenv("SDL_VIDEODRIVER");
}

} // namespace
} // namespace platform
