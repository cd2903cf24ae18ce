/*
 * Describes a kind of decoration to the shop and the game, and handles the choice among its
 * variants. The prototype looks up size, prices and variants once, when it is created, and answers
 * from these copies; only thumbnails are fetched later and then kept by seed. A variant is just a
 * seed within a VariantRange. Stepping to another one changes the seed first and then calls the
 * Shower, through which a decoration in a tank replaces its body or refuses the change.
 */
#include "gfx/items/decorations/GfxDecorationPrototype.h"

#include "contracts/containers/ContainerSizes.h"
#include "engine/connector/KT7ItemLibrary.h"
#include "engine/contract/scene/Single.h"
#include "engine/items/decorations/BubbleDecoration.h"
#include "game/balance/Prices.h"
#include "gfx/game/GfxParameters.h"
#include "gfx/items/Conversions.h"
#include "gfx/items/Seed.h"
#include "gfx/pictures/IPictures.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"

#include <algorithm>

namespace kt7 {

using Shoalcore::DecoClass;
using Shoalcore::DecorationLibrary;
using Shoalcore::Single;

// With 5 variants, 9 becomes 4 and -2 becomes 0. A negative Count lets any number through, and a
// kind without variants has only seed 0.
int32_t VariantRange::Clamp(int32_t seed) const {
    return Count < 0 ? seed : HasVariants() ? std::clamp(seed, 0, Count - 1) : 0;
}

int32_t VariantRange::Draw() const {
    return Count < 0 ? DrawUnlimitedSeed() : HasVariants() ? platform::World::Now().Chance().Below(Count) : 0;
}

// sortingRank_ copies seed_, so seed_ has to stay declared before it. The rank is constant and
// keeps the first seed when the player steps on.
GfxDecorationVariantInformation::GfxDecorationVariantInformation(VariantRange range, std::span<const uint8_t> data,
                                                                 Shower show)
    : range_(range),
      seed_([&] {
          // The saved seed is clamped, as it may exceed the range: 7 becomes 4 if the kind has 5
          // variants.
          const std::optional<int32_t> saved = range.HasVariants() ? ReadSeed(data) : std::nullopt;
          return saved ? range.Clamp(*saved) : range.Draw();
      }()),
      sortingRank_(seed_),
      show_(std::move(show)) {}

GfxDecorationVariantInformation::GfxDecorationVariantInformation(VariantRange range, int32_t seed)
    : range_(range), seed_(range.Clamp(seed)), sortingRank_(0) {}

// The Showers count only if both sides have one, so a variant in the shop can equal that of a
// decoration in a tank.
bool GfxDecorationVariantInformation::Equals(IGfxDecorationPrototypeIVariantInformation& other) {
    const auto* const variant = dynamic_cast<GfxDecorationVariantInformation*>(&other);
    return variant && variant->seed_ == seed_ && variant->range_.Count == range_.Count &&
           variant->range_.CanView == range_.CanView && (!variant->show_ || !show_ || variant->show_ == show_);
}

bool GfxDecorationVariantInformation::Step(int step) {
    if (!range_.HasVariants()) return false;
    // Adding Count keeps the sum from going negative on a step back: with 5 variants, 0 leads to
    // (0 - 1 + 5) % 5 = 4, and 4 leads on to 10 % 5 = 0.
    const int32_t next = range_.Count < 0 ? NextSeed(seed_, step) : (seed_ + step + range_.Count) % range_.Count;
    // The seed has to change before the call, since the Shower builds the new body from Seed().
    // For a body in a tank, true means that the load has begun; if that fails later, GfxDecoration
    // sets the seed back itself.
    const int32_t former = std::exchange(seed_, next);
    if (!show_ || show_(former)) return true;
    seed_ = former;
    return false;
}

Bytes GfxDecorationVariantInformation::GetGfxData() { return range_.HasVariants() ? WriteSeed(seed_) : Bytes(); }

// "rock&2" gives "deco.rock". An id that begins with & is kept whole, as its kind would be empty.
std::string GfxDecorationPrototype::GetNameKey(const std::string& id) {
    const size_t end = id.find('&');
    return "deco." + (end == 0 ? id : id.substr(0, end));
}

GfxDecorationPrototype::GfxDecorationPrototype(GfxParameters& parameters, const kt7::Identifier& id)
    : parameters_(parameters), identifier_(id), name_(GetNameKey(id.Id())) {
    // Without the library the kind keeps default data and a single variant.
    if (const auto* const library = Single<DecorationLibrary>()) {
        metaData_ = library->GetDecorationMetaData(id.Id());
        variants_.Count = metaData_.usesRandomSeed ? -1 : library->GetDecorationVersionsCount(id.Id());
        variants_.CanView = library->HasVariantThumbnails(id.Id());
        isPlant_ = library->IsPlant(id.Id());
    }
    sizeRange_ = {metaData_.minSize, metaData_.maxSize};
    const auto* const items = Single<Shoalcore::KT7ItemLibrary>();
    // A kind without balance data keeps default prices and level 0.
    if (const auto* const balance = items ? items->GetKT7DecoData(id.Id()) : nullptr) {
        priceBuy_ = Prices::OfThing(balance->value, balance->premium);
        priceSell_ = Prices::InCoins(Prices::OfSoldDecoration(balance->value));
        level_ = balance->level;
    }
}

MultipleWaterTypes GfxDecorationPrototype::SupportedWaterTypes() { return WaterTypes2Gfx(metaData_.waterType); }

ILogicDecorationPrototypeTypes GfxDecorationPrototype::DecorationType() {
    using Types = ILogicDecorationPrototypeTypes;
    constexpr std::pair<DecoClass, Types> types[] = {
        {DecoClass::Rock, Types::Rock},   {DecoClass::Plant, Types::Plant}, {DecoClass::Wood, Types::Wood},
        {DecoClass::Coral, Types::Coral}, {DecoClass::Shell, Types::Shell}, {DecoClass::Bubbles, Types::Misc},
        {DecoClass::Misc, Types::Misc}};
    // A kind can have several classes, and the first match in the table decides: Rock together
    // with Plant gives Rock. The order of the table therefore matters.
    for (const auto& [part, type] : types)
        if (HasAny(metaData_.decoClasses, part)) return type;
    return Types::Unknown;
}

// Returns the range of sizes in cm; for bubbles, that of their column's width.
FloatRange GfxDecorationPrototype::GetRealSizeRangeInCentimetres() {
    constexpr float width = Shoalcore::BubbleDecoration::WidthPerSize;
    return IsBubble() ? FloatRange(sizeRange_.Min() * width, sizeRange_.Max() * width) : sizeRange_;
}

std::shared_ptr<I2DThumbnailInfo>
GfxDecorationPrototype::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases,
                                           IGfxDecorationPrototypeIVariantInformation* const& variant) {
    const auto* const shown = dynamic_cast<GfxDecorationVariantInformation*>(variant);
    // If variants have no pictures of their own, or no variant is given, all share the picture of
    // seed 0.
    const int32_t seed = variants_.CanView && shown ? shown->Seed() : 0;
    // A reference into the map, so that the assignment below stores the new thumbnail for later
    // calls.
    std::shared_ptr<I2DThumbnailInfo>& thumbnail = thumbnails_[seed];
    if (!thumbnail)
        thumbnail = parameters_.Pictures().MakeInfo(Fn(this, [this, seed]() -> MadeSprite {
            const auto* const library = Single<DecorationLibrary>();
            const platform::Sprite* const sprite =
                library ? library->GetDecorationThumbnail(identifier_.Id(), seed) : nullptr;
            return {sprite ? *sprite : platform::Sprite(), false};
        }));
    return thumbnail;
}

