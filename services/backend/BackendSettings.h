#pragma once

#include "core/values/Guid.h"
#include "services/backend/MaskedKey.h"

#include <memory>
#include <string>
#include <vector>

namespace kt7 {

// Where the backend is, and the keys for it. They come from one file, which the backend writes, and from nowhere else.
struct BackendSettings {
    std::string Protocol;               // "https"; plain HTTP reaches this machine only
    std::string StorageAccountName;     // the first label of the blob service's host
    std::string ServerCloudStore;       // what follows it
    std::string ServerFunctions;        // host of the functions
    std::string LinkDomain;             // of links to published aquariums; none: there are no links
    std::vector<kt7::Guid> TestFriends; // players to visit
    MaskedKey StorageKey, FunctionsKey;

    // Throws for a file that is missing or incomplete.
    static std::shared_ptr<const BackendSettings> Load(const std::string& path);

    std::string BlobAddress() const { return Protocol + "://" + StorageAccountName + "." + ServerCloudStore; }
    std::string FunctionAddress(const std::string& route) const {
        return Protocol + "://" + ServerFunctions + "/api/" + route;
    }
    bool IsOnThisMachine() const;
};

} // namespace kt7
