/*
 * Invents the properties of backgrounds, gravel, lights, scattered items, decorations and stickers
 * for a game without graphics. Many choices come from a hash, so kinds can differ without a table
 * of them; the thumbnail of scattered items uses a random number instead. Backgrounds and
 * decorations also have variant objects, which hold a count and a current number. Their prototype
 * makes the default with number 0, and a decoration prototype takes a variant back to choose its
 * thumbnail.
 */
#include "game/headless/GfxItemPrototypeDummies.h"

#include "core/persistence/ConverterFromBytesBasedOnBinaryWriter.h"
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"
#include "core/ranges/Ranges.h"
#include "platform/maths/Random.h"

#include <iterator>

namespace kt7 {

namespace {

constexpr platform::Color32 Blue{0, 0, 255}, Red{255, 0, 0}, Cyan{0, 255, 255}, Grey{128, 128, 128},
    White{255, 255, 255};

} // namespace

// Reads the count and then the current number, the order in which GetGfxData writes them; change
// both together. The number may equal the count: with a count of 4, 4 is accepted and 5 refused. A
// negative count is refused too, as any number from 0 up exceeds it.
std::unique_ptr<GfxBackgroundPrototypeVariantInformationDummy>
GfxBackgroundPrototypeVariantInformationDummy::FromBytes(std::span<const uint8_t> data) {
    ConverterFromBytesBasedOnBinaryWriter reader(data);
    const Result<int32_t> count = reader.ReadInt();
    const Result<int32_t> now = reader.ReadInt();
    if (!count.Success() || !now.Success() || now.Value() < 0 || now.Value() > count.Value()) return nullptr;
    return std::make_unique<GfxBackgroundPrototypeVariantInformationDummy>(count.Value(), now.Value());
}

// Steps down without wrapping round, unlike the decoration's version. HasPreviousVariant has to
// stop it at 0, since FromBytes refuses a number below that.
bool GfxBackgroundPrototypeVariantInformationDummy::SetPreviousVariant() {
    if (!HasPreviousVariant()) return false;
    --variantNow_;
    return true;
}

Bytes GfxBackgroundPrototypeVariantInformationDummy::GetGfxData() {
    ConverterToBytesBasedOnBinaryWriter writer;
    writer.WriteIntOrThrow(variantCount_);
    writer.WriteIntOrThrow(variantNow_);
    return writer.GetBytesAndCleanup().Value();
}

GfxBackgroundPrototypeDummy::GfxBackgroundPrototypeDummy(kt7::Identifier identifier,
                                                         ILogicBackgroundPrototypeTypes type)
    : GfxUnlockablePrototypeDummy(std::move(identifier), {"background", headless::Coins(16), "bpd1"}), type_(type) {}

std::unique_ptr<IGfxBackgroundPrototypeIVariantInformation>
GfxBackgroundPrototypeDummy::GetDefaultVariantInformation() {
    // The count comes first and the number second, so a 3D background starts at 0 with a count of
    // 4.
    return std::make_unique<GfxBackgroundPrototypeVariantInformationDummy>(
        type_ == ILogicBackgroundPrototypeTypes::Internal3D ? 4 : 1, 0);
}

// Types without a case, Internal3D among them, have no specifics and give nullopt.
std::optional<IGfxBackgroundPrototypeISpecifics> GfxBackgroundPrototypeDummy::SpecificsOrNull() {
    using Specifics = IGfxBackgroundPrototypeISpecifics;
    switch (type_) {
    case ILogicBackgroundPrototypeTypes::ColorGradient: return Specifics(Specifics::ColorGradientSpecifics{Blue, Red});
    case ILogicBackgroundPrototypeTypes::SingleColor: return Specifics(Specifics::SingleColorSpecifics{Cyan});
    case ILogicBackgroundPrototypeTypes::CustomColorGradient:
        return Specifics(Specifics::CustomColorGradientSpecifics{Cyan, Grey});
    case ILogicBackgroundPrototypeTypes::CustomSingleColor:
        return Specifics(Specifics::CustomSingleColorSpecifics{Blue});
    default: return std::nullopt;
    }
}

GfxGravelPrototypeDummy::GfxGravelPrototypeDummy(kt7::Identifier identifier)
    : GfxUnlockablePrototypeDummy(std::move(identifier), {"gravel", headless::Coins(15), ""}) {}

std::shared_ptr<I2DThumbnailInfo> GfxGravelPrototypeDummy::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) {
    // A part of 0 gives test/thumbGravel1 and a part of 1 gives test/thumbGravel2.
    return Thumbnail("test/thumbGravel" + std::to_string(headless::Part(Hash(), 2) + 1));
}

