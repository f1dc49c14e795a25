// A rectangle on the court with a border on some of its sides. _BorderMask contains the bounds of the part without a
// border, as shares of the rectangle.
#pragma queue 2550
#pragma pass blend=alpha cull=off depthWrite=off
#ifdef VERTEX
out vec2 place;
void main() {
    place = uv;
    gl_Position = _ViewProjection * WorldPosition();
}
#endif
#ifdef FRAGMENT
uniform vec4 _Color, _BorderColor, _BorderMask;
in vec2 place;
void main() {
    vec2 inside = step(_BorderMask.xy, place) * step(place, _BorderMask.zw);
    fragment = mix(_BorderColor, _Color, inside.x * inside.y);
}
#endif
