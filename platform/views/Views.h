#pragma once

#include "platform/content/Json.h"
#include "platform/scene/SceneObject.h"
#include "platform/views/ViewReader.h"

#include <string>
#include <string_view>

namespace platform {

class Content;
class World;

// Makes views known to a world: how the files below content/ui/ are read, and the content check over them.
void AddViews(World& world);

// What a key of a view's node stands for, such as `text`.
void AddViewForm(std::string key, ViewForm form);
// The widget that stands for a field of that type where no view was made yet, as the keys of a node.
void AddStandIn(std::string type, Json node);
Json StandInFor(std::string_view type, std::string_view name);

// Of the view of that name, content/ui/NAME.json or in a folder below; empty: there is none.
std::string PathOfView(std::string_view name);

// The view of a component: the one called like it, or else a column with one line per field of the component. None, and
// an error, when there is no such component either.
SceneObject* ViewOf(std::string_view component);
template <class T>
T* ViewOf() {
    SceneObject* view = ViewOf(ShortTypeName<T>());
    return view ? view->GetInChildren<T>() : nullptr;
}
// That column as a file: the start for the real layout.
Json StandInView(std::string_view component);

} // namespace platform
