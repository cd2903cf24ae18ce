#include "services/adverts/LocalAdNetwork.h"

#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/callbacks/Guard.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"

namespace kt7 {
namespace {

class LocalAd final : public IAd {
public:
    LocalAd(AdKinds kind, const IUIContext& ui) : kind_(kind), ui_(ui) {}

    bool CanShow() override { return true; }
    void Show(const Action<>& onReward, const Action<AdEnds>& onEnded) override {
        const Action<> close = Fn([onEnded] { onEnded(AdEnds::Closed); });
        const Action<> watch = Fn([onReward, close] {
            onReward();
            close();
        });
        const bool pays = kind_ == AdKinds::Rewarded;
        ui_.UIManager()->ShowChooseMessage(AsDirectString("TEST ADVERT"), watch, close, AsDirectString("Watched"),
                                           AsDirectString(pays ? "Closed early" : "Close"), close, nullptr);
    }

private:
    const AdKinds kind_;
    const IUIContext& ui_;
};

} // namespace

LocalAdNetwork::LocalAdNetwork(IFileLayer& files, const std::string& folder, const IUIContext& ui)
    : files_(files), path_(folder + "/consent.txt"), ui_(ui) {
    Guarded("reading the answer about adverts", [this] {
        if (!files_.Exists(path_)) return;
        const Bytes bytes = files_.Read(path_);
        consent_ = platform::EnumFromName<AdConsents>({reinterpret_cast<const char*>(bytes.data()), bytes.size()})
                       .value_or(AdConsents::Unasked);
    });
}
LocalAdNetwork::~LocalAdNetwork() = default;

void LocalAdNetwork::Ask(const Action<bool>& onDone) {
    const auto answer = [&](AdConsents consent) {
        return Fn(this, [this, consent, onDone] {
            Answer(consent);
            onDone(true);
        });
    };
    ILidManager& texts = *ui_.LidManager();
    ui_.UIManager()->ShowChooseMessage(texts.AdvertsQuestion(), answer(AdConsents::Yes), answer(AdConsents::No),
                                       texts.Yes(), texts.No(), Fn([onDone] { onDone(true); }),
                                       texts.PrivacyOptionsHeader());
}

// Saves the player's answer to the consent form. If that fails, the answer is ignored.
void LocalAdNetwork::Answer(AdConsents consent) {
    const std::string name = platform::EnumName(consent);
    if (Guarded("keeping the answer about adverts", [&] {
            files_.CreateFolders(FolderOf(path_));
            ReplaceFile(files_, path_, {reinterpret_cast<const uint8_t*>(name.data()), name.size()});
        }))
        consent_ = consent;
}

void LocalAdNetwork::Load(AdKinds kind, const Action<std::shared_ptr<IAd>>& onLoaded) {
    onLoaded(std::make_shared<LocalAd>(kind, ui_));
}

} // namespace kt7
