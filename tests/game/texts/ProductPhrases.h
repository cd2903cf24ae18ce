#pragma once

#include <string_view>

namespace tests {

// True for the texts of products in the shop. Their values come from the products and not from ILidManager.
inline bool IsProductPhrase(std::string_view key) {
    if (!key.starts_with("iap.")) return false;
    for (const std::string_view ending : {".name", ".description", ".descriptiondelivered", ".info"})
        if (key.ends_with(ending)) return true;
    return false;
}

} // namespace tests
