/*
 * Builds and checks the texts that requests to the blob storage consist of: escaped values, tags,
 * names of blobs and the text to be signed. TextToSign splits the URL with PathOf, decodes the
 * query with ParseAndSortQueryParameters, and gets the order of headers and parameters from
 * std::map. Nothing here keeps state. The checks of names work by fixed positions, so test a name
 * with IsPublishedTank before using its publisher.
 */
#include "services/backend/BlobRequests.h"

#include "core/results/Failures.h"
#include "core/values/Guid.h"

#include <algorithm>
#include <cctype>
#include <fmt/core.h>

namespace kt7::BlobRequests {
namespace {

constexpr std::string_view Unreserved = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";

// Leading zeros are accepted. Twenty digits suffice for each unsigned 64-bit number, but such a
// text can also be too great for one.
bool IsNumber(std::string_view text) {
    return !text.empty() && text.size() <= 20 && text.find_first_not_of("0123456789") == text.npos;
}
// Whether the text is a GUID in lower case, as the names of blobs contain it.
bool IsGuid(std::string_view text) {
    // Comparing with the printed form leaves one valid spelling for each GUID.
    const auto guid = Guid::FromString(text);
    return guid && guid->ToString() == text;
}

// Returns "/path?query" of a URL.
std::string_view PathOf(std::string_view url) {
    const size_t scheme = url.find("://"), begin = url.find_first_of("/?", scheme == url.npos ? 0 : scheme + 3);
    return begin == url.npos ? "" : url.substr(begin);
}

} // namespace

size_t MostOfBlob(std::string_view container) { return container == PublishedTanks ? MostOfTank : MostOfSave; }

std::string Escape(std::string_view text) {
    std::string escaped;
    for (const char character : text)
        if (Unreserved.find(character) != Unreserved.npos)
            escaped += character;
        else
            escaped += fmt::format("%{:02X}", static_cast<uint8_t>(character));
    return escaped;
}

std::string Unescape(std::string_view text) {
    const auto digit = [](unsigned char c) {
        const size_t value = std::string_view("0123456789abcdef").find(static_cast<char>(std::tolower(c)));
        if (value > 15) throw ArgumentException("a malformed address");
        return static_cast<int>(value);
    };
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] != '%') {
            plain += text[i];
            continue;
        }
        // Both digits must exist: "%4" fails since 0 + 2 >= 2, while "%41" gives 4 * 16 + 1 = 65,
        // an "A".
        if (i + 2 >= text.size()) throw ArgumentException("a malformed address");
        plain += static_cast<char>(digit(text[i + 1]) * 16 + digit(text[i + 2]));
        i += 2;
    }
    return plain;
}

std::map<std::string, std::string> ParseAndSortQueryParameters(std::string_view query) {
    std::map<std::string, std::string> parameters;
    while (!query.empty()) {
        const std::string_view part = query.substr(0, query.find('&'));
        // The last part has no "&" behind it, so its size plus one would exceed the rest: for
        // "c=d" that is 4 of 3 characters.
        query.remove_prefix(std::min(part.size() + 1, query.size()));
        const size_t equals = part.find('=');
        if (equals == part.npos) throw ArgumentException("a parameter without a value");
        const std::string value = Unescape(part.substr(equals + 1));
        const auto [known, isNew] = parameters.try_emplace(Unescape(part.substr(0, equals)), value);
        if (!isNew) known->second += "," + value;
    }
    return parameters;
}

std::string Tags(const std::vector<std::pair<std::string, std::string>>& tags) {
    std::string text;
    for (const auto& [name, value] : tags) text += (text.empty() ? "" : "&") + Escape(name) + "=" + Escape(value);
    return text;
}

std::string TextToSign(const HttpRequest& request, size_t bodyLength, std::string_view account) {
    const std::string length = bodyLength == 0 ? "" : std::to_string(bodyLength);
    // Each line break ends the field of a standard header, even if the field is empty. One too
    // many or too few makes the signature wrong.
    std::string text = request.Method + "\n\n\n" + length + "\n\n" + request.ContentType + "\n\n\n\n\n\n\n";
    std::map<std::string, std::string> headers;
    for (const auto& [name, value] : request.Headers) {
        std::string key = name;
        std::ranges::transform(key, key.begin(), [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
        if (key.starts_with("x-ms-")) headers[key] = value;
    }
    for (const auto& [name, value] : headers) text += name + ":" + value + "\n";

    const std::string_view address = PathOf(request.Url);
    const std::string_view path = address.substr(0, address.find('?'));
    text += "/" + std::string(account) + (path.empty() ? "/" : std::string(path));
    if (path.size() < address.size())
        for (const auto& [name, value] : ParseAndSortQueryParameters(address.substr(path.size() + 1)))
            text += "\n" + name + ":" + value;
    return text;
}

bool IsPublishedTank(std::string_view name) {
    // Ten digits, a colon, 36 characters of the GUID and a colon make 48, so a longer name has an
    // ID. The size must be tested first because the other tests rely on these positions.
    return name.size() > 48 && IsNumber(name.substr(0, 10)) && name[10] == ':' && IsGuid(PublisherOf(name)) &&
           name[47] == ':' && IsNumber(name.substr(48));
}
std::string_view PublisherOf(std::string_view publishedTank) { return publishedTank.substr(11, 36); }
bool IsSupportCase(std::string_view name) {
    return name.size() > 37 && IsGuid(name.substr(0, 36)) && name[36] == ':' && IsNumber(name.substr(37));
}

} // namespace kt7::BlobRequests
