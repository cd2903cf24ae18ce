#include "services/backend/BackendClient.h"

#include "core/analytics/IAnalyticsManager.h"
#include "core/dates/DeviceClock.h"
#include "core/dates/Instants.h"
#include "core/managers/IInjectionManager.h"
#include "core/results/Failures.h"
#include "services/backend/BlobRequests.h"

#include <algorithm>
#include <chrono>
#include <fmt/core.h>
#include <pugixml.hpp>

namespace kt7 {

using platform::Json;

namespace {

constexpr size_t MostOfNames = 1 << 20;

// Returns the date for a request's header, by the system clock: the time in the game may differ from it.
std::string DateNow() {
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    const int64_t seconds = std::chrono::duration_cast<std::chrono::seconds>(now).count();
    return Instants::ToRfc1123(DateTime(DeviceClock::TicksAt1970 + seconds * DeviceClock::TicksPerSecond));
}

std::string PathOfBlob(const std::string& container, const std::string& name) { return "/" + container + "/" + name; }

} // namespace

BackendClient::BackendClient(const IInjectionManager& managers, std::shared_ptr<const BackendSettings> settings,
                             std::shared_ptr<IHttp> http)
    : managers_(managers), settings_(std::move(settings)), http_(std::move(http)) {}
BackendClient::~BackendClient() = default;

HttpRequest BackendClient::BlobRequest(const std::string& method, const std::string& path, Bytes body,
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

void BackendClient::Put(const std::string& container, const std::string& name, Bytes body, const std::string& tags,
                        const std::string& ownerKey, const Action<HttpAnswer>& onAnswer) {
    http_->Send(BlobRequest("PUT", PathOfBlob(container, name), std::move(body), tags, ownerKey), onAnswer);
}
void BackendClient::Get(const std::string& container, const std::string& name, size_t mostBytes,
                        const Action<HttpAnswer>& onAnswer) {
    HttpRequest request = BlobRequest("GET", PathOfBlob(container, name));
    request.MostBytes = mostBytes;
    http_->Send(std::move(request), onAnswer);
}
void BackendClient::Delete(const std::string& container, const std::string& name, const std::string& ownerKey,
                           const Action<HttpAnswer>& onAnswer) {
    http_->Send(BlobRequest("DELETE", PathOfBlob(container, name), {}, {}, ownerKey), onAnswer);
}

void BackendClient::FindTanks(const std::string& filter, int most, const Action<Names>& onFound) {
    HttpRequest request =
        BlobRequest("GET", fmt::format("/?comp=blobs&maxresults={}&where={}", most, BlobRequests::Escape(filter)));
    request.MostBytes = MostOfNames;
    http_->Send(std::move(request), Fn(this, [most, onFound](const HttpAnswer& answer) {
                    Names found{.Error = answer.Error};
                    pugi::xml_document document;
                    if (answer.IsSuccess() && !document.load_buffer(answer.Body.data(), answer.Body.size()))
                        found.Error = "the answer is no list";
                    if (found.Error.empty())
                        for (const pugi::xpath_node& name : document.select_nodes("//Blob/Name"))
                            if (const std::string text = name.node().text().get();
                                BlobRequests::IsPublishedTank(text) && found.All.size() < static_cast<size_t>(most))
                                found.All.push_back(text);
                    onFound(found);
                }));
}

int64_t BackendClient::FunctionAnswer::Number(const char* name) const {
    const Json* const value = Record.Find(name);
    return value && value->AsWhole() ? *value->AsWhole() : 0;
}

void BackendClient::Call(const char* function, const Json::Object& request, const std::string& ownerKey,
                         const Action<FunctionAnswer>& onAnswer) {
    const std::string text = Json(request).CompactText();
    HttpRequest sent{.Method = "POST",
                     .Url = settings_->FunctionAddress(function),
                     .Headers = {{BlobRequests::HashHeader, settings_->FunctionsKey.Sign(text)}},
                     .Body = {text.begin(), text.end()},
                     .ContentType = "application/json"};
    if (!ownerKey.empty()) sent.Headers.emplace_back(BlobRequests::OwnerHeader, ownerKey);
    http_->Send(std::move(sent),
                Fn(this, [this, request, onAnswer](const HttpAnswer& received) { onAnswer(Read(request, received)); }));
}

// Checks and reads a function's answer: the server must return the arguments of the request with the result, and sign
// both.
BackendClient::FunctionAnswer BackendClient::Read(const Json::Object& request, const HttpAnswer& received) const {
    const auto failed = [](Endings ending, ResultException failure) {
        return FunctionAnswer{ending, Json(Json::Object{{"Result", -1}}), std::move(failure)};
    };
    if (!received.IsSuccess())
        return failed(Endings::External, ResultException(received.Error, ErrorUseCases::CloudOperations));
    FunctionAnswer answer;
    try {
        answer.Record = Json::Parse(received.Text());
        if (!answer.Record.AsObject()) throw InvalidPersistedDataException("the answer is no record");
    } catch (...) {
        if (auto* const analytics = managers_.Get<IAnalyticsManager>())
            analytics->ReportException(std::current_exception());
        return failed(Endings::InvalidOutput, ResultException::Caught(ErrorUseCases::CloudOperations));
    }
    const bool corresponds = std::ranges::all_of(request, [&answer](const Json::Member& member) {
        const Json* const same = answer.Record.Find(member.Name);
        return same && *same == member.Value;
    });
    if (!corresponds)
        answer.Ending = Endings::WrongRecord;
    else if (!settings_->FunctionsKey.Fits(received.Text(), HeaderOf(received.Headers, BlobRequests::HashHeader)))
        answer.Ending = Endings::Hash;
    else if (answer.Number("Result") != 0)
        answer.Ending = Endings::Refused;
    return answer;
}

} // namespace kt7
