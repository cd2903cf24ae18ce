/*
 * Names the fixed texts that templates can ask for and declares the function that looks them up.
 * The order of the names matters: GetText uses their numbers as positions in a table of phrases,
 * so a new name needs its phrase at the same place there. Names that begin with UNUSED still take
 * up a number, and removing one would shift all names after it.
 */
#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>

namespace kt7 {

// Being declared is enough for a shared_ptr in a signature; code that calls its members needs the
// full definition.
class IString;
class IUIContext;

// Texts that templates can refer to by name, such as captions and headers.
PLATFORM_ENUM(TextTypes, int32_t, None, Level, SizeClass, NoMatchingItems, Locked, Aquariums, Nursery, Habitats,
              Achievements, PiggyBank, Lab, Missions, Skills, ShopIAP, Neighbors, ShopOfItems, Storage, XLibrary, Buy,
              Sell, Breed, InstantGrow, PurchaseIAP, PleaseWait, UnlockedItems, Reward, LevelUp, Free, XBreedRandom,
              XBreedSpecific, Recolor, UNUSED_Source, UNUSED_Target, Apply, PickFish, PickParent, XBreedModify,
              PickSticker, Continue, Help, Settings, Exit, Pause, UNUSED_UnlockAndReceive, Size,
              MaxCreaturesWithAsterisk, MaxCreaturesAsterisk, Value, BackupCorrupted, Info, MissionUnvailable,
              MissionNext, MissionSuccess, MissionNoSuccess, Bonus, Start, PiggyBankFull, Add, SaveScreenshot,
              PictureTaken, Failed, Passed, Missed, MemoryFull, Timeout, Cancelled, MemorySlots, ContinueAsQuestion,
              Select, UnlockHabitat, Habitat, SizeClassAppLimit, SizeClassAquariumLimit, WrongCreatureCaught,
              AquascapeTooDifferent, Success, AquariumAddedToGallery, Cancel, Show, Collected, UNUSED_XBreedRandomNext,
              Yes, No, Exchange, ClaimYourReward, MoreIAPOffers, DeliverNow, HabitatControlsLeft, HabitatControlsRight,
              Rewards, GalleryAquariumAsReward, Skip, Unlock, Legal, WelcomeBack, OfflineEannings,
              AquariumViewByCodeInfo, DailyReward, ExchangeWarning, NoCapacity, LoginRequiredGooglePlayGames,
              LoginRequiredICloud, Backup, RestoreBackup, BackupInfo, HourlyRewards, FacebookConnectMessage,
              BeautyValueInfo, Asterisk, CloneAquarium, CloneAquariumInfoText, CloneAquariumAquarium,
              CloneAquariumDecorations, TimeWarpWarning, AquariumViewByCodeDescription, AdFallbackFeederText, FlashSale,
              Sale, AutomaticallyUnpublished, AquariumCode, IAPActivated, UNUSED_AdFallbackAdFreeTitle,
              AdFallbackAdFreeText, UNUSED_AdFallbackFernhollowTitle, AdFallbackFernhollowText, RewardReceived,
              GetReady, RewardMissed, WelcomeHeader1, WelcomeHeader2, UNUSED_WelcomeFooter, Replay,
              NoCreaturesInAquariumOrHabitat, NoCreaturesInNursery, NoMatchingItemsHabitat, NoItemsInXLib,
              NoCreaturesInOneOfSeveralAquariums, CreaturesEmpty, CrossBreedsEmpty, PlayNow, UnlockSkill,
              MiniGameControls, GameData)

namespace TextTypeExtensions {
// Gives DirectString::Empty() for None, without asking the context for anything. For other values
// the context's LidManager must exist; a number that the table doesn't cover gives its Unknown
// text.
std::shared_ptr<const IString> GetText(TextTypes textType, const IUIContext& uiContext);
}

} // namespace kt7
