/*
 * Plays the graphical side of a single creature: it hands out thumbnails, random recolourings and
 * the view for placing stickers, using a few test pictures. The creature keeps its graphics data
 * as it was given and leaves the stickers to a personalization object, built from saved data or
 * taken from its prototype. Thumbnails may change after they were returned, through a call that
 * the connection runs later. The sticker view shares its placement data with its callers, so the
 * data can outlive the moment when the view drops it.
 */
#include "game/headless/GfxCreatureDummy.h"

#include "contracts/creatures/ILogicCreature.h"
#include "contracts/creatures/ILogicSticker.h"
#include "contracts/items/GestureSpecifications.h"
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "core/observables/IObservableObject.h"
#include "core/values/SameValue.h"
#include "game/headless/ConnectionToGfxDummy.h"
#include "game/headless/GfxCreaturePrototypeDummies.h"
#include "game/headless/HeadlessValues.h"
#include "platform/drawing/Texture.h"
#include "platform/maths/Random.h"

#include <string>

namespace kt7 {

void GfxDynamicThumbnailPlaceStickersDummyImpl::Use(IDynamicThumbnailIApplier& applier) {
    // Loads the plain picture only when there is none yet, so a picture that SetPrototype chose
    // before the first use is kept.
    if (!helper_.Texture()) helper_.SetTexture(headless::LoadTexture("test/thumbFish"));
    helper_.Use(applier);
}

void GfxDynamicThumbnailPlaceStickersDummyImpl::Release(IDynamicThumbnailIApplier& applier) {
    // While the helper still reports the texture as used, both the texture and the placement must
    // stay. After the last release the view starts afresh, and the next Use loads the plain
    // picture again.
    if (!helper_.ReleaseWithReturningIfTheTextureIsNowUnused(applier)) return;
    helper_.SetTexture(nullptr);                    // the content owns it
    placement_ = std::make_shared<PlacementData>(); // a sticker that waits for its advert may still use the old one
}

void GfxDynamicThumbnailPlaceStickersDummyImpl::SetPrototype(ILogicStickerPrototype* prototypeOrNone) {
    placement_->Prototype = prototypeOrNone;
    // The hash of the id picks the picture, so the same sticker shows the same one each time. No
    // prototype counts as 0 and gives test/thumbFish0, which is not the plain test/thumbFish that
    // Use loads.
    const int32_t fish = prototypeOrNone ? headless::Part(headless::Hash(prototypeOrNone->Id()), 4) : 0;
    helper_.ReplaceTextureWithReturningTheOldTextureThatIsNotUsedAnymore(
        headless::LoadTexture("test/thumbFish" + std::to_string(fish)));
}

bool GfxDynamicThumbnailPlaceStickersDummyImpl::Move(const IMoveSpecification& specification) {
    // Takes over the pointer's present position instead of adding a distance, so repeated calls do
    // not add up. Other gestures leave the position alone but are still reported as handled.
    if (const auto* pointer = specification.AsOnePointerDown()) placement_->Position = pointer->RelativePositionNow;
    return true;
}

// Copies the data, because a span does not own its bytes and the caller's buffer may be gone by
// the time GetGfxData is called.
GfxCreatureDummy::GfxCreatureDummy(ConnectionToGfxDummy& connection, ILogicCreature& logicCreature,
                                   std::span<const uint8_t> data, std::span<const uint8_t> personalizationData)
    : connection_(connection), logicCreature_(logicCreature), data_(data.begin(), data.end()) {
    // Empty data means that nothing was saved for this creature, so the prototype provides the
    // starting state. Data that is present but not exactly one byte long takes the other branch
    // and counts as no stickers.
    if (personalizationData.empty())
        stickers_ = logicCreature.Prototype()->GfxOnlyUseIfReallyNeeded()->GetDefaultPersonalizationInformation();
    else
        stickers_ = std::make_unique<GfxCreaturePrototypePersonlizationInformationDummy>(personalizationData);
}

GfxCreatureDummy::~GfxCreatureDummy() = default;

std::vector<platform::Color32> GfxCreatureDummy::GetAvailableSourceColors() {
    // GetRandomRecolorSpecifications removes three entries from its copy of this list, so there
    // must be at least three.
    return {{128, 128, 128}, {0, 255, 0}, {0, 0, 255}, {255, 0, 255}, {255, 0, 0}, {255, 235, 4}};
}

RecolorSpecifications GfxCreatureDummy::GetRandomRecolorSpecifications() {
    platform::Random& chance = headless::Chance();
    std::vector<platform::Color32> sources = GetAvailableSourceColors();
    const auto pick = [&] {
        // The bound shrinks with the list: the three picks choose among 6, 5 and then 4 colours.
        const auto source = sources.begin() + chance.Below(static_cast<int>(sources.size()));
        RecolorSpecification one;
        one.Source = *source;
        // The colour has to be copied into the result before this, as erasing invalidates the
        // iterator.
        sources.erase(source); // so that the three differ
        // The lower bounds of 0.5 keep the target colours from becoming grey or dark.
        const float hue = chance.Float(0.01f, 0.99f), saturation = chance.Float(0.5f, 1), value = chance.Float(0.5f, 1);
        one.Target = platform::Color32(platform::FromHsv(hue, saturation, value));
        one.StrengthBetween0And1 = chance.Float(0.5f, 1);
        return one;
    };
    // Declarators in one statement are evaluated from left to right, so the random numbers are
    // drawn in a fixed order and the same state of the generator gives the same three
    // recolourings.
    const RecolorSpecification first = pick(), second = pick(), third = pick();
    return {first, second, third};
}

SimpleMonetaryValueStructBased GfxCreatureDummy::GetBasePriceInstantGrow() { return headless::Coins(20); }

std::shared_ptr<I2DThumbnailInfo> GfxCreatureDummy::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    // One cached thumbnail is enough for all use cases, because the overload that makes it does
    // not look at the use case.
    if (!thumbnail_) thumbnail_ = Get2DThumbnailInfo(useCase, logicCreature_.RecolorSpecifications().Get());
    return thumbnail_;
}

