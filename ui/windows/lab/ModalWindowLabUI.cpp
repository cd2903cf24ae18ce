/*
 * Fills the lab's menu, whose three buttons open the windows for crossbreeding, recolouring and
 * stickers. One helper in Configure sets up each button together with its entry in OpenAt, and the
 * player's permissions decide whether the button works or appears locked. Given() supplies the
 * game, and the UI manager opens the chosen window. Configure keeps no results of its own, so it
 * can run again whenever the permissions may have changed.
 */
#include "ui/windows/lab/ModalWindowLabUI.h"

#include "contracts/skills/SkillTypes.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IUIManager.h"
#include "game/core/GameBase.h"
#include "game/core/GamePermissions.h"
#include "game/modes/GameReal.h"
#include "game/skills/Skills.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"

namespace kt7 {

ModalWindowLabUI::~ModalWindowLabUI() = default;

void ModalWindowLabUI::Describe(platform::Fields<ModalWindowLabUI>& fields) {
    fields("Commons", &ModalWindowLabUI::Commons);
    fields("ButtonXBreed", &ModalWindowLabUI::ButtonXBreed);
    fields("ButtonRecolor", &ModalWindowLabUI::ButtonRecolor);
    fields("ButtonPersonalize", &ModalWindowLabUI::ButtonPersonalize);
    fields("OpenAt", &ModalWindowLabUI::OpenAt);
}

void ModalWindowLabUI::Configure() {
    Commons->Configure(WindowType(), Closer());
    const IUIContext& ui = *UIContext();
    IUIManager& manager = *ui.UIManager();
    GameReal* const career = Given().Game->AsReal();
    size_t tile = 0;
    // Each call takes the next entry of OpenAt, so the order of the calls below must match the
    // order of that list, which needs at least three entries; at() throws if there are fewer.
    const auto show = [&](ButtonReplacementV2& button, IconTypesV2 icon, const Text& name, ILogicSkillTypes feature,
                          PermissionResults allowed, const Action<>& open) {
        const bool isLearnt = PermissionResultExtensions::Has(allowed);
        // The level stays 0 if the feature is learnt or the game has no career, as there is no
        // skill to ask in that case.
        const int level = career && !isLearnt ? career->Skills().GetSkill(feature)->GameLevelRequired() : 0;
        // A skill that needs level 12 shows "12" to a player at level 9. From level 12 on, the
        // number is off, although the button stays locked until the permission is there.
        OpenAt.at(tile++)->SetEnabled(level > Given().Game->Level(), Texts().GetIntAsIString(level));
        button.Reconfigure(
            ButtonReplacementV2Callbacks(ui, isLearnt ? icon : IconTypesV2::Locked, name, {open, isLearnt}));
    };
    auto& permissions = Given().Game->Permissions();
    show(*ButtonXBreed, IconTypesV2::XBreed, Texts().XBreed(), ILogicSkillTypes::FeatureXBreedAtAll,
         permissions.CanXBreedAtAll(), Fn([&manager] { manager.ShowBreedLab(); }));
    show(*ButtonRecolor, IconTypesV2::Color, Texts().Recolor(), ILogicSkillTypes::FeatureRecolorCreatures,
         permissions.CanRecolorCreatures(), Fn([&manager] { manager.ShowRecolorCreature(nullptr, nullptr); }));
    show(*ButtonPersonalize, IconTypesV2::Personalize, Texts().Personalize(),
         ILogicSkillTypes::FeaturePlaceStickersOnCreatures, permissions.CanPlaceStickersOnCreatures(),
         Fn([&manager] { manager.ShowPersonalizeCreature(nullptr, nullptr); }));
}

} // namespace kt7
