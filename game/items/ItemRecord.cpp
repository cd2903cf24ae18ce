#include "game/items/ItemRecord.h"

#include "platform/base/Log.h"

#include <algorithm>
#include <fmt/core.h>

namespace kt7::ItemRecords {

float Between0And1(float value) { return std::isnan(value) ? 0 : std::clamp(value, 0.0f, 1.0f); }

SharedBytes WithinLimit(const SharedBytes& block, size_t limit, std::string_view what) {
    if (!block || block->size() <= limit) return block;
    platform::Log(platform::LogLevel::Error,
                  fmt::format("{}: {} bytes, more than the {} that are saved; left out", what, block->size(), limit));
    return nullptr;
}

} // namespace kt7::ItemRecords
