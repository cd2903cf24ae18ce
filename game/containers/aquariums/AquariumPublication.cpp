#include "contracts/services/ICloudStoreManager.h"
#include "core/analytics/IAnalyticsManager.h"
#include "core/engine/IEngineManager.h"
#include "core/persistence/content/TextureCompressor.h"
#include "core/persistence/storages/ITypedBasedStorage.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/PublishAquariumInformation.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "game/placed/Background.h"
#include "game/placed/BackgroundExternalTextureSpecifics.h"
#include "platform/drawing/Texture.h"

#include <algorithm>
#include <utility>

namespace kt7 {

namespace {

using PublishResults = ICloudStoreManagerPublishAquariumResults;

// Loads a stored picture and compresses it for sending.
std::shared_ptr<CompressedTexture> LoadAsJpg(GameBase& game, const Identifier& identifier) {
    auto& context = game.GameContext();
    const auto loaded = game.GetStorageTextures().LoadNoThrowBlocking(identifier.Id());
    const platform::Ref<platform::Texture2D> texture = loaded.Value2();
    if (!texture) return nullptr;
    const Result<CompressedTexture> jpg = TextureCompressor::CompressUncompressedReadableNoThrow(
        context.TypedBasedStorageContext().TextureCompressorContext, texture, TextureFormats::JpgLarge,
        TextureAlphaInfo::NoAlpha);
    context.EngineManager()->DestroyEngineObject(texture.Get());
    if (jpg.Success()) return std::make_shared<CompressedTexture>(jpg.Value());
    context.AnalyticsManager()->ReportException(jpg.Exception().Exception());
    return nullptr;
}

} // namespace

DateTimeReplacement Aquarium::UnpublishedAtUTC() const {
    return PublishAquariumResult::GetUnpublishedAtUTC(lastPublicationUTC_);
}

AquariumPublicationStates Aquarium::PublicationState() const {
    if (lastPublicationUTC_ == DateTimeReplacement()) return AquariumPublicationStates::NeverPublished;
    return DateTimeReplacement::IsFirstLater(DateTimeReplacement::UTCNowCachedCanBeCheated(), UnpublishedAtUTC())
               ? AquariumPublicationStates::Unpublished
               : AquariumPublicationStates::Published;
}

bool Aquarium::MightBeOnline() const {
    if (PublicationState() == AquariumPublicationStates::NeverPublished) return !lastPublicationRandomness_.empty();
    const DateTimeReplacement latest = std::max(lastPublicationUTC_, lastSentUTC_);
    return !DateTimeReplacement::IsFirstLater(DateTimeReplacement::UTCNowCachedCanBeCheated(),
                                              PublishAquariumResult::GetUnpublishedAtUTC(latest));
}

std::string Aquarium::ServerAssignedPublicationIdUserFacing() const {
    return Base64AquariumServerIdEncoder::Encode(serverAssignedPublicationId_);
}

Result<PublishResults, std::shared_ptr<PublishAquariumInformation>> Aquarium::CollectPublishInformation() {
    using Answer = Result<PublishResults, std::shared_ptr<PublishAquariumInformation>>;
    std::shared_ptr<CompressedTexture> externalBackground;
    Background* const background =
        Backgrounds().GetAtPosition(ILogicBackgroundPrototypeIndividualPositions::BackOfAquarium);
    auto* const specifics = background ? background->Specifics() : nullptr;
    if (auto* const picture = specifics ? specifics->AsExternalTexture() : nullptr) {
        auto extracted = picture->ExtractPublishAquariumData();
        if (!extracted.Success() || !BackgroundExternalTextureSpecificsExtensions::IsSuccess(extracted.Value1()))
            return Answer::OfFirst(
                BackgroundExternalTextureSpecificsExtensions::ToPublishAquariumResults(extracted.Value1()));
        externalBackground = extracted.Value2();
    }
    // Sets and saves the time and the random value before anything is sent: if the backend's answer gets lost,
    // MightBeOnline is still true for a month, and the aquarium can be withdrawn with this value.
    if (lastPublicationRandomness_.empty()) lastPublicationRandomness_ = NewFormattedBiasedRandom(Game().Level());
    lastSentUTC_ = DateTimeReplacement::UTCNowCachedCanBeCheated();
    Game().SetSaveMightBeDirty();
    static_cast<void>(Game().SaveLocally());
    const auto information = std::make_shared<PublishAquariumInformation>(
        PublishAquariumInformation{Game().GameGuid(), GetCreationParameters(), nullptr, externalBackground});
    information->Aquarium.CreationData.LastPublicationUTC = DateTimeReplacement::UTCNowCachedCanBeCheated();
    information->PotentialThumbnail = LoadAsJpg(Game(), GfxOnlyUseIfReallyNeeded()->ThumbnailIdentifier());
    return Answer::Of(PublishResults::Success, information);
}

void Aquarium::OnPublished(const PublishAquariumResult& result) {
    if (result.Result != PublishResults::Success) return;
    lastPublicationUTC_ = result.TimePublishedUTC;
    lastPublicationRandomness_ = result.Randomness;
    serverAssignedPublicationId_ = result.ServerAssignedId;
    Game().SetSaveMightBeDirty();
}

void Aquarium::OnUnpublished(const UnpublishAquariumResult& result) {
    if (result.Result == ICloudStoreManagerUnpublishAquariumResults::Success) OnUserDataDeleted();
}

// Forgets the publication, except for its id, which other players may still know.
void Aquarium::OnUserDataDeleted() {
    lastPublicationUTC_ = {};
    lastPublicationRandomness_.clear();
    Game().SetSaveMightBeDirty();
}

void Aquarium::OnTakingOverBackup(bool resetGameGuidAndAllWhatThisImplied) {
    if (!resetGameGuidAndAllWhatThisImplied) return;
    OnUserDataDeleted();
    serverAssignedPublicationId_ = -1;
}

} // namespace kt7
