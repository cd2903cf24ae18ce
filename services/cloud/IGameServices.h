#pragma once

#include "core/callbacks/Action.h"
#include "core/persistence/Bytes.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <string>
#include <vector>

namespace kt7 {

PLATFORM_ENUM(GameServicesStatus, int32_t, Success = 1, TimeoutError = -1, InternalError = -2, AuthenticationError = -3,
              BadInputError = -4)

// The player's account at the device's game service, which stores his backups. Each callback is called once, on the
// main thread.
class IGameServices {
public:
    virtual ~IGameServices();

    virtual bool IsSignedIn() = 0;
    // Signs the player in and reports whether he is signed in now. Shows a dialog only if `mayAsk` is true.
    virtual void SignIn(bool mayAsk, const Action<bool>& onDone) = 0;
    virtual void FetchNames(const Action<GameServicesStatus, std::vector<std::string>>& onDone) = 0;
    virtual void Read(const std::string& name, const Action<GameServicesStatus, Bytes>& onDone) = 0;
    virtual void Write(const std::string& name, const Bytes& data, const Action<GameServicesStatus>& onDone) = 0;
    virtual void Delete(const std::string& name, const Action<GameServicesStatus>& onDone) = 0;
};

} // namespace kt7
