#pragma once

#include "core/dates/DateTimeReplacement.h"
#include "core/managers/IInjectable.h"
#include "core/results/Result.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace kt7 {

class Aquarium;
class GameBase;
class IString;
class IUIContext;
class TypedGamePersisted;
struct Guid;
struct ICloudStoreManagerPlayerInfo;
struct PublishAquariumInformation;
struct PublishedAquariumInformation;
template <class T>
class IDelayedValue;

// The backend's answers.
PLATFORM_ENUM(ICloudStoreManagerPublishAquariumResults, int32_t, Success, E_Internal, E_External, E_NotConnected,
              E_ZR_Unknown, E_ZR_NoData, E_ZR_Invalid, E_ZR_Unsupported, E_ZR_Read, E_ZR_Resize, E_ZR_Convert,
              Cancelled = 12, E_ServerId)
PLATFORM_ENUM(ICloudStoreManagerUnpublishAquariumResults, int32_t, Success, ErrorInternal, ErrorExternal,
              ErrotNotConnected)
PLATFORM_ENUM(ICloudStoreManagerGetAquariumResults, int32_t, Success, ErrorInternal, ErrorExternal, ErrotNotConnected,
              ErrorNoAquariumFound)
PLATFORM_ENUM(ICloudStoreManagerGetAquariumsFromUserResults, int32_t, Success, ErrorInternal, ErrorExternal,
              ErrotNotConnected, SuccessNoAquariumsFound)
PLATFORM_ENUM(ICloudStoreManagerLoadSupportSaveResults, int32_t, Success, ErrorInternal, ErrorExternal,
              ErrotNotConnected, ErrorNoSaveFound)
PLATFORM_ENUM(ICloudStoreManagerOpenSupportCaseResults, int32_t, Success, E_Internal, E_External, E_NotConnected)
PLATFORM_ENUM(ICloudStoreManagerTransferInvalidGameResults, int32_t, Success, E_Internal, E_External, E_NotConnected)
PLATFORM_ENUM(ICloudStoreManagerGetUniqueNumberResults, int32_t, Success, ErrorInternal, ErrorExternal,
              ErrotNotConnected, ErrorInvalidInput, ErrorInvalidOutput, ErrorWrongResultObject, ErrorServerHash,
              ErrorWithResultFromServer)
PLATFORM_ENUM(ICloudStoreManagerGotTankRatingInformationResults, int32_t, Success, ErrorInternal, ErrorExternal,
              ErrotNotConnected, ErrorInvalidInput, ErrorInvalidOutput, ErrorWrongResultObject, ErrorServerHash,
              ErrorWithResultFromServer)
PLATFORM_ENUM(ICloudStoreManagerStoredTankRatingInformationResults, int32_t, Success, ErrorInternal, ErrorExternal,
              ErrotNotConnected, ErrorInvalidInput, ErrorInvalidOutput, ErrorWrongResultObject, ErrorServerHash,
              ErrorWithResultFromServer)
PLATFORM_ENUM(ICloudStoreManagerTankPublishedRatingInformationResults, int32_t, Success, ErrorInternal, ErrorExternal,
              ErrotNotConnected, ErrorInvalidInput, ErrorInvalidOutput, ErrorWrongResultObject, ErrorServerHash,
              ErrorWithResultFromServer)
PLATFORM_ENUM(ICloudStoreManagerDeleteUserDataResults, int32_t, Success, ErrorInternal, ErrorExternal,
              ErrotNotConnected, ErrorInvalidInput, ErrorInvalidOutput, ErrorWrongResultObject, ErrorServerHash,
              ErrorWithResultFromServer)

// What an aquarium remembers of being published.
struct PublishAquariumResult {
    static constexpr int32_t UnpublishedAfterDays = 31;

    ICloudStoreManagerPublishAquariumResults Result = ICloudStoreManagerPublishAquariumResults::E_Internal;
    DateTimeReplacement TimePublishedUTC; // never, unless it was published
    std::string Randomness;
    int64_t ServerAssignedId = 0;

