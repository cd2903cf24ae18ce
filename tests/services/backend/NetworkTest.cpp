/*
 * Sends real HTTP requests through CurlHttp to ports of this machine, where either a Backend
 * answers or a socket stays silent. Ask turns the callback into a blocking call by driving OnFrame
 * until the answer is there. The tests cover signed answers, the limit on their length, and the
 * failures when nobody answers or the protocol isn't allowed.
 */
#include "core/engine/IEngineManager.h"
#include "services/backend/BackendSettings.h"
#include "services/backend/CurlHttp.h"
#include "services/backend/server/Backend.h"
#include "support/core/StandInEngine.h"
#include "support/game/CareerStage.h"
#include "support/platform/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <arpa/inet.h>
#include <chrono>
#include <optional>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace kt7 {
namespace {

// A port of this machine. It takes connections and never answers them.
struct SilentServer {
    SilentServer() {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        // The port in address is still 0, so bind lets the system choose a free one, and
        // getsockname reads back which it was.
        if (bind(Socket, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(Socket, 1) != 0 ||
            getsockname(Socket, reinterpret_cast<sockaddr*>(&address), &size) != 0)
            throw std::runtime_error("no port is free");
        Port = ntohs(address.sin_port);
    }
    ~SilentServer() { close(Socket); }

    const int Socket = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    uint16_t Port = 0;
};

struct Network : testing::Test {
    // Waits for up to 1000 frames of at least 5 milliseconds, thus five seconds or more. After
    // that it returns an answer with an error of its own, so a test fails instead of hanging.
    HttpAnswer Ask(HttpRequest request) {
        std::optional<HttpAnswer> answer;
        http.Send(std::move(request), Fn([&answer](const HttpAnswer& received) { answer = received; }));
        for (int frame = 0; frame < 1000 && !answer; ++frame) {
            http.OnFrame();
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
        return answer.value_or(HttpAnswer{.Error = "there was no answer at all"});
    }

    tests::CareerStage stage;
    CurlHttp http{stage.Engine(), 1};
};

TEST_F(Network, BringsWhatTheServerOfThisMachineSays) {
    // The temporary object closes its socket at the end of this statement, which leaves the number
    // of the port for Backend to listen on.
    const uint16_t port = SilentServer().Port; // free now
    const tests::TemporaryFolder folder;
    const Backend backend({.Folder = folder.Path().string(), .Port = port});
    const auto settings = BackendSettings::Load(backend.GameFile());
    const std::string text = R"({"Type":"Aqua"})";
    HttpRequest request{.Method = "POST",
                        .Url = settings->FunctionAddress("getuniquenumber"),
                        .Headers = {{"x-qv-hash", settings->FunctionsKey.Sign(text)}},
                        .Body = {text.begin(), text.end()},
                        .ContentType = "application/json"};
    const HttpAnswer answer = Ask(request);
    EXPECT_TRUE(answer.IsSuccess()) << answer.Error;
    EXPECT_EQ(answer.Text(), R"({"Result":0,"Type":"Aqua","Number":0})");
    EXPECT_TRUE(settings->FunctionsKey.Fits(answer.Text(), HeaderOf(answer.Headers, "X-QV-Hash")));

    request.MostBytes = 10;
    EXPECT_EQ(Ask(request).Error, "the answer is too long");
    // This removes the signature, and the server refuses a request without one.
    request.Headers.clear();
    EXPECT_EQ(Ask(request).Status, 403);
}

TEST_F(Network, EndsWithAFailureWhenNobodyAnswers) {
    const SilentServer server;
    const std::string address = "http://localhost:" + std::to_string(server.Port) + "/";
    // The first letter is left out so that both Timeout and timeout are found.
    EXPECT_NE(Ask({.Url = address}).Error.find("imeout"), std::string::npos);
    EXPECT_FALSE(Ask({.Url = "http://localhost:1/"}).IsSuccess());
    EXPECT_NE(Ask({.Url = "http://example.com/"}).Error.find("protocol"), std::string::npos); // only with HTTPS
}

} // namespace
} // namespace kt7
