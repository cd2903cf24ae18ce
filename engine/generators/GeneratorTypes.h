#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

void RegisterGeneratorTypes(platform::Content& content);

} // namespace Shoalcore
