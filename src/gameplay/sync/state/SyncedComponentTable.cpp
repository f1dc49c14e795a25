#include "gameplay/sync/state/SyncedComponentTable.h"

#include <array>
#include <vector>

#include "ecs/components/WireFields.h"
#include "ecs/generated/SyncedComponents.h"
#include "gameplay/sync/state/FieldText.h"
#include "gameplay/sync/state/StateComparison.h"

namespace Gameplay {

namespace {

// Visits the component's fields in the order in which they are sent. Only ECSStrokeContactComponent declares its fields
// in a different order.
template <class Component, class Visitor>
void DescribeOnWire(Component& component, Visitor&& visit) {
    using Plain = std::remove_const_t<Component>;
    if constexpr (std::is_same_v<Plain, ECSStrokeContactComponent>) {
        visit("TicksFromInitialPosition", component.TicksFromInitialPosition);
        visit("StrokeTick", component.StrokeTick);
        visit("StrokePoint", component.StrokePoint);
        visit("StrokeType", component.StrokeType);
        visit("LongCatch", component.LongCatch);
        visit("ScoreVariables", component.ScoreVariables);
    } else {
        Plain::Describe(component, visit);
    }
}

template <class Component>
void Write(Platform::NetworkWriter& writer, const void* component) {
    if constexpr (std::is_empty_v<Component>) {
        writer.WriteBool(true);
    } else {
        DescribeOnWire(*static_cast<const Component*>(component),
                       [&](const char*, const auto& field) { WriteField(writer, field); });
    }
}

template <class Component>
void Read(Platform::NetworkReader& reader, Ecs::EntityBase& entity, int index) {
    if constexpr (std::is_empty_v<Component>) {
        entity.SetFlag(index, reader.ReadBool());
    } else {
        Component component;
        DescribeOnWire(component, [&](const char*, auto& field) { ReadField(reader, field); });
        if constexpr (requires { component.GenerateTrajectory(); }) component.GenerateTrajectory();
        void* held = entity.MakeComponent(index);
        *static_cast<Component*>(held) = std::move(component);
        entity.ReplaceComponent(index, held);
    }
}

// Calls visit with each pair of fields from two components of the same type, until visit returns false.
template <class Component, class Visitor>
bool ForEachFieldPair(const Component& ours, const Component& theirs, Visitor&& visit) {
    bool goOn = true;
    Component::Describe(ours, [&]<class Field>(const char*, const Field& field) {
        if (!goOn) return;
        const auto offset = reinterpret_cast<const char*>(&field) - reinterpret_cast<const char*>(&ours);
        goOn = visit(field, *reinterpret_cast<const Field*>(reinterpret_cast<const char*>(&theirs) + offset));
    });
    return goOn;
}

template <class Component>
bool Agree(const void* ours, const void* theirs) {
    if constexpr (std::is_empty_v<Component>) {
        return true;  // flags have no fields
    } else {
        const auto& a = *static_cast<const Component*>(ours);
        const auto& b = *static_cast<const Component*>(theirs);
        // Compare the component's only field exactly, without the tolerance that other floats have.
        if constexpr (std::is_same_v<Component, ECSQuickCatchComponent>) return a.HelpNormalized == b.HelpNormalized;
        return ForEachFieldPair(a, b, [](const auto& x, const auto& y) { return FieldsAgree(x, y); });
    }
}

// Builds a string that compares the client's version of a component with the match server's. Each line shows one field,
// such as "1:2" if the field is 1 on the client and 2 on the match server.
class FieldLines {
public:
    void Add(const std::string& ours, const std::string& theirs, const char* between = ":") {
        if (!text.empty()) text += '\n';
        text += ours + between + theirs;
    }
    template <class Field>
    void AddField(const Field& ours, const Field& theirs) {
        Add(FieldText(ours), FieldText(theirs));
    }

    std::string text;
};

void AddLines(FieldLines& lines, const ECSBallScoreComponent& ours, const ECSBallScoreComponent& theirs) {
    lines.AddField(ours.ScoreOriginal, theirs.ScoreOriginal);
    lines.AddField(ours.Score, theirs.Score);
    lines.AddField(ours.ScoreDistance, theirs.ScoreDistance);
    lines.AddField(ours.ScoreHandicapTime, theirs.ScoreHandicapTime);
    lines.AddField(ours.ScoreHeight, theirs.ScoreHeight);
    lines.AddField(ours.ScoreSpeed, theirs.ScoreSpeed);
}

void AddLines(FieldLines& lines, const ECSQuickCatchComponent& ours, const ECSQuickCatchComponent& theirs) {
    lines.Add(ExactText(ours.HelpNormalized), ExactText(theirs.HelpNormalized));
}

void AddLines(FieldLines& lines, const ECSRandomCountComponent& ours, const ECSRandomCountComponent& theirs) {
    lines.Add(FieldText(ours.CriticalCount), FieldText(theirs.CriticalCount), " : ");
}

// Formats a stroke's type. The format depends on the component that contains it: a number for ECSStrokeContact,
// hexadecimal bits for ECSStroking, and names for all others.
template <class Component>
std::string StrokeTypeText(StrokeType value) {
    if constexpr (std::is_same_v<Component, ECSStrokeContactComponent>) return FieldText(static_cast<int32_t>(value));
    if constexpr (std::is_same_v<Component, ECSStrokingComponent>) return HexText(static_cast<int32_t>(value));
    return FieldText(value);
}

template <class Component>
void AddLines(FieldLines& lines, const Component& ours, const Component& theirs) {
    ForEachFieldPair(ours, theirs, [&]<class Field>(const Field& a, const Field& b) {
        if constexpr (std::is_same_v<Field, StrokeType>) {
            lines.Add(StrokeTypeText<Component>(a), StrokeTypeText<Component>(b));
        } else if constexpr (IsCompared<Field>) {
            lines.AddField(a, b);
        }
        return true;
    });
    if constexpr (std::is_same_v<Component, ECSFlightStateComponent>) {
        lines.AddField(ours.IsLet(), theirs.IsLet());
        lines.AddField(ours.CrossNet(), theirs.CrossNet());
    }
}

template <class Component>
std::string CompareAsText(const void* ours, const void* theirs) {
    FieldLines lines;
    if constexpr (std::is_empty_v<Component>) {
        lines.AddField(true, true);
    } else {
        AddLines(lines, *static_cast<const Component*>(ours), *static_cast<const Component*>(theirs));
    }
    return std::move(lines.text);
}

struct Table {
    std::vector<SyncedComponent> components;
    std::array<const SyncedComponent*, RemoteStateComponentsLookup::TotalComponents> byNumber{};

    Table() {
        ForEachSyncedComponent([this]<class Component>(int remoteState, int game, int history) {
            components.push_back({remoteState, game, history, RemoteStateEntity::Info().components[remoteState].name,
                                  Write<Component>, Read<Component>, Agree<Component>, CompareAsText<Component>});
        });
        for (const SyncedComponent& component : components) byNumber[component.remoteState] = &component;
    }
};

const Table& GetTable() {
    static const Table table;
    return table;
}

}  // namespace

std::span<const SyncedComponent> SyncedComponents() { return GetTable().components; }

const SyncedComponent* FindSyncedComponent(int remoteState) {
    const auto& byNumber = GetTable().byNumber;
    return remoteState >= 0 && remoteState < static_cast<int>(byNumber.size()) ? byNumber[remoteState] : nullptr;
}

}  // namespace Gameplay
