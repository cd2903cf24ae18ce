/*
 * Decides when to ask the player for a review and remembers the last request. ShowReviewTeaser
 * checks the conditions, notes the level and version, and shows a first question; agreeing leads
 * to a second one, and agreeing there opens the store page. Persist and Unpersist carry the two
 * noted values across restarts.
 */
#include "services/device/ReviewManager.h"

#include "contracts/settings/WebPages.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/engine/IEngineManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/persistence/ConverterFromBytesBasedOnBinaryWriter.h"
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"
#include "core/ui/IUIContext.h"
#include "game/core/GameBase.h"
#include "game/core/GameRecord.h"

#include <string_view>

namespace kt7 {

static constexpr uint8_t ReviewVersion = 1;

void ReviewManager::PlayGame(IGame& game) { game_ = dynamic_cast<GameBase*>(&game); }
void ReviewManager::StopPlayingGame(IGame& game) {
    // A call for another game than the current one changes nothing.
    if (game_ == dynamic_cast<GameBase*>(&game)) game_ = nullptr;
}

bool ReviewManager::CanShowManualReview() { return !WebPages::Store.empty(); }
void ReviewManager::ShowManualReview() {
    if (CanShowManualReview()) InjectionManager()->Get<IEngineManager>()->OpenUrl(std::string(WebPages::Store));
}

bool ReviewManager::ReviewUIShouldBeShownAtAll() {
    // With levelAsked_ 12, level 21 is too early (21 - 10 = 11), but level 22 passes. If never
    // asked, level 10 passes (10 - 10 >= 0). The version must be greater than the noted one, so an
    // equal version doesn't ask again.
    return game_ && CanShowManualReview() && game_->Level() >= ShowFromLevel &&
           game_->VersionLoaded() > versionAsked_ && game_->Level() - ShowAllLevels >= levelAsked_;
}

void ReviewManager::ShowReviewTeaser(const IUIContext& uiContext) {
    if (!ReviewUIShouldBeShownAtAll()) return;
    // Both values are noted before the question appears, so a refusal counts as a request, too.
    levelAsked_ = game_->Level();
    versionAsked_ = GameBaseCreationDataBase::LatestVersion;
    // Keeps only the address of the context, which must still exist when the first question is
    // answered.
    const auto askForReview = [this, ui = &uiContext] {
        ILidManager& texts = *ui->LidManager();
        ui->UIManager()->ShowChooseMessage(texts.ReviewTeaser2(),
                                           Action<>(Bind<&ReviewManager::ShowManualReview>(this)), {}, texts.Review(),
                                           texts.No(), {}, texts.ReviewTeaser2Title());
    };
    ILidManager& texts = *uiContext.LidManager();
    uiContext.UIManager()->ShowChooseMessage(texts.ReviewTeaser(), Fn(this, askForReview), {}, texts.Yes(), texts.No(),
                                             {}, texts.ReviewTeaserTitle());
}

Bytes ReviewManager::Persist() {
    ConverterToBytesBasedOnBinaryWriter writer;
    writer.WriteByteOrThrow(ReviewVersion);
    writer.WriteIntOrThrow(levelAsked_);
    writer.WriteUShortOrThrow(versionAsked_);
    return writer.GetBytesAndCleanup().Value();
}

// Loads the player's level and the save version at the last request for a review. Data in another format (see
// ReviewVersion) counts as never asked.
Result<> ReviewManager::Unpersist(const Bytes& persistedValue) {
    return NoThrow(ErrorUseCases::GameStorage, [&] {
        levelAsked_ = 0;
        versionAsked_ = 0;
        if (persistedValue.empty() || persistedValue[0] != ReviewVersion) return;
        ConverterFromBytesBasedOnBinaryWriter reader(persistedValue, 1);
        // Held in a local until the version is read, too: if that throws, both fields stay 0.
        const int32_t level = reader.ReadIntOrThrow();
        versionAsked_ = reader.ReadUShortOrThrow();
        levelAsked_ = level;
    });
}

} // namespace kt7
