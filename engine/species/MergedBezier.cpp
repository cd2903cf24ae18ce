#include "engine/species/MergedBezier.h"

#include "engine/maths/Bezier.h"
#include "platform/base/Log.h"

#include <fmt/core.h>

namespace Shoalcore {

MergedBezier::MergedBezier(const Bezier& a, const Bezier& b, float mergeFactor) : bezierA_(&a) {
    if (mergeFactor >= 0.999f) {
        bezierA_ = &b;
    } else if (mergeFactor > 0.001f) {
        bezierB_ = &b;
        mergeFactor_ = mergeFactor;
    }
}

platform::Vector2 MergedBezier::maxXPosition() const {
    if (!bezierB_) return bezierA_->maxXPosition();
    return platform::LerpUnclamped(bezierA_->maxXPosition(), bezierB_->maxXPosition(), mergeFactor_);
}

platform::Vector2 MergedBezier::GetBezierDerivatePointAtPosition(float t) const {
    const platform::Vector2 a = bezierA_->GetBezierDerivatePointAtPosition(t);
    if (!bezierB_) return a;
    return platform::LerpUnclamped(a, bezierB_->GetBezierDerivatePointAtPosition(t), mergeFactor_);
}

platform::Vector2 MergedBezier::GetNormalizedPointAtPosition(float t) const {
    const platform::Vector2 a = bezierA_->GetBezierPointAtPosition(t) / bezierA_->dimension();
    if (!bezierB_) return a;
    return platform::LerpUnclamped(a, bezierB_->GetBezierPointAtPosition(t) / bezierB_->dimension(), mergeFactor_);
}

platform::Vector2 MergedBezier::GetNormalizedDerivativeAtPosition(float t) const {
    const platform::Vector2 a = bezierA_->GetBezierDerivatePointAtPosition(t) / bezierA_->dimension();
    if (!bezierB_) return a;
    return platform::LerpUnclamped(a, bezierB_->GetBezierDerivatePointAtPosition(t) / bezierB_->dimension(),
                                   mergeFactor_);
}

std::vector<float> MergedBezier::GetTOfIntersectionsX(float relativeX) const {
    std::vector<float> found = bezierA_->GetTOfIntersectionsX(relativeX * bezierA_->dimension().x);
    if (!bezierB_) return found;
    const std::vector<float> other = bezierB_->GetTOfIntersectionsX(relativeX * bezierB_->dimension().x);
    if (found.empty() || other.empty()) {
        platform::Log(platform::LogLevel::Error, fmt::format("Error in GetTOfIntersectionsX: {}", relativeX));
        return {};
    }
    for (size_t i = 0; i < other.size(); ++i) {
        if (i < found.size())
            found[i] = platform::LerpUnclamped(found[i], other[i], mergeFactor_);
        else
            found.push_back(other[i]);
    }
    return found;
}

float MergedBezier::GetFirstTOfIntersectionsY(float y) const {
    const std::optional<float> a = bezierA_->GetFirstTOfIntersectionsY(y);
    const std::optional<float> b = bezierB_ ? bezierB_->GetFirstTOfIntersectionsY(y) : std::nullopt;
    if (a && b) return platform::LerpUnclamped(*a, *b, mergeFactor_);
    if (a || b) return a ? *a : *b;
    return y < bezierA_->minPosition().y ? 0.0f : 1.0f;
}

} // namespace Shoalcore
