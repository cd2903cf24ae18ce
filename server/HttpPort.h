#pragma once

#include "services/backend/IHttp.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>

namespace kt7 {

// An HTTP server that only this machine can reach. Handles requests one after the other, on its own thread. Closes
// connections that are silent for ten seconds.
class HttpPort {
public:
    struct Service {
        // Called before the body is received. Returns an error to reject the request, or none to accept it.
        std::function<std::optional<HttpAnswer>(const HttpRequest& head, size_t bodyLength)> Refuse;
        std::function<HttpAnswer(const HttpRequest&)> Answer;
    };

    // Binds the port, or any free one for 0; throws if it is taken. Clients that connect have to wait until Open is
    // called.
    explicit HttpPort(uint16_t port);
    ~HttpPort();

    uint16_t Number() const;

    void Open(Service service);

private:
    struct State;
    std::unique_ptr<State> state_;
};

} // namespace kt7