GfxLightPrototypeDummy::GfxLightPrototypeDummy(kt7::Identifier identifier, ILogicLightPrototypeTypes type)
    : GfxUnlockablePrototypeDummy(std::move(identifier), {"light", headless::Coins(65), ""}), type_(type) {}

// No light is for salt water alone: a hash of 7 leaves 1 and gives Fresh, while 6 and 8 give
// SaltAndFresh.
MultipleWaterTypes GfxLightPrototypeDummy::SupportedWaterTypes() {
    return Hash() % 3 == 1 ? MultipleWaterTypes::Fresh : MultipleWaterTypes::SaltAndFresh;
}

std::optional<IGfxLightPrototypeISpecifics> GfxLightPrototypeDummy::SpecificsOrNull() {
    using Specifics = IGfxLightPrototypeISpecifics;
    switch (type_) {
    case ILogicLightPrototypeTypes::OneColor: return Specifics(Specifics::OneColorSpecifics{Blue});
    case ILogicLightPrototypeTypes::CustomOneColor:
        return Specifics(Specifics::CustomOneColorSpecifics{White, 0.5f, {0.1f, 0.9f}});
    default: return std::nullopt;
    }
}

GfxScatteredPrototypeDummy::GfxScatteredPrototypeDummy(kt7::Identifier identifier)
    : GfxUnlockablePrototypeDummy(std::move(identifier), {"scattered", headless::Diamonds(2), ""}) {}

MultipleWaterTypes GfxScatteredPrototypeDummy::SupportedWaterTypes() {
    switch (Hash() % 3) {
    case 0: return MultipleWaterTypes::SaltAndFresh;
    case 1: return MultipleWaterTypes::Fresh;
    default: return MultipleWaterTypes::Salt;
    }
}

std::shared_ptr<I2DThumbnailInfo> GfxScatteredPrototypeDummy::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) {
    // A number is drawn just while there is no thumbnail, so later calls take nothing more from
    // the random source.
    const std::string number = HasThumbnail() ? "" : std::to_string(headless::Chance().Below(4));
    return Thumbnail("test/thumbFish" + number, number);
}

// Expects two bytes, the count and then the number; any other length gives 0 for both. Each
// argument needs its own test of the length, as neither may index a shorter span.
GfxDecorationPrototypeVariantInformationDummy::GfxDecorationPrototypeVariantInformationDummy(
    std::span<const uint8_t> data)
    : GfxDecorationPrototypeVariantInformationDummy(data.size() == 2 ? data[0] : uint8_t(0),
                                                    data.size() == 2 ? data[1] : uint8_t(0)) {}

// A variant of another class is unequal and not an error: the cast of a pointer gives null, where
// that of a reference would throw.
bool GfxDecorationPrototypeVariantInformationDummy::Equals(IGfxDecorationPrototypeIVariantInformation& other) {
    const auto* same = dynamic_cast<GfxDecorationPrototypeVariantInformationDummy*>(&other);
    return same && same->variantCount_ == variantCount_ && same->variantNow_ == variantNow_;
}

// After variant number variantCount_ comes number 0 again.
bool GfxDecorationPrototypeVariantInformationDummy::SetNextVariant() {
    if (!HasNextVariant()) return false;
    // With a count of 1 the numbers run 0, 1, 0. Testing with >= also brings back a number above
    // the count, which saved bytes can contain.
    variantNow_ = variantNow_ >= variantCount_ ? uint8_t(0) : uint8_t(variantNow_ + 1);
    return true;
}

bool GfxDecorationPrototypeVariantInformationDummy::SetPreviousVariant() {
    if (!HasPreviousVariant()) return false;
    // From 0 it goes to the count, so with a count of 23 the steps are 1, 0, 23. The test also
    // keeps the unsigned byte from running below 0 to 255.
    variantNow_ = variantNow_ == 0 ? variantCount_ : uint8_t(variantNow_ - 1);
    return true;
}

// The argument is moved from first, so hash and name are taken from identifier_. Members are
// initialised in the order of their declaration, so identifier_ must stay declared before both.
GfxDecorationPrototypeDummy::GfxDecorationPrototypeDummy(kt7::Identifier identifier,
                                                         ILogicDecorationPrototypeTypes decorationType)
    : identifier_(std::move(identifier)),
      hash_(headless::Hash(identifier_)),
      decorationType_(decorationType),
      name_("decoration.name.common." + identifier_.Id()) {
    const int32_t sort = headless::Part(hash_, 3);
    // Main decorations get 23 whatever their hash. Of the others, part 0 gets 23, part 1 gets 1
    // and the rest get 0.
    variantCount_ = sort == 0 || IsMain() ? 23 : sort == 1 ? 1 : 0;
}

