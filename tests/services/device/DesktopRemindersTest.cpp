/*
 * Runs DesktopReminders against a small D-Bus session bus inside the test program. Creating the
 * NotificationService points the environment to its own socket and starts a thread that listens
 * there. Calls from the D-Bus library are then answered and recorded in other threads, while the
 * tests wait for the records under a shared mutex. The service has to exist before the first
 * reminder is scheduled, since the library looks up the bus address when it connects. Each test
 * calls Begin first to drop the records of the one before.
 */
#include "services/device/DesktopReminders.h"
#include "support/platform/RecordingLog.h"
#include "support/platform/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <chrono>
#include <condition_variable>
#include <cstdlib>
#include <future>
#include <gio/gio.h>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace kt7 {
namespace {

// A session bus with only one service, which shows notifications. It records what it is asked to show and to close.
class NotificationService {
public:
    // Id is the number that the service gave to the caller, who has to name it to close the
    // notification.
    struct Shown {
        uint32_t Id = 0;
        std::string Title, Text;
    };

    // Returns the only service. It lives until the program ends, since the D-Bus library keeps its connection that
    // long.
    static NotificationService& Now() {
        static NotificationService* const service = new NotificationService();
        return *service;
    }

    // Waits until isSo(shown, closed) returns true for the notifications since Begin. Returns false after ten seconds.
    template <class T>
    bool Wait(T isSo) {
        // The condition is tested before the first wait too, so a notification that has already
        // arrived counts. It runs with the mutex held and therefore must not call Wait or Begin.
        std::unique_lock lock(mutex_);
        return changed_.wait_for(lock, std::chrono::seconds(10), [&] { return isSo(shown_, closed_); });
    }
    void Begin(bool isBroken) {
        const std::lock_guard lock(mutex_);
        // The records start again from nothing, but lastId_ goes on counting. Ids thus stay unique
        // across tests, and closing an old notification can't be taken for closing a new one.
        shown_.clear();
        closed_.clear();
        isBroken_ = isBroken;
    }

private:
    NotificationService() {
        const std::string address = "unix:path=" + (folder_.Path() / "bus").string();
        // Must come before the library's first connection to the session bus, or it would talk to
        // the real desktop.
        setenv("DBUS_SESSION_BUS_ADDRESS", address.c_str(), 1);
        std::thread([this, address] { Serve(address); }).detach();
        // Blocks until the server listens. If it couldn't start, get() rethrows the exception that
        // Serve stored, so the test fails here rather than in a wait.
        isListening_.get_future().get();
    }

    void Serve(const std::string& address) {
        g_main_context_push_thread_default(g_main_context_new()); // connections are accepted in this context
        char* const guid = g_dbus_generate_guid();
        GError* error = nullptr;
        // With this flag, the signal for a new connection arrives in a thread of its own and not
        // in the loop below.
        GDBusServer* const server =
            g_dbus_server_new_sync(address.c_str(), G_DBUS_SERVER_FLAGS_RUN_IN_THREAD, guid, nullptr, nullptr, &error);
        g_free(guid);
        if (!server) return isListening_.set_exception(std::make_exception_ptr(std::runtime_error(error->message)));
        // Connected before the server starts, so that no connection goes unnoticed.
        g_signal_connect(server, "new-connection", G_CALLBACK(&OnConnection), this);
        g_dbus_server_start(server);
        isListening_.set_value();
        while (true) g_main_context_iteration(g_main_context_get_thread_default(), TRUE);
    }

    static gboolean OnConnection(GDBusServer*, GDBusConnection* connection, void* self) {
        g_dbus_connection_add_filter(connection, &OnMessage, self, nullptr);
        // The extra reference keeps the connection open after this handler returns. Returning TRUE
        // claims it.
        static_cast<NotificationService*>(self)->connection_ = G_DBUS_CONNECTION(g_object_ref(connection));
        return TRUE;
    }

    // Answers calls as the bus and the service would.
    static GDBusMessage* OnMessage(GDBusConnection* connection, GDBusMessage* message, gboolean isIncoming,
                                   void* self) {
        // A filter that returns the message lets it pass on. This applies to all that the service
        // sends itself and to anything that isn't a call.
        if (!isIncoming || g_dbus_message_get_message_type(message) != G_DBUS_MESSAGE_TYPE_METHOD_CALL) return message;
        GDBusMessage* const answer = static_cast<NotificationService*>(self)->Answer(message);
        g_dbus_connection_send_message(connection, answer, G_DBUS_SEND_MESSAGE_FLAGS_NONE, nullptr, nullptr);
        // Sending doesn't take over the reference to the answer, so it is released here. The
        // filter also owns the incoming message and has to release it when it returns null to stop
        // it.
        g_object_unref(answer);
        g_object_unref(message);
        return nullptr;
    }

