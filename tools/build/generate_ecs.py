#!/usr/bin/env python3
"""Generates the component classes and the six contexts from the component catalogue (src/ecs/catalogue).

    generate_ecs.py CATALOGUE OUTPUT     writes the code to the folder OUTPUT
    generate_ecs.py CATALOGUE --numbers  lists the components of each context with their numbers

src/ecs/catalogue/README.md describes the format of the catalogue.
"""
import pathlib
import re
import sys
from dataclasses import dataclass, field

CONTEXTS = ["Game", "GameState", "History", "Input", "RemoteState", "Timeout"]
OUTSIDE_NAMESPACE = {"UIGameplayTutorialProgressVisualComponent"}


@dataclass
class Member:
    type: str
    name: str
    kind: str  # "field", "property" or "private"


@dataclass
class Component:
    class_name: str
    group: str
    contexts: dict  # for each context that has the component: whether only one entity can have it
    index_key: str = ""
    synced: bool = False
    value: bool = False
    wire: bool = False
    saved: bool = False
    comment: list = field(default_factory=list)
    members: list = field(default_factory=list)
    operations: list = field(default_factory=list)

    @property
    def name(self):
        return self.class_name.removesuffix("Component")

    @property
    def stem(self):
        return self.name[0].lower() + self.name[1:]

    @property
    def full_name(self):
        return self.class_name if self.class_name in OUTSIDE_NAMESPACE else "Gameplay." + self.class_name

    @property
    def cpp(self):
        return self.full_name.replace(".", "::")

    @property
    def parameters(self):
        return [m for m in self.members if m.kind != "private"]

    @property
    def fields(self):
        return [m for m in self.members if m.kind == "field"]

    @property
    def is_flag(self):
        return not self.members

    @property
    def is_record(self):
        """Whether the component has several plain fields. Callers can then pass them by name in one object."""
        return len(self.members) > 1 and self.fields == self.members


def fail(path, line, message):
    sys.exit(f"{path}:{line}: {message}")


def read_types(path):
    types = {}
    for number, line in enumerate(path.read_text().splitlines(), 1):
        if line.strip() and not line.startswith("#"):
            parts = line.split(None, 2)
            if len(parts) != 3:
                fail(path, number, "expected a name, a kind and a C++ type")
            types[parts[0]] = (parts[1], parts[2])
    return types


def read_components(path, types):
    components, comment = [], []
    for number, line in enumerate(path.read_text().splitlines(), 1):
        text = line.split("  # ")[0].rstrip()
        if not text:
            comment = []
        elif text.startswith("#"):
            comment.append(text[1:].strip())
        elif not text.startswith(" "):
            head, *marks = [part.strip() for part in text.split("|")]
            class_name, contexts = head.split(":")
            held = {}
            for context in contexts.split(","):
                context = context.strip()
                if context.rstrip("*") not in CONTEXTS:
                    fail(path, number, f"unknown context '{context}'")
                held[context.rstrip("*")] = context.endswith("*")
            component = Component(class_name, path.stem, held, comment=comment)
            for mark in marks:
                if mark.startswith("index "):
                    component.index_key = mark.split()[1]
                elif mark in ("synced", "value", "wire", "saved"):
                    setattr(component, mark, True)
                else:
                    fail(path, number, f"unknown mark '{mark}'")
            components.append(component)
        elif text.strip().startswith("operation "):
            components[-1].operations.append(text.strip().removeprefix("operation "))
        else:
            words = text.split()
            kind = words.pop(0) if words[0] in ("property", "private") else "field"
            if len(words) != 2 or words[0] not in types:
                fail(path, number, f"expected a known type and a name, found '{text.strip()}'")
            components[-1].members.append(Member(words[0], words[1], kind))
    return components


def numbered(components, context):
    """Returns a context's components in the order of their numbers. Messages contain these numbers, so clients and
    servers need the same order: by full class name, ignoring case."""
    return sorted((c for c in components if context in c.contexts), key=lambda c: c.full_name.lower())


