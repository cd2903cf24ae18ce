/*
 * Keeps blobs, owners of games and tank numbers, and ratings in one SQLite database. Every
 * operation builds a short-lived Query, which prepares a statement, binds its values and finalizes
 * it when it goes out of scope. Each blob is split over two tables that share an id: its
 * description in `blobs`, its contents in `bodies`. Put writes both in one transaction, while
 * deletions touch only `blobs` and leave the contents to a trigger. Owners are stored as key
 * hashes, and the search by number joins them to leave out tanks of other players.
 */
#include "server/BackendStore.h"

#include "core/results/Failures.h"

#include <sqlite3.h>

namespace kt7 {

// A prepared statement. Throws an IOException for every error.
class BackendStore::Query {
public:
    // Binds the values to the question marks in the order given, so their order must match the
    // statement's text.
    template <class... T>
    Query(sqlite3* database, const char* text, const T&... values) : database_(database) {
        Check(sqlite3_prepare_v2(database, text, -1, &statement_, nullptr));
        (Bind(values), ...);
    }
    ~Query() { sqlite3_finalize(statement_); }

    // Steps to the next row and returns whether there is one. A statement that changes data does
    // its work here too, which is why Run steps until no row is left.
    bool Next() {
        const int code = sqlite3_step(statement_);
        if (code != SQLITE_ROW && code != SQLITE_DONE) Check(code);
        return code == SQLITE_ROW;
    }
    void Run() {
        while (Next()) {
        }
    }
    // A NULL column gives a null pointer and a length of 0, and so an empty string. The length is
    // asked for after the text, since fetching the text may convert the value.
    std::string Text(int column) const {
        const auto* const text = reinterpret_cast<const char*>(sqlite3_column_text(statement_, column));
        return {text ? text : "", static_cast<size_t>(sqlite3_column_bytes(statement_, column))};
    }
    int64_t Whole(int column) const { return sqlite3_column_int64(statement_, column); }
    double Number(int column) const { return sqlite3_column_double(statement_, column); }
    Bytes Blob(int column) const {
        const auto* const data = static_cast<const uint8_t*>(sqlite3_column_blob(statement_, column));
        return {data, data + sqlite3_column_bytes(statement_, column)};
    }

private:
    // The message is that of the connection's latest failure, so it must be read before any other
    // call on the database.
    void Check(int code) const {
        if (code != SQLITE_OK) throw IOException(sqlite3_errmsg(database_));
    }
    void Bind(const std::string& text) {
        // SQLITE_TRANSIENT makes SQLite copy the value, so a temporary such as the result of
        // std::to_string may be gone before the statement runs.
        Check(sqlite3_bind_text(statement_, ++bound_, text.data(), static_cast<int>(text.size()), SQLITE_TRANSIENT));
    }
    void Bind(int64_t number) { Check(sqlite3_bind_int64(statement_, ++bound_, number)); }
    void Bind(int number) { Bind(int64_t{number}); }
    void Bind(const Bytes& bytes) {
        Check(sqlite3_bind_blob(statement_, ++bound_, bytes.data(), static_cast<int>(bytes.size()), SQLITE_TRANSIENT));
    }

    sqlite3* const database_;
    sqlite3_stmt* statement_ = nullptr;
    // Index of the last bound parameter. SQLite counts parameters from 1, hence the increment
    // before each use.
    int bound_ = 0;
};

// The blobs' contents are in a table of their own, so that searches don't have to read them.
static constexpr const char* Tables = R"(
CREATE TABLE IF NOT EXISTS blobs (id INTEGER PRIMARY KEY, container TEXT, name TEXT, guid TEXT, random TEXT,
    serverId TEXT, dev TEXT, modified INTEGER, UNIQUE (container, name));
CREATE TABLE IF NOT EXISTS bodies (id INTEGER PRIMARY KEY, body BLOB);
CREATE TRIGGER IF NOT EXISTS bodiesGo AFTER DELETE ON blobs BEGIN DELETE FROM bodies WHERE id = OLD.id; END;
CREATE INDEX IF NOT EXISTS blobsByTime ON blobs (container, modified);
CREATE INDEX IF NOT EXISTS blobsByGame ON blobs (guid, container, name);
CREATE INDEX IF NOT EXISTS blobsByNumber ON blobs (serverId, modified);
CREATE INDEX IF NOT EXISTS blobsByChance ON blobs (container, dev, random);
CREATE TABLE IF NOT EXISTS owners (guid TEXT PRIMARY KEY, keyHash TEXT);
CREATE INDEX IF NOT EXISTS ownersByKey ON owners (keyHash);
CREATE TABLE IF NOT EXISTS numbers (number INTEGER PRIMARY KEY);
CREATE TABLE IF NOT EXISTS numberOwners (serverId TEXT PRIMARY KEY, numberKey TEXT);
CREATE TABLE IF NOT EXISTS ratings (tank TEXT, user TEXT, rating INTEGER, PRIMARY KEY (tank, user));
CREATE INDEX IF NOT EXISTS ratingsByUser ON ratings (user);
)";

