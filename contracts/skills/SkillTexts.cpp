#include "contracts/skills/SkillTypes.h"
#include "contracts/texts/ILidManager.h"
#include "core/ui/IUIContext.h"

#include <utility>

namespace kt7 {

using Text = ILidManager::Text;

Text SkillTypeExtensions::GetName(ILogicSkillTypes type, const IUIContext& uiContext) {
    return uiContext.LidManager()->GetSkillName(type);
}
Text SkillTypeExtensions::GetDescriptionUnfinished(ILogicSkillTypes type, const IUIContext& uiContext, Text parameter1,
                                                   Text parameter2) {
    return uiContext.LidManager()->GetSkillDescription(type, std::move(parameter1), std::move(parameter2), false);
}
Text SkillTypeExtensions::GetDescriptionFinished(ILogicSkillTypes type, const IUIContext& uiContext, Text parameter1,
                                                 Text parameter2) {
    return uiContext.LidManager()->GetSkillDescription(type, std::move(parameter1), std::move(parameter2), true);
}
Text SkillGroupExtensions::GetName(ILogicSkillGroupGroups group, const IUIContext& uiContext) {
    return uiContext.LidManager()->GetSkillGroupName(group);
}

} // namespace kt7
