#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

// The forms of stones, sprigs, leaves and corals that recipes of this package name.
void RegisterItemForms(platform::Content& content);

} // namespace Shoalcore
