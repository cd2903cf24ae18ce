#pragma once

#include "core/persistence/Bytes.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

struct sqlite3;

namespace kt7 {

// What the backend keeps, in one database. Values are always bound, never part of a statement.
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

    // Throws when another backend has it open.
    explicit BackendStore(const std::string& path);
    ~BackendStore();

    void Put(const std::string& container, const std::string& name, const std::string& guid, const Bytes& body,
             const Tags& tags, int64_t now);
    std::optional<Blob> Get(const std::string& container, const std::string& name);
    bool Delete(const std::string& container, const std::string& name);
    void DeleteOlder(const std::string& container, int64_t time);

    // Names of published tanks.
    std::vector<std::string> WithPublisher(const std::string& guid, int most);
    std::vector<std::string> WithServerId(const std::string& number, int most); // only of the number's owner
    std::vector<std::string> WithRandomFrom(const std::string& least, int most);

    // The key under which something was first sent for a game or one of its tanks' numbers; none: nothing was.
    std::optional<std::string> OwnerOf(const std::string& guid);
    std::optional<std::string> OwnerOfNumber(const std::string& number);
    void SetOwner(const std::string& guid, const std::string& keyHash);
    void DeleteAllOf(const std::string& keyHash); // under all its games
    std::vector<std::string> GamesOf(const std::string& keyHash);

    // Never the same number, and only one that `isGood`. It belongs to the key, if there is one; any other to the
    // first who takes it.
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
