#pragma once

#include <string_view>

namespace tests {

// Phrases whose code is still to come: products. Whoever writes it takes them out here.
inline bool IsUsedLater(std::string_view key) {
    if (!key.starts_with("iap.")) return false;
    for (const std::string_view ending : {".name", ".description", ".descriptiondelivered", ".info"})
        if (key.ends_with(ending)) return true;
    return false;
}

} // namespace tests
