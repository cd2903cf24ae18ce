/*
 * Declares the function that makes the tank types known to `Content`.
 */
#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

void RegisterTankTypes(platform::Content& content);

} // namespace Shoalcore
