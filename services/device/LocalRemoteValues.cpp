/*
 * Polls a JSON file from the frame event and reports when its content differs from the last read.
 * OnFrame limits how often Read runs, and Read replaces the map in which Get looks.
 */
#include "services/device/LocalRemoteValues.h"

#include "core/callbacks/Guard.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/engine/EngineEvents.h"
#include "core/events/IEventManager.h"
#include "core/ui/IUIContext.h"
#include "platform/content/Json.h"

namespace kt7 {

using platform::Json;

LocalRemoteValues::~LocalRemoteValues() = default;

void LocalRemoteValues::Fetch(const Action<>& onChanged) {
    onChanged_ = onChanged;
    ui_.EventManager()->AddListener(E_ENGINE_UPDATE, Action<>(Bind<&LocalRemoteValues::OnFrame>(this)));
    // Reads at once instead of waiting for a frame, so `onChanged` can be called before Fetch
    // returns.
    OnFrame();
}

void LocalRemoteValues::OnFrame() {
    const double now = DateTimeReplacement::SecondsSinceStartup();
    if (now < nextRead_) return;
    // After a read at 20 s, frames before 29 s do nothing.
    nextRead_ = now + 9;
    Read();
}

void LocalRemoteValues::Read() {
    Bytes bytes;
    Guarded("reading the remote values of this machine", [&] {
        if (files_.Exists(path_)) bytes = files_.Read(path_);
    });
    // A missing file counts as empty: on the first read nothing has changed, but if it vanishes
    // later, the old values are dropped.
    if (bytes == bytes_) return;
    // Remembered before parsing, so a damaged file is not parsed again until it changes.
    bytes_ = std::move(bytes);
    values_.clear();
    Guarded("understanding the remote values of this machine", [&] {
        if (bytes_.empty()) return;
        const Json file = Json::Parse({reinterpret_cast<const char*>(bytes_.data()), bytes_.size()});
        if (const Json::Object* const members = file.AsObject())
            for (const auto& [name, value] : *members)
                values_[name] = value.AsText() ? *value.AsText() : value.CompactText();
    });
    onChanged_();
}

std::optional<std::string> LocalRemoteValues::Get(const std::string& name) {
    const auto value = values_.find(name);
    return value == values_.end() ? std::nullopt : std::optional(value->second);
}

} // namespace kt7
