#pragma once

namespace kt7 {

// Two keys of views:
//     step    the node is the target of a step, or of each in a list; {"TimeWarpClose": "Commons/ButtonClose"} means
//             a node below it
//     mark    a glowing dot on the node while something new lies behind it: a TutorialHighlightTypes, or a list; or on
//             a node below it, as above
void AddTutorialForms();

} // namespace kt7
