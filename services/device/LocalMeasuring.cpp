/*
 * Writes each event as a JSON object on its own line, with the player's id, the event's parameters
 * and the current properties. Start has to come before Log, as it finds or creates the id.
 */
#include "services/device/LocalMeasuring.h"

#include "core/values/Guid.h"
#include "platform/content/Json.h"

#include <fstream>

namespace kt7 {

using platform::Json;

LocalMeasuring::~LocalMeasuring() = default;

void LocalMeasuring::Start(const Action<>& onReady) {
    std::filesystem::create_directories(file_.parent_path());
    std::ifstream file(file_);
    std::string line;
    try {
        // Log puts the id into each line, so the first one is enough to recognise the player. Once
        // Forget has removed the file, the next Start creates a new id.
        const Json first = std::getline(file, line) ? Json::Parse(line) : Json();
        const Json* const id = first.Find("id");
        if (id && id->AsText()) id_ = *id->AsText();
    } catch (const std::runtime_error&) { // uses a new id
    }
    if (id_.empty()) id_ = Guid::New().ToString();
    onReady();
}

void LocalMeasuring::Log(const MeasuredEvent& event) {
    Json::Object line = {{"id", id_}, {"event", event.Name}};
    for (const auto& [name, value] : event.Parameters)
        line.push_back({name, std::visit([](const auto& v) { return Json(v); }, value)});
    for (const auto& [name, value] : properties_) line.push_back({name, value});
    // The temporary stream is closed at the end of this statement, so no line waits in a buffer
    // for the next event.
    std::ofstream(file_, std::ios::app) << Json(std::move(line)).CompactText() << '\n';
}
void LocalMeasuring::ReportFailure(const std::string& text) { Log({"failure", {{"text", text}}}); }

void LocalMeasuring::Forget() {
    id_.clear();
    std::error_code ignored;
    std::filesystem::remove(file_, ignored);
}

} // namespace kt7
