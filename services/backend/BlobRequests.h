#pragma once

#include "core/persistence/Bytes.h"
#include "services/backend/IHttp.h"

#include <map>
#include <string>
#include <string_view>

namespace kt7 {

// The blob storage's side of requests, as game and backend agree on it.
namespace BlobRequests {

inline constexpr const char* Version = "2020-04-08";
inline constexpr const char* PublishedTanks = "publishedtanks";
inline constexpr const char* SupportCases = "supportcase";
inline constexpr const char* InvalidGames = "invalidgames";
// The hash of the functions service, and the key by which a player proves that something is his.
inline constexpr const char* HashHeader = "x-qv-hash";
inline constexpr const char* OwnerHeader = "x-qv-owner";
// What game and backend take at most, in bytes.
inline constexpr size_t MostOfFunction = 64 << 10, MostOfTank = 16 << 20, MostOfSave = 64 << 20;
size_t MostOfBlob(std::string_view container);

// Every character outside A to Z, a to z, 0 to 9, "-", ".", "_" and "~" becomes %XX.
std::string Escape(std::string_view text);
std::string Unescape(std::string_view text);
// "a=b&c=d". Throws for a part without a sign. A name that comes twice has both values, with a comma.
std::map<std::string, std::string> ParseAndSortQueryParameters(std::string_view query);
std::string Tags(const std::vector<std::pair<std::string, std::string>>& tags);

// What the shared key signs. The path and query are those that are sent; of the headers those with "x-ms-" count, and
// of the body its length.
std::string TextToSign(const HttpRequest& request, size_t bodyLength, std::string_view account);
inline std::string TextToSign(const HttpRequest& request, std::string_view account) {
    return TextToSign(request, request.Body.size(), account);
}

// Names of blobs, in the only form in which they are written: ten digits, GUID and digits, or GUID and digits.
bool IsPublishedTank(std::string_view name);
std::string_view PublisherOf(std::string_view publishedTank); // the GUID in its name
bool IsSupportCase(std::string_view name);

} // namespace BlobRequests

} // namespace kt7
