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

// The maker's backend for one machine: published tanks, support cases and ratings, in one file of its folder. It
// listens on this machine only and answers on a thread of its own. Its first start draws the keys.
class Backend {
public:
    struct Settings {
        std::string Folder;
        uint16_t Port = 8477;                             // 0: nobody is listened to, only Handle answers
        std::function<int64_t()> Now = {};                // seconds since 1970; none: the computer's clock
        std::function<void(const std::string&)> Say = {}; // a line for each request, without keys
    };

    // Throws when the port is taken, or another backend has the folder; then the keys stay as they are.
    explicit Backend(Settings settings);
    ~Backend();

    // What games start with, and what only support may have. Their owner alone can read them.
    std::string GameFile() const { return settings_.Folder + "/game.json"; }
    std::string SupportFile() const { return settings_.Folder + "/support.json"; }

    HttpAnswer Handle(const HttpRequest& request);

private:
    struct Address;
    enum class Signers { Game, Support };

    // Before its body has come, which costs memory: whoever has no key may not send one, and nobody a long one.
    std::optional<HttpAnswer> Refuse(const HttpRequest& head, size_t bodyLength);
    HttpAnswer HandleBlob(const HttpRequest& request, const std::string& container, const std::string& name);
    HttpAnswer HandleQuery(const HttpRequest& request, const std::string& query);
    HttpAnswer HandleFunction(const HttpRequest& request, const std::string& route);
    // Whose key has signed it; none: nobody's.
    std::optional<Signers> SignerOf(const HttpRequest& request, size_t bodyLength) const;
    void Tell(const HttpRequest& request, const HttpAnswer& answer) const;

    // The functions.
    struct Call;
    void DrawNumber(Call& call);
    void Rate(Call& call);
    void TellRating(Call& call);
    void DeleteRatings(Call& call);
    void DeletePlayer(Call& call);
    bool Owns(const Call& call, const std::string& game); // from now on, if nobody did

    const Settings settings_;
    std::shared_ptr<const BackendSettings> game_, support_;
    std::unique_ptr<BackendStore> store_;
    std::unique_ptr<HttpPort> port_;
};

} // namespace kt7
