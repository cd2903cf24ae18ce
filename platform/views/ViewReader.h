#pragma once

#include "platform/content/Template.h"
#include "platform/ui/RectTransform.h"

#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

class ViewReader;
struct ValueKind;

// A short form: what a key of a view's node stands for.
using ViewForm = std::function<void(ViewReader& reader, SceneObject& node, const Json& value)>;

// View templates below content/ui/. Beside the keys of every template:
//     fill                  margins left, bottom, right, top: the usual place, with 0
//     size, at, by          a fixed size at "top", "bottom-left", "center" …, moved by
//     rect                  anything else: min, max, pivot, size, pos
//     row, column, grid     a layout group: its spacing, or its fields
//     use, set, drop        another view's tree, with changed fields ("Inner/Node.Field": value), without some nodes;
//                           by its name alone, whatever its folder
//     repeat                that many copies, Name.0, Name.1 …
// and the short forms that higher layers have registered.
//
// A reference that isn't given takes the node whose id is the field's name, below the component and nearest first.
// Lists take Name.0 …, maps Name.Value, and a record binds inside the node called like it. What `use` brings in is
// closed, but for the children that the file adds there: only a path as the field's value reaches into it. Marks:
// "Template" (filled from a file, by default that of the field's class), "OrSelf" (its own node when there is no
// other), "NoStandIn".
class ViewReader : public TemplateReader {
public:
    ViewReader(Content& content, std::string path);

    SceneObject* FindNode(std::string_view name) override;
    bool FillMissing(const FieldInfo& field, void* value) override;
    void Later(std::function<void()> finish) override;

    // For short forms: a component with its fields.
    void Add(SceneObject& node, std::string_view type, const Json& fields = Json::Object());
    // Adds the keys of a node, as if they stood there.
    void Read(SceneObject& node, const Json& keys) { ReadNode(node, keys); }
    const std::string& Path() const { return path_; }

protected:
    SceneObject& MakeNode(const Json& node, std::string name, Transform& parent) override;
    bool ReadKey(SceneObject& node, std::string_view key, const Json& value) override;

private:
    void PlaceNode(RectTransform& rect, const Json& node, bool given);
    void ReadChildren(SceneObject& node, const Json& children);
    void ReadSet(SceneObject& node, const Json& fields);
    SceneObject* Nearest(const SceneObject& from, std::string_view name) const;
    void Bind(SceneObject& scope, const FieldInfo& field, const ValueKind& kind, void* value, const std::string& name);

    std::string path_;
    SceneObject* bound_ = nullptr;        // whose component is being read
    std::set<const SceneObject*> used_;   // where `use` stands
    std::set<const SceneObject*> closed_; // what it has brought below
    std::vector<SceneObject*> found_;     // for fields that were bound
};

} // namespace platform
