#pragma once

#include "core/callbacks/CallbackTarget.h"
#include "core/persistence/files/FileLayer.h"
#include "services/adverts/IAdNetwork.h"

#include <string>

namespace kt7 {

class IUIContext;

// Replaces the ad network for local tests: a dialog stands for the advert. The player's consent is saved in `folder`.
class LocalAdNetwork final : public CallbackTarget, public IAdNetwork {
public:
    LocalAdNetwork(IFileLayer& files, const std::string& folder, const IUIContext& ui);
    ~LocalAdNetwork() override;

    AdConsents Consent() override { return consent_; }
    void Ask(const Action<bool>& onDone) override;
    void Start(const Action<>& onReady) override { onReady(); }
    void Load(AdKinds kind, const Action<std::shared_ptr<IAd>>& onLoaded) override;

private:
    void Answer(AdConsents consent);

    IFileLayer& files_;
    const std::string path_;
    const IUIContext& ui_;
    AdConsents consent_ = AdConsents::Unasked;
};

} // namespace kt7
