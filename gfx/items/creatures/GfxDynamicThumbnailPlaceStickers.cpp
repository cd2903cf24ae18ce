/*
 * Draws a live picture of a fish with its stickers and the one being placed. Use creates the
 * texture and the fish and draws at once; after that, gestures and setters change the shared
 * placement_ and Refresh queues a new drawing for the next frame. When the last user releases the
 * picture, texture and fish are destroyed and a fresh placement begins. The creature can vanish in
 * the meantime, so drawing first checks that it still lives.
 */
#include "gfx/items/creatures/GfxDynamicThumbnailPlaceStickers.h"

#include "contracts/creatures/ILogicCreature.h"
#include "contracts/creatures/ILogicSticker.h"
#include "contracts/items/GestureSpecifications.h"
#include "engine/base/CreatureThumbnails.h"
#include "engine/base/EngineObjects.h"
#include "engine/base/FishGeneratorConfig.h"
#include "engine/base/ShcManager.h"
#include "engine/connector/StickerData.h"
#include "engine/contract/animals/IFish.h"
#include "engine/contract/scene/Single.h"
#include "engine/species/FishData.h"
#include "gfx/items/creatures/FishSpecies.h"
#include "gfx/items/creatures/GfxCreature.h"
#include "gfx/items/creatures/GfxCreaturePrototype.h"
#include "gfx/items/stickers/GfxStickers.h"
#include "gfx/pictures/PictureQueue.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <cmath>

