/*
 * Turns a friend and the friend's published tanks into objects that the UI can list, name, draw
 * and open. The friend facade asks for the tanks one index at a time, wraps every answer in a tank
 * facade and reports the whole list once the last answer is in. A tank that failed to load keeps
 * its place as an empty facade, which is why the accessors check CanView first and fall back to an
 * unknown text, None or null. Pictures stay compressed in memory until a sprite is requested, and
 * the texture made for it is destroyed when the sprite is released.
 */
#include "ui/encapsulations/friends/FriendEncapsulation.h"

#include "contracts/creatures/GivenNameTypes.h"
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/water/WaterTypes.h"
#include "contracts/windows/IUIManager.h"
#include "core/async/DelayedValueWithCode.h"
#include "core/persistence/content/TextureCompressor.h"
#include "core/texts/Utf16.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/AquariumRecord.h"
#include "game/containers/base/ContainerSizeClasses.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "ui/encapsulations/Operations.h"

namespace kt7 {
namespace {

// Shares ownership of the compressed picture, so the data stays valid for the thumbnail even after
// the tank facade is gone.
class PublishedPicture final : public CachableThumbnailCallbacks {
public:
    PublishedPicture(std::shared_ptr<const CompressedTexture> picture, TextureCompressorContext context)
        : picture_(std::move(picture)), context_(std::move(context)) {}

