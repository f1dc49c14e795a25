#include "stage/ui/templates/ElementAttributes.h"

#include <algorithm>
#include <cmath>

#include "stage/Stage.h"
#include "stage/objects/ObjectElements.h"
#include "stage/particles/ParticleGraphic.h"
#include "stage/ui/Ui.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/drawing/Icon.h"
#include "stage/ui/drawing/Mask.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/drawing/RawPicture.h"
#include "stage/ui/drawing/TouchArea.h"
#include "stage/ui/layout/ContentSizeFitter.h"
#include "stage/ui/layout/GridLayout.h"
#include "stage/ui/layout/LayoutElement.h"
#include "stage/ui/layout/LinearLayout.h"
#include "stage/ui/text/Text.h"

namespace Platform {

ElementAttributes::ElementAttributes(std::vector<ViewAttribute> given) {
    const auto add = [this](ViewAttribute attribute) {
        std::erase_if(list, [&](const ViewAttribute& other) { return other.name == attribute.name; });
        list.push_back(std::move(attribute));
    };
    for (ViewAttribute& attribute : given) {
        if (attribute.name != "size") {
            add(std::move(attribute));
            continue;
        }
        // Split "400x120" into a width and a height. A single number is used for both.
        const size_t cross = attribute.value.find('x');
        ViewAttribute width = attribute, height = attribute;
        width.name = "width";
        height.name = "height";
        if (cross != std::string::npos) {
            width.value.resize(cross);
            height.value.erase(0, cross + 1);
        }
        add(std::move(width));
        add(std::move(height));
    }
}

bool ElementAttributes::Has(const char* name) const {
    return std::ranges::find(list, name, &ViewAttribute::name) != list.end();
}

namespace {

template <class T>
T& Ensure(SceneObject& object) {
    T* part = object.Get<T>();
    return part ? *part : object.Add<T>();
}

// A length that is written in canvas units ("120"), in percent of the parent's length ("50%"), or as the sum of both
// ("50%+20").
struct Length {
    float share = 0.0f;
    float units = 0.0f;
};

Length ReadLength(std::string_view text) {
    Length length;
    const size_t percent = text.find('%');
    if (percent != std::string_view::npos) {
        length.share = Values::As<float>(text.substr(0, percent)) / 100.0f;
        text.remove_prefix(percent + 1);
        if (text.empty()) return length;
        if (text.starts_with('+')) text.remove_prefix(1);
    }
    Values::Read(text, length.units);
    return length;
}

// The names of the attributes that set an element's position along one axis. If an element has none of them, it fills
// its parent. In a layout group, the group sets the position instead.
struct Side {
    const char *low, *high, *length, *offset;
};
constexpr Side Sides[] = {{"left", "right", "width", "x"}, {"bottom", "top", "height", "y"}};

void PlaceFreely(RectTransform& rect, Axis axis, ElementAttributes& attributes, bool fits) {
    const Side& side = Sides[static_cast<size_t>(axis)];
    Length low, high, length;
    float offset = 0.0f;
    const auto read = [&](const char* name, Length& value) {
        bool given = false;
        attributes.Use(name, [&](std::string_view text) {
            given = text != "no";
            if (given) value = ReadLength(text);
        });
        return given;
    };
    const bool hasLow = read(side.low, low), hasHigh = read(side.high, high);
    bool hasLength = read(side.length, length);
    attributes.Read(side.offset, offset);
    hasLength = hasLength || fits;

    Vector2 anchorMin = rect.AnchorMin(), anchorMax = rect.AnchorMax(), pivot = rect.Pivot();
    Vector2 offsetMin = rect.OffsetMin(), offsetMax = rect.OffsetMax();
    if (!hasLength || (hasLow && hasHigh)) {
        Along(anchorMin, axis) = low.share;
        Along(anchorMax, axis) = 1.0f - high.share;
        Along(offsetMin, axis) = low.units + offset;
        Along(offsetMax, axis) = offset - high.units;
    } else {
        // If the template sets the distance from an edge, place the element at this edge. Otherwise, place it in the
        // middle.
        const float start = hasLow    ? low.share
                            : hasHigh ? 1.0f - high.share - length.share
                                      : 0.5f - length.share / 2.0f;
        const float units = hasLow ? low.units : hasHigh ? -high.units - length.units : -length.units / 2.0f;
        Along(anchorMin, axis) = start;
        Along(anchorMax, axis) = start + length.share;
        Along(offsetMin, axis) = units + offset;
        Along(offsetMax, axis) = units + offset + length.units;
        // If the element's size depends on its contents, put its pivot at the edge from which its distance is set. It
        // then keeps this distance when it is resized.
        if (fits) Along(pivot, axis) = hasLow ? 0.0f : hasHigh ? 1.0f : 0.5f;
    }
    rect.SetPivot(pivot);
    rect.SetAnchors(anchorMin, anchorMax);
    rect.SetOffsets(offsetMin, offsetMax);
}

void PlaceInLayout(SceneObject& object, ElementAttributes& attributes) {
    Vector2 fixed{-1.0f, -1.0f}, flexible{-1.0f, -1.0f}, least{-1.0f, -1.0f};
    const bool hasWidth = attributes.Read("width", fixed.x), hasHeight = attributes.Read("height", fixed.y);
    const bool grows = attributes.Use("grow", [&](std::string_view text) {
        if (text == "yes") text = "1";
        const auto* row = object.Parent()->Get<LinearLayout>();
        Along(flexible, row ? row->GetAxis() : Axis::Vertical) = Values::As<float>(text);
    });
    const bool atLeast = attributes.Use("least", [&](std::string_view text) { least = Values::Size(text); });
    if (!hasWidth && !hasHeight && !grows && !atLeast) return;
    LayoutElement& element = Ensure<LayoutElement>(object);
    element.SetFixed(fixed);
    if (grows) {
        // Ignore the size of the contents, so that neighbours with the same `grow` value have the same length.
        const Axis along = flexible.x >= 0.0f ? Axis::Horizontal : Axis::Vertical;
        Vector2 preferred = element.Preferred(), shares = element.Flexible();
        if (Along(fixed, along) < 0.0f) Along(preferred, along) = 0.0f;
        Along(shares, along) = Along(flexible, along);
        element.SetPreferred(preferred);
        element.SetFlexible(shares);
    }
    if (atLeast) element.SetMin(least);
}

// The attributes that set an element's position. They depend on each other, so if one of them changes, all are applied
// again.
constexpr const char* PlaceAttributes[] = {"left", "right", "width", "x",    "top",   "bottom", "height",
                                           "y",    "fit",   "free",  "grow", "least", "pivot"};

void Place(SceneObject& object, ElementAttributes& attributes) {
    auto& rect = *object.Get<RectTransform>();
    bool fits[] = {false, false};
    attributes.Use("fit", [&](std::string_view text) {
        if (text == "no") return;
        if (text != "yes" && text != "width" && text != "height") {
            throw Values::InvalidValue{"width, height, yes or no"};
        }
        fits[0] = text != "height";
        fits[1] = text != "width";
    });
    bool free = false;
    attributes.Read("free", free);
    const bool inLayout = object.Parent() && object.Parent()->Get<LayoutGroup>();
    if (inLayout && !free) {
        PlaceInLayout(object, attributes);
    } else {
        // Outside of a layout, `grow` has no effect. Accept it nevertheless, because an element of a row can also be
        // shown alone.
        attributes.Use("grow", [](std::string_view) {});
        if (inLayout) Ensure<LayoutElement>(object).SetIgnoresLayout(true);
        for (const Axis axis : {Axis::Horizontal, Axis::Vertical}) {
            PlaceFreely(rect, axis, attributes, fits[static_cast<size_t>(axis)]);
        }
        if ((fits[0] || fits[1]) && !object.Get<ContentSizeFitter>()) object.Add<ContentSizeFitter>(fits[0], fits[1]);
    }
    attributes.Use("pivot", [&](std::string_view text) {
        const Vector2 pivot = Values::As<Vector2>(text), min = rect.OffsetMin(), max = rect.OffsetMax();
        rect.SetPivot(pivot);
        rect.SetOffsets(min, max);
    });
}

void Turn(SceneObject& object, ElementAttributes& attributes) {
    attributes.Use("scale", [&](std::string_view text) {
        const auto scale = Values::As<Vector2>(text);
        object.transform.localScale = {scale.x, scale.y, 1.0f};
    });
    attributes.Use("turn", [&](std::string_view text) {
        object.transform.localRotation = Quaternion::AngleAxis(-Values::As<float>(text), Vector3::Forward);
    });
}

void ArrangeChildren(LayoutGroup& group, ElementAttributes& attributes) {
    attributes.Use("gap", [&](std::string_view text) { group.SetSpacing(Values::As<Vector2>(text)); });
    attributes.Use("padding", [&](std::string_view text) { group.SetPadding(Values::As<Padding>(text)); });
    attributes.Use("align", [&](std::string_view text) { group.SetAlignment(Values::Alignment(text)); });
    if (auto* row = dynamic_cast<LinearLayout*>(&group)) {
        attributes.Use("stretch", [&](std::string_view text) { row->SetStretched(Values::As<bool>(text)); });
        attributes.Use("reversed", [&](std::string_view text) { row->SetReversed(Values::As<bool>(text)); });
    }
    if (auto* grid = dynamic_cast<GridLayout*>(&group)) {
        attributes.Use("cell", [&](std::string_view text) { grid->SetCellSize(Values::Size(text)); });
        attributes.Use("columns", [&](std::string_view text) { grid->SetColumns(Values::As<int>(text)); });
    }
}

// Parses a shadow. It consists of an offset and a colour, as in "0,-8,navy/40", and optionally a softness between them,
// as in "0,-8,30,navy/40".
template <class Effect>
Effect ReadShadow(std::string_view text) {
    Effect effect;
    if (text == "no") return effect;
    const auto parts = Values::Parts(text);
    if (parts.size() != 3 && parts.size() != 4) throw Values::InvalidValue{"X,Y,COLOUR or X,Y,SOFTNESS,COLOUR"};
    Values::Read(parts[0], effect.offset.x);
    Values::Read(parts[1], effect.offset.y);
    if (parts.size() == 4) Values::Read(parts[2], effect.softness);
    Values::Read(parts.back(), effect.color);
    return effect;
}

void AddShadow(Text& text, ElementAttributes& attributes) {
    attributes.Use("shadow", [&](std::string_view value) { text.SetShadow(ReadShadow<TextEffect>(value)); });
}

void Write(Text& text, ElementAttributes& attributes) {
    TextSettings settings = text.Settings();
    attributes.Use("text", [&](std::string_view value) { text.SetText(std::string(value)); });
    attributes.Read("font", settings.fontSize);
    attributes.Use("bold", [&](std::string_view value) {
        settings.weight = Values::As<bool>(value) ? FontWeight::Bold : FontWeight::Regular;
    });
    attributes.Use("face", [&](std::string_view value) {
        constexpr std::string_view Faces[] = {"regular", "bold", "title"};
        const auto face = std::ranges::find(Faces, value);
        if (face == std::end(Faces)) throw Values::InvalidValue{"regular, bold or title"};
        settings.weight = static_cast<FontWeight>(face - std::begin(Faces));
    });
    attributes.Use("align", [&](std::string_view value) { settings.alignment = Values::Alignment(value); });
    attributes.Read("wrap", settings.wraps);
    attributes.Read("rich", settings.rich);
    attributes.Read("shrink", settings.smallestSize);
    attributes.Read("cut", settings.cuts);
    attributes.Read("line", settings.lineSpacing);
    text.SetSettings(settings);
    AddShadow(text, attributes);
    attributes.Use("outline", [&](std::string_view value) {
        TextEffect outline;
        if (value != "no") Values::ReadPair(value, outline.width, outline.color, "WIDTH,COLOUR");
        text.SetOutline(outline);
    });
}

void Draw(Picture& picture, ElementAttributes& attributes) {
    attributes.Use("picture", [&](std::string_view text) {
        picture.SetSprite(Ui::Of(picture.GetEngine()).sprites.Load(std::string(text)));
    });
    attributes.Use("radius", [&](std::string_view text) { picture.SetRadius(Values::As<float>(text)); });
    attributes.Use("rim", [&](std::string_view text) { picture.SetRim(Values::As<float>(text)); });
    attributes.Use("fade", [&](std::string_view text) { picture.SetFade(Values::As<float>(text)); });
    attributes.Use("shadow", [&](std::string_view text) { picture.SetShadow(ReadShadow<ShapeShadow>(text)); });
    attributes.Use("edge", [&](std::string_view text) {
        ShapeEdge edge;
        if (text != "no") Values::ReadPair(text, edge.height, edge.color, "HEIGHT,COLOUR");
        picture.SetEdge(edge);
    });
    attributes.Use("zoom", [&](std::string_view text) { picture.SetZoom(Values::As<float>(text)); });
    attributes.Use("border", [&](std::string_view text) { picture.SetBorder(Values::As<Padding>(text)); });
    attributes.Use("whole", [&](std::string_view text) { picture.SetPreservesAspect(Values::As<bool>(text)); });
    attributes.Use("filled", [&](std::string_view text) {
        struct Way {
            std::string_view name;
            FillMethod method;
            bool reversed;
        };
        constexpr Way Ways[] = {
            {"right", FillMethod::Horizontal, false}, {"left", FillMethod::Horizontal, true},
            {"up", FillMethod::Vertical, false},      {"down", FillMethod::Vertical, true},
            {"clockwise", FillMethod::Radial, false}, {"counterclockwise", FillMethod::Radial, true}};
        const auto way = std::ranges::find(Ways, text, &Way::name);
        if (way == std::end(Ways)) throw Values::InvalidValue{"right, left, up, down, clockwise or counterclockwise"};
        picture.SetFillMethod(way->method, way->reversed);
    });
    attributes.Use("amount", [&](std::string_view text) { picture.SetFillAmount(Values::As<float>(text)); });
}

constexpr const char* Kinds[] = {"Box", "Row", "Column", "Grid", "Text", "Icon", "Picture", "Texture", "Particles"};
constexpr const char* PictureAttributes[] = {"color", "picture", "radius", "border", "filled",
                                             "rim",   "fade",    "light",  "shade",  "edge"};

// Sets a graphic's colours. "A>B" is a gradient with A at the top and B at the bottom.
void Paint(Graphic& graphic, ElementAttributes& attributes) {
    ColorFlow flow;
    attributes.Use("color", [&](std::string_view text) {
        const size_t arrow = text.find('>');
        if (arrow == std::string_view::npos) return graphic.SetColor(Values::As<Color>(text));
        Values::Read(text.substr(0, arrow), flow.upper);
        Values::Read(text.substr(arrow + 1), flow.lower);
    });
    attributes.Read("light", flow.light);
    attributes.Read("shade", flow.shade);
    graphic.SetFlow(flow);
    attributes.Use("glow", [&](std::string_view text) { graphic.SetAdditive(Values::As<bool>(text)); });
}

void AddKind(SceneObject& object, const std::string& kind, ElementAttributes& attributes) {
    const auto shown = [&](const char* name) {
        std::string value;
        attributes.Read(name, value);
        return value;
    };
    if (kind == "Row") object.Add<LinearLayout>(Axis::Horizontal);
    if (kind == "Column") object.Add<LinearLayout>(Axis::Vertical);
    if (kind == "Grid") object.Add<GridLayout>();
    if (kind == "Text") object.Add<Text>();
    if (kind == "Texture") object.Add<RawPicture>();
    if (kind == "Icon") object.Add<Icon>().SetName(shown("text"));
    if (kind == "Particles") {
        const auto settings = Stage::Of(object.GetEngine())->assets.LoadParticles(shown("text"));
        auto& particles = object.Add<ParticleGraphic>(settings);
        attributes.Read("play", particles.playOnStart);
        attributes.Read("unit", particles.unit);
    }
    const bool picture = std::ranges::any_of(PictureAttributes, [&](const char* name) { return attributes.Has(name); });
    if (kind == "Picture" || (picture && !object.Get<Graphic>())) {
        auto& graphic = object.Add<Picture>();
        attributes.Use("text", [&](std::string_view name) {
            graphic.SetSprite(Ui::Of(graphic.GetEngine()).sprites.Load(std::string(name)));
        });
    }
}

}  // namespace

bool IsPlainElement(const std::string& kind) {
    return IsObjectElement(kind) || std::ranges::find(Kinds, kind) != std::end(Kinds);
}

void ApplyAttributes(SceneObject& object, const std::string& kind, ElementAttributes& attributes) {
    if (IsObjectElement(kind)) return ApplyObjectAttributes(object, kind, attributes);
    AddKind(object, kind, attributes);
    Place(object, attributes);
    Turn(object, attributes);
    if (auto* text = object.Get<Text>()) Write(*text, attributes);
    if (auto* picture = object.Get<Picture>()) Draw(*picture, attributes);
    if (auto* group = object.Get<LayoutGroup>()) ArrangeChildren(*group, attributes);
    attributes.Use("touch", [&](std::string_view text) {
        if (text == "nowhere") {
            Ensure<CanvasGroup>(object).blocksPointer = false;
            return;
        }
        Graphic* graphic = object.Get<Graphic>();
        if (!graphic) graphic = &object.Add<TouchArea>();
        graphic->SetTouchable(Values::As<bool>(text));
    });
    if (auto* graphic = object.Get<Graphic>()) Paint(*graphic, attributes);
    attributes.Use("alpha",
                   [&](std::string_view text) { Ensure<CanvasGroup>(object).alpha = Values::As<float>(text); });
    attributes.Use("clip", [&](std::string_view text) {
        if (Values::As<bool>(text)) Ensure<Mask>(object);
    });
}

void Rearrange(SceneObject& object, ElementAttributes& attributes, const ElementAttributes& decided) {
    const auto isDecided = [&](const char* name) { return decided.Has(name); };
    const bool moves = std::ranges::any_of(PlaceAttributes, isDecided);
    std::erase_if(attributes.list, [&](const ViewAttribute& attribute) {
        const bool isOfPlace = std::ranges::find(PlaceAttributes, attribute.name) != std::end(PlaceAttributes);
        return !isDecided(attribute.name.c_str()) && !(moves && isOfPlace);
    });
    if (moves) Place(object, attributes);
    Turn(object, attributes);
    if (auto* text = object.Get<Text>()) Write(*text, attributes);
    if (auto* group = object.Get<LayoutGroup>()) ArrangeChildren(*group, attributes);
    if (auto* graphic = object.Get<Graphic>(); graphic && isDecided("color")) Paint(*graphic, attributes);
    attributes.Use("hidden", [&](std::string_view text) { object.SetActive(!Values::As<bool>(text)); });
}

void Repaint(SceneObject& object, ElementAttributes& attributes) {
    if (auto* text = object.Get<Text>()) AddShadow(*text, attributes);
    if (auto* picture = object.Get<Picture>()) Draw(*picture, attributes);
    if (auto* graphic = object.Get<Graphic>()) Paint(*graphic, attributes);
}

}  // namespace Platform
