#include "services/backend/server/Backend.h"

#include "contracts/managers/ICloudStoreManager.h"
#include "contracts/managers/PlayerInfo.h"
#include "core/dates/DeviceClock.h"
#include "core/dates/Instants.h"
#include "core/persistence/files/FileLayer.h"
#include "core/results/Failures.h"
#include "platform/content/Json.h"
#include "services/backend/BlobRequests.h"
#include "services/backend/server/BackendStore.h"

#include <algorithm>
#include <arpa/inet.h>
#include <chrono>
#include <filesystem>
#include <fmt/core.h>
#include <microhttpd.h>
#include <openssl/rand.h>

namespace kt7 {
namespace {

using platform::Json;
using namespace std::string_literals;

constexpr const char* Account = "kt7";
constexpr int64_t SecondsOnline = int64_t{PublishAquariumResult::UnpublishedAfterDays} * 86'400;

std::string RandomBytes(size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(reinterpret_cast<uint8_t*>(bytes.data()), static_cast<int>(count)) != 1)
        throw SecurityException("no random bytes");
    return bytes;
}

int64_t SecondsNow() {
    return std::chrono::duration_cast<std::chrono::seconds>(std::chrono::system_clock::now().time_since_epoch())
        .count();
}

HttpAnswer Say(int status, const std::string& text = {}) {
    return {.Status = status, .Body = {text.begin(), text.end()}};
}

// What stands between two texts that begin and end the whole; none for anything else.
std::optional<std::string> Between(std::string_view text, std::string_view begin, std::string_view end) {
    if (text.size() < begin.size() + end.size() || !text.starts_with(begin) || !text.ends_with(end))
        return std::nullopt;
    const std::string_view value = text.substr(begin.size(), text.size() - begin.size() - end.size());
    return value.find('\'') == value.npos ? std::optional(std::string(value)) : std::nullopt;
}

// The player proves by his key that something is his. What is kept is its hash; empty: he sent none.
std::string KeyHashOf(const HttpRequest& request) {
    const std::string key = HeaderOf(request.Headers, BlobRequests::OwnerHeader);
    return key.empty() ? "" : ToBase64(Sha256(key));
}

// Players read codes to each other: these letters look alike.
bool IsEasyToRead(int64_t number) {
    return Base64AquariumServerIdEncoder::Encode(number).find_first_of("IlO0") == std::string::npos;
}

// The GUID of the game in a blob's name; empty for a name that no game writes.
std::string GameIn(const std::string& container, const std::string& name) {
    if (container == BlobRequests::PublishedTanks && BlobRequests::IsPublishedTank(name))
        return std::string(BlobRequests::PublisherOf(name));
    if (container == BlobRequests::SupportCases && BlobRequests::IsSupportCase(name)) return name.substr(0, 36);
    if (container != BlobRequests::InvalidGames || name.size() < 75) return {};
    const size_t invalid = name.size() - 36;
    const bool isValid = name[invalid - 1] == ':' && BlobRequests::IsSupportCase(name.substr(0, invalid - 1)) &&
                         BlobRequests::IsSupportCase(name.substr(invalid) + ":1");
    return isValid ? name.substr(0, 36) : "";
}

} // namespace

// The connection to the network.
struct Backend::Daemon {
    struct Connection {
        std::string Address; // path and query, as they came
        HttpRequest Request = {};
        bool HasBegun = false, IsTooLong = false;
    };

