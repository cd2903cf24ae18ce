#include "platform/ui/CanvasTree.h"

#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/UiState.h"

#include <algorithm>

namespace platform {

void CanvasTree::Refresh(const Canvas& root) {
    if (treeVersion_ == World::RectTreeVersion() && structureVersion_ == UiState::StructureVersion()) return;
    treeVersion_ = World::RectTreeVersion();
    structureVersion_ = UiState::StructureVersion();
    const std::vector<Entry> entries = std::exchange(entries_, {});
    const std::vector<GroupNode> groups = std::exchange(groups_, {});
    const std::vector<ClipNode> clips = std::exchange(clips_, {});
    entries_.reserve(entries.size());
    Add(root.Owner(), {});
    std::ranges::stable_sort(entries_, {}, &Entry::Order);
    // Only counts changes of this tree: the change that led here may have been elsewhere in the world.
    if (entries != entries_ || groups != groups_ || clips != clips_) ++version_;
}

// Adds the graphics, groups and masks of the object and of all active objects below it, depth first. Leaves out
// canvases that are off, with everything below them.
void CanvasTree::Add(SceneObject& object, Place place) {
    Graphic* graphic = nullptr;
    const Mask* shape = nullptr;
    const RectMask* soft = nullptr;
    const RectTransform* rect = nullptr;
    for (Component* component : object.Components()) {
        if (const Canvas* canvas = As<Canvas>(*component)) {
            if (!canvas->IsOn()) return;
            place.Nearest = canvas;
            if (canvas->Order() != 0 && !canvas->IsRoot()) {
                place.Order = canvas->Order();
                place.Clip = -1;
            }
            continue;
        }
        if (!component->IsOn()) continue;
        if (Graphic* found = As<Graphic>(*component); found && !graphic) graphic = found;
        if (const Mask* found = As<Mask>(*component)) shape = found;
        if (const RectMask* found = As<RectMask>(*component)) soft = found;
        if (const CanvasGroup* group = As<CanvasGroup>(*component)) {
            groups_.push_back({place.Group, group});
            place.Group = static_cast<int>(groups_.size()) - 1;
        }
    }
    if (graphic || soft) rect = object.Get<RectTransform>();
    Entry entry{graphic, rect, place.Group, place.Clip, place.Nearest, place.Order, Kinds::Plain};
    const bool masks = shape && graphic && rect;
    if (graphic && rect) {
        if (masks) entry.Kind = Kinds::MaskBegin;
        entries_.push_back(entry);
    }
    const auto addClip = [&](const RectMask* mask, int shapes) {
        const int above = place.Clip < 0 ? 0 : clips_[static_cast<size_t>(place.Clip)].Shapes;
        clips_.push_back({place.Clip, rect, mask, above + shapes});
        place.Clip = static_cast<int>(clips_.size()) - 1;
    };
    if (soft && rect) addClip(soft, 0);
    if (masks) addClip(nullptr, 1);
    for (const Transform* child : object.Transform().Children())
        if (child->Owner().Active()) Add(child->Owner(), place);
    if (masks) {
        entry.Kind = Kinds::MaskEnd;
        entries_.push_back(entry);
    }
}

float CanvasTree::Alpha(int group) const {
    float alpha = 1;
    for (; group >= 0; group = groups_[static_cast<size_t>(group)].Above)
        alpha *= groups_[static_cast<size_t>(group)].Group->Alpha();
    return alpha;
}

bool CanvasTree::BlocksRaycasts(int group) const {
    for (; group >= 0; group = groups_[static_cast<size_t>(group)].Above)
        if (!groups_[static_cast<size_t>(group)].Group->BlocksRaycasts()) return false;
    return true;
}

CanvasTree::Edges CanvasTree::EdgesOf(int clip) const {
    Edges edges;
    Vector2 low{-1e9f, -1e9f}, high{1e9f, 1e9f};
    for (; clip >= 0; clip = Clip(clip).Above) {
        const ClipNode& node = Clip(clip);
        if (!node.Soft) continue;
        edges.Clips = true;
        const Rect local = node.Place->LocalRect();
        const Vector3 a = node.Place->PointToWorld(Vector3(local.Min())),
                      b = node.Place->PointToWorld(Vector3(local.Max()));
        const Vector3 scale = node.Place->Scale();
        const Vector2 from{Min(a.x, b.x), Min(a.y, b.y)}, to{Max(a.x, b.x), Max(a.y, b.y)};
        const Vector2 soft{static_cast<float>(node.Soft->Softness().x) * std::fabs(scale.x),
                           static_cast<float>(node.Soft->Softness().y) * std::fabs(scale.y)};
        if (from.x > low.x) low.x = from.x, edges.Soft.x = soft.x;
        if (from.y > low.y) low.y = from.y, edges.Soft.y = soft.y;
        if (to.x < high.x) high.x = to.x, edges.Soft.z = soft.x;
        if (to.y < high.y) high.y = to.y, edges.Soft.w = soft.y;
    }
    edges.Inside = Rect(low, high - low);
    return edges;
}

SceneObject* CanvasTree::ObjectAt(Vector2 point) const {
    for (auto entry = entries_.rbegin(); entry != entries_.rend(); ++entry) {
        const Graphic& graphic = *entry->Item;
        if (entry->Kind == Kinds::MaskEnd || !graphic.RaycastTarget() || !entry->Place->Contains(point)) continue;
        if (!BlocksRaycasts(entry->Group)) continue;
        const GraphicRaycaster* raycaster = entry->Nearest->Owner().Get<GraphicRaycaster>();
        if (!raycaster || !raycaster->IsOn()) continue;
        bool clipped = false;
        if (graphic.Maskable())
            for (int clip = entry->Clip; clip >= 0 && !clipped; clip = Clip(clip).Above)
                clipped = !Clip(clip).Place->Contains(point);
        if (!clipped && graphic.TakesHit(point)) return &graphic.Owner();
    }
    return nullptr;
}

} // namespace platform
