#pragma once

#include "core/callbacks/Action.h"

#include <cstdint>
#include <memory>
#include <string>

namespace kt7 {

class Aquarium;
class IUIContext;
enum class ICloudStoreManagerPublishAquariumResults : int32_t;
enum class ICloudStoreManagerUnpublishAquariumResults : int32_t;

// Publishes an aquarium, so that other players can visit it. Callbacks get the final result, also if the player has
// cancelled the waiting window. They aren't called if Publish ends with a message before.
class AquariumPublishing {
public:
    explicit AquariumPublishing(std::shared_ptr<Aquarium> aquarium);
    ~AquariumPublishing();

    bool IsPublished() const;
    std::string Code() const; // other players find the tank by it
    bool CanCopyCode() const;
    void CopyCode(const IUIContext& ui) const;
    bool CanShareLink() const; // false if links have no address in this build
    void ShareLink(const IUIContext& ui) const;

    void Publish(const IUIContext& ui, const Action<ICloudStoreManagerPublishAquariumResults>& onDone) const;
    void Withdraw(const IUIContext& ui, const Action<ICloudStoreManagerUnpublishAquariumResults>& onDone) const;
    void WithdrawSold() const; // for a sold tank; nobody waits for the result

private:
    const std::shared_ptr<Aquarium> aquarium_;
};

} // namespace kt7
