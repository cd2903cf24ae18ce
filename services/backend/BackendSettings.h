#pragma once

#include "core/values/Guid.h"
#include "services/backend/MaskedKey.h"

#include <memory>
#include <string>
#include <vector>

namespace kt7 {

// The server's addresses and keys. They are read from a file that the server writes.
struct BackendSettings {
    std::string Protocol;               // "https", or "http" for a server on this machine
    std::string StorageAccountName;     // first part of the blob storage's host name
    std::string ServerCloudStore;       // rest of that host name, with the port
    std::string ServerFunctions;        // host of the functions, with the port
    std::string LinkDomain;             // host in links to published aquariums; if empty, there are no links
    std::vector<kt7::Guid> TestFriends; // players whose tanks can be visited in tests
    MaskedKey StorageKey, FunctionsKey;

    // Throws if the file is missing or incomplete.
    static std::shared_ptr<const BackendSettings> Load(const std::string& path);

    std::string BlobAddress() const { return Protocol + "://" + StorageAccountName + "." + ServerCloudStore; }
    std::string FunctionAddress(const std::string& route) const {
        return Protocol + "://" + ServerFunctions + "/api/" + route;
    }
    bool IsOnThisMachine() const;
};

} // namespace kt7
