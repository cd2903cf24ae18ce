#include "contracts/skills/SkillTypes.h"
#include "game/hints/HintsImpl.h"
#include "game/modes/GameReal.h"
#include "game/skills/SkillBase.h"
#include "game/skills/Skills.h"

// When it makes sense to lead the player somewhere.
namespace kt7 {

namespace {

using Actions = IHintsHintActions;
using Windows = ModalWindowTypes;

// None in a sandbox game, and while the player's level is too low.
template <ILogicSkillTypes Type>
SkillBase* UnlockedSkill(GameBase& game) {
    GameReal* const real = game.AsReal();
    SkillBase* const skill = real ? real->Skills().GetSkill(Type) : nullptr;
    return skill && !skill->IsLevelLocked() ? skill : nullptr;
}
template <ILogicSkillTypes Type>
bool Feature(GameBase& game) {
    return UnlockedSkill<Type>(game) != nullptr;
}
template <ILogicSkillTypes Type>
bool Offer(GameBase& game) {
    SkillBase* const skill = UnlockedSkill<Type>(game);
    return skill && !skill->GetIsActivatedFully();
}
template <ILogicSkillTypes Type>
bool Activated(GameBase& game) {
    SkillBase* const skill = UnlockedSkill<Type>(game);
    return skill && skill->GetIsActivatedFully();
}
bool Always(GameBase&) { return true; }
bool Never(GameBase&) { return false; }

struct Row {
    Actions Action;
    Windows Elsewhere; // not offered from the window that it leads to
    bool (*IsAvailable)(GameBase& game);
};

// Actions that aren't listed are always available.
using Skill = ILogicSkillTypes;
// clang-format off
constexpr Row Rows[] = {
    {Actions::OpenMainMissions,          Windows::Missions,            &Always},
    {Actions::OpenSkillDiveFaster,       Windows::DetailedSkillList,   &Offer<Skill::DiverTurboDive>},
    {Actions::ShowShopFeederCleaner,     Windows::Shop,                &Never},
    {Actions::OpenDiscoveryMissions,     Windows::Missions,            &Feature<Skill::FeatureDiscoveries>},
    {Actions::OpenPersonalize,           Windows::PersonalizeCreature, &Feature<Skill::FeaturePlaceStickersOnCreatures>},
    {Actions::OpenRecolor,               Windows::RecolorCreature,     &Feature<Skill::FeatureRecolorCreatures>},
    {Actions::OpenBreedLab,              Windows::BreedLab,            &Feature<Skill::FeatureXBreedAtAll>},
    {Actions::OpenSkillLargerTank,       Windows::DetailedSkillList,   &Offer<Skill::AquaristLargerTanks>},
    {Actions::OpenSkillOwnBackgrounds,   Windows::DetailedSkillList,   &Offer<Skill::AquaristWallpaper>},
    {Actions::OpenSkillBetterFood,       Windows::DetailedSkillList,   &Offer<Skill::AquaristBetterFood>},
    {Actions::OpenSkillAllWaterHybrids,  Windows::DetailedSkillList,   &Activated<Skill::ScientistBrackishXBreed>},
    {Actions::OpenStorage,               Windows::ItemsInStorage,      &Always},
    {Actions::OpenNeighbors,             Windows::Social,              &Always},
    {Actions::ShowSettings,              Windows::Settings,            &Always},
    {Actions::ShowSettingsConfirmations, Windows::Settings,            &Always},
    {Actions::ShowSettingsGfx,           Windows::Settings,            &Always},
    {Actions::OpenSkillLargerJellyTanks, Windows::DetailedSkillList,   &Offer<Skill::AquaristLargerTanksRound>},
    {Actions::OpenSkillJellyTanks,       Windows::DetailedSkillList,   &Feature<Skill::FeatureJellywater>},
    {Actions::OpenSkillRecolorGravel,    Windows::DetailedSkillList,   &Offer<Skill::AquaristGravelPaint>},
};
// clang-format on

} // namespace

bool IHintsExtensions::IsCurrentlyAvailable(IHintsHintActions action, GameBase& game, ModalWindowTypes currentWindow) {
    for (const Row& row : Rows)
        if (row.Action == action) return row.Elsewhere != currentWindow && row.IsAvailable(game);
    return true;
}

} // namespace kt7
