#include "gfx/pictures/HabitatMapDrawing.h"

#include "contracts/pictures/IDynamicThumbnail.h"
#include "engine/base/EngineLayers.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/tank/IHabitat.h"
#include "platform/drawing/Renderer.h"
#include "platform/drawing/Texture.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace kt7 {
namespace {

using platform::Color;
using platform::Vector2;
using platform::Vector3;
using Shoalcore::DecoClass;

constexpr int Size = 192;                        // width and height in pixels
constexpr Vector3 ToLight{-0.45f, 0.75f, 0.48f}; // from the upper left, or hills would look like hollows
constexpr float Relief = 2.2f;                   // factor by which slopes are exaggerated
constexpr Color Shallow{0.88f, 0.83f, 0.66f, 1}, Deep{0.30f, 0.47f, 0.50f, 1}, Water{0.10f, 0.27f, 0.36f, 1};

Color InkOf(DecoClass kind) {
    if (HasAny(kind, DecoClass::Plant)) return {0.32f, 0.50f, 0.24f, 1};
    if (HasAny(kind, DecoClass::Coral)) return {0.78f, 0.45f, 0.40f, 1};
    if (HasAny(kind, DecoClass::Wood)) return {0.46f, 0.32f, 0.21f, 1};
    return {0.47f, 0.46f, 0.44f, 1};
}

// Returns the direction to the light on a map that the UI will rotate and mirror.
Vector3 ToLightBefore(IDynamicThumbnailUIStates state) {
    using namespace IDynamicThumbnailExtensions;
    const float turn = GetEulerAngleZ(state) * platform::Pi / 180, cos = std::cos(turn), sin = std::sin(turn);
    const float x = ToLight.x * cos + ToLight.z * sin, z = ToLight.z * cos - ToLight.x * sin;
    return Vector3(IsFlippedX(state) ? -x : x, ToLight.y, IsFlippedY(state) ? -z : z).Normalized();
}

// Samples the ground and the decorations of a habitat from above, in a grid, and paints the map.
class Survey {
public:
    explicit Survey(const Shoalcore::IHabitat& habitat) : bounds_(habitat.bounds()), cells_(Size * Size) {
        const Shoalcore::IGravel* const ground = habitat.gravel();
        for (int y = 0; y < Size; ++y)
            for (int x = 0; x < Size; ++x) {
                const Vector3 at = PlaceOf(x, y);
                At(x, y).Height = ground ? ground->GetHeightAtPositionFast(at.x, at.z) : bounds_.Min().y;
            }
        for (const Shoalcore::IDecoration* const item : habitat.decorations())
            if (!IsGarbage(habitat, *item)) item->IsPlant() ? AddCrown(*item) : AddBody(*item);
    }

    std::vector<platform::Color32> Paint(Vector3 toLight) const {
        const auto [low, high] = std::ranges::minmax(cells_, {}, &Cell::Height);
        const float range = std::max(high.Height - low.Height, 20.0f);
        std::vector<platform::Color32> pixels;
        pixels.reserve(cells_.size());
        for (int y = 0; y < Size; ++y)
            for (int x = 0; x < Size; ++x) {
                const Cell& cell = At(x, y);
                const float share = platform::Clamp01((cell.Height - low.Height) / range);
                const Color ground = Lerp(Deep, Shallow, 0.25f + 0.75f * share);
                const Color ink = Lerp(ground, cell.Ink, cell.Cover);
                const float light = 0.62f + 0.5f * std::max(Dot(NormalAt(x, y), toLight), 0.0f);
                pixels.push_back((Lerp(Water, ink, 0.85f) * light).WithAlpha(1));
            }
        return pixels;
    }

private:
    struct Cell {
        float Height = 0; // cm
        float Cover = 0;  // opacity of the object over the ground, 0 to 1
        Color Ink;
    };

    Cell& At(int x, int y) { return cells_[static_cast<size_t>(y * Size + x)]; }
    const Cell& At(int x, int y) const { return cells_[static_cast<size_t>(y * Size + x)]; }

