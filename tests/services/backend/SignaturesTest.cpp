/*
 * Checks three text formats that the backend code has to keep exactly: the signature of storage
 * requests, the names of blobs and the codes in links. Each test passes fixed input straight to
 * the functions, so it needs neither a game nor a network. For signatures, a request first becomes
 * a text, which the key then signs.
 */
#include "core/results/Failures.h"
#include "services/backend/BlobRequests.h"
#include "services/backend/DeepLinkManager.h"
#include "services/backend/MaskedKey.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

// Returns the bytes 0 to 63 in order. The first one is zero, so the key has to travel as a
// std::string with its length, never as a C string.
std::string Bytes64() {
    std::string bytes;
    for (char i = 0; i < 64; ++i) bytes += i;
    return bytes;
}

// The expected values were computed independently, since other backends must accept these signatures.
TEST(Signatures, AreThoseOfTheBlobStorage) {
    const MaskedKey key(Bytes64());
    // The x-ms headers are deliberately out of alphabetical order, one is in capitals and another
    // header has a different prefix. The fixed signature only comes out if TextToSign brings them
    // into the form that the storage expects.
    HttpRequest upload{.Method = "PUT",
                       .Url = "https://kt7.example.com/publishedtanks/"
                              "0000000001:8c41a0fe-0d2b-4c6e-9f3a-5b7d1e2f4a60:5",
                       .Headers = {{"x-ms-version", "2020-04-08"},
                                   {"x-ms-blob-type", "BlockBlob"},
                                   {"x-ms-tags", "random=0000000001&publisher=a"},
                                   {"X-MS-Date", "Sat, 10 May 2025 12:00:00 GMT"},
                                   {"x-qv-owner", "never signed"}},
                       .Body = {1, 2, 3},
                       .ContentType = "application/octet-stream"};
    const std::string signature = key.Sign(BlobRequests::TextToSign(upload, "kt7"));
    EXPECT_EQ(signature, "IZV1cg6T04TEGnU4Cnblgh1zT7OyYAviNfLqJ8jMOXE=");
    // The body grows from three bytes to four. The old signature must stop fitting, so the text to
    // sign has to depend on the body.
    upload.Body.push_back(4);
    EXPECT_FALSE(key.Fits(BlobRequests::TextToSign(upload, "kt7"), signature));

    // The condition contains quotes, spaces and an equals sign. Escape keeps it a single query
    // value.
    const HttpRequest query{
        .Url = "https://kt7.example.com/?comp=blobs&maxresults=1&where=" + BlobRequests::Escape("\"serverId\" = '7'"),
        .Headers = {{"x-ms-date", "Sat, 10 May 2025 12:00:00 GMT"}, {"x-ms-version", "2020-04-08"}}};
    EXPECT_EQ(key.Sign(BlobRequests::TextToSign(query, "kt7")), "5KVDhejxnBsQoksSXMv+CSSu3EQZCctpNfC1eGU7H+M=");
}

TEST(Names, OfBlobsHaveOneForm) {
    const std::string guid = "8c41a0fe-0d2b-4c6e-9f3a-5b7d1e2f4a60";
    EXPECT_TRUE(BlobRequests::IsPublishedTank("0123456789:" + guid + ":5"));
    // Each name breaks one rule: the last number is missing, the first has three digits in place
    // of ten, a path follows, the last number is empty, or the form is entirely different.
    for (const std::string& name : {"0123456789:" + guid, "123:" + guid + ":5", "0123456789:" + guid + ":5/..",
                                    "0123456789:" + guid + ":", std::string("../secret")})
        EXPECT_FALSE(BlobRequests::IsPublishedTank(name)) << name;
    EXPECT_TRUE(BlobRequests::IsSupportCase(guid + ":12"));
    // A question mark would start the query if the name were put into a URL.
    EXPECT_FALSE(BlobRequests::IsSupportCase(guid + ":12?"));
}

TEST(Links, HoldTheCodeOfATank) {
    // Scheme and host don't matter, and a query or fragment is cut off. The folder name is
    // case-sensitive, and a trailing slash, a quote or a code of three characters gives an empty
    // result.
    for (const auto& [url, code] : std::initializer_list<std::pair<const char*, const char*>>{
             {"https://example.com/kt7tanks/AbC1", "AbC1"},
             {"other://host/kt7tanks/AbC1?from=mail#top", "AbC1"},
             {"https://example.com/kt7tanks/AbC1/", ""},
             {"https://example.com/KT7TANKS/AbC1", ""},
             {"https://example.com/kt7tanks/A'C1", ""},
             {"https://example.com/kt7tanks/AbC", ""},
             {"https://example.com", ""},
             {"no link", ""},
         })
        EXPECT_EQ(DeepLinkManager::GetTankIdFromUrl(url), code) << url;
}

} // namespace
} // namespace kt7
