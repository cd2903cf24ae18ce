#pragma once

#include "platform/content/FieldReader.h"
#include "platform/content/Json.h"
#include "platform/scene/Ref.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

class Content;
class SceneObject;
class Transform;

// Trees of scene objects as JSON: `id`, `off`, `layer`, `position`, `euler`, `scale`, `has` (components with their
// fields) and `children`. Files().Load<SceneObject>(path) gives such a tree below an object that is never active; users
// instantiate it. Packages with keys of their own derive from this class.
class TemplateReader : public FieldReader {
public:
    using FieldReader::FieldReader;
    ~TemplateReader() override; // an incomplete tree goes with it

    // Makes the tree. Its references are still empty.
    void Begin(const Json& tree, Transform& parent, const std::string& name);
    // None, and errors, when something is wrong.
    SceneObject* Complete();
    SceneObject* FindNode(std::string_view name) override;

protected:
    virtual SceneObject& MakeNode(const Json& node, std::string name, Transform& parent);
    // False for an unknown key.
    virtual bool ReadKey(SceneObject& node, std::string_view key, const Json& value);

    SceneObject* Root() const { return root_.Get(); }
    void ReadNode(SceneObject& node, const Json& json);
    // `also`: a key beside the fields.
    void ReadComponent(SceneObject& node, std::string_view type, const Json& fields, std::string_view also = {});

private:
    Ref<SceneObject> root_;
    bool complete_ = false;
};

// How the files of a folder are read, "ui/" for views. Others are plain templates.
using TemplateMaker = std::function<std::shared_ptr<TemplateReader>(Content& content, const std::string& path)>;
void ReadTemplatesBy(Content& content, std::string folder, TemplateMaker make);

// For tests: a tree as such a file, without what is as usual.
Json WriteTemplate(const SceneObject& tree);

// Makes SceneObject a kind of asset.
void AddTemplates(Content& content);

} // namespace platform
