// A round mark that lies on the court. _Radius and _Width are shares of the half quad; a ring as wide as its radius is a disc.
#pragma queue 2560
#pragma pass blend=alpha cull=off depthWrite=off
#ifdef VERTEX
out vec2 place;
void main() {
    place = uv * 2.0 - 1.0;
    gl_Position = _ViewProjection * WorldPosition();
}
#endif
#ifdef FRAGMENT
uniform vec4 _Color;
uniform float _Radius, _Width;
in vec2 place;
void main() {
    float away = abs(length(place) - _Radius), pixel = fwidth(length(place));
    fragment = vec4(_Color.rgb, _Color.a * clamp((_Width * 0.5 - away) / pixel + 0.5, 0.0, 1.0));
}
#endif