    // "Never" stays "never".
    static DateTimeReplacement GetUnpublishedAtUTC(DateTimeReplacement timePublishedUTC);
};

struct UnpublishAquariumResult {
    ICloudStoreManagerUnpublishAquariumResults Result = ICloudStoreManagerUnpublishAquariumResults::ErrorInternal;
};

// Ten digits that name a published aquarium, and by which chance finds it: those of beginners are found less often.
std::string NewFormattedBiasedRandom(int32_t level);
std::string NewFormattedRandom();

// The short text by which players find a published aquarium.
namespace Base64AquariumServerIdEncoder {
constexpr int LeastCharacters = 4, MostCharacters = 6;
std::string Encode(int64_t serverAssignedId);
int64_t Decode(const std::string& code); // -1 for what isn't valid
std::string ShortenIfNeeded(const std::string& text);
bool IsValid(const std::string& text);
} // namespace Base64AquariumServerIdEncoder

// Another player's tank, if there is one.
struct GetAquariumResult {
    ICloudStoreManagerGetAquariumResults Result = ICloudStoreManagerGetAquariumResults::ErrorInternal;
    std::shared_ptr<const PublishedAquariumInformation> Aquarium;
};

// The names of a player's published tanks.
struct GetAquariumsFromUserResult {
    ICloudStoreManagerGetAquariumsFromUserResults Result = ICloudStoreManagerGetAquariumsFromUserResults::ErrorInternal;
    std::vector<std::string> BlobNames;
};

struct LoadSupportSaveResult {
    ICloudStoreManagerLoadSupportSaveResults Result = ICloudStoreManagerLoadSupportSaveResults::ErrorInternal;
    std::shared_ptr<TypedGamePersisted> Game; // none unless it was found
    DateTimeReplacement LastModifiedUTC;
};

struct StoredTankRatingInformationResult {
    ICloudStoreManagerStoredTankRatingInformationResults Result =
        ICloudStoreManagerStoredTankRatingInformationResults::ErrorInternal;
};
struct GotTankRatingInformationResult {
    ICloudStoreManagerGotTankRatingInformationResults Result =
        ICloudStoreManagerGotTankRatingInformationResults::ErrorInternal;
    float AverageRating = 0;
    int32_t MinRating = 0, MaxRating = 0, RatingCount = 0;
};
struct TankPublishedRatingInformationResult {
    ICloudStoreManagerTankPublishedRatingInformationResults Result =
        ICloudStoreManagerTankPublishedRatingInformationResults::ErrorInternal;
    int32_t DeletedCount = 0, NotDeletedCount = 0;
};

// The game's client of the maker's backend.
class ICloudStoreManager : public IManager {
public:
    using PublishAquariumResults = ICloudStoreManagerPublishAquariumResults;
    using UnpublishAquariumResults = ICloudStoreManagerUnpublishAquariumResults;
    using GetAquariumResults = ICloudStoreManagerGetAquariumResults;
    using GetAquariumsFromUserResults = ICloudStoreManagerGetAquariumsFromUserResults;
    using LoadSupportSaveResults = ICloudStoreManagerLoadSupportSaveResults;
    using OpenSupportCaseResults = ICloudStoreManagerOpenSupportCaseResults;
    using TransferInvalidGameResults = ICloudStoreManagerTransferInvalidGameResults;
    using DeleteUserDataResults = ICloudStoreManagerDeleteUserDataResults;

    // False: there is no server for shared aquariums here, and whoever looks for it reads "error.nobackend".
    virtual bool HasBackend() { return true; }

