#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

// Makes live fish known, and the records that skins are painted with.
void RegisterFishTypes(platform::Content& content);

} // namespace Shoalcore
