#include "game/containers/aquariums/PublishAquariumInformation.h"

#include "core/persistence/IPersistableLoadHelper.h"
#include "core/persistence/IPersistableSaveHelper.h"
#include "core/threading/Closing.h"
#include "platform/drawing/Pictures.h"

#include <algorithm>
#include <span>
#include <string_view>

namespace kt7 {

static constexpr AllowedLength MaxGuidSize(128);
static constexpr int LongestSide = 1024;               // of published pictures, in pixels
static constexpr int64_t MostPixels = 4 * 1024 * 1024; // larger pictures are rejected

static std::shared_ptr<CompressedTexture> PaintedAnew(const CompressedTexture& sent) {
    // Rejects WebP: no game sends it, and decoding a small file can take seconds and 400 MB.
    if (std::ranges::equal(std::span(sent.Data).first(std::min<size_t>(sent.Data.size(), 4)), std::string_view("RIFF")))
        return nullptr;
    std::optional<platform::Picture> picture = platform::DecodePicture(sent.Data, MostPixels);
    if (!picture) return nullptr;
    const int longest = std::max(picture->Width, picture->Height);
    const auto shrunk = [longest](int side) { return std::max(side * LongestSide / longest, 1); };
    if (longest > LongestSide)
        picture = platform::Scaled(picture->Width, picture->Height, picture->Pixels, shrunk(picture->Width),
                                   shrunk(picture->Height));
    constexpr TextureFormats format = TextureFormats::JpgLargest;
    return std::make_shared<CompressedTexture>(format, TextureAlphaInfo::NoAlpha,
                                               platform::EncodeJpg(picture->Width, picture->Height, picture->Pixels,
                                                                   TextureFormatsExtensions::AsJpgQuality(format)),
                                               static_cast<uint16_t>(picture->Width),
                                               static_cast<uint16_t>(picture->Height));
}

void PublishAquariumInformation::PaintPicturesAnew() {
    for (auto* const picture : {&PotentialThumbnail, &PotentialExternalBackground})
        if (*picture && !IsClosing()) *picture = PaintedAnew(**picture);
}

PublishAquariumInformationPersisted::~PublishAquariumInformationPersisted() = default;

void PublishAquariumInformationPersisted::SaveLatestVersion(IPersistableSaveHelper& helper,
                                                            PersistenceSystems targetSystem) const {
    helper.WritePersistableOrThrow(AquariumPersisted(Information.Aquarium.CreationData), targetSystem);
    helper.WriteBytesOrThrow(Information.GameIdPublisher.Bytes, MaxGuidSize);
    for (const auto& picture : {Information.PotentialThumbnail, Information.PotentialExternalBackground}) {
        helper.WriteBoolOrThrow(picture != nullptr);
        if (picture) helper.WritePersistableOrThrow(*picture, targetSystem);
    }
}

void PublishAquariumInformationPersisted::LoadVersion(uint16_t version, IPersistableLoadHelper& helper,
                                                      PersistenceSystems sourceSystem, const std::any&) {
    if (version != 1) FailWith("unknown pubaqua version");
    Information.Aquarium =
        AquariumCreationParameters(helper.ReadPersistableOrThrow<AquariumPersisted>(sourceSystem).CreationData);
    const Bytes guid = helper.ReadBytesOrThrow(MaxGuidSize);
    if (guid.size() != Information.GameIdPublisher.Bytes.size()) FailWith("a GUID has 16 bytes");
    std::ranges::copy(guid, Information.GameIdPublisher.Bytes.begin());
    for (auto* const picture : {&Information.PotentialThumbnail, &Information.PotentialExternalBackground})
        if (helper.ReadBoolOrThrow())
            *picture =
                std::make_shared<CompressedTexture>(helper.ReadPersistableOrThrow<CompressedTexture>(sourceSystem));
}

} // namespace kt7
