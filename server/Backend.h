#pragma once

#include "services/backend/BackendSettings.h"
#include "services/backend/IHttp.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace kt7 {

class BackendStore;
class HttpPort;

// The server over which players share tanks, for one machine. Stores published tanks, games that were sent to support,
// and ratings in a database in `Folder`. It accepts connections from this machine only and handles requests on its own
// thread.
class Backend {
public:
    struct Settings {
        std::string Folder;
        // The TCP port; 0 means any free one. Without a value, no port is opened: requests can only be passed to
        // Handle.
        std::optional<uint16_t> Port = 8477;
        std::function<int64_t()> Now = {};                // seconds since 1970; if empty, the system clock is used
        std::function<void(const std::string&)> Say = {}; // receives lines about requests and failures, without keys
    };

    // Starts the server. Throws if the port is taken or another backend uses the folder.
    explicit Backend(Settings settings);
    ~Backend();

    // Files with the server's address and keys: one for games, one for support. Only their owner can read them.
    std::string GameFile() const { return settings_.Folder + "/game.json"; }
    std::string SupportFile() const { return settings_.Folder + "/support.json"; }
    uint16_t Port() const; // 0 if none is open

    HttpAnswer Handle(const HttpRequest& request);

private:
    struct Address;
    enum class Signers { Game, Support };

    // Returns an error if the request must be rejected before its body is received: its address is wrong, it is too
    // long, or it isn't signed. Calls of functions are signed by their body, so Handle checks that later.
    std::optional<HttpAnswer> Refuse(const HttpRequest& head, size_t bodyLength);
    HttpAnswer HandleBlob(const HttpRequest& request, const std::string& container, const std::string& name);
    HttpAnswer HandleQuery(const HttpRequest& request, const std::string& query);
    HttpAnswer HandleFunction(const HttpRequest& request, const std::string& route);
    // Returns whose key has signed a request for a blob or a search; none if the signature is wrong.
    std::optional<Signers> SignerOf(const HttpRequest& request, size_t bodyLength) const;
    void Tell(const HttpRequest& request, const HttpAnswer& answer) const;

    // The functions that games can call.
    struct Call;
    void DrawNumber(Call& call);
    void Rate(Call& call);
    void TellRating(Call& call);
    void DeleteRatings(Call& call);
    void DeletePlayer(Call& call);
    // Returns whether the caller's key is that of the game's owner. The first key that is sent for a game makes its
    // sender the owner.
    bool Owns(const Call& call, const std::string& game);

    const Settings settings_;
    std::shared_ptr<const BackendSettings> game_, support_;
    std::unique_ptr<BackendStore> store_;
    std::unique_ptr<HttpPort> port_;
};

} // namespace kt7
