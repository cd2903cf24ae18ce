#pragma once

namespace platform {
class Content;
}

namespace kt7 {

// Registers the UI's components, and the short forms of its widgets for templates (see WidgetForms.h).
void RegisterUiTypes(platform::Content& content);

} // namespace kt7
