#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

// Adds a content check that reports carpets with too many vertices and rock walls whose noise could push them behind
// the back pane.
void AddItemCheck(platform::Content& content);

} // namespace Shoalcore
