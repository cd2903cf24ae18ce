#pragma once

#include "services/backend/IHttp.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>

namespace kt7 {

// A port that only this machine reaches. Requests are answered one after the other, on a thread of their own. Whoever
// says nothing for a while is cut off.
class HttpPort {
public:
    struct Service {
        // Asked before the body comes. None: so many bytes may be sent.
        std::function<std::optional<HttpAnswer>(const HttpRequest& head, size_t bodyLength)> Refuse;
        std::function<HttpAnswer(const HttpRequest&)> Answer;
    };

    // Takes the port, or throws. Who comes waits until it is opened.
    explicit HttpPort(uint16_t port);
    ~HttpPort();

    void Open(Service service);

private:
    struct State;
    std::unique_ptr<State> state_;
};

} // namespace kt7
