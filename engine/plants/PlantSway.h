#pragma once

#include "engine/plants/PlantGrowth.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/Component.h"

#include <span>
#include <vector>

namespace QVPlantEditor {

// Moves the drawn shape of a plant's stems as physics would in a habitat's current, so that their bodies can rest. Must
// be on the object of the plant's renderer.
class PlantSway final : public platform::Component, public platform::RendererListener {
public:
    // What the current does to a stem. Lean and Eddies are in cm for each cm of its length. The stem needs up to a
    // minute to bend that far.
    struct Current {
        platform::Vector3 Lean; // bends all stems alike
        float Eddies = 0;       // bend each stem in another direction
        float Unrest = 0;       // how widely the stem sways; 1: as in a quick river
    };

    // Call it first, with the stems and bones of the plant that the renderer draws.
    void Begin(platform::SkinnedRenderer& renderer, std::span<const GrownStem> stems, std::span<const StemBone> bones);
    void Start(size_t stem, const Current& current);
    void Stop(size_t stem);                     // puts the bones, and so the bodies, where they are seen
    platform::Vector3 TipOf(size_t stem) const; // where its last bone is seen
    void OnWillDraw(platform::Camera& camera) override;

private:
    struct Piece {
        int HangsFrom;
        float Length;
        float Reach; // from the end of the stem's lowest piece to the end of this one, along the straight stem
        // How it is seen: where it begins, and how it is turned from the pose of its body
        platform::Vector3 Position = {};
        platform::Quaternion Turn = {};
    };
    struct Stem {
        size_t First, End; // its bones; End is the one after its last
        bool Sways = false;
        float Since = 0; // game time
        Current Water{};
    };

    void Pose(Stem& stem);

    platform::Ref<platform::SkinnedRenderer> renderer_;
    std::vector<Piece> pieces_; // one per bone
    std::vector<Stem> stems_;
    int frame_ = -1; // in which the stems were posed last
};

} // namespace QVPlantEditor
