#pragma once

#include "core/callbacks/Action.h"
#include "core/persistence/Bytes.h"

#include <cstddef>
#include <string>
#include <utility>
#include <vector>

namespace kt7 {

using HttpHeaders = std::vector<std::pair<std::string, std::string>>; // in the order in which they are sent

// Of a header by its name, whose case doesn't count; empty without one.
std::string HeaderOf(const HttpHeaders& headers, std::string_view name);

struct HttpRequest {
    std::string Method = "GET";
    std::string Url;
    HttpHeaders Headers = {};
    Bytes Body = {};
    std::string ContentType = {};
    size_t MostBytes = 64 * 1024; // of the answer; more is a failure
};

struct HttpAnswer {
    int Status = 0;         // 0: there was none
    std::string Error = {}; // empty: it arrived, with a status below 300, since no redirection is followed
    HttpHeaders Headers = {};
    Bytes Body = {};

    bool IsSuccess() const { return Error.empty(); }
    std::string Text() const { return {Body.begin(), Body.end()}; }
};

// Works in the game's frames, without threads. Each request is answered once, after 15 seconds at the latest.
class IHttp {
public:
    static constexpr int MostSeconds = 15;

    virtual ~IHttp();

    virtual void Send(HttpRequest request, const Action<HttpAnswer>& onAnswer) = 0;
};

} // namespace kt7
