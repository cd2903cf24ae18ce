#pragma once

#include "core/callbacks/CallbackTarget.h"
#include "services/backend/IHttp.h"

#include <memory>
#include <string_view>

namespace kt7 {

class IEngineNonUIManager;

// Sends requests by libcurl, without blocking: the work is done once a frame. Only this machine may be reached by plain
// HTTP.
class CurlHttp final : public CallbackTarget, public IHttp {
public:
    explicit CurlHttp(IEngineNonUIManager& engine, int mostSeconds = MostSeconds);
    ~CurlHttp() override;

    void Send(HttpRequest request, const Action<HttpAnswer>& onAnswer) override;
    void OnFrame();

    // Returns true for "localhost", "127.0.0.1" and names that end in ".localhost".
    static bool IsOwnMachine(std::string_view host);

private:
    struct Transfer;
    struct State;

    IEngineNonUIManager& engine_;
    const int mostSeconds_; // timeout of a request
    std::unique_ptr<State> state_;
};

} // namespace kt7
