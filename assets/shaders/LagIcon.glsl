// The bars of a wireless network, from below up: those beyond the fill are pale.
#pragma queue 3000
#pragma pass blend=alpha cull=off depthWrite=off
#ifdef VERTEX
uniform vec4 _AtlasRelativePositionScale;
out vec2 point;
void main() {
    point = (uv - _AtlasRelativePositionScale.xy) / max(_AtlasRelativePositionScale.zw, vec2(0.001));
    gl_Position = _ViewProjection * WorldPosition();
}
#endif
#ifdef FRAGMENT
uniform vec4 _Color;
uniform float _vMaxFill;
in vec2 point;
const vec3 Edge = vec3(0.08, 0.16, 0.31);

// How much of a bar is here; it grows by its edge.
float Bar(float number, float edge) {
    vec2 way = point - vec2(0.5, 0.16);
    float away = length(way), pixel = fwidth(away);
    float middle = number * 0.21, half_width = (number == 0.0 ? 0.085 : 0.055) + edge;
    float within = clamp((half_width - abs(away - middle)) / pixel + 0.5, 0.0, 1.0);
    float side = number == 0.0 ? 1.0 : way.y * 0.9 - abs(way.x) + edge * 1.4;
    return within * clamp(side / pixel + 0.5, 0.0, 1.0);
}

void main() {
    fragment = vec4(0.0);
    for (float number = 0.0; number < 4.0; number += 1.0) {
        float lit = step(number * 0.25, _vMaxFill - 0.001);
        vec4 bar = vec4(mix(vec3(0.55, 0.62, 0.72), _Color.rgb, lit), Bar(number, 0.0));
        float rim = Bar(number, 0.028);
        vec3 shown = mix(Edge, bar.rgb, bar.a);
        fragment = mix(fragment, vec4(shown, 1.0), rim);
    }
}
#endif