std::shared_ptr<I2DThumbnailInfo>
GfxCreatureDummy::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases, const RecolorSpecifications& recolorSpecifications) {
    const std::string id = "prefix for thumbnail from creature: some unique id for this creature: ";
    if (!recolorSpecifications.IsNone()) {
        // Recolourings with the same remainder share both id and picture, so one id never stands
        // for two pictures here.
        const std::string number = std::to_string(HashOf(recolorSpecifications) % 4);
        return headless::MakeThumbnail(id + number, "test/thumbFish" + number);
    }
    // Shows another picture first, as if the right one was still being drawn.
    auto thumbnail =
        CachableTwoDThumbnailInfoImpl::WithThumbnailAndScale(headless::MakeCachable("dummy", "test/thumbUnknown"), 1);
    // The weak pointer keeps the waiting call from prolonging the thumbnail's life; if nobody
    // holds it by then, nothing happens. The id is captured by value because the local variable is
    // gone when the call runs. The picture is exchanged inside the same object, so the copy cached
    // in thumbnail_ changes too.
    connection_.CallLater(Fn([weak = std::weak_ptr(thumbnail), id] {
                              if (const auto shown = weak.lock())
                                  shown->ReplaceThumbnail(headless::MakeCachable(id + "-1", "test/thumbFish"));
                          }),
                          2);
    return thumbnail;
}

std::shared_ptr<IDynamicThumbnail> GfxCreatureDummy::GetDynamicThumbnail(GetDynamicThumbnailUseCases useCase) {
    // The view is made at the first request for placing stickers and then reused, so its texture
    // and placement carry over between requests. Before that the answer is null.
    if (!placeStickers_ && useCase == GetDynamicThumbnailUseCases::PlaceStickers)
        placeStickers_ = std::make_shared<GfxDynamicThumbnailPlaceStickersDummyImpl>();
    return placeStickers_;
}

} // namespace kt7
