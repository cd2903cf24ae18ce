#include "game/placed/BackgroundExternalTextureSpecifics.h"

#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/managers/ICloudStoreManager.h"
#include "core/analytics/IAnalyticsManager.h"
#include "core/engine/IEngineManager.h"
#include "core/identifiers/IIdentifierManager.h"
#include "core/persistence/ConverterFromBytesBasedOnBinaryWriter.h"
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"
#include "core/persistence/LoadResults.h"
#include "core/persistence/content/TextureCompressor.h"
#include "core/persistence/storages/ITypedBasedStorage.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "platform/drawing/Texture.h"

#include <vector>

namespace kt7 {

using Results = BackgroundIExternalTextureSpecificsExtractPublishAquariumDataResults;
using Texture = platform::Ref<platform::Texture2D>;

static constexpr uint8_t LatestVersion = 0;

namespace BackgroundExternalTextureSpecificsExtensions {

bool IsSuccess(Results result) { return result >= Results::Okay && result <= Results::OkayCancelled; }

Results ToExtractPublishAquariumDataResults(LoadResults result) {
    return platform::IsDefined(result) ? static_cast<Results>(result) : Results::FailedUnknown;
}

ICloudStoreManagerPublishAquariumResults ToPublishAquariumResults(Results result) {
    using enum ICloudStoreManagerPublishAquariumResults;
    switch (result) {
    case Results::Okay:
    case Results::OkayLoadedBak:
    case Results::OkayLoadedBak2: return Success;
    case Results::FailedNoData: return E_ZR_NoData;
    case Results::FailedInvalidData: return E_ZR_Invalid;
    case Results::FailedUnsupported: return E_ZR_Unsupported;
    case Results::FailedCannotReadTexture: return E_ZR_Read;
    case Results::FailedCannotResizeTexture: return E_ZR_Resize;
    case Results::FailedCannotConvertTexture: return E_ZR_Convert;
    default: return E_ZR_Unknown;
    }
}

} // namespace BackgroundExternalTextureSpecificsExtensions

namespace {

// A scene texture that ends with its scope.
class OwnTexture {
public:
    OwnTexture(GameBase& game, Texture texture) : game_(game), texture_(std::move(texture)) {}
    OwnTexture(const OwnTexture&) = delete;
    OwnTexture& operator=(const OwnTexture&) = delete;
    ~OwnTexture() {
        if (texture_) game_.GameContext().EngineManager()->DestroyEngineObject(texture_.Get());
    }
    const Texture& Get() const { return texture_; }

private:
    GameBase& game_;
    Texture texture_;
};

// Each pixel is the mean of those that it covers.
Texture Resized(const platform::Texture2D& source, int width, int height) {
    const std::span<const platform::Color32> pixels = source.Raw();
    std::vector<platform::Color32> result;
    result.reserve(static_cast<size_t>(width) * static_cast<size_t>(height));
    const auto edge = [](int i, int to, int from) { return static_cast<int>(int64_t{i} * from / to); };
    for (int y = 0; y < height; ++y) {
        const int top = edge(y, height, source.Height()),
                  bottom = std::max(edge(y + 1, height, source.Height()), top + 1);
        for (int x = 0; x < width; ++x) {
            const int left = edge(x, width, source.Width()),
                      right = std::max(edge(x + 1, width, source.Width()), left + 1);
            uint32_t r = 0, g = 0, b = 0, a = 0;
            for (int v = top; v < bottom; ++v)
                for (int u = left; u < right; ++u) {
                    const platform::Color32 pixel =
                        pixels[static_cast<size_t>(v) * static_cast<size_t>(source.Width()) + static_cast<size_t>(u)];
                    r += pixel.r, g += pixel.g, b += pixel.b, a += pixel.a;
                }
            const auto count = static_cast<uint32_t>((bottom - top) * (right - left));
            result.push_back({static_cast<uint8_t>(r / count), static_cast<uint8_t>(g / count),
                              static_cast<uint8_t>(b / count), static_cast<uint8_t>(a / count)});
        }
    }
    const Texture texture = platform::New<platform::Texture2D>(width, height);
    texture->SetPixels(result);
    return texture;
}

} // namespace

BackgroundExternalTextureSpecifics::BackgroundExternalTextureSpecifics(GameBase& game, const SharedBytes& data)
    : game_(game), textureIdentifier_(Identifier::None, game.GameContext().ObservableObjectContext()) {
    if (!data || data->empty() || data->front() != LatestVersion) return;
    ConverterFromBytesBasedOnBinaryWriter reader(data, 1);
    const Result<std::string> identifier = reader.ReadString();
    if (identifier.Success()) textureIdentifier_.Set(Identifier::Unpersist(identifier.Value()));
}
BackgroundExternalTextureSpecifics::~BackgroundExternalTextureSpecifics() = default;

Bytes BackgroundExternalTextureSpecifics::GetData() const {
    ConverterToBytesBasedOnBinaryWriter writer;
    writer.WriteByteOrThrow(LatestVersion);
    writer.WriteStringOrThrow(textureIdentifier_.Get().Persist());
    return writer.GetBytesAndCleanup().Value();
}

Result<SaveResults>
BackgroundExternalTextureSpecifics::ApplyTextureWithNewId(const platform::Ref<platform::Texture2D>& texture) {
    const Identifier identifier =
        game_.GameContext().IdentifierManager()->GetNewIdentifier(IIdentifierManagerIdentifierTypes::BackgroundTexture);
    Result<SaveResults> result = game_.GetStorageBackgrounds().SaveNoThrowBlocking(texture, identifier.Id());
    if (result.Success() && SaveResultExtensions::IsSuccess(result.Value())) textureIdentifier_.Set(identifier);
    return result;
}

Result<std::shared_ptr<CompressedTexture>> BackgroundExternalTextureSpecifics::ExtractCloneAquariumData() {
    using Answer = Result<std::shared_ptr<CompressedTexture>>;
    const auto loaded = game_.GetStorageBackgrounds().LoadPersistableNoThrowBlocking(textureIdentifier_.Get().Id());
    return loaded.Success() && LoadResultExtensions::IsSuccess(loaded.Value1()) && loaded.Value2().Has()
               ? Answer::Of(loaded.Value2().Take())
               : Answer::Fail(platform::EnumName(loaded.Value1()));
}

Result<Results, std::shared_ptr<CompressedTexture>> BackgroundExternalTextureSpecifics::ExtractPublishAquariumData() {
    using Answer = Result<Results, std::shared_ptr<CompressedTexture>>;
    GameContextImpl& context = game_.GameContext();
    const auto loaded = game_.GetStorageBackgrounds().LoadPersistableNoThrowBlocking(textureIdentifier_.Get().Id());
    if (!loaded.Success() || !LoadResultExtensions::IsSuccess(loaded.Value1()) || !loaded.Value2().Has())
        return Answer::OfFirst(
            BackgroundExternalTextureSpecificsExtensions::ToExtractPublishAquariumDataResults(loaded.Value1()),
            loaded.Exception());
    try {
        const TextureCompressorContext& compressor = context.TypedBasedStorageContext().TextureCompressorContext;
        const auto decoded = TextureCompressor::CreateFromCompressedNoThrow(compressor, *loaded.Value2(), false);
        OwnTexture texture(game_, decoded.Value());
        if (!decoded.Success() || !texture.Get())
            return Answer::OfFirst(Results::FailedCannotReadTexture, decoded.Exception());

        auto& infrastructure = context.ConnectionToGfx()->Infrastructure();
        const int width = infrastructure.MaxWidthExternalTexturePublish();
        Texture smaller;
        if (width != infrastructure.MaxWidthExternalTexture()) {
            const float aspectRatio =
                static_cast<float>(texture.Get()->Width()) / static_cast<float>(texture.Get()->Height());
            const int height = static_cast<int>(static_cast<float>(width) / aspectRatio);
            if (width < 1 || height < 1) return Answer::OfFirst(Results::FailedCannotResizeTexture);
            smaller = Resized(*texture.Get(), width, height);
        }
        const OwnTexture resized(game_, smaller);
        const auto jpg = TextureCompressor::CompressUncompressedReadableNoThrow(
            compressor, smaller ? smaller : texture.Get(), TextureFormats::JpgMedium, TextureAlphaInfo::NoAlpha);
        if (!jpg.Success()) return Answer::OfFirst(Results::FailedCannotConvertTexture, jpg.Exception());
        return Answer::Of(Results::Okay, std::make_shared<CompressedTexture>(jpg.Value()));
    } catch (...) {
        context.AnalyticsManager()->ReportException(std::current_exception());
        return Answer::OfFirst(Results::FailedUnknown, ResultException::Caught(ErrorUseCases::Unknown));
    }
}

Result<SaveResults>
BackgroundExternalTextureSpecifics::ApplyPublishOrCloneAquariumData(const Identifier& identifier,
                                                                    const CompressedTexture* compressedTexture) {
    textureIdentifier_.Set(identifier);
    if (!compressedTexture) return Result<SaveResults>::Of(SaveResults::FailedWriteFile, ResultException("null"));
    return game_.GetStorageBackgrounds().SavePersistableNoThrowBlocking(*compressedTexture, identifier.Id());
}

} // namespace kt7