class Writer:
    def __init__(self, types):
        self.types = types

    def held_as(self, type_name):
        kind, cpp = self.types[type_name]
        return {"view": f"Platform::Ref<{cpp}>", "object": f"{cpp}*", "shared": f"std::shared_ptr<{cpp}>"}.get(
            kind, cpp)

    def passed_as(self, type_name):
        cpp = self.held_as(type_name)
        kind = self.types[type_name][0]
        small = kind in ("object", "enum") or re.fullmatch(
            r"u?int\d+_t|float|bool|Platform::(Vector2|Vector3|Rect)|Gameplay::(Team|StrokeType)|Gameplay::Hit\w+", cpp)
        return cpp if small else f"const {cpp}&"

    def acts_on_view(self, component):
        return any(m.kind == "property" for m in component.members) and any(
            self.types[m.type][0] == "view" for m in component.fields)

    def parameter_list(self, component):
        return ", ".join(
            f"{self.passed_as(m.type)} new{m.name[0].upper()}{m.name[1:]}" for m in component.parameters)

    def forward_declarations(self):
        spaces = {}
        for kind, cpp in self.types.values():
            if kind == "value":
                continue
            space, _, name = cpp.removeprefix("const ").rpartition("::")
            what = f"enum class {name} : int32_t;" if kind == "enum" else f"class {name};"
            spaces.setdefault(space, set()).add(what)
        spaces["Platform"].discard("class SceneObject;")
        lines = ["#pragma once", "", "#include <cstdint>", "",
                 "// Types that components refer to and that other rooms define.", "",
                 "class GameEntity;", "namespace Platform {", "class NetworkReader;", "class SceneObject;", "}", ""]
        for space in sorted(spaces):
            if space:
                lines.append(f"namespace {space} {{")
            lines += sorted(spaces[space])
            if space:
                lines.append("}")
        return "\n".join(lines) + "\n"

    def component(self, c):
        lines = [f"// {line}" for line in c.comment]
        lines.append(f"struct {c.class_name} {{")
        for m in c.members:
            if m.kind == "field":
                lines.append(f"    {self.held_as(m.type)} {m.name}{{}};")
        for m in c.members:
            if m.kind == "property":
                lines.append(f"    {self.held_as(m.type)} {m.name}() const;")
                lines.append(f"    void Set{m.name}({self.passed_as(m.type)} value);")
        lines += [f"    {operation};" for operation in c.operations]
        if c.fields:
            visits = " ".join(f'visit("{m.name}", self.{m.name});' for m in c.fields)
            lines += ["", "    template <class Self, class Visitor>",
                      f"    static void Describe(Self& self, Visitor&& visit) {{ {visits} }}"]
        if c.wire:
            lines += ["    void Serialize(Platform::NetworkWriter& writer) const;",
                      "    void Deserialize(Platform::NetworkReader& reader);"]
        private = [m for m in c.members if m.kind == "private"]
        if private:
            lines += ["", "private:"] + [f"    {self.held_as(m.type)} {m.name};" for m in private]
        lines.append("};")
        return "\n".join(lines)

    def component_header(self, components):
        inside = [c for c in components if c.class_name not in OUTSIDE_NAMESPACE]
        outside = [c for c in components if c.class_name in OUTSIDE_NAMESPACE]
        parts = ["#pragma once\n", '#include "ecs/components/FieldTypes.h"\n', "namespace Gameplay {\n"]
        parts += [self.component(c) + "\n" for c in inside] + ["}  // namespace Gameplay"]
        parts += ["\n" + self.component(c) for c in outside]
        return "\n".join(parts) + "\n"

    def wire_source(self, components):
        groups = sorted({c.group for c in components if c.wire})
        lines = [f'#include "ecs/generated/components/{group}.h"' for group in groups]
        lines += ['#include "ecs/components/WireFields.h"', "", "namespace Gameplay {", ""]
        for c in components:
            if c.wire:
                lines += [f"void {c.class_name}::Serialize(Platform::NetworkWriter& writer) const {{",
                          "    WriteFields(writer, *this);", "}",
                          f"void {c.class_name}::Deserialize(Platform::NetworkReader& reader) {{",
                          "    ReadFields(reader, *this);", "}"]
        return "\n".join(lines + ["", "}  // namespace Gameplay", ""])

    def saved_header(self, components):
        saved = [c for c in components if c.saved]
        lines = ["#pragma once", "", "#include <tuple>", ""]
        lines += [f'#include "ecs/generated/components/{group}.h"' for group in sorted({c.group for c in saved})]
        lines += ["", "namespace Gameplay {", "", "// The components that are saved in blueprints.",
                  "using SavedComponents = std::tuple<"]
        lines += [",\n".join(f"    {c.class_name}" for c in saved) + ">;", "", "}  // namespace Gameplay", ""]
        return "\n".join(lines)

    def context_header(self, context, components):
        """Returns the header with a context's lookup, entity, matchers and context class. Includers need the definitions
        of only those components that they use."""
        entity, lookup = f"{context}Entity", f"{context}ComponentsLookup"
        o = ["#pragma once", "", "#include <functional>", "#include <memory>", "#include <string>", "",
             '#include "ecs/components/FieldTypes.h"', '#include "ecs/framework/Context.h"',
             '#include "ecs/framework/Matcher.h"', "", "namespace Gameplay {"]
        o += [f"struct {c.class_name};" for c in components if c.class_name not in OUTSIDE_NAMESPACE]
        o += ["}"] + [f"struct {c.class_name};" for c in components if c.class_name in OUTSIDE_NAMESPACE]
        o += ["", f"struct {lookup} {{", "    enum : int {"]
        o += [f"        {c.name} = {i}," for i, c in enumerate(components)]
        o += [f"        TotalComponents = {len(components)}", "    };", "};", ""]

        o += [f"class {entity} final : public Ecs::EntityWithSlots<{lookup}::TotalComponents> {{", "public:",
              f"    explicit {entity}(Ecs::ContextBase& context) : EntityWithSlots(context) {{}}",
              "    static const Ecs::ContextInfo& Info();", ""]
        for c in components:
            index = f"{lookup}::{c.name}"
            if c.is_flag:
                o += [f"    bool is{c.name}() const {{ return HasComponent({index}); }}",
                      f"    void set{c.name}(bool value) {{ SetFlag({index}, value); }}"]
                continue
            if c.value:
                o.append(f"    {c.cpp} {c.stem}() const;")
            else:
                o.append(f"    {c.cpp}& {c.stem}() const {{ return *static_cast<{c.cpp}*>(GetComponent({index})); }}")
            o += [f"    bool has{c.name}() const {{ return HasComponent({index}); }}",
                  f"    void Add{c.name}({self.parameter_list(c)});",
                  f"    void Replace{c.name}({self.parameter_list(c)});"]
            if c.is_record:
                o += [f"    void Add{c.name}(const {c.cpp}& fields);", f"    void Replace{c.name}(const {c.cpp}& fields);"]
            o.append(f"    void Remove{c.name}() {{ RemoveComponent({index}); }}")
        o += ["};", "", f"class {context}Matcher {{", "public:"]
        o += [f"    static constexpr Ecs::ComponentMatcher<{entity}> {c.name}{{{i}}};" for i, c in enumerate(components)]
        o += ["", "    template <class... Components>", "    static constexpr auto AllOf(Components... components) {",
              f"        return Ecs::MatchAllOf<{entity}>(components...);", "    }",
              "    template <class... Components>", "    static constexpr auto AnyOf(Components... components) {",
              f"        return Ecs::Matcher<{entity}>().AnyOf(components...);", "    }", "};", ""]

        o += [f"class {context}Context final : public Ecs::Context<{entity}> {{", "public:", "    using Context::Context;", ""]
        for c in components:
            if not c.contexts[context]:
                continue
            o.append(f"    {entity}* {c.stem}Entity() {{ return GetComponentGroup({lookup}::{c.name}).GetSingleEntity(); }}")
            if c.is_flag:
                o += [f"    bool is{c.name}() {{ return {c.stem}Entity() != nullptr; }}",
                      f"    void set{c.name}(bool value);"]
            else:
                o += [f"    {c.cpp}& {c.stem}() {{ return Holder({c.stem}Entity(), {lookup}::{c.name}).{c.stem}(); }}",
                      f"    bool has{c.name}() {{ return {c.stem}Entity() != nullptr; }}",
                      f"    {entity}* Set{c.name}({self.parameter_list(c)});",
                      f"    void Replace{c.name}({self.parameter_list(c)});",
                      f"    void Remove{c.name}() {{ Holder({c.stem}Entity(), {lookup}::{c.name}).Destroy(); }}"]
        o += ["", "    // Return the entities whose component has this key. The sets are updated automatically."]
        for i, c in enumerate(self.indexed(components)):
            key = next(m for m in c.members if m.name == c.index_key)
            o += [f"    const Ecs::EntitySet<{entity}>& GetEntitiesWith{c.name}({self.held_as(key.type)} {key.name}) {{",
                  f"        return GetEntitiesWith({i}, static_cast<int>({key.name}));", "    }"]
        o += ["};", ""]
        return "\n".join(o)

    @staticmethod
    def indexed(components):
        return [c for c in components if c.index_key]

    def fill_and(self, verb, context, c):
        """Returns the functions that add or replace a component. The verb is Add or Replace."""
        values = []
        for m in c.parameters:
            value = f"new{m.name[0].upper()}{m.name[1:]}"
            values.append(f"    component->Set{m.name}({value});" if m.kind == "property" else
                          f"    component->{m.name} = {value};")
        ways = [(self.parameter_list(c), values)]
        if c.is_record:
            ways.append((f"const {c.cpp}& fields", ["    *component = fields;"]))
        lines = []
        for parameters, fill in ways:
            lines += [f"void {context}Entity::{verb}{c.name}({parameters}) {{",
                      f"    auto* component = static_cast<{c.cpp}*>(MakeComponent({context}ComponentsLookup::{c.name}));",
                      *fill, f"    {verb}Component({context}ComponentsLookup::{c.name}, component);", "}"]
        return lines

    def entity_source(self, context, components):
        groups = sorted({c.group for c in components})
        o = [f'#include "ecs/generated/{context}Context.h"', ""]
        o += [f'#include "ecs/generated/components/{group}.h"' for group in groups] + [""]
        for c in components:
            if c.is_flag:
                continue
            o += self.fill_and("Add", context, c) + self.fill_and("Replace", context, c)
            if c.value:
                o += [f"{c.cpp} {context}Entity::{c.stem}() const {{",
                      f"    return *static_cast<{c.cpp}*>(GetComponent({context}ComponentsLookup::{c.name}));", "}"]
        return "\n".join(o) + "\n"

    def context_source(self, context, components):
        entity = f"{context}Entity"
        groups = sorted({c.group for c in components})
        o = [f'#include "ecs/generated/{context}Context.h"', "", '#include "ecs/framework/EcsError.h"']
        o += [f'#include "ecs/generated/components/{group}.h"' for group in groups]
        o += ["", f"const Ecs::ContextInfo& {entity}::Info() {{", "    static const Ecs::ComponentType components[] = {"]
        o += [f'        Ecs::DescribeComponent<{c.cpp}>("{c.name}", "{c.full_name}"),' for c in components]
        o += ["    };", "    static const Ecs::IndexType indices[] = {"]
        o += [f"        {{{context}ComponentsLookup::{c.name}, [](const void* component) {{ return static_cast<int>("
              f"static_cast<const {c.cpp}*>(component)->{c.index_key}); }}}}," for c in self.indexed(components)]
        o += ["    };", f'    static const Ecs::ContextInfo info{{"{context}", components, indices}};',
              "    return info;", "}", ""]
        for c in components:
            if not c.contexts[context]:
                continue
            if c.is_flag:
                o += [f"void {context}Context::set{c.name}(bool value) {{", f"    if (value == is{c.name}()) return;",
                      "    if (value) {", f"        CreateEntity()->set{c.name}(true);", "    } else {",
                      f"        {c.stem}Entity()->Destroy();", "    }", "}"]
                continue
            arguments = ", ".join(f"new{m.name[0].upper()}{m.name[1:]}" for m in c.parameters)
            o += [f"{entity}* {context}Context::Set{c.name}({self.parameter_list(c)}) {{",
                  f"    if (has{c.name}()) {{",
                  f'        throw Ecs::EcsError("Could not set {c.name}!\\n" + ToString() +',
                  f'                                " already has an entity with {c.full_name}!",',
                  f'                            "You should check if the context already has a {c.stem}Entity before "',
                  f'                            "setting it or use context.Replace{c.name}().");', "    }",
                  f"    {entity}* entity = CreateEntity();", f"    entity->Add{c.name}({arguments});",
                  "    return entity;", "}",
                  f"void {context}Context::Replace{c.name}({self.parameter_list(c)}) {{",
                  f"    if ({entity}* entity = {c.stem}Entity()) {{", f"        entity->Replace{c.name}({arguments});",
                  "    } else {", f"        Set{c.name}({arguments});", "    }", "}"]
        return "\n".join(o) + "\n"

    def shared_interfaces(self, components):
        o = ["#pragma once", "", "#include <concepts>", "",
             "// Concepts for components that exist in several contexts, for code that works with entities of any of them.", ""]
        for c in sorted(components, key=lambda c: c.full_name.lower()):
            if len(c.contexts) < 2:
                continue
            test = f"entity.is{c.name}()" if c.is_flag else f"entity.has{c.name}()"
            o.append(f"template <class Entity>\nconcept I{c.name}Entity = requires(Entity entity) {{ {test}; }};")
        return "\n".join(o) + "\n"

    def sync_table(self, components):
        """Returns the header that lists the components of an entity state record, with their numbers in each context."""
        synced = [c for c in numbered(components, "RemoteState") if c.synced]
        o = ["#pragma once", "", '#include "ecs/generated/GameContext.h"', '#include "ecs/generated/HistoryContext.h"',
             '#include "ecs/generated/RemoteStateContext.h"']
        o += [f'#include "ecs/generated/components/{group}.h"' for group in sorted({c.group for c in synced})]
        o += ["", "// Calls visit.operator()<Component>(remoteStateIndex, gameIndex, historyIndex) for each component in an entity",
              "// state record, in the order of their record ids.",
              "template <class Visitor>", "void ForEachSyncedComponent(Visitor&& visit) {"]
        for c in synced:
            o += [f"    visit.template operator()<{c.cpp}>(RemoteStateComponentsLookup::{c.name}, "
                  f"GameComponentsLookup::{c.name},", f"        HistoryComponentsLookup::{c.name});"]
        return "\n".join(o + ["}", ""])


