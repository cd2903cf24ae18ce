#pragma once

namespace kt7 {

// Registers short forms for templates, as keys of a node:
//     text, image, button, toggle, slider, input, values    a widget in that style
//     over         the widget's overwrites; must follow the widget
//     surface      the background of the node: shadow, face and shine, or an inset field. "Button", "Round", "Panel",
//                  "Bar" or "Well", or { kind, radius, gradient or colors, face, shadow }. `face` gives the face a
//                  name, so that code can change its gradient
//     effect       { show, of, set, unset, type }; see Effects in the source file
// A window without a template shows its fields as a column of these widgets.
void AddWidgetForms();

} // namespace kt7
