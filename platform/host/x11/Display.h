#pragma once

#include <functional>

struct SDL_Window;

// What the window library leaves to us where the desktop speaks X11. Elsewhere nothing happens.
namespace platform {

// The display goes with the player's session, and takes the program along a few seconds later. The program looks for
// that in each frame. `onLost` ends it where a call to the display has found out first: nothing could go on there.
void WatchDisplay(SDL_Window& window, std::function<void()> onLost);
bool IsDisplayLost();
// The screen may go dark again. SDL forgets to say so where no desktop service looks after it.
void ReleaseScreenSaver(SDL_Window& window);

} // namespace platform
