#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

void RegisterSceneTypes(platform::Content& content);

} // namespace Shoalcore
