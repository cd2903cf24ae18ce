#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

// Adds a check to `content` that logs an error for fish and items without a balance record.
void AddBalanceCheck(platform::Content& content);

} // namespace Shoalcore
