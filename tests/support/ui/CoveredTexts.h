#pragma once

#include <set>
#include <string>

namespace platform {
class SceneObject;
}

namespace tests {

// Whether the object belongs to something that scrolls.
bool IsInList(const platform::SceneObject& node);

// Returns a sentence for each text of the window over which a control is drawn. Lists are left out.
std::set<std::string> TextsBelowControls(const platform::SceneObject& window);

} // namespace tests
