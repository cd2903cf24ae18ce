#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

void RegisterAnimalTypes(platform::Content& content);

} // namespace Shoalcore