written = set()


def write(path, text):
    """Writes the file only if its text has changed, so that nothing is recompiled unnecessarily."""
    written.add(path)
    if not path.exists() or path.read_text() != text:
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_text(text)


def main():
    catalogue = pathlib.Path(sys.argv[1])
    types = read_types(catalogue / "types.txt")
    groups = {path.stem: read_components(path, types)
              for path in sorted(catalogue.glob("*.txt")) if path.stem != "types"}
    components = [c for group in groups.values() for c in group]

    if sys.argv[2] == "--numbers":
        for context in CONTEXTS:
            for index, c in enumerate(numbered(components, context)):
                print(context, index, c.name, "unique" if c.contexts[context] else "")
        return

    output = pathlib.Path(sys.argv[2]) / "ecs/generated"
    writer = Writer(types)
    write(output / "ForwardDeclarations.h", writer.forward_declarations())
    write(output / "SharedEntities.h", writer.shared_interfaces(components))
    write(output / "SyncedComponents.h", writer.sync_table(components))
    write(output / "WireComponents.cpp", writer.wire_source(components))
    write(output / "SavedComponents.h", writer.saved_header(components))
    for name, group in groups.items():
        write(output / "components" / f"{name}.h", writer.component_header(group))
    for context in CONTEXTS:
        held = numbered(components, context)
        write(output / f"{context}Context.h", writer.context_header(context, held))
        write(output / f"{context}Context.cpp", writer.context_source(context, held))
        # Some components call methods of views. Their accessors need the code of these views, so each of them gets a
        # source file of its own. Programs that don't use these accessors, such as servers, can then be linked without
        # any views.
        acting = [c for c in held if writer.acts_on_view(c)]
        write(output / f"{context}Entity.cpp", writer.entity_source(context, [c for c in held if c not in acting]))
        for c in acting:
            write(output / "views" / f"{context}{c.name}.cpp", writer.entity_source(context, [c]))
    for old in output.rglob("*.*"):
        if old not in written:
            old.unlink()


main()
