#pragma once

namespace kt7 {

// Short forms for view files, as keys of a node:
//     text, image, button, toggle, slider, input, values    a widget in that style
//     over         its overwrites, after it
//     surface      what lies below everything else on the node: shadow, face and shine, or a well. "Button", "Round",
//                  "Panel", "Bar" or "Well", or { kind, radius, gradient or its two colors, face, shadow }. `face`
//                  names a widget, whose gradient can change
//     effect       { show: what, of: whom, set, unset, type }; see the list in the source
// Where nobody has laid out a window yet, fields of these widgets show them too.
void AddWidgetForms();

} // namespace kt7
