#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

// Names, when all content is checked, each species and item that players could get but that has no price.
void AddBalanceCheck(platform::Content& content);

} // namespace Shoalcore
