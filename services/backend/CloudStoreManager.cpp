#include "services/backend/CloudStoreManager.h"

#include "contracts/managers/PlayerInfo.h"
#include "core/analytics/IAnalyticsManager.h"
#include "core/dates/DeviceClock.h"
#include "core/dates/Instants.h"
#include "core/engine/IEngineManager.h"
#include "core/identifiers/IIdentifierManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/observables/IObservableObject.h"
#include "core/persistence/BytePersister.h"
#include "core/results/Failures.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/PublishAquariumInformation.h"
#include "game/containers/aquariums/PublishedAquariumInformation.h"
#include "game/core/GameBase.h"
#include "game/core/TypedGamePersisted.h"
#include "services/backend/BlobRequests.h"
#include "services/backend/CurlHttp.h"

#include <algorithm>
#include <chrono>
#include <fmt/core.h>
#include <pugixml.hpp>

namespace kt7 {
namespace {

using BlobRequests::Escape;
using platform::Json;

// All operations number their answers alike.
enum Codes {
    Success,
    Internal,
    External,
    NotConnected,
    NotFound,
    InvalidInput = 4,
    InvalidOutput,
    WrongRecord,
    Hash,
    Refused
};

constexpr int TriesMore = 3;
constexpr size_t MostOfNames = 1 << 20;

template <class T>
T Coded(int code) {
    if constexpr (std::is_enum_v<T>) {
        return static_cast<T>(code);
    } else {
        T record;
        record.Result = static_cast<decltype(record.Result)>(code);
        return record;
    }
}
template <class T>
Result<T> Answer(int code) {
    return Result<T>::Of(Coded<T>(code));
}
template <class T>
Result<T> FailureOf(int code, const std::string& text) {
    return Result<T>::Of(Coded<T>(code), ResultException(text, ErrorUseCases::CloudOperations));
}

// The computer's own time: the game's can be moved.
std::string DateNow() {
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    const int64_t seconds = std::chrono::duration_cast<std::chrono::seconds>(now).count();
    return Instants::ToRfc1123(DateTime(DeviceClock::TicksAt1970 + seconds * DeviceClock::TicksPerSecond));
}

// None: the date of the epoch of games, which means never.
DateTimeReplacement LastModified(const HttpAnswer& answer) {
    return DateTimeReplacement(Instants::FromRfc1123(HeaderOf(answer.Headers, "Last-Modified")).value_or(DateTime()));
}

} // namespace

CloudStoreManager::CloudStoreManager(std::shared_ptr<const BackendSettings> settingsOrNull, std::shared_ptr<IHttp> http)
    : settings_(std::move(settingsOrNull)), http_(std::move(http)) {}
CloudStoreManager::~CloudStoreManager() = default;

void CloudStoreManager::InjectionManagerSetCalledOnceOnly() {
    if (settings_ && !http_) http_ = std::make_shared<CurlHttp>(*InjectionManager()->Get<IEngineManager>());
}

void CloudStoreManager::ReportException() const {
    if (auto* const analytics = InjectionManager()->Get<IAnalyticsManager>())
        analytics->ReportException(std::current_exception());
}
BytePersister CloudStoreManager::Persister() const {
    return {BytePersisterContext(*InjectionManager()), PersistenceOptions::ZipThenEncrypt};
}
CloudStoreManager::Owner CloudStoreManager::OwnerOf(GameBase& game) {
    return {game.GameGuid().ToString(), game.OwnerKey().ToString()};
}

// Requests

template <class T>
void CloudStoreManager::Guard(const Report<T>& report, const std::function<void()>& body) {
    try {
        body();
    } catch (...) {
        ReportException();
        report(Result<T>::Of(Coded<T>(Internal), ResultException::Caught(ErrorUseCases::CloudOperations)));
    }
}

template <class T>
CloudStoreManager::Value<T> CloudStoreManager::Begin(std::function<void(const Report<T>&)> code) {
    const IInjectionManager& managers = *InjectionManager();
    if (!settings_ || !managers.Get<IEngineManager>()->IsOnline().Get()) return nullptr;
    const auto value = std::make_shared<DelayedValueWithCode<Result<T>>>(DelayedValueContext(managers),
                                                                         ExecutionModes::MainThreadLater);
    value->SetCode(
        Fn(this, [this, code = std::move(code)](const Report<T>& report) { Guard<T>(report, [&] { code(report); }); }),
        true);
    return value;
}

HttpRequest CloudStoreManager::BlobRequest(const std::string& method, const std::string& path, Bytes body,
                                           const std::string& tags, const std::string& ownerKey) const {
    HttpRequest request{.Method = method, .Url = settings_->BlobAddress() + path};
    if (!body.empty()) {
        request.ContentType = "application/octet-stream";
        request.Headers.emplace_back("x-ms-blob-type", "BlockBlob");
        request.Body = std::move(body);
    }
    request.Headers.emplace_back("x-ms-date", DateNow());
    request.Headers.emplace_back("x-ms-version", BlobRequests::Version);
    if (!tags.empty()) request.Headers.emplace_back("x-ms-tags", tags);
    const std::string& account = settings_->StorageAccountName;
    request.Headers.emplace_back("Authorization",
                                 "SharedKey " + account + ":" +
                                     settings_->StorageKey.Sign(BlobRequests::TextToSign(request, account)));
    if (!ownerKey.empty()) request.Headers.emplace_back(BlobRequests::OwnerHeader, ownerKey);
    return request;
}

template <class T>
void CloudStoreManager::Upload(const Report<T>& report, const std::string& container, const std::string& name,
                               Bytes body, const std::string& tags, const Owner& owner, std::function<T()> success) {
    if (body.empty()) return report(FailureOf<T>(Internal, "null"));
    if (body.size() > BlobRequests::MostOfBlob(container))
        return report(FailureOf<T>(Internal, "this is too much to be sent"));
    http_->Send(BlobRequest("PUT", "/" + container + "/" + name, std::move(body), tags, owner.Key),
                Fn(this, [report, success](const HttpAnswer& answer) {
                    report(answer.IsSuccess() ? Result<T>::Of(success()) : FailureOf<T>(External, answer.Error));
                }));
}

int64_t CloudStoreManager::FunctionAnswer::Number(const char* name) const {
    const Json* const value = Record.Find(name);
    return value && value->AsWhole() ? *value->AsWhole() : 0;
}

// What was asked comes back in the answer. It is compared before the signature.
void CloudStoreManager::Call(const char* route, const Json::Object& request, const std::string& ownerKey,
                             const Action<FunctionAnswer>& onAnswer) {
    const std::string text = Json(request).CompactText();
    HttpRequest sent{.Method = "POST",
                     .Url = settings_->FunctionAddress(route),
                     .Headers = {{BlobRequests::HashHeader, settings_->FunctionsKey.Sign(text)}},
                     .Body = {text.begin(), text.end()},
                     .ContentType = "application/json"};
    if (!ownerKey.empty()) sent.Headers.emplace_back(BlobRequests::OwnerHeader, ownerKey);
    http_->Send(std::move(sent), Fn(this, [this, request, onAnswer](const HttpAnswer& received) {
                    const auto failed = [](int code, ResultException failure) {
                        return FunctionAnswer{code, Json(Json::Object{{"Result", -1}}), std::move(failure)};
                    };
                    if (!received.IsSuccess())
                        return onAnswer(
                            failed(External, ResultException(received.Error, ErrorUseCases::CloudOperations)));
                    FunctionAnswer answer;
                    try {
                        answer.Record = Json::Parse(received.Text());
                        if (!answer.Record.AsObject()) throw InvalidPersistedDataException("the answer is no record");
                    } catch (...) {
                        ReportException();
                        return onAnswer(failed(InvalidOutput, ResultException::Caught(ErrorUseCases::CloudOperations)));
                    }
                    const bool corresponds = std::ranges::all_of(request, [&answer](const Json::Member& member) {
                        const Json* const same = answer.Record.Find(member.Name);
                        return same && *same == member.Value;
                    });
                    if (!corresponds)
                        answer.Code = WrongRecord;
                    else if (!settings_->FunctionsKey.Fits(received.Text(),
                                                           HeaderOf(received.Headers, BlobRequests::HashHeader)))
                        answer.Code = Hash;
                    else
                        answer.Code = answer.Number("Result") == 0 ? Success : Refused;
                    onAnswer(answer);
                }));
}

template <class T>
CloudStoreManager::Value<T> CloudStoreManager::Ask(const char* route, Json::Object request, bool isValid,
                                                   std::function<void(const FunctionAnswer&, T&)> take,
                                                   const std::string& ownerKey) {
    return Begin<T>([=, this](const Report<T>& report) {
        if (!isValid) return report(FailureOf<T>(InvalidInput, "invalid"));
        Call(route, request, ownerKey, Fn([report, take](const FunctionAnswer& answer) {
                 T result = Coded<T>(answer.Code);
                 if (take) take(answer, result);
                 report(Result<T>::Of(result, answer.Failure));
             }));
    });
}

// Publishing

CloudStoreManager::Value<PublishAquariumResult>
CloudStoreManager::PublishAquarium(const std::shared_ptr<PublishAquariumInformation>& information, GameBase& game) {
    using T = PublishAquariumResult;
    static constexpr int NoServerId = static_cast<int>(ICloudStoreManagerPublishAquariumResults::E_ServerId);
    return Begin<T>([this, information, owner = OwnerOf(game), level = game.Level()](const Report<T>& report) {
        const auto upload = [=, this](int64_t number) {
            Guard<T>(report, [&] {
                const AquariumCreationData& tank = information->Aquarium.CreationData;
                const std::string randomness = tank.LastPublicationRandomness.empty() ? NewFormattedBiasedRandom(level)
                                                                                      : tank.LastPublicationRandomness;
                const std::string publisher = information->GameIdPublisher.ToString();
                Result<Bytes> body = Persister().SaveNoThrow(PublishAquariumInformationPersisted(*information),
                                                             PersistenceSystems::Cloud);
                Upload<T>(report, BlobRequests::PublishedTanks,
                          randomness + ":" + publisher + ":" + tank.IdOrNoneForCreateNew.Id(), std::move(body).Value(),
                          BlobRequests::Tags({{"random", randomness},
                                              {"publisher", publisher},
                                              {"locked", "0"},
                                              {"serverId", std::to_string(number)},
                                              {"dev", "0"}}),
                          owner, [randomness, number] {
                              return T{ICloudStoreManagerPublishAquariumResults::Success,
                                       DateTimeReplacement::UTCNowCachedCanBeCheated(), randomness, number};
                          });
            });
        };
        const int64_t known = information->Aquarium.CreationData.ServerAssignedPublicationId;
        if (known >= 0) return upload(known);
        Call("getuniquenumber", {{"Type", "Aqua"}}, owner.Key, Fn([=](const FunctionAnswer& answer) {
                 const Json* const number = answer.Record.Find("Number");
                 if (answer.Code == Success && number && number->AsWhole() && *number->AsWhole() >= 0)
                     return upload(*number->AsWhole());
                 if (!answer.Failure.IsNone()) return report(Result<T>::Of(Coded<T>(NoServerId), answer.Failure));
                 report(FailureOf<T>(NoServerId, fmt::format("Server: {}", answer.Number("Result"))));
             }));
    });
}

CloudStoreManager::Value<UnpublishAquariumResult> CloudStoreManager::UnpublishAquarium(Aquarium& aquarium) {
    const Owner owner = OwnerOf(aquarium.Game());
    return Withdraw(aquarium.GetCreationData(), owner.Guid, owner);
}
CloudStoreManager::Value<UnpublishAquariumResult>
CloudStoreManager::UnpublishAquarium(const PublishAquariumInformation& information, GameBase& game) {
    return Withdraw(information.Aquarium.CreationData, information.GameIdPublisher.ToString(), OwnerOf(game));
}

// One that is gone already is as good.
CloudStoreManager::Value<UnpublishAquariumResult>
CloudStoreManager::Withdraw(const AquariumCreationData& tank, const std::string& publisher, const Owner& owner) {
    using T = UnpublishAquariumResult;
    const std::string name = tank.LastPublicationRandomness + ":" + publisher + ":" + tank.IdOrNoneForCreateNew.Id();
    return Begin<T>([this, name, owner](const Report<T>& report) {
        if (!BlobRequests::IsPublishedTank(name)) return report(Answer<T>(Success)); // it never was online
        http_->Send(
            BlobRequest("DELETE", std::string("/") + BlobRequests::PublishedTanks + "/" + name, {}, {}, owner.Key),
            Fn([report](const HttpAnswer& answer) {
                report(answer.IsSuccess() || answer.Status == 404 ? Answer<T>(Success)
                                                                  : FailureOf<T>(External, answer.Error));
            }));
    });
}

// Visiting

void CloudStoreManager::Find(const std::string& filter, int most, const Action<Found>& onFound) {
    HttpRequest request = BlobRequest("GET", fmt::format("/?comp=blobs&maxresults={}&where={}", most, Escape(filter)));
    request.MostBytes = MostOfNames;
    http_->Send(std::move(request), Fn(this, [most, onFound](const HttpAnswer& answer) {
                    Found found{.Error = answer.Error};
                    pugi::xml_document document;
                    if (answer.IsSuccess() && !document.load_buffer(answer.Body.data(), answer.Body.size()))
                        found.Error = "the answer is no list";
                    if (found.Error.empty())
                        for (const pugi::xpath_node& name : document.select_nodes("//Blob/Name"))
                            if (const std::string text = name.node().text().get();
                                BlobRequests::IsPublishedTank(text) && found.Names.size() < static_cast<size_t>(most))
                                found.Names.push_back(text);
                    onFound(found);
                }));
}

void CloudStoreManager::Load(const std::string& blobName, const Action<Result<GetAquariumResult>>& onLoaded) {
    using T = GetAquariumResult;
    HttpRequest request = BlobRequest("GET", std::string("/") + BlobRequests::PublishedTanks + "/" + blobName);
    request.MostBytes = BlobRequests::MostOfTank;
    http_->Send(std::move(request), Fn(this, [this, blobName, onLoaded](const HttpAnswer& answer) {
                    if (!answer.IsSuccess())
                        return onLoaded(FailureOf<T>(answer.Status == 404 ? NotFound : External, answer.Error));
                    if (answer.Body.empty()) return onLoaded(FailureOf<T>(External, "null"));
                    const auto loaded = Persister().LoadNoThrow<PublishAquariumInformationPersisted>(
                        answer.Body, PersistenceSystems::Cloud);
                    if (!loaded.Success() || !loaded.Value().Has()) return onLoaded(FailureOf<T>(Internal, "null"));
                    // Only the name is sure: the backend lets nobody write under that of another player.
                    if (loaded.Value()->Information.GameIdPublisher.ToString() != BlobRequests::PublisherOf(blobName))
                        return onLoaded(FailureOf<T>(Internal, "it names another publisher"));
                    onLoaded(Result<T>::Of(
                        {ICloudStoreManagerGetAquariumResults::Success,
                         PublishedAquariumInformation::CreateFromPersisted(
                             *loaded.Value(), LastModified(answer), *InjectionManager()->Get<IIdentifierManager>())}));
                }));
}

static bool IsLoaded(const Result<GetAquariumResult>& answer) {
    return answer.Success() && answer.Value().Result == ICloudStoreManagerGetAquariumResults::Success;
}

void CloudStoreManager::LoadNamed(const std::string& blobName, int triesLeft, const Report<GetAquariumResult>& report) {
    Guard<GetAquariumResult>(report, [&] {
        Load(blobName, Fn([=, this](const Result<GetAquariumResult>& answer) {
                 if (IsLoaded(answer) || triesLeft == 0) return report(answer);
                 LoadNamed(blobName, triesLeft - 1, report);
             }));
    });
}

void CloudStoreManager::LoadFound(const std::function<std::string()>& filter, int triesLeft,
                                  const Report<GetAquariumResult>& report) {
    using T = GetAquariumResult;
    Guard<T>(report, [&] {
        Find(filter(), 1, Fn([=, this](const Found& found) {
                 if (!found.Error.empty()) return report(FailureOf<T>(External, found.Error));
                 if (found.Names.empty()) return report(FailureOf<T>(NotFound, "No data found"));
                 Guard<T>(report, [&] {
                     Load(found.Names.front(), Fn([=, this](const Result<T>& answer) {
                              if (IsLoaded(answer) || triesLeft == 0) return report(answer);
                              LoadFound(filter, triesLeft - 1, report);
                          }));
                 });
             }));
    });
}

CloudStoreManager::Value<GetAquariumResult> CloudStoreManager::GetAquarium(const std::string& blobName) {
    return Begin<GetAquariumResult>([this, blobName](const Report<GetAquariumResult>& report) {
        if (!BlobRequests::IsPublishedTank(blobName)) return report(Answer<GetAquariumResult>(NotFound));
        LoadNamed(blobName, TriesMore, report);
    });
}
CloudStoreManager::Value<GetAquariumResult> CloudStoreManager::GetAquariumByServerId(const std::string& code) {
    return Begin<GetAquariumResult>([this, code](const Report<GetAquariumResult>& report) {
        const int64_t number = Base64AquariumServerIdEncoder::Decode(code);
        if (number < 0) return report(Answer<GetAquariumResult>(NotFound));
        const std::string filter = fmt::format("\"serverId\" = '{}' AND @container = 'publishedtanks'", number);
        LoadFound([filter] { return filter; }, TriesMore, report);
    });
}
CloudStoreManager::Value<GetAquariumResult> CloudStoreManager::GetRandomAquarium() {
    return Begin<GetAquariumResult>([this](const Report<GetAquariumResult>& report) {
        LoadFound(
            [] {
                return fmt::format("\"random\" >= '{}' AND @container = 'publishedtanks' AND \"dev\" = '0'",
                                   NewFormattedRandom());
            },
            TriesMore, report);
    });
}

CloudStoreManager::Value<GetAquariumsFromUserResult>
CloudStoreManager::GetAquariumsFromUser(const ICloudStoreManagerPlayerInfo& player) {
    using T = GetAquariumsFromUserResult;
    constexpr int Most = 20, NoneFound = NotFound;
    return Begin<T>([this, player](const Report<T>& report) {
        if (!player.IsValid()) return report(Answer<T>(NoneFound));
        Find(fmt::format("\"publisher\" = '{}' AND @container = 'publishedtanks' AND \"dev\" = '0'",
                         player.GameId.ToString()),
             Most, Fn([report](const Found& found) {
                 if (!found.Error.empty()) return report(FailureOf<T>(External, found.Error));
                 T result = Coded<T>(found.Names.empty() ? NoneFound : int{Success});
                 result.BlobNames = found.Names;
                 report(Result<T>::Of(result));
             }));
    });
}

// Support

CloudStoreManager::Value<ICloudStoreManagerOpenSupportCaseResults> CloudStoreManager::OpenSupportCase(GameBase& game) {
    using T = ICloudStoreManagerOpenSupportCaseResults;
    return Begin<T>([this, owner = OwnerOf(game), caseId = std::to_string(game.SupportCaseId()),
                     asked = std::weak_ptr<GameBase>(Hold(&game))](const Report<T>& report) {
        const std::shared_ptr<GameBase> sent = asked.lock();
        if (!sent) return report(FailureOf<T>(Internal, "the game has ended"));
        Result<Bytes> body = Persister().SaveNoThrow(*sent->Persist(), PersistenceSystems::Cloud);
        Upload<T>(report, BlobRequests::SupportCases, owner.Guid + ":" + caseId, std::move(body).Value(),
                  BlobRequests::Tags({{"gameid", owner.Guid}, {"caseid", caseId}}), owner, [] { return T::Success; });
    });
}

CloudStoreManager::Value<LoadSupportSaveResult> CloudStoreManager::LoadSupportSave(const std::string& blobName) {
    using T = LoadSupportSaveResult;
    return Begin<T>([this, blobName](const Report<T>& report) {
        if (!BlobRequests::IsSupportCase(blobName)) return report(Answer<T>(NotFound));
        HttpRequest request = BlobRequest("GET", std::string("/") + BlobRequests::SupportCases + "/" + blobName);
        request.MostBytes = BlobRequests::MostOfSave;
        http_->Send(std::move(request), Fn(this, [this, report](const HttpAnswer& answer) {
                        if (!answer.IsSuccess())
                            return report(FailureOf<T>(answer.Status == 404 ? NotFound : External, answer.Error));
                        if (answer.Body.empty()) return report(FailureOf<T>(External, "null"));
                        auto loaded =
                            Persister().LoadNoThrow<TypedGamePersisted>(answer.Body, PersistenceSystems::Cloud);
                        if (!loaded.Success() || !loaded.Value().Has()) return report(FailureOf<T>(Internal, "null"));
                        report(Result<T>::Of({ICloudStoreManagerLoadSupportSaveResults::Success,
                                              std::move(loaded).Value().Take(), LastModified(answer)}));
                    }));
    });
}

CloudStoreManager::Value<ICloudStoreManagerTransferInvalidGameResults>
CloudStoreManager::TransferInvalidGame(GameBase& game, const std::vector<uint8_t>& data, const Guid& guid) {
    using T = ICloudStoreManagerTransferInvalidGameResults;
    const std::string invalid = (guid.IsEmpty() ? Guid::New() : guid).ToString();
    return Begin<T>([this, owner = OwnerOf(game), caseId = std::to_string(game.SupportCaseId()), data,
                     invalid](const Report<T>& report) {
        Upload<T>(report, BlobRequests::InvalidGames, owner.Guid + ":" + caseId + ":" + invalid, data,
                  BlobRequests::Tags({{"gameid", owner.Guid}, {"caseid", caseId}, {"invalidgameid", invalid}}), owner,
                  [] { return T::Success; });
    });
}

CloudStoreManager::Value<ICloudStoreManagerDeleteUserDataResults> CloudStoreManager::DeleteUserData(GameBase& game) {
    const Owner owner = OwnerOf(game);
    const auto caseId = static_cast<int64_t>(game.SupportCaseId());
    return Ask<ICloudStoreManagerDeleteUserDataResults>(
        "deleteuserdata", {{"GameId", owner.Guid}, {"LatestCaseId", caseId}}, caseId > 0, {}, owner.Key);
}

// Ratings

CloudStoreManager::Value<StoredTankRatingInformationResult>
CloudStoreManager::RateAquarium(const std::string& tank, const std::string& user, int32_t rating) {
    return Ask<StoredTankRatingInformationResult>(
        "ratetank", {{"Rating", rating}, {"TankServerIdentifier", tank}, {"UserIdentifier", user}},
        !tank.empty() && !user.empty() && rating >= 0 && rating <= 5);
}
CloudStoreManager::Value<GotTankRatingInformationResult> CloudStoreManager::GetRatingAquarium(const std::string& tank) {
    using T = GotTankRatingInformationResult;
    return Ask<T>("getratingtank", {{"TankServerIdentifier", tank}}, !tank.empty(),
                  [](const FunctionAnswer& answer, T& result) {
                      const Json* const average = answer.Record.Find("AverageRating");
                      result.AverageRating = average ? static_cast<float>(average->Number()) : 0;
                      result.MinRating = static_cast<int32_t>(answer.Number("MinRating"));
                      result.MaxRating = static_cast<int32_t>(answer.Number("MaxRating"));
                      result.RatingCount = static_cast<int32_t>(answer.Number("RatingCount"));
                  });
}
CloudStoreManager::Value<TankPublishedRatingInformationResult>
CloudStoreManager::AquariumPublishedAdjustRating(const std::string& tank) {
    using T = TankPublishedRatingInformationResult;
    return Ask<T>("tankpublishedadjustrating", {{"TankServerIdentifier", tank}}, !tank.empty(),
                  [](const FunctionAnswer& answer, T& result) {
                      result.DeletedCount = static_cast<int32_t>(answer.Number("DeletedCount"));
                      result.NotDeletedCount = static_cast<int32_t>(answer.Number("NotDeletedCount"));
                  });
}

} // namespace kt7
