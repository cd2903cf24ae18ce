/*
 * Carries out the game's online operations, such as publishing, finding and rating tanks or
 * sending support cases, and delivers their results as delayed values. An operation copies what it
 * needs from its arguments and passes a closure to Begin, which returns null without a client or a
 * connection, and otherwise runs the closure inside Guard. Blobs are sent through Upload and
 * downloaded through the client's Get, while most server functions are called through Ask. All
 * paths share the client that InjectionManagerSetCalledOnceOnly creates, so that method must run
 * first. Callbacks that use the manager are bound with Fn(this, ...), the others with plain Fn.
 */
#include "services/backend/CloudStoreManager.h"

#include "contracts/services/PlayerInfo.h"
#include "core/analytics/IAnalyticsManager.h"
#include "core/callbacks/Guard.h"
#include "core/dates/Instants.h"
#include "core/engine/IEngineManager.h"
#include "core/identifiers/IIdentifierManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/observables/IObservableObject.h"
#include "core/persistence/BytePersister.h"
#include "core/threading/Closing.h"
#include "core/threading/IThreadingManager.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/PublishAquariumInformation.h"
#include "game/containers/aquariums/PublishedAquariumInformation.h"
#include "game/core/GameBase.h"
#include "game/core/TypedGamePersisted.h"
#include "services/backend/BackendClient.h"
#include "services/backend/BlobRequests.h"
#include "services/backend/CurlHttp.h"

#include <fmt/core.h>