    explicit Daemon(Backend& owner) : Owner(owner) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_port = htons(owner.settings_.Port);
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        Handle = MHD_start_daemon(MHD_USE_INTERNAL_POLLING_THREAD, owner.settings_.Port, nullptr, nullptr, &OnRequest,
                                  this, MHD_OPTION_SOCK_ADDR, &address, MHD_OPTION_URI_LOG_CALLBACK, &OnAddress,
                                  nullptr, MHD_OPTION_NOTIFY_COMPLETED, &OnCompleted, nullptr, MHD_OPTION_END);
        if (!Handle) throw IOException(fmt::format("port {} is taken", owner.settings_.Port));
    }
    ~Daemon() { MHD_stop_daemon(Handle); }

    static void* OnAddress(void*, const char* address, MHD_Connection*) { return new Connection{address}; }
    static void OnCompleted(void*, MHD_Connection*, void** connection, MHD_RequestTerminationCode) {
        delete static_cast<Connection*>(std::exchange(*connection, nullptr));
    }
    static MHD_Result OnHeader(void* self, MHD_ValueKind, const char* name, const char* value) {
        static_cast<HttpRequest*>(self)->Headers.emplace_back(name, value ? value : "");
        return MHD_YES;
    }
    static MHD_Result OnRequest(void* self, MHD_Connection* handle, const char*, const char* method, const char*,
                                const char* data, size_t* size, void** context) {
        auto& connection = *static_cast<Connection*>(*context);
        HttpRequest& request = connection.Request;
        if (!std::exchange(connection.HasBegun, true)) {
            request.Method = method;
            MHD_get_connection_values(handle, MHD_HEADER_KIND, &OnHeader, &request);
            request.ContentType = HeaderOf(request.Headers, "Content-Type");
            request.Url = "http://" + HeaderOf(request.Headers, "Host") + connection.Address;
            return MHD_YES;
        }
        if (*size > 0) {
            connection.IsTooLong = connection.IsTooLong || request.Body.size() + *size > BlobRequests::MostOfSave;
            if (!connection.IsTooLong) request.Body.insert(request.Body.end(), data, data + *size);
            *size = 0;
            return MHD_YES;
        }
        const HttpAnswer answer = connection.IsTooLong ? Say(413) : static_cast<Daemon*>(self)->Owner.Handle(request);
        MHD_Response* const response = MHD_create_response_from_buffer(
            answer.Body.size(), const_cast<uint8_t*>(answer.Body.data()), MHD_RESPMEM_MUST_COPY);
        for (const auto& [name, value] : answer.Headers) MHD_add_response_header(response, name.c_str(), value.c_str());
        const MHD_Result result = MHD_queue_response(handle, static_cast<unsigned>(answer.Status), response);
        MHD_destroy_response(response);
        return result;
    }

    Backend& Owner;
    MHD_Daemon* Handle = nullptr;
};

Backend::Backend(Settings settings) : settings_(std::move(settings)) {
    namespace fs = std::filesystem;
    fs::create_directories(settings_.Folder);
    const std::string host = fmt::format("localhost:{}", settings_.Port);
    // Nobody else may read the keys, not even for a moment.
    const auto write = [&](const std::string& path, Json::Object all) {
        for (Json::Member& member : all)
            if (member.Name == "blobs" || member.Name == "functions") member.Value = host;
        const std::string text = Json(std::move(all)).Text(), beside = path + ".new";
        SystemFiles().Write(beside, {});
        fs::permissions(beside, fs::perms::owner_read | fs::perms::owner_write);
        SystemFiles().Write(beside, {reinterpret_cast<const uint8_t*>(text.data()), text.size()});
        fs::rename(beside, path);
    };
    const bool isNew = !fs::exists(GameFile()) || !fs::exists(SupportFile());
    const std::string functionsKey = isNew ? ToBase64(RandomBytes(31)).substr(0, 42) : "";
    const bool hasMoved = !isNew && BackendSettings::Load(GameFile())->ServerFunctions != host; // to another port
    for (const std::string& path : {GameFile(), SupportFile()}) {
        if (isNew)
            write(path, {{"protocol", "http"},
                         {"account", Account},
                         {"blobs", host},
                         {"functions", host},
                         {"links", "kt7.localhost"},
                         {"storageKey", ToBase64(RandomBytes(64))},
                         {"functionsKey", functionsKey},
                         {"friends", Json::List{}}});
        if (hasMoved) {
            const Bytes known = SystemFiles().Read(path);
            write(path, *Json::Parse({reinterpret_cast<const char*>(known.data()), known.size()}).AsObject());
        }
    }
    game_ = BackendSettings::Load(GameFile());
    support_ = BackendSettings::Load(SupportFile());
    store_ = std::make_unique<BackendStore>(settings_.Folder + "/backend.sqlite");
    fs::permissions(settings_.Folder + "/backend.sqlite", fs::perms::owner_read | fs::perms::owner_write);
    if (settings_.Port != 0) daemon_ = std::make_unique<Daemon>(*this);
}
Backend::~Backend() { daemon_ = nullptr; }

HttpAnswer Backend::Handle(const HttpRequest& request) {
    const size_t begin = request.Url.find('/', 7);
    const std::string address = begin == request.Url.npos ? "/" : request.Url.substr(begin);
    const std::string path = address.substr(0, address.find('?'));
    HttpAnswer answer;
    try {
        const size_t slash = path.find('/', 1);
        if (path.starts_with("/api/"))
            answer = HandleFunction(request, path.substr(5));
        else if (path == "/")
            answer = HandleQuery(request, address.substr(std::min(path.size() + 1, address.size())));
        else
            answer =
                slash == path.npos ? Say(404) : HandleBlob(request, path.substr(1, slash - 1), path.substr(slash + 1));
    } catch (const ArgumentException&) { // a malformed address
        answer = Say(400);
    } catch (const std::exception& failure) {
        if (settings_.Say) settings_.Say("failed: "s + failure.what());
        answer = Say(500);
    }
    if (settings_.Say) settings_.Say(fmt::format("{} {} {}", request.Method, path, answer.Status));
    return answer;
}

