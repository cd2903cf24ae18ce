/*
 * Turns a JSON file into the constant settings that tell how to reach the server. Load reads the
 * bytes, parses them, copies the required texts, puts the two keys into MaskedKey objects, and
 * then overwrites the file's bytes, the parsed keys and its own local copies. The list of friends
 * is filled last, before the object is returned as const and shared.
 */
#include "services/backend/BackendSettings.h"

#include "core/persistence/files/FileLayer.h"
#include "core/results/Failures.h"
#include "platform/content/Json.h"
#include "services/backend/CurlHttp.h"

#include <openssl/crypto.h>

namespace kt7 {

using platform::Json;

// Overwrites a key in memory. `copy` must not be a constant object, in spite of its type.
static void Wipe(const std::string& copy) { OPENSSL_cleanse(const_cast<char*>(copy.data()), copy.size()); }

std::shared_ptr<const BackendSettings> BackendSettings::Load(const std::string& path) {
    Bytes bytes = SystemFiles().Read(path);
    Json file = Json::Parse({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    OPENSSL_cleanse(bytes.data(), bytes.size());
    // Returns a reference into the parsed file, not a copy, so that Wipe further down reaches the
    // parsed text itself.
    const auto text = [&](const char* name) -> const std::string& {
        const Json* const value = file.Find(name);
        if (!value || !value->AsText()) throw ArgumentException(path + " has no text \"" + name + "\"");
        return *value->AsText();
    };
    std::string storageKey = FromBase64(text("storageKey")), functionsKey = text("functionsKey");
    auto settings = std::make_shared<BackendSettings>(BackendSettings{text("protocol"),
                                                                      text("account"),
                                                                      text("blobs"),
                                                                      text("functions"),
                                                                      text("links"),
                                                                      {},
                                                                      MaskedKey(storageKey),
                                                                      MaskedKey(functionsKey)});
    // Must stay behind the creation of the settings, as the keys can't be read from the parsed
    // file afterwards.
    for (const char* const name : {"storageKey", "functionsKey"}) Wipe(text(name));
    Wipe(storageKey);
    Wipe(functionsKey);
    // Unlike the texts above, friends are optional: a missing list or an entry without a valid
    // GUID is skipped without an exception.
    if (const Json* const friends = file.Find("friends"); friends && friends->AsList())
        for (const Json& each : *friends->AsList())
            if (const auto guid = each.AsText() ? Guid::FromString(*each.AsText()) : std::nullopt)
                settings->TestFriends.push_back(*guid);
    return settings;
}

bool BackendSettings::IsOnThisMachine() const {
    // Cuts off the port: "localhost:10000" is checked as "localhost". Without a colon, the whole
    // text is checked.
    return CurlHttp::IsOwnMachine(ServerCloudStore.substr(0, ServerCloudStore.find(':')));
}

} // namespace kt7
