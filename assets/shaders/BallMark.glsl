// Where a ball has touched the court: an oval that is darkest in its middle. _Transparency: how much of it is left.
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