// Blobs. Games may write all of them, but only support reads what was sent to it.

static std::string SignatureOf(const HttpRequest& request) {
    const std::string header = HeaderOf(request.Headers, "Authorization"), begin = "SharedKey "s + Account + ":";
    return header.starts_with(begin) ? header.substr(begin.size()) : "";
}

HttpAnswer Backend::HandleBlob(const HttpRequest& request, const std::string& container, const std::string& name) {
    const std::string text = BlobRequests::TextToSign(request, Account), signature = SignatureOf(request);
    const bool isSupport = support_->StorageKey.Fits(text, signature);
    if (!isSupport && !game_->StorageKey.Fits(text, signature)) return Say(403);
    const std::string game = GameIn(container, name);
    if (game.empty()) return Say(request.Method == "GET" ? 404 : 400);
    const int64_t now = settings_.Now ? settings_.Now() : SecondsNow();
    store_->DeleteOlder(BlobRequests::PublishedTanks, now - SecondsOnline);

    if (request.Method == "GET") {
        if (!isSupport && container != BlobRequests::PublishedTanks) return Say(403);
        const auto blob = store_->Get(container, name);
        if (!blob) return Say(404);
        const DateTime modified(DeviceClock::TicksAt1970 + blob->Modified * DeviceClock::TicksPerSecond);
        return {.Status = 200, .Headers = {{"Last-Modified", Instants::ToRfc1123(modified)}}, .Body = blob->Body};
    }

    const std::string keyHash = KeyHashOf(request);
    const auto owner = store_->OwnerOf(game);
    if (keyHash.empty() || (owner && *owner != keyHash)) return Say(403);
    if (request.Method == "DELETE") return Say(owner && store_->Delete(container, name) ? 202 : 404);
    if (request.Method != "PUT") return Say(405);
    if (request.Body.size() > BlobRequests::MostOfBlob(container)) return Say(413);
    const auto tags = BlobRequests::ParseAndSortQueryParameters(HeaderOf(request.Headers, "x-ms-tags"));
    const auto tag = [&tags](const char* which) {
        const auto found = tags.find(which);
        return found == tags.end() ? std::string() : found->second;
    };
    // By these others find a tank: no tag can say that it is another player's.
    if (!owner) store_->SetOwner(game, keyHash);
    if (container == BlobRequests::PublishedTanks) store_->TakeNumber(tag("serverId"), keyHash);
    store_->Put(container, name, game, request.Body, {name.substr(0, 10), tag("serverId"), tag("dev")}, now);
    return Say(201);
}

// Of all that can be asked, games know these three.
HttpAnswer Backend::HandleQuery(const HttpRequest& request, const std::string& query) {
    const std::string text = BlobRequests::TextToSign(request, Account), signature = SignatureOf(request);
    if (!support_->StorageKey.Fits(text, signature) && !game_->StorageKey.Fits(text, signature)) return Say(403);
    const auto parameters = BlobRequests::ParseAndSortQueryParameters(query);
    const auto where = parameters.find("where"), most = parameters.find("maxresults");
    if (request.Method != "GET" || where == parameters.end() || most == parameters.end()) return Say(400);
    const int count = std::clamp(std::atoi(most->second.c_str()), 1, 100);
    store_->DeleteOlder(BlobRequests::PublishedTanks, (settings_.Now ? settings_.Now() : SecondsNow()) - SecondsOnline);

    constexpr std::string_view Tanks = "' AND @container = 'publishedtanks'",
                               Released = "' AND @container = 'publishedtanks' AND \"dev\" = '0'";
    std::vector<std::string> names;
    if (const auto publisher = Between(where->second, "\"publisher\" = '", Released))
        names = store_->WithPublisher(*publisher, count);
    else if (const auto number = Between(where->second, "\"serverId\" = '", Tanks))
        names = store_->WithServerId(*number, count);
    else if (const auto least = Between(where->second, "\"random\" >= '", Released))
        names = store_->WithRandomFrom(*least, count);
    else
        return Say(400);
    std::string list = "\xEF\xBB\xBF<?xml version=\"1.0\" encoding=\"utf-8\"?><EnumerationResults><Blobs>";
    for (const std::string& name : names)
        list += "<Blob><Name>" + name + "</Name><ContainerName>publishedtanks</ContainerName></Blob>";
    return Say(200, list + "</Blobs><NextMarker /></EnumerationResults>");
}