BackendStore::BackendStore(const std::string& path) {
    try {
        if (sqlite3_open(path.c_str(), &database_) != SQLITE_OK) throw IOException("can't open " + path);
        // The journal mode can't change inside a transaction, so it is set before BEGIN. In
        // exclusive locking mode the lock outlasts the COMMIT below and is held until the
        // connection closes, which keeps a second backend out.
        Execute("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; BEGIN EXCLUSIVE");
        // Converts databases of the first version, which had the contents in the table of blobs.
        const bool isFirst = Query(database_, "SELECT 1 FROM pragma_table_info('blobs') WHERE name = 'body'").Next();
        // Moves the old table out of the way. Otherwise IF NOT EXISTS would find a table called
        // `blobs` and keep its old columns.
        if (isFirst) Execute("ALTER TABLE blobs RENAME TO firstBlobs");
        Execute(Tables);
        // Both copies take the old rowid as their id, so each body still belongs to its blob.
        if (isFirst)
            Execute("INSERT INTO blobs SELECT rowid, container, name, guid, random, serverId, dev, modified FROM "
                    "firstBlobs; INSERT INTO bodies SELECT rowid, body FROM firstBlobs; DROP TABLE firstBlobs");
        // Conversion and creation take effect together; if a step fails, the old tables remain as
        // they were.
        Execute("COMMIT");
    } catch (...) {
        // The destructor doesn't run when the constructor throws, so the connection is closed
        // here. That also rolls back the open transaction.
        sqlite3_close(database_);
        throw;
    }
}
BackendStore::~BackendStore() { sqlite3_close(database_); }

void BackendStore::Execute(const char* statements) {
    if (sqlite3_exec(database_, statements, nullptr, nullptr, nullptr) != SQLITE_OK)
        throw IOException(sqlite3_errmsg(database_));
}

// Adds a blob or overwrites the one with the same container and name. An overwritten blob keeps
// its id and its `guid`; only the tags, the time and the body change. Must not be called inside
// another transaction, as SQLite doesn't nest BEGIN.
void BackendStore::Put(const std::string& container, const std::string& name, const std::string& guid,
                       const Bytes& body, const Tags& tags, int64_t now) {
    Execute("BEGIN");
    try {
        Query(database_,
              "INSERT INTO blobs (container, name, guid, random, serverId, dev, modified) VALUES (?, ?, ?, ?, ?, ?, ?) "
              "ON CONFLICT (container, name) DO UPDATE SET random = excluded.random, serverId = excluded.serverId, dev "
              "= excluded.dev, modified = excluded.modified",
              container, name, guid, tags.Random, tags.ServerId, tags.Dev, now)
            .Run();
        // Looks up the id that the first statement created or kept. If the blob has id 7, row 7 of
        // `bodies` is added or replaced, so no old body is left behind.
        Query(database_, "INSERT OR REPLACE INTO bodies SELECT id, ? FROM blobs WHERE container = ? AND name = ?", body,
              container, name)
            .Run();
        Execute("COMMIT");
    } catch (...) {
        // Doesn't use Execute, which could throw here and hide the failure that led to the
        // rollback.
        sqlite3_exec(database_, "ROLLBACK", nullptr, nullptr, nullptr);
        throw;
    }
}
std::optional<BackendStore::Blob> BackendStore::Get(const std::string& container, const std::string& name) {
    Query query(database_, "SELECT body, modified FROM blobs JOIN bodies USING (id) WHERE container = ? AND name = ?",
                container, name);
    // A blob with an empty body is still found: it gives a Blob without bytes, not none.
    if (!query.Next()) return std::nullopt;
    return Blob{query.Blob(0), query.Whole(1)};
}
bool BackendStore::Delete(const std::string& container, const std::string& name) {
    Query(database_, "DELETE FROM blobs WHERE container = ? AND name = ?", container, name).Run();
    // Counts only rows of `blobs`, not the body that the trigger removes.
    return sqlite3_changes(database_) > 0;
}
void BackendStore::DeleteOlder(const std::string& container, int64_t time) {
    // A blob modified exactly at `time` stays.
    Query(database_, "DELETE FROM blobs WHERE container = ? AND modified < ?", container, time).Run();
}

