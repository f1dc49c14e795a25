// A part of the court that counts now: it glows, most at its edge, and breathes. _Size: its sides in metres.
#pragma queue 2540
#pragma pass blend=alpha cull=off depthWrite=off
#ifdef VERTEX
uniform vec4 _Size;
out vec2 place;
void main() {
    place = uv * _Size.xy;
    gl_Position = _ViewProjection * WorldPosition();
}
#endif
#ifdef FRAGMENT
uniform vec4 _Color;
uniform vec4 _Size;
in vec2 place;
void main() {
    vec2 inwards = min(place, _Size.xy - place);
    float edge = min(inwards.x, inwards.y);
    float strength = mix(1.0, 0.62, smoothstep(0.04, 0.16, edge)) + 0.10 * sin(_Time.y * 4.0);
    fragment = vec4(_Color.rgb, _Color.a * strength);
}
#endif