    kt7::CacheableTypes GetCacheableType(const Identifier&) override { return CacheableTypes::Cache; }
    // An empty sprite is the answer to a missing picture, a failed conversion and a null texture
    // alike. No exception is needed for these cases, and ReleaseSprite copes with the empty result
    // because it tests Picture first.
    platform::Sprite CreateSprite(const Identifier&) override {
        if (!picture_) return {};
        const auto texture = TextureCompressor::CreateFromCompressedNoThrow(context_, *picture_, false);
        if (!texture.Success() || !texture.Value()) return {};
        platform::Sprite sprite;
        sprite.Picture = texture.Value();
        // The area spans the full texture, so one of 256 by 128 gives {0, 0, 256, 128}.
        sprite.Area = {0, 0, static_cast<float>(texture.Value()->Width()),
                       static_cast<float>(texture.Value()->Height())};
        return sprite;
    }
    // Counterpart of CreateSprite: the texture created there belongs to the sprite and has to be
    // destroyed here.
    void ReleaseSprite(const Identifier&, const platform::Sprite& sprite) override {
        if (sprite.Picture) platform::Destroy(sprite.Picture);
    }

private:
    const std::shared_ptr<const CompressedTexture> picture_;
    const TextureCompressorContext context_;
};

// The tanks that were loaded so far, each at its index in the friend's list, and how many are still missing.
struct Arriving {
    // Resized to the full count before the first request, so an answer can fill its own slot
    // whatever the order of arrival.
    FriendEncapsulation::Aquariums Aquariums;
    // Goes down by one for every answer, failed ones included. If failures weren't counted, the
    // list would never be reported.
    size_t Left = 0;
};

} // namespace

FriendAquariumEncapsulation::~FriendAquariumEncapsulation() = default;

void FriendAquariumEncapsulation::ViewWithUIIntegration(const IUIContext& ui) {
    if (CanView()) ui.UIManager()->ViewPublishedAquarium(*information_);
}
IndividualWaterTypes FriendAquariumEncapsulation::CurrentWaterType() {
    return CanView() ? information_->Aquarium->CreationData.WaterType : IndividualWaterTypes::None;
}
FriendAquariumEncapsulation::Text FriendAquariumEncapsulation::GetCurrentWaterType(const IUIContext& ui) {
    return CanView() ? IndividualWaterTypesExtensions::GetText(CurrentWaterType(), ui) : ui.LidManager()->Unknown();
}
std::string FriendAquariumEncapsulation::GetGivenName(const IUIContext& ui) {
    if (!CanView()) return ui.LidManager()->Unknown()->Value();
    // A tank without a name gives an empty string, while a tank that couldn't be loaded gives the
    // unknown text above. Longer names are cut to the limit for aquarium names.
    const int most = GivenNameTypeExtensions::GetLength(IGivenNameManagerGivenNameTypes::Aquarium);
    return std::string(
        Utf16Prefix(information_->Aquarium->CreationData.GivenName.value_or(""), static_cast<size_t>(most)));
}
std::string FriendAquariumEncapsulation::GetVolume(const IUIContext& ui) {
    // Null covers two cases here: there is no tank, or AsComplexClass has no class for its
    // container size. Both lead to the unknown text.
    const auto size = CanView() ? AsComplexClass(information_->Aquarium->CreationData.ContainerSize) : nullptr;
    return size ? size->GetVolumeText(ui) : ui.LidManager()->Unknown()->Value();
}
FriendAquariumEncapsulation::Text FriendAquariumEncapsulation::GetSize(const IUIContext& ui) {
    const auto size = CanView() ? AsComplexClass(information_->Aquarium->CreationData.ContainerSize) : nullptr;
    return size ? size->GetSizeText(ui) : ui.LidManager()->Unknown();
}
std::shared_ptr<I2DThumbnailInfo> FriendAquariumEncapsulation::GetThumbnailInfo(const IUIContext& ui) {
    // The thumbnail is built once and then shared by later calls. Without information it stays
    // null for good, since information_ can't change.
    if (thumbnail_ || !CanView()) return thumbnail_;
    // The prefix is put before the tank's own id, so a tank with the id 12 gets FA12.
    const Identifier id("FA" + information_->Aquarium->CreationData.IdOrNoneForCreateNew.Id());
    thumbnail_ = CachableTwoDThumbnailInfoImpl::WithThumbnailAndScale(
        std::make_shared<CachableThumbnail>(
            id, std::make_shared<PublishedPicture>(information_->PotentialThumbnail, ui.TextureCompressorContext())),
        1);
    return thumbnail_;
}
bool FriendAquariumEncapsulation::IsSame(const Encapsulation& other) const {
    // The cast throws std::bad_cast if the other facade is of a different class, so only tank
    // facades may be compared here.
    const Information& theirs = dynamic_cast<const FriendAquariumEncapsulation&>(other).information_;
    // Empty facades have no identity to compare. Each equals only itself, which keeps two failed
    // tanks of one friend distinct.
    if (!information_ || !theirs) return this == &other;
    return information_->Publisher == theirs->Publisher && information_->Aquarium->CreationData.IdOrNoneForCreateNew ==
                                                               theirs->Aquarium->CreationData.IdOrNoneForCreateNew;
}

FriendEncapsulation::~FriendEncapsulation() = default;

std::shared_ptr<IObservableObject<int>> FriendEncapsulation::GetNewPublishedAquariumCountObservable() {
    // The lambda holds its own shared pointer to the friend, so polling doesn't depend on the life
    // of this facade.
    return Polled<int>(Fn([player = friend_] { return player->PublishedAquariums()->AquariumCount(); }),
                       friend_->Game().GameContext().ObservableObjectContext());
}

std::shared_ptr<IDelayedValue<FriendEncapsulation::Aquariums>> FriendEncapsulation::GetAquariumEncapsulations() {
    using Answer = IPublishedAquariums::Answer;
    const auto all = std::make_shared<DelayedValueWithCode<Aquariums>>(
        DelayedValueContext(*friend_->Game().GameContext().ThreadingManager()), ExecutionModes::MainThreadNow);
    // Captures the published aquariums and not this facade, which may be destroyed before the
    // answers arrive.
    all->SetCode(Fn([published = friend_->PublishedAquariums()](const DelayedReport<Aquariums>& report) {
                     const int count = published->AquariumCount();
                     // Without a tank no request is made and no answer would ever trigger the
                     // report, so the empty list is reported at once.
                     if (count == 0) return report({});
                     const auto arriving = std::make_shared<Arriving>();
                     // Must hold the full count before the loop starts, as an answer may already
                     // arrive inside Get. If it grew with each request, the first of 3 tanks could
                     // take it from 1 to 0 and report an unfinished list.
                     arriving->Left = static_cast<size_t>(count);
                     arriving->Aquariums.resize(arriving->Left);
                     for (int i = 0; i < count; ++i) {
                         const auto take = Fn([arriving, report, i](const Answer& answer) {
                             const bool arrived = answer.Success() && answer.Value2() && answer.Value2()->Aquarium &&
                                                  ICloudStoreManagerExtensions::IsSuccess(answer.Value1());
                             // The index serves as slot and as sorting rank, so the friend's order
                             // survives answers that arrive out of order.
                             arriving->Aquariums[static_cast<size_t>(i)] =
                                 std::make_shared<FriendAquariumEncapsulation>(arrived ? answer.Value2() : nullptr, i);
                             // With 3 tanks the answers take the counter to 2, 1 and 0, and only
                             // the third one reports. The plain counter relies on the answers
                             // running on the main thread, as requested below.
                             if (--arriving->Left == 0) report(arriving->Aquariums);
                         });
                         published->GetPublishedAquarium(i)->Get(take, ExecutionModes::MainThreadNow);
                     }
                 }),
                 true);
    return all;
}

FriendEncapsulation::Text FriendEncapsulation::GetFixedName(const IUIContext&) {
    return AsDirectString(friend_->PlayerInfo().GameName);
}
// Compares the player infos and not the pointers, so two friend objects for the same player count
// as the same. The cast throws std::bad_cast for a facade of another class.
bool FriendEncapsulation::IsSame(const Encapsulation& other) const {
    return dynamic_cast<const FriendEncapsulation&>(other).friend_->PlayerInfo() == friend_->PlayerInfo();
}

} // namespace kt7
