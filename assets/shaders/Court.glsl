// The ground with its lines, computed, so that they stay sharp at any distance. Vertex colours hold the shade.
#pragma include Light
#pragma include ShadowProbe
#pragma keywords SHADOW_PROBES_ON
#pragma pass
#ifdef VERTEX
uniform vec4 _InnerColor;
uniform vec4 _OuterColor;
uniform vec4 _LineColor;
out vec2 ground;
out vec3 light;
out vec3 probe;
void main() {
    vec4 world = WorldPosition();
    ground = world.xz;
    light = color.rgb * LightOn(vec3(0.0, 1.0, 0.0));
    probe = InShadowProbe(world.xyz);
    gl_Position = _ViewProjection * world;
}
#endif
#ifdef FRAGMENT
uniform vec4 _InnerColor;
uniform vec4 _OuterColor;
uniform vec4 _LineColor;
in vec2 ground;
in vec3 light;
in vec3 probe;

const vec2 Singles = vec2(4.115, 11.885);  // to the outer edges of its lines
const vec2 Surface = vec2(5.6, 13.4);
const float ServiceLine = 6.4;
const float Line = 0.03;  // half a line's width
const float Base = 0.042;  // half the base line's
const float Mark = 0.2;   // the short line at its middle

void main() {
    vec2 footprint = fwidth(ground) + 1e-5;  // of a pixel on the ground
    vec2 scale = 1.0 / footprint, w = footprint * 0.5;
    vec2 p = abs(ground);
    // How much of the pixel lies inside the lines and on the inner surface.
    vec2 within = clamp((Singles - p) * scale + 0.5, 0.0, 1.0);
    vec2 inner = clamp((Surface - p) * scale + 0.5, 0.0, 1.0);
    // How much of it each line covers: side and base line, then center and service line.
    vec4 d = vec4(p - Singles + vec2(Line, Base), p.x, p.y - ServiceLine);
    vec4 reach = vec4(Line, Base, Line, Line);
    vec4 cover = clamp((min(reach, d + w.xyxy) - max(-reach, d - w.xyxy)) * scale.xyxy, 0.0, 1.0);
    float center = p.y < ServiceLine || p.y > Singles.y - Mark ? cover.z : 0.0;
    float lines = max(max(cover.x, center) * within.y, max(cover.y, cover.w) * within.x);
    vec3 color = mix(mix(_OuterColor.rgb, _InnerColor.rgb, inner.x * inner.y), _LineColor.rgb, lines);
    fragment = vec4(Correct(color * light * ShadeAt(probe)), 1.0);
}
#endif
