#pragma once

#include "core/persistence/Bytes.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

struct sqlite3;

namespace kt7 {

// The backend's database. All functions throw an IOException if it fails.
class BackendStore {
public:
    struct Blob {
        Bytes Body;
        int64_t Modified = 0; // seconds since 1970
    };
    struct Tags {
        std::string Random, ServerId, Dev;
    };
    struct Rating {
        double Average = 0;
        int64_t Least = 0, Most = 0, Count = 0;
    };

    // Opens the database or creates it. Throws if another backend has opened it.
    explicit BackendStore(const std::string& path);
    ~BackendStore();

    void Put(const std::string& container, const std::string& name, const std::string& guid, const Bytes& body,
             const Tags& tags, int64_t now);
    std::optional<Blob> Get(const std::string& container, const std::string& name);
    bool Delete(const std::string& container, const std::string& name);
    void DeleteOlder(const std::string& container, int64_t time);

    // The following three search for published tanks and return at most `most` names.
    std::vector<std::string> WithPublisher(const std::string& guid, int most);
    // Finds the tanks with this number, but only those of the player who owns the number.
    std::vector<std::string> WithServerId(const std::string& number, int most);
    std::vector<std::string> WithRandomFrom(const std::string& least, int most);

    // OwnerOf and OwnerOfNumber return the hash of the key that owns a game or a tank's number; none if nobody does.
    std::optional<std::string> OwnerOf(const std::string& guid);
    std::optional<std::string> OwnerOfNumber(const std::string& number);
    void SetOwner(const std::string& guid, const std::string& keyHash);
    void DeleteAllOf(const std::string& keyHash); // all blobs of the games that this key owns
    std::vector<std::string> GamesOf(const std::string& keyHash);

    // Returns a new number that `isGood` accepts. It belongs to the given key, or, without one, to the first key for
    // which TakeNumber is called.
    int64_t DrawNumber(const std::string& keyHashOrNone, bool (*isGood)(int64_t));
    void TakeNumber(const std::string& number, const std::string& keyHash);
    void Rate(const std::string& tank, const std::string& user, int64_t rating);
    Rating RatingOf(const std::string& tank);
    int64_t DeleteRatingsOf(const std::string& tank);
    void DeleteRatingsBy(const std::string& user);

private:
    class Query;

    void Execute(const char* statements);

    sqlite3* database_ = nullptr;
};

} // namespace kt7
