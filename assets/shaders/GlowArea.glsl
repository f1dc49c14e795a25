// Highlights an area of the court, such as a service box. The area has a bright rim, pulses slightly, and glows more
// with the distance from the net. _Size is the length of its sides in metres.
#pragma queue 2540
#pragma pass blend=alpha cull=off depthWrite=off
#ifdef VERTEX
uniform vec4 _Size;
out vec2 place;
out float fromNet;
void main() {
    place = uv * _Size.xy;
    vec4 world = WorldPosition();
    fromNet = abs(world.z) / _Size.y;
    gl_Position = _ViewProjection * world;
}
#endif
#ifdef FRAGMENT
uniform vec4 _Color;
uniform vec4 _RimColor;
uniform vec4 _Size;
in vec2 place;
in float fromNet;
void main() {
    vec2 inwards = min(place, _Size.xy - place);
    float edge = min(inwards.x, inwards.y), soft = fwidth(edge) + 1e-4;
    float strength = mix(0.65, 1.0, fromNet) + 0.06 * sin(_Time.y * 4.0);
    vec4 inside = vec4(_Color.rgb, _Color.a * strength);
    fragment = mix(_RimColor, inside, smoothstep(0.13 - soft, 0.13 + soft, edge));
}
#endif
