// The ground with the lines of the court. The lines are computed per pixel, so they stay sharp at any distance. Vertex
// colours contain the shade. Depending on the quality level, the surface also has mown stripes, worn areas where
// players stand, and a grain.
#pragma include Light
#pragma include ShadowProbe
#pragma keywords SHADOW_PROBES_ON QUALITY_HIGH QUALITY_MEDIUM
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
    // A camera that looks over a stand's wall doesn't see the stand. So for this camera, the ground continues behind
    // the wall, without the wall's shade and shadow.
    float side = sign(_CameraPosition.z), depth = world.z * side;
    float overWall = step(18.6, abs(_CameraPosition.z)) * step(16.0, depth);
    world.z += 20.0 * side * overWall * step(18.5, depth);
    light = mix(color.rgb, vec3(1.0), overWall) * LightOn(vec3(0.0, 1.0, 0.0));
    ground = world.xz;
    probe = InShadowProbe(world.xyz) - vec3(0.0, 0.0, overWall * step(17.5, depth));
    gl_Position = _ViewProjection * world;
    // The near plane clips the wall away, but must not clip this part of the ground.
    gl_Position.z = mix(gl_Position.z, max(gl_Position.z, -gl_Position.w), overWall);
}
#endif
#ifdef FRAGMENT
uniform vec4 _InnerColor;
uniform vec4 _OuterColor;
uniform vec4 _LineColor;
uniform vec4 _WearColor;  // alpha: how worn the surface is
uniform float _Grain;
uniform float _Mown;
in vec2 ground;
in vec3 light;
in vec3 probe;

const vec2 Singles = vec2(4.115, 11.885);  // from the middle to the outer edges of the lines
const vec2 Surface = vec2(5.6, 13.4);
const float ServiceLine = 6.4;
const float Line = 0.03;  // half the width of a line
const float Base = 0.042;  // half the width of the baseline
const float Mark = 0.2;  // length of the centre mark on the baseline

float Hash(vec2 cell) { return fract(sin(dot(cell, vec2(127.1, 311.7))) * 43758.5453); }

// Returns smooth noise from 0 to 1, in patches with a size of 1.
float Patches(vec2 p) {
    vec2 cell = floor(p), at = p - cell;
    at *= at * (3.0 - 2.0 * at);
    return mix(mix(Hash(cell), Hash(cell + vec2(1.0, 0.0)), at.x),
               mix(Hash(cell + vec2(0.0, 1.0)), Hash(cell + vec2(1.0)), at.x), at.y);
}

void main() {
    vec2 footprint = fwidth(ground) + 1e-5;  // size of a pixel on the ground
    vec2 scale = 1.0 / footprint, w = footprint * 0.5;
    vec2 p = abs(ground);
    // How much of the pixel is inside the outer lines, and how much is on the inner surface.
    vec2 within = clamp((Singles - p) * scale + 0.5, 0.0, 1.0);
    vec2 inner = clamp((Surface - p) * scale + 0.5, 0.0, 1.0);
    // How much of the pixel each line covers: sideline, baseline, centre line and service line.
    vec4 d = vec4(p - Singles + vec2(Line, Base), p.x, p.y - ServiceLine);
    vec4 reach = vec4(Line, Base, Line, Line);
    vec4 cover = clamp((min(reach, d + w.xyxy) - max(-reach, d - w.xyxy)) * scale.xyxy, 0.0, 1.0);
    float center = p.y < ServiceLine || p.y > Singles.y - Mark ? cover.z : 0.0;
    float lines = max(max(cover.x, center) * within.y, max(cover.y, cover.w) * within.x);
    vec3 color = mix(_OuterColor.rgb, _InnerColor.rgb, inner.x * inner.y);

    float shade = clamp((abs(fract(ground.y / 2.97) - 0.5) - 0.25) * 1.485 * scale.y, -1.0, 1.0) * _Mown;
#if defined(QUALITY_HIGH) || defined(QUALITY_MEDIUM)
    float patches = Patches(ground * 0.9);
    // The court is worn behind the baselines, and slightly near the net.
    vec2 stand = vec2(p.x * 0.42, (p.y - 12.25) * 1.15), volley = vec2(p.x * 0.5, (p.y - 2.4) * 0.8);
    float worn = exp(-dot(stand, stand)) + 0.35 * exp(-dot(volley, volley));
    color = mix(color, _WearColor.rgb, worn * _WearColor.a * (0.45 + 0.55 * patches));
    shade += _Grain * (patches - 0.5) * 0.55;
    lines *= 1.0 - _Grain * 1.6 * patches * worn;
#endif
#ifdef QUALITY_HIGH
    // The grain fades out at distances where a pixel is larger than a grain.
    float grains = Patches(ground * 38.0) - 0.5;
    shade += _Grain * grains * clamp(1.6 - max(footprint.x, footprint.y) * 38.0, 0.0, 1.0);
#endif
    color = mix(color * (1.0 + shade), _LineColor.rgb, lines);
    fragment = vec4(Correct(color * light * ShadeAt(probe)), 1.0);
}
#endif
