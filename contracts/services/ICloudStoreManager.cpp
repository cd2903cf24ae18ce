#include "contracts/services/ICloudStoreManager.h"

#include "core/async/IDelayedValue.h"
#include "core/texts/IString.h"
#include "core/texts/Utf16.h"

#include "platform/maths/Random.h"
#include "platform/scene/World.h"

#include <fmt/core.h>
#include <string_view>

namespace kt7 {

DateTimeReplacement PublishAquariumResult::GetUnpublishedAtUTC(DateTimeReplacement timePublishedUTC) {
    if (timePublishedUTC.DateTime().Ticks() == 0) return timePublishedUTC;
    return DateTimeReplacement(timePublishedUTC.DateTime().AddSeconds(UnpublishedAfterDays * 24 * 60 * 60));
}

std::shared_ptr<IDelayedValue<Result<PublishAquariumResult>>>
ICloudStoreManager::PublishAquarium(const std::shared_ptr<PublishAquariumInformation>&, GameBase&) {
    return nullptr;
}
std::shared_ptr<IDelayedValue<Result<UnpublishAquariumResult>>> ICloudStoreManager::UnpublishAquarium(Aquarium&) {
    return nullptr;
}
std::shared_ptr<IDelayedValue<Result<UnpublishAquariumResult>>>
ICloudStoreManager::UnpublishAquarium(const PublishAquariumInformation&, GameBase&) {
    return nullptr;
}
std::shared_ptr<IDelayedValue<Result<ICloudStoreManagerTransferInvalidGameResults>>>
ICloudStoreManager::TransferInvalidGame(GameBase&, const std::vector<uint8_t>&, const Guid&) {
    return nullptr;
}
std::shared_ptr<IDelayedValue<Result<GetAquariumResult>>> ICloudStoreManager::GetRandomAquarium() { return nullptr; }
std::shared_ptr<IDelayedValue<Result<GetAquariumResult>>>
ICloudStoreManager::GetAquariumByServerId(const std::string&) {
    return nullptr;
}
std::shared_ptr<IDelayedValue<Result<ICloudStoreManagerOpenSupportCaseResults>>>
ICloudStoreManager::OpenSupportCase(GameBase&) {
    return nullptr;
}
std::shared_ptr<IDelayedValue<Result<ICloudStoreManagerDeleteUserDataResults>>>
ICloudStoreManager::DeleteUserData(GameBase&) {
    return nullptr;
}

std::shared_ptr<IDelayedValue<Result<GetAquariumResult>>> ICloudStoreManager::GetAquarium(const std::string&) {
    return nullptr;
}
std::shared_ptr<IDelayedValue<Result<GetAquariumsFromUserResult>>>
ICloudStoreManager::GetAquariumsFromUser(const ICloudStoreManagerPlayerInfo&) {
    return nullptr;
}
std::shared_ptr<IDelayedValue<Result<LoadSupportSaveResult>>> ICloudStoreManager::LoadSupportSave(const std::string&) {
    return nullptr;
}
std::shared_ptr<IDelayedValue<Result<StoredTankRatingInformationResult>>>
ICloudStoreManager::RateAquarium(GameBase&, const std::string&, int32_t) {
    return nullptr;
}
std::shared_ptr<IDelayedValue<Result<GotTankRatingInformationResult>>>
ICloudStoreManager::GetRatingAquarium(const std::string&) {
    return nullptr;
}
std::shared_ptr<IDelayedValue<Result<TankPublishedRatingInformationResult>>>
ICloudStoreManager::AquariumPublishedAdjustRating(GameBase&, const std::string&) {
    return nullptr;
}

static std::string FormatRandom(int32_t value) { return fmt::format("{:010}", value); }
std::string NewFormattedBiasedRandom(int32_t level) {
    constexpr int32_t Most = 2'147'483'647, Least = Most / 10;
    const int32_t bound = level < 10   ? Least
                          : level < 50 ? Least + static_cast<int32_t>((level - 10) / 40.0 * (Most - Least))
                                       : Most;
    return FormatRandom(platform::World::Now().Chance().Below(bound));
}
std::string NewFormattedRandom() { return NewFormattedBiasedRandom(50); }

namespace Base64AquariumServerIdEncoder {

namespace {

// Players pass codes on to other devices: never change the alphabet.
constexpr std::string_view CharSet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";
static_assert(CharSet.size() == 64);

} // namespace

std::string Encode(int64_t serverAssignedId) {
    if (serverAssignedId < 0) return {};
    std::string code;
    for (; serverAssignedId != 0 || code.size() < size_t(LeastCharacters); serverAssignedId /= 64)
        code.insert(code.begin(), CharSet[static_cast<size_t>(serverAssignedId % 64)]);
    return code;
}
int64_t Decode(const std::string& code) {
    if (!IsValid(code)) return -1;
    int64_t number = 0;
    for (const char digit : code) number = number * 64 + static_cast<int64_t>(CharSet.find(digit));
    return number;
}
std::string ShortenIfNeeded(const std::string& text) { return std::string(Utf16Prefix(text, MostCharacters)); }
bool IsValid(const std::string& text) {
    return text.size() >= size_t(LeastCharacters) && text.size() <= size_t(MostCharacters) &&
           text.find_first_not_of(CharSet) == text.npos;
}

} // namespace Base64AquariumServerIdEncoder

namespace ICloudStoreManagerExtensions {

std::shared_ptr<const IString> GetText(ICloudStoreManagerPublishAquariumResults result, const IUIContext&) {
    return AsDirectString(platform::EnumName(result));
}
std::shared_ptr<const IString> GetText(ICloudStoreManagerUnpublishAquariumResults result, const IUIContext&) {
    return AsDirectString(platform::EnumName(result));
}
std::shared_ptr<const IString> GetText(ICloudStoreManagerTransferInvalidGameResults result, const IUIContext&) {
    return AsDirectString(platform::EnumName(result));
}
std::shared_ptr<const IString> GetText(ICloudStoreManagerOpenSupportCaseResults result, const IUIContext&) {
    return AsDirectString(platform::EnumName(result));
}
std::shared_ptr<const IString> GetText(ICloudStoreManagerGetAquariumResults result, const IUIContext&) {
    return AsDirectString(platform::EnumName(result));
}
std::shared_ptr<const IString> GetText(ICloudStoreManagerDeleteUserDataResults result, const IUIContext&) {
    return AsDirectString(platform::EnumName(result));
}

} // namespace ICloudStoreManagerExtensions

} // namespace kt7
