/*
 * Declares the call that adds the connector's types to the content.
 */
#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

void RegisterConnectorTypes(platform::Content& content);

} // namespace Shoalcore
