#include "contracts/managers/ICloudStoreManager.h"

#include "core/async/IDelayedValue.h"
#include "core/texts/IString.h"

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
std::string ShortenIfNeeded(const std::string& text) { return text.substr(0, size_t(MostCharacters)); }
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
