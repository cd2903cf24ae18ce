/*
 * Hands reminders over to a separate thread through a list that is sorted by due time. Schedule
 * and Clear change the shared state under the mutex and then wake Run, which shows what is due
 * through libnotify. Run keeps the shown notifications to itself, so Clear can only ask it to
 * close them. The thread starts with the first Schedule and then serves all later ones.
 */
#include "services/device/DesktopReminders.h"

#include "platform/base/Log.h"

#include <algorithm>
#include <libnotify/notify.h>
#include <memory>
#include <utility>

namespace kt7 {
namespace {

using Shown = std::unique_ptr<NotifyNotification, decltype(&g_object_unref)>;

// Takes ownership of `error` and frees it; null means that the call succeeded.
void LogFailure(GError* error) {
    if (!error) return;
    platform::Log(platform::LogLevel::Warning, std::string("The desktop shows no reminder: ") + error->message);
    g_error_free(error);
}

Shown Show(const std::string& title, const std::string& text, const std::string& picture) {
    if (!notify_is_initted()) notify_init("Aquarium");
    Shown shown(notify_notification_new(title.c_str(), text.c_str(), picture.c_str()), &g_object_unref);
    GError* error = nullptr;
    notify_notification_show(shown.get(), &error);
    LogFailure(error);
    return shown;
}

} // namespace

DesktopReminders::~DesktopReminders() = default;

void DesktopReminders::Schedule(const std::vector<Reminder>& reminders) {
    {
        const std::lock_guard lock(mutex_);
        for (const Reminder& each : reminders)
            waiting_.push_back({Clock::now() + std::chrono::duration_cast<Clock::duration>(
                                                   std::chrono::duration<double>(each.InSeconds)),
                                each.Title, each.Text});
        // Run looks only at the front, so the earliest reminder has to be there.
        std::ranges::stable_sort(waiting_, {}, &Waiting::At);
    }
    if (!thread_.joinable()) thread_ = std::jthread([this](const std::stop_token& stop) { Run(stop); });
    changed_.notify_all();
}

void DesktopReminders::Clear() {
    {
        const std::lock_guard lock(mutex_);
        waiting_.clear();
        closeShown_ = true;
    }
    changed_.notify_all();
}

// Shows each reminder when it is due, until `stop` is requested. Releases the lock while it calls the desktop, which
// can take long.
void DesktopReminders::Run(const std::stop_token& stop) {
    std::vector<Shown> shown;
    std::unique_lock lock(mutex_);
    while (!stop.stop_requested()) {
        // Resets the flag while the lock is held. A Clear that arrives during the closing below
        // sets it again, and the next round handles it.
        if (std::exchange(closeShown_, false)) {
            lock.unlock();
            for (const Shown& each : shown) notify_notification_close(each.get(), nullptr);
            shown.clear();
            lock.lock();
        } else if (waiting_.empty()) {
            changed_.wait(lock, stop, [this] { return closeShown_ || !waiting_.empty(); });
        } else if (waiting_.front().At > Clock::now()) {
            const Clock::time_point next = waiting_.front().At;
            // Wakes early if the front changes: while it waits for 10:00, a new reminder for 9:30
            // ends the wait, and the next round waits for 9:30.
            changed_.wait_until(lock, stop, next,
                                [&] { return closeShown_ || waiting_.empty() || waiting_.front().At < next; });
        } else {
            // Taken out of the list before unlocking, as Schedule may sort the list and Clear may
            // empty it during the slow call.
            const Waiting now = std::move(waiting_.front());
            waiting_.erase(waiting_.begin());
            lock.unlock();
            shown.push_back(Show(now.Title, now.Text, picture_));
            lock.lock();
        }
    }
}

} // namespace kt7
