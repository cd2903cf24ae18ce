#pragma once

#include <string>
#include <vector>

namespace platform {
class Content;
}

namespace kt7 {

// Returns the keys of the phrases that name everything in the shop, the crossbreeds to breed and the tanks of the
// gallery.
std::vector<std::string> KeysOfKindNames(platform::Content& content);

} // namespace kt7
