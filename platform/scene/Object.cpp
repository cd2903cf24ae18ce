#include "platform/scene/Object.h"

#include "platform/scene/SceneObject.h"
#include "platform/scene/SceneWorks.h"

#include <fmt/core.h>

#include <cassert>
#include <stdexcept>

namespace platform {

namespace {

uint64_t lastId = 0;
// True while MakeCounted creates a component, which then gets an id.
bool componentsCount = false;

} // namespace

void CountObjectsAnew() { lastId = 0; }

Component* MakeCounted(const ComponentType& type) {
    componentsCount = true;
    Component* const made = type.Make();
    componentsCount = false;
    return made;
}

Object::Object(Kinds kind) : id_(kind == Kinds::Component && !componentsCount ? 0 : ++lastId), kind_(kind) {
    assert(!SceneWorks::NowOrNone() || SceneWorks::Now().OnMainThread());
}

Object::~Object() = default;

void Object::Adopt(Object& made) {
    made.made_ = true;
    if (SceneWorks* works = SceneWorks::NowOrNone()) works->Adopt(made);
}

void Destroy(Object* object) {
    if (object && !object->destroyed_) SceneWorks::End(*object, false);
}

void DestroyNow(Object* object) {
    if (object && !object->destroyed_) SceneWorks::End(*object, true);
}

namespace detail {

Life::Token WatchObject(const Object& object) { return object.ObjectLife().Watch(); }

Life::Token WatchObject(const Transform& transform) { return transform.Owner().ObjectLife().Watch(); }

void UsedAfterDestroy(const char* type) {
    throw std::logic_error(fmt::format("used an object that is not there or was destroyed: {}", type));
}

} // namespace detail

} // namespace platform
