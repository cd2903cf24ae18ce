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

// Publishes an aquarium, so that other players can visit it, or withdraws it. If Publish refuses at once, it shows a
// message and doesn't call `onDone`.
class AquariumPublishing {
public:
    explicit AquariumPublishing(std::shared_ptr<Aquarium> aquarium);
    ~AquariumPublishing();

    bool IsPublished() const;
    std::string Code() const; // other players find the tank by it
    bool CanCopyCode() const;
    void CopyCode(const IUIContext& ui) const;
    bool CanShareLink() const; // also false if this build has no address for links
    void ShareLink(const IUIContext& ui) const;

    void Publish(const IUIContext& ui, const Action<ICloudStoreManagerPublishAquariumResults>& onDone) const;
    void Withdraw(const IUIContext& ui, const Action<ICloudStoreManagerUnpublishAquariumResults>& onDone) const;
    void WithdrawSold() const; // for a sold tank; nobody waits for the result

private:
    const std::shared_ptr<Aquarium> aquarium_;
};

} // namespace kt7
