#pragma once

#include "core/persistence/PersistedWithVersionBase.h"
#include "core/persistence/content/CompressedTexture.h"
#include "core/values/Guid.h"
#include "game/containers/aquariums/AquariumRecord.h"

#include <memory>

namespace kt7 {

// All that publishing an aquarium sends. Of the pictures each may be none.
struct PublishAquariumInformation {
    Guid GameIdPublisher;
    AquariumCreationParameters Aquarium{AquariumCreationData()};
    std::shared_ptr<CompressedTexture> PotentialThumbnail;
    std::shared_ptr<CompressedTexture> PotentialExternalBackground; // a picture of the player's own

    // For what a stranger sent, from any thread: his pictures as this game writes them, so that whoever shows them
    // needs no more time and memory than for its own. Those that can't be read are none.
    void PaintPicturesAnew();
};

// The same as others get it.
class PublishAquariumInformationPersisted final : public PersistedWithVersionBase {
public:
    PublishAquariumInformationPersisted() = default;
    explicit PublishAquariumInformationPersisted(PublishAquariumInformation information)
        : Information(std::move(information)) {}
    ~PublishAquariumInformationPersisted() override;

    uint16_t LATEST_VERSION() const override { return 1; }

    PublishAquariumInformation Information;

protected:
    void LoadVersion(uint16_t version, IPersistableLoadHelper& helper, PersistenceSystems sourceSystem,
                     const std::any& parameter) override;
    void SaveLatestVersion(IPersistableSaveHelper& helper, PersistenceSystems targetSystem) const override;
};

} // namespace kt7
