#include "core/engine/IEngineManager.h"
#include "core/persistence/files/FileLayer.h"
#include "core/results/Failures.h"
#include "core/values/Guid.h"
#include "server/Backend.h"
#include "server/HttpPort.h"
#include "services/backend/BackendSettings.h"
#include "services/backend/CurlHttp.h"
#include "support/core/StandInEngine.h"
#include "support/game/CareerStage.h"
#include "support/platform/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <arpa/inet.h>
#include <chrono>
#include <filesystem>
#include <optional>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace kt7 {
namespace {

using namespace std::string_literals;

// A local port that accepts connections but never answers.
struct SilentServer {
    SilentServer() {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        if (bind(Socket, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(Socket, 1) != 0 ||
            getsockname(Socket, reinterpret_cast<sockaddr*>(&address), &size) != 0)
            throw std::runtime_error("no port is free");
        Port = ntohs(address.sin_port);
    }
    ~SilentServer() { close(Socket); }

    const int Socket = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    uint16_t Port = 0;
};

// Sends the head of a request and reads the status of the answer, or "100" if the server waits for the body. Hangs up
// when it is destroyed.
struct Caller {
    Caller(uint16_t port, const std::string& head) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_port = htons(port);
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        const std::string text = head + "\r\nHost: localhost\r\n\r\n";
        char answer[12] = {};
        if (connect(Socket, reinterpret_cast<sockaddr*>(&address), sizeof address) == 0 &&
            send(Socket, text.data(), text.size(), 0) == static_cast<ssize_t>(text.size()) &&
            recv(Socket, answer, sizeof answer, MSG_WAITALL) == static_cast<ssize_t>(sizeof answer))
            Status.assign(answer + 9, 3);
    }
    ~Caller() { close(Socket); }

    const int Socket = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    std::string Status;
};

struct Network : testing::Test {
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
    const tests::TemporaryFolder folder;
    const Backend backend({.Folder = folder.Path().string(), .Port = 0});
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
    request.Headers.clear();
    EXPECT_EQ(Ask(request).Status, 403);
}

TEST_F(Network, LeavesTheKeysOfAServerThatRuns) {
    const tests::TemporaryFolder folder, second;
    const Backend backend({.Folder = folder.Path().string(), .Port = 0});
    const Bytes keys = SystemFiles().Read(backend.GameFile());
    EXPECT_THROW(Backend({.Folder = folder.Path().string(), .Port = 0}), IOException);
    EXPECT_EQ(SystemFiles().Read(backend.GameFile()), keys);
    EXPECT_THROW(Backend({.Folder = second.Path().string(), .Port = backend.Port()}), IOException);
    EXPECT_FALSE(std::filesystem::exists(second.Path() / "game.json"));
}

// The backend must refuse an upload without a valid key before it receives the data, so that strangers can't fill its
// memory.
TEST_F(Network, RefusesAnUploadBeforeItComes) {
    const tests::TemporaryFolder folder;
    const Backend backend({.Folder = folder.Path().string(), .Port = 0});
    const std::string path = "/publishedtanks/0000000001:" + Guid::New().ToString() + ":1";
    for (const auto& [head, status] : {std::pair("PUT " + path + " HTTP/1.1\r\nContent-Length: 1000", "403"),
                                       std::pair("PUT " + path + " HTTP/1.1\r\nTransfer-Encoding: chunked", "411"),
                                       std::pair("POST /api/ratetank HTTP/1.1\r\nContent-Length: 70000"s, "413")})
        EXPECT_EQ(Caller(backend.Port(), head).Status, status);
}

// All uploads together may only take a certain amount of memory. It is free again after a sender has hung up.
TEST(Uploads, ShareTheMemoryAndGiveItBack) {
    HttpPort port(0);
    port.Open({.Refuse = [](const HttpRequest&, size_t) { return std::optional<HttpAnswer>(); }, .Answer = {}});
    const std::string upload = "PUT / HTTP/1.1\r\nExpect: 100-continue\r\nContent-Length: 200000000";
    {
        const Caller first(port.Number(), upload);
        EXPECT_EQ(first.Status, "100");
        EXPECT_EQ(Caller(port.Number(), upload).Status, "503");
    }
    std::string status;
    for (int tries = 0; tries < 1000 && status != "100"; ++tries) {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        status = Caller(port.Number(), upload).Status;
    }
    EXPECT_EQ(status, "100");
}

TEST_F(Network, EndsWithAFailureWhenNobodyAnswers) {
    const SilentServer server;
    const std::string address = "http://localhost:" + std::to_string(server.Port) + "/";
    EXPECT_NE(Ask({.Url = address}).Error.find("imeout"), std::string::npos);
    EXPECT_FALSE(Ask({.Url = "http://localhost:1/"}).IsSuccess());
    // Other computers are only asked by HTTPS.
    EXPECT_NE(Ask({.Url = "http://example.com/"}).Error.find("protocol"), std::string::npos);
}

} // namespace
} // namespace kt7
