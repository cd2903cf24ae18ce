/*
 * Presents one skill of the career to the UI and sells its next level. The plain getters pass
 * straight to the skill, while the price and the purchase go through the game, keyed by the
 * skill's type. A purchase first picks its question: skills that add room get one that names the
 * added amount, others the general one through Ask. Both questions run the same callback, which
 * buys the level and hands the result to Finish. Outside the career the static methods do nothing
 * or return false or null.
 */
#include "ui/encapsulations/SkillEncapsulation.h"

#include "contracts/screen/ITutorialManager.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IUIManager.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "core/ui/IUIContext.h"
#include "game/modes/GameReal.h"
#include "game/skills/AquaristSkills.h"
#include "game/skills/DiverSkills.h"
#include "game/skills/ScientistSkills.h"
#include "game/skills/Skills.h"
#include "ui/encapsulations/Operations.h"

namespace kt7 {

namespace {

using SkillTypes = ILogicSkillTypes;

// How many more tanks, nurseries, hybrids or parts of the deep ocean the next level of a skill permits. `Offer` is the
// id of the phrase that offers them.
struct AddedRoom {
    // Stays 0 with an empty Offer for a skill that adds no room. Callers tell such a skill by the
    // empty Offer, not by the 0.
    int Count = 0;
    std::string_view Offer = {};
};
AddedRoom RoomOf(Skills& skills, SkillTypes type) {
    // Both amounts are totals, so the difference is what the next level adds. If the skill gives 5
    // now and 8 with its next level, the result is 3. The parameter is `auto&` so that one lambda
    // serves all four accessors, whatever class each returns.
    const auto added = [](auto& skill) { return skill.GetAdditionalAmount(true) - skill.GetAdditionalAmount(false); };
    switch (type) {
    case SkillTypes::AquaristMoreTanks: return {added(skills.AquaristMoreTanks()), "room.aquariums"};
    case SkillTypes::AquaristMoreNurseries: return {added(skills.AquaristMoreNurseries()), "room.nurseries"};
    case SkillTypes::ScientistXLibraryUpgrade: return {added(skills.ScientistXLibraryUpgrade()), "room.hybrids"};
    case SkillTypes::DiverMoreDeepHabitats: return {added(skills.DiverMoreDeepHabitats()), "room.deephabitats"};
    default: return {};
    }
}

} // namespace

SkillEncapsulation::~SkillEncapsulation() = default;

bool SkillEncapsulation::CanIncreaseCount(GameBase& game, ILogicSkillTypes type) {
    // Null outside the career. The return below turns this, or a type for which there is no skill,
    // into false.
    SkillBase* const skill = game.AsReal() ? game.AsReal()->Skills().GetSkill(type) : nullptr;
    return skill && skill->IsActivatableDueToDependency() && !skill->GetIsActivatedFully();
}
void SkillEncapsulation::IncreaseCountWithUIIntegration(GameBase& game, ILogicSkillTypes type,
                                                        const IUIContext& uiContext, const Action<>& onIncreased,
                                                        bool longVersion) {
    SkillBase* const skill = game.AsReal() ? game.AsReal()->Skills().GetSkill(type) : nullptr;
    // The facade is a temporary that is gone after this statement, while the question may still be
    // open. This works because the purchase callback refers to the skill and not to the facade.
    if (skill)
        SkillEncapsulation(*skill).BuyNextLevelWithUIIntegration(
            *game.AsReal(), uiContext, Fn([onIncreased](ISkillEncapsulation&) { onIncreased(); }), longVersion);
}

std::shared_ptr<const IString> SkillEncapsulation::CapacityQuestion(GameBase& game, ILogicSkillTypes type,
                                                                    const IUIContext& uiContext, bool longVersion) {
    if (!game.AsReal()) return nullptr;
    ILidManager& texts = *uiContext.LidManager();
    const int count = RoomOf(game.AsReal()->Skills(), type).Count;
    const SimpleMonetaryValueStructBased price = game.GetPriceBuyNextSkillLevel(type);
    // Keep these cases in step with RoomOf. A type added only here would ask about 0 more, and one
    // added only there would get the general question although CapacityOffer already names its
    // room.
    switch (type) {
    // Only the question about tanks has a long version; the other cases ignore `longVersion`.
    case SkillTypes::AquaristMoreTanks: return texts.GetBuyAquariumCapacityConfirmation(count, price, longVersion);
    case SkillTypes::AquaristMoreNurseries: return texts.GetBuyNurseryCapacityConfirmation(count, price);
    case SkillTypes::ScientistXLibraryUpgrade: return texts.GetBuyBreedLibraryCapacityConfirmation(count, price);
    case SkillTypes::DiverMoreDeepHabitats: return texts.GetBuyDeepHabitatCapacityConfirmation(count, price);
    default: return nullptr;
    }
}

std::shared_ptr<const IString> SkillEncapsulation::CapacityOffer(GameBase& game, ILogicSkillTypes type,
                                                                 const IUIContext& uiContext) {
    // Outside the career the empty AddedRoom takes the same way as a skill without room: its empty
    // Offer gives null below.
    const AddedRoom room = game.AsReal() ? RoomOf(game.AsReal()->Skills(), type) : AddedRoom();
    ILidManager& texts = *uiContext.LidManager();
    return room.Offer.empty()
               ? nullptr
               : texts.GetLocalizedString(room.Offer, {texts.GetIntegerAsFormattingParameter(room.Count)});
}

ILogicSkillTypes SkillEncapsulation::SkillType() { return skill_.Type(); }
ILogicSkillGroupGroups SkillEncapsulation::Group() { return skill_.Group(); }
uint8_t SkillEncapsulation::CurrentLevelOneBased() { return skill_.CurrentLevelOneBased(); }
uint8_t SkillEncapsulation::TotalLevels() { return skill_.TotalLevels(); }
bool SkillEncapsulation::IsActivatableDueToDependency() { return skill_.IsActivatableDueToDependency(); }
bool SkillEncapsulation::IsActivatedAtAll() { return skill_.IsActivatedAtAll(); }
bool SkillEncapsulation::GetIsActivatedFully() { return skill_.GetIsActivatedFully(); }
SimpleMonetaryValueStructBased SkillEncapsulation::GetPriceBuyNextLevel(GameBase& game) {
    // The skill supplies only its type and the game works out the price, so this agrees with the
    // price in CapacityQuestion.
    return game.GetPriceBuyNextSkillLevel(SkillType());
}
BuyResults SkillEncapsulation::CanBuyNextLevel(GameBase& game) {
    return CodeOf(game.CanBuyNextSkillLevel(SkillType()));
}

std::shared_ptr<const IString> SkillEncapsulation::GetFixedName(const IUIContext& uiContext) {
    return skill_.GetFixedName(uiContext);
}
std::shared_ptr<const IString> SkillEncapsulation::GetDescriptionBasedOnCurrentLevel(const IUIContext& uiContext) {
    return skill_.GetDescription(uiContext);
}
std::shared_ptr<I2DThumbnailInfo> SkillEncapsulation::GetThumbnailInfo(const IUIContext& uiContext) {
    return skill_.GetThumbnailInfo(uiContext);
}
int SkillEncapsulation::GameLevelRequired() { return skill_.GameLevelRequired(); }
bool SkillEncapsulation::IsLevelLocked() { return skill_.IsLevelLocked(); }
int SkillEncapsulation::DefaultSortingRank() { return SkillTypeExtensions::GetDefaultSortingRank(SkillType()); }
std::shared_ptr<const IString> SkillEncapsulation::GetGameLevelRequired(const IUIContext& uiContext,
                                                                        bool withLevelText) {
    return uiContext.LidManager()->GetLevel(GameLevelRequired(), withLevelText);
}

void SkillEncapsulation::BuyNextLevelWithUIIntegration(GameReal& game, const IUIContext& uiContext,
                                                       const Action<ISkillEncapsulation&>& onSuccess,
                                                       bool longVersion) {
    ILidManager& texts = *uiContext.LidManager();
    const SimpleMonetaryValueStructBased price = GetPriceBuyNextLevel(game);
    // Captures the skill instead of `this`, since the facade may be gone when the player answers.
    // The game and the UI context are held by reference and must outlive the question.
    const Func<bool> buy = Fn([&game, &uiContext, &texts, &skill = skill_, onSuccess] {
        const SkillTypes type = skill.Type();
        const BuyResults code = CodeOf(game.BuyNextSkillLevel(type));
        const auto bought = texts.GetSkillBoughtMessage(type);
        // The level is read after the purchase, so only the purchase that ends at level 1 enables
        // the tutorial, and one from 1 to 2 doesn't. The test for success is needed too, or a
        // refused purchase at level 1 would enable it.
        if (BuyResultExtensions::IsSuccess(code) && type == SkillTypes::AquaristLargerTanks &&
            skill.CurrentLevelOneBased() == 1)
            uiContext.TutorialManager()->EnableTutorial(TutorialTypes::SkillLargerTank);
        // A skill without a message of its own may yield null or an empty text; both become a null
        // Toast.
        return Finish(uiContext, code,
                      {.Toast = bought && !bought->Value().empty() ? bought : nullptr,
                       .Then = Fn([&skill, onSuccess] {
                           // Builds a new facade, as the one that started the purchase may no
                           // longer exist. It lives only during the call, so `onSuccess` must not
                           // keep the reference.
                           SkillEncapsulation facade(skill);
                           onSuccess(facade);
                       }),
                       .Price = game.GetPriceBuyNextSkillLevel(type)});
    });
    // A null question means that the skill adds no room, which selects the general question below.
    if (const auto question = CapacityQuestion(game, SkillType(), uiContext, longVersion))
        uiContext.UIManager()->ShowConfirmationMessage(question, price, buy, {});
    else
        Ask(uiContext,
            {ConfirmationTypes::BuySkill, texts.GetBuySkillConfirmationMessage(GetFixedName(uiContext), price), price},
            buy);
}

} // namespace kt7
