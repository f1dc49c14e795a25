#include "stage/ui/templates/ViewBuilder.h"

#include <algorithm>

#include "stage/Stage.h"
#include "stage/objects/ObjectElements.h"
#include "stage/ui/drawing/TouchArea.h"
#include "stage/ui/events/UiEvents.h"
#include "stage/ui/layout/RectTransform.h"
#include "stage/ui/templates/ElementAttributes.h"
#include "stage/ui/templates/WideForm.h"

namespace Platform {

ViewBuilder::ViewBuilder(Views& views, std::shared_ptr<const ViewFile> file, ViewParameters parameters) : views(views) {
    ViewScope& scope = *scopes.emplace_back(std::make_unique<ViewScope>(std::move(file), nullptr));
    scope.parameters = std::move(parameters);
    for (auto& [name, parameter] : scope.parameters) parameter.scope = &scope;
}

bool ViewBuilder::Build(const ViewElement& element, SceneObject& object) {
    ViewScope& scope = *scopes.front();
    std::vector<Layer> layers;
    Attributes attributes;
    Collect(element, scope, layers, attributes);
    const bool active = Fill(layers, std::move(attributes), object, {});
    GiveFields();
    // Elements whose condition is false aren't created. Only the root element always exists, because the caller needs
    // an object. If its condition is false, the object stays inactive.
    return active && std::ranges::all_of(layers, [&](Layer& layer) { return IsWanted(*layer.element, *layer.scope); });
}

void ViewBuilder::Make(const ViewElement& element, ViewScope& scope, SceneObject& parent, const Attributes& inherited) {
    if (element.kind == "slot") {
        if (!scope.fillSlot) return;
        const auto fill = std::exchange(scope.fillSlot, nullptr);
        return fill(parent, inherited);
    }
    if (element.isTemplate) {
        scope.templates[element.name] = &views.TemplateOf(scope.file, element, scope.parameters);
        return;
    }
    if (!IsWanted(element, scope)) return;
    std::vector<Layer> layers;
    Attributes attributes;
    Collect(element, scope, layers, attributes);

    ViewAttribute name{"name", element.name, element.place};
    if (!scope.Resolve(name)) name.value.clear();
    SceneObject& object = parent.CreateChild(name.value.empty() ? element.kind : name.value);
    if (!name.value.empty()) name.scope->names.emplace_back(name.value, &object);
    if (!Fill(layers, std::move(attributes), object, inherited)) object.SetActive(false);
}

ViewBuilder::Attributes ViewBuilder::OwnAttributes(const ViewElement& element, ViewScope& scope) const {
    Attributes attributes;
    views.Styles().Append(element.kind, attributes);
    for (const ViewStyleName& style : element.styles) {
        ViewAttribute name{"style", style.name, element.place};
        if (!scope.Resolve(name)) continue;
        if (!views.Styles().Append({style.kind, name.value}, attributes)) {
            element.place.Fail("there is no style ." + name.value);
        }
    }
    for (const ViewAttribute& given : element.attributes) {
        ViewAttribute attribute = given;
        if (scope.Resolve(attribute) && attribute.name != "if") attributes.push_back(std::move(attribute));
    }
    if (element.hasText) {
        ViewAttribute text{"text", element.text, element.place};
        if (scope.Resolve(text)) attributes.push_back(std::move(text));
    }
    return attributes;
}

ViewScope& ViewBuilder::Use(std::shared_ptr<const ViewFile> file, ViewScope& outer, Attributes& attributes) {
    ViewScope& scope = *scopes.emplace_back(std::make_unique<ViewScope>(std::move(file), &outer));
    std::erase_if(attributes, [&](const ViewAttribute& attribute) {
        if (!scope.file->parameters.contains(attribute.name)) return false;
        scope.parameters[attribute.name] = attribute;
        return true;
    });
    return scope;
}

bool ViewBuilder::IsWanted(const ViewElement& element, ViewScope& scope) {
    if (element.hasText) {
        ViewAttribute text{"text", element.text, element.place};
        if (!scope.Resolve(text)) return false;
    }
    for (ViewAttribute attribute : element.attributes) {
        if (attribute.name == "if" && (!scope.Resolve(attribute) || attribute.value == "no")) return false;
    }
    return true;
}

void ViewBuilder::Collect(const ViewElement& element, ViewScope& scope, std::vector<Layer>& layers,
                          Attributes& attributes) {
    layers.push_back({&element, &scope});
    attributes = OwnAttributes(element, scope);
    while (!IsPlainElement(layers.back().element->kind)) {
        const Layer user = layers.back();
        auto file = views.FindFile(user.element->kind);
        if (!file) user.element->place.Fail("there is no element or view " + user.element->kind);
        if (layers.size() > 20) user.element->place.Fail("the view " + user.element->kind + " uses itself");
        ViewScope& inner = Use(file, *user.scope, attributes);
        layers.push_back({&file->root, &inner});
        // The file's own attributes come first, because later ones in the list override them.
        Attributes own = OwnAttributes(file->root, inner);
        own.insert(own.end(), attributes.begin(), attributes.end());
        attributes = std::move(own);
    }
}

bool ViewBuilder::Fill(const std::vector<Layer>& layers, Attributes attributes, SceneObject& object,
                       Attributes inherited) {
    const std::string& kind = layers.back().element->kind;
    if (!IsObjectElement(kind) && !object.Get<RectTransform>()) object.Add<RectTransform>();
    // If the element uses view files, the root elements of these files can have names, too. Register them.
    for (size_t i = 1; i < layers.size(); ++i) {
        ViewAttribute name{"name", layers[i].element->name, layers[i].element->place};
        if (layers[i].scope->Resolve(name) && !name.value.empty()) name.scope->names.emplace_back(name.value, &object);
    }
    // An attribute such as "text-font=44" applies to all texts below this element. This example sets their font size.
    constexpr std::string_view Below = "text-";
    std::erase_if(attributes, [&](ViewAttribute& attribute) {
        if (!attribute.name.starts_with(Below)) return false;
        attribute.name.erase(0, Below.size());
        inherited.push_back(attribute);
        return true;
    });
    if (kind == "Text" || kind == "Icon") {
        // Inherited attributes take precedence over the general style of texts, but not over the element's own
        // attributes.
        Attributes general;
        views.Styles().Append(kind, general);
        const auto own = attributes.begin() + static_cast<std::ptrdiff_t>(general.size());
        for (const ViewAttribute& attribute : inherited) {
            if (kind == "Text" || attribute.name == "color") general.push_back(attribute);
        }
        general.insert(general.end(), own, attributes.end());
        attributes = std::move(general);
    }

    // An attribute such as "wide-left=40" applies only in windows that are wider than high.
    constexpr std::string_view InWideWindows = "wide-";
    Attributes whenWide;
    std::erase_if(attributes, [&](const ViewAttribute& attribute) {
        if (!attribute.name.starts_with(InWideWindows)) return false;
        whenWide.push_back(attribute);
        whenWide.back().name.erase(0, InWideWindows.size());
        return true;
    });
    if (!whenWide.empty()) {
        // If an attribute is set only for wide windows, add its default value for all other windows. Otherwise, the
        // value for wide windows would remain when the window becomes narrow again.
        constexpr std::pair<const char*, const char*> Usual[] = {
            {"hidden", "no"}, {"scale", "1"}, {"turn", "0"}, {"pivot", "0.5,0.5"}, {"padding", "0"}};
        for (const auto& [name, value] : Usual) {
            const auto wide = std::ranges::find(whenWide, name, &ViewAttribute::name);
            const bool isSaid = std::ranges::find(attributes, name, &ViewAttribute::name) != attributes.end();
            if (wide != whenWide.end() && !isSaid) attributes.push_back({name, value, wide->place});
        }
        object.Add<WideForm>(attributes, whenWide);
        if (Stage::Of(object.GetEngine())->screen.IsWide()) {
            attributes.insert(attributes.end(), whenWide.begin(), whenWide.end());
        }
    }

    ElementAttributes used(std::move(attributes));
    bool hidden = false;
    used.Read("hidden", hidden);
    ApplyAttributes(object, kind, used);
    const size_t leftOver = leftOvers.size();
    leftOvers.emplace_back(layers.front().element->kind, std::move(used.list));
    for (size_t i = layers.size(); i-- > 0;) AddBehaviours(layers[i], object, leftOver);
    FillChildren(layers, layers.size() - 1, object, inherited);
    return !hidden;
}

void ViewBuilder::FillChildren(const std::vector<Layer>& layers, size_t index, SceneObject& object,
                               const Attributes& inherited) {
    const Layer& layer = layers[index];
    if (index > 0) {
        layer.scope->fillSlot = [this, layers, index](SceneObject& holder, const Attributes& around) {
            FillChildren(layers, index - 1, holder, around);
        };
    }
    for (const ViewElement& child : layer.element->children) Make(child, *layer.scope, object, inherited);
    // If the view file has no `slot` for elements that are added from outside, append them here.
    if (index == 0) return;
    if (const auto fill = std::exchange(layer.scope->fillSlot, nullptr)) fill(object, inherited);
}

void ViewBuilder::AddBehaviours(const Layer& layer, SceneObject& object, size_t leftOver) {
    for (const ViewBehaviour& line : layer.element->behaviours) {
        const BehaviourTypes::Type* type = views.types.Find(line.type);
        if (!type && views.types.skipsUnknown) continue;
        if (!type) line.place.Fail("there is no behaviour " + line.type);
        Behaviour& behaviour = type->add(object);
        // Make the whole area of a pressable widget react to touches, even if the widget draws nothing. If the template
        // says "touch=no", the object already has a graphic, so no touch area is added.
        if (dynamic_cast<IPressHandler*>(&behaviour) && !object.Get<Graphic>()) object.Add<TouchArea>();
        pending.push_back({&behaviour, type, &line, layer.scope, leftOver});
    }
}

void ViewBuilder::GiveFields() {
    for (const Pending& one : pending) {
        Attributes own;
        for (const ViewAttribute& given : one.line->attributes) {
            ViewAttribute attribute = given;
            if (one.scope->Resolve(attribute)) own.push_back(std::move(attribute));
        }
        if (one.type->fill) {
            FieldReader reader(views, *one.scope, one.line->type, one.line->place, own, leftOvers[one.object].second);
            try {
                one.type->fill(*one.behaviour, reader);
            } catch (const Values::InvalidValue& error) {
                // The behaviour has parsed the field's value itself, so the error doesn't contain the line in the
                // template yet.
                one.line->place.Fail(one.line->type + ": expected " + error.expected);
            }
        }
        if (!own.empty()) own[0].place.Fail(one.line->type + " has no field " + own[0].name);
    }
    if (views.types.skipsUnknown) return;
    for (const auto& [kind, attributes] : leftOvers) {
        if (!attributes.empty()) {
            attributes[0].place.Fail(kind + " has no attribute \"" + attributes[0].name + "\"");
        }
    }
}

}  // namespace Platform
