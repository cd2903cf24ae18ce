/*
 * Declares the one call that registers the item records.
 */
#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

void RegisterItemRecords(platform::Content& content);

} // namespace Shoalcore