    // None without a connection. Publishing sends all that the aquarium has collected for it.
    virtual std::shared_ptr<IDelayedValue<Result<PublishAquariumResult>>>
    PublishAquarium(const std::shared_ptr<PublishAquariumInformation>& information, GameBase& game);
    virtual std::shared_ptr<IDelayedValue<Result<UnpublishAquariumResult>>> UnpublishAquarium(Aquarium& aquarium);
    // What was published so, when the aquarium itself is gone.
    virtual std::shared_ptr<IDelayedValue<Result<UnpublishAquariumResult>>>
    UnpublishAquarium(const PublishAquariumInformation& information, GameBase& game);
    // The bytes of a saved game that can't be read, for support to look at.
    virtual std::shared_ptr<IDelayedValue<Result<ICloudStoreManagerTransferInvalidGameResults>>>
    TransferInvalidGame(GameBase& game, const std::vector<uint8_t>& data, const Guid& guid);
    virtual std::shared_ptr<IDelayedValue<Result<GetAquariumResult>>> GetRandomAquarium();
    // By the name under which it is stored, one of those that GetAquariumsFromUser finds.
    virtual std::shared_ptr<IDelayedValue<Result<GetAquariumResult>>> GetAquarium(const std::string& blobName);
    virtual std::shared_ptr<IDelayedValue<Result<GetAquariumsFromUserResult>>>
    GetAquariumsFromUser(const ICloudStoreManagerPlayerInfo& player);
    virtual std::shared_ptr<IDelayedValue<Result<GetAquariumResult>>> GetAquariumByServerId(const std::string& code);
    virtual std::shared_ptr<IDelayedValue<Result<ICloudStoreManagerOpenSupportCaseResults>>>
    OpenSupportCase(GameBase& game);
    // All that the player has ever sent.
    virtual std::shared_ptr<IDelayedValue<Result<ICloudStoreManagerDeleteUserDataResults>>>
    DeleteUserData(GameBase& game);
    // For support, with its own key: a game that somebody has sent.
    virtual std::shared_ptr<IDelayedValue<Result<LoadSupportSaveResult>>> LoadSupportSave(const std::string& blobName);

    // From 0 to 5, in the name of the game's player, who has one rating for each tank. A tank goes by its code.
    virtual std::shared_ptr<IDelayedValue<Result<StoredTankRatingInformationResult>>>
    RateAquarium(GameBase& game, const std::string& tank, int32_t rating);
    virtual std::shared_ptr<IDelayedValue<Result<GotTankRatingInformationResult>>>
    GetRatingAquarium(const std::string& tank);
    // The player's tank has changed: its ratings end.
    virtual std::shared_ptr<IDelayedValue<Result<TankPublishedRatingInformationResult>>>
    AquariumPublishedAdjustRating(GameBase& game, const std::string& tank);
};

namespace ICloudStoreManagerExtensions {

template <class TResults>
constexpr bool IsSuccess(TResults result) {
    if constexpr (requires { TResults::SuccessNoAquariumsFound; })
        return result == TResults::Success || result == TResults::SuccessNoAquariumsFound;
    else
        return result == TResults::Success;
}
constexpr bool IsNotFound(ICloudStoreManagerGetAquariumResults result) {
    return result == ICloudStoreManagerGetAquariumResults::ErrorNoAquariumFound;
}
constexpr bool IsErrorCanRetry(ICloudStoreManagerGetAquariumsFromUserResults result) {
    return result == ICloudStoreManagerGetAquariumsFromUserResults::ErrotNotConnected;
}

// The value's name, as it stands in the error messages.
std::shared_ptr<const IString> GetText(ICloudStoreManagerPublishAquariumResults result, const IUIContext& uiContext);
std::shared_ptr<const IString> GetText(ICloudStoreManagerUnpublishAquariumResults result, const IUIContext& uiContext);
std::shared_ptr<const IString> GetText(ICloudStoreManagerTransferInvalidGameResults result,
                                       const IUIContext& uiContext);
std::shared_ptr<const IString> GetText(ICloudStoreManagerOpenSupportCaseResults result, const IUIContext& uiContext);
std::shared_ptr<const IString> GetText(ICloudStoreManagerGetAquariumResults result, const IUIContext& uiContext);
std::shared_ptr<const IString> GetText(ICloudStoreManagerDeleteUserDataResults result, const IUIContext& uiContext);

} // namespace ICloudStoreManagerExtensions

} // namespace kt7
