#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

// Makes the records and components of this layer known: one function per package.
void RegisterEngineTypes(platform::Content& content);

} // namespace Shoalcore
