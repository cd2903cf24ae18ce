#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

void RegisterBaseTypes(platform::Content& content);

} // namespace Shoalcore