    // Chooses by the method name alone, so calls to the bus and calls to the notification service
    // can share one connection. A method that isn't listed gets an empty reply, which lets the
    // caller go on instead of waiting for a timeout.
    GDBusMessage* Answer(GDBusMessage* message) {
        const std::string method = g_dbus_message_get_member(message);
        GVariant* const body = g_dbus_message_get_body(message);
        GVariant* result = nullptr;
        // Needed because this runs in a thread of the D-Bus library while a test may be reading
        // the records.
        const std::lock_guard lock(mutex_);
        if (method == "Hello" || method == "GetNameOwner") {
            result = g_variant_new("(s)", ":1.1");
        } else if (method == "StartServiceByName") {
            result = g_variant_new("(u)", 2u); // the service is running already
        } else if (method == "GetServerInformation") {
            result = g_variant_new("(ssss)", "test", "test", "1", "1.2");
        } else if (method == "Notify") {
            // Returns before anything is recorded, so a broken desktop leaves shown_ empty.
            if (isBroken_) return g_dbus_message_new_method_error_literal(message, "test.Broken", "nothing is shown");
            const char *title = nullptr, *text = nullptr;
            // Arguments 3 and 4 of Notify are the summary and the body. The format "&s" only
            // borrows the strings from the message, which lives until shown_ has copied them.
            g_variant_get_child(body, 3, "&s", &title);
            g_variant_get_child(body, 4, "&s", &text);
            // Counting up first makes 1 the first id. Zero isn't a valid id for a notification.
            shown_.push_back({++lastId_, title, text});
            result = g_variant_new("(u)", lastId_);
        } else if (method == "CloseNotification") {
            uint32_t id = 0;
            g_variant_get(body, "(u)", &id);
            closed_.push_back(id);
        }
        changed_.notify_all();
        GDBusMessage* const answer = g_dbus_message_new_method_reply(message);
        // The message takes over the floating reference of the result, so it isn't released here.
        if (result) g_dbus_message_set_body(answer, result);
        return answer;
    }

    const tests::TemporaryFolder folder_;
    std::promise<void> isListening_;
    GDBusConnection* connection_ = nullptr; // to the D-Bus library
    std::mutex mutex_;                      // guards the fields below
    std::condition_variable changed_;
    std::vector<Shown> shown_;
    std::vector<uint32_t> closed_;
    uint32_t lastId_ = 0;
    bool isBroken_ = false;
};

TEST(DesktopReminders, AppearInTimeAndGoWhenThePlayerIsBack) {
    NotificationService& desktop = NotificationService::Now();
    desktop.Begin(false);
    DesktopReminders reminders("fish.png");
    // Due after 0.2 seconds and after an hour. The reward from the next call is due after 0.1
    // seconds, so it appears first although it was scheduled last.
    reminders.Schedule({{"Who's hungry?", "Your fish are.", 0.2}, {"In an hour", "", 3600}});
    reminders.Schedule({{"Your reward", "It's <here> & now.", 0.1}}); // added to those that are waiting
    ASSERT_TRUE(desktop.Wait([](const auto& shown, const auto&) { return shown.size() == 2; }));
    // Used only to read the records under the mutex. The condition returns true at once, so
    // nothing is waited for.
    desktop.Wait([](const auto& shown, const auto&) {
        EXPECT_EQ(shown[0].Title, "Your reward");
        EXPECT_EQ(shown[1].Title, "Who's hungry?");
        EXPECT_EQ(shown[1].Text, "Your fish are.");
        return true;
    });
    reminders.Clear();
    // Only the two visible notifications are closed, in the order in which they appeared. The one
    // due in an hour has no id yet.
    EXPECT_TRUE(desktop.Wait([](const auto& shown, const auto& closed) {
        return closed == std::vector<uint32_t>{shown[0].Id, shown[1].Id};
    }));

    reminders.Schedule({{"Again", "", 0}}); // Clear has removed the reminder that would come in an hour
    EXPECT_TRUE(desktop.Wait([](const auto& shown, const auto&) { return shown.size() == 3; }));
}

TEST(DesktopReminders, GoOnAfterADesktopThatShowsNone) {
    tests::RecordingLog log;
    NotificationService& desktop = NotificationService::Now();
    desktop.Begin(true);
    DesktopReminders reminders("fish.png");
    reminders.Schedule({{"Lost", "", 0}});
    // Nothing is shown that Wait could see, so the log is polled, for at most 1000 times 10
    // milliseconds. The desktop may only be mended once the failure is logged, or the lost
    // reminder could still appear and be counted.
    for (int i = 0; i < 1000 && !log.Has("shows no reminder"); ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    desktop.Begin(false);
    reminders.Schedule({{"Seen", "", 0}});
    EXPECT_TRUE(desktop.Wait([](const auto& shown, const auto&) { return shown.size() == 1; }));
}

} // namespace
} // namespace kt7
