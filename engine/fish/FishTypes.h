#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

// Makes the records known that skins are painted with.
void RegisterFishTypes(platform::Content& content);

} // namespace Shoalcore
