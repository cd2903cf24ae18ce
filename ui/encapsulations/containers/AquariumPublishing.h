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

// Shows an aquarium of the player's to others. Callbacks get the final answer, also after the player has cancelled;
// none comes when nothing was sent.
class AquariumPublishing {
public:
    explicit AquariumPublishing(std::shared_ptr<Aquarium> aquarium);
    ~AquariumPublishing();

    bool IsPublished() const;
    std::string Code() const; // by which others find it
    bool CanCopyCode() const;
    void CopyCode(const IUIContext& ui) const;
    bool CanShareLink() const; // where links have an address
    void ShareLink(const IUIContext& ui) const;

    void Publish(const IUIContext& ui, const Action<ICloudStoreManagerPublishAquariumResults>& onDone) const;
    void Withdraw(const IUIContext& ui, const Action<ICloudStoreManagerUnpublishAquariumResults>& onDone) const;
    void WithdrawSold() const; // nobody can visit a tank that is gone; whether that worked interests nobody

private:
    const std::shared_ptr<Aquarium> aquarium_;
};

} // namespace kt7
