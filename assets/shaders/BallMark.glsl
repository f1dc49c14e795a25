// The mark that a ball leaves on the court: an oval that is darkest in the middle. _Transparency is 1 for a new mark
// and 0 for an invisible one.
#pragma queue 2550
#pragma pass blend=alpha cull=off depthWrite=off
#ifdef VERTEX
uniform vec4 _Color;
out vec2 place;
out vec4 tint;
void main() {
    place = uv * 2.0 - 1.0;
    tint = _Color;
    gl_Position = _ViewProjection * WorldPosition();
}
#endif
#ifdef FRAGMENT
uniform float _Transparency;
in vec2 place;
in vec4 tint;
void main() { fragment = vec4(tint.rgb, tint.a * _Transparency * (1.0 - smoothstep(0.5, 1.0, length(place)))); }
#endif
