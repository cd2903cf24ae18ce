#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

void RegisterFishTypes(platform::Content& content);

} // namespace Shoalcore
