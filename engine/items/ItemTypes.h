/*
 * Declares the call that makes item types known to the content.
 */
#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

void RegisterItemTypes(platform::Content& content);

} // namespace Shoalcore
