#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

// Adds a check to `content` that logs faults of the balance, such as a species without a KT7CreatureData.
void AddBalanceCheck(platform::Content& content);

} // namespace Shoalcore
