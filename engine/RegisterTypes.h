#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

// Registers the record and component types of all engine packages with `content`, so that its files can name them.
void RegisterEngineTypes(platform::Content& content);

} // namespace Shoalcore
