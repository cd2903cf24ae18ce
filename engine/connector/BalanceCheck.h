#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

// Adds a check to `content`. It logs an error for each species and item that players could get but that has no balance
// record, and for each Prevalance that no species has.
void AddBalanceCheck(platform::Content& content);

} // namespace Shoalcore
