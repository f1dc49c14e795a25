// A soft dark spot below a ball, on a quad with corners at ±1 in its own x and y. _BallScale is how many times larger
// than a real ball the visible one is. The spot grows only with its square root.
#pragma queue 2600
#pragma pass blend=alpha cull=off depthWrite=off
#ifdef VERTEX
uniform float _BallScale;
out vec2 place;
void main() {
    place = position.xy;
    vec4 world = _ObjectToWorld * vec4(position.xy / sqrt(max(_BallScale, 1.0)), 0.0, 1.0);
    gl_Position = _ViewProjection * vec4(world.x, 0.015, world.z, 1.0);
}
#endif
#ifdef FRAGMENT
in vec2 place;
void main() { fragment = vec4(0.08, 0.1, 0.3, 0.5 - 0.5 * smoothstep(0.2, 1.0, length(place))); }
#endif