// Empty data makes the constructor draw a random seed, and without a Shower each step succeeds at
// once.
std::unique_ptr<IGfxDecorationPrototypeIVariantInformation> GfxDecorationPrototype::GetNewDefaultVariantInformation() {
    return std::make_unique<GfxDecorationVariantInformation>(variants_, std::span<const uint8_t>());
}

std::optional<std::vector<std::unique_ptr<IGfxDecorationPrototypeIVariantInformation>>>
GfxDecorationPrototype::GetNewAllVariantInformationOrNullForTooMany() {
    // Returns no list at all here, which callers can tell from an empty one.
    if (!variants_.CanView) return {};
    std::vector<std::unique_ptr<IGfxDecorationPrototypeIVariantInformation>> all;
    for (int32_t seed = 0; seed < variants_.Count; ++seed)
        all.push_back(std::make_unique<GfxDecorationVariantInformation>(variants_, seed));
    return all;
}

// Returns a size that suits the tank, as a share of the kind's range.
float GfxDecorationPrototype::GetDefaultVirtualSize(IContainerSize& container) {
    const IRectContainerSize* const rect = container.AsRect();
    // Equal limits would lead to a division by zero below.
    if (!rect || platform::NearlyEqual(sizeRange_.Min(), sizeRange_.Max())) return 0.5f;
    // A tank of 100 x 50 x 40 cm gives the least of 25, 25 and 20, so 20 cm. In a range from 10 to
    // 50 cm that is a share of (20 - 10) / 40 = 0.25.
    const float fitting =
        std::min({rect->XInCentimetres() * 0.25f, rect->YInCentimetres() * 0.5f, rect->ZInCentimetres() * 0.5f});
    return (sizeRange_.Clamp(fitting) - sizeRange_.Min()) / sizeRange_.Difference();
}

// Bubbles can only be moved; other kinds support each mode.
bool GfxDecorationPrototype::SupportSelectionEditMode(IGfxDecorationGfxSelectionEditMode editMode) {
    return editMode == IGfxDecorationGfxSelectionEditMode::Move || !IsBubble();
}

} // namespace kt7
