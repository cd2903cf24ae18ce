#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

// Names, when all content is checked, carpets that are too heavy for a tank and rock walls that could reach through
// their pane.
void AddItemCheck(platform::Content& content);

} // namespace Shoalcore
