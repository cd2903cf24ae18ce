/*
 * Turns the template keys "step" and "mark" into components on a scene node. Each key has a
 * function that translates its JSON value into field lists and adds a component for each of them.
 */
#include "ui/tutorial/TutorialForms.h"

#include "platform/views/Views.h"

namespace kt7 {

using platform::Json, platform::SceneObject, platform::ViewReader;

namespace {

// For {"TimeWarpClose": "Commons/ButtonClose"} the member's name becomes TutorialType and its
// value StepTarget. Texts and list entries come without a target, so StepTarget is left out.
void AddStep(ViewReader& reader, SceneObject& node, const Json& value) {
    const auto add = [&](const Json& step, const Json& target) {
        Json::Object fields{{"TutorialType", step}};
        if (target.AsText()) fields.push_back({"StepTarget", target});
        reader.Add(node, "TutorialUIProvider", fields);
    };
    if (value.AsObject())
        for (const Json::Member& member : *value.AsObject()) add(member.Name, member.Value);
    else if (value.AsList())
        for (const Json& step : *value.AsList()) add(step, {});
    else
        add(value, {});
}

// Unlike in AddStep, a list isn't split: it fills HighlightTypes of one component, so a single dot
// serves all its marks.
void AddMark(ViewReader& reader, SceneObject& node, const Json& value) {
    const auto add = [&](const Json& types, const Json& marked) {
        Json::Object fields{{"HighlightTypes", types.AsList() ? types : Json(Json::List{types})}};
        if (marked.AsText()) fields.push_back({"MarkedNode", marked});
        reader.Add(node, "TutorialHighlightAware", fields);
    };
    if (!value.AsObject()) return add(value, {});
    for (const Json::Member& member : *value.AsObject()) add(member.Name, member.Value);
}

} // namespace

void AddTutorialForms() {
    platform::AddViewForm("step", AddStep);
    platform::AddViewForm("mark", AddMark);
}

} // namespace kt7
