#include "engine/fish/textures/TexturePacker.h"

#include "engine/maths/ShcHelper.h"

#include <cmath>
#include <memory>

namespace Shoalcore::TexturePacker {

using platform::Rect;
using platform::Vector2;

namespace {

// A part of the square: free, taken by a rectangle, or divided into two parts.
struct Node {
    explicit Node(Rect rect) : rect(rect) {}

    Rect rect;
    bool taken = false;
    std::unique_ptr<Node> first, second;

    const Node* Insert(Vector2 size) {
        if (first) {
            const Node* node = first->Insert(size);
            return node ? node : second->Insert(size);
        }
        if (taken || size.x > rect.width || size.y > rect.height) return nullptr;
        const float dw = rect.width - size.x, dh = rect.height - size.y;
        if (ShcHelper::IsClose(dw, 0) && ShcHelper::IsClose(dh, 0)) {
            taken = true;
            return this;
        }
        if (dw > dh) {
            first = std::make_unique<Node>(Rect(rect.x, rect.y, size.x, rect.height));
            second = std::make_unique<Node>(Rect(rect.x + size.x, rect.y, dw, rect.height));
        } else {
            first = std::make_unique<Node>(Rect(rect.x, rect.y, rect.width, size.y));
            second = std::make_unique<Node>(Rect(rect.x, rect.y + size.y, rect.width, dh));
        }
        return first->Insert(size);
    }
};

// Returns an empty list if the rectangles don't fit.
std::vector<Rect> Pack(std::span<const Vector2> sizes, int64_t side) {
    const float length = static_cast<float>(side);
    Node root({0, 0, length, length});
    std::vector<Rect> rects;
    for (const Vector2 size : sizes) {
        const Node* node = root.Insert(size);
        if (!node) return {};
        rects.push_back(node->rect);
    }
    return rects;
}

} // namespace

Atlas PackTextures(std::span<const Vector2> sizes) {
    if (sizes.empty()) return {};
    double area = 0, width = 0, height = 0;
    for (const Vector2 size : sizes) {
        area += std::floor(static_cast<double>(size.x) * size.y);
        width += std::ceil(size.x);
        height += std::ceil(size.y);
    }
    // Searches the smallest edge length by halving the range. At `high`, all rectangles fit, even in one row; `low` is
    // the edge length of a square with their total area.
    int64_t high = static_cast<int64_t>(platform::Max(width, height)),
            low = static_cast<int64_t>(std::ceil(std::sqrt(area)));
    Atlas atlas{Pack(sizes, high), static_cast<int>(high)};
    while (high - low > 1) {
        const int64_t side = (low + high) / 2;
        std::vector<Rect> rects = Pack(sizes, side);
        if (rects.empty()) {
            low = side;
        } else {
            atlas = {std::move(rects), static_cast<int>(side)};
            high = side;
        }
    }
    return atlas;
}

} // namespace Shoalcore::TexturePacker