namespace kt7 {
namespace {

using platform::Json;
using Endings = BackendClient::Endings;
using FunctionAnswer = BackendClient::FunctionAnswer;

// Failures of all operations. All enumerations of results in ICloudStoreManager use these numbers for them.
enum class Failures { Internal = 1, External };

constexpr int TriesMore = 3;

// Some operations answer with a bare enumeration, others with a record that has one in its Result;
// this makes either from a code. The cast goes by number alone, so renumbering Failures, Endings
// or an enumeration of results silently changes what is reported. Other members of a record stay
// as its default construction leaves them.
template <class T, class TCode>
T Coded(TCode code) {
    if constexpr (std::is_enum_v<T>) {
        return static_cast<T>(code);
    } else {
        T record;
        record.Result = static_cast<decltype(record.Result)>(code);
        return record;
    }
}
template <class T, class TCode>
Result<T> FailureOf(TCode code, const std::string& text) {
    return Result<T>::Of(Coded<T>(code), ResultException(text, ErrorUseCases::CloudOperations));
}

// Returns when the blob was last changed, or DateTime(), which means "never", if the header is missing or invalid.
DateTimeReplacement LastModified(const HttpAnswer& answer) {
    return DateTimeReplacement(Instants::FromRfc1123(HeaderOf(answer.Headers, "Last-Modified")).value_or(DateTime()));
}

} // namespace

CloudStoreManager::CloudStoreManager(std::shared_ptr<const BackendSettings> settingsOrNull, std::shared_ptr<IHttp> http)
    : settings_(std::move(settingsOrNull)), http_(std::move(http)) {}
CloudStoreManager::~CloudStoreManager() = default;

// Without settings no client is created, and Begin then returns null for every operation. An HTTP
// object that was passed to the constructor is kept; CurlHttp is only the default.
void CloudStoreManager::InjectionManagerSetCalledOnceOnly() {
    if (!settings_) return;
    const IInjectionManager& managers = *InjectionManager();
    if (!http_) http_ = std::make_shared<CurlHttp>(*managers.Get<IEngineManager>());
    client_ = std::make_unique<BackendClient>(managers, settings_, http_);
}

// Packing has to come before encryption, as encrypted data hardly gets smaller. Saving and loading
// both use these options, so a change also concerns blobs that are already stored.
BytePersister CloudStoreManager::Persister() const {
    return {BytePersisterContext(*InjectionManager()), PersistenceOptions::ZipThenEncrypt};
}
// Copies the GUID and the key as texts, so that code which runs later can use them without the
// game.
CloudStoreManager::Owner CloudStoreManager::OwnerOf(GameBase& game) {
    return {game.GameGuid().ToString(), game.OwnerKey().ToString()};
}

// Turns an exception from the body into a report of an internal failure, so that the value still
// gets a result. It covers only what runs during the call: a callback that is called later needs a
// Guard of its own, as in UploadTank and Fetch. The body should report as its last step, since an
// exception after that leads to a second report.
template <class T>
void CloudStoreManager::Guard(const Report<T>& report, const std::function<void()>& body) {
    try {
        body();
    } catch (...) {
        if (auto* const analytics = InjectionManager()->Get<IAnalyticsManager>())
            analytics->ReportException(std::current_exception());
        report(Result<T>::Of(Coded<T>(Failures::Internal), ResultException::Caught(ErrorUseCases::CloudOperations)));
    }
}

// Callers must be ready for nullptr. The connection is tested only here; if it is lost later, the
// request itself fails. The code is stored in the value and may run after the calling method has
// returned, so it must own what it uses and not refer to arguments or local variables.
template <class T>
CloudStoreManager::Value<T> CloudStoreManager::Begin(std::function<void(const Report<T>&)> code) {
    const IInjectionManager& managers = *InjectionManager();
    if (!client_ || !managers.Get<IEngineManager>()->IsOnline().Get()) return nullptr;
    const auto value = std::make_shared<DelayedValueWithCode<Result<T>>>(DelayedValueContext(managers),
                                                                         ExecutionModes::MainThreadLater);
    value->SetCode(
        Fn(this, [this, code = std::move(code)](const Report<T>& report) { Guard<T>(report, [&] { code(report); }); }),
        true);
    return value;
}

// Refuses an empty body or one above the container's limit as an internal failure, before anything
// is sent; a refusal by the storage is an external one. The limit is 16 << 20 = 16777216 bytes for
// published tanks and four times that for the other containers. The success value is made before
// the upload and copied into the callback, so it can't contain anything from the storage's answer.
template <class T>
void CloudStoreManager::Upload(const Report<T>& report, const std::string& container, const std::string& name,
                               Bytes body, const std::string& tags, const Owner& owner, const T& success) {
    if (body.empty()) return report(FailureOf<T>(Failures::Internal, "null"));
    if (body.size() > BlobRequests::MostOfBlob(container))
        return report(FailureOf<T>(Failures::Internal, "this is too much to be sent"));
    client_->Put(container, name, std::move(body), tags, owner.Key, Fn([report, success](const HttpAnswer& answer) {
                     report(answer.IsSuccess() ? Result<T>::Of(success)
                                               : FailureOf<T>(Failures::External, answer.Error));
                 }));
}

// The caller works out isValid in advance, but an invalid request is still reported through the
// value, as InvalidInput and without a call. The name of the function is kept as a pointer, so
// pass a literal. An ending becomes a result of the same number. If there is a `take`, it runs for
// each answer, also a failed one, so it must cope with missing fields.
template <class T>
CloudStoreManager::Value<T> CloudStoreManager::Ask(const char* function, Json::Object request, bool isValid,
                                                   const std::string& ownerKey,
                                                   std::function<void(const FunctionAnswer&, T&)> take) {
    return Begin<T>([=, this](const Report<T>& report) {
        if (!isValid) return report(FailureOf<T>(Endings::InvalidInput, "invalid"));
        client_->Call(function, request, ownerKey, Fn([report, take](const FunctionAnswer& answer) {
                          T result = Coded<T>(answer.Ending);
                          if (take) take(answer, result);
                          report(Result<T>::Of(result, answer.Failure));
                      }));
    });
}

struct CloudStoreManager::Publication {
    std::shared_ptr<PublishAquariumInformation> Information;
    Owner Player;
    int32_t Level;
};

CloudStoreManager::Value<PublishAquariumResult>
CloudStoreManager::PublishAquarium(const std::shared_ptr<PublishAquariumInformation>& information, GameBase& game) {
    // The owner and the level are copied now, since the game is only a reference. The information
    // is shared instead, so changes made to it before UploadTank runs are uploaded too.
    const Publication publication{information, OwnerOf(game), game.Level()};
    return Begin<PublishAquariumResult>([this, publication](const Report<PublishAquariumResult>& report) {
        // A tank that is published again keeps the number by which others find it.
        const int64_t known = publication.Information->Aquarium.CreationData.ServerAssignedPublicationId;
        // Zero is a valid number. Only a negative one, such as -1, means that the server has to
        // assign one first.
        known >= 0 ? UploadTank(publication, known, report) : NumberTank(publication, report);
    });
}

void CloudStoreManager::NumberTank(const Publication& publication, const Report<PublishAquariumResult>& report) {
    using T = PublishAquariumResult;
    client_->Call("getuniquenumber", {{"Type", "Aqua"}}, publication.Player.Key,
                  Fn(this, [this, publication, report](const FunctionAnswer& answer) {
                      constexpr auto NoNumber = ICloudStoreManagerPublishAquariumResults::E_ServerId;
                      const Json* const number = answer.Record.Find("Number");
                      // Success alone isn't enough: a missing, fractional or negative number would
                      // be stored in the tags, where no search by code could find it. Otherwise a
                      // failure of the call is passed on as it is, and if there is none, the text
                      // contains the server's own Result. Both are reported as E_ServerId.
                      if (answer.Ending == Endings::Success && number && number->AsWhole() && *number->AsWhole() >= 0)
                          return UploadTank(publication, *number->AsWhole(), report);
                      if (!answer.Failure.IsNone()) return report(Result<T>::Of(Coded<T>(NoNumber), answer.Failure));
                      report(FailureOf<T>(NoNumber, fmt::format("Server: {}", answer.Number("Result"))));
                  }));
}

void CloudStoreManager::UploadTank(const Publication& publication, int64_t number,
                                   const Report<PublishAquariumResult>& report) {
    // This also runs from the callback in NumberTank, which the Guard in Begin doesn't cover.
    Guard<PublishAquariumResult>(report, [&] {
        const PublishAquariumInformation& information = *publication.Information;
        const AquariumCreationData& tank = information.Aquarium.CreationData;
        // The randomness is the first part of the blob's name. Reusing the last one sends a tank
        // that is published again to the same name, instead of leaving a second blob beside the
        // first.
        const std::string randomness = tank.LastPublicationRandomness.empty()
                                           ? NewFormattedBiasedRandom(publication.Level)
                                           : tank.LastPublicationRandomness;
        const std::string publisher = information.GameIdPublisher.ToString();
        Result<Bytes> body =
            Persister().SaveNoThrow(PublishAquariumInformationPersisted(information), PersistenceSystems::Cloud);
        // The name must have the form that IsPublishedTank checks. The tags repeat parts of it
        // because searches work on tags: "serverId" serves GetAquariumByServerId, "random"
        // GetRandomAquarium and "publisher" GetAquariumsFromUser, and the last two also require
        // "dev" to be 0. A renamed tag would hide new tanks from them. The result returns the
        // randomness and the number, which the next publication needs to reuse both.
        Upload<PublishAquariumResult>(report, BlobRequests::PublishedTanks,
                                      randomness + ":" + publisher + ":" + tank.IdOrNoneForCreateNew.Id(),
                                      std::move(body).Value(),
                                      BlobRequests::Tags({{"random", randomness},
                                                          {"publisher", publisher},
                                                          {"locked", "0"},
                                                          {"serverId", std::to_string(number)},
                                                          {"dev", "0"}}),
                                      publication.Player,
                                      {ICloudStoreManagerPublishAquariumResults::Success,
                                       DateTimeReplacement::UTCNowCachedCanBeCheated(), randomness, number});
    });
}

CloudStoreManager::Value<UnpublishAquariumResult> CloudStoreManager::UnpublishAquarium(Aquarium& aquarium) {
    const Owner owner = OwnerOf(aquarium.Game());
    return Withdraw(aquarium.GetCreationData(), owner.Guid, owner);
}
CloudStoreManager::Value<UnpublishAquariumResult>
CloudStoreManager::UnpublishAquarium(const PublishAquariumInformation& information, GameBase& game) {
    // Here the publisher comes from the information, whereas the overload above uses the game's
    // own GUID. The key is the game's in both cases.
    return Withdraw(information.Aquarium.CreationData, information.GameIdPublisher.ToString(), OwnerOf(game));
}

// Deletes a published tank from the server. Also succeeds if it doesn't exist there any more.
CloudStoreManager::Value<UnpublishAquariumResult>
CloudStoreManager::Withdraw(const AquariumCreationData& tank, const std::string& publisher, const Owner& owner) {
    using T = UnpublishAquariumResult;
    // Must be put together exactly as in UploadTank, or the blob won't be found. Without a
    // randomness the name is ":GUID:ID", which fails the check below, so the operation succeeds
    // without a request.
    const std::string name = tank.LastPublicationRandomness + ":" + publisher + ":" + tank.IdOrNoneForCreateNew.Id();
    return Begin<T>([this, name, owner](const Report<T>& report) {
        const T done{ICloudStoreManagerUnpublishAquariumResults::Success};
        if (!BlobRequests::IsPublishedTank(name)) return report(Result<T>::Of(done)); // was never published
        client_->Delete(BlobRequests::PublishedTanks, name, owner.Key, Fn([report, done](const HttpAnswer& answer) {
                            report(answer.IsSuccess() || answer.Status == 404
                                       ? Result<T>::Of(done)
                                       : FailureOf<T>(Failures::External, answer.Error));
                        }));
    });
}

CloudStoreManager::Value<GetAquariumResult> CloudStoreManager::GetAquarium(const std::string& blobName) {
    // The name is known already, so the search only hands it over. A repeated try therefore
    // downloads the same blob again.
    const Names found{.Error = {}, .All = {blobName}};
    return Fetch(BlobRequests::IsPublishedTank(blobName), [found](const Action<Names>& onFound) { onFound(found); });
}
CloudStoreManager::Value<GetAquariumResult> CloudStoreManager::GetAquariumByServerId(const std::string& code) {
    // NumberTank accepts only numbers from 0 on, so a negative one can't belong to a tank and
    // needs no search.
    const int64_t number = Base64AquariumServerIdEncoder::Decode(code);
    return Fetch(number >= 0, [this, number](const Action<Names>& onFound) {
        client_->FindTanks(fmt::format("\"serverId\" = '{}' AND @container = 'publishedtanks'", number), 1, onFound);
    });
}
CloudStoreManager::Value<GetAquariumResult> CloudStoreManager::GetRandomAquarium() {
    // The number is drawn inside the search, so each repeated try starts at another place and
    // isn't stuck with one unreadable tank. Tags are compared as texts, which agrees with the
    // order of numbers only if all have the same length: "0000000042" is less than "0000000100",
    // but "42" is greater than "100". If no tag reaches the drawn number, no tank is found.
    return Fetch(true, [this](const Action<Names>& onFound) {
        client_->FindTanks(
            fmt::format("\"random\" >= '{}' AND @container = 'publishedtanks' AND \"dev\" = '0'", NewFormattedRandom()),
            1, onFound);
    });
}

// Downloads a tank that `search` finds. If it can't be downloaded or read, searches again, up to three more times.
CloudStoreManager::Value<GetAquariumResult> CloudStoreManager::Fetch(bool canExist, const Search& search) {
    using T = GetAquariumResult;
    return Begin<T>([=, this](const Report<T>& report) {
        // An input that can't belong to a tank gives ErrorNoAquariumFound without a failure text,
        // whereas a search without a match adds one.
        if (canExist) return Fetch(search, TriesMore, report);
        report(Result<T>::Of({ICloudStoreManagerGetAquariumResults::ErrorNoAquariumFound, nullptr}));
    });
}
// Makes one try: searches, downloads the first name and reads the tank. Only onRead starts another
// try; a search that fails or finds nothing is reported at once. Starting with 3, triesLeft runs
// through 3, 2, 1 and 0, so there are at most four downloads, and the answer of the last one is
// reported whatever it is.
void CloudStoreManager::Fetch(const Search& search, int triesLeft, const Report<GetAquariumResult>& report) {
    using T = GetAquariumResult;
    using Results = ICloudStoreManagerGetAquariumResults;
    const auto onRead = [=, this](const Result<T>& answer) {
        const bool isRead = answer.Success() && answer.Value().Result == Results::Success;
        if (isRead || triesLeft == 0) return report(answer);
        // onRead is called from callbacks, so an exception in the next search needs this Guard to
        // be reported.
        Guard<T>(report, [&] { Fetch(search, triesLeft - 1, report); });
    };
    search(Fn(this, [=, this](const Names& found) {
        if (!found.Error.empty()) return report(FailureOf<T>(Failures::External, found.Error));
        if (found.All.empty()) return report(FailureOf<T>(Results::ErrorNoAquariumFound, "No data found"));
        // Refers into `found`, which needn't outlive this callback. The capture by copy in the
        // inner callback copies the string itself, so the name is still there when the download
        // ends.
        const std::string& name = found.All.front();
        Guard<T>(report, [&] {
            client_->Get(BlobRequests::PublishedTanks, name, BlobRequests::MostOfTank,
                         Fn(this, [=, this](const HttpAnswer& answer) { ReadTank(name, answer, onRead); }));
        });
    }));
}

// Reads a downloaded tank. Unpacks it on another thread, since a stranger may have made it very slow to read.
void CloudStoreManager::ReadTank(const std::string& name, const HttpAnswer& answer, const OnTankRead& report) {
    using T = GetAquariumResult;
    using Results = ICloudStoreManagerGetAquariumResults;
    // Must come before the general test, or a tank that was removed after the search would count
    // as an external failure.
    if (answer.Status == 404) return report(FailureOf<T>(Results::ErrorNoAquariumFound, answer.Error));
    if (!answer.IsSuccess()) return report(FailureOf<T>(Failures::External, answer.Error));
    if (answer.Body.empty()) return report(FailureOf<T>(Failures::External, "null"));
    // The reading thread fills these two objects and the completion below uses them. Nothing locks
    // them, so the completion must not run before the reading has ended.
    const auto tank = std::make_shared<PublishAquariumInformationPersisted>();
    const auto isRead = std::make_shared<bool>(false);
    // Has its own persister and a copy of the body and doesn't capture the manager, since it runs
    // on another thread and might outlast it.
    const Action<> read = Fn([tank, isRead, persister = Persister(), body = answer.Body] {
        if (IsClosing()) return;
        Guarded("reading a stranger's tank", [&] {
            const auto loaded =
                persister.LoadNoThrow<PublishAquariumInformationPersisted>(body, PersistenceSystems::Cloud);
            if (!loaded.Success()) return;
            tank->Information = loaded.Value()->Information;
            // Must come before the flag is set: after an exception here, or if the game is
            // closing, the flag stays false and the completion reports a failure.
            tank->Information.PaintPicturesAnew();
            *isRead = true;
        });
    });
    InjectionManager()->Get<IThreadingManager>()->ExecuteAsync(
        read, Fn(this, [=, this, modified = LastModified(answer)] {
            if (!*isRead) return report(FailureOf<T>(Failures::Internal, "null"));
            // The name is reliable, as the server only accepts names with the sender's GUID. The content isn't.
            if (tank->Information.GameIdPublisher.ToString() != BlobRequests::PublisherOf(name))
                return report(FailureOf<T>(Failures::Internal, "it names another publisher"));
            report(Result<T>::Of(
                {Results::Success, PublishedAquariumInformation::CreateFromPersisted(
                                       *tank, modified, *InjectionManager()->Get<IIdentifierManager>())}));
        }));
}

CloudStoreManager::Value<GetAquariumsFromUserResult>
CloudStoreManager::GetAquariumsFromUser(const ICloudStoreManagerPlayerInfo& player) {
    using T = GetAquariumsFromUserResult;
    using Results = ICloudStoreManagerGetAquariumsFromUserResults;
    // Further tanks of the player are left out without notice.
    constexpr int Most = 20;
    return Begin<T>([this, player](const Report<T>& report) {
        // An invalid player counts as one without tanks, which is a success and not a failure.
        if (!player.IsValid()) return report(Result<T>::Of({Results::SuccessNoAquariumsFound, {}}));
        client_->FindTanks(
            fmt::format("\"publisher\" = '{}' AND @container = 'publishedtanks' AND \"dev\" = '0'",
                        player.GameId.ToString()),
            Most, Fn([report](const Names& found) {
                if (!found.Error.empty()) return report(FailureOf<T>(Failures::External, found.Error));
                // Contains only the names of blobs; GetAquarium downloads the tank that belongs to
                // one.
                report(Result<T>::Of(
                    {found.All.empty() ? Results::SuccessNoAquariumsFound : Results::Success, found.All}));
            }));
    });
}

CloudStoreManager::Value<ICloudStoreManagerOpenSupportCaseResults> CloudStoreManager::OpenSupportCase(GameBase& game) {
    using T = ICloudStoreManagerOpenSupportCaseResults;
    // The owner and the case number are copied now, but the game is held weakly, so a waiting
    // operation doesn't keep an ended game alive. The game is saved as it is when this code runs,
    // not as it was when the case was opened.
    return Begin<T>([this, owner = OwnerOf(game), caseId = std::to_string(game.SupportCaseId()),
                     asked = std::weak_ptr<GameBase>(Hold(&game))](const Report<T>& report) {
        const std::shared_ptr<GameBase> sent = asked.lock();
        if (!sent) return report(FailureOf<T>(Failures::Internal, "the game has ended"));
        Result<Bytes> body = Persister().SaveNoThrow(*sent->Persist(), PersistenceSystems::Cloud);
        Upload(report, BlobRequests::SupportCases, owner.Guid + ":" + caseId, std::move(body).Value(),
               BlobRequests::Tags({{"gameid", owner.Guid}, {"caseid", caseId}}), owner, T::Success);
    });
}

CloudStoreManager::Value<LoadSupportSaveResult> CloudStoreManager::LoadSupportSave(const std::string& blobName) {
    using T = LoadSupportSaveResult;
    using Results = ICloudStoreManagerLoadSupportSaveResults;
    return Begin<T>([this, blobName](const Report<T>& report) {
        // Such a name can't belong to a support case, so the answer is given without a request or
        // a failure text.
        if (!BlobRequests::IsSupportCase(blobName)) return report(Result<T>::Of(Coded<T>(Results::ErrorNoSaveFound)));
        client_->Get(BlobRequests::SupportCases, blobName, BlobRequests::MostOfSave,
                     Fn(this, [this, report](const HttpAnswer& answer) {
                         if (answer.Status == 404) return report(FailureOf<T>(Results::ErrorNoSaveFound, answer.Error));
                         if (!answer.IsSuccess()) return report(FailureOf<T>(Failures::External, answer.Error));
                         if (answer.Body.empty()) return report(FailureOf<T>(Failures::External, "null"));
                         auto loaded =
                             Persister().LoadNoThrow<TypedGamePersisted>(answer.Body, PersistenceSystems::Cloud);
                         // Loading can succeed without yielding a game, so both tests are needed
                         // before Take.
                         if (!loaded.Success() || !loaded.Value().Has())
                             return report(FailureOf<T>(Failures::Internal, "null"));
                         const auto game = loaded.Value().Take();
                         game->DetachFromOwner();
                         report(Result<T>::Of({Results::Success, game, LastModified(answer)}));
                     }));
    });
}

CloudStoreManager::Value<ICloudStoreManagerTransferInvalidGameResults>
CloudStoreManager::TransferInvalidGame(GameBase& game, const std::vector<uint8_t>& data, const Guid& guid) {
    using T = ICloudStoreManagerTransferInvalidGameResults;
    // An empty GUID is replaced by a new one, so that several transfers without a GUID don't share
    // the name of one blob.
    const std::string invalid = (guid.IsEmpty() ? Guid::New() : guid).ToString();
    return Begin<T>([this, owner = OwnerOf(game), caseId = std::to_string(game.SupportCaseId()), data,
                     invalid](const Report<T>& report) {
        // The data is sent as it was passed, without being packed or encrypted by Persister. The
        // name has three parts, "GUID:CASE:GUID", so IsSupportCase doesn't accept it.
        Upload(report, BlobRequests::InvalidGames, owner.Guid + ":" + caseId + ":" + invalid, data,
               BlobRequests::Tags({{"gameid", owner.Guid}, {"caseid", caseId}, {"invalidgameid", invalid}}), owner,
               T::Success);
    });
}

CloudStoreManager::Value<ICloudStoreManagerDeleteUserDataResults> CloudStoreManager::DeleteUserData(GameBase& game) {
    const Owner owner = OwnerOf(game);
    const auto caseId = static_cast<int64_t>(game.SupportCaseId());
    // Case numbers start at 1 here: with 0 the server isn't called and the result is InvalidInput.
    return Ask<ICloudStoreManagerDeleteUserDataResults>(
        "deleteuserdata", {{"GameId", owner.Guid}, {"LatestCaseId", caseId}}, caseId > 0, owner.Key);
}

CloudStoreManager::Value<StoredTankRatingInformationResult>
CloudStoreManager::RateAquarium(GameBase& game, const std::string& tank, int32_t rating) {
    const std::string user = ICloudStoreManagerPlayerInfo::FromGameId(game.GameGuid()).GameName;
    // Ratings from 0 to 5 are valid, both ends included. A 6 or an empty tank ends as InvalidInput
    // without a call.
    return Ask<StoredTankRatingInformationResult>(
        "ratetank", {{"Rating", rating}, {"TankServerIdentifier", tank}, {"UserIdentifier", user}},
        !tank.empty() && rating >= 0 && rating <= 5, OwnerOf(game).Key);
}
CloudStoreManager::Value<GotTankRatingInformationResult> CloudStoreManager::GetRatingAquarium(const std::string& tank) {
    using T = GotTankRatingInformationResult;
    // Passes an empty owner's key, as this call isn't made for a particular game.
    return Ask<T>("getratingtank", {{"TankServerIdentifier", tank}}, !tank.empty(), {},
                  [](const FunctionAnswer& answer, T& result) {
                      // This also runs after a failed call, when the average is 0 if the field is
                      // missing. Look at Result before using the numbers, as 0 alone doesn't show
                      // that a tank is badly rated.
                      const Json* const average = answer.Record.Find("AverageRating");
                      result.AverageRating = average ? static_cast<float>(average->Number()) : 0;
                      result.MinRating = static_cast<int32_t>(answer.Number("MinRating"));
                      result.MaxRating = static_cast<int32_t>(answer.Number("MaxRating"));
                      result.RatingCount = static_cast<int32_t>(answer.Number("RatingCount"));
                  });
}
CloudStoreManager::Value<TankPublishedRatingInformationResult>
CloudStoreManager::AquariumPublishedAdjustRating(GameBase& game, const std::string& tank) {
    using T = TankPublishedRatingInformationResult;
    // Sends the owner's key, unlike GetRatingAquarium. The two counts are also filled in after a
    // failure, so they only count together with a successful Result.
    return Ask<T>("tankpublishedadjustrating", {{"TankServerIdentifier", tank}}, !tank.empty(), OwnerOf(game).Key,
                  [](const FunctionAnswer& answer, T& result) {
                      result.DeletedCount = static_cast<int32_t>(answer.Number("DeletedCount"));
                      result.NotDeletedCount = static_cast<int32_t>(answer.Number("NotDeletedCount"));
                  });
}

} // namespace kt7
