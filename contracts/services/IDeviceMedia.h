#pragma once

#include "core/callbacks/Action.h"
#include "core/managers/IInjectable.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <span>
#include <string>

namespace kt7 {

class File;

PLATFORM_ENUM(IDeviceMediaAccesses, uint8_t, ReadPictures, WritePictures)
PLATFORM_ENUM(IDeviceMediaPermissions, uint8_t, Denied, Granted, ShouldAsk)

// The device's photo gallery and what hands things to other programs. Each operation may throw; answers come on the
// main thread, at once or later.
class IDeviceMedia : public IManager {
public:
    using Accesses = IDeviceMediaAccesses;
    using Permissions = IDeviceMediaPermissions;

    virtual IDeviceMediaPermissions Permission(IDeviceMediaAccesses access) = 0;
    virtual void RequestPermission(IDeviceMediaAccesses access, const Action<IDeviceMediaPermissions>& onAnswer) = 0;
    virtual void OpenAppSettings() = 0; // where the player can permit what was denied

    // Answers the name that it got there; empty when it isn't saved.
    virtual void SavePicture(std::span<const uint8_t> png, const File& file, const std::string& album,
                             const Action<std::string>& onSaved) = 0;
    // Answers the folder in which pictures belong, if there are none yet; else nothing.
    virtual void FindFolderWithoutPictures(const Action<std::string>& onAnswer) { onAnswer({}); }
    virtual bool IsPicking() = 0;
    // The path of a picture; empty when the player chose none.
    virtual void PickPicture(const std::string& title, const Action<std::string>& onPicked) = 0;
    virtual void StopLookingForPictures() = 0; // nobody waits for them any more: nothing is shown nor answered
    virtual void SharePicture(const std::string& path) = 0;
    virtual void ShareText(const std::string& text) = 0;
};

} // namespace kt7
