// The glow around lamps. All four corners of a glow are at the lamp's position, and uv selects the corner.
#pragma queue 3100
#pragma pass blend=additive cull=off depthWrite=off
#ifdef VERTEX
uniform float _Size;  // from the middle to the edge, in metres
out vec2 corner;
out vec3 glow;
void main() {
    corner = uv * 2.0 - 1.0;
    glow = color.rgb;
    vec3 world = WorldPosition().xyz;
    vec3 forward = normalize(world - _CameraPosition.xyz);
    vec3 right = normalize(cross(vec3(0.0, 1.0, 0.0), forward));
    world += (right * corner.x + cross(forward, right) * corner.y) * _Size;
    gl_Position = _ViewProjection * vec4(world, 1.0);
}
#endif
#ifdef FRAGMENT
in vec2 corner;
in vec3 glow;
void main() {
    float edge = 1.0 - min(length(corner), 1.0);
    fragment = vec4(glow * edge * edge * edge, 1.0);
}
#endif
