/*
 * Declares the call that registers the species types with the content.
 */
#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

void RegisterSpeciesTypes(platform::Content& content);

} // namespace Shoalcore