// Functions

// One call of a function: what was asked, and what is answered beside it.
struct Backend::Call {
    const Json& Asked;
    const std::string KeyHash; // of the player; empty: he sent no key
    int64_t Result = 0;
    Json::Object More = {};

    std::string Text(const char* name) const {
        const Json* const value = Asked.Find(name);
        return value && value->AsText() ? *value->AsText() : std::string();
    }
};

namespace {
constexpr int64_t ErrorUnknown = -1, ErrorInvalidType = -2, ErrorInvalid = -4;
} // namespace

HttpAnswer Backend::HandleFunction(const HttpRequest& request, const std::string& route) {
    using Function = std::pair<std::string_view, void (Backend::*)(Call&)>;
    static constexpr Function functions[] = {
        {"getuniquenumber", &Backend::DrawNumber},  {"ratetank", &Backend::Rate},
        {"getratingtank", &Backend::TellRating},    {"tankpublishedadjustrating", &Backend::DeleteRatings},
        {"deleteuserdata", &Backend::DeletePlayer},
    };
    if (request.Body.size() > BlobRequests::MostOfFunction) return Say(413);
    const std::string text(request.Body.begin(), request.Body.end());
    if (request.Method != "POST" ||
        !game_->FunctionsKey.Fits(text, HeaderOf(request.Headers, BlobRequests::HashHeader)))
        return Say(403);
    const Json asked = Json::Parse(text);
    const Json::Object* const members = asked.AsObject();
    if (!members) return Say(400);
    const auto function = std::ranges::find(functions, route, &Function::first);
    if (function == std::end(functions)) return Say(404);
    Call call{asked, KeyHashOf(request)};
    (this->*function->second)(call);

    Json::Object answer = {{"Result", call.Result}};
    answer.insert(answer.end(), members->begin(), members->end());
    answer.insert(answer.end(), call.More.begin(), call.More.end());
    const std::string body = Json(std::move(answer)).CompactText();
    HttpAnswer said = Say(200, body);
    said.Headers = {{"Content-Type", "application/json"}, {BlobRequests::HashHeader, game_->FunctionsKey.Sign(body)}};
    return said;
}

void Backend::DrawNumber(Call& call) {
    const bool isKnown = call.Text("Type") == "Aqua";
    if (!isKnown) call.Result = ErrorInvalidType;
    call.More.push_back({"Number", isKnown ? store_->DrawNumber(call.KeyHash, &IsEasyToRead) : -1});
}

void Backend::Rate(Call& call) {
    const std::string tank = call.Text("TankServerIdentifier"), user = call.Text("UserIdentifier");
    const Json* const rating = call.Asked.Find("Rating");
    const bool isValid = rating && rating->AsWhole() && *rating->AsWhole() >= 0 && *rating->AsWhole() <= 5;
    if (isValid && !tank.empty() && !user.empty())
        store_->Rate(tank, user, *rating->AsWhole());
    else
        call.Result = ErrorInvalid;
}

void Backend::TellRating(Call& call) {
    const BackendStore::Rating rating = store_->RatingOf(call.Text("TankServerIdentifier"));
    call.More = {{"AverageRating", rating.Average},
                 {"MinRating", rating.Least},
                 {"MaxRating", rating.Most},
                 {"RatingCount", rating.Count}};
}

void Backend::DeleteRatings(Call& call) {
    call.More = {{"DeletedCount", store_->DeleteRatingsOf(call.Text("TankServerIdentifier"))}, {"NotDeletedCount", 0}};
}

// With what he has published and rated under all his games.
void Backend::DeletePlayer(Call& call) {
    const auto owner = store_->OwnerOf(call.Text("GameId"));
    if (owner && *owner != call.KeyHash) {
        call.Result = ErrorUnknown;
        return;
    }
    for (const std::string& game : store_->GamesOf(call.KeyHash))
        if (const auto guid = Guid::FromString(game))
            for (const std::string& name : {game, GUIDToBase85Mapping::GuidToBase85(*guid)})
                store_->DeleteRatingsBy(name);
    store_->DeleteAllOf(call.KeyHash);
}

} // namespace kt7
