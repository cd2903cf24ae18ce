#pragma once

namespace platform {
class Content;
}

namespace kt7 {

// Registers what the UI's content needs: components, and short forms of widgets for templates (see WidgetForms.h). Also
// lets the content check read the UI's mappings.
void RegisterUiTypes(platform::Content& content);

} // namespace kt7