int GfxDecorationPrototypeDummy::GameLevelRequired() { return headless::Part(hash_, 5) == 4 && !IsMain() ? 10 : 1; }

std::shared_ptr<I2DThumbnailInfo>
GfxDecorationPrototypeDummy::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases,
                                                IGfxDecorationPrototypeIVariantInformation* const& variant) {
    // Six numbers have an entry: 3 gives test/thumbFish2, while 6 and above share test/thumbDeco.
    static constexpr const char* Pictures[] = {"test/thumbDeco1", "test/thumbFish1", "test/thumbDeco3",
                                               "test/thumbFish2", "test/thumbDeco2", "test/thumbFish3"};
    // A null variant stays null in the cast, so a call without one gets the thumbnail of number 0.
    const auto* dummy = dynamic_cast<GfxDecorationPrototypeVariantInformationDummy*>(variant);
    const uint8_t now = dummy ? dummy->VariantNow() : uint8_t(0);
    // A reference to the slot, so that the assignment below fills the cache and each number gets
    // its thumbnail made once.
    std::shared_ptr<I2DThumbnailInfo>& thumbnail = thumbnails_[now];
    if (!thumbnail)
        thumbnail = headless::MakeThumbnail("prefix for thumbnail from prototype: " + identifier_.Id() + "/" +
                                                std::to_string(now),
                                            now < std::size(Pictures) ? Pictures[now] : "test/thumbDeco");
    return thumbnail;
}

// Makes a new object at each call, so an item can change its variant without touching others.
std::unique_ptr<IGfxDecorationPrototypeIVariantInformation>
GfxDecorationPrototypeDummy::GetNewDefaultVariantInformation() {
    return std::make_unique<GfxDecorationPrototypeVariantInformationDummy>(variantCount_, uint8_t(0));
}

std::optional<std::vector<std::unique_ptr<IGfxDecorationPrototypeIVariantInformation>>>
GfxDecorationPrototypeDummy::GetNewAllVariantInformationOrNullForTooMany() {
    // A count of 0 gives nullopt and not an empty list, so callers must test before they loop.
    if (variantCount_ == 0) return std::nullopt;
    std::vector<std::unique_ptr<IGfxDecorationPrototypeIVariantInformation>> all;
    for (uint8_t i = 0; i < variantCount_; ++i)
        all.push_back(std::make_unique<GfxDecorationPrototypeVariantInformationDummy>(variantCount_, i));
    return all;
}

bool GfxDecorationPrototypeDummy::SupportSelectionEditMode(IGfxDecorationGfxSelectionEditMode editMode) {
    using Mode = IGfxDecorationGfxSelectionEditMode;
    if (IsMain()) return true;
    // Parts 0 and 1 can just be moved, 2 and 3 allow Rotate and Simple, 4 and 5 Move and Rotate,
    // and what remains allows no mode.
    switch (headless::Part(hash_, 7)) {
    case 0:
    case 1: return editMode == Mode::Move;
    case 2:
    case 3: return editMode == Mode::Rotate || editMode == Mode::Simple;
    case 4:
    case 5: return editMode == Mode::Move || editMode == Mode::Rotate;
    default: return false;
    }
}

GfxStickerPrototypeDummy::GfxStickerPrototypeDummy(kt7::Identifier identifier) : identifier_(std::move(identifier)) {
    // Sixteen remainders in four groups: 5 gives test/thumbFish1, and 12 to 15 give
    // test/thumbFish2.
    const int32_t picture = headless::Hash(identifier_) % 16;
    const char* path = picture < 4    ? "test/thumbDeco1"
                       : picture < 8  ? "test/thumbFish1"
                       : picture < 12 ? "test/thumbDeco3"
                                      : "test/thumbFish2";
    thumbnail_ = headless::MakeThumbnail("prefix for thumbnail from prototype: " + identifier_.Id(), path);
}

// The pack takes over the list but not the stickers behind its plain pointers, so they must
// outlive it.
GfxStickerPackDummy::GfxStickerPackDummy(ILogicStickerPackPacks pack, std::vector<IGfxStickerPrototype*> stickers)
    : pack_(pack),
      stickers_(std::move(stickers)),
      thumbnail_(headless::MakeThumbnail("prefix for thumbnail from prototype: " + platform::EnumName(pack),
                                         "test/thumbBack")) {}

} // namespace kt7
