// A bar with round ends above a player's head, filled from the left.
#pragma queue 3000
#pragma pass blend=alpha cull=off depthWrite=off
#ifdef VERTEX
uniform float _Length;  // length divided by height
out vec2 point;
void main() {
    point = (uv - 0.5) * vec2(_Length, 1.0);
    gl_Position = _ViewProjection * WorldPosition();
}
#endif
#ifdef FRAGMENT
uniform float _Length;
uniform float _uMaxFill;
uniform vec4 _Color;
uniform vec4 _Ground;
in vec2 point;

// Returns the distance from a point to a bar with this radius and these ends.
float Outside(float from, float to, float radius) {
    return length(vec2(point.x - clamp(point.x, from, to), point.y)) - radius;
}

void main() {
    float end = (_Length - 1.0) * 0.5, pixel = fwidth(point.y) + 1e-4;
    float ground = clamp(0.5 - Outside(-end, end, 0.5 - pixel) / pixel, 0.0, 1.0);
    float filled = clamp(0.5 - Outside(-end, mix(-end, end, _uMaxFill), 0.32) / pixel, 0.0, 1.0) * step(0.001, _uMaxFill);
    vec3 color = mix(_Color.rgb, vec3(1.0), 0.4 * smoothstep(0.0, 0.25, point.y));
    fragment = vec4(mix(_Ground.rgb, color, filled), max(_Ground.a, filled) * ground);
}
#endif