// A template because Query is private to BackendStore and can't be named here; the members pass it
// as the argument. The braces at the calls construct the parameter in place. A copied Query would
// finalize the same statement twice.
template <class TQuery>
static std::vector<std::string> TextsOf(TQuery query) {
    std::vector<std::string> texts;
    while (query.Next()) texts.push_back(query.Text(0));
    return texts;
}
std::vector<std::string> BackendStore::WithPublisher(const std::string& guid, int most) {
    return TextsOf<Query>({database_,
                           "SELECT name FROM blobs WHERE guid = ? AND container = 'publishedtanks' AND dev = '0' ORDER "
                           "BY name LIMIT ?",
                           guid, most});
}
// A tank counts only if the key that owns its game also owns the number. If key A owns number 12,
// a tank with number 12 from a game of key B is left out. A number without an owner finds nothing.
std::vector<std::string> BackendStore::WithServerId(const std::string& number, int most) {
    return TextsOf<Query>({database_,
                           "SELECT name FROM blobs JOIN owners USING (guid) JOIN numberOwners USING (serverId) WHERE "
                           "container = 'publishedtanks' AND serverId = ? AND keyHash = numberKey ORDER BY modified "
                           "DESC LIMIT ?",
                           number, most});
}
// Returns tanks whose random value is at least `least`. While there are few tanks, a search would often start above the
// highest value: then the tank with the highest value is returned.
std::vector<std::string> BackendStore::WithRandomFrom(const std::string& least, int most) {
    // The column is text, so values are compared character by character: "0.5" is above "0.10".
    const auto names = TextsOf<Query>({database_,
                                       "SELECT name FROM blobs WHERE container = 'publishedtanks' AND dev = '0' AND "
                                       "random >= ? ORDER BY random LIMIT ?",
                                       least, most});
    if (!names.empty()) return names;
    // With tanks at "0.2" and "0.7", a search from "0.9" finds nothing above and gets the one at
    // "0.7". The result is empty only if no tank qualifies at all.
    return TextsOf<Query>({database_,
                           "SELECT name FROM blobs WHERE container = 'publishedtanks' AND dev = '0' ORDER BY random "
                           "DESC LIMIT 1"});
}

std::optional<std::string> BackendStore::OwnerOf(const std::string& guid) {
    Query query(database_, "SELECT keyHash FROM owners WHERE guid = ?", guid);
    return query.Next() ? std::optional(query.Text(0)) : std::nullopt;
}
std::optional<std::string> BackendStore::OwnerOfNumber(const std::string& number) {
    Query query(database_, "SELECT numberKey FROM numberOwners WHERE serverId = ?", number);
    return query.Next() ? std::optional(query.Text(0)) : std::nullopt;
}
// Throws if the game already has an owner, because `guid` is the primary key. An owner is thus
// never replaced; ask OwnerOf first.
void BackendStore::SetOwner(const std::string& guid, const std::string& keyHash) {
    Query(database_, "INSERT INTO owners VALUES (?, ?)", guid, keyHash).Run();
}
std::vector<std::string> BackendStore::GamesOf(const std::string& keyHash) {
    return TextsOf<Query>({database_, "SELECT guid FROM owners WHERE keyHash = ?", keyHash});
}
// Deletes what is stored under the games of this key, but keeps their owner, so that nobody else can take the games
// over.
void BackendStore::DeleteAllOf(const std::string& keyHash) {
    Query(database_, "DELETE FROM blobs WHERE guid IN (SELECT guid FROM owners WHERE keyHash = ?)", keyHash).Run();
}

// Starts above the highest number drawn so far, or at 0 if there is none. If 6 was the last,
// `isGood` rejects 7 and 8 already has an owner, 9 is drawn. The search ends only when `isGood`
// accepts a number, so it must not reject all that follow.
int64_t BackendStore::DrawNumber(const std::string& keyHashOrNone, bool (*isGood)(int64_t)) {
    Query last(database_, "SELECT COALESCE(MAX(number), -1) FROM numbers");
    last.Next();
    int64_t number = last.Whole(0);
    do ++number;
    while (!isGood(number) || OwnerOfNumber(std::to_string(number)));
    // Skipped numbers aren't stored, but won't come up later either, since the next search starts
    // above this one.
    Query(database_, "INSERT INTO numbers VALUES (?)", number).Run();
    if (!keyHashOrNone.empty()) TakeNumber(std::to_string(number), keyHashOrNone);
    return number;
}
void BackendStore::TakeNumber(const std::string& number, const std::string& keyHash) {
    // The first key keeps the number. Later calls change nothing and don't fail; OwnerOfNumber
    // tells who has it.
    Query(database_, "INSERT OR IGNORE INTO numberOwners VALUES (?, ?)", number, keyHash).Run();
}
void BackendStore::Rate(const std::string& tank, const std::string& user, int64_t rating) {
    // Tank and user form the primary key, so a user's new rating replaces the earlier one.
    Query(database_, "INSERT OR REPLACE INTO ratings VALUES (?, ?, ?)", tank, user, rating).Run();
}
BackendStore::Rating BackendStore::RatingOf(const std::string& tank) {
    // Ratings of 2, 4 and 5 give an average of about 3.67, least 2, most 5, count 3. Without
    // ratings there is still one row, whose NULLs are read as 0, so only Count tells that nobody
    // has rated.
    Query query(database_, "SELECT AVG(rating), MIN(rating), MAX(rating), COUNT(*) FROM ratings WHERE tank = ?", tank);
    query.Next();
    return {query.Number(0), query.Whole(1), query.Whole(2), query.Whole(3)};
}
int64_t BackendStore::DeleteRatingsOf(const std::string& tank) {
    Query(database_, "DELETE FROM ratings WHERE tank = ?", tank).Run();
    return sqlite3_changes(database_);
}
void BackendStore::DeleteRatingsBy(const std::string& user) {
    Query(database_, "DELETE FROM ratings WHERE user = ?", user).Run();
}

} // namespace kt7
