#pragma once

namespace kt7 {

// Registers two keys for templates:
//     step    makes the node the target of a step (TutorialTypes), or of several in a list. An object such as
//             {"TimeWarpClose": "Commons/ButtonClose"} makes a node below it the target.
//     mark    shows a glowing dot on the node while it leads to something new (TutorialHighlightTypes, or a list). An
//             object puts the dot on a node below it, as for "step".
void AddTutorialForms();

} // namespace kt7
