/*
 * Turns a TextTypes value into a text by using its number as a position in a table of ILidManager
 * methods. The table has no entry for None, so each position is one less than the number of its
 * name. The two lists are tied together by order alone: a name that is inserted, removed or moved
 * in the enum needs the same change in the table, or the names after it show their neighbours'
 * texts. Names without a phrase of their own hold their place with Unknown.
 */
#include "ui/widgets/base/TextTypes.h"

#include "contracts/texts/ILidManager.h"
#include "core/ui/IUIContext.h"

#include <iterator>

namespace kt7::TextTypeExtensions {
namespace {

using Phrase = ILidManager::Text (ILidManager::*)();

// In the order of TextTypes, without None
// clang-format off
constexpr Phrase Phrases[] = {
    &ILidManager::Level, &ILidManager::SizeClass, &ILidManager::NoMatchingItems, &ILidManager::Locked,
    &ILidManager::Aquariums, &ILidManager::Nurseries, &ILidManager::Habitats, &ILidManager::Achievements,
    &ILidManager::PiggyBank, &ILidManager::Lab, &ILidManager::Missions, &ILidManager::Skills, &ILidManager::ShopIAP,
    &ILidManager::Neighbors, &ILidManager::ShopOfItems, &ILidManager::Storage, &ILidManager::XLibrary,
    &ILidManager::Buy, &ILidManager::Sell, &ILidManager::Breed, &ILidManager::InstantGrow, &ILidManager::PurchaseIAP,
    &ILidManager::PleaseWait, &ILidManager::UnlockedItems, &ILidManager::Reward, &ILidManager::LevelUp,
    &ILidManager::Free, &ILidManager::XBreedRandom, &ILidManager::XBreedSpecific, &ILidManager::Recolor,
    &ILidManager::Unknown, &ILidManager::Unknown, &ILidManager::Apply, &ILidManager::PickFish,
    &ILidManager::PickParent, &ILidManager::XBreedModify, &ILidManager::PickSticker, &ILidManager::Continue,
    &ILidManager::Help, &ILidManager::Settings, &ILidManager::Exit, &ILidManager::Pause, &ILidManager::Unknown,
    &ILidManager::Size, &ILidManager::MaxCreaturesWithAsterisk, &ILidManager::MaxCreaturesAsterisk,
    &ILidManager::Value, &ILidManager::BackupCorrupted, &ILidManager::Info, &ILidManager::MissionUnvailable,
    &ILidManager::NextMission, &ILidManager::MissionSuccess, &ILidManager::MissionNoSuccess, &ILidManager::Bonus,
    &ILidManager::Start, &ILidManager::PiggyBankInfoFull, &ILidManager::Add, &ILidManager::SaveScreenshot,
    &ILidManager::PictureTaken, &ILidManager::Failed, &ILidManager::Passed, &ILidManager::Missed,
    &ILidManager::MemoryFull, &ILidManager::Timeout, &ILidManager::Cancelled, &ILidManager::MemorySlots,
    &ILidManager::ContinueAsQuestion, &ILidManager::Select, &ILidManager::UnlockHabitat, &ILidManager::Habitat,
    &ILidManager::SizeClassAppLimit, &ILidManager::SizeClassAquariumLimit, &ILidManager::WrongCreatureCaught,
    &ILidManager::AquascapeTooDifferent, &ILidManager::Success, &ILidManager::AquariumAddedToGallery,
    &ILidManager::Cancel, &ILidManager::Show, &ILidManager::Collected, &ILidManager::Unknown, &ILidManager::Yes,
    &ILidManager::No, &ILidManager::Exchange, &ILidManager::ClaimYourReward, &ILidManager::MoreIAPOffers,
    &ILidManager::DeliverNow, &ILidManager::HabitatControlsLeft, &ILidManager::HabitatControlsRight,
    &ILidManager::Rewards, &ILidManager::GalleryAquariumAsReward, &ILidManager::Skip, &ILidManager::Unlock,
    &ILidManager::Legal, &ILidManager::WelcomeBack, &ILidManager::OfflineEarnings,
    &ILidManager::AquariumViewByCodeInfo, &ILidManager::DailyReward, &ILidManager::ExchangeWarning,
    &ILidManager::NoCapacity, &ILidManager::LoginRequiredGooglePlay, &ILidManager::LoginRequiredICloud,
    &ILidManager::Backup, &ILidManager::RestoreBackup, &ILidManager::CloudBackupInfoText,
    &ILidManager::HourlyRewards, &ILidManager::FacebookConnectMessage, &ILidManager::BeautyValueInfo,
    &ILidManager::Asterisk, &ILidManager::CloneAquarium, &ILidManager::CloneAquariumInfo,
    &ILidManager::CloneAquariumAqua, &ILidManager::CloneAquariumDecos, &ILidManager::TimeWarpWarning,
    &ILidManager::AquariumViewByCodeDescription, &ILidManager::AdFallbackFeederText, &ILidManager::FlashSale,
    &ILidManager::Sale, &ILidManager::AutomaticallyUnpublished, &ILidManager::AquariumCode,
    &ILidManager::IAPActivated, &ILidManager::AdFallbackAdFreeTitle, &ILidManager::AdFallbackAdFreeText,
    &ILidManager::Unknown, &ILidManager::AdFallbackFernhollowText, &ILidManager::RewardReceived,
    &ILidManager::GetReady, &ILidManager::RewardMissed, &ILidManager::FirstContactHeader,
    &ILidManager::FirstContactHeader2, &ILidManager::Unknown, &ILidManager::Replay,
    &ILidManager::NoCreaturesInAquariumOrHabitat, &ILidManager::NoCreaturesInNursery, &ILidManager::Unknown,
    &ILidManager::NoItemsInXLib, &ILidManager::NoCreaturesInOneOfSeveralAquariums, &ILidManager::CreaturesEmpty,
    &ILidManager::CrossBreedsEmpty, &ILidManager::PlayNow, &ILidManager::UnlockSkill,
    &ILidManager::MiniGameConfigInfo, &ILidManager::GameData};
// clang-format on

} // namespace

// TextReplacementV2 calls this when its overwrites name a text, and passes the result on to be
// followed through changes of the language. The phrase is fetched from the manager at each call;
// nothing is kept here.
std::shared_ptr<const IString> GetText(TextTypes textType, const IUIContext& uiContext) {
    // None has to leave before the subtraction below, which would wrap 0 round to the largest
    // size_t. It is also the one value that works without an ILidManager.
    if (textType == TextTypes::None) return DirectString::Empty();
    // For other values the context must have an ILidManager, since the pointer is dereferenced
    // unchecked.
    ILidManager& texts = *uiContext.LidManager();
    // Level is 1 and gets position 0; Nursery is 6 and gets position 5, which holds Nurseries. A
    // negative number becomes a huge one in the unsigned type, so the single upper bound below
    // catches it as well.
    const auto index = static_cast<size_t>(textType) - 1;
    // The bound is checked before the table is read. A number past its end, such as a name added
    // to the enum without a phrase, gives the text for Unknown and not an error.
    return index < std::size(Phrases) ? (texts.*Phrases[index])() : texts.Unknown();
}

} // namespace kt7::TextTypeExtensions