    // Returns the middle of a cell, at the top of the habitat's bounds.
    Vector3 PlaceOf(int x, int y) const {
        const Vector3 low = bounds_.Min(), size = bounds_.Size();
        return {low.x + size.x * (static_cast<float>(x) + 0.5f) / Size, bounds_.Max().y,
                low.z + size.z * (static_cast<float>(y) + 0.5f) / Size};
    }

    static bool IsGarbage(const Shoalcore::IHabitat& habitat, const Shoalcore::IDecoration& item) {
        return std::ranges::any_of(item.colliders(), [&](const platform::Collider* collider) {
            return collider && habitat.IsPollutionCollider(*collider);
        });
    }

    template <class TDraw>
    void ForEachCell(const platform::Box& area, const TDraw& draw) {
        const Vector3 low = bounds_.Min(), size = bounds_.Size();
        const auto cell = [](float share) { return std::clamp(static_cast<int>(share * Size), 0, Size - 1); };
        for (int y = cell((area.Min().z - low.z) / size.z); y <= cell((area.Max().z - low.z) / size.z); ++y)
            for (int x = cell((area.Min().x - low.x) / size.x); x <= cell((area.Max().x - low.x) / size.x); ++x)
                draw(x, y);
    }

    // Draws stones, wood and the like with the exact outline of their colliders.
    void AddBody(const Shoalcore::IDecoration& item) {
        const Color ink = InkOf(item.DecoClasses());
        for (platform::Collider* const body : item.colliders()) {
            if (!body) continue;
            ForEachCell(body->Bounds(), [&](int x, int y) {
                const auto hit = body->Raycast({PlaceOf(x, y), -platform::AxisY}, bounds_.Size().y);
                Cell& cell = At(x, y);
                if (!hit || hit->Point.y <= cell.Height) return;
                cell = {hit->Point.y, 1, ink};
            });
        }
    }

    // Draws plants as soft round spots, through which the ground is visible.
    void AddCrown(const Shoalcore::IDecoration& item) {
        const Color ink = InkOf(item.DecoClasses());
        for (const platform::Renderer* const leaves : item.sceneObject().GetAllInChildren<platform::Renderer>()) {
            const platform::Box box = leaves->WorldBounds();
            ForEachCell(box, [&](int x, int y) {
                const Vector3 away = PlaceOf(x, y) - box.Center;
                const Vector2 share(away.x / std::max(box.Extents.x, 1.0f), away.z / std::max(box.Extents.z, 1.0f));
                const float cover = platform::Clamp01(1.4f * (1 - share.Length())) * 0.8f;
                Cell& cell = At(x, y);
                if (cover <= 0 || cell.Height > box.Max().y) return;
                cell.Ink = Lerp(ink, cell.Ink, cell.Cover * (1 - cover));
                cell.Cover = std::max(cell.Cover, cover);
                cell.Height += cover * 6;
            });
        }
    }

    Vector3 NormalAt(int x, int y) const {
        const float step = 2 * bounds_.Size().x / Size;
        const auto height = [this](int cx, int cy) {
            return At(std::clamp(cx, 0, Size - 1), std::clamp(cy, 0, Size - 1)).Height;
        };
        return Vector3((height(x - 1, y) - height(x + 1, y)) / step * Relief, 1,
                       (height(x, y - 1) - height(x, y + 1)) / step * Relief)
            .Normalized();
    }

    const platform::Box bounds_;
    std::vector<Cell> cells_;
};

} // namespace

platform::Ref<platform::Texture2D> DrawHabitatMap(const Shoalcore::IHabitat& habitat, IDynamicThumbnailUIStates state) {
    const platform::Ref<platform::Texture2D> map = platform::New<platform::Texture2D>(Size, Size);
    map->SetPixels(Survey(habitat).Paint(ToLightBefore(state)));
    map->Upload();
    return map;
}

} // namespace kt7
