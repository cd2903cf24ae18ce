#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

// Adds a check to `content` that logs faults of the balance, such as a species or item without a record.
void AddBalanceCheck(platform::Content& content);

} // namespace Shoalcore
