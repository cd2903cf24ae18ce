#pragma once

#include "core/callbacks/CallbackTarget.h"
#include "services/backend/IHttp.h"

#include <memory>
#include <string_view>

namespace kt7 {

class IEngineNonUIManager;

// Requests over the network, one step a frame. Plain HTTP reaches this machine only.
class CurlHttp final : public CallbackTarget, public IHttp {
public:
    explicit CurlHttp(IEngineNonUIManager& engine, int mostSeconds = MostSeconds);
    ~CurlHttp() override;

    void Send(HttpRequest request, const Action<HttpAnswer>& onAnswer) override;
    void OnFrame();

    // "localhost", "127.0.0.1" and names that end in ".localhost".
    static bool IsOwnMachine(std::string_view host);

private:
    struct Transfer;
    struct State;

    IEngineNonUIManager& engine_;
    const int mostSeconds_; // of a request
    std::unique_ptr<State> state_;
};

} // namespace kt7
