#pragma once

#include "core/persistence/Bytes.h"
#include "services/backend/IHttp.h"

#include <map>
#include <string>
#include <string_view>

namespace kt7 {

// The format of requests to the blob storage, for both the game and the server.
namespace BlobRequests {

inline constexpr const char* Version = "2020-04-08";
inline constexpr const char* PublishedTanks = "publishedtanks";
inline constexpr const char* SupportCases = "supportcase";
inline constexpr const char* InvalidGames = "invalidgames";
// HTTP headers. HashHeader: the signature of a call to a server function, or of its answer. OwnerHeader: the key that
// proves that a game belongs to the player.
inline constexpr const char* HashHeader = "x-qv-hash";
inline constexpr const char* OwnerHeader = "x-qv-owner";
// Greatest sizes in bytes that game and server accept.
inline constexpr size_t MostOfFunction = 64 << 10, MostOfTank = 16 << 20, MostOfSave = 64 << 20;
size_t MostOfBlob(std::string_view container);

// Percent-encoding: Escape replaces all characters except A-Z, a-z, 0-9 and "-._~" by %XX. Unescape throws an
// ArgumentException if a % isn't followed by two hexadecimal digits.
std::string Escape(std::string_view text);
std::string Unescape(std::string_view text);
// Parses "a=b&c=d". If a name occurs twice, its values are joined by a comma. Throws if a part has no "=".
std::map<std::string, std::string> ParseAndSortQueryParameters(std::string_view query);
std::string Tags(const std::vector<std::pair<std::string, std::string>>& tags);

// Returns the text that is signed with the storage key: method, path, the decoded and sorted parameters of the query,
// all "x-ms-" headers, and the length and type of the body.
std::string TextToSign(const HttpRequest& request, size_t bodyLength, std::string_view account);
inline std::string TextToSign(const HttpRequest& request, std::string_view account) {
    return TextToSign(request, request.Body.size(), account);
}

// Check names of blobs. Published tanks: "RANDOM:GUID:ID" with ten digits for RANDOM. Support cases: "GUID:CASE". ID
// and CASE are numbers, GUIDs are in lower case.
bool IsPublishedTank(std::string_view name);
std::string_view PublisherOf(std::string_view publishedTank); // returns the GUID in the name, which must be valid
bool IsSupportCase(std::string_view name);

} // namespace BlobRequests

} // namespace kt7
