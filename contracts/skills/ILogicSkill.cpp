#include "contracts/skills/ILogicSkill.h"

namespace kt7 {

ILogicSkill::~ILogicSkill() = default;
ILogicSkillGroup::~ILogicSkillGroup() = default;
ISkills::~ISkills() = default;

} // namespace kt7
