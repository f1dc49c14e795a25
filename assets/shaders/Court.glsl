// The ground with its lines, computed, so that they stay sharp at any distance. Vertex colours hold the shade.
#pragma include Light
#pragma pass
#ifdef VERTEX
uniform vec4 _InnerColor;
uniform vec4 _OuterColor;
uniform vec4 _LineColor;
out vec2 ground;
out vec3 light;
void main() {
    vec4 world = WorldPosition();
    ground = world.xz;
    light = color.rgb * LightOn(vec3(0.0, 1.0, 0.0));
    gl_Position = _ViewProjection * world;
}
#endif
#ifdef FRAGMENT
uniform vec4 _InnerColor;
uniform vec4 _OuterColor;
uniform vec4 _LineColor;
in vec2 ground;
in vec3 light;

const vec2 Singles = vec2(4.115, 11.885);  // to the outer edges of its lines
const vec2 Surface = vec2(5.6, 13.4);
const float ServiceLine = 6.4;
const float Line = 0.03;  // half a line's width

// How much of a pixel as wide as the footprint lies within reach of the center.
float Cover(float distance, float reach, float footprint) {
    float w = footprint * 0.5;
    return clamp((min(reach, distance + w) - max(-reach, distance - w)) / footprint, 0.0, 1.0);
}
void main() {
    vec2 footprint = fwidth(ground) + 1e-5;
    vec2 p = abs(ground);
    float x = Cover(p.x, Singles.x, footprint.x), z = Cover(p.y, Singles.y, footprint.y);
    float lines = Cover(p.x - Singles.x + Line, Line, footprint.x) * z;
    lines = max(lines, Cover(p.y - Singles.y + Line * 1.4, Line * 1.4, footprint.y) * x);
    lines = max(lines, Cover(p.y - ServiceLine, Line, footprint.y) * x);
    float center = Cover(p.y, ServiceLine, footprint.y) + Cover(p.y - Singles.y + 0.1, 0.1, footprint.y);
    lines = max(lines, Cover(p.x, Line, footprint.x) * min(center, 1.0));
    float inner = Cover(p.x, Surface.x, footprint.x) * Cover(p.y, Surface.y, footprint.y);
    vec3 color = mix(mix(_OuterColor.rgb, _InnerColor.rgb, inner), _LineColor.rgb, lines);
    fragment = vec4(Correct(color * light), 1.0);
}
#endif
