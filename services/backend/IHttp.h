#pragma once

#include "core/callbacks/Action.h"
#include "core/persistence/Bytes.h"

#include <cstddef>
#include <string>
#include <utility>
#include <vector>

namespace kt7 {

using HttpHeaders = std::vector<std::pair<std::string, std::string>>; // in the order in which they are sent

// Returns the value of a header, or an empty text if it is missing. Ignores the name's case.
std::string HeaderOf(const HttpHeaders& headers, std::string_view name);

struct HttpRequest {
    std::string Method = "GET";
    std::string Url;
    HttpHeaders Headers = {};
    Bytes Body = {};
    std::string ContentType = {};
    size_t MostBytes = 64 * 1024; // greatest length of the answer; a longer one is an error
};

struct HttpAnswer {
    int Status = 0; // 0 if no answer arrived
    // Empty if the whole answer arrived and its status is below 300; redirections aren't followed, so they are errors.
    std::string Error = {};
    HttpHeaders Headers = {};
    Bytes Body = {};

    bool IsSuccess() const { return Error.empty(); }
    std::string Text() const { return {Body.begin(), Body.end()}; }
};

// Sends HTTP requests. All functions and callbacks run on the main thread. Each request is answered once, after
// MostSeconds at the latest.
class IHttp {
public:
    static constexpr int MostSeconds = 15;

    virtual ~IHttp();

    virtual void Send(HttpRequest request, const Action<HttpAnswer>& onAnswer) = 0;
};

} // namespace kt7