namespace kt7 {

namespace {

constexpr int PictureSize = 512;
// The fish is created at this length, and Draw multiplies measures in fish lengths by it, so both
// must use the same value.
constexpr float FishSize = 20; // cm
constexpr float DegreesPerSecond = -90;
constexpr float LeastChange = 1e-6f;             // smaller movements of the finger don't redraw the picture
constexpr float Places[] = {0.5f, 0.25f, 0.75f}; // where new stickers begin, from the snout (0) to the tail fin (1)

// Converts percent to fractions of the fish's length: 50 becomes 0.5.
platform::Rect SideOf(Shoalcore::FishData& fishData) {
    fishData.PrepareAfterLoad();
    const platform::Rect percent = fishData.GetRectForThumb();
    return {percent.x * 0.01f, percent.y * 0.01f, percent.width * 0.01f, percent.height * 0.01f};
}

} // namespace

// A creature without a prototype, a species that is null and an animal that isn't a fish all end
// in null here. For a hybrid, asking for the species can start the merge.
std::shared_ptr<GfxDynamicThumbnailPlaceStickers> GfxDynamicThumbnailPlaceStickers::Create(GfxCreature& creature) {
    const auto fish = creature.CreaturePrototype()
                          ? std::dynamic_pointer_cast<FishSpecies>(creature.CreaturePrototype()->Species())
                          : nullptr;
    return fish ? std::make_shared<GfxDynamicThumbnailPlaceStickers>(creature, fish) : nullptr;
}

// The side is read from species_, not from the parameter, which has been moved from by then. So
// species_ must stay declared before side_.
GfxDynamicThumbnailPlaceStickers::GfxDynamicThumbnailPlaceStickers(GfxCreature& creature,
                                                                   std::shared_ptr<FishSpecies> species)
    : creature_(creature),
      creatureLife_(creature.CallbackLife().Watch()),
      species_(std::move(species)),
      side_(SideOf(species_->fishData())) {
    placement_->Position = FreePlace();
}

GfxDynamicThumbnailPlaceStickers::~GfxDynamicThumbnailPlaceStickers() { End(); }

void GfxDynamicThumbnailPlaceStickers::Use(IDynamicThumbnailIApplier& applier) {
    if (!picture_) {
        picture_ = platform::New<platform::RenderTexture>(PictureSize, PictureSize, 16);
        helper_.ReplaceTextureWithReturningTheOldTextureThatIsNotUsedAnymore(picture_);
    }
    if (!fish_) MakeFish();
    // Draws directly instead of through the queue, so that the applier doesn't start with an empty
    // or outdated picture.
    Draw();
    helper_.Use(applier);
}

void GfxDynamicThumbnailPlaceStickers::Release(IDynamicThumbnailIApplier& applier) {
    if (!helper_.ReleaseWithReturningIfTheTextureIsNowUnused(applier)) return;
    // The helper must let go of the texture before End destroys it.
    helper_.SetTexture(nullptr);
    End();
    // Creates a new object, since the old one may still be in use while the player watches an advert for its sticker.
    placement_ = std::make_shared<StickerPlacement>();
    placement_->Position = FreePlace();
}

// The members are set to null as their objects are destroyed, so the destructor can call this
// again after Release, and a drawing that is still queued finds nothing to do.
void GfxDynamicThumbnailPlaceStickers::End() {
    platform::Destroy(std::exchange(picture_, nullptr));
    if (const platform::Ref<Shoalcore::IFish> fish = std::exchange(fish_, nullptr))
        Shoalcore::DestroyEngineObject(&fish->sceneObject());
}

void GfxDynamicThumbnailPlaceStickers::MakeFish() {
    auto* const manager = Shoalcore::Single<Shoalcore::ShcManager>();
    // The cast also gives null if the manager creates nothing or something that isn't a fish. Use
    // then tries again next time.
    fish_ = manager ? dynamic_cast<Shoalcore::IFish*>(manager->CreateCreature(&species_->fishData(), 0, FishSize))
                    : nullptr;
    if (!fish_) return;
    // The colours are read only here, so an existing fish keeps them until it is destroyed and
    // made again.
    if (Creature() && creature_.recolorData()) fish_->Recolor(*creature_.recolorData());
    fish_->SetThumbnailPose(manager->fishGeneratorConfig().thumbGeneratorConfig.thumbLayer);
    if (species_->fishData().useTopTextureProjection())
        fish_->sceneObject().Transform().SetLocalRotation(platform::AngleAxis(-90, platform::AxisX));
    fish_->Pause(true);
    fish_->sceneObject().SetActive(false); // only active while its picture is drawn
}

void GfxDynamicThumbnailPlaceStickers::Refresh() {
    if (picture_) PictureQueue::Get().DrawNextFrame(Bind<&GfxDynamicThumbnailPlaceStickers::Draw>(this));
}

void GfxDynamicThumbnailPlaceStickers::Draw() {
    // A queued call can arrive after End or after the creature's death. The picture then stays as
    // it was.
    if (!picture_ || !fish_ || !Creature()) return;
    // A copy, so that the sticker being placed is added to the picture but not to the creature.
    std::vector<Shoalcore::CustomFishSprite> stickers = creature_.CustomFishSprites();
    auto* const chosen = placement_->Prototype
                             ? dynamic_cast<GfxStickerPrototype*>(placement_->Prototype->GfxOnlyUseIfReallyNeeded())
                             : nullptr;
    // The new sticker is shown only if there is room for it: with a maximum of 3 and 3 stickers on
    // the fish, it is left out.
    if (chosen && static_cast<int>(stickers.size()) < creature_.LogicCreature().GetMaximumStickerCount(true))
        stickers.push_back(placement_->AsSprite(chosen->StickerData().key));
    fish_->sceneObject().SetActive(true);
    fish_->EnableCustomization(stickers);
    const platform::Vector2 center(side_.x + side_.width / 2, side_.y + side_.height / 2);
    Shoalcore::ComputeLivePreviewFishThumbnail(Edge() * FishSize, center * FishSize, *picture_);
    fish_->sceneObject().SetActive(false);
}

// Chooses the place whose nearest sticker is farthest away. Positions are relative to side_, from
// 0 to 1. If side_ starts at 0 and is 1 wide, a sticker in the middle leaves room 0 at 0.5 and
// 0.25 at the two others, and the first of these, 0.25, wins. Without stickers all places have
// room 1, so the middle is taken.
platform::Vector2 GfxDynamicThumbnailPlaceStickers::FreePlace() const {
    const auto positionOf = [this](float place) { return platform::Vector2((place - side_.x) / side_.width, 0.5f); };
    const auto roomAt = [&](float place) {
        float room = 1;
        if (!Creature()) return room;
        for (const Shoalcore::CustomFishSprite& sticker : creature_.CustomFishSprites())
            room = std::min(room, Distance(sticker.position, positionOf(place)));
        return room;
    };
    return positionOf(*std::ranges::max_element(Places, {}, roomAt));
}

void GfxDynamicThumbnailPlaceStickers::OnStickersChanged() {
    const std::vector<Shoalcore::CustomFishSprite>& stickers = creature_.CustomFishSprites();
    // If the last sticker isn't where the placement is, the change was a different one, such as a
    // removal, and the placement goes on.
    if (stickers.empty() || Distance(stickers.back().position, placement_->Position) > 0.01f) return;
    // The old object may still be held by a caller of GetPlacementData, so it isn't moved. The
    // copy keeps sticker, flips, angle and scale for the next one, unlike the new object in
    // Release.
    placement_ = std::make_shared<StickerPlacement>(*placement_);
    placement_->Position = FreePlace();
    Refresh();
}

void GfxDynamicThumbnailPlaceStickers::SetPrototype(ILogicStickerPrototype* prototypeOrNone) {
    if (std::exchange(placement_->Prototype, prototypeOrNone) != prototypeOrNone) Refresh();
}
void GfxDynamicThumbnailPlaceStickers::SetFlipX(bool flip) {
    if (std::exchange(placement_->FlipX, flip) != flip) Refresh();
}
void GfxDynamicThumbnailPlaceStickers::SetFlipY(bool flip) {
    if (std::exchange(placement_->FlipY, flip) != flip) Refresh();
}

// The factor leaves room above and below the fish, since the picture is higher than the window's panel for it.
float GfxDynamicThumbnailPlaceStickers::Edge() const { return std::max(side_.width, 1.25f * side_.height); }

bool GfxDynamicThumbnailPlaceStickers::Move(const IMoveSpecification& specification) {
    if (const auto* const pointer = specification.AsOnePointerDown()) {
        const platform::Vector2 finger = pointer->RelativePositionNow;
        const float edge = Edge();
        // The square picture is Edge() wide and centred on side_, so the finger's distance from
        // the middle is rescaled to that rectangle. With a width of 1 and a height of 0.4 the edge
        // is 1, and a finger at y 0.6 gives 0.5 + 0.1 / 0.4 = 0.75. Results outside 0 to 1 are
        // kept.
        const platform::Vector2 place(0.5f + (finger.x - 0.5f) * edge / side_.width,
                                      0.5f + (finger.y - 0.5f) * edge / side_.height);
        if ((std::exchange(placement_->Position, place) - place).Length() > LeastChange) Refresh();
    }
    return true;
}

bool GfxDynamicThumbnailPlaceStickers::Rotate(const IRotateSpecification& specification) {
    if (const auto* const held = specification.AsContinuouslyCalled()) {
        // The remainder keeps the sign of the angle, so a negative one is raised by a full turn:
        // 10 degrees after half a second become -35, then 325.
        const float angle = std::fmod(placement_->EulerAngle + DegreesPerSecond * held->SecondsSinceLastCall, 360.0f);
        placement_->EulerAngle = angle < 0 ? angle + 360 : angle;
        Refresh();
    }
    return true;
}

bool GfxDynamicThumbnailPlaceStickers::Zoom(const IZoomSpecification& specification) {
    if (const auto* const slider = specification.AsFrom0To1()) {
        // Maps the slider to 0.2 to 1, so the sticker can't shrink to nothing; the middle gives
        // 0.6.
        const float scale = 0.2f + 0.8f * slider->ValueFrom0To1;
        if (std::fabs(std::exchange(placement_->Scale, scale) - scale) > LeastChange) Refresh();
    }
    return true;
}

} // namespace kt7
