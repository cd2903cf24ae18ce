#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

// Registers the types of this folder that content files contain.
void RegisterFishTypes(platform::Content& content);

} // namespace Shoalcore
