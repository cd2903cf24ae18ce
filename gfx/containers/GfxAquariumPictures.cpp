// GfxAquarium: feeding, knocking and selecting by touch, and the aquarium's pictures.
#include "contracts/containers/ILogicAquarium.h"
#include "contracts/furnishings/ILogicDecoration.h"
#include "contracts/gfx/GfxGameEnums.h"
#include "engine/base/EngineObjects.h"
#include "engine/connector/AquascapeMissions.h"
#include "engine/contract/game/IConnectorDecoration.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "gfx/bridge/IGfxScene.h"
#include "gfx/containers/GfxAquarium.h"
#include "gfx/game/GfxParameters.h"
#include "gfx/pictures/IPictures.h"
#include "platform/content/Content.h"
#include "platform/drawing/Texture.h"
#include "platform/scene/World.h"

#include <cmath>

namespace kt7 {

using platform::Ref;
using platform::Texture2D;

namespace {

constexpr int SketchWidth = 1024; // pixels

} // namespace

Result<PlaceFoodResults> GfxAquarium::CanPlaceFood(Food, platform::Vector2) {
    return Result<PlaceFoodResults>::Of(PlaceFoodResults::SuccessPlacedInContainer);
}
Result<PlaceFoodResults> GfxAquarium::PlaceFood(Food food, platform::Vector2 screenPosition) {
    if (!IsCurrent()) return Result<PlaceFoodResults>::Of(PlaceFoodResults::ErrorUnknown);
    const auto type = static_cast<Shoalcore::FoodType>(food.Type); // both enumerations have the same values
    return Result<PlaceFoodResults>::Of(Parameters().Scene().Feed(screenPosition, type));
}

Result<PlaceKnockResults> GfxAquarium::CanPlaceKnock(platform::Vector2) {
    return Result<PlaceKnockResults>::Of(PlaceKnockResults::Success);
}
Result<PlaceKnockResults> GfxAquarium::PlaceKnock(platform::Vector2) {
    if (IsCurrent()) Parameters().Scene().Knock();
    return Result<PlaceKnockResults>::Of(PlaceKnockResults::Success);
}

ILogicDecoration* GfxAquarium::GetDecoration(platform::Vector2 screenPosition) {
    Shoalcore::IAquariumItem* const item = IsCurrent() ? Parameters().Scene().ItemAt(screenPosition) : nullptr;
    const auto* const decoration = dynamic_cast<Shoalcore::IDecoration*>(item);
    auto* const twin = decoration ? dynamic_cast<IShownDecoration*>(decoration->gfxDecoration()) : nullptr;
    return twin ? &twin->LogicDecoration() : nullptr;
}

void GfxAquarium::OnNewIdentifierAssigned(const Identifier&, const Identifier& newIdentifier) {
    thumbnailId_ = Identifier("tmb_aqua" + newIdentifier.Id());
}

// Only the player's own tanks have a picture file: tanks of other players and of missions have ids of other games,
// which may equal those of the player's tanks.
bool GfxAquarium::HasOwnPicture() const { return IGfxGameExtensions::IsStandard(logicAquarium_.UseCase()); }

std::shared_ptr<I2DThumbnailInfo> GfxAquarium::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    IPictures& pictures = Parameters().Pictures();
    if (useCase == Get2DThumbnailInfoUseCases::TemporaryOnly &&
        IGfxGameExtensions::IsAquascapeMission(logicAquarium_.UseCase()))
        return pictures.MakeInfo(Bind<&GfxAquarium::MakeSketch>(this), false);
    const IPictures::Maker make = saved_.IsGallery ? IPictures::Maker(Bind<&GfxAquarium::MakeGalleryThumbnail>(this))
                                                   : IPictures::Maker(Bind<&GfxAquarium::MakeThumbnail>(this));
    if (!thumbnail_)
        thumbnail_ = pictures.MakeInfo(make);
    else if (!saved_.IsGallery && IsCurrent() && Parameters().Scene().WasUnpaused())
        pictures.Replace(*thumbnail_, make); // the tank may have changed since the last picture
    return thumbnail_;
}

