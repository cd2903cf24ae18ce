/*
 * Serves HTTP on the loopback address through libmicrohttpd. The constructor binds the socket, and
 * Open hands it to a daemon whose single thread runs all callbacks. For each request, OnAddress
 * creates a Coming, OnRequest fills it over several calls and sends the answer, and OnCompleted
 * frees it. The announced body lengths are added up in BytesComing, so that the memory for all
 * bodies together stays bounded.
 */
#include "server/HttpPort.h"

#include "core/results/Failures.h"

#include <arpa/inet.h>
#include <charconv>
#include <fmt/core.h>
#include <microhttpd.h>
#include <sys/socket.h>
#include <unistd.h>

namespace kt7 {
namespace {

constexpr unsigned MostConnections = 500, MostSecondsSilent = 10; // 10 s: games wait longer for a response
constexpr size_t MostBytesComing = 256 << 20;                     // for the bodies of all current requests together

// A request that is being received.
struct Coming {
    std::string Address; // path and query, not decoded
    HttpRequest Request = {};
    // Stays 0 if the request is refused, so OnCompleted then has nothing to give back.
    size_t Length = 0; // length of the body, as announced in the header
    bool HasBegun = false;
};

// The answer's body is copied, because the answer may be gone before everything is sent.
// Destroying the response only gives up this function's reference; the queued one lives on.
MHD_Result Send(MHD_Connection* connection, const HttpAnswer& answer) {
    MHD_Response* const response = MHD_create_response_from_buffer(
        answer.Body.size(), const_cast<uint8_t*>(answer.Body.data()), MHD_RESPMEM_MUST_COPY);
    for (const auto& [name, value] : answer.Headers) MHD_add_response_header(response, name.c_str(), value.c_str());
    const MHD_Result result = MHD_queue_response(connection, static_cast<unsigned>(answer.Status), response);
    MHD_destroy_response(response);
    return result;
}

} // namespace

struct HttpPort::State {
    int Socket = -1; // -1 after the daemon has taken it over
    uint16_t Number = 0;
    MHD_Daemon* Daemon = nullptr;
    Service Server;
    // Needs no lock: only the daemon's thread touches it.
    size_t BytesComing = 0;

    ~State() {
        // Stops the thread first, since its callbacks still use this State.
        if (Daemon) MHD_stop_daemon(Daemon);
        if (Socket >= 0) close(Socket);
    }

    // Reads the headers. Returns an error, or none if the body may be received.
    std::optional<HttpAnswer> Begin(Coming& coming, MHD_Connection* connection, const char* method) {
        HttpRequest& request = coming.Request;
        request.Method = method;
        MHD_get_connection_values(connection, MHD_HEADER_KIND, &OnHeader, &request);
        request.ContentType = HeaderOf(request.Headers, "Content-Type");
        // Uses the address from OnAddress, because the one passed to OnRequest is already decoded
        // and lacks the query.
        request.Url = "http://" + HeaderOf(request.Headers, "Host") + coming.Address;
        // A body sent in chunks doesn't announce its length, so it couldn't be checked or counted
        // beforehand.
        if (!HeaderOf(request.Headers, "Transfer-Encoding").empty()) return HttpAnswer{.Status = 411};
        const std::string announced = HeaderOf(request.Headers, "Content-Length");
        // Remains 0 if there is no Content-Length.
        size_t length = 0;
        std::from_chars(announced.data(), announced.data() + announced.size(), length);
        if (auto refused = Server.Refuse(request, length)) return refused;
        // With 200 MiB already announced, a body of 60 MiB is turned away, while one of 56 MiB
        // just fits.
        if (BytesComing + length > MostBytesComing) return HttpAnswer{.Status = 503};
        BytesComing += coming.Length = length;
        return std::nullopt;
    }

    // Runs before OnRequest. What it returns becomes the request's `context`, which OnCompleted
    // must free.
    static void* OnAddress(void*, const char* address, MHD_Connection*) { return new Coming{address}; }
    static MHD_Result OnHeader(void* request, MHD_ValueKind, const char* name, const char* value) {
        static_cast<HttpRequest*>(request)->Headers.emplace_back(name, value ? value : "");
        return MHD_YES;
    }
    static MHD_Result OnRequest(void* self, MHD_Connection* connection, const char*, const char* method, const char*,
                                const char* data, size_t* size, void** context) {
        auto& state = *static_cast<State*>(self);
        auto& coming = *static_cast<Coming*>(*context);
        // The first call brings only the headers. Returning without a response asks for the body;
        // sending one now rejects the request before its body is read.
        if (!std::exchange(coming.HasBegun, true)) {
            const auto refused = state.Begin(coming, connection, method);
            return refused ? Send(connection, *refused) : MHD_YES;
        }
        Bytes& body = coming.Request.Body;
        // After the first call, a size of 0 means that the body is complete. The answer is
        // computed right here, so other requests wait meanwhile.
        if (*size == 0) return Send(connection, state.Server.Answer(coming.Request));
        // Takes all the bytes; setting the size to 0 reports that none are left over.
        body.insert(body.end(), data, data + *size);
        *size = 0;
        return MHD_YES;
    }
    // Also called when a connection breaks off or times out, so the reserved bytes are returned in
    // those cases too.
    static void OnCompleted(void* self, MHD_Connection*, void** context, MHD_RequestTerminationCode) {
        const std::unique_ptr<Coming> coming(static_cast<Coming*>(std::exchange(*context, nullptr)));
        if (coming) static_cast<State*>(self)->BytesComing -= coming->Length;
    }
};

HttpPort::HttpPort(uint16_t port) : state_(std::make_unique<State>()) {
    state_->Socket = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
    const int yes = 1; // allows to bind the port again right after a restart
    setsockopt(state_->Socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(port);
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    // For port 0 the system picks one, and getsockname fetches its number. If this throws,
    // `state_` closes the socket.
    if (bind(state_->Socket, reinterpret_cast<const sockaddr*>(&address), size) != 0 ||
        listen(state_->Socket, SOMAXCONN) != 0 ||
        getsockname(state_->Socket, reinterpret_cast<sockaddr*>(&address), &size) != 0)
        throw IOException(fmt::format("port {} is taken", port));
    state_->Number = ntohs(address.sin_port);
}
HttpPort::~HttpPort() = default;

uint16_t HttpPort::Number() const { return state_->Number; }

void HttpPort::Open(Service service) {
    // Must be set before the daemon starts, as requests may arrive at once on its thread.
    state_->Server = std::move(service);
    state_->Daemon = MHD_start_daemon(MHD_USE_AUTO | MHD_USE_INTERNAL_POLLING_THREAD, 0, nullptr, nullptr,
                                      &State::OnRequest, state_.get(), MHD_OPTION_LISTEN_SOCKET, state_->Socket,
                                      MHD_OPTION_CONNECTION_LIMIT, MostConnections, MHD_OPTION_CONNECTION_TIMEOUT,
                                      MostSecondsSilent, MHD_OPTION_URI_LOG_CALLBACK, &State::OnAddress, nullptr,
                                      MHD_OPTION_NOTIFY_COMPLETED, &State::OnCompleted, state_.get(), MHD_OPTION_END);
    if (!state_->Daemon) throw IOException("the port can't be opened");
    // The daemon closes the socket from now on. If it failed to start, ~State still does so.
    state_->Socket = -1;
}

} // namespace kt7
