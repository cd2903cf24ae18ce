/*
 * Checks the remote texts when they arrive and stores the results with their types, so that
 * GetValue only has to look them up. Each time the source reports a change, Take goes through the
 * keys of all five kinds and the type of the key selects the matching Read. A Read that throws
 * leaves its key out, and Find then asks BuiltInConfiguration.
 */
#include "services/device/RemoteConfigurationManager.h"

#include "platform/base/Log.h"
#include "platform/content/Json.h"

#include <charconv>
#include <cmath>
#include <fmt/core.h>
#include <stdexcept>

namespace kt7 {
namespace {

using platform::Json;
using Doubles = IRemoteConfigurationManagerDoubleConfigs;
using Longs = IRemoteConfigurationManagerLongConfigs;
using Bools = IRemoteConfigurationManagerBoolConfigs;
using Strings = IRemoteConfigurationManagerStringConfigs;
using Jsons = IRemoteConfigurationManagerJsonConfigs;

// Converts the text to a number. Throws if it is none, or not from `least` to `most`.
template <class T>
T ReadNumber(const std::string& text, T least, T most) {
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text has to be used up: "12x" stops after 12 and is refused. The range is tested
    // in a negated form so that a NaN, for which both comparisons are false, is refused too.
    if (error != std::errc() || end != text.data() + text.size() || !(number >= least && number <= most))
        throw std::runtime_error(fmt::format("is not from {} to {}", least, most));
    return number;
}

double Read(Doubles, const std::string& text) { return ReadNumber(text, 0.0, 1.0); }

int64_t Read(Longs key, const std::string& text) {
    switch (key) {
    case Longs::TestLong:
    case Longs::InterstitialAdFromLevelPremium:
    case Longs::InterstitialAdFromLevelNonPremium: return ReadNumber<int64_t>(text, 0, 1000);
    case Longs::InterstitialAdInitialDelayInSeconds: return ReadNumber<int64_t>(text, 0, 86'400);
    // Keys without their own case land here, so a new key with another range needs one. "60" is
    // accepted, "59" is not.
    default: return ReadNumber<int64_t>(text, 60, 86'400); // seconds between two adverts
    }
}

bool Read(Bools, const std::string& text) {
    // Exact match: "True" and "1" are refused.
    if (text != "true" && text != "false") throw std::runtime_error("is neither true nor false");
    return text == "true";
}

std::string Read(Strings, const std::string& text) {
    // Counts bytes, not characters: 600 characters of two bytes each are too long.
    if (text.size() > 1000) throw std::runtime_error("is too long");
    return text;
}

std::string TextIn(const Json& record, const char* name) {
    const Json* const value = record.Find(name);
    return value && value->AsText() ? *value->AsText() : "";
}

IRemoteConfigurationManagerJson Read(Jsons key, const std::string& text) {
    const Json record = Json::Parse(text);
    IRemoteConfigurationManagerMessageConfig message;
    const Json* const enabled = record.Find("Enabled");
    const Json* const id = record.Find("IncreasingId");
    // A missing flag or a value of another type means disabled.
    message.Enabled = enabled && enabled->AsFlag() && *enabled->AsFlag();
    message.StartUtc = TextIn(record, "StartUtc");
    message.EndUtc = TextIn(record, "EndUtc");
    // Limited before the conversion to 32 bits: 5000000000 becomes 1073741824 instead of some
    // wrapped number, and -3 becomes 0.
    if (id && id->AsWhole())
        message.IncreasingId = static_cast<int32_t>(std::clamp<int64_t>(*id->AsWhole(), 0, 1 << 30));
    // Only enabled messages are checked, so a record with nothing but a false "Enabled" is enough
    // to switch one off.
    if (message.Enabled && !message.IsValid()) throw std::runtime_error("has no time or no number");
    if (key == Jsons::SaleIAP) {
        IRemoteConfigurationManagerSaleConfig sale;
        // Copies just the fields of the common base; a sale has its texts ignored.
        static_cast<IRemoteConfigurationManagerJsonConfigBase&>(sale) = message;
        return sale;
    }
    const Json* const texts = record.Find("Text");
    // If either level is missing, the message is kept without texts.
    const Json* const entries = texts ? texts->Find("Localization") : nullptr;
    if (entries && entries->AsList())
        for (const Json& entry : *entries->AsList())
            message.Text.push_back({TextIn(entry, "Language"), TextIn(entry, "Text")});
    return message;
}

} // namespace

IRemoteValues::~IRemoteValues() = default;

RemoteConfigurationManager::RemoteConfigurationManager(std::shared_ptr<IRemoteValues> valuesOrNull)
    : values_(std::move(valuesOrNull)) {}
RemoteConfigurationManager::~RemoteConfigurationManager() = default;

void RemoteConfigurationManager::InjectionManagerSetCalledOnceOnly() {
    // Without a source `taken_` stays empty, and each lookup ends at the built-in values.
    if (!values_) return;
    values_->Fetch(Fn(this, [this] {
        // Emptied first, so a value that was removed remotely gives way to the built-in one again.
        taken_.clear();
        Take<Doubles>();
        Take<Longs>();
        Take<Bools>();
        Take<Strings>();
        Take<Jsons>();
    }));
}

template <class K>
void RemoteConfigurationManager::Take() {
    // All kinds share one map, so a name must not occur in two of the enums; the later one would
    // replace the earlier, and its type would not fit.
    for (const K key : platform::EnumValues<K>()) {
        const std::string name = platform::EnumName(key);
        const std::optional<std::string> text = values_->Get(name);
        if (!text) continue;
        try {
            taken_[name] = Read(key, *text);
        } catch (const std::runtime_error& failure) {
            platform::Log(platform::LogLevel::Warning,
                          fmt::format("The remote value {} {}; the built-in one holds", name, failure.what()));
        }
    }
}

template <class K, class V>
V RemoteConfigurationManager::Find(K key, const V& fallback) {
    const auto found = taken_.find(std::string(platform::EnumName(key)));
    return found == taken_.end() ? BuiltInConfiguration::GetValue(key, fallback) : std::any_cast<V>(found->second);
}

// The type of `fallback` determines V. It has to be exactly what Read returns for this kind of
// key, otherwise the any_cast in Find throws.
double RemoteConfigurationManager::GetValue(Doubles key, double fallback) { return Find(key, fallback); }
bool RemoteConfigurationManager::GetValue(Bools key, bool fallback) { return Find(key, fallback); }
int64_t RemoteConfigurationManager::GetValue(Longs key, int64_t fallback) { return Find(key, fallback); }
std::string RemoteConfigurationManager::GetValue(Strings key, const std::string& fallback) {
    return Find(key, fallback);
}
IRemoteConfigurationManagerJson RemoteConfigurationManager::GetValue(Jsons key,
                                                                     const IRemoteConfigurationManagerJson& fallback) {
    return Find(key, fallback);
}

} // namespace kt7