void GfxAquarium::SetFirstFallbackThumbnail() {
    hasFallback_ = true;
    if (thumbnail_) Parameters().Pictures().Replace(*thumbnail_, Bind<&GfxAquarium::MakeThumbnail>(this));
}

void GfxAquarium::DeleteThumbnail() {
    isLeft_ = false; // the player may have been in this tank; taking its picture now would bring the file back
    if (HasOwnPicture()) Parameters().Pictures().Delete(Parameters(), thumbnailId_);
}

void GfxAquarium::PersistThumbnail(Ref<Texture2D> thumbnail) {
    if (thumbnail && HasOwnPicture()) Parameters().Pictures().Save(Parameters(), thumbnailId_, *thumbnail);
    if (awaitsThumbnail_) std::swap(newThumbnail_, thumbnail);
    Shoalcore::DestroyEngineObject(thumbnail.Get());
}

// Takes the tank's picture when the player leaves it, so that lists show its latest state.
void GfxAquarium::RememberLook() {
    if (!HasOwnPicture() || !IsCurrent() || !Tank()->FinishedLoading()) return;
    awaitsThumbnail_ = thumbnail_ != nullptr;
    static_cast<void>(Tank()->CreateAndPersistThumbnail(false));
    awaitsThumbnail_ = false;
    if (thumbnail_) Parameters().Pictures().Replace(*thumbnail_, Bind<&GfxAquarium::MakeThumbnail>(this));
    Shoalcore::DestroyEngineObject(std::exchange(newThumbnail_, nullptr).Get()); // if no list shows it now
}

// Takes a picture of a tank that has none yet, for example of a new copy. Later there may be no chance: if the player
// decorates the tank and then leaves it at once, its carpets are still growing.
void GfxAquarium::RememberFirstLook() {
    if (!HasOwnPicture()) return;
    const Ref<Texture2D> picture = Parameters().Pictures().Load(Parameters(), thumbnailId_);
    if (!picture) RememberLook();
    Shoalcore::DestroyEngineObject(picture.Get());
}

MadeSprite GfxAquarium::MakeThumbnail() {
    Ref<Texture2D> picture = std::exchange(newThumbnail_, nullptr); // just taken by RememberLook
    if (!picture && IsCurrent()) {
        awaitsThumbnail_ = true;
        // CreateAndPersistThumbnail hands over the picture by calling PersistThumbnail, which sets newThumbnail_.
        static_cast<void>(Tank()->CreateAndPersistThumbnail(false));
        awaitsThumbnail_ = false;
        picture = std::exchange(newThumbnail_, nullptr);
    }
    if (!picture && HasOwnPicture()) picture = Parameters().Pictures().Load(Parameters(), thumbnailId_);
    if (picture) return SpriteOver(picture, true);
    // Tanks of other players and of missions have no picture file: shows nothing for them, unless
    // SetFirstFallbackThumbnail was called.
    if (!hasFallback_ && !HasOwnPicture()) return {};
    return SpriteOver(platform::World::Now().Content().Load<Texture2D>(IsRound() ? "pictures/newRoundAquariumThumb"
                                                                                 : "pictures/newAquariumThumb"),
                      false);
}

MadeSprite GfxAquarium::MakeGalleryThumbnail() {
    const auto* const missions = Shoalcore::Single<Shoalcore::MissionManager>();
    return missions ? SpriteOver(missions->GetGalleryThumbnail(saved_.GalleryPicture), false) : MadeSprite();
}

// Draws the tank without the markers of an aquascape mission.
MadeSprite GfxAquarium::MakeSketch() {
    if (!IsCurrent() || !Shoalcore::IsRect(Tank()->Kind())) return {};
    const platform::Vector3 size = Tank()->bounds().Size();
    const auto height = static_cast<int>(std::lrint(SketchWidth * size.z / size.x));
    for (const auto& mark : markers_)
        if (mark) mark->HideGfx(true);
    const Ref<Texture2D> sketch = Parameters().Scene().TakeSketch({SketchWidth, height});
    for (const auto& mark : markers_)
        if (mark) mark->HideGfx(false);
    return SpriteOver(sketch, true);
}

} // namespace kt7
