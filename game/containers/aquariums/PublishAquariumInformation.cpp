#include "game/containers/aquariums/PublishAquariumInformation.h"

#include "core/persistence/IPersistableLoadHelper.h"
#include "core/persistence/IPersistableSaveHelper.h"

#include <algorithm>

namespace kt7 {

static constexpr AllowedLength MaxGuidSize(128);

PublishAquariumInformationPersisted::~PublishAquariumInformationPersisted() = default;

void PublishAquariumInformationPersisted::SaveLatestVersion(IPersistableSaveHelper& helper,
                                                            PersistenceSystems targetSystem) const {
    helper.WritePersistableOrThrow(AquariumPersisted(Information.Aquarium.CreationData), targetSystem);
    helper.WriteBytesOrThrow(Information.GameIdPublisher.Bytes, MaxGuidSize);
    for (const auto& picture : {Information.PotentialThumbnail, Information.PotentialExternalBackground}) {
        helper.WriteBoolOrThrow(picture != nullptr);
        if (picture) helper.WritePersistableOrThrow(*picture, targetSystem);
    }
}

void PublishAquariumInformationPersisted::LoadVersion(uint16_t version, IPersistableLoadHelper& helper,
                                                      PersistenceSystems sourceSystem, const std::any&) {
    if (version != 1) FailWith("unknown pubaqua version");
    Information.Aquarium =
        AquariumCreationParameters(helper.ReadPersistableOrThrow<AquariumPersisted>(sourceSystem).CreationData);
    const Bytes guid = helper.ReadBytesOrThrow(MaxGuidSize);
    if (guid.size() != Information.GameIdPublisher.Bytes.size()) FailWith("a GUID has 16 bytes");
    std::ranges::copy(guid, Information.GameIdPublisher.Bytes.begin());
    for (auto* const picture : {&Information.PotentialThumbnail, &Information.PotentialExternalBackground})
        if (helper.ReadBoolOrThrow())
            *picture =
                std::make_shared<CompressedTexture>(helper.ReadPersistableOrThrow<CompressedTexture>(sourceSystem));
}

} // namespace kt7
